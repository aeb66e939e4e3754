/*
 * Checks what a computer-led unit decides on a board: whether it wakes, whom it goes for and which
 * tiles it will walk. Tests place units by tile names, give them points with Act and ask
 * NextBehavior or MoveToTarget, which leave their plan in MovePath. Nothing is walked here; a
 * strike shows as the path crossing the tile of another unit, so the tests read the path and not
 * any damage.
 */
using static Cairnwake.Game.AIBase.eAI_TYPE;
using static Utils.eCHAR_BEHAVIOR;

namespace Cairnwake.Tests;

public sealed class AITests : BoardTest
{
    const int Foes = BattleObject.DEFAULT_MONSTER_GROUP;

    public AITests()
    {
        // The managers are reached through Instance, so their tables and the pool are filled here
        // before a test places its first unit.
        AreaManager.Instance.Parse("Area");
        StatusEffectManager.Instance.Parse("StatusEffect");
        ResourceManager.Instance.CreateBattleObjectPool();
    }

    [Theory]
    [InlineData("5,7", "", false)]
    [InlineData("5,7", "5,6 4,6 6,6", true)] // two tiles away, but five steps or more
    [InlineData("5,6", "", false)]
    [InlineData("5,9", "", true)]
    public void A_monster_sleeps_until_somebody_is_near_enough(string hero, string walls, bool sleeps)
    {
        Unit monster = Stand("5,5", Foes), neighbour = Stand("4,5", Foes);
        foreach (string wall in walls.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            Tile(wall).Reserved = true;
        Stand(hero);
        Assert.True(monster.AIMachine.IsSearching);
        // Only the monster is told to look, yet its neighbour must end in the same state: the two
        // wake or sleep together.
        monster.AIMachine.AI.UpdateALLSight();
        Assert.Equal((sleeps, sleeps), (monster.AIMachine.IsSearching, neighbour.AIMachine.IsSearching));
    }

    [Fact]
    public void It_runs_through_an_enemy_while_it_has_the_points_and_rests_in_the_end()
    {
        Unit monster = Stand("5,5", Foes, eRUSH_DONT_SEARCH), hero = Stand("5,7");
        Act(monster, 4);
        Assert.Equal(eMOVE, monster.AIMachine.NextBehavior());
        Assert.Contains(hero.CurrentTile!, monster.MovePath);
        monster.ClearMovePath();
        Act(monster, 1);
        Assert.Equal(eMOVE, monster.AIMachine.NextBehavior());
        Assert.Equal("5,6", Names(monster.MovePath));
        // Asked again without new points. The one it had went into the step to 5,6, so rest is all
        // that is left.
        Assert.Equal(eREST, monster.AIMachine.NextBehavior());
    }

    /// <summary>A monster on 5,5, which has so many points, one hero or two, and a friend.</summary>
    [Theory]
    [InlineData(eRUSH, "", 6, "5,7", "9,9", "strikes 5,7")]
    [InlineData(eRUSH, "", 3, "5,9", "9,9", "goes towards 5,9")]
    [InlineData(eRANGE, "", 6, "5,7", "9,9", "strikes 5,7")] // it has no skill to go for
    [InlineData(eDONT_MOVE, "", 6, "5,6", "9,9", "rests")]
    [InlineData(eTARGET_ONE, "", 6, "5,9 5,6", "9,9", "strikes 5,6")]
    [InlineData(eTARGET_ONE, "", 1, "5,8", "9,9", "goes towards 5,8")]
    [InlineData(eRANGE_SIGHT_1, "", 6, "5,7", "9,9", "flees 5,7")]
    [InlineData(eRANGE_SIGHT_1, "", 6, "5,9", "9,9", "rests")]
    [InlineData(eRANGE_SIGHT_2, "", 6, "5,7", "9,9", "strikes 5,7")]
    [InlineData(eRANGE_SIGHT_2, "", 6, "5,9", "9,9", "rests")]
    [InlineData(eNPC, "", 6, "5,7", "5,2", "goes towards 5,2")]
    [InlineData(eRUSH, "FEAR", 6, "5,7", "9,9", "flees 5,7")]
    [InlineData(eRUSH, "ATTRACT", 6, "5,7", "5,3", "strikes 5,3")]
    [InlineData(eRUSH, "PROVOKE", 6, "5,7 5,3", "9,9", "strikes 5,3")]
    [InlineData(eRUSH, "CONFUSE", 12, "9,9", "5,3", "strikes 5,3")]
    public void It_decides_by_its_type_and_by_what_holds_it(AIBase.eAI_TYPE type, string effect, int points, string heroes, string friend, string decision)
    {
        Unit monster = Stand("5,5", Foes, type);
        Stand(friend, Foes);
        // The last hero named is the one the effect comes from. For PROVOKE both heroes stand two
        // tiles away, and the monster must strike 5,3, who provoked it.
        Unit last = heroes.Split(' ').Select(tile => Stand(tile)).ToList()[^1];
        monster.AIMachine.StopSearching();
        if (effect.Length > 0)
            monster.AddStatusEffect(last, Enum.Parse<eSTATUS_EFFECT>("e" + effect), 100, false);
        Act(monster, points);
        World.Chance.Seed(3); // whom the confused one runs into is up to chance
        eCHAR_BEHAVIOR next = monster.AIMachine.NextBehavior();

        string[] said = decision.Split(' ');
        // The first tile on the path that holds somebody else. Where no strike is expected there
        // must be none, so fleeing or approaching may not cross anyone.
        BattleTile? met = monster.MovePath.Find(tile => tile.m_BattleObject != null && tile.m_BattleObject != monster);
        Assert.Equal(said[0] == "rests" ? eREST : eMOVE, next);
        Assert.Equal(said[0] == "strikes" ? said[1] : "", met == null ? "" : Name(met));
        // Compares the end of the path with the present tile: nearer to the named tile is going,
        // and as far or farther counts as fleeing.
        if (said[0] is "flees" or "goes")
            Assert.Equal(said[0] == "goes", BattleTile.CalDist(monster.MovePath[^1], Tile(said[^1])) < BattleTile.CalDist(monster.CurrentTile, Tile(said[^1])));
    }

    [Fact]
    public void With_points_to_spare_an_enemy_is_circled()
    {
        Unit monster = Stand("5,2", Foes, eRUSH_DONT_SEARCH), hero = Stand("5,5");
        Act(monster, 14);
        Assert.True(monster.MoveToTarget(hero, 14, false));
        // Three tiles to the enemy and one beyond make 4 points for the first strike, and each
        // further round costs 4: strikes at 4, 8 and 12 fit into 14.
        Assert.True(monster.MovePath.Count(tile => tile == hero.CurrentTile) >= 3);
        Assert.True(monster.MovePath.Count <= 14);
    }

    /// <summary>At the edge of the map too, where the way on may begin where the last round ends.</summary>
    [Theory]
    [InlineData("0,0", "5,0", 10)]
    [InlineData("0,0", "5,0", 14)]
    [InlineData("9,5", "9,7", 12)]
    [InlineData("0,9", "0,6", 13)]
    public void Each_round_that_is_paid_for_strikes(string from, string at, int points)
    {
        Unit monster = Stand(from, Foes, eRUSH_DONT_SEARCH), hero = Stand(at);
        Act(monster, points);
        Assert.True(monster.MoveToTarget(hero, points, false));
        int strikes = monster.MovePath.Count(tile => tile == hero.CurrentTile), direct = BattleTile.CalDist(Tile(from), Tile(at)) + 1;
        // From 9,5 to 9,7 direct is 2 + 1 = 3, so 12 points pay for at most 1 + 9 / 4 = 3 strikes,
        // rounded down. Fewer are allowed.
        Assert.InRange(strikes, 1, 1 + (points - direct) / 4);
        // Ties the length to the strikes: three of them from 9,5 take 3 + 8 = 11 tiles. A round
        // that misses the enemy would make the path longer than this.
        Assert.Equal(direct + 4 * (strikes - 1), monster.MovePath.Count);
    }
}
