/*
 * Clears, resets and claims rewards in the dungeon lobbies through DeedTest.Do, so each result is
 * either a list of gains and costs or the code of a refusal. Each test first shapes the stored
 * player with Begin, then lets the game send its packets, and compares both the result and what
 * the game shows afterwards. Where the outcome hangs on the time, Frames moves the clock on by
 * hours or days.
 */
using WebMassage;

namespace Cairnwake.Tests;

/// <summary>What can be done in the lobbies of the dungeons, without a battle. It is a Thursday.</summary>
public sealed class DungeonRequestTests : DeedTest
{
    /// <summary>
    /// In seconds, the unit in which Frames is told how much time passes.
    /// </summary>
    const int Day = 24 * 60 * 60;

    static UserInfo User => UserInfo.Instance;

    [Fact]
    public void A_dungeon_of_the_week_can_be_cleared_at_once_and_entered_again()
    {
        Begin(player => player.days.Clear());
        int stamina = Stored.stamina;
        Assert.Equal("1 +800, 501101 +4, 505101 +4", Clear(101));
        Assert.Equal("1 +1600, 501102 +5, 505102 +5", Clear(102));
        Assert.Equal("ERR_TOO_EARLY", Clear(103)); // a star is missing
        Assert.Equal("ERR_TOO_EARLY", Clear(104)); // never entered
        Assert.Equal("ERR_CLOSED", Clear(301));
        // Two of the three clears are used by now, and a reset is still refused: it is open only
        // once none is left.
        Assert.Equal("ERR_UNTOUCHED", Reset(1));
        Clear(101);
        // The clears cost 7, 8 and 7 stamina, and the refusals between them cost none.
        Assert.Equal((3, stamina - 7 - 8 - 7), (User.GetWDClearCnt(1), Stored.stamina));
        Assert.Equal("ERR_DONE_TODAY", Clear(101));
        // Gives the second group a clear of its own, to show below that resetting the first leaves
        // it alone.
        Clear(201);

        Assert.Equal("2 -50", Reset(1));
        Assert.Equal((0, 1, 1), (User.GetWDClearCnt(1), User.GetWDClearCnt(2), Hub.WeekDungeonUI.InitCnt));
        Assert.Equal("ERR_UNTOUCHED", Reset(1));
        // With the 50 paid above, the price climbs by 50 at each reset, and the fourth one of the
        // day is refused.
        foreach (string result in (string[])["2 -100", "2 -150", "ERR_DONE_TODAY"])
        {
            // Stands for three more clears, without which the reset would be refused as untouched.
            Change(player => player.WDInfo[0].clearCnt = 3);
            Assert.Equal(result, Reset(1));
        }
        Frames(1, 3 * Day);
        Assert.Equal("1 +800, 501101 +4, 505101 +4", Clear(101)); // on Sunday, with all clears again
    }

    [Fact]
    public void Nobody_clears_without_stamina_or_with_a_strangers_team()
    {
        // One less than the 7 stamina that dungeon 101 costs. The second case has plenty, so there
        // only the missing team can be the reason.
        Begin(player => (player.stamina, player.staminaTime) = (6, player.lastLoginDate));
        Assert.Equal("ERR_2", Clear(101));
        Begin(player => (player.stamina, player.teamInfo) = (100, []));
        Assert.Equal("ERR_2", Clear(101));
    }

