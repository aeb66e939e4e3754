namespace Cairnwake.Game;

/// <summary>The guild.</summary>
public sealed partial class GuildUISet : UnbuiltScreen;
