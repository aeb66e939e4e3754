/*
 * Tells apart the groups of stat changes by what gave them: a skill, a worn item or the team's
 * leader. Each kind overrides where its title comes from, and falls back on the base class or an
 * empty text when its source is missing. SkillBuff and ItemBuff also narrow IsSameBuff, which
 * BuffList uses to decide whether a newcomer stacks on a held buff, replaces it or stands beside
 * it.
 */
using System.Globalization;

namespace Cairnwake.Game;

/// <summary>Given by a skill.</summary>
public sealed class SkillBuff(BuffBase.eTYPE eType, int id, Skill.ePASSIVE_TYPE ePassiveType, BattleSkillBase? skill, int turn) : Buffs(eType, id, turn)
{
    /// <summary>Stats that only keep a number for a skill's text.</summary>
    static readonly eBUFF[] Kept = [eBUFF.eSKILL_21111, eBUFF.eSKILL_21103];

    public SkillBuff(eTYPE eType, int id, BattleSkillBase? skill, int turn) : this(eType, id, Skill.ePASSIVE_TYPE.eNONE, skill, turn) { }

    /// <summary>That of who has given it, as he is now.</summary>
    public BattleSkillBase? BattleSkill { get; private set; } = skill;

    /// <summary>Who has given it fights on as another object, with skills of his own: what it does goes on in his name.</summary>
    public void GoOnFor(BattleObject giver)
    {
        // The old skill is told first, as the next line may drop it. If the giver has no skill
        // with this ID, the old one is kept.
        BattleSkill?.GoOnFor(giver);
        BattleSkill = giver.GetBattleSkill(ID) ?? BattleSkill;
    }

    public bool IsSamePassiveType(Skill.ePASSIVE_TYPE ePassive) => ePassive == ePassiveType;

    /// <summary>
    /// Two buffs of one skill with different passive types are not the same, so a list holds both
    /// side by side.
    /// </summary>
    public override bool IsSameBuff(BuffBase? buff) => base.IsSameBuff(buff) && buff is SkillBuff other && other.IsSamePassiveType(ePassiveType);

    public override string GetResourceName() => BattleSkill?.Info.resName ?? base.GetResourceName();

    public override string GetBuffTitle() => BattleSkill?.Info.Name ?? base.GetBuffTitle();

    public override string GetBuffText()
    {
        string stats = base.GetBuffText(), text = BattleSkill is null ? "" : TextManager.Instance.GetClientText($"SKILL_DESC_{BattleSkill.ID}");
        if (text.Length == 0)
            return stats;
        // The text is empty without a skill, so BattleSkill can't be null from here on.
        SkillLevelInfo level = BattleSkill!.LevelInfo;
        text = text.Replace("{d}", $"{Turn}").Replace("{c}", $"{level.CooldownTime}").Replace("{n}", $"{RemoveCount}");
        foreach ((int number, float value) in (ReadOnlySpan<(int, float)>)[(1, level.Value1), (2, level.Value2), (3, level.Value3), (4, level.Value4), (5, level.Value5)])
            text = text.Replace($"{{{number}}}", value.ToString(CultureInfo.InvariantCulture));
        // The first stat of Kept that this buff holds fills {p}, so eSKILL_21111 goes before
        // eSKILL_21103. Without either, {p} stays in the text.
        if (Kept.Select(GetBuff).FirstOrDefault(kept => kept is not null) is { } keeper)
            text = text.Replace("{p}", keeper.PlusFactor.ToString(CultureInfo.InvariantCulture));
        // Runs last, when the numbers are already in the text.
        text = UtilFunc.Plurals(text);
        return stats.Length == 0 ? text : $"{stats}\n{text}";
    }
}

/// <summary>Given by what somebody wears.</summary>
public sealed class ItemBuff(BuffBase.eTYPE eType, int itemId, int effectID, int turn, bool bSetItem) : Buffs(eType, itemId, turn)
{
    public int EffectID { get; } = effectID;

    public bool IsSameBuff(int itemID, int effectID) => ID == itemID && EffectID == effectID;

    /// <summary>
    /// Both the item and the effect must match, so two effects of one item are held as two buffs.
    /// </summary>
    public override bool IsSameBuff(BuffBase? buff) => buff is ItemBuff { Type: eTYPE.eITEM_EFFECT } other && other.IsSameBuff(ID, EffectID);

    public override string GetBuffTitle() => (bSetItem ? ItemManager.Instance.GetSetItemInfo(ID)?.Name : ItemManager.Instance.GetItemInfo(ID)?.Name) ?? "";
}

/// <summary>Given by the team's leader.</summary>
public sealed class LeaderSkillBuff(int turn, LeaderInfo leaderInfo) : Buffs(eTYPE.eLEADER_SKILL, 0, turn)
{
    /// <summary>
    /// Only a job strictly between eNONE and eCOUNT has an icon of its own, named by its number.
    /// </summary>
    public override string GetResourceName() => leaderInfo.Job is > eCHAR_JOB.eNONE and < eCHAR_JOB.eCOUNT ? $"leader_skill_{(int)leaderInfo.Job}" : base.GetResourceName();

    public override string GetBuffTitle() => PlayManager.Instance.battleTeamInfo is null ? base.GetBuffTitle() : leaderInfo.GetLeaderSkillName();
}
