/*
 * Plays both banners on one shared skeleton, whose cues tell when the words appear. Each banner
 * hooks its own handler to the skeleton before its clip starts and has to unhook it afterwards.
 * The boss's banner does all of this in one routine, which slows the battle and gives it back its
 * speed at the end. The weekly one comes in two halves: StartWeekDungeonAnimation leaves it
 * standing, and EndWeekDungeonAnimation has to follow to take it away. The dark behind a boss is
 * called for separately.
 */
namespace Cairnwake.Game;

/// <summary>
/// Banners over the map: the name of a boss who makes his entrance while everything else all but stands still, and the task
/// of a dungeon of the week. Behind a boss the map can be darkened.
/// </summary>
[Screen("BossNameDirecting")]
public sealed class UI_Battle_BossNameDirecting : Component
{
    /// <summary>Behind the interface of a battle, before its map.</summary>
    const int BehindInterface = 2999;

    /// <summary>How fast the battle goes on behind a boss's name.</summary>
    const float m_TimeScale = 0.03f;

    static readonly Colour EMPHASIZE_COLOR = new(0, 0, 0, 0.71f);

    [FromLayout] public Picture EmphasizeBG;
    [FromLayout] public Label BossNameLabel, WeekDungeonLabel, WeekDungeonTitle;
    [FromLayout] public SceneObject layoutWeekDungeon;

    SkeletonObject m_AniBossName = null!;

    protected override void Created()
    {
        m_AniBossName = ResourceManager.CreateGameObject<SkeletonObject>("ani_boss_name");
        m_AniBossName.Init(CustomAssetBundleManager.Instance.GetData<FigureData>("BattleAni", "ani_boss_name2"), true, false);
        m_AniBossName.Object.SetLayerOfAll((int)eOBJECT_LAYER.eUI_CAM);
        m_AniBossName.Object.SetParent(Object, false);
        m_AniBossName.Pose.Position = new Vector3(0, -205, 0);
        m_AniBossName.Object.Active = false;
        // The dark has to lie over the map, so it moves to the map's panel and layer. Without that
        // panel it stays under this screen.
        if (UIManager.Instance.DungeonCamPanel.Alive() is { } map)
        {
            EmphasizeBG.Object.SetParent(map.Object, false);
            EmphasizeBG.Pose.Position = Vector3.Zero;
            EmphasizeBG.Object.SetLayerOfAll((int)eOBJECT_LAYER.eDUNGEON_CAM);
        }
        EmphasizeBG.Object.Active = false;
        BossNameLabel.Alpha = WeekDungeonLabel.Alpha = WeekDungeonTitle.Alpha = 0;
    }

    // ---- the dark behind a boss

    public Routine EmphaszeBGAnimation(bool bActive)
    {
        // The fade runs in a routine of its own, so the one returned here ends at once and waiting
        // for it doesn't wait out the 0.3 seconds.
        return Run(Fade());

        Steps Fade()
        {
            Colour target = bActive ? EMPHASIZE_COLOR : Colour.Clear;
            // Starts from the full opposite colour, whatever is seen now. Called with false while
            // the map is light, it would turn dark at once and then fade.
            EmphasizeBG.Colour = bActive ? Colour.Clear : EMPHASIZE_COLOR;
            EmphasizeBG.Object.Active = true;
            SineEase ease = new();
            ease.SetUp(EmphasizeBG.Colour, target, 0.3f, eEASE_SETUP.eEASE_SETUP_IN_OUT);
            Run(ease.Play(() => EmphasizeBG.Colour = ease.ValueColour));
            yield break;
        }
    }

    // ---- a boss's name

    public Routine StartBossNameAnimation(BattleObject bossObj, float orthoSize) => Run(BossName_C(bossObj, orthoSize));

