namespace Cairnwake.Game;

/// <summary>What happened in the guild.</summary>
[Screen("ui_guild_history", ScreenPlace.Front)]
public sealed class UIGuildHistory : UnbuiltScreen
{
    public void Load(Json json) { }
}
