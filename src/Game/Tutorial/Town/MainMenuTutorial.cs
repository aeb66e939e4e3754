using static Cairnwake.Game.UserInfo;

namespace Cairnwake.Game;

/// <summary>
/// Leads a new player through the town, a lesson at a time. It lies over every menu, points at what is to be touched, and
/// takes all touches: the one on that place lets the lesson go on, which then does itself what the touch would have done.
/// Hiding it ends the lesson. One that was broken off begins anew when the player is next in the town. Since nobody can get
/// past it, it goes by itself whenever a lesson can't go on.
/// The lessons stand in Beginnings.cs and Features.cs.
/// </summary>
[Screen("main_tutorial", ScreenPlace.Front)]
public sealed partial class MainMenuTutorial : Component
{
    /// <summary>The dim still has to take touches when nobody sees it.</summary>
    const float BG_BLACK_OFF_VAL = 0.004f, BG_BLACK_ON_VAL = 0.4f;

    const float Fading = 0.1f, BeforeTouch = 0.3f;
    const int LightOrder = 7400;

    [FromLayout] Widget clickBox;
    [FromLayout] Picture bgBlack, iconFinger;

    ParticleEffect? pe;
    Routine? c, lesson;

    /// <summary>How often each lesson could not go on, since the player came.</summary>
    readonly Dictionary<int, int> failures = [];

    /// <summary>For so many frames nothing has been on its way that could let the lesson go on.</summary>
    int idle;

    /// <summary>It waits until the player touches what it points at.</summary>
    public bool IsEnableTouch { get; set; }

    /// <summary>The lesson that was begun last, by its number.</summary>
    public int Step { get; private set; }

    static UIManager Hub => UIManager.Instance;
    static UserInfo User => UserInfo.Instance;

    protected override void Created()
    {
        ResourceManager.Instance.AddEffectPool("DungeonEffect", "eff_tutorial_ui_light", 1, false);
        Object.Active = false;
    }

    protected override void Enabled() => lesson = null;

    protected override void Disabled() => InitPoint();

    /// <summary>
    /// A lesson ends with a report, and its answer hides the guide. When that is refused, or the lesson came to grief, nobody
    /// else would let the player go.
    /// </summary>
    protected override void EachFrame()
    {
        if (lesson is { IsOver: true })
            GiveUpWhenIdle();
    }

    // ---- lessons begin and end

    public void StartStep1() => Begin(1, StartStep1_C);
    public void StartStep2() => Begin(2, StartStep2_C);
    public void StartStep3() => Begin(3, StartStep3_C);
    public void StartStep5() => Begin(5, StartStep5_C);
    public void StartStep7() => Begin(7, StartStep7_C);

    public void StartStep9()
    {
        UpgradeItemSlot = UpgradeMatItemSlot = null;
        Begin(9, StartStep9_C);
    }

    public void StartStep10() => Begin(10, StartStep10_C);
    public void StartStep11() => Begin(11, StartStep11_C);
    public void StartStep13() => Begin(13, StartStep13_C);
    public void StartStep16(bool isFloorClearPopup) => Begin(16, () => StartStep16_C(isFloorClearPopup));
    public void StartStep18() => Begin(18, StartStep18_C);
    public void StartStep19() => Begin(19, StartStep19_C);
    public void StartStep20() => Begin(20, StartStep20_C);
    public void StartStep21() => Begin(21, StartStep21_C);
    public void StartStep22() => Begin(22, StartStep22_C);
    public void StartStep23() => Begin(23, StartStep23_C);

    /// <summary>
    /// Only one lesson at a time: two would both point at something. One that never gets through doesn't keep the player from
    /// the rest of the game.
    /// </summary>
    void Begin(int step, Func<Steps> steps)
    {
        const int Tries = 2;
        if (failures.GetValueOrDefault(step) >= Tries)
            return;
        StopAll();
        Step = step;
        Init();
        Object.Active = true;
        lesson = Run(Teach(steps()));
    }

    /// <summary>What lies open over the town comes first: nobody could close it under the guide.</summary>
    Steps Teach(Steps steps)
    {
        if (Hub.IsMainUIActive() && Hub.IsWindowOpen)
        {
            TakeTouches(false);
            while (Hub.IsWindowOpen)
                yield return Wait.Frame;
            TakeTouches(true);
        }
        yield return Run(steps);
    }

