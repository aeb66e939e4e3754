namespace Cairnwake.Game;

/// <summary>A tile of the battle map.</summary>
public partial class BattleTile : Component
{
    /// <summary>The marks under the tiles that a skill may reach.</summary>
    public static class BattleTileEmphasize
    {
        public const string EMPHASIZE_BLUE_SKILL = "tile_blue_skill", EMPHASIZE_GREEN_SKILL = "tile_green_skill", EMPHASIZE_RED_SKILL = "tile_red_skill";
    }

    /// <summary>The corners of a diamond one unit wide: left, top, bottom and right. What lies flat on the ground has them too.</summary>
    public static readonly Vector3[] TILE_VERTICES = [new(-0.5f, 0, 0), new(0, 0.5f, 0), new(0, -0.5f, 0), new(0.5f, 0, 0)];

    /// <summary>Its column and row.</summary>
    public Point2 m_Index { get; set; } = new(0, 0);

    public BattleObject? m_BattleObject { get; set; }

    public Vector2 GetMidPos() => new(Pose.WorldPosition.X, Pose.WorldPosition.Y);

    public virtual bool IsEmptyTile() => m_BattleObject == null;
}
