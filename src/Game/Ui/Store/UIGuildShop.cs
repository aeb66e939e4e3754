namespace Cairnwake.Game;

/// <summary>What guild points buy.</summary>
[Screen("ui_guild_shop", ScreenPlace.Front)]
public sealed class UIGuildShop : UnbuiltScreen
{
    public void Load() { }
}
