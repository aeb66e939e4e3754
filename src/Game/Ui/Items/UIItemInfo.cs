namespace Cairnwake.Game;

/// <summary>All about one thing.</summary>
public sealed partial class UIItemInfo : UnbuiltScreen
{
    [FromLayout] public ActiveOffGameObject btnExit;
    public UIItemIcon? itemIcon { get; set; }

    /// <summary>The player can do something with the thing here.</summary>
    public bool bVisibleBtn { get; set; }

    /// <summary>The figure of a thing that has one.</summary>
    public SkeletonObject? SkeletonObj { get; private set; }

    public void InitItemInfo() { }

    public void Load(ItemInfo itemInfo, ItemSlot? itemSlot) { }

    public void Load(ItemSlot itemSlot, bool bVisibleBtn, bool isVisibleCompare) { }

    public void VisibleBtn(bool visible) { }

    public void LoadLock(ItemSlot itemSlot) { }
}
