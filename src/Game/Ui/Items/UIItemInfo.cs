namespace Cairnwake.Game;

/// <summary>All about one thing.</summary>
[Screen("ui_item_info", ScreenPlace.PoppingDialog)]
public sealed class UIItemInfo : UnbuiltScreen
{
    [FromLayout] public ActiveOffGameObject btnExit;
    public UIItemIcon? itemIcon { get; set; }

    public ItemSlot? itemSlot { get; private set; }

    /// <summary>The player can do something with the thing here.</summary>
    public bool bVisibleBtn { get; set; }

    /// <summary>The figure of a thing that has one.</summary>
    public SkeletonObject? SkeletonObj { get; private set; }

    protected override void Created()
    {
        if (btnExit != null)
            btnExit.offGameObject = Object;
    }

    public void InitItemInfo() { }

    public void Load(ItemInfo itemInfo, ItemSlot? itemSlot) { }

    public void Load(ItemSlot itemSlot, bool bVisibleBtn, bool isVisibleCompare) { }

    public void VisibleBtn(bool visible) { }

    public void LoadLock(ItemSlot itemSlot) { }
}
