namespace Cairnwake.Game;

/// <summary>Asks before something is bought.</summary>
[Screen("ui_buy_dialog", ScreenPlace.Dialog)]
public sealed class UIBuyDialog : UnbuiltScreen
{
    public void Load(int index, SpecialShopInfo sShopInfo) { }

    public void Load(ShopInfo shopInfo, bool isFree, bool IsContinue) { }

    public void Load(StageShopInfo stageShopInfo) { }
}
