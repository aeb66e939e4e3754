using System.Xml;

namespace Cairnwake.Game;

/// <summary>What a score against the scarecrow gives.</summary>
public sealed class ScarecrowReward : ITableRow
{
    public int Id { get; private set; }
    public int MinScore { get; private set; }
    public int MaxScore { get; private set; }
    public int[] RewardType { get; private set; } = new int[3];
    public int[] RewardVal { get; private set; } = new int[3];

    public bool Parse(XmlNode node)
    {
        Id = node.Int("ID");
        MinScore = node.Int("MIN_SCORE");
        MaxScore = node.Int("MAX_SCORE");
        RewardType = node.Series("REWARD_TYPE_#", 3);
        RewardVal = node.Series("REWARD_VAL_#", 3);
        return true;
    }

    /// <summary>How far a score is through the band, up to <paramref name="maxPer"/>.</summary>
    public float GetExpPercent(int exp, float maxPer)
    {
        int span = MaxScore - MinScore + 1;
        return (float)Math.Min(exp - MinScore, span) / span * maxPer;
    }
}

/// <summary>The event in which the heroes beat a scarecrow as hard as they can.</summary>
public sealed class ScarecrowEventManager : Singleton<ScarecrowEventManager>
{
    public int MaxTurn { get; private set; } = 5;

    /// <summary>The set of places in which the heroes begin.</summary>
    public int PlayerSpawnId { get; private set; }

    /// <summary>The scarecrow's character, level and tile.</summary>
    public int MonId { get; private set; }
    public int MonLvl { get; private set; }
    public int MonSpawnX { get; private set; }
    public int MonSpawnY { get; private set; }

    public OrderedDictionary<int, ScarecrowReward> DicRewardInfo { get; } = [];

    /// <summary>The highest reward; who has it is done.</summary>
    public int MAX_REWARD_ID { get; private set; }

    /// <summary>More harm than that can't be done.</summary>
    public int MaxScore => DicRewardInfo.GetValueOrDefault(MAX_REWARD_ID)?.MaxScore ?? 0;

    /// <summary>How much all of them give of what comes first.</summary>
    public int TotalRewardVal => DicRewardInfo.Values.Sum(info => info.RewardVal[0]);

    /// <summary>Of several rows the last one counts.</summary>
    public bool ParseInfo(string fileName) => XmlUtil.ReadRows(fileName, "Scarecrow/ScarecrowInfo", node =>
    {
        MaxTurn = node.Int("MAX_TURN");
        PlayerSpawnId = node.Int("PLAYER_SPAWN_ID");
        MonId = node.Int("MON_ID");
        MonLvl = node.Int("MON_LVL");
        MonSpawnX = node.Int("MON_SPAWN_X");
        MonSpawnY = node.Int("MON_SPAWN_Y");
    });

    public bool ParseReward(string fileName)
    {
        DicRewardInfo.Fill(fileName, "Reward/RewardInfo", info => info.Id, repeated: "ScarecrowReward data already exist - ");
        MAX_REWARD_ID = DicRewardInfo.Keys.Append(MAX_REWARD_ID).Max();
        return true;
    }

    /// <summary>It stands there alone.</summary>
    public RoundSetup SetUp() => new() { charSpawnInfo = [new() { charId = MonId, lvl = MonLvl, x = $"{MonSpawnX}", y = $"{MonSpawnY}" }] };

    /// <summary>Those that a higher score brings. Each comes once its band is full.</summary>
    public IEnumerable<ScarecrowReward> RewardsBetween(int before, int after) => DicRewardInfo.Values.Where(reward => before < reward.MaxScore && reward.MaxScore <= after);

    public ScarecrowReward? GetRewardInfo(int score) => DicRewardInfo.Values.FirstOrDefault(info => info.MinScore <= score && score <= info.MaxScore);
}
