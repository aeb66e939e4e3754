using System.Numerics;

namespace Cairnwake.Engine;

/// <summary>
/// A rectangle of the interface. Its alpha goes down to every widget below it. A plain one draws nothing itself: put on
/// a group, it also tints the whole group.
/// </summary>
public class Widget : Drawn
{
    Panel? panel;
    Widget? above;
    Colour colour = Colour.White;
    Colour over, overChildren;
    int overAt = -1;
    bool looked;

    public Colour Colour
    {
        get => colour;
        set
        {
            if (colour == value)
                return;
            colour = value;
            Drawing.ChangeColours();
        }
    }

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

    public Panel? Panel
    {
        get
        {
            LookAbove();
            return panel;
        }
    }

    /// <summary>The widget's rectangle in its object's own space.</summary>
    public Area Area => new(-Pivot.X * Width, -Pivot.Y * Height, Width, Height);

    /// <summary>The colour that is seen, with all that comes from above.</summary>
    public Colour ShownColour => Seen(colour);

    /// <summary>A colour on the widget as it is seen, with all that comes from above.</summary>
    private protected Colour Seen(Colour own)
    {
        LookAbove();
        return own * over;
    }

    /// <summary>What the shown widgets of an object and all below it cover, as seen from a pose; none when there are none.</summary>
    public static Area? AreaOf(SceneObject root, Pose seenFrom)
    {
        ref readonly Matrix4x4 to = ref seenFrom.ToWorld;
        Matrix3x2 flat = new(to.M11, to.M12, to.M21, to.M22, to.M41, to.M42);
        if (!Matrix3x2.Invert(flat, out Matrix3x2 back))
            return null;
        Vector2 low = new(float.MaxValue), high = new(float.MinValue);
        Cover(root, back, ref low, ref high);
        return low.X > high.X ? null : new Area(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }

    static void Cover(SceneObject at, in Matrix3x2 back, ref Vector2 low, ref Vector2 high)
    {
        foreach (Component component in at.Components)
        {
            // Plain widgets only fade or tint what is below them.
            if (component is not Widget widget || widget.GetType() == typeof(Widget) || !widget.On)
                continue;
            Area area = widget.Area;
            for (int i = 0; i < 4; i++)
            {
                Vector3 corner = at.Pose.PointToWorld(new Vector3((i & 1) == 0 ? area.X : area.Right, (i & 2) == 0 ? area.Y : area.Top, 0));
                Vector2 seen = Vector2.Transform(new Vector2(corner.X, corner.Y), back);
                low = Vector2.Min(low, seen);
                high = Vector2.Max(high, seen);
            }
        }
        foreach (SceneObject child in at.Children)
            if (child.Active)
                Cover(child, back, ref low, ref high);
    }

    protected sealed override DrawPlace Place => Panel == null ? default : Panel.Place with { Depth = Depth };

    private protected sealed override Area? Clip => Panel!.ShownClip;

    protected override bool IsVisible => GetType() != typeof(Widget) && IsThere;

    /// <summary>Seen at all: what is fully transparent is neither drawn nor touched.</summary>
    internal bool IsThere => ShownColour.A > 0;

    protected override void Paint(Painter painter) { }

    internal override void ParentChanged()
    {
        looked = false;
        Drawing.ChangeColours();
    }

    /// <summary>Finds the panel, the widget above and what colour they give, where these may have changed.</summary>
    void LookAbove()
    {
        int now = Drawing.Colours;
        if (overAt == now)
            return;
        overAt = now;
        if (!looked)
        {
            looked = true;
            panel = Panel.Of(Object);
            above = Object.Parent == null ? null : Object.Parent.GetAbove<Widget>();
        }
        Colour given = Colour.White;
        if (above != null)
        {
            above.LookAbove();
            given = above.overChildren;
        }
        over = given with { A = given.A * (panel == null ? 0 : panel.ShownAlpha) };
        // Only a plain widget tints what is below, but each one fades it.
        overChildren = GetType() == typeof(Widget) ? given * colour : given with { A = given.A * colour.A };
    }
}
