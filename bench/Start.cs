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

    [Figure("all tables", "ms to read", IsFirst = true)]
    public static double Tables()
    {
        World world = Content.NewWorld();
        using World.Scope _ = world.Enter();
        CustomAssetBundleManager.Instance.Init();
        long start = Stopwatch.GetTimestamp();
        if (!CustomAssetBundleManager.Instance.AllScriptParse())
            throw new InvalidOperationException("a table could not be read");
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    static (Match Title, Match Battle, Match Menus) SecondStart()
    {
        Content content = Content.OfProject();
        content.Builder.Build();
        string data = Directory.CreateTempSubdirectory().FullName, veterans = Path.Combine(data, "veteran");
        try
        {
            Walk("start", data, Times()); // downloads the content
            return (Walk("start", data, Times()), Walk("firstlook", data, Longest()), Walk("menus", veterans, Opened()));
        }
        finally
        {
            Directory.Delete(data, recursive: true);
        }
    }

    static Match Walk(string road, string data, Regex told)
    {
        using Process program = Process.Start(new ProcessStartInfo("build/bin/Desktop/debug/cairnwake", ["--road", road, "--data", data])
        {
            RedirectStandardError = true,
            Environment = { ["SDL_AUDIO_DRIVER"] = "dummy" },
        })!;
        string said = program.StandardError.ReadToEnd();
        program.WaitForExit();
        return told.Match(said) is { Success: true } times ? times : throw new InvalidOperationException(said);
    }

    [GeneratedRegex(@"Title seen after (\d+) ms, ready after (\d+) ms")]
    private static partial Regex Times();

    [GeneratedRegex(@"first battle up to the first blow: (\d+)[^\0]*first battle to its result: (\d+)")]
    private static partial Regex Longest();

    [GeneratedRegex(@"menus opened first: (\d+)")]
    private static partial Regex Opened();
}
