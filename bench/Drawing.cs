using Cairnwake.Engine;
using SkiaSharp;

namespace Cairnwake.Bench;

static class Drawing
{
    static readonly Lazy<(double Scene, double Bare)> Window = new(() => Draw(Canvas.InWindow)), Memory = new(() => Draw(Canvas.InMemory));

    [Figure("the gallery in a window", "ms a frame")]
    public static double InWindow() => Window.Value.Scene;

    [Figure("the gallery in a window against the bare canvas", "times")]
    public static double AgainstBareInWindow() => Window.Value.Scene / Window.Value.Bare;

    [Figure("the gallery in memory", "ms a frame")]
    public static double InMemory() => Memory.Value.Scene;

    [Figure("the gallery in memory against the bare canvas", "times")]
    public static double AgainstBareInMemory() => Memory.Value.Scene / Memory.Value.Bare;

    [Figure("a blurred picture of the gallery, at half its size, in a window", "ms")]
    public static double Blurred()
    {
        using Gallery gallery = new();
        using Canvas canvas = Canvas.InWindow();
        Camera camera = gallery.World.Drawing.Cameras[0];
        canvas.Draw(gallery.DrawScene);
        camera.Blur = 8;
        return Measure.Time(() =>
        {
            using SKImage picture = camera.Shoot(Canvas.Width / 2, Canvas.Height / 2);
            using SKImage seen = picture.ToRasterImage(true);
        });
    }

    [Figure("the engine's own share of a gallery frame", "ms")]
    public static double OwnShare()
    {
        using Gallery gallery = new();
        using SKNoDrawCanvas nothing = new(Canvas.Width, Canvas.Height);
        gallery.World.Draw += () => gallery.DrawScene(nothing);
        return Measure.Time(() => gallery.World.Frame(1 / 60f));
    }

    [Figure("the same while everything moves and fades", "ms")]
    public static double OwnShareInMotion()
    {
        using Gallery gallery = new();
        using SKNoDrawCanvas nothing = new(Canvas.Width, Canvas.Height);
        gallery.World.Draw += () => gallery.DrawScene(nothing);
        float step = 0;
        return Measure.Time(() =>
        {
            step = step > 1 ? 0 : step + 0.01f;
            foreach (Picture picture in gallery.Pictures)
            {
                picture.Pose.Z = step * (picture.Depth % 3);
                picture.Alpha = 0.5f + step / 2;
            }
            gallery.World.Frame(1 / 60f);
        });
    }

    [Figure("a quiet gallery frame", "bytes")]
    public static double QuietBytes()
    {
        using Gallery gallery = new();
        using Canvas canvas = Canvas.InMemory();
        Action<SKCanvas> draw = gallery.DrawScene;
        gallery.World.Draw += () => canvas.Draw(draw);
        return Measure.Bytes(() => gallery.World.Frame(1 / 60f));
    }

    /// <summary>Both in turn, so that what else the machine does slows neither more than the other.</summary>
    static (double Scene, double Bare) Draw(Func<Canvas> open)
    {
        using Gallery gallery = new();
        using Canvas canvas = open();
        double scene = double.MaxValue, bare = double.MaxValue;
        for (int i = 0; i < 2; i++)
        {
            scene = Math.Min(scene, canvas.Time(gallery.DrawScene));
            bare = Math.Min(bare, canvas.Time(gallery.DrawBare));
        }
        return (scene, bare);
    }
}