    /// <summary>Nothing is pointed at, nobody talks, and touches go nowhere.</summary>
    public void Init()
    {
        InitPoint();
        bgBlack.Alpha = BG_BLACK_OFF_VAL;
        IsEnableTouch = false;
        ScreenManager screen = ScreenManager.Instance;
        Place(default, screen.UIWidth + 5, screen.UIHeight + 5);
        TakeTouches(true);
        Hub.CloseChatWindow();
    }

    void Hide() => Object.Active = false;

    void GiveUp()
    {
        failures[Step] = failures.GetValueOrDefault(Step) + 1;
        Hide();
    }

    void GiveUpWhenIdle()
    {
        const int Patience = 30;
        idle = World.Web.Open > 0 || IsWaiting || Hub.IsChanging ? 0 : idle + 1;
        if (idle > Patience)
            GiveUp();
    }

    /// <summary>
    /// Tells the server that a lesson is over. Its answer ends the guide too, unless that stays for what comes next, and may
    /// begin another lesson in the town.
    /// </summary>
    void Report(eTUTORIAL_FLAG done, bool bEndTutorial = true)
    {
        idle = 0;
        new WebMassage.CLEAR_TUTORIAL((int)done).Then(this, answer =>
        {
            if (bEndTutorial)
            {
                Init();
                Hide();
            }
            Hub.ShowRewards(answer, "CODE_658");
            if (Hub.IsMainUIActive())
                Hub.MainUI.Load();
        }).Send();
    }

    // ---- pointing

    public void InitPoint()
    {
        ObjectFactory.DeactiveParticleEffect(pe, true);
        pe = null;
        c?.Stop();
        c = null;
        iconFinger.Object.Active = false;
    }

    void Place(Vector2 at, int width, int height)
    {
        clickBox.Pose.Position = new Vector3(at, 0);
        (clickBox.Width, clickBox.Height) = (width, height);
    }

    void TakeTouches(bool isOn) => clickBox.Get<TouchBox>()!.On = bgBlack.Get<TouchBox>()!.On = isOn;

    /// <summary>A light on a place, and the finger that taps on it: on a long button at its end, for the middle is to be read.</summary>
    public void ActivePoint(Vector3 pos, int w, int h)
    {
        const int Aside = 10, End = 34, Longest = 400;
        pe = pe.Alive() ?? Pointer.Shine(pos, LightOrder);
        pe.Alive()?.Pose.WorldPosition = pos;
        Place(new Vector2(pos.X, pos.Y), w, h);
        c?.Stop();
        iconFinger.Pose.StopMoves();
        iconFinger.Pose.Position = new Vector3(pos.X + (2 * w > 3 * h && w < Longest ? w / 2 - End : Aside), pos.Y, 0);
        c = Run(Pointer.Tap(iconFinger));
    }

    /// <summary>Ends when the player has touched the place. A finger that is still on its way from before doesn't count.</summary>
    public Steps EnableTouch_C(Vector3 pos, int w, int h)
    {
        ActivePoint(pos, w, h);
        yield return Wait.Game(BeforeTouch);
        IsEnableTouch = true;
        while (IsEnableTouch)
            yield return Wait.Frame;
        InitPoint();
        yield return Wait.Frame;
    }

    /// <summary>
    /// Points at a part of the screen, once it has come to rest; and follows it, for the window may get another size. It answers
    /// wherever it would without the guide, and at least on a place of the given size.
    /// </summary>
    Routine Touch(Component what, int w, int h) => Run(Touch_C(what, w, h));

    Steps Touch_C(Component what, int w, int h)
    {
        const int Patience = 60;
        Vector3 before, at = Middle(what);
        int frames = 0;
        do
        {
            before = at;
            yield return Wait.Frame;
            if (what == null)
                yield break;
            at = Middle(what);
        }
        while (Vector3.Distance(before, at) > 0.5f && ++frames < Patience);
        Area area = what.Get<TouchBox>().Alive()?.Area ?? default;
        Vector3 size = what.Pose.PointToWorld(new Vector3(area.Width, area.Height, 0)) - what.Pose.WorldPosition;
        (w, h) = (Math.Max(w, (int)Math.Abs(size.X)), Math.Max(h, (int)Math.Abs(size.Y)));
        Routine pointing = Run(EnableTouch_C(at, w, h));
        while (!pointing.IsOver)
        {
            if (IsEnableTouch && what != null && Middle(what) is var now && now != at)
                ActivePoint(at = now, w, h);
            yield return Wait.Frame;
        }
    }

