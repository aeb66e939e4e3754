using System.Xml;

namespace Cairnwake.Game;

/// <summary>A step of an arena tier, and the scores that belong to it.</summary>
public class ArenaRankInfo : ITableRow
{
    static readonly string[] Icons = ["RankBronze_01", "RankSilver_01", "RankGold_01", "RankPla_01", "RankDia_01"];

    public int id { get; private set; }

    /// <summary>From 1, bronze, to 5, diamond.</summary>
    public int tier { get; private set; }
    public int tierIndex { get; private set; }
    public int minScroe { get; private set; }
    public int maxScore { get; private set; }

    public virtual bool Parse(XmlNode node)
    {
        id = node.Int("ID");
        tier = node.Int("TIER");
        tierIndex = node.Int("TIER_INDEX");
        minScroe = node.Int("MIN_SCORE");
        maxScore = node.Int("MAX_SCORE");
        return true;
    }

    public string GetTierName() => TextManager.Instance.GetClientText($"TIER_NAME_{tier}");

    public string GetTierRank() => UtilFunc.GetNumberRoma(tierIndex);

    /// <summary>The highest has no upper end.</summary>
    public string ScoreText => maxScore > 9999
        ? TextManager.Instance.GetClientText("CODE_520", $"{minScroe}")
        : TextManager.Instance.GetClientText("CODE_519", $"{minScroe}", $"{maxScore}");

    public string GetTierIcon() => Icons.ElementAtOrDefault(tier - 1) ?? Icons[0];
}

/// <summary>What a season gives for a tier, or for a place in the ranking.</summary>
public class ArenaRewardInfo : ITableRow
{
    public int arenaRankId { get; private set; }

    /// <summary>The first and the last place that get it.</summary>
    public int minRank { get; private set; }
    public int maxRank { get; private set; }
    public int rewardType1 { get; private set; }
    public int rewardVal1 { get; private set; }
    public int rewardType2 { get; private set; }
    public int rewardVal2 { get; private set; }

    public virtual bool Parse(XmlNode node)
    {
        arenaRankId = node.Int("ARENA_RANK_ID");
        minRank = node.Int("MIN_VAL");
        maxRank = node.Int("MAX_VAL");
        rewardType1 = node.Int("REWARD_TYPE_1");
        rewardVal1 = node.Int("REWARD_VAL_1");
        rewardType2 = node.Int("REWARD_TYPE_2");
        rewardVal2 = node.Int("REWARD_VAL_2");
        return true;
    }
}

/// <summary>An arena map: where the two teams begin, and what stands on it.</summary>
public sealed class ArenaSpawnInfoSet
{
    public readonly record struct SpawnInfo(int CharacterID, int Level, int Direction, int TileX, int TileY);

    readonly List<SpawnInfo> m_SpawnList = [];

    public int PlayerSpawnID { get; private set; }
    public int EnemySpawnID { get; private set; }

    /// <summary>Adds the object of one row; tells whether it has one.</summary>
    public bool Parse(XmlNode node)
    {
        string[] players = node.Pieces("PLAYER");
        if (XmlRow.ToInt(players[0]) is not 0 and var player)
            PlayerSpawnID = player;
        if (players.Length > 1 && XmlRow.IsInt(players[1], out int enemy))
            EnemySpawnID = enemy;
        if (!node.TryInt("CHARACTER_ID", out int id) | !node.TryInt("LVL", out int level) | !node.TryInt("DIR", out int direction)
            | !node.TryInt("X", out int x) | !node.TryInt("Y", out int y))
            return false;
        m_SpawnList.Add(new(id, level, direction, x, y));
        return true;
    }

    /// <summary>Places what stands on the map; the heroes come from the teams.</summary>
    public List<BattleObstacle> CreateObstacleList()
    {
        List<BattleObstacle> placed = [];
        foreach (SpawnInfo spawn in m_SpawnList)
        {
            if (CharacterInfoManager.Instance.GetCharacterInfo(spawn.CharacterID) is not { Type: not eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_CHARACTER } info)
                continue;
            BattleObstacle? obstacle = ObjectFactory.ActiveTestObstacle(info.ID, spawn.TileX, spawn.TileY, false, -1);
            if (obstacle == null)
                continue;
            obstacle.SetDirection((eOBJECT_DIR)spawn.Direction, false);
            placed.Add(obstacle);
        }
        return placed;
    }
}

