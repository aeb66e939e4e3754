namespace Cairnwake.Game;

/// <summary>Given by a skill.</summary>
public sealed class SkillBuff(BuffBase.eTYPE eType, int id, Skill.ePASSIVE_TYPE ePassiveType, BattleSkillBase? skill, int turn) : Buffs(eType, id, turn)
{
    public SkillBuff(eTYPE eType, int id, BattleSkillBase? skill, int turn) : this(eType, id, Skill.ePASSIVE_TYPE.eNONE, skill, turn) { }

    public BattleSkillBase? BattleSkill { get; } = skill;

    public bool IsSamePassiveType(Skill.ePASSIVE_TYPE ePassive) => ePassive == ePassiveType;

    public override bool IsSameBuff(BuffBase? buff) => base.IsSameBuff(buff) && buff is SkillBuff other && other.IsSamePassiveType(ePassiveType);
}

/// <summary>Given by what somebody wears.</summary>
public sealed class ItemBuff(BuffBase.eTYPE eType, int itemId, int effectID, int turn, bool bSetItem) : Buffs(eType, itemId, turn)
{
    public int EffectID { get; } = effectID;

    /// <summary>Its number is that of a set, not of an item.</summary>
    public bool IsSetItem { get; } = bSetItem;

    public bool IsSameBuff(int itemID, int effectID) => ID == itemID && EffectID == effectID;

    public override bool IsSameBuff(BuffBase? buff) => buff is ItemBuff { Type: eTYPE.eITEM_EFFECT } other && other.IsSameBuff(ID, EffectID);
}

/// <summary>Given by the team's leader.</summary>
public sealed class LeaderSkillBuff(int turn, LeaderInfo leaderInfo) : Buffs(eTYPE.eLEADER_SKILL, 0, turn)
{
    public LeaderInfo LeaderInfo { get; } = leaderInfo;
}
