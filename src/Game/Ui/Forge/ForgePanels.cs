namespace Cairnwake.Game;

// With true, Init also loads the list of things beside the panel again.

/// <summary>Where two pieces of gear become another.</summary>
public sealed class UIForgeItemCombine : UnbuiltPart
{
    public void Init(bool IsInvenReload) { }
}

/// <summary>Where gear grows beyond its last level.</summary>
public sealed class UIForgeItemTrans : UnbuiltPart
{
    public void Init(bool IsInvenReload) { }

    public void LoadTransItem(ItemSlot itemSlot) { }
}

/// <summary>Where gear gets other stats.</summary>
public sealed class UIForgeItemSpellgive : UnbuiltPart
{
    public void LoadSpellGiveItem(ItemSlot itemSlot, bool IsInvenLoad) { }
}

/// <summary>Where runes are made.</summary>
public sealed class UIForgeRuneMake : UnbuiltPart
{
    /// <summary>The recipe that it shows.</summary>
    public RuneMakeInfo? loadRuneMakeInfo { get; set; }

    public void Init(bool IsInvenReload) { }
}

/// <summary>Where runes are taken apart.</summary>
public sealed class UIForgeRuneDissolve : UnbuiltPart
{
    public const int MAX_DISSOLVE_CNT = 10;

    public void Init(bool IsInvenReload) { }
}

/// <summary>Where a rune gets better, with some luck.</summary>
public sealed class UIForgeRuneUpgrade : UnbuiltPart
{
    public void Init(bool IsInvenReload) { }

    public void LoadUpgradeItem(ItemSlot itemSlot) { }
}

/// <summary>Where a doll gets better.</summary>
public sealed class UIForgeDollUpgrade : UnbuiltPart
{
    public void Init(bool IsInvenReload) { }

    public void LoadUpgradeItem(ItemSlot itemSlot) { }
}

/// <summary>Where a doll becomes one of the next grade.</summary>
public sealed class UIForgeDollCompose : UnbuiltPart
{
    public void LoadUpgradeItem(ItemSlot itemSlot) { }
}

/// <summary>Where things are sold.</summary>
public sealed class UIForgeItemSell : UnbuiltPart
{
    public const int MAX_MAT_CNT = 50;

    public void Init(bool IsInvenReload) { }

    public void StartSellAni(int addGold) { }
}
