using System.Xml;

namespace Cairnwake.Game;

/// <summary>
/// A place of the journey at one difficulty, with the stages that lead through it. Its number is the floor's times 100
/// plus the difficulty; a stage has that times 100 plus its own, from 1.
/// </summary>
public sealed class FloorInfo : ITableRow
{
    /// <summary>The highest difficulty.</summary>
    public const int MAX_LVL = 3;

    public int Id { get; private set; }
    public int FloorNumber { get; private set; }
    public int lvl { get; private set; }
    public int startStageId { get; private set; }

    /// <summary>With this one the floor is done.</summary>
    public int EndStageId { get; private set; }
    public int beforeFloorId { get; private set; }
    public int NextFloorId { get; private set; }

    public OrderedDictionary<int, StageInfo> m_DicStageInfo { get; } = [];

    /// <summary>The rewards for stars that the player took, a bit for each.</summary>
    public int achieveStep
    {
        get => UserInfo.Instance.TakenFloorRewards.GetValueOrDefault(Id);
        set => UserInfo.Instance.TakenFloorRewards[Id] = value;
    }

    public bool Parse(XmlNode node)
    {
        Id = node.Int("ID");
        lvl = node.Int("LVL");
        startStageId = node.Int("START_STAGE_ID");
        EndStageId = node.Int("END_STAGE_ID");
        beforeFloorId = node.Int("BEFORE_FLOOR_ID");
        NextFloorId = node.Int("NEXT_FLOOR_ID");
        m_DicStageInfo.Fill(node, "StageInfo", stage => stage.Id);
        FloorNumber = Id / 100;
        return true;
    }

    public List<StageInfo> GetStageInfoList() => [.. m_DicStageInfo.Values];

    public StageInfo? GetStage(int stageId) => m_DicStageInfo.GetValueOrDefault(stageId);

    public int GetTotalStarCnt() => m_DicStageInfo.Values.Sum(stage => stage.grade);

    public bool IsClearFloor() => GetStage(EndStageId) is { grade: > 0 };

    public bool IsOpenFloor() => beforeFloorId == 0 || WorldMapManager.Instance.GetFloor(beforeFloorId) is { } before && before.IsClearFloor();

    public string GetFloorName() => TextManager.Instance.GetClientText($"MAP_NAME_{FloorNumber}");
}

/// <summary>A stage, fought through its maps one after the other.</summary>
public sealed class StageInfo : ITableRow
{
    public int Id { get; private set; }
    public int floorId { get; private set; }
    public int beforeStageId { get; private set; }
    public int NextStageId { get; private set; }
    public int NeedStamina { get; private set; }

    /// <summary>What it looks like.</summary>
    public string MapName { get; private set; } = "";

    public OrderedDictionary<int, MapInfo> m_DicMapInfo { get; } = [];

    /// <summary>The number of rounds.</summary>
    public int mapStep { get; private set; }
    public MapInfo? startPoint { get; private set; }
    public MapInfo? endPoint { get; private set; }

    public int rewardUserExp { get; private set; }
    public int rewardAdvExp { get; private set; }
    public int rewardGBId { get; private set; }
    public int rewardGoldMin { get; private set; }
    public int rewardGoldMax { get; private set; }

    /// <summary>What the first victory gives.</summary>
    public int FCRewardType { get; private set; }
    public int FCRewardVal { get; private set; }

    /// <summary>Who waits there, each with a level, and which items may be found: numbers between semicolons.</summary>
    public string spawnInfo { get; private set; } = "";
    public string rewardInfo { get; private set; } = "";

    /// <summary>The goals for stars.</summary>
    public int turnLimit { get; private set; }
    public int advAlive { get; private set; }

    /// <summary>The player's stars; 0 until the first victory.</summary>
    public int grade
    {
        get => UserInfo.Instance.StageStars.GetValueOrDefault(Id);
        set => UserInfo.Instance.StageStars[Id] = value;
    }

    /// <summary>The stage as the server set it up, while it is played.</summary>
    public Json jsonData { get; set; }

    public bool Parse(XmlNode node)
    {
        Id = node.Int("ID");
        beforeStageId = node.Int("BEFORE_STAGE_ID");
        NextStageId = node.Int("NEXT_STAGE_ID");
        NeedStamina = node.Int("NEED_STAMINA");
        MapName = node.Text("MAP_NAME");
        floorId = node.Int("FLOOR_ID");
        m_DicMapInfo.Fill(node, "MapInfo", map => map.Id);
        mapStep = m_DicMapInfo.Values.Select(map => map.step).Append(0).Max();
        startPoint = GetMapInfo(node.Int("START_MAP_ID"));
        endPoint = GetMapInfo(node.Int("END_MAP_ID"));
        rewardUserExp = node.Int("REWARD_USER_EXP");
        rewardAdvExp = node.Int("REWARD_ADV_EXP");
        rewardGBId = node.Int("REWARD_GB_ID");
        rewardGoldMin = node.Int("REWARD_GOLD_MIN");
        rewardGoldMax = node.Int("REWARD_GOLD_MAX");
        FCRewardType = node.Int("FC_REWARD_TYPE");
        FCRewardVal = node.Int("FC_REWARD_VAL");
        spawnInfo = node.Text("SPAWN_INFO");
        rewardInfo = node.Text("REWARD_INFO");
        turnLimit = node.Int("TURN_LIMIT");
        advAlive = node.Int("ADV_ALIVE");
        return true;
    }

