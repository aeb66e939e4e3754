namespace Cairnwake.Game;

/// <summary>A thing of the collection book.</summary>
public sealed partial class UIDicItemInfo : UnbuiltScreen
{
    [FromLayout] public SceneObject btnPostItemSelect;

    public void LoadEquip(ItemInfo itemInfo, int loadLvl) { }

    public void LoadEtc(ItemInfo itemInfo, int loadLvl) { }

    public void LoadSkill(Skill skill, int lvl) { }
}
