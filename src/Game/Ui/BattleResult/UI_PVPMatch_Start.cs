namespace Cairnwake.Game;

/// <summary>The two sides of an arena match, before it begins.</summary>
public sealed partial class UI_PVPMatch_Start : UnbuiltPart;
