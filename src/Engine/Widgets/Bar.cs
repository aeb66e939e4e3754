namespace Cairnwake.Engine;

/// <summary>
/// A value from 0 to 1, shown by how much of its fill is there and by where its knob stands; the layout gives either or
/// both. With a touch box the player sets the value.
/// </summary>
public sealed class Bar : Component
{
    [FromLayout(Optional = true)] Picture? fill;
    [FromLayout(Optional = true)] Widget? knob;
    Fill runs = Fill.FromLeft;
    float value;
    float part;
    float grip;

    /// <summary>The value changed, whoever did it.</summary>
    public event Action? Changed;

    public float Value
    {
        get => value;
        set
        {
            if (Show(value, part))
                Changed?.Invoke();
        }
    }

    /// <summary>Where 0 is. A ring has no knob.</summary>
    public Fill Runs
    {
        get => runs;
        set
        {
            runs = value;
            Show(this.value, part);
        }
    }

    bool Upright => runs is Fill.FromBottom or Fill.FromTop;
    bool Backwards => runs is Fill.FromRight or Fill.FromTop;

    /// <summary>
    /// Sets the value without telling anybody, and how much of the whole the knob stands for, as that of a scroll bar
    /// does; 0 leaves the knob its size. True when the value is another one now.
    /// </summary>
    internal bool Show(float value, float part)
    {
        value = value >= 0 ? Math.Min(value, 1) : 0;
        bool changed = value != this.value;
        this.value = value;
        this.part = part;
        if (fill != null)
        {
            fill.Fill = runs;
            fill.Amount = value;
        }
        if (knob != null)
            PlaceKnob(knob);
        return changed;
    }

    void PlaceKnob(Widget knob)
    {
        if (part > 0)
        {
            float track = Track().Length;
            int size = (int)MathF.Round(Math.Clamp(track * part, Math.Min(24, track), track));
            if (Upright)
                knob.Height = size;
            else
                knob.Width = size;
            Widget? whole = Get<Widget>();
            (whole == null ? knob : whole).Alpha = part < 1 ? 1 : 0; // where all is in view, there is nothing to scroll
        }
        (float start, float length) = Way();
        float at = start + (Backwards ? 1 - value : value) * length;
        if (Upright)
            knob.Pose.Y = at;
        else
            knob.Pose.X = at;
    }

    (float Start, float Length) Track()
    {
        Widget? track = Get<Widget>();
        Area area = track != null ? track.Area : fill != null ? fill.Area : default;
        return Upright ? (area.Y, area.Height) : (area.X, area.Width);
    }

    /// <summary>Where the middle of the knob can stand. One that shows a part stays inside the track whole.</summary>
    (float Start, float Length) Way()
    {
        (float start, float length) = Track();
        if (part <= 0 || knob == null)
            return (start, length);
        float size = Upright ? knob.Height : knob.Width;
        return (start + size / 2, Math.Max(0, length - size));
    }

    protected override void Created() => Show(value, part);

    /// <summary>The knob stays under the finger that took hold of it; next to it, it comes to the finger.</summary>
    protected internal override void Pressed(bool down)
    {
        if (!down)
            return;
        Vector3 at = Pose.FromWorld(World.Touches.Point);
        grip = 0;
        if (knob != null && knob.Area.Holds(new Vector2(at.X - knob.Pose.X, at.Y - knob.Pose.Y)))
            grip = Upright ? knob.Pose.Y - at.Y : knob.Pose.X - at.X;
        Follow();
    }

    protected internal override void Dragged(Vector2 by) => Follow();

    void Follow()
    {
        Vector3 at = Pose.FromWorld(World.Touches.Point);
        (float start, float length) = Way();
        if (length <= 0)
            return;
        float along = ((Upright ? at.Y : at.X) + grip - start) / length;
        Value = Backwards ? 1 - along : along;
    }
}
