using static Utils.eBUFF;
using static Utils.eSITUATION;
using static Utils.eSTATUS_EFFECT;

namespace BattleSkill;

// What lives on the other shore.

// ---- stilt waders

/// <summary>Water runs to the chosen tile, if it can under friends. It heals them, and is cold for others.</summary>
public class Skill_41100 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        List<BattleTile> way = WayThrough(GetOursideList(false), TouchedTile);
        PlayBattleES("se_field_water");
        foreach (BattleTile tile in way)
        {
            tile.FieldEffect.SetFieldEffect(Owner, BattleFieldEffect.eFIELD_EFFECT.eWATER, Duration, Owner.Group, OfDamage(Value1), false, false);
            yield return Wait.Game(0.1f);
        }
    }
}

/// <summary>Its charge leaves cold behind.</summary>
public class Skill_41102 : BattleSkillBase
{
    public Skill_41102() => (m_StrengthCastingEffectName, m_StrengthStartEffectName) = ("eff_charge_naga_casting", "eff_charge_naga_start");

    public override void ApplyStrengthSkill(SkillBuff skillBuff) => AfterEachBlow(skillBuff, blow => Curse(blow.Target, new ColdBuff(Owner)));
}

/// <summary>Water gathers round its owner, and breaks over whoever stands near as the next turn of its side begins.</summary>
[Effects("eff_tornado_water")]
public class Skill_41098 : BattleSkillBase
{
    ParticleEffect? m_AimEffect;

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        ActLater(1);
        End(ref m_AimEffect);
        m_AimEffect = ActivateLoopEffect("eff_tornado_water_aim", Owner, ParticleEffect.eATTACHMENT_PART.eROOT, true, false);
        PlayBattleES("se_field_water");
        yield break;
    }

    public override bool IsUsableSettingTurnSkill() => Owner != null && Owner.IsAlive();

    public override Steps SettingTurnSkill_C()
    {
        Look(Around());
        yield return Wait.Game(1);
        End(ref m_AimEffect);
        yield return During(Show("eff_tornado_water", Owner), 0.9f);
        Strike(Foes(Around()), Value1);
    }

    public override void Release()
    {
        base.Release();
        End(ref m_AimEffect);
    }
}

// ---- lamp jellies: their threads keep wounds open

/// <summary>Nobody can be healed.</summary>
public class Skill_41068 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        foreach (BattleObject foe in Foes(skillArea))
        {
            SkillBuff open = CreateSkillBuff(false);
            open.ProhibitRestore = true;
            Curse(foe, open);
            Show("eff_heal_cutoff", "se_cutoff", foe);
        }
        yield break;
    }
}

/// <summary>Heals come to nothing.</summary>
public class Skill_41023 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        foreach (BattleObject foe in Foes(skillArea))
        {
            SkillBuff open = CreateSkillBuff(false);
            open.SettingUpdateEvent((situation, bearer, healed, args) =>
            {
                if (situation == eRESTORE_BEFORE && bearer != null && healed == bearer)
                    args?.RestoreInfo?.SetType(DamageInfo.eTYPE.eNONE);
                return false;
            });
            Curse(foe, open);
            Show("eff_heal_cutoff", "se_cutoff", foe);
        }
        yield break;
    }
}

/// <summary>They bleed: none of them can be as healthy as before.</summary>
[Effects("eff_bleeding")]
public class Skill_41022() : WeakeningSkill(eMAX_HP)
{
    protected override float ShownAfter => 1.3f;

    protected override void Aims(BattleObject foe) => Show("eff_bleeding", Over(foe, 100));
}

/// <summary>An evil eye may curse them.</summary>
public class Skill_41025 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        foreach (BattleObject foe in Foes(skillArea))
        {
            if (UtilFunc.InPercent(Value1))
                Afflict(foe, eCURSE, 100, Duration, announced: true);
            Show("eff_evileye", "se_evileye", Over(foe, 100));
        }
        yield break;
    }
}

// ---- the homesick: what is ill gets worse

/// <summary>A shadow falls on the chosen place, and all there get worse.</summary>
[Effects("eff_monster_debuff")]
public abstract class GloomSkill(eBUFF stat) : WeakeningSkill(stat)
{
    protected override float ShownAfter => 0.5f;

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        Show("eff_monster_debuff", "se_monster_debuff", TouchedTile);
        return base.UseSkillBase_C(skillArea);
    }
}

public class Skill_41018() : GloomSkill(eDAMAGE);
public class Skill_41019() : GloomSkill(eDAMAGE);
public class Skill_41020() : GloomSkill(eARMOR);
public class Skill_41076 : Skill_11043;
public class Skill_41028 : Skill_14005;

/// <summary>Breaks what protects them from fire, water and wind, from each as much as its row says.</summary>
public class Skill_41029 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        foreach (BattleObject foe in Foes(skillArea))
        {
            Show("eff_monster_magicbreak", "se_magicbreak", foe);
            Lower(foe, 0.8f, Points(eRESIST_FIRE, Value1), Points(eRESIST_WATER, Value2), Points(eRESIST_WIND, Value3));
        }
        yield break;
    }
}

/// <summary>Each of them gets something, nobody knows what.</summary>
public class Skill_30093 : BattleSkillBase
{
    static readonly eSTATUS_EFFECT[] Ailments = [eCONFUSE, eDARKNESS, ePARALYSIS, eSILENCE, eSLEEP, ePOISON, eINFLUENZA];

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        foreach (BattleObject foe in Foes(skillArea))
        {
            foe.AddStatusEffect(Owner, Shuffled([.. Ailments])[0], Round(Value1), true, "eff_randomstat", "");
            PlayBattleES("se_death_hand");
        }
        yield break;
    }
}

/// <summary>Feeds on its own friends. What ailed them is gone then.</summary>
public class Skill_30095 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        List<BattleObject> friends = Friends(skillArea, withOwner: false);
        Show("eff_bloodsucking_voracity", "se_boss_howl", Owner);
        yield return Wait.Game(0.3f);
        foreach (BattleObject friend in friends)
        {
            SkillDamageInfo bite = new(Owner, friend, GetAttackAttr(), Value1) { EffectName = "eff_bloodsucking_explosive", SoundEffectName = "se_bloodsucking" };
            bite.Apply();
            if (bite.IsDamage())
                new RestoreInfo(Owner, Owner, friend, Round(Value2 * bite.GetValue() * 0.01f), "eff_bloodsucking_trail", "eff_bloodsucking_activate", "se_bloodsucking_absorb").Apply();
            Cure(friend);
        }
        yield return Wait.Game(0.5f);
    }
}
