/*
 * Plays whole stage battles from the entry request back to the town and checks what has to hold on
 * the way. Enter fills the team, sends the request and waits for monsters. The tests then step
 * frames until the battle reaches the point they need, and GoHome leaves by the result panel.
 * Battle and Turns ask the singletons at each use, so they follow whatever battle is running. A
 * test that wants a second battle has to be back in the town first.
 */
using WebMassage;

namespace Cairnwake.Tests;

/// <summary>The journey's battles as players have them: entered from the town, with all screens, against the servers.</summary>
public sealed class StageModeTests : RequestTest
{
    static PlayManager Battle => PlayManager.Instance;
    static TurnManager Turns => TurnManager.Instance;

    public StageModeTests()
    {
        Change(player => player.clearStageInfo = [new() { ["FLOOR_ID"] = 101, ["STAGE_1"] = 1, ["STAGE_2"] = 1, ["STAGE_3"] = 1 }]);
        // With auto mode saved as on, heroes act without input, which is why Fight can simply step
        // until the battle ends.
        OptionManager.Instance.Save("AutoMode", true, true);
    }

    /// <summary>Goes in with the newcomer's heroes, who stand on the map then.</summary>
    void Enter(int id)
    {
        // The team is emptied first because some tests enter more than once, and AddMember would
        // put the heroes on top of those from the last time.
        TeamInfo team = UserInfo.Instance.GetTeamInfo(1)!;
        team.ClearMemberInfo();
        // Index counts from 0 but positions count from 1, so the first hero gets Pos 1.
        foreach ((int number, AdvInfo hero) in UserInfo.Instance.m_listAdvInfo.Index())
            team.AddMember(new TeamMemeberInfo { AdvInfo = hero, Pos = number + 1 });
        Send(new ENTER_STAGE(team, WorldMapManager.Instance.GetStageInfo(id)!));
        // Sending only starts the way in. A monster in the turn list is the sign that the field is
        // filled and a test may act on it.
        StepUntil(() => Turns.TurnObjectList.Exists(unit => unit.IsMonster()));
    }

    void GoHome()
    {
        // The result is left only once its animation is through, and the scene has to have
        // finished loading as well, so that the next Enter starts from a settled town.
        StepUntil(() => Hub.UICamPanel!.m_Reward.IsEndAnimation);
        Battle.CurrentBattleMode!.LeaveResult(isHome: true);
        StepUntil(() => TQSceneManager.Instance.CurrentScene is SceneMainMenu && !TQSceneManager.Instance.IsSceneLoading);
    }

    string Fight(int seed, float frame)
    {
        Enter(10101);
        // The seed is set after entering, so chance drawn on the way in doesn't shift the fight.
        // The history is read before GoHome, while the battle is still there.
        World.Chance.Seed(seed);
        StepUntil(() => Battle.EndBattle, frame);
        string history = string.Join('\n', HistoryManager.Instance.GetHistoryList());
        GoHome();
        return history;
    }

    /// <summary>A window draws as fast as its machine can, and that changes nothing in a battle.</summary>
    [Fact]
    public void A_stage_has_one_history_at_any_frame_rate()
    {
        string history = Fight(7, 1 / 60f);
        // Two empty histories would be equal too, so at least one death must be recorded before
        // the comparison means anything.
        Assert.Contains("[Dead]", history);
        Assert.Equal(history, Fight(7, 1 / 43f));
    }

    /// <summary>The last foe may fall in the very frame in which the pause takes hold.</summary>
    [Fact]
    public void A_round_that_ends_in_a_pause_waits_for_the_player()
    {
        Enter(10101);
        StepUntil(() => Turns.AllTurnCount == 1);
        UICamPanel hud = Hub.UICamPanel!;
        hud.OnPause();
        // The pause doesn't hold at once: the clock needs some frames to reach 0, and the foes are
        // felled only then.
        StepUntil(() => World.Clock.Speed == 0);
        // The copy keeps the loop valid even if a dying foe leaves TurnObjectList.
        foreach (BattleObject foe in Turns.TurnObjectList.Where(unit => unit.IsMonster()).ToArray())
            foe.ChangeState(StateBase.eSTATE.eDEAD);
        Assert.True(Battle.CheckEndBattle());
        // The round is over by now, yet ninety frames must neither shut the menu nor start the
        // clock.
        Frames(90);
        Assert.Equal((true, 0f), (hud.IsPauseMenuActive(), World.Clock.Speed));
        hud.ClosePauseMenu();
        // Since && binds tighter than ||, two outcomes will do: time runs and a living foe of a
        // next round stands there, or the reward has been shown.
        StepUntil(() => World.Clock.Speed > 0 && Turns.TurnObjectList.Exists(unit => unit.IsMonster() && unit.IsAlive()) || hud.m_Reward.IsEndAnimation);
    }

