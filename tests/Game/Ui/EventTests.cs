/*
 * Tests the dialog of events tab by tab: the rewards for playing time, the wheel, milestones,
 * levels and the scarecrow. Open loads one tab and lets half a second pass, Press touches a button
 * and waits, and Rewards then gives what was shown as type;value, parted by spaces. Two sides are
 * kept apart: Change alters the player at the server, which the client learns by LOGIN, while
 * Played sets the client's own count of seconds. Many checks depend on how much time passes
 * between an answer and its popup.
 */
using WebMassage;
using static Cairnwake.Game.TabEventType.eTYPE;

namespace Cairnwake.Tests;

/// <summary>The events' dialog, from what the player has earned to what lies in the purse.</summary>
public sealed class EventTests : PressTest
{
    static UIEventDialog Events => Hub.UIEvent;

    static UIConnectEvent Connect => (UIConnectEvent)Events.GetUIEvent(eCONNECT);

    static void Played(int seconds) => MessageManager.Instance.PlayTime = seconds;

    void Open(TabEventType.eTYPE type)
    {
        Hub.LoadEventDialog(type);
        Seconds(0.5f);
    }

    /// <summary>A reward after every 15 minutes: what can be taken, which one is next, and how long that still is.</summary>
    [Theory]
    [InlineData(0, "", 1, "15:00")]
    [InlineData(899, "", 1, "00:01")]
    [InlineData(900, "1", 2, "15:00")]
    [InlineData(1201, "1", 2, "09:59")]
    [InlineData(5399, "1 2 3 4 5", 6, "00:01")]
    [InlineData(5400, "1 2 3 4 5 6", 0, "")]
    public void Time_brings_one_reward_after_another(int seconds, string taken, int next, string left)
    {
        Played(seconds);
        // Open isn't used here, as its half second would let the play time run on; 1201 seconds
        // must still leave 1800 - 1201 = 599, which is 09:59.
        Hub.LoadEventDialog(eCONNECT);
        Assert.Equal(taken, string.Join(' ', Connect.arrReward.Where(box => box.IsClick).Select(box => box.Index)));
        // Just one box, the next one, is lit and counts down; at 5400 seconds, after the sixth,
        // none is.
        Assert.Equal(next == 0 ? [] : [(next, left)], Connect.arrReward.Where(box => box.bgEffect.Object.Active).Select(box => (box.Index, box.labelRemainTime.Text)));
    }

    /// <summary>While the player looks on, the next one becomes ready, and a new day begins with the first.</summary>
    [Fact]
    public void The_panel_goes_with_the_time()
    {
        Played(898);
        Open(eCONNECT);
        Assert.False(Connect.arrReward[0].IsClick);
        Seconds(3);
        Assert.True(Connect.arrReward[0].IsClick && Connect.arrReward[1].bgEffect.Object.Active);
        // Play time that falls back from about 901 to 3 is what a new day looks like to the panel,
        // so the first box waits again.
        Played(3);
        Seconds(0.5f);
        Assert.True(!Connect.arrReward[0].IsClick && Connect.arrReward[0].bgEffect.Object.Active);
    }

    /// <summary>Whoever doesn't wait for the stamp sees the reward at once, and once only.</summary>
    [Theory]
    [InlineData("waits", 1.2f)]
    [InlineData("another tab", 0.1f)]
    [InlineData("closes", 0.1f)]
    public void A_stamped_reward_is_shown_once(string what, float seconds)
    {
        Frames(1, 16 * 60);
        Played(900);
        Open(eCONNECT);
        int gold = User.gold;
        // Half a second after the press the gold is in the purse but the stamp is still going, so
        // Rewards is empty. Changing the tab or closing ends the wait, which is why 0.1 seconds
        // are enough in those cases.
        Press(Connect.arrReward[0], 0.5f);
        Assert.Equal(("", gold + 2000), (Rewards, User.gold));
        if (what == "another tab")
            Events.Load(eMARATHON);
        else if (what == "closes")
            Events.Object.Active = false;
        Seconds(seconds);
        Assert.Equal("1;2000", Rewards);
        Hub.CloseDialog();
        Open(eCONNECT);
        Seconds(2);
        Assert.Equal(("", false, true, gold + 2000), (Rewards, Connect.arrReward[0].IsClick, Connect.arrReward[0].iconStamp.Object.Active, User.gold));
    }

