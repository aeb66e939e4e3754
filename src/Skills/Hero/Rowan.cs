/*
 * Gives a spear fighter his charge, rush, counterblows and area strikes. Passive skills act in
 * Update, which is told of a situation and, for blows, of the damage; active ones run step by step
 * in UseSkillBase_C, and what has to last goes into a SkillBuff handed to Bless. Where looks
 * depend on the skin, Init picks the effect names and Preload pools the one it chose, so Init has
 * to come first. Looping effects stay in fields from the moment they start, so that a later call
 * can end them.
 */
using static Utils.eSITUATION;

namespace BattleSkill;

// Rowan runs through his foes with a spear, and strikes back at whoever runs into him. In his winged skin most of it looks different.

/// <summary>Charges: each blow of the walk also strikes everybody around him.</summary>
public class Skill_20101 : BattleSkillBase
{
    /// <summary>
    /// Held from the start of a run to its end, and null as long as no run has started any.
    /// </summary>
    ParticleEffect? feathers;
    string stab = "";
    bool winged;

    public Skill_20101() => m_bStrengthCastingEffectFollowRot = true;

    public override void Init()
    {
        winged = Wears("coolly_skin_02");
        m_StrengthCastingEffectName = winged ? "eff_charge_coolly_skin_02_casting" : "eff_charge_coolly_casting";
        m_StrengthStartEffectName = winged ? "eff_charge_coolly_skin_02_start" : "eff_charge_coolly_start";
        stab = winged ? "eff_PC_coolly_skin_02_active02_c1" : "eff_valkyrie_spear";
    }

    public override void Preload()
    {
        base.Preload();
        Pool(stab);
    }

    /// <summary>
    /// The area strike does not look at the blow's own target: foes are gathered anew before each
    /// blow, so the circle follows him from tile to tile.
    /// </summary>
    public override void ApplyStrengthSkill(SkillBuff charge) => BeforeEachBlow(charge, blow =>
    {
        Strike(Foes(Around()), Value2);
        Show(stab, Owner);
    });

    /// <summary>Feathers fly while he runs.</summary>
    public override bool Update(eSITUATION situation, BattleObject? target, SituationArgs? hash)
    {
        // Only a charged run without the skin starts feathers, so End below must also cope with a
        // null field.
        if (situation == eSTART_MOVE && target == Owner && StrengthMode && !winged)
            feathers = ActivateLoopEffect("eff_valkyrie_feather", Owner, ParticleEffect.eATTACHMENT_PART.eBODY, true, false);
        else if (situation == eEND_MOVE)
            End(ref feathers);
        return false;
    }

    /// <summary>
    /// Ends feathers that still fly when the skill is released before a move has ended.
    /// </summary>
    public override void Release() => End(ref feathers);
}

/// <summary>Sharpens his spear.</summary>
[Effects("eff_valkyrie_attack")]
public class Skill_20102 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        SkillBuff sharp = CreateSkillBuff(false);
        sharp.AddBuff(eBUFF.ePIERCE, Value1, 0);
        sharp.SetHitEffect(ActivateEffect("eff_valkyrie_attack", Owner, ParticleEffect.eATTACHMENT_PART.eHEAD, false, false));
        Bless(Owner, sharp);
        PlayBattleES("se_valkyrie");
        yield break;
    }
}

/// <summary>Breaks through blocks, with some luck.</summary>
public class Skill_20104 : BattleSkillBase
{
    public override bool Update(eSITUATION situation, BattleObject? target, SituationArgs? hash)
    {
        // This has to happen before the damage is dealt, while the blow can still be changed. The
        // luck is tried last, so only his own blocked blows of a walk use up a roll; with Value1
        // at 30, about 30 in 100 of them break through.
        if (situation == eDAMAGED_BEFORE && hash?.DamageInfo is MoveDamageInfo blow && blow.Owner == Owner && blow.IsBlock() && UtilFunc.InPercent(Value1))
            blow.SetBreakBlock(true);
        return false;
    }
}

/// <summary>Rushes through everybody, harder with each tile, and stops before the last one.</summary>
public class Skill_20105 : ChargeSkillBase
{
    ParticleEffect? wings;
    bool winged;

    public Skill_20105() => m_SecondTrailEffName = "eff_valkyrie_feather";

    /// <summary>
    /// Without the skin the names set by the constructor and the base class stay; with it both
    /// trails, the casting and rush effects and the clips are replaced together.
    /// </summary>
    public override void Init()
    {
        winged = Wears("coolly_skin_02");
        if (!winged)
            return;
        m_CastingEffName = "eff_PC_coolly_skin_02_casting01_c1";
        m_RushEffName = "eff_PC_coolly_skin_02_active01_c1";
        (m_TrailEffName, m_SecondTrailEffName) = ("eff_PC_coolly_skin_02_active01_c2", "");
        Clips = ["skill_rush1_1", "skill_rush1_2", "skill_rush1_3", "skill_rush1_4"];
    }

