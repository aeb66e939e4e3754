namespace Cairnwake.Game;

/// <summary>Buys a draw.</summary>
public sealed class BtnPickBuy : Component
{
    /// <summary>Shows what it costs now.</summary>
    public void Load() { }
}
