namespace Cairnwake.Game;

/// <summary>Who is on the map, and what they are to each other. Every answer is a new list; whoever walks is found by his tile as well.</summary>
public sealed class Roster
{
    /// <summary>All who take turns, in the order in which they came. A coffin stands in for the one inside.</summary>
    public List<BattleObject> Units { get; } = [];

    public List<BattleObstacle> Obstacles { get; } = [];

    /// <summary>Whether the player's side can still fight, or somebody of it is about to come back. Creatures alone don't count.</summary>
    public bool HasPlayer()
    {
        foreach (BattleObject obj in Units)
            if (obj != null && !obj.Summon && obj.IsPlayerside(true, true) && obj.IsAlive())
                return true;
        return PlayManager.Instance.HasReserveResurrectionInfo(BattleObject.PLAYER_GROUP);
    }

    public bool HasEnemy()
    {
        foreach (BattleObject obj in Units)
            if (obj != null && !obj.IsPlayerside(true, true) && obj.IsAlive() && obj.RandomObjType != eRANDOM_OBJECT_TYPE.eGOBLIN && obj is not BattleCoffin)
                return true;
        return PlayManager.Instance.HasReserveResurrectionInfo(BattleObject.DEFAULT_MONSTER_GROUP)
            || Obstacles.Exists(obstacle => obstacle != null && obstacle.ObjectType == eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_SUMMONING_PORTAL);
    }

    public List<BattleObject> Fastest(int turn)
    {
        List<BattleObject> all = [.. Units];
        all.StableSort(new Sort.SpeedByTurn(turn, false));
        return all;
    }

    // ---- friends

    public List<BattleObject> GetOursideList(BattleObject target, bool bIncludeTarget)
    {
        List<BattleObject> friends = [];
        foreach (BattleObject obj in Units)
            if (obj != null && (bIncludeTarget || obj != target) && target.IsTeam(obj) && !friends.Contains(obj))
                friends.Add(obj);
        if (PlayManager.Instance.MoveObject.Alive() is { } walker && target.IsTeam(walker) && !friends.Contains(walker))
            friends.Add(walker);
        return friends;
    }

    public List<BattleObject> GetOursideList(List<BattleTile> area, BattleObject target, bool bIncludeTarget)
    {
        List<BattleObject> friends = [];
        foreach (BattleTile tile in area)
            if (tile.m_BattleObject.Alive() is { } obj && (bIncludeTarget || obj != target) && target.IsTeam(obj)
                && obj.CurrentStateType != StateBase.eSTATE.eDEAD && !friends.Contains(obj))
                friends.Add(obj);
        if (PlayManager.Instance.MoveObject.Alive() is { } walker && target.IsTeam(walker) && !friends.Contains(walker) && area.Contains(walker.CurrentTile!))
            friends.Add(walker);
        return friends;
    }

    /// <summary>Friends by how far away their nearest enemy is, or their farthest one.</summary>
    public List<BattleObject> GetOursideListMonsterDist(BattleObject target, bool bNearby)
    {
        List<BattleObject> friends = [], enemies = [];
        foreach (BattleObject obj in Units)
            if (obj != null && target.IsTeam(obj))
                friends.Add(obj);
            else if (obj != null && target.IsAttackable(obj, true))
                enemies.Add(obj);
        foreach (BattleObject friend in friends)
        {
            IEnumerable<int> all = enemies.Select(enemy => BattleTile.CalDist(friend.CurrentTile, enemy.CurrentTile));
            friend.TempCompareValue = enemies.Count == 0 ? 0 : bNearby ? all.Min() : all.Max();
        }
        return friends;
    }

    /// <summary>The player's heroes.</summary>
    public List<BattleObject> GetPlayerAdvList() => Units.FindAll(obj => obj != null && obj.IsPlayerside(false, false));

    // ---- enemies

    /// <summary>One who covers several tiles of the area is there for each of them.</summary>
    public List<BattleObject> GetEnemyList(List<BattleTile> area, BattleObject target, bool bIncludeObstacle, bool bIncludeTreasureGoblin)
    {
        bool goblins = bIncludeTreasureGoblin || !PlayManager.Instance.IsBattleMode(BattleModeBase.eMODE.eSTAGE);
        List<BattleObject> enemies = [];
        foreach (BattleTile tile in area)
            if (tile.m_BattleObject.Alive() is { } obj && target.IsAttackable(obj, bIncludeObstacle)
                && obj.CurrentStateType != StateBase.eSTATE.eDEAD && obj.Status.CurrentHP >= 1
                && (goblins || obj.RandomObjType != eRANDOM_OBJECT_TYPE.eGOBLIN)
                && (!enemies.Contains(obj) || obj.CheckMonsterType(eBATTLE_MONSTER_TYPE.eGR_BOSS)))
                enemies.Add(obj);
        if (PlayManager.Instance.MoveObject.Alive() is { } walker && target.IsAttackable(walker, true) && area.Contains(walker.CurrentTile!) && !enemies.Contains(walker)
            && (goblins || walker.RandomObjType != eRANDOM_OBJECT_TYPE.eGOBLIN))
            enemies.Add(walker);
        return enemies;
    }
}
