/*
 * Checks that gifts are given out once and outlast the day. One test makes something ready to
 * take, takes it, logs in again and repeats the very same form, which must be answered with Taken
 * and leave the belongings alone. The other moves the clock over midnight and looks at what the
 * lobby then starts anew, sends by post and counts. Both read the server's stored player and
 * letters and not what the client shows.
 */
using Cairnwake.LocalServices;
using WebMassage;

namespace Cairnwake.Tests;

/// <summary>What can be taken in town is there once, in whichever window, and isn't lost at midnight.</summary>
public sealed class GiftTests : RequestTest
{
    [Theory]
    [InlineData("/event/connect_reward.php index=1")]
    [InlineData("/event/levelup_reward.php productId=1500 index=1")]
    [InlineData("/event/marathon_reward.php index=1")]
    [InlineData("/event/roulette.php")]
    [InlineData("/quest/clear.php questId=QUEST")]
    [InlineData("/achievement/receive.php isAll=0 tabType=0 achieveId=101")]
    [InlineData("/achievement/receive.php isAll=1 tabType=1 achieveId=0")]
    [InlineData("/achievement/guide_receive.php")]
    [InlineData("/user/collect_reward.php itemId=0 isAll=1 tabType=1")]
    [InlineData("/post/receive.php postId=LETTER")]
    public void Two_windows_take_a_gift_once(string request)
    {
        // Makes the player ready for whichever request is in the case: level, marathon, two hours
        // of play, cleared stages and a finished quest. The ids of quest and letter are known only
        // here, so they are filled into the request now.
        Change(player =>
        {
            (player.lvl, player.marathonVal, player.playsSince) = (20, 150, player.playsSince.AddHours(-2));
            player.clearStageInfo.Add(new() { ["FLOOR_ID"] = 101, ["STAGE_1"] = 3, ["STAGE_2"] = 3 });
            player.todayQuestInfo[0].progressVal = 99;
            request = request.Replace("QUEST", $"{player.todayQuestInfo[0].questId}").Replace("LETTER", $"{Host.Data.All<Letter>()[0].id}");
        });
        string before = Belongings();
        Ask(request);
        string after = Belongings();
        // Makes sure that the first request did give something; otherwise the comparison at the
        // end would prove nothing.
        Assert.NotEqual(before, after);

        Join();
        ExpectNoWayOn();
        new LOGIN(false).Send();
        Seconds(0.3f);
        Assert.Equal(Taken, Ask(request, mayFail: true)["errorCode"].Text);
        Assert.Equal(after, Belongings());
    }

    /// <summary>Also at the end of a month, of a year, and in February.</summary>
    [Theory]
    [InlineData("2026-01-31")]
    [InlineData("2026-12-31")]
    [InlineData("2028-02-29")]
    public void Midnight_takes_nothing_away(string lastDay)
    {
        // One minute before midnight: "2028-02-29" becomes 23:59 on that day. The 120 seconds
        // further down lead to 00:01 on the first of the next month.
        World.Clock.Set(DateTime.Parse(lastDay).AddDays(1).AddMinutes(-1));
        Send(new ENTER_LOBBY());
        Send(new ROULETTE());
        QuestInfo quest = null!;
        Change(player =>
        {
            // Old letters are removed, so those counted later have come after midnight. The quest
            // is finished but not collected, and the flags are all set, so that their return to 0
            // can be seen.
            Host.Data.All<Letter>().ForEach(Host.Data.Delete);
            quest = QuestManager.Instance.GetQuestInfo(player.todayQuestInfo[0].questId)!;
            player.todayQuestInfo[0].progressVal = quest.m_nCompleteVal;
            player.connectEventInfo.clearFlag = 0b111111;
        });
        int days = Stored.attendVal;
        UserInfo.Instance.IsNewPost = false;
        Hub.MainBackUI.AniLetter();
        SkeletonObject letter = World.Scene.All<SkeletonObject>(alsoHidden: true).First(figure => figure.Object.GetAbove<UI_MainMenu_Button>().Alive() is { m_MainMenuType: UI_MainMenu_Button.MainMenuType.ENTRANCE_MAIL });
        Assert.False(letter.Enable);
        Frames(1, 120);
        // The second visit must change nothing more: no further day and no second letter.
        for (int visit = 1; visit <= 2; visit++)
        {
            Send(new ENTER_LOBBY());
            // The days run from 1 to 28 and begin again: 5 becomes 6, and 28 becomes 1.
            Assert.Equal((days % 28 + 1, 0), (Stored.attendVal, Stored.connectEventInfo.clearFlag));
            Assert.Equal([.. quest.m_RewardType.Zip(quest.m_RewardVal, (item, count) => $"{item};{count}"), "1;1000"],
                Letters.Where(letter => letter.title == "POST_LEFT_TITLE").Select(letter => letter.attach)); // and for being here
        }
        Assert.True(letter.Enable);
        // Yesterday's turn doesn't count any more, so this one is granted, and only the next is
        // refused.
        Send(new ROULETTE());
        Assert.Equal(Taken, Ask("/event/roulette.php", mayFail: true)["errorCode"].Text);
    }

    List<Letter> Letters => Host.Data.Turn(() => Host.Data.All<Letter>());

    /// <summary>
    /// Puts whatever a gift may change into one line, letters included, so two moments can be
    /// compared as a whole.
    /// </summary>
    string Belongings()
    {
        LocalServices.Player player = Stored;
        return $"{player.gold} {player.cash} {player.seed} {player.stamina} {player.friendToken} {player.exp}, {Letters.Count} letters, "
            + string.Join(' ', player.invenInfo.Select(item => $"{item.itemId}x{item.cnt}"));
    }
}
