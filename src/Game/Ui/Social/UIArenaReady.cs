namespace Cairnwake.Game;

/// <summary>The opponents to choose from.</summary>
public sealed partial class UIArenaReady : UnbuiltScreen
{
    public void Load(Json json) { }
}
