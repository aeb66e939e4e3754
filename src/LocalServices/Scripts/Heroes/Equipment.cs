namespace Cairnwake.LocalServices;

public sealed partial class Player
{
    /// <summary>For teams with things of their own, which would put it on again.</summary>
    internal void TakeOffInTeams(ItemRecord item)
    {
        foreach (int[] worn in teamInfo.SelectMany(team => team.settingItemInfo).Select(setting => setting.itemInvenId))
            worn.AsSpan().Replace(item.id, 0);
    }
}

/// <summary>What heroes wear. A rune belongs to its first wearer until somebody pays to free it.</summary>
sealed class EquipmentScripts : Scripts
{
    /// <summary>In a team with things of its own, the game puts them on, and only the runes are bound here.</summary>
    [Script("/adv_info/adv_equip_item.php")]
    void PutOn()
    {
        HeroRecord hero = Hero(Int("advInvenId"));
        foreach (string id in Text("itemInvenIds").Split(';'))
        {
            ItemRecord item = Thing(XmlRow.ToInt(id));
            ItemInfo info = InfoOf(item);
            if (!CanWear(hero, item))
                throw new Refusal("ERR_NOT_FOR_HERO");
            Player.RememberForGuide(info.IsRune() ? GuideAchieveInfo.eTYPE.eADV_WEAR_RUNE : GuideAchieveInfo.eTYPE.eADV_WEAR_EQUIP);
            if (info.IsRune())
                item.sealAIId = hero.id;
            if (Flag("isTeamSetting"))
                continue;
            foreach (ItemRecord worn in WornBy(hero).Where(worn => InfoOf(worn).EquipType == info.EquipType))
                worn.useAdvInvenId = 0;
            item.useAdvInvenId = hero.id;
        }
    }

    [Script("/adv_info/adv_equip_off_item.php")]
    void TakeOff()
    {
        HeroRecord hero = Hero(Int("advInvenId"));
        foreach (ItemRecord worn in WornBy(hero).Where(worn => Flag("isAll") || worn.id == Int("itemInvenId")))
            worn.useAdvInvenId = 0;
    }

    [Script("/adv_info/rune_seal_remove.php")]
    void FreeRune()
    {
        ItemRecord rune = Thing(Int("itemInvenId"));
        if (rune.sealAIId == 0)
            throw new Refusal("ERR_TAKEN");
        Take(ePAY_TYPE.eRUNE_SEAL_REMOVE_TICKET, (int)InfoOf(rune).Grade);
        rune.sealAIId = rune.useAdvInvenId = 0;
        Player.TakeOffInTeams(rune);
    }

    IEnumerable<ItemRecord> WornBy(HeroRecord hero) => Player.invenInfo.Where(item => item.useAdvInvenId == hero.id);
}

public abstract partial class Scripts
{
    protected static ItemInfo InfoOf(ItemRecord item) => ItemManager.Instance.GetItemInfo(item.itemId) ?? throw new Refusal("ERR_2");

    /// <summary>It is for the hero's job, and no rune of another's.</summary>
    protected static bool CanWear(HeroRecord hero, ItemRecord item) =>
        InfoOf(item).IsWearable(CharacterInfoManager.Instance.GetCharacterInfo(hero.charId)?.JobID ?? 0, hero.trans) && (item.sealAIId == 0 || item.sealAIId == hero.id);
}
