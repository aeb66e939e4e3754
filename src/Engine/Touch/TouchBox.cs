namespace Cairnwake.Engine;

/// <summary>
/// The part of an object that takes touches. Only the front-most box under a finger gets it, in the draw order of the
/// widget on the same object, and every component of that object hears of it.
/// </summary>
public sealed class TouchBox : Component
{
    Area? own;

    /// <summary>In the object's own space; that of its widget unless it was set.</summary>
    public Area Area
    {
        get => own ?? (Widget == null ? default : Widget.Area);
        set => own = value;
    }

    /// <summary>For listeners from outside; the object's own components have their virtual steps.</summary>
    public event Action? WhenClicked;

    public event Action<bool>? WhenPressed;
    public event Action<Vector2>? WhenDragged;

    internal Widget? Widget { get; private set; }

    /// <summary>Its place in the draw order, refreshed when a touch looks for its box.</summary>
    internal DrawKey Key { get; private set; }

    private protected override void Enter()
    {
        Widget = Object.Get<Widget>();
        World.Touches.Add(this);
    }

    private protected override void Leave() => World.Touches.Remove(this);

    /// <summary>Whether a point of the world is on the box, and the box can be seen there.</summary>
    internal bool IsUnder(Vector3 point)
    {
        Panel? panel = Panel.Of(Object);
        if (Widget != null ? !Widget.IsThere : panel == null || panel.ShownAlpha <= 0)
            return false;
        if (panel != null && panel.ShownClip is { } clip && !clip.Holds(new Vector2(point.X, point.Y)))
            return false;
        ref readonly Matrix4x4 place = ref Pose.ToWorld;
        if (place.M11 * place.M22 == place.M12 * place.M21)
            return false; // scaled to nothing, or seen from its edge
        Vector3 at = Pose.FromWorld(point with { Z = Pose.WorldPosition.Z });
        if (!Area.Holds(new Vector2(at.X, at.Y)))
            return false;
        if (Widget != null)
            Widget.FindPlace();
        Key = Widget != null ? Widget.Key : new DrawKey(
            panel == null ? default : panel.Place, Pose.ToWorld.M43, 0);
        return true;
    }

    internal void Press(bool down)
    {
        Tell(down, static (component, down) => component.Pressed(down));
        Hear(down, static (box, down) => ((TouchBox)box).WhenPressed?.Invoke(down));
    }

    internal void Click()
    {
        Tell(0, static (component, _) => component.Clicked());
        Hear(0, static (box, _) => ((TouchBox)box).WhenClicked?.Invoke());
    }

    internal void Drag(Vector2 by)
    {
        Tell(by, static (component, by) => component.Dragged(by));
        Hear(by, static (box, by) => ((TouchBox)box).WhenDragged?.Invoke(by));
    }

    internal void EndDrag() => Tell(0, static (component, _) => component.DragEnded());

    /// <summary>To every component of the object, as far as it is still there when its turn comes.</summary>
    void Tell<T>(T what, Action<Component, T> step)
    {
        ReadOnlySpan<Component> now = Object.Components;
        Component[] all = System.Buffers.ArrayPool<Component>.Shared.Rent(now.Length);
        int count = now.Length;
        now.CopyTo(all);
        for (int i = 0; i < count; i++)
            all[i].Hear(what, step);
        System.Buffers.ArrayPool<Component>.Shared.Return(all, clearArray: true);
    }
}
