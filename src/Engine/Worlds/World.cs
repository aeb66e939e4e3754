using System.Collections.Concurrent;

namespace Cairnwake.Engine;

/// <summary>
/// Everything that one running game has: its scene, clocks, chance, settings, assets and singletons. Several worlds
/// live side by side in one process, so nothing that changes is static. Code enters a world before it works in it
/// (<c>using world.Enter()</c>); which thread it comes from does not matter, but there may be only one at a time.
/// </summary>
public sealed class World
{
    [ThreadStatic] static World? current;

    readonly ConcurrentQueue<Action> posted = new();
    readonly PostedContext context;
    object?[] own = new object?[64];

    public World(WorldOptions? options = null)
    {
        options ??= new WorldOptions();
        Log = options.Log ?? new Log();
        Clock = new Clock(options.Now);
        Seed = options.Seed;
        Chance = new Chance(options.Seed);
        Whim = new Chance(options.Seed);
        Settings = new Settings(options.SettingsFile, Log);
        Routines = new RoutineRunner(Clock, Log);
        Scene = new Scene(this);
        Tweens = new Tweens(this);
        Assets = new Assets(Log);
        Screen = new Screen();
        Fonts = new Fonts(Log);
        Device = options.Device;
        Drawing = new DrawList(this);
        Touches = new Touches(this);
        Mixer = new Mixer(Clock);
        Web = new Web(this);
        context = new PostedContext(this);
    }

    /// <summary>The world that the running code has entered.</summary>
    public static World Current => current ?? throw new InvalidOperationException("No world was entered here");

    public Log Log { get; }
    public Clock Clock { get; }
    public Chance Chance { get; }

    /// <summary>With which the world's chance began.</summary>
    public int Seed { get; }

    /// <summary>Chance for what is only seen. How often that is asked depends on the frames, and must not change what happens.</summary>
    public Chance Whim { get; }
    public Settings Settings { get; }
    public RoutineRunner Routines { get; }
    public Scene Scene { get; }
    public Tweens Tweens { get; }
    public Assets Assets { get; }
    public Screen Screen { get; }
    public Fonts Fonts { get; }
    public Device Device { get; }
    public DrawList Drawing { get; }
    public Touches Touches { get; }
    public Mixer Mixer { get; }
    public Web Web { get; }

    /// <summary>Gives layouts their texts by key. The second word tells whether it is a text that comes with the program.</summary>
    public Func<string, bool, string> FindText { get; set; } = (key, _) => key;

    /// <summary>Steps of a frame that other parts of the engine add, in this order.</summary>
    public event Action? Input, Easing, Draw;

    /// <summary>The window lost or regained the player's attention.</summary>
    public event Action<bool>? FocusChanged;

    /// <summary>The program is about to end. Those that listen first are told first.</summary>
    public event Action? Quitting;

    /// <summary>After all of <see cref="Quitting"/>: for singletons that forget themselves.</summary>
    public event Action? HasQuit;

    public bool HasFocus { get; private set; } = true;
    public bool IsOver { get; private set; }

    /// <summary>
    /// How many answers from outside, or from other threads, are awaited. A clock that is stepped by hand stands still
    /// meanwhile: frames of no length bring them in.
    /// </summary>
    public int Busy => Web.Open + Drawing.Sheets.Decoding;

    /// <summary>Whether every frame is drawn, as in a window.</summary>
    public bool IsWatched => Draw is not null;

    /// <summary>
    /// Compiles a class on another thread, with all that it consists of, so that no frame stands still for it. Without a window
    /// nobody would notice. The task ends when it is done.
    /// </summary>
    public Task Compile(Type type) => IsWatched ? CodeAhead.Compile(type) : Task.CompletedTask;

    /// <summary>Gives back what the scene before has left in the heap. It takes some frames, so a loading screen should be shown.</summary>
    public void ReturnMemory()
    {
        if (IsWatched)
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
    }

    public Scope Enter() => new(this);

    /// <summary>Runs the action in this world before the next frame's first step; any thread may ask for it.</summary>
    public void Post(Action action) => posted.Enqueue(action);

    /// <summary>
    /// As much time as a window's last frame took. Where that is clearly longer than the clock allows, it goes by in several frames,
    /// as on a quicker machine, of which only the last is drawn.
    /// </summary>
    public void Pass(float seconds)
    {
        float step = Clock.LongestStep;
        for (; seconds > 1.1f * step && !IsOver; seconds -= step)
            Frame(step, isDrawn: false);
        if (!IsOver)
            Frame(seconds);
    }

    /// <summary>
    /// One frame: moves come up to the new time, then what was posted, input with its clicks, started and each-frame
    /// steps, routines, easing, drawing, and the routines that waited for the frame's end.
    /// </summary>
    public void Frame(float seconds, bool isDrawn = true)
    {
        using Scope _ = Enter();
        Clock.Advance(seconds);
        Routines.BeginFrame();
        Tweens.Frame();
        while (posted.TryDequeue(out Action? action))
            Guard(action);
        Guard(Input);
        Scene.Frame();
        Routines.Frame();
        Guard(Easing);
        if (isDrawn)
            Guard(Draw);
        Routines.EndFrame();
    }

    public void SetFocus(bool focused)
    {
        using Scope _ = Enter();
        if (focused == HasFocus)
            return;
        HasFocus = focused;
        Guard(() => FocusChanged?.Invoke(focused));
    }

    /// <summary>Whoever has to do something before the program ends does it here, and quits then.</summary>
    public Action? Closing { get; set; }

    /// <summary>The player closes the window.</summary>
    public void Close()
    {
        using Scope _ = Enter();
        Guard(Closing ?? Quit);
    }

    /// <summary>Asks for the end of the program; whoever owns the window looks at <see cref="IsOver"/>.</summary>
    public void Quit()
    {
        if (IsOver)
            return;
        using Scope _ = Enter();
        IsOver = true;
        Guard(Quitting);
        Guard(HasQuit);
    }

    void Guard(Action? step)
    {
        try
        {
            step?.Invoke();
        }
        catch (Exception e)
        {
            Log.Error(e.ToString());
        }
    }

    internal ref object? Own(int slot)
    {
        if (slot >= own.Length)
            Array.Resize(ref own, Math.Max(slot + 1, own.Length * 2));
        return ref own[slot];
    }

    /// <summary>Ends with the <c>using</c> that holds it, and gives the thread back to the world it was in before.</summary>
    public readonly struct Scope : IDisposable
    {
        readonly World? before;
        readonly SynchronizationContext? contextBefore;

        internal Scope(World world)
        {
            before = current;
            contextBefore = SynchronizationContext.Current;
            current = world;
            SynchronizationContext.SetSynchronizationContext(world.context);
        }

        public void Dispose()
        {
            current = before;
            SynchronizationContext.SetSynchronizationContext(contextBefore);
        }
    }

    /// <summary>Lets code that awaited something go on inside the world's frame.</summary>
    sealed class PostedContext(World world) : SynchronizationContext
    {
        public override void Post(SendOrPostCallback step, object? state) => world.Post(() => step(state));
        public override SynchronizationContext CreateCopy() => this;
    }
}

/// <summary>What a world is made with. All of it has a default that suits a test.</summary>
public sealed record WorldOptions
{
    public Log? Log { get; init; }
    public int Seed { get; init; } = 1;

    /// <summary>Where the stored settings live; none keeps them in memory.</summary>
    public string? SettingsFile { get; init; }

    /// <summary>The device's clock; none gives one that moves with the frames only.</summary>
    public Func<DateTime>? Now { get; init; }

    public Device Device { get; init; } = new();
}
