namespace Cairnwake.Game;

/// <summary>
/// A show in which comes out what the player has bought. It covers the town, which is put away, so it hears the back key
/// itself: that closes what lies over the show, and never the show. The clips of its boxes shake the picture and bring it
/// nearer.
/// </summary>
public abstract class BoxShow : Component
{
    protected const string Boxes = "Shop", Effects = "UIEffect";

    const float Nearer = 72, BetweenShakes = 0.025f, Fading = 0.5f;

    readonly List<ParticleEffect> loops = [];
    Routine? shaking;

    static DungeonUICamera? Camera => CameraManager.Instance.DungeonUICamera;

    protected override void Enabled() => Run(HearBackKey());

    /// <summary>Whoever leaves meanwhile finds the picture as it was.</summary>
    protected override void Disabled()
    {
        DropLoops();
        if (Camera.Alive() is not { } camera)
            return;
        camera.StopEaseOrtho();
        camera.OrthoSize = DungeonUICamera.DEFAULT_ORTHO_SIZE;
        camera.Position = default;
    }

    Steps HearBackKey()
    {
        while (true)
        {
            yield return Wait.Frame;
            if (!World.Touches.WasReleased(Key.Back) || UIManager.Instance.IsWaitActive())
                continue;
            if (!DialogManager.Instance.BackKey())
                UIManager.Instance.CloseTopmost();
        }
    }

    // ---- what the boxes do to the picture

    /// <summary>Shows a box and listens to its clips.</summary>
    protected void ShowBox(SkeletonObject box, string name)
    {
        box.Init(ResourceManager.Load<FigureData>(Boxes, name), true, true);
        box.Figure.Cued += (_, cue) => OnEvent(cue.Text, cue.Number);
    }

    protected virtual void OnEvent(string what, float seconds)
    {
        switch (what)
        {
            case "shake":
                shaking?.Stop();
                shaking = Run(StartShakeAnimation_C(seconds));
                break;
            case "zoom_in":
                Camera.Alive()?.EaseOrthoSize(DungeonUICamera.DEFAULT_ORTHO_SIZE - Nearer, seconds, eEASE.eEASE_SINE, eEASE_SETUP.eEASE_SETUP_IN_OUT);
                break;
            case "zoom_out":
                Camera.Alive()?.EaseOrthoSize(DungeonUICamera.DEFAULT_ORTHO_SIZE, seconds, eEASE.eEASE_SINE, eEASE_SETUP.eEASE_SETUP_IN_OUT);
                break;
        }
    }

    /// <summary>Up and down, more and more.</summary>
    Steps StartShakeAnimation_C(float aniTime)
    {
        int way = 1;
        for (float t = 0; t < aniTime && Camera.Alive() is { } camera; t += BetweenShakes, way = -way)
        {
            camera.Position = new Vector3(0, way * (2 + 4 * t / aniTime), 0);
            yield return Wait.Game(BetweenShakes);
        }
        if (Camera.Alive() is { } still)
            still.Position = default;
    }

    // ---- effects and buttons

    protected static void Flash(SceneObject on, string effect, int order, Vector3 at = default) => ObjectFactory.PlayOn(on, effect, order, at, ends: true);

    /// <summary>Goes on until <see cref="DropLoops"/>.</summary>
    protected void Loop(SceneObject on, string effect, int order, Vector3 at = default)
    {
        if (ObjectFactory.PlayOn(on, effect, order, at).Alive() is { } loop)
            loops.Add(loop);
    }

    protected void DropLoops()
    {
        foreach (ParticleEffect loop in loops)
            ObjectFactory.DeactiveParticleEffect(loop, true);
        loops.Clear();
    }

    protected static void Hide(params ReadOnlySpan<Component> buttons)
    {
        foreach (Component button in buttons)
            button.Object.Active = false;
    }

    /// <summary>Can be touched when they are all there.</summary>
    protected Steps Appear(params Component[] buttons)
    {
        foreach (Component button in buttons)
        {
            button.Object.Active = true;
            button.Get<TouchBox>()!.On = false;
            Widget face = button.Get<Widget>()!;
            face.Alpha = 0;
            face.FadeTo(1, Fading);
        }
        yield return Wait.Game(Fading);
        foreach (Component button in buttons)
            button.Get<TouchBox>()!.On = true;
    }
}

/// <summary>Buys the same once more, from where it came out.</summary>
public sealed class BtnRepurchase : Component
{
    [FromLayout] public Label labelText;
    [FromLayout] public Cost layoutPay2;

    public ShopInfo? shopInfo { get; private set; }

    /// <summary>The first draw can be repeated for nothing until it is kept.</summary>
    static bool IsRepeated(ShopInfo goods) => goods.id == ShopManager.FirstDraw && UserInfo.Instance.IsFirstDiaGachaAble
        && UIManager.Instance.IsBuyEquipEventActive() && UIManager.Instance.UIBuyEquipEvent.IsFirstDiaGacha;

    public void Load(ShopInfo? shopInfo)
    {
        this.shopInfo = shopInfo;
        if (shopInfo is null)
            return;
        bool isRepeated = IsRepeated(shopInfo);
        labelText.Text = TextManager.Instance.GetClientText(isRepeated ? "CODE_1084" : "CODE_1072");
        layoutPay2.Load(shopInfo, isRepeated);
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        if (shopInfo is null)
            return;
        if (IsRepeated(shopInfo))
            UIManager.Instance.DrawFirst(shopInfo.id, this).Send();
        else
            UIManager.Instance.LoadBuyDialog(shopInfo, false, true, false);
    }
}