    [Fact]
    public void A_descent_begins_anew_at_all_its_levels()
    {
        // 101 has stars and was entered, 102 was only entered, 201 only has stars, and 301 has no
        // record. Resetting 101 also clears 102 but not 201, and the trailing 0 among the heroes
        // is dropped when read.
        Begin(player => player.DDInfo = [new() { DDId = 101, clearStarCnt = 3, isEnter = 1, clearAdvCharIds = "1;4;5;0" }, new() { DDId = 102, isEnter = 1 }, new() { DDId = 201, clearStarCnt = 1 }]);
        Send(new ENTER_DD_LOBBY());
        Assert.Equal([1, 4, 5], User.GetDDClearAdvCharIds(DescentDungeonManager.Instance.GetDungeon(101)!));
        Assert.Equal("2 -100", Reset(101));
        Assert.Equal([(0, false, 0), (0, false, 0), (1, false, 0)], User.DicDDInfo.Values.Select(record => (record.ClearStarCnt, record.IsEnter, record.ClearAdvCharIds[0])));
        Assert.Equal("ERR_UNTOUCHED", Reset(101));
        Assert.Equal("ERR_UNTOUCHED", Reset(301));
        Assert.Equal("2 -100", Reset(201));
        Assert.Equal(201, Hub.DescentDungeonUI.uiDescentDungeonInfo.dungeonInfo!.id); // and not the one that was entered last

        string Reset(int dungeon)
        {
            Hub.DescentDungeonUI.Show(DescentDungeonManager.Instance.GetDungeon(dungeon)!);
            return Do(new INIT_DD(DescentDungeonManager.Instance.GetDungeon(dungeon)!));
        }
    }

    [Fact]
    public void The_fissures_open_again()
    {
        // The fissures are open at first, so there is nothing to pay for until two hours have
        // passed. Without cleared stages they stay closed to the player, even for payment.
        Assert.Equal("ERR_UNTOUCHED", Do(new FD_INIT()));
        Frames(1, 2 * 60 * 60);
        Assert.False(User.IsOpenFD());
        Assert.Equal("2 -100", Do(new FD_INIT()));
        Assert.True(User.IsOpenFD());
        Begin(player => (player.clearStageInfo, player.FDOpenDate) = ([], player.lastLoginDate));
        Assert.Equal("ERR_CLOSED", Do(new FD_INIT()));
    }

    /// <summary>
    /// The rewards taken are a set of bits, where step n has bit n - 1: with 0b001 taken, step 3
    /// adds 0b100 and leaves 0b101. Steps 0 and 4 are refused even with all 30 stars.
    /// </summary>
    [Theory]
    [InlineData(9, 0, 1, "ERR_TAKEN")]
    [InlineData(10, 0, 1, "1 +3000", 0b001)]
    [InlineData(30, 0b001, 3, "2 +60", 0b101)]
    [InlineData(30, 0b101, 3, "ERR_TAKEN")]
    [InlineData(30, 0, 4, "ERR_TAKEN")]
    [InlineData(30, 0, 0, "ERR_TAKEN")]
    public void Stars_have_their_rewards(int stars, int taken, int step, string result, int takenThen = 0)
    {
        // Fills the stages in order with up to 3 stars each: 10 stars give 3 to stages 1 to 3, 1
        // to stage 4 and 0 to the rest.
        Begin(player => player.clearStageInfo = [new(Enumerable.Range(1, 10).Select(stage => KeyValuePair.Create($"STAGE_{stage}", Math.Clamp(stars - stage * 3 + 3, 0, 3))))
        {
            ["FLOOR_ID"] = 101, ["ACHIEVE_STEP"] = taken,
        }]);
        StageAchieveInfo rewards = AchieveManager.Instance.GetStageAchieveInfo(101)!;
        // The game has to judge as the server does, before it asks.
        Assert.Equal(!result.StartsWith("ERR"), rewards.IsPossibleComplete(step));
        Assert.Equal(result, Do(new STAGE_ACHIEVE_REWARD(rewards, step)));
        // Rows with a refusal leave this at 0 and end here; the others ask again, to see that a
        // reward is given once.
        if (takenThen == 0)
            return;
        Assert.Equal(takenThen, WorldMapManager.Instance.GetFloor(101)!.achieveStep);
        Assert.Equal("ERR_TAKEN", Do(new STAGE_ACHIEVE_REWARD(rewards, step)));
    }

    string Clear(int dungeon) => Do(new CLEAR_WEEK_DUNGEON_AT_ONCE(WeekDungeonManager.Instance.GetDungeon(dungeon)!));

    /// <summary>
    /// Takes the number of the group, 1 for dungeons 101 to 104, where Clear takes that of the
    /// dungeon itself.
    /// </summary>
    string Reset(int week) => Do(new INIT_WEEK_DUNGEON(WeekDungeonManager.Instance.GetDungeon(week, 1)!));
}
