using System.Xml;

namespace Cairnwake.Game;

/// <summary>A dungeon that is open on some days of the week, and has rules of its own.</summary>
public sealed class WDInfo : ITableRow
{
    // The one in which light is gathered.
    const int Light = 3;

    public int id { get; private set; }

    /// <summary>Which of the dungeons it is, from 1; each is there at every level.</summary>
    public int week { get; private set; }
    public int lvl { get; private set; }

    /// <summary>The monsters' level.</summary>
    public int startLvl { get; private set; }
    public int NeedStamina { get; private set; }

    /// <summary>The set of places in which the heroes begin.</summary>
    public int advSpawnDir { get; private set; }

    /// <summary>1 when the monsters are awake from the start.</summary>
    public int realizeType { get; private set; }
    public string mapName { get; private set; } = "";
    public int[] rewardType { get; private set; } = new int[3];
    public int[] rewardVal { get; private set; } = new int[3];

    /// <summary>Who waits there, each followed by a number, and which items may be found: numbers between semicolons.</summary>
    public string spawnInfo { get; private set; } = "";
    public string rewardInfo { get; private set; } = "";

    /// <summary>The number in the day's rule: turns, or how many of something.</summary>
    public int ClearVal { get; private set; }

    public bool Parse(XmlNode node)
    {
        id = node.Int("ID");
        week = node.Int("WEEK");
        lvl = node.Int("LVL");
        startLvl = node.Int("START_LVL");
        NeedStamina = node.Int("NEED_STAMINA");
        advSpawnDir = node.Int("ADV_SPAWN_DIR");
        mapName = node.Text("MAP_NAME");
        rewardType = node.Series("REWARD_TYPE#", 3);
        rewardVal = node.Series("REWARD_VAL#", 3);
        spawnInfo = node.Text("SPAWN_INFO");
        rewardInfo = node.Text("REWARD_INFO");
        realizeType = node.Int("REALIZE_TYPE");
        ClearVal = node.Int("CLEAR_VAL");
        return true;
    }

    public string GetMission() => TextManager.Instance.GetClientText($"WD_TITLE_{week}");

    public string GetTitle(bool isAll) => isAll ? TextManager.Instance.GetClientText("BATTLE_NAME_WD", GetMission()) : GetMission();

    /// <summary>The goal of a star, from 1 to 3. Where light is gathered, the first two ask for less.</summary>
    public string GetDesc(int starIndex)
    {
        int goal = (week, starIndex) switch
        {
            (Light, 1) => ClearVal / 2,
            (Light, 2) => ClearVal - 2,
            (Light, _) => 0,
            _ => ClearVal,
        };
        return TextManager.Instance.GetClientText($"WD_DESC_{week}_{starIndex}", $"{goal}");
    }
}

public sealed class WeekDungeonManager : Singleton<WeekDungeonManager>
{
    static readonly PerWorld<int> highest = new(() => 1);

    readonly OrderedDictionary<int, WDInfo> m_DicDungeonInfo = [];

    public static int WD_MAX_LVL { get => highest.Value; private set => highest.Value = value; }

    public bool Parse(string fileName)
    {
        m_DicDungeonInfo.Fill(fileName, "WeekDungeon/DungeonInfo", info => info.id, repeated: "WDInfo data already exist - ");
        WD_MAX_LVL = m_DicDungeonInfo.Values.Select(info => info.lvl).Append(WD_MAX_LVL).Max();
        return true;
    }

    /// <summary>Two of them every day and all on Sundays, as their buttons tell.</summary>
    public static int[] OpenOn(DayOfWeek day) =>
        day == DayOfWeek.Sunday ? [1, 2, 3, 4, 5, 6] : [((int)day - 1) % 3 * 2 + 1, ((int)day - 1) % 3 * 2 + 2];

    public WDInfo? GetDungeon(int dungeonId) => m_DicDungeonInfo.GetValueOrDefault(dungeonId);

    public WDInfo? GetDungeon(int week, int lvl) => m_DicDungeonInfo.Values.FirstOrDefault(info => info.week == week && info.lvl == lvl);

    /// <summary>The day's dungeons may be cleared again.</summary>
    public void InitDungeon(int week)
    {
        foreach (WDInfo info in m_DicDungeonInfo.Values)
            if (info.week == week && UserInfo.Instance.DicWDInfo.TryGetValue(info.id, out UserWDInfo? record))
                record.ClearCnt = 0;
    }
}
