using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>The forge.</summary>
[Screen("ui_forge")]
[Menu(eFORGE, "CODE_6", Help = UIHelpDialog.eTYPE.eFORGE)]
public sealed class ForgeUISet : UnbuiltScreen, IMenu
{
    public enum eTYPE
    {
        eNONE, eSELL, eDISSOLVE, eEQUIP_UPGRADE, eEQUIP_SPELLGIVE, eEQUIP_TRANS, eEQUIP_COMBINE, eSKILL_UPGRADE,
        eRUNE_MAKE, eRUNE_DISSOLVE, eRUNE_UPGRADE, eDOLL_UPGRADE, eDOLL_COMPOSE,
    }

    public eTYPE forgeType { get; set; }

    public void Init() { }

    public void Load(ItemSlot? itemSlot) { }

    public void LoadForgeMenu(eTYPE menuType, ItemSlot? itemSlot) { }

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

    // A panel for each kind of work, and what is played when it is done.
    public UIForgeItemUpgrade UIForgeEquipUpgrade => Part<UIForgeItemUpgrade>();
    public UIForgeItemCombine UIForgeEquipCombine => Part<UIForgeItemCombine>();
    public UIForgeItemTrans UIForgeEquipTrans => Part<UIForgeItemTrans>();
    public UIForgeItemSpellgive UIForgeEquipSpellgive => Part<UIForgeItemSpellgive>();
    public UIForgeRuneMake UIForgeRuneMake => Part<UIForgeRuneMake>();
    public UIForgeRuneDissolve UIForgeRuneDissolve => Part<UIForgeRuneDissolve>();
    public UIForgeRuneUpgrade UIForgeRuneUpgrade => Part<UIForgeRuneUpgrade>();
    public UIForgeDollUpgrade UIForgeDollUpgrade => Part<UIForgeDollUpgrade>();
    public UIForgeDollCompose UIForgeDollCompose => Part<UIForgeDollCompose>();

    public AnimationUpgrade AniEquipUpgrade => Part<AnimationUpgrade>();
    public AnimationCombine AniEquipCombine => Part<AnimationCombine>();
    public AnimationTrans AniEquipTrans => Part<AnimationTrans>();
    public AnimationSpellGive AniEquipSpellGive => Part<AnimationSpellGive>();
    public AnimationRuneMake AniRuneMake => Part<AnimationRuneMake>();
    public AnimationRuneUpgrade AniRuneUpgrade => Part<AnimationRuneUpgrade>();
    public AnimationDollUpgrade AniDollUpgrade => Part<AnimationDollUpgrade>();
    public AnimationDollCompose AniDollCompose => Part<AnimationDollCompose>();

    public bool IsActiveDollUpgrade() => false;

    public bool IsActiveDollCompose() => false;

    public bool IsActiveAniDollUpgrade() => false;

    public bool IsActiveAniDollCompose() => false;

    /// <summary>Made when it is first asked for.</summary>
    T Part<T>() where T : Component, new()
    {
        List<T> made = Object.AllBelow<T>(alsoHidden: true);
        return made.Count > 0 ? made[0] : new SceneObject(typeof(T).Name, Object).Add<T>();
    }

    public void Open(Visit visit)
    {
        Init();
        forgeType = visit.Get("forgeType", forgeType);
        Load(visit.Find<ItemSlot>("itemSlot"));
        StartAni();
    }

    public bool IsKept(Visit visit) => visit.From is eSTORE or eVIEW_USER_INFO;

    public void Refresh(Visit visit)
    {
        if (visit.From == eSTORE)
            LoadInven(false);
    }
}

/// <summary>Where things are sold.</summary>
public sealed class UIForgeItemSell : Component
{
    public const int MAX_MAT_CNT = 50;

    public void Init(bool IsInvenReload) { }

    public void StartSellAni(int addGold) { }
}

