namespace Cairnwake.Game;

/// <summary>A hit by a skill, in percent of its caster's damage or of another stat.</summary>
public sealed class SkillDamageInfo : DamageInfo
{
    public SkillDamageInfo(BattleObject? owner, BattleObject target, BattleAttribute.eTYPE damageType, float correction) : base(owner, target) { }
    public SkillDamageInfo(BattleObject? owner, BattleObject target, BattleAttribute.eTYPE damageType, eSTATUS stat, float correction) : base(owner, target) { }

    /// <summary>With stats that the caster had earlier.</summary>
    public SkillDamageInfo(BattleObject? owner, BattleObject target, BattleAttribute.eTYPE damageType, BattleStatus? customStatus, float correction) : base(owner, target) { }

    public void SetSkillGroup(Skill.eSKILL_GROUP group) { }
    public override bool IsSkillDamage() => !m_bMiss && !m_bBlock && Type == eTYPE.eDAMAGE_SKILL;
}

/// <summary>A hit by walking into somebody.</summary>
public class MoveDamageInfo : DamageInfo
{
    /// <summary>In percent of the walker's damage.</summary>
    public MoveDamageInfo(BattleObject owner, BattleObject target, float ratio, bool dontBlock, bool dontDodge) : base(owner, target) { }

    /// <summary>A fixed amount, as when somebody is pushed against something.</summary>
    public MoveDamageInfo(BattleObject owner, BattleObject target, int amount) : base(owner, target) { }

    public void SetBreakBlock(bool on) { }
    public void SetBreakDodge(bool on) { }
    public override bool IsBlock() => m_bBlock;
    public override bool IsMoveDamage() => !m_bMiss && !m_bBlock && Type == eTYPE.eDAMAGE_MOVE;
}

/// <summary>The second hit of a walk that strikes twice; it is never blocked.</summary>
public sealed class DoubleMoveDamageInfo(BattleObject owner, BattleObject target, float ratio) : MoveDamageInfo(owner, target, ratio, false, false);

/// <summary>What poison, fire and the like take each turn.</summary>
public sealed class DOTInfo : DamageInfo
{
    public DOTInfo(BattleObject? owner, BattleObject target, float r, float g, float b, float a, float value, bool ratioOfMaxHP, BattleAttribute.eTYPE damageType) : base(owner, target) { }
}

/// <summary>Sends a part of a hit back to who dealt it.</summary>
public sealed class ReflectInfo(DamageInfo hit, float percent) : DamageInfo(hit.Target, hit.Owner!)
{
    public float Percent => percent;
}

/// <summary>Strikes back, in percent of the damage of who does.</summary>
public sealed class CounterAttackDamageInfo : DamageInfo
{
    public CounterAttackDamageInfo(BattleObject owner, BattleObject target, float percent) : base(owner, target) { }
    public CounterAttackDamageInfo(BattleObject owner, BattleObject target, BattleAttribute.eTYPE attr, float percent) : base(owner, target) { }
}
