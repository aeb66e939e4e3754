namespace Cairnwake.Game;

/// <summary>The map of the journey, a floor at a time.</summary>
public sealed partial class FloorSelectUISet : UnbuiltScreen
{
    public FloorInfo? floorInfo { get; set; }

    public UIStageAchieveBox uiStageAchieveBox { get; } = new();

    public void Init() { }

    /// <summary>True when it first shows how a stage opens.</summary>
    public bool Load(int floorId) => false;
}

/// <summary>The stars of the floor, and what they give.</summary>
public sealed partial class UIStageAchieveBox : Component
{
    public void Load(int floorId) { }
}
