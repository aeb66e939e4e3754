using System.Xml;

namespace Cairnwake.Game;

/// <summary>An object of a group, on its tile of the group's own map.</summary>
public sealed class RandomWall : ITableRow
{
    public int WallID => m_WallID; int m_WallID;
    public int ObjectID => m_ObjectID; int m_ObjectID;
    public Point2 TileIndex => m_TileIndex; Point2 m_TileIndex = new(99, 99);

    public bool Parse(XmlNode node)
    {
        m_WallID = node.Int("WALL_TYPE");
        m_ObjectID = node.Int("CHARACTER_ID");
        m_TileIndex = new(node.Int("X"), node.Int("Y"));
        return true;
    }
}

/// <summary>A group of walls and the like that comes onto a map as a whole, in one of four ways.</summary>
public sealed class RandomWallSet(int wallID, string[] floorIDs)
{
    readonly List<RandomWall> m_RandomWallSet = [];
    readonly int[] m_FloorIDList = [.. floorIDs.Select(XmlRow.ToInt)];

    public int WallID => wallID;
    public IReadOnlyList<int> FloorIDList => m_FloorIDList;

    public void AddRandomWall(RandomWall randomWall) => m_RandomWallSet.Add(randomWall);

    /// <summary>Places what finds its tile free: as it is (1), turned half round (3), or mirrored on a diagonal (2, 4).</summary>
    public List<BattleObject> CreateRandomObjectList(int dir)
    {
        List<BattleObject> placed = [];
        foreach (RandomWall wall in m_RandomWallSet)
        {
            (int x, int y) = (wall.TileIndex.x, wall.TileIndex.y);
            Point2? place = dir switch { 1 => new(x, y), 2 => new(9 - y, 9 - x), 3 => new(9 - x, 9 - y), 4 => new(y, x), _ => null };
            BattleTile? tile = place is null ? null : BattleMapManager.Instance.GetBattleTile(place.x, place.y);
            if (tile == null || tile.m_BattleObject != null)
                continue;
            BattleObstacle? obstacle = ObjectFactory.ActiveTestObstacle(wall.ObjectID, place!.x, place.y, false, -1);
            if (obstacle != null)
                placed.Add(obstacle);
        }
        return placed;
    }
}
