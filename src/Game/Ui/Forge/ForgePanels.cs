namespace Cairnwake.Game;

// With true, Init also loads the list of things beside the panel again.

/// <summary>Where gear gets better.</summary>
public sealed class UIForgeItemUpgrade : Component
{
    public const int MAX_MAT_CNT = 15;

    public void LoadUpgradeItem(ItemSlot itemSlot) { }
}

/// <summary>Where two pieces of gear become another.</summary>
public sealed class UIForgeItemCombine : Component
{
    public void Init(bool IsInvenReload) { }
}

/// <summary>Where gear grows beyond its last level.</summary>
public sealed class UIForgeItemTrans : Component
{
    public void Init(bool IsInvenReload) { }

    public void LoadTransItem(ItemSlot itemSlot) { }
}

/// <summary>Where gear gets other stats.</summary>
public sealed class UIForgeItemSpellgive : Component
{
    public void LoadSpellGiveItem(ItemSlot itemSlot, bool IsInvenLoad) { }
}

/// <summary>Where runes are made.</summary>
public sealed class UIForgeRuneMake : Component
{
    /// <summary>The recipe that it shows.</summary>
    public RuneMakeInfo? loadRuneMakeInfo { get; set; }

    public void Init(bool IsInvenReload) { }
}

/// <summary>Where runes are taken apart.</summary>
public sealed class UIForgeRuneDissolve : Component
{
    public const int MAX_DISSOLVE_CNT = 10;

    public void Init(bool IsInvenReload) { }
}

/// <summary>Where a rune gets better, with some luck.</summary>
public sealed class UIForgeRuneUpgrade : Component
{
    public void Init(bool IsInvenReload) { }

    public void LoadUpgradeItem(ItemSlot itemSlot) { }
}

/// <summary>Where a doll gets better.</summary>
public sealed class UIForgeDollUpgrade : Component
{
    public void Init(bool IsInvenReload) { }

    public void LoadUpgradeItem(ItemSlot itemSlot) { }
}

/// <summary>Where a doll becomes one of the next grade.</summary>
public sealed class UIForgeDollCompose : Component
{
    public void LoadUpgradeItem(ItemSlot itemSlot) { }
}
