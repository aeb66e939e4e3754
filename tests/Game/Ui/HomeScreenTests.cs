/*
 * Plays the pages of the heroes' base by touch and compares three things: what a page shows, what
 * the shared user data holds and which requests are found in Forms. The base is already open when
 * a test begins, since the constructor of HomeTest goes there, so a test only picks its page or
 * dialog. Touch lets 0.2 seconds pass by itself, and the further waits give dialogs and answers
 * their time, so the order of touch, wait and check has to be kept.
 */
using static Cairnwake.Game.UIManager;

namespace Cairnwake.Tests;

/// <summary>What else is done in the heroes' base: leaders learn, heroes go on errands.</summary>
public sealed class HomeScreenTests : HomeTest
{
    static UserInfo User => UserInfo.Instance;

    [Fact]
    public void A_leader_goes_to_learn_and_is_back_by_itself()
    {
        Home.ChangeLayout(false, BtnAgitTab.eTYPE.eMASTER_INFO);
        UIMasterInfo page = Home.UIMasterInfo;
        int level = User.GetLeaderLvl(1);
        Touch(page.btnLeaderUpgrade);
        Seconds(0.5f);
        Touch(Hub.UILeaderUpgradeDialog.Object.Find("btnOk")!.Get<Picture>()!);
        Seconds(1);
        Assert.Single(Forms, form => form.StartsWith("/agit/leader_upgrade.php"));
        // While a leader learns, the remaining time and the button for finishing at once take the
        // place of the ordinary button.
        Assert.True(page.layoutRemainTime.Active && page.btnUpgradeAtOnce.Object.Active && !page.btnLeaderUpgrade.Object.Active);

        // Buttons count from 0 and jobs from 1, so button 1 is job 2. The remaining time belongs
        // to job 1 and has to vanish here.
        Touch(page.btnClassSelect[1]);
        Assert.Equal((2, false), (page.jobId, page.layoutRemainTime.Active));
        Touch(page.btnClassSelect[0]);
        // One single frame takes all the time that is left and a second more: with 600 seconds to
        // go it lasts 601. Nothing is touched afterwards, so the request for completion must come
        // from the page itself.
        Frames(1, (float)(User.DicLeaderUpgradeInfo[1].CompleteDate - TimeManager.Instance.GetServerTime()).TotalSeconds + 1);
        Seconds(2);
        Assert.Single(Forms, form => form.StartsWith("/agit/leader_upgrade_complete.php"));
        Assert.Equal((level + 1, false), (User.GetLeaderLvl(1), page.layoutRemainTime.Active));
    }

    /// <summary>The server's clock may be behind, and then the leader isn't forgotten.</summary>
    [Fact]
    public void A_leader_who_is_refused_is_asked_for_again()
    {
        Home.ChangeLayout(false, BtnAgitTab.eTYPE.eMASTER_INFO);
        // The end lies one second in the past, so the page has reason to ask as soon as it is
        // loaded.
        User.DicLeaderUpgradeInfo[1] = new UserLeaderUpgradeInfo { eJob = 1, Lvl = 23, CompleteDate = TimeManager.Instance.GetServerTime().AddSeconds(-1) };
        Home.UIMasterInfo.Load();
        Seconds(5);
        Assert.Single(Forms, form => form.StartsWith("/agit/leader_upgrade_complete.php"));
        // The count covers both waits: one request in the first 5 seconds, and just one more in
        // the next 12.
        Seconds(12);
        Assert.Equal(2, Forms.Count(form => form.StartsWith("/agit/leader_upgrade_complete.php")));
    }

