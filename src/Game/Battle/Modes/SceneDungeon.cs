/*
 * Connects the scene with the battle mode that is current. Entering prepares the mode and holds
 * back touches on the camera; leaving switches the camera off and drops its touches.
 */
namespace Cairnwake.Game;

/// <summary>The battle.</summary>
public sealed class SceneDungeon : SceneBase
{
    public SceneDungeon() => GlobalVariable.STR_SCENE_DUNGEON = SceneName;

    /// <summary>Prepares a battle, the next one also without leaving.</summary>
    public void InitBeforeEnter(bool bFirstEnter)
    {
        // The old map is cleaned before the mode prepares, as the mode may put a new battle on it.
        if (BattleMapManager.Instance.BattleMap.Alive() is { } map)
            map.CleanTiles();
        UserInfo.Instance.InitBattleAchieveValues();
        if (PlayManager.Instance.CurrentBattleMode.Alive() is { } mode)
            mode.InitBeforeEnter(bFirstEnter);
    }

    public override Steps OnEnter_C()
    {
        InitBeforeEnter(true);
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
