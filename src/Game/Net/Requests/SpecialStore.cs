namespace WebMassage;

/// <summary>Pays for other goods in all its places.</summary>
public sealed class SPECIAL_SHOP_INIT : PacketBase
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eSPECIAL_SHOP_INIT)]
    static PacketBase? Chosen(UIDialogBtn asked) => new SPECIAL_SHOP_INIT();

    public override void Send() => Post("/shop/special_shop_init.php");

    public override void Recv(WebCall resp, Json json)
    {
        MergeUserAndShow(json, isMaterialKept: true);
        Screens.StoreUI.LoadSpecialShop(json, true);
    }
}

/// <summary>Pays for one more place.</summary>
public sealed class SPECIAL_SHOP_ADD : PacketBase
{
    public override void Send() => Post("/shop/special_shop_add.php");

    public override void Recv(WebCall resp, Json json)
    {
        MergeUserAndShow(json, isMaterialKept: true);
        Screens.CloseDialog();
        Screens.StoreUI.LoadSpecialShop(json, false);
        Screens.ShowRewardPopup(TextManager.Instance.GetClientInternalText("CODE_1"), Text("CODE_571"));
        PlaySound();
    }
}

/// <summary>Buys what lies in a place, from 1 on.</summary>
public sealed class SPECIAL_SHOP_BUY(int index) : PacketBase
{
    public override void Send()
    {
        if (index != 0)
            Post("/shop/special_shop_buy.php", new Form { { "buyIndex", index } });
    }

    public override void Recv(WebCall resp, Json json)
    {
        MergeItems(json);
        if (MergeUser(json))
            ShowNotices();
        PlaySound("se_item_buy");
        ShowRewards(json, "CODE_277");
        RefreshTopBar(isMaterialKept: true);
        Screens.StoreUI.LoadSpecialShop(json, false);
    }
}
