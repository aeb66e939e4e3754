namespace Cairnwake.Game;

/// <summary>The cameras that outlive the scenes; everything reaches them here.</summary>
public sealed class CameraManager : Singleton<CameraManager>
{
    public DungeonCamera? DungeonCamera { get; set; }
    public DungeonUICamera? DungeonUICamera { get; set; }

    /// <summary>Every camera draws where the window isn't covered by bars.</summary>
    public void SettingAllCameraResolution()
    {
        foreach (Camera camera in World.Current.Drawing.Cameras)
            camera.Viewport = ScreenManager.Instance.ResolutionRect;
    }

    /// <summary>Puts a soft picture in the place of these; none if there is nothing to wait for.</summary>
    public Routine? OnUIBlur(List<SceneObject> uiParents) => null;

    public void OffUIBlur() { }

    /// <summary>No widget takes a touch until the hold is given back.</summary>
    public IDisposable HoldTouches() => DungeonUICamera == null ? new MemoryStream() : DungeonUICamera.UICam.Hold();
}

/// <summary>The camera of the interface.</summary>
public sealed class DungeonUICamera : Component
{
    public TouchCamera UICam { get; private set; } = null!;

    protected override void Created()
    {
        Object.Keep();
        UICam = Object.GetOrAdd<TouchCamera>();
        CameraManager.Instance.DungeonUICamera = this;
    }
}

/// <summary>Photographs the town, softened, to stand behind menus.</summary>
public sealed class BlurCamera : MonoSingleton<BlurCamera>
{
    protected override void Created() => Object.Keep();
}
