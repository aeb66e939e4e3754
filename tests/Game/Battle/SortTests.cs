using static Utils.eSTATUS;

namespace Cairnwake.Tests;

/// <summary>Who goes first. Names are given in the order in which the objects were made.</summary>
public sealed class SortTests : FightTest
{
    static string Order(List<Fighter> made, IComparer<BattleObject> order)
    {
        List<BattleObject> sorted = [.. made];
        sorted.StableSort(order);
        return string.Concat(sorted.Select(unit => "abcdef"[made.IndexOf((Fighter)unit)]));
    }

    [Fact]
    public void The_fastest_first_and_of_equals_the_eldest()
    {
        List<Fighter> units = [.. ((int[])[5, 9, 9, 7]).Select(speed => Unit(Heroes, (eSPEED, speed)))];
        units[3].Status.SettingForcedValue(eSPEED, 20);
        Assert.Equal("dbca", Order(units, new Sort.SpeedByTurn(0, false)));
        Assert.Equal("acbd", Order(units, new Sort.SpeedByTurn(0, true)));
    }

    [Fact]
    public void The_weakest_by_share_and_then_by_number()
    {
        List<Fighter> units = [.. (((int, int)[])[(100, 40), (1000, 300), (100, 30)]).Select(health =>
        {
            Fighter unit = Unit(Heroes, (eHP, health.Item1));
            unit.Status.CurrentHP = health.Item2;
            return unit;
        })];
        Assert.Equal("cba", Order(units, new Sort.CurrentHP(true)));
        Assert.Equal("bac", Order(units, new Sort.Status(eHP, false)));
    }

    [Fact]
    public void Whom_to_strike()
    {
        Fighter hero = Unit(Heroes, (eDAMAGE, 100));
        List<Fighter> foes = [Unit(Foes, (eARMOR, 50)), Unit(Foes), Unit(Foes, (eARMOR, 50)), Unit(Foes)];
        foes[2].Status.CurrentHP = 5;
        foes[3].ExcludeAITarget = true;
        Assert.Equal("cbad", Order(foes, new Sort.AttackTarget(hero, BattleAttribute.eTYPE.eFIRE, false)));
        foreach (Fighter foe in foes)
            foe.Status.CurrentHP = 1;
        Assert.Equal("abcd", Order(foes, new Sort.AttackTarget(hero, BattleAttribute.eTYPE.eFIRE, false)));
    }

    /// <summary>Four tiles in a row; the sort asks from the second one, and the last counts less than its equal.</summary>
    [Theory]
    [InlineData(true, false, "bacd")]
    [InlineData(false, false, "dacb")]
    [InlineData(true, true, "acdb")]
    [InlineData(false, true, "dacb")]
    public void By_distance(bool ascending, bool ownLast, string order)
    {
        List<BattleTile> tiles = [.. Enumerable.Range(0, 4).Select(x =>
        {
            BattleTile tile = new SceneObject("tile").Add<BattleTile>();
            tile.m_Index = new Point2(x, 0);
            return tile;
        })];
        List<BattleTile> sorted = [.. tiles];
        sorted.StableSort(new Sort.BattleTileDist(tiles[1], ascending, null, ownLast));
        Assert.Equal(order, string.Concat(sorted.Select(tile => "abcd"[tiles.IndexOf(tile)])));
        // The conditional tile only decides between equals.
        sorted = [tiles[0], tiles[2]];
        sorted.StableSort(new Sort.BattleTileDist(tiles[1], ascending, tiles[0], ownLast));
        Assert.Equal(ascending ? tiles[2] : tiles[0], sorted[0]);
    }

    [Fact]
    public void Short_ways_first_and_those_with_more_to_strike()
    {
        BattleTile free = new SceneObject("tile").Add<BattleTile>(), taken = new SceneObject("tile").Add<BattleTile>();
        taken.m_BattleObject = Unit(Foes);
        List<List<BattleTile>> ways = [[], [free, free, free], [free, taken, free], [free, free]];
        List<List<BattleTile>> sorted = [.. ways];
        sorted.StableSort(new Sort.WindingPath(Unit()));
        Assert.Equal([ways[3], ways[2], ways[1], ways[0]], sorted);
    }
}
