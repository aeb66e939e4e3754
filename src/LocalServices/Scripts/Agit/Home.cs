namespace Cairnwake.LocalServices;

public sealed partial class Player
{
    public HomeRecord agitInfo = new();

    [Update("updateSupportInfo")]
    public List<ErrandRecord> supportInfo = [];

    /// <summary>The leaders who are learning.</summary>
    [Update("addLeaderUpgradeInfo")]
    public List<LeaderRecord> addLeaderUpgradeInfo = [];
}

public sealed class HomeRecord
{
    public int lvl = 1;
}

/// <summary>An errand, with the heroes who are on it.</summary>
public sealed class ErrandRecord
{
    public int id, supportId, advInvenId1, advInvenId2, advInvenId3;
    public DateTime completeDate;
}

public sealed class LeaderRecord
{
    public int jobId, lvl;
    public DateTime completeDate;
}
