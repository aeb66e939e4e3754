namespace Cairnwake.Game;

/// <summary>The root of the town's interface.</summary>
public sealed class MainMenuUISet : Component;
