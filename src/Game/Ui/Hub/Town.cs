using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>How the town comes about, and the steps back through its menus.</summary>
public sealed partial class UIManager
{
    // As the platform knows it.
    const string PowerBoard = "power";

    /// <summary>The dark behind what greets the player on a new day.</summary>
    public Panel BGFirstStart { get; private set; } = null!;

    /// <summary>Puts the town together, and opens the menu from which the player went into battle.</summary>
    public void CreateMainMenuUI()
    {
        MainMenuState = eLOBBY;
        PrevMenuObject = null;
        MainMenuUI = ResourceManager.CreateGameObject<MainMenuUISet>("Main Menu UI");
        MainBackUI = Make<UIMainBackground>("MainMenuBG", "ui_main_bg");
        MainBackUI.Scroll();
        MainBackUI.Object.Active = false;
        MainUI = Make<MainUISet>(MainMenu, "ui_main");
        BGFirstStart = Make<Panel>(MainMenu, "bg_first_start");
        BGFirstStart.Pose.Position = Plane;
        BGFirstStart.Object.Active = false;

        // Those that are asked for first don't keep the player waiting then.
        _ = (Component[])[FloorSelectUI, StoreUI, DungeonUI, OptionUISet, AgitUI, PubUI, ForgeUI, MailUI, DictionaryUI, AttendUI, ChatUI, UIStageInfo, UIBuyEquipEvent, UIEvent];

        PlayManager play = PlayManager.Instance;
        BattleModeBase.eMODE before = play.beforeBattleMode;
        if (LobbyAfter(before, play) is { } lobby)
        {
            lobby.Send();
            return;
        }
        if (before == BattleModeBase.eMODE.eSTAGE && play.selectStageInfo is not null)
            ChangeMainMenuUI(eFLOOR);
        else if (before == BattleModeBase.eMODE.ePREVIEW)
            ChangeMainMenuUI(ePUB, UtilFunc.CreateHash("SubState", play.PreviewAdvIndex));
        FillTown();
    }

    /// <summary>Opens the lobby when no other menu came about, for nobody shall stand in an empty town.</summary>
    public void FillTown()
    {
        if (IsInTown && PrevMenuObject == null && !isChanging)
            ChangeMainMenuUI(eLOBBY);
    }

    /// <summary>The server fills the menus of most modes, and its answer opens them.</summary>
    PacketBase? LobbyAfter(BattleModeBase.eMODE before, PlayManager play) => before switch
    {
        BattleModeBase.eMODE.eHARD_SHIP_TOWER when play.selectTowerInfo is not null => new WebMassage.ENTER_HT_LOBBY(),
        BattleModeBase.eMODE.eWEEK_DUNGEON when play.selectWDInfo is not null => new WebMassage.ENTER_WD_LOBBY(),
        BattleModeBase.eMODE.eDESCENT_DUNGEON when play.selectDDInfo is not null => new WebMassage.ENTER_DD_LOBBY(),
        BattleModeBase.eMODE.eARENA => new WebMassage.ENTER_ARENA_LOBBY(),
        BattleModeBase.eMODE.eFISSURE_DUNGEON => new WebMassage.ENTER_FD_LOBBY(),
        BattleModeBase.eMODE.eGUILD_RAID => new WebMassage.GUILD_INFO(0),
        BattleModeBase.eMODE.eFRIENDSHIP_MATCH => prevMenuState switch
        {
            eFRIEND => new WebMassage.FRIEND(TabFriend.eTYPE.eLIST, true),
            eARENA => new WebMassage.ENTER_ARENA_LOBBY(),
            eHARDSHIP_TOWER => new WebMassage.ENTER_HT_LOBBY(),
            _ => null,
        },
        _ => null,
    };

    /// <summary>One step back: through the town's menus, or in a battle through what lies over its result.</summary>
    public void BackToMenu()
    {
        if (TQSceneManager.Instance.CurrentScene is SceneDungeon)
        {
            PlayManager play = PlayManager.Instance;
            if (!play.IsBattleMode(BattleModeBase.eMODE.eARENA) && !play.IsBattleMode(BattleModeBase.eMODE.eFRIENDSHIP_MATCH))
                BackToResult();
            return;
        }
        switch (MainMenuState)
        {
            case eADV_INFO: BackToHeroes(); return;
            case ePUB when IsHiringFirst: TellToHireFirst(); return;
            case eGUILD when BackInGuild(): return;
        }
        eMAINMENU_STATE left = MainMenuState;
        ChangeMainMenuUI(left switch
        {
            eAGIT or eBATTLE_SETTING or eARENA_DEFENSE_SETTING => prevAgitState,
            eFLOOR => prevFloorState,
            eSTORE => prevShopState,
            ePUB => prevPubState,
            eACHIEVE => prevAchieveState,
            eVIEW_USER_INFO => prevViewUserInfoState,
            eFISSURE_DUNGEON => prevFissureState,
            eHARDSHIP_TOWER or eWEEK_DUNGEON or eARENA => eDUNGEON,
            eGUILD or eDUNGEON or eFRIEND or eDESCENT_DUNGEON or eRUNE_DUNGEON => eLOBBY,
            _ => prevMenuState,
        }, null, true);
        if (left == eAGIT)
            ReportPower();
    }

