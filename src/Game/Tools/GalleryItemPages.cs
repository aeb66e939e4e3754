namespace Cairnwake.Game;

/// <summary>The page of a thing for each kind: the gear with most to tell, a rune, goods, and a doll.</summary>
public sealed class GalleryItemPages : Component
{
    [FromLayout] UIItemInfo[] page;

    [Sample]
    void Fill()
    {
        List<ItemSlot> owned = UserInfo.Instance.ListInventory;
        ItemSlot?[] things =
        [
            owned.Where(item => item.itemInfo.IsGear()).MaxBy(item => item.itemInfo.arrOption.Count(option => option is not null) + item.statInfo.SGType.Count(spell => spell != eSTATUS.eNONE)),
            owned.Where(item => item.itemInfo.IsRune()).MaxBy(item => item.lvl),
            owned.Find(item => item.itemInfo.IsKeepsake()),
            owned.Find(item => item.itemInfo.m_eEquipType == ItemInfo.eEQUIP_TYPE.eDOLL),
        ];
        for (int i = 0; i < page.Length; i++)
        {
            page[i].Object.Active = true;
            page[i].InitItemInfo();
            if (things[i] is { } thing)
                page[i].Load(thing, false, false);
        }
    }
}
