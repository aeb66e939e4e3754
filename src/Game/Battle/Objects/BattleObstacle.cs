namespace Cairnwake.Game;

/// <summary>A thing on a battle tile: a wall, a trap, a chest.</summary>
public sealed partial class BattleObstacle : BattleObject;
