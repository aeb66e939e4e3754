namespace Cairnwake.Game;

/// <summary>The dolls that can go along with a team.</summary>
public sealed class UIDollList : UnbuiltPart;
