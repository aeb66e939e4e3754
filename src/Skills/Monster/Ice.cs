using static Utils.eSITUATION;
using static Utils.eSTATUS_EFFECT;

namespace BattleSkill;

// What lives on the Silent Pass. Cold adds up with each touch, until its victim can't take another step.

// ---- sleepwalkers

/// <summary>He always has a cold.</summary>
public class Skill_41014 : BattleSkillBase
{
    public override bool Update(eSITUATION situation, BattleObject? target, SituationArgs? hash)
    {
        if (situation != eSETTING_PHASE)
            return false;
        Afflict(Owner, eINFLUENZA, 100, announced: true);
        return true;
    }
}

public class Skill_41033 : Skill_15057;
public class Skill_41016() : LastBreathSkill(eSILENCE, "eff_boom_silence");

// ---- sledge hounds

/// <summary>A rush on runners.</summary>
public class Skill_30009 : ChargeSkillBase
{
    public override void Init() => (m_RushEffName, m_TrailEffName) = ("eff_rush_ice", "eff_rush_ice_trail");
}

public class Skill_41027() : TouchySkill(eFROSTBITE);
public class Skill_41043 : Skill_14008;

// ---- drift owls

/// <summary>Cold creeps into everybody on the area.</summary>
[Effects("eff_monster_debuff")]
public class Skill_41101 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        Show("eff_monster_debuff", "se_monster_debuff", TouchedTile);
        foreach (BattleObject foe in Foes(skillArea))
            Curse(foe, new ColdBuff(Owner));
        yield break;
    }
}

/// <summary>Its skills leave cold behind.</summary>
public class Skill_41096 : BattleSkillBase
{
    protected override bool Hits(BattleObject foe, DamageInfo hit)
    {
        if (hit.IsSkillDamage())
            Curse(foe, new ColdBuff(Owner));
        return false;
    }
}

/// <summary>Ice breaks through every tile of the area.</summary>
[Effects("eff_icespine", Count = 5)]
public class Skill_41097 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        foreach (BattleTile tile in skillArea)
            Show("eff_icespine", "se_icespine", tile);
        Strike(Foes(skillArea), Value1);
        yield break;
    }
}

/// <summary>Ice bursts in the midst of them.</summary>
[Effects("eff_iceblow")]
public class Skill_41099 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        List<BattleObject> foes = Foes(skillArea);
        Show("eff_iceblow", skillArea);
        yield return Wait.Game(1.4f);
        Strike(foes, Value1);
    }
}

public class Skill_41047 : Skill_15006;

// ---- hushes

public class Skill_41086() : AfflictingStrike(eSILENCE);
public class Skill_41032 : Skill_15055;
public class Skill_41078 : Skill_13035;
