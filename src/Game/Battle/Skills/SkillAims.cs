namespace Cairnwake.Game;

/// <summary>
/// Whom and what a skill reaches: where it may be aimed, the tiles that it then covers, and who stands there. Every list
/// is new, in the order in which its members were met.
/// </summary>
public abstract class SkillAims : SkillSummons
{
    protected BattleObject? m_Owner;
    protected Skill m_SkillInfo = null!;
    protected SkillLevelInfo m_SkillLevelInfo = null!;

    // Who bears a mark of this skill now.
    List<BattleObject> m_MoveMarkObjList = [];

    public BattleObject Owner => m_Owner!;
    public Skill Info => m_SkillInfo;
    public SkillLevelInfo LevelInfo => m_SkillLevelInfo;
    public int ID => m_SkillInfo?.ID ?? 0;

    /// <summary>Where the player or automatic play aimed, and which of the skill's areas belongs to that place.</summary>
    public BattleTile? TouchedTile { get; set; }

    public int SelectedAreaIndex { get; set; }

    // ---- areas

    /// <summary>The tiles where it may be aimed, by the place of their area in the row. An area that lies off the map leaves its place out.</summary>
    public virtual SortedDictionary<int, List<BattleTile>> GetTouchAreaDic(BattleTile? stdTile)
    {
        SortedDictionary<int, List<BattleTile>> areas = [];
        int bonus = MayReachFarther ? Owner.Status.AddSkillRange : 0;
        for (int i = 0; i < m_SkillLevelInfo.TouchAreaNameList.Count; i++)
            if (AreaManager.Instance.GetBattleArea(m_SkillLevelInfo.TouchAreaNameList[i], stdTile, bonus) is { Count: > 0 } area)
                areas.Add(i, area);
        return areas;
    }

    /// <summary>Whether it can be aimed farther by those who can do so with their skills.</summary>
    protected virtual bool MayReachFarther => true;

    /// <summary>What it covers when it is aimed at a tile of the touch area with that place. Areas don't turn with the owner.</summary>
    public virtual List<BattleTile> GetSkillArea(BattleTile? stdTile, int index) => GetSkillArea(stdTile, index, Owner.Status.AddSkillArea);

    public virtual List<BattleTile> GetSkillArea(BattleTile? stdTile, int index, int AddSkillArea)
    {
        if (m_SkillInfo.Usage == Skill.eUSAGE.eIMMEDIATELY_ALL_TARGET)
            return m_SkillLevelInfo.GetTargetAreaList(Owner);
        IReadOnlyList<string> names = m_SkillLevelInfo.SkillAreaNameList;
        string name = names[Math.Min(index, names.Count - 1)];
        if (m_SkillInfo.Usage != Skill.eUSAGE.eIMMEDIATELY || stdTile == null || Owner.TilesOn(stdTile) is not { Count: > 1 } body)
            return AreaManager.Instance.GetBattleArea(name, stdTile, AddSkillArea);
        // Who covers several tiles reaches as far from each of them.
        IEnumerable<BattleTile> around = body.SelectMany(tile => AreaManager.Instance.GetBattleArea(name, tile, AddSkillArea)).Distinct();
        return [.. name.StartsWith("s_", StringComparison.Ordinal) ? around : around.Except(body)];
    }

    /// <summary>What it covers when its owner is the middle.</summary>
    protected List<BattleTile> Around() => GetSkillArea(Owner.CurrentTile, 0);

    // ---- who stands there, in the words that skills are written with

    /// <summary>Foes in an area, the treasure goblin and, for attacks, walls too.</summary>
    protected List<BattleObject> Foes(List<BattleTile> area) => GetEnemyList(area, true, true);

    /// <summary>Friends in an area.</summary>
    protected List<BattleObject> Friends(List<BattleTile> area, bool withOwner = true) => GetOursideList(area, withOwner);

    /// <summary>Whoever stands on a tile and can be attacked, or nobody.</summary>
    protected BattleObject? FoeOn(BattleTile tile) => Owner.IsAttackable(tile.m_BattleObject, true) ? tile.m_BattleObject : null;

    protected List<BattleObject> NearestFirst(List<BattleObject> objects) => Sorted(objects, new Sort.BattleObjectDist(Owner, true, false));

    protected List<BattleTile> NearestFirst(List<BattleTile> area) => [.. area.OrderBy(tile => BattleTile.CalDist(tile, Owner.CurrentTile))];

    /// <summary>The same in any order, by chance.</summary>
    protected static List<T> Shuffled<T>(List<T> list)
    {
        List<T> mixed = [.. list];
        UtilFunc.Shuffle(mixed);
        return mixed;
    }

    /// <summary>An area by the distance from the owner, the nearest tiles first, for what spreads.</summary>
    protected IEnumerable<List<BattleTile>> Rings(List<BattleTile> area) => Lines(area, tile => BattleTile.CalDist(tile, Owner.CurrentTile));

