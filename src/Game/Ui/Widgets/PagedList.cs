namespace Cairnwake.Game;

/// <summary>
/// Beside a <see cref="RowList"/> that the server tells page by page: asks for the next page when the end of the list is
/// reached, by finger, wheel or bar.
/// </summary>
public sealed class PagedList : Component
{
    /// <summary>An answer may get lost, and the player goes on pulling.</summary>
    const float Patience = 3;

    RowList rows = null!;
    ScrollArea area = null!;
    double askedUntil;

    /// <summary>How many there are, with those that are still to come.</summary>
    public int Total { get; set; }

    public event Action? Wanted;

    protected override void Created()
    {
        rows = Get<RowList>()!;
        area = Object.GetAbove<ScrollArea>()!;
        area.Moved += Look;
        area.LetGo += Look;
    }

    /// <summary>A page has come, or another list; that begins at its start.</summary>
    public void Load(int count, int total, bool isAnother)
    {
        (Total, askedUntil) = (0, 0); // nothing is wanted until all is in its place
        rows.Resize(count, isAnother);
        Total = total;
    }

    void Look()
    {
        if (rows.Count == 0 || rows.Count >= Total || World.Clock.Real < askedUntil || area.Amount.Y < 1 && area.Overshoot.Y >= 0)
            return;
        askedUntil = World.Clock.Real + Patience;
        Wanted?.Invoke();
    }
}
