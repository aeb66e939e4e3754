using static Cairnwake.Game.BattleFieldEffect;
using static Utils.eSITUATION;

namespace BattleSkill;

// Isaura's flame listens to her, mostly.

/// <summary>Throws a ball of fire.</summary>
[Effects("eff_fireball_casting", "eff_fireball", "eff_boom")]
public class Skill_20502 : BattleSkillBase
{
    public override void UseSkillCameraMove(List<BattleTile> skillArea) => LookWide(skillArea);

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        Spot hand = Over(Owner, 150), target = TouchedTile == null ? skillArea : Over(TouchedTile, 50);
        Show("eff_fireball_casting", "se_fireroad", hand);
        yield return Wait.Game(0.5f);
        yield return Throw("eff_fireball", hand, target, bursts: "eff_boom", "se_boom", until: 0.85f);
        BattleCamera.Shake(3, 3);
        Strike(Foes(skillArea), Value1);
    }
}

/// <summary>A bird of fire strikes her foes, heals her friends and leaves some tiles burning.</summary>
[Effects("eff_phoenix")]
public class Skill_20503 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        List<BattleObject> foes = Foes(skillArea), friends = Friends(skillArea);
        yield return During(Show("eff_phoenix", Owner), 0.35f);
        Strike(foes, Value1);
        yield return Wait.Game(0.2f);
        foreach (BattleTile tile in Shuffled(skillArea).Take(Round(Value3)))
            Cover(tile, eFIELD_EFFECT.eFLAME1, OfDamage(Value2));
        foreach (BattleObject friend in friends)
            Heal(friend, OfDamage(Value4));
        yield return Wait.Game(0.3f);
    }
}

/// <summary>Whoever stands near her burns as her turn begins.</summary>
public class Skill_20504 : BattleSkillBase
{
    public override bool Update(eSITUATION situation, BattleObject? target, SituationArgs? hash)
    {
        if (situation == eSTART_TURN && target == Owner)
            Strike(Foes(Around()), Value1);
        return false;
    }
}

/// <summary>Her skills set their targets on fire, with some luck.</summary>
public class Skill_20506 : BattleSkillBase
{
    public override bool Update(eSITUATION situation, BattleObject? target, SituationArgs? hash)
    {
        if (situation == eDAMAGED_AFTER && hash?.DamageInfo is SkillDamageInfo hit && hit.Owner == Owner && hit.IsSkillDamage() && hit.Target.IsAlive() && UtilFunc.InPercent(Value1))
            Afflict(hit.Target, eSTATUS_EFFECT.eBURN, 100, announced: true);
        return false;
    }
}

/// <summary>A meteor.</summary>
public class Skill_20508 : Skill_14024;

/// <summary>A wall of fire sweeps over three rows or columns of the whole map.</summary>
[Effects("eff_deathfire_tile", Count = 12)]
public class Skill_20509 : BandSkill
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea) => Sweep(skillArea, "eff_deathfire", "se_fireroad_move", line =>
    {
        Strike(Foes(line), Value1);
        foreach (BattleTile tile in line)
        {
            Show("eff_deathfire_tile", tile);
            if (UtilFunc.InPercent(Value2))
                Cover(tile, eFIELD_EFFECT.eFLAME1, OfDamage(Value3), "eff_deathfire_tile_loop");
        }
    });
}
