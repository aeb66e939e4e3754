/*
 * Checks Board.FindPath and Board.GetSightList on a board of tiles, some of which Wall blocks by
 * reserving them. A way is written as the names of its tiles in order, without the start but with
 * the goal. The last argument of FindPath decides whether reserved tiles are in the way.
 */
namespace Cairnwake.Tests;

public sealed class PathTests : BoardTest
{
    [Fact]
    public void A_way_leads_round_what_is_in_the_way()
    {
        Wall("1,0 1,1 1,2");
        // Up to row 3, two across and back down: 3 + 2 + 3 = 8 steps round the wall.
        Assert.Equal(10 - 2, Board.FindPath(Tile("0,0"), Tile("2,0"), null, true)!.Count);
        Assert.Equal("1,0 2,0", Names(Board.FindPath(Tile("0,0"), Tile("2,0"), null, false)));
        Assert.Null(Board.FindPath(Tile("0,0"), Tile("1,0"), null, true));
        Assert.Null(Board.FindPath(Tile("0,0"), Tile("0,0"), null, true));
    }

    /// <summary>Whoever circles an enemy can't step straight back onto him.</summary>
    [Fact]
    public void The_first_step_can_be_forbidden()
    {
        Assert.Equal("1,0", Names(Board.FindPath(Tile("0,0"), Tile("1,0"), null, true)));
        // The third argument bars 1,0 only as the first step, so it can still be reached as the
        // last.
        Assert.Equal("0,1 1,1 1,0", Names(Board.FindPath(Tile("0,0"), Tile("1,0"), Tile("1,0"), true)));
        // On two tiles in a row there is no way round, so nothing is found.
        Make(2, 1);
        Assert.Null(Board.FindPath(Tile("0,0"), Tile("1,0"), Tile("1,0"), true));
    }

    [Fact]
    public void Of_equal_ways_the_cheaper_one_is_taken()
    {
        foreach (string enemy in new[] { "0,2", "1,2" })
            Tile(enemy).CorrectionList.Add(-1);
        Assert.Equal("0,1 0,2 1,2 2,2", Names(Board.FindPath(Tile("0,0"), Tile("2,2"), null, true)));
        // Without this the cheaper tiles from before would still draw the way.
        Board.ClearCorrection();
        Tile("1,0").CorrectionList.Add(-1);
        Tile("2,0").CorrectionList.Add(-1);
        Assert.Equal("1,0 2,0 2,1 2,2", Names(Board.FindPath(Tile("0,0"), Tile("2,2"), null, true)));
    }

    [Fact]
    public void Sight_goes_round_walls_and_ends_after_its_steps()
    {
        Assert.Equal("4,5 5,4 5,6 6,5", Names(Board.GetSightList(Tile("5,5"), 1)));
        Wall("6,5 6,4 6,6");
        List<BattleTile> seen = Board.GetSightList(Tile("5,5"), 3);
        // Two steps away in a straight line, but six round the wall, so three don't reach it.
        Assert.DoesNotContain(Tile("7,5"), seen);
        Assert.DoesNotContain(Tile("6,5"), seen);
        Assert.Contains(Tile("5,8"), seen);
    }

    void Wall(string tiles)
    {
        foreach (string tile in tiles.Split(' '))
            Tile(tile).Reserved = true;
    }
}
