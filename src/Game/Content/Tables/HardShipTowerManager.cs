using System.Xml;

namespace Cairnwake.Game;

/// <summary>A floor of the tower, with three goals that are worth a star each.</summary>
public sealed class HardShipTowerInfo : ITableRow
{
    public const int MAX_STAR_TYPE = 3;

    public enum eBATTLE_TYPE { eNORMAL, eMIDLLE_BOSS, eBOSS, eCHAMPION }

    public enum eSTAR_TYPE
    {
        eNONE, eCLEAR, eINCLUDE_JOB, eEXCLUDE_JOB, eTURN, eDONT_USING_SKILL, eDONT_MOVE_ATTACK, eDONT_BREAK_OBJECT, eDONT_USING_LEADER_SKILL,
        eDONT_DIE, eMOVE_COUNT, eADV_COUNT,
    }

    public int id { get; private set; }

    /// <summary>An <see cref="eBATTLE_TYPE"/>.</summary>
    public int type { get; private set; }
    public int MonLvl { get; private set; }

    /// <summary>The set of places in which the heroes begin.</summary>
    public int advSpawnDir { get; private set; }

    /// <summary>1 when the monsters are awake from the start.</summary>
    public int realizeType { get; private set; }
    public int[] rewardType { get; private set; } = new int[3];
    public int[] rewardVal { get; private set; } = new int[3];
    public eSTAR_TYPE[] StarType { get; private set; } = new eSTAR_TYPE[MAX_STAR_TYPE];

    /// <summary>A job for the goals about jobs, a number for the others.</summary>
    public int[] StarVal { get; private set; } = new int[MAX_STAR_TYPE];

    /// <summary>Who waits there, each followed by a number, between semicolons.</summary>
    public string spawnInfo { get; private set; } = "";

    int m_Difficulty;

    public bool Parse(XmlNode node)
    {
        id = node.Int("ID");
        type = node.Int("TYPE");
        advSpawnDir = node.Int("ADV_SPAWN_DIR");
        MonLvl = node.Int("MON_LVL");
        rewardType = node.Series("REWARD_TYPE#", 3);
        rewardVal = node.Series("REWARD_VAL#", 3);
        StarType = [.. Enumerable.Range(1, MAX_STAR_TYPE).Select(star => ParseStarType(node, $"STAR_TYPE{star}"))];
        StarVal = node.Series("STAR_VAL#", MAX_STAR_TYPE);
        spawnInfo = node.Text("SPAWN_INFO");
        realizeType = node.Int("REALIZE_TYPE");
        m_Difficulty = id switch { <= 10 => 1, <= 20 => 2, _ => 3 };
        return true;
    }

    /// <summary>Floors without a round of their own borrow that of one of the first ten.</summary>
    public RoundSetup SetUp()
    {
        const BattleModeBase.eMODE Tower = BattleModeBase.eMODE.eHARD_SHIP_TOWER;
        int drawn = RoundManager.Instance.GetRound(Tower, id) is null ? (id - 1) % 10 + 1 : id;
        return RoundManager.Instance.SetUp(Tower, drawn, advSpawnDir, [.. XmlRow.Ints(spawnInfo).Chunk(2).Select(foe => (foe[0], foe[^1]))]);
    }

    /// <summary>
    /// Whether a goal was met by heroes of these jobs, in so many turns and steps, of whom so many have fallen. None for those
    /// goals that only whoever was there can judge.
    /// </summary>
    public static bool? IsMet(eSTAR_TYPE star, int value, IReadOnlyCollection<int> jobs, int turns, int steps, int fallen) => star switch
    {
        eSTAR_TYPE.eNONE => false,
        eSTAR_TYPE.eCLEAR => true,
        eSTAR_TYPE.eINCLUDE_JOB => jobs.Contains(value),
        eSTAR_TYPE.eEXCLUDE_JOB => !jobs.Contains(value),
        eSTAR_TYPE.eTURN => turns <= value,
        eSTAR_TYPE.eDONT_DIE => fallen == 0,
        eSTAR_TYPE.eMOVE_COUNT => steps <= value,
        eSTAR_TYPE.eADV_COUNT => jobs.Count <= value,
        _ => null,
    };

    public eSTAR_TYPE ParseStarType(XmlNode node, string str) => node.Kind<eSTAR_TYPE>(str);

    /// <summary>How strong the champions of this floor are, from 1 to 3.</summary>
    public int GetDifficulty() => m_Difficulty;

    public bool CheckBattleType(eBATTLE_TYPE eBattleType) => type == (int)eBattleType;

    /// <summary>The floor's number as players count them: each level of the tower begins anew.</summary>
    public int Floor() => (id - 1) % HardShipTowerManager.LVL_MAX_FLOOR + 1;

    public string GetTitle() => TextManager.Instance.GetClientText("BATTLE_NAME_HT", $"{Floor()}");
}

public sealed class HardShipTowerManager : Singleton<HardShipTowerManager>
{
    public const int LVL_MAX_FLOOR = 30;

    static readonly PerWorld<int> highest = new();

    readonly OrderedDictionary<int, HardShipTowerInfo> m_DicFloorInfo = [];

    public static int MAX_FLOOR { get => highest.Value; private set => highest.Value = value; }

    public bool Parse(string fileName)
    {
        m_DicFloorInfo.Fill(fileName, "HardShipTower/TowerInfo", info => info.id, repeated: "HardShipTower data already exist - ");
        MAX_FLOOR = m_DicFloorInfo.Keys.Append(MAX_FLOOR).Max();
        return true;
    }

    public HardShipTowerInfo? GetTower(int floorId) => m_DicFloorInfo.GetValueOrDefault(floorId);
}
