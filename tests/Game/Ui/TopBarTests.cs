/*
 * Checks the bar above the town's menus: stamina and keys that come back with time, the chosen
 * material, menu titles, help, chat messages and timed events. The constructor builds the town in
 * the lobby with a player whose stamina limit is 100. Tests then change UserInfo or the server
 * time, call the bar's Load methods and read its parts by object name. Values set on the user
 * directly show up only after such a call, whereas news told by the user reaches the bar by
 * itself.
 */
using System.Globalization;
using static Cairnwake.Game.UIManager;
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Tests;

/// <summary>The bar over the town's menus.</summary>
public sealed class TopBarTests : ScreenTest
{
    public TopBarTests()
    {
        CustomAssetBundleManager.Instance.AllScriptParse();
        Hub.MainMenuUI = ResourceManager.CreateGameObject<MainMenuUISet>("town");
        Hub.MainMenuState = eLOBBY;
        User.LastLoginDate = TimeManager.Instance.GetServerTime(); // no new day begins
        // The lowest level with a stamina limit of 100 is looked up, so the expected "98/100" and
        // the like don't depend on the level table's order of limits.
        User.Level = Enumerable.Range(1, 100).First(level => UserLevelUpManager.Instance.GetLevelInfoLvl(level)?.maxStamina == 100);
    }

    static UserInfo User => UserInfo.Instance;
    static TopBarUISet Bar => Hub.TopbarUI;

    /// <summary>
    /// Hidden parts are found too, so a test can tell hidden from missing. Single throws if the
    /// name is absent or occurs twice below the root; passing another root keeps a common name such
    /// as "icon" unique.
    /// </summary>
    static T Part<T>(string name, Component? of = null) where T : Component =>
        (of == null ? Bar : of).Object.AllBelow<T>(alsoHidden: true).Single(part => part.Object.Name == name);

    /// <summary>What stands there; none while it isn't shown.</summary>
    static string? Read(string name) => Part<Label>(name).IsShown ? Part<Label>(name).Text : null;

    /// <summary>
    /// One fixed day for all times, so rows can be compared by their clock time alone.
    /// </summary>
    static DateTime Time(string text) => DateTime.Parse("2026-05-04 " + text, CultureInfo.InvariantCulture);

    void Touch(Component part)
    {
        Vector3 at = part.Pose.WorldPosition;
        // The second of waiting lets what the touch started run before the next assertion.
        Finger(FormattableString.Invariant($"down {at.X},{at.Y}; up; wait 1"));
    }

    /// <summary>What came back while nobody looked is there at the first look. The one that fills it up starts no new wait.</summary>
    [Theory]
    [InlineData(ePAY_TYPE.eSTAMINA, 95, "10:00", "10:10", 98, "10:09", "02:00")]
    [InlineData(ePAY_TYPE.eSTAMINA, 97, "10:00", "10:10", 100, "10:06", null)]
    [InlineData(ePAY_TYPE.eSTAMINA, 99, "10:00", "10:02:50", 99, "10:00", "00:10")]
    [InlineData(ePAY_TYPE.eSTAMINA, 99, "10:00", "10:03", 100, "10:00", null)]
    [InlineData(ePAY_TYPE.eSTAMINA, 0, "00:00", "23:00", 100, "04:57", null)]
    [InlineData(ePAY_TYPE.eSTAMINA, 120, "10:00", "10:10", 120, "10:00", null)]
    [InlineData(ePAY_TYPE.eARENA_KEY, 2, "10:00", "11:30", 3, "11:00", "30:00")]
    [InlineData(ePAY_TYPE.eARENA_KEY, 2, "10:00", "11:00", 3, "11:00", "01:00:00")]
    [InlineData(ePAY_TYPE.eHT_KEY, 2, "10:00", "20:00", 2, "10:00", null)]
    public void What_comes_back_with_time(ePAY_TYPE goods, int count, string since, string now, int then, string thenSince, string? clock)
    {
        (User.Stamina, User.ArenaKey, User.HTKey, User.StaminaTime, User.ArenaKeyTime) = (count, count, count, Time(since), Time(since));
        // Stamina takes 3 minutes a point: 95 at 10:00 is 98 at 10:10, counted from 10:09, with 2
        // minutes to go. The point that reaches the limit leaves the start time alone, so 97 ends
        // at 100 with 10:06, not 10:09. Arena keys take an hour each and stop at 5; the eHT_KEY
        // count doesn't grow.
        TimeManager.Instance.SetCurrentTime(Time(now).ToString("s"));
        Bar.LoadStamina(goods);
        // Read before any frame runs, since the clock goes on counting down during the frames
        // below.
        if (clock is not null)
            Assert.Equal(clock, Read("labelStaminaTime"));
        Frames(100, 0.01f);
        // Whether the clock is hidden is judged only after the frames, when the bar has had time
        // to update.
        Assert.Equal(clock is null, Read("labelStaminaTime") is null);
        Assert.Equal($"{then}/{(goods == ePAY_TYPE.eSTAMINA ? 100 : 5)}", Read("labelStamina"));
        // For eHT_KEY the arena key's time is compared, which must not have moved either.
        Assert.Equal((then, Time(thenSince)), goods switch
        {
            ePAY_TYPE.eSTAMINA => (User.Stamina, User.StaminaTime),
            ePAY_TYPE.eARENA_KEY => (User.ArenaKey, User.ArenaKeyTime),
            _ => (User.HTKey, User.ArenaKeyTime),
        });
    }

