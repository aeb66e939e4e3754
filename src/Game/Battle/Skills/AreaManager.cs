using System.Xml;

namespace Cairnwake.Game;

/// <summary>
/// The shapes of skill areas by name: a word and how far it reaches, as in "dist2". With "s_" before it the middle
/// belongs to the area as well. Shapes are not turned: who aims to several sides names one for each.
/// </summary>
public sealed class AreaManager : Singleton<AreaManager>
{
    public static readonly string[] AREA_NAME =
    [
        "dist", "cross", "square", "2square", "holedist", "holesquare", "xdist", "ydist", "x+", "y+", "x-", "y-",
        "1xdist+", "1xdist-", "1ydist+", "1ydist-", "xstraight", "ystraight", "2cross", "xcross",
    ];

    public const string FIXED_AREA_NAME = "all";

    const int Farthest = 10;

    readonly Dictionary<string, List<AreaInfo>> m_DicAreaInfo = [];

    /// <summary>Builds all shapes. There is no file of them; the name only has its place among the tables.</summary>
    public bool Parse(string filePath)
    {
        m_DicAreaInfo.Clear();
        foreach (string word in AREA_NAME)
            m_DicAreaInfo.Add(word, [.. Enumerable.Range(1, Farthest).Select(dist => New(word, dist))]);
        m_DicAreaInfo.Add(FIXED_AREA_NAME, [New(FIXED_AREA_NAME, 0)]);
        return true;

        static AreaInfo New(string word, int dist)
        {
            AreaInfo area = new();
            area.Parse(word, dist);
            return area;
        }
    }

    /// <summary>A copy of the shape, so many tiles wider, or none when the name is none. No shape gets wider than 9 or vanishes.</summary>
    public AreaInfo? GetAreaInfo(string areaName, int correctionRange)
    {
        if (areaName == FIXED_AREA_NAME)
            return m_DicAreaInfo[areaName][0].Clone();
        bool withMiddle = areaName.StartsWith("s_", StringComparison.Ordinal);
        string name = withMiddle ? areaName[2..] : areaName;
        if (name.Length == 0 || !char.IsAsciiDigit(name[^1]) || name[..^1] == FIXED_AREA_NAME || !m_DicAreaInfo.TryGetValue(name[..^1], out List<AreaInfo>? shapes))
            return null;
        int dist = name[^1] - '0';
        AreaInfo area = dist == 0 ? new AreaInfo() : shapes[Math.Clamp(dist + correctionRange, 1, 9) - 1].Clone();
        if (withMiddle)
            area.AddDist(new Point2(0, 0));
        return area;
    }

    /// <summary>The tiles of a shape around one of them; what leaves the map is left out.</summary>
    public List<BattleTile> GetBattleArea(string areaName, BattleTile? stdTile, int correctionRange)
    {
        if (areaName == FIXED_AREA_NAME)
            return BattleMapManager.Instance.GetBattleTileList();
        List<BattleTile> tiles = [];
        if (stdTile == null || GetAreaInfo(areaName, correctionRange) is not { } area)
            return tiles;
        foreach (Point2 offset in area.ListDist)
        {
            if (stdTile.Away(offset.x, offset.y).Alive() is { } tile)
                tiles.Add(tile);
        }
        return tiles;
    }
}

/// <summary>A shape: the ways from its middle to its tiles. The order counts, and a tile may be there twice.</summary>
public sealed class AreaInfo
{
    public int Dist { get; set; }
    public List<Point2> ListDist { get; set; } = [];

    public bool AddDist(Point2? tileIdx)
    {
        if (tileIdx is not null)
            ListDist.Add(tileIdx);
        return tileIdx is not null;
    }

