/*
 * Shows a skill at its present level beside the next one, and asks the player before the upgrade
 * is requested. Load keeps the hero, the skill and the level shown, while Step looks the cost up
 * at each use, so Upgrade goes by the level that the skill has at that moment. IsDone compares
 * that level with the one Load noted, and is false again after another Load.
 */
namespace Cairnwake.Game;

/// <summary>Raises the level of a skill: it as it is, beside it as it will be, and what that costs.</summary>
public sealed class UIAgitSkillUpgrade : Component
{
    [FromLayout] public UISkillIcon uiSkillInfoBefore, uiSkillInfoNext;
    [FromLayout] public Label labelBeforeName, labelNextName, labelBeforeDesc, labelNextDesc;
    [FromLayout] public SkillBadges badgesBefore, badgesNext;
    [FromLayout] public MaterialRows materials;
    [FromLayout] public Picture btnUpgrade;
    [FromLayout] Cost layoutPay;

    public AdvInfo? advInfo { get; private set; }
    public AdvSkillInfo? advSkillInfo { get; private set; }

    /// <summary>
    /// A copy of the number, since advSkillInfo is a shared object whose level can rise while the
    /// page is open. Shown at 4, the skill is done at 5.
    /// </summary>
    int shownLevel;

    /// <summary>The skill has the level that was to come.</summary>
    public bool IsDone => advSkillInfo?.SkillLvl > shownLevel;

    static TextManager Texts => TextManager.Instance;

    /// <summary>What the next level costs, if there is one.</summary>
    LevelInfo? Step => advInfo is { } hero && advSkillInfo is { } learned ? SkillLevelUpManager.Instance.GetLevelInfo(hero.charInfo.JobID, learned.SkillLvl) : null;

    public void Load(AdvInfo advInfo, AdvSkillInfo advSkillInfo)
    {
        (this.advInfo, this.advSkillInfo, shownLevel) = (advInfo, advSkillInfo, advSkillInfo.SkillLvl);
        // At the last level Step is null: the rows are emptied, the price is 0 and the button
        // locks.
        materials.Load(Step?.Price ?? []);
        layoutPay.Load(ePAY_TYPE.eGOLD, Step?.needGold ?? 0);
        btnUpgrade.SetLock(Step is null);
        if (Step is null || advSkillInfo.GetSkillInfo() is not { } skill)
            return;
        int level = advSkillInfo.SkillLvl;
        Show(uiSkillInfoBefore, labelBeforeName, labelBeforeDesc, badgesBefore, level);
        Show(uiSkillInfoNext, labelNextName, labelNextDesc, badgesNext, level + 1);
        // Overwrites the label of the icon to come, so it stays after Show. From level 4 it reads
        // Lv.5, with the number in green.
        uiSkillInfoNext.labelLvl.Text = $"[{ColorPalette.LEVEL_COLOR_16}]Lv.[-][{ColorPalette.STAT_GREEN_COLOR_16}]{level + 1}";

        void Show(UISkillIcon icon, Label name, Label desc, SkillBadges badges, int level)
        {
            icon.SetIcon(skill, level);
            name.Text = $"[{ColorPalette.YELLOW_TEXT_COLOR_16}]{skill.Name}";
            desc.Text = SkillManager.Instance.GetSkillDesc(skill.ID, level, ColorPalette.TEXT_BROWN_COLOR_16);
            badges.Load(skill, level);
        }
    }

    void Close() => UIManager.Close(this);

    void Upgrade()
    {
        SoundManager.PlayUi("se_button");
        if (advInfo is not { } hero || Step is not { } step || advSkillInfo?.GetSkillInfo() is not { } skill)
            return;
        // Taken before the question, so that the popup after the answer still says from 4 to 5
        // when the skill itself has gone up.
        int level = advSkillInfo.SkillLvl;
        // The rebirths are checked before the cost: a hero with one rebirth, where the step needs
        // two, gets only this notice.
        if (hero.trans < step.transCnt)
        {
            DialogManager.Notice(Texts.GetClientText("CODE_1161", $"{level}", skill.Name, $"{step.transCnt}"));
            return;
        }
        if (!UtilFunc.IsPayCheck(step.Price, true))
            return;
        DialogManager.Ask(Texts.GetClientText("CODE_1160", $"Lv.{level} {skill.Name}"), UIDialogBtn.eBTN_TYPE.eSKILL_UPGRADE,
            () => new WebMassage.ADV_SKILL_UPGRADE(hero, skill.ID).Then(this, _ => UIManager.Instance.ShowLevelUpPopup(Texts.GetClientText("CODE_554"),
                $"[{skill.Name}] {Texts.GetClientText("CODE_1128")}", Texts.GetClientText("CODE_1129", $"{level}", $"{level + 1}", $"{skill.SkillMaxLevel}"))),
            Texts.GetClientText("CODE_294"));
    }

    [Sample]
    void Sample()
    {
        AdvInfo hero = UserInfo.Instance.m_listAdvInfo.First(hero => hero.trans == 2);
        Load(hero, hero.listAdvSkillInfo[0]);
    }
}
