/*
 * Gathers walls from table rows into one set per WallID, then files those sets by floor. To place
 * walls, it draws one of the floor's sets with the current world's Chance and lets that set build
 * the objects. Parse has to run first, since until then the lookup is empty and every floor gets
 * an empty list.
 */
namespace Cairnwake.Game;

/// <summary>Groups of walls that may stand on a floor's maps.</summary>
public sealed class RandomWallManager : Singleton<RandomWallManager>
{
    readonly OrderedDictionary<int, RandomWallSet> m_RandomWallDicByWallType = [];
    ILookup<int, RandomWallSet> m_RandomWallDic = Enumerable.Empty<RandomWallSet>().ToLookup(_ => 0);

    public bool Parse(string fileName)
    {
        m_RandomWallDicByWallType.Clear();
        XmlUtil.ReadRows(fileName, "RandomWallData/RandomWallInfo", node =>
        {
            RandomWall wall = new();
            wall.Parse(node);
            // The first row of a WallID settles the floors of its set; later rows only add walls.
            if (!m_RandomWallDicByWallType.TryGetValue(wall.WallID, out RandomWallSet? set))
                m_RandomWallDicByWallType.Add(wall.WallID, set = new RandomWallSet(wall.WallID, node.Pieces("FLOOR_ID")));
            set.AddRandomWall(wall);
        });
        // A set that names floors 1 and 2 is filed under both.
        m_RandomWallDic = m_RandomWallDicByWallType.Values
            .SelectMany(set => set.FloorIDList, (set, floor) => (set, floor))
            .ToLookup(place => place.floor, place => place.set);
        return true;
    }

    /// <summary>Places one of the floor's groups, turned by <paramref name="dir"/>, and tells what it placed.</summary>
    public List<BattleObject> CreateRandomObjectList(int floorID, int dir)
    {
        RandomWallSet[] sets = [.. m_RandomWallDic[floorID]];
        return sets.Length == 0 ? [] : sets[World.Current.Chance.Int(0, sets.Length - 1)].CreateRandomObjectList(dir);
    }
}
