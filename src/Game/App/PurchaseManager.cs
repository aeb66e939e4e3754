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

/// <summary>
/// Purchases for money. The platform's store takes the money and gives a receipt, for which the game server hands out the
/// goods; then the purchase is confirmed to the store. One that was broken off on the way goes on when the player buys the
/// same goods again, or comes to the town if they can't be bought any more.
/// </summary>
public sealed class PurchaseManager : MonoSingleton<PurchaseManager>, IStoreListener
{
    // The store may be slow to start, and slower to answer, for there the player thinks about it.
    const float LongestWaitForStore = 10, LongestWaitForAnswer = 60;

    readonly Dictionary<int, PurchaseInfo> m_DicPurchaseInfo = [];

    /// <summary>By the goods' name in the store, for what was paid and is not confirmed; the first one is fetched first.</summary>
    readonly Dictionary<string, List<string>> m_DicRemainReceipt = [];

    /// <summary>How many the player wants to buy now, by their names in the store. It may take so long that he asks again.</summary>
    readonly Dictionary<string, int> asked = [];

    Routine? start, PurchaseHandle;

    static IStore Store => Services.Current.Store;

    /// <summary>The store starts when the title asks for it, for then the goods are known.</summary>
    protected override void Created() { }

    public override void Init()
    {
        if (!IsInitialized() && start is not { IsOver: false })
            start = Run(Start_C());
    }

    public bool IsInitialized() => Store.IsReady;

    /// <summary>Once it is filled it stays, with the prices that the store told.</summary>
    public bool Parse(string fileName) => m_DicPurchaseInfo.Count > 0 || m_DicPurchaseInfo.Fill(fileName, "Purchase/PurchaseInfo", info => info.GoodsId);

    public PurchaseInfo? GetPurchaseInfo(int goodsId) => m_DicPurchaseInfo.GetValueOrDefault(goodsId);

    public bool IsInAppProduct(int goodsId) => m_DicPurchaseInfo.ContainsKey(goodsId);

    /// <summary>The proof that the goods were paid for, or none.</summary>
    public string? GetReceipt(int goodsId) => GetPurchaseInfo(goodsId) is { } info ? m_DicRemainReceipt.GetValueOrDefault(info.ProductId)?.FirstOrDefault() : null;

    public void Buy(int goodsId)
    {
        if (GetReceipt(goodsId) is not null)
            Deliver(goodsId);
        else
            Purchase(goodsId);
    }

    /// <summary>What is sold out, and what is offered for a while, can't be asked for again.</summary>
    public static bool CanAskFor(ShopInfo goods) => goods.type != StoreTapButton.eTYPE.eADV_PACKAGE && UserInfo.Instance.IsShopBuyAble(goods);

    /// <summary>Fetches such goods if they were paid for before the game was closed. All others wait until the player buys them again.</summary>
    public void TakeUp()
    {
        foreach (PurchaseInfo info in m_DicPurchaseInfo.Values)
            if (GetReceipt(info.GoodsId) is not null && ShopManager.Instance.GetShopInfo(info.GoodsId) is { } goods && !CanAskFor(goods))
            {
                Deliver(info.GoodsId);
                return;
            }
    }

    public void Purchase(int goodsId)
    {
        PurchaseHandle?.Stop();
        PurchaseHandle = Run(Purchase_C(goodsId));
    }

    /// <summary>The goods are there. Another purchase of the same may have come meanwhile.</summary>
    public void ConfirmPendingPurchase(int goodsId)
    {
        if (GetPurchaseInfo(goodsId) is not { } info || GetReceipt(goodsId) is not { } receipt)
            return;
        Store.Confirm(info.ProductId, receipt);
        ForgetReceipt(goodsId);
        if (GetReceipt(goodsId) is not null && TakeAsked(info.ProductId))
            Deliver(goodsId);
    }

    /// <summary>The store keeps it for whoever it belongs to.</summary>
    public void ForgetReceipt(int goodsId)
    {
        if (GetPurchaseInfo(goodsId) is { } info && m_DicRemainReceipt.TryGetValue(info.ProductId, out var receipts) && receipts.Count > 0)
            receipts.RemoveAt(0);
    }

    void IStoreListener.Bought(string productId, string receipt)
    {
        List<string> receipts = m_DicRemainReceipt.TryGetValue(productId, out var there) ? there : m_DicRemainReceipt[productId] = [];
        if (!receipts.Contains(receipt))
            receipts.Add(receipt);
        if (receipts.Count == 1 && m_DicPurchaseInfo.Values.FirstOrDefault(info => info.ProductId == productId) is { } bought && TakeAsked(productId))
            Deliver(bought.GoodsId);
    }

    /// <summary>True when the player waits for one of these.</summary>
    bool TakeAsked(string productId)
    {
        if (asked.GetValueOrDefault(productId) == 0)
            return false;
        asked[productId]--;
        SetWaiting(false);
        return true;
    }

    void IStoreListener.Failed(string productId, string reason)
    {
        TQLogManager.Log($"Purchase failed: {productId} : {reason}");
        TakeAsked(productId);
        SetWaiting(false);
        TellFailure();
    }

    Steps Start_C()
    {
        Task ready = Store.Start(m_DicPurchaseInfo.Values.Select(info => info.ProductId), this);
        while (!ready.IsCompleted)
            yield return Wait.Frame;
        if (!ready.IsCompletedSuccessfully)
        {
            TQLogManager.Log($"Store failed: {ready.Exception?.InnerException?.Message}");
            yield break;
        }
        foreach (PurchaseInfo info in m_DicPurchaseInfo.Values)
            info.ProductPrice = Store.PriceOf(info.ProductId);
    }

    Steps Purchase_C(int goodsId)
    {
        Init();
        double since = World.Clock.Real;
        while (!IsInitialized() && World.Clock.Real - since < LongestWaitForStore)
            yield return Wait.Frame;
        if (!IsInitialized() || GetPurchaseInfo(goodsId) is not { } info || Store.PriceOf(info.ProductId) is null)
        {
            TellFailure();
            yield break;
        }
        int before = asked.GetValueOrDefault(info.ProductId);
        asked[info.ProductId] = before + 1;
        SetWaiting(true);
        Store.Buy(info.ProductId);
        double begun = World.Clock.Real;
        while (asked[info.ProductId] > before && World.Clock.Real - begun < LongestWaitForAnswer)
            yield return Wait.Frame;
        if (asked[info.ProductId] <= before)
            yield break;
        SetWaiting(false);
        DialogManager.Notice(TextManager.Instance.GetClientText("STORE_SLOW")); // it still brings the goods if the answer comes
    }

    static void SetWaiting(bool isOn) => UIManager.Instance.SetWaiting(isOn, BtnWaitCancel.eTYPE.eNONE, "");

    internal static void Deliver(int goodsId) => UIManager.Instance.Purchase(goodsId).Send();

    static void TellFailure() => DialogManager.Notice(TextManager.Instance.GetClientText("CODE_652"));
}
