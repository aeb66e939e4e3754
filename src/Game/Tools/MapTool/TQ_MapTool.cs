using System.Xml;

namespace Cairnwake.Game;

/// <summary>
/// The editor of battle maps, opened with <c>./play --scene map_tool</c>: sets walls, jars and traps on the tiles of a map,
/// chooses where the teams begin, and keeps the maps in a file that the game reads as its table ArenaSpawn.
/// </summary>
public sealed class TQ_MapTool : Component
{
    // All tiles are seen, and the panels lie in the corners beside them.
    const float WholeMap = 540;

    const float ZoomStep = 100, ZoomTime = 0.1f;

    // Of those that this content has, what will be shown is made ready; anything else is read when it is needed.
    static readonly List<string> Bundles =
    [
        "BattleMap_abyss", "BattleMap_pirate", "BattleMapAncient", "BattleMapDesert", "BattleMapHT", "BattleMapArena", "BattleMapWD", "BattleMapForest",
        "BattleMapIce", "BattleMapSky", "BattleMapVolcano", "BattleSound", "BgmBattle", "BgmBoss", "BgmMainMenu", "Character", "DescentDungeon", "DungeonEffect",
        "Floor", "Font", "Instance", "Internal", "Leader", "MainMenu", "Npc", "Shaders", "Sound", "Synopsis", "UIEffect", "WeekDungeon", "XmlData",
    ];

    [FromLayout] public DungeonCamera DungeonCamera;
    [FromLayout] public Camera UICamera;
    [FromLayout] public TQ_MapTool_MapInfo MapInfo;
    [FromLayout] public TQ_MapTool_ObjectInfo ObjectInfo;
    [FromLayout] public TQ_MapTool_FilePath FilePathInfo;
    [FromLayout] public TQ_MapTool_PlayerSpawn PlayerSpawnInfo;
    [FromLayout] public TQ_MapTool_EnemySpawn EnemySpawnInfo;
    [FromLayout] public TQ_MapTool_PVPButton PVPButton;
    [FromLayout] SceneObject btnInit, keys;

    /// <summary>The rows of all maps, by the maps' types and numbers.</summary>
    readonly Dictionary<int, Dictionary<int, List<ObjectData>>> m_ObjDataDic = [];

    // Rows of the shown map that cannot be shown. They are saved with it, for they may be somebody's typing mistake.
    readonly List<ObjectData> unshown = [];

    bool m_bInit;
    string? fileRead;
    ParticleEffect? m_EmphasizeEffect;
    BattleTile? seletedTile;

    /// <summary>The tile that the object panel works on.</summary>
    public BattleTile? m_SelectedTile { get; private set; }

    protected override void Created()
    {
        CustomAssetBundleManager.Instance.LoadAssetBundleFromScene(Bundles);
        World.Log.Info(World.Device.DataFolder);
        ScreenManager.Instance.Load();
        DungeonCamera.View.Viewport = UICamera.Viewport = ScreenManager.Instance.ResolutionRect;
        CharacterInfoManager.Instance.Parse("CharacterData");
        PlayerSpawnManager.Instance.Parse("CharacterSpawn");
        InputManager.Instance.RegistTouchEvent(TouchBegin, TouchMove, TouchEnd);
        foreach (TQ_MapTool_Panel panel in (TQ_MapTool_Panel[])[MapInfo, ObjectInfo, FilePathInfo, PlayerSpawnInfo, EnemySpawnInfo, PVPButton])
            panel.MapTool = this;
        PVPButton.Off();
        m_EmphasizeEffect = ObjectFactory.ActiveLoopParticleEffect("DungeonEffect", "eff_select_activate_ally", false);
        BattleCamera.HoldStill();
        MapInfo.Init();
        BattleCamera.Zoom(WholeMap);
    }

    /// <summary>Whoever opens the tool finds the maps as the game has them.</summary>
    protected override void Started()
    {
        if (Read(FilePathInfo.FilePath))
            LoadMap();
    }

    protected override void Enabled() => Run(Keys());

    protected override void Destroyed() => InputManager.Instance.CancelTouchEvent(TouchBegin, TouchMove, TouchEnd);

    /// <summary>From now on the view can be moved, and the keys work.</summary>
    public void Init()
    {
        if (m_bInit)
            return; // or every drag would count twice
        m_bInit = true;
        DungeonCamera.ResistTouch();
        BattleCamera.Free(true, true);
    }

    /// <summary>The same for its button, in whose place the keys are told from then on.</summary>
    void Begin()
    {
        Init();
        btnInit.Active = false;
        keys.Active = true;
    }

