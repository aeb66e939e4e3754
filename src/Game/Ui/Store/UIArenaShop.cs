namespace Cairnwake.Game;

/// <summary>What the arena's tokens buy.</summary>
public sealed partial class UIArenaShop : UnbuiltScreen
{
    public void Load() { }
}
