/*
 * Sets objects on the tiles of a battle map, and remembers the steps so that they can be taken
 * back and taken again. Setting goes through LoadInfo and removing one object through Remove,
 * whether a button, a key, the loading of a map or the history asks for it. An occupied tile has
 * one TQObjectInfo: its Data is the row that the map tool saves, its figure and effect are what is
 * seen. Rollback moves a step from the first stack to the second, Commit records it on the first
 * again, and a new edit empties the second.
 */
namespace Cairnwake.Game;

/// <summary>An object that the tool has set on a tile.</summary>
public sealed class TQObjectInfo
{
    /// <summary>
    /// LoadInfo changes this row in place, so whoever keeps it longer, like the history or a save,
    /// takes a clone.
    /// </summary>
    public ObjectData Data = new();
    public SkeletonObject? m_SkeletonObject;
    public ParticleEffect? m_ParticleEffect;

    /// <summary>
    /// The figure goes back to the pool for other tiles, so the object must leave the dictionary
    /// too; Data stays readable.
    /// </summary>
    public void Release(CGameObjectPool<SkeletonObject> pool)
    {
        pool.push(m_SkeletonObject);
        ObjectFactory.DeactiveParticleEffect(m_ParticleEffect, true);
    }
}

/// <summary>A step that can be taken back: what was set, and in whose place, or what was removed.</summary>
public sealed record TQ_MapTool_HistoryInfo(TQ_MapTool_HistoryInfo.eTYPE Type, ObjectData Data, ObjectData? BeforeData)
{
    public enum eTYPE { eSPAWN, eDELETE }
}

/// <summary>The button that sets the panel's object on the chosen tile, and the one that removes what stands there.</summary>
public sealed class TQ_MapTool_ObjectInfo_Update : Component
{
    public TQ_MapTool_ObjectInfo ObjectInfo { get; set; } = null!;

    public void Click() => ObjectInfo.Update();

    public void Delete() => ObjectInfo.Delete();
}

/// <summary>The button of a direction, bright while that is chosen.</summary>
public sealed class TQ_MapTool_ObjectInfo_Direction : Component
{
    [FromLayout] Picture ButtonBG;
    [FromLayout] Label DirectionLabel;

    public TQ_MapTool_ObjectInfo ObjectInfo { get; set; } = null!;

    public void SetColor(Colour color) => ButtonBG.Colour = DirectionLabel.Colour = color;
}

/// <summary>Sets objects on tiles, turns and removes them, and takes such steps back.</summary>
public sealed class TQ_MapTool_ObjectInfo : TQ_MapTool_Panel
{
    static readonly Colour Grey = new(0.6f, 0.6f, 0.6f);

    [FromLayout] Label Coordinate, ObjectID, ObjectLV;
    [FromLayout] TextField IDInput, LVInput;
    [FromLayout] public TQ_MapTool_ObjectInfo_Update UpdateButton, DeleteButton;
    [FromLayout] TQ_MapTool_ObjectInfo_Direction DirectionLeft, DirectionRight;

    readonly Stack<TQ_MapTool_HistoryInfo> stackHistoryInfos = [], rollbackHistoryInfos = [];
    /// <summary>
    /// The rows are saved in this order. Replacing an object keeps its place, while removing it and
    /// setting it again moves it to the end.
    /// </summary>
    readonly OrderedDictionary<BattleTile, TQObjectInfo> m_ObjectInfoDic = [];
    CGameObjectPool<SkeletonObject> m_SpareSkelPool = null!;
    eOBJECT_DIR m_eDirection;

    protected override void Created()
    {
        UpdateButton.ObjectInfo = DeleteButton.ObjectInfo = DirectionLeft.ObjectInfo = DirectionRight.ObjectInfo = this;
        m_SpareSkelPool = new(5, static () =>
        {
            SkeletonObject made = ResourceManager.CreateGameObject<SkeletonObject>("Spare skeletonobject");
            UtilFunc.ChangeLayer(made.Object, eOBJECT_LAYER.eDUNGEON_CAM);
            return made;
        }, static skeleton => skeleton.Enable = false, static skeleton => skeleton.Enable = true);
        OnClickLeft();
    }

