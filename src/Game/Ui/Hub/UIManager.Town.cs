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

        BattleGoal? fought = PlayManager.Instance.Goal;
        PacketBase? lobby = fought?.Lobby;
        entered.Clear();
        if (lobby is not null)
        {
            lobby.Send(); // its answer opens the menu
            return;
        }
        fought?.Return(this);
        FillTown();
    }

    /// <summary>Opens the lobby when no other menu came about, for nobody shall stand in an empty town.</summary>
    public void FillTown()
    {
        if (IsInTown && PrevMenuObject == null && !IsChanging)
            ChangeMainMenuUI(eLOBBY);
    }

    /// <summary>One step back: through the town's menus, or in a battle through what lies over its result.</summary>
    public void BackToMenu()
    {
        if (TQSceneManager.Instance.CurrentScene is SceneDungeon)
        {
            if (!PlayManager.Instance.IsPVPMode() && UICamPanel.Alive() is { } hud && hud.IsRewardActive())
                hud.m_Reward.StepBack();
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
