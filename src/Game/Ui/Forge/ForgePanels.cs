namespace Cairnwake.Game;

// With true, Init also loads the list of things beside the panel again.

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

