namespace Cairnwake.Game;

/// <summary>Exchanges pieces of heroes.</summary>
public sealed partial class UIPubPieceChange : UnbuiltScreen
{
    public void Init(ItemSlot itemSlot) { }

    public void Init(CharInfo charInfo) { }
}
