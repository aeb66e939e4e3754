namespace Cairnwake.Game;

/// <summary>What the guild has learned.</summary>
public sealed partial class UIGuildSkill : UnbuiltScreen
{
    public void Load(GuildInfo guildInfo) { }
}
