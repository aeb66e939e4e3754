namespace Cairnwake.Game;

/// <summary>What a hero should rather wear.</summary>
public sealed partial class AdvInfo
{
    /// <summary>
    /// For each place the best item that nobody else wears, or none where the hero wears it already. Runes are proposed
    /// from the first rebirth on.
    /// </summary>
    public ItemSlot?[] RecommendItems()
    {
        ItemSlot?[] proposals = new ItemSlot?[trans >= 1 ? END_RUNE_SLOT : END_EQUIP_SLOT];
        for (int index = 0; index < proposals.Length; index++)
            proposals[index] = Recommend(index);
        return proposals;
    }

    ItemSlot? Recommend(int index)
    {
        ItemInfo.eEQUIP_TYPE type = (ItemInfo.eEQUIP_TYPE)(index + 1);
        ItemSlot? worn = GetItemSlot(index), best = null;
        int set = type <= ItemInfo.eEQUIP_TYPE.eACC ? SetOfOthers(index) : 0;
        foreach (ItemSlot item in UserInfo.Instance.ListInventory)
            if (item.itemInfo.m_eEquipType == type && Suits(item) && (!item.IsEquip() || item.id == worn?.id) && (best is null || IsBetter(item, best, set)))
                best = item;
        return best is not null && best.IsEquip() ? null : best;
    }

    /// <summary>The set to which a piece should belong: that of the first other piece that has one.</summary>
    int SetOfOthers(int index)
    {
        for (int other = 0; other < END_EQUIP_SLOT; other++)
            if (other != index && GetItemSlot(other)?.itemInfo.SetId is > 0 and var set)
                return set;
        return 0;
    }

    bool Suits(ItemSlot item) => item.itemInfo.IsRune()
        ? item.SealAIId == 0 || item.SealAIId == id
        : item.itemInfo.IsEquipAbleJob(charInfo.JobID) && (item.itemInfo.m_eEquipType != ItemInfo.eEQUIP_TYPE.eWEAPON || item.itemInfo.concept != 99);

    /// <summary>The first difference decides; most items differ early, and the later ones are dear to work out.</summary>
    static bool IsBetter(ItemSlot item, ItemSlot than, int set)
    {
        if (item.itemInfo.IsRune())
            return First(item.SealAIId - than.SealAIId, item.itemInfo.m_nGrade - than.itemInfo.m_nGrade, item.lvl - than.lvl) is not 0 and var rune
                ? rune > 0
                : item.GetRuneRating() > than.GetRuneRating();
        if (item.GetPower() - than.GetPower() is not 0 and var power)
            return power > 0;
        if (item.GetOptionPower() - than.GetOptionPower() is not 0 and var options)
            return options > 0;
        return First(item.itemInfo.m_nGrade - than.itemInfo.m_nGrade, item.lvl - than.lvl, set == 0 ? 0 : InSet(item, set) - InSet(than, set)) > 0;
    }

    static int InSet(ItemSlot item, int set) => item.itemInfo.SetId == set ? 1 : 0;

    static int First(params ReadOnlySpan<int> differences)
    {
        foreach (int difference in differences)
            if (difference != 0)
                return difference;
        return 0;
    }
}
