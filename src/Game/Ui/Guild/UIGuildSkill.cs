namespace Cairnwake.Game;

/// <summary>What the guild has learned.</summary>
[Screen("ui_guild_skill", ScreenPlace.Front)]
public sealed class UIGuildSkill : UnbuiltScreen
{
    public void Load(GuildInfo guildInfo) { }
}
