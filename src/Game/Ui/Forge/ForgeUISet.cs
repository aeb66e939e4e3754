using static Cairnwake.Game.ForgeUISet.eTYPE;
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>The forge opens with this work begun, and the thing taken for it.</summary>
public sealed record ForgeArgs(ForgeUISet.eTYPE Work, ItemSlot? Item = null) : MenuArgs;

/// <summary>
/// The forge: on the right the player's things, on the left the smith, or the panel of the work that is being done there.
/// The list, its marks and the panel belong together: each <see cref="ForgePanel"/> says which things it takes.
/// </summary>
[Screen("ui_forge")]
[Menu(eFORGE, "CODE_6", Help = UIHelpDialog.eTYPE.eFORGE)]
public sealed partial class ForgeUISet : AccountView, IMenu
{
    public enum eTYPE
    {
        eNONE, eSELL, eDISSOLVE, eEQUIP_UPGRADE, eEQUIP_SPELLGIVE, eEQUIP_TRANS, eEQUIP_COMBINE, eSKILL_UPGRADE,
        eRUNE_MAKE, eRUNE_DISSOLVE, eRUNE_UPGRADE, eDOLL_UPGRADE, eDOLL_COMPOSE,
    }

    // The page of a thing lies over all panels and results with what shines there, and below the panel dialog.
    const int PageDepth = 400, PageOrder = 30;

    // So much farther down it goes than elsewhere, or the buttons of a work would look out below it.
    const int PageBelow = 82;

    [FromLayout] public SceneObject layoutInfo, layoutList;
    [FromLayout] public UIForgeBG ForgeBG;
    [FromLayout] public SkeletonObject SkeletonObj;
    [FromLayout] public BtnForge btnSell, btnRuneCreate, btnRuneDissolve;

    readonly PartsOnDemand parts = new();
    UIItemInfo? itemInfoLeft, itemInfoRight;

    /// <summary>What is being done now.</summary>
    public eTYPE forgeType { get; private set; }

    /// <summary>Its panel. It is hidden while the result is played.</summary>
    public ForgePanel? Panel { get; private set; }

    // ---- a panel for each kind of work, and what is played when it is done

    public UIForgeItemSell UIForgeSell => Part<UIForgeItemSell>("ui_item_sell");
    public UIForgeItemUpgrade UIForgeEquipUpgrade => Part<UIForgeItemUpgrade>("ui_item_upgrade");
    public UIForgeItemSpellgive UIForgeEquipSpellgive => Part<UIForgeItemSpellgive>("ui_item_spell_give");
    public UIForgeItemTrans UIForgeEquipTrans => Part<UIForgeItemTrans>("ui_item_trans");
    public UIForgeItemCombine UIForgeEquipCombine => Part<UIForgeItemCombine>("ui_item_combine");
    public UIForgeRuneMake UIForgeRuneMake => Part<UIForgeRuneMake>("ui_rune_make");
    public UIForgeRuneDissolve UIForgeRuneDissolve => Part<UIForgeRuneDissolve>("ui_rune_dissolve");
    public UIForgeRuneUpgrade UIForgeRuneUpgrade => Part<UIForgeRuneUpgrade>("ui_rune_upgrade");
    public UIForgeDollUpgrade UIForgeDollUpgrade => Part<UIForgeDollUpgrade>("ui_doll_upgrade");
    public UIForgeDollCompose UIForgeDollCompose => Part<UIForgeDollCompose>("ui_doll_compose");

