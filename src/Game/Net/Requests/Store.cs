namespace WebMassage;

/// <summary>A request about goods of the store.</summary>
public abstract class StoreRequest(int goodsId) : PacketBase
{
    protected int GoodsId { get; } = goodsId;

    protected ShopInfo? Goods { get; } = ShopManager.Instance.GetShopInfo(goodsId);

    /// <summary>In a draw with a choice the player has chosen a job.</summary>
    protected void AddJob(Form form)
    {
        if (Goods is { productType: Draws.ChosenGear } && Screens.IsStoreActive())
            form.Add("pickupJobId", Screens.StoreUI.ePickupType);
    }

    /// <summary>A hero's package is bought in its own dialog, which knows the hero.</summary>
    protected void AddHero(Form form)
    {
        if (Goods is { type: StoreTapButton.eTYPE.eADV_PACKAGE } && Screens.IsAdvPackageDialogActive() && Screens.UIAdvPackageDialog.packageInfo is { } offer)
            form.Add("advPackageCharIndex", offer.AdvCharIndex);
    }
}

/// <summary>Buys goods of any shop. Those for real money were paid for before, and come for the receipt.</summary>
public sealed class BUY_ITEM(int goodsId, bool isFree, bool isContinue) : StoreRequest(goodsId)
{
    const int IronChests = 811;

    static readonly Dictionary<int, string> Reports = new()
    {
        [301] = "Buy_Gold_1",
        [302] = "Buy_Gold_2",
        [303] = "Buy_Gold_3",
        [304] = "Buy_Gold_4",
        [801] = "Buy_Key_2",
        [803] = "Buy_Key_1",
        [805] = "Buy_LegendChest",
        [806] = "Buy_HeroPiece",
        [807] = "Buy_Growth",
    };

    public override void Send()
    {
        Form form = new() { { "goodsId", GoodsId }, { "isFree", isFree }, { "isContinue", isContinue } };
        if (Goods is not null)
        {
            AddJob(form);
            AddHero(form);
            form.Add("price", Goods.Payment.Price);
            form.Add("isSecondPayment", Goods.IsPaidWithTicket);
        }
        if (PurchaseManager.Instance.GetReceipt(GoodsId) is { } receipt)
            form.Add("receipt", receipt);
        Post("/shop/buy.php", form);
    }

    public override void Recv(WebCall resp, Json json)
    {
        PurchaseManager.Instance.ConfirmPendingPurchase(GoodsId);
        Screens.CloseDialog();
        GuideToDraws();
        if (Reports.TryGetValue(GoodsId, out string? report))
            MessageManager.Instance.SendEventAnalytics(report);
        MessageManager.Instance.ReportCount("Gacha_Equ", json["gachaEquipCnt"].Int);
        MessageManager.Instance.ReportCount("Gacha_Hero_", json["gachaPieceCnt"].Int);
        MergeNewHero(json);
        MergeItems(json);
        if (Goods is not null)
            Show(Goods, json);
        if (MergeUser(json))
            ShowNotices();
        Screens.Hide<UIPackageBuyDialog>();
        if (Goods is { type: StoreTapButton.eTYPE.eADV_PACKAGE })
            Screens.Hide<UIAdvPackageDialog>();
    }

    /// <summary>What was paid for and handed out before is only still to be confirmed; what another account has paid for waits for it.</summary>
    public override void Error(Json json)
    {
        string? code = json["errorCode"].Text;
        if (code == "ERR_BUYER")
            PurchaseManager.Instance.ForgetReceipt(GoodsId);
        if (code == "ERR_DELIVERED")
            PurchaseManager.Instance.ConfirmPendingPurchase(GoodsId);
        if (code is not ("ERR_BUYER" or "ERR_DELIVERED") || Goods is null || PurchaseManager.CanAskFor(Goods))
            base.Error(json); // else the player has asked for nothing
    }

    void GuideToDraws()
    {
        if (GoodsId is >= 101 and <= 104)
            Guide(GuideAchieveInfo.eTYPE.eSHOP_EQUIP_GACHA);
        else if (GoodsId is 105 or 106)
            Guide(GuideAchieveInfo.eTYPE.eSHOP_PIECE_GACHA);
        else if (GoodsId is 107 or 108)
            Guide(GuideAchieveInfo.eTYPE.eSHOP_CREATURE_GACHA);
    }