    /// <summary>An area column by column, for what sweeps over it.</summary>
    protected static IEnumerable<List<BattleTile>> Columns(List<BattleTile> area) => Lines(area, tile => tile.m_Index.x);

    protected static IEnumerable<List<BattleTile>> Rows(List<BattleTile> area) => Lines(area, tile => tile.m_Index.y);

    static IEnumerable<List<BattleTile>> Lines(List<BattleTile> area, Func<BattleTile, int> place) =>
        area.GroupBy(place).OrderBy(line => line.Key).Select(line => line.ToList());

    // ---- who stands there

    /// <summary>All that the skill is for, by its row.</summary>
    public List<BattleObject> GetTargetList(List<BattleTile> skillArea) => [.. m_SkillInfo.TargetList.SelectMany(target => Met(target, skillArea)).Distinct()];

    /// <summary>Foes in an area. Walls count only for attacks.</summary>
    public List<BattleObject> GetEnemyList(List<BattleTile> skillArea, bool bIncludeObstacle, bool bIncludeTreasureGoblin) =>
        TurnManager.Instance.GetEnemyList(skillArea, Owner, bIncludeObstacle && m_SkillInfo.IsAttackSkill(), bIncludeTreasureGoblin);

    /// <summary>Foes anywhere.</summary>
    public List<BattleObject> GetEnemyList(bool bIncludeObstacle, bool bIncludeTreasureGoblin) =>
        TurnManager.Instance.GetEnemyList(BattleMapManager.Instance.GetBattleTileList(), Owner, bIncludeObstacle, bIncludeTreasureGoblin);

    public List<BattleObject> GetEnemyList(List<BattleTile> skillArea, IComparer<BattleObject>? sortComp) =>
        Sorted(TurnManager.Instance.GetEnemyList(skillArea, Owner, true, true), sortComp);

    /// <summary>The foes among some objects.</summary>
    public List<BattleObject> GetEnemyList(List<BattleObject> objList, IComparer<BattleObject>? sortComp) =>
        Sorted([.. objList.Where(obj => obj != null && Owner.IsAttackable(obj, true) && !IsDead(obj)).Distinct()], sortComp);

    public List<BattleObject> GetOursideList(List<BattleTile> skillArea, bool bIncludeOwner) => TurnManager.Instance.GetOursideList(skillArea, Owner, bIncludeOwner);

    public List<BattleObject> GetOursideList(bool bIncludeOwner) => TurnManager.Instance.GetOursideList(Owner, bIncludeOwner);

    /// <summary>The friends among some objects, the owner too.</summary>
    public List<BattleObject> GetOursideList(List<BattleObject> objList) => [.. objList.Where(obj => obj != null && Owner.IsTeam(obj) && !IsDead(obj)).Distinct()];

    public List<BattleObject> GetObjectList(List<BattleTile> skillArea, IComparer<BattleObject>? sortComp) => Sorted([.. StandingOn(skillArea).Distinct()], sortComp);

    /// <summary>Who stands on each tile, and who walks over one at this moment.</summary>
    public List<BattleObject> GetBattleObjectList(List<BattleTile> skillArea, bool bIncludeOwner)
    {
        List<BattleObject> found = [.. StandingOn(skillArea).Where(obj => bIncludeOwner || obj != m_Owner)];
        if (PlayManager.Instance.MoveObject.Alive() is { } walker && !found.Contains(walker) && skillArea.Contains(walker.CurrentTile!))
            found.Add(walker);
        return found;
    }

    public List<BattleObstacle> GetObstacleList() => [.. TurnManager.Instance.ObstacleList.Distinct()];

    IEnumerable<BattleObject> Met(Skill.eTARGET target, List<BattleTile> skillArea) => target switch
    {
        Skill.eTARGET.eOWNER or Skill.eTARGET.eOWNER_IN_AREA => m_Owner != null && skillArea.Contains(m_Owner.CurrentTile!) ? [m_Owner] : [],
        Skill.eTARGET.ePLAYER or Skill.eTARGET.ePLAYER_IN_AREA => GetOursideList(skillArea, false),
        Skill.eTARGET.eENEMY or Skill.eTARGET.eENEMY_IN_AREA => GetEnemyList(skillArea, false, false),
        Skill.eTARGET.eALL or Skill.eTARGET.eALL_IN_AREA => GetObjectList(skillArea, null),
        _ => [],
    };

    static IEnumerable<BattleObject> StandingOn(List<BattleTile> skillArea) => skillArea.Select(tile => tile.m_BattleObject).Where(obj => obj != null)!;

    static bool IsDead(BattleObject obj) => obj.CurrentStateType == StateBase.eSTATE.eDEAD;

    static List<BattleObject> Sorted(List<BattleObject> found, IComparer<BattleObject>? sortComp) =>
        sortComp is null ? found : [.. found.Order(sortComp)]; // keeps the order of equals, and bears a comparer that contradicts itself

