/*
 * Takes the player to other places in the hub: back by the back key, or on to the screen that a
 * guide step, an achievement, a missing currency or a dialog button calls for. BackKey tries the
 * things that may lie on top in a fixed order and stops at the first that takes the key;
 * CloseTopmost relies on the window list that Screen fills through AddWindow. The shortcuts turn a
 * type into a menu change with arguments or into a packet to the server, mostly through the small
 * GoTo methods and EnterLobby, which hold the checks for a full inventory and for stages not yet
 * won.
 */
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>The back key, and the buttons that lead from a wish to the place where it comes true.</summary>
public sealed partial class UIManager
{
    /// <summary>Closes what lies on top, or goes a step back; in the lobby it asks whether the player wants to leave.</summary>
    public void BackKey()
    {
        // The key is ignored while the interface takes no touches or waits for something, so it
        // cannot do what a finger could not.
        if (CameraManager.Instance.DungeonUICamera == null || !CameraManager.Instance.DungeonUICamera.UICam.TakesTouches || IsWaitActive())
            return;
        // A tooltip does not use up the key: the same press hides it and goes on to what lies
        // beneath.
        Hide<UITextToolTip>();
        // The && binds tighter than the ||. The tutorial swallows the key in any menu, but the two
        // shows do so only while the store is the current menu.
        if (IsMainTutorialActive() || MainMenuState == eSTORE && (IsBuyEquipEventActive() || IsCreatureSpawnActive()))
            return;
        // An open question of the DialogManager gets the key before the hub's own windows do.
        if (DialogManager.Instance.BackKey())
            return;
        if (IsSynopsisActive())
        {
            UI_Synopsis.AskToSkip();
            return;
        }
        // Only when nothing was left to close does the key change the menu or, in the lobby, ask
        // about leaving.
        if (CloseTopmost())
            return;
        if (MainMenuState != eLOBBY)
            BackToMenu();
        else
            AskToLeave();
    }

    internal static void AskToLeave()
    {
        TextManager texts = TextManager.Instance;
        // The question that also offers a review needs both a review service on this platform and
        // the stored preference. Otherwise the plain question comes.
        if (Services.Current.Review is not null && OptionManager.Instance.GetBoolPrefs("app_review_open2", false, false))
        {
            // Ask takes a single button type, eEXIT, so the other answer gets its type afterwards,
            // on the dialog that Ask returned.
            DialogManager.Ask(texts.GetClientText("CODE_1254"), UIDialogBtn.eBTN_TYPE.eEXIT, texts.GetClientInternalText("CODE_40"), texts.GetClientInternalText("CODE_43"))
                .btnNo.btnType = UIDialogBtn.eBTN_TYPE.eAPP_REVIEW;
        }
        else
        {
            DialogManager.Ask(texts.GetClientInternalText("CODE_11"), UIDialogBtn.eBTN_TYPE.eEXIT, texts.GetClientInternalText("CODE_40"));
        }
    }

    // All windows that were made, and the panel dialog.
    readonly List<Panel> windows = [];

    /// <summary>
    /// Drops windows that went with their scene, then appends the new one. The list thus stays in
    /// the order of making, which Topmost uses to settle ties.
    /// </summary>
    void AddWindow(Component window)
    {
        windows.RemoveAll(gone => gone == null);
        windows.Add(window.Get<Panel>()!);
    }

    /// <summary>The window that lies over all others.</summary>
    Panel? Topmost
    {
        // Worked out anew at each call, since windows open, close and change their order without
        // telling the list. Closed ones remain in the list and are skipped. Null means that none
        // is open.
        get
        {
            Panel? top = null;
            // Order decides first and Depth only among equals: Order 5 with Depth 1 lies over
            // Order 4 with Depth 90. With both equal, >= lets the later one in the list win, which
            // is the one made last.
            foreach (Panel window in windows)
                if (IsOpen(window) && (top == null || (window.Order, window.Depth).CompareTo((top.Order, top.Depth)) >= 0))
                    top = window;
            return top;
        }
    }

    /// <summary>A short list that lies open over everything, such as that of the languages, until it is disposed.</summary>
    sealed class OpenList(UIManager hub, Action close) : IDisposable
    {
        /// <summary>
        /// Runs the holder's own action and leaves openList as it is. The list counts as open until
        /// its holder disposes the result of HoldList.
        /// </summary>
        public void Close() => close();

