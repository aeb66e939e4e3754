namespace Cairnwake.Game;

/// <summary>Covers the screen while a scene or a battle loads. One for the whole run.</summary>
public sealed class UI_Loading : Component
{
    /// <summary>The pictures, which are numbered from 1 on.</summary>
    public enum eTYPE { eLOADING_1, eLOADING_2, eLOADING_3, eLOADING_4, eLOADING_5, eLOADING_6, eCOUNT }

    // Those that were not seen since the last time all were.
    readonly List<int> m_LoadingSpriteNumberList = [];

    public UI_LoadingScreen? CurrentLoadingScreen { get; private set; }

    protected override void Created()
    {
        Pose.Position = new Vector3(0, 0, 1100);
        MakeScreen();
    }

    public bool IsActive() => Object.Active && CurrentLoadingScreen != null && CurrentLoadingScreen.Object.Active;

    /// <summary>One that is shown already keeps its picture.</summary>
    public void SetActive(bool bActive)
    {
        if (CurrentLoadingScreen == null)
            MakeScreen();
        if (CurrentLoadingScreen != null && bActive != CurrentLoadingScreen.Object.Active)
            CurrentLoadingScreen.SetActive(bActive, bActive ? GetLoadingSpriteNumber() : 0);
        Object.Active = bActive;
        if (!bActive && CustomAssetBundleManager.Instance.GetAssetBundle(CustomAssetBundleManager.LOADING_BUNDLE_NAME) is { } pictures)
            World.Drawing.Sheets.LetGo(pictures.All<ImageAsset>());
    }

    /// <summary>From 0 to 1.</summary>
    public void SetSliderValue(float fValue)
    {
        if (CurrentLoadingScreen != null)
            CurrentLoadingScreen.slider.Value = fValue;
    }

    /// <summary>Ends the loading before the player's eyes; none when there is nothing to end.</summary>
    public Routine? EntryAnimation() => IsActive() ? Run(EntryAnimation_C()) : null;

    /// <summary>Each picture comes once before one comes again.</summary>
    public int GetLoadingSpriteNumber()
    {
        if (m_LoadingSpriteNumberList.Count == 0)
            m_LoadingSpriteNumberList.AddRange(Enumerable.Range(1, (int)eTYPE.eCOUNT));
        int index = World.Whim.Int(0, m_LoadingSpriteNumberList.Count - 1), number = m_LoadingSpriteNumberList[index];
        m_LoadingSpriteNumberList.RemoveAt(index);
        return number;
    }

    Steps EntryAnimation_C()
    {
        yield return Wait.Game(0.8f);
        SetSliderValue(1);
        yield return Wait.Game(0.2f);
        SetActive(false);
    }

    void MakeScreen()
    {
        CurrentLoadingScreen = ResourceManager.CreateInstance<UI_LoadingScreen>("Loading", "LoadingUI");
        if (CurrentLoadingScreen == null)
            return;
        CurrentLoadingScreen.Object.Parent = Object;
        CurrentLoadingScreen.Object.SetLayerOfAll((int)eOBJECT_LAYER.eUI_CAM);
        CurrentLoadingScreen.SetActive(false, 0);
    }
}

/// <summary>A picture of the world, something worth knowing, and how far the loading has come.</summary>
public sealed class UI_LoadingScreen : Component
{
    // Where each picture stands, and how large, so that what is to be seen on it lies in the frame.
    static readonly (float X, float Y, float Scale)[] Places =
        [(25, 85, 1.1f), (0, 85, 1), (0, 90, 0.9f), (20, 90, 0.9f), (20, 100, 0.9f), (30, 110, 0.9f)];

    [FromLayout] public Picture bgImg, sliderBG;
    [FromLayout] public Label labelTip, labelLoading;
    [FromLayout] public Bar slider;
    float loadingX;

    protected override void Created() => loadingX = labelLoading.Pose.X;

    /// <summary>The window may have another size each time.</summary>
    protected override void Enabled()
    {
        ScreenManager screen = ScreenManager.Instance;
        labelLoading.Pose.X = loadingX + screen.AddWidth / 2;
        sliderBG.Pose.X = -(screen.UIWidth / 2);
        sliderBG.Width = screen.UIWidth + 2;
        labelTip.Width = screen.UIWidth - 30;
    }

    /// <summary>The picture and its tip have the same number, from 1 on.</summary>
    public void SetActive(bool bActive, int type)
    {
        if (bActive)
        {
            bgImg.Image = $"img_{type}";
            bgImg.FitSize();
            (float x, float y, float scale) = Places[type - 1];
            bgImg.Pose.Position = new Vector3(x, y, 0);
            bgImg.Pose.Scale = new Vector3(scale, scale, 1);
            labelTip.Text = TextManager.Instance.GetClientText($"LOADING_TIP_{type}");
            slider.Value = 0;
        }
        Object.Active = bActive;
    }

    [Sample]
    void Sample()
    {
        SetActive(true, 6);
        slider.Value = 0.4f;
    }
}
