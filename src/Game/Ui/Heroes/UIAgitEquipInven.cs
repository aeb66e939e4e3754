using static Cairnwake.Game.ItemInfo;

namespace Cairnwake.Game;

/// <summary>What a hero wears, and what of the player's could be worn in the place that is chosen.</summary>
public sealed class UIAgitEquipInven : Component
{
    const string OrderSetting = "UIAgitItemInven_sort_type";

    readonly ItemOrder order = new(OrderSetting);

    [FromLayout] public RowList wrapper;
    [FromLayout] public InvenExpansion btnExpansion;
    [FromLayout] public Choice popupSort;
    [FromLayout] public Picture btnSortUpDown, bgSelect;

    /// <summary>A place for each kind, and a badge for each that tells of something better.</summary>
    [FromLayout] public UIItemIcon[] equipSlot;
    [FromLayout] public Picture[] IconUpdate;

    [FromLayout] public BtnEquipAuto btnEquipAuto;
    [FromLayout] public BtnEquipAllOff btnEquipAllOff;
    [FromLayout] public SceneObject layoutLock;
    [FromLayout] public Label labelText, labelEmptyList, labelTitle;
    [FromLayout] public Picture iconTitleLeft, iconTitleRight;

    /// <summary>The chosen place, counted from 1, and the kind of thing that it takes.</summary>
    public int index { get; private set; }
    public eEQUIP_TYPE type { get; private set; }

    public AdvInfo? advInfo { get; private set; }

    /// <summary>What could be worn there, as it is listed.</summary>
    public List<ItemSlot> comListItemSlot { get; private set; } = [];

    protected override void Created()
    {
        labelText.Text = TextManager.Instance.GetClientText("CODE_1028", "1");
        labelEmptyList.Text = TextManager.Instance.GetClientText("GEAR_NOTHING_ELSE");
        UtilFunc.SetTitle(labelTitle, iconTitleLeft, iconTitleRight, 15, true);
        for (int i = 0; i < equipSlot.Length; i++)
            equipSlot[i].Get<BtnEquipSettingIcon>()!.index = i + 1;
        popupSort.Entries = ItemOrder.Entries;
        wrapper.Fill = OnItemRefresh;
    }

    public void Load(AdvInfo advInfo, eEQUIP_TYPE type, int index)
    {
        this.advInfo = advInfo;
        bool hasRunes = advInfo.trans > 0;
        layoutLock.Active = !hasRunes;
        if (!hasRunes)
        {
            index = Math.Min(index, AdvInfo.END_EQUIP_SLOT);
            type = (eEQUIP_TYPE)index;
        }
        CheckEquipItem(type, index);
        LoadInven(true);
        Refresh();
    }

    /// <summary>The hero may wear something else by now; the list stays where it was scrolled to.</summary>
    public void Refresh()
    {
        if (advInfo is not { } hero)
            return;
        LoadEquipItem();
        btnEquipAuto.Load(hero);
        btnEquipAuto.SetLock(!LoadUpdate());
        btnEquipAllOff.Load(hero);
        LoadInven(false);
    }

    public void LoadEquipItem()
    {
        if (advInfo is not { } hero)
            return;
        UIAdvInfo.ShowGear(hero, equipSlot);
    }

    /// <summary>Marks the places for which there is something better. False when the hero can't put on any of it at once.</summary>
    public bool LoadUpdate()
    {
        ItemSlot?[] better = advInfo?.RecommendItems() ?? [];
        UIAdvInfo.MarkBetter(better, IconUpdate);
        return better.Any(BtnEquipAuto.IsReady);
    }

    public void CheckEquipItem(eEQUIP_TYPE type, int index)
    {
        (this.type, this.index) = (type, index);
        if (index >= 1 && index <= equipSlot.Length)
            bgSelect.Pose.WorldPosition = equipSlot[index - 1].Pose.WorldPosition;
    }

    /// <summary>What the hero wears in the chosen place.</summary>
    public ItemSlot? GetSelectItemSlot() => advInfo?.GetItemSlot(index - 1);

    // ---- the list

    public void LoadInven(bool isResetPosition)
    {
        comListItemSlot = SortItemList();
        wrapper.Resize(comListItemSlot.Count, isResetPosition);
        labelEmptyList.Object.Active = comListItemSlot.Count == 0;
        btnExpansion.LoadInvenCount();
    }

