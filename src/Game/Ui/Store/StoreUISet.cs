namespace Cairnwake.Game;

/// <summary>The store.</summary>
public sealed partial class StoreUISet : UnbuiltScreen
{
    public Dictionary<TabPackage.eTYPE, UIPackagePanel> m_DicPackagePanel { get; } = [];
}