    // ---- maps and their file

    /// <summary>Takes the maps of a file in place of those that are known. Without a file nothing changes; a damaged one throws.</summary>
    public void LoadXml(string path)
    {
        if (!File.Exists(path))
            return;
        ObjectDataContainer? read = ObjectDataContainer.Read(path);
        m_ObjDataDic.Clear();
        foreach (ObjectData data in read?.ObjectDataList ?? [])
        {
            if (!m_ObjDataDic.TryGetValue(data.TypeID, out Dictionary<int, List<ObjectData>>? maps))
                m_ObjDataDic.Add(data.TypeID, maps = []);
            if (!maps.TryGetValue(data.MapID, out List<ObjectData>? map))
                maps.Add(data.MapID, map = []);
            map.Add(data);
        }
    }

    /// <summary>The same, but what is wrong with the file is told in the log.</summary>
    bool Read(string path) => Try("cannot be read", path, () =>
    {
        LoadXml(path);
        fileRead = path;
    });

    void ReadFile()
    {
        if (Read(FilePathInfo.FilePath))
            CountMaps();
    }

    void CountMaps() => World.Log.Info($"{m_ObjDataDic.Values.Sum(maps => maps.Count)} maps in {FilePathInfo.FilePath}");

    /// <summary>Shows the map that the map panel names.</summary>
    public void LoadMap()
    {
        if (!m_ObjDataDic.TryGetValue(MapInfo.GetCurrentTypeID(), out Dictionary<int, List<ObjectData>>? maps))
        {
            World.Log.Info("해당 타입 정보 없음");
            return;
        }
        if (!maps.TryGetValue(MapInfo.GetCurrentMapID(), out List<ObjectData>? map))
        {
            World.Log.Info("해당 맵 정보 없음");
            return;
        }
        if (EnemySpawnInfo.IsShown)
            EnemySpawnInfo.ReleaseSpawnInfo();
        PVPButton.Off();
        RemoveAll();
        foreach (ObjectData data in map)
            Show(data);
        World.Log.Info("맵 로딩 완료");
    }

    void Show(ObjectData data)
    {
        string[] spawns = data.PlayerSpawnID.Split(';');
        int enemies = 0;
        if (!XmlRow.IsInt(spawns[0], out int players) || spawns.Length > 1 && !XmlRow.IsInt(spawns[1], out enemies))
        {
            Leave(data, $"PLAYER cannot be \"{data.PlayerSpawnID}\"");
        }
        else if (players != 0)
        {
            PlayerSpawnInfo.RefreshSpawnInfo(players);
            if (spawns.Length > 1)
            {
                PVPButton.On();
                EnemySpawnInfo.RefreshSpawnInfo(enemies);
            }
        }
        else if (BattleMapManager.Instance.GetBattleTile(data.X, data.Y).Alive() is not { } tile)
        {
            Leave(data, $"tile {data.X}, {data.Y} is not on the map");
        }
        else if (CharacterInfoManager.Instance.GetCharacterInfo(data.ID) is null)
        {
            Leave(data, $"there is no character {data.ID}");
        }
        else
        {
            ObjectInfo.LoadInfo(tile, data.ID, data.Level, (eOBJECT_DIR)data.Direction, false);
        }
    }

    void Leave(ObjectData data, string why)
    {
        unshown.Add(data);
        World.Log.Warning($"A row of map {data.TypeID}, {data.MapID} is not shown, and kept: {why}");
    }

    /// <summary>Keeps the shown map under the type and number of the map panel, and writes all maps. One without objects is forgotten.</summary>
    public void SaveXml()
    {
        (int type, int id, string path) = (MapInfo.GetCurrentTypeID(), MapInfo.GetCurrentMapID(), FilePathInfo.FilePath);
        if (id < 1)
            return;
        if (fileRead != path && !Read(path))
            return; // what is in that file would be lost
        if (!m_ObjDataDic.TryGetValue(type, out Dictionary<int, List<ObjectData>>? maps))
            m_ObjDataDic.Add(type, maps = []);
        maps.Remove(id);
        List<ObjectData> map = [.. ObjectInfo.GetObjectInfoList().Select(placed => placed.Data).Concat(unshown).Select(data => data.Clone())];
        if (map.Count > 0)
        {
            map.Add(new ObjectData { PlayerSpawnID = EnemySpawnInfo.IsShown ? $"{PlayerSpawnInfo.SpawnID};{EnemySpawnInfo.SpawnID}" : $"{PlayerSpawnInfo.SpawnID}" });
            foreach (ObjectData data in map)
                (data.TypeID, data.MapID) = (type, id);
            maps.Add(id, map);
        }
        List<ObjectData> all = [.. m_ObjDataDic.Values.SelectMany(maps => maps.Values).SelectMany(rows => rows)];
        if (!Try("cannot be written", path, () => new ObjectDataContainer().Save(path, id, all)))
            return;
        CountMaps();
        World.Log.Info("맵 저장 완료");
    }

