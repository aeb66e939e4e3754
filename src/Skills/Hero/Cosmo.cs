using static Cairnwake.Game.ParticleEffect;
using static Utils.eSITUATION;

namespace BattleSkill;

// Cosmo says where foes may walk, and what it costs them elsewhere.

/// <summary>Puts up a turret. When there are too many, the oldest gives up.</summary>
[Effects("eff_summons_turret")]
public class Skill_21902 : BattleSkillBase
{
    /// <summary>The one that goes with what he wears at New Year.</summary>
    const int Festive = 400047;

    int Kind => Wears("winston_skin_01") ? Festive : Round(Value1);

    public CharacterStatInfo? CreateStatInfo() => Creatures.Stats(this, Kind, Value2, 95);

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        int most = Round(Value3);
        if (most > 0)
            foreach (BattleObject old in Creatures.Living(this, Kind).Reverse().Skip(most - 1).ToList())
                old.ChangeState(StateBase.eSTATE.eDEAD);
        if (skillArea is not [var place, ..])
            yield break;
        BattleCharacter? turret = SummonCharacter(Owner, CreateStatInfo(), Kind, place.m_Index.x, place.m_Index.y, false, "");
        if (turret == null)
            yield break;
        Show("eff_summons_turret", "se_summons_turret", turret);
        GetBattleSkill<Skill_21903>()?.CreateSummonBuff(turret);
    }
}

/// <summary>Makes each new turret stronger and gives it a second shot, which is another skill.</summary>
[Effects("eff_summons_turret_upgrade_idle", Loop = true)]
public class Skill_21903 : BattleSkillBase
{
    public int GetCreateSkillID() => Round(Value2);

    public void CreateSummonBuff(BattleObject summonObj)
    {
        SkillBuff better = CreateSkillBuff(true);
        better.AddBuff(eBUFF.eDAMAGE, 0, Value1);
        summonObj.BuffMachine.PassiveBuffs.Add(Owner, better);
        if (SkillManager.Instance.GetSkillInfoById(GetCreateSkillID()) is not { } second)
            return;
        summonObj.AddBattleSkill(second, 1, 0, true);
        summonObj.DefaultUsableSkillCount = 2;
        summonObj.DefaultIdleAniName = GlobalVariable.STR_ANI_IDLE2;
        summonObj.SetAnimation(GlobalVariable.STR_ANI_IDLE2, true);
        summonObj.AttachEffect(BattleObject.ePARTICLE_ATTACHMENT_TYPE.eUNIQUE, ActivateLoopEffect("eff_summons_turret_upgrade_idle", summonObj, eATTACHMENT_PART.eROOT, true, false));
    }
}

/// <summary>Lays traps, which bite with the strength that he has at that moment.</summary>
public abstract class TrapLayingSkill : BattleSkillBase
{
    protected void Lay(BattleObstacle? trap)
    {
        if (trap == null)
            return;
        PlayBattleES("se_summons_trap");
        trap.Group = Owner.Group;
        trap.SettingObstacleDamageInfo(Owner.Status.Clone(), Owner.GetMoveAtkAttr(), Value2);
    }
}

/// <summary>Leaves a trap behind as his turn ends. When there are too many, the oldest snaps shut.</summary>
public class Skill_21904 : TrapLayingSkill
{
    public override bool Update(eSITUATION situation, BattleObject? target, SituationArgs? hash)
    {
        if (situation != eEND_TURN || target != Owner || Shuffled(GetEmptyTileList(Around(), true)) is not [var place, ..])
            return false;
        int most = Round(Value3);
        if (most > 0)
            foreach (BattleObstacle old in GetObstacleList().FindAll(IsMine).AsEnumerable().Reverse().Skip(most - 1))
                old.RemoveMoveTrap();
        Owner.EndTurnIter = SpawnTrap_C(place);
        return false;
    }

    bool IsMine(BattleObstacle thing) => thing.ObjectType == eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_MOVE_TRAP && thing.Summoner == Owner && thing.IsAlive();

    Steps SpawnTrap_C(BattleTile spawnTile)
    {
        Owner.SetAnimation(GlobalVariable.STR_ANI_SKILL_MAG_2_1, false);
        yield return Wait.Game(0.2f);
        Lay(SummonObstacleEx(Owner, Round(Value1), spawnTile.m_Index.x, spawnTile.m_Index.y, false, -1));
        yield return Wait.Game(0.1f);
        yield return Wait.Frame;
    }
}

/// <summary>Covers an area with traps. These stay, however many there are.</summary>
public class Skill_21908 : TrapLayingSkill
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        foreach (BattleTile tile in GetEmptyTileList(skillArea, false))
            Lay(SummonObstacleEx(Round(Value1), tile.m_Index.x, tile.m_Index.y, false, -1));
        yield break;
    }
}