    public IReadOnlyList<TQObjectInfo> GetObjectInfoList() => m_ObjectInfoDic.Values;

    public int GetCurrentObjectID() => NumberOn(ObjectID);

    public int GetCurrentObjectLevel() => NumberOn(ObjectLV);

    public void OnClickLeft() => Choose(eOBJECT_DIR.eDIR_LEFT);

    public void OnClickRight() => Choose(eOBJECT_DIR.eDIR_RIGHT);

    public void Turn() => Choose(m_eDirection == eOBJECT_DIR.eDIR_LEFT ? eOBJECT_DIR.eDIR_RIGHT : eOBJECT_DIR.eDIR_LEFT);

    void Choose(eOBJECT_DIR direction)
    {
        m_eDirection = direction;
        DirectionLeft.SetColor(direction == eOBJECT_DIR.eDIR_LEFT ? Colour.White : Grey);
        DirectionRight.SetColor(direction == eOBJECT_DIR.eDIR_LEFT ? Grey : Colour.White);
    }

    /// <summary>Shows what stands on a tile. An empty one leaves everything as it was, so that the same can be set again.</summary>
    public void ChangeTile(BattleTile? tile)
    {
        if (tile == null)
            return;
        Coordinate.Text = $"{tile.m_Index.x}, {tile.m_Index.y}";
        // For an empty tile only the coordinates have changed by now; number, level and direction
        // stay for the next Update.
        if (!m_ObjectInfoDic.TryGetValue(tile, out TQObjectInfo? placed))
            return;
        IDInput.Value = $"{placed.Data.ID}";
        LVInput.Value = $"{placed.Data.Level}";
        Choose(placed.Data.Direction == 0 ? eOBJECT_DIR.eDIR_LEFT : eOBJECT_DIR.eDIR_RIGHT);
    }

    /// <summary>Sets what the panel shows on the chosen tile.</summary>
    public void Update()
    {
        LoadInfo(MapTool.m_SelectedTile, GetCurrentObjectID(), GetCurrentObjectLevel(), m_eDirection, true);
        // Steps taken back earlier no longer fit the map after a new edit, so Commit must not find
        // them.
        rollbackHistoryInfos.Clear();
    }

    public void Delete()
    {
        RemoveInfo(true);
        rollbackHistoryInfos.Clear();
    }

    /// <summary>Sets an object on a tile, in the place of whatever stands there. One that doesn't exist leaves the tile empty.</summary>
    public void LoadInfo(BattleTile? tile, int id, int level, eOBJECT_DIR eDir, bool isAddHistory)
    {
        if (tile == null)
            return;
        if (CharacterInfoManager.Instance.GetCharacterInfo(id) is not { } row)
        {
            // An unknown number works as a removal, and is recorded as one if something stood
            // there.
            Remove(tile, isAddHistory);
            return;
        }
        // Stays null for a tile that was empty, and Rollback then removes the object. Otherwise a
        // clone is needed, because the same Data is overwritten below.
        ObjectData? before = null;
        if (m_ObjectInfoDic.TryGetValue(tile, out TQObjectInfo? placed))
            before = placed.Data.Clone();
        else
            m_ObjectInfoDic.Add(tile, placed = new());
        // A level below 1, such as the 0 from a label without a number, is kept as 1.
        ObjectData data = placed.Data;
        (data.ID, data.Level, data.Direction, data.X, data.Y) = (row.ID, Math.Max(1, level), (int)eDir, tile.m_Index.x, tile.m_Index.y);
        // When 7 is set over 5, Data holds 7 and BeforeData 5, so Rollback puts 5 back and Commit
        // puts 7 again.
        if (isAddHistory)
            stackHistoryInfos.Push(new(TQ_MapTool_HistoryInfo.eTYPE.eSPAWN, data.Clone(), before));
        Stand(placed, row, tile.GetEffectPos());
    }

