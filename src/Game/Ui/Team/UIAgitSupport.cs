namespace Cairnwake.Game;

/// <summary>The errands on which heroes are.</summary>
public sealed class UIAgitSupport : UnbuiltPart
{
    public void Load() { }

    /// <summary>How well a hero fits the errand that is being put together.</summary>
    public int BonusOf(AdvInfo hero) => 0;

    public bool IsOnEditedErrand(AdvInfo hero) => false;
}