    /// <summary>The hero's page is a page of the heroes' base, so nothing else has to change.</summary>
    void BackToHeroes()
    {
        MainMenuState = prevAdvInfoState;
        eMAINMENU_STATE shown = MainMenuState == eBATTLE_SETTING ? eBATTLE_SETTING : UserInfo.Instance.IsDefenseSettingMode ? eARENA_DEFENSE_SETTING : eAGIT;
        AgitUI.ChangeLayout(false, shown == eAGIT ? BtnAgitTab.eTYPE.eADV_LIST : BtnAgitTab.eTYPE.eTEAM_INFO, null);
        ShowTitle(Menus[shown], true);
        AgitUI.StartAni();
    }

    void BackToResult()
    {
        UI_Reward? result = UICamPanel.Alive()?.m_Reward;
        if (result == null)
            return;
        switch (MainMenuState)
        {
            case eADV_INFO:
                MainMenuState = eBATTLE_SETTING;
                TopbarUI.Load(true);
                AgitUI.ChangeLayout(false, BtnAgitTab.eTYPE.eTEAM_INFO, null);
                AgitUI.StartAni();
                ShowTitle(Menus[eBATTLE_SETTING], true);
                break;
            case eSTORE:
                StoreUI.Object.Active = false;
                if (prevShopState == eADV_INFO)
                    result.LoadAdvInfo(true);
                else if (prevShopState == eSTAGE_STORE)
                    result.LoadStageShop(true);
                else if (prevShopState == eBATTLE_SETTING)
                    result.LoadBattleSetting(true);
                else
                    ShowResult();
                break;
            case eBATTLE_SETTING:
                CloseStageInfo();
                AgitUI.Object.Active = false;
                ShowResult();
                break;
            case eSTAGE_STORE:
                result.RewardShop.Active = false;
                ShowResult();
                break;
        }

        void ShowResult()
        {
            TopbarUI.Object.Active = false;
            result.RewardClear.Active = true;
            result.layoutStage.Active = true;
        }
    }

    /// <summary>True when there was a page of the guild to go back to.</summary>
    bool BackInGuild()
    {
        GuildUISet guild = GuildUISet;
        if (guild.beforeBackType is TabGuild.eTYPE.eNONE or TabGuild.eTYPE.eGUILD_CREATE || guild.tabType == TabGuild.eTYPE.eGUILD_CREATE)
            return false;
        bool toInfo = guild.beforeBackType == TabGuild.eTYPE.eGUILD_INFO
            || guild.tabType is TabGuild.eTYPE.eGUILD_SETTING or TabGuild.eTYPE.eGUILD_MEMBER_LIST or TabGuild.eTYPE.eGUILD_REQUEST_LIST;
        guild.Load(toInfo ? TabGuild.eTYPE.eGUILD_INFO : guild.beforeBackType, null, toInfo);
        guild.beforeBackType = TabGuild.eTYPE.eNONE;
        return true;
    }

    /// <summary>The best sum of all heroes' power goes to the leaderboard.</summary>
    static void ReportPower()
    {
        int power = UserInfo.Instance.GetAdvTotalPower();
        if (power > OptionManager.Instance.GetIntPrefs("reportAdvTotalPower", 0, true))
            LoginManager.Instance.ReportScore(power, PowerBoard);
    }

    void ShowTitle(Menu menu, bool bReturn) =>
        TopbarUI.OnReturnBtn(TextManager.Instance.GetClientText(menu.Title), menu.Help, menu.HelpPage, bReturn);

    /// <summary>A new player is led to the tavern, and stays there until a hero is hired. As long as nobody leads them, they are free to go.</summary>
    internal static bool IsHiringFirst => !UserInfo.Instance.IsTutorialClear(UserInfo.eTUTORIAL_FLAG.eFIRST_EMPL) && !UnbuiltScreen.Is(typeof(MainMenuTutorial));

    internal static void TellToHireFirst() => DialogManager.Notice(TextManager.Instance.GetClientText("CODE_1204"));
}
