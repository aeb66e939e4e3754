/*
 * Moves the player between the town's menus. ChangeMainMenuUI refuses a request or locks and
 * starts ChangeMainMenuUI_C, which sets the backdrop, hides the old screen, has Open fill the new
 * one by its row in Menus, and only then records the new state. Open hands the table and the
 * origin, as a Visit, to the method for that state. IsKept decides whether a screen is filled
 * afresh and whether Remember notes the origin. Several states share one screen object and the
 * team-edit fields in UserInfo, which a change clears and the Open methods set again where a team
 * is still being edited.
 */
using System.Collections;
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>
/// The town's menu: one screen at a time. A change runs over some frames, and none begins while another runs. Whoever
/// asks for it hands over what the screen needs in a table. Each state remembers where the player came from; when they
/// come back from a screen that only lay over it, it stays as it was.
/// </summary>
public sealed partial class UIManager
{
    /// <summary>
    /// eLOBBY is the zero value, so the prev fields stand on it until something else is written to
    /// them.
    /// </summary>
    public enum eMAINMENU_STATE
    {
        eLOBBY, eAGIT, eADV_INFO, eFLOOR, eSTORE, eDUNGEON, ePUB, eMAIL, eQUEST, eFORGE,
        eACHIEVE, eLOGIN, eFRIEND, eHARDSHIP_TOWER, eWEEK_DUNGEON, eBATTLE_SETTING, eARENA, eSPECIAL_STORE, eDICTIONARY, eSTAGE_STORE,
        eVIEW_USER_INFO, eDESCENT_DUNGEON, eSYNOPSIS, eGUILD, eFISSURE_DUNGEON, eFD_SHOP, eRUNE_DUNGEON, eARENA_DEFENSE_SETTING, eBATTLE_REWARD,
    }

    /// <summary>What happens to the town behind a menu.</summary>
    public enum Backdrop { Shown, Blurred, Hidden }

    /// <summary>What belongs to a state whatever happened before: its screen, and what the top bar says.</summary>
    sealed record Menu(Type Screen, Func<UIManager, Component> Find, string Title, UIHelpDialog.eTYPE Help, int HelpPage, string Music)
    {
        /// <summary>
        /// T comes from the type that the lambda returns, so Screen is known without calling Find.
        /// That lets the static IsBuilt test a state with no hub instance at hand.
        /// </summary>
        public static Menu Of<T>(Func<UIManager, T> find, string title, UIHelpDialog.eTYPE help = UIHelpDialog.eTYPE.eNONE, int helpPage = 0, string music = "")
            where T : Component => new(typeof(T), find, title, help, helpPage, music);
    }

    /// <summary>The table that came with the change, and where it starts from.</summary>
    readonly record struct Visit(eMAINMENU_STATE From, Hashtable? Hash)
    {
        public Json? Json => Hash?["json"] is Json json ? json : null;

        /// <summary>
        /// Takes the value only if its boxed type is exactly T; a missing key, a null or another
        /// type gives otherwise. One key can carry different types: "SubState" is read as
        /// BtnAgitTab.eTYPE for eAGIT, as BattleModeBase.eMODE for eBATTLE_SETTING and as int for
        /// ePUB, so a value of the wrong type silently falls back.
        /// </summary>
        public T Get<T>(string key, T otherwise) where T : struct => Hash?[key] is T value ? value : otherwise;

        public T? Find<T>(string key) where T : class => Hash?[key] as T;

        /// <summary>
        /// Looks at the key alone, so it is true even for a null value or one that Get would turn
        /// down.
        /// </summary>
        public bool Has(string key) => Hash?.ContainsKey(key) == true;
    }

    // Whom the tavern shows first to a player without heroes.
    const int FirstHiredHero = 100016;

