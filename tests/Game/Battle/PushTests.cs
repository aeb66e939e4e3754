/*
 * Pushes, pulls and throws units over a board and checks where they end up, who falls off, and
 * that no tile or wait is left behind. A test places units with Stand, starts a movement, lets
 * time run with Seconds and then compares the text of each unit's tile. Movement takes time, so a
 * look at the board too early would find units still on their way. Tiles count from 0, and 9 is
 * the last one along x.
 */
namespace Cairnwake.Tests;

public sealed class PushTests : BoardTest
{
    const float PerTile = 0.1f;

    [Fact]
    public void Whoever_stands_in_the_way_goes_one_tile_farther()
    {
        // The direction follows from the pusher's place: from 2,5 the push goes to the right. Two
        // tiles from 3,5 is 5,5, which is taken, so whoever stands there moves on to 6,5.
        Unit pusher = Stand("2,5"), pushed = Stand("3,5"), next = Stand("5,5");
        pushed.PushedBySkill(pusher, 2, "", PerTile, false);
        // While somebody slides the turn has something to wait for; once he has arrived this must
        // be false again.
        Assert.True(TurnManager.Instance.HasWaitObject());
        Seconds(1);
        Assert.Equal(("5,5", "6,5"), (pushed.At, next.At));
        Assert.Same(pushed, Tile("5,5").m_BattleObject);
        Assert.True(Tile("3,5").IsEmptyTile());
        Assert.False(TurnManager.Instance.HasWaitObject());
    }

    /// <summary>Over the map and over its edge: only the last push counts.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_slides_may_be_pushed_anew(bool deadly)
    {
        Unit pushed = Stand("7,5");
        pushed.PushedBySkillX(1, 4, "", PerTile, deadly);
        // At 0.1 a tile, the push of four would take 0.4 seconds, so the second one comes in the
        // middle of it.
        Seconds(0.2f);
        pushed.PushedBySkillY(-1, 2, "", PerTile, false);
        Seconds(2);
        Assert.True(pushed.IsAlive());
        Assert.Same(pushed, Assert.Single(BattleMapManager.Instance.GetBattleTileList(), tile => tile.m_BattleObject != null).m_BattleObject);
        Assert.Equal((pushed.CurrentTile, false), (Tile(pushed.At), TurnManager.Instance.HasWaitObject()));
        // Only the row is certain, 5 - 2 = 3; the column depends on how far the first push had
        // come.
        Assert.EndsWith(",3", pushed.At);
    }

    /// <summary>
    /// From 8,5 a push of three has one tile left before the edge: the harmless one ends at 9,5,
    /// the deadly one goes on and fells. A deadly push of one from there ends exactly on 9,5, so
    /// its victim lives.
    /// </summary>
    [Theory]
    [InlineData("8,5", 3, false, "9,5", true)]
    [InlineData("8,5", 3, true, "nowhere", false)] // slides one tile and falls
    [InlineData("9,5", 1, true, "nowhere", false)]
    [InlineData("9,5", 1, false, "9,5", true)]
    [InlineData("8,5", 1, true, "9,5", true)]
    public void Only_a_deadly_push_goes_over_the_edge(string from, int tiles, bool deadly, string to, bool lives)
    {
        Unit pushed = Stand(from);
        pushed.PushedBySkillX(1, tiles, "", PerTile, deadly);
        Seconds(1);
        Assert.Equal((to, lives), (pushed.At, pushed.IsAlive()));
    }

    /// <summary>P is pushed towards the edge of the map, which is at the end of the line, and each one pushes the next.</summary>
    [Theory]
    [InlineData("PAB.", 2, "..PA")]
    [InlineData("PAB..", 3, "...PA")]
    [InlineData("PA.B.", 3, "...PA")]
    [InlineData("PABC.", 3, "...PA")]
    [InlineData("PAB.", 3, "...P")]
    [InlineData("P.A.", 1, ".PA.")]
    public void A_deadly_push_fells_those_for_whom_there_is_no_room(string line, int tiles, string after)
    {
        // The last character of the line lands on x = 9. "PAB." is four long, so P stands at 6, A
        // at 7 and B at 8; pushed by two, P reaches 8, A goes to 9 and B falls.
        Dictionary<char, Unit> units = line.Index().Where(place => place.Item != '.').ToDictionary(place => place.Item, place => Stand($"{10 - line.Length + place.Index},5"));
        units['P'].PushedBySkillX(1, tiles, "", PerTile, true);
        Seconds(2);
        // Draws the board as text again. Where no living unit stands, FirstOrDefault gives a pair
        // whose key is '\0', which becomes a dot.
        Assert.Equal(after, string.Concat(line.Select((_, i) => units.FirstOrDefault(unit => unit.Value.IsAlive() && unit.Value.At == $"{10 - line.Length + i},5").Key is var who and not '\0' ? who : '.')));
    }

    [Fact]
    public void A_wall_stops_it_and_so_does_who_cannot_be_moved()
    {
        Unit pushed = Stand("3,3");
        Stand("4,3").ProhibitionChangeTile = true;
        Tile("3,4").Reserved = true;
        // Null means that no push has begun: to the right stands someone who can't be moved, and
        // the tile the other way is reserved.
        Assert.Null(pushed.PushedBySkillX(1, 2, "", PerTile, false));
        Assert.Null(pushed.PushedBySkillY(1, 2, "", PerTile, false));
        Assert.Null(Board.GetBattleTile(4, 3)!.m_BattleObject!.StraightPull(Tile("7,3"), false, PerTile));
        // The pusher stands diagonally, so the push goes along both axes at once, from 3,3 to 2,2.
        pushed.PushedBySkill(Stand("4,4"), 1, "", PerTile, false);
        Seconds(1);
        Assert.Equal("2,2", pushed.At);
    }

    [Fact]
    public void A_pull_ends_before_whoever_stands_in_the_way_or_is_about_to()
    {
        Unit pulled = Stand("0,0"), other = Stand("5,0");
        pulled.StraightPull(Tile("5,0"), false, PerTile);
        // The first pull already holds 4,0 as its goal, so this one finds the next tile taken and
        // stays at 5,0.
        other.StraightPull(Tile("0,0"), false, PerTile);
        Seconds(2);
        Assert.Equal(("4,0", "5,0"), (pulled.At, other.At));
        Assert.False(Tile("4,0").HasReserveObject());
    }

    [Fact]
    public void A_block_throws_back_to_the_nearest_free_tile_of_the_way()
    {
        Unit walker = Stand("0,0");
        Stand("2,0");
        // He leaves his tile first, as someone who is on his way. Going back from the end of the
        // way, 2,0 is taken and 1,0 is the nearest free tile.
        walker.SetBattleTile(null, true);
        walker.Push.PushedByBlock(null, [Tile("0,0"), Tile("1,0"), Tile("2,0"), Tile("3,0")]);
        Seconds(2);
        Assert.Equal("1,0", walker.At);
    }
}
