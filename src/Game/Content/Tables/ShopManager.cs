using System.Xml;

namespace Cairnwake.Game;

/// <summary>Goods of the store or of one of its side shops.</summary>
public sealed class ShopInfo : ITableRow
{
    /// <summary>How often they can be bought.</summary>
    public enum eNEXT_BUY_TYPE { eNONE, eDAY_BUY, eWEEK_BUY, eLIMIT_COUNT, eFREE_BUY_DAY, eATTEND }

    public int id { get; private set; }
    public StoreTapButton.eTYPE type { get; private set; }
    public string resName { get; private set; } = "";
    public string productName { get; private set; } = "";
    public string productDesc { get; private set; } = "";

    /// <summary>What stands on the sticker, and what stands there once they were bought.</summary>
    public string productDesc2 { get; private set; } = "";
    public string productDesc3 { get; private set; } = "";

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
        type = (StoreTapButton.eTYPE)node.Int("TYPE");
        resName = node.Text("RES_NAME");
        productName = Words(node.Pieces("PRODUCT_NAME"));
        productDesc = Words(node.Pieces("PRODUCT_DESC"));
        productDesc2 = Words(node.Pieces("PRODUCT_DESC_2"));
        productDesc3 = Words(node.Pieces("PRODUCT_DESC_3"));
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
        BuyDateType = (eNEXT_BUY_TYPE)node.Int("BUY_DATE_TYPE");
        BuyDateVal = node.Int("BUY_DATE_VAL");
        isSell = node.Flag("IS_SELL");
        orderIndex = node.Int("ORDER_INDEX");
        return true;
    }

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
            eNEXT_BUY_TYPE.eLIMIT_COUNT => Counted("CODE_642"),
            eNEXT_BUY_TYPE.eATTEND => TextManager.Instance.GetClientText("CODE_1344", limit),
            _ => "",
        };

        string Counted(string key) => $"{TextManager.Instance.GetClientText(key, limit)}({remaining}/{BuyDateVal})";
    }

    /// <summary>Can be bought again from where its boxes are opened.</summary>
    public bool IsContinueAble() => id is >= 101 and <= 106 or 811;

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
    readonly OrderedDictionary<int, ShopInfo> m_DicShopInfo = [];
    readonly Dictionary<int, PackageProduct> m_DicPackageInfo = [];

    public bool Parse(string fileName) =>
        m_DicShopInfo.Fill(fileName, "Shop/ShopInfo", info => info.id, repeated: "Shop data already exist - ", wrong: "Shop data is wrong");

    public bool ParsePackage(string fileName) => m_DicPackageInfo.Fill(
        fileName, "PackageProduct/productInfo", info => info.GoodsId, repeated: "PackageProduct data already exist - ", wrong: "PackageProduct data is wrong");

    public ShopInfo? GetShopInfo(int id) => m_DicShopInfo.GetValueOrDefault(id);

    public PackageProduct? GetPackageInfo(int id) => m_DicPackageInfo.GetValueOrDefault(id);

    /// <summary>What a tab sells now.</summary>
    public List<ShopInfo> GetShopInfoList(StoreTapButton.eTYPE type) =>
        [.. m_DicShopInfo.Values.Where(info => info.isSell && (type == StoreTapButton.eTYPE.eALL || info.type == type))];

    /// <summary>The player may take something of this tab for nothing now.</summary>
    public bool IsFreeBuyAble(StoreTapButton.eTYPE eType) => GetShopInfoList(eType).Any(UserInfo.Instance.IsShopFreeBuyAble);
}
