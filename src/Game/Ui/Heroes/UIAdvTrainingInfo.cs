namespace Cairnwake.Game;

/// <summary>A hero's training.</summary>
public sealed partial class UIAdvTrainingInfo : Component
{
    public void StartAnimation() { }
}
