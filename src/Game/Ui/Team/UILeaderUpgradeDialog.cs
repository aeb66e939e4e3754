namespace Cairnwake.Game;

/// <summary>Raises a leader.</summary>
[Screen("ui_leader_upgrade_dialog", ScreenPlace.Dialog)]
public sealed class UILeaderUpgradeDialog : UnbuiltScreen
{
    public void Load(LeaderInfo leaderInfo) { }
}
