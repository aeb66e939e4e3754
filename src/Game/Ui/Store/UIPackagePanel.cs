namespace Cairnwake.Game;

/// <summary>What a tab of packages shows.</summary>
public sealed class UIPackagePanel : Component
{
    public void Load() { }
}
