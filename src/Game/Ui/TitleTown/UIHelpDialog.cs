namespace Cairnwake.Game;

/// <summary>Tips on a few pages.</summary>
public sealed partial class UIHelpDialog : UnbuiltScreen;
