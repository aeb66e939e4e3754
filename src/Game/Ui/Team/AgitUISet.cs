namespace Cairnwake.Game;

/// <summary>The heroes' base: heroes, teams, leader and support.</summary>
public sealed partial class AgitUISet : UnbuiltScreen;
