namespace Cairnwake.Game;

/// <summary>
/// The only way from one scene to another: leaves the old one, loads the new one with its bundles and enters it,
/// behind the loading screen where there is something to hide.
/// </summary>
public sealed class TQSceneManager : MonoSingleton<TQSceneManager>
{
    readonly Dictionary<string, SceneBase> m_DicScene = [];
    readonly List<Component> m_compList = [];
    Routine? change;
    bool isClosing;

    /// <summary>The scene that is shown or being entered.</summary>
    public SceneBase? CurrentScene { get; private set; }

    public bool IsSceneLoading { get; private set; }

    public override void Init()
    {
        World.Closing = Close;
        AddScenes();
    }

    public void AddScenes()
    {
        m_DicScene.Clear();
        AddScene(new SceneTest());
        AddScene(new SceneEntrance());
        AddScene(new SceneTitle());
        AddScene(new SceneMainMenu());
        AddScene(new SceneDungeon());
        AddScene(new SceneReward());
    }

    public void AddScene(SceneBase? scene)
    {
        if (scene is null)
            TQLogManager.Log("Scene is null");
        else
            m_DicScene.Add(scene.SceneName, scene);
    }

    /// <summary>The entrance is entered in the scene that the program started with.</summary>
    public void StartFromMainEngine()
    {
        CurrentScene = m_DicScene[GlobalVariable.STR_SCENE_ENTRANCE];
        CurrentScene.OnEnter();
    }

    public void MoveScene(string sceneName)
    {
        if (sceneName == CurrentScene?.SceneName && sceneName != GlobalVariable.STR_SCENE_TITLE)
        {
            TQLogManager.LogError("same scene");
            return;
        }
        if (!m_DicScene.TryGetValue(sceneName, out SceneBase? next))
        {
            TQLogManager.Log($"Scene name : [ {sceneName} ] is wrong");
            return;
        }
        if (CurrentScene is not null && CurrentScene.SceneName != GlobalVariable.STR_SCENE_ENTRANCE && CurrentScene.SceneName != sceneName)
            UIManager.Instance.OnOffLoadingScreen(true);
        CameraManager.Instance.OffUIBlur();
        HierarchyManager.Instance.Init();
        PlayManager.SetInBattleTimeScale(PlayManager.DEFAULT_SPEED);
        IsSceneLoading = true;
        CurrentScene?.CancelTouchEvent();
        CurrentScene?.OnExit();
        CurrentScene = next;
        change?.Stop(); // a restart may come while another change still runs
        change = Run(LoadLevelAsync(next));
    }

    Steps LoadLevelAsync(SceneBase scene)
    {
        yield return Wait.FrameEnd;
        using (CameraManager.Instance.HoldTouches())
        {
            ResourceManager.Instance.ReleaseResources();
            SoundManager.Instance.StopAllES();
            SoundManager.Instance.StopBGM();
            World.Tweens.FinishAll();
            yield return Wait.Frame;

            World.Scene.Open(scene.SceneName, ResourceManager.LoadInternalObject<Layout>(scene.SceneName));
            yield return Wait.Frame;

            CustomAssetBundleManager.Instance.Release();
            if (scene.SceneName != GlobalVariable.STR_SCENE_TITLE)
            {
                yield return Run(CustomAssetBundleManager.Instance.LoadAssetBundle());
                if (!CustomAssetBundleManager.Instance.CheckOpenBundles())
                {
                    // Something was damaged while the game ran. The title fetches it again.
                    MoveScene(GlobalVariable.STR_SCENE_TITLE);
                    yield break;
                }
            }
            yield return Wait.Frame;

            yield return scene.OnEnter();
            yield return Wait.Frame;
            World.ReturnMemory();

            // Into a battle the loading screen stays until its stage stands.
            if (scene.SceneName != GlobalVariable.STR_SCENE_DUNGEON && UIManager.Instance.IsLoadingActive())
            {
                UIManager.Instance.LoadingUI.SetSliderValue(1);
                yield return Wait.Game(0.2f);
                UIManager.Instance.OnOffLoadingScreen(false);
            }
            IsSceneLoading = false;
        }
    }

    public void Quit() => World.Quit();

    /// <summary>
    /// Whoever closes the window while harm is counted keeps what he has done, as if he had given up. Who closes it again doesn't want
    /// to wait for that.
    /// </summary>
    void Close()
    {
        if (!isClosing && CurrentScene is SceneDungeon && !PlayManager.Instance.EndBattle && PlayManager.Instance.CurrentBattleMode.Alive() is ScoreMode battle)
            Run(Close_C(battle.Surrender(true)!));
        else
            Quit();
    }

    Steps Close_C(PacketBase report)
    {
        const float Patience = 3;
        isClosing = true;
        report.Send();
        for (float waited = 0; waited < Patience && !report.IsDone; waited += World.Clock.RealDelta)
            yield return Wait.Frame;
        Quit();
    }

    /// <summary>For developers: remembers all components now, so that <see cref="CheckAllObject"/> can tell which outlived their scene.</summary>
    public void AddAllObject() => m_compList.AddRange(World.Scene.All<Component>(alsoHidden: true));

    public void CheckAllObject()
    {
        foreach (Component component in m_compList)
            if (component != null)
                World.Log.Warning("Memory has been leaked - " + component.Object.Name);
        m_compList.Clear();
    }

    // What dialogs offer.

    [DialogChoice(UIDialogBtn.eBTN_TYPE.eEXIT)]
    static void QuitGame(UIDialogBtn asked) => Instance.Quit();

    [DialogChoice(UIDialogBtn.eBTN_TYPE.eDOWNLOAD_CLIENT)]
    static void GetNewGame(UIDialogBtn asked)
    {
        Instance.World.Device.OpenPage(asked.text);
        Instance.Quit();
    }

    [DialogChoice(UIDialogBtn.eBTN_TYPE.eRESTART_GAME)]
    static void ToTitle(UIDialogBtn asked) => Instance.MoveScene(GlobalVariable.STR_SCENE_TITLE);

    [DialogChoice(UIDialogBtn.eBTN_TYPE.eHT_STAGE)]
    static void ToTown(UIDialogBtn asked) => Instance.MoveScene(GlobalVariable.STR_SCENE_MAINMENU);

    [DialogChoice(UIDialogBtn.eBTN_TYPE.eHT_HOME)]
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eHOME)]
    static void LeaveBattle(UIDialogBtn asked) => Surrender(isHome: true);

    [DialogChoice(UIDialogBtn.eBTN_TYPE.eSTAGE_GIVEUP)]
    static void GiveUp(UIDialogBtn asked) => Surrender(isHome: false);

    /// <summary>Where the server has to know, its answer leads on.</summary>
    static void Surrender(bool isHome)
    {
        if (PlayManager.Instance.CurrentBattleMode.Alive()?.Surrender(isHome) is { } request)
            request.Send();
        else
            PlayManager.Instance.EndGame(isHome);
    }
}
