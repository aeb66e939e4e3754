namespace Cairnwake.Engine;

/// <summary>
/// A piece of the game that runs across frames. Its first step runs inside the call that starts it; it ends by itself,
/// when it is stopped, or with its host. Whoever waits for it goes on in the frame after its end, but never after a stop.
/// </summary>
public sealed class Routine : Course
{
    readonly RoutineRunner runner;
    readonly SceneObject? host;
    readonly Steps steps;
    bool running;
    int hostSlot;

    internal Routine(RoutineRunner runner, Steps steps, SceneObject? host, Component? starter)
    {
        this.runner = runner;
        this.steps = steps;
        this.host = host;
        Starter = starter;
        if (host != null)
        {
            hostSlot = host.Routines.Count;
            host.Routines.Add(this);
        }
    }

    internal Component? Starter { get; }

    /// <summary>Tells the current wait from earlier ones, so that a queue may hold entries that are out of date.</summary>
    internal int Turn { get; private set; }

    /// <summary>
    /// Ends the routine where it stands: its <c>finally</c> blocks run once, and who waits for it waits on for ever.
    /// A routine that stops itself still runs to its next wait.
    /// </summary>
    public void Stop()
    {
        if (IsOver)
            return;
        End();
        if (!running)
            CloseSteps();
    }

    internal void GoOn()
    {
        running = true;
        bool more = true;
        do
        {
            try
            {
                more = steps.MoveNext();
            }
            catch (Exception e)
            {
                runner.Log.Error($"Routine {steps.GetType().Name} on {host}: {e}");
                more = false;
            }
        }
        while (more && !IsOver && !Queue(steps.Current));
        running = false;
        if (!more)
        {
            // Also when it has just hidden its own host: it has come to its end all the same.
            if (!IsOver)
                End();
            Release(runner);
        }
        else if (IsOver)
        {
            CloseSteps();
        }
    }

    /// <summary>False when there is nothing to wait for, and the routine goes straight on.</summary>
    bool Queue(in Wait wait)
    {
        Turn++;
        if (wait.For != Wait.Kind.Other)
        {
            runner.Queue(this, wait);
            return true;
        }
        if (wait.Until is not { IsOver: false } other)
            return false;
        other.Await(this);
        return true;
    }

    void End()
    {
        IsOver = true;
        Turn++;
        if (host == null)
            return;
        // The last one takes the free place.
        List<Routine> list = host.Routines;
        Routine last = list[^1];
        list[hostSlot] = last;
        last.hostSlot = hostSlot;
        list.RemoveAt(list.Count - 1);
    }

    void CloseSteps()
    {
        try
        {
            steps.Dispose();
        }
        catch (Exception e)
        {
            runner.Log.Error($"Routine {steps.GetType().Name} on {host} while it was stopped: {e}");
        }
    }
}
