namespace Cairnwake.Game;

/// <summary>The guild's raid.</summary>
[Screen("ui_guild_raid", ScreenPlace.Front)]
public sealed class UIGuildRaid : UnbuiltScreen
{
    public void Init() { }

    public void Load(Json json) { }
}
