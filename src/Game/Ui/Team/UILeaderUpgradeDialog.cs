namespace Cairnwake.Game;

/// <summary>Raises a leader.</summary>
public sealed partial class UILeaderUpgradeDialog : UnbuiltScreen
{
    public void Load(LeaderInfo leaderInfo) { }
}
