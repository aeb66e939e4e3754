namespace Cairnwake.Engine;

/// <summary>
/// Runs the routines of a world. Those that wait for a frame go on in the order in which they began to wait,
/// then those whose seconds are over, the earliest first.
/// </summary>
public sealed class RoutineRunner
{
    readonly record struct Entry(Routine Routine, int Turn)
    {
        public bool IsDue => Routine.Turn == Turn && !Routine.IsOver;
    }

    // Sums of frame times fall short of the seconds asked for by less than this.
    const double Slack = 1e-5;

    readonly Clock clock;
    readonly PriorityQueue<Entry, (double Due, long Order)> game = new();
    readonly PriorityQueue<Entry, (double Due, long Order)> real = new();
    List<Entry> thisFrame = [];
    List<Entry> nextFrame = [];
    List<Entry> frameEnd = [];
    List<Entry> nextFrameEnd = [];
    long order;

    internal RoutineRunner(Clock clock, Log log)
    {
        this.clock = clock;
        Log = log;
    }

    internal Log Log { get; }

    /// <summary>
    /// Starts a routine that is bound to an object, or to none and then survives every scene.
    /// On an object that is hidden it is over at once and does nothing.
    /// </summary>
    public Routine Run(Steps steps, SceneObject? host = null) => Run(steps, host, null);

    internal Routine Run(Steps steps, SceneObject? host, Component? starter)
    {
        bool idle = (object?)host != null && (host.Gone || !host.ActiveInScene);
        Routine routine = new(this, steps, idle ? null : host, starter);
        if (idle)
            routine.Stop();
        else
            routine.GoOn();
        return routine;
    }

    internal void Queue(Routine routine, in Wait wait)
    {
        Entry entry = new(routine, routine.Turn);
        if (wait.For == Wait.Kind.FrameEnd)
            nextFrameEnd.Add(entry);
        else if (wait.For == Wait.Kind.Frame || wait.Seconds <= 0)
            nextFrame.Add(entry);
        else if (wait.For == Wait.Kind.Game)
            game.Enqueue(entry, (clock.Game + wait.Seconds - Slack, order++));
        else
            real.Enqueue(entry, (clock.Real + wait.Seconds - Slack, order++));
    }

    /// <summary>Before anything else in a frame: what waits from now on waits for the next one.</summary>
    internal void BeginFrame() => (thisFrame, nextFrame) = (nextFrame, thisFrame);

    internal void Frame()
    {
        Go(thisFrame);
        Go(game, clock.Game);
        Go(real, clock.Real);
    }

    internal void EndFrame()
    {
        (frameEnd, nextFrameEnd) = (nextFrameEnd, frameEnd);
        Go(frameEnd);
    }

    static void Go(List<Entry> entries)
    {
        for (int i = 0; i < entries.Count; i++)
            if (entries[i].IsDue)
                entries[i].Routine.GoOn();
        entries.Clear();
    }

    static void Go(PriorityQueue<Entry, (double Due, long Order)> entries, double now)
    {
        while (entries.TryPeek(out Entry entry, out (double Due, long Order) when) && when.Due <= now)
        {
            entries.Dequeue();
            if (entry.IsDue)
                entry.Routine.GoOn();
        }
    }
}
