/*
 * Walks through the town's menus as a player would and checks which menu, window or dialog is up
 * after each step. Go requests a menu from the hub and Back presses the back key; both let a few
 * frames pass, because a change of menu is spread over frames. Some tests write the hub's state
 * directly to pretend the player came from a menu without opening it. The base class has already
 * entered the lobby, so each test starts there, with the tutorial done and no stage won.
 */
using System.Reflection;
using static Cairnwake.Game.UIManager;
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Tests;

/// <summary>The ways through the town's menus.</summary>
public sealed class TownTests : TownTest
{
    /// <summary>
    /// The hub answers null when it refuses a change: while another is under way, or when the menu
    /// is already open and nothing new is asked of it. Only the lobby can be entered again without
    /// arguments. The not-null check therefore catches a refusal before the state is compared.
    /// </summary>
    void Go(eMAINMENU_STATE state, MenuArgs? args = null)
    {
        Assert.NotNull(Hub.ChangeMainMenuUI(state, args));
        Frames(4);
        Assert.Equal(state, Hub.MainMenuState);
    }

    /// <summary>
    /// The press has to last for a frame before the release is fed, so that the hub sees both. The
    /// four frames after it are for the menu that the key may open.
    /// </summary>
    void Back()
    {
        World.Touches.Feed(Key.Back, true);
        Frames();
        World.Touches.Feed(Key.Back, false);
        Frames(4);
    }

    /// <summary>Where the back key leads tells whether a menu was opened anew or found as it was.</summary>
    [Theory]
    [InlineData(ePUB, eFLOOR, eLOBBY)]
    [InlineData(eFISSURE_DUNGEON, eFLOOR, eLOBBY)]
    [InlineData(eARENA_DEFENSE_SETTING, eFLOOR, eARENA_DEFENSE_SETTING)]
    [InlineData(eBATTLE_REWARD, eFLOOR, eBATTLE_REWARD)]
    [InlineData(eFORGE, eACHIEVE, eLOBBY)]
    [InlineData(eGUILD, eACHIEVE, eGUILD)]
    [InlineData(eDICTIONARY, eACHIEVE, eDICTIONARY)]
    [InlineData(eACHIEVE, eFORGE, eACHIEVE)]
    [InlineData(eFLOOR, eQUEST, eLOBBY)]
    [InlineData(eAGIT, eSTORE, eAGIT)]
    [InlineData(eVIEW_USER_INFO, eAGIT, eLOBBY)]
    [InlineData(eSTORE, eSPECIAL_STORE, eLOBBY)]
    [InlineData(eDUNGEON, eHARDSHIP_TOWER, eDUNGEON)]
    [InlineData(eSTORE, eARENA, eDUNGEON)]
    [InlineData(eACHIEVE, eRUNE_DUNGEON, eLOBBY)]
    public void The_way_back(eMAINMENU_STATE from, eMAINMENU_STATE to, eMAINMENU_STATE back)
    {
        // Only the state is written, so the screen of the first menu is never built and the hub
        // decides by the state alone. The way back need not be the menu before or the lobby: from
        // eSTORE into eARENA it leads to eDUNGEON.
        Hub.MainMenuState = from;
        Go(to);
        Back();
        Assert.Equal(back, Hub.MainMenuState);
    }

