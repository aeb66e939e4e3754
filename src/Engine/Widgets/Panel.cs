namespace Cairnwake.Engine;

/// <summary>
/// Draws the widgets below it, up to the next panel. Without one above it a widget isn't drawn. Order and layer are
/// those of the panel above unless the panel has its own; and then it lies at least as high as that one, wherever this
/// is moved.
/// </summary>
public sealed class Panel : Component
{
    Panel? above;
    float alpha = 1;
    (Area Clip, Vector2 Offset, int Pose) clipped;
    Area clipInWorld;

    public int Depth { get; set; }
    public int? OwnOrder { get; set; }
    public SortingLayer? OwnLayer { get; set; }
    public int Queue { get; set; } = DrawPlace.NormalQueue;

    public float Alpha
    {
        get => alpha;
        set
        {
            if (alpha == value)
                return;
            alpha = value;
            World.Drawing.ChangeColours();
        }
    }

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

    internal DrawPlace Place => new(Layer, Order, Queue, ShownDepth);

    int ShownDepth => above == null || OwnOrder is not null || OwnLayer is not null ? Depth : Math.Max(Depth, above.ShownDepth);

    /// <summary>The part of the panel's own space in which its widgets are seen; none for everywhere.</summary>
    public Area? Clip { get; set; }

    /// <summary>Moves the clip within the panel, as scrolling does the other way round.</summary>
    public Vector2 ClipOffset { get; set; }

    /// <summary>Own alpha and that of everything above.</summary>
    public float ShownAlpha => alpha * (above == null ? 1 : above.ShownAlpha);

    /// <summary>What is seen of the panel in the world, or none for all of it. An area without size hides everything.</summary>
    public Area? ShownClip
    {
        get
        {
            Area? outer = above == null ? null : above.ShownClip;
            if (Clip is not { } own)
                return outer;
            Area shown = InWorld(own);
            return outer is { } around ? shown.And(around) : shown;
        }
    }

    Area InWorld(Area own)
    {
        if (clipped == (own, ClipOffset, Pose.Version))
            return clipInWorld;
        clipped = (own, ClipOffset, Pose.Version);
        Vector3 one = Pose.PointToWorld(new Vector3(own.X + ClipOffset.X, own.Y + ClipOffset.Y, 0));
        Vector3 other = Pose.PointToWorld(new Vector3(own.Right + ClipOffset.X, own.Top + ClipOffset.Y, 0));
        return clipInWorld = Area.Between(one, other);
    }

    /// <summary>The nearest panel on the object or above it.</summary>
    internal static Panel? Of(SceneObject? at) => at == null ? null : at.GetAbove<Panel>();

    private protected override void Enter() => ParentChanged();

    internal override void ParentChanged()
    {
        above = Of(Object.Parent);
        World.Drawing.ChangeColours();
    }
}
