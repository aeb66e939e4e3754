namespace Cairnwake.Game;

/// <summary>Where the player chooses how heroes are moved.</summary>
public sealed partial class UI_Battle_MoveMode : Component;
