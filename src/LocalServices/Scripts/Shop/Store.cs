namespace Cairnwake.LocalServices;

public sealed partial class Player
{
    /// <summary>How many boxes with gear and with keepsakes were drawn.</summary>
    [Unsent]
    public int gachaEquipCnt, gachaPieceCnt;

    /// <summary>The last of the draws that can be repeated until one is kept.</summary>
    [Unsent]
    public List<int> firstDiaGacha = [];
}

sealed class StoreScripts : Scripts
{
    ShopInfo Goods => field ??= ShopManager.Instance.GetShopInfo(Int("goodsId")) is { isSell: true } goods ? goods : throw new Refusal("ERR_2");

    [Script("/shop/buy.php")]
    void Buy()
    {
        bool isFirst = !Player.buyInfo.Exists(record => record.goodsId == Goods.id);
        PurchaseInfo? sold = PurchaseManager.Instance.GetPurchaseInfo(Goods.id);
        OfferRecord? offer = Offer(isPaid: sold is not null && !Server.IsOpen);
        if (ItemInfo.IsChoice(Goods.productType))
            throw new Refusal("ERR_2");
        if (Flag("isFree"))
            TakeFree();
        else if (sold is not null && Server.IsOpen)
            GiveAway();
        else if (sold is not null)
            Redeem(sold);
        else
            Pay(Goods, Flag("isSecondPayment"));

        if (ShopManager.Instance.GetPackageInfo(Goods.id) is { } package)
            Deliver(package, offer);
        else if (Draws.Of(Goods.productType).Count > 0)
            Draw();
        else
            Give(Goods.productType, Goods.GetCount(isFirst));
        Tell("isFirstBuy", isFirst ? 1 : 0);
    }

    /// <summary>Nobody shall pay the platform's store for what can't be had.</summary>
    [Script("/shop/request_payload.php")]
    void Request()
    {
        if (Offer(isPaid: false) is { } chosen)
            foreach (OfferRecord offer in Player.advPackageInfo.Where(offer => offer.transCnt == chosen.transCnt))
                offer.isAskedFor = offer == chosen ? 1 : 0;
        if (!PurchaseManager.Instance.IsInAppProduct(Goods.id))
            throw new Refusal("ERR_2");
        if (!Player.CanBuy(Goods))
            throw new Refusal("ERR_SOLD_OUT");
    }

    [Script("/shop/first_dia_gacha.php")]
    void DrawFirst()
    {
        if (Player.isFirstDiaGachaAble == 0)
            throw new Refusal("ERR_TAKEN");
        if (Goods.id != ShopManager.FirstDraw || Player.cash < Goods.price)
            throw new Refusal("ERR_2");
        Player.firstDiaGacha = [.. Enumerable.Range(0, Goods.productCnt).Select(_ => Unpack(Goods.productType, Job).ID)];
        Tell("firstDiaGacha", Player.firstDiaGacha);
    }

    [Script("/shop/first_dia_gacha_fix.php")]
    void KeepFirst()
    {
        if (Player.isFirstDiaGachaAble == 0 || Player.firstDiaGacha.Count == 0)
            throw new Refusal("ERR_TAKEN");
        Pay(ShopManager.Instance.GetShopInfo(ShopManager.FirstDraw)!, isTicket: false);
        foreach (int item in Player.firstDiaGacha)
            Player.AddThing(item);
        (Player.isFirstDiaGachaAble, Player.firstDiaGacha) = (0, []);
    }

    [Script("/shop/receive_shop_reward.php")]
    void TakeReward()
    {
        if (ShopManager.GetReward(Int("type")) is not { } item)
            throw new Refusal("ERR_2");
        if (Player.shopRewardVal < ShopManager.RewardPrice)
            throw new Refusal("ERR_TOO_EARLY");
        Player.shopRewardVal -= ShopManager.RewardPrice;
        Give(item, 1);
    }

    /// <summary>The chosen job, or any.</summary>
    int Job => Int("pickupJobId") is >= 1 and <= Draws.Jobs and var job ? job : AnyJob;

    void TakeFree()
    {
        if (Goods.BuyDateType != ShopInfo.eNEXT_BUY_TYPE.eFREE_BUY_DAY || Player.Purchases(Goods).remainCnt-- < 1)
            throw new Refusal("ERR_SOLD_OUT");
    }

