/*
 * Sets up the first battle, hands it to a script and closes it. CacheOrtherObject builds the
 * panels, the mask pool and the script, and has to run before SettingRoundObjects, which lets the
 * script place its characters. EnterStage_C tells the opening story and calls EnterRound, which
 * starts the script once the characters' entry is over. During the battle IsAble and TouchEnd pass
 * the player's actions on to the script, which calls back here to show or hide explanations.
 * EndRound clears these away and reports the tutorial as done; LeaveResult runs the closing story
 * and leaves the battle.
 */
namespace Cairnwake.Game;

/// <summary>
/// The first battle of every player. Who stands where is fixed, and a script leads through it: it decides from step to step
/// what the player may do, and shows it.
/// </summary>
[RulesOf(eMODE.eTUTORIAL)]
public sealed class TutorialMode : BattleModeBase
{
    /// <summary>Under this number stand the scenes of the first battle.</summary>
    public const int StoryId = 99999;

    const string Parts = "MainMenu";

    /// <summary>
    /// GetExplain hands the panels out in this order, to StartExplain and StartExplainRepeat alike,
    /// and begins again after the last. The order must therefore follow the explanations of the
    /// script; one more or less there shifts all that come after.
    /// </summary>
    static readonly string[] TUTORIAL_EXPLAIN_RES_NAME = ["TutorialExplain1", "TutorialExplain3", "TutorialExplain6", "TutorialExplain5"];

    readonly Queue<TutorialExplainBase> m_TutorialExplainList = [];
    Picture m_UnderUIBlackBG = null!;
    UITutorialPanel m_TutorialPanel = null!;
    TutorialBase? m_CurrentTutorial;
    Routine? cEndTutorialScenario;

    public UI_Tutorial_RepeatButton m_RepeatButton { get; private set; } = null!;
    public CGameObjectPool<SimpleMesh> TileMaskPool { get; private set; } = null!;
    public TutorialBase? CurrentTutorial => m_CurrentTutorial;

    static PlayManager Battle => PlayManager.Instance;

    /// <summary>At the usual speed, and by hand.</summary>
    protected override void Created() => Battle.DoubleSpeed = Battle.AutoMode = false;

    // ---- the way in

    public override void CreateBattleMap() => BattleMapManager.Instance.CreateBattleMap("BattleMapForest", "forest_1");

    /// <summary>The story is told first.</summary>
    public override void FirstBGM() { }

    protected override void CachePlayerObject()
    {
        foreach (int id in (int[])[100001, 100004, 100005, 200004, 200005, 200010])
            AddCache(CharacterInfoManager.Instance.GetCharacterInfo(id));
    }

    protected override void CacheOrtherObject()
    {
        SceneObject hud = UIManager.Instance.UICamPanel!.Object;
        m_TutorialPanel = UIManager.Make<UITutorialPanel>(Parts, "TutorialPanel");
        TileMaskPool = new(5, MakeTileMask, mask =>
        {
            // Takes the mask off its tile, so that it no longer hangs on the map while it lies in
            // the pool.
            mask.Object.Parent = Object;
            return mask.Object.Active = false;
        }, static mask => mask.Object.Active = true);
        foreach (string name in TUTORIAL_EXPLAIN_RES_NAME)
        {
            TutorialExplainBase panel = UIManager.Make<TutorialExplainBase>(Parts, name);
            // TutorialExplainMove reads the planned way through this.
            panel.m_Mode = this;
            panel.Object.Active = false;
            m_TutorialExplainList.Enqueue(panel);
        }
        m_UnderUIBlackBG = OnHud<Picture>("BlackSprite");
        m_RepeatButton = OnHud<UI_Tutorial_RepeatButton>("RepeatTutorialExplain");
        m_CurrentTutorial = new Tutorial_S1_R1(this, m_TutorialPanel);

        T OnHud<T>(string name) where T : Component
        {
            T part = UIManager.Make<T>(Parts, name);
            part.Object.SetParent(hud, false);
            part.Object.Active = false;
            return part;
        }
    }

    /// <summary>Keeps a tile bright while the map around it is dark.</summary>
    static SimpleMesh MakeTileMask()
    {
        SimpleMesh mask = new SceneObject("Tile mask") { Layer = (int)eOBJECT_LAYER.eDUNGEON_CAM }.Add<SimpleMesh>();
        mask.CreateMesh(ResourceManager.LoadInternalObject<Material>("mat_mask")!, BattleTile.TILE_VERTICES, true, false);
        // ResistPath takes the first mark below the mask and puts it at the tile's place, so a
        // mask without one would break it.
        BattleTile.BattleTileEmphasize light = BattleTile.CreateMark("light", mask.Object);
        light.Emphasize(true, BattleTile.BattleTileEmphasize.EMPHASIZE_YELLOW, true, false, 0, false);
        light.Pose.Scale = Vector3.One;
        mask.Pose.Scale = new Vector3(BattleMap.TileSize, 1);
        return mask;
    }

    public override void InitBeforeEnter(bool bFirstEnter)
    {
        InitBeforeEnterDefault(true);
        Battle.Hud.PrepareLeader(0);
    }

    public override Steps EnterStage_C()
    {
        yield return Wait.Game(0.5f);
        yield return Battle.Hud.EndLoading();
        // Without a scenario the battle begins at once, with no release in between.
        if (ScenarioManager.Instance.GetScenarioInfo(StoryId, (int)ScenarioInfo.eTYPE.eSTART) is { } story)
        {
            yield return Run(Battle.Hud.TellStory_C(story));
            Battle.Release();
        }
        SoundManager.Instance.PlayBGM("BgmBattle", "bgm_battle", true);
        Battle.Hud.Uncover();
        yield return Run(Battle.Hud.StartFirstDirecting(this));
        EnterRound();
    }

