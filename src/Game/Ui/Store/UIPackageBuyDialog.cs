namespace Cairnwake.Game;

/// <summary>What lies in a package, and its price.</summary>
[Screen("ui_package_buy_dialog", ScreenPlace.Front)]
public sealed class UIPackageBuyDialog : UnbuiltScreen
{
    public void Load(ShopInfo shopInfo, string title) { }
}