        public void Dispose()
        {
            // If another list was opened before this one is disposed, openList already points to
            // the newer one, and a late Dispose must not clear that. A second Dispose does nothing
            // for the same reason.
            if (hub.openList == this)
                hub.openList = null;
        }
    }

    /// <summary>
    /// Room for one list: HoldList replaces an earlier one, which the back key then no longer
    /// reaches.
    /// </summary>
    OpenList? openList;

    /// <summary>The back key closes the list first. Whatever waits for a touch beside it holds the result as long.</summary>
    internal IDisposable HoldList(Action close) => openList = new OpenList(this, close);

    /// <summary>Something lies over the menu, which the back key would close first.</summary>
    internal bool IsWindowOpen => openList is not null || IsOpen(DialogManager.Instance.dialObj) || Topmost != null;

    /// <summary>
    /// Closes one thing per call and tells whether there was any, so that BackKey knows if the key
    /// is used up. An open list goes before all windows.
    /// </summary>
    internal bool CloseTopmost()
    {
        if (openList is not null)
        {
            openList.Close();
            return true;
        }
        Panel? top = Topmost;
        if (top == null)
            return false;
        // The panel dialog, the user settings and the credits each have their own way to close,
        // which must be used instead of the plain switch. A new window that has work to do on
        // closing needs a branch here.
        if (top.Get<TQPanelDialog>() != null)
            CloseDialog();
        else if (top.Get<UIUserSetting>() != null)
            CloseUserSetting();
        else if (top.Get<UICredit>().Alive() is { } credits)
            credits.Leave();
        else
            top.Object.Active = false;
        // Reached after a window was closed, but not after a list, which returns earlier.
        TellNewLevel();
        return true;
    }

    /// <summary>To where a step of the guide can be done.</summary>
    public void GuideShortcut(GuideAchieveInfo achieveInfo)
    {
        // A type without a case does nothing. Steps for stages and modes of battle have their
        // checks in GoToStage and EnterLobby, so none are repeated here.
        switch (achieveInfo.type)
        {
            case GuideAchieveInfo.eTYPE.eSTAGE: GoToStage(achieveInfo.guideVal); break;
            case GuideAchieveInfo.eTYPE.eLEADER_LVL: GoToHeroes(BtnAgitTab.eTYPE.eMASTER_INFO); break;
            case GuideAchieveInfo.eTYPE.eSUPPORT: GoToHeroes(BtnAgitTab.eTYPE.eSUPPORT); break;
            case GuideAchieveInfo.eTYPE.eEMPL or GuideAchieveInfo.eTYPE.eADV_MEAL or GuideAchieveInfo.eTYPE.eADV_INTIMACY_LVL: ChangeMainMenuUI(ePUB); break;
            case GuideAchieveInfo.eTYPE.eENTER_WD: EnterLobby(BattleModeBase.eMODE.eWEEK_DUNGEON); break;
            case GuideAchieveInfo.eTYPE.eENTER_HT: EnterLobby(BattleModeBase.eMODE.eHARD_SHIP_TOWER); break;
            case GuideAchieveInfo.eTYPE.eARENA_DEFENSE_TEAM or GuideAchieveInfo.eTYPE.eENTER_ARENA: EnterLobby(BattleModeBase.eMODE.eARENA); break;
            case GuideAchieveInfo.eTYPE.eENTER_DD: EnterLobby(BattleModeBase.eMODE.eDESCENT_DUNGEON); break;
            case GuideAchieveInfo.eTYPE.eENTER_FD: EnterLobby(BattleModeBase.eMODE.eFISSURE_DUNGEON); break;
            case GuideAchieveInfo.eTYPE.eTODAY_QUEST_CLEAR: GoToQuests(); break;
            // The friends are asked for with a packet; the menu is not changed from here.
            case GuideAchieveInfo.eTYPE.eFRIEND_REQUEST or GuideAchieveInfo.eTYPE.eFP_SEND: new WebMassage.FRIEND(TabFriend.eTYPE.eLIST, true).Send(); break;
            case GuideAchieveInfo.eTYPE.eROULETTE: LoadEventDialog(TabEventType.eTYPE.eROULETTE); break;
            case GuideAchieveInfo.eTYPE.eCOLLECT: ChangeMainMenuUI(eDICTIONARY); break;
            case GuideAchieveInfo.eTYPE.eADV_WEAR_EQUIP or GuideAchieveInfo.eTYPE.eADV_TRAINING or GuideAchieveInfo.eTYPE.eADV_TRANS
                or GuideAchieveInfo.eTYPE.eADV_SKILL_UPGRADE or GuideAchieveInfo.eTYPE.eADV_UPGRADE or GuideAchieveInfo.eTYPE.eADV_WEAR_RUNE:
                ChangeMainMenuUI(eAGIT);
                break;
            case GuideAchieveInfo.eTYPE.eSHOP_EQUIP_GACHA: GoToDraws(TabStorePickType.eTYPE.eEQUIP); break;
            case GuideAchieveInfo.eTYPE.eSHOP_PIECE_GACHA: GoToDraws(TabStorePickType.eTYPE.ePIECE); break;
            case GuideAchieveInfo.eTYPE.eSHOP_CREATURE_GACHA: GoToDraws(TabStorePickType.eTYPE.eCREATURE); break;
            case GuideAchieveInfo.eTYPE.eEQUIP_SEAL: ChangeMainMenuUI(eFORGE); break;
            case GuideAchieveInfo.eTYPE.eEQUIP_UPGRADE: GoToForge(ForgeUISet.eTYPE.eEQUIP_UPGRADE); break;
            case GuideAchieveInfo.eTYPE.eEQUIP_SPELLGIVE: GoToForge(ForgeUISet.eTYPE.eEQUIP_SPELLGIVE); break;
            case GuideAchieveInfo.eTYPE.eEQUIP_TRANS: GoToForge(ForgeUISet.eTYPE.eEQUIP_TRANS); break;
            case GuideAchieveInfo.eTYPE.eEQUIP_COMBINE: GoToForge(ForgeUISet.eTYPE.eEQUIP_COMBINE); break;
            case GuideAchieveInfo.eTYPE.eRUNE_MAKE: GoToForge(ForgeUISet.eTYPE.eRUNE_MAKE); break;
            case GuideAchieveInfo.eTYPE.eRUNE_UPGRADE: GoToForge(ForgeUISet.eTYPE.eRUNE_UPGRADE); break;
            case GuideAchieveInfo.eTYPE.eCREATURE_UPGRADE: GoToForge(ForgeUISet.eTYPE.eDOLL_UPGRADE); break;
        }
    }

