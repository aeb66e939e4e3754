using Cairnwake.Engine;
using Cairnwake.Game;
using Cairnwake.LocalServices;
using SkiaSharp;

namespace Cairnwake.Desktop;

/// <summary>
/// A player's way through the running game: touch this, wait for that, take a picture. A road named TownRoad runs in
/// the window by <c>tools/road town FOLDER</c>, and without one, on a clock that doesn't wait for anybody, in a test.
/// Everything on it is awaited; a step that doesn't come about in time ends the road and says what it was.
/// </summary>
public abstract partial class Road
{
    /// <summary>When each of them begins, whose clock goes with its frames.</summary>
    public static readonly DateTime Morning = new(2026, 1, 1, 6, 0, 0, DateTimeKind.Utc);

    // So often the street is pulled to the one side, then to the other, until a house comes into view.
    const int Strides = 8;

    /// <summary>For how many seconds a busy machine may load.</summary>
    const float Loading = 120;

    IHands hands = null!;
    string? folder;
    int pictures, steps;
    Task walk = Task.CompletedTask;
    Wanted? wanted;

    sealed record Wanted(Func<bool> Condition, string What, double Until, TaskCompletionSource Came);

    protected World World { get; private set; } = null!;

    /// <summary>Its player has nearly everything that there is from the start.</summary>
    public virtual bool IsForVeterans => false;

    /// <summary>With what its player begins, if it is a new one.</summary>
    public virtual Beginning Beginning => Beginning.Town;

    /// <summary>It takes days. Also in a window its clock waits for nobody, and only some of its frames are seen.</summary>
    public virtual bool IsLong => false;

    protected abstract Task Walk();

    /// <summary>All roads, by the names of their classes.</summary>
    static Dictionary<string, Type> All => typeof(Road).Assembly.GetTypes().Where(type => type is { IsAbstract: false } && type.IsSubclassOf(typeof(Road)))
        .ToDictionary(type => type.Name[..^nameof(Road).Length].ToLowerInvariant());

    public static IEnumerable<string> Names => All.Keys.Order();

    /// <summary>The road of this name, or none.</summary>
    public static Road? Named(string name) => All.TryGetValue(name.ToLowerInvariant(), out Type? type) ? (Road)Activator.CreateInstance(type)! : null;

    /// <summary>Sets out. From now on <see cref="Step"/> follows every frame. Without a folder the pictures are drawn, but not kept.</summary>
    public void Begin(World world, IHands hands, string? folder)
    {
        World = world;
        this.hands = hands;
        this.folder = folder;
        using World.Scope _ = world.Enter();
        walk = Walk();
    }

    /// <summary>Goes on if what the road waits for has come. After its last step the program ends.</summary>
    public void Step()
    {
        const int Farewell = 100;
        steps++;
        using World.Scope _ = World.Enter();
        // After the game's end no frame is waited for, so a road that goes round until something happens would do so for ever.
        for (int last = 0; wanted is { } here && here.Condition() && last < Farewell; last += World.IsOver ? 1 : 0)
        {
            wanted = null;
            here.Came.SetResult();
        }
        if (wanted is { } late && World.Clock.Real > late.Until)
        {
            wanted = null;
            late.Came.SetException(new TimeoutException($"In vain: {late.What}. To touch there were: {string.Join(", ", World.Scene.All<TouchBox>().Select(box => box.Object))}"));
        }
        if (walk.IsCompleted)
            World.Quit();
    }

    /// <summary>Whether the road was walked to its end and nothing went wrong on it; if not, the log says what.</summary>
    public bool Finish()
    {
        using World.Scope _ = World.Enter();
        if (!walk.IsCompleted)
            World.Log.Error($"The game ended before the road did, which waited: {wanted?.What}");
        else if (walk.Exception is { } e)
        {
            World.Log.Error(e.InnerException!.ToString());
            Keep("broken off");
        }
        return World.Log.Surprises.Count == 0;
    }

    protected Task Until(Func<bool> condition, string what, float seconds = 30)
    {
        wanted = new Wanted(condition, what, World.Clock.Real + seconds, new TaskCompletionSource());
        return wanted.Came.Task;
    }

    /// <summary>
    /// The same for what the chat brings. It comes when it likes, and a road without a window would have no time for it: days of
    /// its clock pass within a minute.
    /// </summary>
    protected Task UntilHeard(Func<bool> condition, string what) => Until(() =>
    {
        Thread.Sleep(1);
        return condition();
    }, what, 3000);

