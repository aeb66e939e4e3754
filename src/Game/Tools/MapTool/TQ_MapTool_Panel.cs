namespace Cairnwake.Game;

/// <summary>A part of the map tool's interface. A touch on it is not meant for the map behind.</summary>
public abstract class TQ_MapTool_Panel : Component
{
    public TQ_MapTool MapTool { get; set; } = null!;

    public virtual bool CheckCollision(Ray ray) => Get<TouchBox>().Alive() is { } own && IsHit(own, ray);

    protected static bool IsHit(TouchBox box, Ray ray) => box.Object.ActiveInScene && ray.Meets(box.Area, box.Pose) is not null;

    /// <summary>What stands on a label, or 0 when that is no number.</summary>
    protected static int NumberOn(Label label) => XmlRow.ToInt(label.Text);
}

/// <summary>Which map is worked on, by its type and number.</summary>
public sealed class TQ_MapTool_MapInfo : TQ_MapTool_Panel
{
    [FromLayout] Label MapID, TypeID;
    [FromLayout] BattleMap SelectedBattleMap;
    List<TouchBox> m_ColiderList = [];

    public void Init()
    {
        SelectedBattleMap.CreateBattleMap();
        BattleMapManager.Instance.BattleMap = SelectedBattleMap;
        m_ColiderList = Object.AllBelow<TouchBox>(alsoHidden: true);
    }

    public int GetCurrentMapID() => NumberOn(MapID);

    public int GetCurrentTypeID() => NumberOn(TypeID);

    public override bool CheckCollision(Ray ray) => m_ColiderList.Exists(box => IsHit(box, ray));
}

/// <summary>Where the maps are kept.</summary>
public sealed class TQ_MapTool_FilePath : TQ_MapTool_Panel
{
    const string FILE_PATH_KEY = "TQMapToolFilePath";

    [FromLayout] TextField path;
    List<TouchBox> m_ColiderList = [];
    string m_FilePath = "";

    public string FilePath => m_FilePath;

    protected override void Created()
    {
        m_FilePath = path.Value = World.Settings.Text(FILE_PATH_KEY, UsualPath);
        m_ColiderList = Object.AllBelow<TouchBox>(alsoHidden: true);
    }

    /// <summary>The game's own table where the tool runs in the project, and a file beside the settings elsewhere.</summary>
    string UsualPath
    {
        get
        {
            const string Name = "arena-maps.xml";
            string tables = Path.Combine("content", "tables", "XmlData");
            string? folder = World.Device.ProgramFolder;
            while (folder is not null && !File.Exists(Path.Combine(folder, tables, Name)))
                folder = Path.GetDirectoryName(folder);
            folder = folder is null ? Directory.CreateDirectory(World.Device.DataFolder).FullName : Path.Combine(folder, tables);
            return Path.GetRelativePath(".", Path.Combine(folder, Name));
        }
    }

    /// <summary>Takes what was written into the field, also next time. An empty field stands for the usual file.</summary>
    void Choose()
    {
        if (path.Value.Trim() == m_FilePath)
            return;
        m_FilePath = path.Value.Trim();
        if (m_FilePath.Length > 0)
        {
            World.Settings.Set(FILE_PATH_KEY, m_FilePath);
            return;
        }
        World.Settings.Delete(FILE_PATH_KEY);
        m_FilePath = path.Value = UsualPath;
    }

    /// <summary>Does nothing.</summary>
    public void Create() { }

    /// <summary>Does nothing.</summary>
    public void Load() { }

    public void Close() => Object.Active = false;

    public override bool CheckCollision(Ray ray) => m_ColiderList.Exists(box => IsHit(box, ray));
}

/// <summary>Switches a second team on, for maps on which players meet.</summary>
public sealed class TQ_MapTool_PVPButton : TQ_MapTool_Panel
{
    const string ON_SPRITE_NAME = "ActiveBtn_03", OFF_SPRITE_NAME = "ActiveBtn_01";

    [FromLayout] Picture ButtonSprite;
    [FromLayout] Label ButtonLabel;

    public bool OnOff { get; private set; }

    public new void On() => Switch(true);

    public void Off() => Switch(false);

    void Switch(bool on)
    {
        OnOff = on;
        ButtonSprite.Image = on ? ON_SPRITE_NAME : OFF_SPRITE_NAME;
        ButtonLabel.Text = on ? "PVP ON" : "PVP OFF";
        MapTool.EnemySpawnInfo.Object.Active = on;
    }

    public void OnClick()
    {
        TQ_MapTool_EnemySpawn enemies = MapTool.EnemySpawnInfo;
        if (OnOff)
        {
            Off();
            enemies.ReleaseSpawnInfo();
            return;
        }
        On();
        enemies.UpdateEmphasize();
        int players = MapTool.PlayerSpawnInfo.SpawnID;
        if (enemies.SpawnID == players || PlayerSpawnManager.Instance.GetPlayerSpawnInfoDic(enemies.SpawnID) is null)
            enemies.RefreshSpawnInfo(players == 1 ? 2 : 1);
    }
}
