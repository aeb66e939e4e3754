namespace Cairnwake.Game;

/// <summary>What waits in a stage, and the way in.</summary>
public sealed partial class UIStageInfo : UnbuiltScreen
{
    public void Load(StageInfo stageInfo) { }
}