    [Theory]
    [InlineData(eDUNGEON, eLOBBY, Backdrop.Shown)]
    [InlineData(eLOBBY, eFLOOR, Backdrop.Hidden)]
    [InlineData(eLOBBY, eRUNE_DUNGEON, Backdrop.Hidden)]
    [InlineData(eLOBBY, eARENA, Backdrop.Hidden)]
    [InlineData(eVIEW_USER_INFO, eARENA, Backdrop.Blurred)]
    [InlineData(eLOBBY, eARENA_DEFENSE_SETTING, Backdrop.Blurred)]
    [InlineData(eLOBBY, eFORGE, Backdrop.Blurred)]
    public void A_menu_stands_at_once_unless_the_town_is_softened_first(eMAINMENU_STATE from, eMAINMENU_STATE to, Backdrop backdrop)
    {
        Hub.MainMenuState = from;
        // The state was merely written, so this is still the lobby's own screen. That is why it
        // must be active at the end only when the lobby is the target.
        SceneObject before = Hub.PrevMenuObject!;
        Assert.NotNull(Hub.ChangeMainMenuUI(to));
        // When the town has to be blurred first, the state stays the old one until the next frame;
        // otherwise it changes within the call. The target alone does not decide: eARENA hides the
        // town when entered from the lobby, but blurs it when entered from eVIEW_USER_INFO.
        Assert.Equal(backdrop == Backdrop.Blurred ? from : to, Hub.MainMenuState);
        Assert.Null(Hub.ChangeMainMenuUI(eSTORE)); // one at a time
        Frames();
        Assert.Equal(to, Hub.MainMenuState);
        Assert.Equal(backdrop != Backdrop.Hidden, Hub.MainBackUI.Object.Active);
        Assert.Equal(to == eLOBBY, before.Active);
        // The change must be over before the same menu is asked for again. Otherwise null would
        // only mean that the hub is busy, as it did above.
        Frames(2);
        Assert.Equal(to == eLOBBY, Hub.ChangeMainMenuUI(to) is not null); // only the lobby is entered again
    }

    /// <summary>A hero's page lies on that of the heroes or of a team, and the team is still the same below it.</summary>
    [Theory]
    [InlineData(eAGIT, BtnAgitTab.eTYPE.eADV_LIST, "CODE_7")]
    [InlineData(eBATTLE_SETTING, BtnAgitTab.eTYPE.eTEAM_INFO, "CODE_458")]
    [InlineData(eARENA_DEFENSE_SETTING, BtnAgitTab.eTYPE.eTEAM_INFO, "CODE_933")]
    public void The_way_back_from_a_hero(eMAINMENU_STATE from, BtnAgitTab.eTYPE page, string title)
    {
        Go(from);
        Go(eADV_INFO);
        // The list of heroes, the team and the single hero are pages of one AgitUI, so its tabType
        // has to follow the menu both in and back out. The defense mode must be on only when the
        // hero was reached from the arena's defense team.
        Assert.Equal((BtnAgitTab.eTYPE.eCHAR_INFO, from == eARENA_DEFENSE_SETTING), (Hub.AgitUI.tabType, UserInfo.Instance.IsDefenseSettingMode));
        Back();
        Assert.Equal((from, page), (Hub.MainMenuState, Hub.AgitUI.tabType));
        Assert.Contains(TextManager.Instance.GetClientText(title), Hub.TopbarUI.Object.AllBelow<Label>().Select(label => label.Text));
    }

    /// <summary>One page of help tells of several menus, and opens on the tab about the one where the player is.</summary>
    [Theory]
    [InlineData(eADV_INFO)]
    [InlineData(eWEEK_DUNGEON)]
    [InlineData(eHARDSHIP_TOWER)]
    [InlineData(eARENA)]
    public void Help_is_about_this_menu(eMAINMENU_STATE menu)
    {
        Go(menu);
        BtnHelp button = Hub.TopbarUI.BtnHelp_;
        Hub.ViewHelp(button.type, button.SubIndex);
        Frames(2);
        // SubIndex counts from 1 and Tabs from 0, so a SubIndex of 2 reads Tabs[1]. The tab's
        // label must also stand in the top bar, which ties the help to the menu now open.
        Assert.Contains(Hub.UIHelp.Tabs[button.SubIndex - 1].labelText.Text, Hub.TopbarUI.Object.AllBelow<Label>().Select(label => label.Text));
    }

