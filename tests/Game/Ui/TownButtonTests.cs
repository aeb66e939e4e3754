/*
 * Sets up a player's progress in the town and checks which lessons, buttons, marks and offers
 * follow from it. Lessons are taken back with Unlearn and stages won with Win, both before
 * Hub.MainUI.Load, which brings the town up to date. Touches go through Press, which puts a button
 * of its own in the middle of the screen, while looks are read from the town's own buttons found
 * by Button.
 */
using static Cairnwake.Game.UI_MainMenu_Button.MainMenuType;
using static Cairnwake.Game.UIManager;
using static Cairnwake.Game.UserInfo.eTUTORIAL_FLAG;

namespace Cairnwake.Tests;

/// <summary>What the town offers to whom, and when.</summary>
public sealed class TownButtonTests : TownTest
{
    /// <summary>
    /// Searches hidden buttons as well, since some, such as the hero offer, start inactive.
    /// </summary>
    UI_MainMenu_Button Button(UI_MainMenu_Button.MainMenuType type) =>
        World.Scene.All<UI_MainMenu_Button>(alsoHidden: true).First(button => button.m_MainMenuType == type);

    /// <summary>One of the town's own may not be there or lie anywhere, so each test brings its own.</summary>
    void Press(UI_MainMenu_Button.MainMenuType type)
    {
        // Order 29 and depth 99 are meant to put the button above the town, so that the touch at
        // 0,0 reaches it.
        SceneObject button = new Layout($"<Panel order='29' depth='99'><Widget touch='true' is='UI_MainMenu_Button' m_MainMenuType='{type}'/></Panel>").Make(Hub.MainMenuUI.Object);
        Finger("down 0,0; up");
        button.Destroy();
        // The button is gone by now; the frames let what it started take effect.
        Frames(4);
    }

    /// <summary>Nothing else greets the player than the question for a review.</summary>
    static void Greet()
    {
        OptionManager.Instance.Save("app_review_open", true, false);
        // A task already completed stands in for the platform's review request, so nothing is
        // waited for.
        Services.Current.Review = () => Task.CompletedTask;
    }

    /// <summary>Only the first lesson that is due begins, and then nothing else greets the player.</summary>
    [Theory]
    [InlineData(new[] { eTEAM_SETTING, eFIRST_EMPL }, new[] { 10101, 10110 }, 0, 5, 0)]
    [InlineData(new[] { eTEAM_SETTING, eEQUIP_ITEM }, new[] { 10101 }, 0, 1, 0)]
    [InlineData(new[] { eEQUIP_ITEM, eEQUIP_UPGRADE }, new[] { 10101, 10103 }, 0, 3, 0)]
    [InlineData(new[] { eEQUIP_ITEM, eEQUIP_UPGRADE }, new[] { 10103 }, 0, 9, 0)]
    [InlineData(new[] { eQUEST }, new[] { 10107 }, 0, 10, 0)]
    [InlineData(new[] { eENTER_WD, eSPECIAL_STORE }, new[] { 10109, 20101 }, 0, 19, 0)]
    [InlineData(new[] { eENTER_HT, eSPECIAL_STORE }, new[] { 20104, 20101 }, 0, 11, 0)]
    [InlineData(new[] { eENTER_HT, eENTER_DD }, new[] { 20104, 40102 }, 301, 20, 301)]
    [InlineData(new[] { eENTER_DD, eSUPPORT }, new[] { 40102, 10110 }, 0, 21, 0)]
    [InlineData(new[] { eSUPPORT }, new[] { 10110 }, 301, 16, 301)]
    [InlineData(new[] { eSUPPORT, eENTER_ARENA }, new[] { 10110, 20110 }, 0, 16, 101)]
    [InlineData(new[] { eENTER_ARENA }, new[] { 10110, 20110 }, 0, 16, 201)]
    [InlineData(new[] { eENTER_DD, eSUPPORT, eENTER_ARENA }, new[] { 20104 }, 0, 0, 0)]
    public void The_next_lesson(UserInfo.eTUTORIAL_FLAG[] open, int[] won, int toldOfFloor, int step, int floor)
    {
        // A lesson is due if it is unlearned and its stage is won. With support and arena both due
        // the step is 16 and the floor 101, with the arena alone 16 and 201. A floor already told
        // of, such as 301, is kept.
        Unlearn(open);
        Win(won);
        UserInfo.Instance.FirstClearFloorId = toldOfFloor;
        Greet();
        Hub.MainUI.Load();
        Frames(2);
        // Step 0 means no lesson was due, and only then may the review question appear.
        Assert.Equal((step, floor, step == 0), (Hub.MainMenuTutorial.Step, UserInfo.Instance.FirstClearFloorId, Dialog != null));
    }

