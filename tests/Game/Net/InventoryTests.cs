/*
 * Taps the icon of an item on its open page and checks after each tap that the item in memory, the
 * lock mark on the icon and the stored player agree.
 */
namespace Cairnwake.Tests;

public sealed class InventoryTests : RequestTest
{
    public InventoryTests() : base(isVeteran: true) => UnbuiltScreen.CountAsBuilt = true;

    /// <summary>The large icon on the page of a thing, while the player can do something there.</summary>
    [Fact]
    public void A_touch_locks_a_piece_of_equipment_and_unlocks_it()
    {
        // An unlocked piece is needed, since the taps below expect to lock first and unlock
        // second.
        ItemSlot sword = UserInfo.Instance.ListInventory.Find(item => item.itemInfo.IsEquipmentItem() && !item.IsLock)!;
        UIItemInfo page = Hub.UIItemInfo;
        page.Object.Active = true;
        page.Object.Add<Panel>().Order = 40;
        UIItemIcon icon = page.itemIcon = ResourceManager.CreateInstance<UIItemIcon>("MainMenu", "UIItemIcon")!;
        icon.Object.Parent = page.Object;
        icon.SetIcon(sword, true, true);
        new Layout("<Camera is='TouchCamera'/>").Make();

        // The buttons of the page are not visible yet, so this touch must change nothing.
        Touch();
        Assert.Equal((false, false), (sword.IsLock, icon.IsClickAble()));
        page.bVisibleBtn = true;
        Touch();
        Assert.Equal((true, true, 1), (sword.IsLock, icon.iconLock.Object.Active, Stored.invenInfo.Find(item => item.id == sword.id)!.isLock));
        Touch();
        Assert.Equal((false, false, 0), (sword.IsLock, icon.iconLock.Object.Active, Stored.invenInfo.Find(item => item.id == sword.id)!.isLock));

        // The page still shows its buttons here, so it is the kind of item alone that makes the
        // icon refuse.
        icon.SetIcon(UserInfo.Instance.ListInventory.Find(item => item.itemInfo.m_eEquipType == ItemInfo.eEQUIP_TYPE.eNONE)!, true, true);
        Assert.False(icon.IsClickAble());

        void Touch()
        {
            // The wait gives the request time to be answered before the stored player is looked
            // at.
            Finger("down 0,0; up");
            Seconds(0.4f);
        }
    }
}
