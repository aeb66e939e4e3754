namespace Cairnwake.Engine;

public enum Scroll { Vertical, Horizontal, Both }

/// <summary>
/// Moves a clipped panel under the finger. The panel's place goes one way and its clip offset the other, so the window
/// stands still while everything in the panel scrolls; both can be read each frame, and set by code as well.
/// Children that take touches pass drags on with <see cref="DragOn"/>; with a touch box of its own the area also
/// scrolls between them.
/// </summary>
public sealed class ScrollArea : Component
{
    // Shares of a second in which a glide slows down and overshoot goes back to about a third.
    const float Friction = 0.35f, Spring = 0.07f;

    // Pulled past its end, the content follows the finger only so far.
    const float Resistance = 0.5f;

    // How far a turn of the mouse wheel goes, in units.
    const float WheelStep = 110;

    // Slower than this, in units a second, a glide is over.
    const float Rest = 12;

    [FromLayout(Optional = true)] Bar? verticalBar;
    [FromLayout(Optional = true)] Bar? horizontalBar;
    Panel panel = null!;
    Area content;
    Vector2 pulled;
    bool held;
    bool settled;

    /// <summary>Another part of the content is seen, by whatever cause.</summary>
    public event Action? Moved;

    /// <summary>The finger that dragged the content let it go. <see cref="Overshoot"/> tells how far past its end.</summary>
    public event Action? LetGo;

    public Scroll Scrolls { get; set; }

    /// <summary>Off, the player can't drag; code still moves it.</summary>
    public bool CanDrag { get; set; } = true;

    /// <summary>Brings the content back when it stands past its end.</summary>
    public bool SpringsBack { get; set; } = true;

    /// <summary>The corner of the content that lies in the same corner of the window at the start.</summary>
    public Vector2 Origin { get; set; } = new(0, 1);

    /// <summary>How fast the content glides, in units a second.</summary>
    public Vector2 Speed { get; set; }

    /// <summary>What can be scrolled to, in the panel's own space; what all shown widgets below cover unless it was set.</summary>
    public Area? Content { get; set; }

    /// <summary>The part of the panel's own space that is seen now.</summary>
    public Area View
    {
        get
        {
            Area clip = panel.Clip ?? default;
            return clip with { X = clip.X + panel.ClipOffset.X, Y = clip.Y + panel.ClipOffset.Y };
        }
    }

    /// <summary>How far the content has to move to be back inside: up is positive, when it was pulled down past its top.</summary>
    public Vector2 Overshoot
    {
        get
        {
            Area view = View;
            return Allowed(new Vector2(
                Back(view.X, view.Right, content.X, content.Right, Origin.X > 0.5f),
                Back(view.Y, view.Top, content.Y, content.Top, Origin.Y > 0.5f)));
        }
    }

    /// <summary>How far it is scrolled from the left and from the top, each from 0 to 1.</summary>
    public Vector2 Amount
    {
        get
        {
            Area view = View;
            return new Vector2(Part(view.X - content.X, content.Width - view.Width, 0), Part(content.Top - view.Top, content.Height - view.Height, 0));
        }
        set
        {
            Speed = default;
            Area view = View;
            Move(Allowed(new Vector2(
                view.X - content.X - value.X * Math.Max(0, content.Width - view.Width),
                view.Top - content.Top + value.Y * Math.Max(0, content.Height - view.Height))));
        }
    }

    /// <summary>Moves the content at once, past its end if need be.</summary>
    public void Move(Vector2 by)
    {
        if (by == default)
            return;
        settled = false;
        Pose.Position += new Vector3(by, 0);
        panel.ClipOffset -= by;
        Show();
        Moved?.Invoke();
    }

    /// <summary>Back to the start, at rest.</summary>
    public void Reset()
    {
        Refresh();
        Speed = default;
        Area view = View;
        Move(Allowed(new Vector2(
            Origin.X > 0.5f ? view.Right - content.Right : view.X - content.X,
            Origin.Y > 0.5f ? view.Top - content.Top : view.Y - content.Y)));
    }

    /// <summary>Looks at the content and the window again after one of them has changed.</summary>
    public void Refresh()
    {
        settled = false;
        Measure();
        Show();
        Moved?.Invoke();
    }

