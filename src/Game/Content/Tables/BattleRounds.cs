using System.Xml;

namespace Cairnwake.Game;

/// <summary>
/// How a round of a battle begins, drawn as the map is seen along its tiles, with its highest row first. A digit is one of
/// those who fight there, in the order in which the battle's row names them, B one of their bosses, in turn; the other signs
/// are things.
/// </summary>
public sealed class RoundInfo : ITableRow
{
    const int Size = 10;

    static readonly Dictionary<char, int> Things = new()
    {
        ['w'] = 310001, ['b'] = 310002, ['j'] = 310003, ['t'] = 320001, ['x'] = 320002, ['o'] = 330001, ['c'] = 330009, ['g'] = 400034, ['p'] = 400035, ['s'] = 400036,
    };

    /// <summary>What looks and bites otherwise on each floor of the journey: walls, jars and traps.</summary>
    const string OfFloors = "wbjtx";

    public BattleModeBase.eMODE mode { get; private set; }

    /// <summary>Which of the mode's battles, or which of their maps. Battles that have none of their own borrow one.</summary>
    public int mapId { get; private set; }

    /// <summary>0 for those who are there from the start; others come while the battle goes on.</summary>
    public int wave { get; private set; }

    /// <summary>What else lies there, wherever there is room.</summary>
    public eRANDOM_OBJECT_TYPE addObjType { get; private set; }

    List<(string X, string Y, char Sign)> places = [];

    public bool Parse(XmlNode node)
    {
        mode = node.Kind<BattleModeBase.eMODE>("MODE");
        mapId = node.Int("MAP_ID");
        wave = node.Int("WAVE");
        addObjType = node.Kind<eRANDOM_OBJECT_TYPE>("ADD_OBJ_TYPE");
        string[] rows = node.Text("TILES").Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        places = [.. rows.Index().SelectMany(row => row.Item.Index().Select(tile => ($"{tile.Index}", $"{Size - 1 - row.Index}", tile.Item))).Where(place => place.Item3 != '.')];
        places.AddRange(node.Text("ANYWHERE").Select(sign => (SpawnSetup.Anywhere, SpawnSetup.Anywhere, sign)));
        return rows.Length == Size && Array.TrueForAll(rows, row => row.Length == Size);
    }

    /// <summary>Everybody looks towards the heroes, who begin in one of the sets of places. The things are those of a floor of the journey, or common ones.</summary>
    public SpawnSetup[] Place(int heroes, IReadOnlyList<(int Id, int Level)> foes, int floor = 0)
    {
        bool isRight = PlayerSpawnManager.Instance.GetPlayerSpawnInfo(heroes, 0)?.Direction == eOBJECT_DIR.eDIR_RIGHT;
        eOBJECT_DIR dir = isRight ? eOBJECT_DIR.eDIR_LEFT : eOBJECT_DIR.eDIR_RIGHT;
        ILookup<bool, (int Id, int Level)> ranks = foes.ToLookup(foe => BattleRules.IsBoss(foe.Id));
        int bosses = 0;
        return [.. places.Select(place =>
        {
            (int id, int level) = Things.TryGetValue(place.Sign, out int thing) ? (floor > 0 && OfFloors.Contains(place.Sign) ? thing + 10 * floor : thing, 1)
                : place.Sign == 'B' ? ranks[true].ElementAt(bosses++ % ranks[true].Count())
                : ranks[false].ElementAt(place.Sign - '1');
            return new SpawnSetup { charId = id, lvl = level, dir = dir, x = place.X, y = place.Y };
        })];
    }
}

/// <summary>
/// A round as the server sets it up for a battle. The game reads it as JSON, which then belongs to that battle and changes
/// with it.
/// </summary>
public sealed class RoundSetup
{
    public int mapId;

    /// <summary>0 for those who are there from the start.</summary>
    public int wave;
    public SpawnSetup[] charSpawnInfo = [];

    /// <summary>In such a round everybody stands as that kind of battle says.</summary>
    public RandomBattleBase.eRANDOM_BATTLE_TYPE randomBattleType;

    /// <summary>What else lies there, and how much of it.</summary>
    public eRANDOM_OBJECT_TYPE addObjType;
    public int addObjVal;
}

public sealed class SpawnSetup
{
    /// <summary>In place of a number: on any tile that is free.</summary>
    public const string Anywhere = "r";

    public int charId, lvl;
    public eOBJECT_DIR dir;
    public string x = Anywhere, y = Anywhere;
}

/// <summary>The rounds of all battles but those between players.</summary>
public sealed class RoundManager : Singleton<RoundManager>
{
    readonly Dictionary<(BattleModeBase.eMODE Mode, int MapId, int Wave), RoundInfo> m_DicRoundInfo = [];

    public bool Parse(string fileName) => m_DicRoundInfo.Fill(fileName, "BattleRound/RoundInfo", info => (info.mode, info.mapId, info.wave));

    public RoundInfo? GetRound(BattleModeBase.eMODE mode, int mapId, int wave = 0) => m_DicRoundInfo.GetValueOrDefault((mode, mapId, wave));

    /// <summary>A round as it is drawn, with those who fight there. The heroes begin in one of the sets of places.</summary>
    public RoundSetup SetUp(BattleModeBase.eMODE mode, int mapId, int heroes, IReadOnlyList<(int Id, int Level)> foes, int wave = 0) =>
        new() { mapId = mapId, wave = wave, charSpawnInfo = GetRound(mode, mapId, wave)?.Place(heroes, foes) ?? [] };
}