    /// <summary>Nothing is counted where nobody sees it.</summary>
    [Fact]
    public void The_clock_stops_with_the_bar()
    {
        (User.Stamina, User.StaminaTime) = (50, TimeManager.Instance.GetServerTime());
        Bar.Load(true);
        Assert.Equal("03:00", Read("labelStaminaTime"));
        Bar.Object.Active = false;
        // Thirty minutes are worth ten points, but with the bar inactive the second that follows
        // must not credit them.
        User.StaminaTime -= TimeSpan.FromMinutes(30);
        Seconds(1);
        Assert.Equal(50, User.Stamina);
        Bar.Object.Active = true;
        // Becoming active doesn't start the clock again; the Load below does, and credits the ten
        // points: 50 + 30 / 3 = 60.
        Assert.Null(Read("labelStaminaTime"));
        Bar.Load(false);
        Assert.Equal("60/100", Read("labelStamina"));
    }

    /// <summary>The bar hears of what an answer brings, also when another listener fails, and knows at its return what it has missed.</summary>
    [Fact]
    public void What_answers_change_is_seen()
    {
        // This listener throws at each piece of news. The label must change all the same, and the
        // failure goes to the log, where Earn announces it beforehand.
        User.Changed += news => throw new InvalidOperationException("broken");
        Bar.Load(true);
        Earn();
        Assert.Equal("100", Read("labelGold"));
        Bar.Object.Active = false;
        Earn();
        // No Load follows, so the bar must fetch the missed 100 gold on becoming active.
        Bar.Object.Active = true;
        Assert.Equal("200", Read("labelGold"));

        void Earn()
        {
            World.Log.Expect("could not show Money");
            User.UpdateInfo(Json.Parse("""{"addGold":100}"""));
            User.TellNews();
        }
    }

