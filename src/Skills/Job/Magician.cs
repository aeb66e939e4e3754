using static Utils.eBUFF;
using static Utils.eSITUATION;

namespace BattleSkill;

// Magicians strike from afar, and put others where they want them.

/// <summary>A triangle round each foe, one after the other, which bursts into fire, water or wind.</summary>
[Effects("eff_triangle", Count = 5)]
public class Skill_14005 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        foreach (BattleObject foe in Foes(skillArea))
        {
            BattleAttribute.eTYPE element = BattleAttribute.GetRandomMD();
            StrikeLater(foe, Value1, 1.4f, "eff_triangle", "se_triangle", hit => hit.SetBattleAttr(element));
            yield return Wait.Game(0.5f);
        }
    }
}

/// <summary>An icicle bursts in the midst of them. Some may get frostbite.</summary>
[Effects("eff_icicle", "eff_icicle_hit")]
public class Skill_14006 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        List<BattleObject> foes = Foes(skillArea);
        yield return Throw("eff_icicle", Over(Owner, 60), skillArea, bursts: "eff_icicle_hit", "se_icicle", rests: 0.5f, until: 0.98f);
        foreach (BattleObject foe in foes)
            if (Strike(foe, Value1) && foe.IsAlive())
                Afflict(foe, eSTATUS_EFFECT.eFROSTBITE, Value2);
    }
}

[Effects("eff_firehit_01", Count = 5)]
public class Skill_14007 : StrikingSkill
{
    protected override void Aims(BattleObject foe) => Show("eff_firehit_01", foe);
}

[Effects("eff_icehit_01", Count = 5)]
public class Skill_14008 : StrikingSkill
{
    protected override void Aims(BattleObject foe) => Show("eff_icehit_01", foe);
}

public class Skill_14010 : StrikingSkill;

public class Skill_14015 : SingleStrikeSkill;
public class Skill_14016 : SingleStrikeSkill;
public class Skill_14017 : SingleStrikeSkill;

/// <summary>Flames strike here and there, so many times.</summary>
[Effects("eff_firehit_02", Count = 3)]
public class Skill_14011 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        for (int left = Round(Value2); left > 0 && Shuffled(Foes(skillArea)) is [var foe, ..]; left--)
        {
            StrikeLater(foe, Value1, 0.5f, "eff_firehit_02", "se_firehit_02");
            yield return Wait.Game(0.5f);
        }
    }
}

/// <summary>Ice breaks through the ground everywhere.</summary>
[Effects("eff_icehit_02", Count = 13)]
public class Skill_14013 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        List<BattleObject> foes = Foes(skillArea);
        foreach (BattleTile tile in skillArea)
            Show("eff_icehit_02", tile);
        PlayBattleES("se_icehit_02");
        yield return Wait.Game(1);
        Strike(foes, Value1);
        yield return Wait.Game(0.2f);
    }
}

[Effects("eff_firegun")]
public class Skill_14040 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        yield return During(Show("eff_firegun", "se_firegun", TouchedTile), 0.8f);
        Strike(Foes(skillArea), Value1);
    }
}

/// <summary>A meteor: the ground trembles more and more until it strikes.</summary>
[Effects("eff_meteo")]
public class Skill_14024 : BattleSkillBase
{
    public override void UseSkillCameraMove(List<BattleTile> skillArea) => LookWide(skillArea);

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        ParticleEffect? meteor = Show("eff_meteo", skillArea);
        float falls = meteor == null ? 0 : meteor.GetDuration();
        yield return Wait.Game(0.1f * falls);
        BattleCamera.Shake(3, falls);
        yield return Wait.Game(0.1f * falls);
        BattleCamera.Shake(6, falls);
        yield return Wait.Game(0.25f * falls);
        Strike(Foes(skillArea), Value1);
        BattleCamera.Shake(20, 0.4f);
        yield return Wait.Game(1);
    }
}

/// <summary>A storm gathers, and breaks over all foes as the next turns of his side begin. It is as strong as he was when he called it.</summary>
[Effects("eff_typhoon")]
public class Skill_14033 : BattleSkillBase
{
    BattleStatus? m_CopyStatus;

    static Spot Sky => new Vector3(0, 0, 10);

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        m_CopyStatus = Owner.Status.Clone();
        ActLater(Duration);
        yield return During(Show("eff_typhoon", "se_typhoon", Sky));
    }

    public override Steps SettingTurnSkill_C()
    {
        List<BattleObject> foes = GetEnemyList(true, true);
        Look(foes);
        yield return Wait.Game(0.5f);
        Show("eff_typhoon", "se_typhoon", Sky);
        yield return Wait.Game(2);
        foreach (BattleObject foe in foes)
            new SkillDamageInfo(Owner, foe, GetAttackAttr(), m_CopyStatus, Value1).Apply();
        yield return Wait.Game(2);
        BattleCamera.Zoom(DungeonCamera.DEFAULT_ORTHO_SIZE, 0.2f);
    }
}

