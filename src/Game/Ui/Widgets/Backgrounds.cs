namespace Cairnwake.Game;

/// <summary>Keeps its widget as large as the window, also when that is resized, and a little larger, so that no edge shows.</summary>
public sealed class WholeScreen : Component
{
    /// <summary>Only as wide as the window.</summary>
    public bool KeepsHeight;

    protected override void Created() => EachFrame();

    protected override void EachFrame()
    {
        Widget? widget = Get<Widget>();
        if (widget == null)
            return;
        ScreenManager screen = ScreenManager.Instance;
        widget.Width = screen.UIWidth + 2;
        if (!KeepsHeight)
            widget.Height = screen.UIHeight + 2;
    }
}

/// <summary>
/// Keeps its object at the same distance from the left or right edge of the screen, clear of cut-outs, in windows of
/// every width. The layout places it for the narrowest one.
/// </summary>
public sealed class AtEdge : Component
{
    public enum eSIDE { eLEFT = -1, eRIGHT = 1 }

    public eSIDE side = eSIDE.eRIGHT;

    /// <summary>How far it stands from its place in the layout.</summary>
    public float Moved { get; private set; }

    protected override void Created() => Keep();

    protected override void EachFrame() => Keep();

    internal void Keep()
    {
        float away = (int)side * ScreenManager.Instance.GetAddWidth();
        if (away == Moved)
            return;
        Pose.X += away - Moved;
        Moved = away;
    }
}

/// <summary>Goes with the wind, and comes in again on the other side.</summary>
public sealed class Drifting : Component
{
    /// <summary>Units a second, and after how many it is back where it was.</summary>
    public float speed = 6, way = 2560;

    protected override void EachFrame()
    {
        Pose.X += speed * World.Clock.Delta;
        if (Pose.X > way / 2)
            Pose.X -= way;
    }
}

/// <summary>A dark veil over the whole screen, which takes the touches for what lies behind.</summary>
public sealed class BlackBGSetting : Component
{
    public enum eTYPE { eNONE, eDIALOG, eIN_SIDE, eOUT_SIDE, eMAX }

    public eTYPE type;
    Picture bg = null!;

    protected override void Created()
    {
        bg = Get<Picture>()!;
        Object.GetOrAdd<WholeScreen>();
        LoadAlpha(type);
    }

    public void LoadAlpha(eTYPE eType) => SetAlpha(eType switch
    {
        eTYPE.eDIALOG => ColorPalette.BG_DIALOG_ALPHA.A,
        eTYPE.eIN_SIDE => ColorPalette.BG_IN_SIDE_ALPHA.A,
        eTYPE.eOUT_SIDE => ColorPalette.BG_OUT_SIDE_ALPHA.A,
        eTYPE.eMAX => 1,
        _ => 1 / 255f, // unseen, and still there for touches
    });

    public void SetAlpha(float a) => bg.Alpha = a;
}

/// <summary>Covers a menu while it is put together, and then fades away.</summary>
public sealed class BackUILoad : Component
{
    [FromLayout] public Picture bgBack;
    Tween? alpha;
    Routine? ending;
    Panel? topBar;

    public bool IsLoad { get; private set; }

    protected override void Created() => Object.Active = false;

    /// <summary>It lies over the menu's figures; only the top bar stays over it.</summary>
    protected override void Enabled()
    {
        topBar = UIManager.Instance.TopbarUI.Get<Panel>();
        if (topBar != null)
            topBar.Order = Get<Panel>()!.Order;
    }

    protected override void Disabled()
    {
        if (topBar != null)
            topBar.OwnOrder = null;
    }

    public void Init()
    {
        IsLoad = false;
        ending?.Stop(); // or it would uncover the next menu
        alpha?.Finish();
        bgBack.Object.Active = true;
        bgBack.Alpha = 1;
        Object.Active = true;
    }

    public void End(float endTime)
    {
        if (!IsLoad && Object.Active)
            ending = Run(End_C(endTime));
    }

    Steps End_C(float endTime)
    {
        alpha = bgBack.FadeTo(0, endTime).OnGameTime();
        yield return Wait.Game(endTime + 0.1f);
        bgBack.Object.Active = false;
        IsLoad = true;
        Object.Active = false;
    }
}

/// <summary>Closes a popup when the background behind it is touched, or a button.</summary>
public sealed class ActiveOffGameObject : Component
{
    /// <summary>What it hides.</summary>
    [FromLayout(Optional = true)] public SceneObject? offGameObject;

    public bool IsSoundOn, IsDialog = true, IsButton;

    /// <summary>The popup opens with a move, and can't be closed before its end.</summary>
    public bool IsDialogAni;

    public bool isTouchAble;
    Routine? arming;

    protected override void Created()
    {
        if (IsButton)
            Object.Add<BtnAnimation>().SetAnimation(BtnAnimation.eTYPE.eBUTTON, Object, null);
    }

    protected override void Enabled() => Arm();

    /// <summary>Takes touches from now on, or as soon as the popup has opened.</summary>
    public void Arm()
    {
        arming?.Stop();
        isTouchAble = !IsDialogAni;
        if (IsDialogAni)
            arming = Run(Arm_C());
    }

    protected override void Clicked()
    {
        if (CameraManager.Instance.DungeonUICamera.Alive() is { } camera)
            camera.Pose.Position = default;
        if (!isTouchAble || offGameObject.Alive() is not { } closed)
            return;
        if (IsSoundOn)
            SoundManager.PlayUi("se_button_cancel");
        UIManager hub = UIManager.Instance;
        if (IsDialog && hub.IsDialogPanelActive())
            hub.CloseDialog();
        closed.Active = false;
        hub.TellNewLevel();
    }

    Steps Arm_C()
    {
        yield return Wait.Real(UIScaleAnimation.ANI_TIME);
        isTouchAble = true;
    }
}

/// <summary>The same for the system's dialogs, which are not hidden but gone.</summary>
public sealed class DestroyGameObject : Component
{
    /// <summary>None while the dialog may not be closed like this.</summary>
    [FromLayout(Optional = true)] public SceneObject? destroy_gameobject;

    public bool IsSoundOn;

    /// <summary>Until then a touch is the end of the double click that has opened the dialog.</summary>
    double deafUntil;

    public void CloseAni()
    {
        const double DoubleClick = 0.5;
        deafUntil = World.Clock.Real + DoubleClick;
        Run(Close_C());
    }

    /// <summary>Takes touches once the dialog has popped open.</summary>
    public Steps Close_C()
    {
        yield return Wait.Real(UIScaleAnimation.ANI_TIME);
        yield return Wait.Frame;
        if (DialogManager.Instance.dialObj.Alive() is { } dialog)
            destroy_gameobject = dialog.Object;
        yield return Wait.Frame;
    }

    protected override void Clicked()
    {
        if (destroy_gameobject == null || World.Clock.Real < deafUntil)
            return;
        if (IsSoundOn)
            SoundManager.PlayUi("se_button_cancel");
        destroy_gameobject.Destroy();
    }
}
