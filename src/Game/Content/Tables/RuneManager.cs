/*
 * Loads four rune tables and answers lookups on them: making, main stats, dissolving and levels.
 * RuneManager holds the first three and RuneLevelUpManager the last, each filled by its own parse
 * call before lookups can find anything. Making and stat rows are keyed by their own id but also
 * searched by the item they make, which links a recipe to the stats its rune can have. Dissolving
 * and level rows are keyed by grade and level together. Single-row lookups return null when
 * nothing matches, so callers must check.
 */
using System.Xml;

namespace Cairnwake.Game;

/// <summary>What it takes to make a rune.</summary>
public sealed class RuneMakeInfo : ITableRow
{
    public int Id { get; private set; }
    public int MakeItemId { get; private set; }
    public int MatType { get; private set; }
    public int MatCnt { get; private set; }
    public int NeedCost { get; private set; }

    /// <summary>
    /// Gold comes first, then the material. Prices.Of drops a part whose type is 0 or whose count
    /// is not above 0, so the array may be shorter than two or empty.
    /// </summary>
    public (ePAY_TYPE Goods, int Count)[] Price => Prices.Of([MatType], [MatCnt], (ePAY_TYPE.eGOLD, NeedCost));

    public bool Parse(XmlNode node)
    {
        Id = node.Int("ID");
        MakeItemId = node.Int("MAKE_ITEM_ID");
        MatType = node.Int("MAT_TYPE");
        MatCnt = node.Int("MAT_CNT");
        NeedCost = node.Int("NEED_GOLD");
        return true;
    }
}

/// <summary>A main stat that a rune can have, and between which values.</summary>
public sealed class RuneStatInfo : ITableRow
{
    public int Id { get; private set; }
    public int MakeItemId { get; private set; }
    public eSTATUS StatType { get; private set; }
    public int Grade { get; private set; }
    /// <summary>
    /// The bounds stay as text and are turned into numbers at each GetValue call.
    /// </summary>
    public string StatMinVal { get; private set; } = "";
    public string StatMaxVal { get; private set; } = "";

    /// <summary>How much a rune has of it, by its luck between 0 and 1. Stats in percent have a decimal.</summary>
    public double GetValue(float luck)
    {
        float min = XmlRow.ToDecimal(StatMinVal), max = XmlRow.ToDecimal(StatMaxVal);
        // Luck moves in a straight line from minimum to maximum: with 10, 20 and a luck of 0.25 it
        // gives 12.5. A percent stat keeps that; any other becomes 12, because Math.Round takes a
        // half to the even neighbour.
        return Math.Round((double)(min + (max - min) * luck), UtilFunc.IsStatPercent(StatType) ? 1 : 0);
    }

    public bool Parse(XmlNode node)
    {
        Id = node.Int("ID");
        MakeItemId = node.Int("MAKE_ITEM_ID");
        StatType = node.Kind<eSTATUS>("STAT_TYPE");
        Grade = node.Int("GRADE");
        StatMinVal = node.Text("STAT_MIN_VAL");
        StatMaxVal = node.Text("STAT_MAX_VAL");
        return true;
    }
}

/// <summary>What a rune of a grade and level leaves when it is dissolved.</summary>
public sealed class RuneDissolveInfo : ITableRow
{
    public int Grade { get; private set; }
    public int Lvl { get; private set; }
    public int[] RewardType { get; private set; } = new int[2];
    public int[] RewardVal { get; private set; } = new int[2];

    public bool Parse(XmlNode node)
    {
        Grade = node.Int("GRADE");
        Lvl = node.Int("LVL");
        RewardType = node.Series("REWARD_TYPE_#", 2);
        RewardVal = node.Series("REWARD_VAL_#", 2);
        return true;
    }
}

