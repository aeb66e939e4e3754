namespace Cairnwake.Game;

/// <summary>The tiles on which a battle is fought.</summary>
public sealed partial class BattleMap : Component
{
    public List<BattleTile> GetEmptyTileList(bool bCheckOtherObj, bool bCheckInvestigationPoint) => [];
}
