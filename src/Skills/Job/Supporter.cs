/*
 * Mends, strengthens, weakens and afflicts whoever stands on an area. A skill that is used runs
 * UseSkillBase_C as a series of steps, which goes through the Friends or Foes of the area and
 * hands each to a helper such as Heal, Bless or Curse. Skill_15001, Skill_15024 and Skill_15047
 * wait in Update for one situation instead, and Skill_15002 acts in PassedObject. The one-line
 * classes only hand a stat, status or effect to a shared base, so a change to that base reaches
 * its whole group.
 */
using static Utils.eBUFF;
using static Utils.eSITUATION;

namespace BattleSkill;

// Supporters mend their friends, and make life hard for others without striking them.

// ---- healing

/// <summary>Heals all friends on the area.</summary>
public class Skill_15004 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        foreach (BattleObject friend in Friends(skillArea))
            Heal(friend, OfDamage(Value1));
        // Nothing here waits, so all friends are healed in one step; the line is needed because it
        // makes the method an iterator.
        yield break;
    }
}

public class Skill_15026 : Skill_15004;

/// <summary>Heals friends as each of their turns begins, by what his strength is now.</summary>
public class Skill_15015 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        // Worked out once, before the loop, and kept by the lambda below: later turns heal by this
        // same amount even if the owner's strength has changed since. Inside the lambda it would
        // be worked out anew each time.
        float heals = OfDamage(Value1);
        foreach (BattleObject friend in Friends(skillArea))
        {
            Show("eff_fairy", "se_fairy", friend);
            SkillBuff fairy = CreateSkillBuff(false);
            fairy.SettingUpdateEvent((situation, bearer, acting, _) =>
            {
                // Comparing the one who acts with the bearer leaves only the bearer's own turns;
                // without it, the start of somebody else's turn would heal him too.
                if (situation == eSTART_TURN && bearer != null && acting == bearer)
                    Heal(bearer, heals);
                return false;
            });
            Bless(friend, fairy);
        }
        yield return Wait.Game(1);
    }
}

/// <summary>What he heals, he heals better.</summary>
public class Skill_15001 : BattleSkillBase
{
    public override bool Update(eSITUATION situation, BattleObject? target, SituationArgs? hash)
    {
        // Steps in before the heal takes effect and changes the ratio on the very object that is
        // passed along. Heals that others give are left alone, and a missing hash or RestoreInfo
        // fails the pattern.
        if (situation == eRESTORE_BEFORE && hash?.RestoreInfo is { Type: DamageInfo.eTYPE.eRESTORE } heal && heal.Owner == Owner)
            heal.AddRatio(Value1);
        return false;
    }
}

/// <summary>A charge that heals friends in its way, and strikes nobody.</summary>
public class Skill_15002 : BattleSkillBase
{
    public Skill_15002() => (m_StrengthCastingEffectName, m_StrengthStartEffectName) = ("eff_charge_heal_casting", "eff_charge_heal_start");

    public override bool IsMoveAttackable() => false;

    public override void PassedObject(BattleObject battleObj)
    {
        if (Owner.IsTeam(battleObj))
            Heal(battleObj, OfDamage(Value1));
    }
}

/// <summary>Heals friends whom he walks through, charged or not.</summary>
public class Skill_15047 : BattleSkillBase
{
    public Skill_15047() => (m_StrengthCastingEffectName, m_StrengthStartEffectName) = ("eff_charge_heal_casting", "eff_charge_heal_start");

    public override bool Update(eSITUATION situation, BattleObject? target, SituationArgs? hash)
    {
        // Each test needs those before it: the owner must be the one moving, the tile must exist,
        // and somebody of his side must stand on it. A friend with 0 HP gets nothing, even where
        // IsAlive still says yes.
        if (situation == eMOVING && target == Owner && (hash?.Tile).Alive() is { } tile && tile.m_BattleObject.Alive() is { } met && Owner.IsTeam(met) && met.IsAlive() && met.Status.CurrentHP > 0)
            Heal(met, OfDamage(Value1));
        return false;
    }
}

