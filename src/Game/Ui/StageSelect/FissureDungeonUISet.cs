namespace Cairnwake.Game;

/// <summary>The fissures.</summary>
public sealed partial class FissureDungeonUISet : UnbuiltScreen
{
    public void Load(Json json) { }
}
