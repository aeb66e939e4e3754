namespace Cairnwake.Game;

/// <summary>Raises a leader.</summary>
public sealed partial class UILeaderUpgradeDialog : UnbuiltScreen;