    /// <summary>Where strangers play, nobody could prove that he has paid. So nobody does, and everybody gets as much as is sold.</summary>
    void GiveAway()
    {
        if (!Player.CanBuy(Goods))
            throw new Refusal("ERR_DELIVERED");
        Count(Goods);
        Player.shopRewardVal++;
    }

    /// <summary>Whoever has paid gets the goods, even if they can't be bought any more.</summary>
    void Redeem(PurchaseInfo sold)
    {
        if (Data.Find<Sale>(Text("receipt")) is not { } sale || sale.productId != sold.ProductId)
            throw new Refusal("ERR_2");
        if (sale.account != Player.account)
            throw new Refusal("ERR_BUYER");
        if (sale.isDelivered != 0)
            throw new Refusal("ERR_DELIVERED");
        sale.isDelivered = 1;
        if (Player.CanBuy(Goods))
            Count(Goods);
        Player.shopRewardVal++;
    }

    /// <summary>Draws for cash stones earn mileage, whoever pays for them with a ticket.</summary>
    void Pay(ShopInfo goods, bool isTicket)
    {
        if (!isTicket)
            base.Buy(goods);
        else if (goods.IsTicketTaken)
            Pay(goods, goods.secondPaymentType, goods.secondPrice);
        else
            throw new Refusal("ERR_2");
        Give(ePAY_TYPE.eMILEAGE, goods.Mileage);
        if (goods.Mileage > 0)
            Player.shopRewardVal++;
    }

    void Draw()
    {
        bool isGear = Goods.productType != Draws.Keepsake && Goods.productType != Draws.Doll;
        bool isChosen = Int("pickupJobId") > (int)eCHAR_JOB.eFIGHTER; // with fighters the store begins, and stays at them while the guide draws
        for (int i = 0; i < Goods.productCnt; i++)
            Player.AddThing((isGear && !isChosen && Player.gachaEquipCnt == 0 && i == 0 ? UnpackFirst() : Unpack(Goods.productType, Job)).ID);
        if (Goods.productType == Draws.Keepsake)
            Tell("gachaPieceCnt", Player.gachaPieceCnt += Goods.productCnt);
        else if (isGear)
            Tell("gachaEquipCnt", Player.gachaEquipCnt += Goods.productCnt);
    }

    /// <summary>The first gear that a player ever draws is for the hero who wears the least, unless another job was chosen.</summary>
    ItemInfo UnpackFirst()
    {
        HeroRecord poorest = Player.advInfo.MinBy(hero => Player.invenInfo.Count(item => item.useAdvInvenId == hero.id))!;
        int job = CharacterInfoManager.Instance.GetCharacterInfo(poorest.charId)!.JobID;
        ItemInfo thing;
        int tries = 100;
        do
            thing = Unpack(Goods.productType, job);
        while (--tries > 0 && !thing.IsWearable(job, poorest.trans));
        return thing;
    }

    /// <summary>Packages for levels open their rewards, those of days send a letter each day.</summary>
    void Deliver(PackageProduct package, OfferRecord? offer)
    {
        foreach ((int item, int count) in package.GetContent(Goods, offer?.advCharIndex ?? 0))
            Give(item, count);
        if (offer is not null)
            offer.isBuyAble = 0;
        if (LPManager.Instance.GetLPInfo(Goods.id) is not null && !Player.LPInfo.Exists(record => record["productId"] == Goods.id))
            Player.LPInfo.Add(new() { ["productId"] = Goods.id });
    }

    /// <summary>A hero's package has to be on offer. Once it is paid for, it is for the hero for whom it was asked, whatever the player looks at by then.</summary>
    OfferRecord? Offer(bool isPaid)
    {
        if (Goods.type != StoreTapButton.eTYPE.eADV_PACKAGE)
            return null;
        List<OfferRecord> offers = Player.advPackageInfo.FindAll(offer => Goods.id == ShopManager.GetHeroPackage(offer.transCnt) && (isPaid || offer.isBuyAble != 0));
        int hero = isPaid && offers.Find(offer => offer.isAskedFor != 0) is { } asked ? asked.advCharIndex : Int("advPackageCharIndex");
        if (hero != 0)
            offers.RemoveAll(offer => offer.advCharIndex != hero);
        return offers.Find(offer => isPaid || Now < offer.endDate) ?? throw new Refusal(offers.Count > 0 ? "ERR_OFFER" : "ERR_SOLD_OUT");
    }
}
