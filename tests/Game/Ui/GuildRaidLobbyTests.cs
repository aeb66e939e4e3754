/*
 * Checks the guild raid's window against made-up answers of the server. Load builds such an answer
 * from fixed values and whatever a test adds, and gives it to the Hub; the window's state is then
 * read or its buttons are pressed. The rankings are the exception: they come by requests, after
 * the guild's lobby has been entered.
 */
using static Cairnwake.Game.TabGuildRaidRank.eTYPE;

namespace Cairnwake.Tests;

/// <summary>The raid's window, from what the server tells to the choice of the team.</summary>
public sealed class GuildRaidLobbyTests() : PressTest(isVeteran: true)
{
    static UIGuildRaid Lobby => Hub.UIGuildRaid;

    /// <summary>
    /// What is told goes straight behind the last value, so it has to begin with a comma or be
    /// empty.
    /// </summary>
    static void Load(string told = "") => Hub.LoadGuildRaid(Json.Parse($$"""{"raidType":1,"GRInitTime":"2026-01-05 00:00:00"{{told}}}"""), IsInit: true);

    /// <summary>With so many tries behind, so many levels won, at a level.</summary>
    [Theory]
    [InlineData(2, 4, 5, true, "1/3")]
    [InlineData(2, 4, 6, false, "1/3")]
    [InlineData(3, 4, 5, false, "0/3")]
    [InlineData(0, 0, 1, true, "3/3")]
    public void Only_what_may_be_entered_can_be(int tries, int won, int lvl, bool isOpen, string left)
    {
        Load($""","retryCnt":{tries},"enterHighLvl":{won}""");
        Lobby.LoadLvl(GuildRaidManager.Instance.GetRaidInfo(1, lvl));
        // A level is within reach up to one above those won: with 4 won, 5 is open and 6 lies
        // under the lock. Without tries the button is locked as well, but the level isn't: 3 of 3
        // used leaves "0/3".
        Assert.Equal((isOpen, lvl > won + 1, left), (!Lobby.btnReady.IsLock, Lobby.layoutLock.Active, Lobby.btnReady.Object.AllBelow<Label>().Last().Text));
    }

    [Fact]
    public void Heroes_who_were_there_stay_at_home()
    {
        Load(""","enterCharIds":"2;;5;2;" """);
        // Empty parts and repeated numbers fall out: "2;;5;2;" gives 2 and 5.
        Assert.Equal([2, 5], Lobby.listCharIds);
        Seconds(1);
        Press(Lobby.btnReady, 2);
        Assert.False(Hub.IsGuildRaidActive());
        AdvInfo used = UserInfo.Instance.m_listAdvInfo.First(hero => hero.charInfo.HeroIndex == 5), fresh = UserInfo.Instance.m_listAdvInfo.First(hero => hero.charInfo.HeroIndex == 6);
        Assert.Equal((false, true), (Hub.AgitUI.IsAllowed(used, true), Hub.AgitUI.IsAllowed(fresh, true)));
        Assert.Equal(TextManager.Instance.GetClientText("CODE_1310"), Dialog!.labelMemo.Text);
    }

    [Fact]
    public void Each_ranking_shows_its_rows()
    {
        Send(new WebMassage.GUILD_ENTER_LOBBY());
        Seconds(1);
        Send(Hub.GuildUISet.Raid(eMEMBER, true));
        Assert.Equal((8, true, false), (Lobby.wrapperMember.Count, Lobby.listMember.Active, Lobby.labelEmptyList.Object.Active));
        Seconds(1);
        Press(Lobby.Object.AllBelow<TabGuildRaidRank>().Single(tab => tab.type == eGUILD));
        Assert.Equal((eGUILD, 3, true), (Lobby.tabType, Lobby.wrapperGuild.Count, Lobby.listGuild.Active));
        // An answer without GRMRInfo empties the members' rows and shows the label for an empty
        // list. An empty GRMRInfo, as below, hides that label.
        Load();
        Assert.Equal((0, true), (Lobby.wrapperMember.Count, Lobby.labelEmptyList.Object.Active));
        Load(""","GRMRInfo":[]""");
        Assert.False(Lobby.labelEmptyList.Object.Active);
    }
}
