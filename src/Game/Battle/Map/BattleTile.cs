namespace Cairnwake.Game;

/// <summary>A tile of the battle map.</summary>
public partial class BattleTile : Component
{
    /// <summary>The marks under the tiles that a skill may reach.</summary>
    public static class BattleTileEmphasize
    {
        public const string EMPHASIZE_BLUE_SKILL = "tile_blue_skill", EMPHASIZE_GREEN_SKILL = "tile_green_skill", EMPHASIZE_RED_SKILL = "tile_red_skill";
    }

    public BattleObject? m_BattleObject { get; set; }

    public virtual bool IsEmptyTile() => m_BattleObject == null;
}
