namespace WebMassage;

/// <summary>Keeps a thing from being sold or used up, or lets it go again.</summary>
public sealed class LOCK_ITEM(ItemSlot item, int lockVal) : PacketBase
{
    public override void Send() => Post("/inventory/lock.php", new() { { "lockItemInvenId", item.id }, { "isLock", lockVal } });

    public override void Recv(WebCall resp, Json json)
    {
        Guide(GuideAchieveInfo.eTYPE.eEQUIP_SEAL);
        MergeUser(json);
        MergeItems(json);
        ShowNotices();
        PlaySound("se_lock");
    }
}

/// <summary>Sells things that nobody wears.</summary>
public sealed class SELL_ITEM(List<ItemSlot> m_ListTempItem) : PacketBase
{
    public override void Send()
    {
        if (m_ListTempItem.Count > 0)
            Post("/inventory/sell.php", new Form { { "itemInvenIds", string.Join(';', m_ListTempItem.Select(item => item.id)) } });
    }

    public override void Recv(WebCall resp, Json json)
    {
        MergeItems(json);
        MergeUserAndShow(json);
        TellResult(json);
    }
}

/// <summary>Makes the bag larger.</summary>
public sealed class ADD_INVENCOUNT : PacketBase
{
    public override void Send() => Post("/inventory/add_inven_count.php");

    public override void Recv(WebCall resp, Json json) => MergeUserAndShow(json);
}

/// <summary>Chooses one thing out of several that a letter or goods of a shop offer.</summary>
public sealed class ITEM_SELECT(bool isPost, int id, int itemId) : PacketBase
{
    public override void Send()
    {
        Form form = new() { { "isPost", isPost }, { isPost ? "postId" : "goodsId", id }, { "itemId", itemId } };
        if (!isPost && ShopManager.Instance.GetShopInfo(id) is { } goods)
            form.Add("price", goods.price);
        Post("/post/item_select.php", form);
    }

    public override void Recv(WebCall resp, Json json)
    {
        MergeItems(json);
        if (isPost)
            User.DeletePostInfo(id);
        MergeUserAndShow(json);
    }
}

/// <summary>Gives keepsakes of a hero away for something that helps its whole job.</summary>
public sealed class CHANGE_PIECE(int matInvenId, int changeItemCnt) : PacketBase
{
    public override void Send() => Post("/pub/piece_change.php", new Form { { "matInvenId", matInvenId }, { "changeItemCnt", changeItemCnt } });

    public override void Recv(WebCall resp, Json json)
    {
        MergeItems(json);
        MergeUserAndShow(json);
    }
}
