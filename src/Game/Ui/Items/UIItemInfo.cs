namespace Cairnwake.Game;

/// <summary>All about one thing.</summary>
public sealed partial class UIItemInfo : UnbuiltScreen;
