namespace Cairnwake.Engine;

/// <summary>
/// Keeps a widget in its place within the widget of the object above, whatever size that has: a title in the middle of a
/// window's upper edge, a text inside a button. Shared layouts need it, whose users set their size.
/// </summary>
public sealed class Within : Component
{
    Area around;
    Vector3 away;

    /// <summary>The point of the widget above from which the object's place counts, as that of a pivot.</summary>
    public Vector2 From { get; set; } = new(0.5f, 0.5f);

    /// <summary>Fills the widget above, but for so much on the left, at the top, on the right and at the bottom.</summary>
    public Border? Inset { get; set; }

    protected override void Created()
    {
        away = Pose.Position;
        Fit();
    }

    protected override void EachFrame()
    {
        Widget? above = Object.Parent.Alive()?.Get<Widget>();
        if (above != null && above.Area != around)
            Fit();
    }

    internal void Fit()
    {
        Widget? above = Object.Parent.Alive()?.Get<Widget>(), own = Get<Widget>();
        if (above == null)
            return;
        around = above.Area;
        if (Inset is { } inset && own != null)
        {
            own.Width = Math.Max(0, (int)(around.Width - inset.Left - inset.Right));
            own.Height = Math.Max(0, (int)(around.Height - inset.Top - inset.Bottom));
            Pose.Position = new Vector3(around.X + inset.Left + own.Pivot.X * own.Width, around.Y + inset.Bottom + own.Pivot.Y * own.Height, away.Z);
        }
        else
        {
            Pose.Position = away + new Vector3(around.X + From.X * around.Width, around.Y + From.Y * around.Height, 0);
        }
    }
}
