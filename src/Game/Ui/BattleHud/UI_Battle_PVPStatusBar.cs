namespace Cairnwake.Game;

/// <summary>How the two sides of a match stand.</summary>
[Screen("PVPStatusBar")]
public sealed partial class UI_Battle_PVPStatusBar : UnbuiltPart;
