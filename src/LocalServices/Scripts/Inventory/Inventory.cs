/*
 * Locks and sells things in the player's inventory, enlarges it, and exchanges keepsakes for other
 * things; Thing finds an item by its inventory id, and refuses one that isn't there.
 */
namespace Cairnwake.LocalServices;

sealed class InventoryScripts : Scripts
{
    [Script("/inventory/lock.php")]
    void Lock() => Thing(Int("lockItemInvenId")).isLock = Flag("isLock") ? 1 : 0;

    /// <summary>Each piece has its price, whatever was made of it.</summary>
    [Script("/inventory/sell.php")]
    void Sell()
    {
        string[] ids = Text("itemInvenIds").Split(';');
        if (ids.Length > UIForgeItemSell.MAX_MAT_CNT)
            throw new Refusal("ERR_2");
        int gold = 0;
        foreach (string id in ids)
        {
            ItemRecord item = Thing(XmlRow.ToInt(id));
            if (Player.IsInUse(item))
                throw new Refusal("ERR_IN_USE");
            // Only things with an equip type are sold, dolls excepted.
            if (ItemManager.Instance.GetItemInfo(item.itemId) is not { m_eEquipType: not (ItemInfo.eEQUIP_TYPE.eNONE or ItemInfo.eEQUIP_TYPE.eDOLL) } info)
                throw new Refusal("ERR_2");
            gold += info.Price;
            // An id given twice is refused at its second turn, since the item has left the list by
            // then.
            Player.invenInfo.Remove(item);
        }
        Give(ePAY_TYPE.eGOLD, gold);
    }

    [Script("/inventory/add_inven_count.php")]
    void Enlarge()
    {
        TakeForNext(InvenLevelUpManager.Instance.GetLevelInfo(Player.invenLvl), InvenLevelUpManager.Instance.MaxLvl);
        Player.invenLvl++;
    }

    [Script("/pub/piece_change.php")]
    void ExchangeKeepsakes()
    {
        ItemRecord keepsakes = Thing(Int("matInvenId"));
        int count = Int("changeItemCnt");
        if (count < 1 || count > keepsakes.cnt || ItemManager.Instance.GetItemInfo(keepsakes.itemId) is not { } info || !info.IsKeepsake())
            throw new Refusal("ERR_2");
        // Three keepsakes cost three times CHANGE_PRICE in cash stones and the keepsakes
        // themselves, and bring three of what they are exchanged for.
        Take(ePAY_TYPE.eCASH_STONE, count * UIPubPieceChange.CHANGE_PRICE);
        Take((ePAY_TYPE)info.ID, count);
        Give(info.ExchangedFor, count);
        Tell("resultCode", "CODE_556");
    }
}
