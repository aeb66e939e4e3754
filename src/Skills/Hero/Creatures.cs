namespace BattleSkill;

/// <summary>What heroes' creatures are like, and how many of them there are.</summary>
static class Creatures
{
    /// <summary>The row's own stats, but for the part of its maker's strength that it gets, in percent.</summary>
    public static CharacterStatInfo? Stats(BattleSkillBase by, int kind, float strength, int accuracy)
    {
        CharacterStatInfo? creature = CharacterInfoManager.Instance.GetCharacterInfo(kind)?.GetCharacterStatInfo(1)?.Clone();
        if (creature is null || by.Owner.Status.StatInfo is not { } makers)
            return creature;
        creature.SetStat(eSTATUS.eDAMAGE, BattleMath.Round(strength * 0.01f * makers.GetTotalValue(eSTATUS.eDAMAGE)));
        creature.SetStat(eSTATUS.eACCURACY, accuracy + 5 * by.LevelInfo.Level);
        creature.m_Level = by.Owner.Level;
        return creature;
    }

    /// <summary>The oldest first.</summary>
    public static IEnumerable<BattleObject> Living(BattleSkillBase by, int kind) =>
        by.GetOursideList(false).Where(friend => friend.CheckSummoner(by.Owner, kind) && friend.IsAlive());
}
