namespace Cairnwake.Game;

/// <summary>What happened in the guild.</summary>
public sealed partial class UIGuildHistory : UnbuiltScreen
{
    public void Load(Json json) { }
}
