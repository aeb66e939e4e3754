namespace Cairnwake.Game;

/// <summary>What the pieces of a hero are good for.</summary>
public sealed partial class UIItemPieceDialog : UnbuiltScreen
{
    public void Load(ItemSlot itemSlot) { }
}