    /// <summary>Within the guild there are steps back too; none is left when the guild itself is where the player was.</summary>
    [Theory]
    [InlineData(TabGuild.eTYPE.eGUILD_LIST, TabGuild.eTYPE.eGUILD_INFO, TabGuild.eTYPE.eGUILD_LIST)]
    [InlineData(TabGuild.eTYPE.eGUILD_LIST, TabGuild.eTYPE.eGUILD_SETTING, TabGuild.eTYPE.eGUILD_INFO)]
    [InlineData(TabGuild.eTYPE.eGUILD_INFO, TabGuild.eTYPE.eGUILD_LIST, TabGuild.eTYPE.eGUILD_INFO)]
    [InlineData(TabGuild.eTYPE.eGUILD_LIST, TabGuild.eTYPE.eGUILD_CREATE, null)]
    [InlineData(TabGuild.eTYPE.eGUILD_CREATE, TabGuild.eTYPE.eGUILD_LIST, null)]
    [InlineData(TabGuild.eTYPE.eNONE, TabGuild.eTYPE.eGUILD_INFO, null)]
    public void The_way_back_in_the_guild(TabGuild.eTYPE before, TabGuild.eTYPE now, TabGuild.eTYPE? back)
    {
        // The guild is opened first and its two tabs are written afterwards, which stands for the
        // steps a player would take within it. The tab before is not always where the key leads:
        // from eGUILD_SETTING it goes to eGUILD_INFO, even when eGUILD_LIST came before.
        Go(eGUILD);
        (Hub.GuildUISet.beforeBackType, Hub.GuildUISet.tabType) = (before, now);
        Back();
        // Without a step back the key leaves the guild at once and the tab stays as it was. In the
        // other rows the guild remains open on the earlier tab, and the second press leaves it.
        Assert.Equal((back is null ? eLOBBY : eGUILD, back ?? now), (Hub.MainMenuState, Hub.GuildUISet.tabType));
        Back();
        Assert.Equal(eLOBBY, Hub.MainMenuState);
    }

    /// <summary>
    /// Quests, team, hero, forge, and then only back: that once led round and round, as these menus shared one memory.
    /// Each row ends with the menus that the way back passes.
    /// </summary>
    [Theory]
    [InlineData(new[] { eQUEST, eFLOOR, eBATTLE_SETTING, eADV_INFO, eFORGE }, new[] { eADV_INFO, eBATTLE_SETTING, eFLOOR, eQUEST, eLOBBY })]
    [InlineData(new[] { eFORGE, eACHIEVE, eQUEST, eFORGE }, new[] { eQUEST, eACHIEVE, eLOBBY })]
    [InlineData(new[] { eAGIT, eADV_INFO, eFORGE, eDICTIONARY, eAGIT }, new[] { eLOBBY })]
    [InlineData(new[] { eQUEST, eADV_INFO }, new[] { eQUEST, eLOBBY })]
    public void The_way_back_ends_in_the_town(eMAINMENU_STATE[] there, eMAINMENU_STATE[] back)
    {
        // A menu that is entered again loses its older place on the way back: eFORGE, eACHIEVE,
        // eQUEST, eFORGE leads back over eQUEST and eACHIEVE straight to the lobby, not to the
        // first eFORGE. Entering eAGIT again drops the whole way, so one press ends in the lobby.
        foreach (eMAINMENU_STATE menu in there)
            Go(menu);
        foreach (eMAINMENU_STATE menu in back)
        {
            Back();
            Assert.Equal(menu, Hub.MainMenuState);
            // The state could be right while a wrong screen is up. So the object on show must also
            // carry a component whose MenuAttribute names this state.
            Assert.Contains(Hub.PrevMenuObject!.Components.ToArray(), shown => shown.GetType().GetCustomAttributes<MenuAttribute>().Any(row => row.State == menu));
        }
    }

