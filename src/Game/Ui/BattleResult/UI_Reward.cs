namespace Cairnwake.Game;

/// <summary>The rewards of a battle.</summary>
public sealed class UI_Reward : Component
{
    public void Init(object? reward) { }
}
