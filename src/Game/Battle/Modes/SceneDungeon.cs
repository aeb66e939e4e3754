namespace Cairnwake.Game;

/// <summary>The battle.</summary>
public sealed class SceneDungeon : SceneBase
{
    public SceneDungeon() => GlobalVariable.STR_SCENE_DUNGEON = SceneName;

    public override Steps OnEnter_C()
    {
        CameraManager.Instance.DungeonCamera.Alive()?.ResistTouch();
        yield break;
    }

    public override void OnExit_I()
    {
        if (CameraManager.Instance.DungeonCamera.Alive() is not { } camera)
            return;
        camera.Enable = false;
        camera.CancelTouch();
    }
}