public sealed class RuneManager : Singleton<RuneManager>
{
    readonly OrderedDictionary<int, RuneMakeInfo> m_DicRuneMakeInfo = [];
    readonly OrderedDictionary<int, RuneStatInfo> m_DicRuneStatInfo = [];
    readonly Dictionary<(int Grade, int Lvl), RuneDissolveInfo> m_DicRuneDissolveInfo = [];

    public bool ParseRuneMake(string fileName) =>
        m_DicRuneMakeInfo.Fill(fileName, "RuneMake/RuneMakeInfo", info => info.Id, repeated: "RuneMake data already exist - ");

    public bool ParseRuneStat(string fileName) =>
        m_DicRuneStatInfo.Fill(fileName, "RuneStat/RuneStatInfo", info => info.Id, repeated: "RuneStat data already exist - ");

    public bool ParseRuneDissolve(string fileName)
    {
        // Emptied first, or a second reading would meet its own old rows as duplicates and keep
        // them.
        m_DicRuneDissolveInfo.Clear();
        return XmlUtil.ReadRows(fileName, "RuneDissolve/DissolveInfo", node =>
        {
            RuneDissolveInfo info = new();
            info.Parse(node);
            // The first row of a grade and level wins; a repeated one is logged and dropped.
            if (!m_DicRuneDissolveInfo.TryAdd((info.Grade, info.Lvl), info))
                TQLogManager.Log($"RuneDissolve data already exist - {info.Grade}");
        });
    }

    public RuneMakeInfo? GetMakeInfo(int id) => m_DicRuneMakeInfo.GetValueOrDefault(id);

    /// <summary>
    /// Walks the recipes in table order, so the first one for the item is taken.
    /// </summary>
    public RuneMakeInfo? GetMakeInfoByItemId(int itemId) => m_DicRuneMakeInfo.Values.FirstOrDefault(info => info.MakeItemId == itemId);

    /// <summary>How much a further option gives to a rune of a grade, whatever it is.</summary>
    public static (int Min, int Max) GetOptionRange(ItemInfo.eGRADE_TYPE grade) => ((int)grade, 2 * (int)grade);

    public int GetRuneMakeCnt() => m_DicRuneMakeInfo.Count;

    public RuneStatInfo? GetStatInfo(int id) => m_DicRuneStatInfo.GetValueOrDefault(id);

    /// <summary>
    /// One item can have several stat rows, one for each main stat it may get; the list is empty if
    /// there are none.
    /// </summary>
    public List<RuneStatInfo> GetStatInfoByItemId(int itemId) => [.. m_DicRuneStatInfo.Values.Where(info => info.MakeItemId == itemId)];

    public RuneStatInfo? GetStatInfoByItemId(int itemId, eSTATUS eStatus) =>
        m_DicRuneStatInfo.Values.FirstOrDefault(info => info.MakeItemId == itemId && info.StatType == eStatus);

    /// <summary>
    /// The table stores the grade as a plain number, hence the cast to build the key.
    /// </summary>
    public RuneDissolveInfo? GetDissolveInfo(ItemInfo.eGRADE_TYPE grade, int lvl) => m_DicRuneDissolveInfo.GetValueOrDefault(((int)grade, lvl));
}

/// <summary>The levels of runes by grade.</summary>
public sealed class RuneLevelUpManager : Singleton<RuneLevelUpManager>
{
    /// <summary>
    /// Level numbers start over in each grade, so neither half of the key is enough alone.
    /// </summary>
    readonly Dictionary<(int Grade, int Lvl), LevelInfo> m_DicLvlInfo = [];

    public bool Parse(string fileName) =>
        m_DicLvlInfo.Fill(fileName, "RuneLevelUp/LevelInfo", info => (info.Grade, info.Lvl), wrong: "NextlevelInfoId data is wrong");

    public LevelInfo? GetLevelInfo(ItemInfo.eGRADE_TYPE grade, int lvl) => m_DicLvlInfo.GetValueOrDefault(((int)grade, lvl));
}
