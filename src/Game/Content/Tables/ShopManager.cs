using System.Xml;

namespace Cairnwake.Game;

/// <summary>Goods of the store or of one of its side shops.</summary>
public sealed class ShopInfo : ITableRow
{
    /// <summary>How often they can be bought.</summary>
    public enum eNEXT_BUY_TYPE { eNONE, eDAY_BUY, eWEEK_BUY, eLIMIT_COUNT, eFREE_BUY_DAY, eATTEND }

    // Read only where somebody sees them: the server reads the table too, without the texts of the program.
    string[] name = [], description = [], sticker = [], laterSticker = [];

    public int id { get; private set; }
    public StoreTapButton.eTYPE type { get; private set; }
    public string resName { get; private set; } = "";
    public string productName => Words(name);
    public string productDesc => Words(description);

    /// <summary>What stands on the sticker, and what stands there once they were bought.</summary>
    public string productDesc2 => Words(sticker);
    public string productDesc3 => Words(laterSticker);

    /// <summary>The item that one gets, and how many.</summary>
    public int productType { get; private set; }
    public int productVal { get; private set; }
    public int productCnt { get; private set; }

    /// <summary>What comes on top the first time, and each time after it.</summary>
    public int FirstBuyAddCnt { get; private set; }
    public int BonusBuyAddCnt { get; private set; }

    public int price { get; private set; }
    public ePAY_TYPE paymentType { get; private set; }
    public bool IsSellSecondPay { get; private set; }
    public int secondPrice { get; private set; }
    public ePAY_TYPE secondPaymentType { get; private set; }

    public eNEXT_BUY_TYPE BuyDateType { get; private set; }
    public int BuyDateVal { get; private set; }
    public bool isSell { get; private set; }
    public int orderIndex { get; private set; }

    public bool Parse(XmlNode node)
    {
        id = node.Int("ID");
        type = node.Kind<StoreTapButton.eTYPE>("TYPE");
        resName = node.Text("RES_NAME");
        name = node.Pieces("PRODUCT_NAME");
        description = node.Pieces("PRODUCT_DESC");
        sticker = node.Pieces("PRODUCT_DESC_2");
        laterSticker = node.Pieces("PRODUCT_DESC_3");
        productType = node.Int("PRODUCT_TYPE");
        productVal = node.Int("PRODUCT_VAL");
        productCnt = node.Int("CNT");
        FirstBuyAddCnt = node.Int("FIRST_BUY_ADD_CNT");
        BonusBuyAddCnt = node.Int("BONUS_BUY_ADD_CNT");
        price = node.Int("PRICE");
        paymentType = (ePAY_TYPE)node.Int("PAYMENT_TYPE");
        IsSellSecondPay = node.Flag("IS_SELL_SECOND_PAY");
        secondPrice = node.Int("SECOND_PRICE");
        secondPaymentType = (ePAY_TYPE)node.Int("SECOND_PAYMENT_TYPE");
        BuyDateType = node.Kind<eNEXT_BUY_TYPE>("BUY_DATE_TYPE");
        BuyDateVal = node.Int("BUY_DATE_VAL");
        isSell = node.Flag("IS_SELL");
        orderIndex = node.Int("ORDER_INDEX");
        return true;
    }

    /// <summary>They can be bought only so often.</summary>
    public bool IsLimited => BuyDateType is eNEXT_BUY_TYPE.eDAY_BUY or eNEXT_BUY_TYPE.eWEEK_BUY or eNEXT_BUY_TYPE.eLIMIT_COUNT;

    /// <summary>Whoever has bought them before can buy them again, with so many purchases left, or days still to come.</summary>
    public bool IsBuyAbleAgain(int remainCnt) => IsLimited ? remainCnt >= 1 : BuyDateType != eNEXT_BUY_TYPE.eATTEND || remainCnt <= 0;

