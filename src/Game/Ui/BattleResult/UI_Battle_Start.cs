namespace Cairnwake.Game;

/// <summary>The opening of a battle, and the way from one round to the next.</summary>
public sealed class UI_Battle_Start : UnbuiltPart;
