namespace Cairnwake.Game;

/// <summary>The achievements.</summary>
public sealed partial class AchievementUISet : UnbuiltScreen
{
    public void LoadRefresh() { }

    public void Init() { }

    public void LoadAchieve(AchievementInfo.eTYPE tabType) { }

    public void StartAni() { }
}
