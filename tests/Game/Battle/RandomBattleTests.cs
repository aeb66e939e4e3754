/*
 * Plays the first round of a stage after exchanging it for a surprise one, and checks how such
 * rounds end and what they reward. Enter goes into the stage in the usual way, draws a surprise
 * with a seeded chance, gives it to the game and to the stored player, and sets the round up anew.
 * The tests then let the heroes play by themselves, or strike chests and fell birds directly and
 * read the rules' Reward.
 */
using static Cairnwake.Game.BattleModeBase;

namespace Cairnwake.Tests;

/// <summary>First rounds of stages in which something else waits than usual.</summary>
public sealed class RandomBattleTests : ModeTest
{
    static RandomBattleBase Rules => Battle.RandomBattle!;

    /// <summary>Goes into a stage, and finds a surprise there.</summary>
    void Enter(int stage, int seed = 1)
    {
        Enter(eMODE.eSTAGE, stage);
        StageInfo row = WorldMapManager.Instance.GetStageInfo(stage)!;
        StageMode mode = (StageMode)Battle.CurrentBattleMode!;
        // Seeded only now, so that whatever chance the usual entry has used up doesn't matter to
        // the draw.
        World.Chance.Seed(seed);
        RoundSetup surprise = StageRules.Surprise(row, mode.CurrentStageTileInfo!.Id)!;
        // The game gets the round as JSON, written and read again, and the stored battle gets the
        // same one, so both sides agree on it. This must come before SettingRound, which builds
        // the round.
        mode.CurrentStageTileInfo.jsonData = Json.Parse(Json.Write(surprise));
        Change(player => player.battle!.rounds[0] = surprise);
        mode.SettingRound(first: true);
        mode.EnterRound();
        StepUntil(() => Turns.CurrentTurnCount == 1);
    }

    /// <summary>Whoever stands where, it comes to an end, and the stage goes on.</summary>
    [Theory]
    [InlineData(10102, 1)]
    [InlineData(10102, 2)]
    [InlineData(10104, 1)]
    [InlineData(10106, 2)]
    [InlineData(10106, 3)]
    [InlineData(10108, 4)]
    [InlineData(10108, 5)]
    [InlineData(10109, 1)]
    public void Heroes_who_play_by_themselves_come_through(int stage, int seed)
    {
        Enter(stage, seed);
        Assert.Distinct(Turns.TurnObjectList.Select(unit => unit.CurrentTile));
        Battle.AutoMode = true;
        StepUntil(() => Hub.UICamPanel!.m_Reward.Object.ActiveInScene);
    }

    [Theory]
    [InlineData(true, 4, false, 0)]
    [InlineData(false, 0, true, 1)]
    public void The_real_chest_ends_the_search_and_any_other_wakes_all(bool isMimic, int foes, bool isOver, int reward)
    {
        Enter(10102);
        BattleObstacle[] chests = [.. Turns.GetObstacleList()];
        // One chest of the five is real. No foe is there yet, and still the battle must not count
        // as over.
        Assert.Equal((5, 4, 0, false), (chests.Length, chests.Count(chest => chest.IsMimic), Foes.Length, Battle.CheckEndBattle()));
        new MoveDamageInfo(Heroes[0], chests.First(chest => chest.IsMimic == isMimic), 1).Apply();
        Assert.Equal((foes, isOver, reward), (Foes.Length, Battle.CheckEndBattle(), Rules.Reward));
    }

    /// <summary>A move ends after each of these.</summary>
    [Theory]
    [InlineData(1, 6)]
    [InlineData(0, 2, 4)]
    public void A_flock_is_worth_more_if_it_falls_at_once(int reward, params int[] falls)
    {
        Enter(10109);
        foreach (int count in falls)
        {
            // The deaths between a start and an end of a move count together: six in one move
            // bring the reward, two and then four don't, though the same number falls.
            Battle.UpdateSituation(eSITUATION.eSTART_MOVE, Heroes[0], null);
            // Only living ones are taken, so the second move fells others than the first.
            foreach (BattleObject bird in Foes.Where(foe => foe.IsAlive()).Take(count))
                bird.ChangeState(StateBase.eSTATE.eDEAD);
            Battle.UpdateSituation(eSITUATION.eEND_MOVE, Heroes[0], null);
        }
        Assert.Equal(reward, Rules.Reward);
    }
}