    public AnimationUpgrade AniEquipUpgrade => Part<AnimationUpgrade>("ani_upgrade");
    public AnimationSpellGive AniEquipSpellGive => Part<AnimationSpellGive>("ani_spell_give");
    public AnimationTrans AniEquipTrans => Part<AnimationTrans>("ani_trans");
    public AnimationCombine AniEquipCombine => Part<AnimationCombine>("ani_combine");
    public AnimationRuneMake AniRuneMake => Part<AnimationRuneMake>("ani_rune_make");
    public AnimationRuneUpgrade AniRuneUpgrade => Part<AnimationRuneUpgrade>("ani_rune_upgrade");
    public AnimationDollUpgrade AniDollUpgrade => Part<AnimationDollUpgrade>("ani_doll_upgrade");
    public AnimationDollCompose AniDollCompose => Part<AnimationDollCompose>("ani_doll_compose");

    ForgePanel? PanelOf(eTYPE work) => work switch
    {
        eSELL => UIForgeSell,
        eEQUIP_UPGRADE => UIForgeEquipUpgrade,
        eEQUIP_SPELLGIVE => UIForgeEquipSpellgive,
        eEQUIP_TRANS => UIForgeEquipTrans,
        eEQUIP_COMBINE => UIForgeEquipCombine,
        eRUNE_MAKE => UIForgeRuneMake,
        eRUNE_DISSOLVE => UIForgeRuneDissolve,
        eRUNE_UPGRADE => UIForgeRuneUpgrade,
        eDOLL_UPGRADE => UIForgeDollUpgrade,
        eDOLL_COMPOSE => UIForgeDollCompose,
        _ => null,
    };

    T Part<T>(string template) where T : Component => parts.Get<T>(template, layoutInfo, default);

    bool IsOpen<T>() where T : Component => parts.IsOpen<T>();

    public bool IsActiveSell() => IsOpen<UIForgeItemSell>();

    // ---- opening

    protected override void Created()
    {
        SkeletonObj.Init(ResourceManager.Load<FigureData>("Npc", "eltanin"), true, false);
        SkeletonObj.SetSortOrder(2);
        CreateList();
    }

    protected override void Enabled()
    {
        base.Enabled();
        PlaySmith();
    }

    /// <summary>The page of a thing closes when the thing is gone.</summary>
    protected override void Hear(News news)
    {
        if (!news.HasFlag(News.Bag))
            return;
        Renew();
        if (tabInvenType == TabInvenType.eTYPE.eDOLL)
            LoadDollList();
        foreach (UIItemInfo? page in (ReadOnlySpan<UIItemInfo?>)[itemInfoRight, itemInfoLeft])
            if (page != null && page.itemSlot is { } item && UserInfo.Instance.GetItemSlot(item.id) is null)
                page.Object.Active = false;
        ReloadItemInfo();
    }

    public void Init()
    {
        (tabInvenType, forgeType, invenSort) = (TabInvenType.eTYPE.eEQUIP, eNONE, BtnInvenSort.eTYPE.eALL);
    }

    public void Open(Visit visit)
    {
        Init();
        ForgeArgs? args = visit.Args as ForgeArgs;
        forgeType = args?.Work ?? forgeType;
        Load(args?.Item);
        StartAni();
    }

    /// <summary>For pictures of what is done here.</summary>
    internal void Show(eTYPE work, ItemSlot? item)
    {
        Object.Active = true;
        Open(new Visit(eFORGE, eLOBBY, new ForgeArgs(work, item)));
    }

    public bool IsKept(Visit visit) => visit.From is eSTORE or eVIEW_USER_INFO;

    /// <summary>The page of a thing closes first.</summary>
    public bool StepBack(UIManager.eMAINMENU_STATE state)
    {
        bool isOpen = itemInfoLeft.Alive() is { IsShown: true } || itemInfoRight.Alive() is { IsShown: true };
        CloseItemInfo();
        return isOpen;
    }

    /// <summary>The bag may have changed, and with it what the open work can use.</summary>
    void Renew()
    {
        if (Panel != null && Panel.Object.Active)
            Panel.Renew();
        LoadInven(false);
    }

    public void StartAni() => tabs.StartAni();

    public void Load(ItemSlot? itemSlot)
    {
        LoadForgeMenu(forgeType, itemSlot);
        LoadInvenMenu();
        LoadInven(true);
    }

