namespace Cairnwake.Game;

/// <summary>The arena.</summary>
public sealed partial class ArenaUISet : UnbuiltScreen
{
    public void Load(Json json) { }

    public void StartAni() { }
}