    /// <summary>Draws can be paid for with tickets as well.</summary>
    public bool IsTicketTaken => IsSellSecondPay && secondPaymentType is ePAY_TYPE.eEQUIP_TOKEN or ePAY_TYPE.ePIECE_TOKEN or ePAY_TYPE.eCREATURE_TOKEN;

    /// <summary>
    /// What the player pays with now: a ticket, as long as there are enough, or else the usual goods. Whatever shows a price
    /// and whatever pays it asks here, so both are the same.
    /// </summary>
    public (ePAY_TYPE Type, int Price) Payment => IsPaidWithTicket ? (secondPaymentType, secondPrice) : (paymentType, price);

    public bool IsPaidWithTicket => IsTicketTaken && !IsRepeated && UtilFunc.IsPayCheck(secondPaymentType, secondPrice, false);

    /// <summary>
    /// The first draw for crystals can be repeated until it is kept. Who lacks the crystals for that can still draw as usual,
    /// with tickets, and the first draw stays on offer.
    /// </summary>
    public bool IsRepeated => id == ShopManager.FirstDraw && UserInfo.Instance.IsFirstDiaGachaAble
        && (UtilFunc.IsPayCheck(paymentType, price, false) || !UtilFunc.IsPayCheck(secondPaymentType, secondPrice, false));

    /// <summary>With what comes on top.</summary>
    public int GetCount(bool isFirstBuy) => productCnt + (isFirstBuy && FirstBuyAddCnt > 0 ? FirstBuyAddCnt : Math.Max(BonusBuyAddCnt, 0));

    /// <summary>What a draw that is paid for earns: as much as it costs in cash stones.</summary>
    public int Mileage => type == StoreTapButton.eTYPE.ePICK && paymentType == ePAY_TYPE.eCASH_STONE ? price : 0;

    /// <summary>As the platform's store writes it, for goods that it sells.</summary>
    public string GetPrice() =>
        PurchaseManager.Instance.GetPurchaseInfo(id) is { } sold ? sold.ProductPrice ?? "" : UtilFunc.CommaNumberString(price);

    /// <summary>How often they can be bought, and how often still; empty for goods without such a limit.</summary>
    public string GetBuyDesc()
    {
        string limit = $"{BuyDateVal}";
        int remaining = UserInfo.Instance.dicShopBuyTime.GetValueOrDefault(id)?.remainCnt ?? BuyDateVal;
        return BuyDateType switch
        {
            eNEXT_BUY_TYPE.eDAY_BUY => Counted("CODE_1342"),
            eNEXT_BUY_TYPE.eWEEK_BUY => Counted("CODE_1343"),
            eNEXT_BUY_TYPE.eLIMIT_COUNT => Counted(BuyDateVal == 1 ? "GOODS_ONCE" : "CODE_642"),
            eNEXT_BUY_TYPE.eATTEND => TextManager.Instance.GetClientText("CODE_1344", limit),
            _ => "",
        };

        string Counted(string key) => TextManager.Instance.GetClientText(key, limit) + (BuyDateVal == 1 ? "" : $" ({remaining}/{BuyDateVal})");
    }

    /// <summary>Can be bought again from where its boxes are opened.</summary>
    public bool IsContinueAble() => id is >= 101 and <= 106 or ShopManager.IronChests;

    /// <summary>A text's key and the values for it, or a number to write in Roman there; or the words themselves.</summary>
    static string Words(string[] reference) => reference switch
    {
        ["TEXT", string words] => words,
        [string key, "ROMA_NUM", string number] => TextManager.Instance.GetClientText(key, UtilFunc.GetNumberRoma(XmlRow.ToInt(number))),
        [string key, .. string[] values] => TextManager.Instance.GetClientText(key, values),
        [] => "",
    };
}

/// <summary>What a package holds.</summary>
public sealed class PackageProduct : ITableRow
{
    /// <summary>The goods under which it is sold.</summary>
    public int GoodsId { get; private set; }

