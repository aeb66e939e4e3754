namespace WebMassage;

/// <summary>Pays for other goods in all its places.</summary>
public sealed class SPECIAL_SHOP_INIT : PacketBase
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eSPECIAL_SHOP_INIT)]
    static PacketBase? Chosen(UIDialogBtn asked) => new SPECIAL_SHOP_INIT();

    public override void Send() => Post("/shop/special_shop_init.php");

    public override void Recv(WebCall resp, Json json)
    {
        MergeUserAndShow(json);
        Screens.StoreUI.LoadSpecialShop(json, true);
    }
}

/// <summary>Pays for one more place.</summary>
public sealed class SPECIAL_SHOP_ADD : PacketBase
{
    public override void Send() => Post("/shop/special_shop_add.php");

    public override void Recv(WebCall resp, Json json)
    {
        MergeUserAndShow(json);
        Screens.CloseDialog();
        Screens.StoreUI.LoadSpecialShop(json, false);
        ShowDone(Text("CODE_571"));
    }
}

/// <summary>Buys what lies in a place, from 1 on, if it is still what the player has seen there.</summary>
public sealed class SPECIAL_SHOP_BUY(int index, SpecialShopInfo? seen = null) : PacketBase
{
    public override void Send()
    {
        if (index == 0)
            return;
        Form form = new() { { "buyIndex", index } };
        if (seen is not null)
        {
            form.Add("itemId", seen.itemId);
            form.Add("price", seen.price);
        }
        Post("/shop/special_shop_buy.php", form);
    }

    public override void Recv(WebCall resp, Json json)
    {
        Screens.CloseDialog();
        MergeItems(json);
        if (MergeUser(json))
            ShowNotices();
        PlaySound("se_item_buy");
        ShowRewards(json, "CODE_277");
        Screens.StoreUI.LoadSpecialShop(json, false);
    }

    /// <summary>Something else lies there by now, so the store shows it.</summary>
    public override void Error(Json json)
    {
        base.Error(json);
        if (json["errorCode"].Text != "ERR_OFFER")
            return;
        Screens.CloseDialog();
        new SPECIAL_SHOP_LOAD(false).Send();
    }
}

/// <summary>Buys from the merchant who came by after a battle.</summary>
public sealed class STAGE_SHOP_BUY(StageShopInfo stageShopInfo) : PacketBase
{
    public override void Send() => Post("/game/stage_shop_buy.php", new Form { { "selectShopIndex", stageShopInfo.id } });

    public override void Recv(WebCall resp, Json json)
    {
        Screens.CloseDialog();
        if (MergeUser(json))
            ShowNotices();
        MergeItems(json);
        stageShopInfo.isBuy = true;
        if (Screens.UICamPanel.Alive() is { } battle)
            battle.m_Reward.RewardShop.uiSpecialBox[stageShopInfo.id].SetSoldOut(true);
        PlaySound("se_item_buy");
        ShowRewards(json, "CODE_277");
    }
}
