/*
 * Renders one or several named things without a window and writes them into a single PNG. After
 * the arguments are checked and the content is built, Draw runs once for each name in a world of
 * its own and adds what it gets to pictures. Skills, entrances, deaths and rounds are left to
 * SkillStrip and RoundSheet; any other name is looked up as a layout. The sheet is put together at
 * the end, so one failed name does not cost the others their picture. The exit code is 2 for bad
 * arguments, 1 if a Draw returned false or nothing was drawn, otherwise 0.
 */
using System.Globalization;
using System.Reflection;
using Cairnwake.ContentBuilder;
using Cairnwake.Engine;
using Cairnwake.Game;
using SkiaSharp;

const string Usage = """
    Draws a layout with its sample data into a picture, without a window. Changed content is taken in on the way.

    tools/shot NAME FILE.png            a layout, also as Bundle/Name; --size 1280x720, --lang ko, --after SECONDS
    tools/shot skill/20502 FILE.png     a skill moment by moment, on a map with friends and foes; --every SECONDS
    tools/shot skill/42051+42052 …      two that the same one uses one after the other
    tools/shot entrance/210002 …        how a boss comes in, and death/210002 how he falls
    tools/shot round/101053 …           a round of the journey as it begins, by the number of its map
    tools/shot rounds/1 …               the last rounds of a whole journey on one sheet

    Several names, with commas between them, stand one below the other.
    """;

// A word is a name unless it begins with -- or follows one that does. In round/101053 a.png --size
// 640x360 the first two are names, and 640x360 is not.
string[] names = [.. args.Where((word, i) => !word.StartsWith("--") && (i == 0 || !args[i - 1].StartsWith("--")))];
string Option(string name, string otherwise) => Array.IndexOf(args, name) is >= 0 and int i && i + 1 < args.Length ? args[i + 1] : otherwise;
string[] known = ["--size", "--lang", "--after", "--every"];
// There must be two names, what to draw and the file. The list pattern lets only sizes of two
// parts through, so 1280 or 1x2x3 end here, and width and height are set for everything below.
if (names.Length != 2 || args.Any(word => word.StartsWith("--") && !known.Contains(word)) || Option("--size", "1280x720").Split('x') is not [var w, var h] || !int.TryParse(w, out int width) || !int.TryParse(h, out int height))
{
    Console.Error.WriteLine(Usage);
    return 2;
}

Content content = Content.OfProject();
// Mistakes in the content are only told; they neither stop the drawing nor change the exit code.
foreach (string mistake in content.Builder.Build().Mistakes)
    Console.Error.WriteLine(mistake);

// Layouts name components of the game, whose assemblies nothing here refers to.
foreach (string part in Directory.GetFiles(AppContext.BaseDirectory, "Cairnwake.*.dll"))
    Assembly.LoadFrom(part);

// Several names give pictures one below the other.
List<SKImage> pictures = [];
// The &= below does not stop at false, so the names after a failed one are still drawn.
bool good = true;
foreach (string name in names[0].Split(','))
    good &= Draw(name);
// Max would throw on an empty list.
if (pictures.Count == 0)
    return 1;
using SKSurface sheet = SKSurface.Create(new SKImageInfo(pictures.Max(one => one.Width), pictures.Sum(one => one.Height), SKColorType.Rgba8888, SKAlphaType.Premul));
// Two pictures of 720 lines go to 0 and 720 on a sheet of 1440.
int top = 0;
foreach (SKImage picture in pictures)
{
    sheet.Canvas.DrawImage(picture, new SKPoint(0, top), SKSamplingOptions.Default);
    top += picture.Height;
}
using (SKImage all = sheet.Snapshot())
using (SKData png = all.Encode(SKEncodedImageFormat.Png, 100))
using (FileStream file = File.Create(names[1]))
    png.SaveTo(file);
return good ? 0 : 1;

