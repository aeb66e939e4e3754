/*
 * Checks the pooled arrows that draw a unit's way: how they are numbered, which picture each one
 * takes and how the head is turned. The constructor opens the asset bundles before it creates the
 * battle pools, and the tests take their arrows from m_ArrowMovePool. Numbers are shared through
 * the static ArrowMove.LastArrowOrder, which has to fall back when arrows return.
 */
namespace Cairnwake.Tests;

public sealed class ArrowTests : WorldTest
{
    static CGameObjectPool<ArrowMove> Arrows => ResourceManager.Instance.m_ArrowMovePool!;

    public ArrowTests()
    {
        foreach ((string name, string file) in TestContent.Bundles)
            World.Assets.OpenBundle(name, file);
        ResourceManager.Instance.CreateBattleObjectPool();
    }

    static BattleTile Tile(int x, int y)
    {
        BattleTile tile = new SceneObject($"{x},{y}").Add<BattleTile>();
        tile.m_Index = new Point2(x, y);
        return tile;
    }

    [Fact]
    public void Arrows_know_how_many_are_out()
    {
        ArrowMove[] taken = [.. Enumerable.Range(0, 31).Select(_ => Arrows.pop()!)];
        Assert.Equal(Enumerable.Range(0, 31), taken.Select(arrow => arrow.ArrowOrder));
        Arrows.RestorePool();
        Assert.Equal((31, 0), (Arrows.Count, ArrowMove.LastArrowOrder));
        // Handing back a single arrow must undo the counting as well, not just RestorePool.
        Arrows.push(Arrows.pop());
        Assert.Equal(0, ArrowMove.LastArrowOrder);
        Assert.False(taken[0].Get<Mesh>()!.On);
    }

    [Fact]
    public void A_way_is_drawn_from_its_head_back()
    {
        BattleTile[] way = [Tile(1, 1), Tile(1, 2), Tile(1, 3), Tile(2, 3)];
        ArrowMove[] arrows = [Arrows.pop()!, Arrows.pop()!, Arrows.pop()!];
        // The tiles go in as next, own and previous. The way runs straight through 1,2 and bends
        // at 1,3; the last arrow has no next tile and so becomes the head.
        arrows[0].SettingArrow(way[2], way[1], way[0], true);
        arrows[1].SettingArrow(way[3], way[2], way[1], true);
        arrows[2].SettingArrow(way[3], way[2], true);
        Assert.Equal(["arrow_strike_blue02", "arrow_curve_blue01", "arrow_head_blue01"], arrows.Select(arrow => arrow.GetSpriteName()));
        ArrowMove.RefreshAll(false);
        Assert.Equal("arrow_curve01", arrows[1].GetSpriteName());
        Assert.All(arrows, arrow => Assert.NotNull(arrow.GetSpriteData()));
    }

    /// <summary>The head's picture points upwards; its tip has to lie where the way goes.</summary>
    [Theory]
    [InlineData(1, 2, 1, 3)] // up: between top and right
    [InlineData(2, 1, 3, 2)]
    [InlineData(1, 0, 2, 0)]
    [InlineData(0, 1, 0, 1)]
    public void The_head_points_where_the_way_goes(int x, int y, int tip, int other)
    {
        ArrowMove arrow = Arrows.pop()!;
        arrow.SettingArrow(Tile(x, y), Tile(1, 1), true);
        Vector2[] texels = arrow.Get<Mesh>()!.Shape!.Texels;
        // The tip is at the top of the picture, so the two corners with the largest Y must be
        // those on the side the way leads to: 1 and 3 for a step from 1,1 to 1,2.
        float top = texels.Max(texel => texel.Y);
        Assert.Equal(new[] { tip, other }.Order(), Enumerable.Range(0, 4).Where(corner => texels[corner].Y == top));
    }
}
