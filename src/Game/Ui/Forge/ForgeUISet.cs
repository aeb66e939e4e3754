namespace Cairnwake.Game;

/// <summary>The forge.</summary>
public sealed partial class ForgeUISet : UnbuiltScreen
{
    public enum eTYPE
    {
        eNONE, eSELL, eDISSOLVE, eEQUIP_UPGRADE, eEQUIP_SPELLGIVE, eEQUIP_TRANS, eEQUIP_COMBINE, eSKILL_UPGRADE,
        eRUNE_MAKE, eRUNE_DISSOLVE, eRUNE_UPGRADE, eDOLL_UPGRADE, eDOLL_COMPOSE,
    }

    public eTYPE forgeType { get; set; }

    public void Init() { }

    public void Load(ItemSlot? itemSlot) { }

    public void LoadInven(bool isResetPosition) { }

    public void StartAni() { }
}
