namespace Cairnwake.Engine;

/// <summary>Writes the label of its object letter by letter, each time it is shown or restarted. The label keeps its whole size.</summary>
public sealed class Typewriter : Component
{
    Label? label;
    double written;

    /// <summary>Letters a second, in the player's time.</summary>
    public float Speed { get; set; } = 30;

    public bool IsWriting { get; private set; }

    /// <summary>Begins again before the first letter.</summary>
    public void Restart()
    {
        written = 0;
        IsWriting = true;
        Show(0);
    }

    /// <summary>Shows the rest at once.</summary>
    public void Finish()
    {
        IsWriting = false;
        Show(int.MaxValue);
    }

    protected override void Enabled() => Restart();

    protected override void EachFrame()
    {
        if (!IsWriting)
            return;
        written += World.Clock.RealDelta * Speed;
        Show((int)written);
        if (label == null || written >= label.LetterCount)
            Finish();
    }

    void Show(int letters)
    {
        if (label == null)
            label = Get<Label>();
        if (label != null)
            label.ShownLetters = letters;
    }
}