    static Vector3 Middle(Component what)
    {
        Area area = what.Get<TouchBox>().Alive()?.Area ?? default;
        return what.Pose.PointToWorld(new Vector3(area.X + area.Width / 2, area.Y + area.Height / 2, 0));
    }

    /// <summary>The same with a house of the town, which may stand beyond the window's edge.</summary>
    Routine TouchHouse(Pose house) => Run(TouchHouse_C(house));

    Steps TouchHouse_C(Pose house)
    {
        yield return Hub.MainBackUI.ScrollTo(house);
        Routine pointing = Touch(house.Object.Get<TouchBox>()!, 200, 200);
        for (int width = ScreenManager.Instance.UIWidth; !pointing.IsOver; width = ScreenManager.Instance.UIWidth)
        {
            yield return Wait.Frame;
            if (width != ScreenManager.Instance.UIWidth)
                yield return Hub.MainBackUI.ScrollTo(house);
        }
    }

    // ---- waiting

    static readonly Wait Moment = Wait.Game(0.3f), Half = Wait.Game(0.5f);

    /// <summary>For an answer, or for the player, who may have to decide whether to ask again.</summary>
    static bool IsWaiting => Hub.IsWaitActive() || DialogManager.Instance.dialObj != null;

    /// <summary>Waits while an answer is out; it takes a moment until that is seen.</summary>
    Routine Answer(float pause) => Run(Answer_C(pause));

    static Steps Answer_C(float pause)
    {
        yield return Wait.Game(pause);
        while (IsWaiting)
            yield return Wait.Frame;
    }

    /// <summary>To another menu, until it stands. When it doesn't open, the player is let go.</summary>
    Routine GoTo(UIManager.eMAINMENU_STATE menu, MenuArgs? args = null) => Run(GoTo_C(menu, args));

    Steps GoTo_C(UIManager.eMAINMENU_STATE menu, MenuArgs? args)
    {
        while (Hub.IsChanging)
            yield return Wait.Frame;
        yield return Hub.ChangeMainMenuUI(menu, args) ?? Wait.Frame;
        if (Hub.MainMenuState != menu)
            GiveUp();
        yield return Wait.Frame;
    }

    /// <summary>Waits for the menu that an answer opens. When the answer was a refusal, the player is let go.</summary>
    Routine Opened(Func<bool> isOpen) => Run(Opened_C(isOpen));

    Steps Opened_C(Func<bool> isOpen)
    {
        for (idle = 0; !isOpen(); GiveUpWhenIdle())
            yield return Wait.Frame;
    }

    /// <summary>Until the player has closed what lies over the menus, each kind once.</summary>
    public Steps WaitPopup()
    {
        yield return Half;
        TakeTouches(false);
        while (Hub.IsRewardPopupActive())
            yield return Wait.Frame;
        while (Hub.IsOpen<UILevelupPopup>())
            yield return Wait.Frame;
        while (Hub.IsEMPLActive())
            yield return Wait.Frame;
        TakeTouches(true);
        yield return Moment;
    }

    Routine Popups() => Run(WaitPopup());

    // ---- talking

    /// <summary>One of the told scenes, over the menu that is open.</summary>
    public Steps StartChat_C(int id, int step)
    {
        if (ScenarioManager.Instance.GetScenarioInfo(id, step) is not { } talk)
            yield break;
        Init();
        Hub.OpenScenarioWindow(talk);
        bgBlack.FadeTo(BG_BLACK_ON_VAL, Fading);
        yield return Hub.Run(Hub.ScenarioChat.StartAnimation_C("", false));
        bgBlack.FadeTo(BG_BLACK_OFF_VAL, Fading);
        yield return Wait.Game(Fading);
    }

    /// <summary>What is said in the lesson that runs, and a breath after it.</summary>
    Routine Chat(int number, float pause = 0.3f) => Run(Chat_C(number, pause));

    Steps Chat_C(int number, float pause)
    {
        yield return Run(StartChat_C(Step, number));
        yield return Wait.Game(pause);
    }
}

/// <summary>Lies over what the guide points at, and lets it go on when it is touched.</summary>
public sealed class BtnMainMenuTurorial : Component
{
    [FromLayout] MainMenuTutorial PanelTutorial;

    protected override void Clicked()
    {
        if (!PanelTutorial.IsEnableTouch)
            return;
        SoundManager.PlayUi("se_button");
        PanelTutorial.IsEnableTouch = false;
    }
}