    /// <summary>States without a row have no screen of their own: whoever goes there shows it.</summary>
    static readonly Dictionary<eMAINMENU_STATE, Menu> Menus = new()
    {
        [eLOBBY] = Menu.Of(hub => hub.MainUI, "", music: "bgm_main"),
        [eAGIT] = Menu.Of(hub => hub.AgitUI, "CODE_7", UIHelpDialog.eTYPE.eAGIT, 1),
        [eADV_INFO] = Menu.Of(hub => hub.AgitUI, "CODE_11", UIHelpDialog.eTYPE.eAGIT, 2),
        [eFLOOR] = Menu.Of(hub => hub.FloorSelectUI, "BATTLE_MODE_NAME_STAGE", UIHelpDialog.eTYPE.eADVENTURE, 1, "bgm_world_01"),
        [eSTORE] = Menu.Of(hub => hub.StoreUI, "CODE_8", UIHelpDialog.eTYPE.eSTORE, 1),
        [eDUNGEON] = Menu.Of(hub => hub.DungeonUI, "CODE_3", UIHelpDialog.eTYPE.eDUNGEON, 1),
        [ePUB] = Menu.Of(hub => hub.PubUI, "CODE_10", UIHelpDialog.eTYPE.ePUB, 1),
        [eQUEST] = Menu.Of(hub => hub.QuestUI, "CODE_9", UIHelpDialog.eTYPE.eTODAY_QUEST, 1),
        [eFORGE] = Menu.Of(hub => hub.ForgeUI, "CODE_6", UIHelpDialog.eTYPE.eFORGE, 1),
        [eACHIEVE] = Menu.Of(hub => hub.AchieveUI, "CODE_2"),
        [eFRIEND] = Menu.Of(hub => hub.FriendUI, "CODE_366"),
        [eHARDSHIP_TOWER] = Menu.Of(hub => hub.HardShipTowerUI, "BATTLE_MODE_NAME_HT", UIHelpDialog.eTYPE.eDUNGEON, 3, "bgm_main"),
        [eWEEK_DUNGEON] = Menu.Of(hub => hub.WeekDungeonUI, "BATTLE_MODE_NAME_WD", UIHelpDialog.eTYPE.eDUNGEON, 2, "bgm_main"),
        [eBATTLE_SETTING] = Menu.Of(hub => hub.AgitUI, "CODE_458", UIHelpDialog.eTYPE.eBATTLE_SETTING, 1),
        [eARENA] = Menu.Of(hub => hub.ArenaUI, "BATTLE_MODE_NAME_ARENA", UIHelpDialog.eTYPE.eDUNGEON, 4, "bgm_main"),
        [eSPECIAL_STORE] = Menu.Of(hub => hub.StoreUI, "CODE_463", UIHelpDialog.eTYPE.eSPECIAL_STORE, 1),
        [eDICTIONARY] = Menu.Of(hub => hub.DictionaryUI, "CODE_472"),
        [eVIEW_USER_INFO] = Menu.Of(hub => hub.UIViewUserInfo, "CODE_524"),
        [eDESCENT_DUNGEON] = Menu.Of(hub => hub.DescentDungeonUI, "BATTLE_MODE_NAME_DESCENT", UIHelpDialog.eTYPE.eDESCENT_DUNGEON, 1, "bgm_main"),
        [eGUILD] = Menu.Of(hub => hub.GuildUISet, "CODE_677", UIHelpDialog.eTYPE.eGUILD, 1, "bgm_main"),
        [eFISSURE_DUNGEON] = Menu.Of(hub => hub.FissureDungeonUI, "BATTLE_MODE_NAME_FISSURE", UIHelpDialog.eTYPE.eFISSURE_DUNGEON, 1, "bgm_world_01"),
        [eARENA_DEFENSE_SETTING] = Menu.Of(hub => hub.AgitUI, "CODE_933", UIHelpDialog.eTYPE.eDUNGEON, 4),
    };

    /// <summary>From where each group of screens was entered last. They outlive the scenes.</summary>
    public eMAINMENU_STATE prevShopState, prevAdvInfoState, prevAgitState, prevAchieveState, prevViewUserInfoState, prevFloorState, prevFissureState, prevMenuState, prevPubState;

    bool isChanging;

    /// <summary>The screen of the menu, which the next one hides.</summary>
    public SceneObject? PrevMenuObject { get; private set; }

    /// <summary>
    /// During a change it holds the old state until Open has run, because Visit.From is read from
    /// it. Setting it from elsewhere changes no screen.
    /// </summary>
    public eMAINMENU_STATE MainMenuState { get; set; }

    /// <summary>A package that is offered when the player comes to the lobby next.</summary>
    public TabPackage.eTYPE eOpenPackageType { get; set; }

    static bool IsInTown => TQSceneManager.Instance.CurrentScene is SceneMainMenu;

    /// <summary>False for a state whose screen is still to be built. Its button shows a lock then.</summary>
    public static bool IsBuilt(eMAINMENU_STATE state) => !Menus.TryGetValue(state, out Menu? menu) || !UnbuiltScreen.Is(menu.Screen);

    /// <summary>The same for those who want to go there: they are told.</summary>
    public bool IsReady(eMAINMENU_STATE state)
    {
        // A state without a row counts as built, so past this line the row exists and the lookup
        // in Menus cannot fail.
        if (IsBuilt(state))
            return true;
        UnbuiltScreen.Tell(Menus[state].Screen);
        return false;
    }