    protected override RoundSign Sign => new(RoundSign.eKIND.eSTORY);

    public override void SettingRoundObjects()
    {
        SettingObjectForTutorial();
        // Masks go back and the player list is emptied before the script places its characters, so
        // that a repeated round does not add to the old list.
        m_CurrentTutorial!.Release();
        Battle.CurrentPlayerInfoList.Clear();
        m_CurrentTutorial.ActiveBattleObjects();
    }

    public override void EnterRound()
    {
        Battle.EndBattle = false;
        TurnManager.Instance.RefreshCurrentTurnList();
        Run(EnterBattle_C());
    }

    Steps EnterBattle_C()
    {
        BattleMapManager.Instance.EntryToBattleMap();
        yield return ObjectDirecting(false, null, false, false, false);
        m_CurrentTutorial!.StartTutoral();
    }

    // ---- what the player may do

    public override bool IsAble(eTUTORIAL_SITUATION eSituation, TutorialArgs? about) =>
        m_CurrentTutorial is not null && !IsRepeat() && m_CurrentTutorial.UpdateTutorialSituation(eSituation, about);

    public TutorialBase.eTUTORIAL_BEHAVIOR CurrentTutoBehavior() => m_CurrentTutorial?.TutoBehavior ?? TutorialBase.eTUTORIAL_BEHAVIOR.eNONE;

    /// <summary>
    /// Does not go through IsAble, so a touch can close an explanation whatever the step allows.
    /// </summary>
    public override void TouchEnd(List<TouchArgument> args) => m_CurrentTutorial?.TouchEnd(args);

    // ---- explanations

    /// <summary>They take turns.</summary>
    public TutorialExplainBase GetExplain()
    {
        TutorialExplainBase next = m_TutorialExplainList.Dequeue();
        m_TutorialExplainList.Enqueue(next);
        return next;
    }

    /// <summary>Ends with the touch after it.</summary>
    public Routine StartExplain() => Run(StartExplain_C());

    Steps StartExplain_C()
    {
        // A touch while the explanation is still being played does not close it: WaitTouch raises
        // its flag only afterwards, so the next touch counts.
        TutorialExplainBase panel = GetExplain();
        panel.Object.Active = true;
        yield return panel.StartExplain();
        yield return m_CurrentTutorial!.WaitTouch();
        panel.Object.Active = false;
    }

    /// <summary>Shows the next explanation, or with an empty text the present one again.</summary>
    public Routine? StartExplainRepeat(string text)
    {
        // Without a visible button a text is needed, and the next panel is bound to it. With one,
        // the text is ignored and the same panel plays again, so EndExplainRepeat has to come
        // before a new explanation.
        if (!m_RepeatButton.Object.Active)
        {
            if (text.Length == 0)
                return null;
            m_RepeatButton.Object.Active = true;
            m_RepeatButton.Init(text, GetExplain());
        }
        return m_RepeatButton.StartExplain();
    }

    /// <summary>
    /// Hides only the panel; the button stays and can bring it back.
    /// </summary>
    public void StopExplainRepeat() => m_RepeatButton.StopExplainRepeat();

    public void EndExplainRepeat()
    {
        StopExplainRepeat();
        m_RepeatButton.Object.Active = false;
    }

    /// <summary>
    /// True from Init until the explanation has begun, a frame later. IsAble asks this before it
    /// asks the script, so in that time even eFREE_MODE allows nothing and no step can be ended by
    /// an action.
    /// </summary>
    public bool IsRepeat() => m_RepeatButton.Object.Active && !m_RepeatButton.Clickable;

    public void SetReapeatText(string desc)
    {
        if (m_RepeatButton.Object.Active)
            m_RepeatButton.m_Text.Text = desc;
    }

    public void SetActiveUnderUIBG(bool bActive) => m_UnderUIBlackBG.Object.Active = bActive;

    // ---- the end

    public override bool CheckEndBattle() => m_CurrentTutorial is not null && m_CurrentTutorial.CheckEndBattle();

    public override void EndRound()
    {
        m_CurrentTutorial?.Release();
        EndExplainRepeat();
        Run(EndBattle_C());
    }

    Steps EndBattle_C()
    {
        PlayManager.SetInBattleTimeScale(PlayManager.DEFAULT_SPEED);
        // Both camera moves take 0.6 and run side by side, so the wait of 1 leaves 0.4 of rest
        // before the message goes out.
        BattleCamera.GlideTo(Vector2.Zero, 0.6f);
        BattleCamera.Zoom(DungeonCamera.REWARD_ORTHO_SIZE, 0.6f);
        yield return Wait.Game(1);
        new WebMassage.CLEAR_TUTORIAL((int)UserInfo.eTUTORIAL_FLAG.eFIRST_TUTORIAL).Send();
    }

    public override void LeaveResult(bool isHome) => EndTutorialScenario();

    public void EndTutorialScenario()
    {
        // Starts when nothing has run yet or the last run is over; a call while the ending still
        // runs is ignored.
        if (cEndTutorialScenario is not { IsOver: false })
            cEndTutorialScenario = Run(EndTutorialScenario_C());
    }

    Steps EndTutorialScenario_C()
    {
        if (ScenarioManager.Instance.GetScenarioInfo(StoryId, (int)ScenarioInfo.eTYPE.eEND) is { } story)
        {
            // The screen is covered first, so that the player does not see the tiles and the
            // battle being cleared.
            yield return Battle.Hud.Cover();
            BattleMapManager.Instance.BattleMap.Alive()?.CleanTiles();
            Battle.Release();
            SetActiveUnderUIBG(false);
            yield return Run(Battle.Hud.TellStory_C(story));
        }
        Battle.Hud.Leave();
        Battle.EndGame(isHome: true);
    }
}
