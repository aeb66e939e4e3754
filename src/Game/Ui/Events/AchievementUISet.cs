namespace Cairnwake.Game;

/// <summary>The achievements.</summary>
public sealed partial class AchievementUISet : UnbuiltScreen
{
    public void LoadRefresh() { }
}
