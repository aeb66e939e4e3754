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
    protected override int Most => 1;

    protected override float ShownAfter => 0.5f;

    protected override void Aims(BattleObject foe) => Show("eff_move_cutoff", "se_cutoff", foe);
}

public class Skill_41021 : Skill_41050
{
    protected override int Most => int.MaxValue;
}

public class Skill_41070 : Skill_15025;
public class Skill_41085 : Skill_11044;

/// <summary>Strikes out whatever anybody has, good or bad.</summary>
[Effects("eff_monster_debuff_all")]
public class Skill_41024 : BattleSkillBase
{
    public override void UseSkillCameraMove(List<BattleTile> skillArea)
    {
        BattleCamera.JumpTo(Vector2.Zero);
        BattleCamera.Zoom(DungeonCamera.SKILL_MAX_ORTHO_SIZE, 0.2f);
    }

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        yield return Wait.Game(0.2f);
        Show("eff_monster_debuff_all", Vector3.Zero);
        yield return Wait.Game(1.5f);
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

/// <summary>A light over its owner that shoots here and there, so many times.</summary>
[Effects("eff_visionmissile_host", "eff_visionmissile_line", "eff_visionmissile_guest")]
public class Skill_41107 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        const float Gathers = 0.25f; // part of the light's time
        BattleCamera.GlideTo(new Vector2(Owner.Pose.X, Owner.Pose.Y), 0.3f);
        BattleCamera.Zoom(DungeonCamera.DEFAULT_ORTHO_SIZE, 0.3f);
        int bolts = Round(Value2);
        if (bolts > 0)
        {
            Spot light = Over(Owner, 200);
            ParticleEffect? host = Show("eff_visionmissile_host", "se_visionmissile", light);
            yield return During(host, Gathers);
            for (int i = 0; i < bolts && Shuffled(GetEnemyList(skillArea, false, true)) is [var foe, ..]; i++)
            {
                Meanwhile(Vision_C(foe, light));
                if (i < bolts - 1)
                    yield return During(host, (1 - Gathers) / bolts);
            }
        }
        yield return Wait.Game(0.5f);
    }

    Steps Vision_C(BattleObject enemy, Spot light)
    {
        const float Flies = 0.05f;
        Spot chest = Over(enemy, 50);
        Show("eff_visionmissile_guest", chest);
        Glide(Show("eff_visionmissile_line", "se_lightning", light), chest, Flies);
        yield return Wait.Game(Flies);
        Strike(enemy, Value1);
    }
}

/// <summary>Light falls on all of them, one after the other, and may blind them.</summary>
public class Skill_41083 : BattleSkillBase
{
    public override void UseSkillCameraMove(List<BattleTile> skillArea) => LookAtAll(0);

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        yield return Wait.Game(0.3f);
        foreach (BattleObject foe in Foes(skillArea))
        {
            Show("eff_monster_visionhit", "se_powerattack_hit", foe);
            if (Strike(foe, Value1))
                Afflict(foe, eDARKNESS, Value2);
            yield return Wait.Game(0.15f);
        }
    }
}

public class Skill_41095 : Skill_13034;