    /// <summary>What the town does behind a menu, which may depend on the one before.</summary>
    public static Backdrop BackdropOf(eMAINMENU_STATE state, eMAINMENU_STATE from) => state switch
    {
        eLOBBY => Backdrop.Shown,
        eFLOOR or eHARDSHIP_TOWER or eWEEK_DUNGEON or eDESCENT_DUNGEON or eSYNOPSIS or eFISSURE_DUNGEON or eRUNE_DUNGEON => Backdrop.Hidden,
        eARENA when from != eVIEW_USER_INFO => Backdrop.Hidden,
        _ => Backdrop.Blurred,
    };

    /// <summary>Whether the screen stays as the player left it, because the one before only lay over it.</summary>
    public static bool IsKept(eMAINMENU_STATE state, eMAINMENU_STATE from) => state switch
    {
        eAGIT or ePUB or eDICTIONARY => from is eSTORE or eVIEW_USER_INFO,
        eADV_INFO or eFORGE => from is eSTORE or eVIEW_USER_INFO || state == eADV_INFO && from == eFORGE,
        eFLOOR => from is eSTORE or ePUB or eBATTLE_SETTING or eVIEW_USER_INFO or eFISSURE_DUNGEON or eRUNE_DUNGEON,
        eDUNGEON => from != eLOBBY,
        eQUEST => from is eFLOOR or eSTORE or eBATTLE_SETTING or eVIEW_USER_INFO,
        eACHIEVE => from is eAGIT or eFLOOR or eSTORE or ePUB or eQUEST or eFORGE or eFRIEND or eHARDSHIP_TOWER or eWEEK_DUNGEON or eARENA
            or eSPECIAL_STORE or eVIEW_USER_INFO or eDESCENT_DUNGEON or eFISSURE_DUNGEON or eRUNE_DUNGEON,
        eFRIEND or eDESCENT_DUNGEON or eGUILD or eFISSURE_DUNGEON => from is eSTORE or eBATTLE_SETTING or eVIEW_USER_INFO,
        eHARDSHIP_TOWER or eWEEK_DUNGEON => from is eSTORE or ePUB or eBATTLE_SETTING or eVIEW_USER_INFO,
        eBATTLE_SETTING or eARENA_DEFENSE_SETTING => from is eSTORE or eFORGE,
        eARENA => from is eSTORE or eVIEW_USER_INFO or eARENA_DEFENSE_SETTING or eBATTLE_SETTING,
        eVIEW_USER_INFO => from is eSTORE or eBATTLE_SETTING or eVIEW_USER_INFO,
        eSTORE or eSPECIAL_STORE => from == eSTORE,
        _ => false,
    };

    /// <summary>
    /// Goes to another menu, or back to one, which only turns the top bar's move round. None when it is refused: the
    /// player is there already, another change runs, or the screen is not built.
    /// </summary>
    public Routine? ChangeMainMenuUI(eMAINMENU_STATE eChangeState, Hashtable? hash = null, bool bReturn = false)
    {
        // && binds tighter than ||, so a running change refuses everything, while being there
        // already refuses all but eLOBBY and eSTORE. Those two may be opened again on the spot;
        // the store can then load the tab named in the new table.
        if (isChanging || eChangeState == MainMenuState && eChangeState is not (eLOBBY or eSTORE))
            return null;
        if (!IsReady(eChangeState))
            return null;
        isChanging = true; // also for what the new screen does before the first wait
        return Run(ChangeMainMenuUI_C(eChangeState, hash, bReturn));
    }

