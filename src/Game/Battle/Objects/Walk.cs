namespace Cairnwake.Game;

/// <summary>
/// The way of a battle object over the map: the tile on which it stands, the path that it is about to take, and how
/// automatic play finds one. A planner that finds nothing leaves the path as it was.
/// </summary>
public sealed class Walk(BattleObject owner)
{
    // What a hero can reach is asked for all the time, and changes with his place and his points of action only.
    sealed class Reach
    {
        public int AP;
        public BattleTile? From;
        public List<BattleTile> Tiles = [];
    }

    static readonly PerWorld<Reach> reach = new(() => new());

    BattleTile? reserved;

    /// <summary>The tiles to walk, without the first one.</summary>
    public List<BattleTile> Path { get; } = [];

    /// <summary>The last tile from which something has taken the owner up, or off the map.</summary>
    public BattleTile? TakenFrom { get; private set; }

    static BattleMap? Map => BattleMapManager.Instance.BattleMap;

    // ---- standing

    /// <summary>Puts the owner on a tile, or takes it off the map. Whoever steps on gold has it; whoever has left needs no place.</summary>
    public void SetBattleTile(BattleTile? tile, bool bInitPrev)
    {
        if (tile == owner.CurrentTile || tile != null && !owner.Object.Active)
            return;
        if (owner.StatusEffectMachine.HasStatusEffect(eSTATUS_EFFECT.eWATER_BOMB))
            owner.StatusEffectMachine.BlowWaterBomb();
        if (bInitPrev)
        {
            LeaveTile(owner.CurrentTile);
            LeaveTile(owner.LastSelectedTile);
        }
        if (tile == null)
            TakenFrom = owner.CurrentTile;
        owner.CurrentTile = owner.LastSelectedTile = tile;
        if (tile == null)
            return;
        Vector3 place = tile.TransToObjectPos();
        if (owner.IsOtherObject())
        {
            owner.Position = place with { Z = place.Z - 0.03f };
            tile.m_OtherObject = owner;
            return;
        }
        owner.Position = place;
        tile.m_BattleObject = owner;
        if (tile.m_OtherObject.Alive() is { } lying)
            new MoveDamageInfo(owner, lying, 1).Apply();
    }

    public void LeaveTile(BattleTile? tile)
    {
        if (tile == null)
            return;
        if (tile.m_OtherObject == owner)
            tile.m_OtherObject = null;
        else if (tile.m_BattleObject == owner)
            tile.m_BattleObject = null;
    }

    /// <summary>A walk or a slide has ended on a tile. If somebody has come there meanwhile, the nearest free one has to do. A trap of the own side makes room.</summary>
    public void Arrive(BattleTile tile)
    {
        bool taken = tile.m_BattleObject.Alive() is { } other && other != owner && (other is BattleCharacter || !other.IsPassable());
        if (taken && Map.Alive()?.GetEmptyTileList(tile, true) is [var free, ..])
        {
            tile = free;
            owner.Position = tile.TransToObjectPos();
        }
        if (TrapOn(tile).Alive() is { } trap && trap.Group == owner.Group)
            trap.RemoveMoveTrap();
        owner.CurrentTile = owner.LastSelectedTile = tile;
        tile.m_BattleObject = owner;
    }

    /// <summary>Keeps a tile for its arrival.</summary>
    public void SetReserveTile(BattleTile? tile)
    {
        if (tile == null)
            return;
        RemoveReserveTile();
        reserved = tile;
        tile.AddReserveObject(owner);
    }

    public void RemoveReserveTile()
    {
        if (reserved != null)
            reserved.RemoveReserveObject(owner);
        reserved = null;
    }

    // ---- the path that is being set

    public bool AddNeighbour(BattleTile? tile)
    {
        if (tile == null || BattleTile.CalDist(tile, owner.LastSelectedTile) != 1)
            return false;
        Path.Add(tile);
        owner.LastSelectedTile = tile;
        return true;
    }

    void Add(IEnumerable<BattleTile> tiles)
    {
        foreach (BattleTile tile in tiles)
            owner.AddPath(tile);
    }

    public bool IsAddable(BattleTile? tile) => tile != null && BattleTile.CalDist(tile, owner.LastSelectedTile) == 1 && tile.IsPassable();

    /// <summary>Touching the tile takes the last step back.</summary>
    public bool IsRemovable(BattleTile? tile) => tile != null && Path.Count > 0 && tile == (Path.Count == 1 ? owner.CurrentTile : Path[^2]);

    public bool IsMovePath(int x, int y) => Path.Exists(tile => tile.m_Index.x == x && tile.m_Index.y == y);

    public void ClearMovePathArrow()
    {
        foreach (BattleTile tile in Path)
            tile.ArrowMoveStack.Clear();
        ResourceManager.Instance.m_ArrowMovePool?.RestorePool();
    }

