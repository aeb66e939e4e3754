/*
 * Runs one command from the arguments against the project's content and ends with an exit code: 0
 * when it went well, 1 for mistakes or something not found, 2 for arguments that fit no command.
 * The commands that draw clips or effects first build what has changed, so the pictures show the
 * present sources. Listing and writing a sound take the bundles as they were last built. Results
 * go to the standard output or a file, mistakes to the error stream.
 */
using System.Diagnostics;
using Cairnwake.ContentBuilder;
using Cairnwake.Engine;

const string Usage = """
    build [BUNDLE]  builds the bundles whose sources changed (also without a word), or only that one
    check           builds everything anew and reads every asset as the game does
    list [BUNDLE]   names the built bundles, or what is in one of them
    sheet FILE.png [ART FILE]
                    draws every picture of the art with its name
    wave BUNDLE SOUND FILE.wav
                    writes a built sound or piece of music for any player
    clips FILE.png FIGURE [CLIP,...] [ZOOM]
                    draws the poses of a figure's clips
    effects FILE.png NAME,... [ZOOM]
                    draws effects moment by moment; a name may end with a *
    """;

Content content = Content.OfProject();

switch (args)
{
    case [] or ["build"]:
        return Build(fresh: false).Count > 0 ? 1 : 0;
    case ["build", string only]:
        return Build(fresh: false, only).Count > 0 ? 1 : 0;
    case ["check"]:
        // The sum runs both parts in this order, even after mistakes in the first: the bundles are
        // built before they are read, and one run tells the faults of both.
        return Build(fresh: true).Count + Unreadable() > 0 ? 1 : 0;
    case ["list"]:
        foreach (string file in content.Bundles)
            Console.WriteLine($"{Path.GetFileName(file),-24}{new FileInfo(file).Length / 1024.0,10:0.0} KB  {string.Join(", ", Entries(file).GroupBy(entry => entry.Kind).Select(kind => $"{kind.Count()} {kind.Key}"))}");
        return 0;
    // A bundle that is not found fails the when, so the arguments fall through to the usage text
    // and exit code 2.
    case ["list", string name] when content.Find(name) is { } bundle:
        foreach (BundleEntry entry in Entries(bundle))
            Console.WriteLine($"{entry.Kind,-12}{entry.Name,-40}{entry.Length,10}");
        return 0;
    // Takes no or one art file after the picture; a further argument leads to the usage text.
    case ["sheet", string picture, .. { Length: <= 1 } only]:
        IReadOnlyList<Mistake> mistakes = ContactSheet.Write(picture, Path.Combine(content.Sources, "art"), only.FirstOrDefault());
        foreach (Mistake mistake in mistakes)
            Console.Error.WriteLine($"{Path.GetRelativePath(content.Sources, mistake.File)}:{mistake.Line}: {mistake.Message}");
        return mistakes.Count > 0 ? 1 : 0;
    case ["wave", string name, string sound, string file] when content.Find(name) is { } bundle:
        return Wave(bundle, sound, file);
    case ["clips", string file, string figure, ..]:
        // Nothing is drawn after a mistake in the build. Arguments left out arrive as null, for
        // which Draw has its own defaults.
        return Build(fresh: false).Count == 0 && ClipStrip.Draw(content, file, figure, args.ElementAtOrDefault(3), args.ElementAtOrDefault(4)) ? 0 : 1;
    case ["effects", string file, string names, ..]:
        return Build(fresh: false).Count == 0 && EffectStrip.Draw(content, file, names, args.ElementAtOrDefault(3)) ? 0 : 1;
    default:
        Console.Error.WriteLine(Usage);
        return 2;
}

// Builds, prints what came of it and returns the mistakes, whose count decides the exit code.
// Without a name in only, no single bundle is picked out.
IReadOnlyList<string> Build(bool fresh, string? only = null)
{
    Stopwatch watch = Stopwatch.StartNew();
    BuildResult result = content.Builder.Build(fresh, only);
    foreach (string mistake in result.Mistakes)
        Console.Error.WriteLine(mistake);
    // A run that writes no bundle prints no summary.
    if (result.Written.Count > 0)
        Console.WriteLine($"Content: {result.Written.Count} of {result.Bundles.Count} bundles built in {watch.Elapsed.TotalSeconds:0.0} s{(result.Mistakes.Count > 0 ? $", {result.Mistakes.Count} mistakes" : "")}");
    return result.Mistakes;
}

// Loads all assets of each built bundle in a world of its own and returns how many surprises the
// log holds after that. Each bundle is closed before the next is opened.
int Unreadable()
{
    World world = new();
    using World.Scope _ = world.Enter();
    foreach (string file in content.Bundles)
    {
        Bundle? bundle = world.Assets.OpenBundle(Path.GetFileName(file), file);
        bundle?.LoadAll();
        bundle?.Close();
    }
    foreach (string line in world.Log.Surprises)
        Console.Error.WriteLine(line);
    return world.Log.Surprises.Count;
}

static int Wave(string bundle, string sound, string file)
{
    World world = new();
    using World.Scope _ = world.Enter();
    // A bundle that does not open and a sound that is not in it both give null here, and so the
    // same message.
    if (world.Assets.OpenBundle(Path.GetFileName(bundle), bundle)?.Load<SoundClip>(sound) is not { } clip)
    {
        Console.Error.WriteLine($"There is no sound {sound} in {bundle}");
        return 1;
    }
    WaveFile.Write(file, clip);
    return 0;
}

static List<BundleEntry> Entries(string file)
{
    using FileStream stream = File.OpenRead(file);
    // The list is complete before the stream is closed on return, so callers need no open file.
    return BundleFile.ReadIndex(stream);
}
