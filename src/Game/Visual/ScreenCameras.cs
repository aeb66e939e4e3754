namespace Cairnwake.Game;

/// <summary>The camera of the interface.</summary>
public sealed class DungeonUICamera : Component
{
    public const float DEFAULT_ORTHO_SIZE = 360;

    Routine? m_OrthoHandle;

    public TouchCamera UICam { get; private set; } = null!;

    public Vector3 Position { get => Pose.Position; set => Pose.Position = value; }

    /// <summary>Half of the height that it shows, in units.</summary>
    public float OrthoSize { get => UICam.Camera.HalfHeight; set => UICam.Camera.HalfHeight = value; }

    protected override void Created()
    {
        Object.Keep();
        UICam = Object.GetOrAdd<TouchCamera>();
        CameraManager.Instance.DungeonUICamera = this;
    }

    /// <summary>Brings the interface nearer, or moves it away.</summary>
    public void EaseOrthoSize(float scale, float time, eEASE eEase, eEASE_SETUP eEaseSetup)
    {
        StopEaseOrtho();
        if (EaseManager.CreateEase(eEase) is not { } ease)
            return;
        ease.SetUp(OrthoSize, scale, time, eEaseSetup);
        m_OrthoHandle = Run(ease.Play(() => OrthoSize = ease.Value1));
    }

    public void StopEaseOrtho() => m_OrthoHandle?.Stop();
}

/// <summary>Photographs a single figure, for skills that cut its picture apart.</summary>
public sealed class SnapshotCamera : Component
{
    Camera m_Camera = null!;

    protected override void Created()
    {
        Object.Keep();
        m_Camera = Object.Add<Camera>();
        m_Camera.On = false;
        m_Camera.Layers = 1u << (int)eOBJECT_LAYER.eSNAPSHOT_CAM;
        CameraManager.Instance.SnapshotCamera = this;
    }

    /// <summary>
    /// What stands on the camera's layer within these bounds, as sharp as on a battle camera that shows this half height.
    /// Whoever asks frees it.
    /// </summary>
    public Sheet CreateCurrentCharacter(Area bounds, float currentOrthoSize)
    {
        ScreenManager screen = ScreenManager.Instance;
        return new Sheet(m_Camera.Shoot(bounds, screen.ScreenHeight * screen.ResolutionRect.Height / (2 * currentOrthoSize)));
    }
}

/// <summary>Photographs the town, and shows the picture softened and darkened behind the menus.</summary>
public sealed class BlurCamera : MonoSingleton<BlurCamera>
{
    // In units; the picture has half of the interface's size.
    const float Softness = 2.5f, Pixels = 0.5f;

    static readonly Colour Shade = new(0.6f, 0.6f, 0.6f);

    Camera m_Camera = null!;
    SimpleMesh m_BG = null!;
    Sheet? picture;
    int pictureWidth;

    /// <summary>The picture is shown, and the town is not.</summary>
    public bool IsBlur { get => m_BG.Object.Active; set => m_BG.Object.Active = value; }

    /// <summary>False also when the window got another shape.</summary>
    public bool HasPicture => picture is not null && pictureWidth == ScreenManager.Instance.UIWidth;

    protected override void Created() => Object.Keep();

    public override void Init()
    {
        m_Camera = Object.Add<Camera>();
        m_Camera.On = false;
        m_Camera.Layers = 1u << (int)eOBJECT_LAYER.eBLUR_CAM;
        m_Camera.Blur = Softness;
        m_BG = new SceneObject("Blurred town") { Active = false, Layer = (int)eOBJECT_LAYER.eUI_CAM }.Add<SimpleMesh>();
        m_BG.Object.Keep();
        m_BG.Pose.Position = new Vector3(0, 0, 1101);
        CameraManager.Instance.BlurCamera = this;
    }

    public Sheet CreateBlurBG(List<SceneObject> shown)
    {
        ScreenManager screen = ScreenManager.Instance;
        foreach (SceneObject root in shown)
            root.SetLayerOfAll((int)eOBJECT_LAYER.eBLUR_CAM);
        picture?.Dispose();
        picture = new Sheet(m_Camera.Shoot(Area.Around(default, screen.UIWidth, screen.UIHeight), Pixels));
        foreach (SceneObject root in shown)
            root.SetLayerOfAll((int)eOBJECT_LAYER.eUI_CAM);
        pictureWidth = screen.UIWidth;
        m_BG.CreateMesh(new Material("Custom/SimpleTransparent2", picture) { Colour = Shade }, Area.Around(default, screen.UIWidth, screen.UIHeight));
        m_BG.Get<Mesh>()!.Order = UIMainBackground.ORDER;
        FillScreen();
        return picture;
    }

    /// <summary>In a window that has become wider, the picture is larger until there is another one.</summary>
    public void FillScreen()
    {
        float larger = picture is null ? 1 : Math.Max(1, (float)ScreenManager.Instance.UIWidth / pictureWidth);
        m_BG.Pose.Scale = new Vector3(larger, larger, 1);
    }

    protected override void Destroyed() => picture?.Dispose();
}

/// <summary>Draws the bars above and below the game in a window that is taller than it.</summary>
public sealed class BackgroundCamera : Component
{
    [FromLayout] Picture m_BackgroundMesh1, m_BackgroundMesh2;

    protected override void Created()
    {
        Object.Keep();
        CameraManager.Instance.BackgroundCamera = this;
    }

    /// <summary>Takes the part of the window that the game fills.</summary>
    public void SettingResolution(Area resolutionRect)
    {
        ScreenManager screen = ScreenManager.Instance;
        float edge = resolutionRect.Height * ScreenManager.STANDARD_HEIGHT / 2;
        int width = (int)MathF.Ceiling(ScreenManager.STANDARD_HEIGHT / screen.ScreenHeight * screen.ScreenWidth) + 2;
        int height = (int)MathF.Ceiling(ScreenManager.STANDARD_HEIGHT / 2 - edge) + 2;
        foreach (Picture bar in (ReadOnlySpan<Picture>)[m_BackgroundMesh1, m_BackgroundMesh2])
        {
            (bar.Width, bar.Height) = (width, height);
            bar.Pose.Y = MathF.CopySign(edge, bar.Pose.Y);
        }
        SetActive(resolutionRect.Y > 0);
    }

    public void SetActive(bool active) => Object.Active = active;
}

/// <summary>Makes the camera beside it draw where the window isn't covered by bars. For cameras of single screens.</summary>
public sealed class CameraResolution : Component
{
    protected override void Created() => Object.GetBelow<Camera>(alsoHidden: true)!.Viewport = ScreenManager.Instance.ResolutionRect;
}
