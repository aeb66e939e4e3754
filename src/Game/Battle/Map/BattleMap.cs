namespace Cairnwake.Game;

/// <summary>
/// The tiles on which a battle is fought, before a view that lies farther away than they do. Paths over them are in
/// BattleMap.Paths.cs.
/// </summary>
public sealed partial class BattleMap : Component
{
    public const int MAX_TILE_W_COUNT = 10, MAX_TILE_H_COUNT = 10;

    // The far layer comes along with the camera but for this much of its way.
    const float FarLagX = 204.80005f / 765, FarLagY = 115.20001f / 459;

    /// <summary>Where marks lie on the ground: behind arrows and units. What a map is painted on lies deeper.</summary>
    public const float MarkDepth = 799;

    /// <summary>A tile is a diamond of this width and height.</summary>
    public static readonly Vector2 TileSize = new(170, 102);

    /// <summary>The nine parts of the map in which random battles place things: from and to which column and row.</summary>
    public static readonly (Point2 From, Point2 To)[] TILE_AREA =
    [
        (new(0, 0), new(2, 2)), (new(3, 0), new(6, 2)), (new(7, 0), new(9, 2)),
        (new(0, 3), new(2, 6)), (new(3, 3), new(6, 6)), (new(7, 3), new(9, 6)),
        (new(0, 7), new(2, 9)), (new(3, 7), new(6, 9)), (new(7, 7), new(9, 9)),
    ];

    /// <summary>What hangs into the view from above, before the tiles. Its place is just over the usual view, and not every map has it.</summary>
    [FromLayout(Optional = true)] public SceneObject? shortViewTrans;

    /// <summary>The ground under them, with what stands around.</summary>
    [FromLayout(Optional = true)] public SceneObject? MainBG;

    /// <summary>What is seen behind them.</summary>
    [FromLayout] public SceneObject distantViewTrans;

    readonly List<BattleTile> tiles = [];
    readonly List<BattleTile> withFieldEffect = [];
    Vector3 DefaultShortViewSetPos;

    public int m_TileWCount { get; set; } = MAX_TILE_W_COUNT;
    public int m_TileHCount { get; set; } = MAX_TILE_H_COUNT;

    public Point2 BattleTileCount => new(m_TileWCount, m_TileHCount);
    public int TotalBattleTileCount => tiles.Count;

    /// <summary>The tiles whose ground is covered with something: few or none, where a battle asks all the time.</summary>
    public IReadOnlyList<BattleTile> TilesWithFieldEffect => withFieldEffect;

    protected override void Created()
    {
        if (shortViewTrans != null)
            DefaultShortViewSetPos = shortViewTrans.Pose.Position;
    }

    public void CreateBattleMap()
    {
        for (int i = 0; i < m_TileWCount * m_TileHCount; i++)
        {
            (int row, int column) = Math.DivRem(i, m_TileWCount);
            BattleTile tile = new SceneObject("BattleTile", Object).Add<BattleTile>();
            Vector2 place = TileSize * new Vector2(column + row - m_TileWCount + 1, row - column) / 2;
            tile.CreateBattleTile(this, place, TileSize, new Point2(column, row), i);
            tiles.Add(tile);
        }
    }

    public void CleanTiles()
    {
        foreach (BattleTile tile in tiles)
            tile.Release();
    }

    public void CleanUp()
    {
        foreach (BattleTile tile in tiles)
        {
            tile.Release();
            tile.Object.Destroy();
        }
        tiles.Clear();
    }

    public void OffEmphasizeTiles()
    {
        foreach (BattleTile tile in tiles)
        {
            tile.Emphasize(false, "", false, false, 0, false);
            tile.SkillEmphasize(false, "", false, false, 0, false);
        }
    }

    internal void TellFieldEffect(BattleTile tile, bool isThere)
    {
        PlayManager.Instance.Situations.Changed();
        if (!isThere)
            withFieldEffect.Remove(tile);
        else if (!withFieldEffect.Contains(tile))
            withFieldEffect.Add(tile);
    }

    // ---- tiles

    public BattleTile? GetBattleTile(int indexX, int indexY) =>
        indexX < 0 || indexY < 0 || indexX >= m_TileWCount || indexY >= m_TileHCount ? null : GetBattleTile(indexX + indexY * m_TileWCount);

    public BattleTile? GetBattleTile(int index) => index >= 0 && index < tiles.Count ? tiles[index] : null;

    /// <summary>The tile that a touch hits, unless something else lies before it.</summary>
    public BattleTile? GetBattleTile(Ray ray)
    {
        Target? hit = ray.Nearest(World);
        TileAttribute? part = hit == null ? null : hit.Get<TileAttribute>();
        return part == null ? null : part.Owner as BattleTile;
    }

    public List<BattleTile> GetBattleTileList() => [.. tiles];

    public List<BattleTile> GetBattleTileList(int areaNum) =>
        areaNum >= 0 && areaNum < TILE_AREA.Length ? Between(TILE_AREA[areaNum].From, TILE_AREA[areaNum].To) : [];

