namespace Cairnwake.Engine;

/// <summary>
/// Puts its shown children into cells: from its own place to the right and then down, or the other way round. It does so
/// again when one comes, goes, is shown or hidden.
/// </summary>
public sealed class Grid : Component
{
    int seen;

    public Vector2 Cell { get; set; } = new(100, 100);

    /// <summary>How many cells make a line; 0 for a single line.</summary>
    public int PerLine { get; set; }

    /// <summary>Fills downwards first.</summary>
    public bool Down { get; set; }

    public void LayOut()
    {
        seen = Look();
        int cell = 0;
        foreach (SceneObject child in Object.Children)
        {
            if (!child.Active)
                continue;
            int line = PerLine > 0 ? cell / PerLine : 0, along = PerLine > 0 ? cell % PerLine : cell;
            (int column, int row) = Down ? (line, along) : (along, line);
            child.Pose.Position = new Vector3(column * Cell.X, -row * Cell.Y, child.Pose.Z);
            cell++;
        }
        Object.GetAbove<ScrollArea>().Alive()?.Refresh();
    }

    protected override void Enabled() => LayOut();

    protected override void EachFrame()
    {
        if (Look() != seen)
            LayOut();
    }

    /// <summary>Tells one set of shown children from another.</summary>
    int Look()
    {
        int all = 17;
        foreach (SceneObject child in Object.Children)
            if (child.Active)
                all = all * 31 + child.GetHashCode();
        return all;
    }
}
