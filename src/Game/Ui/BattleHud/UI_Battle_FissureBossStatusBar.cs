namespace Cairnwake.Game;

/// <summary>The health of a fissure's boss.</summary>
[Screen("FDBossHPBar")]
public sealed class UI_Battle_FissureBossStatusBar : UnbuiltPart;
