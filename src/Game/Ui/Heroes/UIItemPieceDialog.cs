namespace Cairnwake.Game;

/// <summary>What the pieces of a hero are good for.</summary>
[Screen("ui_item_piece_dialog", ScreenPlace.Dialog)]
public sealed class UIItemPieceDialog : UnbuiltScreen
{
    public void Load(ItemSlot itemSlot) { }
}
