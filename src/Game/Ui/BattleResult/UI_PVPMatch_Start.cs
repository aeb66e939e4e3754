namespace Cairnwake.Game;

/// <summary>The two sides of an arena match, before it begins.</summary>
[Screen("ui_match_start")]
public sealed class UI_PVPMatch_Start : UnbuiltPart;
