using System.Xml;

namespace Cairnwake.Game;

/// <summary>A boss behind the fissure. Three stars against one open the way to the next.</summary>
public sealed class FDInfo : ITableRow
{
    const int StarsToGoOn = 3, GradeApart = 1000;

    public int id { get; private set; }

    /// <summary>Which boss it is, for its name.</summary>
    public int type { get; private set; }
    public int Lvl { get; private set; }

    /// <summary>From 1; each grade of a monster has a character of its own.</summary>
    public int MonGrade { get; private set; }
    public int MonLvl { get; private set; }
    public int openHour { get; private set; }
    public int TurnLimit { get; private set; }

    /// <summary>The goals for the second and the third star.</summary>
    public int StarCnt2 { get; private set; }
    public int StarCnt3 { get; private set; }

    /// <summary>Items and characters between semicolons.</summary>
    public string RewardInfo { get; private set; } = "";
    public string SpawnInfo { get; private set; } = "";

    /// <summary>The set of places in which the heroes begin.</summary>
    public int AdvSpawnDir { get; private set; }

    /// <summary>1 when the monsters are awake from the start.</summary>
    public int RealizeType { get; private set; }

    /// <summary>The player's stars, as the server last told.</summary>
    public int ClearStarCnt
    {
        get => UserInfo.Instance.FissureStars.GetValueOrDefault(id);
        set => UserInfo.Instance.FissureStars[id] = value;
    }

    public bool Parse(XmlNode node)
    {
        id = node.Int("ID");
        type = node.Int("TYPE");
        Lvl = node.Int("LVL");
        MonGrade = node.Int("MON_GRADE");
        MonLvl = node.Int("MON_LVL");
        openHour = node.Int("OPEN_HOUR");
        TurnLimit = node.Int("TURN_LIMIT");
        StarCnt2 = node.Int("STAR_CNT2");
        StarCnt3 = node.Int("STAR_CNT3");
        RewardInfo = node.Text("REWARD_INFO");
        SpawnInfo = node.Text("SPAWN_INFO");
        AdvSpawnDir = node.Int("ADV_SPAWN_DIR");
        RealizeType = node.Int("REALIZE_TYPE");
        return true;
    }

    /// <summary>The monster in the fissure's grade.</summary>
    public int FoeFor(int monster) => monster + (MonGrade - 1) * GradeApart;

    public RoundSetup SetUp() => RoundManager.Instance.SetUp(BattleModeBase.eMODE.eFISSURE_DUNGEON, type, AdvSpawnDir, [.. XmlRow.Ints(SpawnInfo).Select(foe => (foe, MonLvl))]);

    /// <summary>For a victory in so many turns.</summary>
    public int Stars(int turns) => turns <= StarCnt3 ? 3 : turns <= StarCnt2 ? 2 : turns <= TurnLimit ? 1 : 0;

    public string GetName() => TextManager.Instance.GetClientText($"FD_TITLE_{type}");

    public string GetTitle(bool isAll) => isAll ? TextManager.Instance.GetClientText("BATTLE_NAME_FD", GetName()) : GetName();

    public bool IsOpenDungen() => id == 1 || FissureDungeonManager.Instance.GetFDInfo(id - 1) is { ClearStarCnt: >= StarsToGoOn };
}

/// <summary>What the fissure's bosses of a level give.</summary>
public sealed class FDReward : ITableRow
{
    public int Lvl { get; private set; }
    public int RewardType { get; private set; }
    public int RewardVal { get; private set; }

    public bool Parse(XmlNode node)
    {
        Lvl = node.Int("LVL");
        RewardType = node.Int("REWARD_TYPE_1");
        RewardVal = node.Int("REWARD_VAL_1");
        return true;
    }
}

public sealed class FissureDungeonManager : Singleton<FissureDungeonManager>
{
    /// <summary>In cash stones, to open the fissures again for a while.</summary>
    public const int PriceOfOpening = 100;

    public static readonly TimeSpan OpenTime = TimeSpan.FromHours(2);

    readonly OrderedDictionary<int, FDInfo> m_DicDungeonInfo = [];
    readonly OrderedDictionary<int, FDReward> m_DicRewardInfo = [];

    public bool Parse(string fileName) => m_DicDungeonInfo.Fill(fileName, "FissureDungeon/FDInfo", info => info.id, repeated: "FDInfo data already exist - ");

    public bool ParseReward(string fileName) => m_DicRewardInfo.Fill(fileName, "FDReward/RewardInfo", info => info.Lvl, repeated: "FDReward data already exist - ");

    /// <summary>Forgets what the last player had reached.</summary>
    public void InitMap() => UserInfo.Instance.FissureStars.Clear();

    public FDInfo? GetFDInfo(int id) => m_DicDungeonInfo.GetValueOrDefault(id);

    public FDReward? GetFDRewardInfo(int Lvl) => m_DicRewardInfo.GetValueOrDefault(Lvl);

    /// <summary>Between two seasons all are closed.</summary>
    public bool IsOpenDungen(int dungeonId) => UserInfo.Instance.IsOpenFD() && GetFDInfo(dungeonId) is { } info && info.IsOpenDungen();
}
