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
    public int advCharIndex, transCnt, isBuyAble;
    public DateTime endDate;
}