    /// <summary>The second answer once took the place of the first.</summary>
    [Fact]
    public void Two_rewards_that_are_taken_soon_after_each_other_are_both_shown()
    {
        Frames(1, 31 * 60);
        Played(1800);
        Open(eCONNECT);
        Press(Connect.arrReward[0], 0.3f);
        // The second press comes 0.3 seconds after the first, while the first reward still waits
        // for its stamp; both have to be kept until they are shown.
        Press(Connect.arrReward[1], 3);
        Assert.Equal("1;2000 5;20", Rewards);
    }

    /// <summary>A popup would come out of nowhere.</summary>
    [Fact]
    public void An_answer_to_a_closed_panel_only_fills_the_purse()
    {
        Frames(1, 16 * 60);
        Played(900);
        Open(eCONNECT);
        int gold = User.gold;
        new CONNECT_EVENT_REWARD(1).Send();
        // No frame passes between sending and closing, so the answer finds the panel closed. In
        // the test of the stamp the answer was in before the panel closed.
        Events.Object.Active = false;
        Seconds(2);
        Assert.Equal(("", gold + 2000), (Rewards, User.gold));
        Open(eCONNECT);
        Assert.Equal((false, true), (Connect.arrReward[0].IsClick, Connect.arrReward[0].iconStamp.Object.Active));
    }

    /// <summary>
    /// Hours appear only when there are some, without a leading zero, and time that has run out
    /// gives an empty text.
    /// </summary>
    [Theory]
    [InlineData("00:00:30", "00:30")]
    [InlineData("00:59:00", "59:00")]
    [InlineData("01:00:05", "1:00:05")]
    [InlineData("1.02:00:00", "2:00:00")]
    [InlineData("-00:00:01", "")]
    public void The_time_that_is_left(string rest, string told) => Assert.Equal(told, BtnEventStart.DrawStaminaTime(TimeSpan.Parse(rest)));

    /// <summary>The wheel stands where the server said, and then the reward is shown; the next turn has to wait.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_wheel_stops_at_its_reward(bool isLeft)
    {
        Open(eROULETTE);
        UIRouletteEvent wheel = (UIRouletteEvent)Events.GetUIEvent(eROULETTE);
        Press(wheel.btnRoulette, 1);
        RouletteInfo field = EventManager.Instance.GetRouletteInfo(Answer["rouletteId"].Int)!;
        Assert.Equal(("", true), (Rewards, wheel.btnRoulette.IsLock));
        Assert.Matches(@"\d:\d\d", wheel.btnRoulette.labelText.Text);
        // Leaving the tab shows the reward without a second passing. The wheel's position is then
        // not checked, as it had no time to stop.
        if (isLeft)
            Events.Load(eSCARECROW);
        else
            Seconds(8);
        Assert.Equal($"{field.RewardType};{field.RewardVal}", Rewards);
        if (isLeft)
            return;
        // Ids count from 1, the icons from 0. The icon that was won must stand above the middle of
        // the wheel: more than 50 higher and less than 3 to either side.
        Vector3 top = wheel.SkeletonRoulette.Pose.WorldPosition, at = wheel.iconRoulette[field.Id - 1].Pose.WorldPosition;
        Assert.True(at.Y > top.Y + 50 && Math.Abs(at.X - top.X) < 3, $"{field.Id} stands at {at - top}");
    }

    /// <summary>The greeting of the new day waits until the player has looked at everything.</summary>
    [Fact]
    public void A_new_day_begins_under_an_open_window()
    {
        LetGreet();
        OptionManager.Instance.Save("attendVal", User.attendVal, true); // greeted today
        Open(eROULETTE);
        UIRouletteEvent wheel = (UIRouletteEvent)Events.GetUIEvent(eROULETTE);
        Press(wheel.btnRoulette, 10);
        Hub.CloseDialog();
        // One long frame goes to midnight UTC: at 22:00 that is 7200 seconds. The 5 seconds after
        // it would be time enough for a greeting that doesn't wait for the window.
        Frames(1, (float)(World.Clock.UtcNow.Date.AddDays(1) - World.Clock.UtcNow).TotalSeconds);
        Seconds(5);
        Assert.Equal((true, false, false), (Hub.IsEventDialogActive(), Hub.IsAttendActive(), wheel.btnRoulette.IsLock));
        Press(wheel.btnRoulette, 10);
        Assert.Equal((true, true), (Answer.Has("rouletteId"), Dialog == null));
        Hub.CloseDialog();
        Events.Object.Active = false;
        Seconds(3);
        Assert.True(Hub.IsAttendActive());
    }

