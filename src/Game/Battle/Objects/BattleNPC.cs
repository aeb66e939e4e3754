namespace Cairnwake.Game;

/// <summary>Somebody on neither side.</summary>
public sealed partial class BattleNPC : BattleObject;
