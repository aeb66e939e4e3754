namespace Cairnwake.Game;

/// <summary>What a tab of packages shows.</summary>
public sealed class UIPackagePanel : UnbuiltScreen
{
    public void Load() { }
}
