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

    /// <summary>Shows the things again whose pages are open.</summary>
    public void ReloadItemInfo() { }

    public void CloseItemInfo() { }

    /// <summary>How full the bag is.</summary>
    public void LoadInvenCount() { }

    public UIForgeItemSell UIForgeSell { get; } = new();

    public bool IsActiveSell() => false;

    public void LoadLeftItemInfo(ItemInfo itemInfo) { }

    public void LoadLeftItemInfo(ItemSlot itemSlot, bool IsVisibleBtn) { }

    public UIForgeDollUpgrade UIForgeDollUpgrade { get; } = new();
    public UIForgeDollCompose UIForgeDollCompose { get; } = new();

    public bool IsActiveDollUpgrade() => false;

    public bool IsActiveDollCompose() => false;

    public bool IsActiveAniDollUpgrade() => false;

    public bool IsActiveAniDollCompose() => false;
}

/// <summary>Where things are sold.</summary>
public sealed partial class UIForgeItemSell : Component
{
    public const int MAX_MAT_CNT = 50;

    public void Init(bool IsInvenReload) { }

    public void StartSellAni(int addGold) { }
}

/// <summary>Where a doll gets better.</summary>
public sealed partial class UIForgeDollUpgrade : Component
{
    public void LoadUpgradeItem(ItemSlot itemSlot) { }
}

/// <summary>Where a doll becomes one of the next grade.</summary>
public sealed partial class UIForgeDollCompose : Component
{
    public void LoadUpgradeItem(ItemSlot itemSlot) { }
}
