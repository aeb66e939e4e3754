using System.Xml;

namespace Cairnwake.Game;

/// <summary>A dungeon that leads down through several rounds.</summary>
public sealed class DescentDungeonInfo : ITableRow
{
    readonly OrderedDictionary<int, DescentDungeonMapInfo> m_DicMapInfo = [];

    public int id { get; private set; }

    /// <summary>Which of the dungeons it is, counted from 1; each is there at every level.</summary>
    public int type { get; private set; }
    public int lvl { get; private set; }
    public int NeedStamina { get; private set; }
    public int maxRound { get; private set; }
    public int[] TurnLimit { get; private set; } = new int[3];
    public int[] rewardType { get; private set; } = new int[2];
    public int[] rewardVal { get; private set; } = new int[2];
    public string MapName { get; private set; } = "";
    public string BundleName { get; private set; } = "";

    /// <summary>Who waits there, each with a level, and which items may be found: numbers between semicolons.</summary>
    public string spawnInfo { get; private set; } = "";
    public string rewardInfo { get; private set; } = "";

    public bool Parse(XmlNode node)
    {
        id = node.Int("ID");
        lvl = node.Int("LVL");
        NeedStamina = node.Int("NEED_STAMINA");
        type = node.Int("DUNGEON_TYPE");
        maxRound = node.Int("MAX_ROUND");
        TurnLimit = node.Series("TURN_LIMIT_#", 3);
        rewardType = node.Series("REWARD_TYPE#", 2);
        rewardVal = node.Series("REWARD_VAL#", 2);
        MapName = node.Text("MAP_NAME");
        BundleName = node.Text("BUNDLE_NAME");
        spawnInfo = node.Text("SPAWN_INFO");
        rewardInfo = node.Text("REWARD_INFO");
        m_DicMapInfo.Fill(node, "MapInfo", map => map.id);
        return true;
    }

    public DescentDungeonMapInfo? GetMapInfo(int mapId) => m_DicMapInfo.GetValueOrDefault(mapId);

    public DescentDungeonMapInfo? GetMapInfoRound(int round) => m_DicMapInfo.Values.FirstOrDefault(map => map.round == round);

    /// <summary>Its rounds, which are the same at every level.</summary>
    public RoundSetup[] SetUp() => [.. m_DicMapInfo.Values.OrderBy(map => map.round).Select(map =>
    {
        RoundSetup round = RoundManager.Instance.SetUp(BattleModeBase.eMODE.eDESCENT_DUNGEON, type * 10 + map.round, map.advSpawnDir,
            [.. XmlRow.Ints(spawnInfo).Chunk(2).Select(foe => (foe[0], BattleRules.IsBoss(foe[0]) ? foe[^1] : map.MonLvl))]);
        round.mapId = map.id;
        return round;
    })];

    /// <summary>For a victory in so many turns.</summary>
    public int Stars(int turns) => TurnLimit.Count(limit => turns <= limit);

    public string GetTitle() => TextManager.Instance.GetClientText("BATTLE_NAME_DD", TextManager.Instance.GetClientText($"DESCENT_DUNGEON_NAME_{type}"));
}

/// <summary>A round of it.</summary>
public sealed class DescentDungeonMapInfo : ITableRow
{
    public int id { get; private set; }
    public int dungeonId { get; private set; }
    public int round { get; private set; }
    public int MonLvl { get; private set; }

    /// <summary>The set of places in which the heroes begin.</summary>
    public int advSpawnDir { get; private set; }

    /// <summary>1 when the monsters are awake from the start.</summary>
    public int realizeType { get; private set; }

    public bool Parse(XmlNode node)
    {
        id = node.Int("ID");
        round = node.Int("ROUND");
        dungeonId = node.Int("DUNGEON_ID");
        MonLvl = node.Int("MON_LVL");
        advSpawnDir = node.Int("ADV_SPAWN_DIR");
        realizeType = node.Int("REALIZE_TYPE");
        return true;
    }
}

public sealed class DescentDungeonManager : Singleton<DescentDungeonManager>
{
    /// <summary>In cash stones, for all levels of a dungeon.</summary>
    public const int PriceOfReset = 100;

    static readonly PerWorld<int> highest = new(() => 1);

    readonly OrderedDictionary<int, DescentDungeonInfo> m_DicDungeonInfo = [];

    /// <summary>The highest level of any of them.</summary>
    public static int DD_MAX_LVL { get => highest.Value; private set => highest.Value = value; }

    public bool Parse(string fileName)
    {
        m_DicDungeonInfo.Fill(fileName, "DescentDungeon/DungeonInfo", info => info.id, repeated: "DDInfo data already exist - ");
        DD_MAX_LVL = m_DicDungeonInfo.Values.Select(info => info.lvl).Append(DD_MAX_LVL).Max();
        return true;
    }

    public DescentDungeonInfo? GetDungeon(int id) => m_DicDungeonInfo.GetValueOrDefault(id);

    public DescentDungeonInfo? GetDungeon(int dungeonType, int lvl) => m_DicDungeonInfo.Values.FirstOrDefault(info => info.type == dungeonType && info.lvl == lvl);

    /// <summary>The heroes with whom the player has been through the dungeons of a level.</summary>
    public List<int> GetClearAdvCharIds(int dungeonLvl) =>
        [.. m_DicDungeonInfo.Values.Where(info => info.lvl == dungeonLvl).SelectMany(UserInfo.Instance.GetDDClearAdvCharIds)];
}
