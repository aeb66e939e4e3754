using static Utils.eSITUATION;
using static Cairnwake.Game.BattleFieldEffect.eFIELD_EFFECT;

namespace BattleSkill;

// Water comes where Naima goes. Whoever stands in it when she strikes, freezes.

/// <summary>Water stays behind its owner's charged walks and on the areas of his water skills, with some luck on each tile.</summary>
public class SeatWaterFieldSkill : BattleSkillBase
{
    public override int WetTurns => Duration;

    bool IsCharging => Owner.GetMoveAtkAttr() == BattleAttribute.eTYPE.eWATER && Owner.SelectedStrengthSkill is { StrengthMode: true };

    public override bool Update(eSITUATION situation, BattleObject? target, SituationArgs? hash)
    {
        if (target != Owner)
            return false;
        if (situation == eSTART_MOVE && IsCharging)
            Wet(Owner.CurrentTile);
        else if (situation == eMOVING && IsCharging && Owner.MovePath.Count > 0)
            Wet(hash?.Tile);
        else if (situation == eUSING_SKILL_AFTER && hash?.BattleSkill is { } used && used.GetAttackAttr() == BattleAttribute.eTYPE.eWATER)
            used.GetSkillArea(used.TouchedTile, used.SelectedAreaIndex).ForEach(Wet);
        return false;
    }

    void Wet(BattleTile? tile)
    {
        if (tile != null && UtilFunc.InPercent(Value1))
            Cover(tile, eSEAT_WATER, Owner.Status.Damage);
    }

    /// <summary>Freezes somebody who was hit while he stood in water.</summary>
    internal static void Freeze(BattleObject by, BattleObject foe)
    {
        if (foe.IsAlive() && foe.CurrentTile != null && foe.CurrentTile.FieldEffect.FieldType == eSEAT_WATER)
            foe.AddStatusEffect(by, eSTATUS_EFFECT.eFROSTBITE, 100);
    }
}

public class Skill_22102 : SeatWaterFieldSkill;

/// <summary>A ball of water rolls over the area. It bursts at the first one who stands in its way, or at the end.</summary>
[Effects("eff_PC_seat_active02_t1")]
[Effects("eff_PC_seat_active02_p1", Loop = true)]
public class Skill_22103 : BattleSkillBase
{
    const float SecondsPerTile = 0.5f;

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        ParticleEffect? ball = ActivateLoopEffect("eff_PC_seat_active02_p1", "se_prison_aqua", Owner.CurrentTile!.GetEffectPos());
        List<BattleTile> way = NearestFirst(skillArea);
        BattleTile? end = null;
        foreach (BattleTile tile in way)
        {
            Glide(ball, tile, SecondsPerTile);
            yield return Wait.Game(SecondsPerTile);
            end = tile;
            if (tile.m_BattleObject != null)
                break;
        }
        End(ref ball);
        if (end == null)
            yield break;
        Show("eff_PC_seat_active02_t1", "se_prison_aqua_activate", end);
        Strike(Foes(AreaManager.Instance.GetBattleArea("s_square1", end, 0)), Value1);
    }

    public override void WaterBombBursts(List<BattleTile> area)
    {
        foreach (BattleObject foe in TurnManager.Instance.GetEnemyList(area, Owner, true, true))
            new SkillDamageInfo(Owner, foe, Owner.GetMoveAtkAttr(), Value1).Apply();
    }
}

/// <summary>Charges with water, and walks farther. Whoever is hit in water freezes.</summary>
public class Skill_22104 : BattleSkillBase
{
    public Skill_22104() => (m_StrengthCastingEffectName, m_StrengthStartEffectName) = ("eff_charge_seat_casting", "eff_charge_seat_start");

    public override void ApplyStrengthSkill(SkillBuff skillBuff)
    {
        skillBuff.SetMoveAttackAttr(GetAttackAttr());
        AfterEachBlow(skillBuff, blow => SeatWaterFieldSkill.Freeze(blow.Owner!, blow.Target));
    }

    protected override void Charged(bool isOn)
    {
        int steps = Round(Value2);
        PlayManager.Instance.RemainAP += isOn ? steps : -steps;
        BattleMapManager.Instance.OffEmphasizeTiles();
        if (Owner.IsControllable())
            Owner.SettingMovableEmphasize();
    }
}

/// <summary>The cold that its owner has brought bursts harder.</summary>
public class Skill_22105 : BattleSkillBase
{
    public override float AddsToCold => Value1;
}

