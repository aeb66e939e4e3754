/*
 * Load looks up the goods by id and keeps whether the draw is free; a touch opens the purchase
 * dialog with that kept state.
 */
namespace Cairnwake.Game;

/// <summary>Buys a draw.</summary>
public sealed class BtnPickBuy : Component
{
    /// <summary>What it buys, from the layout.</summary>
    public int goodsId;

    [FromLayout] public Label labelText;
    [FromLayout] public Cost layoutPay;
    [FromLayout] public StoreSticker layoutDesc2;

    public ShopInfo? shopInfo => ShopManager.Instance.GetShopInfo(goodsId);
    public bool IsFree { get; private set; }

    /// <summary>Shows what it costs now.</summary>
    public void Load()
    {
        // Without goods, the texts and IsFree stay as they were.
        if (shopInfo is not { } goods)
            return;
        IsFree = UserInfo.Instance.IsShopFreeBuyAble(goods);
        labelText.Text = TextManager.Instance.GetClientText("CODE_1395", $"{goods.productCnt}");
        layoutPay.Load(goods, IsFree);
        layoutDesc2.Load(goods, IsFree);
    }

    protected override void Clicked()
    {
        // IsFree dates from the last Load, so a free draw is checked again: once it is used up, a
        // touch does nothing until Load runs anew.
        if (shopInfo is not { } goods || !UserInfo.Instance.IsShopBuyAble(goods) || IsFree && !UserInfo.Instance.IsShopFreeBuyAble(goods))
            return;
        SoundManager.PlayUi("se_button");
        UIManager.Instance.LoadBuyDialog(goods, IsFree, false, false);
    }
}
