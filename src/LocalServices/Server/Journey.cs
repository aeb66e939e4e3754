namespace Cairnwake.LocalServices;

/// <summary>How far the player has come on the map.</summary>
public sealed partial class Player
{
    /// <summary>For each floor its number, the stars of its stages and the star rewards that were taken.</summary>
    [Update("")]
    public List<Dictionary<string, int>> clearStageInfo = [];

    public int Stars(StageInfo stage)
    {
        int place = stage.GetFloorInfo()?.GetStageInfoList().IndexOf(stage) + 1 ?? 0;
        return clearStageInfo.Find(floor => floor["FLOOR_ID"] == stage.floorId)?.GetValueOrDefault($"STAGE_{place}") ?? 0;
    }

    public bool CanEnter(StageInfo stage) => stage.beforeStageId == 0 || WorldMapManager.Instance.GetStageInfo(stage.beforeStageId) is { } before && Stars(before) > 0;
}