    [Fact]
    public void Milestones_and_levels_are_taken()
    {
        Change(player => (player.marathonVal, player.lvl) = (300, 12));
        ExpectNoWayOn();
        new LOGIN(false).Send();
        Seconds(0.3f);
        Open(eMARATHON);
        UIMarathonEvent road = (UIMarathonEvent)Events.GetUIEvent(eMARATHON);
        Assert.True(Events.tabType[(int)eMARATHON - 1].IconUpdate.Object.Active);
        foreach (int step in (int[])[0, 1, 2])
        {
            Press(road.btnReward[step]);
            Assert.Equal(step switch { 0 => "2;5", 1 => "2;10", _ => "" }, Rewards);
            Hub.CloseDialog();
        }
        Assert.False(Events.tabType[(int)eMARATHON - 1].IconUpdate.Object.Active);

        Open(eLEVEL_UP);
        UILevelUpEvent levels = (UILevelUpEvent)Events.GetUIEvent(eLEVEL_UP);
        UILevelUpEventBox[] rows = [.. levels.scrollViewLevel.Rows.Take(3).Select(row => row.Get<UILevelUpEventBox>()!)];
        Assert.Equal([false, false, true], rows.Select(row => row.btnReward.IsLock));
        Assert.All(rows, row => Assert.True(row.btnPackageReward.IsLock));
        Press(rows[1].btnReward);
        Assert.Equal([BtnLevelUpEventReward.eSTATE.eCLEAR_POSSIBLE, BtnLevelUpEventReward.eSTATE.eCLEAR, BtnLevelUpEventReward.eSTATE.eNONE], rows.Select(row => row.btnReward.state));

        Hub.CloseDialog();
        Change(player => player.lvl = 27);
        ExpectNoWayOn();
        new LOGIN(false).Send();
        Seconds(0.3f);
        Press(levels.btnTakeAll);
        Assert.True(Hub.IsRewardPopupActive() && levels.btnTakeAll.IsLock && !User.IsLevelUpEventClearPossible());
        // Five letters for level 27: one from the row that was pressed above, and four from
        // btnTakeAll.
        Assert.Equal(5, Host.Data.Turn(() => Host.Data.All<LocalServices.Letter>()).Count(letter => letter.title == "POST_LEVEL_TITLE"));
        Events.Object.Active = false;
        Open(eLEVEL_UP);
        Assert.Contains("30", levels.scrollViewLevel.Rows[0].Get<UILevelUpEventBox>()!.labelTitle.Text);
    }

    [Fact]
    public void Who_takes_all_levels_hears_of_those_that_came_and_of_one_that_did_not()
    {
        Change(player => player.lvl = 17);
        ExpectNoWayOn();
        new LOGIN(false).Send();
        Seconds(0.3f);
        Open(eLEVEL_UP);
        // The third level is marked as taken at the server after the LOGIN, so the client still
        // asks for it along with the first two. The popup shows those, and the dialog tells of the
        // third.
        Change(player => player.LPInfo.Find(record => record["productId"] == LPManager.ID_LEVEL_UP_EVENT_1)!["clear_3"] = 1);
        Press(((UILevelUpEvent)Events.GetUIEvent(eLEVEL_UP)).btnTakeAll);
        Assert.True(Hub.IsRewardPopupActive());
        Assert.Equal(TextManager.Instance.GetClientText("ERR_TAKEN"), Dialog!.labelMemo.Text);
    }

    /// <summary>What the scarecrow gave counts from a full step on.</summary>
    [Theory]
    [InlineData(0, 1, 0)]
    [InlineData(3998, 1, 0)]
    [InlineData(3999, 1, 10)]
    [InlineData(5999, 2, 30)]
    [InlineData(6000, 3, 30)]
    public void The_scarecrow_pays_step_by_step(int score, int step, int earned)
    {
        User.ScarecrowVal = score;
        User.UpdateInfo(Json.Parse($$"""{"scarecrowVal":{{score}}}"""));
        Open(eSCARECROW);
        UIScarecrowEvent panel = (UIScarecrowEvent)Events.GetUIEvent(eSCARECROW);
        // The step and the gold change at different scores: at 3999 the gold goes from 0 to 10
        // while the step is still 1, and at 6000 the step goes from 2 to 3 while the gold stays at
        // 30.
        Assert.Contains($"({step}[DECFA8]/10", panel.labelScore.Text);
        Assert.Equal($"{earned}[DECFA8]/550", panel.labelGold.Text);
        Assert.False(panel.btnStart.IsLock);
    }
}
