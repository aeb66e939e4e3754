namespace BattleSkill;

// Quill is always late. When he hurries, everything else stands still for a moment.

/// <summary>Runs through his foes faster and faster: each blow may give him points of action, which add up.</summary>
[Effects("eff_boost")]
public class Skill_20804 : BattleSkillBase
{
    protected override bool Hits(BattleObject foe, DamageInfo hit)
    {
        if (!hit.IsMoveDamage() || !UtilFunc.InPercent(Value1))
            return false;
        Show("eff_boost", "se_boost", Owner);
        // What ends with this turn begins anew.
        if (Owner.BuffMachine.Buffs.GetSkillBuff(ID) is { Turn: 1 } ending)
            Owner.BuffMachine.Buffs.Remove(ending);
        RaiseFurther(Owner, Round(Value3), 0, Points(eBUFF.eAP, Value2));
        return false;
    }
}

static class Boost
{
    /// <summary>He holds his breath, and then is off.</summary>
    public static Steps Casting(BattleObject owner)
    {
        owner.m_Skel.PauseAnimation();
        ParticleEffect? burst = SkillLooks.Show("eff_boost", "se_boost", owner);
        yield return Wait.Game(burst == null ? 0 : burst.GetDuration());
        if (owner != null)
            owner.m_Skel.ResumeAnimation();
    }
}

/// <summary>Strikes everybody around, and is harder to hit when that hurt somebody.</summary>
[Effects("eff_boost")]
public class Skill_20805 : BattleSkillBase
{
    public override Routine? CastingDirecting(List<BattleTile> skillArea) => Meanwhile(Boost.Casting(Owner));

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        foreach (BattleObject foe in Foes(skillArea))
            if (Strike(foe, Value1))
                Raise(Owner, shownAfter: 0.5f, Points(eBUFF.eDODGE, Value2));
        yield break;
    }
}

/// <summary>Is gone, and stands somewhere else.</summary>
[Effects("eff_boost", "eff_rush", "eff_rush_fast")]
public class Skill_20806 : BattleSkillBase
{
    public override Routine? CastingDirecting(List<BattleTile> skillArea) => Meanwhile(Boost.Casting(Owner));

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        Show("eff_rush_fast", "se_rush_shock", Owner);
        ShowTurned("eff_rush", "", Owner);
        Owner.Pose.Scale = Vector3.Zero;
        yield return Wait.Game(0.4f);
        if (skillArea is [var there, ..])
            Owner.SetBattleTile(there, true);
        Owner.Pose.Scale = Owner.DefaultScale;
        Show("eff_rush_fast", "se_rush_shock", Owner);
    }
}

/// <summary>Runs through a whole line without looking left or right. Whoever still stands may be paralysed.</summary>
[Effects("eff_boost", "eff_rush_shock_attack")]
public class Skill_20807 : ChargeSkillBase
{
    public override void Init() => (m_RushEffName, m_TrailEffName, m_RushSoundName) = ("eff_rush_shock", "eff_rush_trail", "se_rush_shock");

    public override Routine? CastingDirecting(List<BattleTile> skillArea) => Meanwhile(Boost.Casting(Owner));

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        Lower(Owner, shownAfter: 2.5f, Points(eBUFF.eARMOR, Value2));
        yield return Meanwhile(base.UseSkillBase_C(skillArea));
    }

    protected override void PassedTiles(List<BattleTile> tileList) => Show("eff_rush_shock_attack", Owner);

    protected override void StillStands(BattleObject foe)
    {
        if (UtilFunc.InPercent(Value3))
            Afflict(foe, eSTATUS_EFFECT.ePARALYSIS, 100, Round(Value4), announced: true);
    }
}

/// <summary>Charges, and the first blow on everybody lands twice.</summary>
[Effects("eff_11026", Count = 5)]
public class Skill_20808 : BattleSkillBase
{
    public Skill_20808() => (m_StrengthCastingEffectName, m_StrengthStartEffectName) = ("eff_charge_metic_casting", "eff_charge_metic_start");

    public override void ApplyStrengthSkill(SkillBuff skillBuff) => BeforeEachBlow(skillBuff, blow =>
    {
        if (blow.ComboCount == 0)
            new DoubleMoveDamageInfo(Owner, blow.Target, CalStrengthDamageRatio()) { EffectName = "eff_11026" }.Apply();
    });
}
