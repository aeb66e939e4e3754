using Cairnwake.Engine;
using SkiaSharp;

namespace Cairnwake.Bench;

static class Drawing
{
    [Figure("the gallery in a window", "ms a frame")]
    public static double InWindow() => Draw(Canvas.InWindow).Scene;

    [Figure("the same against the bare canvas", "times")]
    public static double AgainstBareInWindow() => Draw(Canvas.InWindow) is var (scene, bare) ? scene / bare : 0;

    [Figure("the gallery in memory", "ms a frame")]
    public static double InMemory() => Draw(Canvas.InMemory).Scene;

    [Figure("the gallery in memory against the bare canvas", "times")]
    public static double AgainstBareInMemory() => Draw(Canvas.InMemory) is var (scene, bare) ? scene / bare : 0;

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
        for (int i = 0; i < 4; i++)
        {
            scene = Math.Min(scene, canvas.Time(gallery.DrawScene));
            bare = Math.Min(bare, canvas.Time(gallery.DrawBare));
        }
        return (scene, bare);
    }
}
