namespace Cairnwake.Engine;

/// <summary>Repeats a step for as long as a button is held. The finger that lifts then makes a click as always.</summary>
public sealed class HoldToRepeat : Component
{
    Routine? routine;

    public event Action? Repeated;

    /// <summary>Seconds of game time until the first repeat.</summary>
    public float First { get; set; } = 0.5f;

    /// <summary>Seconds from one repeat to the next.</summary>
    public float Next { get; set; } = 0.1f;

    /// <summary>By so much each of these waits is shorter than the one before, until they are short enough.</summary>
    public float Quicker { get; set; }

    const float QuickEnough = 0.1f;

    /// <summary>Ends the running hold, because there is nothing more to count.</summary>
    public void Stop() => routine?.Stop();

    protected internal override void Pressed(bool down)
    {
        routine?.Stop();
        if (down)
            routine = Run(Repeat());
    }

    Steps Repeat()
    {
        yield return Wait.Game(First);
        for (float wait = Next; ; wait -= wait > QuickEnough ? Quicker : 0)
        {
            Repeated?.Invoke();
            yield return Wait.Game(wait);
        }
    }
}
