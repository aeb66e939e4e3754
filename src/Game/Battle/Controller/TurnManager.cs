namespace Cairnwake.Game;

/// <summary>Runs the turns of a battle.</summary>
public sealed partial class TurnManager : MonoSingleton<TurnManager>
{
    public List<BattleObject> GetEnemyList(BattleObject targetObj, bool bIncludeObstacle, bool bIncludeTreasureGoblin) => [];

    public List<BattleObject> GetEnemyList(List<BattleTile> area, BattleObject targetObj, bool bIncludeObstacle, bool bIncludeTreasureGoblin) => [];

    public List<BattleObject> GetOursideList(BattleObject targetObj, bool bIncludeTarget) => [];
}
