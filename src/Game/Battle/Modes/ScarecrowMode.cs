namespace Cairnwake.Game;

/// <summary>The battle against the scarecrow, which only counts how hard it is hit.</summary>
public sealed class ScarecrowMode : UnbuiltPart;
