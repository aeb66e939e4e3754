namespace Cairnwake.LocalServices;

public sealed partial class Player
{
    [Update("buyInfo")]
    public List<PurchaseRecord> buyInfo = [];

    [Update("buffInfo")]
    public List<BuffRecord> buffInfo = [];

    [Update("advPackageInfo")]
    public List<OfferRecord> advPackageInfo = [];

    /// <summary>1 while the first draw for cash stones is on offer.</summary>
    public int isFirstDiaGachaAble;
    public int shopRewardVal;

    /// <summary>The special store has this many places, and was exchanged so often today.</summary>
    public int specialShopSlot, specialShopInitCnt;
    public DateTime specialShopInitDate;

    /// <summary>How often the player can still buy goods that are sold only so often.</summary>
    internal PurchaseRecord Purchases(ShopInfo goods)
    {
        PurchaseRecord? record = buyInfo.Find(record => record.goodsId == goods.id);
        if (record is null)
            buyInfo.Add(record = new PurchaseRecord { goodsId = goods.id, remainCnt = goods.BuyDateVal });
        return record;
    }

    /// <summary>A package for a hero is offered once for each; that isn't counted here.</summary>
    internal bool CanBuy(ShopInfo goods) => goods.type == StoreTapButton.eTYPE.eADV_PACKAGE
        || buyInfo.Find(record => record.goodsId == goods.id) is not { } record || goods.IsBuyAbleAgain(record.remainCnt);

    /// <summary>Some goods can be bought again each day, others each Monday.</summary>
    internal void RenewPurchases(DateTime now)
    {
        foreach (PurchaseRecord record in buyInfo)
            if (ShopManager.Instance.GetShopInfo(record.goodsId) is { } goods
                && (goods.BuyDateType is ShopInfo.eNEXT_BUY_TYPE.eDAY_BUY or ShopInfo.eNEXT_BUY_TYPE.eFREE_BUY_DAY || goods.BuyDateType == ShopInfo.eNEXT_BUY_TYPE.eWEEK_BUY && NextMonday(LastDay) <= now))
                record.remainCnt = goods.BuyDateVal;
    }
}

public abstract partial class Scripts
{
    /// <summary>A hero who has just come or was reborn brings a package on offer.</summary>
    protected void OfferPackage(HeroRecord hero)
    {
        if (ShopManager.Instance.GetShopInfo(ShopManager.GetHeroPackage(hero.trans)) is not { isSell: true })
            return;
        int index = hero.HeroIndex;
        if (Player.advPackageInfo.Find(offer => offer.advCharIndex == index) is not { } offer)
            Player.advPackageInfo.Add(offer = new OfferRecord { advCharIndex = index });
        (offer.transCnt, offer.isBuyAble, offer.endDate) = (hero.trans, 1, Now + OfferRecord.Lasts);
        Tell("isOpenAdvPackage", 1);
    }

    /// <summary>Takes the price of goods, if the player can still buy them. What costs real money is paid elsewhere.</summary>
    protected void Buy(ShopInfo goods)
    {
        if (!goods.isSell || goods.paymentType == ePAY_TYPE.eCASH)
            throw new Refusal("ERR_2");
        Pay(goods, goods.paymentType, goods.price);
    }

    /// <summary>The game tells the price that the player has seen, for it may have older tables.</summary>
    protected void Pay(ShopInfo goods, ePAY_TYPE type, int price)
    {
        if (Text("price").Length > 0 && Int("price") != price)
            throw new Refusal("ERR_PRICE");
        Count(goods);
        Take(type, price);
    }

    /// <summary>Notes a purchase, unless there have been too many.</summary>
    protected void Count(ShopInfo goods)
    {
        if (!Player.CanBuy(goods))
            throw new Refusal("ERR_SOLD_OUT");
        PurchaseRecord record = Player.Purchases(goods);
        if (goods.BuyDateType == ShopInfo.eNEXT_BUY_TYPE.eATTEND)
            record.remainCnt = goods.BuyDateVal;
        else if (goods.IsLimited && goods.type != StoreTapButton.eTYPE.eADV_PACKAGE)
            record.remainCnt--;
    }

    /// <summary>Packages that last bring something on each day that the player comes.</summary>
    protected void SendDailyGoods()
    {
        foreach (PurchaseRecord record in Player.buyInfo)
        {
            if (record.remainCnt < 1 || ShopManager.Instance.GetShopInfo(record.goodsId) is not { BuyDateType: ShopInfo.eNEXT_BUY_TYPE.eATTEND })
                continue;
            record.remainCnt--;
            foreach ((int item, int count) in ShopManager.Instance.GetPackageInfo(record.goodsId)?.GetDailyContent() ?? [])
                Mail("POST_GOODS_TITLE", "POST_GOODS_MEMO", item, count);
        }
    }
}

/// <summary>How often goods can still be bought.</summary>
public sealed class PurchaseRecord
{
    public int goodsId, remainCnt;
}

public sealed class BuffRecord
{
    public int buffId;
    public DateTime startDate, endDate;
}

/// <summary>A package for one of the heroes.</summary>
public sealed class OfferRecord
{
    internal static readonly TimeSpan Lasts = TimeSpan.FromDays(2);

    public int advCharIndex, transCnt, isBuyAble;

    /// <summary>1 for the hero whose package is being paid for; there may be the same for others.</summary>
    public int isAskedFor;
    public DateTime endDate;
}