    /// <summary>The way back from the store once led into the store, for ever.</summary>
    [Fact]
    public void The_store_within_the_store_is_no_step()
    {
        Go(eFORGE);
        Go(eSTORE);
        // The arguments make the hub accept the store although it is already open. It changes the
        // shelf and adds nothing to the way back, so the next press leads to the forge.
        Go(eSTORE, new StoreArgs(StoreTapButton.eTYPE.eGOLD));
        Assert.Equal(StoreTapButton.eTYPE.eGOLD, Hub.StoreUI.shopTabType);
        Back();
        Assert.Equal(eFORGE, Hub.MainMenuState);
        Back();
        Assert.Equal(eLOBBY, Hub.MainMenuState);
    }

    /// <summary>What the server fills is asked for first; when it refuses, the town is not left empty.</summary>
    [Theory]
    [InlineData(BattleModeBase.eMODE.eSTAGE, eLOBBY, eFLOOR)]
    [InlineData(BattleModeBase.eMODE.ePREVIEW, eLOBBY, ePUB)]
    [InlineData(BattleModeBase.eMODE.eHARD_SHIP_TOWER, eLOBBY, null)]
    [InlineData(BattleModeBase.eMODE.eNONE, eLOBBY, eLOBBY)]
    [InlineData(BattleModeBase.eMODE.eARENA, eLOBBY, null)]
    [InlineData(BattleModeBase.eMODE.eFRIENDSHIP_MATCH, eHARDSHIP_TOWER, null)]
    [InlineData(BattleModeBase.eMODE.eFRIENDSHIP_MATCH, eFORGE, eLOBBY)]
    public void After_a_battle_the_town_opens_where_it_began(BattleModeBase.eMODE mode, eMAINMENU_STATE before, eMAINMENU_STATE? menu)
    {
        PlayManager.Instance.Goal = GoalOf(mode);
        // The menu before the battle matters for a friendship match: from eHARDSHIP_TOWER the
        // server is asked, while from eFORGE the town just opens in the lobby.
        Go(before);
        Go(eBATTLE_SETTING);
        Hub.CreateMainMenuUI();
        Frames(4);
        // A row without a menu is one that waits for the server: the waiting sign is up and no
        // menu is shown yet. In the other rows the menu already stands after these frames.
        Assert.Equal((menu is null, menu is null), (Hub.IsWaitActive(), Hub.PrevMenuObject == null));
        if (menu is null)
        {
            // The pending request is dropped and a refusal is played by hand. The tower's row gets
            // the arena's refusal too, and each of them must end in the lobby.
            PacketManager.Instance.Forget();
            new WebMassage.ENTER_ARENA_LOBBY().Error(Json.Parse("""{"errorCode":"ERR_NONE","text":"Closed"}"""));
            Frames(4);
            Assert.True(Hub.IsMainUIActive());
        }
        Assert.Equal(menu ?? eLOBBY, Hub.MainMenuState);
    }

    /// <summary>Also when the last visit was on the same day of another year.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(-1, true)]
    [InlineData(-365, true)]
    public void A_new_day_is_told_by_the_server(int days, bool isAsked)
    {
        UserInfo.Instance.LastLoginDate = TimeManager.Instance.GetServerTime().AddDays(days);
        Hub.eOpenPackageType = TabPackage.eTYPE.eGROWTH;
        Hub.ChangeMainMenuUI(eLOBBY);
        Assert.Equal((isAsked, !isAsked), (Hub.IsWaitActive(), Hub.IsPackageDialogActive()));
        // The package waiting to be offered is used up only when its dialog opens. While the
        // server is being asked it is kept, so that the offer is not lost.
        Assert.Equal(isAsked ? TabPackage.eTYPE.eGROWTH : TabPackage.eTYPE.eNONE, Hub.eOpenPackageType);
        PacketManager.Instance.Forget();
    }