bool Draw(string name)
{
    // A new world for each name, so that nothing one name has set up is left for the next.
    World world = new(new WorldOptions { Device = new Device { Languages = [Option("--lang", "en")] } });
    using World.Scope _ = world.Enter();
    world.Screen.Resize(width, height);
    content.OpenAll(world.Assets);
    Services.Current.IsLocal = true; // as it looks at home

    string[] place = name.Split('/');
    if (place is ["skill" or "entrance" or "death", var numbers])
    {
        Samples.FillAll();
        float every = float.Parse(Option("--every", "0.3"), CultureInfo.InvariantCulture);
        // Only skills use all the numbers; an entrance or a death takes the first.
        int[] ids = [.. numbers.Split('+').Select(int.Parse)];
        if ((place[0] == "skill" ? SkillStrip.Skills(world, ids, every) : place[0] == "death" ? SkillStrip.Death(world, ids[0], every) : SkillStrip.Entrance(world, ids[0], every)) is { } strip)
            pictures.Add(strip);
        return IsQuiet();
    }
    if (place is ["round" or "rounds", var which])
    {
        Samples.FillAll();
        if ((place[0] == "round" ? RoundSheet.Round(world, int.Parse(which)) : RoundSheet.LastRounds(world, int.Parse(which))) is { } picture)
            pictures.Add(picture);
        return IsQuiet();
    }
    // A bare name is looked for in all assets. With a bundle before it, only that bundle is
    // searched, whatever the case of its name; an unknown bundle gives null just as an unknown
    // layout does.
    Layout? layout = place.Length == 1
        ? world.Assets.Find<Layout>(name)
        : world.Assets.Open.FirstOrDefault(bundle => bundle.Name.Equals(place[0], StringComparison.OrdinalIgnoreCase))?.Load<Layout>(place[1]);
    if (layout?.Prepare() is null)
    {
        Console.Error.WriteLine(layout is null ? $"There is no layout {name}" : string.Join('\n', layout.Problems));
        return false;
    }
    foreach (string gap in layout.Gaps)
        Console.Error.WriteLine($"Empty: {gap}");

    Samples.FillAll();
    HashSet<string> told = [];
    // Listens before the layout is made, so that texts missing while it is built are told too. The
    // set keeps a line that comes again in later frames from being printed twice.
    world.Log.Written += (level, line) =>
    {
        if (level == LogLevel.Info && line.StartsWith("No text") && told.Add(line))
            Console.Error.WriteLine(line);
    };
    SceneObject root = new("screen");
    root.Add<Panel>();
    SceneObject made = layout.Make(root);
    made.Active = true;
    if (world.Drawing.Cameras.Count == 0)
        new SceneObject("camera").Add<Camera>();
    // One frame passes before the samples are filled in, so what the components do in that first
    // frame cannot overwrite them.
    world.Frame(1 / 60f);
    Samples.Fill(made);

    // Two seconds are long enough for whatever moves in when a screen opens.
    for (double seconds = double.Parse(Option("--after", "2"), CultureInfo.InvariantCulture); seconds > 0; seconds -= 1 / 30.0)
        world.Frame(1 / 30f);

    // Only a picture that names an image and still has no sprite is told, and each image once.
    foreach (string missing in made.AllBelow<Picture>().Where(picture => picture.Image.Length > 0 && picture.Sprite is null).Select(picture => picture.Image).Distinct())
        Console.Error.WriteLine($"No picture: {missing}");

    using SKSurface surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
    // Without this, whatever the layout does not cover would be transparent in the file.
    surface.Canvas.Clear(new SKColor(0x30, 0x34, 0x48));
    world.Drawing.Render(surface.Canvas);
    pictures.Add(surface.Snapshot());
    return IsQuiet();

    // Asked after the work of a name is done, so that it sees the surprises of every frame. A
    // single one makes the name count as failed, though its picture is kept.
    bool IsQuiet()
    {
        foreach (string line in world.Log.Surprises)
            Console.Error.WriteLine(line);
        return world.Log.Surprises.Count == 0;
    }
}
