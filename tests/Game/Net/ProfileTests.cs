/*
 * Checks what a player may change about himself, and the rewards that are given for first times.
 * Tests put a state into the books with Change, which the game is not told of, and then send
 * packets through Gives, Send or Refused. These compare the answer and, for rewards and refusals,
 * the books before and after. Where the game itself needs to know of a state, the test sets
 * UserInfo as well.
 */
using WebMassage;
using static Cairnwake.Game.UserInfo;

namespace Cairnwake.Tests;

/// <summary>What players change in their profile, and what is rewarded once.</summary>
public sealed class ProfileTests : RequestTest
{
    /// <summary>
    /// Eight characters pass and nine don't, nor does one alone. Somebody else's name is taken in
    /// any case of letters, so "bYRON" fails, while "maren" is free to Maren herself. U+3164 is a
    /// blank that Unicode counts as a letter; with it a name would look just like "Byron".
    /// </summary>
    [Theory]
    [InlineData("Ada", "MSG_USER_NAME_OVERLAP_OK")]
    [InlineData("등불지기8", "MSG_USER_NAME_OVERLAP_OK")]
    [InlineData("İstanbul", "MSG_USER_NAME_OVERLAP_OK")]
    [InlineData("Ångström", "MSG_USER_NAME_OVERLAP_OK")]
    [InlineData("Maren", "MSG_USER_NAME_OWN")]
    [InlineData("maren", "MSG_USER_NAME_OVERLAP_OK")]
    [InlineData("A", "MSG_USER_NAME_LETTERS")]
    [InlineData("AdaLovela", "MSG_USER_NAME_LETTERS")]
    [InlineData("[-]Ada", "MSG_USER_NAME_LETTERS")]
    [InlineData("Ada\n", "MSG_USER_NAME_LETTERS")]
    [InlineData("Byron\u3164", "MSG_USER_NAME_LETTERS")]
    [InlineData("Hello", "MSG_USER_NAME_OVERLAP_OK")]
    [InlineData("Damnit", "MSG_USER_NAME_BAD")]
    [InlineData("bYRON", "MSG_USER_NAME_TAKEN")]
    public void A_name_has_to_be_free_and_decent(string name, string result)
    {
        Host.Data.Turn(() => Host.Data.Add(new LocalServices.Player { account = "other", name = "Byron" }));
        Change(player => player.name = "Maren");
        Send(new USER_NAME_OVERLAP(name));
        Assert.Equal(result, Answer["result"].Text);
        Assert.NotEmpty(TextManager.Instance.GetClientText(result));
        // The change has to refuse with the same code as the question before it, since a game
        // could send it without asking first.
        if (result != "MSG_USER_NAME_OVERLAP_OK")
            Refused(new CHANGE_USER_NAME(name), result);
    }

    [Fact]
    public void The_first_new_name_is_free()
    {
        // No goods are named, which means that gold and cash must stay as they were.
        Gives(new CHANGE_USER_NAME("Ada"));
        Change(player => player.cash = 700);
        // Change reaches only the server. Gives compares the game's cash with the books
        // afterwards, so both have to begin at 700.
        UserInfo.Instance.cash = 700;
        Gives(new CHANGE_USER_NAME("Byron"), (ePAY_TYPE.eCASH_STONE, -500));
        Assert.Equal(("Byron", "Byron"), (Stored.name, UserInfo.Instance.name));
        // Sent directly, because the helper Send fails on an error code. 700 less 500 leaves 200,
        // too little for a third name, and neither name nor cash may change.
        new CHANGE_USER_NAME("Clara").Send(); // only a cheat asks for what it can't pay
        Seconds(0.3f);
        Assert.Equal(("ERR_2", "Byron", 200), (Answer["errorCode"].Text, Stored.name, Stored.cash));
    }