    /// <summary>Up to six items, 0 for none, and how many of each.</summary>
    public int[] ProductId { get; private set; } = new int[6];
    public int[] ProductVal { get; private set; } = new int[6];
    public int[] ProductCnt { get; private set; } = new int[6];

    /// <summary>All that the buyer gets at once. In packages for heroes the third thing is the keepsake of that hero.</summary>
    public IEnumerable<(int Item, int Count)> GetContent(ShopInfo goods, int charIndex) =>
        goods.BuyDateType == ShopInfo.eNEXT_BUY_TYPE.eATTEND ? Things(2, 3)
        : goods.type == StoreTapButton.eTYPE.eADV_PACKAGE ? Things(0, 6).Select((thing, i) => i == 2 ? (thing.Item + charIndex, thing.Count) : thing)
        : Things(0, 6);

    /// <summary>What comes on each of its days, for packages that last.</summary>
    public IEnumerable<(int Item, int Count)> GetDailyContent() => Things(0, 2);

    IEnumerable<(int Item, int Count)> Things(int from, int to) => ProductId.Zip(ProductCnt).Take(from..to).Where(thing => thing.First != 0);

    public bool Parse(XmlNode node)
    {
        GoodsId = node.Int("GOODS_ID");
        ProductId = node.Series("PRODUCT_TYPE_#", 6);
        ProductVal = node.Series("PRODUCT_VAL_#", 6);
        ProductCnt = node.Series("PRODUCT_CNT_#", 6);
        return true;
    }
}

public sealed class ShopManager : Singleton<ShopManager>
{
    /// <summary>The draw that can be repeated the first time.</summary>
    public const int FirstDraw = 103;

    /// <summary>The one kind of chest that the store lets the player open.</summary>
    public const int IronChests = 811;

    /// <summary>For so many purchases in cash stones or money there is a reward.</summary>
    public const int RewardPrice = 10;

    readonly OrderedDictionary<int, ShopInfo> m_DicShopInfo = [];
    readonly Dictionary<int, PackageProduct> m_DicPackageInfo = [];

    public bool Parse(string fileName) =>
        m_DicShopInfo.Fill(fileName, "Shop/ShopInfo", info => info.id, repeated: "Shop data already exist - ", wrong: "Shop data is wrong");

    public bool ParsePackage(string fileName) => m_DicPackageInfo.Fill(
        fileName, "PackageProduct/productInfo", info => info.GoodsId, repeated: "PackageProduct data already exist - ", wrong: "PackageProduct data is wrong");

    public ShopInfo? GetShopInfo(int id) => m_DicShopInfo.GetValueOrDefault(id);

    /// <summary>Which reward the player may choose for them, from 1 on: a ticket for one of the draws.</summary>
    public static int? GetReward(int type) => type switch
    {
        1 => (int)ePAY_TYPE.eEQUIP_TOKEN,
        2 => (int)ePAY_TYPE.ePIECE_TOKEN,
        3 => (int)ePAY_TYPE.eCREATURE_TOKEN,
        _ => null,
    };

    /// <summary>The package that is offered to a hero after so many rebirths.</summary>
    public static int GetHeroPackage(int transCnt) => 1101 + transCnt;

    public PackageProduct? GetPackageInfo(int id) => m_DicPackageInfo.GetValueOrDefault(id);

    /// <summary>What a tab sells now.</summary>
    public List<ShopInfo> GetShopInfoList(StoreTapButton.eTYPE type) =>
        [.. m_DicShopInfo.Values.Where(info => info.isSell && (type == StoreTapButton.eTYPE.eALL || info.type == type))];

    /// <summary>The player may take something of this tab for nothing now.</summary>
    public bool IsFreeBuyAble(StoreTapButton.eTYPE eType) => GetShopInfoList(eType).Any(UserInfo.Instance.IsShopFreeBuyAble);
}
