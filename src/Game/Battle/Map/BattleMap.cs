namespace Cairnwake.Game;

/// <summary>The tiles on which a battle is fought.</summary>
public sealed partial class BattleMap : Component
{
    public const int MAX_TILE_W_COUNT = 10, MAX_TILE_H_COUNT = 10;

    /// <summary>A tile is a diamond of this width and height.</summary>
    public static readonly Vector2 TileSize = new(170, 102);

    public List<BattleTile> GetEmptyTileList(bool bCheckOtherObj, bool bCheckInvestigationPoint) => [];
}