    public void ClearMovePath()
    {
        ClearMovePathArrow();
        Path.Clear();
        owner.LastSelectedTile = owner.CurrentTile;
    }

    public int CostOf(BattleTile? from, List<BattleTile> way) => BattleTile.GetMoveAPCostSum(owner, from, way, true);

    // ---- planning

    bool MayPlan => IsGust || TurnManager.Instance.CurrentTurnObject == owner && owner.IsMovable();

    /// <summary>A wind that walks by itself.</summary>
    bool IsGust => owner.ObjectType == eBATTLE_OBJECT_TYPE.eBATTLE_WEEKDUNGEON_GUST;

    /// <summary>Of ways that are equally long, the one through more enemies is the better one.</summary>
    void PreferEnemies(bool alsoFriends)
    {
        foreach (BattleObject enemy in TurnManager.Instance.GetEnemyList(owner, false, true))
            enemy.CurrentTile.Alive()?.CorrectionList.Add(-1);
        if (alsoFriends && owner.IsPlayerside(true, true))
            foreach (BattleObject friend in TurnManager.Instance.GetOursideList(owner, false))
                friend.CurrentTile.Alive()?.CorrectionList.Add(-1);
    }

    public bool MoveTo(BattleTile? target, int moveRange)
    {
        if (GetMoveToPath(target, moveRange) is not { } way)
            return false;
        Add(way);
        return true;
    }

    public List<BattleTile>? GetMoveToPath(BattleTile? target, int moveRange)
    {
        if (Map.Alive() is not { } map || !IsGust && (!MayPlan || target == null || !target.IsEmptyTile()))
            return null;
        PreferEnemies(alsoFriends: false);
        List<BattleTile>? way = map.FindPath(owner.CurrentTile, target, null, true);
        map.ClearCorrection();
        return way is { Count: > 0 } && CostOf(owner.CurrentTile, way) <= moveRange ? way : null;
    }

    /// <summary>As near to somebody as the points of action allow.</summary>
    public bool MoveTo(BattleObject target, int moveRange)
    {
        if (Map.Alive() is not { } map || !MayPlan || map.FindPath(owner.CurrentTile, target.CurrentTile, null, true) is not { Count: > 0 } way)
            return false;
        for (int i = Math.Min(moveRange, way.Count - 1); i >= 0; i--)
            if (way[i].IsEmptyTile() && MoveTo(way[i], moveRange))
                return true;
        return false;
    }

    /// <summary>
    /// Towards somebody as far as the next trap that bites, or else onto the last one of the own side. Nobody can stand on a trap,
    /// so behind many of them this is the only way on.
    /// </summary>
    public bool MoveOntoTrap(BattleObject target, int moveRange)
    {
        if (Map.Alive() is not { } map || !MayPlan || map.FindPath(owner.CurrentTile, target.CurrentTile, null, true) is not { } way)
            return false;
        int steps = 0;
        for (int i = 1; i <= way.Count && CostOf(owner.CurrentTile, way[..i]) <= moveRange; i++)
            if (TrapOn(way[i - 1]).Alive() is { } trap)
            {
                steps = i;
                if (trap.Group != owner.Group)
                    break;
            }
        Add(way[..steps]);
        return steps > 0;
    }

    /// <summary>To a free tile from which the way to somebody is shorter, wherever it lies.</summary>
    public bool MoveBesideTraps(BattleObject target, int moveRange)
    {
        if (Map.Alive() is not { } map || !MayPlan || owner.CurrentTile.Alive() is not { } here || map.FindPath(here, target.CurrentTile, null, true) is not { } way)
            return false;
        return map.GetEmptyTileList(here, moveRange, true, null, false, false)
            .Select(tile => (Tile: tile, Left: map.FindPath(tile, target.CurrentTile, null, true)?.Count ?? way.Count))
            .Where(place => place.Left < way.Count).OrderBy(place => place.Left)
            .Any(place => MoveTo(place.Tile, moveRange));
    }

    static BattleObstacle? TrapOn(BattleTile tile) =>
        tile.m_BattleObject.Alive() is BattleObstacle { ObjectType: eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_MOVE_TRAP } trap ? trap : null;

    /// <summary>As far from some others as it gets.</summary>
    public bool Runaway(List<BattleObject> from, int moveRange)
    {
        if (Map.Alive() is not { } map || owner.CurrentTile.Alive() is not { } here)
            return false;
        List<BattleTile> free = map.GetEmptyTileList(here, moveRange, false, null, false, false);
        foreach (BattleTile tile in free)
            tile.TempCompareValue = BattleTile.CalTotalDistByObjects(tile, from);
        free.StableSort(new Sort.BattleTileDistByTempCompareValue(false));
        return free.Count > 0 && BattleTile.CalTotalDistByObjects(here, from) < free[0].TempCompareValue && free.Exists(tile => MoveTo(tile, moveRange));
    }

