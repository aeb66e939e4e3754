using System.Runtime.InteropServices;

namespace Cairnwake.Engine;

/// <summary>
/// A list of any length in a scroll area that makes only as many rows as are seen, and fills them anew while they
/// scroll past. The layout's hidden "row" is their model and stands in the first one's place. A row keeps nothing of
/// what it showed before, so whoever fills it sets all of it. All rows are equally long; where each is as long as what it
/// shows, there is <see cref="SuperScrollTableWrapper"/>.
/// </summary>
public sealed class RowList : Component
{
    [FromLayout] SceneObject row;
    readonly List<SceneObject> made = [];
    readonly List<int> shown = [];
    readonly List<SceneObject> rows = [];
    ScrollArea area = null!;
    int first, count;

    /// <summary>Gives a row object the content of an index.</summary>
    public Action<SceneObject, int>? Fill { get; set; }

    /// <summary>From one column to the next, and from one row to the next.</summary>
    public Vector2 Cell { get; set; } = new(100, 100);

    /// <summary>How many stand side by side, or one below the other in an area that scrolls sideways.</summary>
    public int Columns { get; set; } = 1;

    public int Count => count;

    /// <summary>The row objects that are in use, in the order of their indexes.</summary>
    public IReadOnlyList<SceneObject> Rows => rows;

    /// <summary>Shows this many entries from now on and fills all rows. The list stays where it is as far as it can.</summary>
    public void Resize(int count)
    {
        bool shorter = count < this.count;
        this.count = Math.Max(0, count);
        area.Content = Whole();
        Forget();
        area.Refresh();
        if (shorter)
            area.Move(area.Overshoot);
    }

    /// <summary>Shows this many entries with the given one at the start of the window.</summary>
    public void Resize(int count, int first)
    {
        Resize(count);
        area.Reset();
        GoTo(first);
    }

    /// <summary>Shows this many entries: other ones from the first on, or the same ones where the list is.</summary>
    public void Resize(int count, bool areOthers)
    {
        if (areOthers)
            Resize(count, 0);
        else
            Resize(count);
    }

    /// <summary>Puts the row of an index at the start of the window, or as near to it as the list's end allows.</summary>
    public void GoTo(int index)
    {
        Area whole = Whole(), view = area.View;
        float range = IsSideways ? whole.Width - view.Width : whole.Height - view.Height;
        if (range <= 0)
            return;
        float amount = Math.Clamp(index / Columns * Step / range, 0, 1);
        area.Amount = IsSideways ? area.Amount with { X = amount } : area.Amount with { Y = amount };
    }

    /// <summary>Scrolls just so far that the whole row of an index is seen.</summary>
    public void Uncover(int index)
    {
        Area whole = Whole(), view = area.View;
        float line = index / Columns * Step;
        if (IsSideways)
            area.Move(new Vector2(-Beyond(whole.X + line, whole.X + line + Step, view.X, view.Right), 0));
        else
            area.Move(new Vector2(0, -Beyond(whole.Top - line - Step, whole.Top - line, view.Y, view.Top)));

        static float Beyond(float from, float to, float viewFrom, float viewTo) => from < viewFrom ? from - viewFrom : to > viewTo ? to - viewTo : 0;
    }

    /// <summary>Fills the rows that are seen again, because what they show has changed.</summary>
    public void Refill()
    {
        Forget();
        Follow();
    }

    protected override void Created()
    {
        row.Active = false;
        area = Object.GetAbove<ScrollArea>()!;
        area.Moved += Follow;
    }

    bool IsSideways => area.Scrolls == Scroll.Horizontal;

    /// <summary>From one line to the next, in the direction in which the list scrolls.</summary>
    float Step => IsSideways ? Cell.X : Cell.Y;

    /// <summary>Where the rows are, in the space of the area's panel.</summary>
    Area Whole()
    {
        Vector3 at = area.Pose.FromWorld(Pose.PointToWorld(row.Pose.Position));
        int lines = (count + Columns - 1) / Columns;
        (float width, float height) = IsSideways ? (lines * Cell.X, Columns * Cell.Y) : (Columns * Cell.X, lines * Cell.Y);
        return new Area(at.X - Cell.X / 2, at.Y + Cell.Y / 2 - height, width, height);
    }

    /// <summary>Fills the rows that have come into view.</summary>
    void Follow()
    {
        Area whole = Whole(), view = area.View;
        (float passed, float length) = IsSideways ? (view.X - whole.X, view.Width) : (whole.Top - view.Top, view.Height);
        int top = Math.Max(0, (int)MathF.Floor(passed / Step));
        int lines = (int)MathF.Ceiling(length / Step) + 1;
        first = Math.Min(top * Columns, count);
        int end = Math.Min(count, (top + lines) * Columns);
        MakeUpTo(Math.Min(count, lines * Columns));
        rows.Clear();
        for (int i = first; i < end; i++)
        {
            int slot = i % made.Count;
            SceneObject at = made[slot];
            rows.Add(at);
            if (shown[slot] == i)
                continue;
            shown[slot] = i;
            (int line, int beside) = Math.DivRem(i, Columns);
            at.Pose.Position = row.Pose.Position + (IsSideways ? new Vector3(line * Cell.X, -beside * Cell.Y, 0) : new Vector3(beside * Cell.X, -line * Cell.Y, 0));
            at.Active = true;
            Fill?.Invoke(at, i);
        }
        for (int slot = 0; slot < made.Count; slot++)
            if (shown[slot] < first || shown[slot] >= end)
            {
                shown[slot] = -1;
                made[slot].Active = false;
            }
    }

    void MakeUpTo(int needed)
    {
        if (made.Count >= needed)
            return;
        while (made.Count < needed)
        {
            made.Add(row.MakeAnother(row.Parent));
            shown.Add(-1);
        }
        Forget(); // each index has another row now
    }

    void Forget() => CollectionsMarshal.AsSpan(shown).Fill(-1);
}
