using System.Reflection;
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>
/// The town's menu: one screen at a time. A change runs over some frames, and none begins while another runs. Whoever
/// asks for it may say with what the screen begins; all else the screen knows, see <see cref="IMenu"/>.
/// </summary>
public sealed partial class UIManager
{
    public enum eMAINMENU_STATE
    {
        eLOBBY, eAGIT, eADV_INFO, eFLOOR, eSTORE, eDUNGEON, ePUB, eMAIL, eQUEST, eFORGE,
        eACHIEVE, eLOGIN, eFRIEND, eHARDSHIP_TOWER, eWEEK_DUNGEON, eBATTLE_SETTING, eARENA, eSPECIAL_STORE, eDICTIONARY, eSTAGE_STORE,
        eVIEW_USER_INFO, eDESCENT_DUNGEON, eSYNOPSIS, eGUILD, eFISSURE_DUNGEON, eFD_SHOP, eRUNE_DUNGEON, eARENA_DEFENSE_SETTING, eBATTLE_REWARD,
    }

    /// <summary>What happens to the town behind a menu.</summary>
    public enum Backdrop { Shown, Blurred, Hidden }

    /// <summary>States without an entry have no screen of their own: whoever goes there shows it.</summary>
    static readonly Dictionary<eMAINMENU_STATE, (Type Screen, MenuAttribute Row)> Menus = typeof(UIManager).Assembly.GetTypes()
        .SelectMany(type => type.GetCustomAttributes<MenuAttribute>().Select(row => (Screen: type, Row: row)))
        .ToDictionary(menu => menu.Row.State);

    /// <summary>From where each menu was entered. In the town this never leads in a circle.</summary>
    readonly Dictionary<eMAINMENU_STATE, eMAINMENU_STATE> entered = [];

    /// <summary>On which day each menu was filled.</summary>
    readonly Dictionary<eMAINMENU_STATE, DateTime> filled = [];

    /// <summary>Another menu is on its way.</summary>
    public bool IsChanging { get; private set; }

    /// <summary>The screen of the menu, which the next one hides.</summary>
    public SceneObject? PrevMenuObject { get; internal set; }

    public eMAINMENU_STATE MainMenuState { get; set; }

    static DateTime Today => TimeManager.Instance.GetServerTime().Date;

    /// <summary>Since the last time that the server heard of the player coming here.</summary>
    internal static bool IsNewDay => Today != UserInfo.Instance.LastLoginDate.Date;

    static bool IsInTown => TQSceneManager.Instance.CurrentScene is SceneMainMenu;

    /// <summary>
    /// Goes to another menu, or back to one, which only turns the top bar's move round. None when it is refused: the
    /// player is there already, or another change runs.
    /// </summary>
    public Routine? ChangeMainMenuUI(eMAINMENU_STATE eChangeState, MenuArgs? args = null, bool bReturn = false)
    {
        if (IsChanging || eChangeState == MainMenuState && eChangeState is not (eLOBBY or eSTORE))
            return null;
        IsChanging = true; // also for what the new screen does before the first wait
        return Run(ChangeMainMenuUI_C(eChangeState, args, bReturn));
    }

    Steps ChangeMainMenuUI_C(eMAINMENU_STATE eChangeState, MenuArgs? args, bool bReturn)
    {
        try
        {
            if (Menus.TryGetValue(MainMenuState, out var left) && screens.GetValueOrDefault((left.Screen, "")).Alive() is IMenu menu)
                menu.Leave(MainMenuState);
            Visit visit = new(eChangeState, MainMenuState, args);
            if (IsInTown && BackdropOf(visit) == Backdrop.Blurred)
                yield return Wait.FrameEnd;
            if (!Open(visit, bReturn))
                visit = WayOut(visit);

            MainMenuState = visit.To;
            if (MainMenuState is not (eSTORE or eSPECIAL_STORE or eFD_SHOP)) // these show a material of their own
                TopbarUI.Load(true);
            if (IsInTown)
                UncoverTown();
            yield return Wait.Frame;
        }
        finally
        {
            IsChanging = false;
        }
    }

