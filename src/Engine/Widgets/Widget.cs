namespace Cairnwake.Engine;

/// <summary>
/// A rectangle of the interface. Its alpha goes down to every widget below it. A plain one draws nothing itself: put on
/// a group, it also tints the whole group.
/// </summary>
public class Widget : Drawn
{
    Widget? above;
    bool looked;

    public Colour Colour { get; set; } = Colour.White;

    public float Alpha
    {
        get => Colour.A;
        set => Colour = Colour with { A = value };
    }

    public int Depth { get; set; }

    /// <summary>In whole units. Labels and pictures of a natural size set it themselves.</summary>
    public virtual int Width { get; set; } = 100;

    public virtual int Height { get; set; } = 100;

    /// <summary>The point of the widget that stands on the object's place: 0, 0 is the lower left corner.</summary>
    public Vector2 Pivot { get; set; } = new(0.5f, 0.5f);

    public Panel? Panel { get; private set; }

    /// <summary>The widget's rectangle in its object's own space.</summary>
    public Area Area => new(-Pivot.X * Width, -Pivot.Y * Height, Width, Height);

    /// <summary>The colour that is seen, with all that comes from above.</summary>
    public Colour ShownColour => Seen(Colour);

    protected sealed override DrawPlace Place =>
        Panel == null ? default : new DrawPlace(Panel.Layer, Panel.Order, Panel.Queue, Panel.Depth, Depth);

    protected override bool IsVisible => GetType() != typeof(Widget) && IsThere;

    /// <summary>Seen at all: what is fully transparent is neither drawn nor touched.</summary>
    internal bool IsThere
    {
        get
        {
            Look();
            return Panel != null && ShownColour.A > 0;
        }
    }

    /// <summary>A colour on the widget as it is seen, with all that comes from above.</summary>
    private protected Colour Seen(Colour own)
    {
        Look();
        float alpha = 1;
        for (Widget? at = above; at != null; at = at.above)
        {
            at.Look();
            alpha *= at.Colour.A;
            if (at.GetType() == typeof(Widget))
                own = new Colour(own.R * at.Colour.R, own.G * at.Colour.G, own.B * at.Colour.B, own.A);
        }
        return own with { A = own.A * alpha * (Panel == null ? 0 : Panel.ShownAlpha) };
    }

    protected override void Paint(Painter painter) { }

    internal override void ParentChanged() => looked = false;

    /// <summary>Finds the panel and the widget above when they may have changed.</summary>
    void Look()
    {
        if (looked)
            return;
        looked = true;
        Panel = Panel.Of(Object);
        above = Object.Parent == null ? null : Object.Parent.GetAbove<Widget>();
    }
}
