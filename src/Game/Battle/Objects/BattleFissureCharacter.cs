namespace Cairnwake.Game;

/// <summary>
/// A boss that covers several tiles. Its own tile is the one with the lowest numbers, and with that it walks. Wherever it comes,
/// it finds its place on the map, and whoever stands there gives way.
/// </summary>
public sealed class BattleFissureCharacter : BattleCharacter
{
    CharInfo? row;

    /// <summary>All that it stands on.</summary>
    public List<BattleTile> TileList { get; } = [];

    /// <summary>Tells which character it is going to be, before it is set up.</summary>
    public void SettingCharInfo(int id) => row = CharacterInfoManager.Instance.GetCharacterInfo(id);

    protected override bool SettingObjectDetail(
        eBATTLE_OBJECT_TYPE objType, int id, BattleStatus status, BattleTile? tile, int group, bool bPlayable, bool bSummon, SettingArgs? args)
    {
        bool done = base.SettingObjectDetail(objType, id, status, tile, group, bPlayable, bSummon, args);
        ProhibitionChangeTile = true;
        return done;
    }

    public override bool IsBoss() => true;

    /// <summary>It is too large to turn to each who comes.</summary>
    public override void SetDirection(eOBJECT_DIR dir, bool bForced)
    {
        if (bForced)
            base.SetDirection(dir, true);
    }

    public override void SetBattleTile(BattleTile? tile, bool bInitPrev)
    {
        if (tile != null)
            tile = Fitting(tile);
        if (tile == CurrentTile || tile != null && !Object.Active)
            return;
        if (bInitPrev)
            LeaveTiles();
        CurrentTile = LastSelectedTile = tile;
        if (tile == null)
            return;
        TileList.Clear();
        TileList.AddRange(Covered(tile));
        Position = PlaceOn(tile);
        List<BattleObject> below = [.. TileList.Select(covered => covered.m_BattleObject.Alive()).OfType<BattleObject>().Where(standing => standing != this)];
        foreach (BattleTile covered in TileList)
            covered.m_BattleObject = this;
        below.ForEach(GiveWay);
        foreach (BattleTile covered in TileList.ToArray())
            if (covered.m_OtherObject.Alive() is { } lying)
                new MoveDamageInfo(this, lying, 1).Apply();
    }

    /// <summary>It has walked there, or was thrown back.</summary>
    public override void Arrive(BattleTile tile)
    {
        CurrentTile = null;
        SetBattleTile(tile, true);
    }

    public override void SetOff() => LeaveTiles();

    public override List<BattleTile> TilesOn(BattleTile tile) => Covered(Fitting(tile));

    /// <summary>In the middle of all that it will cover.</summary>
    public override Vector3 PlaceOn(BattleTile tile) =>
        TilesOn(tile) is { Count: > 0 } covered ? covered.Aggregate(Vector3.Zero, (sum, one) => sum + one.TransToObjectPos()) / covered.Count : base.PlaceOn(tile);

    List<BattleTile> Covered(BattleTile tile) =>
    [
        .. from x in Enumerable.Range(tile.m_Index.x, Size.x)
           from y in Enumerable.Range(tile.m_Index.y, Size.y)
           select BattleMapManager.Instance.GetBattleTile(x, y) into covered
           where covered != null
           select covered,
    ];

    Point2 Size => row?.Size ?? new Point2(1, 1);

    /// <summary>The nearest tile from which all of it is on the map.</summary>
    BattleTile Fitting(BattleTile tile)
    {
        Point2 map = BattleMapManager.Instance.BattleTileCount;
        return BattleMapManager.Instance.GetBattleTile(Math.Min(tile.m_Index.x, map.x - Size.x), Math.Min(tile.m_Index.y, map.y - Size.y)).Alive() ?? tile;
    }

    /// <summary>People step aside; things are crushed.</summary>
    static void GiveWay(BattleObject one)
    {
        if (one is not BattleCharacter)
            one.ReturnObject();
        else if (BattleMapManager.Instance.BattleMap.Alive()?.GetEmptyTileList(one.CurrentTile, true) is [var free, ..])
            one.SetBattleTile(free, true);
    }

    void LeaveTiles()
    {
        foreach (BattleTile covered in TileList)
            Walk.LeaveTile(covered);
        TileList.Clear();
        Walk.LeaveTile(CurrentTile);
        Walk.LeaveTile(LastSelectedTile);
    }

    protected override bool ApplyFieldEffect()
    {
        if (TileList.Count == 0)
            return base.ApplyFieldEffect();
        bool felt = false;
        foreach (BattleTile covered in TileList.ToArray())
            felt |= covered.FieldEffect.ApplyFieldEffect(this);
        return felt;
    }

    public override void ReleaseObject()
    {
        LeaveTiles();
        base.ReleaseObject();
    }
}
