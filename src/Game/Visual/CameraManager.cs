namespace Cairnwake.Game;

/// <summary>The cameras that outlive the scenes; everything reaches them here.</summary>
public sealed class CameraManager : Singleton<CameraManager>
{
    // The town may be scrolled so far before menus need another picture of it.
    const float SameView = 3;

    readonly List<SceneObject> m_BlurList = [];

    public DungeonCamera? DungeonCamera { get; set; }
    public DungeonUICamera? DungeonUICamera { get; set; }
    public SnapshotCamera? SnapshotCamera { get; set; }
    public BlurCamera? BlurCamera { get; set; }
    public BackgroundCamera? BackgroundCamera { get; set; }

    /// <summary>Every camera draws where the window isn't covered by bars.</summary>
    public void SettingAllCameraResolution()
    {
        DungeonCamera.SettingOrthoScale();
        Area shown = ScreenManager.Instance.ResolutionRect;
        foreach (Camera camera in World.Current.Drawing.Cameras)
            if (camera.Get<BackgroundCamera>() == null)
                camera.Viewport = shown;
        BackgroundCamera.Alive()?.SettingResolution(shown);
        BlurCamera.Alive()?.FillScreen();
    }

    /// <summary>Puts a soft, dark picture in the place of these, which are the town. As long as that looks the same, the last picture will do.</summary>
    public void OnUIBlur(List<SceneObject> uiParents)
    {
        if (BlurCamera == null)
            return;
        OffUIBlur();
        UIMainBackground town = UIManager.Instance.MainBackUI;
        if (!BlurCamera.HasPicture || Math.Abs(town.mainX - town.BlurX) > SameView)
            Photograph(BlurCamera, town, uiParents);
        foreach (SceneObject parent in uiParents)
            parent.Active = false;
        m_BlurList.AddRange(uiParents);
        BlurCamera.IsBlur = true;
    }

    /// <summary>Takes the picture that the first menu will need; a card works on its first one for several frames.</summary>
    public void PrepareBlur()
    {
        UIMainBackground town = UIManager.Instance.MainBackUI;
        if (BlurCamera != null && !BlurCamera.IsBlur && town != null && town.IsShown)
            World.Current.Drawing.Sheets.Prepare(() => Photograph(BlurCamera, town, [town.Object]));
    }

    static Sheet Photograph(BlurCamera camera, UIMainBackground town, List<SceneObject> shown)
    {
        town.BlurX = town.mainX;
        return camera.CreateBlurBG(shown);
    }

    public void OffUIBlur()
    {
        if (BlurCamera == null || !BlurCamera.IsBlur)
            return;
        BlurCamera.IsBlur = false;
        foreach (SceneObject parent in m_BlurList)
            if (parent != null)
                parent.Active = true;
        m_BlurList.Clear();
    }

    /// <summary>No widget takes a touch until the hold is given back.</summary>
    public IDisposable? HoldTouches() => DungeonUICamera.Alive()?.UICam.Hold();
}
