namespace Cairnwake.Engine;

/// <summary>
/// Something drawn in the world, with a place of its own in the draw order instead of a panel's. A panel above it still
/// cuts off what lies outside of it, so that figures scroll with their list.
/// </summary>
public abstract class Placed : Drawn
{
    Panel? panel;
    bool looked;

    public SortingLayer Layer { get; set; }
    public int Order { get; set; }
    public int Queue { get; set; } = DrawPlace.NormalQueue;
    public Colour Tint { get; set; } = Colour.White;
    public Look Look { get; set; } = Look.Plain;

    protected sealed override DrawPlace Place => new(Layer, Order, Queue);

    private protected sealed override Area? Clip
    {
        get
        {
            if (!looked)
                panel = Panel.Of(Object);
            looked = true;
            return panel == null ? null : panel.ShownClip;
        }
    }

    protected override bool IsVisible => Tint.A > 0;

    internal override void ParentChanged() => looked = false;

    /// <summary>Takes over what the block holds; a tint that was never written to it leaves the own one.</summary>
    public void Wear(LookBlock block)
    {
        Tint = block.Tint ?? Tint;
        Look = block.Look;
    }
}