    /// <summary>Boxes are opened in a scene of their own, all else is shown as a reward.</summary>
    void Show(ShopInfo goods, Json json)
    {
        bool isBox = goods.productType is >= 1000 and < 2000;
        if (isBox && json.Has("updateInvenInfo"))
        {
            if (goods.type == StoreTapButton.eTYPE.ePICK || goods.id == IronChests)
            {
                if (goods.id is 107 or 108)
                    Screens.OpenCreatureSpawn(goods.id, json);
                else
                    Screens.BuyEquipEvent(goods.id, json, false);
                return;
            }
            PlaySound();
            ShowRewards(json, "CODE_336");
        }
        if (isBox || goods.productType == 2000)
            return;
        if (SoundOf(goods.productType) is { } sound)
            PlaySound(sound);
        if (goods.type is StoreTapButton.eTYPE.eADV_PACKAGE or StoreTapButton.eTYPE.ePACKGAE)
            ShowContent(goods, json);
        else
            Screens.ShowRewardPopup(goods, json["isFirstBuy"].Int == 1, Text("CODE_336"));
        PlaySound();
    }

    /// <summary>Some packages bring all that they hold by letter.</summary>
    static void ShowContent(ShopInfo package, Json json)
    {
        RewardList content = [];
        content.AddAll(json);
        if (content.Count > 0)
            Screens.ShowRewardPopup(json, package.productName);
        else
            Screens.ShowRewardPopup(Text("CODE_336"), Text("CODE_610", package.productName));
    }

    static string? SoundOf(int product) => (ePAY_TYPE)product switch
    {
        ePAY_TYPE.eGOLD => "se_gold_buy",
        ePAY_TYPE.eCASH_STONE => "se_diamond_buy",
        ePAY_TYPE.eSTAMINA => "se_key_buy",
        _ => ItemManager.Instance.GetItemInfo(product) is null ? null : "se_achievement",
    };
}

/// <summary>Asks whether goods can be had for real money before the platform's store takes it.</summary>
public sealed class REQUEST_PAYLOAD(int goodsId) : StoreRequest(goodsId)
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eGUEST_BUY)]
    static PacketBase? Chosen(UIDialogBtn asked) => asked.goodsId == 0 ? null : new REQUEST_PAYLOAD(asked.goodsId);

    public override void Send()
    {
        if (Goods is null)
            return;
        Form form = new() { { "goodsId", GoodsId } };
        AddHero(form);
        Post("/shop/request_payload.php", form);
    }

    public override void Recv(WebCall resp, Json json)
    {
        if (json.Has("buyGoodsId"))
            new BUY_ITEM(json["buyGoodsId"].Int, false, false).Send();
        else
            PurchaseManager.Instance.Buy(GoodsId);
    }
}

/// <summary>Draws for cash stones for the first time. The player may draw again until one draw is kept, and gets nothing before.</summary>
public sealed class FIRST_DIA_GACHA(int goodsId) : StoreRequest(goodsId)
{
    public override void Send()
    {
        Form form = new() { { "goodsId", GoodsId } };
        AddJob(form);
        Post("/shop/first_dia_gacha.php", form);
    }

    public override void Recv(WebCall resp, Json json)
    {
        Screens.CloseDialog();
        if (Goods is { type: StoreTapButton.eTYPE.ePICK })
            Screens.BuyEquipEvent(GoodsId, json, true);
    }
}

/// <summary>Keeps the last of these draws, and pays for it.</summary>
public sealed class FIRST_DIA_GACHA_FIX : PacketBase
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eFIRST_DIA_GACHA_FIX)]
    static PacketBase? Chosen(UIDialogBtn asked) => new FIRST_DIA_GACHA_FIX();

    public override void Send() => Post("/shop/first_dia_gacha_fix.php");

    public override void Recv(WebCall resp, Json json)
    {
        MergeUser(json);
        MergeItems(json);
        Screens.CloseBuyEquipEvent();
        ShowNotices();
    }
}

/// <summary>Takes a reward for having bought much.</summary>
public sealed class SHOP_MILEAGE(int type) : PacketBase
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eMILEAGE)]
    static PacketBase? Chosen(UIDialogBtn asked) => asked.slotNum == 0 ? null : new SHOP_MILEAGE(asked.slotNum);

    public override void Send() => Post("/shop/receive_shop_reward.php", new Form { { "type", type } });

    public override void Recv(WebCall resp, Json json)
    {
        MergeUserAndShow(json);
        MergeItems(json);
        PlaySound();
        ShowRewards(json, "CODE_712");
    }
}
