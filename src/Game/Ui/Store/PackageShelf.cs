namespace Cairnwake.Game;

/// <summary>The tabs of packages, and what each of them sells: in the store, and in a window of its own.</summary>
public sealed class PackageShelf : Component
{
    [FromLayout] TabGroup tabPackage;

    /// <summary>Where the panels lie in the draw order, each with who offers it and its packages.</summary>
    public int Order = -3;

    /// <summary>Those that were looked at.</summary>
    public Dictionary<TabPackage.eTYPE, UIPackagePanel> m_DicPackagePanel { get; } = [];

    public TabPackage.eTYPE tabType { get; private set; }

    public void Load(TabPackage.eTYPE type)
    {
        tabType = type;
        tabPackage.Choose<TabPackage>(tab => tab.type == type);
        if (!m_DicPackagePanel.ContainsKey(type))
        {
            UIPackagePanel made = m_DicPackagePanel[type] = UIManager.Make<UIPackagePanel>("MainMenu", $"ui_package_panel_{type:D}");
            made.Object.SetParent(Object, false);
            made.SetSortOrder(Order);
        }
        foreach ((TabPackage.eTYPE kind, UIPackagePanel panel) in m_DicPackagePanel)
            panel.Object.Active = kind == type;
        m_DicPackagePanel[type].Load();
        m_DicPackagePanel[type].Greet();
    }

    /// <summary>What can still be bought.</summary>
    public void LoadBtn()
    {
        if (m_DicPackagePanel.GetValueOrDefault(tabType).Alive() is { } panel)
            panel.Load();
    }

    [Sample]
    void Sample() => Load(TabPackage.eTYPE.eWELCOME);
}

/// <summary>A tab for one kind of packages.</summary>
public sealed class TabPackage : UITabBase
{
    public enum eTYPE { eNONE, eWELCOME, eLEVEL_UP, eATTEND, eLEGEND_EQUIP, eGROWTH }

    public eTYPE type;

    public override void Init()
    {
        base.Init();
        labelText.Text = TextManager.Instance.GetClientText($"PACKAGE_TYPE_{type:D}");
    }

    protected override void Open() => Object.GetAbove<PackageShelf>()!.Load(type);
}

/// <summary>What a tab of packages shows: some packages, and for the one of levels its rewards.</summary>
public sealed class UIPackagePanel : Component
{
    [FromLayout] BtnPackageBuy[] btnPackageBuy;
    [FromLayout] Panel back, front;
    [FromLayout] public Picture bg;
    [FromLayout(Optional = true)] Greeter? guide;

    /// <summary>Two packages take turns on the panel for levels.</summary>
    [FromLayout(Optional = true)] public TabLvlPackageSelect? tabPackageSelect1, tabPackageSelect2;
    [FromLayout(Optional = true)] RowList? scrollViewLevel;

    LPInfo? levels;

    /// <summary>Who offers the packages stands between the picture and them.</summary>
    internal void SetSortOrder(int order)
    {
        (back.Order, front.Order) = (order, order + 2);
        guide.Alive()?.SetSortOrder(order + 1);
    }

    internal void Greet() => guide.Alive()?.Appear();

    protected override void Created()
    {
        if (scrollViewLevel == null)
            return;
        scrollViewLevel.Fill = (row, index) => row.Get<UIPackageLvlBox>()!.Load(levels!, index);
        tabPackageSelect1!.Check(true);
        tabPackageSelect2!.Check(false);
    }

    public void Load()
    {
        if (scrollViewLevel != null)
        {
            bool isFirst = tabPackageSelect1!.IsCheck;
            int package = isFirst ? tabPackageSelect1.goodsId : tabPackageSelect2!.goodsId;
            bg.Image = isFirst ? "package_levelup_01" : "package_levelup_02";
            btnPackageBuy[0].packageId = package;
            levels = LPManager.Instance.GetLPInfo(package);
            scrollViewLevel.Resize(levels?.GetSize() ?? 0);
        }
        LoadBtn();
    }

    public void LoadBtn()
    {
        foreach (BtnPackageBuy button in btnPackageBuy)
            button.Load();
    }

    public bool IsBuyAable() => btnPackageBuy.Any(button => button.IsBuyAble);

