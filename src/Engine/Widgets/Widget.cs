using System.Numerics;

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
    public Colour ShownColour
    {
        get
        {
            Look();
            float alpha = 1;
            Colour tint = Colour;
            for (Widget? at = above; at != null; at = at.above)
            {
                at.Look();
                alpha *= at.Colour.A;
                if (at.GetType() == typeof(Widget))
                    tint = new Colour(tint.R * at.Colour.R, tint.G * at.Colour.G, tint.B * at.Colour.B, tint.A);
            }
            return tint with { A = tint.A * alpha * (Panel == null ? 0 : Panel.ShownAlpha) };
        }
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
