/*
 * Measures a frame of a world with 10,000 running routines, which differ between the figures only
 * in what they wait for.
 */
using Cairnwake.Engine;

namespace Cairnwake.Bench;

static class Routines
{
    [Figure("10,000 routines that wait for seconds", "ms a frame")]
    public static double Seconds() => Frame(() => Wait.Game(1000));

    [Figure("10,000 routines that wait for the next frame", "ms a frame")]
    public static double Frames() => Frame(() => Wait.Frame);

    static double Frame(Func<Wait> next)
    {
        World world = new();
        using World.Scope _ = world.Enter();
        SceneObject host = new("host");
        for (int i = 0; i < 10_000; i++)
            world.Routines.Run(Idle(next), host);
        return Measure.Time(() => world.Frame(1 / 60f));
    }

    /// <summary>
    /// Asks for a new wait each time and never ends, so the number of routines stays the same
    /// throughout.
    /// </summary>
    static Steps Idle(Func<Wait> next)
    {
        while (true)
            yield return next();
    }
}
