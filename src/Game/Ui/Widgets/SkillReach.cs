namespace Cairnwake.Game;

/// <summary>Two grids of tiles: where a skill can be aimed from where its user stands, and what is hit then.</summary>
public sealed class SkillReach : Component
{
    // The grids' side, and their middle: who uses the skill, and what it is aimed at.
    const int Side = 11, Middle = Side / 2, TileSize = 16;

    // From one grid to the other.
    const int Apart = 184;

    // Its area grows out of the skill itself, so no table names it: a fan in front of what it is aimed at.
    const int FanSkill = 21909;

    public Picture[,] tile1 { get; private set; } = new Picture[0, 0];
    public Picture[,] tile2 { get; private set; } = new Picture[0, 0];

    protected override void Created()
    {
        tile1 = Grid(0);
        tile2 = Grid(Apart);
    }

    Picture[,] Grid(int left)
    {
        Picture[,] grid = new Picture[Side, Side];
        for (int column = 0; column < Side; column++)
            for (int row = 0; row < Side; row++)
            {
                Picture tile = grid[column, row] = UIManager.Make<Picture>("MainMenu", "ui_skill_tile");
                tile.Object.SetParent(Object, false);
                tile.Pose.Position = new Vector3(left + TileSize * column, TileSize * row, 0);
            }
        return grid;
    }

    public void Load(Skill skill, int lvl)
    {
        SkillLevelInfo? level = skill.GetSkillLevelInfo(lvl);
        foreach (Picture tile in tile1.Cast<Picture>().Concat(tile2.Cast<Picture>()))
            tile.Colour = ColorPalette.TILE_GREEN;
        foreach (string area in level?.TouchAreaNameList ?? [])
            Paint(tile1, area, ColorPalette.TILE_YELLOW);
        if (level?.SkillAreaNameList is [{ } hit, ..])
            Paint(tile2, hit, ColorPalette.TILE_RED);
        for (int ahead = 1; ahead <= 3 && skill.ID == FanSkill; ahead++)
            for (int aside = 1 - ahead; aside < ahead; aside++)
                tile2[Middle + aside, Middle + ahead].Colour = ColorPalette.TILE_RED;
        tile1[Middle, Middle].Colour = ColorPalette.TILE_BLUE;
        tile2[Middle, Middle].Colour = ColorPalette.TILE_PURPLE;
    }

    /// <summary>What lies beyond the grid is shown at its edge.</summary>
    static void Paint(Picture[,] grid, string area, Colour colour)
    {
        if (area == AreaManager.FIXED_AREA_NAME)
            foreach (Picture tile in grid)
                tile.Colour = colour;
        else
            foreach (Point2 at in AreaManager.Instance.GetAreaInfo(area, 0)?.ListDist ?? [])
                grid[Math.Clamp(at.x + Middle, 0, Side - 1), Math.Clamp(at.y + Middle, 0, Side - 1)].Colour = colour;
    }
}
