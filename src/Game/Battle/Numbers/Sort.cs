namespace Cairnwake.Game;

/// <summary>The orders in which a battle ranks objects, tiles and paths. Each comparer is made for one sort.</summary>
public static class Sort
{
    public abstract class Order<T> : IComparer<T>
    {
        public virtual int Compare(T? x, T? y) => 0;
    }

    public sealed class PathNode : Order<BattleTile>;
    public sealed class WindingPath(BattleObject owner) : Order<List<BattleTile>> { public BattleObject Owner => owner; }
    public sealed class Status(eSTATUS eStatus, bool bAscOrder) : Order<BattleObject> { public (eSTATUS, bool) Key => (eStatus, bAscOrder); }
    public sealed class SpeedByTurn(int turn, bool bAscOrder) : Order<BattleObject> { public (int, bool) Key => (turn, bAscOrder); }
    public sealed class CurrentHP(bool bAscOrder) : Order<BattleObject> { public bool Key => bAscOrder; }
    public sealed class BattleTileDist(BattleTile? stdTile, bool bAscOrder, BattleTile? condionalTile, bool bIsEqualStdObjLast) : Order<BattleTile>
    {
        public (BattleTile?, bool, BattleTile?, bool) Key => (stdTile, bAscOrder, condionalTile, bIsEqualStdObjLast);
    }
    public sealed class BattleTileDistByTempCompareValue(bool bAscOrder) : Order<BattleTile> { public bool Key => bAscOrder; }
    public sealed class AttackTarget(BattleObject character, BattleAttribute.eTYPE eAttr, bool bAscOrder) : Order<BattleObject>
    {
        public (BattleObject, BattleAttribute.eTYPE, bool) Key => (character, eAttr, bAscOrder);
    }
    public sealed class StatusEffect(bool bAscOrder) : Order<BattleObject> { public bool Key => bAscOrder; }
    public sealed class Buff(bool bAscOrder) : Order<BattleObject> { public bool Key => bAscOrder; }
    public sealed class Debuff(bool bAscOrder) : Order<BattleObject> { public bool Key => bAscOrder; }
    public sealed class BattleObjectDist(BattleObject? stdObj, bool bAscOrder, bool bIsEqualStdObjLast) : Order<BattleObject>
    {
        public (BattleObject?, bool, bool) Key => (stdObj, bAscOrder, bIsEqualStdObjLast);
    }
    public sealed class BattleObjectByTempCompareValue(bool bAscOrder) : Order<BattleObject> { public bool Key => bAscOrder; }
    public sealed class BattleObstacleAppearance : Order<BattleObstacle>;
}