    [Fact]
    public void The_quests_open_with_their_stage()
    {
        UI_MainMenu_Button quests = Button(ENTRANCE_QUEST);
        // Locked shows in three ways: the picture is grey, its touch box is off and the lock is
        // there.
        Assert.True(quests.Get<Picture>()!.Grey && !quests.Get<TouchBox>()!.On && quests.Object.Find("iconQuestLock")!.Active);
        // The pressed button has a live touch box, so the menu must be refused by the button's own
        // check and not just by the box.
        Press(ENTRANCE_QUEST);
        Assert.Equal(eMAINMENU_STATE.eLOBBY, Hub.MainMenuState);
        Win(10107);
        // Winning the stage alone doesn't repaint the town's button; Load does.
        Hub.MainUI.Load();
        Assert.False(quests.Get<Picture>()!.Grey || !quests.Get<TouchBox>()!.On || quests.Object.Find("iconQuestLock")!.Active);
        Press(ENTRANCE_QUEST);
        Assert.Equal(eMAINMENU_STATE.eQUEST, Hub.MainMenuState);
    }

    [Theory]
    [InlineData(ENTRANCE_FLOOR, true)]
    [InlineData(ENTRANCE_DUNGEON, true)]
    [InlineData(ENTRANCE_DESCENT_DUNGEON, true)]
    [InlineData(ENTRANCE_FORGE, false)]
    public void With_a_full_bag_nobody_goes_where_things_are_found(UI_MainMenu_Button.MainMenuType type, bool isKept)
    {
        // At level 0 one slot is enough to make the bag full.
        UserInfo.Instance.invenLvl = 0;
        UserInfo.Instance.ListInventory.Add(new ItemSlot());
        Press(type);
        // Those kept back stay in the lobby and are told why, by a dialog or a dialog panel. The
        // forge opens with neither.
        Assert.Equal((isKept, isKept), (Hub.MainMenuState == eMAINMENU_STATE.eLOBBY, Dialog != null || Hub.IsDialogPanelActive()));
        // A refused press must leave nothing pending.
        Assert.Equal(0, World.Busy);
    }

    [Fact]
    public void The_first_hero_is_hired_before_anything_else()
    {
        // Entered while all is learned, so that there is a menu to leave when the first hire is
        // taken back.
        Press(ENTRANCE_FORGE);
        Unlearn(eFIRST_EMPL);
        Press(ENTRANCE_EXIT);
        Assert.Equal((eMAINMENU_STATE.eFORGE, TextManager.Instance.GetClientText("CODE_1204")), (Hub.MainMenuState, Dialog!.labelMemo.Text));
        // With all bits set, every lesson counts as learned, the first hire included.
        UserInfo.Instance.TutorialFlag = -1;
        // Removed by hand, so that a dialog found at the end could only be a new one.
        Dialog.Object.Destroy();
        Press(ENTRANCE_EXIT);
        Assert.Equal((eMAINMENU_STATE.eLOBBY, true), (Hub.MainMenuState, Dialog == null));
    }

