using System.Xml;

namespace Cairnwake.Game;

/// <summary>Goods that the platform's store sells for money.</summary>
public sealed class PurchaseInfo : ITableRow
{
    public int GoodsId { get; private set; }

    /// <summary>Their name in that store.</summary>
    public string ProductId { get; private set; } = "";
    public bool IsBuyAble { get; private set; }

    /// <summary>As the store writes it for this player; none until it has told.</summary>
    public string? ProductPrice { get; set; }

    public bool Parse(XmlNode node)
    {
        GoodsId = node.Int("GOODS_ID");
        ProductId = node.Text("PRODUCT_ID");
        IsBuyAble = node.Flag("IS_BUY_ABLE");
        return true;
    }
}

/// <summary>Purchases for money.</summary>
public sealed partial class PurchaseManager : MonoSingleton<PurchaseManager>
{
    readonly Dictionary<int, PurchaseInfo> m_DicPurchaseInfo = [];

    /// <summary>Once it is filled it stays, with the prices that the store told.</summary>
    public bool Parse(string fileName) => m_DicPurchaseInfo.Count > 0 || m_DicPurchaseInfo.Fill(fileName, "Purchase/PurchaseInfo", info => info.GoodsId);

    public PurchaseInfo? GetPurchaseInfo(int goodsId) => m_DicPurchaseInfo.GetValueOrDefault(goodsId);

    public bool IsInAppProduct(int goodsId) => m_DicPurchaseInfo.ContainsKey(goodsId);
}
