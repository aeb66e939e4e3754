namespace Cairnwake.Game;

/// <summary>A thing on a battle tile: a wall, a trap, a chest.</summary>
public sealed partial class BattleObstacle : BattleObject
{
    /// <summary>The treasure chests of the three floor levels.</summary>
    public static readonly int[] TRESURE_CHEST_IDS = [330009, 330010, 330011];
}