    Steps ChangeMainMenuUI_C(eMAINMENU_STATE eChangeState, Hashtable? hash, bool bReturn)
    {
        try
        {
            // The or joins the two patterns, so the conditions on the tab and on IsSaveTeam apply
            // to both states. It runs before the old screen is hidden and the edit fields are
            // cleared.
            if (MainMenuState is eARENA_DEFENSE_SETTING or eBATTLE_SETTING && AgitUI.tabType == BtnAgitTab.eTYPE.eTEAM_INFO && AgitUI.IsSaveTeam())
                AgitUI.SaveTeam(0);

            // Read once, before the first wait, so the setup here and the closing steps below
            // agree even if the scene changes in between.
            bool inTown = IsInTown;
            if (inTown)
            {
                Backdrop backdrop = BackdropOf(eChangeState, MainMenuState);
                if (backdrop == Backdrop.Blurred)
                    yield return Wait.FrameEnd;
                MainBackUI.Object.Active = backdrop != Backdrop.Hidden;
                // eBATTLE_SETTING gets the cover although its backdrop is Blurred. End below runs
                // for each change in town, with or without this Init.
                if (backdrop == Backdrop.Hidden || eChangeState == eBATTLE_SETTING)
                    MainMenuUI.bgUILoad.Init();
                // Hidden takes neither branch, so the blur stays as the last change left it.
                if (backdrop == Backdrop.Shown)
                    CameraManager.Instance.OffUIBlur();
                else if (backdrop == Backdrop.Blurred)
                    CameraManager.Instance.OnUIBlur([MainBackUI.Object]);
            }

            // Has to come before Open, because states can share one object: from eAGIT to
            // eADV_INFO, both on AgitUI, it is hidden here and Open turns it on again. The other
            // way round the new screen would end up hidden.
            if (PrevMenuObject != null)
                PrevMenuObject.Active = false;
            // Team editing ends with each change. EditTeam and OpenDefense set these again later,
            // for the screens that go on with a team.
            UserInfo.Instance.IsDefenseSettingMode = false;
            UserInfo.Instance.CurrentEditTeamInfo = null;
            // A state without a row opens nothing, notes no origin and leaves PrevMenuObject on
            // the screen just hidden. Visit must take MainMenuState here, before it is
            // overwritten.
            if (Menus.TryGetValue(eChangeState, out Menu? menu))
                Open(eChangeState, menu, new Visit(MainMenuState, hash), bReturn);

            MainMenuState = eChangeState;
            if (eChangeState is not (eSTORE or eSPECIAL_STORE or eFD_SHOP)) // these show a material of their own
                TopbarUI.Load(true);
            if (inTown)
            {
                MainMenuUI.bgUILoad.End(0.4f);
                if (eChangeState == eLOBBY)
                {
                    MainBackUI.StartMainAni();
                    if (IsMainUIActive())
                    {
                        MainUI.uiGuideAchieve.LoadGuideAchievement();
                        MainUI.uiGuideAchieve.StartTypeWrite();
                    }
                }
            }
            // Holds the lock for one more frame, so a second request in the frame of the opening
            // is still refused.
            yield return Wait.Frame;
        }
        finally
        {
            // Stands in a finally so that an exception while a screen opens does not leave the
            // lock set and block later changes.
            isChanging = false;
        }
    }

    /// <summary>Shows the state's screen and has it filled.</summary>
    void Open(eMAINMENU_STATE state, Menu menu, Visit visit, bool bReturn)
    {
        SceneObject screen = menu.Find(this).Object;
        // The lobby switches its own object on in OpenLobby, after the chat has been told to load.
        if (state != eLOBBY)
            screen.Active = true;
        bool isKept = IsKept(state, visit.From);
        // Cases with "when !isKept" need nothing on a return. The others have something to refresh
        // even then, or, like the two stores, do their whole work again.
        switch (state)
        {
            case eLOBBY: OpenLobby(); break;
            case eAGIT: OpenAgit(visit, isKept); break;
            case eADV_INFO: OpenAdvInfo(visit, isKept); break;
            case eFLOOR when !isKept: OpenFloor(visit); break;
            case eSTORE: OpenStore(visit); break;
            case eDUNGEON: OpenDungeon(isKept); break;
            case ePUB: OpenPub(visit, isKept); break;
            case eQUEST when !isKept: OpenQuest(); break;
            case eFORGE: OpenForge(visit, isKept); break;
            case eACHIEVE: OpenAchieve(visit, isKept); break;
            case eFRIEND when !isKept: OpenFriend(visit); break;
            case eHARDSHIP_TOWER when !isKept: OpenTower(visit); break;
            case eWEEK_DUNGEON when !isKept: OpenWeekDungeon(visit); break;
            case eBATTLE_SETTING: OpenBattleSetting(visit, isKept); break;
            case eARENA: OpenArena(visit, isKept); break;
            case eSPECIAL_STORE: OpenSpecialStore(visit); break;
            case eDICTIONARY when !isKept: OpenDictionary(); break;
            case eVIEW_USER_INFO: OpenUserInfo(visit); break;
            case eDESCENT_DUNGEON when !isKept: OpenDescentDungeon(visit); break;
            case eGUILD when !isKept: OpenGuild(visit); break;
            case eFISSURE_DUNGEON: OpenFissure(visit, isKept); break;
            case eARENA_DEFENSE_SETTING: OpenDefense(visit, isKept); break;
        }
        // A return keeps the older origin. From eLOBBY to eQUEST sets prevMenuState to eLOBBY, and
        // going on to eSTORE sets prevShopState to eQUEST. Back in eQUEST the screen is kept, so
        // prevMenuState is still eLOBBY and not eSTORE.
        if (!isKept)
            Remember(state, visit);
        if (menu.Music.Length > 0)
            SoundManager.Instance.PlayBGM("BgmMainMenu", menu.Music, true);
        if (state == eLOBBY)
            TopbarUI.OffReturnBtn();
        else
            ShowTitle(menu, bReturn);
        PrevMenuObject = screen;
    }

