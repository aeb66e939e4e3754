namespace Cairnwake.Game;

/// <summary>
/// How a list of things is sorted. The player chooses that for each list by itself, and finds it again; it is kept under
/// the list's name, and the direction under the same name with a 2.
/// </summary>
public sealed class ItemOrder(string setting)
{
    /// <summary>As they came to the player, or the better ones together.</summary>
    public enum eKEY { eTAKE, eGRADE }

    /// <summary>Before the player chooses.</summary>
    public bool IsBestFirstByDefault { get; init; } = true;

    public eKEY Key => (eKEY)OptionManager.Instance.GetIntPrefs(setting, (int)eKEY.eTAKE, true);

    /// <summary>The newest or the best first.</summary>
    public bool IsBestFirst => OptionManager.Instance.GetIntPrefs($"{setting}2", IsBestFirstByDefault ? 1 : 0, true) != 0;

    /// <summary>What the player can choose from.</summary>
    public static string[] Entries => [.. Enum.GetValues<eKEY>().Select(key => TextManager.Instance.GetClientText($"ITEM_SORT_TYPE_{(int)key + 1}"))];

    /// <summary>Shows the order on the list's own controls.</summary>
    public void Show(Choice popupSort, Picture btnSortUpDown)
    {
        popupSort.Index = (int)Key;
        btnSortUpDown.Image = IsBestFirst ? "Btn_Sort_Brown_Up" : "Btn_Sort_Brown_Down";
    }

    /// <summary>Takes what the player chose. False when it was so before.</summary>
    public bool Choose(int key)
    {
        if (key < 0 || key == (int)Key)
            return false;
        OptionManager.Instance.Save(setting, key, true);
        return true;
    }

    public void Reverse() => OptionManager.Instance.Save($"{setting}2", IsBestFirst ? 0 : 1, true);

    /// <summary>Equals stay as they were; of things that are equally good, the same kinds stand together either way.</summary>
    public IEnumerable<ItemSlot> Sort(IEnumerable<ItemSlot> items) => (Key, IsBestFirst) switch
    {
        (eKEY.eTAKE, false) => items.OrderBy(item => item.id),
        (eKEY.eTAKE, true) => items.OrderByDescending(item => item.id),
        (eKEY.eGRADE, false) => items.OrderBy(Worth).ThenBy(item => item.itemInfo.m_nID),
        (eKEY.eGRADE, true) => items.OrderByDescending(Worth).ThenBy(item => item.itemInfo.m_nID),
        _ => [],
    };

    static (ItemInfo.eGRADE_TYPE Grade, int Level, ItemSlot.eITEM_RATING Rating) Worth(ItemSlot item) => (item.itemInfo.m_nGrade, item.lvl, item.GetRuneRating());
}
