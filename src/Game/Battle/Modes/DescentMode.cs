namespace Cairnwake.Game;

/// <summary>Down into a descent dungeon, round after round on one field. All of them together have one limit of turns.</summary>
[RulesOf(eMODE.eDESCENT_DUNGEON)]
public sealed class DescentMode : RoundMode
{
    static DescentDungeonInfo Dungeon => ((DescentGoal)Battle.Goal!).Dungeon;

    DescentDungeonMapInfo? Map => Dungeon.GetMapInfoRound(m_CurrentRound);

    protected override IReadOnlyList<Json> Rounds => [.. Enumerable.Range(1, Dungeon.maxRound).Select(round =>
        Battle.StageBattleInfo?["mapInfo"].FirstOrDefault(told => told["mapId"].Int == Dungeon.GetMapInfoRound(round)?.id) ?? default)];

    public override void CreateBattleMap() => BattleMapManager.Instance.CreateBattleMap(Dungeon.BundleName, Dungeon.MapName);

    public override int GetTurnLimit() => Dungeon.TurnLimit[0];

    public override int GetStartDir(Json json) => Map?.advSpawnDir ?? 1;

    protected override bool IsAwake => Map?.realizeType == 1;

    protected override bool HasBossBanner => true;

    protected override PacketBase Result() => new WebMassage.CLEAR_DESCENT_DUNGEON();
}
