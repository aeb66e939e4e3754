namespace Cairnwake.Game;

// What is played when the forge has done its work. Those for things that get better are loaded with the thing as it was,
// and started when it has changed; the others show what is new, and are loaded when it is there.

/// <summary>A rune was made.</summary>
public sealed class AnimationRuneMake : UnbuiltPart
{
    public void Load(RuneMakeInfo runeMakeInfo, ItemSlot itemSlot) { }

    public void StartAnimation() { }
}

/// <summary>A rune got better, or didn't.</summary>
public sealed class AnimationRuneUpgrade : UnbuiltPart
{
    public void Load(ItemSlot itemSlot, bool isSuccess) { }

    public void StartAnimation() { }
}

/// <summary>A doll got better.</summary>
public sealed class AnimationDollUpgrade : UnbuiltPart
{
    public void Load(ItemSlot itemSlot) { }

    public void StartAnimation() { }
}

/// <summary>A doll made another one.</summary>
public sealed class AnimationDollCompose : UnbuiltPart
{
    public void Load(ItemSlot itemSlot, int addComposeItemId) { }

    public void StartAnimation() { }
}
