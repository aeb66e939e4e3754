namespace Cairnwake.Game;

/// <summary>What the arena's tokens buy.</summary>
[Screen("ui_arena_shop", ScreenPlace.Front)]
public sealed class UIArenaShop : UnbuiltScreen
{
    public void Load() { }
}