    /// <summary>Empties the file.</summary>
    public void CreateNew()
    {
        fileRead = null;
        if (Try("cannot be written", FilePathInfo.FilePath, () => new ObjectDataContainer().CreateNew(FilePathInfo.FilePath)))
            World.Log.Info($"{FilePathInfo.FilePath} is empty now");
    }

    public void ClearObjects()
    {
        RemoveAll();
        World.Log.Info("맵 클리어 완료");
    }

    void RemoveAll()
    {
        ObjectInfo.Release();
        unshown.Clear();
    }

    bool Try(string what, string path, Action step)
    {
        try
        {
            step();
            return true;
        }
        catch (Exception e) when (e is InvalidOperationException or XmlException or IOException or UnauthorizedAccessException or ArgumentException or NotSupportedException)
        {
            World.Log.Warning($"{path} {what}: {(e.InnerException ?? e).Message}");
            return false;
        }
    }

    // ---- choosing a tile

    /// <summary>Marks a tile and shows in the object panel what stands there.</summary>
    public void Select(BattleTile tile)
    {
        m_SelectedTile = tile;
        if (m_EmphasizeEffect != null)
        {
            m_EmphasizeEffect.Position = tile.GetEffectPos();
            m_EmphasizeEffect.Play();
        }
        ObjectInfo.ChangeTile(tile);
    }

    /// <summary>Whether a pixel of the window shows the tool's own interface.</summary>
    public bool CheckCollision(Vector3 screen)
    {
        Ray ray = UICamera.RayThrough(new Vector2(screen.X, screen.Y));
        return MapInfo.CheckCollision(ray) || ObjectInfo.CheckCollision(ray) || PlayerSpawnInfo.CheckCollision(ray) || EnemySpawnInfo.CheckCollision(ray)
            || PVPButton.CheckCollision(ray) || FilePathInfo.CheckCollision(ray);
    }

    public void TouchBegin(List<TouchArgument> args)
    {
        seletedTile = null;
        bool isFree = !CheckCollision(args[0].Position);
        BattleCamera.MayDrag(isFree);
        if (isFree)
            seletedTile = BattleCamera.TileAt(args[0].Position);
    }

    /// <summary>A finger that comes to another tile moves the view.</summary>
    public void TouchMove(List<TouchArgument> args)
    {
        if (CheckCollision(args[0].Position))
            BattleCamera.MayDrag(false);
        else if (seletedTile != null && BattleCamera.TileAt(args[0].Position) != seletedTile)
            seletedTile = null;
    }

    public void TouchEnd(List<TouchArgument> args)
    {
        if (seletedTile != null)
            Select(seletedTile);
        seletedTile = null;
    }

    // ---- keys

    /// <summary>They count while Control is held.</summary>
    Steps Keys()
    {
        for (bool isHeld = false; ;)
        {
            isHeld = !World.Touches.WasReleased(Key.Control) && (isHeld || World.Touches.WasPressed(Key.Control));
            if (isHeld)
                FollowKey();
            yield return Wait.Frame;
        }
    }

    void FollowKey()
    {
        Touches touches = World.Touches;
        if (touches.WasReleased(Key.U))
            FilePathInfo.Load();
        if (!m_bInit)
            return;
        if (touches.WasReleased(Key.A))
            ObjectInfo.UpdateButton.Click();
        else if (touches.WasReleased(Key.R))
            ObjectInfo.DeleteButton.Delete();
        else if (touches.WasReleased(Key.D))
            ObjectInfo.Turn();
        else if (touches.WasReleased(Key.Q))
            BattleCamera.Zoom(BattleCamera.OrthoSize + ZoomStep, ZoomTime);
        else if (touches.WasReleased(Key.W))
            BattleCamera.Zoom(BattleCamera.OrthoSize - ZoomStep, ZoomTime);
        else if (touches.WasReleased(Key.S))
            SaveXml();
        else if (touches.WasReleased(Key.Z))
            ObjectInfo.Rollback();
        else if (touches.WasReleased(Key.Y))
            ObjectInfo.Commit();
    }
}