    /// <summary>
    /// Reached only on a fresh entry. The states under default share prevMenuState, so entering one
    /// of them overwrites what another had noted.
    /// </summary>
    void Remember(eMAINMENU_STATE state, Visit visit)
    {
        switch (state)
        {
            // Named so that they do not fall to default, which would overwrite prevMenuState.
            case eLOBBY or eHARDSHIP_TOWER: break;
            case eAGIT or eBATTLE_SETTING or eARENA_DEFENSE_SETTING: prevAgitState = visit.From; break;
            case eADV_INFO: prevAdvInfoState = visit.From; break;
            case eFLOOR: prevFloorState = visit.From; break;
            case eSTORE: prevShopState = visit.From; break;
            case ePUB: prevPubState = visit.From; break;
            case eACHIEVE: prevAchieveState = visit.From; break;
            case eFISSURE_DUNGEON: prevFissureState = visit.From; break;
            // Only the presence of isLobby counts; its value is not read.
            case eVIEW_USER_INFO: prevViewUserInfoState = visit.Has("isLobby") ? eLOBBY : visit.From; break;
            default: prevMenuState = visit.From; break;
        }
    }

    /// <summary>
    /// Runs in full on each entry, since the lobby is never kept. Both early exits leave
    /// eOpenPackageType as it is, so the offer waits for a later visit.
    /// </summary>
    void OpenLobby()
    {
        ChattingManager.Instance.IsReconnect = true;
        ChattingManager.Instance.Load();
        MainUI.Object.Active = true;
        MainUI.Init();
        // Compares calendar dates, not hours passed: a login at 23:59 and a server time of 00:01
        // count as two days. The message is then sent in place of MainUI.Load.
        if (TimeManager.Instance.GetServerTime().Date != UserInfo.Instance.LastLoginDate.Date)
        {
            new WebMassage.ENTER_LOBBY().Send(); // a new day has begun since the login
            return;
        }
        MainUI.Load();
        if (IsMainTutorialActive())
            return;
        bool isWanted = eOpenPackageType switch
        {
            TabPackage.eTYPE.eNONE => false,
            TabPackage.eTYPE.eWELCOME => IsOnSale(521),
            TabPackage.eTYPE.eLEGEND_EQUIP => IsOnSale(527, 528, 529),
            _ => true,
        };
        if (isWanted)
            LoadPackageDialog(eOpenPackageType);
        // Cleared even if the goods were not on sale, so an offer is tried once.
        eOpenPackageType = TabPackage.eTYPE.eNONE;
    }

    /// <summary>Whether the player can still buy one of these goods.</summary>
    static bool IsOnSale(params ReadOnlySpan<int> goodsIds)
    {
        foreach (int id in goodsIds)
            if (ShopManager.Instance.GetShopInfo(id) is { } goods && UserInfo.Instance.IsShopBuyAble(goods))
                return true;
        return false;
    }

    void OpenAgit(Visit visit, bool isKept)
    {
        if (!isKept)
        {
            AgitUI.Init(BattleModeBase.eMODE.eNONE, visit.Get("SubState", BtnAgitTab.eTYPE.eADV_LIST));
            return;
        }
        // On a return nothing is initialised: the open tab stays, and just its list or timer and
        // the set effects are started again.
        if (AgitUI.IsAdvListActive())
            AgitUI.UIAdvList.LoadAdvList(false);
        else if (AgitUI.IsMasterInfoActive())
            AgitUI.UIMasterInfo.StartTimer();
        AgitUI.UIAdvView.ActiveSetEffect();
    }

