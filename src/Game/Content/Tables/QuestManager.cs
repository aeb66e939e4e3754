using System.Xml;

namespace Cairnwake.Game;

/// <summary>A task for the day, to be done in the battles of one stage.</summary>
public class QuestInfo : ITableRow
{
    public enum eQUEST_TYPE { eHUNT = 1, eWANTED, eCOLLECT, eESCORT, eRESCUE, eINVESTIGATE, eTURN_LIMIT }

    // By the number of the floor; the last ones stand for all others.
    static readonly string[] Finds = ["petal1", "cactus1", "blackore1", "earmuffs1", "feather1", "brokensword1"];
    static readonly string[] Places = ["forest", "desert", "inferno", "frozen", "sky", "ancient", "valley", "ancient"];

    public int m_nID { get; private set; }
    public int m_nFloorID { get; private set; }
    public int m_nStageID { get; private set; }

    /// <summary>Its last digit is the round in which the quest waits.</summary>
    public int m_nMapID { get; private set; }
    public Point2 m_TileIndex { get; private set; } = new(-1, -1);
    public eQUEST_TYPE m_Type { get; private set; }

    /// <summary>Whom or what it is about: a monster, a thing, or somebody who needs help.</summary>
    public int m_nCharID { get; private set; }
    public int m_nCompleteVal { get; private set; }

    /// <summary>For an escort, who is summoned and at which level.</summary>
    public int[] Val { get; private set; } = new int[2];
    public int[] m_RewardType { get; private set; } = new int[3];
    public int[] m_RewardVal { get; private set; } = new int[3];

    /// <summary>The price of another quest instead of it, the first time.</summary>
    public int InitPrice { get; private set; }

    public eQUEST_TYPE Type => m_Type;
    public int ID => m_nID;
    public int FloorID => m_nFloorID;
    public int StageID => m_nStageID;
    public int MapID => m_nMapID;
    public Point2 TileIndex => m_TileIndex;
    public int CompleteVal => m_nCompleteVal;
    public int CharID => m_nCharID;
    public int[] RewardType => m_RewardType;
    public int[] RewardVal => m_RewardVal;

    public virtual bool Parse(XmlNode node)
    {
        m_nID = node.Int("ID");
        m_nFloorID = node.Int("FLOOR_ID");
        m_nStageID = node.Int("STAGE_ID");
        m_nMapID = node.Int("MAP_ID");
        m_TileIndex = new Point2(node.Int("X"), node.Int("Y"));
        m_Type = node.Kind<eQUEST_TYPE>("TYPE");
        m_nCharID = node.Int("CHAR_ID");
        m_nCompleteVal = node.Int("COMPLETE_VAL");
        Val = node.Series("VAL#", 2);
        m_RewardType = node.Series("REWARD_TYPE_#", 3);
        m_RewardVal = node.Series("REWARD_VAL_#", 3);
        InitPrice = node.Int("INIT_PRICE");
        return true;
    }

    /// <summary>The texts are those of its kind; the two longer ones take values.</summary>
    public string Name() => Text("QUEST_NAME_");
    public string Desc(params string[] values) => Text("QUEST_DESC_", values);
    public string BattleDesc(params string[] values) => Text("QUEST_INGAME_DESC_", values);

    /// <summary>The picture of what there is to do; none where it is about somebody, whose face shows it.</summary>
    public string? PictureOn(int floorNumber)
    {
        return m_Type switch
        {
            eQUEST_TYPE.eHUNT => "obj_subjugation01",
            eQUEST_TYPE.eTURN_LIMIT => "obj_timelimit01",
            eQUEST_TYPE.eCOLLECT => Of(Finds),
            eQUEST_TYPE.eINVESTIGATE => Of(Places),
            _ => null,
        };

        string Of(string[] names) => floorNumber >= 1 && floorNumber < names.Length ? names[floorNumber - 1] : names[^1];
    }

    public bool CheckFloor(int floorID) => floorID == m_nFloorID;
    public bool CheckStage(int stageID) => stageID == m_nStageID;

    public int GetRound() => m_nMapID % 10;

    /// <summary>The price of another quest after so many others; from the sixth on it stays.</summary>
    public int PriceAfter(int changes) => InitPrice * (1 + Math.Min(5, changes));

    string Text(string key, params string[] values) =>
        values.Length == 0 ? TextManager.Instance.GetClientText($"{key}{m_Type:D}") : TextManager.Instance.GetClientText($"{key}{m_Type:D}", values);
}

public sealed class QuestManager : Singleton<QuestManager>
{
    public OrderedDictionary<int, QuestInfo> m_DicQuestInfo { get; } = [];

    public bool Parse(string fileName) => m_DicQuestInfo.Fill(fileName, "Quest/QuestInfo", info => info.m_nID, repeated: "Quest data already exist - ");

    public QuestInfo? GetQuestInfo(int id) => m_DicQuestInfo.GetValueOrDefault(id);
}