    [Fact]
    public void The_credits_lead_back_to_the_options()
    {
        Hub.ShowOption();
        // Open is given the options window, and that is the one the back key brings up again once
        // the credits close.
        Hub.UICredit.Open(Hub.OptionUISet);
        Seconds(1);
        Assert.Equal((true, false), (Hub.IsCreditActive(), Hub.IsOptionActive()));
        Back();
        Assert.Equal((false, true), (Hub.IsCreditActive(), Hub.IsOptionActive()));
    }

    [Fact]
    public void The_back_key_closes_one_thing_at_a_time()
    {
        Go(eFORGE);
        Hub.UICredit.Object.Active = Hub.UIUserRanking.Object.Active = Hub.MailUI.Object.Active = true;
        Hub.PanelDialog.Init(new SceneObject("popup", Hub.PanelDialog.Object), true, false);
        DialogManager.Instance.CreateDialog("", "", UIDialog.eDIALOG_TYPE.eNOTICE, UIDialogBtn.eBTN_TYPE.eNONE, false);
        Hub.UITextToolTip.SetText(0, 0, 0, "Here");
        // The order of this list is the order in which the key must close things, with the menu
        // itself last. The entries are functions, so each check asks for the state at that moment.
        Func<bool>[] open =
        [
            () => Dialog != null, Hub.IsDialogPanelActive, Hub.IsCreditActive, Hub.IsUserRankingActive, () => Hub.MailUI.Object.Active,
            () => Hub.MainMenuState == eFORGE,
        ];
        for (int i = 0; i < open.Length; i++)
        {
            // What comes later in the list must still be open. With i = 2 the dialog and the panel
            // are gone, and everything from the credits on is still there, so a key press that
            // closed two things would fail here.
            Assert.All(open[i..], one => Assert.True(one()));
            // While the waiting sign is up the key must do nothing. The same press closes the
            // entry as soon as the sign is gone.
            Hub.SetWaiting(true, BtnWaitCancel.eTYPE.eNONE, "");
            Back();
            Assert.True(open[i]());
            Hub.SetWaiting(false, BtnWaitCancel.eTYPE.eNONE, "");
            Back();
            Assert.False(open[i]());
        }
        // The tooltip has gone without taking a press for itself. With the lobby reached and
        // nothing left to close, one more press asks whether to leave the game.
        Assert.False(Hub.IsTooltipActive());
        Back();
        Assert.Equal(UIDialogBtn.eBTN_TYPE.eEXIT, Dialog!.btnYes.btnType);
    }

    [Fact]
    public void Who_closes_a_reward_with_the_back_key_hears_of_the_new_level()
    {
        Hub.ShowRewardPopup("Won", 1, 100);
        (UserInfo.Instance.Level, Hub.IsOpenLevelUpPopup) = (2, true);
        Back();
        // The first press closes the reward and opens the level popup in its place, as the flag
        // was set while the reward was still up. The second press leaves the panel empty.
        Assert.True(Hub.UILevelupPopup.Object.Active && !Hub.IsRewardPopupActive());
        Back();
        Assert.False(Hub.IsDialogPanelActive());
    }

    /// <summary>The lobby is filled again and again while the first greeting is still to be read. What is offered beside it waits for another visit.</summary>
    [Fact]
    public void The_town_greets_once()
    {
        UserInfo.Instance.attendVal = 3;
        Hub.eOpenPackageType = TabPackage.eTYPE.eGROWTH;
        OptionManager.Instance.Save("app_review_open", true, false);
        Services.Current.Review = () => Task.CompletedTask;
        Hub.CheckFirstAttend();
        Frames(2);
        Assert.True(Hub.IsAttendActive() && Hub.BGFirstStart.Object.Active);
        // A second call while the attendance window is open must not start the event or a dialog.
        // The next greeting comes only when the one before has been closed, and the two frames
        // give the hub time to notice that.
        Hub.CheckFirstAttend();
        Frames(2);
        Assert.False(Hub.IsEventDialogActive());
        Assert.True(DialogManager.Instance.dialObj == null);
        Hub.AttendUI.Object.Active = false;
        Frames(2);
        Assert.True(Hub.IsEventDialogActive() && !Hub.BGFirstStart.Object.Active && Dialog == null);
        Hub.UIEvent.Object.Active = false;
        Frames(2);
        Assert.Equal(UIDialogBtn.eBTN_TYPE.eAPP_REVIEW, Dialog!.btnYes.btnType);
        Dialog.Object.Destroy();
        Frames(2);
        // With the review dialog gone, this round is over and the package has still not been
        // offered. It takes a new call of CheckFirstAttend to show it.
        Assert.False(Hub.IsPackageDialogActive());
        Hub.CheckFirstAttend();
        Frames(2);
        Assert.True(Hub.IsPackageDialogActive());
    }

