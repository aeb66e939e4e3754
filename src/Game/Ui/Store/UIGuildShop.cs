namespace Cairnwake.Game;

/// <summary>What guild points buy.</summary>
public sealed partial class UIGuildShop : UnbuiltScreen
{
    public void Load() { }
}
