namespace Cairnwake.Game;

/// <summary>The tavern, where heroes are hired.</summary>
public sealed partial class PubUISet : UnbuiltScreen;
