namespace Cairnwake.Game;

/// <summary>
/// Plays what follows on a success: blows of a hammer, a box that opens, lines that come one by one. Meanwhile it takes all
/// touches of the screen, and the first of them passes over the rest: what still moves is at its end, and pauses take no
/// time. The steps are a routine of the screen that yields <see cref="Pause"/> and <see cref="Until"/> of this.
/// </summary>
public sealed class ResultSequence : Component
{
    /// <summary>From one line of a list to the next, and how far and how long a line rises as it comes.</summary>
    const float BetweenLines = 0.15f, Rise = 20, Rising = 0.4f;

    /// <summary>A second touch on the button that began it is not meant for it.</summary>
    const float Deaf = 0.3f;

    /// <summary>Not for what has to be seen to its end.</summary>
    public bool CanBePassed = true;

    readonly List<Tween> moves = [];
    Routine? playing;
    double begun;

    /// <summary>The player did not want to see the rest.</summary>
    public bool IsPassed { get; private set; }

    public bool IsPlaying => playing is { IsOver: false };

    protected override void Created() => Get<TouchBox>()!.On = IsPlaying;

    /// <summary>Begins anew, wherever an earlier sequence stood. What has to follow in any case belongs into a <c>finally</c> of the steps.</summary>
    public Routine Play(Steps steps)
    {
        playing?.Stop();
        IsPassed = false;
        begun = World.Clock.Real;
        return playing = Run(Whole(steps));
    }

    /// <summary>Shows the end of everything at once.</summary>
    public void PassOver()
    {
        if (!CanBePassed || IsPassed || !IsPlaying)
            return;
        IsPassed = true;
        FinishMoves();
    }

    protected override void Clicked()
    {
        if (World.Clock.Real >= begun + Deaf)
            PassOver();
    }

    // ---- for the steps

    public Wait Pause(float seconds) => Until(() => (seconds -= World.Clock.Delta) < 0);

    /// <summary>Waits for a clip, an effect or a sound, unless the player passes over it.</summary>
    public Wait Until(Func<bool> isOver) => IsPassed ? null : Run(Watch(isOver));

    /// <summary>A move or fade that belongs to the sequence.</summary>
    public Tween Move(Tween move)
    {
        if (IsPassed)
            move.Finish();
        else
            moves.Add(move);
        return move;
    }

    /// <summary>A text comes: it becomes visible while it rises to its place.</summary>
    public void Show(Widget line)
    {
        float place = line.Pose.Y;
        line.Object.Active = true;
        line.Alpha = 0;
        line.Pose.Y = place - Rise;
        Move(line.FadeTo(1, Rising));
        Move(line.Pose.MoveYTo(place, Rising));
    }

    /// <summary>Lines one after another.</summary>
    public Wait ShowLines(params IReadOnlyList<Widget> lines)
    {
        foreach (Widget line in lines)
            line.Object.Active = false;
        return Run(OneByOne(lines));
    }

    // ---- its own

    Steps Whole(Steps steps)
    {
        using IDisposable first = UIManager.Instance.HoldList(PassOver); // also for the back key
        TouchBox cover = Get<TouchBox>()!;
        cover.On = true;
        Routine inner = Run(steps);
        try
        {
            yield return inner;
        }
        finally
        {
            inner.Stop();
            FinishMoves(); // or a line would stay halfway, and begin there the next time
            cover.On = false;
        }
    }

    void FinishMoves()
    {
        foreach (Tween move in moves)
            move.Finish();
        moves.Clear();
    }

    Steps Watch(Func<bool> isOver)
    {
        while (!IsPassed && !isOver())
            yield return Wait.Frame;
    }

    Steps OneByOne(IReadOnlyList<Widget> lines)
    {
        foreach (Widget line in lines)
        {
            Show(line);
            yield return Pause(BetweenLines);
        }
    }
}