    [Fact]
    public void Three_heroes_who_suit_an_errand_are_sent_and_called_back()
    {
        Home.ChangeLayout(false, BtnAgitTab.eTYPE.eSUPPORT);
        UIAgitSupport page = Home.UISupport;
        Assert.Equal([2, 1, 1, 1, 1, 0], page.uiSupportRow.Select(row => row.userSupportInfo!.GetSortIndex()));
        UserSupportInfo done = page.uiSupportRow[0].userSupportInfo!;
        // The first row holds a finished errand, and a touch ends it. Its state falls back to
        // eNONE, which leaves a free errand for the steps below.
        Touch(page.uiSupportRow[0].btnSupport);
        Seconds(1);
        Assert.Equal((int)UserSupportInfo.eSTATE.eNONE, done.GetState());
        Hub.CloseDialog();

        UIAgitSupportRow row = page.uiSupportRow[0];
        Touch(row.btnSupport);
        Assert.Same(row, page.EditRow);
        // Going back while a row is edited ends only the editing; the player stays in the base.
        Hub.BackToMenu();
        Assert.Equal((UIAgitSupport.eSTATE.eNONE, eMAINMENU_STATE.eAGIT), (page.state, Hub.MainMenuState));
        Touch(row.btnSupport);
        // With nobody chosen this touch fills the row and sends nothing. Only the touch after the
        // row is complete starts the errand, which is why a single request is expected further
        // down.
        Touch(page.btnStart); // chooses for the player
        Assert.True(row.IsStartAble());
        AdvInfo[] chosen = [.. row.Heroes];
        int worst = chosen.Min(page.BonusOf);
        // A hero left out may equal the worst one chosen but not beat him: with 30, 20 and 20
        // chosen, another 20 passes and a 25 fails. Heroes already on an errand don't count.
        Assert.All(User.m_listAdvInfo.Where(hero => !chosen.Contains(hero) && !User.IsAdvSupporting(hero.id)), hero => Assert.True(page.BonusOf(hero) <= worst));
        // A touch on a chosen hero takes him out and the others close up, so of places 0, 1 and 2
        // the heroes of 0 and 2 remain. ShowHero then brings him back.
        Touch(row.btnSupportChar[1]);
        Assert.Equal([chosen[0], chosen[2]], row.Heroes);
        Home.ShowHero(chosen[1]);

        UserSupportInfo errand = row.userSupportInfo!;
        Touch(page.btnStart);
        Seconds(1);
        Assert.Single(Forms, form => form.StartsWith("/agit/enter_support.php"));
        Assert.Equal((int)UserSupportInfo.eSTATE.eING, errand.GetState());
        Assert.All(chosen, hero => Assert.True(User.IsAdvSupporting(hero.id)));
        Assert.Equal(UIAgitSupport.eSTATE.eNONE, page.state);
        Assert.Contains(Hub.UILevelupPopup.Object.AllBelow<Label>(), label => label.Text.Contains(errand.EditCompleteMinutes()));
        Hub.CloseDialog();

        page.StopSupport(errand);
        // Agree touches the button twice, and still only one request may go out.
        Agree();
        Seconds(1);
        Assert.Single(Forms, form => form.StartsWith("/agit/cancel_support.php"));
        Assert.Equal((int)UserSupportInfo.eSTATE.eNONE, errand.GetState());
    }

    /// <summary>The hardest way is followed by the easiest; no request is made for that.</summary>
    [Theory]
    [InlineData(1, "Harder", 2)]
    [InlineData(3, "Harder", 1)]
    [InlineData(1, "Easier", 3)]
    public void The_ways_to_a_place_go_round(int level, string button, int next)
    {
        Home.ChangeLayout(false, BtnAgitTab.eTYPE.eSUPPORT);
        UIAgitSupportRow row = Home.UISupport.uiSupportRow[1];
        UserSupportInfo errand = row.userSupportInfo!;
        // The last two digits of the id are the level. Whole-number division clears them: 1203
        // becomes 1200, and level 1 makes it 1201.
        errand.SupportId = errand.SupportId / 100 * 100 + level;
        row.Load(errand);
        // The first touch box of the row leads to the easier way and the last one to the harder.
        Touch(row.layoutLvl.AllBelow<TouchBox>()[button == "Easier" ? 0 : ^1]);
        Assert.Equal(next, errand.SupportId % 100);
    }

    [Fact]
    public void Keepsakes_are_exchanged_for_stones()
    {
        ItemSlot pieces = User.ListInventory.First(item => item.itemInfo.IsKeepsake());
        (int owned, int cash, int treatise) = (pieces.cnt, User.cash, pieces.itemInfo.ExchangedFor);
        int before = User.GetItemCountByItemId(treatise);
        Hub.LoadPieceChange(pieces);
        Seconds(0.5f);
        UIPubPieceChange dialog = Hub.UIPubPieceChange;
        // Nothing is chosen yet, so the exchange is locked until the counter goes up.
        Assert.True(dialog.btnPieceChange.IsLock);
        HoldToRepeat more = dialog.counter.Object.Find("btnPlus")!.Get<HoldToRepeat>()!;
        Touch(more);
        Touch(more);
        // The first label tells what would be left of the pieces, the second what is gained: with
        // 7 owned, two touches give "5/7" and "2".
        Assert.Equal(($"{owned - 2}/{owned}", "2"), (dialog.labelCnt1.Text, dialog.labelCnt2.Text));
        Touch(dialog.btnPieceChange);
        Seconds(1);
        Assert.Equal((owned - 2, cash - 10, before + 2), (User.GetItemCountByItemId(pieces.itemInfo.ID), User.cash, User.GetItemCountByItemId(treatise)));
        Assert.False(Hub.IsPubPieceChangeActive());
    }
}
