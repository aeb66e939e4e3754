namespace Cairnwake.Game;

/// <summary>How the two sides of a match stand.</summary>
[Screen("PVPStatusBar")]
public sealed class UI_Battle_PVPStatusBar : UnbuiltPart;
