/*
 * Shows one piece of shop goods as a touchable box, with its picture, sticker, price and lock
 * state. UIGoodsBox.Load takes a ShopInfo, asks UserInfo whether it is free or buyable, and hands
 * the goods on to GoodsPicture, StoreSticker and Cost. It keeps the goods and IsFree for Clicked,
 * which does nothing until Load has run. What is shown is a snapshot, so Load has to run again
 * after the player's purchases change.
 */
namespace Cairnwake.Game;

/// <summary>Goods on a shelf of the store; a touch buys them.</summary>
public sealed class UIGoodsBox : Component
{
    const float Faint = 0.275f, Glowing = 3, Round = 50;

    [FromLayout] public Label labelName, labelText, labelSellLimitCnt, labelSoldOut, labelBuy;
    [FromLayout] public GoodsPicture iconProduct;
    [FromLayout] public StoreSticker layoutDesc2;
    [FromLayout] public Cost layoutPay;
    [FromLayout] public SceneObject layoutSoldOut;

    /// <summary>The light behind the goods.</summary>
    [FromLayout] public Picture bgEffect;
    Tween? alpha;

    public ShopInfo? shopInfo { get; private set; }

    /// <summary>Can be taken for nothing now.</summary>
    public bool IsFree { get; private set; }

    public void Load(ShopInfo shopInfo)
    {
        this.shopInfo = shopInfo;
        UserInfo user = UserInfo.Instance;
        IsFree = user.IsShopFreeBuyAble(shopInfo);
        bool isLock = !user.IsShopBuyAble(shopInfo);
        iconProduct.Load(shopInfo);
        labelName.Text = shopInfo.productName;
        labelText.Text = shopInfo.productDesc;
        layoutDesc2.Load(shopInfo, IsFree);
        layoutPay.Load(shopInfo, IsFree);
        // && binds before ||, so this means free goods, or goods priced in cash while the store
        // takes no money.
        bool isGift = IsFree || shopInfo.Payment.Type == ePAY_TYPE.eCASH && !Services.Current.Store.TakesMoney;
        labelBuy.Text = TextManager.Instance.GetClientText(isGift ? "CODE_70" : "CODE_112");
        layoutSoldOut.Active = isLock && shopInfo.IsLimited;
        labelSoldOut.Text = TextManager.Instance.GetClientText(isGift ? "GOODS_TAKEN" : "CODE_SOLD_OUT");
        // Limited goods that are locked leave this empty, since the sold-out cover speaks for
        // them. Other locked goods show the remaining days from dicShopBuyTime, and buyable
        // limited goods show their limit.
        labelSellLimitCnt.Text = isLock && shopInfo.IsLimited ? ""
            : isLock ? $"{TextManager.Instance.GetClientText("CODE_830")} {user.dicShopBuyTime[shopInfo.id].remainCnt}{TextManager.Instance.GetClientText("DAY")}"
            : shopInfo.IsLimited ? shopInfo.GetBuyDesc() : "";
        this.SetLock(isLock);
        StartAni();
    }

    public void StartAni()
    {
        // Load may run again on the same box, so the old spin and fade end before the light is
        // reset. Locked goods keep it still and faint.
        bgEffect.Pose.StopMoves();
        alpha?.Stop();
        bgEffect.Pose.Angles = Vector3.Zero;
        bgEffect.Alpha = Faint;
        if (this.IsLock)
            return;
        bgEffect.Pose.Spin(Round);
        alpha = bgEffect.FadeTo(1, Glowing).Swing();
    }

    protected override void Clicked()
    {
        // Asks UserInfo again, as the answer may have changed since Load. Goods shown as free
        // whose free turn is gone do nothing, rather than open a dialog with an outdated IsFree.
        if (shopInfo is null || !UserInfo.Instance.IsShopBuyAble(shopInfo) || IsFree && !UserInfo.Instance.IsShopFreeBuyAble(shopInfo))
            return;
        SoundManager.PlayUi("se_button");
        if (PurchaseManager.Instance.IsInAppProduct(shopInfo.id))
            UIManager.Instance.LoadPackageBuyDialog(shopInfo, TextManager.Instance.GetClientText("CODE_336"));
        else
            UIManager.Instance.LoadBuyDialog(shopInfo, IsFree, false, false);
    }
}

/// <summary>The picture of goods, or that of the thing that they are.</summary>
public sealed class GoodsPicture : Component
{
    [FromLayout] Picture icon;
    [FromLayout] UIItemIcon uiItemIcon;

    public void Load(ShopInfo goods, bool isCounted = false)
    {
        icon.Object.Active = goods.resName.Length > 0;
        icon.Image = goods.resName;
        uiItemIcon.Object.Active = goods.resName.Length == 0;
        // A count of 0 is passed unless the caller wants counts and there is more than one: with
        // isCounted, 5 gives 5 but 1 gives 0.
        if (uiItemIcon.Object.Active)
            uiItemIcon.SetIcon(goods.productType, isCounted && goods.productCnt > 1 ? goods.productCnt : 0);
    }

    /// <summary>A thing that is sold alone.</summary>
    public void Load(int itemId, int count)
    {
        icon.Object.Active = false;
        uiItemIcon.Object.Active = true;
        uiItemIcon.SetIcon(itemId, count);
    }
}

/// <summary>What makes goods worth a look, or nothing.</summary>
public sealed class StoreSticker : Component
{
    const string Usual = "StoreSticker_01", Once = "StoreSticker_02";
    const int Margin = 24;

    [FromLayout] public Picture iconDesc2;
    [FromLayout] public Label labelDesc2;

    public void Load(ShopInfo goods, bool isFree)
    {
        (iconDesc2.Image, labelDesc2.Text) = Of(goods, isFree ? TextManager.Instance.GetClientText("CODE_641") : "");
        // Measured only after the text is set, so the picture fits it: a text 100 wide gives 124.
        iconDesc2.Width = labelDesc2.TextWidth + Margin;
        Object.Active = labelDesc2.Text.Length > 0;
    }

    /// <summary>Some stickers are for those who have never bought the goods, or may still draw again.</summary>
    static (string Image, string Text) Of(ShopInfo goods, string free)
    {
        // The order matters: the free text appears only where no description of the goods' own
        // applies, and an empty result hides the sticker.
        if (goods.productDesc2.Length == 0)
            return (Usual, free);
        if (goods.FirstBuyAddCnt >= 1)
            return UserInfo.Instance.IsFirstBuy(goods.id) ? (Once, goods.productDesc2) : (Usual, goods.productDesc3.Length > 0 ? goods.productDesc3 : free);
        if (goods.id == ShopManager.FirstDraw)
            return UserInfo.Instance.IsFirstDiaGachaAble ? (Once, goods.productDesc2) : (Usual, free);
        return (Usual, goods.productDesc2);
    }
}