    void OpenAdvInfo(Visit visit, bool isKept)
    {
        if (visit.From == eVIEW_USER_INFO)
            return;
        AgitUISet agit = AgitUI;
        if (isKept)
        {
            if (agit.UIAdvInfo.advInfo is { } hero)
            {
                // The change has cleared the edit fields, and visit.From no longer tells of the
                // team. Going from eBATTLE_SETTING to eADV_INFO to eFORGE and back arrives with
                // From as eFORGE, while prevAdvInfoState is still eBATTLE_SETTING, because a kept
                // return does not overwrite it.
                if (prevAdvInfoState is eBATTLE_SETTING or eARENA_DEFENSE_SETTING)
                    EditTeam(prevAdvInfoState);
                if (agit.tabType == BtnAgitTab.eTYPE.eCHAR_INFO)
                {
                    agit.UIAdvInfo.Load(hero, true);
                    agit.LoadOpenInven();
                }
                else if (agit.tabType == BtnAgitTab.eTYPE.eTRANS && agit.UIAdvTransInfo.advInfo is { } reborn)
                {
                    agit.UIAdvTransInfo.Load(reborn);
                }
            }
            agit.LoadAdvUpdate();
            if (agit.IsAdvListActive())
                agit.UIAdvList.LoadAdvList(false);
            return;
        }
        if (visit.From is eBATTLE_SETTING or eARENA_DEFENSE_SETTING)
            EditTeam(visit.From);
        // A table without advInfo keeps the hero loaded last. This has to be set before SelectAdv,
        // which is given it.
        agit.loadAdvInfo = visit.Find<AdvInfo>("advInfo") ?? agit.loadAdvInfo;
        agit.ChangeLayout(false, visit.Get("SubState", BtnAgitTab.eTYPE.eCHAR_INFO), null);
        agit.StartAni();
        agit.UIAdvList.LoadAdvList(false);
        agit.UIAdvList.SelectAdv(agit.loadAdvInfo);
        agit.LoadAdvUpdate();
    }

    /// <summary>Goes on with the team that was put together there.</summary>
    void EditTeam(eMAINMENU_STATE at)
    {
        // True for the arena defense, false for a battle team. It must run after the change has
        // cleared both fields, or its values are lost.
        UserInfo.Instance.IsDefenseSettingMode = at == eARENA_DEFENSE_SETTING;
        UserInfo.Instance.CurrentEditTeamInfo = AgitUI.UITeamInfo.selectTeamInfo;
    }

    /// <summary>
    /// Tries three sources in turn: floorId, then stageId, then the saved lastPlayFloorId with 101
    /// as its default. A stageId that finds no stage also ends at the saved floor.
    /// </summary>
    void OpenFloor(Visit visit)
    {
        FloorSelectUI.floorInfo = null;
        FloorSelectUI.Init();
        if (visit.Has("floorId"))
            FloorSelectUI.Load(visit.Get("floorId", 0));
        else if (visit.Has("stageId") && WorldMapManager.Instance.GetStageInfo(visit.Get("stageId", 0)) is { } stage)
        {
            if (!FloorSelectUI.Load(stage.floorId)) // else it first shows how the stage opens
                LoadStageInfo(stage);
        }
        else
            FloorSelectUI.Load(OptionManager.Instance.GetIntPrefs("lastPlayFloorId", 101, true));
    }

    /// <summary>
    /// Runs in full even from eSTORE to eSTORE. That counts as kept, so prevShopState goes on
    /// naming the place outside the store.
    /// </summary>
    void OpenStore(Visit visit)
    {
        StoreUI.InitAni();
        StoreUI.Init();
        // Until eSTORE_PICK is cleared the ePICK tab opens, whatever SubState asks for. Once it is
        // cleared, a table without SubState loads no tab here.
        if (!UserInfo.Instance.IsTutorialClear(UserInfo.eTUTORIAL_FLAG.eSTORE_PICK))
        {
            MainMenuTutorial.StartStep7();
            StoreUI.LoadStore(StoreTapButton.eTYPE.ePICK, null);
        }
        else if (visit.Has("SubState"))
        {
            StoreUI.LoadStore(visit.Get("SubState", StoreTapButton.eTYPE.ePICK), visit.Hash);
        }
        if (!IsMainTutorialActive() && StoreUI.shopTabType != StoreTapButton.eTYPE.ePACKGAE)
            StoreUI.StartAni();
        StoreUI.StartAniTab();
        // The change skips TopbarUI.Load(true) for eSTORE, so the store asks for its material
        // here.
        TopbarUI.LoadMat(ePAY_TYPE.eMILEAGE);
    }

    void OpenDungeon(bool isKept)
    {
        DungeonUI.Load();
        if (isKept && DungeonUI.IsAniEnd)
            return;
        // Reached by a new entry, or by a return that finds the animation unfinished. The return
        // starts it again even during the tutorial; a new entry does not.
        DungeonUI.InitAni();
        if (isKept || !IsMainTutorialActive())
            DungeonUI.StartAni();
    }

