namespace Cairnwake.Game;

/// <summary>Darkens the battle between two rounds.</summary>
[Screen("FadeUI")]
public sealed class UI_Battle_FadeInOut : UnbuiltPart;
