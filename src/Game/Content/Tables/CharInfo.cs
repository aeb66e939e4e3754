using System.Xml;

namespace Cairnwake.Game;

/// <summary>
/// A character: a hero, monster or boss, and also every wall, trap or chest of a dungeon. A hero has one for each time
/// that it may be reborn.
/// </summary>
public sealed class CharInfo : ITableRow
{
    public const int MAX_TABLE_SKILL = 10;

    public int ID { get; private set; }

    /// <summary>The number of a hero, which all his forms share.</summary>
    public int HeroIndex => HeroId.IndexOf(ID);

    public string Name { get; private set; } = "";
    public int JobID { get; private set; }
    public string ResourceName => m_ResourceName; string m_ResourceName = "";
    public eBATTLE_OBJECT_TYPE Type { get; private set; }
    public eBATTLE_MONSTER_TYPE MonsterType { get; private set; }

    /// <summary>0 for all but heroes.</summary>
    public int advType { get; private set; }

    /// <summary>How it behaves in automatic play, and how against other players.</summary>
    public int AIType => m_AITypeNum; int m_AITypeNum;
    public int AIArenaType => m_AIArenaTypeNum; int m_AIArenaTypeNum;

    /// <summary>The attribute of the blow at the end of a move.</summary>
    public BattleAttribute.eTYPE MoveAttrType => m_MoveAttrType; BattleAttribute.eTYPE m_MoveAttrType;

    /// <summary>The skills that it brings along and their levels; 0 for none.</summary>
    public int[] SkillIDs { get; private set; } = new int[MAX_TABLE_SKILL];
    public int[] SkillLvls { get; private set; } = new int[MAX_TABLE_SKILL];

    /// <summary>In tiles.</summary>
    public Point2 Size => m_Size; Point2 m_Size = new(1, 1);
    public bool IsLarge => m_Size.x > 1 || m_Size.y > 1;

    /// <summary>The stats of some levels; those between grow from the first by this factor.</summary>
    public Dictionary<int, CharacterStatInfo> StatInfoDic { get; } = [];
    public float StatFactor { get; private set; }

    public bool Parse(XmlNode node)
    {
        StatInfoDic.Clear();
        ID = node.Int("ID");
        JobID = (int)node.Kind<eCHAR_JOB>("JOB_ID");
        m_AITypeNum = node.Int("AI_DEFAULT");
        m_AIArenaTypeNum = node.Int("AI_ARENA");
        m_ResourceName = node.Text("RES_NAME");
        m_MoveAttrType = node.Kind<BattleAttribute.eTYPE>("DAMAGE_TYPE");
        Type = node.Kind<eBATTLE_OBJECT_TYPE>("TYPE");
        foreach (XmlNode child in node.SelectNodes("StatInfo")!)
        {
            CharacterStatInfo stats = new();
            if (stats.Parse(child, m_MoveAttrType))
                StatInfoDic.TryAdd(stats.m_Level, stats);
        }
        advType = node.Int("ADV_TYPE");
        MonsterType = node.Kind<eBATTLE_MONSTER_TYPE>("MON_TYPE");
        StatFactor = node.Decimal("STAT_FACTOR");
        SkillIDs = TenOf(node.Ints("SKILL_IDS"));
        SkillLvls = TenOf(node.Ints("SKILL_LVLS"));
        if (node.Pieces("SIZE") is [var width, var height] && XmlRow.IsInt(width, out int w) && XmlRow.IsInt(height, out int h))
            m_Size = new(w, h);
        Name = node.Display("NAME");
        return true;

        static int[] TenOf(int[] numbers)
        {
            Array.Resize(ref numbers, MAX_TABLE_SKILL);
            return numbers;
        }
    }

