namespace Cairnwake.Game;

/// <summary>Lets bought creatures out of their boxes.</summary>
public sealed partial class UICreatureSpawn : UnbuiltScreen;
