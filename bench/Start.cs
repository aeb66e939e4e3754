/*
 * Measures the start of the game, its first battle and menus, and the memory it holds, by running
 * the built desktop program and reading the numbers it reports on its error stream. Walk runs the
 * program along one road and matches its output, and InFolder gives such runs a data folder that
 * is deleted afterwards. The matches are kept in Second and Held, from whose groups the figures
 * are read. Only Tables works in this process, in a world of its own.
 */
using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;
using Cairnwake.ContentBuilder;
using Cairnwake.Engine;
using Cairnwake.Game;

namespace Cairnwake.Bench;

/// <summary>What a player waits for at the start, everything built and downloaded. It is the program that ./play starts.</summary>
static partial class Start
{
    /// <summary>
    /// Five figures share these runs, and the first one asked for pays for them all. Lazy keeps an
    /// exception too, so one failed walk fails all five.
    /// </summary>
    static readonly Lazy<(Match Title, Match Battle, Match Menus)> Second = new(SecondStart);

    [Figure("from the start of the program to the title", "ms")]
    public static double ToTitle() => double.Parse(Second.Value.Title.Groups[1].Value, CultureInfo.InvariantCulture);

    [Figure("until the title can be touched, with the waits of its opening", "ms")]
    public static double ToTouch() => double.Parse(Second.Value.Title.Groups[2].Value, CultureInfo.InvariantCulture);

    /// <summary>After its loading screen, up to the first blow.</summary>
    [Figure("the longest frame of a first battle up to the first blow", "ms")]
    public static double FirstLook() => double.Parse(Second.Value.Battle.Groups[1].Value, CultureInfo.InvariantCulture);

    /// <summary>With all deaths and skills, and what follows.</summary>
    [Figure("the longest frame of a first battle", "ms")]
    public static double WholeBattle() => double.Parse(Second.Value.Battle.Groups[2].Value, CultureInfo.InvariantCulture);

    [Figure("the longest frame of a menu that is opened for the first time", "ms of the processor")]
    public static double FirstMenu() => double.Parse(Second.Value.Menus.Groups[1].Value, CultureInfo.InvariantCulture);

    static readonly Lazy<Match> Held = new(() => InFolder(data => Walk("memory", data, Megabytes())));

    [Figure("held in the town", "MB of memory")]
    public static double InTown() => double.Parse(Held.Value.Groups[1].Value, CultureInfo.InvariantCulture);

    [Figure("held in the battle that takes most, one on each floor", "MB of memory")]
    public static double InBattle() => double.Parse(Held.Value.Groups[2].Value, CultureInfo.InvariantCulture);

    [Figure("held in the town after those battles and all menus", "MB of memory")]
    public static double AfterAll() => double.Parse(Held.Value.Groups[3].Value, CultureInfo.InvariantCulture);

    [Figure("all tables", "ms to read", IsFirst = true)]
    public static double Tables()
    {
        World world = Content.NewWorld();
        using World.Scope _ = world.Enter();
        CustomAssetBundleManager.Instance.Init();
        // Init is over before the watch starts, and the tables are read just once, without a
        // warm-up.
        long start = Stopwatch.GetTimestamp();
        if (!CustomAssetBundleManager.Instance.AllScriptParse())
            throw new InvalidOperationException("a table could not be read");
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    static (Match Title, Match Battle, Match Menus) SecondStart() => InFolder(data =>
    {
        Walk("start", data, Times()); // downloads the content
        // Runs from left to right. The second start and the first battle find what the first walk
        // left in the folder, while the menus get a data folder of their own inside it, deleted
        // along with it.
        return (Walk("start", data, Times()), Walk("firstlook", data, Longest()), Walk("menus", Path.Combine(data, "veteran"), Opened()));
    });

    /// <summary>For players who leave nothing behind.</summary>
    static T InFolder<T>(Func<string, T> play)
    {
        // Brings the content up to date before the program runs; the time this takes is in no
        // figure.
        Content.OfProject().Builder.Build();
        string data = Directory.CreateTempSubdirectory().FullName;
        try
        {
            return play(data);
        }
        finally
        {
            Directory.Delete(data, recursive: true);
        }
    }

    /// <summary>
    /// The path is relative, so the bench has to run from the project's folder, with the debug
    /// build already there.
    /// </summary>
    static Match Walk(string road, string data, Regex told)
    {
        using Process program = Process.Start(new ProcessStartInfo("build/bin/Desktop/debug/cairnwake", ["--road", road, "--data", data])
        {
            RedirectStandardError = true,
            Environment = { ["SDL_AUDIO_DRIVER"] = "dummy" },
        })!;
        // Reading comes before waiting: a program that fills the pipe while nobody reads would
        // never end.
        string said = program.StandardError.ReadToEnd();
        program.WaitForExit();
        // Without the expected line the whole output becomes the message, which shows why the walk
        // failed.
        return told.Match(said) is { Success: true } times ? times : throw new InvalidOperationException(said);
    }

    /// <summary>
    /// These patterns have to follow the wording of the program's reports. "Title seen after 900
    /// ms, ready after 2500 ms" gives 900 to ToTitle and 2500 to ToTouch.
    /// </summary>
    [GeneratedRegex(@"Title seen after (\d+) ms, ready after (\d+) ms")]
    private static partial Regex Times();

    /// <summary>
    /// The two numbers may stand on different lines, and [^\0]* crosses line breaks where a plain
    /// dot would stop.
    /// </summary>
    [GeneratedRegex(@"first battle up to the first blow: (\d+)[^\0]*first battle to its result: (\d+)")]
    private static partial Regex Longest();

    [GeneratedRegex(@"Memory held: (\d+) MB in the town, (\d+) in battle, (\d+) after")]
    private static partial Regex Megabytes();

    [GeneratedRegex(@"menus opened first: (\d+)")]
    private static partial Regex Opened();
}
