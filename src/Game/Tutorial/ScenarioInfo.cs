namespace Cairnwake.Game;

/// <summary>A talk of the story.</summary>
public sealed partial class ScenarioInfo;
