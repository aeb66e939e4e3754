namespace Cairnwake.Game;

/// <summary>
/// The opening of a battle, and the way from one round to the next. While the screen is white or dark, the battle is set up
/// anew behind it.
/// </summary>
public sealed class UI_Battle_Start : Component
{
    // The ground comes up from so far below, in so long, and the camera comes nearer as long as nothing else moves it.
    const float Below = 400, RiseTime = 1.002f, Flat = 0.9f, ApproachTime = 12;

    /// <summary>The banner that tells which round it is.</summary>
    [FromLayout] public UI_Battle_Round BattleRound;

    static BattleModeBase Mode => PlayManager.Instance.CurrentBattleMode!;
    static DungeonCamera? Camera => CameraManager.Instance.DungeonCamera.Alive();

    protected override void Created()
    {
        Pose.Position = new Vector3(0, 0, 1100);
        SetActiveRound(false);
    }

    public void SetActiveRound(bool bActive) => BattleRound.Object.Active = bActive;

    public void SetActive(bool bActive) => Object.Active = bActive;

    /// <summary>Over when the map has risen into its place, and the banner of the first round is there.</summary>
    public Routine StartFirstDirecting()
    {
        SetUp(true);
        Mode.InitBattleRoundUI();
        Camera.Alive()?.SetCameraPos(default, true, false);
        Camera.Alive()?.SetOrthoSizeDontCorrect(DungeonCamera.MAX_ORTHO_SIZE + 100);
        UIManager.Instance.OnSkillBG(Colour.White, eEASE.eEASE_SINE, eEASE_SETUP.eEASE_SETUP_LINEAR, 0);
        return Run(FirstDirecting_C());
    }

    Steps FirstDirecting_C()
    {
        UIManager.Instance.OnSkillBG(new Colour(1, 1, 1, 0), eEASE.eEASE_SINE, eEASE_SETUP.eEASE_SETUP_LINEAR, RiseTime);
        SceneObject? ground = BattleMapManager.Instance.BattleMap.Alive()?.MainBG;
        if (ground != null)
            Raise(ground.Pose, 1);
        if (Mode.RisesWithGround.Alive() is { } boss)
            Raise(boss.Pose, boss.DefaultScale.Y);
        Approach();
        Mode.StartBattleRoundUI();
        TQNotificationManager.Instance.Show();
        yield return Wait.Game(RiseTime);
        UIManager.Instance.OffSkillBG();
    }

    static void Raise(Pose what, float height)
    {
        float place = what.Y;
        what.Y -= Below;
        what.Scale = new Vector3(height, height * Flat, 1);
        what.MoveYTo(place, RiseTime);
        what.ScaleYTo(height, RiseTime);
    }

    /// <summary>Over when the next round's banner is there.</summary>
    public Routine StartFadeInOut() => Run(StartFadeInOut_C());

    Steps StartFadeInOut_C()
    {
        SetActiveRound(false);
        yield return UIManager.Instance.FadeUI.FadeOut(UI_Battle_FadeInOut.eTYPE.eNONE);
        yield return Wait.Game(0.7f);
        Camera.Alive()?.SetCameraPos(default, false, false);
        Camera.Alive()?.OrthoSize = DungeonCamera.MAX_ORTHO_SIZE;
        SetUp(false);
        yield return Wait.Game(0.5f);
        UIManager.Instance.FadeUI.FadeIn(UI_Battle_FadeInOut.eTYPE.eNONE);
        yield return Wait.Game(0.3f);
        Mode.StartBattleRoundUI();
        Approach();
    }

    /// <summary>Nothing of the round before is left.</summary>
    static void SetUp(bool isFirst)
    {
        PlayManager.Instance.Hud.SetActive(false);
        UICamPanel hud = UIManager.Instance.UICamPanel!;
        hud.BattleQuestView.AllDeactive();
        UIManager.Instance.DungeonCamPanel!.ClearDamageUI();
        Mode.SettingRound(isFirst);
        hud.BattleAdvList.Init();
    }

    [Sample]
    void Sample()
    {
        PlayManager.Instance.Goal = new StageGoal(WorldMapManager.Instance.GetStageInfo(10103)!);
        SetActiveRound(true);
        BattleRound.Init(3, false);
        BattleRound.StartAnimation(2);
    }

    static void Approach() => Camera.Alive()?.EaseOrthoSize(DungeonCamera.DEFAULT_ORTHO_SIZE, ApproachTime, eEASE.eEASE_SINE, eEASE_SETUP.eEASE_SETUP_OUT, true);
}