    protected Task Frames(int count)
    {
        int last = steps + count;
        return Until(() => steps >= last || World.IsOver, $"{count} frames", float.PositiveInfinity); // they come, however slowly
    }

    /// <summary>Touches an object as soon as it can be touched and has come to rest: its name, or the end of its path, as in "Shop/Close".</summary>
    protected Task Touch(string name, float hold = 0) => Touch(() => Place(name), name, hold);

    /// <summary>One of several that have the same name.</summary>
    protected Task Touch(Component part) => Touch(() => Place(part.Get<TouchBox>()!), $"{part.Object}", 0);

    async Task Touch(Func<Spot?> place, string name, float hold)
    {
        Spot spot = default, before;
        do
        {
            before = spot;
            await Until(() => place() is { } found && (spot = found) == found, $"to touch {name}");
            await Frames(1);
        }
        while (Vector2.Distance(spot.Middle, before.Middle) > 2);
        await Tap(spot.At, name, hold);
    }

    protected virtual async Task Tap(Vector2 at, string name, float hold)
    {
        hands.Touch(TouchPhase.Began, at);
        await Frames(1);
        double lift = World.Clock.Real + hold;
        await Until(() => World.Clock.Real >= lift, $"to hold {name}", hold + 10);
        hands.Touch(TouchPhase.Ended, at);
        await Frames(2);
    }

    /// <summary>Comes down on the first of these pixels, and goes over the others to lift on the last one.</summary>
    protected async Task Draw(params IReadOnlyList<Vector2> way)
    {
        hands.Touch(TouchPhase.Began, way[0]);
        await Frames(2);
        foreach (Vector2 at in way.Skip(1))
        {
            hands.Touch(TouchPhase.Moved, at);
            await Frames(4);
        }
        hands.Touch(TouchPhase.Ended, way[^1]);
        await Frames(2);
    }

    /// <summary>Touches whatever lies there, in fractions of the window.</summary>
    protected Task TouchAt(float x, float y) => Tap(new Vector2(x * World.Screen.Width, y * World.Screen.Height), $"{x:0.00} {y:0.00}", 0);

    /// <summary>Whether a touch would reach it now.</summary>
    protected bool CanTouch(string name) => Place(name) is not null;

    /// <summary>Pulls what lies at a place of the window sideways; all of it in fractions of the window.</summary>
    protected async Task Drag(Vector2 from, float by)
    {
        Vector2 window = new(World.Screen.Width, World.Screen.Height);
        hands.Touch(TouchPhase.Began, from * window);
        for (int i = 1; i <= 10; i++)
        {
            await Frames(1);
            hands.Touch(TouchPhase.Moved, (from + new Vector2(by * i / 10, 0)) * window);
        }
        await Frames(1);
        hands.Touch(TouchPhase.Ended, (from + new Vector2(by, 0)) * window);
        await Frames(2);
    }

    protected async Task Type(string text)
    {
        hands.Type(text);
        await Frames(2);
    }

    protected async Task Press(Key key)
    {
        hands.Press(key, true);
        await Frames(1);
        hands.Press(key, false);
        await Frames(2);
    }

    protected async Task Resize(int width, int height)
    {
        hands.Resize(width, height);
        await Until(() => World.Screen.Width == width && World.Screen.Height == height, $"a window of {width} x {height}");
    }

    protected async Task Close()
    {
        hands.Close();
        await Until(() => World.IsOver, "the end of the program");
    }

    /// <summary>From the start of the program through a download, if there is one, to a title that can be touched.</summary>
    protected async Task ComeToTitle()
    {
        await Until(() => DialogManager.Instance.dialObj != null || IsTitleReady(), "the title to be ready", Loading);
        if (DialogManager.Instance.dialObj != null)
        {
            await Picture("download");
            await Touch("btnYes");
            await Until(() => World.Scene.All<Bar>().Count > 0, "to see how far the download is");
        }
        await Until(IsTitleReady, "the title to be ready after the download", Loading);

        static bool IsTitleReady() => TQSceneManager.Instance.CurrentScene is SceneTitle { bTouchable: true };
    }

    /// <summary>From the title: signs in as a new guest, unless the player is known already.</summary>
    protected async Task SignIn()
    {
        await Touch("touch");
        if (!LoginManager.Instance.IsConnect())
        {
            await Frames(30);
            await Picture("whether to begin");
            await Touch("btnYes");
        }
        await Until(() => UserInfo.Instance.id != 0, "the server to know the player");
    }