    /// <summary>First what is free, then what the player locked, and last what another hero would lose.</summary>
    public List<ItemSlot> SortItemList()
    {
        order.Show(popupSort, btnSortUpDown);
        ILookup<int, ItemSlot> groups = UserInfo.Instance.ListInventory.Where(IsFitting).ToLookup(item => item.IsEquip() ? 2 : item.IsLock ? 1 : 0);
        return [.. Enumerable.Range(0, 3).SelectMany(group => order.Sort(groups[group]))];
    }

    bool IsFitting(ItemSlot item) => advInfo is { } hero
        && item.itemInfo.IsEquipmentItem() && item.itemInfo.m_eEquipType == type
        && (item.itemInfo.IsRune() || item.itemInfo.IsEquipAbleJob(hero.charInfo.JobID))
        && (item.SealAIId == 0 || item.SealAIId == hero.id)
        && item.GetUseAdvInfo() != hero;

    void OnItemRefresh(SceneObject row, int index)
    {
        UIItemIcon icon = row.Get<UIItemIcon>()!;
        icon.SetIcon(comListItemSlot[index], true, true);
        icon.labelName2!.Text = comListItemSlot[index].itemInfo.Name;
    }

    /// <summary>The player chose another order.</summary>
    public void LoadInven2()
    {
        if (order.Choose(popupSort.Index))
            LoadInven(true);
    }

    public void Reverse()
    {
        SoundManager.PlayUi("se_button");
        order.Reverse();
        LoadInven(true);
    }

    public void Close() => UIManager.Close(this);

    [Sample]
    void Sample() => Load(UserInfo.Instance.m_listAdvInfo[0], eEQUIP_TYPE.eWEAPON, 1);
}

/// <summary>One of the hero's places. Touched again, it opens the page of what is worn there.</summary>
public sealed class BtnEquipSettingIcon : Component
{
    /// <summary>Counted from 1, as the kinds of things that go there.</summary>
    public int index { get; set; }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        UIAgitEquipInven inven = Object.GetAbove<UIAgitEquipInven>()!;
        if (inven.index == index && Get<UIItemIcon>()!.itemSlot is { } worn)
        {
            UIManager.Instance.LoadEquipItemInfo(worn, true);
            return;
        }
        inven.CheckEquipItem((eEQUIP_TYPE)index, index);
        inven.LoadInven(true);
    }
}

/// <summary>A thing that could be worn: opens its page, beside that of what is worn now.</summary>
public sealed class BtnAgitItemInven : Component
{
    [FromLayout] Label labelName;

    protected override void Created() => Get<UIItemIcon>()!.labelName2 = labelName;

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        if (Get<UIItemIcon>()!.itemSlot is not { } item)
            return;
        UIManager hub = UIManager.Instance;
        ItemSlot? worn = Object.GetAbove<UIAgitEquipInven>()!.GetSelectItemSlot();
        if (worn is not null)
        {
            UIItemInfo.DIC_COMPARE_STAT.Clear();
            hub.LoadEquipItemInfo(worn, true);
        }
        hub.LoadItemInfo(item, true, worn is not null);
    }
}

/// <summary>Puts on all that is better than what the hero wears.</summary>
public sealed class BtnEquipAuto : Component
{
    AdvInfo? advInfo;

    /// <summary>A rune that isn't bound yet is never put on without a word.</summary>
    internal static bool IsReady(ItemSlot? item) => item is not null && (!item.itemInfo.IsRune() || item.SealAIId != 0);

    public void Load(AdvInfo advInfo) => this.advInfo = advInfo;

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        AutoEquip();
    }

    public void AutoEquip()
    {
        if (advInfo is not { } hero)
            return;
        string better = string.Join(';', hero.RecommendItems().Where(IsReady).Select(item => item!.id));
        if (better.Length > 0)
            UIManager.Instance.Dress(this, new WebMassage.ADV_ITEM_EQUIP(hero, better), hero).Send();
    }
}

/// <summary>Takes everything off the hero.</summary>
public sealed class BtnEquipAllOff : Component
{
    AdvInfo? advInfo;

    public void Load(AdvInfo advInfo)
    {
        this.advInfo = advInfo;
        this.SetLock(!Enumerable.Range(0, AdvInfo.MAX_ITEM_SLOT).Any(place => advInfo.GetItemSlot(place) is not null));
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        if (advInfo is { } hero)
            UIManager.Instance.Dress(this, new WebMassage.ADV_ITEM_EQUIP_OFF(hero), hero, isTakenOff: true).Send();
    }
}
