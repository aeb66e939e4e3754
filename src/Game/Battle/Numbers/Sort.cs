namespace Cairnwake.Game;

/// <summary>
/// The orders in which a battle ranks objects, tiles and paths. Each comparer is made for one sort; ascending ones put the
/// smaller first. Equals keep their order.
/// </summary>
public static class Sort
{
    /// <summary>By one number.</summary>
    public abstract class ByKey<T>(bool bAscOrder) : IComparer<T> where T : class
    {
        public int Compare(T? x, T? y) => x == y || x is null || y is null ? 0 : bAscOrder ? Key(x).CompareTo(Key(y)) : Key(y).CompareTo(Key(x));

        protected abstract double Key(T element);
    }

    public sealed class PathNode() : ByKey<BattleTile>(true)
    {
        protected override double Key(BattleTile tile) => tile.m_PathNode?.f ?? 0;
    }

    /// <summary>Short paths, and of equal ones those with more to strike on the way. No way at all comes last.</summary>
    public sealed class WindingPath(BattleObject owner) : ByKey<List<BattleTile>>(true)
    {
        protected override double Key(List<BattleTile> path) =>
            path.Count == 0 ? double.MaxValue : 4 * path.Count - path.Count(tile => owner.IsAttackable(tile.m_BattleObject, true));
    }

    public sealed class Status(eSTATUS eStatus, bool bAscOrder) : ByKey<BattleObject>(bAscOrder)
    {
        protected override double Key(BattleObject obj) => BattleMath.Round(obj.Status.GetValue(eStatus));
    }

    /// <summary>Of equally fast ones the one created first goes first among the fastest.</summary>
    public sealed class SpeedByTurn(int turn, bool bAscOrder) : IComparer<BattleObject>
    {
        // Speeds take some working out, and a sort asks for each of them again and again.
        readonly Dictionary<BattleObject, int> speeds = [];

        public int Compare(BattleObject? x, BattleObject? y)
        {
            if (x == null || y == null || x == y)
                return 0;
            int faster = SpeedOf(x).CompareTo(SpeedOf(y)), order = faster != 0 ? faster : y.ObjectCreateNum.CompareTo(x.ObjectCreateNum);
            return bAscOrder ? order : -order;
        }

        int SpeedOf(BattleObject obj)
        {
            if (!speeds.TryGetValue(obj, out int speed))
                speeds.Add(obj, speed = obj.Status.GetSpeedByTurnOrder(turn));
            return speed;
        }
    }

    public sealed class CurrentHP(bool bAscOrder) : IComparer<BattleObject>
    {
        public int Compare(BattleObject? x, BattleObject? y) => x == null || y == null ? 0 : bAscOrder ? Rank(x, y) : Rank(y, x);

        static int Rank(BattleObject x, BattleObject y) =>
            (BattleStatus.CalCurrentHPRatio(x), x.Status.CurrentHP).CompareTo((BattleStatus.CalCurrentHPRatio(y), y.Status.CurrentHP));
    }

    /// <summary>The standard tile can be told to come last either way. The conditional one only decides between equals: last when ascending, else first.</summary>
    public sealed class BattleTileDist(BattleTile? stdTile, bool bAscOrder, BattleTile? condionalTile, bool bIsEqualStdObjLast) : ByKey<BattleTile>(true)
    {
        protected override double Key(BattleTile tile)
        {
            if (bIsEqualStdObjLast && tile == stdTile)
                return double.MaxValue;
            double dist = BattleTile.CalDist(tile, stdTile);
            return (bAscOrder ? dist : -dist) + (condionalTile != null && tile == condionalTile ? bAscOrder ? 0.5 : -0.5 : 0);
        }
    }

    public sealed class BattleTileDistByTempCompareValue(bool bAscOrder) : ByKey<BattleTile>(bAscOrder)
    {
        protected override double Key(BattleTile tile) => tile.TempCompareValue;
    }

    /// <summary>
    /// Descending, whoever one hit fells comes first, then whom it hurts most. Those that automatic play leaves alone come last.
    /// </summary>
    public sealed class AttackTarget(BattleObject character, BattleAttribute.eTYPE eAttr, bool bAscOrder) : ByKey<BattleObject>(bAscOrder)
    {
        protected override double Key(BattleObject target)
        {
            if (target.ExcludeAITarget)
                return -1;
            int damage = BattleMath.Round(character.Status.CalDamage(target, eAttr, character.Status.Damage, false));
            return damage >= target.Status.CurrentHP ? double.MaxValue : damage;
        }
    }

    public sealed class StatusEffect(bool bAscOrder) : ByKey<BattleObject>(bAscOrder)
    {
        protected override double Key(BattleObject obj) => obj.StatusEffectMachine.HasStatusEffect() ? 1 : 0;
    }

    public sealed class Buff(bool bAscOrder) : ByKey<BattleObject>(bAscOrder)
    {
        protected override double Key(BattleObject obj) => obj.BuffMachine.Buffs.Count;
    }

    public sealed class Debuff(bool bAscOrder) : ByKey<BattleObject>(bAscOrder)
    {
        protected override double Key(BattleObject obj) => obj.BuffMachine.Debuffs.Count;
    }

    /// <summary>Whoever stands on the standard object's tile can be told to come last either way.</summary>
    public sealed class BattleObjectDist(BattleObject? stdObj, bool bAscOrder, bool bIsEqualStdObjLast) : ByKey<BattleObject>(true)
    {
        readonly BattleTile? stdTile = stdObj == null ? null : stdObj.CurrentTile;

        protected override double Key(BattleObject obj)
        {
            if (stdTile == null)
                return 0;
            if (bIsEqualStdObjLast && obj.CurrentTile == stdTile)
                return double.MaxValue;
            double dist = BattleTile.CalDist(stdTile, obj.CurrentTile);
            return bAscOrder ? dist : -dist;
        }
    }

    public sealed class BattleObjectByTempCompareValue(bool bAscOrder) : ByKey<BattleObject>(bAscOrder)
    {
        protected override double Key(BattleObject obj) => obj.TempCompareValue;
    }

    /// <summary>Row by row from the corner where both indices are 0.</summary>
    public sealed class BattleObstacleAppearance() : ByKey<BattleObstacle>(true)
    {
        protected override double Key(BattleObstacle obstacle) =>
            obstacle.CurrentTile.Alive() is { } tile ? (tile.m_Index.x + tile.m_Index.y) * 100 + tile.m_Index.y : double.MaxValue;
    }
}
