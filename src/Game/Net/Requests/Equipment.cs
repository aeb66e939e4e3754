using static Cairnwake.Game.GuideAchieveInfo;

namespace WebMassage;

/// <summary>
/// Changes what a hero wears. While a team with items of its own is edited, that happens in the team alone, and the server
/// hears of it when the team is saved.
/// </summary>
public abstract class WearRequest : PacketBase
{
    int beforePower;

    protected static bool IsInTeam => User.CurrentEditTeamInfo is { IsIVSettingItem: true };

    protected void NotePower(AdvInfo hero) => beforePower = hero.statInfo.GetPower();

    protected void ShowPowerChange(AdvInfo hero)
    {
        hero.statInfo.UpdateStat(hero, false);
        Screens.ShowPowerChangeNoti($"{hero.charInfo.Name} {Text("CODE_1199")}", beforePower, hero.statInfo.GetPower());
    }

    /// <summary>Nobody but the team that is edited has to know.</summary>
    protected void ChangeTeam()
    {
        Show(default);
        User.Note(News.Bag);
        User.TellNews();
    }

    protected abstract void Show(Json json);

    public override void Recv(WebCall resp, Json json) => Show(json);
}

/// <summary>
/// Puts things on a hero: their numbers in the inventory, with ; between them. A rune is bound to its first wearer, which
/// only the server can do.
/// </summary>
public sealed class ADV_ITEM_EQUIP(AdvInfo advInfo, string itemInvenIds) : WearRequest
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eITEM_EQUIP)]
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eRUNE_SEAL)]
    static PacketBase? Chosen(UIDialogBtn asked) => asked.advInfo is { } hero && asked.itemSlot is { } item ? new ADV_ITEM_EQUIP(hero, $"{item.id}") : null;

    readonly bool isTeamSetting = IsInTeam;
    bool bWearEquip, bWearRune;

    IEnumerable<ItemSlot> Items => itemInvenIds.Split(';').Select(id => User.GetItemSlot(XmlRow.ToInt(id))).OfType<ItemSlot>();

    public override void Send()
    {
        bWearRune |= Items.Any(item => item.itemInfo.IsRune());
        bWearEquip |= Items.Any(item => !item.itemInfo.IsRune());
        if (isTeamSetting)
        {
            if (Items.FirstOrDefault(item => item.itemInfo.IsRune() && item.SealAIId == 0) is not { } unbound)
            {
                ChangeTeam();
                return;
            }
            itemInvenIds = $"{unbound.id}";
        }
        Post("/adv_info/adv_equip_item.php", new Form { { "advInvenId", advInfo.id }, { "itemInvenIds", itemInvenIds }, { "isTeamSetting", isTeamSetting } });
    }

    protected override void Show(Json json)
    {
        if (bWearEquip)
            Guide(eTYPE.eADV_WEAR_EQUIP);
        if (bWearRune)
            Guide(eTYPE.eADV_WEAR_RUNE);
        NotePower(advInfo);
        MergeItems(json);
        MergeUser(json);
        if (isTeamSetting)
            WearInTeam();
        Screens.CloseDialog();
        PlaySound("se_equip_wear");
        ShowNotices();
        ShowPowerChange(advInfo);
    }

    void WearInTeam()
    {
        foreach (ItemSlot item in Items.Where(item => !item.itemInfo.IsRune() || item.SealAIId == 0 || item.SealAIId == advInfo.id))
        {
            advInfo.GetItemSlot(item.itemInfo.GetEquipIndex())?.EquipOff();
            item.EquipOff();
            item.EquipOn(advInfo);
        }
    }
}

/// <summary>Takes something off its wearer.</summary>
public abstract class TakeOffRequest(AdvInfo? useAdvInfo) : WearRequest
{
    bool isVisiblePowerNoti;

    /// <summary>Where the power is told, this is what it was.</summary>
    protected void Begin()
    {
        isVisiblePowerNoti = useAdvInfo is not null && (IsInTeam || Screens.IsAgitActive());
        if (isVisiblePowerNoti)
            NotePower(useAdvInfo!);
    }

    protected override void Show(Json json)
    {
        MergeUser(json);
        MergeItems(json);
        Screens.CloseDialog();
        PlaySound("se_item_wear_off");
        ShowNotices();
        if (isVisiblePowerNoti)
            ShowPowerChange(useAdvInfo!);
    }
}

/// <summary>One thing, or all that a hero wears.</summary>
public sealed class ADV_ITEM_EQUIP_OFF : TakeOffRequest
{
    readonly ItemSlot? itemSlot;
    readonly AdvInfo? useAdvInfo;

    public ADV_ITEM_EQUIP_OFF(ItemSlot itemSlot) : base(itemSlot.GetUseAdvInfo()) => (this.itemSlot, useAdvInfo) = (itemSlot, itemSlot.GetUseAdvInfo());

    public ADV_ITEM_EQUIP_OFF(AdvInfo useAdvInfo) : base(useAdvInfo) => this.useAdvInfo = useAdvInfo;

    public override void Send()
    {
        if (useAdvInfo is null)
            return;
        Begin();
        if (IsInTeam)
        {
            int[] worn = itemSlot is not null ? [itemSlot.id] : User.GetTeamItemSetting(useAdvInfo.id)?.ItemInvenId ?? [];
            foreach (int id in worn.ToArray())
                User.GetItemSlot(id)?.EquipOff();
            ChangeTeam();
            return;
        }
        Form form = [];
        if (itemSlot is not null)
            form.Add("itemInvenId", itemSlot.id);
        form.Add("advInvenId", useAdvInfo.id);
        form.Add("isAll", itemSlot is null);
        Post("/adv_info/adv_equip_off_item.php", form);
    }
}

/// <summary>Frees a rune from the hero to whom it is bound.</summary>
public sealed class RUNE_SEAL_REMOVE(ItemSlot itemSlot) : TakeOffRequest(itemSlot.GetUseAdvInfo())
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eRUNE_SEAL_REMOVE)]
    static PacketBase? Chosen(UIDialogBtn asked) => asked.itemSlot is { } rune ? new RUNE_SEAL_REMOVE(rune) : null;

    public override void Send()
    {
        Begin();
        Post("/adv_info/rune_seal_remove.php", new Form { { "itemInvenId", itemSlot.id } });
    }

    /// <summary>A team that still held it would bind it again.</summary>
    public override void Recv(WebCall resp, Json json)
    {
        itemSlot.EquipOffEverywhere();
        base.Recv(resp, json);
    }
}
