namespace Cairnwake.Game;

/// <summary>The map of the journey, a floor at a time.</summary>
public sealed partial class FloorSelectUISet : UnbuiltScreen;
