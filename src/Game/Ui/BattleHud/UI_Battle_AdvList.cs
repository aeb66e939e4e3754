namespace Cairnwake.Game;

/// <summary>Those who act next, in their order.</summary>
public sealed class UI_Battle_AdvList : UnbuiltPart
{
    /// <summary>All of the list.</summary>
    [FromLayout] public TouchBox Collider;

    public void PosInit() { }
}