    /// <summary>
    /// In the lobby, forge, tower, arena and agit rows the menu decides, whatever the team is for:
    /// eARENA counts arena keys even with a tower team. eBATTLE_SETTING goes by the team's mode,
    /// giving tower keys for one and stamina for another.
    /// </summary>
    [Theory]
    [InlineData(eLOBBY, BattleModeBase.eMODE.eNONE, ePAY_TYPE.eSTAMINA)]
    [InlineData(eFORGE, BattleModeBase.eMODE.eARENA, ePAY_TYPE.eSTAMINA)]
    [InlineData(eHARDSHIP_TOWER, BattleModeBase.eMODE.eFRIENDSHIP_MATCH, ePAY_TYPE.eHT_KEY)]
    [InlineData(eARENA, BattleModeBase.eMODE.eHARD_SHIP_TOWER, ePAY_TYPE.eARENA_KEY)]
    [InlineData(eFRIEND, BattleModeBase.eMODE.eFRIENDSHIP_MATCH, ePAY_TYPE.eARENA_KEY)]
    [InlineData(eLOBBY, BattleModeBase.eMODE.eFRIENDSHIP_MATCH, ePAY_TYPE.eSTAMINA)]
    [InlineData(eBATTLE_SETTING, BattleModeBase.eMODE.eHARD_SHIP_TOWER, ePAY_TYPE.eHT_KEY)]
    [InlineData(eADV_INFO, BattleModeBase.eMODE.eARENA, ePAY_TYPE.eARENA_KEY)]
    [InlineData(eARENA_DEFENSE_SETTING, BattleModeBase.eMODE.eARENA, ePAY_TYPE.eARENA_KEY)]
    [InlineData(eBATTLE_SETTING, BattleModeBase.eMODE.eSTAGE, ePAY_TYPE.eSTAMINA)]
    [InlineData(eAGIT, BattleModeBase.eMODE.eHARD_SHIP_TOWER, ePAY_TYPE.eSTAMINA)]
    public void A_menu_is_entered_with_what_the_bar_counts(eMAINMENU_STATE menu, BattleModeBase.eMODE team, ePAY_TYPE counted)
    {
        // Menu and team have to be set before Load, which picks the currency from them.
        Hub.MainMenuState = menu;
        Hub.AgitUI.Init(GoalOf(team));
        Bar.Load(true);
        // The format "D" gives the enum's number, which is also the name of the icon's image.
        Assert.Equal($"{counted:D}", Part<Picture>("iconStamina").Image);
        Assert.Equal(counted == ePAY_TYPE.eSTAMINA, Part<Picture>("btnStaminaCharge").Object.ActiveInScene);
    }

    /// <summary>The player's choice stays; a shop shows its own currency only for as long as it is there.</summary>
    [Fact]
    public void One_material_of_the_players_choice()
    {
        (User.seed, User.friendToken, User.arenaToken, User.darkPice, User.Mileage) = (1000, 2000, 3000, 4000, 5000);
        Bar.Load(false);
        Assert.Equal("1,000", Read("labelMatCnt"));
        Bar.LoadMat(ePAY_TYPE.eMILEAGE);
        Bar.Load(false);
        Assert.Equal("5,000", Read("labelMatCnt"));
        // Load(false) keeps the mileage that LoadMat put there; Load(true) drops it and returns to
        // the player's own material, the seed.
        Bar.Load(true);
        Assert.Equal("1,000", Read("labelMatCnt"));

        // Something touchable outside the list, well below the bar, to close the list with.
        Picture beside = new Layout("<Picture at='0,-200' touch='true'/>").Make(Stage).Get<Picture>()!;
        Touch(Part<Picture>("btnMatView"));
        Seconds(0.5f);
        Assert.True(Bar.IsOpenMat);
        BtnTopbarMat[] offered = [.. Bar.Object.AllBelow<BtnTopbarMat>()];
        // The material on view, the seed, is not offered, which leaves four in this order.
        Assert.Equal([ePAY_TYPE.eFRIEND_TOKEN, ePAY_TYPE.eARENA_TOKEN, ePAY_TYPE.eDARK_TOKEN, ePAY_TYPE.eMILEAGE], offered.Select(button => button.type));
        Touch(beside); // a touch on anything else closes it
        Assert.False(Bar.IsOpenMat);
        Touch(Part<Picture>("btnMatView"));
        Seconds(0.5f);
        Touch(offered[2]);
        // Index 2 is the dark token. Touching it closes the list, shows its amount and stores it
        // as the player's choice.
        Assert.Equal((false, "4,000", (int)ePAY_TYPE.eDARK_TOKEN), (Bar.IsOpenMat, Read("labelMatCnt"), User.GetViewTopBarMatType()));

        // Asking for eHEART leaves the 4,000 of the dark token standing.
        Bar.LoadMat(ePAY_TYPE.eHEART);
        Assert.Equal(("14", "4,000"), (Part<Picture>("iconMat").Image, Read("labelMatCnt")));
    }