    public MapInfo? GetMapInfo(int mapId) => m_DicMapInfo.GetValueOrDefault(mapId);

    public List<MapInfo> GetMapInfoList() => [.. m_DicMapInfo.Values];

    public MapInfo? GetMapInfoStep(int step) => m_DicMapInfo.Values.FirstOrDefault(map => map.step == step);

    public bool IsOpenStage() => beforeStageId == 0 || WorldMapManager.Instance.IsClearStage(beforeStageId);

    /// <summary>The one to be played next.</summary>
    public bool IsNowStage() => grade == 0 && IsOpenStage();

    public FloorInfo? GetFloorInfo() => WorldMapManager.Instance.GetFloor(floorId);

    public string GetFloorName() => GetFloorInfo()?.GetFloorName() ?? "";

    public int GetStageNumber() => Id % 100;

    public int GetFloorNumber() => GetFloorInfo()?.FloorNumber ?? 0;

    public string GetTitle(bool isAll) => isAll
        ? TextManager.Instance.GetClientText("BATTLE_NAME_STAGE", GetFloorName(), $"{GetStageNumber()}")
        : $"{GetFloorName()} {GetStageNumber()}";

    /// <summary>What is worth a thought there, if there is something to say.</summary>
    public string? Advice => TextManager.Instance.FindClientText($"STAGE_ADVICE_{GetFloorNumber()}_{GetStageNumber()}");
}

/// <summary>A round of a stage. The last digit of its number is the round's.</summary>
public sealed class MapInfo : ITableRow
{
    public enum eTYPE { eNONE, eBATTLE, eRANDOM_BATTLE }

    public int Id { get; private set; }
    public int stageId { get; private set; }
    public eTYPE Type { get; private set; }

    /// <summary>The round, from 1.</summary>
    public int step { get; private set; }

    /// <summary>The set of places in which the heroes begin.</summary>
    public int advSpawnDir { get; private set; }

    /// <summary>1 when the monsters are awake from the start.</summary>
    public int realizeType { get; private set; }

    /// <summary>The round as the server set it up, while its stage is played.</summary>
    public Json jsonData { get; set; }

    /// <summary>The player's quest that takes place here.</summary>
    public UserQuestInfo? MapQuestInfo => UserInfo.Instance.QuestsOfRounds.GetValueOrDefault(Id);

    public bool Parse(XmlNode node)
    {
        Id = node.Int("ID");
        stageId = node.Int("STAGE_ID");
        Type = node.Kind<eTYPE>("TYPE");
        step = node.Int("STEP");
        advSpawnDir = node.Int("ADV_SPAWN_DIR");
        realizeType = node.Int("REALIZE_TYPE");
        return true;
    }
}

/// <summary>The journey through all floors and stages, and how far the player came.</summary>
public sealed class WorldMapManager : Singleton<WorldMapManager>
{
    /// <summary>Who has been through this floor may begin again, at the next difficulty.</summary>
    const int LastFloorOfLevel = 6;

    readonly OrderedDictionary<int, FloorInfo> m_DicFloorInfo = [];
    readonly OrderedDictionary<int, StageInfo> m_DicStageInfo = [];

    public int startFloorId { get; private set; } = 101;
    public int endFloorId { get; private set; }

    public bool Parse(string fileName)
    {
        m_DicFloorInfo.Fill(fileName, "WorldMap/FloorInfo", floor => floor.Id, repeated: "FloorInfo data already exist - ");
        m_DicStageInfo.Clear();
        foreach (FloorInfo floor in m_DicFloorInfo.Values)
        {
            startFloorId = Math.Min(startFloorId, floor.Id);
            endFloorId = Math.Max(endFloorId, floor.Id);
            foreach (StageInfo stage in floor.m_DicStageInfo.Values)
                m_DicStageInfo.TryAdd(stage.Id, stage);
        }
        return true;
    }

    /// <summary>Forgets what the last player had reached.</summary>
    public void InitMap()
    {
        UserInfo.Instance.TakenFloorRewards.Clear();
        UserInfo.Instance.StageStars.Clear();
        foreach (StageInfo stage in m_DicStageInfo.Values)
            stage.jsonData = default;
    }

    public FloorInfo? GetFloor(int floorId) => m_DicFloorInfo.GetValueOrDefault(floorId);

    public StageInfo? GetStageInfo(int stageID) => m_DicStageInfo.GetValueOrDefault(stageID);

    public bool IsClearStage(int stageId) => GetStageInfo(stageId) is { grade: > 0 };

    public List<FloorInfo> GetFloorInfoList() => [.. m_DicFloorInfo.Values];

    public List<FloorInfo> GetFloorInfoList(int lvl) => [.. m_DicFloorInfo.Values.Where(floor => floor.lvl == lvl)];

    public StageInfo? GetNextStageInfo(StageInfo stageInfo) => GetStageInfo(stageInfo.NextStageId);

    public bool IsOpenLvl(int lvl) => lvl == 1 || GetFloor(LastFloorOfLevel * 100 + lvl - 1) is { } last && last.IsClearFloor();
}
