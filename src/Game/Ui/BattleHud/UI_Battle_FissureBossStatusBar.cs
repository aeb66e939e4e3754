namespace Cairnwake.Game;

/// <summary>The health of a fissure's boss.</summary>
public sealed partial class UI_Battle_FissureBossStatusBar : UnbuiltPart;