    /// <summary>Shows the other package for levels.</summary>
    internal void Choose(TabLvlPackageSelect chosen)
    {
        tabPackageSelect1!.Check(chosen == tabPackageSelect1);
        tabPackageSelect2!.Check(chosen == tabPackageSelect2);
        Load();
    }

    [Sample]
    void Sample()
    {
        SetSortOrder(0);
        Load();
        Greet();
    }
}

/// <summary>One of the two packages for levels.</summary>
public sealed class TabLvlPackageSelect : Component
{
    [FromLayout] Label labelText;
    public int goodsId;

    public bool IsCheck { get; private set; }

    protected override void Created() =>
        labelText.Text = TextManager.Instance.GetClientText("SHOP_TYPE_5") + " " + UtilFunc.GetNumberRoma(goodsId - LPManager.ID_LEVEL_UP_PACKAGE_1 + 1);

    public void Check(bool check)
    {
        IsCheck = check;
        Get<Picture>()!.Image = check ? "Btn_Tab_Orange" : "Btn_Tab_Grey";
        labelText.Colour = check ? ColorPalette.UIBaseColor : ColorPalette.UITabTextOffColor;
    }

    protected override void Clicked()
    {
        if (IsCheck)
            return;
        SoundManager.PlayUi("se_tab");
        Object.GetAbove<UIPackagePanel>()!.Choose(this);
    }
}

/// <summary>What a package brings when the player has reached a level.</summary>
public sealed class UIPackageLvlBox : Component
{
    [FromLayout] UIItemIcon uiItemIcon;
    [FromLayout] BtnLevelUpEventReward btnReward;
    [FromLayout] Label labelTitle, labelReward;

    public void Load(LPInfo levels, int index)
    {
        uiItemIcon.SetIcon(levels.rewardType[index], 0);
        labelTitle.Text = UtilFunc.LevelText(levels.lvl[index]);
        labelReward.Text = new RewardBox(levels.rewardType[index], levels.rewardVal[index]).Text;
        btnReward.Init(levels, index);
    }
}

/// <summary>A package with what lies in it. A touch asks whether to buy it.</summary>
public sealed class BtnPackageBuy : Component
{
    public int packageId;

    [FromLayout] public Label labelText, labelPrice;
    [FromLayout(Optional = true)] Label? labelName;

    /// <summary>Some of what it brings; the question before the purchase tells all.</summary>
    [FromLayout(Optional = true)] UIItemIcon[]? uiItemIcon;

    /// <summary>It was bought; and how much more it is worth than it costs.</summary>
    [FromLayout] public SceneObject layoutClear, layoutEfficiency;
    [FromLayout] Label labelEfficiencyPer;

    public bool IsBuyAble { get; private set; }

    public void Load()
    {
        IsBuyAble = false;
        if (ShopManager.Instance.GetShopInfo(packageId) is not { } goods)
            return;
        if (labelName != null)
            labelName.Text = goods.productName;
        labelText.Text = goods.GetBuyDesc();
        labelPrice.Text = goods.GetPrice() is { Length: > 0 } price ? price : TextManager.Instance.GetClientText("CODE_112");
        labelEfficiencyPer.Text = goods.productDesc2;
        List<PackageLine> content = PackageLine.Of(goods);
        uiItemIcon?.Fill(content, (icon, thing) => icon.SetIcon(thing.Item, thing.Count));
        IsBuyAble = UserInfo.Instance.IsShopBuyAble(goods);
        layoutClear.Active = !IsBuyAble;
        layoutEfficiency.Active = IsBuyAble && goods.productDesc2.Length > 0;
        this.SetLock(!IsBuyAble);
        labelPrice.Object.Parent!.Active = IsBuyAble;
        foreach (Picture sign in layoutClear.AllBelow<Picture>())
            sign.Grey = false;
    }

    protected override void Clicked()
    {
        if (!IsBuyAble || !PurchaseManager.Instance.IsInAppProduct(packageId))
            return;
        SoundManager.PlayUi("se_button");
        UIManager.Instance.LoadPackageBuyDialog(ShopManager.Instance.GetShopInfo(packageId)!, TextManager.Instance.GetClientText("SHOP_TYPE_5"));
    }
}