    /// <summary>When the time of one is over, the next takes its place at once, and in the end the button goes.</summary>
    [Fact]
    public void Offers_for_heroes_follow_each_other()
    {
        DateTime now = TimeManager.Instance.GetServerTime();
        // The first offer lasts one second, the second a day, 2 hours, 3 minutes and 5 seconds.
        foreach (TimeSpan rest in (TimeSpan[])[new(0, 0, 1), new(1, 2, 3, 5)])
            UserInfo.Instance.ListAdvPackageInfo.Add(new UserAdvPackageInfo { AdvCharIndex = 4, IsBuyAble = true, EndDate = now + rest });
        UI_MainMenu_Button offer = Button(eADV_PACKAGE), games = Button(eGPGS);
        Label time = offer.Object.Find("labelText")!.Get<Label>()!;
        Assert.Equal((false, -60), (offer.Object.Active, games.Pose.Y));

        Hub.MainUI.Load();
        // The offer appears and the games button makes room, moving from -60 to -145.
        Assert.Equal((true, -145, "00:00:01"), (offer.Object.Active, games.Pose.Y, time.Text));
        int parts = offer.Object.ChildCount;
        Seconds(1.1f);
        // After 1.1 seconds the first offer is over and 02:03:03 is left of the second, its day
        // not in the text. An equal child count shows that the change adds no parts to the button.
        Assert.Equal((true, "02:03:03", parts), (offer.Object.Active, time.Text, offer.Object.ChildCount));
        UserInfo.Instance.ListAdvPackageInfo.Clear();
        Hub.MainUI.Load();
        Assert.Equal((false, -60), (offer.Object.Active, games.Pose.Y));
    }

    [Fact]
    public void What_waits_is_marked_and_told()
    {
        ShopManager.Instance.Parse("Shop");
        UserInfo user = UserInfo.Instance;
        // The live list and not a copy, so it shows what later calls to Load add.
        List<UIGuideAchieve.eTYPE> told = Hub.MainUI.uiGuideAchieve.ListGuide;
        bool IsMarked(string icon) => World.Scene.All<Picture>(alsoHidden: true).First(mark => mark.Object.Name == icon).Object.Active;
        // Both dates lie a day ahead, so no event is waiting at first.
        user.rouletteDate = user.ScarecrowDate = TimeManager.Instance.GetServerTime().AddDays(1);
        Hub.MainUI.Init();
        Assert.False(Hub.MainUI.IconEventVisible() || IsMarked("iconEventNew"));

        user.IsFriendUpdateAble = true;
        Hub.MainUI.Load();
        Assert.True(IsMarked("iconFriendRequestNew") && IsMarked("iconPackageNew"));
        // IsFriendUpdateAble sets a mark but is not worth telling; IsFriendRequest below is told.
        Assert.Empty(told);

        // An entry for 521 takes the package's mark away, and the default roulette date, long
        // past, brings the event's.
        user.dicShopBuyTime[521] = new UserShopInfo();
        user.rouletteDate = default;
        user.IsFriendRequest = true;
        Hub.MainUI.Load();
        // Loaded twice on purpose: what has been told must not be listed again.
        Hub.MainUI.Load();
        Assert.True(IsMarked("iconEventNew") && !IsMarked("iconPackageNew"));
        Assert.Equal([UIGuideAchieve.eTYPE.eEVENT, UIGuideAchieve.eTYPE.eFRIEND_REQUEST], told);
    }

    [Theory]
    [InlineData(BattleModeBase.eMODE.eTUTORIAL, false)]
    [InlineData(BattleModeBase.eMODE.eSTAGE, true)]
    public void Nobody_talks_in_the_first_battle(BattleModeBase.eMODE mode, bool isOpen)
    {
        TQSceneManager.Instance.MoveScene(GlobalVariable.STR_SCENE_DUNGEON);
        Frames(20, 0.1f);
        // The mode has to be set before ShowChat, which opens nothing in the tutorial battle.
        Fight(mode);
        Hub.ShowChat();
        Assert.Equal(isOpen, Hub.IsChatUISetActive());
    }
}
