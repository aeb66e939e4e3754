namespace BattleSkill;

// What many monsters answer with.

/// <summary>May afflict whoever runs into its owner, with a chance of Value1.</summary>
public abstract class TouchySkill(eSTATUS_EFFECT what) : BattleSkillBase
{
    protected override bool Struck(BattleObject? attacker, DamageInfo hit)
    {
        if (!hit.IsMoveDamage() || attacker == null)
            return false;
        Touched();
        Afflict(attacker, what, Value1, announced: true);
        return false;
    }

    protected virtual void Touched() { }
}

/// <summary>Its owner dies with a burst that may afflict those around, with a chance of Value1.</summary>
public abstract class LastBreathSkill(eSTATUS_EFFECT what, string burst) : BattleSkillBase
{
    public override void Preload()
    {
        base.Preload();
        Pool(burst);
    }

    protected override bool Dies()
    {
        Show(burst, Owner);
        foreach (BattleObject foe in Foes(Around()))
            Afflict(foe, what, Value1, announced: true);
        return false;
    }
}
