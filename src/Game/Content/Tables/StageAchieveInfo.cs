using System.Xml;

namespace Cairnwake.Game;

/// <summary>The rewards for the stars of a floor: one for every ten.</summary>
public class StageAchieveInfo : ITableRow
{
    const int StarsForStep = 10;

    public int id { get; private set; }
    public int floorId { get; private set; }
    public int[] rewardType { get; private set; } = new int[3];
    public int[] rewardVal { get; private set; } = new int[3];

    public virtual bool Parse(XmlNode node)
    {
        id = node.Int("ID");
        floorId = node.Int("FLOOR_ID");
        rewardType = node.Series("REWARD_TYPE_#", 3);
        rewardVal = node.Series("REWARD_VAL_#", 3);
        return true;
    }

    /// <summary>Whether the reward of a step, from 1 to 3, is earned and not taken yet.</summary>
    public bool IsPossibleComplete(int step) =>
        WorldMapManager.Instance.GetFloor(floorId) is { } floor && IsPossibleComplete(step, floor.GetTotalStarCnt(), floor.achieveStep);

    /// <summary>The same for somebody with so many stars who has taken these rewards, a bit for each.</summary>
    public static bool IsPossibleComplete(int step, int stars, int taken) =>
        step is >= 1 and <= 3 && (taken & 1 << step - 1) == 0 && stars >= step * StarsForStep;
}

public sealed partial class AchieveManager : Singleton<AchieveManager>
{
    readonly OrderedDictionary<int, StageAchieveInfo> m_DicStageAchieveInfo = [];

    public bool ParseStageAchieve(string fileName) => m_DicStageAchieveInfo.Fill(fileName, "StageAchieve/StageAchieveInfo", info => info.id);

    public StageAchieveInfo? GetStageAchieveInfoById(int id) => m_DicStageAchieveInfo.GetValueOrDefault(id);

    public StageAchieveInfo? GetStageAchieveInfo(int floorId) => m_DicStageAchieveInfo.Values.FirstOrDefault(info => info.floorId == floorId);
}
