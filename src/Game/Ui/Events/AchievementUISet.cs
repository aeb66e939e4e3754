namespace Cairnwake.Game;

/// <summary>The achievements.</summary>
public sealed partial class AchievementUISet : Component
{
    public void LoadRefresh() { }
}
