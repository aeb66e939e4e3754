namespace Cairnwake.Game;

/// <summary>What waits in a stage, and the way in.</summary>
[Screen("ui_stage_info", ScreenPlace.Dialog)]
public sealed class UIStageInfo : UnbuiltScreen
{
    public void Load(StageInfo stageInfo) { }
}
