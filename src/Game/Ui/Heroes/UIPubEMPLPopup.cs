namespace Cairnwake.Game;

/// <summary>A hero who was hired, or a new skin.</summary>
public sealed partial class UIPubEMPLPopup : UnbuiltScreen;