    /// <summary>Through somebody, to a free tile beyond.</summary>
    public bool MoveToTargetNonWinding(BattleObject target, int moveRange)
    {
        if (PlanThrough(target, moveRange) is not { } plan)
            return false;
        Add(plan.To);
        Add(plan.Beyond);
        return true;
    }

    /// <summary>Through somebody, and round and through him again as often as the points of action allow.</summary>
    public bool MoveToTarget(BattleObject target, int moveRange, bool bUseSkillAfterMove)
    {
        if (PlanThrough(target, moveRange) is not { } plan)
            return false;
        BattleTile middle = target.CurrentTile!;
        Add(plan.To);
        if (ShortestLoop(middle, plan.Entry, plan.Beyond[0]) is { } loop)
        {
            int left = moveRange - plan.Cost, cost = CostOf(middle, loop);
            if (bUseSkillAfterMove)
                left -= KeptForSkills(plan.Beyond[^1], left);
            for (int round = cost > 0 ? left / cost : 0; round > 0; round--)
                Add(loop);
        }
        Add(plan.Beyond);
        return true;
    }

    /// <summary>Whether the way through somebody is short enough for a whole turn.</summary>
    public bool LeadsThrough(BattleObject target) => PlanThrough(target, owner.Status.AP) is not null;

    readonly record struct Through(List<BattleTile> To, List<BattleTile> Beyond, BattleTile Entry, int Cost);

    Through? PlanThrough(BattleObject target, int moveRange)
    {
        if (Map.Alive() is not { } map || !MayPlan || target.CurrentTile.Alive() is not { } middle || BattleTile.CalDist(owner.CurrentTile, middle) >= moveRange)
            return null;
        PreferEnemies(alsoFriends: true);
        try
        {
            if (map.FindPath(owner.CurrentTile, middle, null, true) is not { Count: > 0 } to || CostOf(owner.CurrentTile, to) >= moveRange)
                return null;
            int rest = moveRange - to.Count;
            BattleTile entry = to.Count > 1 ? to[^2] : owner.CurrentTile!;
            foreach (BattleTile end in map.GetEmptyTileList(middle, rest, true, entry, false, false))
            {
                if (map.FindPath(middle, end, entry, true) is not { Count: > 0 } beyond || beyond.Count > rest)
                    continue;
                int cost = CostOf(owner.CurrentTile, to) + CostOf(middle, beyond);
                if (cost <= moveRange)
                    return new Through(to, beyond, entry, cost);
            }
            return null;
        }
        finally
        {
            map.ClearCorrection();
        }
    }

    /// <summary>
    /// Away from a tile and back onto it: not by the side from which the owner came, and not back by the one to which he goes
    /// on, as that would only take a step back.
    /// </summary>
    List<BattleTile>? ShortestLoop(BattleTile middle, BattleTile entry, BattleTile exit)
    {
        List<List<BattleTile>> loops = [];
        PreferEnemies(alsoFriends: true);
        foreach (BattleTile side in BattleMapManager.Instance.Get4SideTileList(middle))
            if (side != entry && side.IsPassable() && Map!.FindPath(side, middle, middle, true) is { Count: > 1 } back && back[^2] != exit)
                loops.Add([side, .. back]);
        Map!.ClearCorrection();
        loops.StableSort(new Sort.WindingPath(owner));
        return loops.Count > 0 ? loops[0] : null;
    }

    int KeptForSkills(BattleTile end, int left)
    {
        int kept = 0;
        foreach (BattleSkillBase skill in owner.m_MyBattleSkills)
            if (skill.Info.Type == Skill.eTYPE.eACTIVE && skill.IsUsableActive(owner.IsBoss()) && skill.LevelInfo.Soul <= left - kept && skill.HasTargetFrom(end))
                kept += skill.LevelInfo.Soul;
        return kept;
    }

    // ---- showing the player how far a hero gets

    public void ForgetReach() => reach.Value.From = null;

    public void SettingMovableEmphasize()
    {
        if (Map.Alive() is not { } map || !PlayManager.Instance.MayShowReach || !owner.IsPlayerside(false, false) || !owner.IsControllable() || !owner.IsMovable())
            return;
        Reach known = reach.Value;
        if (known.AP != PlayManager.Instance.RemainAP || known.From != owner.CurrentTile)
        {
            (known.AP, known.From) = (PlayManager.Instance.RemainAP, owner.CurrentTile);
            known.Tiles = [.. map.GetMovableTileDic(owner, owner.CurrentTile, known.AP, true, false, false).Keys];
        }
        BattleMapManager.Instance.EmphasizeTiles(true, known.Tiles, BattleTile.BattleTileEmphasize.EMPHASIZE_BLUE, false, false);
    }
}
