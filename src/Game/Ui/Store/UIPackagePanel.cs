namespace Cairnwake.Game;

/// <summary>What a tab of packages shows.</summary>
public sealed partial class UIPackagePanel : Component
{
    public void Load() { }
}