    /// <summary>Once both the lobby and the town stayed hidden, for ever.</summary>
    [Theory]
    [InlineData(eLOBBY)]
    [InlineData(eACHIEVE)]
    [InlineData(eBATTLE_REWARD)] // has no screen to go back to
    public void A_menu_that_fails_leads_back(eMAINMENU_STATE from)
    {
        if (from != eLOBBY)
            Go(from);
        // The forge is robbed of its sell button, so it fails while opening. The button is kept in
        // a local and put back later, to prove that one failure does not shut the forge for good.
        ForgeUISet forge = Hub.ForgeUI;
        (BtnForge sell, forge.btnSell) = (forge.btnSell, null!);
        World.Log.Expect("ForgeUISet could not be opened");
        // The request itself is accepted, as the failure comes only later, while the menu opens.
        // The hub must then return to eACHIEVE, or to the lobby where the menu before has no
        // screen.
        Assert.NotNull(Hub.ChangeMainMenuUI(eFORGE));
        Frames(4);
        Assert.Equal((from == eACHIEVE ? eACHIEVE : eLOBBY, false), (Hub.MainMenuState, Hub.IsForgeActive()));
        Assert.True(Hub.PrevMenuObject!.ActiveInScene && Hub.MainBackUI.Object.Active);
        forge.btnSell = sell;
        Go(eFORGE);
        Back();
        Assert.Equal(from == eACHIEVE ? eACHIEVE : eLOBBY, Hub.MainMenuState);
    }

    [Fact]
    public void The_back_key_closes_an_open_list_first()
    {
        Hub.TopbarUI.LoadSelectMatPanel();
        // In the lobby with nothing open, this key would bring up the question about leaving. No
        // dialog afterwards shows that the list alone took the press.
        Back();
        Assert.Equal((false, true), (Hub.TopbarUI.IsOpenMat, Dialog == null));
        Hub.ShowOption();
        PopupLanguage languages = Hub.OptionUISet.popupLanguage;
        Seconds(0.5f); // it pops open
        Finger(FormattableString.Invariant($"down {languages.Pose.WorldPosition.X},{languages.Pose.WorldPosition.Y}; up"));
        Assert.NotEmpty(languages.Object.AllBelow<BtnLanguageSelect>());
        Back();
        Assert.Empty(languages.Object.AllBelow<BtnLanguageSelect>());
        Assert.True(Hub.IsOptionActive());

        Finger(FormattableString.Invariant($"down {languages.Pose.WorldPosition.X},{languages.Pose.WorldPosition.Y}; up"));
        Seconds(0.2f);
        // -620 lies 20 from the left edge of a window 1280 wide, counted from the middle.
        Finger("down -620,0; up"); // so does a touch beside it, which would close the window
        Assert.Empty(languages.Object.AllBelow<BtnLanguageSelect>());
        Assert.True(Hub.IsOptionActive());
        Back();
        Assert.False(Hub.IsOptionActive());

        Hub.ShowChat();
        Seconds(0.5f);
        Choice room = Hub.ChatUI.popupRoom;
        // The list of rooms in the chat keeps the same rule: a touch beside it closes the list,
        // and the chat stays open.
        Finger(FormattableString.Invariant($"down {room.Pose.WorldPosition.X},{room.Pose.WorldPosition.Y}; up"));
        Assert.True(room.IsOpen);
        Finger("down -620,0; up");
        Assert.Equal((false, true), (room.IsOpen, Hub.ChatUI.IsShown));
    }

