namespace Cairnwake.Game;

/// <summary>What the fissures' tokens buy.</summary>
public sealed partial class UIFDShop : UnbuiltScreen
{
    public void Load() { }
}