    Steps BossName_C(BattleObject bossObj, float orthoSize)
    {
        // Read before the loop below slows the battle, as this is the speed to go back to.
        float speed = World.Clock.Speed;
        m_AniBossName.AddEvent(BossNameEvent);
        try
        {
            // All on the battle's clock goes on at its own pace again afterwards; the banner keeps the player's.
            m_AniBossName.Figure.OnRealTime = true;
            // A figure without this bone leaves the camera where it is; only the zoom changes.
            if (bossObj.m_Skel.GetBone(GlobalVariable.STR_BONE_CAMERA_FOCUS) is { } focus)
                CameraManager.Instance.DungeonCamera.Alive()?.SetCameraPos(new Vector2(focus.WorldPosition.X, focus.WorldPosition.Y), false, false);
            // The time is cut down to match the slowed battle: 0.05 * 0.03 = 0.0015 seconds on its
            // clock are 0.05 for the player.
            CameraManager.Instance.DungeonCamera.Alive()?.EaseOrthoSize(orthoSize, 0.05f * m_TimeScale, eEASE.eEASE_SINE, eEASE_SETUP.eEASE_SETUP_IN_OUT, false);
            Play(GlobalVariable.STR_ANI_BOSSNAME);
            BossNameLabel.Object.Active = true;
            // The cue that ends a banner flattens the label to a height of 0, so it needs its full
            // size again.
            BossNameLabel.Pose.Scale = Vector3.One;
            BossNameLabel.Alpha = 0;
            BossNameLabel.Text = CharacterInfoManager.Instance.GetCharacterName(bossObj.CharacterID);
            while (!m_AniBossName.IsCompleteAnimation())
            {
                bool rests = PlayManager.Instance.OnPause;
                // On real time the banner wouldn't heed a pause, so it is halted by hand.
                m_AniBossName.TimeScale = rests ? 0 : 1;
                if (!rests) // time and again, as a pause leaves the battle at its usual pace
                    PlayManager.SetInBattleTimeScale(m_TimeScale);
                yield return Wait.Frame;
            }
        }
        finally
        {
            // Done even if a step above throws. Otherwise the battle would stay slow, and the
            // weekly banner would inherit a skeleton with this handler and clock.
            m_AniBossName.RemoveEvent(BossNameEvent);
            m_AniBossName.TimeScale = 1;
            m_AniBossName.Figure.OnRealTime = false;
            PlayManager.Instance.GoOnAt(speed);
        }
        Hide();
        // The battle has its old speed again, so this time isn't multiplied by m_TimeScale.
        CameraManager.Instance.DungeonCamera.Alive()?.EaseOrthoSize(DungeonCamera.DEFAULT_ORTHO_SIZE, 0.2f, eEASE.eEASE_SINE, eEASE_SETUP.eEASE_SETUP_IN_OUT, true);
    }

    /// <summary>
    /// Callers hook their handler first, so that a cue at the very start of the clip isn't missed.
    /// </summary>
    void Play(string clip)
    {
        m_AniBossName.Object.Active = true;
        m_AniBossName.SetAnimation(clip, false, false);
        m_AniBossName.SetRenderQueue(BehindInterface);
        SoundManager.Instance.PlayES("BattleUISound", "se_bossname", false, 0.05f);
    }

    /// <summary>
    /// Leaves layoutWeekDungeon active; that is only flattened at the end of its banner, and set
    /// upright when the next one starts.
    /// </summary>
    void Hide() => m_AniBossName.Object.Active = BossNameLabel.Object.Active = WeekDungeonLabel.Object.Active = WeekDungeonTitle.Object.Active = false;

    void BossNameEvent(Playback trackEntry, Cue e)
    {
        if (e.Name == GlobalVariable.STR_EVENT_BOSSNAME_APPEARANCE)
        {
            BossNameLabel.FadeTo(1, 0.3f * m_TimeScale);
        }
        else if (e.Name == GlobalVariable.STR_EVENT_BOSSNAME_DISAPPEARANCE)
        {
            BossNameLabel.Pose.ScaleYTo(0, 0.05f);
            BossNameLabel.Alpha = 0.05f;
        }
    }

    // ---- the task of a day

    public Routine StartWeekDungeonAnimation(int eWeek, string title, string text)
    {
        return Run(Show());

        Steps Show()
        {
            // Stays hooked after this routine has ended, which it does at once;
            // EndWeekDungeonAnimation unhooks it.
            m_AniBossName.AddEvent(WeekDungeonEvent);
            Play(GlobalVariable.STR_ANI_WEEKDUNGEON_APPEAR);
            layoutWeekDungeon.Active = true;
            layoutWeekDungeon.Pose.Scale = Vector3.One;
            foreach ((Label label, string words) in ((Label, string)[])[(WeekDungeonLabel, text), (WeekDungeonTitle, title)])
            {
                label.Object.Active = true;
                label.Alpha = 0;
                label.Text = words;
            }
            yield break;
        }
    }

    public Routine EndWeekDungeonAnimation()
    {
        return Run(End());

        Steps End()
        {
            // Set directly and not through Play, as the skeleton is already shown and the sound
            // isn't wanted twice.
            m_AniBossName.SetAnimation(GlobalVariable.STR_ANI_WEEKDUNGEON_DISAPPEAR, false, false);
            layoutWeekDungeon.Pose.ScaleYTo(0, 0.2f, delay: 0.15f);
            WeekDungeonLabel.Alpha = WeekDungeonTitle.Alpha = 0.2f;
            while (!m_AniBossName.IsCompleteAnimation())
                yield return Wait.Frame;
            // Only after the clip is through, since hiding the skeleton earlier would cut it off.
            m_AniBossName.RemoveEvent(WeekDungeonEvent);
            Hide();
        }
    }

    void WeekDungeonEvent(Playback trackEntry, Cue e)
    {
        // The boss's clip uses a cue of the same name, so this handler would answer that one too
        // if it were still hooked.
        if (e.Name != GlobalVariable.STR_EVENT_BOSSNAME_APPEARANCE)
            return;
        WeekDungeonLabel.FadeTo(1, 0.5f);
        WeekDungeonTitle.FadeTo(1, 0.5f);
    }

    [Sample]
    void Sample()
    {
        StartWeekDungeonAnimation(0, "Monday", "Carry the lantern to the statue.");
        BossNameLabel.Object.Active = false;
    }
}
