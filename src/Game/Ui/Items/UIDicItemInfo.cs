namespace Cairnwake.Game;

/// <summary>A thing of the collection book.</summary>
[Screen("ui_dictionary_item", ScreenPlace.Front)]
public sealed class UIDicItemInfo : UnbuiltScreen
{
    [FromLayout] public SceneObject btnPostItemSelect;

    /// <summary>With a button to choose it, where one of several things can be had.</summary>
    public void Load(ItemInfo itemInfo, int loadLvl, bool isChoice)
    {
        if (itemInfo.m_eEquipType == ItemInfo.eEQUIP_TYPE.eNONE || itemInfo.IsRune() || itemInfo.concept is 98 or 99)
            LoadEtc(itemInfo, loadLvl);
        else
            LoadEquip(itemInfo, loadLvl);
        btnPostItemSelect.Active = isChoice;
    }

    public void LoadEquip(ItemInfo itemInfo, int loadLvl) { }

    public void LoadEtc(ItemInfo itemInfo, int loadLvl) { }

    public void LoadSkill(Skill skill, int lvl) { }
}
