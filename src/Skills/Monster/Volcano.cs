using static Utils.eBUFF;
using static Utils.eSTATUS_EFFECT;

namespace BattleSkill;

// What lives on the Cinder Stair.

// ---- stokers

/// <summary>Lobs a bomb over everybody's heads. Whom it hurts may catch fire.</summary>
[Effects("eff_bomb_fire", "eff_boom")]
public class Skill_41091 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        List<BattleObject> foes = Foes(skillArea);
        yield return Lob("eff_bomb_fire", Over(Owner, 50), skillArea, 1.5f, bursts: "eff_boom", "se_boom", until: 0.9f);
        foreach (BattleObject foe in foes)
            if (Strike(foe, Value1))
                Afflict(foe, eBURN, Value2);
    }
}

public class Skill_41064 : Skill_15058;
public class Skill_41042 : Skill_14007;

public class Skill_41048() : StrengtheningSkill(eDAMAGE)
{
    protected override int Most => 1;
}

// ---- powder hens

/// <summary>Bursts among friends and foes alike.</summary>
[Effects("eff_boom")]
public class Skill_41058 : BattleSkillBase
{
    protected override bool Dies()
    {
        Show("eff_boom", "se_boom", Owner);
        BattleCamera.Shake(5, 5);
        Strike(GetBattleObjectList(Around(), false), Value1);
        return false;
    }
}

/// <summary>Bursts among foes only.</summary>
[Effects("eff_boom")]
public class Skill_30092 : BattleSkillBase
{
    protected override bool Dies()
    {
        Show("eff_boom", "se_boom", Owner);
        Strike(Foes(Around()), Value1);
        return false;
    }
}

public class Skill_41074 : Skill_14015;

// ---- slag oxen

public class Skill_41026() : TouchySkill(eBURN);

/// <summary>Its glowing charge leaves those whom it hits open to fire.</summary>
public class Skill_41090 : BattleSkillBase
{
    public Skill_41090() => (m_StrengthCastingEffectName, m_StrengthStartEffectName) = ("eff_charge_fire_casting", "eff_charge_fire_start");

    public override void ApplyStrengthSkill(SkillBuff skillBuff)
    {
        skillBuff.SetMoveAttackAttr(GetAttackAttr());
        AfterEachBlow(skillBuff, blow => Lower(blow.Target, 0.5f, Points(eRESIST_FIRE, Value2)));
    }
}

public class Skill_41094 : Skill_41090;

/// <summary>Fire does it good: each hit makes it stronger.</summary>
public class Skill_30094 : BattleSkillBase
{
    protected override bool Struck(BattleObject? attacker, DamageInfo hit)
    {
        if (hit.DamageType != BattleAttribute.eTYPE.eFIRE)
            return false;
        RaiseFurther(Owner, Round(Value2), 0.5f, Percent(eDAMAGE, Value1));
        return true;
    }
}

public class Skill_41036 : Skill_11017;