    /// <summary>Begins another work, perhaps with a thing that it is for. Whatever was open closes.</summary>
    public void LoadForgeMenu(eTYPE menuType, ItemSlot? itemSlot)
    {
        forgeType = menuType;
        foreach (Component part in parts.Made)
            part.Object.Active = false;
        Panel = PanelOf(menuType);
        ForgeBG.Load(menuType);
        SkeletonObj.Object.Active = menuType == eNONE || Panel.Alive()?.HasSmith == true;
        PlaySmith();
        if (Panel != null)
        {
            tabInvenType = Panel.Tab ?? tabInvenType;
            Panel.Object.Active = true;
            Panel.Open(itemSlot);
        }
        btnSell.Object.Active = menuType == eNONE && tabInvenType == TabInvenType.eTYPE.eEQUIP;
        btnRuneCreate.Object.Active = btnRuneDissolve.Object.Active = menuType == eNONE && tabInvenType == TabInvenType.eTYPE.eRUNE;
        CloseItemInfo();
    }

    /// <summary>Back to the smith.</summary>
    public void Return()
    {
        if (Panel != null)
            Panel.Init(false);
        forgeType = eNONE;
        Load(null);
    }

    void PlaySmith()
    {
        if (SkeletonObj.Object.Active && SkeletonObj.CurrentAniName != GlobalVariable.STR_ANI_IDLE1)
            SkeletonObj.SetAnimation(GlobalVariable.STR_ANI_IDLE1, true, false);
    }

    // ---- the pages of things, one over each half

    public UIItemInfo UIItemInfoLeft => itemInfoLeft = Page(itemInfoLeft, layoutInfo);

    public UIItemInfo UIItemInfoRight => itemInfoRight = Page(itemInfoRight, layoutList);

    UIItemInfo Page(UIItemInfo? page, SceneObject half)
    {
        if (page != null)
            return page;
        page = UIManager.Make<UIItemInfo>("MainMenu", "ui_item_info");
        page.Object.Prepare();
        page.Object.SetParent(half, false);
        page.Pose.Position = default;
        page.Below = PageBelow;
        Panel panel = page.Object.GetOrAdd<Panel>();
        (panel.Depth, panel.Order) = (PageDepth, PageOrder);
        return page;
    }

    /// <summary>A thing that the player doesn't have.</summary>
    public void LoadLeftItemInfo(ItemInfo itemInfo)
    {
        Shown(UIItemInfoLeft).Load(itemInfo, null);
    }

    public void LoadLeftItemInfo(ItemSlot itemSlot, bool IsVisibleBtn) => Shown(UIItemInfoLeft).Load(itemSlot, IsVisibleBtn, false);

    public void LoadRightItemInfo(ItemSlot itemSlot, bool IsVisibleBtn) => Shown(UIItemInfoRight).Load(itemSlot, IsVisibleBtn, false);

    static UIItemInfo Shown(UIItemInfo page)
    {
        page.Object.Active = true;
        page.SkeletonObj.SetSortOrder(PageOrder + 1);
        page.InitItemInfo();
        return page;
    }

    /// <summary>Shows the things again whose pages are open.</summary>
    public void ReloadItemInfo()
    {
        foreach (UIItemInfo? page in (ReadOnlySpan<UIItemInfo?>)[itemInfoRight, itemInfoLeft])
            if (page != null && page.Object.Active && page.itemSlot is { } itemSlot)
                Shown(page).Load(itemSlot, page.bVisibleBtn, false);
    }

    public void CloseItemInfo()
    {
        foreach (UIItemInfo? page in (ReadOnlySpan<UIItemInfo?>)[itemInfoRight, itemInfoLeft])
            if (page != null)
                page.Object.Active = false;
    }

    [Sample]
    void Sample()
    {
        Init();
        Load(null);
        LoadLeftItemInfo(comListItemSlot[0], true);
    }
}
