using static Cairnwake.Game.ParticleEffect;
using static Utils.eSITUATION;

namespace BattleSkill;

// Ulla lives on what others no longer need. Two of her blows reach farther while she has the wings that the dead lend her.

/// <summary>Drinks health out of somebody.</summary>
public abstract class SoulSkill : BattleSkillBase
{
    protected void Drink(BattleObject from, float amount, string effect = "") =>
        new RestoreInfo(Owner, Owner, from, Round(amount), "eff_soulsucking_02", "eff_soulsucking_03", "se_bloodsucking_absorb") { EffectName = effect }.Apply();

    /// <summary>She has borrowed wings.</summary>
    protected bool Winged => GetBattleSkill<Skill_21003>() is { } wings && wings.IsPolymorph();
}

/// <summary>Drinks from everybody on the area, friend or foe.</summary>
[Effects("eff_soulsucking_field", "eff_soulsucking_01", "eff_soulsucking_02", "eff_soulsucking_03")]
public class Skill_21002 : SoulSkill
{
    public override void StartEffect() => Show("eff_soulsucking_field", "se_soulsucking_field", Owner);

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        yield return Wait.Game(0.2f);
        foreach (BattleObject target in Friends(skillArea).Concat(Foes(skillArea)))
        {
            DamageInfo? bite = null; // what it takes is known only once it has landed
            if (!Strike(target, Value1, hit =>
            {
                (hit.EffectName, hit.SoundEffectName) = ("eff_soulsucking_01", "se_bloodsucking");
                bite = hit;
            }))
                continue;
            Drink(target, Value2 * bite!.GetValue() * 0.01f);
            yield return Wait.Game(0.1f);
        }
        yield return Wait.Game(1);
    }
}

/// <summary>Her coat becomes wings. She is quick and deadly then, easier to hurt, and nobody but herself can heal her.</summary>
[Effects("eff_death")]
[Effects("eff_eidchange_body", "eff_eidchange_eye", "eff_eidchange_head", Loop = true)]
public class Skill_21003() : PolymorphSkillBase("eff_death_deactivate", 1)
{
    protected override string Shape => "eid_skill";

    public override void Polymorph()
    {
        base.Polymorph();
        Glow("eff_eidchange_body", eATTACHMENT_PART.eBODY, false);
        Glow("eff_eidchange_eye", eATTACHMENT_PART.eEYE, false);
        Glow("eff_eidchange_head", eATTACHMENT_PART.eHEAD, false);
    }

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        ParticleEffect? comes = Show("eff_death", Owner);
        Owner.UI_SimpleCharInfo?.SetActive(false);
        yield return Wait.Game(0.3f);
        Polymorph();
        float frail = Value2;
        SkillBuff wings = CreateShape();
        wings.ProhibitRestore = wings.ProhibitRestoreOwnerCheck = true;
        wings.AddBuff(eBUFF.eCRITICAL, Value1, 0);
        wings.AddBuff(eBUFF.eAP, Value3, 0);
        wings.SettingUpdateEvent((situation, bearer, _, args) =>
        {
            if (situation == eDAMAGED_BEFORE && args?.DamageInfo is { } hit && hit.Target == bearer)
                hit.AddRatio(frail);
            return false;
        });
        Bless(Owner, wings);
        while (comes != null && comes.IsPlaying)
            yield return Wait.Frame;
        Owner.UI_SimpleCharInfo?.SetActive(true);
    }
}

/// <summary>Whoever falls by her leaves her some health, and she becomes harder to hit.</summary>
[Effects("eff_soulsucking_01", "eff_soulsucking_02", "eff_soulsucking_03")]
public class Skill_21004 : SoulSkill
{
    protected override bool Hits(BattleObject foe, DamageInfo hit)
    {
        if (foe.Status.CurrentHP >= 1)
            return false;
        PlayBattleES("se_bloodsucking");
        Drink(foe, Value1 * Owner.Status.MaxHP * 0.01f, "eff_soulsucking_01");
        RaiseFurther(Owner, 3, 0, Points(eBUFF.eDODGE, Round(Value2)));
        return false;
    }
}

