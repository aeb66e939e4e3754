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
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eSELL)]
    static PacketBase? Chosen(UIDialogBtn asked) => asked.listItemSlot is { Count: > 0 } items ? new SELL_ITEM(items) : null;

    public override void Send()
    {
        if (m_ListTempItem.Count > 0)
            Post("/inventory/sell.php", new Form { { "itemInvenIds", string.Join(';', m_ListTempItem.Select(item => item.id)) } });
    }

    public override void Recv(WebCall resp, Json json)
    {
        MergeUser(json);
        if (json.Has("updateInvenInfo"))
        {
            MergeItems(json);
            ShowSale(json);
        }
        if (json["resultCode"].Text is { } result)
            Notice(Text(result));
        PlaySound("se_gold_buy");
        ShowNotices();
    }

    /// <summary>Where things are sold one after the other, the gold rises without a word.</summary>
    static void ShowSale(Json json)
    {
        Screens.CloseDialog();
        if (Screens.IsForgeActive() && Screens.ForgeUI.IsActiveSell())
        {
            Screens.ForgeUI.UIForgeSell.Init(false);
            Screens.ForgeUI.UIForgeSell.StartSellAni(json["updateUserInfo"]["addGold"].Int);
        }
        else
        {
            ShowRewards(json, "CODE_341");
        }
    }
}

/// <summary>Makes the bag larger.</summary>
public sealed class ADD_INVENCOUNT : PacketBase
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eADDINVEN)]
    static PacketBase? Chosen(UIDialogBtn asked) => new ADD_INVENCOUNT();

    public override void Send() => Post("/inventory/add_inven_count.php");

    public override void Recv(WebCall resp, Json json)
    {
        int before = User.InvenMaxCount;
        if (!MergeUser(json))
            return;
        Screens.CloseDialog();
        int room = User.InvenMaxCount;
        Screens.ShowLevelUpPopup(Text("CODE_1090"), Text("CODE_569", $"{before}", $"{room}", $"{room - before}"),
            Text("CODE_1091", $"{User.GetInvenSize()}", $"{room}", User.IsInvenFull(false) ? ColorPalette.STAT_RED_COLOR_16 : "ffffff"));
        ShowNotices();
    }
}

/// <summary>Chooses one thing out of several that a letter or goods of a shop offer.</summary>
public sealed class ITEM_SELECT(bool isPost, int id, int itemId) : PacketBase
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eITEM_SELECT_TOKEN)]
    static PacketBase? Chosen(UIDialogBtn asked)
    {
        UIItemSelectDialog choice = Screens.UIItemSelectDialog;
        return asked.itemInfo is { } item ? new ITEM_SELECT(choice.IsPost, choice.PostOrGoodsId, item.m_nID) : null;
    }

    public override void Send()
    {
        Form form = new() { { "isPost", isPost }, { isPost ? "postId" : "goodsId", id }, { "itemId", itemId } };
        if (!isPost && ShopManager.Instance.GetShopInfo(id) is { } goods)
            form.Add("price", goods.price);
        Post("/post/item_select.php", form);
    }

    public override void Recv(WebCall resp, Json json)
    {
        MergeUser(json);
        MergeItems(json);
        if (isPost)
            CloseChoice(id);
        else
            CloseChoice();
        ShowRewards(json, "CODE_739");
        PlaySound();
        ShowNotices();
    }
}

/// <summary>Gives keepsakes of a hero away for something that helps its whole job.</summary>
public sealed class CHANGE_PIECE(int matInvenId, int changeItemCnt) : PacketBase
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.ePIECE_CHANGE)]
    static PacketBase? Chosen(UIDialogBtn asked) => asked.itemSlot is { } pieces ? new CHANGE_PIECE(pieces.id, asked.slotNum) : null;

    public override void Send() => Post("/pub/piece_change.php", new Form { { "matInvenId", matInvenId }, { "changeItemCnt", changeItemCnt } });

    public override void Recv(WebCall resp, Json json) => MergeExchange(json, "CODE_556");
}
