using System.Diagnostics;
using System.Reflection;
using System.Runtime.InteropServices;
using Cairnwake.Engine;
using Cairnwake.Game;
using Cairnwake.LocalServices;
using SDL;
using Utils;
using static SDL.SDL3;

namespace Cairnwake.Desktop;

/// <summary>The desktop program: puts everything together and runs it, a frame after the other.</summary>
public static class Program
{
    // After a pause, such as a laptop's sleep, the game goes on where it was.
    const float LongestFrame = 0.25f;

    public static int Main(string[] words)
    {
        try
        {
            if (Options.Read(words) is { } options)
                return Play(options);
            Console.Error.WriteLine(Options.Usage);
        }
        catch (StartFault e)
        {
            Console.Error.WriteLine(e.Message);
        }
        return 2;
    }

    static int Play(Options options)
    {
        ReturnMemory();
        Log log = new();
        log.Written += (level, text) => Console.Error.WriteLine(level == LogLevel.Info ? text : $"{level}: {text}");
        SDL_SetAppMetadata("Cairnwake", null, "cairnwake");
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
        {
            log.Error($"There is no screen to open a window on: {SDL_GetError()}");
            return 1;
        }
        try
        {
            Road? road = null;
            if (options.Road is { } name && (road = Road.Named(name)) is null)
            {
                log.Error($"There is no road {name}. There are {string.Join(", ", Road.Names)}");
                return 2;
            }
            World world = NewWorld(options, log, road);
            using Window window = new(world, "Cairnwake", options.FullScreen);
            using Speaker speaker = new(world);
            using PosixSignalRegistration stopped = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
            using PosixSignalRegistration interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
            Open(world, options with { Veteran = options.Veteran || road is { IsForVeterans: true } });
            road?.Begin(world, window, options.Pictures);
            if (road is { IsLong: true })
                Hurry(world, window, road);
            else
                Run(world, window, road);
            return road is null || road.Finish() ? 0 : 1;

            void End(PosixSignalContext signal)
            {
                signal.Cancel = true;
                world.Post(world.Quit);
            }
        }
        catch (StartFault e)
        {
            log.Error(e.Message);
            if (options.Road is null)
                ShowFault(e.Message);
            return 1;
        }
        catch (Exception e)
        {
            log.Error(e.ToString());
            return 1;
        }
        finally
        {
            SDL_Quit();
        }
    }

    /// <summary>Opens the first scene. Tests do this too, in a world without a window.</summary>
    public static void Open(World world, Options options)
    {
        using World.Scope _ = world.Enter();
        // Layouts and tables name their classes, which are only found in what is loaded.
        Assembly.Load("Cairnwake.Game");
        Assembly.Load("Cairnwake.Skills");
        string content = Path.Combine(Checkout ?? AppContext.BaseDirectory, Checkout is null ? "content" : "build/content");
        if (options.Scene is not { } name)
        {
            GameStart.Begin(world, content, world.Log, options.Veteran, options.Road is { } road && Road.Named(road) is { } walked ? walked.Beginning : Beginning.Story, options.Server);
            return;
        }
        if (Directory.Exists(content))
            foreach (string file in Directory.GetFiles(content))
                if (Path.GetFileName(file) is not (['.', ..] or "patchinfo") and string bundle)
                    world.Assets.OpenBundle(bundle, file);
        Game.Samples.Texts();
        if (world.Assets.Find<Layout>(name) is not { } layout)
        {
            world.Log.Error($"There is no layout {name} in {content}");
            return;
        }
        // A layout may be a part of a screen that counts on a panel and a camera above it.
        world.Scene.Open(name, null);
        SceneObject root = new(name);
        root.Add<Panel>();
        layout.Make(root);
        if (world.Drawing.Cameras.Count == 0)
        {
            SceneObject camera = new("Camera");
            camera.Add<Camera>();
            camera.Add<TouchCamera>();
        }
    }

    sealed class SystemClipboard : Clipboard
    {
        public override string Text
        {
            get => SDL_GetClipboardText() ?? "";
            set => SDL_SetClipboardText(value);
        }
    }

    static Timer? returning;