    /// <summary>Each menu pushes the title of the one before away, and a step back does so from the other side.</summary>
    [Fact]
    public void A_menus_title_takes_the_players_place()
    {
        // A name that looks like a colour tag must appear as typed and not colour the text.
        User.name = "[ff0000]";
        Bar.Load(true);
        Bar.OffReturnBtn();
        Seconds(1);
        Assert.Equal((null, 1), (Read("labelReturn"), Part<Widget>("layoutMaster").Alpha));
        Assert.EndsWith(Markup.Literal("[ff0000]"), Read("labelName"));

        Bar.OnReturnBtn("Forge", UIHelpDialog.eTYPE.eFORGE, 1, false);
        Seconds(1);
        // Two labels take turns: one carries the title that leaves, the other the title that
        // comes.
        Label forge = Part<Label>("labelReturn"), next = Part<Label>("labelReturn2");
        float rest = forge.Pose.X;
        Assert.Equal((null, "Forge", 1), (Read("labelName"), Read("labelReturn"), Part<Widget>("layoutReturn").Alpha));

        Bar.OnReturnBtn("Store", UIHelpDialog.eTYPE.eNONE, 1, false);
        // Read before a frame runs: the old title is still at rest and opaque, the new one waits
        // 30 to the right, transparent.
        Assert.Equal((rest, 1, rest + 30, 0), (forge.Pose.X, forge.Alpha, next.Pose.X, next.Alpha));
        Seconds(0.2f);
        // A turn begun during another first puts the arriving title at its place, then starts the
        // new move. Going back, the Forge title comes from 30 to the left and the Store title
        // leaves to the right.
        Bar.OnReturnBtn("Forge", UIHelpDialog.eTYPE.eFORGE, 1, true); // before the store has arrived
        Assert.Equal((rest, 1, rest - 30, 0), (next.Pose.X, next.Alpha, forge.Pose.X, forge.Alpha));
        Seconds(1);
        Assert.Equal((rest + 30, 0, rest, 1), (next.Pose.X, next.Alpha, forge.Pose.X, forge.Alpha));
        Assert.Equal("Forge", forge.Text);

        Bar.OffReturnBtn();
        Seconds(1);
        Assert.Equal((null, 1), (Read("labelReturn"), Part<Widget>("layoutMaster").Alpha));
        Assert.NotNull(Read("labelName"));

        Bar.OnReturnBtn("Forge", UIHelpDialog.eTYPE.eNONE, 1, false);
        Bar.OnReturnBtn("Store", UIHelpDialog.eTYPE.eNONE, 1, false);
        Bar.OffReturnBtn(); // before the store has arrived
        // OffReturnBtn ends the unfinished change, so the next title starts in the first label
        // again and the second stays transparent.
        Bar.OnReturnBtn("Tavern", UIHelpDialog.eTYPE.eNONE, 1, false);
        Seconds(1);
        Assert.Equal(("Tavern", 1, 0), (forge.Text, forge.Alpha, next.Alpha));
    }

    /// <summary>It pops up for another page than before, and calls for attention until the page was read.</summary>
    [Fact]
    public void The_help_of_a_menu()
    {
        BtnHelp help = Bar.BtnHelp_;
        Bar.OnReturnBtn("Forge", UIHelpDialog.eTYPE.eFORGE, 1, false);
        // A new page makes the button grow from nothing, hence scale 0 right after the call.
        Assert.Equal(0, help.Pose.Scale.X);
        Seconds(1.2f);
        Assert.Equal(1, help.Pose.Scale.X);
        // The icon pulses while the page is unread, so after 1.2 seconds its scale is off 1.
        Assert.NotEqual(1, Part<Picture>("icon", help).Pose.Scale.X);
        // -1 sets all bits, so every page counts as read. LoadAnimator has to be called for the
        // button to notice.
        User.HelpFlag = -1;
        help.LoadAnimator();
        Seconds(0.3f);
        Assert.Equal(1, Part<Picture>("icon", help).Pose.Scale.X);

        Bar.OnReturnBtn("Forge", UIHelpDialog.eTYPE.eFORGE, 2, false);
        // Another SubIndex of the same type is taken over without popping up again; another type
        // starts from 0.
        Assert.Equal((1, 2), (help.Pose.Scale.X, help.SubIndex));
        Bar.OnReturnBtn("Store", UIHelpDialog.eTYPE.eSTORE, 1, false);
        Assert.Equal(0, help.Pose.Scale.X);
        Bar.OnReturnBtn("Friends", UIHelpDialog.eTYPE.eNONE, 1, false);
        Seconds(1);
        Assert.False(help.IsShown);
    }