// ---- cures

/// <summary>Whatever ails them.</summary>
public class Skill_15003 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        // Calls the recovery for each friend without asking first whether anything ails him, as
        // CuringSkill does.
        foreach (BattleObject friend in Friends(skillArea))
            friend.StatusEffectMachine.RecoveryStatusEffects("eff_heal_02_1", "se_heal_02");
        yield break;
    }
}

/// <summary>Cures those friends who have something that it helps against.</summary>
public abstract class CuringSkill(Func<StatusEffectMachine, bool> helps) : BattleSkillBase
{
    /// <summary>
    /// Short form for a single status effect: it becomes a test, so UseSkillBase_C has only one
    /// kind of condition to deal with.
    /// </summary>
    protected CuringSkill(eSTATUS_EFFECT what) : this(effects => effects.HasStatusEffect(what)) { }

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        foreach (BattleObject friend in Friends(skillArea))
            if (helps(friend.StatusEffectMachine))
                Cure(friend);
        yield break;
    }
}

/// <summary>What hurts the body.</summary>
public class Skill_15035() : CuringSkill(effects => effects.IsPhysical());

/// <summary>What confuses the mind.</summary>
public class Skill_15036() : CuringSkill(effects => effects.IsMagical());

/// <summary>Takes off all that weakens them.</summary>
public class Skill_15049 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        // Goes to Debuffs alone: Buffs stay, and status effects are kept elsewhere, in
        // StatusEffectMachine.
        foreach (BattleObject friend in Friends(skillArea))
            friend.BuffMachine.Debuffs.RecoveryAll(true);
        yield break;
    }
}

public class Skill_15050 : Skill_15049;

// ---- afflictions

public class Skill_15005() : AfflictingSkill(eSTATUS_EFFECT.eSLEEP);
public class Skill_15006() : AfflictingSkill(eSTATUS_EFFECT.eFROSTBITE);
public class Skill_15038() : AfflictingSkill(eSTATUS_EFFECT.ePOISON);
public class Skill_15039() : AfflictingSkill(eSTATUS_EFFECT.eINFLUENZA);
public class Skill_15040() : AfflictingSkill(eSTATUS_EFFECT.ePARALYSIS);
public class Skill_15041() : AfflictingSkill(eSTATUS_EFFECT.eCONFUSE);
public class Skill_15042() : AfflictingSkill(eSTATUS_EFFECT.eSILENCE);
public class Skill_15043() : AfflictingSkill(eSTATUS_EFFECT.eDARKNESS);
public class Skill_15046() : AfflictingSkill(eSTATUS_EFFECT.eATTRACT);
/// <summary>
/// From here on the statuses return with an effect name of their own; frostbite and attract have no
/// such twin.
/// </summary>
public class Skill_15051() : AfflictingSkill(eSTATUS_EFFECT.ePOISON, "eff_wave_poison");
public class Skill_15052() : AfflictingSkill(eSTATUS_EFFECT.eINFLUENZA, "eff_wave_infection");
public class Skill_15053() : AfflictingSkill(eSTATUS_EFFECT.ePARALYSIS, "eff_wave_paralysis");
public class Skill_15054() : AfflictingSkill(eSTATUS_EFFECT.eCONFUSE, "eff_wave_confuse");
public class Skill_15055() : AfflictingSkill(eSTATUS_EFFECT.eSILENCE, "eff_wave_silence");
public class Skill_15056() : AfflictingSkill(eSTATUS_EFFECT.eDARKNESS, "eff_wave_darkness");
public class Skill_15057() : AfflictingSkill(eSTATUS_EFFECT.eSLEEP, "eff_wave_sleep");

// ---- what makes friends better

public class Skill_15018() : StrengtheningSkill(eDAMAGE);
public class Skill_15019() : StrengtheningSkill(eDAMAGE);
public class Skill_15020() : StrengtheningSkill(eACCURACY);
public class Skill_15021() : StrengtheningSkill(eCRITICAL);
public class Skill_15022() : StrengtheningSkill(eARMOR);
public class Skill_15023() : StrengtheningSkill(eDODGE);

