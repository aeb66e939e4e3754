/*
 * Lets the starting set of each team be picked by number, and colours its tiles. The base class
 * reads the number from the label every frame; RefreshSpawnInfo checks it, stores it as SpawnID,
 * clears the old marks and sets the new ones. The player and enemy classes supply the colours, the
 * dictionary of marked tiles and the check that refuses the other team's set.
 */
using static Cairnwake.Game.BattleTile.BattleTileEmphasize;

namespace Cairnwake.Game;

/// <summary>Chooses the set of places where a team begins, and marks them on the map: those in front in another colour.</summary>
public abstract class TQ_MapTool_Spawn : TQ_MapTool_Panel
{
    [FromLayout] TextField Input;
    [FromLayout] protected Label SpawnIDLabel;

    /// <summary>
    /// Survives ReleaseSpawnInfo, so that UpdateEmphasize can mark the same set again; 0 until a
    /// set has been accepted.
    /// </summary>
    public int SpawnID { get; private set; }

    /// <summary>The marked tiles, each with the number of its place.</summary>
    protected abstract Dictionary<BattleTile, int> Tiles { get; }

    protected abstract (string Front, string Behind) Marks { get; }

    /// <summary>The other team begins there. The log tells so.</summary>
    protected abstract bool Overlaps(int spawnID);

    protected override void EachFrame()
    {
        // 0 also stands for text that is no number, so an emptied label leaves the set as it is.
        if (NumberOn(SpawnIDLabel) is not 0 and var wanted && wanted != SpawnID)
            RefreshSpawnInfo(wanted);
    }

    public void RefreshSpawnInfo(int spawnID)
    {
        // A refused number leaves the former set and its marks in place.
        if (Overlaps(spawnID) || PlayerSpawnManager.Instance.GetPlayerSpawnInfoDic(spawnID) is not { } places)
            return;
        SpawnID = spawnID;
        Input.Value = $"{spawnID}";
        // Must come before Mark, which only adds to the marked tiles.
        ReleaseSpawnInfo();
        // With four places number 1 is in front and 2 behind; with five, 2 is in front as well.
        Mark(places, places.Count < 5 ? 2 : 3);
    }

    public void ReleaseSpawnInfo()
    {
        foreach (BattleTile tile in Tiles.Keys)
            tile.Emphasize(false, "", false, false, 0, false);
        Tiles.Clear();
    }

    protected void Mark(Dictionary<int, PlayerSpawnInfo> places, int front)
    {
        foreach ((int number, PlayerSpawnInfo place) in places)
            if (BattleMapManager.Instance.GetBattleTile(place.TileX, place.TileY).Alive() is { } tile)
            {
                tile.Emphasize(true, number < front ? Marks.Front : Marks.Behind, false, false, 0, false);
                // Two places may share a tile, or it may be marked already; the first number is
                // kept.
                Tiles.TryAdd(tile, number);
            }
    }
}

public sealed class TQ_MapTool_PlayerSpawn : TQ_MapTool_Spawn
{
    readonly Dictionary<BattleTile, int> m_PlayerSpawnTileDic = [];

    protected override Dictionary<BattleTile, int> Tiles => m_PlayerSpawnTileDic;
    protected override (string Front, string Behind) Marks => (EMPHASIZE_BLUE, EMPHASIZE_GREEN);

    protected override void Started() => RefreshSpawnInfo(XmlRow.IsInt(SpawnIDLabel.Text, out int written) ? written : 1);

    protected override bool Overlaps(int spawnID)
    {
        // A hidden enemy team takes no part, so its number is free for the players.
        if (!MapTool.EnemySpawnInfo.IsShown || spawnID != MapTool.EnemySpawnInfo.SpawnID)
            return false;
        World.Log.Warning("아군 스폰아이디랑 겹침");
        return true;
    }

    public bool IsPlayerSpawnTile(BattleTile tile) => m_PlayerSpawnTileDic.ContainsKey(tile);
}

public sealed class TQ_MapTool_EnemySpawn : TQ_MapTool_Spawn
{
    readonly Dictionary<BattleTile, int> m_EnemySpawnTileDic = [];

    protected override Dictionary<BattleTile, int> Tiles => m_EnemySpawnTileDic;
    protected override (string Front, string Behind) Marks => (EMPHASIZE_RED, EMPHASIZE_YELLOW);

    protected override bool Overlaps(int spawnID)
    {
        if (spawnID != MapTool.PlayerSpawnInfo.SpawnID)
            return false;
        World.Log.Warning("적 스폰아이디랑 겹침");
        return true;
    }

    /// <summary>
    /// False once the marks are released, though SpawnID still names the set.
    /// </summary>
    public bool IsEnemySpawnTile(BattleTile tile) => m_EnemySpawnTileDic.ContainsKey(tile);

    /// <summary>Marks the set that it has once more, as after it was hidden.</summary>
    public void UpdateEmphasize() => Mark(PlayerSpawnManager.Instance.GetPlayerSpawnInfoDic(SpawnID) ?? [], 4);
}
