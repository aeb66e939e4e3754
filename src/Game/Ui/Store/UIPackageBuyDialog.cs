namespace Cairnwake.Game;

/// <summary>What lies in a package, and its price.</summary>
public sealed partial class UIPackageBuyDialog : UnbuiltScreen
{
    public void Load(ShopInfo shopInfo, string title) { }
}
