/*
 * Turns the armour and the surroundings of one hero into bonuses and blows. Skill_21302 and
 * Skill_21304 answer GetCondtionBuffList with one buff or an empty list, and Skill_21305 hangs a
 * callback on a charge. The others are step routines, whose waits keep blows, camera and effects
 * in time with each other. Armour links several of them: Skill_21302 and Skill_21303 grant it,
 * while Skill_21304, Skill_21305 and Skill_21306 read Owner.Status.Armor when they act.
 */
using static Utils.GlobalVariable;

namespace BattleSkill;

// Zaira's armour is a lion, and lions don't only defend.

/// <summary>The more foes stand around her, up to three, the harder her armour.</summary>
public class Skill_21302 : BattleSkillBase
{
    const int MAX_BUFF_COUNT = 3;

    /// <summary>
    /// With Value1 at 10, two foes give 20 armour, and five give 30 because the count stops at
    /// three. With no foe near, the list is empty rather than holding a buff of zero.
    /// </summary>
    public override List<Buff> GetCondtionBuffList() =>
        Math.Min(Foes(Around()).Count, MAX_BUFF_COUNT) is > 0 and var foes ? [CreateCondtionBuff(eBUFF.eARMOR, Value1 * foes, 0)] : [];
}

/// <summary>Roars: foes may lose their heads, and allies stand firmer.</summary>
[Effects("eff_lion_howl")]
public class Skill_21303 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        Show("eff_lion_howl", "se_lion_howl", Owner);
        yield return Wait.Frame;
        BattleCamera.Shake(4, 4);
        yield return Wait.Game(0.1f);
        foreach (BattleObject foe in Foes(skillArea))
            Afflict(foe, eSTATUS_EFFECT.eCONFUSE, Value1, announced: true);
        // The owner is left out, so the roar gives her no armour herself.
        foreach (BattleObject ally in Friends(skillArea, withOwner: false))
            Raise(ally, Points(eBUFF.eARMOR, Value2));
    }
}

/// <summary>What armour she has won beyond her own finds weak spots.</summary>
public class Skill_21304 : BattleSkillBase
{
    /// <summary>
    /// Only the surplus over the base value counts: armour 130 on a base of 100 with Value1 at 50
    /// gives 30 * 50 / 100 = 15 critical. A surplus below 1, or no StatInfo, gives no buff.
    /// </summary>
    public override List<Buff> GetCondtionBuffList() =>
        Owner.Status.StatInfo is { } own && Owner.Status.Armor - own.GetBaseValue(eSTATUS.eARMOR) is >= 1 and var won
            ? [CreateCondtionBuff(eBUFF.eCRITICAL, won * Value1 / 100, 0)]
            : [];
}

/// <summary>Charges with her shield before her: her armour strikes too.</summary>
public class Skill_21305 : BattleSkillBase
{
    public Skill_21305() => (m_StrengthCastingEffectName, m_StrengthStartEffectName) = ("eff_charge_shir_casting", "eff_charge_shir_start");

    /// <summary>
    /// Armour is read inside the callback, so each blow uses what she has at that moment, not what
    /// she had when the charge began.
    /// </summary>
    public override void ApplyStrengthSkill(SkillBuff charge) => BeforeEachBlow(charge, blow => blow.AddRatio(Owner.Status.Armor));

    public override string GetStrengthHitEffectName() => "eff_shieldattack";

    public override string GetStrengthHitSoundEffectName() => "se_shieldattack";
}

/// <summary>Slams her shield into somebody, harder the more armour she has, and throws him back.</summary>
[Effects("eff_M_darkguard_active01_c1")]
public class Skill_21306 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        // Only the first foe on the area is struck; an empty area ends the skill before any effect
        // is shown.
        if (Foes(skillArea) is not [var foe, ..])
            yield break;
        ParticleEffect? roar = Show("eff_M_darkguard_active01_c1", "se_lion_howl", foe);
        if (roar != null)
            roar.Pose.Angles = Facing(Owner);
        yield return Wait.Game(0.1f);
        BattleCamera.Shake(5, 0.1f);
        bool hurt = Strike(foe, Value1, hit =>
        {
            (hit.EffectName, hit.SoundEffectName) = ("eff_shieldattack", "se_shieldattack");
            hit.AddRatio(Owner.Status.Armor);
        });
        // Only a foe who was hurt and still lives is pushed. The camera waits for the push to end,
        // so that it looks at where he came to rest.
        if (hurt && foe.IsAlive())
        {
            yield return Push(foe, Round(Value2));
            Look([foe]);
        }
    }
}

