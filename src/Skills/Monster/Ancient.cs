/*
 * Gives monsters their skills, largely by handing a status, stat or effect to a shared base, or by
 * taking over a skill of the rangers or supporters whole, so that changes there are felt here too.
 * Those with steps of their own time their effects with waits, and strike or clear only
 * afterwards.
 */
using static Utils.eBUFF;
using static Utils.eSTATUS_EFFECT;

namespace BattleSkill;

// What is left in the City Without Lamps.

// ---- blind watchmen

public class Skill_41087() : AfflictingStrike(eDARKNESS);
public class Skill_41062 : Skill_13009;
public class Skill_41075() : AfflictingStrike(eDARKNESS, "eff_monster_evilattack", "se_powerattack_hit");
public class Skill_41015() : LastBreathSkill(eDARKNESS, "eff_boom_darkness");

// ---- clerks of hours: what they take is time

[Effects("eff_move_cutoff")]
public class Skill_41050() : WeakeningSkill(eAP)
{
    /// <summary>
    /// A limit for the base to keep to; Skill_41021 lifts it and leaves all else as it is.
    /// </summary>
    protected override int Most => 1;

    protected override float ShownAfter => 0.5f;

    protected override void Aims(BattleObject foe) => Show("eff_move_cutoff", "se_cutoff", foe);
}

public class Skill_41021 : Skill_41050
{
    protected override int Most => int.MaxValue;
}

/// <summary>
/// Brings along the cap for bosses, who lose 3 points at most.
/// </summary>
public class Skill_41070 : Skill_15025;
public class Skill_41085 : Skill_11044;

/// <summary>Strikes out whatever anybody has, good or bad.</summary>
[Effects("eff_monster_debuff_all")]
public class Skill_41024 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        yield return Wait.Game(0.2f);
        Show("eff_monster_debuff_all", Vector3.Zero);
        yield return Wait.Game(1.5f);
        // Asked for only after 1.7 seconds of waiting, so it counts who is there by then, with no
        // test of sides.
        foreach (BattleObject one in GetBattleObjectList(skillArea, true))
        {
            one.BuffMachine.Buffs.RecoveryAll(true);
            one.BuffMachine.Debuffs.RecoveryAll(false);
        }
    }
}

// ---- toppled kings

public class Skill_41067 : Skill_20106;
public class Skill_41054 : DoubleStrikeSkill;
public class Skill_41084 : DoubleStrikeSkill;
public class Skill_41037 : Skill_11028;
public class Skill_41103() : SwordSpiritSkill("eff_swordspirit_chuseok", "se_swordspirit_chuseok");

// ---- chandeliers

/// <summary>A light over its owner that shoots here and there.</summary>
[Effects("eff_visionmissile_line", "eff_visionmissile_guest")]
public class Skill_41107() : VolleySkill("eff_visionmissile_host", "se_visionmissile")
{
    /// <summary>
    /// Read anew for the opening effect and for each shot, so both start from wherever the owner is
    /// then.
    /// </summary>
    protected override Spot Source => Over(Owner, 200);

    /// <summary>
    /// Must not wait itself: VolleySkill starts it, waits the same seconds and then strikes, so the
    /// glide has to take exactly that long to land with the blow.
    /// </summary>
    protected override void Shoot(BattleObject foe, float seconds)
    {
        Show("eff_visionmissile_guest", Over(foe, 50));
        PlayBattleES("se_lightning");
        ParticleEffect? shot = ActivateLoopEffect("eff_visionmissile_line", Source.Place);
        Glide(shot, Over(foe, 50), seconds);
        EndLater(ref shot, seconds);
    }
}

/// <summary>Light falls on all of them, one after the other, and may blind them.</summary>
public class Skill_41083 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        yield return Wait.Game(0.3f);
        foreach (BattleObject foe in Foes(skillArea))
        {
            Show("eff_monster_visionhit", "se_powerattack_hit", foe);
            // A strike that returns false skips the affliction, so Value2 isn't even tried.
            if (Strike(foe, Value1))
                Afflict(foe, eDARKNESS, Value2);
            // Also waits after the last foe: with four of them the whole takes 0.3 + 4 × 0.15 =
            // 0.9 seconds.
            yield return Wait.Game(0.15f);
        }
    }
}

public class Skill_41095 : Skill_13034;