    /// <summary>
    /// The wings must be kept here because Arrived fades them out at the end of the rush. In the
    /// winged skin the field stays null.
    /// </summary>
    public override bool StartLoopingAnimation()
    {
        if (!winged)
            wings = ActivateLoopEffect("eff_valkyrie_wing", Owner, ParticleEffect.eATTACHMENT_PART.eROOT, true, true);
        return base.StartLoopingAnimation();
    }

    /// <summary>
    /// Grows in a straight line with the distance between the given tile and the foe: with Value1
    /// 100 and Value2 20, a foe at distance 3 is struck at 100 + 20 * 3 = 160.
    /// </summary>
    protected override float Ratio(BattleTile from, BattleObject foe) => Value1 + Value2 * BattleTile.CalDist(from, foe.CurrentTile);

    protected override bool StrikesWhereItLands => false;

    protected override void Arrived(float fadesIn) => EndLater(ref wings, fadesIn);
}

/// <summary>Strikes back at whoever runs into him.</summary>
[Effects("eff_valkyrie_revenge", "eff_counterattack")]
public class Skill_20106 : BattleSkillBase
{
    public override bool Update(eSITUATION situation, BattleObject? target, SituationArgs? hash)
    {
        // Whether he was hit is read from the blow's own Target, not from the target parameter.
        // Damage that does not come from a move is left unanswered.
        if (situation != eDAMAGED_AFTER || hash?.DamageInfo is not { } blow || blow.Target != Owner || !blow.IsMoveDamage())
            return false;
        StrikeBack(blow, Owner.GetMoveAtkAttr(), Value1);
        Show("eff_valkyrie_revenge", "se_counterattack", Owner);
        return false;
    }
}

/// <summary>Waits for blows and returns them, until he walks.</summary>
[Effects("eff_valkyrie_revenge", "eff_counterattack")]
public class Skill_20107 : BattleSkillBase
{
    public Skill_20107() => m_CastingEffName = "eff_valkyrie_revenge";

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        SkillBuff stance = CreateSkillBuff(false);
        // The handler lives in the buff and outlasts this routine. It reads Value1 and the attack
        // attribute when a blow comes, not when the stance is taken.
        stance.SettingUpdateEvent((situation, _, walker, args) =>
        {
            if (situation == eDAMAGED_AFTER && args?.DamageInfo is { } blow && blow.Target == Owner && blow.IsMoveDamage())
                StrikeBack(blow, GetAttackAttr(), Value1);
            // True ends the stance, and only his own first step gives it; after a returned blow
            // the result is false, so he can answer several.
            return situation == eSTART_MOVE && walker == Owner;
        });
        Bless(Owner, stance);
        Show("eff_valkyrie_revenge", "se_counterattack", Owner);
        yield break;
    }
}

/// <summary>His lantern comes down on an area like a star.</summary>
public class Skill_20108 : BattleSkillBase
{
    string stab = "";
    bool winged;

    public override void Init()
    {
        winged = Wears("coolly_skin_02");
        stab = winged ? "eff_PC_coolly_skin_02_active03_c2" : "eff_valkyrie_stab";
        if (winged)
            m_CastingEffName = "eff_PC_coolly_skin_02_casting01_c1";
    }

    public override void Preload()
    {
        base.Preload();
        Pool(stab);
    }

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        if (winged)
            Show("eff_PC_coolly_skin_02_active03_c1", Owner);
        // The skin's opening effect gets a longer wait before the stab shows. The blow lands 0.5
        // after that, so at 1.5 with the skin and at 0.8 without it.
        yield return Wait.Game(winged ? 1 : 0.3f);
        Show(stab, "BattleCharacterSound/se_valkyrie_stab", skillArea);
        yield return Wait.Game(0.5f);
        // Foes are looked up only now, after the waits, so it counts who stands in the area when
        // the blow lands.
        Strike(Foes(skillArea), Value1);
        yield return Wait.Game(0.2f);
    }
}

/// <summary>For a moment all the lanterns of the road burn with him, and he comes down like a day.</summary>
[Effects("eff_special_coolly_01")]
public class Skill_70101 : GreatSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        // The steps wait for the show, and EndShow closes it before anybody is struck, so the
        // damage is seen on the normal battlefield.
        yield return During(StartShow("eff_special_coolly_01", [("se_revival", 0.3f), ("se_fairy", 1.4f), ("se_boom", 2.5f)], followsDepth: true, turns: true));
        EndShow();
        Strike(Foes(skillArea), Value1);
    }
}
