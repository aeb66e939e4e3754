/*
 * Fills in what each fighter skill adds to a shared flow. For the striking skills the base class
 * picks the foes, calls Aims before each blow, and calls Hurts only when the blow did harm; most
 * of them override just these hooks. Charges instead receive a SkillBuff in ApplyStrengthSkill and
 * change the blows of the walk through it. Skill_11036 and Skill_11023 keep their owner from dying
 * by listening to battle situations, the first after damage, the second before a change of state.
 */
using static Utils.eBUFF;
using static Utils.eSITUATION;
using static Utils.eSTATUS_EFFECT;

namespace BattleSkill;

// Fighters strike, and leave those whom they hurt weaker than before.

// ---- blows

public class Skill_11003() : StrikingSkill("eff_shieldattack", "se_shieldattack")
{
    /// <summary>
    /// Weaken delays the loss by AfterTheHit, half a second, so that the hit is seen first.
    /// </summary>
    protected override void Hurts(BattleObject foe) => Weaken(foe, Points(eARMOR, Value2));
}

public class Skill_11016 : StrikingSkill
{
    /// <summary>
    /// Shown from Aims, the flash appears even if the blow does no harm, and the hit keeps its
    /// usual effect.
    /// </summary>
    protected override void Aims(BattleObject foe) => Show("eff_flashattack", "se_flashattack", foe);

    protected override void Hurts(BattleObject foe) => Weaken(foe, Points(eACCURACY, Value2));
}

public class Skill_11017() : StrikingSkill("eff_shockwave", "se_shieldattack")
{
    protected override void Hurts(BattleObject foe) => Weaken(foe, Points(eDODGE, Value2));
}

public class Skill_11044 : StrikingSkill
{
    protected override void Aims(BattleObject foe) => ShowLater("eff_move_down", "se_chainshot", foe, 0.25f);

    protected override void Hurts(BattleObject foe) => Weaken(foe, Points(eAP, Round(Value2)));
}

public class Skill_11015() : AfflictingStrike(ePARALYSIS);

public class Skill_11030() : AfflictingStrike(eSTUN);

/// <summary>
/// All swords break first, and half a second later the blows land; only those whom they hurt lose
/// damage.
/// </summary>
public class Skill_11027() : BreakingSkill("eff_sword_break")
{
    protected override void Hurts(BattleObject foe) => Weaken(foe, Percent(eDAMAGE, Value2));
}

public class Skill_11028() : BreakingSkill("eff_shield_break")
{
    protected override void Hurts(BattleObject foe) => Weaken(foe, Points(eARMOR, Value2));
}

/// <summary>Knocks everything good out of them.</summary>
public class Skill_11029() : StrikingSkill("eff_hammerattack", "se_shieldattack")
{
    protected override void Hurts(BattleObject foe) => foe.BuffMachine.Buffs.RecoveryAll(true);
}

/// <summary>Each one who is hurt steadies his hand.</summary>
public class Skill_11014 : StrikingSkill
{
    /// <summary>
    /// Runs once for each foe hurt, so three hurt foes call Raise on the owner three times.
    /// </summary>
    protected override void Hurts(BattleObject foe)
    {
        Show("eff_concentration", "se_concentration", Owner);
        Raise(Owner, AfterTheHit, Points(eACCURACY, Value2));
    }
}

/// <summary>Takes a part of what health they have left, within limits.</summary>
public class Skill_11041 : BattleSkillBase
{
    const float Most = 3; // times his own damage

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        foreach (BattleObject foe in Foes(skillArea))
        {
            Show("eff_berserkattack", "se_berserkattack", foe);
            // With Value1 at 20, a foe with 1000 health left would lose 200, but an owner with 50
            // damage is held to 3 * 50 = 150.
            Hurt(foe, Math.Min(Value1 * foe.Status.CurrentHP / 100, Most * Owner.Status.Damage));
        }
        yield break;
    }
}

public class Skill_11039() : SwordSpiritSkill("eff_swordspirit", "se_swordspirit");

public class Skill_11002 : Skill_11039;

/// <summary>Rushes through everybody in his way.</summary>
public class Skill_11005 : ChargeSkillBase;

// ---- for himself and his friends

public class Skill_11034 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        foreach (BattleObject friend in Friends(skillArea))
        {
            Show("eff_warmup", "se_concentration", friend);
            Raise(friend, 0.5f, Points(eCRITICAL, Value1), Points(eCRITICAL_DAMAGE, Value2));
        }
        yield break;
    }
}

