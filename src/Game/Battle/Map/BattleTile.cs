namespace Cairnwake.Game;

/// <summary>A tile of the battle map: who stands and lies on it, and what covers the ground. What marks it is in BattleTile.Marks.cs.</summary>
public sealed partial class BattleTile : Tile
{
    /// <summary>What a step costs in a path search, so that corrections can be smaller than a step.</summary>
    public const int PATH_CORRECTION_VALUE = 10;

    /// <summary>The distance of what stands on no tile, so that it comes last.</summary>
    const int Nowhere = 9999999;

    /// <summary>The corners of a diamond one unit wide: left, top, bottom and right. What lies flat on the ground has them too.</summary>
    public static readonly Vector3[] TILE_VERTICES = [new(-0.5f, 0, 0), new(0, 0.5f, 0), new(0, -0.5f, 0), new(0.5f, 0, 0)];

    readonly List<BattleObject> m_ReserveObjectList = [];
    readonly PathNode pathNode = new();
    bool isInSearch;

    /// <summary>Who stands on it.</summary>
    public BattleObject? m_BattleObject { get; set; }

    /// <summary>What lies on it beside whoever stands there: gold, a potion.</summary>
    public BattleObject? m_OtherObject { get; set; }

    public BattleFieldEffect FieldEffect { get; private set; } = null!;

    /// <summary>A value to sort tiles by, which belongs to whoever sorts.</summary>
    public int TempCompareValue { get; set; }

    /// <summary>1 while something that a quest looks for lies hidden here.</summary>
    public int InvestigationPoint
    {
        get;
        set
        {
            field = value;
            if (value == 0)
                m_EmphasizeEffect.Off();
        }
    }

    /// <summary>The arrows of a way that lead over it, the newest on top. A way may cross itself.</summary>
    public Stack<ArrowMove> ArrowMoveStack { get; } = [];

    /// <summary>None without a map, as in tests.</summary>
    public BattleMap? Map { get; private set; }

    protected override void Created() => FieldEffect = new BattleFieldEffect(this);

    public void CreateBattleTile(BattleMap map, Vector2 pos, Vector2 size, Point2 index, int totalIndex)
    {
        (Map, m_Index, m_TotalIndex) = (map, index, totalIndex);
        CreateColider(size);
        SetPosition(pos);
        m_Emphasize = CreateMark("Tile emphasize", BattleMap.MarkDepth);
        m_SkillEmphasize = CreateMark("Tile emphasize skill", BattleMap.MarkDepth - 0.1f);
    }

    /// <summary>The round is over: nobody stands here any more.</summary>
    public void Release()
    {
        m_BattleObject = null;
        FieldEffect.Release(true);
        InvestigationPoint = 0;
    }

    public override bool IsEmptyTile() => m_BattleObject == null && !Reserved;

    public override bool IsPassable() =>
        IsEmptyTile() || m_BattleObject != null && m_BattleObject.IsPassable();

    /// <summary>Somebody is on the way here. The tile stays empty until then.</summary>
    public void AddReserveObject(BattleObject? obj)
    {
        if (obj != null && !m_ReserveObjectList.Contains(obj))
            m_ReserveObjectList.Add(obj);
    }

    public void RemoveReserveObject(BattleObject obj) => m_ReserveObjectList.Remove(obj);

    public bool HasReserveObject() => m_ReserveObjectList.Count > 0;

    // ---- places

    /// <summary>The lower on the screen, the nearer.</summary>
    public override float GetZValue() => (Map == null ? 0 : Map.m_TileWCount) + 300 - m_Index.x + m_Index.y;

    /// <summary>Where whoever stands on it is drawn.</summary>
    public Vector3 TransToObjectPos() => new(Pose.X, Pose.Y, GetZValue() - 0.01f);

    /// <summary>The tile so many columns and rows away; none off the map.</summary>
    public BattleTile? Away(int columns, int rows) => BattleMapManager.Instance.GetBattleTile(m_Index.x + columns, m_Index.y + rows);

    /// <summary>Where something marks this tile: on it, but not behind a block on a nearer one.</summary>
    public Vector3 GetMarkPos()
    {
        Vector3 place = GetEffectPos();
        return IsHidden ? place with { Z = 0 } : place;
    }

    /// <summary>A block on a nearer tile stands before it.</summary>
    public bool IsHidden => Hides(Away(1, 0)) || Hides(Away(0, -1)) || Hides(Away(1, -1));

    static bool Hides(BattleTile? nearer) => nearer != null && nearer.m_BattleObject.Alive() is BattleObstacle;

    /// <summary>In steps from tile to tile, as the crow flies.</summary>
    public static int CalDist(BattleTile? tile1, BattleTile? tile2) =>
        tile1 == null || tile2 == null ? Nowhere : Math.Abs(tile1.m_Index.x - tile2.m_Index.x) + Math.Abs(tile1.m_Index.y - tile2.m_Index.y);

    public static int CalTotalDistByObjects(BattleTile? tile, List<BattleObject>? objList) =>
        objList is null or [] ? Nowhere : objList.Sum(obj => CalDist(tile, obj.CurrentTile));

    // ---- path search

    /// <summary>None for a tile that the last search didn't come to.</summary>
    public PathNode? m_PathNode => isInSearch ? pathNode : null;

    /// <summary>What whoever searches adds to the cost of a step onto it, until the map clears it.</summary>
    public List<int> CorrectionList { get; } = [];

    public void InitPathNode() => isInSearch = false;

    /// <summary>True when the search comes here for the first time.</summary>
    public bool CreatePathNode(BattleTile? parent, BattleTile? target)
    {
        int g = 0;
        if (parent != null && parent.m_PathNode is { } before)
        {
            g = before.g + PATH_CORRECTION_VALUE;
            foreach (int correction in CorrectionList)
                g += correction;
        }
        if (isInSearch)
        {
            if (g < pathNode.g)
                pathNode.SettingValue(parent, g, pathNode.h);
            return false;
        }
        pathNode.SettingValue(parent, g, target == null ? 0 : CalDist(this, target));
        return isInSearch = true;
    }

    /// <summary>What it costs to leave it.</summary>
    public int GetMoveAPCost(BattleObject? target) => FieldEffect.FieldType == BattleFieldEffect.eFIELD_EFFECT.eSWAMP && FieldEffect.CheckTarget(target) ? 2 : 1;

    /// <summary>What a way costs from the tile before it, with the charge that it may be. The last tile isn't left any more.</summary>
    public static int GetMoveAPCostSum(BattleObject? target, BattleTile? startTile, List<BattleTile> tileList, bool bCalStrengthSkill)
    {
        int cost = startTile == null ? 0 : startTile.GetMoveAPCost(target);
        for (int i = 0; i < tileList.Count - 1; i++)
            cost += tileList[i].GetMoveAPCost(target);
        if (bCalStrengthSkill && target != null && target.SelectedStrengthSkill is { StrengthMode: true } charge)
            cost += charge.GetNeedAP();
        return cost;
    }
}
