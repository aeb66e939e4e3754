using static Cairnwake.Game.BtnInvenSort.eTYPE;
using static Cairnwake.Game.TabInvenType.eTYPE;

namespace Cairnwake.Game;

/// <summary>The list of the player's things: its tabs, filters and order, and the dolls, which have a grid of their own.</summary>
public sealed partial class ForgeUISet
{
    // The grid has four columns and begins at its upper left.
    const int DollColumns = 4;
    static readonly Vector2 FirstDoll = new(-186, 219), DollStep = new(124, -148);

    [FromLayout] public TabGroup tabs;
    [FromLayout] public RowList wrapper;
    [FromLayout] public BtnInvenSort[] btnSort;
    [FromLayout] public Choice popupSort;
    [FromLayout] public Picture btnSortUpDown;
    [FromLayout] public InvenExpansion btnInvenExpansion;
    [FromLayout] public Label labelEmptyList;
    [FromLayout] public SceneObject layoutDollInven, gridDoll;
    [FromLayout] public Label labelDollStat;

    readonly ItemOrder order = new("ForgeUISet_sort_type");

    public TabInvenType.eTYPE tabInvenType { get; private set; }
    public BtnInvenSort.eTYPE invenSort { get; private set; }

    /// <summary>The things in the list, in its order.</summary>
    public List<ItemSlot> comListItemSlot { get; private set; } = [];

    public List<UIDollIcon> listDollIcon { get; } = [];

    void CreateList()
    {
        popupSort.Entries = ItemOrder.Entries;
        wrapper.Fill = OnItemRefresh;
        foreach (ItemInfo doll in ItemManager.Instance.GetItemInfoList().Where(item => item.m_eEquipType == ItemInfo.eEQUIP_TYPE.eDOLL))
        {
            UIDollIcon icon = UIManager.Make<UIDollIcon>("MainMenu", "ui_doll_icon");
            (int line, int column) = Math.DivRem(listDollIcon.Count, DollColumns);
            icon.Object.SetParent(gridDoll, false);
            icon.Pose.Position = new Vector3(FirstDoll + DollStep * new Vector2(column, line), 0);
            icon.Pose.Scale = new Vector3(0.85f, 0.85f, 1);
            icon.Object.GetOrAdd<DragOn>();
            icon.Load(doll);
            listDollIcon.Add(icon);
        }
    }

    /// <summary>Shows the tab with its filters, and all of its things.</summary>
    public void LoadInvenMenu()
    {
        tabs.Choose<TabInvenType>(tab => tab.type == tabInvenType);
        layoutList.Active = tabInvenType != eDOLL;
        layoutDollInven.Active = tabInvenType == eDOLL;
        if (tabInvenType == eDOLL)
            LoadDollList();
        BtnInvenSort.eTYPE[] filters = tabInvenType switch
        {
            eEQUIP => [eALL, eEQUIP_WEAPON, eEQUIP_ARMOR, eEQUIP_ACC, eEQUIP_ENCHANTSTONE, eEQUIP_LOCK],
            eETC => [eALL, eETC_TRAINING_BOOK, eETC_CHAR_PIECE],
            eRUNE => [eALL, eRUNE_TYPE_1, eRUNE_TYPE_2, eRUNE_TYPE_3, eEQUIP_LOCK],
            _ => [],
        };
        btnSort.Fill(filters, (button, filter) => button.Load(filter));
        Choose(eALL);
    }

    void Choose(BtnInvenSort.eTYPE filter)
    {
        invenSort = filter;
        foreach (BtnInvenSort button in btnSort)
            button.Select(button.type == filter);
    }

    /// <summary>The player wants to see only some of the things.</summary>
    public void Filter(BtnInvenSort.eTYPE filter)
    {
        Choose(filter);
        LoadInven(true);
    }

    /// <summary>Another tab ends whatever was being done.</summary>
    public void OpenTab(TabInvenType.eTYPE tab)
    {
        (tabInvenType, forgeType) = (tab, eTYPE.eNONE);
        Load(null);
    }

    /// <summary>Lists the things again, because they or the work have changed.</summary>
    public void LoadInven(bool isResetPosition)
    {
        if (tabInvenType == eDOLL)
            return;
        comListItemSlot = SortItemList();
        labelEmptyList.Object.Active = comListItemSlot.Count == 0;
        labelEmptyList.Text = TextManager.Instance.GetClientText(Panel == null ? "CODE_1400" : "FORGE_NOTHING_FITS");
        wrapper.Resize(comListItemSlot.Count, isResetPosition);
        LoadInvenCount();
    }

