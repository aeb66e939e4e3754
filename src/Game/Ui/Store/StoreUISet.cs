using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>The store opens on this tab, with this kind of package or draw.</summary>
public sealed record StoreArgs(StoreTapButton.eTYPE Tab, TabPackage.eTYPE Package = TabPackage.eTYPE.eWELCOME, TabStorePickType.eTYPE? Draw = null) : MenuArgs;

/// <summary>
/// The store: draws, shelves of goods and packages, each on a tab. The special store is the same screen with another face.
/// What lies behind the figures has a draw order below that of the menus, so that windows cover them.
/// </summary>
[Screen("ui_store")]
[Menu(eSTORE, "CODE_8", Help = UIHelpDialog.eTYPE.eSTORE)]
[Menu(eSPECIAL_STORE, "CODE_463", Help = UIHelpDialog.eTYPE.eSPECIAL_STORE)]
public sealed partial class StoreUISet : AccountView, IMenu
{
    // From where the choice of the job slides out beside the draws, and how far.
    const float START_PICKUP_REMOTE_X = -325, END_PICKUP_REMOTE_X = -445, Sliding = 0.3f;

    // The board behind the goods is as high as they are, up to where it scrolls.
    const int HighestList = 640, ListEdge = 30;

    [FromLayout] public SceneObject layoutNormal, layoutSpecial, layoutPick, layoutList;
    [FromLayout] public PackageShelf layoutPackage;

    /// <summary>The shopkeeper, and the one of the special store.</summary>
    [FromLayout] public Greeter SkeletonObj, SkeletonObj2;

    [FromLayout] TabGroup tabs, tabStorePick;
    [FromLayout] public StoreTapButton tabPick, tabPackage, tabETC;
    [FromLayout] public RowList wrapper;
    [FromLayout] Picture bgList;

    /// <summary>One for each kind of draw, in their order.</summary>
    [FromLayout] BGStorePick[] bgStorePick;

    [FromLayout] public BtnPickBuy btnEquipPick1, btnEquipPick10, btnPiecePick1, btnPiecePick10, btnCreaturePick1, btnCreaturePick10;
    [FromLayout] BtnHelp btnHelp;
    [FromLayout] SceneObject layoutSelectPickup;
    [FromLayout] BtnEquipPickupSelect[] btnPickup;

    List<ShopInfo> listShopInfo = [];

    public Dictionary<TabPackage.eTYPE, UIPackagePanel> m_DicPackagePanel => layoutPackage.m_DicPackagePanel;

    public StoreTapButton.eTYPE shopTabType { get; private set; }

    public TabStorePickType.eTYPE eStorePickType { get; set; }

    /// <summary>The job whose legends can be drawn.</summary>
    public eCHAR_JOB ePickupType { get; set; } = eCHAR_JOB.eFIGHTER;

    protected override void Created()
    {
        wrapper.Fill = (row, index) => row.Get<UIGoodsBox>()!.Load(listShopInfo[index]);
        InitAni();
    }

    // ---- the menu

    /// <summary>Both stores are one house: who comes from the one into the other opens it anew, but the way back leads out of both.</summary>
    public bool IsKept(Visit visit) => visit.From == eSTORE;

    public void Refresh(Visit visit) => Open(visit);

    public void Open(Visit visit)
    {
        if (visit.To == eSPECIAL_STORE)
            OpenSpecial(visit.Json ?? default);
        else
            OpenStore(visit);
    }

    void OpenStore(Visit visit)
    {
        UIManager hub = UIManager.Instance;
        InitAni();
        Init();
        if (!UserInfo.Instance.IsTutorialClear(UserInfo.eTUTORIAL_FLAG.eSTORE_PICK))
        {
            hub.MainMenuTutorial.StartStep7();
            LoadStore(new(StoreTapButton.eTYPE.ePICK));
        }
        else if (visit.Args is StoreArgs args)
        {
            LoadStore(args);
        }
        else if (shopTabType == StoreTapButton.eTYPE.eSPECIAL)
        {
            LoadStore(new(StoreTapButton.eTYPE.ePICK));
        }
        else if (layoutPick.Active)
        {
            LoadPick(); // the page is the one that was left, but begins with gear for fighters again
        }
        if (!hub.IsMainTutorialActive() && shopTabType != StoreTapButton.eTYPE.ePACKGAE)
            StartAni();
        StartAniTab();
        hub.TopbarUI.LoadMat(ePAY_TYPE.eMILEAGE);
    }

    /// <summary>Begins with gear for fighters.</summary>
    public void Init() => (ePickupType, eStorePickType) = (eCHAR_JOB.eFIGHTER, TabStorePickType.eTYPE.eEQUIP);

