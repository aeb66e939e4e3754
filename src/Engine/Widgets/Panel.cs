namespace Cairnwake.Engine;

/// <summary>
/// Draws the widgets below it, up to the next panel. Without one above it a widget isn't drawn. Order and layer are
/// those of the panel above unless the panel has its own.
/// </summary>
public sealed class Panel : Component
{
    Panel? above;

    public int Depth { get; set; }
    public int? OwnOrder { get; set; }
    public SortingLayer? OwnLayer { get; set; }
    public int Queue { get; set; } = DrawPlace.NormalQueue;
    public float Alpha { get; set; } = 1;

    public int Order
    {
        get => OwnOrder ?? (above == null ? 0 : above.Order);
        set => OwnOrder = value;
    }

    public SortingLayer Layer
    {
        get => OwnLayer ?? (above == null ? SortingLayer.Default : above.Layer);
        set => OwnLayer = value;
    }

    /// <summary>The part of the panel's own space in which its widgets are seen; none for everywhere.</summary>
    public Area? Clip { get; set; }

    /// <summary>Moves the clip within the panel, as scrolling does the other way round.</summary>
    public Vector2 ClipOffset { get; set; }

    /// <summary>Own alpha and that of everything above.</summary>
    public float ShownAlpha => Alpha * (above == null ? 1 : above.ShownAlpha);

    /// <summary>What is seen of the panel in the world, or none for all of it. An area without size hides everything.</summary>
    public Area? ShownClip
    {
        get
        {
            Area? outer = above == null ? null : above.ShownClip;
            if (Clip is not { } own)
                return outer;
            Vector3 low = Pose.PointToWorld(new Vector3(own.X + ClipOffset.X, own.Y + ClipOffset.Y, 0));
            Vector3 high = Pose.PointToWorld(new Vector3(own.Right + ClipOffset.X, own.Top + ClipOffset.Y, 0));
            float left = Math.Min(low.X, high.X), right = Math.Max(low.X, high.X), bottom = Math.Min(low.Y, high.Y), top = Math.Max(low.Y, high.Y);
            if (outer is { } around)
            {
                left = Math.Max(left, around.X);
                right = Math.Min(right, around.Right);
                bottom = Math.Max(bottom, around.Y);
                top = Math.Min(top, around.Top);
            }
            return new Area(left, bottom, Math.Max(0, right - left), Math.Max(0, top - bottom));
        }
    }

    /// <summary>The nearest panel on the object or above it.</summary>
    internal static Panel? Of(SceneObject? at) => at == null ? null : at.GetAbove<Panel>();

    private protected override void Enter() => ParentChanged();

    internal override void ParentChanged() => above = Of(Object.Parent);
}