    /// <summary>A finger went down on something that scrolls this area, or lifted from it.</summary>
    public void Hold(bool down)
    {
        held = down && CanDrag;
        settled = false;
        if (held)
            Speed = pulled = default;
    }

    public void Drag(Vector2 by)
    {
        if (!CanDrag)
            return;
        held = true;
        Vector2 back = Overshoot;
        if (back.X * by.X < 0)
            by.X *= Resistance;
        if (back.Y * by.Y < 0)
            by.Y *= Resistance;
        by = Allowed(by);
        pulled += by;
        Move(by);
    }

    /// <summary>The mouse wheel was turned over the area; false when it cannot be scrolled.</summary>
    internal bool Turn(float turns)
    {
        if (!CanDrag || held)
            return false;
        // So fast that the glide ends there.
        Vector2 by = (Scrolls == Scroll.Horizontal ? new Vector2(turns, 0) : new Vector2(0, -turns)) * (WheelStep / Friction);
        Speed = Vector2.Dot(Speed, by) < 0 ? by : Speed + by;
        settled = false;
        return true;
    }

    public void EndDrag()
    {
        held = false;
        if (CanDrag)
            LetGo?.Invoke();
    }

    protected override void Created()
    {
        panel = Object.GetOrAdd<Panel>();
        if (verticalBar != null)
            verticalBar.Changed += () => Amount = Amount with { Y = verticalBar.Value };
        if (horizontalBar != null)
            horizontalBar.Changed += () => Amount = Amount with { X = horizontalBar.Value };
    }

    protected override void Enabled() => Refresh();

    protected override void Disabled()
    {
        held = false;
        Speed = default;
    }

    protected internal override void Pressed(bool down) => Hold(down);
    protected internal override void Dragged(Vector2 by) => Drag(by);
    protected internal override void DragEnded() => EndDrag();

    protected override void EachFrame()
    {
        float seconds = World.Clock.RealDelta;
        if (settled || seconds <= 0)
            return;
        Measure();
        if (!held)
        {
            Glide(seconds);
            return;
        }
        Speed = Vector2.Lerp(Speed, pulled / seconds, 0.5f);
        pulled = default;
        held = World.Touches.Fingers.Length > 0; // what the finger pressed may be gone, and its end never told
    }

    void Glide(float seconds)
    {
        Vector2 back = SpringsBack ? Overshoot : default;
        Vector2 speed = new(back.X == 0 ? Speed.X : 0, back.Y == 0 ? Speed.Y : 0);
        float spring = 1 - MathF.Exp(-seconds / Spring);
        Vector2 by = speed * seconds + new Vector2(MathF.Abs(back.X) < 0.5f ? back.X : back.X * spring, MathF.Abs(back.Y) < 0.5f ? back.Y : back.Y * spring);
        speed *= MathF.Exp(-seconds / Friction);
        Speed = speed.Length() < Rest ? default : speed;
        Move(by);
        if (Speed != default || back != default)
            return;
        // At rest on whole units, where texts are sharp.
        Vector3 at = Pose.Position;
        Move(new Vector2(MathF.Round(at.X) - at.X, MathF.Round(at.Y) - at.Y));
        settled = true;
    }

    void Measure() => content = Content ?? Widget.AreaOf(Object, Pose) ?? View with { Height = 0, Y = View.Top };

    void Show()
    {
        Area view = View;
        Vector2 amount = Amount;
        if (verticalBar != null)
            verticalBar.Show(amount.Y, Part(view.Height, content.Height, 1));
        if (horizontalBar != null)
            horizontalBar.Show(amount.X, Part(view.Width, content.Width, 1));
        TouchBox? own = Get<TouchBox>();
        if (own != null)
            own.Area = view;
    }

    Vector2 Allowed(Vector2 by) => new(Scrolls == Scroll.Vertical ? 0 : by.X, Scrolls == Scroll.Horizontal ? 0 : by.Y);

    static float Part(float of, float whole, float none) => whole > 0 ? Math.Clamp(of / whole, 0, 1) : none;

    /// <summary>The way back inside on one axis; a content that fits into the window goes to its start.</summary>
    static float Back(float viewLow, float viewHigh, float low, float high, bool startsHigh)
    {
        if (high - low <= viewHigh - viewLow)
            return startsHigh ? viewHigh - high : viewLow - low;
        return viewHigh > high ? viewHigh - high : viewLow < low ? viewLow - low : 0;
    }
}