    /// <summary>At the edge of every window, in the middle of a move too.</summary>
    [Fact]
    public void The_player_stays_at_the_edge()
    {
        Widget player = Part<Widget>("layoutMaster");
        float rest = player.Pose.X;
        Bar.OffReturnBtn();
        // Two frames in, the move back is still running when the window changes, so it must end at
        // the new edge and not at the one it started for.
        Frames(2);
        World.Screen.Resize(1600, 720);
        Seconds(1);
        // Positions count from the middle, so the left edge moves by half of the added width.
        Assert.Equal(rest - 160, player.Pose.X);
    }

    /// <summary>What a chat says is seen for five seconds, and longer if more is said.</summary>
    [Fact]
    public void A_message_stays_for_a_moment()
    {
        Bar.StartAlarm("One");
        Seconds(4);
        Bar.StartAlarm("Two");
        Seconds(4);
        // Eight seconds after "One" but four after "Two": the second message began a new wait of
        // five seconds. At 9.5 seconds that is over too.
        Assert.Equal("Two", Read("labelAlarm"));
        Seconds(1.5f);
        Assert.Null(Read("labelAlarm"));
        Bar.StartAlarm("Three");
        Bar.OffReturnBtn();
        // Returning to the player's view removes a message at once, without its five seconds.
        Assert.Null(Read("labelAlarm"));
    }

    [Theory]
    [InlineData(90, true)]
    [InlineData(0, false)]
    [InlineData(-1, false)]
    public void A_blessing_is_told_while_it_lasts(int minutes, bool isTold)
    {
        // An end equal to the present time already counts as over, as the row with 0 minutes
        // shows.
        User.DicBuffInfo[1] = new UserBuffInfo { EndDate = TimeManager.Instance.GetServerTime().AddMinutes(minutes) };
        Bar.Load(true);
        Bar.OffReturnBtn();
        Assert.Equal(isTold ? ["time_event_2"] : [], Bar.Object.AllBelow<Picture>().Where(sign => sign.Object.Name == "iconTimeEvent").Select(sign => sign.Image));
        Bar.LoadTimeEventPanel();
        Assert.Equal(isTold, Read("labelEvent") is not null);
        if (!isTold)
            return;
        Assert.EndsWith(UtilFunc.TimeText(TimeSpan.FromMinutes(minutes), true), Read("labelEvent"));
        // The same call opens the panel and closes it again.
        Bar.LoadTimeEventPanel();
        Assert.Null(Read("labelEvent"));
    }

    [Fact]
    public void A_gift_is_waited_for()
    {
        BtnKeyPush push = new Layout("<BtnKeyPush><Object name='layoutKeyTime'><Label name='labelKeyTime'/></Object><Object name='iconKey'/></BtnKeyPush>").Make(Stage).Get<BtnKeyPush>()!;
        // Without a date set by the test there is nothing to wait for.
        Assert.True(push.IsRecevie);
        // 3661 seconds are one hour, one minute and one second.
        User.StaminaPushDate = TimeManager.Instance.GetServerTime().AddSeconds(3661);
        push.StartPushTime();
        Label clock = push.Object.AllBelow<Label>().Single();
        Assert.Equal((false, "01:01:01"), (push.IsRecevie, clock.Text));
        // 61 seconds remain, and one later the clock says 01:00. StartPushTime isn't called again,
        // so the running clock must read the date anew. After 61 more seconds the wait is over and
        // the clock hides.
        User.StaminaPushDate = User.StaminaPushDate.AddHours(-1);
        Seconds(1);
        Assert.Equal("01:00", clock.Text);
        Seconds(61);
        Assert.True(push.IsRecevie && !clock.IsShown);
    }
}
