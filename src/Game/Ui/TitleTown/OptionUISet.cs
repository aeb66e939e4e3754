namespace Cairnwake.Game;

/// <summary>The options.</summary>
public sealed partial class OptionUISet : UnbuiltScreen;
