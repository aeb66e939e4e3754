namespace Cairnwake.Game;

/// <summary>What mileage buys.</summary>
public sealed partial class UIMileageShop : UnbuiltScreen
{
    public void Load() { }
}
