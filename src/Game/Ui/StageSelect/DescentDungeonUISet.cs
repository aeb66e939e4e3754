namespace Cairnwake.Game;

/// <summary>The descent dungeons.</summary>
public sealed partial class DescentDungeonUISet : UnbuiltScreen;
