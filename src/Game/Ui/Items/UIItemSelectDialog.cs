namespace Cairnwake.Game;

/// <summary>Chooses one of several things.</summary>
[Screen("ui_item_select_dialog", ScreenPlace.Front)]
public sealed class UIItemSelectDialog : UnbuiltScreen
{
    /// <summary>It came with a letter, not from a shop.</summary>
    public bool IsPost { get; private set; }

    /// <summary>The letter or the goods that hold the choice, or the place that it is for.</summary>
    public int PostOrGoodsId { get; private set; }

    public void Load(bool IsPost, int ItemId, int PostOrGoodsId) => (this.IsPost, this.PostOrGoodsId) = (IsPost, PostOrGoodsId);
}
