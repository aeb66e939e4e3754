namespace Cairnwake.Game;

/// <summary>The hardship tower.</summary>
public sealed partial class HardShipTowerUISet : UnbuiltScreen
{
    public void SetInitTime(Json json) { }

    public void AnimationTower() { }
}