    // ---- tiles

    /// <summary>Where nobody stands or is about to; with the switch, where nothing lies either.</summary>
    public static List<BattleTile> GetEmptyTileList(List<BattleTile> skillArea, bool IsObstacleAdd) =>
        skillArea.FindAll(tile => tile.IsEmptyTile() && !(IsObstacleAdd && tile.m_OtherObject != null));

    public static OrderedDictionary<int, List<BattleTile>> GetTileDicByDist(List<BattleTile> skillArea, BattleTile? stdTile)
    {
        OrderedDictionary<int, List<BattleTile>> rings = [];
        foreach (BattleTile tile in skillArea)
        {
            int dist = BattleTile.CalDist(tile, stdTile);
            if (!rings.TryGetValue(dist, out List<BattleTile>? ring))
                rings.Add(dist, ring = []);
            ring.Add(tile);
        }
        return rings;
    }

    /// <summary>The shortest way from the owner to a tile, through walls and whoever stands there, and of equal ones that through most of these.</summary>
    protected List<BattleTile> WayThrough(List<BattleObject> others, BattleTile? to)
    {
        if (BattleMapManager.Instance.BattleMap.Alive() is not { } map)
            return [];
        foreach (BattleObject other in others)
            other.CurrentTile.Alive()?.CorrectionList.Add(-1);
        List<BattleTile>? way = map.FindPath(Owner.CurrentTile, to, null, false);
        map.ClearCorrection();
        return way ?? [];
    }

    /// <summary>To the nearest or the farthest tile; -1 for no tiles.</summary>
    public static int GetDist(List<BattleTile> skillArea, BattleTile? stdTile, bool bNear)
    {
        if (skillArea.Count == 0)
            return -1;
        IEnumerable<int> all = skillArea.Select(tile => BattleTile.CalDist(tile, stdTile));
        return bNear ? all.Min() : all.Max();
    }

    // ---- marks over those that it would reach

    public virtual void SettingMoveMark(List<BattleTile> skillArea)
    {
        ReleaseMoveMark();
        m_MoveMarkObjList = m_SkillInfo.SkillGroup == Skill.eSKILL_GROUP.eDEBUFF ? GetEnemyList(skillArea, true, true) : GetTargetList(skillArea);
        BattleObject.eMOVE_MARK mark = m_SkillInfo.SkillGroup switch
        {
            Skill.eSKILL_GROUP.eNONE or Skill.eSKILL_GROUP.eETC => BattleObject.eMOVE_MARK.eNONE,
            Skill.eSKILL_GROUP.eDEFENSE or Skill.eSKILL_GROUP.eBUFF => BattleObject.eMOVE_MARK.eCHAIN,
            Skill.eSKILL_GROUP.eRECOVERY => BattleObject.eMOVE_MARK.eHEAL,
            _ => BattleObject.eMOVE_MARK.eATK,
        };
        if (mark == BattleObject.eMOVE_MARK.eNONE)
            return;
        foreach (BattleObject obj in m_MoveMarkObjList)
            obj.SetMoveMarkColor(mark, obj.CurrentTile);
        SoundManager.Instance.PlayES("BattleUISound", "se_select", false, 0.05f);
    }

    public virtual void ReleaseMoveMark()
    {
        foreach (BattleObject obj in m_MoveMarkObjList)
            if (obj != null)
                obj.SetActiveMoveMark(BattleObject.eMOVE_MARK.eNONE, obj.CurrentTile, false);
        m_MoveMarkObjList = [];
    }

    public float GetHPRatioDamageSkill(float val) => m_Owner == null ? 0 : m_Owner.Status.Damage * val;

    // ---- how that is seen

    /// <summary>Looks at its owner and all whom it meets there.</summary>
    protected void CamMoveToCenter(List<BattleTile> skillArea) => BattleCamera.ShowSkill(Owner, skillArea, DungeonCamera.INGAME_DIRECTION_ORTHO_SIZE);

    protected void Look(List<BattleTile> area) => CamMoveToCenter(area);

    /// <summary>The same for some others, wherever they stand.</summary>
    protected void Look(List<BattleObject> whom)
    {
        if (whom.Select(one => one.CurrentTile).OfType<BattleTile>().ToList() is { Count: > 0 } places)
            CamMoveToCenter(places);
    }

    /// <summary>The same with more of what is around them, for what comes from afar.</summary>
    protected void LookWide(List<BattleTile> skillArea) => BattleCamera.ShowSkill(Owner, skillArea, DungeonCamera.DEFAULT_ORTHO_SIZE);

    /// <summary>Looks at its owner alone, as high as he is.</summary>
    protected void LookAtOwner()
    {
        if (Owner != null)
            BattleCamera.JumpTo(Owner.CameraFocus);
    }
}
