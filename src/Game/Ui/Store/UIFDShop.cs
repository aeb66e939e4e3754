namespace Cairnwake.Game;

/// <summary>What the fissures' tokens buy.</summary>
[Screen("ui_fd_shop", ScreenPlace.Front)]
public sealed class UIFDShop : UnbuiltScreen
{
    public void Load() { }
}
