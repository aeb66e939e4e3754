namespace Cairnwake.Game;

partial class BattleMap
{
    readonly List<BattleTile> m_OpenList = [];

    /// <summary>
    /// The way from one tile to another without the first of them, or none. With <paramref name="bCheckWall"/> it goes
    /// over passable tiles only. The connection tile can't be its first step.
    /// </summary>
    public List<BattleTile>? FindPath(BattleTile? startTile, BattleTile? endTile, BattleTile? connectionTile, bool bCheckWall)
    {
        if (startTile == null || endTile == null || startTile == endTile)
            return null;
        Search(startTile, endTile, connectionTile, bCheckWall);
        return WayTo(endTile);
    }

    public void ClearCorrection()
    {
        foreach (BattleTile tile in tiles)
            tile.CorrectionList.Clear();
    }

    /// <summary>What can be seen from a tile: where one would get in so many steps.</summary>
    public List<BattleTile> GetSightList(BattleTile? stdTile, int dist)
    {
        if (stdTile == null || dist < 1)
            return [];
        Search(stdTile, null, null, bCheckWall: true);
        return GetTileByDist(stdTile, dist).FindAll(tile => WayTo(tile) is { Count: > 0 } way && way.Count <= dist);
    }

    /// <summary>
    /// Where the object would get from a tile with so many action points, and by which way. Tiles where somebody stands
    /// are left out, or only those in the middle of a way.
    /// </summary>
    public Dictionary<BattleTile, List<BattleTile>> GetMovableTileDic(BattleObject target, BattleTile? targetTile, int dist, bool bUseSort, bool bAsc, bool bCheckEmptyObject)
    {
        Dictionary<BattleTile, List<BattleTile>> ways = [];
        if (targetTile == null || dist < 1)
            return ways;
        List<BattleTile> candidates = GetTileByDist(targetTile, dist);
        if (bUseSort)
            candidates = ByDistance(candidates, targetTile, bAsc, null);
        Search(targetTile, null, null, bCheckWall: true);
        foreach (BattleTile tile in candidates)
        {
            if (bCheckEmptyObject && !tile.IsEmptyTile() || ways.ContainsKey(tile) || WayTo(tile) is not { Count: > 0 } way
                || BattleTile.GetMoveAPCostSum(target, targetTile, way, true) > dist)
                continue;
            ways.Add(tile, way);
            for (int steps = way.Count - 1; steps > 1; steps--)
                if (way[steps - 1].IsEmptyTile())
                    ways.TryAdd(way[steps - 1], way[..steps]);
        }
        return ways;
    }

    /// <summary>Where the object would get from a tile with so many action points, also where somebody stands.</summary>
    public List<BattleTile> GetBattleTileListByAP(BattleObject battleObj, BattleTile? stdTile, int ap)
    {
        if (stdTile == null || ap < 1)
            return [];
        Search(stdTile, null, null, bCheckWall: true);
        return GetBattleTileListByDist(stdTile, ap).FindAll(tile => WayTo(tile) is { } way && BattleTile.GetMoveAPCostSum(battleObj, stdTile, way, true) <= ap);
    }

    /// <summary>Spreads over the map from the start until it comes to the end; without an end, everywhere.</summary>
    void Search(BattleTile startTile, BattleTile? endTile, BattleTile? connectionTile, bool bCheckWall)
    {
        foreach (BattleTile tile in tiles)
            tile.InitPathNode();
        m_OpenList.Clear();
        startTile.CreatePathNode(null, endTile);
        CreatePathNodes(startTile, endTile, connectionTile, bCheckWall);
        while (m_OpenList.Count > 0)
        {
            int next = 0;
            for (int i = 1; i < m_OpenList.Count; i++)
                if (m_OpenList[i].m_PathNode!.f < m_OpenList[next].m_PathNode!.f)
                    next = i;
            BattleTile tile = m_OpenList[next];
            m_OpenList.RemoveAt(next);
            if (tile == endTile)
                return;
            CreatePathNodes(tile, endTile, null, bCheckWall);
        }
    }

    void CreatePathNodes(BattleTile parent, BattleTile? target, BattleTile? connectionTile, bool bCheckWall)
    {
        (int x, int y) = (parent.m_Index.x, parent.m_Index.y);
        Open(GetBattleTile(x + 1, y));
        Open(GetBattleTile(x - 1, y));
        Open(GetBattleTile(x, y + 1));
        Open(GetBattleTile(x, y - 1));

        void Open(BattleTile? tile)
        {
            if (tile != null && tile != connectionTile && (!bCheckWall || tile.IsPassable()) && tile.CreatePathNode(parent, target))
                m_OpenList.Add(tile);
        }
    }

    /// <summary>The way that the last search found to a tile, or none.</summary>
    static List<BattleTile>? WayTo(BattleTile endTile)
    {
        if (endTile.m_PathNode is null)
            return null;
        List<BattleTile> way = [];
        for (BattleTile tile = endTile; tile.m_PathNode!.Parent != null; tile = tile.m_PathNode.Parent)
            way.Add(tile);
        way.Reverse();
        return way;
    }
}
