using System.Xml;

namespace Cairnwake.Game;

/// <summary>Things of one kind that the forge makes into others.</summary>
public sealed class ComposeInfo : ITableRow
{
    public int ComposeItemId { get; private set; }
    public int NeedCnt { get; private set; }
    public int NeedGold { get; private set; }
    public int AddItemId { get; private set; }
    public int AddItemCnt { get; private set; }

    /// <summary>For so many exchanges at once.</summary>
    public (ePAY_TYPE Goods, int Count)[] GetPrice(int times) =>
        [((ePAY_TYPE)ComposeItemId, int.CreateSaturating((long)NeedCnt * times)), (ePAY_TYPE.eGOLD, int.CreateSaturating((long)NeedGold * times))];

    public bool Parse(XmlNode node)
    {
        ComposeItemId = node.Int("COMPOSE_ITEM_ID");
        NeedCnt = node.Int("NEED_CNT");
        NeedGold = node.Int("NEED_GOLD");
        AddItemId = node.Int("ADD_ITEM_ID");
        AddItemCnt = node.Int("ADD_ITEM_CNT");
        return true;
    }
}

public sealed class ComposeManager : Singleton<ComposeManager>
{
    readonly Dictionary<int, ComposeInfo> m_DicComposeInfo = [];

    public bool Parse(string fileName) =>
        m_DicComposeInfo.Fill(fileName, "ETCCompose/ComposeInfo", info => info.ComposeItemId, repeated: "Collect data is wrong");

    public ComposeInfo? GetComposeInfo(int composeItemId) => m_DicComposeInfo.GetValueOrDefault(composeItemId);
}

/// <summary>What a spell on equipment of a grade costs.</summary>
public sealed class SGCostInfo : ITableRow
{
    public ItemInfo.eGRADE_TYPE grade { get; private set; }
    public int needGold { get; private set; }

    public bool Parse(XmlNode node)
    {
        grade = node.Kind<ItemInfo.eGRADE_TYPE>("GRADE");
        needGold = node.Int("NEED_GOLD");
        return true;
    }
}

/// <summary>How much of each stat a spell can give to a kind of equipment; 0 where it gives none.</summary>
public sealed class SGStatInfo
{
    public ItemInfo.eEQUIP_TYPE equipType { get; private set; }
    public int[] minVal { get; } = new int[(int)eSTATUS.eCOUNT];
    public int[] maxVal { get; } = new int[(int)eSTATUS.eCOUNT];

    /// <summary>What can be given at all, each as likely as the others.</summary>
    public IEnumerable<eSTATUS> Given => Enumerable.Range(0, maxVal.Length).Where(stat => maxVal[stat] > 0).Select(stat => (eSTATUS)stat);

    public bool Parse(ItemInfo.eEQUIP_TYPE equipType, eSTATUS statType, int minVal, int maxVal)
    {
        this.equipType = equipType;
        return Parse(statType, minVal, maxVal);
    }

    /// <summary>Widens a stat's range by another one.</summary>
    public bool Parse(eSTATUS statType, int minVal, int maxVal)
    {
        ref int min = ref this.minVal[(int)statType], max = ref this.maxVal[(int)statType];
        min = min == 0 ? minVal : Math.Min(min, minVal);
        max = max == 0 ? maxVal : Math.Max(max, maxVal);
        return true;
    }
}

/// <summary>Spells, which give equipment further stats.</summary>
public sealed class SpellGiveManager : Singleton<SpellGiveManager>
{
    /// <summary>So many of the three stats can be kept at most.</summary>
    public const int MAX_LOCK_CNT = 2;

    /// <summary>What it takes to keep one stat, and what a second one takes on top.</summary>
    public const ePAY_TYPE FirstLock = (ePAY_TYPE)506001, SecondLock = (ePAY_TYPE)506002;

    readonly Dictionary<ItemInfo.eGRADE_TYPE, SGCostInfo> m_DicSGCostInfo = [];
    readonly Dictionary<ItemInfo.eEQUIP_TYPE, SGStatInfo> m_DicSGStatInfo = [];

    public bool ParseSGCost(string fileName) => m_DicSGCostInfo.Fill(fileName, "SGCost/SGCostInfo", info => info.grade);

    public bool ParseSGStat(string fileName)
    {
        m_DicSGStatInfo.Clear();
        return XmlUtil.ReadRows(fileName, "SpellGiveStat/SpellGiveStatInfo", node =>
        {
            ItemInfo.eEQUIP_TYPE equipType = node.Kind<ItemInfo.eEQUIP_TYPE>("EQUIP_TYPE");
            eSTATUS statType = node.Kind<eSTATUS>("STAT_TYPE");
            if (statType is < 0 or >= eSTATUS.eCOUNT)
                return;
            if (!m_DicSGStatInfo.TryGetValue(equipType, out SGStatInfo? info))
                m_DicSGStatInfo.Add(equipType, info = new SGStatInfo());
            info.Parse(equipType, statType, node.Int("MIN_VAL"), node.Int("MAX_VAL"));
        });
    }

    public int GetSGCost(ItemInfo.eGRADE_TYPE grade) => m_DicSGCostInfo.GetValueOrDefault(grade)?.needGold ?? 0;

    /// <summary>With so many of the stats kept as they are.</summary>
    public (ePAY_TYPE Goods, int Count)[] GetPrice(ItemInfo.eGRADE_TYPE grade, int locks) =>
        Prices.Of([(int)FirstLock, (int)SecondLock], [locks >= 1 ? 1 : 0, locks >= 2 ? 1 : 0], (ePAY_TYPE.eGOLD, GetSGCost(grade)));

    public SGStatInfo? GetSGStatInfo(ItemInfo.eEQUIP_TYPE equipType) => m_DicSGStatInfo.GetValueOrDefault(equipType);
}
