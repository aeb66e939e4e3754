namespace Cairnwake.Game;

/// <summary>So much of something that the player gets.</summary>
public sealed record RewardBox(int itemId, int cnt)
{
    /// <summary>What it is called, and how many; of boxes there is only one. Nothing for what nobody knows.</summary>
    public string Text =>
        ItemManager.Instance.GetItemInfo(itemId) is not { } item ? ""
        : item.IsBox() ? item.Name
        : $"{item.Name} x{UtilFunc.CommaNumberString(cnt)}";
}

/// <summary>What the player gets together. The same thing twice is one reward, where it was first.</summary>
public sealed class RewardList : List<RewardBox>
{
    // The experience of the account, which is shown like a thing.
    const ePAY_TYPE UserExp = (ePAY_TYPE)6;

    /// <summary>What lies in no bag, by its names in an answer and in a box, in the order in which it is shown.</summary>
    static readonly (ePAY_TYPE Goods, string Account, string Box)[] Currencies =
    [
        (ePAY_TYPE.eGOLD, "addGold", "gold"), (ePAY_TYPE.eCASH_STONE, "addCash", "cash"), (ePAY_TYPE.eSEED, "addSeed", "seed"),
        (ePAY_TYPE.eSTAMINA, "addStamina", "stamina"), (UserExp, "addExp", ""), (ePAY_TYPE.eFRIEND_TOKEN, "addFriendToken", ""),
        (ePAY_TYPE.eHT_KEY, "addHTKey", ""), (ePAY_TYPE.eARENA_TOKEN, "addArenaToken", ""), (ePAY_TYPE.eDARK_TOKEN, "addDarkPice", ""),
        (ePAY_TYPE.eARENA_KEY, "addArenaKey", ""), (ePAY_TYPE.eMILEAGE, "addMileage", ""),
    ];

    public void AddReward(int itemId, int cnt)
    {
        int there = FindIndex(reward => reward.itemId == itemId);
        if (there < 0)
            Add(new RewardBox(itemId, cnt));
        else
            this[there] = new RewardBox(itemId, this[there].cnt + cnt);
    }

    /// <summary>All that an answer gave: money, things, and then what was in boxes. The player's account knows of it already.</summary>
    public void AddAll(Json answer)
    {
        foreach ((ePAY_TYPE goods, string member, _) in Currencies)
            if (answer["updateUserInfo"][member].Int is > 0 and var count)
                AddReward((int)goods, count);
        foreach (Json entry in answer["updateInvenInfo"])
            if (entry.Has("insertItemInfo"))
                AddNewItem(entry["insertItemInfo"]);
            else
                AddOwnedItem(entry["updateItemInfo"], "addCnt", "addExp");
        foreach (Json entry in answer["gachaBox"])
            AddFromBox(entry);
    }

    void AddNewItem(Json item)
    {
        if (ItemManager.Instance.GetItemInfo(item["itemId"].Int) is { } info)
            AddReward(info.m_nID, item[item.Has("exp") ? "exp" : "cnt"].Int);
    }

    /// <summary>More of a thing that the player has, by the first of these members that is there.</summary>
    void AddOwnedItem(Json change, params ReadOnlySpan<string> members)
    {
        if (UserInfo.Instance.GetItemSlot(change["id"].Int) is not { } owned)
            return;
        foreach (string member in members)
            if (change.Has(member))
            {
                AddReward(owned.itemInfo.m_nID, change[member].Int);
                return;
            }
    }

    void AddFromBox(Json content)
    {
        foreach ((ePAY_TYPE goods, _, string member) in Currencies)
            if (member.Length > 0 && content.Has(member))
            {
                AddReward((int)goods, content[member].Int);
                return;
            }
        if (ItemManager.Instance.GetItemInfo(content["insertItemInfo"]["itemId"].Int) is { } info)
            AddReward(info.m_nID, content["insertItemInfo"]["cnt"].Int);
        else
            AddOwnedItem(content["updateItemInfo"], "addCnt");
    }
}
