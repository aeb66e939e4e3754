namespace Cairnwake.Game;

/// <summary>The map of the journey, a floor at a time.</summary>
public sealed partial class FloorSelectUISet : UnbuiltScreen
{
    public FloorInfo? floorInfo { get; set; }

    public void Init() { }

    /// <summary>True when it first shows how a stage opens.</summary>
    public bool Load(int floorId) => false;
}
