namespace Cairnwake.Game;

/// <summary>The forge.</summary>
public sealed partial class ForgeUISet : UnbuiltScreen;
