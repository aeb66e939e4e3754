namespace Cairnwake.Game;

/// <summary>Keeps the map of the running battle, begins its rounds and ends them. Without a map it knows no tiles.</summary>
public sealed class BattleMapManager : MonoSingleton<BattleMapManager>
{
    public BattleMap? BattleMap { get; set; }

    // ---- a battle

    /// <summary>Keeps the map that is there when it is the same one.</summary>
    public void CreateBattleMap(string bundleName, string mapName) { }

    public void SetActiveBattleMap(bool bActive) { }

    public void EntryToBattleMap() { }

    /// <summary>The player's side has won the round.</summary>
    public void EndBattleMap() { }

    /// <summary>The player's side has lost; it may be able to go on.</summary>
    public void FailBattleMap(bool bContinue) { }

    public void SetBattleUI(bool bEntry) { }

    public void CleanUp()
    {
        if (BattleMap == null)
            return;
        BattleMap.CleanUp();
        BattleMap.Object.Destroy();
        BattleMap = null;
    }

    // ---- its tiles

    public int TotalBattleTileCount => BattleMap == null ? 0 : BattleMap.TotalBattleTileCount;

    public Point2 BattleTileCount => BattleMap == null ? new Point2(0, 0) : BattleMap.BattleTileCount;

    public BattleTile? GetBattleTile(int indexX, int indexY) => BattleMap == null ? null : BattleMap.GetBattleTile(indexX, indexY);

    public BattleTile? GetBattleTile(int index) => BattleMap == null ? null : BattleMap.GetBattleTile(index);

    public BattleTile? GetBattleTile(Ray ray) => BattleMap == null ? null : BattleMap.GetBattleTile(ray);

    public List<BattleTile> GetBattleTileList() => BattleMap == null ? [] : BattleMap.GetBattleTileList();

    public List<BattleTile> GetBattleTileList(int areaNum) => BattleMap == null ? [] : BattleMap.GetBattleTileList(areaNum);

    /// <summary>Its neighbours on the map.</summary>
    public List<BattleTile> Get4SideTileList(BattleTile? stdTile)
    {
        if (stdTile == null)
            return [];
        (int x, int y) = (stdTile.m_Index.x, stdTile.m_Index.y);
        return [.. new[] { GetBattleTile(x - 1, y), GetBattleTile(x + 1, y), GetBattleTile(x, y - 1), GetBattleTile(x, y + 1) }.OfType<BattleTile>()];
    }

    public void UpdateFieldEffects(eSITUATION eSituation)
    {
        if (BattleMap == null)
            return;
        // A field that ends leaves the list.
        IReadOnlyList<BattleTile> tiles = BattleMap.TilesWithFieldEffect;
        for (int i = tiles.Count; i-- > 0;)
            if (i < tiles.Count)
                tiles[i].FieldEffect.UpdateSituation(eSituation);
    }

    // ---- marks on them

    public void EmphasizeTiles(bool bEmphasize, List<BattleTile> tileList, string spriteName, bool bOverride, bool bUseAlpha) { }

    public void SkillEmphasizeTiles(bool bEmphasize, List<BattleTile> tileList, string spriteName, bool bOverride, bool bUseAlpha) { }

    /// <summary>Marks open like a ripple from a tile.</summary>
    public void OnEmphasizeTilesAnimation(BattleTile stdTile, List<BattleTile> tileList, string spriteName, bool bUseAlpha) { }

    public void OnSkillEmphasizeTilesAnimation(BattleTile stdTile, List<BattleTile> tileList, string spriteName, bool bUseAlpha) { }

    /// <summary>The tiles that can be touched, which pulse, and those that a skill would hit.</summary>
    public void OnEmphasizeTilesAnimation(
        BattleTile stdTile, List<BattleTile> areaList1, List<BattleTile> areaList2, string area1SpriteName, string area2SpriteName, bool bUseAlpha1, bool bUseAlpha2) { }

    public void OffEmphasizeTiles() { }
}
