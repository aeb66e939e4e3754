/*
 * Checks how a shape name turns into tile offsets. The constructor loads the "Area" table into the
 * shared AreaManager, and the tests then ask GetAreaInfo for a name and a widening number.
 */
namespace Cairnwake.Tests;

public sealed class AreaTests : WorldTest
{
    public AreaTests() => AreaManager.Instance.Parse("Area");

    /// <summary>
    /// The offsets are compared as joined text, so their order counts too. Empty text is a known
    /// shape without tiles, as with cross0; null is a name that is turned down, as with dist10.
    /// </summary>
    [Theory]
    [InlineData("dist1", 0, "-1,0 0,-1 0,1 1,0")]
    [InlineData("s_dist1", 0, "-1,0 0,-1 0,1 1,0 0,0")]
    [InlineData("x+2", 0, "1,0 2,0")]
    [InlineData("y-1", 1, "0,-2 0,-1")]
    [InlineData("holedist1", 0, "-1,0 0,1 0,-1 1,0")]
    [InlineData("holesquare1", 0, "-1,1 -1,-1 1,1 1,-1 0,1 0,-1 1,0 -1,0")]
    [InlineData("1xdist-1", 0, "0,1 0,0 0,-1 -1,1 -1,0 -1,-1")]
    [InlineData("xcross1", 0, "-1,0 -1,-1 1,0 1,-1 0,-1 -1,1 0,1 1,1")]
    [InlineData("s_cross0", 3, "0,0")]
    [InlineData("cross0", 3, "")]
    [InlineData("dist10", 0, null)]
    [InlineData("square", 0, null)]
    [InlineData("circle2", 0, null)]
    [InlineData("s_all", 0, null)]
    [InlineData("all5", 0, null)]
    [InlineData("", 0, null)]
    public void A_name_is_a_shape(string name, int wider, string? tiles) =>
        Assert.Equal(tiles, AreaManager.Instance.GetAreaInfo(name, wider) is { } area ? string.Join(' ', area.ListDist.Select(way => $"{way.x},{way.y}")) : null);

    /// <summary>
    /// dist n has 2n(n+1) tiles, so dist3 widened by 2 has 2*5*6 = 60. Widened by 10 it stops at n
    /// = 9 with 180, and by -5 at n = 1 with 4.
    /// </summary>
    [Theory]
    [InlineData("dist3", 2, 60)]
    [InlineData("dist3", 10, 180)]
    [InlineData("dist3", -5, 4)]
    [InlineData("square2", 0, 24)]
    [InlineData("2square2", 0, 9)]
    [InlineData("xstraight1", 0, 63)]
    [InlineData("ystraight2", 0, 105)]
    [InlineData("2cross1", 0, 12)]
    [InlineData("all", 3, 100)]
    public void It_has_so_many_tiles(string name, int wider, int count) => Assert.Equal(count, AreaManager.Instance.GetAreaInfo(name, wider)!.ListDist.Count);

    [Fact]
    public void Whoever_gets_a_shape_may_change_it()
    {
        AreaManager.Instance.GetAreaInfo("dist1", 0)!.ListDist.Clear();
        Assert.Equal(4, AreaManager.Instance.GetAreaInfo("dist1", 0)!.ListDist.Count);
    }
}