    public void LoadInvenCount() => btnInvenExpansion.LoadInvenCount();

    /// <summary>The marks follow what the panel has.</summary>
    public void RefreshMarks() => wrapper.Refill();

    /// <summary>What the tab, its filter and the work leave, each group of it in the order that the player chose.</summary>
    public List<ItemSlot> SortItemList()
    {
        order.Show(popupSort, btnSortUpDown);
        return [.. UserInfo.Instance.ListInventory
            .Where(item => IsOnTab(item.itemInfo) && PassesFilter(item) && (Panel == null || Panel.Offers(item)))
            .GroupBy(Rank).OrderBy(group => group.Key).SelectMany(order.Sort).OrderByDescending(IsWantedByGuide)];
    }

    bool IsOnTab(ItemInfo item) => tabInvenType switch
    {
        eEQUIP => item.m_eEquipType is ItemInfo.eEQUIP_TYPE.eWEAPON or ItemInfo.eEQUIP_TYPE.eARMOR or ItemInfo.eEQUIP_TYPE.eACC,
        eETC => item.m_eEquipType == ItemInfo.eEQUIP_TYPE.eNONE,
        eRUNE => item.IsRune(),
        _ => false,
    };

    bool PassesFilter(ItemSlot item) => invenSort switch
    {
        eEQUIP_WEAPON => item.itemInfo.m_eEquipType == ItemInfo.eEQUIP_TYPE.eWEAPON && !item.itemInfo.IsStone(),
        eEQUIP_ARMOR => item.itemInfo.m_eEquipType == ItemInfo.eEQUIP_TYPE.eARMOR,
        eEQUIP_ACC => item.itemInfo.m_eEquipType == ItemInfo.eEQUIP_TYPE.eACC,
        eEQUIP_ENCHANTSTONE => item.itemInfo.IsStone(),
        eEQUIP_LOCK => item.IsLock,
        eETC_TRAINING_BOOK => item.itemInfo.IsTrainingBook(),
        eETC_CHAR_PIECE => item.itemInfo.IsKeepsake(),
        eRUNE_TYPE_1 => item.itemInfo.concept == 1,
        eRUNE_TYPE_2 => item.itemInfo.concept == 2,
        eRUNE_TYPE_3 => item.itemInfo.concept == 3,
        _ => true,
    };

    /// <summary>Which group a thing belongs to. First stands what can be used at once.</summary>
    int Rank(ItemSlot item) => tabInvenType == eETC
        ? item.itemInfo.IsTrainingBook() ? 1 : item.itemInfo.IsKeepsake() ? 2 : 0
        : Panel != null ? Panel.Rank(item) : ForgePanel.UsualRank(item);

    /// <summary>A lesson can only point at what is seen.</summary>
    bool IsWantedByGuide(ItemSlot item) => UIManager.Instance.IsMainTutorialActive() && forgeType switch
    {
        eTYPE.eNONE => item == UIManager.Instance.MainMenuTutorial.UpgradeItemSlot,
        eTYPE.eEQUIP_UPGRADE => item == UIManager.Instance.MainMenuTutorial.UpgradeMatItemSlot,
        _ => false,
    };

    /// <summary>The row of a thing, where it is seen.</summary>
    internal BtnForgeInven? RowOf(ItemSlot item) => wrapper.Rows.Select(row => row.Get<BtnForgeInven>()!).FirstOrDefault(row => row.uiItemIcon.itemSlot?.id == item.id);

    void OnItemRefresh(SceneObject row, int index)
    {
        ItemSlot item = comListItemSlot[index];
        row.Get<BtnForgeInven>()!.Load(item, Panel != null && Panel.IsMaterial(item));
    }

    /// <summary>The player chose another order.</summary>
    void LoadInven2()
    {
        if (order.Choose(popupSort.Index))
            LoadInven(true);
    }

    void Reverse()
    {
        SoundManager.PlayUi("se_button");
        order.Reverse();
        LoadInven(true);
    }

    /// <summary>A thing was touched: the panel takes it, or else its page opens beside what is shown.</summary>
    public void Touch(ItemSlot item, bool isMarked)
    {
        if (Panel != null && !Panel.Object.Active)
            LoadRightItemInfo(item, !isMarked); // on the left the result is still shown
        else if (Panel == null || !Panel.LoadMaterialItem(item))
            LoadLeftItemInfo(item, !isMarked);
    }

