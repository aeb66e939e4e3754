using System.Xml;

namespace Cairnwake.Game;

/// <summary>A board of 28 days with a reward for each.</summary>
public sealed class AttendInfo : ITableRow
{
    public const int Days = 28;

    public int id { get; private set; }

    /// <summary>The item of each day, 0 for none, and how many.</summary>
    public int[] rewardType { get; } = new int[Days];
    public int[] rewardVal { get; } = new int[Days];

    public bool Parse(XmlNode node)
    {
        id = node.Int("ID");
        for (int day = 1; day <= Days; day++)
            if (node.Ints($"REWARD_{day}") is [int type, int count, ..])
                (rewardType[day - 1], rewardVal[day - 1]) = (type, count);
        return true;
    }
}

/// <summary>What players get for coming back every day.</summary>
public sealed class AttendManager : Singleton<AttendManager>
{
    public OrderedDictionary<int, AttendInfo> m_DicAttendInfo { get; } = [];
    public OrderedDictionary<int, AttendInfo> m_DicAttendEventInfo { get; } = [];

    public bool Parse(string fileName) => m_DicAttendInfo.Fill(fileName, "AttendReward/AttendRewardInfo", info => info.id);

    public bool ParseEvent(string fileName) => m_DicAttendEventInfo.Fill(fileName, "AttendReward/AttendRewardInfo", info => info.id);
}
