namespace Cairnwake.Game;

/// <summary>The account's new level.</summary>
public sealed partial class UILevelupPopup : UnbuiltScreen;
