namespace Cairnwake.LocalServices;

/// <summary>How far the player has come on the map.</summary>
public sealed partial class Player
{
    /// <summary>For each floor its number, the stars of its stages and the star rewards that were taken.</summary>
    [Update("")]
    public List<Dictionary<string, int>> clearStageInfo = [];

    public int Stars(StageInfo stage) => clearStageInfo.Find(floor => floor["FLOOR_ID"] == stage.floorId)?.GetValueOrDefault(Place(stage)) ?? 0;

    internal void Mark(StageInfo stage, int stars)
    {
        if (clearStageInfo.Find(floor => floor["FLOOR_ID"] == stage.floorId) is not { } floor)
            clearStageInfo.Add(floor = new() { ["FLOOR_ID"] = stage.floorId });
        floor[Place(stage)] = stars;
    }

    public bool CanEnter(StageInfo stage) => stage.beforeStageId == 0 || WorldMapManager.Instance.GetStageInfo(stage.beforeStageId) is { } before && Stars(before) > 0;

    static string Place(StageInfo stage) => $"STAGE_{stage.GetFloorInfo()?.GetStageInfoList().IndexOf(stage) + 1}";
}
