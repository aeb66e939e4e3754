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
}

/// <summary>The event in which the heroes beat a scarecrow as hard as they can.</summary>
public sealed partial class ScarecrowEventManager : Singleton<ScarecrowEventManager>
{
    public OrderedDictionary<int, ScarecrowReward> DicRewardInfo { get; } = [];

    /// <summary>The highest reward; who has it is done.</summary>
    public int MAX_REWARD_ID { get; private set; }

    public bool ParseReward(string fileName)
    {
        DicRewardInfo.Fill(fileName, "Reward/RewardInfo", info => info.Id, repeated: "ScarecrowReward data already exist - ");
        MAX_REWARD_ID = DicRewardInfo.Keys.Append(MAX_REWARD_ID).Max();
        return true;
    }

    public ScarecrowReward? GetRewardInfo(int score) => DicRewardInfo.Values.FirstOrDefault(info => info.MinScore <= score && score <= info.MaxScore);
}
