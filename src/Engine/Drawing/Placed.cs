namespace Cairnwake.Engine;

/// <summary>Something drawn in the world, with a place of its own in the draw order instead of a panel's.</summary>
public abstract class Placed : Drawn
{
    public SortingLayer Layer { get; set; }
    public int Order { get; set; }
    public int Queue { get; set; } = DrawPlace.NormalQueue;
    public Colour Tint { get; set; } = Colour.White;
    public Look Look { get; set; } = Look.Plain;

    protected sealed override DrawPlace Place => new(Layer, Order, Queue);

    protected override bool IsVisible => Tint.A > 0;

    /// <summary>Takes over what the block holds; a tint that was never written to it leaves the own one.</summary>
    public void Wear(LookBlock block)
    {
        Tint = block.Tint ?? Tint;
        Look = block.Look;
    }
}
