namespace Cairnwake.Game;

/// <summary>Leads a new player through the town.</summary>
public sealed partial class MainMenuTutorial : UnbuiltScreen;
