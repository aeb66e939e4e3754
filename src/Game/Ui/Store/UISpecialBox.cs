namespace Cairnwake.Game;

/// <summary>
/// A card with an offer: of the special store, of a shop with a currency of its own, or of the wandering merchant. A touch
/// buys it, and all about the thing is read when the card is held.
/// </summary>
public sealed class UISpecialBox : Component
{
    const float Turning = 0.2f;

    /// <summary>The place in the special store, from 1 on.</summary>
    public int index;

    [FromLayout] public Label labelItemName, labelLimit;
    [FromLayout] public UIItemIcon uiItemIcon;
    [FromLayout] public Cost layoutPay, layoutUnlock;

    /// <summary>Another face, for a place that can be bought.</summary>
    [FromLayout] public SceneObject layoutOffer, layoutLock, layoutSoldOut;

    public SpecialShopInfo? specialShopInfo { get; private set; }
    public StageShopInfo? stageShopInfo { get; private set; }
    public ShopInfo? shopInfo { get; private set; }

    protected override void Created()
    {
        HoldToOpen hold = Object.GetOrAdd<HoldToOpen>();
        hold.Allowed = () => layoutOffer.Active && uiItemIcon.itemInfo is not null;
        hold.Opened += () => UIManager.Instance.LoadDicItemInfo(uiItemIcon.itemInfo, 0, false);
    }

    /// <summary>None for a place that is still to be bought.</summary>
    public void Load(SpecialShopInfo? specialShopInfo)
    {
        this.specialShopInfo = specialShopInfo;
        if (specialShopInfo is { } offer)
        {
            Show(offer.itemId, offer.cnt, offer.isBuy);
            layoutPay.Load((ePAY_TYPE)offer.paymentType, offer.price);
            return;
        }
        layoutOffer.Active = layoutSoldOut.Active = false;
        layoutLock.Active = true;
        this.SetLock(false);
        layoutUnlock.Load(ePAY_TYPE.eCASH_STONE, UIManager.Instance.StoreUI.unlockPrice);
    }

    /// <summary>The merchant's offer at this place, from 0 on.</summary>
    public void Load(int index, Json element)
    {
        stageShopInfo = new StageShopInfo();
        stageShopInfo.Parse(index, element);
        Show(stageShopInfo.itemId, stageShopInfo.cnt, false);
        layoutPay.Load((ePAY_TYPE)stageShopInfo.paymentType, stageShopInfo.price);
    }

    public void Load(ShopInfo shopInfo)
    {
        this.shopInfo = shopInfo;
        bool isSoldOut = !UserInfo.Instance.IsShopBuyAble(shopInfo);
        Show(shopInfo.productType, shopInfo.productCnt, isSoldOut);
        labelLimit.Text = !isSoldOut && shopInfo.BuyDateType is ShopInfo.eNEXT_BUY_TYPE.eDAY_BUY or ShopInfo.eNEXT_BUY_TYPE.eWEEK_BUY ? shopInfo.GetBuyDesc() : "";
        layoutPay.Load(shopInfo, false);
    }

    void Show(int itemId, int count, bool isSoldOut)
    {
        layoutOffer.Active = true;
        layoutLock.Active = false;
        labelLimit.Text = "";
        uiItemIcon.SetIcon(itemId, count);
        labelItemName.Text = uiItemIcon.itemInfo?.NameColor ?? "";
        SetSoldOut(isSoldOut);
    }

    /// <summary>Then it takes no touches any more.</summary>
    public void SetSoldOut(bool isSoldOut)
    {
        this.SetLock(isSoldOut);
        layoutSoldOut.Active = isSoldOut;
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        UIManager hub = UIManager.Instance;
        if (specialShopInfo is not null)
            hub.LoadBuyDialog(index, specialShopInfo);
        else if (stageShopInfo is not null)
            hub.LoadBuyDialog(stageShopInfo);
        else if (shopInfo is not null)
            hub.LoadBuyDialog(shopInfo, false, false, false);
        else
            hub.OpenUpgradeDialog(UIUpgradeDialog.eTYPE.eADD_SS_SLOT, false);
    }

    // ---- the card turns round, and another offer is on it

    public void RefreshAni(SpecialShopInfo specialShopInfo)
    {
        ResetRotation();
        Run(Turn(specialShopInfo));
    }

    public void ResetRotation()
    {
        StopAll();
        Pose.StopMoves();
        Pose.Angles = Vector3.Zero;
    }

    Steps Turn(SpecialShopInfo offer)
    {
        Pose.TurnTo(new Vector3(0, 90, 0), Turning, Curve.Linear);
        yield return Wait.Game(Turning);
        Load(offer);
        Pose.TurnTo(Vector3.Zero, Turning, Curve.Linear);
    }

    /// <summary>Whoever left while it turned finds the new offer.</summary>
    protected override void Disabled() => ResetRotation();
}

/// <summary>Pays for other goods in the special store.</summary>
public sealed class BtnSpecialShopInit : Component
{
    [FromLayout] public Cost layoutPay;

    public void Load(int initPrice) => layoutPay.Load(ePAY_TYPE.eCASH_STONE, initPrice);

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        TextManager texts = TextManager.Instance;
        StoreUISet store = Object.GetAbove<StoreUISet>()!;
        if (layoutPay.Check() && store.IsEndInitAni)
            DialogManager.AskToPay(texts.GetClientText("CODE_422"), layoutPay.Type, layoutPay.Price, UIDialogBtn.eBTN_TYPE.eSPECIAL_SHOP_INIT,
                () => new WebMassage.SPECIAL_SHOP_INIT().Then(store, answer => store.LoadSpecialShop(answer, true)), texts.GetClientText("CODE_116"));
    }
}
