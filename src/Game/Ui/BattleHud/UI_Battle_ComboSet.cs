namespace Cairnwake.Game;

/// <summary>Counts the hits of one who strikes again and again.</summary>
public sealed class UI_Battle_ComboSet : UnbuiltPart;