    [Fact]
    public void A_profile_shows_what_the_player_owns()
    {
        Change(player => player.addFace.Add(9));
        // Face 9 is owned and is taken. Border 6 is not, and is passed over without an error,
        // while the rest is still saved. The comment has quotes, a backslash, brackets and Hangul,
        // which must come back unchanged.
        Send(new UPDATE_USER_SETTING(9, 6, "Say \"hi\"\\ [-] 안녕"));
        Assert.Equal((9, Stored.borderId, "Say \"hi\"\\ [-] 안녕"), (UserInfo.Instance.FaceId, UserInfo.Instance.BorderId, UserInfo.Instance.Comment));
        Assert.NotEqual(6, Stored.borderId);
        // Face 12 is not owned, so 9 stays, but the empty comment does replace the old one.
        Send(new UPDATE_USER_SETTING(12, 1, ""));
        Assert.Equal((9, ""), (UserInfo.Instance.FaceId, UserInfo.Instance.Comment));

        Change(player => player.borderId = 0);
        Assert.Equal(0, Stored.borderId); // not what newcomers have

        Refused(new ADD_USER_FACE(6), "ERR_TOO_EARLY");
        // Brings the player's heroes to the state that face 6 asks for. The charId is worked out
        // anew, so that it agrees with the trans of 4.
        Change(player => player.advInfo.ForEach(hero => (hero.lvl, hero.trans, hero.charId, hero.training) = (80, 4, HeroId.Of(hero.HeroIndex, 4), 20)));
        Send(new ADD_USER_FACE(6));
        Assert.True(UserInfo.Instance.IsFaceAble(6));
        Refused(new ADD_USER_FACE(6), Taken);
        Refused(new ADD_USER_FACE(7), Taken);
        Send(new REPRE_ADV(UserInfo.Instance.m_listAdvInfo[1]));
        Assert.Equal(UserInfo.Instance.m_listAdvInfo[1], UserInfo.Instance.repreAdvInfo);
    }

    [Theory]
    [InlineData(1, "", "1", "1 2 3 4 5")]
    [InlineData(15, "101 201", "1 2 3 4", "1 2 3 4 5 7 8")]
    [InlineData(30, "701 702 703", "1 2 3 4 5 6", "1 2 3 4 5 13 14 15")]
    public void Portraits_are_won_on_the_journey(int level, string floors, string borders, string faces)
    {
        Change(player =>
        {
            player.lvl = level;
            // The floors are parted by spaces in the cases and by semicolons for XmlRow: "101 201"
            // becomes "101;201", and each gets a record with its STAGE_10 cleared.
            foreach (int floor in XmlRow.Ints(floors.Replace(' ', ';')))
                player.clearStageInfo.Add(new() { ["FLOOR_ID"] = floor, ["STAGE_10"] = 1 });
            player.WinPortraits();
            // The second call must add nothing: the lists below would show a portrait twice.
            player.WinPortraits();
        });
        Assert.Equal((borders, faces), (string.Join(' ', Stored.addBorder), string.Join(' ', Stored.addFace)));
    }

    [Fact]
    public void First_times_are_rewarded_once()
    {
        Gives(new VIEW_HELP(UIHelpDialog.eTYPE.eFORGE), (ePAY_TYPE.eCASH_STONE, 5));
        Assert.True(UserInfo.Instance.IsHelpClear(UIHelpDialog.eTYPE.eFORGE));
        Refused(new VIEW_HELP(UIHelpDialog.eTYPE.eFORGE), Taken);
        // Refused although this test has not asked for it before, so its reward counts as taken
        // from the start.
        Refused(new VIEW_HELP(UIHelpDialog.eTYPE.eQUEST_1), Taken);

        Gives(new CLEAR_EASTER_EGG(eEASTER_EGG_FLAG.eCREDIT_SEE_END), (ePAY_TYPE.eCASH_STONE, 30));
        Refused(new CLEAR_EASTER_EGG(eEASTER_EGG_FLAG.eCREDIT_SEE_END), Taken);
        // This one is rewarded with a skin instead of cash: exactly one, which the game's tables
        // have to know.
        Send(new CLEAR_EASTER_EGG(eEASTER_EGG_FLAG.eMARATHONER));
        Assert.NotNull(CharacterInfoManager.Instance.GetSkinInfoById(Assert.Single(UserInfo.Instance.m_listAdvSkinId)));
    }

    [Fact]
    public void The_introduction_goes_on_also_when_a_step_comes_twice()
    {
        Change(player => player.tutorialFlag = 1);
        // The saved option goes along with the first request only; the second form below is
        // without it.
        OptionManager.Instance.Save("showSynopsis1", true, true);
        Gives(new CLEAR_TUTORIAL((int)eTUTORIAL_FLAG.eFIRST_EMPL), (ePAY_TYPE.eGOLD, 1000), (ePAY_TYPE.eCASH_STONE, 10));
        Assert.Equal("/tutorial/clear_tutorial.php step=2 showSynopsis1=1", Forms[^1]);
        // Makes the game forget the step, as if the first answer had been lost. The server then
        // gives nothing more, but it doesn't refuse either, and the game has the step marked as
        // done again.
        UserInfo.Instance.TutorialFlag = 0;
        Gives(new CLEAR_TUTORIAL((int)eTUTORIAL_FLAG.eFIRST_EMPL));
        Assert.Equal("/tutorial/clear_tutorial.php step=2", Forms[^1]);
        Assert.True(UserInfo.Instance.IsTutorialClear(eTUTORIAL_FLAG.eFIRST_EMPL));
    }
}