    /// <summary>To where an achievement can be brought further.</summary>
    public void AchievementShortcut(AchieveStepInfo stepInfo)
    {
        // Like GuideShortcut, but no stage is named, so eSTAGE opens the map without arguments and
        // has to check the inventory itself, where the guide leaves that to GoToStage.
        switch (stepInfo.eShortcutType)
        {
            case AchieveStepInfo.eSHORTCUT_TYPE.eSTAGE:
                if (!UserInfo.Instance.IsInvenFull(true))
                    ChangeMainMenuUI(eFLOOR);
                break;
            case AchieveStepInfo.eSHORTCUT_TYPE.eHARDSHIP_TOWER: EnterLobby(BattleModeBase.eMODE.eHARD_SHIP_TOWER); break;
            case AchieveStepInfo.eSHORTCUT_TYPE.eWEEK_DUNGEON: EnterLobby(BattleModeBase.eMODE.eWEEK_DUNGEON); break;
            case AchieveStepInfo.eSHORTCUT_TYPE.eDESCENT_DUNGEON: EnterLobby(BattleModeBase.eMODE.eDESCENT_DUNGEON); break;
            case AchieveStepInfo.eSHORTCUT_TYPE.eARENA: EnterLobby(BattleModeBase.eMODE.eARENA); break;
            case AchieveStepInfo.eSHORTCUT_TYPE.eFISSURE_DUNGEON: EnterLobby(BattleModeBase.eMODE.eFISSURE_DUNGEON); break;
            case AchieveStepInfo.eSHORTCUT_TYPE.eFORGE_EQUIP_UPGRADE: GoToForge(ForgeUISet.eTYPE.eEQUIP_UPGRADE); break;
            case AchieveStepInfo.eSHORTCUT_TYPE.eFORGE_EQUIP_SPELLGIVE: GoToForge(ForgeUISet.eTYPE.eEQUIP_SPELLGIVE); break;
            case AchieveStepInfo.eSHORTCUT_TYPE.eFORGE_EQUIP_COMBINE: GoToForge(ForgeUISet.eTYPE.eEQUIP_COMBINE); break;
            case AchieveStepInfo.eSHORTCUT_TYPE.eFORGE_EQUIP_TRANS: GoToForge(ForgeUISet.eTYPE.eEQUIP_TRANS); break;
            case AchieveStepInfo.eSHORTCUT_TYPE.eFORGE_DOLL_UPGRADE: GoToForge(ForgeUISet.eTYPE.eDOLL_UPGRADE); break;
            case AchieveStepInfo.eSHORTCUT_TYPE.eFORGE_RUNE_MAKE: GoToForge(ForgeUISet.eTYPE.eRUNE_MAKE); break;
            case AchieveStepInfo.eSHORTCUT_TYPE.eFORGE_RUNE_UPGRADE: GoToForge(ForgeUISet.eTYPE.eRUNE_UPGRADE); break;
            case AchieveStepInfo.eSHORTCUT_TYPE.eQUEST: GoToQuests(); break;
            case AchieveStepInfo.eSHORTCUT_TYPE.ePUB: ChangeMainMenuUI(ePUB); break;
            case AchieveStepInfo.eSHORTCUT_TYPE.eSPECIAL_SHOP:
                if (WorldMapManager.Instance.IsClearStage(OpeningStage.SpecialStore))
                    new WebMassage.SPECIAL_SHOP_LOAD(true).Send();
                else
                    DialogManager.Notice(TextManager.Instance.GetClientText("CODE_631"));
                break;
            case AchieveStepInfo.eSHORTCUT_TYPE.eFRIEND: new WebMassage.FRIEND(TabFriend.eTYPE.eLIST, true).Send(); break;
            // The case with the condition has to stand above the plain eGUILD, which takes what is
            // left: a player who has not won the stage yet and is told which one it is.
            case AchieveStepInfo.eSHORTCUT_TYPE.eGUILD when WorldMapManager.Instance.IsClearStage(OpeningStage.Guilds): new WebMassage.GUILD_ENTER_LOBBY().Send(); break;
            case AchieveStepInfo.eSHORTCUT_TYPE.eGUILD: TellWhatOpens(OpeningStage.Guilds); break;
            case AchieveStepInfo.eSHORTCUT_TYPE.eHEROES: ChangeMainMenuUI(eAGIT); break;
            case AchieveStepInfo.eSHORTCUT_TYPE.eMASTER_INFO: GoToHeroes(BtnAgitTab.eTYPE.eMASTER_INFO); break;
            case AchieveStepInfo.eSHORTCUT_TYPE.eSUPPORT: GoToHeroes(BtnAgitTab.eTYPE.eSUPPORT); break;
            case AchieveStepInfo.eSHORTCUT_TYPE.eSYNOPSIS_1: ShowSynopsis(UI_Synopsis.eTYPE.eSYNOPSIS); break;
            case AchieveStepInfo.eSHORTCUT_TYPE.eSYNOPSIS_2: ShowSynopsis(UI_Synopsis.eTYPE.eSCENARIO_1); break;
            // The lobby comes first, so that the settings open over it and not over the menu the
            // player came from.
            case AchieveStepInfo.eSHORTCUT_TYPE.eUSER_INFO:
                ChangeMainMenuUI(eLOBBY);
                LoadUserSetting();
                break;
            case AchieveStepInfo.eSHORTCUT_TYPE.eOPTION: ShowOption(); break;
        }
    }

