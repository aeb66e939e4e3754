namespace Cairnwake.Game;

/// <summary>Exchanges pieces of heroes.</summary>
[Screen("ui_piece_change", ScreenPlace.PoppingDialog)]
public sealed class UIPubPieceChange : UnbuiltScreen
{
    /// <summary>In cash stones, for each piece.</summary>
    public const int CHANGE_PRICE = 5;

    public void Init(ItemSlot itemSlot) { }

    public void Init(CharInfo charInfo) { }
}
