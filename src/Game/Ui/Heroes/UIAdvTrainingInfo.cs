namespace Cairnwake.Game;

/// <summary>A hero's training.</summary>
public sealed class UIAdvTrainingInfo : UnbuiltPart
{
    public void Load(AdvInfo? advInfo) { }

    public void StartAnimation() { }
}