    public void LoadStore(StoreArgs args)
    {
        StoreTapButton.eTYPE type = shopTabType = args.Tab;
        tabs.Choose<StoreTapButton>(tab => tab.type == type);
        layoutNormal.Active = type != StoreTapButton.eTYPE.eSPECIAL;
        layoutSpecial.Active = !layoutNormal.Active;
        layoutPackage.Object.Active = type == StoreTapButton.eTYPE.ePACKGAE;
        layoutPick.Active = type == StoreTapButton.eTYPE.ePICK;
        layoutList.Active = layoutNormal.Active && !layoutPackage.Object.Active && !layoutPick.Active;
        SkeletonObj2.Object.Active = layoutSpecial.Active;
        if (layoutSpecial.Active || layoutPackage.Object.Active)
            SkeletonObj.Object.Active = false;
        else if (!UIManager.Instance.IsMainTutorialActive())
            StartAni();

        eStorePickType = args.Draw ?? eStorePickType;
        if (layoutPackage.Object.Active)
            layoutPackage.Load(args.Package);
        else if (layoutPick.Active)
            LoadPick();
        else if (layoutList.Active)
            LoadList();
    }

    void LoadList()
    {
        listShopInfo = [.. ShopManager.Instance.GetShopInfoList(shopTabType).OrderBy(goods => goods.orderIndex)];
        wrapper.Resize(listShopInfo.Count, 0);
        int rows = (listShopInfo.Count + wrapper.Columns - 1) / wrapper.Columns;
        bgList.Height = Math.Min(HighestList, (int)wrapper.Cell.Y * rows + ListEdge);
    }

    // ---- draws

    public void LoadPick()
    {
        tabStorePick.Choose<TabStorePickType>(tab => tab.eType == eStorePickType);
        for (int kind = 0; kind < bgStorePick.Length; kind++)
            bgStorePick[kind].Object.Active = kind == (int)eStorePickType;
        bgStorePick[(int)eStorePickType].Load();
        LoadPickBtn();
        btnHelp.SubIndex = 2 + (int)eStorePickType;

        layoutSelectPickup.Active = eStorePickType == TabStorePickType.eTYPE.eEQUIP;
        if (!layoutSelectPickup.Active)
            return;
        LoadPickupBtn();
        layoutSelectPickup.Pose.StopMoves();
        layoutSelectPickup.Pose.X = START_PICKUP_REMOTE_X;
        layoutSelectPickup.Pose.MoveXTo(END_PICKUP_REMOTE_X, Sliding);
    }

    /// <summary>What a draw costs, and on the tabs where one is free.</summary>
    void LoadPickBtn()
    {
        BtnPickBuy[][] buttons = [[btnEquipPick1, btnEquipPick10], [btnPiecePick1, btnPiecePick10], [btnCreaturePick1, btnCreaturePick10]];
        foreach (TabStorePickType tab in tabStorePick.Object.AllBelow<TabStorePickType>(alsoHidden: true))
            tab.iconNew.Active = buttons[(int)tab.eType][0].shopInfo is { } single && UserInfo.Instance.IsShopFreeBuyAble(single);
        foreach (BtnPickBuy button in buttons[(int)eStorePickType])
            button.Load();
    }

    public void LoadPickupBtn()
    {
        foreach (BtnEquipPickupSelect button in btnPickup)
            button.Select(button.eJob == ePickupType);
    }

    /// <summary>Draws gear with the legends of another job.</summary>
    internal void ChoosePickup(eCHAR_JOB job)
    {
        ePickupType = job;
        LoadPickupBtn();
        bgStorePick[(int)TabStorePickType.eTYPE.eEQUIP].Load();
    }

    // ---- after a purchase

    /// <summary>The purchase may have been the free one. What a draw brings is shown first, and then the store again.</summary>
    protected override void Hear(News news)
    {
        if (!UIManager.Instance.IsBuyEquipEventActive())
            Reload();
    }

    /// <summary>What can be bought, and for how much.</summary>
    public void Reload()
    {
        LoadBtn();
        MarkFree();
    }

    void LoadBtn()
    {
        if (layoutPackage.Object.Active)
            layoutPackage.LoadBtn();
        else if (layoutPick.Active)
            LoadPickBtn();
        else if (layoutList.Active)
            wrapper.Refill();
        else if (layoutSpecial.Active && IsEndInitAni)
            ShowOffers();
    }

    void MarkFree()
    {
        tabPick.iconNew.Active = ShopManager.Instance.IsFreeBuyAble(StoreTapButton.eTYPE.ePICK);
        tabPackage.iconNew.Active = UIManager.IsWelcomeWaiting;
        tabETC.iconNew.Active = ShopManager.Instance.IsFreeBuyAble(StoreTapButton.eTYPE.eETC);
    }

    // ---- how it comes

    /// <summary>The shopkeeper comes in, or the one of the special store, and the tabs.</summary>
    public void StartAni()
    {
        if (!SkeletonObj.Object.Active)
            SkeletonObj.Appear();
    }

    public void StartAni2() => SkeletonObj2.Appear();

    public void InitAni() => SkeletonObj.Object.Active = SkeletonObj2.Object.Active = false;

    public void StartAniTab()
    {
        MarkFree();
        tabs.StartAni();
    }

    [Sample]
    void Sample()
    {
        LoadStore(new(StoreTapButton.eTYPE.ePICK));
        StartAniTab();
    }
}
