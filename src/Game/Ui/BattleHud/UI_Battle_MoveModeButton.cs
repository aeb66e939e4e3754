namespace Cairnwake.Game;

/// <summary>Opens the choice of how heroes are moved.</summary>
public sealed class UI_Battle_MoveModeButton : UnbuiltPart;