    /// <summary>
    /// Runs after LoadInfo has written the row, since the direction is read from placed.Data. An
    /// object that replaces another takes over its figure.
    /// </summary>
    void Stand(TQObjectInfo placed, CharInfo row, Vector3 place)
    {
        if (placed.m_SkeletonObject == null)
            placed.m_SkeletonObject = m_SpareSkelPool.pop();
        SkeletonObject skeleton = placed.m_SkeletonObject!;
        skeleton.Init(ResourceManager.Load<FigureData>("Character", BattleObstacle.FigureOf(row)), true, false);
        skeleton.SetSkin(row.ResourceName); // things of a kind are skins of one figure
        // A figure may have an idle clip for this skin, such as idle_jar for the ResourceName jar;
        // without one the common idle clip plays.
        skeleton.SetAnimation(skeleton.IsContainsAnimation("idle_" + row.ResourceName) ? "idle_" + row.ResourceName : GlobalVariable.STR_ANI_IDLE1, true, true);
        skeleton.Position = place;
        skeleton.Pose.Scale = BattleObject.DEFAULT_SCALE;
        skeleton.Pose.Angles = new Vector3(0, placed.Data.Direction == 0 ? 0 : 180, 0);
        // No effect is begun for a character, nor a second one where the object already has one.
        if (row.Type == eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_CHARACTER || placed.m_ParticleEffect != null)
            return;
        placed.m_ParticleEffect = ObjectFactory.ActiveLoopParticleEffect("DungeonEffect", "eff_inquiry_tile", false);
        if (placed.m_ParticleEffect == null)
            return;
        placed.m_ParticleEffect.Position = place;
        placed.m_ParticleEffect.Play();
    }

    /// <summary>Removes what stands on the chosen tile.</summary>
    public void RemoveInfo(bool isAddHistory) => Remove(MapTool.m_SelectedTile, isAddHistory);

    void Remove(BattleTile? tile, bool isAddHistory)
    {
        // Without a tile, or with nothing on it, no step is recorded, so an eDELETE step always
        // holds an object to put back.
        if (tile == null || !m_ObjectInfoDic.Remove(tile, out TQObjectInfo? placed))
            return;
        placed.Release(m_SpareSkelPool);
        if (isAddHistory)
            stackHistoryInfos.Push(new(TQ_MapTool_HistoryInfo.eTYPE.eDELETE, placed.Data.Clone(), null));
    }

    /// <summary>Takes the last step back.</summary>
    public void Rollback()
    {
        if (!stackHistoryInfos.TryPop(out TQ_MapTool_HistoryInfo? step))
            return;
        BattleTile tile = GoTo(step);
        // The calls below pass false, or taking a step back would itself be recorded as a new one.
        if (step.Type == TQ_MapTool_HistoryInfo.eTYPE.eDELETE)
            Put(tile, step.Data, false);
        else if (step.BeforeData is { } before)
            Put(tile, before, false);
        else
            Remove(tile, false);
        rollbackHistoryInfos.Push(step);
    }

    /// <summary>Takes a step again that was taken back.</summary>
    public void Commit()
    {
        if (!rollbackHistoryInfos.TryPop(out TQ_MapTool_HistoryInfo? step))
            return;
        BattleTile tile = GoTo(step);
        // Passing true records the step anew, so it can be taken back again. The other steps in
        // the rollback stack stay, unlike after Update or Delete, so several can be retaken in
        // turn.
        if (step.Type == TQ_MapTool_HistoryInfo.eTYPE.eDELETE)
            Remove(tile, true);
        else
            Put(tile, step.Data, true);
    }

    BattleTile GoTo(TQ_MapTool_HistoryInfo step)
    {
        // The recorded position was copied from a tile when the step was made, which is why a tile
        // is expected here.
        BattleTile tile = BattleMapManager.Instance.GetBattleTile(step.Data.X, step.Data.Y)!;
        MapTool.Select(tile);
        return tile;
    }

    void Put(BattleTile tile, ObjectData data, bool isAddHistory) => LoadInfo(tile, data.ID, data.Level, (eOBJECT_DIR)data.Direction, isAddHistory);

    /// <summary>Removes everything, for good.</summary>
    public void Release()
    {
        foreach (TQObjectInfo placed in m_ObjectInfoDic.Values)
            placed.Release(m_SpareSkelPool);
        m_ObjectInfoDic.Clear();
        // The steps belong to the objects just removed; taken back later, they would put old
        // objects onto the next map.
        stackHistoryInfos.Clear();
        rollbackHistoryInfos.Clear();
    }
}