/// <summary>The arena's tiers, rewards and maps.</summary>
public sealed class ArenaManager : Singleton<ArenaManager>
{
    /// <summary>The arena fights on the maps of this number; others are for trying out.</summary>
    const int ArenaMap = 9999999;

    readonly OrderedDictionary<int, OrderedDictionary<int, ArenaSpawnInfoSet>> m_ArenaSpawnInfoDic = [];
    readonly OrderedDictionary<int, ArenaRankInfo> mDicArenaRankInfo = [];

    public List<ArenaRewardInfo> m_ListReward { get; } = [];
    public List<ArenaRewardInfo> m_ListRankerReward { get; } = [];
    public IReadOnlyList<ArenaRankInfo> mListArenaRankInfo => mDicArenaRankInfo.Values;

    public bool ParseReward(string fileName) => m_ListReward.Fill(fileName, "ArenaReward/RewardInfo");

    public bool ParseRankerReward(string fileName) => m_ListRankerReward.Fill(fileName, "ArenaRankerReward/RewardInfo");

    public bool ParseRankInfo(string fileName) => mDicArenaRankInfo.Fill(fileName, "ArenaRank/RankInfo", info => info.id);

    public bool ParseArenaSpawn(string fileName)
    {
        m_ArenaSpawnInfoDic.Clear();
        return XmlUtil.ReadRows(fileName, "Spawn/SpawnInfos/SpawnInfo", node =>
        {
            if (node.TryInt("TYPE", out int type) & node.TryInt("MAP_ID", out int map))
                AddSpawnInfo(type, map, node);
            else
                TQLogManager.Log("Arena SpawnInfo data is wrong");
        });
    }

    public ArenaRankInfo? GetRankInfoForId(int id) => mDicArenaRankInfo.GetValueOrDefault(id);

    public ArenaRankInfo? GetRankInfoForScore(int score) => mListArenaRankInfo.FirstOrDefault(info => info.minScroe <= score && score <= info.maxScore);

    public ArenaRewardInfo? GetRankerReward(int rank) => m_ListRankerReward.Find(info => info.minRank <= rank && rank <= info.maxRank);

    /// <summary>What the season brings: the best places have rewards of their own, and all others those of their tier.</summary>
    public ArenaRewardInfo? GetReward(int rank, int score) => GetRankerReward(rank) ?? m_ListReward.Find(info => info.arenaRankId == GetRankInfoForScore(score)?.id);

    /// <summary>The number of the map on which everybody fights in this week.</summary>
    public int MapOfWeek(DateTime now) => m_ArenaSpawnInfoDic.Count == 0 ? 0 : m_ArenaSpawnInfoDic.GetAt((now - DateTime.MinValue).Days / 7 % m_ArenaSpawnInfoDic.Count).Key;

    public ArenaSpawnInfoSet? GetArenaSpawnInfo(int type) => m_ArenaSpawnInfoDic.GetValueOrDefault(type)?.GetValueOrDefault(ArenaMap);

    public ArenaSpawnInfoSet? GetRandomArenaSpawnInfo()
    {
        ArenaSpawnInfoSet[] all = [.. m_ArenaSpawnInfoDic.Values.SelectMany(maps => maps.Values)];
        return all.Length == 0 ? null : all[World.Current.Chance.Int(0, all.Length - 1)];
    }

    void AddSpawnInfo(int type, int mapID, XmlNode node)
    {
        if (!m_ArenaSpawnInfoDic.TryGetValue(type, out OrderedDictionary<int, ArenaSpawnInfoSet>? maps))
            m_ArenaSpawnInfoDic.Add(type, maps = []);
        if (!maps.TryGetValue(mapID, out ArenaSpawnInfoSet? set))
            maps.Add(mapID, set = new());
        set.Parse(node);
    }
}