    /// <summary>To the shelf of the store that sells what the player lacks.</summary>
    public void PayCharge(ePAY_TYPE ePayType)
    {
        // While this holds, the store is not opened and a running show is left alone.
        if (IsHiringFirst)
        {
            TellToHireFirst();
            return;
        }
        // Ends a running show and brings the town back before the shelf is chosen. It may reload
        // the store itself, so it must not come after LoadStore. It also runs for a currency that
        // has no shelf below.
        CloseBuyEquipEvent();
        // Currency to shelf: a lack of eMILEAGE leads to ePICK, the draws. Null stands for a
        // currency that no shelf sells.
        StoreTapButton.eTYPE? tab = ePayType switch
        {
            ePAY_TYPE.eGOLD => StoreTapButton.eTYPE.eGOLD,
            ePAY_TYPE.eCASH_STONE => StoreTapButton.eTYPE.eCASH_STONE,
            ePAY_TYPE.eSEED => StoreTapButton.eTYPE.ePACKGAE,
            ePAY_TYPE.eSTAMINA or (ePAY_TYPE)500010 => StoreTapButton.eTYPE.eETC,
            ePAY_TYPE.eMILEAGE => StoreTapButton.eTYPE.ePICK,
            _ => null,
        };
        if (tab is not { } shelf)
            return;
        StoreArgs args = new(shelf, TabPackage.eTYPE.eGROWTH);
        // In the store already, the shelf is changed in place; from anywhere else the menu changes
        // and takes the shelf along.
        if (MainMenuState == eSTORE)
            StoreUI.LoadStore(args);
        else
            ChangeMainMenuUI(eSTORE, args);
    }