/// <summary>Only holds out: strikes weaker and can't use skills, but nothing kills him.</summary>
public class Skill_11036 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        SkillBuff stance = CreateSkillBuff(false);
        stance.ProhibitSkill = true;
        stance.AddBuff(eDAMAGE, 0, -Value1);
        stance.SettingUpdateEvent((situation, bearer, _, args) =>
        {
            // Runs after the damage is taken and only for hits on the bearer: health below 1 is
            // put back to 1.
            if (situation == eDAMAGED_AFTER && bearer != null && args?.DamageInfo?.Target == bearer && bearer.Status.CurrentHP < 1)
                bearer.Status.CurrentHP = 1;
            return false;
        });
        Bless(Owner, stance);
        yield break;
    }
}

/// <summary>Falls only as the next turn begins, whatever hits him until then.</summary>
public class Skill_11023 : BattleSkillBase
{
    public override bool Update(eSITUATION situation, BattleObject? target, SituationArgs? hash)
    {
        // Refuses while its own buff is still there. That prevents a second respite, and also lets
        // the final death below pass instead of being undone here.
        if (target != Owner || !IsFalling(situation, hash) || !IsUsablePassive() || Owner.BuffMachine.PassiveBuffs.GetSkillBuff(this) is not null)
            return false;
        StandUp(Owner, hash!);
        // The callback keeps this turn count. Felled in turn 7, he is held up for the rest of turn
        // 7 and dies in the first eSETTING_PHASE seen with a higher count.
        int felled = TurnManager.Instance.AllTurnCount;
        SkillBuff last = CreateSkillBuff(true);
        last.SettingUpdateEvent((now, bearer, who, args) =>
        {
            if (bearer == null)
                return true;
            bool isOver = TurnManager.Instance.AllTurnCount > felled;
            // The order matters: once the turn is over, the callback no longer stands him up, so
            // this change to eDEAD isn't cancelled by it.
            if (isOver && now == eSETTING_PHASE)
                bearer.ChangeState(StateBase.eSTATE.eDEAD);
            else if (!isOver && who == bearer && IsFalling(now, args))
                StandUp(bearer, args!);
            return isOver && now == eSETTING_PHASE;
        });
        Owner.BuffMachine.PassiveBuffs.Add(Owner, last);
        return true;
    }

    /// <summary>
    /// True only if args holds a State that is eDEAD, which is why the callers may use args without
    /// a null check afterwards.
    /// </summary>
    static bool IsFalling(eSITUATION situation, SituationArgs? args) => situation == eCHANGE_STATE_BEFORE && args?.State?.State == StateBase.eSTATE.eDEAD;

    /// <summary>
    /// Clearing State takes the pending death out of the shared args, so IsFalling is false for
    /// whoever asks about the same args next. Health goes to 1 with it.
    /// </summary>
    static void StandUp(BattleObject who, SituationArgs args)
    {
        who.Status.CurrentHP = 1;
        args.State = null;
    }
}

// ---- charges

/// <summary>Strikes with an attribute of its own.</summary>
public class Skill_11001 : PowerCharge
{
    /// <summary>
    /// The attribute is set on the buff as a whole, not blow by blow.
    /// </summary>
    public override void ApplyStrengthSkill(SkillBuff skillBuff) => skillBuff.SetMoveAttackAttr(GetAttackAttr());
}

/// <summary>
/// These differ only in the affliction; each tries it after a blow, with a chance of Value2.
/// </summary>
public class Skill_11007() : AfflictingCharge(ePOISON);
public class Skill_11008() : AfflictingCharge(eINFLUENZA);
public class Skill_11009() : AfflictingCharge(eSILENCE);
public class Skill_11010() : AfflictingCharge(eDARKNESS);
public class Skill_11011() : AfflictingCharge(eCONFUSE);
public class Skill_11012() : AfflictingCharge(eSLEEP);

/// <summary>Strikes everybody twice; the second blow is there first.</summary>
public class Skill_11026 : PowerCharge
{
    public override void ApplyStrengthSkill(SkillBuff skillBuff) => BeforeEachBlow(skillBuff, blow =>
    {
        // Only a blow with a ComboCount below 1 brings a second one. That one is applied inside
        // the callback, so it lands before the blow that caused it.
        if (blow.ComboCount < 1)
            new DoubleMoveDamageInfo(Owner, blow.Target, CalStrengthDamageRatio()).Apply();
    });
}

/// <summary>Hits those harder who are ill.</summary>
public class Skill_11043 : PowerCharge
{
    public override void ApplyStrengthSkill(SkillBuff skillBuff) => BeforeEachBlow(skillBuff, blow =>
    {
        // Tested before the blow lands, so what counts is an affliction the target already has.
        // Damage other than that of the walk gets no bonus.
        if (blow.IsMoveDamage() && blow.Target.StatusEffectMachine.HasStatusEffect())
            blow.AddRatio(Value2);
    });
}