    void OpenPub(Visit visit, bool isKept)
    {
        TopbarUI.Load(false);
        if (isKept)
        {
            PubUI.UIAdvView.ActiveSetEffect();
            return;
        }
        PubUI.Init();
        PubUI.InitAni();
        PubUI.LoadList();
        // While eFIRST_EMPL is not cleared, SubState is ignored and FirstHiredHero is shown.
        // Afterwards SubState is read as an int, with 0 if none came.
        if (UserInfo.Instance.IsTutorialClear(UserInfo.eTUTORIAL_FLAG.eFIRST_EMPL))
            PubUI.LoadAdvInfo(visit.Get("SubState", 0));
        else
            PubUI.LoadAdvInfo(CharacterInfoManager.Instance.GetCharacterInfo(FirstHiredHero), true, true);
        if (!IsMainTutorialActive())
            PubUI.StartAni();
    }

    void OpenQuest()
    {
        QuestUI.InitAni();
        QuestUI.LoadList();
        if (!IsMainTutorialActive())
            QuestUI.StartAni();
    }

    void OpenForge(Visit visit, bool isKept)
    {
        // eSTORE always counts as kept here, so this reload of the inventory is all that happens
        // on the way back from there.
        if (visit.From == eSTORE)
            ForgeUI.LoadInven(false);
        if (isKept)
            return;
        ForgeUI.Init();
        ForgeUI.forgeType = visit.Get("forgeType", ForgeUI.forgeType);
        ForgeUI.Load(visit.Find<ItemSlot>("itemSlot"));
        ForgeUI.StartAni();
    }

    void OpenAchieve(Visit visit, bool isKept)
    {
        if (isKept)
        {
            AchieveUI.LoadRefresh();
            return;
        }
        AchieveUI.Init();
        AchieveUI.LoadAchieve(visit.Get("SubState", AchievementInfo.eTYPE.eTODAY));
        AchieveUI.StartAni();
    }

    void OpenFriend(Visit visit)
    {
        // Without json nothing is filled: the screen is shown as it stands, and Open still sets
        // its title and notes the origin. OpenDescentDungeon follows the same rule.
        if (visit.Json is not { } json)
            return;
        FriendUI.Init();
        FriendUI.Load(TabFriend.eTYPE.eLIST, json);
        FriendUI.StartAni();
    }

    void OpenTower(Visit visit)
    {
        if (visit.Json is { } json)
            HardShipTowerUI.SetInitTime(json);
        HardShipTowerUI.AnimationTower();
    }

    void OpenWeekDungeon(Visit visit)
    {
        WeekDungeonUISet week = WeekDungeonUI;
        if (visit.Json is { } json)
        {
            week.currentWDDate = Text(json["WDDate"]);
            week.currentWDWeek = json["WDWeek"].Int;
            week.LimitClearCnt = json["WDLimitClearCnt"].Int;
            week.InitCnt = json["WDInitCnt"].Int;
            week.InitNeedCash = json["WDInitNeedCash"].Int;
            week.InitNeedAddCash = json["WDInitNeedAddCash"].Int;
            week.InitLimitCnt = json["WDInitLimitCnt"].Int;
            week.LoadList(Text(json["openWDWeeks"]));
        }
        week.AnimationWD();
        OptionManager options = OptionManager.Instance;
        // Starts from the saved day, or 1. If that day is closed the first open one is taken:
        // saved 5 with 2 and 6 open gives 2, and the level is then read from enterWDWeekLvl2. With
        // no open day the saved one stays.
        int day = options.GetIntPrefs("enterWDWeek", 1, true);
        if (!week.IsOpenWeek(day) && week.openWDWeeks.Count > 0)
            day = week.openWDWeeks[0];
        week.Load(day, options.GetIntPrefs($"enterWDWeekLvl{day}", 1, true));

        static string Text(Json json) => json.Text ?? json.ToString();
    }

    /// <summary>
    /// A fresh entry needs SubState, read here as the battle mode; without it the team screen is
    /// left as it is. CloseStageInfo runs in each case.
    /// </summary>
    void OpenBattleSetting(Visit visit, bool isKept)
    {
        AgitUISet agit = AgitUI;
        if (isKept)
        {
            if (visit.From == eFORGE && agit.UIAdvInfo.advInfo is { } hero)
                agit.UIAdvInfo.Load(hero, true);
            if (agit.IsAdvListActive())
                agit.UIAdvList.LoadAdvList(false);
            if (agit.tabType == BtnAgitTab.eTYPE.eTEAM_INFO)
            {
                // Needed again on a return, because the change has just dropped the team being
                // edited.
                EditTeam(eBATTLE_SETTING);
                agit.UITeamInfo.InitCheck(false);
                agit.UITeamInfo.ActiveSetEffects();
            }
        }
        else if (visit.Has("SubState"))
        {
            agit.Init(visit.Get("SubState", BattleModeBase.eMODE.eNONE), BtnAgitTab.eTYPE.eADV_LIST);
            int opponent = visit.Get("matchUserId", 0);
            agit.btnStart.MatchUserId = opponent;
            // A matchUserId in the table rules out a revenge: matchUserId 42 with revengeMatchId 7
            // gives 42 and 0, while revengeMatchId 7 alone gives 0 and 7. OpenArena reads the
            // result when the player comes back.
            agit.btnStart.RevengeMatchId = visit.Has("matchUserId") ? 0 : visit.Get("revengeMatchId", 0);
        }
        CloseStageInfo();
    }

