/*
 * Fills the panel that explains one thing at a time and fits its frame to the text. The methods
 * that take a skill, a buff, a state or a leader gather a title, a text and an optional remark,
 * and end in Show, which records the subject, writes the labels and calls SettingBG. The
 * IsSelected methods compare against that subject, which is forgotten when the panel is disabled.
 * A lookup that finds nothing leaves the panel and its subject as they were.
 */
namespace Cairnwake.Game;

/// <summary>Explains whatever the player asks about in a battle: a skill, a buff, a state, a leader. Its frame grows with the text.</summary>
public sealed class UI_Battle_SkillDetailInfo : Component
{
    const string White = "ffffff";
    const int Width = 455, AroundText = 75;

    [FromLayout] public Picture BG;
    [FromLayout] public Label SkillName, SkillDescription, SkillSubDescription;
    [FromLayout] public SkillBadges layoutSkillType;

    /// <summary>What is explained: a skill, a buff, a state, a leader, or the number of a skill that nobody here has.</summary>
    object? subject;

    public void Init() => subject = null;

    protected override void Disabled() => Init();

    /// <summary>
    /// Compared by reference, so a skill that was shown by its number doesn't match here, even if
    /// the number is the same.
    /// </summary>
    public bool IsSelectedSkill(BattleSkillBase? skill) => skill is not null && skill == subject;

    /// <summary>
    /// True after the overload with number and level has shown this number; the subject is then a
    /// boxed int, not a skill. The number 0 never matches.
    /// </summary>
    public bool IsSelectedSkill(int SkillId) => SkillId != 0 && subject is int shown && shown == SkillId;

    public bool IsSelectedBuff(BuffBase? buff) => buff is not null && buff == subject;

    public void SettingSkillInfo(BattleSkillBase skill) => ShowSkill(skill, skill.Info, skill.LevelInfo);

    public void SettingSkillInfo(int SkillId, int SkillLvl)
    {
        if (SkillManager.Instance.GetSkillInfoById(SkillId) is { } skill)
            ShowSkill(SkillId, skill, skill.GetSkillLevelInfo(SkillLvl));
    }

    void ShowSkill(object of, Skill skill, SkillLevelInfo? level)
    {
        // Without level information the description is asked for at level 0. A null remark hides
        // the third label, so it shows for skills of type eSTRENGTH alone.
        Show(of, skill.Name, SkillManager.Instance.GetSkillDesc(skill.ID, level?.Level ?? 0, White),
            skill.Type == Skill.eTYPE.eSTRENGTH ? $"[{ColorPalette.UIBaseColor3_16}]{TextManager.Instance.GetClientText("BATTLE_CHARGE_FIRST")}" : null);
        // Show has just switched the badges off, so this must come after it.
        layoutSkillType.Object.Active = true;
        layoutSkillType.Load(skill, level?.Level ?? 0);
    }

    public void SettingInfo(string title, string text) => Show(title, title, text, null);

    public void SettingBuffInfo(BuffBase? selectedBuff)
    {
        if (selectedBuff is not { } buff)
            return;
        string text = buff.GetBuffText();
        if (!buff.Recoverable)
            text += "\n" + TextManager.Instance.GetClientText("CHAR_DETAIL_INFO_3");
        // A buff with 3 turns left and 2 overlaps gets both remarks, one after the other; an
        // endless one gets "-", provided its Turn is above 0. The result is never null, so the
        // label stays active even when it's empty.
        string below = buff.Turn > 0 ? Remark("CODE_922", buff.Infinity ? "-" : $"{buff.Turn}") : "";
        if (buff.OverlapCount > 0)
            below += Remark("CODE_923", $"{buff.OverlapCount}");
        Show(buff, buff.GetBuffTitle(), text, below);
    }

    public void SettingStatusEffectInfo(StatusEffect? statusEffect)
    {
        if (statusEffect is { } state)
            Show(state, state.GetTitle(), state.GetDesc(), state.Turn > 0 ? Remark("CODE_922", $"{state.Turn}") : "");
    }

    public void SettingLeaderSkillInfo(int jobId)
    {
        if (UserInfo.Instance.GetLeaderInfo((eCHAR_JOB)jobId) is { } leader)
            Show(leader, leader.GetLeaderSkillName(), leader.GetLeaderSkillDesc(White + "ff"), null);
    }

    /// <summary>The inner brackets are no marks, and are seen.</summary>
    static string Remark(string key, string value) => $"[-][{ColorPalette.UIBaseColor3_16}][{TextManager.Instance.GetClientText(key)}: {value}] ";

    void Show(object what, string title, string text, string? below)
    {
        subject = what;
        layoutSkillType.Object.Active = false;
        SkillSubDescription.Object.Active = below is not null;
        (SkillName.Text, SkillDescription.Text, SkillSubDescription.Text) = (title, text, below ?? "");
        // Comes last, because the frame is measured from the description that was just written.
        SettingBG();
    }

    /// <summary>The frame stands on the lower edge of the screen, or on the bar with the button that is held, and grows upwards.</summary>
    public void SettingBG()
    {
        // Without a living camera panel the bar counts as absent, and the foot is the lower one.
        int foot = UIManager.Instance.UICamPanel.Alive()?.IsBottomBarActive() == true ? -230 : -348;
        Border edges = BG.Sprite?.Border ?? default;
        BG.Width = Width;
        // With borders of 20 and 20 and a description 100 high, this is 40 + 100 + 75 = 215. The
        // panel is then placed 215 above its foot, and the remark at 8 - 215 = -207, so it goes
        // down by as much as the panel goes up.
        BG.Height = (int)MathF.Round(edges.Top + edges.Bottom) + SkillDescription.Height + AroundText;
        Pose.Position = new Vector3(-73, foot - ScreenManager.Instance.GetAddHeight() + BG.Height, 1100);
        SkillSubDescription.Pose.Position = new Vector3(-211, 8 - BG.Height, 0);
    }

    [Sample]
    void Sample()
    {
        if (SkillManager.Instance.GetSkillInfoById(11001) is { } skill)
            ShowSkill(skill, skill, skill.GetSkillLevelInfo(1));
    }
}
