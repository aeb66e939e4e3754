/*
 * Holds the tables for weekday bonuses, play-time rewards, the roulette and the marathon, and
 * works out which rewards somebody has reached. EventManager reads each table into its own
 * dictionary, and the row types parse themselves and carry the rules for their rewards. Weekday
 * bonuses are grouped by day and filtered by the server's clock and IsAble, while the others are
 * found by their number. Progress and taken rewards of the marathon are not kept here but come
 * from UserInfo.
 */
using System.Globalization;
using System.Xml;

namespace Cairnwake.Game;

/// <summary>A bonus on one day of the week.</summary>
public sealed class TimeEventInfo : ITableRow
{
    /// <summary>
    /// Counts up from 1 to 7, so a kind put in between would shift the numbers of those after it.
    /// </summary>
    public enum eTYPE { eSTAGE_ADV_EXP = 1, eSTAGE_BOX, eSTAGE_SHOP_PROB, eFD_PROB, eWD_RUNE_CNT, eARENA_TOKEN_COUT, eDD_BOX_CNT }

    /// <summary>1 for Monday.</summary>
    public int week { get; private set; }
    public eTYPE type { get; private set; }

    /// <summary>Only the time of day means something.</summary>
    public DateTime startTime { get; private set; }
    public DateTime endTime { get; private set; }
    public int eventVal { get; private set; }

    /// <summary>
    /// False when a time cannot be read; ParseTimeEvent then logs it and drops the row. An end
    /// before the start is not rejected.
    /// </summary>
    public bool Parse(XmlNode node)
    {
        week = node.Int("WEEK");
        type = node.Kind<eTYPE>("EVENT_TYPE");
        eventVal = node.Int("VAL");
        if (Time("START_TIME") is not { } start || Time("END_TIME") is not { } end)
            return false;
        (startTime, endTime) = (start, end);
        return true;

        // Takes exactly six digits on a 24-hour clock: 093000 is half past nine, while 93000 or
        // 240000 gives null. Both times get the same date, so they can be compared with each
        // other.
        DateTime? Time(string name) =>
            TimeOnly.TryParseExact(node.Text(name), "HHmmss", CultureInfo.InvariantCulture, DateTimeStyles.None, out TimeOnly time)
                ? new DateTime(new DateOnly(1990, 12, 2), time)
                : null;
    }

    /// <summary>These events are not held.</summary>
    public bool IsAble(DateTime date) => false;
}

/// <summary>Rewards for the time that somebody plays in a day, one after every so many minutes.</summary>
public sealed class ConnectEventInfo : ITableRow
{
    const int MaxRewards = 6;

    public int Id { get; private set; }
    /// <summary>
    /// Zero or less means no rewards, which also keeps RewardsAfter from dividing by zero.
    /// Divisions there drop the remainder: with 10 here and a RewardCnt of 5, 599 seconds give 0
    /// rewards, and 3700 seconds make 61 minutes, so 6 steps, capped at 5.
    /// </summary>
    public int RewardNextMin { get; private set; }
    public int RewardCnt { get; private set; }
    public int[] RewardType { get; } = new int[MaxRewards];
    public int[] RewardVal { get; } = new int[MaxRewards];

    public bool Parse(XmlNode node)
    {
        Id = node.Int("ID");
        RewardNextMin = node.Int("REWARD_NEXT_MIN");
        // Keeps the count within the arrays, since CopyTo throws when the source is longer than
        // its target. Places past the count stay 0.
        RewardCnt = Math.Clamp(node.Int("REWARD_CNT"), 0, MaxRewards);
        node.Series("REWARD_TYPE_#", RewardCnt).CopyTo(RewardType, 0);
        node.Series("REWARD_VAL_#", RewardCnt).CopyTo(RewardVal, 0);
        return true;
    }

    /// <summary>How many rewards are reached after so many seconds.</summary>
    public int RewardsAfter(int seconds) => RewardNextMin > 0 ? Math.Min(RewardCnt, seconds / 60 / RewardNextMin) : 0;
}

/// <summary>A field of the roulette.</summary>
public sealed class RouletteInfo : ITableRow
{
    public int Id { get; private set; }
    public int RewardType { get; private set; }
    public int RewardVal { get; private set; }

    public bool Parse(XmlNode node)
    {
        Id = node.Int("ID");
        RewardType = node.Int("REWARD_TYPE");
        RewardVal = node.Int("REWARD_VAL");
        return true;
    }
}

