using System.Xml;

namespace Cairnwake.Game;

/// <summary>A dungeon that is open on some days of the week, and has rules of its own.</summary>
public sealed class WDInfo : ITableRow
{
    // Those in which statues are guarded, light is gathered, and goblins are hunted.
    const int Guard = 2, Light = 3, Hunt = 6;

    const int MostWaves = 9;

    /// <summary>A fighter for the first dungeon, and so on. In the last one all have to be different.</summary>
    static readonly eCHAR_JOB[] Jobs = [eCHAR_JOB.eFIGHTER, eCHAR_JOB.eGUARDIAN, eCHAR_JOB.eRANGER, eCHAR_JOB.eMAGICIAN, eCHAR_JOB.eSUPPORTER];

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

    /// <summary>Those who are there from the start, and the waves that come while the battle goes on. All levels share them.</summary>
    public RoundSetup[] SetUp()
    {
        const BattleModeBase.eMODE Week = BattleModeBase.eMODE.eWEEK_DUNGEON;
        (int, int)[] foes = [.. XmlRow.Ints(spawnInfo).Chunk(2).Select(foe => (foe[0], startLvl))];
        return [.. Enumerable.Range(0, MostWaves + 1).Where(wave => RoundManager.Instance.GetRound(Week, week, wave) is not null)
            .Select(wave => RoundManager.Instance.SetUp(Week, week, advSpawnDir, foes, wave))];
    }

    /// <summary>In some of them one has to hold out for all turns. Goblins and chests are in one only.</summary>
    public bool CanBeWon(int turns, int goblins, int chests) => (week is not (Guard or Hunt) || turns > ClearVal)
        && (week == Hunt ? goblins is >= SaturdayDungeon.MIN_CLEAR_COUNT and <= SaturdayDungeon.MAX_DEAD_COUNT && chests is >= 0 and <= SaturdayDungeon.MAX_BOX_COUNT : (goblins, chests) == (0, 0));

    /// <summary>Once the light is gathered, nobody has to stand there any more.</summary>
    public bool NeedsSurvivors => week != Light;

    /// <summary>How much of each reward a victory brings. A hunt pays for each goblin, and for each chest.</summary>
    public int[] Spoils(int goblins, int chests) =>
        week == Hunt ? [rewardVal[0] * goblins / SaturdayDungeon.MAX_DEAD_COUNT, rewardVal[1] * chests / SaturdayDungeon.MAX_BOX_COUNT, rewardVal[2]] : rewardVal;

    /// <summary>
    /// Whether a victory has earned a star, from 1 to 3, in so many turns and with heroes of these jobs, of whom so many have
    /// fallen. None where only whoever was there can judge that.
    /// </summary>
    public bool? IsStarWon(int star, int turns, int fallen, IReadOnlyCollection<int> jobs, int goblins) => (star, week) switch
    {
        (1, _) => true,
        (2, _) when fallen > 0 => false,
        (2, Guard or Light) => null,
        (2, Hunt) => goblins >= SaturdayDungeon.MAX_DEAD_COUNT,
        (2, _) => turns <= ClearVal,
        (_, Hunt) => jobs.Distinct().Count() == jobs.Count,
        _ => jobs.Contains((int)Jobs[week - 1]),
    };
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
