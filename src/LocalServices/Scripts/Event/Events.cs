namespace Cairnwake.LocalServices;

public sealed partial class Player
{
    public ConnectEventRecord connectEventInfo = new();

    /// <summary>Since when the player can have played today.</summary>
    [Unsent]
    public DateTime playsSince;

    /// <summary>For each event or package of levels its number, and "clear_1" and so on for the rewards that were taken.</summary>
    [Update("LPInfo")]
    public List<Dictionary<string, int>> LPInfo = [];

    public int marathonVal, marathonFlag;

    /// <summary>The wheel and the scarecrow are free again after this.</summary>
    public DateTime rouletteDate, scarecrowDate;
    public int scarecrowVal;

    /// <summary>The wheel was turned, and the scarecrow hit, in the latest of the days that have begun.</summary>
    [Unsent]
    public bool hasTurnedWheel, hasHitScarecrow;

    internal void RenewConnectEvent(DateTime since)
    {
        connectEventInfo = new ConnectEventRecord { eventId = 1 };
        playsSince = since;
    }

    /// <summary>What can be done once a day waits for midnight at the most, also after a clock that was ahead.</summary>
    void WaitNoLongerThanToday(DateTime now)
    {
        DateTime midnight = now.Date.AddDays(1);
        rouletteDate = hasTurnedWheel ? midnight : default;
        scarecrowDate = hasHitScarecrow ? midnight : default;
        playsSince = playsSince < now ? playsSince : now.Date;
    }

    /// <summary>The rewards for levels that cost nothing are for everybody.</summary>
    internal void JoinLevelEvents()
    {
        foreach (int product in (int[])[LPManager.ID_LEVEL_UP_EVENT_1, LPManager.ID_LEVEL_UP_EVENT_2])
            if (!LPInfo.Exists(record => record["productId"] == product))
                LPInfo.Add(new() { ["productId"] = product });
    }
}

public sealed class ConnectEventRecord
{
    public int eventId, clearFlag, regDate;
}

sealed class EventScripts : Scripts
{
    const int RouletteFields = 9;

    /// <summary>The game counts in whole minutes by a clock of its own.</summary>
    const int Leeway = 60;

    [Script("/event/connect_reward.php")]
    void ConnectReward()
    {
        int index = Int("index"), bit = 1 << index - 1;
        ConnectEventRecord record = Player.connectEventInfo;
        DateTime midnight = Player.Today.AddDays(1), until = Now < midnight ? Now : midnight;
        if (EventManager.Instance.GetConnectEventInfo(record.eventId) is not { } info
            || index < 1 || index > info.RewardsAfter((int)(until - Player.playsSince).TotalSeconds + Leeway) || (record.clearFlag & bit) != 0)
            throw new Refusal("ERR_TAKEN");
        record.clearFlag |= bit;
        Give(info.RewardType[index - 1], info.RewardVal[index - 1]);
    }

    /// <summary>Those of a package are for who bought it.</summary>
    [Script("/event/levelup_reward.php")]
    void LevelUpReward()
    {
        int product = Int("productId"), index = Int("index");
        Dictionary<string, int>? record = Player.LPInfo.Find(record => record["productId"] == product);
        if (record is null || LPManager.Instance.GetLPInfo(product) is not { } info
            || index < 1 || index > info.GetSize() || Player.lvl < info.lvl[index - 1] || !record.TryAdd($"clear_{index}", 1))
            throw new Refusal("ERR_TAKEN");
        Mail("POST_LEVEL_TITLE", "POST_LEVEL_MEMO", info.rewardType[index - 1], info.rewardVal[index - 1]);
    }

    [Script("/event/marathon_reward.php")]
    void MarathonReward()
    {
        if (EventManager.Instance.GetMarathonInfo(Int("index")) is not { } info || !info.IsClearAble(Player.marathonVal, Player.marathonFlag))
            throw new Refusal("ERR_TAKEN");
        Player.marathonFlag |= 1 << info.Id - 1;
        Give(info.RewardType, info.RewardVal);
    }

    /// <summary>Once a day.</summary>
    [Script("/event/roulette.php")]
    void Roulette()
    {
        if (Player.hasTurnedWheel || EventManager.Instance.GetRouletteInfo(Chance.Int(1, RouletteFields)) is not { } field)
            throw new Refusal("ERR_TAKEN");
        (Player.rouletteDate, Player.hasTurnedWheel) = (Player.Today.AddDays(1), true);
        Tell("rouletteId", field.Id);
        Give(field.RewardType, field.RewardVal);
    }
}
