namespace BattleSkill;

// Kezia signals, and somebody far away loads. Most of it she has learnt from her father's gunners.

/// <summary>Tells her friends where the blades will come from.</summary>
public class Skill_22301 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        foreach (BattleObject friend in Friends(skillArea))
            Raise(friend, Points(eBUFF.eRESIST_HACK, Value1));
        yield break;
    }
}

/// <summary>Whomever her charge hits can do less for some turns, and still less with each further hit.</summary>
[Effects("eff_PC_rose_active02_t1", Count = 3)]
public class Skill_22302 : BattleSkillBase
{
    public Skill_22302() => (m_StrengthCastingEffectName, m_StrengthStartEffectName) = ("eff_charge_rose_casting", "eff_charge_rose_start");

    public override float CalStrengthDamageRatio() => Value1;

    public override void ApplyStrengthSkill(SkillBuff skillBuff) => AfterEachBlow(skillBuff, blow =>
    {
        if (blow.Target.IsAlive() && blow.Target.Status.CurrentHP > 0)
            LowerFurther(blow.Target, Round(Value3), 0.5f, Points(eBUFF.eAP, Value2));
        Show("eff_PC_rose_active02_t1", blow.Target);
    });
}

public class Skill_22303 : Skill_44022;
public class Skill_22304 : Skill_13033;
public class Skill_22305 : Skill_13003;
