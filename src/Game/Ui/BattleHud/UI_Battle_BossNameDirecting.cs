namespace Cairnwake.Game;

/// <summary>The name of a boss that comes in.</summary>
[Screen("BossNameDirecting")]
public sealed class UI_Battle_BossNameDirecting : UnbuiltPart;
