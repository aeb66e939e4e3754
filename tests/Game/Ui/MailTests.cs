/*
 * Works the mailbox from both ends: letters are written into the local host's data, the screen is
 * opened on them, and its buttons are pressed. Opening replaces all stored letters, so each test
 * meets just those it names. Most outcomes are read twice, from the attachments left in the
 * client's list and from the rewards shown, since a letter could vanish without bringing anything.
 */
using Cairnwake.LocalServices;
using WebMassage;

namespace Cairnwake.Tests;

/// <summary>The mailbox, from the letters on the server to what they bring.</summary>
public sealed class MailTests : PressTest
{
    void Open(params Letter[] letters)
    {
        // The letters have to lie under the player's id before the mailbox is opened, because the
        // screen shows what the server holds at that moment.
        Change(player =>
        {
            Host.Data.All<Letter>().ForEach(Host.Data.Delete);
            foreach (Letter letter in letters)
            {
                letter.playerId = player.id;
                Host.Data.Add(letter);
            }
        });
        Hub.OpenMailbox();
        Seconds(0.5f);
    }

    void Open(params string[] gifts) => Open([.. gifts.Select(gift => new Letter { attach = gift })]);

    static MailBoxUISet Row(int index) => Hub.MailUI.MailGroup.Rows[index].Get<MailBoxUISet>()!;

    static string Left => string.Join(' ', User.m_listPostInfo.Select(letter => letter.attach));

    /// <summary>
    /// Spare seconds keep the text steady while the mailbox opens: a day and 60 seconds still reads
    /// 1d half a second later. The 45 seconds have no such margin, so 43 to 45 pass. Zero means no
    /// date at all, and null a letter that is not listed.
    /// </summary>
    [Theory]
    [InlineData(0, "For ever")]
    [InlineData(24 * 3600 + 60, "1d")]
    [InlineData(26 * 3600 + 60, "1d 2h")]
    [InlineData(3 * 3600 + 20 * 60 + 5, "3h 20m")]
    [InlineData(45, "4[345]s")]
    [InlineData(-5, null)]
    public void A_letter_stays_until_its_time_is_over(int seconds, string? told)
    {
        Open(new Letter { attach = "1;5", deleteDate = seconds == 0 ? default : TimeManager.Instance.GetServerTime().AddSeconds(seconds) });
        Assert.Equal(told is null ? 0 : 1, User.m_listPostInfo.Count);
        Assert.Equal(told is null, Hub.MailUI.labelEmptyList.Object.Active);
        if (told is not null)
            Assert.Matches($"^{told}$", Row(0).labelDeleteTime.Text);
    }

    /// <summary>
    /// Amounts of one kind are added up, so 100, 50 and 20 of kind 1 are shown as 1;170. Gifts that
    /// cannot be read stay in the mailbox, whichever button is pressed.
    /// </summary>
    [Theory]
    [InlineData("All", "1;100 1;50 1002;1 5;30 1;20 10;1", "1002;1 5;30 10;1", "1;170")]
    [InlineData("All", "1002;1 5;30", "1002;1 5;30", "")]
    [InlineData("All", "what 1;7 1;x", "what 1;x", "1;7")]
    [InlineData("First", "13;2 1;100", "1;100", "13;2")] // by itself it is taken in any case
    [InlineData("First", "what 1;100", "what 1;100", "")]
    public void What_letters_hold_is_taken_and_shown_together(string button, string gifts, string left, string shown)
    {
        Open(gifts.Split(' '));
        Press(button == "All" ? Hub.MailUI.btnAllRecv : Row(0).btnRecv, 2);
        Assert.Equal((left, shown), (Left, Rewards));
    }

    /// <summary>Its time was over while the mailbox was open.</summary>
    [Theory]
    [InlineData(0, "1;70")]
    [InlineData(1, "1;120")]
    [InlineData(2, "1;150")]
    public void A_letter_that_is_gone_does_not_hold_up_the_others(int gone, string shown)
    {
        Open("1;100", "1;50", "1;20");
        // Only the server loses the letter; the client still lists it and asks for it. The sum
        // shows which one is missing: 170 without the first 100 is 70.
        Change(_ => Host.Data.Delete(Host.Data.All<Letter>().Single(letter => letter.id == User.m_listPostInfo[gone].id)));
        Press(Hub.MailUI.btnAllRecv, 2);
        Assert.Equal(("", shown), (Left, Rewards));
    }

    /// <summary>What comes back by itself can be taken along as well.</summary>
    [Fact]
    public void The_player_decides_what_stays()
    {
        Open("5;30", "10;1");
        Assert.True(Hub.MailUI.btnAllRecv.IsLock);
        Press(Hub.MailUI.btnStaminaExcept);
        Press(Hub.MailUI.btnAllRecv, 2);
        Assert.Equal(("", "5;30 10;1"), (Left, Rewards));
    }

    /// <summary>A name can bring no colours of its own, and a letter from nobody keeps its words.</summary>
    [Theory]
    [InlineData("POST_ATTEND_MEMO", 0, "[DECFA8][-][8fc4f2]Crystal[-][DECFA8], for looking")]
    [InlineData("SCENE_10101_1", 7, "these trees, [-][ffffffff]Ann[-][DECFA8]. Keep")]
    [InlineData("SCENE_10101_1", 0, "these trees, {user}. Keep")]
    public void A_letter_names_who_and_what(string memo, int sender, string part)
    {
        Open(new Letter { attach = "2;1", memo = memo, sendUserId = sender, sendUserName = "Ann" });
        Assert.Contains(part, Row(0).labelMemo.Text);
    }

    [Fact]
    public void A_letter_can_bring_the_next_level()
    {
        LetGreet();
        // The gift is worth all that the next level needs, so it suffices whatever the player has
        // already.
        Open($"6;{UserLevelUpManager.Instance.GetLevelInfoLvl(User.Level + 1)!.NeedExp}");
        int level = User.Level;
        Press(Row(0).btnRecv, 2);
        Assert.Equal(level + 1, User.Level);
        // The level popup comes only after the rewards are closed.
        Hub.BackKey();
        Seconds(1);
        Assert.True(Hub.IsOpen<UILevelupPopup>());
    }

    [Fact]
    public void Only_so_many_are_listed_and_all_are_taken()
    {
        Open([.. Enumerable.Repeat("1;10", 33)]);
        Assert.Equal(30, Hub.MailUI.MailGroup.Count);
        Press(Hub.MailUI.btnAllRecv, 15);
        // 33 times 10 is 330, so the three letters beyond the 30 rows are taken too.
        Assert.Equal(("", "1;330"), (Left, Rewards));
    }
}
