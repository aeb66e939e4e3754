/*
 * Checks the battle board's geometry and searches: where tiles lie, which one a ray hits, which
 * tiles a query returns, and how highlight marks grow and pulse. Tiles go by names of the form
 * x,y, and whole lists are compared as one text, so order counts as much as content.
 */
namespace Cairnwake.Tests;

public sealed class MapTests : BoardTest
{
    [Theory]
    [InlineData("0,0", -765, 0)]
    [InlineData("9,0", 0, -459)]
    [InlineData("0,9", 0, 459)]
    [InlineData("9,9", 765, 0)]
    public void A_tile_lies_in_its_place_and_a_touch_finds_it(string name, float x, float y)
    {
        // The corners fit a step of (85, -51) for each x and (85, 51) for each y: 9,0 lies at -765
        // + 9 * 85 = 0 and -9 * 51 = -459.
        Assert.Equal(new Vector2(x, y), Tile(name).GetMidPos());
        Assert.Equal(name, Name(Touch(x + 40, y - 20)!));
        // A fifth further out than a corner's centre is off the board: 765 * 1.2 = 918.
        Assert.Null(Touch(x * 1.2f, y * 1.2f));

        BattleTile? Touch(float atX, float atY) => Board.GetBattleTile(new Ray(new Vector3(atX, atY, -1000), Vector3.UnitZ));
    }

    [Fact]
    public void The_lower_on_the_screen_the_nearer()
    {
        // Smaller Z is nearer, since the touch ray starts at Z -1000 and runs towards +Z. The
        // three tiles have Y -153, -102 and -51.
        Assert.True(Tile("5,2").TransToObjectPos().Z < Tile("4,2").TransToObjectPos().Z);
        Assert.True(Tile("4,2").TransToObjectPos().Z < Tile("4,3").TransToObjectPos().Z);
    }

    [Fact]
    public void A_smaller_map_has_no_tiles_outside_it()
    {
        Make(3, 2);
        Assert.Null(Board.GetBattleTile(3, 0));
        Assert.Null(Board.GetBattleTile(-1, 0));
        // Counted along x first: 0 + 1 * 3 = 3. The list below runs along y first.
        Assert.Equal(3, Board.GetBattleTile(0, 1)!.m_TotalIndex);
        Assert.Equal("0,0 0,1 1,0 1,1 2,0 2,1", Names(Board.GetBattleTileList(0)));
        Assert.Equal("", Names(Board.GetBattleTileList(8)));
        Assert.Equal("", Names(Board.GetBattleTileList(9)));
        Assert.Equal("0,1 1,0", Names(BattleMapManager.Instance.Get4SideTileList(Tile("0,0")).OrderBy(tile => tile.m_Index.x)));
    }

    [Fact]
    public void Tiles_are_found_by_distance_and_by_corners()
    {
        // This search counts the centre as distance 0; the next one leaves it out.
        Assert.Equal("0,0 0,1 1,0", Names(Board.GetTileByDist(Tile("0,0"), 1)));
        Assert.Equal("4,5 5,4 5,6 6,5", Names(Board.GetBattleTileListByDist(Tile("5,5"), 1)));
        Assert.Equal(100, Board.GetTileByDist(Tile("5,5"), 1 << 30).Count);
        Assert.Equal("1,1 1,2 2,1 2,2", Names(Board.GetBattleTileList(new Point2(2, 1), new Point2(1, 2), true)));
        Assert.Equal("1,2 2,1", Names(Board.GetBattleTileList(new Point2(2, 1), new Point2(1, 2), false)));
        // A corner off the board gives nothing, not the part that would fit.
        Assert.Equal("", Names(Board.GetBattleTileList(new Point2(2, 1), new Point2(1, 10), true)));
    }

    [Fact]
    public void Empty_tiles_come_by_their_distance_and_the_one_that_counts_less_after_its_equals()
    {
        Tile("5,4").Reserved = true;
        // All three are one step away, so only the flag moves 4,5 to the end. The reserved 5,4 is
        // missing.
        Assert.Equal("5,6 6,5 4,5", Names(Board.GetEmptyTileList(Tile("5,5"), 1, true, Tile("4,5"), false, false)));
        Assert.Equal("4,5 5,6 6,5", Names(Board.GetEmptyTileList(Tile("5,5"), 1, false, Tile("4,5"), false, false)));
        // 4,6 is two steps from 5,5 but three from 3,4, so it must not come.
        Assert.Equal("4,4 4,5", Names(Board.GetEmptyTileList(Tile("5,5"), Tile("3,4"), 2, true).Where(tile => tile.m_Index.x == 4)));
    }

    [Fact]
    public void Marks_open_like_a_ripple_and_pulse()
    {
        foreach ((string name, string file) in TestContent.Bundles)
            World.Assets.OpenBundle(name, file);
        BattleTile middle = Tile("5,5"), far = Tile("5,9");
        BattleMapManager.Instance.OnEmphasizeTilesAnimation(middle, [middle, far], BattleTile.BattleTileEmphasize.EMPHASIZE_BLUE, false);
        Frames(4, 0.01f);
        // The far tile is four steps out, so after 0.04 seconds its mark has not begun to grow.
        Assert.True(Size(middle) > 0 && Size(far) == 0);
        Frames(20, 0.01f);
        Assert.Equal((170, 170), (Size(middle), Size(far)));
        Assert.False(middle.Emphasize(true, "", false, false, 0, false));
        BattleMapManager.Instance.StartEmphasizeTileColorAni([middle]);
        Frames(5, 0.1f);
        Assert.Equal(0.6f, Mark(middle).GetColor().A, 0.11f);
        BattleMapManager.Instance.OffEmphasizeTiles();
        Assert.False(middle.IsEmphasize() || far.IsEmphasize());

        static SimpleMesh Mark(BattleTile tile) => tile.Object.AllBelow<BattleTile.BattleTileEmphasize>(alsoHidden: true)[0];
        static float Size(BattleTile tile) => Mark(tile).Pose.Scale.X;
    }
}