/// <summary>Borrows some health from each friend around, but never the last of it, and makes them quick.</summary>
[Effects("eff_life_sacrifice", Count = 5)]
public class Skill_21005 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        foreach (BattleObject friend in Friends(skillArea))
        {
            friend.Status.Damaged(Math.Min(friend.Status.CurrentHP - 1, Round(Value1 * friend.Status.MaxHP * 0.01f)));
            Raise(friend, shownAfter: 1, Points(eBUFF.eAP, Round(Value2)), Points(eBUFF.eCRITICAL, Round(Value3)));
            Show("eff_life_sacrifice", "se_magicforce", friend);
        }
        yield break;
    }
}

/// <summary>Digs through an area; with wings, through everybody around.</summary>
[Effects("eff_deathblade", "eff_deathblade2")]
public class Skill_21006 : SoulSkill
{
    public override bool StartLoopingAnimation()
    {
        Show(Winged ? "eff_deathblade2" : "eff_deathblade", Owner);
        PlayBattleES("BattleCharacterSound/se_deathblade", 0.8f);
        return base.StartLoopingAnimation();
    }

    public override List<BattleTile> GetSkillArea(BattleTile? stdTile, int index) =>
        Winged ? AreaManager.Instance.GetBattleArea("s_square2", Owner.CurrentTile, 0) : base.GetSkillArea(stdTile, index);

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        Strike(Foes(skillArea), Value1);
        yield break;
    }
}

/// <summary>Blow after blow on the nearest first; with wings, one more each.</summary>
[Effects("eff_PC_eid_active01_t1", "eff_PC_eid_active01_t2")]
public class Skill_21007 : SoulSkill
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        int blows = Round(Value2) + (Winged ? 1 : 0);
        foreach (BattleObject foe in NearestFirst(Foes(skillArea)))
        {
            Show(Winged ? "eff_PC_eid_active01_t2" : "eff_PC_eid_active01_t1", foe);
            for (int blow = 0; blow < blows && foe != null; blow++)
            {
                Strike(foe, Value1);
                yield return Wait.Game(0.05f);
            }
        }
        yield return Wait.Frame;
    }
}

/// <summary>Hits those harder who are still in good health.</summary>
public class Skill_21008 : BattleSkillBase
{
    protected override bool AboutToHit(BattleObject foe, DamageInfo hit)
    {
        if (hit.IsDamage() && foe.Status.MaxHP > 0 && 100 - foe.Status.CurrentHP * 100f / foe.Status.MaxHP <= Value1)
            hit.AddRatio(Value2);
        return false;
    }
}

/// <summary>Takes a part of what health is left to everybody on the area, and keeps half of it.</summary>
[Effects("eff_life_still_01", "eff_life_still_02")]
public class Skill_21009 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        ParticleEffect? draws = ActivateEffect("eff_life_still_01", Owner, eATTACHMENT_PART.eROOT, false, true);
        List<int> kept = [];
        foreach (BattleObject foe in Foes(skillArea))
        {
            int amount = Math.Max(1, Math.Min(Round(Value1 * foe.Status.CurrentHP * 0.01f), Round(GetHPRatioDamageSkill(4))));
            DamageInfo hit = new(Owner, foe, DamageInfo.eTYPE.eSETTING_DAMAGE, BattleAttribute.eTYPE.eNONE, amount);
            hit.Apply();
            if (!hit.IsDamage())
                continue;
            Show("eff_life_still_02", "se_abilitysucking", ((Spot)foe).InFront());
            kept.Add(Math.Max(1, amount / 2));
        }
        yield return During(draws, 0.6f);
        kept.ForEach(amount => Heal(Owner, amount));
    }
}
