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
    static readonly Lazy<Match> Second = new(SecondStart);

    [Figure("from the start of the program to the title", "ms")]
    public static double ToTitle() => double.Parse(Second.Value.Groups[1].Value, CultureInfo.InvariantCulture);

    [Figure("until the title can be touched, with the waits of its opening", "ms")]
    public static double ToTouch() => double.Parse(Second.Value.Groups[2].Value, CultureInfo.InvariantCulture);

    /// <summary>The first time in a program, which is the one that counts.</summary>
    [Figure("all tables", "ms to read")]
    public static double Tables()
    {
        Content content = Content.OfProject();
        content.Builder.Build();
        World world = new();
        using World.Scope _ = world.Enter();
        content.OpenAll(world.Assets);
        CustomAssetBundleManager.Instance.Init();
        long start = Stopwatch.GetTimestamp();
        if (!CustomAssetBundleManager.Instance.AllScriptParse())
            throw new InvalidOperationException("a table could not be read");
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    static Match SecondStart()
    {
        Content content = Content.OfProject();
        content.Builder.Build();
        string data = Directory.CreateTempSubdirectory().FullName;
        try
        {
            Walk(data); // downloads the content
            return Walk(data);
        }
        finally
        {
            Directory.Delete(data, recursive: true);
        }
    }

    static Match Walk(string data)
    {
        using Process program = Process.Start(new ProcessStartInfo("build/bin/Desktop/debug/cairnwake", ["--road", "start", "--data", data])
        {
            RedirectStandardError = true,
            Environment = { ["SDL_AUDIO_DRIVER"] = "dummy" },
        })!;
        string said = program.StandardError.ReadToEnd();
        program.WaitForExit();
        return Times().Match(said) is { Success: true } times ? times : throw new InvalidOperationException(said);
    }

    [GeneratedRegex(@"Title seen after (\d+) ms, ready after (\d+) ms")]
    private static partial Regex Times();
}