    /// <summary>The rectangle between two corners, with or without these; nothing when it leaves the map.</summary>
    public List<BattleTile> GetBattleTileList(Point2 p1, Point2 p2, bool bIncludeArgs)
    {
        Point2 from = new(Math.Min(p1.x, p2.x), Math.Min(p1.y, p2.y)), to = new(Math.Max(p1.x, p2.x), Math.Max(p1.y, p2.y));
        if (from.x < 0 || from.y < 0 || to.x >= m_TileWCount || to.y >= m_TileHCount)
            return [];
        List<BattleTile> found = Between(from, to);
        if (!bIncludeArgs)
            found.RemoveAll(tile => tile.m_Index == from || tile.m_Index == to);
        return found;
    }

    public List<BattleTile> GetEmptyTileList(bool bCheckOtherObj, bool bCheckInvestigationPoint) =>
        tiles.FindAll(tile => IsFree(tile, bCheckOtherObj, bCheckInvestigationPoint));

    public List<BattleTile> GetEmptyTileList(int areaNum) => GetBattleTileList(areaNum).FindAll(tile => tile.IsEmptyTile());

    public List<BattleTile> GetEmptyTileList(BattleTile? targetTile, bool bAscOrder) => ByDistance(GetEmptyTileList(false, false), targetTile, bAscOrder, null);

    public List<BattleTile> GetEmptyTileList(
        BattleTile targetTile, int range, bool bAscOrder, BattleTile? conditionalTile, bool bCheckOtherObj, bool bCheckInvestigationPoint) => ByDistance(
        GetBattleTileListByDist(targetTile, range).FindAll(tile => IsFree(tile, bCheckOtherObj, bCheckInvestigationPoint)), targetTile, bAscOrder, conditionalTile);

    /// <summary>The empty tiles around the start that are nearer to the target than the start.</summary>
    public List<BattleTile> GetEmptyTileList(BattleTile startTile, BattleTile targetTile, int range, bool bAscOrder)
    {
        int from = BattleTile.CalDist(startTile, targetTile);
        return ByDistance(
            tiles.FindAll(tile => tile.IsEmptyTile() && BattleTile.CalDist(tile, startTile) <= range && BattleTile.CalDist(tile, targetTile) < from),
            targetTile, bAscOrder, null);
    }

    /// <summary>The tiles at most so far away, with the middle.</summary>
    public List<BattleTile> GetTileByDist(BattleTile? stdTile, int dist) => stdTile == null || dist < 1 ? [] : Around(stdTile, dist);

    /// <summary>The tiles at most so far away, without the middle.</summary>
    public List<BattleTile> GetBattleTileListByDist(BattleTile? stdTile, int dist)
    {
        List<BattleTile> found = GetTileByDist(stdTile, dist);
        found.Remove(stdTile!);
        return found;
    }

    static bool IsFree(BattleTile tile, bool bCheckOtherObj, bool bCheckInvestigationPoint) =>
        tile.IsEmptyTile() && (!bCheckOtherObj || tile.m_OtherObject == null) && (!bCheckInvestigationPoint || tile.InvestigationPoint == 0);

    List<BattleTile> Around(BattleTile middle, int dist)
    {
        List<BattleTile> found = [];
        (int x, int y) = (middle.m_Index.x, middle.m_Index.y);
        for (int i = Math.Max(0, x - dist); i <= Math.Min(m_TileWCount - 1, x + dist); i++)
        {
            int rest = dist - Math.Abs(i - x);
            for (int j = Math.Max(0, y - rest); j <= Math.Min(m_TileHCount - 1, y + rest); j++)
                found.Add(tiles[i + j * m_TileWCount]);
        }
        return found;
    }

    List<BattleTile> Between(Point2 from, Point2 to)
    {
        List<BattleTile> found = [];
        for (int x = from.x; x <= to.x; x++)
            for (int y = from.y; y <= to.y; y++)
                if (GetBattleTile(x, y).Alive() is { } tile)
                    found.Add(tile);
        return found;
    }

    static List<BattleTile> ByDistance(List<BattleTile> found, BattleTile? from, bool bAscOrder, BattleTile? conditionalTile)
    {
        int way = bAscOrder ? 1 : -1;
        return [.. found.OrderBy(tile => way * (2 * BattleTile.CalDist(tile, from) + (tile == conditionalTile ? 1 : 0)))];
    }

    // ---- the view

    /// <summary>Gives the view depth, for a camera at this place that shows so many times its usual height.</summary>
    public void MoveView(Vector2 pos, float orthoRate, bool bDontCorrect)
    {
        if (shortViewTrans != null)
        {
            Vector2 near = new Vector2(DefaultShortViewSetPos.X, DefaultShortViewSetPos.Y + (orthoRate - 1) * 450) - orthoRate * 1.03f * pos;
            shortViewTrans.Pose.Position = new Vector3(near, -30);
        }
        distantViewTrans.Pose.WorldPosition = new Vector3(pos.X - pos.X * FarLagX, pos.Y - pos.Y * FarLagY, distantViewTrans.Pose.WorldPosition.Z);
    }

    public void ScaleDistantView(float orthoRate) =>
        distantViewTrans.Pose.Scale = new Vector3(orthoRate * 1.5f * ScreenManager.Instance.ScaleInGameWidth, orthoRate * 1.5f, 1);

    public void ScaleShortView(float scale)
    {
        if (shortViewTrans != null)
            shortViewTrans.Pose.Scale = new Vector3(scale, scale, 1);
    }
}
