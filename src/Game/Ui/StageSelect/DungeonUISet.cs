namespace Cairnwake.Game;

/// <summary>The doors to all dungeons.</summary>
public sealed partial class DungeonUISet : UnbuiltScreen;
