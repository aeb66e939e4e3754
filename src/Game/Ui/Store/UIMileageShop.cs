/*
 * Declares the mileage shop's front screen, with an empty Load.
 */
namespace Cairnwake.Game;

/// <summary>What mileage buys.</summary>
[Screen("ui_mileage_shop", ScreenPlace.Front)]
public sealed class UIMileageShop : UnbuiltScreen
{
    public void Load() { }
}