    /// <summary>Buys the package whose contents are shown.</summary>
    protected async Task Pay()
    {
        UIManager hub = UIManager.Instance;
        await Frames(40);
        await Picture("what it brings");
        await Touch(hub.UIPackageBuyDialog.Object.GetBelow<BtnPackageBuyDialog>()!);
        await Until(() => IsQuiet && hub.IsRewardPopupActive(), "what was bought");
        await Frames(60);
        await StepBack();
        await Until(() => !hub.IsRewardPopupActive(), "to go on");
    }

    /// <summary>
    /// All the way from the start of the program. A new player begins to see the story, and skips the rest. What greets the
    /// player on a new day is looked at and closed.
    /// </summary>
    protected async Task ComeToTown()
    {
        await ComeToTitle();
        await SignIn();
        UIManager hub = UIManager.Instance;
        await Until(() => hub.IsSynopsisActive() || IsInTown(), "the story or the town", Loading);
        if (hub.IsSynopsisActive())
            await SkipSynopsis();
        await Until(IsInTown, "the town", Loading);
        await Frames(60);
        if (hub.IsAttendActive())
            await Picture("the day's stamp");
        await BackToTown();

        bool IsInTown() => hub.IsMainUIActive() && !hub.IsLoadingActive();
    }

    /// <summary>Along the town's street, until the house can be touched.</summary>
    protected async Task WalkTo(string house)
    {
        for (int i = 0; i < 2 * Strides && !CanTouch(house); i++)
            await Drag(new Vector2(0.5f, 0.2f), i < Strides ? -0.3f : 0.3f);
    }

    /// <summary>From the town into one of its houses.</summary>
    protected async Task Enter(string house, UIManager.eMAINMENU_STATE menu)
    {
        await WalkTo(house);
        await Touch(house);
        await Until(() => UIManager.Instance.MainMenuState == menu && IsQuiet, $"{menu} to open");
    }

    /// <summary>Looks at the story for a while.</summary>
    protected async Task SkipSynopsis()
    {
        await Frames(180);
        await Picture("story");
        await Touch("panelSkip/btnSkip");
        await Touch("btnYes");
    }

    /// <summary>From the town into a battle, with as many of the player's heroes.</summary>
    protected static void EnterStage(int id, int heroes = 4)
    {
        UserInfo user = UserInfo.Instance;
        TeamInfo team = user.GetTeamInfo(1)!;
        team.ClearMemberInfo();
        foreach ((int number, AdvInfo hero) in user.m_listAdvInfo.Take(heroes).Index())
            team.AddMember(new TeamMemeberInfo { AdvInfo = hero, Pos = number + 1 });
        new WebMassage.ENTER_STAGE(team, WorldMapManager.Instance.GetStageInfo(id)!).Send();
    }

    /// <summary>Touches its way through what is told before a stage, or skips it.</summary>
    protected async Task HearStory(bool skips)
    {
        UIManager hub = UIManager.Instance;
        await Until(() => hub.IsScenarioChatWindowActive() && !hub.IsFadeUIActive(), "the story", 40);
        await Frames(60);
        if (skips)
            await Touch("btnSkip");
        for (int line = 1; hub.IsScenarioChatWindowActive() && !skips; line++)
        {
            await Frames(150);
            if (!hub.IsScenarioChatWindowActive())
                return;
            await Picture($"the story, line {line}");
            await TouchAt(0.5f, 0.5f);
        }
        await Until(() => !hub.IsScenarioChatWindowActive(), "the end of the story");
    }

    /// <summary>Does what the guide of the town points at, hears what is said meanwhile, and closes what it is given.</summary>
    protected async Task FollowGuide(Func<bool> isThere, string where)
    {
        UIManager hub = UIManager.Instance;
        double late = World.Clock.Real + 600;
        while (!isThere() || !IsQuiet || hub.IsMainTutorialActive() || hub.IsRewardPopupActive())
        {
            if (World.Clock.Real > late)
                throw new TimeoutException($"The guide did not lead to {where}, lesson {hub.MainMenuTutorial.Step}");
            await Heed();
            await Frames(10);
        }
    }

