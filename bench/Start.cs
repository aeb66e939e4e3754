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
    static readonly Lazy<(Match Title, Match Battle)> Second = new(SecondStart);

    [Figure("from the start of the program to the title", "ms")]
    public static double ToTitle() => double.Parse(Second.Value.Title.Groups[1].Value, CultureInfo.InvariantCulture);

    [Figure("until the title can be touched, with the waits of its opening", "ms")]
    public static double ToTouch() => double.Parse(Second.Value.Title.Groups[2].Value, CultureInfo.InvariantCulture);

    /// <summary>After its loading screen, up to the first blow.</summary>
    [Figure("the longest frame of a first battle", "ms")]
    public static double FirstLook() => double.Parse(Second.Value.Battle.Groups[1].Value, CultureInfo.InvariantCulture);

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

    static (Match Title, Match Battle) SecondStart()
    {
        Content content = Content.OfProject();
        content.Builder.Build();
        string data = Directory.CreateTempSubdirectory().FullName;
        try
        {
            Walk("start", data, Times()); // downloads the content
            return (Walk("start", data, Times()), Walk("firstlook", data, Longest()));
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

    [GeneratedRegex(@"Longest frames of a first battle: (\d+)")]
    private static partial Regex Longest();
}
