namespace Cairnwake.Game;

/// <summary>An empty scene for trying things out; nothing moves to it.</summary>
public sealed class SceneTest : SceneBase;

/// <summary>The first scene: there for a frame, until everything stands.</summary>
public sealed class SceneEntrance : SceneBase
{
    public SceneEntrance() => GlobalVariable.STR_SCENE_ENTRANCE = SceneName;

    public override Steps OnEnter_C()
    {
        yield return Wait.Frame;
        TQSceneManager.Instance.MoveScene(GlobalVariable.STR_SCENE_TITLE);
    }
}

/// <summary>The town.</summary>
public sealed class SceneMainMenu : SceneBase
{
    public SceneMainMenu() => GlobalVariable.STR_SCENE_MAINMENU = SceneName;

    /// <summary>The pictures of events, which greet a player on a new day.</summary>
    const string EventBundle = "eventbg";

    public override List<string> GetLoadBundleNames() => ["mainmenu", "mainmenubg", "uieffect", "floor", "shop", "dungeon", "sound"];

    public override Steps LoadObject()
    {
        CustomAssetBundleManager bundles = CustomAssetBundleManager.Instance;
        bundles.LoadAssetBundleFromScene(GetLoadBundleNames());
        UIManager.Instance.LoadingUI.SetSliderValue(0);
        do
        {
            yield return Wait.Game(0.1f);
            UIManager.Instance.LoadingUI.SetSliderValue(bundles.GetProgress() * 0.5f);
        }
        while (!bundles.IsLoadedAssetBundleData());
        ResourceManager.Instance.PreloadMainEffect();
        SceneObject interfaceRoot = HierarchyManager.Instance.GetPanelHierarchy(GlobalVariable.UI2000);
        interfaceRoot.Layer = (int)eOBJECT_LAYER.eUI_CAM;
        interfaceRoot.Pose.Position = new Vector3(0, 0, 1100);
    }

    public override Steps OnEnter_C()
    {
        UIManager.Instance.CreateMainMenuUI();
        yield return Wait.Game(0.1f);
        CameraManager.Instance.PrepareBlur(); // the loading screen still covers the town
        yield return Wait.Game(0.9f);
        // While the player looks about, what the menus will show is made ready, or each would halt when it is first opened.
        foreach (string bundle in (string[])[EventBundle, "charactericon", "pub", "equipitemicon", "skillicon", "etcitemicon", "quest", "npc", "runeicon", "dollicon"])
        {
            if (CustomAssetBundleManager.Instance.GetAssetBundle(bundle) is { } icons)
                World.Current.Drawing.Sheets.Prepare(icons.All<ImageAsset>().Select(image => image.Sheet), enlarged: bundle == "charactericon" ? 1.8f : 1);
            do
                yield return Wait.Frame;
            while (World.Current.Drawing.Sheets.Decoding > 0);
        }
        foreach (AdvInfo hero in UserInfo.Instance.m_listAdvInfo.ToArray())
        {
            World.Current.Drawing.Sheets.Prepare(PicturesOf(hero));
            yield return Wait.Frame;
        }
        if (World.Current.Assets.BuiltIn is not { } builtIn)
            yield break;
        World.Current.Drawing.Sheets.LetGo(builtIn.All<ImageAsset>().Where(image => image.Name.StartsWith("title", StringComparison.Ordinal)));
        // The forge and a battle's buttons show some frames enlarged, and would halt twice for finer ones.
        World.Current.Drawing.Sheets.Prepare(builtIn.All<ImageAsset>().Where(image => image.Name == "frames").Select(image => image.Sheet), enlarged: 2);
    }

    /// <summary>Loads the figure only when somebody wants to see it.</summary>
    static IEnumerable<string> PicturesOf(AdvInfo hero)
    {
        foreach (string name in ResourceManager.Load<FigureData>("Character", hero.GetSkeletonResName())?.PictureNames ?? [])
            yield return name;
    }

    public override void OnExit_I()
    {
        UIManager.Instance.EndGreetings();
        if (CustomAssetBundleManager.Instance.GetAssetBundle(EventBundle) is { } events)
            World.Current.Drawing.Sheets.LetGo(events.All<ImageAsset>());
    }
}

/// <summary>Shows the reward screen alone; nothing moves to it.</summary>
public sealed class SceneReward : SceneBase
{
    UI_Reward? rewardUI;

    public override Steps OnEnter_C()
    {
        rewardUI = ResourceManager.CreateInstance<UI_Reward>("MainMenu", "Reward");
        if (rewardUI != null)
            rewardUI.Init(new BattleReward(PlayManager.rewardJson is Json answer ? answer : default));
        yield return Wait.Game(3);
    }
}