    /// <summary>Hears what is told now, does what a lesson points at, or closes what is given. False if there is nothing of that.</summary>
    protected async Task<bool> Heed()
    {
        UIManager hub = UIManager.Instance;
        if (hub.IsSynopsisActive())
        {
            if (CanTouch("panelSkip/btnSkip"))
                await SkipSynopsis();
        }
        else if (hub.IsScenarioChatWindowActive())
        {
            await HearStory(skips: false);
        }
        else if (hub.IsMainTutorialActive() && hub.MainMenuTutorial.IsEnableTouch)
        {
            await Picture($"lesson {hub.MainMenuTutorial.Step}");
            await Touch("clickBox");
        }
        else if (IsQuiet && (hub.IsRewardPopupActive() || hub.IsOpen<UILevelupPopup>()))
        {
            await Frames(90);
            await Picture("given");
            await StepBack();
        }
        else
        {
            return hub.IsMainTutorialActive();
        }
        return true;
    }

    /// <summary>No answer is out for which the player has to wait.</summary>
    protected bool IsQuiet => World.Busy == 0 && !UIManager.Instance.IsWaitActive();

    /// <summary>Out of what lies on top: by its cross, its "no" or the arrow above, through a tip by its pages, or by a touch beside it where there is none of these.</summary>
    protected async Task StepBack()
    {
        if (((string[])["btnNo", "btnBuyNo", "btnClose", "btnExit", "btnReturn", "btnOk", "btnRight"]).FirstOrDefault(CanTouch) is { } exit)
            await Touch(exit);
        else
            await TouchAt(0.5f, 0.15f); // a narrow window ends in a dark band
    }

    /// <summary>Out of one thing after the other, until the town lies open.</summary>
    protected async Task BackToTown()
    {
        for (int i = 0; i < 6; i++)
        {
            await Until(() => IsQuiet, "an answer", 30);
            await Frames(20);
            if (IsOpen())
                return;
            await StepBack();
        }
        await Until(IsOpen, "the way back to the town");

        bool IsOpen() => UIManager.Instance.MainMenuState == UIManager.eMAINMENU_STATE.eLOBBY && CanTouch("btnOption");
    }

    /// <summary>Goes on in any case, so that one walk shows all that is wrong.</summary>
    protected void Expect(bool isRight, string otherwise)
    {
        if (!isRight)
            World.Log.Error(otherwise);
    }

    /// <summary>Keeps what the player sees now.</summary>
    protected virtual async Task Picture(string name)
    {
        await Frames(1);
        Keep(name);
    }

    void Keep(string name)
    {
        using SKImage image = hands.See();
        if (folder is null)
            return;
        Directory.CreateDirectory(folder);
        using SKData file = image.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(Path.Combine(folder, $"{++pictures:00} {name}.png"), file.Span);
    }

    /// <summary>Leaves a text beside the pictures.</summary>
    protected void Keep(string name, IEnumerable<string> lines)
    {
        if (folder is null)
            return;
        Directory.CreateDirectory(folder);
        File.WriteAllLines(Path.Combine(folder, $"{name}.txt"), lines);
    }

    /// <summary>
    /// A pixel at which a touch reaches an object. Whether that rests is told by its middle: while it slides in, more of it can be
    /// reached from frame to frame, and another part may come to lie at the same pixel.
    /// </summary>
    protected readonly record struct Spot(Vector2 At, Vector2 Middle);

    /// <summary>Where a touch reaches the object of this name, at its middle if possible; none if it can't be reached now.</summary>
    Spot? Place(string name)
    {
        foreach (TouchBox box in World.Scene.All<TouchBox>())
            if ($"/{box.Object}".EndsWith($"/{name}", StringComparison.Ordinal) && Place(box) is { } spot)
                return spot;
        return null;
    }

    protected Spot? Place(TouchBox box)
    {
        foreach (Camera camera in World.Drawing.Cameras.Where(camera => camera.Sees(box.Object.Layer)))
        {
            Vector2 middle = PixelOf(0.5f, 0.5f);
            foreach (Vector2 at in new[] { middle, PixelOf(0.5f, 0.2f), PixelOf(0.5f, 0.8f), PixelOf(0.1f, 0.5f), PixelOf(0.9f, 0.5f) })
                if (new Area(0, 0, World.Screen.Width, World.Screen.Height).Holds(at) && World.Touches.BoxAt(at) == box)
                    return new Spot(at, middle);

            Vector2 PixelOf(float x, float y) => camera.ToScreen(box.Pose.PointToWorld(new Vector3(box.Area.X + x * box.Area.Width, box.Area.Y + y * box.Area.Height, 0)));
        }
        return null;
    }
}