/// <summary>A milestone of the marathon.</summary>
public sealed class MarathonInfo : ITableRow
{
    /// <summary>
    /// Also picks the bit in marathonFlag: number 3 has the bit worth 4, so a flag of 5 says that 1
    /// and 3 were taken. Numbers have to lie between 1 and 32, because an int shift wraps after 32
    /// and two milestones would share a bit.
    /// </summary>
    public int Id { get; private set; }
    public int Val { get; private set; }
    public int RewardType { get; private set; }
    public int RewardVal { get; private set; }

    public bool Parse(XmlNode node)
    {
        Id = node.Int("ID");
        Val = node.Int("VAL");
        RewardType = node.Int("REWARD_TYPE");
        RewardVal = node.Int("REWARD_VAL");
        return true;
    }

    public bool IsClearAble() => IsClearAble(UserInfo.Instance.marathonVal, UserInfo.Instance.marathonFlag);

    /// <summary>Reached, and its bit not among the rewards that were taken.</summary>
    public bool IsClearAble(int progress, int taken) => progress >= Val && (taken & 1 << Id - 1) == 0;
}

public sealed class EventManager : Singleton<EventManager>
{
    static readonly PerWorld<int> farthest = new();

    /// <summary>
    /// By day of the week, 1 for Monday, with the events of a day in the order of their rows.
    /// </summary>
    readonly Dictionary<int, List<TimeEventInfo>> dicTimeEventInfo = [];
    public OrderedDictionary<int, ConnectEventInfo> dicConntectEventInfo { get; } = [];
    public OrderedDictionary<int, RouletteInfo> dicRouletteInfo { get; } = [];
    public OrderedDictionary<int, MarathonInfo> dicMarathonInfo { get; } = [];

    public static int MAX_MARATHON_ID { get => farthest.Value; private set => farthest.Value = value; }

    public bool ParseTimeEvent(string fileName)
    {
        // Rows of a day are appended to its list, so without this a second reading would hold them
        // twice.
        dicTimeEventInfo.Clear();
        return XmlUtil.ReadRows(fileName, "TimeEvent/EventInfo", node =>
        {
            TimeEventInfo info = new();
            if (!info.Parse(node))
                TQLogManager.Log("ParseTimeEvent data is wrong");
            else if (!dicTimeEventInfo.TryAdd(info.week, [info]))
                dicTimeEventInfo[info.week].Add(info);
        });
    }

    public bool ParseConnectEvent(string fileName) =>
        dicConntectEventInfo.Fill(fileName, "ConnectEvent/EventInfo", info => info.Id, repeated: "ConnectEvent data is wrong");

    public bool ParseRoulette(string fileName) => dicRouletteInfo.Fill(fileName, "Roulette/RouletteInfo", info => info.Id);

    public bool ParseMarathon(string fileName)
    {
        dicMarathonInfo.Fill(fileName, "Marathon/MarathonInfo", info => info.Id);
        // Append puts in the former value, so Max has something to work on when the table is
        // empty, and the highest number never falls on a second reading.
        MAX_MARATHON_ID = dicMarathonInfo.Keys.Append(MAX_MARATHON_ID).Max();
        return true;
    }

    /// <summary>
    /// Takes the first match, so of several events of one type the earliest row wins. Null at
    /// present, because the list it searches is empty as long as IsAble answers false.
    /// </summary>
    public TimeEventInfo? GetTimeEventInfo(TimeEventInfo.eTYPE type) => GetTimeEventList().Find(info => info.type == type);

    public List<TimeEventInfo> GetTimeEventList()
    {
        DateTime now = TimeManager.Instance.GetServerTime();
        // A day without rows falls back to an empty list. The result is a new list, so changing it
        // leaves the table as it is.
        return [.. dicTimeEventInfo.GetValueOrDefault(UtilFunc.ConvertDayOfWeekToWeek(now.DayOfWeek), []).Where(info => info.IsAble(now))];
    }

    public ConnectEventInfo? GetConnectEventInfo(int id) => dicConntectEventInfo.GetValueOrDefault(id);
    public RouletteInfo? GetRouletteInfo(int id) => dicRouletteInfo.GetValueOrDefault(id);
    public MarathonInfo? GetMarathonInfo(int id) => dicMarathonInfo.GetValueOrDefault(id);
}
