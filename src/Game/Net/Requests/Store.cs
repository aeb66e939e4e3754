namespace WebMassage;

/// <summary>A request about goods of the store. In a draw with a choice, the player has chosen a job.</summary>
public abstract class StoreRequest(int goodsId, eCHAR_JOB? job = null) : PacketBase
{
    protected int GoodsId { get; } = goodsId;

    protected ShopInfo? Goods { get; } = ShopManager.Instance.GetShopInfo(goodsId);

    protected void AddJob(Form form)
    {
        if (Goods is { productType: Draws.ChosenGear } && job is { } chosen)
            form.Add("pickupJobId", chosen);
    }

    /// <summary>A hero's package is for the hero for whom it is offered now.</summary>
    protected void AddHero(Form form)
    {
        if (Goods is { type: StoreTapButton.eTYPE.eADV_PACKAGE } && User.OfferedPackage is { } offer)
            form.Add("advPackageCharIndex", offer.AdvCharIndex);
    }
}

/// <summary>Buys goods of any shop. Those for real money were paid for before, and come for the receipt.</summary>
public sealed class BUY_ITEM(int goodsId, bool isFree, bool isContinue, eCHAR_JOB? job = null) : StoreRequest(goodsId, job)
{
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
        MergeNewHero(json);
        MergeItems(json);
        MergeUserAndShow(json);
        PurchaseManager.Instance.ConfirmPendingPurchase(GoodsId);
        GuideToDraws();
        if (Reports.TryGetValue(GoodsId, out string? report))
            MessageManager.Instance.SendEventAnalytics(report);
        MessageManager.Instance.ReportCount("Gacha_Equ", json["gachaEquipCnt"].Int);
        MessageManager.Instance.ReportCount("Gacha_Hero_", json["gachaPieceCnt"].Int);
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
}

/// <summary>Asks whether goods can be had for real money before the platform's store takes it.</summary>
public sealed class REQUEST_PAYLOAD(int goodsId) : StoreRequest(goodsId)
{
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
            PurchaseManager.Deliver(json["buyGoodsId"].Int);
        else
            PurchaseManager.Instance.Buy(GoodsId);
    }
}

/// <summary>Draws for cash stones for the first time. The player may draw again until one draw is kept, and gets nothing before.</summary>
public sealed class FIRST_DIA_GACHA(int goodsId, eCHAR_JOB? job = null) : StoreRequest(goodsId, job)
{
    public override void Send()
    {
        Form form = new() { { "goodsId", GoodsId } };
        AddJob(form);
        Post("/shop/first_dia_gacha.php", form);
    }

    public override void Recv(WebCall resp, Json json) { }
}

/// <summary>Keeps the last of these draws, and pays for it.</summary>
public sealed class FIRST_DIA_GACHA_FIX : PacketBase
{
    public override void Send() => Post("/shop/first_dia_gacha_fix.php");

    public override void Recv(WebCall resp, Json json)
    {
        MergeUser(json);
        MergeItems(json);
        ShowNotices();
    }
}

/// <summary>Takes a reward for having bought much.</summary>
public sealed class SHOP_MILEAGE(int type) : PacketBase
{
    public override void Send() => Post("/shop/receive_shop_reward.php", new Form { { "type", type } });

    public override void Recv(WebCall resp, Json json)
    {
        MergeItems(json);
        MergeUserAndShow(json);
    }
}
