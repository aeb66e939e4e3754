namespace Cairnwake.Game;

/// <summary>The leaders.</summary>
public sealed class UIMasterInfo : UnbuiltPart
{
    public void Load() { }

    public void StartTimer() { }
}
