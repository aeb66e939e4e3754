using static Utils.eBUFF;
using static Utils.eSITUATION;
using static Utils.eSTATUS_EFFECT;

namespace BattleSkill;

// What lives in the Whispering Wood.

// ---- crows

public class Skill_41052 : Skill_20805;
public class Skill_41061 : Skill_13005;

// ---- adders

public class Skill_41030 : Skill_15038;

/// <summary>Whoever treads on it is bitten.</summary>
[Effects("eff_wave_poison")]
public class Skill_41012() : TouchySkill(ePOISON)
{
    protected override void Touched() => Show("eff_wave_poison", Owner);
}

/// <summary>A bite that goes deeper than others.</summary>
public class Skill_41056 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        if (Foes(skillArea) is [var foe, ..])
            Strike(foe, Value1, hit => hit.AddOwnerBuff(eCRITICAL, Value2, 0));
        yield break;
    }
}

// ---- caps

/// <summary>Its spores are worse than itself.</summary>
public class Skill_41017() : LastBreathSkill(eCONFUSE, "eff_boom_confuse");

public class Skill_41031 : Skill_15041;

// ---- goblins

public class Skill_41049 : SingleStrikeSkill;
public class Skill_41060 : Skill_13004;

/// <summary>Strikes all of them, the nearest first, each so many times.</summary>
[Effects("eff_M_thrice_active01_t1")]
public class Skill_41038 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        foreach (BattleObject foe in GetEnemyList(skillArea, new Sort.BattleObjectDist(Owner, true, false)))
        {
            Show("eff_M_thrice_active01_t1", foe);
            for (int i = 0; i < Round(Value2); i++)
            {
                Strike(foe, Value1);
                yield return Wait.Game(0.05f);
            }
        }
    }
}

// ---- boars

/// <summary>Starts in a fury.</summary>
public class Skill_30020 : BattleSkillBase
{
    public override bool Update(eSITUATION situation, BattleObject? target, SituationArgs? hash)
    {
        if (situation != eSETTING_PHASE || TurnManager.Instance.CurrentTurnCount != 1)
            return false;
        Owner.BuffMachine.PassiveBuffs.Add(Owner, CreateBuff(eDAMAGE, 0, Value1));
        return true;
    }
}

public class Skill_30025 : PowerCharge;

// ---- cairnlings

public class Skill_41066 : Skill_21306;
public class Skill_41071 : Skill_21306;

/// <summary>Stamps, and the ground breaks all around.</summary>
public class Skill_41104() : QuakeSkill("eff_earthquake_chuseok_small", "se_earthquake_chuseok_small")
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        Show("eff_earthquake_chuseok_big", "se_earthquake_chuseok_big", Owner);
        yield return Wait.Game(0.1f);
        yield return Meanwhile(base.UseSkillBase_C(skillArea));
    }
}