    /// <summary>The same for a doll. One that the player doesn't have yet is no use for any work.</summary>
    public void Touch(UIDollIcon doll)
    {
        if (Panel == null && doll.itemSlot is null)
            LoadLeftItemInfo(doll.itemInfo!);
        else if (doll.itemSlot is { } item && (Panel == null || Panel.Object.Active))
            Touch(item, false);
    }

    /// <summary>What all dolls together give, and how far each has come.</summary>
    public void LoadDollList()
    {
        string bonus = Math.Round((decimal)UserInfo.Instance.GetTotalDollHaveStat(eDOLL_STATUS.eBASE_DAMAGE_AND_HP), 2).ToString("0.##", System.Globalization.CultureInfo.InvariantCulture);
        labelDollStat.Text = $"[{ColorPalette.TEXT_BROWN_COLOR_16}]" + TextManager.Instance.GetClientText("STAT_DESC_BASE_DAMAGE_AND_HP", $"[{ColorPalette.STAT_GREEN_COLOR_16}]{bonus}[-]");
        foreach (UIDollIcon icon in listDollIcon)
            icon.Load();
    }
}

/// <summary>One kind of things.</summary>
public sealed class TabInvenType : UITabBase
{
    public enum eTYPE { eEQUIP, eETC, eRUNE, eDOLL }

    public eTYPE type;

    protected override void Created()
    {
        base.Created();
        labelText.Text = TextManager.Instance.GetClientText(type switch
        {
            eTYPE.eEQUIP => "CODE_73",
            eTYPE.eETC => "CODE_61",
            eTYPE.eRUNE => "HELP_TAB_RUNES",
            _ => "HELP_TAB_DOLLS",
        });
    }

    protected override void Open() => Object.GetAbove<ForgeUISet>()!.OpenTab(type);
}

/// <summary>Shows only some things of a tab.</summary>
public sealed class BtnInvenSort : IconTab
{
    public enum eTYPE
    {
        eALL, eEQUIP_WEAPON, eEQUIP_ARMOR, eEQUIP_ACC, eEQUIP_ENCHANTSTONE, eEQUIP_LOCK,
        eETC_TRAINING_BOOK, eETC_CHAR_PIECE, eRUNE_TYPE_1, eRUNE_TYPE_2, eRUNE_TYPE_3,
    }

    public eTYPE type { get; private set; }

    public void Load(eTYPE type)
    {
        this.type = type;
        icon.Image = type switch
        {
            eTYPE.eEQUIP_WEAPON => "Icon_EquipType01",
            eTYPE.eEQUIP_ARMOR => "Icon_EquipType02",
            eTYPE.eEQUIP_ACC => "Icon_EquipType03",
            eTYPE.eEQUIP_ENCHANTSTONE => "Icon_EquipType04",
            eTYPE.eEQUIP_LOCK => "Icon_Lock01",
            eTYPE.eETC_TRAINING_BOOK => "Icon_Etc01",
            eTYPE.eETC_CHAR_PIECE => "Icon_Etc02",
            eTYPE.eRUNE_TYPE_1 => "Icon_Rune01",
            eTYPE.eRUNE_TYPE_2 => "Icon_Rune02",
            eTYPE.eRUNE_TYPE_3 => "Icon_Rune03",
            _ => "Icon_All01",
        };
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_tab");
        Object.GetAbove<ForgeUISet>()!.Filter(type);
    }
}

/// <summary>A thing in the list. A touch hands it to the work that is being done; when it is held, its page opens.</summary>
public sealed class BtnForgeInven : Component
{
    [FromLayout] public Label labelName;

    internal UIItemIcon uiItemIcon => Get<UIItemIcon>()!;

    protected override void Created()
    {
        HoldToOpen hold = Object.GetOrAdd<HoldToOpen>();
        hold.Allowed = () => uiItemIcon.itemSlot is not null;
        hold.Opened += () => Object.GetAbove<ForgeUISet>()!.LoadRightItemInfo(uiItemIcon.itemSlot!, !uiItemIcon.check);
    }

    public void Load(ItemSlot itemSlot, bool isMarked)
    {
        uiItemIcon.SetIcon(itemSlot, true, true);
        labelName.Text = itemSlot.itemInfo.Name;
        if (isMarked)
            uiItemIcon.SetCheck(true);
    }

    protected override void Clicked()
    {
        if (uiItemIcon.itemSlot is not { } itemSlot)
            return;
        SoundManager.PlayUi("se_button");
        Object.GetAbove<ForgeUISet>()!.Touch(itemSlot, uiItemIcon.check);
    }
}
