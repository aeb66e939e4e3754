using Cairnwake.Game;
using Utils;
using static Cairnwake.Game.AIBase.eAI_TYPE;
using static Utils.eCHAR_BEHAVIOR;

namespace Cairnwake.Tests;

public sealed class AITests : BoardTest
{
    const int Foes = BattleObject.DEFAULT_MONSTER_GROUP;

    public AITests()
    {
        AreaManager.Instance.Parse("Area");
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
        Assert.Equal(eREST, monster.AIMachine.NextBehavior());
    }

    [Fact]
    public void With_points_to_spare_an_enemy_is_circled()
    {
        Unit monster = Stand("5,2", Foes, eRUSH_DONT_SEARCH), hero = Stand("5,5");
        Act(monster, 14);
        Assert.True(monster.MoveToTarget(hero, 14, false));
        Assert.True(monster.MovePath.Count(tile => tile == hero.CurrentTile) >= 3);
        Assert.True(monster.MovePath.Count <= 14);
    }
}