    /// <summary>A stage that isn't open yet is only shown on its floor.</summary>
    [Theory]
    [InlineData(GuideAchieveInfo.eTYPE.eSTAGE, 10101, eFLOOR, true)]
    [InlineData(GuideAchieveInfo.eTYPE.eSTAGE, 10105, eFLOOR, false)]
    [InlineData(GuideAchieveInfo.eTYPE.eSTAGE, 1, eLOBBY, false)]
    [InlineData(GuideAchieveInfo.eTYPE.eTACTICS_LVL_X, 0, eLOBBY, false)]
    [InlineData(GuideAchieveInfo.eTYPE.eTODAY_QUEST_CLEAR, 0, eLOBBY, false)]
    [InlineData(GuideAchieveInfo.eTYPE.eADV_MEAL, 0, ePUB, false)]
    [InlineData(GuideAchieveInfo.eTYPE.eADV_WEAR_RUNE, 0, eAGIT, false)]
    [InlineData(GuideAchieveInfo.eTYPE.eRUNE_UPGRADE, 0, eFORGE, false)]
    public void The_guide_leads_there(GuideAchieveInfo.eTYPE type, int val, eMAINMENU_STATE state, bool isStageShown)
    {
        System.Xml.XmlDocument row = new();
        // The format D writes the enum's number instead of its name into the row that Parse reads.
        row.LoadXml($"<GuideInfo GUIDE_TYPE='{type:D}' GUIDE_VAL='{val}'/>");
        GuideAchieveInfo step = new();
        step.Parse(row.DocumentElement!);
        Win(10101); // or it would first be seen to open
        Hub.GuideShortcut(step);
        Frames(4);
        // Stage 10101 opens its window on the floor, while 10105 is not open yet and gets only the
        // floor. For stage 1 the player stays in the lobby. Of these rows, only eTODAY_QUEST_CLEAR
        // answers with a dialog.
        Assert.Equal((state, isStageShown), (Hub.MainMenuState, Hub.IsStageInfoActive()));
        if (type == GuideAchieveInfo.eTYPE.eRUNE_UPGRADE)
            Assert.Equal(ForgeUISet.eTYPE.eRUNE_UPGRADE, Hub.ForgeUI.forgeType);
        Assert.Equal(type == GuideAchieveInfo.eTYPE.eTODAY_QUEST_CLEAR, Dialog != null);
    }

    [Theory]
    [InlineData(ePAY_TYPE.eGOLD, StoreTapButton.eTYPE.eGOLD)]
    [InlineData(ePAY_TYPE.eCASH_STONE, StoreTapButton.eTYPE.eCASH_STONE)]
    [InlineData(ePAY_TYPE.eSEED, StoreTapButton.eTYPE.ePACKGAE)]
    [InlineData((ePAY_TYPE)500010, StoreTapButton.eTYPE.eETC)]
    [InlineData(ePAY_TYPE.eMILEAGE, StoreTapButton.eTYPE.ePICK)]
    [InlineData(ePAY_TYPE.eFRIEND_TOKEN, null)]
    public void What_is_lacking_is_sold_on_its_shelf(ePAY_TYPE lacking, StoreTapButton.eTYPE? shelf)
    {
        Hub.PayCharge(lacking);
        Frames(4);
        // What no shelf sells, here eFRIEND_TOKEN, must leave the player in the lobby rather than
        // open the store on some other shelf.
        Assert.Equal(shelf is null ? eLOBBY : eSTORE, Hub.MainMenuState);
        if (shelf is { } tab)
            Assert.Equal(tab, Hub.StoreUI.shopTabType);
    }
}
