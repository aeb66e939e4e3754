/*
 * Measures sixty copies of one hit effect, frozen at the same moment. Run builds the world, places
 * and plays the effects, moves time forward once and then calls the measuring function. The
 * measured steps let no more time pass, so each round draws the same picture.
 */
using Cairnwake.ContentBuilder;
using Cairnwake.Engine;
using SkiaSharp;

namespace Cairnwake.Bench;

/// <summary>A blow on every tile of the map at once: sixty effects in the middle of their way.</summary>
static class Effects
{
    [Figure("sixty blows at once in a window", "ms a frame")]
    public static double InWindow() => Draw(Canvas.InWindow);

    [Figure("sixty blows at once in memory", "ms a frame")]
    public static double InMemory() => Draw(Canvas.InMemory);

    [Figure("the engine's own share of sixty blows", "ms")]
    public static double OwnShare()
    {
        using SKNoDrawCanvas nothing = new(Canvas.Width, Canvas.Height);
        return Run(world => Measure.Time(() =>
        {
            // No time passes, so the frame's work is done while the effects stay where they are.
            world.Frame(0);
            world.Drawing.Render(nothing);
        }));
    }

    static double Draw(Func<Canvas> open)
    {
        using Canvas canvas = open();
        return Run(world => canvas.Time(world.Drawing.Render));
    }

    static double Run(Func<World, double> measure)
    {
        World world = Content.NewWorld();
        using World.Scope _ = world.Enter();
        new SceneObject("camera").Add<Camera>();
        EffectData blow = world.Assets.Find<EffectData>("eff_hit_fire")!;
        for (int i = 0; i < 60; i++)
        {
            SceneObject made = blow.Make();
            // Ten columns and six rows, each effect at a depth of its own: number 23 is at (-180,
            // -120, 2.3).
            made.Pose.Position = new Vector3(i % 10 * 120 - 540, i / 10 * 100 - 320, i * 0.1f);
            foreach (Effect part in made.AllBelow<Effect>())
                part.Play();
        }
        world.Frame(blow.Duration / 3);
        return measure(world);
    }
}
