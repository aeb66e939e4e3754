namespace Cairnwake.Game;

/// <summary>The leaders.</summary>
public sealed class UIMasterInfo : Component
{
    public void Load() { }

    public void StartTimer() { }
}
