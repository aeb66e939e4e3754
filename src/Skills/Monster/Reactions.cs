using static Utils.eSITUATION;

namespace BattleSkill;

// What monsters answer without being asked.

/// <summary>May afflict whoever runs into its owner, with a chance of Value1.</summary>
public abstract class TouchySkill(eSTATUS_EFFECT what) : BattleSkillBase
{
    public override bool Update(eSITUATION situation, BattleObject? target, SituationArgs? hash)
    {
        if (situation != eDAMAGED_AFTER || hash?.DamageInfo is not { } blow || blow.Target != Owner || !blow.IsMoveDamage() || blow.Owner.Alive() is not { } attacker)
            return false;
        Touched();
        Afflict(attacker, what, Value1, announced: true);
        return false;
    }

    protected virtual void Touched() { }
}

/// <summary>What its owner does as it dies.</summary>
public abstract class LastDeedSkill : BattleSkillBase
{
    public override bool Update(eSITUATION situation, BattleObject? target, SituationArgs? hash)
    {
        if (situation == eCHANGE_STATE_AFTER && target == Owner && hash?.State?.State == StateBase.eSTATE.eDEAD)
            Die();
        return false;
    }

    protected abstract void Die();
}

/// <summary>A burst that may afflict those around, with a chance of Value1.</summary>
public abstract class LastBreathSkill(eSTATUS_EFFECT what, string burst) : LastDeedSkill
{
    public override void Preload()
    {
        base.Preload();
        Pool(burst);
    }

    protected override void Die()
    {
        Show(burst, Owner);
        foreach (BattleObject foe in Foes(Around()))
            Afflict(foe, what, Value1, announced: true);
    }
}
