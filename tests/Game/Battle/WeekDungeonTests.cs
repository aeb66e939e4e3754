/*
 * Enters the weekly dungeons by row number, brings the field close to its end by hand and asks how
 * the battle stands. Turn counters, health and kills are written directly, which spares the tests
 * from playing many turns. End is the common question: it lets the battle check itself and, if it
 * is over, waits for the panel that shows the outcome. Rule and Things look at the running battle,
 * so they can be used only after Enter.
 */
using static Cairnwake.Game.BattleModeBase;
using static Utils.eBATTLE_OBJECT_TYPE;

namespace Cairnwake.Tests;

/// <summary>What each dungeon of the week asks for, and when it is over.</summary>
public sealed class WeekDungeonTests : ModeTest
{
    static WeekDungeonBase Rule => ((WeekDungeonMode)Battle.CurrentBattleMode!).GetWeekDungeonBase()!;

    /// <summary>
    /// Each call gives a new array of what stands there now. A test that keeps one goes on seeing
    /// the same objects after they have left the field.
    /// </summary>
    static BattleObstacle[] Things(eBATTLE_OBJECT_TYPE kind) => [.. Turns.GetObstacleList().Where(thing => thing.ObjectType == kind)];

    /// <summary>How it ends, if it does now.</summary>
    string End()
    {
        // While the battle goes on no panel will come, and waiting for one would never finish,
        // hence the early return.
        if (!Battle.CheckEndBattle())
            return "goes on";
        StepUntil(() => Hub.UICamPanel!.GameOver.Object.ActiveInScene || Hub.UICamPanel.m_Reward.Object.ActiveInScene);
        // The stars are read from the server's answer and not from the screen, so a win reads like
        // "won 3".
        return Hub.UICamPanel!.m_Reward.Object.ActiveInScene ? $"won {Answer["clearStarCnt"]}" : "lost";
    }

    [Fact]
    public void Heroes_leave_through_a_portal_and_monsters_don_t()
    {
        Enter(eMODE.eWEEK_DUNGEON, 101);
        (BattleObject first, BattleObject second, BattleObject foe) = (Heroes[0], Heroes[1], Foes[0]);
        BattleObstacle[] portals = Things(eBATTLE_WEEKDUNGEON_PORTAL);
        foreach ((BattleObject walker, BattleObstacle portal) in new[] { (foe, portals[0]), (first, portals[1]) })
        {
            walker.SetBattleTile(portal.CurrentTile, true);
            // SetBattleTile puts the walker there without a walk, so the end of the move has to be
            // announced by hand for the portal to respond.
            Battle.UpdateSituation(eSITUATION.eEND_MOVE, walker, null);
        }
        Seconds(2);
        // The foe on a portal stays, while the hero on one no longer counts as alive, and that
        // alone doesn't end the day.
        Assert.Equal((true, false, "goes on"), (foe.IsAlive(), first.IsAlive(), End()));
        second.ChangeState(StateBase.eSTATE.eDEAD);
        Assert.Equal("lost", End());
    }

    /// <summary>
    /// Waves overlap later on: turn 4 starts again at 1, turn 8 at 2 and turn 12 at 3. The number
    /// can also pass last, as turn 7 gives 4 and turn 11 gives 5, so a caller has to expect numbers
    /// above it.
    /// </summary>
    [Fact]
    public void Waves_begin_anew_each_time_a_little_later() =>
        Assert.Equal([1, 2, 3, 1, 2, 3, 4, 2, 3, 4, 5, 3], Enumerable.Range(1, 12).Select(turn => StatueDungeon.WaveOf(turn, last: 3)));

    /// <summary>
    /// Turn 9 is the last, so with the same health turn 8 still goes on. A statue at 9 instead of
    /// 10 costs a star, and one at 0 loses the day although no other was touched.
    /// </summary>
    [Theory]
    [InlineData(8, 10, "goes on")]
    [InlineData(9, 10, "won 3")]
    [InlineData(9, 9, "won 2")]
    [InlineData(9, 0, "lost")]
    public void Statues_have_to_stand_until_the_last_turn_is_over(int turn, int health, string end)
    {
        Enter(eMODE.eWEEK_DUNGEON, 201);
        Things(eBATTLE_WEEKDUNGEON_STATUE)[1].Status.CurrentHP = health;
        Turns.AllTurnCount = turn;
        Assert.Equal(end, End());
    }

