namespace Cairnwake.Game;

/// <summary>Something that goods for money bring, and when, if not at once with the rest.</summary>
public readonly record struct PackageLine(string Title, int Item, int Count)
{
    /// <summary>All that the goods bring, with those for each day and each level added up.</summary>
    public static List<PackageLine> Of(ShopInfo goods)
    {
        TextManager texts = TextManager.Instance;
        if (ShopManager.Instance.GetPackageInfo(goods.id) is not { } package)
            return OfMoney(goods);
        int hero = goods.type == StoreTapButton.eTYPE.eADV_PACKAGE ? UserInfo.Instance.OfferedPackage?.AdvCharIndex ?? 0 : 0;
        List<(int Item, int Count)> content = [.. package.GetContent(goods, hero)];
        LPInfo? levels = LPManager.Instance.GetLPInfo(goods.id);
        bool isForDays = goods.BuyDateType == ShopInfo.eNEXT_BUY_TYPE.eATTEND;
        List<PackageLine> lines = [.. content.Select(thing => new PackageLine(levels is not null || isForDays ? texts.GetClientText("CODE_1345") : "", thing.Item, thing.Count))];
        if (levels is not null)
            lines.Add(new(texts.GetClientText("CODE_1346"), levels.rewardType[0], levels.rewardVal.Take(levels.GetSize()).Sum()));
        if (isForDays)
            lines.AddRange(package.GetDailyContent().Select(thing => new PackageLine(texts.GetClientText("CODE_1347"), thing.Item, thing.Count * goods.BuyDateVal)));
        return lines;
    }

    static List<PackageLine> OfMoney(ShopInfo goods)
    {
        if (goods.productType != (int)ePAY_TYPE.eCASH_STONE)
            return [];
        TextManager texts = TextManager.Instance;
        List<PackageLine> lines = [new(texts.GetClientText("CODE_1351"), goods.productType, goods.productCnt)];
        if (goods.FirstBuyAddCnt >= 1 && UserInfo.Instance.IsFirstBuy(goods.id))
            lines.Add(new(texts.GetClientText("CODE_1352"), goods.productType, goods.FirstBuyAddCnt));
        else if (goods.BonusBuyAddCnt >= 1)
            lines.Add(new(texts.GetClientText("CODE_1353"), goods.productType, goods.BonusBuyAddCnt));
        return lines;
    }
}

/// <summary>What lies in a package, or what else is bought for money, and its price.</summary>
[Screen("ui_package_buy_dialog", ScreenPlace.Front, IsWindow = true)]
public sealed class UIPackageBuyDialog : Component
{
    const int RefundGap = 15;

    [FromLayout] Label labelTitle, labelProductName;
    [FromLayout] Picture icon;
    [FromLayout] RowList scrollView;
    [FromLayout] public Cost layoutPay;

    /// <summary>How money is given back, which has to be said in Korea.</summary>
    [FromLayout] SceneObject layoutRefund;
    [FromLayout] Label labelRefund;
    [FromLayout] BtnShopRefund btnShopRefund;

    List<PackageLine> content = [];

    public ShopInfo? shopInfo { get; private set; }

    protected override void Created() => scrollView.Fill = (row, index) => row.Get<UIPackageBuyBox>()!.Load(content[index]);

    public void Load(ShopInfo shopInfo, string title)
    {
        this.shopInfo = shopInfo;
        labelTitle.Text = title;
        labelProductName.Text = shopInfo.productName;
        icon.Image = shopInfo.resName;
        layoutPay.Load(shopInfo, false);
        content = PackageLine.Of(shopInfo);
        scrollView.Resize(content.Count, 0);
        ResetPositionRefund();
    }

    void ResetPositionRefund()
    {
        layoutRefund.Active = OptionManager.Instance.m_CurrentLanguage == "Korean";
        int text = labelRefund.Width, button = btnShopRefund.Get<Widget>()!.Width;
        btnShopRefund.Pose.X = text + RefundGap + button / 2;
        layoutRefund.Pose.X = -(text + RefundGap + button) / 2;
    }

    /// <summary>Guests are asked first whether they want to pay for what belongs to this device alone.</summary>
    internal void Buy()
    {
        if (shopInfo is not { } goods || !LoginManager.Instance.IsConnect())
            return;
        if (LoginManager.Instance.IsGuestLogin() && Services.Current.Store.TakesMoney)
            DialogManager.Ask(TextManager.Instance.GetClientText("CODE_667"), UIDialogBtn.eBTN_TYPE.eGUEST_BUY,
                () => new WebMassage.REQUEST_PAYLOAD(goods.id), TextManager.Instance.GetClientText("CODE_112"));
        else
            new WebMassage.REQUEST_PAYLOAD(goods.id).Send();
    }

    void Close() => UIManager.Close(this);

    [Sample]
    void Sample() => Load(ShopManager.Instance.GetShopInfo(521)!, TextManager.Instance.GetClientText("SHOP_TYPE_5"));
}

/// <summary>A line of what a package brings.</summary>
public sealed class UIPackageBuyBox : Component
{
    const float BelowTitle = -11, Alone = 2;

    [FromLayout] UIItemIcon uiItemIcon;
    [FromLayout] Label labelText, labelReward;

    public void Load(PackageLine line)
    {
        uiItemIcon.SetIcon(line.Item, 0);
        labelText.Text = line.Title;
        labelReward.Text = new RewardBox(line.Item, line.Count).Text;
        labelReward.Pose.Y = line.Title.Length > 0 ? BelowTitle : Alone;
    }
}

/// <summary>On to the platform's store, which takes the money.</summary>
public sealed class BtnPackageBuyDialog : Component
{
    [FromLayout] Label labelText;

    /// <summary>Where nothing has to be paid, nothing is bought.</summary>
    protected override void Created() => labelText.Text = TextManager.Instance.GetClientText(Services.Current.Store.TakesMoney ? "CODE_112" : "CODE_70");

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        Object.GetAbove<UIPackageBuyDialog>()!.Buy();
    }
}

/// <summary>Opens the page about giving money back.</summary>
public sealed class BtnShopRefund : Component
{
    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        World.Device.OpenPage(UtilFunc.GetPolicyURL("refund"));
    }
}
