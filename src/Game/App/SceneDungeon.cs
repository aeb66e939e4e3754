/*
 * Runs a battle scene from loading to clean-up, while PlayManager.CurrentBattleMode supplies the
 * rules of the particular battle. The base class steps LoadObject to its end and only then runs
 * OnEnter_C, which prepares the battle through InitBeforeEnter. That method takes false for a
 * further battle in the same scene. OnExit_I resets the shared clock, camera, turns, map and HUD,
 * and it can run even when loading was broken off.
 */
namespace Cairnwake.Game;

/// <summary>The battle, of whatever kind: loads what all of them need, hands over to the rules of this one, and clears up.</summary>
public sealed class SceneDungeon : SceneBase
{
    /// <summary>
    /// MessageManager compares the current scene with this name when the game loses or regains
    /// focus, to decide whether the player is in play.
    /// </summary>
    public SceneDungeon() => GlobalVariable.STR_SCENE_DUNGEON = SceneName;

    public override List<string> GetLoadBundleNames() => ["mainmenu", "dungeoneffect", "battleani", "battlesound", "battleui", "battleuisound"];

    public override Steps LoadObject()
    {
        CustomAssetBundleManager bundles = CustomAssetBundleManager.Instance;
        UI_Loading loading = UIManager.Instance.LoadingUI;
        World.Current.Compile(typeof(TurnManager));
        World.Current.Compile(typeof(BattleCharacter));
        bundles.LoadAssetBundleFromScene(GetLoadBundleNames());
        loading.SetSliderValue(0);
        yield return Wait.Game(0.1f);
        while (!bundles.IsLoadedAssetBundleData())
        {
            // Halved, so a bundle progress of 0.6 puts the bar at 0.3.
            loading.SetSliderValue(bundles.GetProgress() * 0.5f);
            yield return Wait.Game(0.1f);
        }
        BattleScreens.Create();
        ResourceManager.Instance.CreateBattleObjectPool();
        if (PlayManager.Instance.CurrentBattleMode != null)
            PlayManager.Instance.CurrentBattleMode.EnterScene();
        // The base class starts OnEnter_C only after this loop, so no battle begins while sheets
        // are still being decoded.
        while (World.Current.Drawing.Sheets.Decoding > 0)
            yield return Wait.Frame;
    }

    public override Steps OnEnter_C()
    {
        InitBeforeEnter(true);
        CameraManager.Instance.DungeonCamera.Alive()?.ResistTouch();
        yield break;
    }

    /// <summary>Prepares a battle, the next one also without leaving.</summary>
    public void InitBeforeEnter(bool bFirstEnter)
    {
        UIManager.Instance.OnOffLoadingScreen(true);
        BattleMapManager.Instance.BattleMap.Alive()?.CleanTiles();
        UserInfo.Instance.InitBattleAchieveValues();
        // Only a further battle in the same scene can have a game-over panel and rewards left from
        // the one before.
        if (!bFirstEnter && UIManager.Instance.UICamPanel.Alive() is { } hud)
        {
            hud.CloseGameOverPanel();
            hud.InitReward();
        }
        if (PlayManager.Instance.CurrentBattleMode != null)
            PlayManager.Instance.CurrentBattleMode.InitBeforeEnter(bFirstEnter);
    }

    public override void OnExit_I()
    {
        PlayManager battle = PlayManager.Instance;
        battle.autoSetting.Init();
        PlayManager.SetInBattleTimeScale(PlayManager.DEFAULT_SPEED);
        World.Current.Clock.LongestStep = float.PositiveInfinity;
        if (CameraManager.Instance.DungeonCamera.Alive() is { } camera)
        {
            camera.Enable = false;
            camera.CancelTouch();
        }
        battle.LeaveScene();
        TurnManager.Instance.Init();
        BattleMapManager.Instance.CleanUp();
        battle.ReleaseBattleMode();
        UIManager.Instance.ReleaseForExitDungeon();
        battle.Hud = new BattleHud();
        ResourceManager.Instance.ReleaseResources();
    }
}
