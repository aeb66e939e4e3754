namespace Cairnwake.Engine;

/// <summary>Something that takes its time and ends, and that routines can wait for: they go on in the frame after its end.</summary>
public abstract class Course
{
    List<Routine>? waiting;

    public bool IsOver { get; private protected set; }

    internal void Await(Routine routine) => (waiting ??= []).Add(routine);

    private protected void Release(RoutineRunner runner)
    {
        if (waiting is null)
            return;
        foreach (Routine routine in waiting)
            if (!routine.IsOver)
                runner.Queue(routine, Wait.Frame);
        waiting = null;
    }
}