    /// <summary>The stats at a level, for the caller to keep and change.</summary>
    public CharacterStatInfo? GetCharacterStatInfo(int level)
    {
        if (StatInfoDic.TryGetValue(level, out CharacterStatInfo? known))
            return known.Clone();
        if (!StatInfoDic.TryGetValue(1, out CharacterStatInfo? first))
            return null;
        CharacterStatInfo grown = first.Clone();
        grown.CalStatByLevel(this, level, grown);
        return grown;
    }
}

/// <summary>What a hero's rebirth costs, and which character the hero is afterwards.</summary>
public sealed class AdvTransInfo : ITableRow
{
    /// <summary>How often the hero is reborn then.</summary>
    public int trans { get; private set; }
    public int charId { get; private set; }
    public int newCharId { get; private set; }
    public int needGold { get; private set; }
    public int needSeed { get; private set; }
    public int needPieceId { get; private set; }
    public int needPieceCnt { get; private set; }

    public (ePAY_TYPE Goods, int Count)[] Price => Prices.Of([needPieceId], [needPieceCnt], (ePAY_TYPE.eGOLD, needGold), (ePAY_TYPE.eSEED, needSeed));

    /// <summary>Every other rebirth brings another action point.</summary>
    public bool BringsAP => trans % 2 == 0;

    public Skill? LearnedSkill => CharacterInfoManager.Instance.GetCharSkillLearnInfo(HeroId.IndexOf(charId))?.Find(row => row.TransCnt == trans)?.GetSkillInfo();

    public bool Parse(XmlNode node)
    {
        trans = node.Int("TRANS");
        charId = node.Int("CHAR_ID");
        newCharId = node.Int("NEW_CHAR_ID");
        needGold = node.Int("NEED_GOLD");
        needSeed = node.Int("NEED_SEED");
        needPieceId = node.Int("NEED_PIECE_ID");
        needPieceCnt = node.Int("NEED_PIECE_CNT");
        return true;
    }
}

/// <summary>Another look for a hero, which makes all heroes of its owner a little stronger.</summary>
public sealed class CharSkinInfo : ITableRow
{
    public enum eOPTION_TYPE { eNONE, eDAMAGE_AND_HP }

    public int Id { get; private set; }
    public int CharIndex { get; private set; }
    public string ResName { get; private set; } = "";
    public eOPTION_TYPE OptionType { get; private set; }
    public int OptionVal { get; private set; }
    public ePAY_TYPE PayType { get; private set; }
    public int PayVal { get; private set; }

    /// <summary>Not for sale.</summary>
    public bool IsLimited { get; private set; }
    public bool IsVisible { get; private set; }

    public bool Parse(XmlNode node)
    {
        Id = node.Int("ID");
        CharIndex = node.Int("CHAR_INDEX");
        ResName = node.Text("RES_NAME");
        OptionType = node.Kind<eOPTION_TYPE>("OPTION_TYPE");
        OptionVal = node.Int("OPTION_VAL");
        PayType = (ePAY_TYPE)node.Int("PAY_TYPE");
        PayVal = node.Int("PAY_VAL");
        IsLimited = node.Int("IS_LIMITED") != 0;
        IsVisible = node.Int("VISIBLE") != 0;
        return true;
    }

    public string GetOptionDesc() => OptionType == eOPTION_TYPE.eNONE
        ? TextManager.Instance.GetClientText("CODE_1329")
        : TextManager.Instance.GetClientText($"SKIN_OPTION_{(int)OptionType}", $"{OptionVal}");
}

/// <summary>A skill that a hero learns, and after how many rebirths.</summary>
public sealed class CharSkillLearnInfo : ITableRow
{
    public int CharIndex { get; private set; }
    public int TransCnt { get; private set; }
    public int SkillId { get; private set; }

    public bool Parse(XmlNode node)
    {
        CharIndex = node.Int("CHAR_INDEX");
        TransCnt = node.Int("TRANS_CNT");
        SkillId = node.Int("SKILL_ID");
        return true;
    }

    public Skill? GetSkillInfo() => SkillManager.Instance.GetSkillInfoById(SkillId);
}