    void OpenArena(Visit visit, bool isKept)
    {
        // Coming back from the team choice shows UIArenaReady again, unless it was for a revenge,
        // whose id is not 0. Such a return is kept, so this has to stand before the exit below.
        if (visit.From == eBATTLE_SETTING && AgitUI.btnStart.RevengeMatchId == 0)
            UIArenaReady.Object.Active = true;
        if (isKept || visit.Json is not { } json)
            return;
        ArenaUI.Load(json);
        ArenaUI.StartAni();
        ShowSeasonRewardPopup(json);
    }

    void OpenSpecialStore(Visit visit)
    {
        StoreUI.LoadStore(StoreTapButton.eTYPE.eSPECIAL, null);
        StoreUI.InitAni();
        if (visit.Json is { } json)
            StoreUI.LoadSpecialShop(json, false);
        if (!IsMainTutorialActive())
            StoreUI.StartAni2();
    }

    void OpenDictionary()
    {
        DictionaryUI.Init();
        DictionaryUI.Load(DictionaryUISet.eTYPE.eWEAPON);
        DictionaryUI.ReloadCollect();
        DictionaryUI.StartAni();
    }

    void OpenUserInfo(Visit visit)
    {
        if (visit.Json is { } json)
            UIViewUserInfo.Load(json);
        if (visit.From is eSTORE or eBATTLE_SETTING)
            UIViewUserInfo.UIAdvView.ActiveSetEffect();
    }

    void OpenDescentDungeon(Visit visit)
    {
        if (visit.Json is not { } json)
            return;
        DescentDungeonUI.InitAni();
        DescentDungeonUI.AnimationDescentDungeon();
        DescentDungeonUI.Load(json);
        if (!IsMainTutorialActive())
            DescentDungeonUI.StartAni();
        ShowSeasonRewardPopup(json);
    }

    void OpenGuild(Visit visit)
    {
        // Both are needed: SubState picks the tab and json fills it. If one is missing the screen
        // is shown as it stands.
        if (visit.Json is not { } json || !visit.Has("SubState"))
            return;
        GuildUISet.Init();
        GuildUISet.Load(visit.Get("SubState", TabGuild.eTYPE.eGUILD_LIST), json, false);
        GuildUISet.StartAni();
        ShowSeasonRewardPopup(json);
    }

    void OpenFissure(Visit visit, bool isKept)
    {
        // Cleared before the exit below, so a kept return or one without json clears it too.
        UserInfo.Instance.IsNewFissureDungeon = false;
        if (isKept || visit.Json is not { } json)
            return;
        FissureDungeonUI.Load(json);
        ShowSeasonRewardPopup(json);
    }

    void OpenDefense(Visit visit, bool isKept)
    {
        // The change has just cleared this flag, so it is set for each way in, kept or not.
        // EditTeam adds the team itself, but only on a return to the team tab.
        UserInfo.Instance.IsDefenseSettingMode = true;
        if (visit.From == eFORGE && AgitUI.UIAdvInfo.advInfo is { } hero)
            AgitUI.UIAdvInfo.Load(hero, true);
        if (isKept && AgitUI.tabType == BtnAgitTab.eTYPE.eTEAM_INFO)
            EditTeam(eARENA_DEFENSE_SETTING);
        // Past this line it is a fresh entry with a battle mode, the only case that updates the
        // guide.
        if (isKept || !visit.Has("SubState"))
            return;
        AgitUI.Init(visit.Get("SubState", BattleModeBase.eMODE.eNONE), BtnAgitTab.eTYPE.eADV_LIST);
        GuideAchieveManager.Instance.UpdateGuideState(GuideAchieveInfo.eTYPE.eARENA_DEFENSE_TEAM, 1, GuideAchieveInfo.eSTATE.eCOMPLETE_ABLE);
        TQNotificationManager.Instance.Show();
    }
}
