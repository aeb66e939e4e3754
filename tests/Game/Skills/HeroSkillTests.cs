namespace Cairnwake.Tests;

/// <summary>What heroes can do, on small boards.</summary>
public sealed class HeroSkillTests : SkillTest
{
    [Fact]
    public void A_fireball_hurts_those_where_it_bursts()
    {
        Board("A...../..a.../..b.c./....../B....");
        Use(Learn('A', 20502), Tile(2, 2));
        Assert.Equal("130 130 0 0 0", Lost("abcAB"));
    }
}