/// <summary>A beam of water from above sweeps over three rows or columns of the whole map. Whoever stands in water freezes.</summary>
[Effects("eff_beam_aqua_host", "eff_beam_aqua_crack", "eff_beam_aqua_spine")]
[Effects("eff_beam_aqua_guest", "eff_beam_aqua_line", Loop = true)]
public class Skill_22106 : BandSkill
{
    const float Sweeps = 0.2f, Rises = 0.7f;

    /// <summary>Her looks, in the order of the pictures of what the beam comes from.</summary>
    static readonly string[] Looks = ["naima", "seat2", "seat_skin_01", "seat_skin_02"];

    public override void UseSkillCameraMove(List<BattleTile> skillArea) => LookAtAll(0);

    public override bool StartLoopingAnimation()
    {
        Owner.SetAnimation("skill_magic2_1_1", false);
        return true;
    }

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        List<BattleTile>[] way = Way(skillArea);
        if (way.Length == 0)
            yield break;
        Spot source = Over(skillArea, 200);
        ParticleEffect? host = Show("eff_beam_aqua_host", "se_beam_aqua_host", source);
        if (host != null)
            host.SetInteger("Look", Math.Max(0, Array.IndexOf(Looks, Owner.GetSkinName())));
        yield return Wait.Game(0.7f);

        ParticleEffect? guest = ActivateLoopEffect("eff_beam_aqua_guest", "se_beam_aqua_beam", ((Spot)way[0]).InFront().Place);
        ParticleEffect? beam = ActivateLoopEffect("eff_beam_aqua_line", source.Place);
        if (beam != null && guest != null && host != null)
        {
            Shine(beam);
            beam.SetLineRendererPositions(host.Pose, guest.Pose);
        }
        foreach ((int number, List<BattleTile> line) in way.Index())
        {
            Glide(guest, line, Sweeps / way.Length);
            yield return Wait.Game(Sweeps / way.Length);
            Meanwhile(DamageAni_C(line, number % 2 == 1));
        }
        yield return Wait.Game(0.2f);
        End(ref guest);
        End(ref beam);
        while (host != null && host.Active)
            yield return Wait.Frame;
        Owner.SetAnimation(GlobalVariable.STR_ANI_SKILL_MAG_3_1, false);
    }

    /// <summary>The ground breaks open where the beam has been. Every other line is enough to see it.</summary>
    Steps DamageAni_C(List<BattleTile> line, bool isSeen)
    {
        if (isSeen)
            Show("eff_beam_aqua_crack", line);
        yield return Wait.Game(Rises);
        if (isSeen)
            Show("eff_beam_aqua_spine", "se_beam_aqua_spine", line);
        foreach (BattleObject foe in Foes(line))
            if (Strike(foe, Value1))
                SeatWaterFieldSkill.Freeze(Owner, foe);
    }
}

/// <summary>Sings, and all the water that she has left comes up under whoever stands in it, and under all who are cold.</summary>
[Effects("eff_special_seat_01")]
[Effects("eff_special_seat_01_hit", Count = 5)]
public class Skill_72101 : GreatSkillBase
{
    /// <summary>Where foes stand in her own water, or carry cold about.</summary>
    public List<BattleTile> GetAreaOnSeatWater() => [.. GetEnemyList(false, false)
        .Where(foe => foe.CurrentTile != null && (IsHerWater(foe.CurrentTile.FieldEffect) || foe.BuffMachine.Debuffs.GetBuff<ColdBuff>(BuffBase.eTYPE.eCOLD, 0) is not null))
        .Select(foe => foe.CurrentTile!)];

    bool IsHerWater(BattleFieldEffect ground) => ground.FieldType == eSEAT_WATER && ground.Caster == Owner;

    public override List<BattleTile> GetSkillArea(BattleTile? stdTile, int index) => GetAreaOnSeatWater();

    public override bool IsUsableActive(bool bSkipAP) => base.IsUsableActive(bSkipAP) && GetAreaOnSeatWater().Count > 0;

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        yield return During(StartShow("eff_special_seat_01", [("se_beam_aqua_host", 0), ("se_field_water", 1.2f), ("se_field_water", 2.4f)]));
        StopFollowing();
        List<BattleObject> foes = Foes(GetAreaOnSeatWater());
        Look(foes);
        yield return Wait.Game(0.4f);
        foreach (BattleObject foe in foes)
            Show("eff_special_seat_01_hit", foe);
        yield return Wait.Game(0.4f);
        Strike(foes, Value1);
        yield return Wait.Game(0.8f);
        BattleCamera.GlideTo(Owner.CameraFocus, 0.3f);
        BattleCamera.Zoom(DungeonCamera.DEFAULT_ORTHO_SIZE, 0.3f);
        yield return Wait.Game(0.3f);
        EndShow();
    }
}
