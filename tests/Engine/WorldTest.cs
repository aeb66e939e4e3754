using System.Diagnostics;

namespace Cairnwake.Tests;

/// <summary>A test in a world of its own, with a clock stepped by hand. What is logged as an error fails it.</summary>
public abstract class WorldTest : IDisposable
{
    /// <summary>For whatever other threads do. Nobody waits for so long unless it never comes, however busy the machine is.</summary>
    protected static readonly TimeSpan Patience = TimeSpan.FromMinutes(3);

    readonly World.Scope scope;

    protected WorldTest(WorldOptions? options = null)
    {
        World = new World(options);
        scope = World.Enter();
    }

    protected World World { get; }

    /// <summary>What happened, in order; for components and routines that tell their steps.</summary>
    protected List<string> Told { get; } = [];

    protected void Frames(int count = 1, float seconds = 1 / 60f)
    {
        for (int i = 0; i < count; i++)
        {
            if (World.Busy > 0)
                Settle();
            World.Frame(seconds);
        }
    }

    /// <summary>Lets everything come in that the world awaits from outside, while its clocks stand still.</summary>
    protected void Settle()
    {
        for (Stopwatch watch = Stopwatch.StartNew(); World.Busy > 0; World.Frame(0))
        {
            Assert.True(watch.Elapsed < Patience, "An answer is still out");
            Thread.Sleep(1);
        }
    }

    /// <summary>Frames of a tenth of a second.</summary>
    protected void Seconds(float seconds) => Frames((int)MathF.Round(seconds * 10), 0.1f);

    protected void Tells(params string[] expected)
    {
        Assert.Equal(expected, Told);
        Told.Clear();
    }

    protected static void AllocatesNothing(Action work) => Assert.Equal(0, Allocated(work));

    /// <summary>Runs the work several times, for a collection that other tests cause is counted here at times.</summary>
    protected static long Allocated(Action work)
    {
        long least = long.MaxValue;
        for (int i = 0; i < 50 && least > 0; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            work();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }

    public virtual void Dispose()
    {
        scope.Dispose();
        World.Assets.Close(); // its sheets lie outside of the collector's view
        if (Directory.Exists(World.Device.DataFolder))
            Directory.Delete(World.Device.DataFolder, recursive: true);
        Assert.Empty(World.Log.Surprises);
        GC.SuppressFinalize(this);
    }
}
