/*
 * Renders the effects whose names match into one PNG, three effects to a row and five moments to
 * each. One world, camera and figure serve the whole sheet; each effect is made, started, stepped
 * through its duration and destroyed before the next one. Objects are made inside the world's
 * scope, since they are not handed the world. The caller gets false only when no name matches, and
 * then no file is written.
 */
using System.Globalization;
using Cairnwake.Engine;
using SkiaSharp;

namespace Cairnwake.ContentBuilder;

/// <summary>Draws effects as rows of moments into one picture, beside a figure on a tile, to see how they look.</summary>
static class EffectStrip
{
    /// <summary>
    /// The sheet is 5 * 104 * 3 = 1560 pixels wide, however few effects there are.
    /// </summary>
    const int Moments = 5, Width = 104, Height = 120, Columns = 3;

    static readonly Colour Night = Colour.Bytes(0x6b, 0x58, 0x68);

    /// <summary>The names may end with a *. A zoom below 1 shows more of the surroundings.</summary>
    public static bool Draw(Content content, string file, string names, string? zoom)
    {
        World world = new();
        using World.Scope _ = world.Enter();
        content.OpenAll(world.Assets);
        string[] wanted = names.Split(',');
        // The sheet follows the order of the open bundles, not that of the names, and an effect
        // that two names match is drawn once. A lone * matches everything.
        List<EffectData> effects = [.. world.Assets.Open.SelectMany(bundle => bundle.All<EffectData>())
            .Where(effect => wanted.Any(name => name.EndsWith('*') ? effect.Name.StartsWith(name[..^1]) : effect.Name == name))];
        if (effects.Count == 0)
        {
            Console.Error.WriteLine($"There is no effect {names}");
            return false;
        }

        Camera camera = new SceneObject("camera").Add<Camera>();
        camera.Backdrop = Night;
        // At the usual 0.44 the camera sees 60 / 0.44, about 136 units, above and below its
        // centre.
        camera.HalfHeight = Height / 2 / float.Parse(zoom ?? "0.44", CultureInfo.InvariantCulture);
        Figure figure = new SceneObject("figure").Add<Figure>();
        figure.Show(world.Assets.Find<FigureData>("fighter"));
        figure.Play("idle1", loops: true);

        // What belongs to screens has no figure beside it.
        bool ofScreens = effects.TrueForAll(effect => effect.Bundle!.Name != "dungeoneffect");
        // One effect from dungeoneffect is enough to show the figure beside all of them, as this
        // is settled once for the sheet.
        figure.Visible = !ofScreens;
        camera.Pose.Y = ofScreens ? 0 : 80;

        using SKSurface sheet = SKSurface.Create(new SKImageInfo(Width * Moments * Columns, Height * ((effects.Count + Columns - 1) / Columns)));
        using SKFont font = new(SKTypeface.Default, 11);
        using SKPaint ink = new() { Color = SKColors.White, IsAntialias = true };
        for (int n = 0; n < effects.Count; n++)
        {
            SceneObject made = effects[n].Make();
            // In front of the figure, as the game puts them; what belongs behind it still is.
            made.Pose.Z = -0.1f;
            foreach (Trail trail in made.AllBelow<Trail>())
                trail.Emits = true;
            foreach (Effect effect in made.AllBelow<Effect>())
                effect.Play();
            made.Get<EffectStates>().Alive()?.Play();
            Line? line = made.Get<Line>();
            if (line != null)
                (line.Points[0], line.Points[1]) = (new Vector3(-90, 30, 0), new Vector3(90, 110, 0));
            float step = effects[n].Duration / Moments;
            // Half a step ahead puts each picture in the middle of its fifth: an effect of 2 s is
            // shot at 0.2, 0.6, 1.0, 1.4 and 1.8 s.
            world.Frame(step / 2);
            for (int i = 0; i < Moments; i++)
            {
                using SKImage picture = camera.Shoot(Width, Height);
                // For n = 4 and i = 2 the corner is at x = (1 * 5 + 2) * 104 = 728 and y = 1 *
                // 120.
                SKPoint corner = new((n % Columns * Moments + i) * Width, n / Columns * Height);
                sheet.Canvas.DrawImage(picture, corner, SKSamplingOptions.Default);
                string text = i == 0 ? $"{effects[n].Name}  {effects[n].Duration:0.00} s{(effects[n].Loops ? " loop" : "")}" : "";
                sheet.Canvas.DrawText(text, corner.X + 4, corner.Y + 11, SKTextAlign.Left, font, ink);
                for (int frame = 0; frame < 5; frame++)
                {
                    // Swings the effect up to 80 units to each side, so that its trail has a path.
                    // The frame count runs on across the moments, which keeps the movement free of
                    // jumps; a full swing takes about 21 of the 25 frames.
                    if (line == null && made.GetBelow<Trail>() != null)
                        made.Pose.X = 80 * MathF.Sin((i * 5 + frame) * 0.3f);
                    world.Frame(step / 5);
                }
            }
            // The next effect is shot in the same world, so this one must be gone by then.
            made.Destroy();
        }
        using SKImage image = sheet.Snapshot();
        using SKData png = image.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(file, png.ToArray());
        // Surprises go to the error stream but leave the result true, as the picture is written
        // already.
        foreach (string line in world.Log.Surprises)
            Console.Error.WriteLine(line);
        return true;
    }
}
