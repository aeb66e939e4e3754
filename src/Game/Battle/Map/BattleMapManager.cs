namespace Cairnwake.Game;

/// <summary>Keeps the map of the running battle, begins its rounds and ends them. Without a map it knows no tiles.</summary>
public sealed class BattleMapManager : MonoSingleton<BattleMapManager>
{
    Routine? ending;
    string mapName = "";

    public BattleMap? BattleMap { get; set; }

    // ---- a battle

    /// <summary>
    /// Keeps the map when it is the same one. Without the map there is no battle: the player is told so and is back in town,
    /// and false lets the battle end its own preparations.
    /// </summary>
    public bool CreateBattleMap(string bundleName, string mapName)
    {
        if (BattleMap != null && this.mapName == mapName)
            return true;
        CleanUp();
        BattleMap = ResourceManager.CreateInstance<BattleMap>(bundleName, mapName);
        if (BattleMap == null)
        {
            DialogManager.Notice(TextManager.Instance.GetClientText("ERR_NO_MAP")).Object.Keep();
            TQSceneManager.Instance.MoveScene(GlobalVariable.STR_SCENE_MAINMENU);
            return false;
        }
        BattleMap.CreateBattleMap();
        BattleMap.Object.Active = true;
        this.mapName = mapName;
        return true;
    }

    public void SetActiveBattleMap(bool bActive)
    {
        if (BattleMap != null)
            BattleMap.Object.Active = bActive;
    }

    /// <summary>A round begins.</summary>
    public void EntryToBattleMap()
    {
        PlayManager.Instance.OnPause = false;
        BattleCamera.HoldStill();
    }

    /// <summary>The player's side has won the round.</summary>
    public void EndBattleMap()
    {
        ending?.Stop();
        ending = Run(EndBattleMap_C());
    }

    Steps EndBattleMap_C()
    {
        PlayManager battle = PlayManager.Instance;
        // Whoever acts shows a boss's death when he has done what he does, unless he has died with him.
        while (battle.HasReserveBossDeadInfo())
            yield return TurnManager.Instance.CurrentTurnObject.Alive() is { CurrentStateType: not (StateBase.eSTATE.eIDLE or StateBase.eSTATE.eDEAD) }
                ? Wait.Frame : Run(battle.ApplyReserveBossDeadAnimation());
        battle.Hud.EndCombo();
        battle.EndBattle = true;
        if (TurnManager.Instance.CurrentTurnObject.Alive() is { } last)
        {
            last.ClearMovePath();
            last.EndTurn(true);
        }
        BattleObject.SetActiveSelectMark(false, null);
        BattleCamera.HoldStill();
        if (BattleMap != null)
            BattleMap.CleanTiles();
        SetBattleUI(false);
        TurnManager.Instance.SetAllTurnObjectsGrayScale(false);
        if (battle.CurrentBattleMode != null)
            battle.CurrentBattleMode.EndRound();
    }

    /// <summary>The player's side has lost; it may be able to go on.</summary>
    public void FailBattleMap(bool bContinue)
    {
        PlayManager.Instance.GoOnAt(PlayManager.DEFAULT_SPEED);
        TurnManager.Instance.SetAllTurnObjectsGrayScale(false);
        if (!bContinue)
            PlayManager.Instance.EndBattle = true;
        BattleCamera.HoldStill();
        PlayManager.Instance.Hud.Tell(new WebMassage.GAME_OVER(bContinue));
    }

    public void SetBattleUI(bool bEntry) => PlayManager.Instance.Hud.SetActive(bEntry);

    public void CleanUp()
    {
        if (BattleMap == null)
            return;
        BattleMap.CleanUp();
        BattleMap.Object.Destroy();
        BattleMap = null;
    }

    /// <summary>The ground hears of every situation of the battle. A field that ends leaves the list meanwhile.</summary>
    public void UpdateFieldEffects(eSITUATION eSituation)
    {
        if (BattleMap == null)
            return;
        IReadOnlyList<BattleTile> covered = BattleMap.TilesWithFieldEffect;
        for (int i = covered.Count; i-- > 0;)
            if (i < covered.Count)
                covered[i].FieldEffect.UpdateSituation(eSituation);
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

    // ---- marks on them

    const float RippleTime = 0.016f, SkillRippleTime = 0.02f;

    Routine? pulse;

    public void EmphasizeTiles(bool bEmphasize, List<BattleTile> tileList, string spriteName, bool bOverride, bool bUseAlpha)
    {
        StopColorAniIter();
        foreach (BattleTile tile in tileList)
            tile.Emphasize(bEmphasize, spriteName, bOverride, false, 0, bUseAlpha);
    }

    public void SkillEmphasizeTiles(bool bEmphasize, List<BattleTile> tileList, string spriteName, bool bOverride, bool bUseAlpha)
    {
        foreach (BattleTile tile in tileList)
            tile.SkillEmphasize(bEmphasize, spriteName, bOverride, false, 0, bUseAlpha);
    }

    /// <summary>Marks that open like a ripple from a tile.</summary>
    public void OnEmphasizeTilesAnimation(BattleTile? stdTile, List<BattleTile> tileList, string spriteName, bool bUseAlpha)
    {
        foreach (BattleTile tile in tileList)
            tile.Emphasize(true, spriteName, true, true, BattleTile.CalDist(tile, stdTile) * RippleTime, bUseAlpha);
    }

    public void OnSkillEmphasizeTilesAnimation(BattleTile? stdTile, List<BattleTile> tileList, string spriteName, bool bUseAlpha)
    {
        foreach (BattleTile tile in tileList)
            tile.SkillEmphasize(true, spriteName, true, true, BattleTile.CalDist(tile, stdTile) * SkillRippleTime, bUseAlpha);
    }

    /// <summary>The tiles that can be touched, which pulse, and those that a skill would hit.</summary>
    public void OnEmphasizeTilesAnimation(
        BattleTile? stdTile, List<BattleTile> areaList1, List<BattleTile> areaList2, string area1SpriteName, string area2SpriteName, bool bUseAlpha1, bool bUseAlpha2)
    {
        OnEmphasizeTilesAnimation(stdTile, areaList1, area1SpriteName, bUseAlpha1);
        OnSkillEmphasizeTilesAnimation(stdTile, areaList2, area2SpriteName, bUseAlpha2);
        StartEmphasizeTileColorAni(areaList1);
    }

    public void StartEmphasizeTileColorAni(List<BattleTile> area)
    {
        StopColorAniIter();
        pulse = Run(Pulse());

        Steps Pulse()
        {
            // Half a second from full to half colour, and as long back.
            for (float time = 0; ; time += World.Clock.Delta)
            {
                SettingAdditiveColor(area, new Colour(1, 1, 1, 0.5f + Math.Abs(time % 1 - 0.5f)));
                yield return Wait.Frame;
            }
        }
    }

    public void StopColorAniIter() => pulse?.Stop();

    public void SettingAdditiveColor(List<BattleTile> area, Colour color)
    {
        foreach (BattleTile tile in area)
            tile.SetEmphasizeAdditiveColor(color);
    }

    public void OffEmphasizeTiles()
    {
        StopColorAniIter();
        if (BattleMap != null)
            BattleMap.OffEmphasizeTiles();
    }
}
