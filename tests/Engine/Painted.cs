using SkiaSharp;

namespace Cairnwake.Tests;

/// <summary>A test that looks at what is drawn, on a canvas in memory. The window is 128 by 72, a pixel a unit.</summary>
public abstract class Painted : WorldTest
{
    protected const string Colours = "red green blue white grey";

    readonly string file = Path.GetTempFileName();
    readonly SKSurface surface = SKSurface.Create(new SKImageInfo(128, 72, SKColorType.Rgba8888, SKAlphaType.Premul));
    readonly SKBitmap seen = new(new SKImageInfo(128, 72, SKColorType.Rgba8888, SKAlphaType.Unpremul));

    protected Painted()
    {
        World.Screen.Resize(128, 72);
        Camera = new SceneObject("camera").Add<Camera>();
        Camera.HalfHeight = 36;
        // Two sheets with the same plain pictures, and "half" whose left is red and whose right is blue.
        List<(string, string, byte[])> assets = [];
        foreach (string sheet in new[] { "one", "two" })
        {
            using SKSurface drawn = SKSurface.Create(new SKImageInfo(576, 32, SKColorType.Rgba8888, SKAlphaType.Premul));
            string text = "";
            int x = 32;
            foreach (string name in $"{Colours} half".Split(' '))
            {
                // The edges are carried on, as on real sheets, so that a reduced picture never shows its neighbour.
                using SKPaint paint = new() { Color = ColourOf(name == "half" ? "red" : name) };
                drawn.Canvas.DrawRect(x - 32, 0, 96, 32, paint);
                paint.Color = ColourOf("blue");
                if (name == "half")
                    drawn.Canvas.DrawRect(x + 16, 0, 48, 32, paint);
                string border = name == "half" ? "4\t4\t4\t4" : "0\t0\t0\t0";
                text += $"{(sheet == "one" ? "" : "other ")}{name}\t{x}\t0\t32\t32\t1\t16\t16\t{border}\n";
                x += 96;
            }
            using SKImage image = drawn.Snapshot();
            assets.Add(("atlas", sheet, System.Text.Encoding.UTF8.GetBytes(text)));
            assets.Add(("image", sheet, image.Encode(SKEncodedImageFormat.Png, 100).ToArray()));
        }
        BundleFile.Write(file, assets);
        Assert.NotNull(World.Assets.OpenBundle("sheets", file));
    }

    protected Camera Camera { get; }

    protected static SKColor ColourOf(string name) => name switch
    {
        "red" => new SKColor(255, 0, 0),
        "green" => new SKColor(0, 255, 0),
        "blue" => new SKColor(0, 0, 255),
        "grey" => new SKColor(100, 100, 100),
        "white" => SKColors.White,
        _ => throw new ArgumentException(name),
    };

    protected Panel NewPanel(SceneObject? below = null) => new SceneObject("panel", below).Add<Panel>();

    protected Picture NewPicture(SceneObject below, string name, float x = 0, float y = 0, int width = 32, int height = 32)
    {
        Picture picture = new SceneObject(name, below).Add<Picture>();
        picture.Image = name;
        picture.Width = width;
        picture.Height = height;
        picture.Pose.Position = new Vector3(x, y, 0);
        return picture;
    }

    protected void Draw()
    {
        surface.Canvas.Clear(SKColors.Black);
        World.Drawing.Render(surface.Canvas);
        using SKImage image = surface.Snapshot();
        image.ReadPixels(seen.Info, seen.GetPixels(), seen.RowBytes, 0, 0);
    }

    /// <summary>The colour at a point of the world, as six digits.</summary>
    protected string Seen(float x, float y)
    {
        SKColor colour = seen.GetPixel((int)MathF.Floor(x + 64), (int)MathF.Floor(36 - y));
        return $"{colour.Red:x2}{colour.Green:x2}{colour.Blue:x2}";
    }

    public override void Dispose()
    {
        base.Dispose();
        surface.Dispose();
        seen.Dispose();
        File.Delete(file);
    }
}