    /// <summary>What is not listed would be decoded while the battle runs.</summary>
    [Fact]
    public void Whoever_is_seen_in_a_stage_was_listed_before()
    {
        Enter(10103);
        List<string> listed = Battle.CurrentBattleMode!.m_CacheDic["Character"];
        Assert.Distinct(listed);
        Assert.All(Turns.TurnObjectList, unit => Assert.Contains(unit.m_Skel.Figure.Data!.Name, listed));
    }

    /// <summary>As after an update that lacks a file: the player reads it once, and can go on in the town.</summary>
    [Fact]
    public void A_stage_without_a_map_tells_so_and_leads_home()
    {
        StageInfo stage = WorldMapManager.Instance.GetStageInfo(10101)!;
        // This changes the StageInfo that the manager hands out, which is why the last step below
        // enters 10102 and not 10101 again.
        typeof(StageInfo).GetProperty(nameof(StageInfo.MapName))!.SetValue(stage, "nowhere");
        World.Log.Expect("There is no template nowhere");
        Send(new ENTER_STAGE(UserInfo.Instance.GetTeamInfo(1)!, stage));
        StepUntil(() => TQSceneManager.Instance.CurrentScene is SceneMainMenu && !TQSceneManager.Instance.IsSceneLoading);
        Frames(60);
        Assert.Equal(TextManager.Instance.GetClientText("ERR_NO_MAP"), Dialog!.labelMemo.Text);
        // Once the message is destroyed, two more frames show that it isn't put up a second time.
        Dialog.Object.Destroy();
        Frames(2);
        Assert.Null(Dialog);
        Assert.Null(Battle.CurrentBattleMode);
        Enter(10102);
    }

    [Fact]
    public void The_party_goes_on_from_round_to_round_as_it_is()
    {
        Enter(10104);
        StepUntil(() => Turns.AllTurnCount == 1 && Turns.CurrentTurnObject != null);
        (BattleObject hurt, BattleObject fallen) = (Hero(0), Hero(1));
        hurt.BuffMachine.Buffs.Add(null, new Buff(BuffBase.eTYPE.eSKILL, 1, eBUFF.eMAX_HP, 9, 0, 20));
        // The order counts: 30 is written over whatever the buff did to the health, so any other
        // number in the next round must come from the crossing.
        hurt.Status.CurrentHP = 30; // the blessing comes along, and doesn't heal anew
        fallen.ChangeState(StateBase.eSTATE.eDEAD);
        Defeat();
        // CurrentTurnCount starts again at 1 with the new round while AllTurnCount runs on, so the
        // two together mean the first turn of a later round.
        StepUntil(() => Turns.CurrentTurnCount == 1 && Turns.AllTurnCount > 1 && Turns.CurrentTurnObject != null);
        Assert.Equal((2, 30, 2), (((StageMode)Battle.CurrentBattleMode!).CurrentStageTileInfo!.step, Hero(0).Status.CurrentHP, Turns.TurnObjectList.Count(unit => unit.IsPlayerside(false, false))));
        Assert.Single(Hero(0).BuffMachine.Buffs.Origin);
        // The clear request may go out only after the last round. The second Defeat below brings
        // it, and it still names the hero who fell a round earlier.
        Assert.DoesNotContain(Forms, form => form.StartsWith("/game/clear_stage"));

        Defeat();
        StepUntil(() => Forms[^1].StartsWith("/game/clear_stage"));
        Assert.Contains($"deadAdvId=[{Battle.CurrentPlayerInfoList[1].AdvInfo!.id}]", Forms[^1]);
        GoHome();

        // Finds the unit by its owner at each call and not by its place in the turn list, so the
        // same number means the same hero after the round has changed. A hero without a unit there
        // gives null despite the mark.
        static BattleObject Hero(int number) => Turns.TurnObjectList.Find(unit => Battle.CurrentPlayerInfoList[number].IsOwner(unit))!;

        static void Defeat()
        {
            foreach (BattleObject foe in Turns.TurnObjectList.Where(unit => unit.IsMonster()).ToArray())
                foe.ChangeState(StateBase.eSTATE.eDEAD);
        }
    }
}
