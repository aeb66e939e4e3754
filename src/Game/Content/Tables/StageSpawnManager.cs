using System.Xml;

namespace Cairnwake.Game;

/// <summary>
/// How a round of a stage begins, drawn as the map is seen along its tiles, with its highest row first. A digit is one of
/// the stage's foes in the order in which the stage names them, B the last of them; the other signs are things.
/// </summary>
public sealed class StageSpawnInfo : ITableRow
{
    const int Size = 10;

    static readonly Dictionary<char, int> Things = new() { ['j'] = 310003, ['w'] = 310001, ['b'] = 310002, ['t'] = 320001 };

    public int mapId { get; private set; }

    /// <summary>What else lies there, wherever there is room.</summary>
    public eRANDOM_OBJECT_TYPE addObjType { get; private set; }

    List<(int X, int Y, char Sign)> places = [];

    public bool Parse(XmlNode node)
    {
        mapId = node.Int("MAP_ID");
        addObjType = node.Kind<eRANDOM_OBJECT_TYPE>("ADD_OBJ_TYPE");
        string[] rows = node.Text("TILES").Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        places = [.. rows.Index().SelectMany(row => row.Item.Index().Select(tile => (tile.Index, Size - 1 - row.Index, tile.Item))).Where(place => place.Item3 != '.')];
        return rows.Length == Size && Array.TrueForAll(rows, row => row.Length == Size);
    }

    /// <summary>Everybody looks towards the heroes.</summary>
    public SpawnSetup[] Place(MapInfo map, (int Id, int Level)[] foes)
    {
        bool isRight = PlayerSpawnManager.Instance.GetPlayerSpawnInfo(map.advSpawnDir, 0)?.Direction == eOBJECT_DIR.eDIR_RIGHT;
        eOBJECT_DIR dir = isRight ? eOBJECT_DIR.eDIR_LEFT : eOBJECT_DIR.eDIR_RIGHT;
        return [.. places.Select(place =>
        {
            (int id, int level) = Things.TryGetValue(place.Sign, out int thing) ? (thing, 1) : place.Sign == 'B' ? foes[^1] : foes[place.Sign - '1'];
            return new SpawnSetup { charId = id, lvl = level, dir = dir, x = place.X, y = place.Y };
        })];
    }
}

/// <summary>
/// A stage as the server sets it up for a battle. The game reads it as JSON, which then belongs to that battle and
/// changes with it.
/// </summary>
public sealed class StageSetup
{
    /// <summary>So many of its foes are champions; which ones, the game chooses.</summary>
    public int stageChampCnt;
    public RoundSetup[] mapInfo = [];
}

public sealed class RoundSetup
{
    public int mapId;
    public SpawnSetup[] charSpawnInfo = [];

    /// <summary>What else lies there, and how much of it.</summary>
    public eRANDOM_OBJECT_TYPE addObjType;
    public int addObjVal;
}

public sealed class SpawnSetup
{
    public int charId, lvl;
    public eOBJECT_DIR dir;
    public int x, y;
}

/// <summary>The rounds of all stages. Floors without maps of their own are fought like the first one, by other foes.</summary>
public sealed class StageSpawnManager : Singleton<StageSpawnManager>
{
    const int FirstFloor = 101;

    readonly Dictionary<int, StageSpawnInfo> m_DicSpawnInfo = [];

    public bool Parse(string fileName) => m_DicSpawnInfo.Fill(fileName, "StageSpawn/SpawnInfo", info => info.mapId);

    public StageSetup SetUp(StageInfo stage) => new()
    {
        stageChampCnt = StageRules.Champions(stage),
        mapInfo = [.. stage.GetMapInfoList().Select(map => SetUp(stage, map))],
    };

    RoundSetup SetUp(StageInfo stage, MapInfo map)
    {
        StageSpawnInfo spawns = Spawns(stage, map);
        return new()
        {
            mapId = map.Id,
            charSpawnInfo = spawns.Place(map, StageRules.Foes(stage)),
            addObjType = spawns.addObjType,
            addObjVal = StageRules.Treasure(stage, spawns.addObjType),
        };
    }

    /// <summary>The last round is like the last one there, for that is where bosses wait.</summary>
    StageSpawnInfo Spawns(StageInfo stage, MapInfo map)
    {
        if (m_DicSpawnInfo.TryGetValue(map.Id, out StageSpawnInfo? own))
            return own;
        StageInfo like = WorldMapManager.Instance.GetStageInfo(FirstFloor * 100 + stage.GetStageNumber())!;
        int step = map == stage.endPoint ? like.mapStep : Math.Min(map.step, Math.Max(1, like.mapStep - 1));
        return m_DicSpawnInfo[like.GetMapInfoStep(step)!.Id];
    }
}