/// <summary>A cry, or the like, that gives strength once it has been heard.</summary>
public abstract class StirringSkill(eBUFF stat, string effect, string sound = "") : StrengtheningSkill(stat)
{
    public override void Preload()
    {
        // The name comes in through the constructor, so it can't stand in an Effects attribute,
        // which takes only constants, and is pooled here.
        base.Preload();
        Pool(effect);
    }

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        yield return During(Show(effect, sound, Owner), 0.7f);
        // Yielding the routine that Meanwhile returns makes this use last until the base has given
        // its strength; without the yield it could end earlier.
        yield return Meanwhile(base.UseSkillBase_C(skillArea));
    }
}

public class Skill_15013() : StirringSkill(eDAMAGE, "eff_howl_power", "se_howl_power");
public class Skill_15014() : StirringSkill(eDAMAGE, "eff_magicforce", "se_magicforce");
public class Skill_15044() : StirringSkill(eACCURACY, "eff_hawkeye");

// ---- what makes foes worse

public class Skill_15007() : WeakeningSkill(eARMOR);
public class Skill_15027() : WeakeningSkill(eRESIST_FIRE);
public class Skill_15028() : WeakeningSkill(eRESIST_WATER);
public class Skill_15029() : WeakeningSkill(eRESIST_WIND);
public class Skill_15031() : WeakeningSkill(eRESIST_STAB);
public class Skill_15032() : WeakeningSkill(eRESIST_HACK);
public class Skill_15033() : WeakeningSkill(eRESIST_BLOW);
public class Skill_15034() : WeakeningSkill(eDODGE);

/// <summary>Black flames before their eyes.</summary>
public class Skill_15030() : WeakeningSkill(eDODGE)
{
    protected override float ShownAfter => 0.2f;

    protected override void Aims(BattleObject foe) => Show("eff_flame_black", "se_eyes_nightmare_hit", foe);
}

/// <summary>Breaks what protects them from fire, water and wind.</summary>
public class Skill_15058() : WeakeningSkill(eRESIST_FIRE, eRESIST_WATER, eRESIST_WIND)
{
    protected override float ShownAfter => 0.6f;

    protected override void Aims(BattleObject foe) => Show("eff_magicbreak", foe);
}

/// <summary>Takes points of action away; bosses lose only a few.</summary>
[Effects("eff_move_cutoff", Count = 5)]
public class Skill_15025 : BattleSkillBase
{
    const float MAX_BOSS_VALUE = 3;

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        foreach (BattleObject foe in Foes(skillArea))
        {
            SkillBuff slow = CreateSkillBuff(false);
            // The cap is applied before the sign is turned, since Math.Min(3, -5) would let -5
            // through. With Value1 = 5 a boss loses 3 and others 5; with Value1 = 2 both lose 2.
            slow.AddBuff(eAP, -(foe.IsBoss() ? Math.Min(MAX_BOSS_VALUE, Value1) : Value1), 0);
            slow.SetHitEffect(Show("eff_move_cutoff", "se_cutoff", foe));
            Curse(foe, slow);
        }
        yield break;
    }
}

public class Skill_15059 : Skill_41100;
public class Skill_15060 : Skill_41101;

/// <summary>A swamp that shields those of its side who stand in it.</summary>
public class Skill_15024 : SwampSkill
{
    public override bool Update(eSITUATION situation, BattleObject? target, SituationArgs? hash)
    {
        // Looks at the tile of the one about to be hit, and compares his side with that of whoever
        // cast the swamp, not with Owner. If that caster is gone, the hit keeps its ratio. Value1
        // = 20 adds -20 to it.
        if (situation == eDAMAGED_BEFORE && target != null && hash?.DamageInfo is { } hit && hit.Target == target
            && target.CurrentTile.Alive()?.FieldEffect is { FieldType: BattleFieldEffect.eFIELD_EFFECT.eSWAMP } swamp && swamp.Caster.Alive() is { } caster && target.IsTeam(caster))
            hit.AddRatio(-Value1);
        return false;
    }
}
