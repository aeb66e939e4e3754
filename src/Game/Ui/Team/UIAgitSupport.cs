namespace Cairnwake.Game;

/// <summary>The errands on which heroes are.</summary>
public sealed class UIAgitSupport : Component
{
    public void Load() { }
}
