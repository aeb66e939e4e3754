/*
 * Fills the tavern's page about one hero from its CharInfo and, if the player owns it, its
 * AdvInfo. Load writes the attack attribute and the history itself and leaves the rest to
 * LoadWeakness and LoadSkill; the player's own record only decides which skills appear locked.
 * Bonus and WeaknessOf are static and need no page, so they can be used from elsewhere.
 */
using static Utils.eSTATUS;

namespace Cairnwake.Game;

/// <summary>The tavern's page about a hero: how it attacks, what hurts it, what it learns, and where it comes from.</summary>
public sealed class PubAdvInfo : Component
{
    [FromLayout] public Label labelAttack, labelAttrNothing, labelHistoryText;
    [FromLayout] public BtnAttrTooltip btnMoveAttr;
    [FromLayout] public Picture[] iconAttr;
    [FromLayout] public UISkillIcon[] uiSkillIcon;
    [FromLayout] public Picture bgHistory;

    /// <summary>What each hero adds to the strength of all.</summary>
    internal static string Bonus
    {
        get
        {
            int heroes = UserInfo.Instance.m_listAdvInfo.Count;
            return TextManager.Instance.GetClientText("ADV_COUNT_STAT_TEXT",
                Number(CharacterStatInfo.ADV_COUNT_STAT_VAL * heroes), Number(CharacterStatInfo.ADV_COUNT_STAT_VAL), $"{heroes}");
        }
    }

    /// <summary>
    /// At most one decimal, with a point in every language: 1.5 stays 1.5, and 2 has no trailing
    /// zero.
    /// </summary>
    static string Number(float value) => FormattableString.Invariant($"{value:0.#}");

    public void Load(CharInfo hero, AdvInfo? own)
    {
        btnMoveAttr.Load(hero.MoveAttrType);
        labelAttack.Text = TextManager.Instance.GetClientText($"ATTR_TYPE_{(int)hero.MoveAttrType}");
        LoadWeakness(hero);
        LoadSkill(hero, own);
        labelHistoryText.Text = TextManager.Instance.GetClientText($"ADV_DESC_{hero.ID}");
        // Comes after the text is set, because the background takes its height from the label.
        bgHistory.Height = labelHistoryText.Height + 55;
    }

    /// <summary>The two attributes that hurt it most.</summary>
    void LoadWeakness(CharInfo hero)
    {
        eSTATUS[] weak = WeaknessOf(hero);
        // Runs over the icons and not the weaknesses, so that icons left from the last hero are
        // hidden.
        for (int i = 0; i < iconAttr.Length; i++)
        {
            iconAttr[i].Object.Active = i < weak.Length;
            if (i >= weak.Length)
                continue;
            iconAttr[i].Image = UtilFunc.GetWeakAttrResName(weak[i]);
            iconAttr[i].Get<BtnStatTooltip>()!.Type = weak[i];
        }
        labelAttrNothing.Object.Active = weak.Length == 0;
    }

    /// <summary>
    /// Takes the resistances below zero, lowest first, two at most: -10, 5, -30 and -20 leave -30
    /// and -20. The range covers each number from eSTAB_RES to eWIND_RES, so only resistances may
    /// stand between them. A hero without stats has no weakness.
    /// </summary>
    internal static eSTATUS[] WeaknessOf(CharInfo hero) => hero.GetCharacterStatInfo(1) is not { } stats ? [] :
        [.. Enumerable.Range((int)eSTAB_RES, eWIND_RES - eSTAB_RES + 1).Select(stat => (eSTATUS)stat).Where(stat => stats.GetBaseValue(stat) < 0).OrderBy(stats.GetBaseValue).Take(2)];

    /// <summary>First what makes it what it is, then what it learns, some of that only after a rebirth.</summary>
    void LoadSkill(CharInfo hero, AdvInfo? own)
    {
        List<CharSkillLearnInfo> learned = CharacterInfoManager.Instance.GetCharSkillLearnInfo(hero.HeroIndex) ?? [];
        for (int i = 0; i < uiSkillIcon.Length; i++)
        {
            UISkillIcon icon = uiSkillIcon[i];
            // Icon 0 is the hero's first own skill, and icon i is entry i - 1 of the learned ones.
            // Past the end of that list there is no skill, and the icon is hidden.
            CharSkillLearnInfo? later = i == 0 ? null : learned.ElementAtOrDefault(i - 1);
            Skill? skill = i == 0 ? SkillManager.Instance.GetSkillInfoById(hero.SkillIDs[0]) : later?.GetSkillInfo();
            icon.Object.Active = skill is not null;
            if (skill is null)
                continue;
            icon.SetIcon(skill, 0);
            // Comparing with a missing record gives false, so the negation locks the skill for a
            // hero not owned. For a TransCnt of 2, no record or a trans of 1 locks it and 2 opens
            // it.
            bool isLater = later is { TransCnt: > 0 } && !(own?.trans >= later.TransCnt);
            icon.SetGray(isLater);
            if (isLater)
                icon.SetLock(false, TextManager.Instance.GetClientText("CODE_1028_LF", $"{later!.TransCnt}"));
        }
    }
}
