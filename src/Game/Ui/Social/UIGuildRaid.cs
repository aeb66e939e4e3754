/*
 * Takes the calls for the guild's raid without acting on them.
 */
namespace Cairnwake.Game;

/// <summary>The guild's raid.</summary>
public sealed partial class UIGuildRaid : UnbuiltScreen
{
    public void Init() { }

    public void Load(Json json) { }
}
