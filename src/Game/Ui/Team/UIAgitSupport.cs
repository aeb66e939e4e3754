namespace Cairnwake.Game;

/// <summary>The errands on which heroes are.</summary>
public sealed partial class UIAgitSupport : Component
{
    public void Load() { }
}
