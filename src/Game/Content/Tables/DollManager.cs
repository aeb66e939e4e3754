using System.Globalization;
using System.Xml;

namespace Cairnwake.Game;

/// <summary>A doll, which helps its owner a little, and the team that takes it along a little more. Its item has the same number.</summary>
public sealed class DollInfo : ITableRow
{
    public int Id { get; private set; }
    public string ResName { get; private set; } = "";
    public ItemInfo.eGRADE_TYPE Grade { get; private set; }
    public int MaxLvl { get; private set; }

    public bool Parse(XmlNode node)
    {
        Id = node.Int("ID");
        ResName = node.Text("RES_NAME");
        Grade = node.Kind<ItemInfo.eGRADE_TYPE>("GRADE");
        MaxLvl = node.Int("MAX_LVL");
        return true;
    }

    /// <summary>What owning it gives at a level.</summary>
    public string GetDollHaveInfo(int lvl, string textColor) => Stats(lvl) is { } stats ? Line(stats.eHaveOptionType, stats.HaveOptionVal, textColor) : "";

    /// <summary>What taking it along gives; the first of the two is number 1.</summary>
    public string GetDollUseInfo(int index, int lvl, string textColor) =>
        Stats(lvl) is { } stats && index is 1 or 2 ? Line(stats.eUseOptionType[index - 1], stats.UseOptionVal[index - 1], textColor) : "";

    /// <summary>All that it gives at a level: to its owner, and in the next line to the team that takes it along.</summary>
    public string GetGifts(int lvl)
    {
        if (Stats(lvl) is not { } stats)
            return "";
        IEnumerable<string> uses = Enumerable.Range(1, stats.eUseOptionType.Length).Where(index => stats.eUseOptionType[index - 1] != eDOLL_STATUS.eNONE)
            .Select(index => GetDollUseInfo(index, lvl, ColorPalette.TEXT_BROWN_COLOR_16));
        return $"{GetDollHaveInfo(lvl, ColorPalette.TEXT_BROWN_COLOR_16)}\r\n{string.Join(" / ", uses)}";
    }

    public float GetDollUseStat(int index, int lvl) => Stats(lvl) is { } stats && index is 1 or 2 ? Shown(stats.UseOptionVal[index - 1]) : 0;

    public float GetDollUseStat(eDOLL_STATUS eStatus, int lvl) => GetDollUseStat(Stats(lvl) is { } stats ? Array.IndexOf(stats.eUseOptionType, eStatus) + 1 : 0, lvl);

    DollStatInfo? Stats(int lvl) => DollManager.Instance.GetStatInfo(Id, lvl);

    static string Line(eDOLL_STATUS type, float value, string textColor)
    {
        if (type == eDOLL_STATUS.eNONE)
            return $"[{textColor}]{TextManager.Instance.GetClientText("CODE_1329")}";
        string amount = Shown(value).ToString(CultureInfo.InvariantCulture);
        return $"[{textColor}]" + TextManager.Instance.GetClientText($"STAT_DESC_{type.ToString()[1..]}", $"[{ColorPalette.STAT_GREEN_COLOR_16}]{amount}[-][{textColor}]");
    }

    static float Shown(float value) => (float)Math.Round((decimal)value, 2);
}

/// <summary>What a doll gives at one level: one thing to its owner, up to two in battle.</summary>
public sealed class DollStatInfo : ITableRow
{
    public int DollId { get; private set; }
    public int Lvl { get; private set; }
    public eDOLL_STATUS eHaveOptionType { get; private set; }
    public float HaveOptionVal { get; private set; }
    public eDOLL_STATUS[] eUseOptionType { get; } = new eDOLL_STATUS[2];
    public float[] UseOptionVal { get; } = new float[2];

    public bool Parse(XmlNode node)
    {
        DollId = node.Int("DOLL_ID");
        Lvl = node.Int("LVL");
        eHaveOptionType = node.Kind<eDOLL_STATUS>("HAVE_OPTION_TYPE");
        HaveOptionVal = node.Decimal("HAVE_OPTION_VAL");
        for (int i = 0; i < 2; i++)
        {
            eUseOptionType[i] = node.Kind<eDOLL_STATUS>($"USE_OPTION_TYPE{i + 1}");
            UseOptionVal[i] = node.Decimal($"USE_OPTION_VAL{i + 1}");
        }
        return true;
    }
}

/// <summary>What it takes to make a doll of the next grade out of others.</summary>
public sealed class DollComposeInfo : ITableRow
{
    public int Grade { get; private set; }
    public int NeedExp { get; private set; }
    public int NeedGold { get; private set; }
    public int NextGrade { get; private set; }

    public bool Parse(XmlNode node)
    {
        Grade = node.Int("GRADE");
        NeedExp = node.Int("NEED_EXP");
        NeedGold = node.Int("NEED_GOLD");
        NextGrade = node.Int("NEXT_GRADE");
        return true;
    }
}

public sealed class DollManager : Singleton<DollManager>
{
    readonly Dictionary<(int Grade, int Lvl), LevelInfo> m_DicLvlInfo = [];
    readonly Dictionary<(int DollId, int Lvl), DollStatInfo> m_DicStatInfo = [];
    readonly Dictionary<int, DollComposeInfo> DicDollComposeInfo = [];

    public OrderedDictionary<int, DollInfo> DicDollInfo { get; } = [];

    public bool ParseLevelInfo(string fileName) =>
        m_DicLvlInfo.Fill(fileName, "LevelUpData/LevelInfo", info => (info.Grade, info.Lvl), wrong: "NextlevelInfoId data is wrong");

    public bool ParseStatInfo(string fileName) => m_DicStatInfo.Fill(fileName, "DollStat/StatInfo", info => (info.DollId, info.Lvl));

    public bool Parse(string fileName) => DicDollInfo.Fill(fileName, "Doll/DollInfo", info => info.Id);

    public bool ParseCompose(string fileName) => DicDollComposeInfo.Fill(fileName, "DollCompose/ComposeInfo", info => info.Grade);

    public DollInfo? GetDollInfo(int dollId) => DicDollInfo.GetValueOrDefault(dollId);

    public DollComposeInfo? GetDollComposeInfo(ItemInfo.eGRADE_TYPE Grade) => DicDollComposeInfo.GetValueOrDefault((int)Grade);

    /// <summary>What can come out when a doll of this grade is made, each as likely as the others.</summary>
    public List<DollInfo> GetDolls(ItemInfo.eGRADE_TYPE grade) => [.. DicDollInfo.Values.Where(doll => doll.Grade == grade)];

    public LevelInfo? GetLevelInfo(ItemInfo.eGRADE_TYPE grade, int lvl) => m_DicLvlInfo.GetValueOrDefault(((int)grade, lvl));

    public DollStatInfo? GetStatInfo(int dollId, int lvl) => m_DicStatInfo.GetValueOrDefault((dollId, lvl));
}