    [Fact]
    public void All_statues_of_the_monsters_have_to_break()
    {
        Enter(eMODE.eWEEK_DUNGEON, 401);
        BattleObstacle[] statues = Things(eBATTLE_WEEKDUNGEON_STATUE);
        foreach ((int i, BattleObstacle statue) in statues.SkipLast(1).Index())
        {
            statue.Status.CurrentHP = 0;
            // End stands first in the tuple and so runs first: the statue's info and the quest
            // text are read after the check has seen the broken statue. Of three statues, the
            // first to break leaves "2 left".
            Assert.Equal(("goes on", false), (End(), statue.EnableSimpleInfo));
            Assert.Contains($"{statues.Length - 1 - i} left", Hub.UICamPanel!.BattleQuestView.NormalSetDesc.Text);
        }
        statues[^1].Status.CurrentHP = 0;
        Assert.StartsWith("won", End());
    }

    /// <summary>There are eight. Half of them are enough, but it is over when none is left.</summary>
    [Theory]
    [InlineData(4, 3, "goes on")]
    [InlineData(4, 4, "won")]
    [InlineData(3, 5, "lost")]
    public void Lights_are_gathered_or_lost(int gained, int trodden, string end)
    {
        Enter(eMODE.eWEEK_DUNGEON, 301);
        BattleObstacle[] lights = Things(eBATTLE_OBJECT_COLLECT_ITEM);
        // Heroes strike the first lights and a foe the ones after them, each with a damage of 1.
        // With 4 and 3 one of the eight is left, so the day goes on even though half are gathered;
        // 4 and 4 win, 3 and 5 lose.
        foreach ((int number, BattleObstacle light) in lights.Take(gained + trodden).Index())
            new MoveDamageInfo(number < gained ? Heroes[0] : Foes[0], light, 1).Apply();
        Seconds(2);
        Assert.StartsWith(end, End());
    }

    /// <summary>Heroes who play by themselves keep their skills then, and go on from one light to the next.</summary>
    [Fact]
    public void With_no_foe_left_lights_are_all_that_counts()
    {
        Enter(eMODE.eWEEK_DUNGEON, 301);
        Array.ForEach(Foes, foe => foe.ChangeState(StateBase.eSTATE.eDEAD));
        Seconds(2);
        int before = Things(eBATTLE_OBJECT_COLLECT_ITEM).Length, skills = 0;
        Battle.AutoMode = true;
        // The condition does two jobs: it runs at each step, so it also adds up heroes seen in the
        // skill state, and it returns whether the battle is over.
        StepUntil(() => { skills += Heroes.Count(hero => hero.CurrentStateType == StateBase.eSTATE.eSKILL); return Battle.EndBattle; });
        Assert.Equal(0, skills);
    }

    /// <summary>
    /// Turn 11 is the last, and a full count on turn 10 doesn't end it early. Seven goblins are too
    /// few and eight are enough for one star. The count stops at 12, so thirteen kills read as 12
    /// and give two stars.
    /// </summary>
    [Theory]
    [InlineData(10, 12, "goes on")]
    [InlineData(11, 7, "lost")]
    [InlineData(11, 8, "won 1")]
    [InlineData(11, 13, "won 2")]
    public void Goblins_are_hunted_until_the_last_turn_is_over(int turn, int caught, string end)
    {
        Enter(eMODE.eWEEK_DUNGEON, 601);
        for (int i = 0; i < caught; i++)
            ((SaturdayDungeon)Rule).AddDeadCount();
        Turns.AllTurnCount = turn;
        Assert.Equal((Math.Min(caught, 12), end), (Rule.DeadCount, End()));
    }

    /// <summary>A field that lacks what the day is about leads to the result all the same.</summary>
    [Theory]
    [InlineData(201, eBATTLE_WEEKDUNGEON_STATUE)]
    [InlineData(301, eBATTLE_OBJECT_COLLECT_ITEM)]
    [InlineData(401, eBATTLE_WEEKDUNGEON_STATUE)]
    public void Without_its_things_a_day_ends(int row, eBATTLE_OBJECT_TYPE kind)
    {
        Enter(eMODE.eWEEK_DUNGEON, row);
        Array.ForEach(Things(kind), thing => thing.ReturnObject());
        // SettingObject has to run again after the things are gone, so that the rule takes stock
        // of the empty field.
        Rule.SettingObject();
        Turns.AllTurnCount = 9;
        Assert.StartsWith("won", End());
    }

    /// <summary>Wherever it blows, it stuns the first hero whom it meets, and is gone.</summary>
    [Fact]
    public void Gusts_blow_from_the_second_turn_on()
    {
        Enter(eMODE.eWEEK_DUNGEON, 501);
        BattleObstacle[] gusts = Things(eBATTLE_WEEKDUNGEON_GUST);
        string before = Places();
        // Turns are started by hand. On the first, three seconds must leave each gust where it
        // was; on the second it is enough if one has moved.
        Turns.Run(Rule.StartTurn_C(1));
        Seconds(3);
        Assert.Equal(before, Places());
        Turns.Run(Rule.StartTurn_C(2));
        Seconds(5);
        Assert.NotEqual(before, Places());

        string Places() => string.Join(' ', gusts.Select(gust => gust.Position));
    }
}
