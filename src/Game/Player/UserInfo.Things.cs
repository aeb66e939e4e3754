namespace Cairnwake.Game;

/// <summary>What the player carries and has found: the inventory, the dolls, the collection book and the mail.</summary>
public sealed partial class UserInfo
{
    public ItemSlot? GetItemSlot(int itemInvenId) => m_DicInventory.GetValueOrDefault(itemInvenId);

    /// <summary>Prices and materials on the screen ask in every frame.</summary>
    public ItemSlot? GetItemSlotByItemId(int itemId)
    {
        foreach (ItemSlot item in ListInventory)
            if (item.itemInfo.m_nID == itemId)
                return item;
        return null;
    }

    /// <summary>Of the first stack alone.</summary>
    public int GetItemCountByItemId(int itemId) => GetItemSlotByItemId(itemId)?.cnt ?? 0;

    /// <summary>An item that is held already stays as it is.</summary>
    public void AddItem(ItemSlot? itemSlot)
    {
        if (itemSlot is not null && m_DicInventory.TryAdd(itemSlot.id, itemSlot))
            ListInventory.Add(itemSlot);
    }

    public void RemoveItem(ItemSlot? itemSlot)
    {
        if (itemSlot is not null && m_DicInventory.Remove(itemSlot.id))
            ListInventory.Remove(itemSlot);
    }

    /// <summary>What heroes wear as a rule takes no room, and dolls neither.</summary>
    public int GetInvenSize() => ListInventory.Count(item => item.GetUseAdvInfo(0) is null && item.itemInfo.m_eEquipType != ItemInfo.eEQUIP_TYPE.eDOLL);

    public List<ItemSlot> GetDollList() => ListInventory.FindAll(item => item.itemInfo.m_eEquipType == ItemInfo.eEQUIP_TYPE.eDOLL);

    /// <summary>What all dolls together give by being there.</summary>
    public float GetTotalDollHaveStat(eDOLL_STATUS eStat)
    {
        float total = 0;
        foreach (ItemSlot doll in GetDollList())
            if (DollManager.Instance.GetStatInfo(doll.itemInfo.m_nID, doll.lvl) is { } stats && stats.eHaveOptionType == eStat)
                total += stats.HaveOptionVal;
        return total;
    }

    /// <summary>The collection book, or what is new in it.</summary>
    public void ParseCollect(Json json)
    {
        if (json.Has("collectInfo"))
        {
            foreach (Json entry in json["collectInfo"])
                DicCollectInfo.TryAdd(entry["collectId"].Int, new(entry["collectId"].Int, entry["collectFlag"].Int, entry["rewardFlag"].Int));
        }
        else if (json.Has("updateCollectInfo"))
        {
            foreach (Json entry in json["updateCollectInfo"])
                if (GetCollectInfo(entry["collectId"].Int) is not { } info)
                    continue;
                else if (entry.Has("collectFlag"))
                    info.CollectFlag = entry["collectFlag"].Int;
                else if (entry.Has("rewardFlag"))
                    info.RewardFlag = entry["rewardFlag"].Int;
        }
        else if (json.Has("allClearCollectType"))
        {
            foreach (UserCollectInfo info in DicCollectInfo.Values)
                if (UserCollectInfo.TabOf(info.CollectId) == (DictionaryUISet.eTYPE)json["allClearCollectType"].Int)
                    info.RewardFlag = info.CollectFlag;
        }
    }

    /// <summary>Notes in the collection book what the player has got.</summary>
    public void AddCollect(ItemInfo? itemInfo)
    {
        if (itemInfo is null || !itemInfo.IsEquipmentItem() || itemInfo.CollectId == 0)
            return;
        if (!DicCollectInfo.TryGetValue(itemInfo.CollectId, out UserCollectInfo? info))
            DicCollectInfo.Add(itemInfo.CollectId, info = new(itemInfo.CollectId, 0, 0));
        info.CollectFlag |= 1 << itemInfo.CollectIndex - 1;
    }

    public UserCollectInfo? GetCollectInfo(int collectId) => DicCollectInfo.GetValueOrDefault(collectId);

    /// <summary>The reward for having found the item waits.</summary>
    public bool IsCollectRewardAble(ItemInfo itemInfo) =>
        GetCollectInfo(itemInfo.CollectId) is { } info && info.IsCollect(itemInfo.CollectIndex) && !info.IsReward(itemInfo.CollectIndex);

    public bool IsCollectRewardAble(DictionaryUISet.eTYPE eType) =>
        DicCollectInfo.Values.Any(info => info.RewardFlag != info.CollectFlag && UserCollectInfo.TabOf(info.CollectId) == eType);

    public bool IsCollectRewardAble() => DicCollectInfo.Values.Any(info => info.RewardFlag != info.CollectFlag);

    /// <summary>Replaces the mailbox.</summary>
    public void ParsePost(Json json)
    {
        m_listPostInfo.Clear();
        m_listPostInfo.Append(json["postInfo"]);
        IsNewPost = m_listPostInfo.Count > 0;
    }

    public void DeletePostInfo(int postId) => DeletePostInfo(m_listPostInfo.Find(letter => letter.id == postId));

    public void DeletePostInfo(PostInfo? postInfo)
    {
        if (postInfo is not null)
            m_listPostInfo.Remove(postInfo);
        IsNewPost &= m_listPostInfo.Count > 0;
    }
}
