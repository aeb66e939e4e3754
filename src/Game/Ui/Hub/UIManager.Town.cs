using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>How the town comes about, and the steps back through its menus.</summary>
public sealed partial class UIManager
{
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
        MainUI = Screen<MainUISet>();
        BGFirstStart = Make<Panel>("MainMenu", "bg_first_start");
        BGFirstStart.Pose.Position = Plane;
        BGFirstStart.Object.Active = false;

        // Those that are asked for first don't keep the player waiting then.
        _ = (Component[])[FloorSelectUI, StoreUI, DungeonUI, OptionUISet, AgitUI, PubUI, ForgeUI, MailUI, DictionaryUI, AttendUI, ChatUI, UIStageInfo, UIBuyEquipEvent, UIEvent];

        PlayManager play = PlayManager.Instance;
        BattleModeBase.eMODE before = play.beforeBattleMode;
        PacketBase? menu = LobbyAfter(before, play);
        entered.Clear();
        if (menu is not null)
        {
            menu.Send();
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
        if (IsInTown && PrevMenuObject == null && !IsChanging)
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
        BattleModeBase.eMODE.eFRIENDSHIP_MATCH => WayBack(eBATTLE_SETTING) switch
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
                UICamPanel.Alive()?.m_Reward.Alive()?.StepBack();
            return;
        }
        eMAINMENU_STATE left = MainMenuState;
        if (!Menus.TryGetValue(left, out var menu) || !((IMenu)Screen(menu.Screen)).StepBack(left))
            ChangeMainMenuUI(WayBack(left), null, true);
    }

    /// <summary>A new player is led to the tavern, and stays there until a hero is hired.</summary>
    internal static bool IsHiringFirst => !UserInfo.Instance.IsTutorialClear(UserInfo.eTUTORIAL_FLAG.eFIRST_EMPL);

    internal static void TellToHireFirst() => DialogManager.Notice(TextManager.Instance.GetClientText("CODE_1204"));
}
