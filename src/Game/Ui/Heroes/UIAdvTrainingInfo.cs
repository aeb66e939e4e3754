namespace Cairnwake.Game;

/// <summary>A hero's training.</summary>
public sealed class UIAdvTrainingInfo : Component
{
    public void StartAnimation() { }
}