/// <summary>A cannon shot at an area, which is what his turrets can do.</summary>
[Effects("eff_caseshot")]
public class Skill_21905 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        List<BattleObject> foes = NearestFirst(Foes(skillArea));
        Show("eff_caseshot", "se_cannon", ((Spot)skillArea).InFront());
        Strike(foes, Value1);
        yield break;
    }
}

/// <summary>A ball that rolls through everybody on its way to somebody.</summary>
public class Skill_21906() : PathShotSkill("eff_winston_ownskill_fire", "se_cannon", "eff_winston_ownskill_bullet");

/// <summary>Throws a bomb over everybody's heads.</summary>
[Effects("eff_bomb", "eff_boom")]
public class Skill_21907 : BattleSkillBase
{
    public override void ClickAnimation() => Owner.SetAnimation("skill_throw1_1", false);

    public override bool StartLoopingAnimation()
    {
        Owner.SetAnimation("skill_throw2_1", false);
        return true;
    }

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        List<BattleObject> foes = Foes(skillArea);
        yield return Lob("eff_bomb", Over(Owner, 50), skillArea, 1, bursts: "eff_boom", "se_boom");
        BattleCamera.Shake(3, 3);
        foreach (BattleObject foe in foes)
            Strike(foe, Value1, hit => hit.SetShakeCam(false));
    }
}

/// <summary>Three rows that widen away from its owner, each struck less than the one before.</summary>
[Effects("eff_dogfight", "eff_dogfight_hit")]
[Effects("eff_dogfight_hit_small", Count = 5)]
public class Skill_21909 : BattleSkillBase
{
    const int MostRows = 3;

    public override bool StartLoopingAnimation()
    {
        ActivateEffect("eff_dogfight", Owner, eATTACHMENT_PART.eROOT, true, true);
        PlayBattleES("se_lion_howl");
        return base.StartLoopingAnimation();
    }

    public override List<BattleTile> GetSkillArea(BattleTile? stdTile, int index) =>
        stdTile == null || Owner.CurrentTile == null ? [] : GetFanArea(Owner.CurrentTile.m_Index, stdTile.m_Index);

    /// <summary>One tile, then three, then five. A row whose middle is off the map is left out.</summary>
    public static List<BattleTile> GetFanArea(Point2 ownerIdx, Point2 targetIdx)
    {
        bool alongX = targetIdx.x != ownerIdx.x;
        int step = (alongX ? targetIdx.x > ownerIdx.x : targetIdx.y > ownerIdx.y) ? 1 : -1;
        List<BattleTile> fan = [];
        for (int row = 0; row < MostRows; row++)
        {
            if (At(row, 0).Alive() is not { } middle)
                continue;
            fan.Add(middle);
            for (int side = 1; side <= row; side++)
                fan.AddRange(new[] { At(row, side), At(row, -side) }.OfType<BattleTile>());
        }
        return fan;

        BattleTile? At(int row, int side) => alongX
            ? BattleMapManager.Instance.GetBattleTile(targetIdx.x + row * step, targetIdx.y + side)
            : BattleMapManager.Instance.GetBattleTile(targetIdx.x + side, targetIdx.y + row * step);
    }

    public BattleTile? GetNearestTile(List<BattleTile> skillArea) => NearestFirst(skillArea).FirstOrDefault();

    /// <summary>The rows by how far they are from the owner.</summary>
    public SortedDictionary<int, List<BattleTile>> GetSkillDic(List<BattleTile> skillArea)
    {
        Point2 here = Owner.CurrentTile!.m_Index;
        BattleTile? nearest = GetNearestTile(skillArea);
        bool alongX = nearest != null && nearest.m_Index.x != here.x;
        return new(skillArea.GroupBy(tile => alongX ? Math.Abs(tile.m_Index.x - here.x) : Math.Abs(tile.m_Index.y - here.y)).ToDictionary(row => row.Key, row => row.ToList()));
    }

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        foreach ((int far, List<BattleTile> row) in GetSkillDic(skillArea))
        {
            foreach (BattleTile tile in row)
            {
                if (FoeOn(tile).Alive() is { } foe)
                    Strike(foe, far switch { 1 => Value1, 2 => Value2, _ => Value3 });
                Show(far == 1 ? "eff_dogfight_hit" : "eff_dogfight_hit_small", "se_earthquake", tile);
                BattleCamera.Shake(5, 0.1f);
            }
            yield return Wait.Game(0.2f);
        }
    }
}

/// <summary>Whoever hits well thanks to what he wears and has trained, finds the weak places too.</summary>
public class Skill_21910 : BattleSkillBase
{
    public override List<Buff> GetCondtionBuffList() =>
        Owner.Status.StatInfo is { } stats && stats.GetItemValue(eSTATUS.eACCURACY) + stats.GetLayer2AbsValue(eSTATUS.eACCURACY) is >= 1 and var gained
            ? [CreateCondtionBuff(eBUFF.eCRITICAL, gained * Value1 * 0.01f, 0)]
            : [];
}
