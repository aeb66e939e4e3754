using System.Xml;

namespace Cairnwake.Game;

/// <summary>A level of whatever has levels. Each table fills the columns that it needs.</summary>
public class LevelInfo : ITableRow
{
    public int Lvl { get; private set; }
    public int maxLvl { get; private set; }
    public int jobId { get; private set; }
    public int Grade { get; private set; }

    /// <summary>The total experience at which the level starts, and the highest that still belongs to it.</summary>
    public int NeedExp { get; private set; }
    public int MaxExp { get; private set; }
    public int upgradeExp { get; private set; }

    public int needGold { get; private set; }
    public int NeedCash { get; private set; }
    public int upgradeNeedSeed { get; private set; }
    public int upgradeNeedPowder { get; private set; }
    public int[] needMatType { get; private set; } = new int[2];
    public int[] needMatVal { get; private set; } = new int[2];

    public int maxStamina { get; private set; }
    public int slotCount { get; private set; }
    public int transCnt { get; private set; }
    public float upgradeFactor { get; private set; }
    public float transFactor { get; private set; }
    public int maxSkillPoint { get; private set; }

    /// <summary>The chance of success, 100000 for certain.</summary>
    public int Prob { get; private set; }

    public virtual bool Parse(XmlNode node)
    {
        Lvl = node.Int("LVL");
        maxLvl = node.Int("MAX_LVL");
        jobId = (int)node.Kind<eCHAR_JOB>("JOB_ID");
        Grade = node.Int("GRADE");
        NeedExp = node.Int("NEED_EXP");
        MaxExp = node.Int("MAX_EXP");
        upgradeExp = node.Int("UPGRADE_EXP");
        needGold = node.Int("NEED_GOLD");
        NeedCash = node.Int("NEED_CASH");
        upgradeNeedSeed = node.Int("NEED_SEED");
        maxStamina = node.Int("MAX_STAMINA");
        slotCount = node.Int("SLOT_COUNT");
        transCnt = node.Int("TRANS_CNT");
        upgradeFactor = node.Decimal("UPGRADE_FACTOR");
        transFactor = node.Decimal("TRANS_FACTOR");
        maxSkillPoint = node.Int("MAX_SKILL_POINT");
        upgradeNeedPowder = node.Int("NEED_POWDER");
        Prob = node.Int("PROB");
        needMatType = node.Series("NEED_MAT_TYPE#", 2);
        needMatVal = node.Series("NEED_MAT_VAL#", 2);
        return true;
    }

    /// <summary>All that the way to the next level costs.</summary>
    public (ePAY_TYPE Goods, int Count)[] Price => Prices.Of(needMatType, needMatVal, (ePAY_TYPE.eGOLD, needGold), (ePAY_TYPE.eCASH_STONE, NeedCash),
        (ePAY_TYPE.eSEED, upgradeNeedSeed), (ePAY_TYPE.eRUNE_POWDER, upgradeNeedPowder));

    /// <summary>How far through the level that experience is, up to <paramref name="maxPer"/>.</summary>
    public float GetExpPercent(int exp, float maxPer)
    {
        int span = MaxExp - NeedExp + 1;
        return (float)Math.Min(exp - NeedExp, span) / span * maxPer;
    }

    /// <summary>The chance in percent; the small ones show their decimals.</summary>
    public string GetProb()
    {
        float percent = Prob / 1000f;
        return percent.ToString(percent >= 50 ? "###" : "0.0#");
    }
}

/// <summary>A table of levels that has one row for each, and the highest of them.</summary>
public abstract class LevelTable<T> : Singleton<T> where T : LevelTable<T>, new()
{
    protected readonly Dictionary<int, LevelInfo> m_DicLvlInfo = [];

    public int MaxLvl { get; private set; }

    public bool Parse(string fileName)
    {
        m_DicLvlInfo.Fill(fileName, "LevelUpData/LevelInfo", info => info.Lvl, repeated: "levelInfo data already exist - ", wrong: "NextlevelInfoId data is wrong");
        MaxLvl = m_DicLvlInfo.Keys.Append(MaxLvl).Max();
        return true;
    }

    protected LevelInfo? Level(int lvl) => m_DicLvlInfo.GetValueOrDefault(lvl);

    /// <summary>The highest level whose experience is reached; the first one even before its own.</summary>
    protected LevelInfo? LevelAt(int exp) =>
        m_DicLvlInfo.Values.Where(info => exp >= info.NeedExp).MaxBy(info => info.Lvl) ?? Level(1);
}