    /// <summary>
    /// Shows the state's screen and has it filled. False when that fails; only the lobby stays as far as it came, for
    /// everything else can be reached from there.
    /// </summary>
    bool Open(Visit visit, bool bReturn)
    {
        if (IsInTown)
            ShowTown(visit);
        bool isFromBattle = PrevMenuObject == null;
        if (PrevMenuObject != null)
            PrevMenuObject.Active = false;
        UserInfo.Instance.IsDefenseSettingMode = false;
        UserInfo.Instance.CurrentEditTeamInfo = null;
        if (!Menus.TryGetValue(visit.To, out var menu))
            return true;
        try
        {
            Component screen = Screen(menu.Screen);
            PrevMenuObject = screen.Object;
            screen.Object.Active = true;
            IMenu opened = (IMenu)screen;
            if (opened.IsKept(visit))
            {
                opened.Refresh(visit);
                if (screen is AccountView view)
                    view.CatchUp();
                if (filled.TryGetValue(visit.To, out DateTime day) && day != Today)
                    opened.BeginDay();
            }
            else
            {
                opened.Open(visit);
                Remember(visit.To, visit.Args is AnswerArgs { IsBackToLobby: true } ? eLOBBY : isFromBattle ? menu.Row.LiesIn : visit.From);
                filled[visit.To] = Today;
            }
            if (menu.Row.Music.Length > 0)
                SoundManager.Instance.PlayBGM("BgmMainMenu", menu.Row.Music, true);
            ShowTitle(visit.To, bReturn);
            return true;
        }
        catch (Exception e)
        {
            World.Log.Error($"{menu.Screen.Name} could not be opened: {e}");
            if (PrevMenuObject != null)
                PrevMenuObject.Active = visit.To == eLOBBY;
            return visit.To == eLOBBY;
        }
    }

    /// <summary>Fills the menu that is shown once more, unless the player has left it meanwhile.</summary>
    internal void Refill(eMAINMENU_STATE menu, Json json)
    {
        if (MainMenuState != menu)
            return;
        ((IMenu)Screen(Menus[menu].Screen)).Open(new Visit(menu, menu, new AnswerArgs(json)));
        filled[menu] = Today;
    }

    /// <summary>A new day begins, while the player may look at something that goes by it.</summary>
    internal void AskForDay() => new WebMassage.ENTER_LOBBY().Then(this, _ => BeginDay()).Send();

    void BeginDay()
    {
        if (IsMainUIActive())
        {
            MainUI.Load();
            MainBackUI.LoadMarks();
        }
        if (Menus.TryGetValue(MainMenuState, out var menu) && screens.GetValueOrDefault((menu.Screen, "")).Alive() is IMenu shown)
            shown.BeginDay();
        if (IsEventDialogActive() && UIEvent.IsEventActive(TabEventType.eTYPE.eCONNECT))
            UIEvent.Load(TabEventType.eTYPE.eCONNECT);
    }

    /// <summary>Where the player is when a menu could not be opened: in the one before, or else in the lobby. In a battle its result is still there.</summary>
    Visit WayOut(Visit failed)
    {
        Visit back = new(failed.From, WayBack(failed.From), null);
        if (!IsInTown || back.To != failed.To && Menus.ContainsKey(back.To) && Open(back, true))
            return back;
        Visit lobby = new(eLOBBY, eLOBBY, null);
        Open(lobby, true);
        return lobby;
    }

    /// <summary>Where the way back from a menu leads; from what has no screen into the lobby.</summary>
    internal eMAINMENU_STATE WayBack(eMAINMENU_STATE menu) => Menus.GetValueOrDefault(menu).Row?.Back ?? entered.GetValueOrDefault(menu);

    /// <summary>Who comes once more to a menu on the way back is there again, and goes on from there as before.</summary>
    void Remember(eMAINMENU_STATE menu, eMAINMENU_STATE from)
    {
        for (eMAINMENU_STATE before = from; before != eLOBBY; before = IsInTown ? WayBack(before) : eLOBBY)
            if (before == menu)
                return;
        entered[menu] = from;
    }

    Backdrop BackdropOf(Visit visit) =>
        Menus.TryGetValue(visit.To, out var menu) ? ((IMenu)Screen(menu.Screen)).Behind(visit)
        : visit.To is eSYNOPSIS or eRUNE_DUNGEON ? Backdrop.Hidden
        : Backdrop.Blurred;

    /// <summary>A screen that takes the town's place is covered until it stands.</summary>
    void ShowTown(Visit visit)
    {
        Backdrop backdrop = BackdropOf(visit);
        MainBackUI.Object.Active = backdrop != Backdrop.Hidden;
        if (backdrop == Backdrop.Hidden || visit.To == eBATTLE_SETTING)
            MainMenuUI.bgUILoad.Init();
        if (backdrop == Backdrop.Shown)
            CameraManager.Instance.OffUIBlur();
        else if (backdrop == Backdrop.Blurred)
            CameraManager.Instance.OnUIBlur([MainBackUI.Object]);
    }

    void UncoverTown()
    {
        MainMenuUI.bgUILoad.End(0.4f);
        if (MainMenuState != eLOBBY)
            return;
        MainBackUI.StartMainAni();
        if (!IsMainUIActive())
            return;
        MainUI.uiGuideAchieve.LoadGuideAchievement();
        MainUI.uiGuideAchieve.StartTypeWrite();
    }

    /// <summary>What the top bar says of a menu.</summary>
    internal void ShowTitle(eMAINMENU_STATE state, bool bReturn)
    {
        MenuAttribute row = Menus[state].Row;
        if (row.Title.Length == 0)
            TopbarUI.OffReturnBtn();
        else
            TopbarUI.OnReturnBtn(TextManager.Instance.GetClientText(row.Title), row.Help, row.HelpPage, bReturn);
    }
}
