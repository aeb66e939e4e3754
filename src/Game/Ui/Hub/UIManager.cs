namespace Cairnwake.Game;

/// <summary>
/// The single way to every screen, popup and overlay. Here is what it keeps for itself: the panel dialog, on which popups
/// lie, and the two overlays that outlive the scenes. Screens.cs lists the screens.
/// </summary>
public sealed partial class UIManager : MonoSingleton<UIManager>
{
    // Of windows over a menu, whose figures have orders of their own.
    const int WindowOrder = 30;

    // Where the panel dialog lies, and where it lies for a popup that has to be over everything.
    const int DialogDepth = 600, DialogOrder = 40, RaisedDepth = 21000, RaisedOrder = 4500;

    TQPanelDialog? panelDialog;
    UI_Loading? loading;

    /// <summary>Keeps the player from touching anything. None in a world without built-in layouts.</summary>
    public UI_Waiting? UIWait { get; private set; }

    /// <summary>The root of the town's interface, its menu and the town itself, while the player is there.</summary>
    public MainMenuUISet MainMenuUI { get; set; } = null!;
    public MainUISet MainUI { get; set; } = null!;
    public UIMainBackground MainBackUI { get; set; } = null!;

    /// <summary>What lies over the screen and over the map in a battle, while there is one.</summary>
    public UICamPanel? UICamPanel { get; set; }
    public DungeonCamPanel? DungeonCamPanel { get; set; }

    /// <summary>When the player closes the popup that lies open now, the one of the new level comes.</summary>
    public bool IsOpenLevelUpPopup { get => UserInfo.Instance.HasNewLevel; set => UserInfo.Instance.HasNewLevel = value; }

    /// <summary>On which popups lie. Every access puts it back to its usual place in the draw order.</summary>
    public TQPanelDialog PanelDialog
    {
        get
        {
            if (panelDialog == null)
            {
                panelDialog = Make<TQPanelDialog>("MainMenu", "panel_dialog");
                panelDialog.Pose.Position = Plane;
                AddWindow(panelDialog);
            }
            PlaceDialog(panelDialog, DialogDepth, DialogOrder);
            return panelDialog;
        }
    }

    public UI_Loading LoadingUI
    {
        get
        {
            if (loading == null)
            {
                loading = ResourceManager.CreateGameObject<UI_Loading>("LoadingUI");
                loading.Object.Active = false;
                loading.Object.Keep();
            }
            return loading;
        }
    }

    public override void Init()
    {
        MainMenuState = eMAINMENU_STATE.eLOBBY;
        if (UIWait != null || World.Assets.BuiltIn is null)
            return;
        UIWait = Make<UI_Waiting>(ResourceManager.INTERNAL_BUNDLE_NAME, "waiting");
        UIWait.Object.Active = false;
        UIWait.Object.Keep();
        World.Touches.Holding += ShowHold;
    }

    public bool IsMainUIActive() => IsOpen(MainUI);
    public bool IsMainBackUIActive() => IsOpen(MainBackUI);
    public bool IsUICamPanelActive() => IsOpen(UICamPanel);
    public bool IsDialogPanelActive() => IsOpen(panelDialog);
    public bool IsWaitActive() => IsOpen(UIWait);
    public bool IsLoadingActive() => IsOpen(loading);

    static bool IsOpen(Component? screen) => screen != null && screen.Object.Active;

    /// <summary>For a window's own button. A popup takes the panel dialog along, or that would keep every touch.</summary>
    internal static void Close(Component window)
    {
        SoundManager.PlayUi("se_button_cancel");
        UIManager hub = Instance;
        if (hub.panelDialog != null && window.Object.Parent == hub.panelDialog.Object)
            hub.CloseDialog();
        else
            window.Object.Active = false;
    }

    /// <summary>With a kind of wait that can be called off, or with a text, the screen behind goes dark.</summary>
    public void SetWaiting(bool bOnOff, BtnWaitCancel.eTYPE type, string text)
    {
        if (UIWait == null)
            return;
        if (bOnOff)
            UIWait.Load(type, text);
        UIWait.Object.Active = bOnOff;
    }

    /// <summary>Hides the panel dialog and every popup on it, whichever was meant.</summary>
    public void CloseDialog()
    {
        SceneObject dialog = PanelDialog.Object;
        for (int i = 0; i < dialog.ChildCount; i++)
            if (dialog.Child(i).Get<Picture>() == null) // its background is one, and a popup is not
                dialog.Child(i).Active = false;
        dialog.Active = false;
    }

    public void OnOffLoadingScreen(bool bOnOff) => LoadingUI.SetActive(bOnOff);

    /// <summary>What belongs to a battle alone goes when the player leaves it.</summary>
    public void ReleaseForExitDungeon()
    {
        if (DungeonCamPanel != null)
        {
            DungeonCamPanel.Release();
            DungeonCamPanel.Object.Destroy();
        }
        if (UICamPanel != null)
        {
            UICamPanel.Release();
            UICamPanel.Object.Destroy();
        }
        if (screens.GetValueOrDefault((typeof(UI_Battle_FadeInOut), "")).Alive() is { } fade)
            fade.Object.Destroy();
        (DungeonCamPanel, UICamPanel) = (null, null);
    }

    protected override void Destroyed() => World.Touches.Holding -= ShowHold;

    /// <summary>Lifts the panel dialog over everything, until somebody asks for it again.</summary>
    void RaiseDialog()
    {
        if (panelDialog != null)
            PlaceDialog(panelDialog, RaisedDepth, RaisedOrder);
    }

    static void PlaceDialog(TQPanelDialog dialog, int depth, int order)
    {
        dialog.Panel.Depth = depth;
        dialog.Panel.Order = order;
        dialog.Panel.Layer = SortingLayer.Default;
    }

    /// <summary>The ring over whatever the player holds until it opens.</summary>
    void ShowHold(SceneObject? held, float part)
    {
        if (held == null)
            UIDetailInfoWait.Release();
        else if (part == 0)
            UIDetailInfoWait.Init(held, HoldToOpen.Filling);
        else
            UIDetailInfoWait.UpdateWaiting();
    }

    /// <summary>A new object from a layout, on the interface's own layer.</summary>
    internal static T Make<T>(string bundle, string layout) where T : Component => (T)Make(typeof(T), bundle, layout);

    static Component Make(Type kind, string bundle, string layout)
    {
        SceneObject? made = ResourceManager.CreateInstance(bundle, layout);
        if (made != null)
            foreach (Component component in made.Components)
                if (kind.IsInstanceOfType(component))
                {
                    made.SetLayerOfAll((int)eOBJECT_LAYER.eUI_CAM);
                    return component;
                }
        throw new InvalidDataException($"The layout {layout} of {bundle} has no {kind.Name}");
    }
}