public class Skill_14041 : Skill_41098;
public class Skill_14042 : Skill_41099;

// ---- who stands where

/// <summary>Through a door of light onto the chosen tile.</summary>
public class Skill_14018 : BattleSkillBase
{
    public override void StartEffect() { }

    protected override BattleTile? Landing(List<BattleTile> skillArea) => skillArea.FirstOrDefault();

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        if (skillArea is [var there, ..])
            yield return Meanwhile(Carry(Owner, there, false, "blue")); // also who stands firm against others
    }
}

public class Skill_14043 : Skill_14018;

/// <summary>For the magician's leader, who opens the door to others.</summary>
public class Skill_80001 : Skill_14043
{
    protected override bool MayReachFarther => false;
}

/// <summary>Fetches whoever stands there, friend or foe, to the free tile nearest to himself.</summary>
[Effects("eff_summons_start_blue", "eff_summons_arrival_blue")]
public class Skill_14004 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        if (skillArea is [var there, ..] && there.m_BattleObject.Alive() is { } target && BattleMapManager.Instance.BattleMap.Alive()?.GetEmptyTileList(Owner.CurrentTile, true) is [var free, ..])
            yield return Meanwhile(IsLarge(target) ? Stay(target) : Carry(target, free, false, "blue"));
    }
}

/// <summary>Changes places with whoever stands there.</summary>
public class Skill_14019 : BattleSkillBase
{
    public override void StartEffect() { }

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        if (GetObjectList(skillArea, null).Find(one => one != Owner).Alive() is not { } target || Owner.CurrentTile.Alive() is not { } here || target.CurrentTile.Alive() is not { } there)
            yield break;
        if (IsLarge(target) || IsLarge(Owner))
        {
            yield return Meanwhile(Stay(target));
            yield break;
        }
        Meanwhile(Carry(Owner, there, false, "blue"));
        yield return Meanwhile(Carry(target, here, false, "blue"));
    }
}

/// <summary>Sends a foe away, nobody knows where to.</summary>
[Effects("eff_summons_start_blue", "eff_summons_arrival_blue")]
public class Skill_14021 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        if (Foes(skillArea) is [var foe, ..] && BattleMapManager.Instance.BattleMap.Alive() is { } map && Shuffled(map.GetEmptyTileList(false, false)) is [var anywhere, ..])
        {
            yield return Transportation1(foe, anywhere, false);
            Look([foe]);
        }
    }
}

/// <summary>A charge that leaves a burning path.</summary>
public class Skill_14020 : BattleSkillBase
{
    public Skill_14020() => (m_StrengthCastingEffectName, m_StrengthStartEffectName) = ("eff_charge_fire_casting", "eff_charge_fire_start");

    public override void ApplyStrengthSkill(SkillBuff skillBuff)
    {
        skillBuff.SetMoveAttackAttr(GetAttackAttr());
        skillBuff.SettingUpdateEvent((situation, walker, who, args) =>
        {
            if (walker != null && who == walker && PassedTile(walker, situation, args).Alive() is { } tile)
                Cover(tile, BattleFieldEffect.eFIELD_EFFECT.eFLAME1, OfDamage(Value2));
            return false;
        });
    }

    static BattleTile? PassedTile(BattleObject walker, eSITUATION situation, SituationArgs? args) => situation switch
    {
        eSTART_MOVE => walker.CurrentTile,
        eMOVING when walker.MovePath.Count > 0 => args?.Tile,
        _ => null,
    };
}

// ---- what they are used to: fire, water and wind

/// <summary>With some luck, only half of it reaches him.</summary>
public class Skill_14023 : BattleSkillBase
{
    protected override bool AboutToBeStruck(BattleObject? attacker, DamageInfo hit)
    {
        if (!hit.IsDamage() || !BattleAttribute.IsMD(hit.DamageType) || !UtilFunc.InPercent(Value1))
            return false;
        hit.AddRatio(-50);
        return true;
    }
}

/// <summary>It makes him stronger, up to a limit.</summary>
public class Skill_14026 : BattleSkillBase
{
    const int MAX_OVERLAP_COUNT = 3;

    protected override bool Struck(BattleObject? attacker, DamageInfo hit)
    {
        if (BattleAttribute.IsMD(hit.DamageType))
            RaiseFurther(Owner, MAX_OVERLAP_COUNT, 0, Percent(eDAMAGE, Value1));
        return false;
    }
}

/// <summary>His skills cost other points of action, and all that he does hits harder.</summary>
public class Skill_14027 : BattleSkillBase
{
    public override List<Buff> GetCondtionBuffList() => [CreateCondtionBuff(eSKILL_AP_CONSUMPTION, Value1, 0)];

    protected override bool AboutToHit(BattleObject foe, DamageInfo hit)
    {
        hit.AddRatio(Value2);
        return false;
    }
}
