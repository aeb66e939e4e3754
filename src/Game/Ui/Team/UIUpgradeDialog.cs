namespace Cairnwake.Game;

/// <summary>Buys more room for heroes or things.</summary>
public sealed partial class UIUpgradeDialog : UnbuiltScreen;
