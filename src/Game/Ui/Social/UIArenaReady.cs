namespace Cairnwake.Game;

/// <summary>The opponents to choose from.</summary>
[Screen("ui_arena_ready", ScreenPlace.Front)]
public sealed class UIArenaReady : UnbuiltScreen
{
    public void Load(Json json) { }
}