    /// <summary>Builds the shape of a word; without a distance there is only that of the whole map.</summary>
    public bool Parse(string reservedWord, int dist)
    {
        if (reservedWord == AreaManager.FIXED_AREA_NAME)
        {
            ListDist.AddRange(from x in To(0, BattleMap.MAX_TILE_W_COUNT - 1) from y in To(0, BattleMap.MAX_TILE_H_COUNT - 1) select new Point2(x, y));
            return true;
        }
        if (dist < 1)
            return false;
        Dist = dist;
        ListDist.AddRange(Shape(reservedWord, dist).Select(way => new Point2(way.X, way.Y)));
        return ListDist.Count > 0;
    }

    /// <summary>Reads a shape tile by tile.</summary>
    public bool Parse(XmlNode node)
    {
        ListDist.Clear();
        foreach (XmlNode tile in node.SelectNodes("Tile")!)
            if (tile.Text("Dist") is { Length: > 0 } way && Point2.TryParse(way, out Point2? offset))
                AddDist(offset);
        return true;
    }

    public AreaInfo Clone() => new() { Dist = Dist, ListDist = [.. ListDist] };

    static IEnumerable<(int X, int Y)> Shape(string word, int d) => word switch
    {
        "dist" => from x in To(-d, d) from y in To(-d, d) where (x, y) != (0, 0) && Math.Abs(x) + Math.Abs(y) <= d select (x, y),
        "cross" => [.. Sides(d).Select(x => (x, 0)), .. Sides(d).Select(y => (0, y))],
        "square" => from x in To(-d, d) from y in To(-d, d) where (x, y) != (0, 0) select (x, y),
        "2square" => from x in To(0, d) from y in To(0, d) select (x, y),
        "holedist" => To(-d, d).SelectMany(x => Math.Abs(x) == d ? [(x, 0)] : ((int, int)[])[(x, d - Math.Abs(x)), (x, Math.Abs(x) - d)]),
        "holesquare" => [(-d, d), (-d, -d), (d, d), (d, -d), .. To(1 - d, d - 1).SelectMany(a => ((int, int)[])[(a, d), (a, -d), (d, a), (-d, -a)])],
        "xdist" => To(-d, d).Select(x => (x, 0)),
        "ydist" => To(-d, d).Select(y => (0, y)),
        "x+" => To(1, d).Select(x => (x, 0)),
        "y+" => To(1, d).Select(y => (0, y)),
        "x-" => To(-d, -1).Select(x => (x, 0)),
        "y-" => To(-d, -1).Select(y => (0, y)),
        "1xdist+" => To(0, d).SelectMany(Column),
        "1xdist-" => To(0, d).SelectMany(x => Column(-x)),
        "1ydist+" => To(0, d).SelectMany(Row),
        "1ydist-" => To(0, d).SelectMany(y => Row(-y)),
        "xstraight" => To(-10, 10).SelectMany(x => ((int, int)[])[(x, 0), .. To(1, d).SelectMany(k => ((int, int)[])[(x, k), (x, -k)])]),
        "ystraight" => To(-10, 10).SelectMany(y => ((int, int)[])[(0, y), .. To(1, d).SelectMany(k => ((int, int)[])[(k, y), (-k, y)])]),
        "2cross" => [.. Sides(d).SelectMany(Column), .. Sides(d).SelectMany(Row)],
        "xcross" =>
        [
            .. To(-d, -1).SelectMany(x => ((int, int)[])[(x, 0), (x, x)]), .. To(1, d).SelectMany(x => ((int, int)[])[(x, 0), (x, -x)]),
            .. To(-d, -1).SelectMany(y => ((int, int)[])[(0, y), (y, -y)]), .. To(1, d).SelectMany(y => ((int, int)[])[(0, y), (y, y)]),
        ],
        _ => [],
    };

    static IEnumerable<int> To(int first, int last) => Enumerable.Range(first, Math.Max(0, last - first + 1));

    /// <summary>From -d to d, without the middle.</summary>
    static IEnumerable<int> Sides(int d) => To(-d, -1).Concat(To(1, d));

    static (int, int)[] Column(int x) => [(x, 1), (x, 0), (x, -1)];

    static (int, int)[] Row(int y) => [(1, y), (0, y), (-1, y)];
}
