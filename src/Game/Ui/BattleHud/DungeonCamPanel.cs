namespace Cairnwake.Game;

/// <summary>What lies over the map in a battle: bars, numbers, marks.</summary>
public sealed class DungeonCamPanel : Component
{
    public void Release() { }
}
