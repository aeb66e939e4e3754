using static Cairnwake.Game.HardShipTowerInfo;

namespace Cairnwake.Game;

/// <summary>
/// A floor of the tower. Besides winning there are goals, which are watched from the first turn on. Each tenth floor has a
/// master, and one of them brings others of his kind.
/// </summary>
[RulesOf(eMODE.eHARD_SHIP_TOWER)]
public sealed class HardShipTowerMode : RoundMode
{
    /// <summary>The goals that a single deed can spoil.</summary>
    readonly HashSet<eSTAR_TYPE> lost = [];

    /// <summary>Those who come in when the master of the floor calls them.</summary>
    public BattleCharacter? SummonBossObject1 { get; private set; }
    public BattleCharacter? SummonBossObject2 { get; private set; }

    static HardShipTowerInfo Floor => ((TowerGoal)Battle.Goal!).Floor;

    public override void CreateBattleMap() => BattleMapManager.Instance.CreateBattleMap("BattleMapDungeon", "hard_ship_tower_1");

    public override int GetStartDir(Json json) => Floor.advSpawnDir;

    protected override bool IsAwake => Floor.realizeType == 1;

    protected override bool IsForChampions => Floor.CheckBattleType(eBATTLE_TYPE.eCHAMPION);

    protected override bool HasBossBanner => Floor.CheckBattleType(eBATTLE_TYPE.eBOSS);

    protected override PacketBase Result() => new WebMassage.CLEAR_HARD_SHIP_TOWER(GetStarCount());

    // ---- the master of the floor

    public override void SettingRoundObjects()
    {
        lost.Clear();
        (SummonBossObject1, SummonBossObject2) = (null, null);
        base.SettingRoundObjects();
    }

    protected override bool IsLeader(BattleCharacter unit) => HasBossBanner && unit.CheckMonsterType(eBATTLE_MONSTER_TYPE.eBOSS);

    /// <summary>Of the fanatics one has come first, and their places tell which.</summary>
    protected override void TakeLeader(BattleCharacter leader)
    {
        switch (leader.CharacterID, leader.CurrentTile.Alive()?.m_Index)
        {
            case (230005, { x: 1, y: 6 }) or (231005, { x: 2, y: 2 }): SummonBossObject1 = leader; break;
            case (231005, { x: 2, y: 7 }): SummonBossObject2 = leader; break;
            case (230005, not { x: 1, y: 3 }) or (231005, not { x: 1, y: 5 }): break;
            default: base.TakeLeader(leader); break;
        }
    }

    /// <summary>The master of the floor calls those whom he brings. Until then nobody sees them.</summary>
    public void CallIn()
    {
        foreach (BattleCharacter? called in new[] { SummonBossObject1, SummonBossObject2 })
        {
            if (called == null)
                continue;
            SkillLooks.Show("eff_fanatic_event2", called);
            called.Pose.Scale = called.DefaultScale;
            called.SetAnimation(GlobalVariable.STR_ANI_EVENT2, false);
            called.AddAnimation(GlobalVariable.STR_ANI_IDLE1, true);
        }
    }

    /// <summary>The statue is a part of the tower.</summary>
    public override BattleObject? RisesWithGround => m_BossObject.Alive() is { CharacterID: 230004 or 231004 } statue ? statue : null;

    // ---- stars

    public override void UpdateSituation(eSITUATION eSituation, BattleObject? ownerObj, SituationArgs? hash)
    {
        switch (eSituation)
        {
            case eSITUATION.eUSING_SKILL_BEFORE when IsOwn(ownerObj):
                lost.Add(eSTAR_TYPE.eDONT_USING_SKILL);
                break;
            case eSITUATION.eUSING_LEADER_SKILL_BEFORE when IsOwn(ownerObj):
                lost.Add(eSTAR_TYPE.eDONT_USING_LEADER_SKILL);
                break;
            case eSITUATION.eDAMAGED_BEFORE when hash?.DamageInfo is MoveDamageInfo blow && IsOwn(blow.Owner):
                lost.Add(eSTAR_TYPE.eDONT_MOVE_ATTACK);
                break;
            case eSITUATION.eDAMAGED_OBSTACLE_AFTER when hash?.DamageInfo is { } hit && hit.Target.Alive() is { ObjectType: eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_BOX, Status.CurrentHP: < 1 }:
                lost.Add(eSTAR_TYPE.eDONT_BREAK_OBJECT); // whoever did it
                break;
        }

        static bool IsOwn(BattleObject? unit) => unit != null && unit.Group == BattleObject.PLAYER_GROUP;
    }

    /// <summary>The goals that are met if the battle is won now.</summary>
    public int GetStarCount() => Enumerable.Range(0, Floor.StarType.Length).Count(IsMet);

    /// <summary>None of them can be met again once it was missed.</summary>
    public bool IsMet(int goal)
    {
        int[] jobs = [.. Battle.battleTeamInfo?.ListMemberInfo.Select(member => member.AdvInfo?.charInfo.JobID ?? 0).Where(job => job > 0) ?? []];
        int fallen = Battle.GetDeadList(BattleObject.PLAYER_GROUP).Count;
        eSTAR_TYPE kind = Floor.StarType[goal];
        return HardShipTowerInfo.IsMet(kind, Floor.StarVal[goal], jobs, TurnManager.Instance.AllTurnCount, Battle.TotalMoveCount, fallen) ?? !lost.Contains(kind);
    }
}
