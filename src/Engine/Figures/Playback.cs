namespace Cairnwake.Engine;

/// <summary>One clip on a track of a figure: playing now, waiting for the one before it, or over.</summary>
public sealed class Playback
{
    /// <summary>Steps add up to a clip's length only nearly.</summary>
    const float Nearly = 1e-5f;

    readonly Figure figure;
    int rounds;
    float place;

    /// <summary>Up to where its cues were given; below 0 before its first moment.</summary>
    float told = -1;

    internal Playback(Figure figure, Clip clip, bool loops)
    {
        this.figure = figure;
        Clip = clip;
        Loops = loops;
    }

    public Clip Clip { get; }
    public string Name => Clip.Name;
    public bool Loops { get; }

    /// <summary>When the clip ends for the first time, in its own seconds.</summary>
    public float End => Clip.Length;

    /// <summary>What comes after it, or none.</summary>
    public Playback? Next { get; internal set; }

    /// <summary>It came to its end at least once.</summary>
    public bool IsComplete { get; private set; }

    /// <summary>Seconds since its beginning, all rounds of a loop together. Cues that a jump passes are not given.</summary>
    public float Time
    {
        get => rounds * End + place;
        set
        {
            value = Math.Max(0, value);
            rounds = Loops && End > 0 ? (int)(value / End) : 0;
            place = Math.Min(value - rounds * End, End);
            told = place > 0 ? place : -1;
            IsComplete = End > 0 && value >= End;
            figure.Jumped();
        }
    }

    /// <summary>The moment of the clip that is shown.</summary>
    internal float Place => place;

    internal bool StandsStill => IsComplete && !Loops;

    /// <summary>
    /// Goes on, gives the cues on the way and reports every end. Answers the seconds that are left for the next clip,
    /// or below 0 when it is not its turn: there is none, or a listener has started something else.
    /// </summary>
    internal float Advance(float seconds)
    {
        while (!StandsStill)
        {
            bool ends = place + seconds >= End - Nearly;
            float left = ends ? Math.Max(0, place + seconds - End) : 0;
            place = ends ? End : place + seconds;
            if (!GiveCues())
                return -1;
            if (!ends)
                return -1;
            IsComplete = true;
            if (Loops)
            {
                rounds++;
                place = 0;
                told = -1;
            }
            figure.Ended(this);
            if (!figure.Plays(this))
                return -1;
            seconds = left;
            if (Next is not null)
                break;
            if (End == 0 || left == 0)
                return -1;
        }
        return Next is null ? -1 : seconds;
    }

    bool GiveCues()
    {
        float from = told, to = place;
        told = place;
        for (int i = 0; i < Clip.Cues.Count; i++)
        {
            Cue cue = Clip.Cues[i];
            if (cue.Time <= from || cue.Time > to)
                continue;
            figure.Given(this, cue);
            if (!figure.Plays(this) || place != to)
                return false;
        }
        return true;
    }

    public override string ToString() => $"{Name} at {Time:0.###}";
}
