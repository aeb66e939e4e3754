/*
 * Times the crowded screen of Crowd: drawn in a window and in memory, against the bare canvas,
 * blurred, and without any pixels to show the engine's own part. Most figures make their own Crowd
 * and dispose it; the four that compare scene and bare canvas share two lazy results instead.
 * OwnShare, OwnShareInMotion and QuietBytes hang their drawing on the world's Draw event, so that
 * one call of Frame covers both the update and the rendering.
 */
using Cairnwake.Engine;
using SkiaSharp;

namespace Cairnwake.Bench;

static class Drawing
{
    /// <summary>
    /// The time and the ratio of each kind come from one measurement. A failure is kept too, so
    /// both figures then report the same one.
    /// </summary>
    static readonly Lazy<(double Scene, double Bare)> Window = new(() => Draw(Canvas.InWindow)), Memory = new(() => Draw(Canvas.InMemory));

    [Figure("a crowded screen in a window", "ms a frame")]
    public static double InWindow() => Window.Value.Scene;

    [Figure("a crowded screen in a window against the bare canvas", "times")]
    public static double AgainstBareInWindow() => Window.Value.Scene / Window.Value.Bare;

    [Figure("a crowded screen in memory", "ms a frame")]
    public static double InMemory() => Memory.Value.Scene;

    [Figure("a crowded screen in memory against the bare canvas", "times")]
    public static double AgainstBareInMemory() => Memory.Value.Scene / Memory.Value.Bare;

    [Figure("a blurred picture of it at half its size", "ms")]
    public static double Blurred()
    {
        using Crowd crowd = new();
        using Canvas canvas = Canvas.InWindow();
        Camera camera = crowd.World.Drawing.Cameras[0];
        canvas.Draw(crowd.DrawScene);
        camera.Blur = 8;
        // The copy to main memory makes the graphics card finish; without it the time could end
        // while the work is still queued.
        return Measure.Time(() =>
        {
            using SKImage picture = camera.Shoot(Canvas.Width / 2, Canvas.Height / 2);
            using SKImage seen = picture.ToRasterImage(true);
        });
    }

    [Figure("the engine's own share of a crowded frame", "ms")]
    public static double OwnShare()
    {
        using Crowd crowd = new();
        using SKNoDrawCanvas nothing = new(Canvas.Width, Canvas.Height);
        crowd.World.Draw += () => crowd.DrawScene(nothing);
        return Measure.Time(() => crowd.World.Frame(1 / 60f));
    }

    [Figure("the same while everything moves and fades", "ms")]
    public static double OwnShareInMotion()
    {
        using Crowd crowd = new();
        using SKNoDrawCanvas nothing = new(Canvas.Width, Canvas.Height);
        crowd.World.Draw += () => crowd.DrawScene(nothing);
        float step = 0;
        return Measure.Time(() =>
        {
            // Climbs from 0 to just over 1 in steps of a hundredth and starts again, so that no
            // frame repeats the values of the one before.
            step = step > 1 ? 0 : step + 0.01f;
            foreach (Picture picture in crowd.Pictures)
            {
                // A third of the pictures keep Z at 0, the others move by one or two times the
                // step: at 0.5, depth 5 gives Z = 1.
                picture.Pose.Z = step * (picture.Depth % 3);
                picture.Alpha = 0.5f + step / 2;
            }
            crowd.World.Frame(1 / 60f);
        });
    }

    [Figure("a quiet crowded frame", "bytes")]
    public static double QuietBytes()
    {
        using Crowd crowd = new();
        using Canvas canvas = Canvas.InMemory();
        // Made once, because naming the method inside the handler would create a new delegate each
        // frame and add to the bytes counted.
        Action<SKCanvas> draw = crowd.DrawScene;
        crowd.World.Draw += () => canvas.Draw(draw);
        return Measure.Bytes(() => crowd.World.Frame(1 / 60f));
    }

    /// <summary>Both in turn, so that what else the machine does slows neither more than the other.</summary>
    static (double Scene, double Bare) Draw(Func<Canvas> open)
    {
        using Crowd crowd = new();
        using Canvas canvas = open();
        // The better of two rounds counts, for each side by itself.
        double scene = double.MaxValue, bare = double.MaxValue;
        for (int i = 0; i < 2; i++)
        {
            scene = Math.Min(scene, canvas.Time(crowd.DrawScene));
            bare = Math.Min(bare, canvas.Time(crowd.DrawBare));
        }
        return (scene, bare);
    }
}
