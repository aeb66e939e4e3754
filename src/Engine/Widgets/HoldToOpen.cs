namespace Cairnwake.Engine;

/// <summary>
/// Opens something when a finger rests on the object: after a moment a ring begins to fill, and when it is full, the hold
/// has done its work and makes no click any more. Lifting the finger or scrolling the list around it calls it off.
/// </summary>
public sealed class HoldToOpen : Component
{
    /// <summary>How long the ring takes to fill.</summary>
    public const float Filling = 0.3f;

    const float Before = 0.2f;

    // A list that has moved farther is being scrolled.
    const float Still = 5;

    Routine? routine;

    public event Action? Opened;

    /// <summary>Asked before the ring begins to fill; nothing stands for yes.</summary>
    public Func<bool>? Allowed { get; set; }

    protected internal override void Pressed(bool down)
    {
        routine?.Stop();
        if (down)
            routine = Run(Fill());
    }

    Steps Fill()
    {
        DragOn? forward = Get<DragOn>();
        ScrollArea? list = forward == null ? Object.GetAbove<ScrollArea>() : forward.To;
        Vector3 start = list == null ? default : list.Pose.Position;
        bool Scrolled() => list != null && (list.Pose.Position - start).Length() > Still;

        yield return Wait.Game(Before);
        if (Scrolled() || Allowed?.Invoke() == false)
            yield break;
        try
        {
            for (float gone = 0; gone < Filling; gone += World.Clock.Delta)
            {
                World.Touches.ShowHold(Object, gone / Filling);
                yield return Wait.Frame;
                if (Scrolled())
                    yield break;
            }
        }
        finally
        {
            World.Touches.ShowHold(null, 0);
        }
        World.Touches.SpendClick(Object);
        Opened?.Invoke();
    }
}