    /// <summary>Opens the stage on the journey's map, or only shows its floor as long as there is no way to it.</summary>
    internal void GoToStage(int stageId)
    {
        // With a full inventory or an unknown stage nothing is opened. A stage that is open is
        // passed by its own id, any other by the id of its floor alone.
        if (!UserInfo.Instance.IsInvenFull(true) && WorldMapManager.Instance.GetStageInfo(stageId) is { } stage)
            ChangeMainMenuUI(eFLOOR, stage.IsOpenStage() ? new FloorArgs(StageId: stage.Id) : new FloorArgs(stage.floorId));
    }

    void GoToHeroes(BtnAgitTab.eTYPE tab) => ChangeMainMenuUI(eAGIT, new HomeArgs(tab));

    void GoToForge(ForgeUISet.eTYPE work) => ChangeMainMenuUI(eFORGE, new ForgeArgs(work));

    void GoToDraws(TabStorePickType.eTYPE kind) => ChangeMainMenuUI(eSTORE, new StoreArgs(StoreTapButton.eTYPE.ePICK, Draw: kind));

    void GoToQuests()
    {
        if (WorldMapManager.Instance.IsClearStage(OpeningStage.Quests))
            ChangeMainMenuUI(eQUEST);
        else
            TellWhatOpens(OpeningStage.Quests);
    }

    /// <summary>Names the stage that has to be won first.</summary>
    internal static void TellWhatOpens(int stageId)
    {
        // An id without a stage gives no notice at all.
        if (WorldMapManager.Instance.GetStageInfo(stageId) is { } stage)
            DialogManager.Notice(stage.GetTitle(true) + TextManager.Instance.GetClientText("CODE_931"));
    }

    /// <summary>Into the menu of a mode of battle, if it is open and there is room for what can be won.</summary>
    static void EnterLobby(BattleModeBase.eMODE mode)
    {
        // The inventory is checked first, so a full one ends the matter before the mode's own
        // conditions are looked at.
        if (UserInfo.Instance.IsInvenFull(true) || !UtilFunc.IsEnterDungeon(mode, true))
            return;
        // Sends the request for the lobby and changes no menu itself. A mode without a goal, or a
        // goal without such a request, ends quietly here.
        BattleGoal.In(mode)?.AskLobby()?.Send();
    }

    /// <summary>On to the team that shall fight there.</summary>
    public Routine? ChooseTeam(BattleGoal goal) => ChangeMainMenuUI(eBATTLE_SETTING, new TeamArgs(goal));

    /// <summary>
    /// The attribute ties the method to dialog buttons of this type; the currency comes from the
    /// button. False means that PayCharge was not called.
    /// </summary>
    [DialogChoice(UIDialogBtn.eBTN_TYPE.ePAY_CHARGE)]
    static bool Charge(UIDialogBtn asked)
    {
        if (!UtilFunc.IsPayChargeDialogAble(asked.paymentType))
            return false;
        Instance.PayCharge(asked.paymentType);
        return true;
    }

    /// <summary>
    /// Opens the forge without choosing a work, unlike the overload that takes one.
    /// </summary>
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eFORGE)]
    static void GoToForge(UIDialogBtn asked) => Instance.ChangeMainMenuUI(eFORGE);

    [DialogChoice(UIDialogBtn.eBTN_TYPE.eREADY_WD_CASH)]
    static void GoToWeekTeam(UIDialogBtn asked)
    {
        // The dungeon is the one held by the week dungeon's screen, so that screen has to have
        // been filled before. Without one the button leads nowhere.
        if (Instance.WeekDungeonUI.uiStageInfo.dungeonInfo is { } dungeon)
            Instance.ChooseTeam(new WeekGoal(dungeon));
    }
}
