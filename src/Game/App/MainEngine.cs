namespace Cairnwake.Game;

/// <summary>Starts the game: stands in the first scene, brings everything up and hands over to the scene manager.</summary>
public sealed class MainEngine : Component
{
    /// <summary>Before the first scene: fixes the size of the interface, so that every screen is built for it.</summary>
    public static void BeforeFirstScene()
    {
        World.Current.Log.Info("OnBeforeSceneLoadRuntimeMethod");
        ScreenManager.Instance.Load();
    }

    protected override void Started() => Run(AllManagerRegist_C());

    Steps AllManagerRegist_C()
    {
        BlurCamera.Instance.Init();
        World.Clock.TargetRate = 60;
        CameraManager.Instance.SettingAllCameraResolution();
        if (CameraManager.Instance.DungeonCamera.Alive() is { } camera)
            camera.Enable = false; // until there is a battle
        yield return Wait.Frame;
        TQSceneManager.Instance.StartFromMainEngine();
    }
}
