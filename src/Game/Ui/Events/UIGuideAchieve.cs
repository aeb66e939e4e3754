namespace Cairnwake.Game;

/// <summary>The guide in the town.</summary>
public sealed partial class UIGuideAchieve : Component
{
    public void LoadGuideAchievement() { }

    /// <summary>The guide says its sentence.</summary>
    public void StartTypeWrite() { }
}
