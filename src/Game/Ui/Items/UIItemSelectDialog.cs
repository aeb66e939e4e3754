namespace Cairnwake.Game;

/// <summary>Chooses one of several things.</summary>
public sealed partial class UIItemSelectDialog : UnbuiltScreen;
