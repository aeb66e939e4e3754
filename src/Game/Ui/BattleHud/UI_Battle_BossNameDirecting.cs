namespace Cairnwake.Game;

/// <summary>The name of a boss that comes in.</summary>
[Screen("BossNameDirecting")]
public sealed partial class UI_Battle_BossNameDirecting : UnbuiltPart;