    /// <summary>
    /// Lets the room of a decoded sheet go back to the system as soon as the sheet is gone, and that of smaller things some
    /// seconds later. By itself the C library keeps such large blocks after the first ones, and the holes between them grow with
    /// each battle.
    /// </summary>
    static unsafe void ReturnMemory()
    {
        const int Pause = 5000, MmapThreshold = -3, LargeBlock = 8 << 20; // more than a window's own picture, which comes and goes in every frame
        if (!NativeLibrary.TryLoad("libc.so.6", out nint library))
            return;
        if (NativeLibrary.TryGetExport(library, "mallopt", out nint set))
            ((delegate* unmanaged[Cdecl]<int, int, int>)set)(MmapThreshold, LargeBlock);
        if (NativeLibrary.TryGetExport(library, "malloc_trim", out nint trim))
            returning = new Timer(_ => ((delegate* unmanaged[Cdecl]<nint, int>)trim)(0), null, Pause, Pause);
    }

    static World NewWorld(Options options, Log log, Road? road)
    {
        World? world = null;
        string data = options.DataFolder ?? (Checkout is { } home ? Path.Combine(home, "data") : SDL_GetPrefPath("", "Cairnwake") ?? "data");
        return world = new World(new WorldOptions
        {
            Log = log,
            Seed = options.Road is null ? Random.Shared.Next() : 1,
            Now = road is null ? () => DateTime.UtcNow : () => Road.Morning.AddSeconds(world?.Clock.Real ?? 0), // on a Sunday or at midnight other things would lie on it
            SettingsFile = SettingsFile(data, options.Server),
            Device = new Device { DataFolder = data, Languages = Languages(), Clipboard = new SystemClipboard(), Browser = ShowPage },
        });
    }

    /// <summary>Where no browser opens, the player is told where the page is.</summary>
    static bool ShowPage(Uri page)
    {
        if (SDL_OpenURL(page.AbsoluteUri))
            return true;
        DialogManager.Notice(UtilFunc.Fill(TextManager.Instance.GetClientInternalText("PAGE_NO_BROWSER"), page.AbsoluteUri));
        return false;
    }

    /// <summary>The settings hold the key to the player's heroes, and each server has its own.</summary>
    public static string SettingsFile(string data, OtherServer? server) => server is null ? Path.Combine(data, "settings.json") : Path.Combine(data, "servers", server.Key + ".json");

    static void Run(World world, Window window, Road? road)
    {
        long before = Stopwatch.GetTimestamp();
        while (!world.IsOver)
        {
            long now = Stopwatch.GetTimestamp();
            window.Listen();
            world.Pass(Math.Min((float)Stopwatch.GetElapsedTime(before, now).TotalSeconds, LongestFrame));
            road?.Step();
            window.Show();
            before = now;
            double rest = 1.0 / world.Clock.TargetRate - Stopwatch.GetElapsedTime(now).TotalSeconds;
            if (rest > 0.001)
                SDL_DelayNS((ulong)(rest * 1e9));
        }
    }

    /// <summary>Steps the clock as quickly as the machine can, and shows a frame now and then: drawing is what takes long.</summary>
    static void Hurry(World world, Window window, Road road)
    {
        const int Rate = 60, Shown = 30 * Rate;
        while (!world.IsOver)
        {
            bool stands = world.Busy > 0;
            window.Listen();
            window.IsWatched = world.Clock.FrameNumber % Shown == 0;
            world.Frame(stands ? 0 : 1f / Rate);
            if (stands && !world.IsOver) // of its end the road has to hear
                Thread.Sleep(1);
            else
                road.Step();
            window.Show();
        }
    }

    /// <summary>The project's own folder if the program was built in one, or none.</summary>
    static string? Checkout
    {
        get
        {
            string? folder = AppContext.BaseDirectory;
            while (folder is not null && !File.Exists(Path.Combine(folder, "Cairnwake.slnx")))
                folder = Path.GetDirectoryName(folder);
            return folder;
        }
    }

    /// <summary>For those who started the game without a terminal.</summary>
    static unsafe void ShowFault(string text) => SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, "Cairnwake", text, null);

    static unsafe string[] Languages()
    {
        int count;
        SDL_Locale** found = SDL_GetPreferredLocales(&count);
        string[] languages = new string[found == null ? 0 : count];
        for (int i = 0; i < languages.Length; i++)
            languages[i] = found[i]->country == null
                ? Marshal.PtrToStringUTF8((nint)found[i]->language)!
                : $"{Marshal.PtrToStringUTF8((nint)found[i]->language)}-{Marshal.PtrToStringUTF8((nint)found[i]->country)}";
        SDL_free(found);
        return languages.Length == 0 ? ["en"] : languages;
    }
}
