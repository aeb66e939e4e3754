namespace Cairnwake.Game;

/// <summary>What the player got.</summary>
public sealed partial class UIRewardPopup : UnbuiltScreen;