/// <summary>Leaps out of sight and comes down on the touched tile. Whom that hurts may stay down.</summary>
[Effects("eff_lionjump", "eff_lionjump_aim", "eff_lionjump_attack")]
public class Skill_21307 : BattleSkillBase
{
    const float Seconds = 0.5f, Height = 2500;

    protected override BattleTile? Landing(List<BattleTile> skillArea) => TouchedTile;

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        if (TouchedTile == null)
            yield break;
        Show("eff_lionjump", "se_lion_howl", Owner);
        // Both points are taken before she moves, because her own position changes from the next
        // step on.
        Vector3 sky = Owner.Pose.WorldPosition + new Vector3(0, Height, 0), landing = TouchedTile.GetEffectPos();
        EaseManager.Instance.MoveEase(Owner.Object, sky, Seconds, eEASE_SETUP.eEASE_SETUP_LINEAR, eEASE.eEASE_SINE);
        Show("eff_lionjump_aim", TouchedTile);
        // Waits 1.2 seconds: 0.5 for the rise and 0.7 more out of sight while the aim mark shows.
        yield return Wait.Game(Seconds + 0.7f);

        // Shifts her sideways at full height, so that she drops straight onto the tile.
        Owner.Pose.WorldPosition = landing with { Y = sky.Y };
        EaseManager.Instance.MoveEase(Owner.Object, landing, Seconds, eEASE_SETUP.eEASE_SETUP_LINEAR, eEASE.eEASE_SINE);
        Owner.SetAnimation(STR_ANI_SKILL_MAG_1_1, false);
        // 0.475 of the 0.5 seconds, so the impact begins just before the fall ends.
        yield return Wait.Game(Seconds * 0.95f);

        Show("eff_lionjump_attack", "se_earthquake", TouchedTile);
        Owner.SetBattleTile(TouchedTile, true);
        foreach (BattleObject foe in Foes(skillArea))
            if (Strike(foe, Value1))
                Afflict(foe, eSTATUS_EFFECT.eSTUN, Value2, Round(Value3), announced: true);
        BattleCamera.Shake(20, 0.3f);
        yield return Wait.Game(0.5f);
        Owner.SetAnimation(STR_ANI_MOVE4, false);
    }
}

/// <summary>Strikes everybody around her in turn, each a little weaker, and they come for her.</summary>
[Effects("eff_lion_attack", "eff_shieldattack")]
public class Skill_21308 : BattleSkillBase
{
    public override bool StartLoopingAnimation() => false;

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        bool isHero = Owner.CharacterInfo is { advType: > 0 };
        yield return Wait.Game(isHero ? 0.7f : 0.5f);
        float ratio = Value1;
        // The foes come from the square around her present tile, not from skillArea. Shuffling
        // leaves it to chance who takes the first and strongest blow.
        foreach (BattleObject foe in Shuffled(Foes(AreaManager.Instance.GetBattleArea("square1", Owner.CurrentTile, 0))))
        {
            // The list is made once but the loop waits between blows, so a foe may have died
            // before his turn.
            if (!foe.IsAlive())
                continue;
            Owner.LookAt(foe);
            if (isHero)
                ShowTurned("eff_lion_attack", "se_lion_howl", Owner);
            if (Strike(foe, ratio, "eff_shieldattack", "se_shieldattack") && foe.IsAlive() && foe.Status.CurrentHP > 0)
                Afflict(foe, eSTATUS_EFFECT.ePROVOKE, 100, Duration, announced: true);
            // With Value1 at 100 and Value2 at 10 the blows go 100, 90, 80. A dead foe is skipped
            // above and costs nothing.
            ratio -= Value2;
            BattleCamera.Shake(8, 0.1f);
            Owner.SetAnimation(STR_ANI_SKILL_ATT_4_1, false);
            yield return Wait.Game(0.3f);
        }
        Owner.SetAnimation(STR_ANI_SKILL_ATT_3_1, false);
        yield return Wait.Game(0.1f);
    }
}
