using static Cairnwake.Game.GuideAchieveInfo;

namespace WebMassage;

/// <summary>
/// Changes what a hero wears. While a team with items of its own is edited, that happens in the team alone, and the server
/// hears of it when the team is saved.
/// </summary>
public abstract class WearRequest : PacketBase
{
    protected static bool IsInTeam => User.CurrentEditTeamInfo is { IsIVSettingItem: true };

    /// <summary>Nobody but the team that is edited has to know.</summary>
    protected void ChangeTeam()
    {
        User.Note(News.Bag);
        Take(default);
    }

    public override void Recv(WebCall resp, Json json)
    {
        MergeItems(json);
        MergeUserAndShow(json);
    }
}

/// <summary>
/// Puts things on a hero: their numbers in the inventory, with ; between them. A rune is bound to its first wearer, which
/// only the server can do.
/// </summary>
public sealed class ADV_ITEM_EQUIP(AdvInfo advInfo, string itemInvenIds) : WearRequest
{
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

    public override void Recv(WebCall resp, Json json)
    {
        if (bWearEquip)
            Guide(eTYPE.eADV_WEAR_EQUIP);
        if (bWearRune)
            Guide(eTYPE.eADV_WEAR_RUNE);
        base.Recv(resp, json);
        if (isTeamSetting)
            WearInTeam();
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

/// <summary>Takes one thing off its wearer, or all that a hero wears.</summary>
public sealed class ADV_ITEM_EQUIP_OFF : WearRequest
{
    readonly ItemSlot? itemSlot;
    readonly AdvInfo? useAdvInfo;

    public ADV_ITEM_EQUIP_OFF(ItemSlot itemSlot) => (this.itemSlot, useAdvInfo) = (itemSlot, itemSlot.GetUseAdvInfo());

    public ADV_ITEM_EQUIP_OFF(AdvInfo useAdvInfo) => this.useAdvInfo = useAdvInfo;

    public override void Send()
    {
        if (useAdvInfo is null)
            return;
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
public sealed class RUNE_SEAL_REMOVE(ItemSlot itemSlot) : WearRequest
{
    public override void Send() => Post("/adv_info/rune_seal_remove.php", new Form { { "itemInvenId", itemSlot.id } });

    /// <summary>A team that still held it would bind it again.</summary>
    public override void Recv(WebCall resp, Json json)
    {
        itemSlot.EquipOffEverywhere();
        base.Recv(resp, json);
    }
}
