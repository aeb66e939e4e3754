using System.Xml;

namespace Cairnwake.Game;

/// <summary>The levels of the player.</summary>
public sealed class UserLevelUpManager : LevelTable<UserLevelUpManager>
{
    public LevelInfo? GetLevelInfoLvl(int lvl) => Level(lvl);

    public LevelInfo? GetLevelInfo(int exp) => LevelAt(exp);
}

/// <summary>How many teams a player may have; a row tells what one more costs.</summary>
public sealed class TeamLevelUpManager : LevelTable<TeamLevelUpManager>
{
    public LevelInfo? GetLevelInfo(int lvl) => Level(lvl);
}

/// <summary>The levels of the heroes' home.</summary>
public sealed class AgitLevelUpManager : LevelTable<AgitLevelUpManager>
{
    public LevelInfo? GetLevelInfo(int lvl) => Level(lvl);
}

/// <summary>How much the player can carry.</summary>
public sealed class InvenLevelUpManager : LevelTable<InvenLevelUpManager>
{
    /// <summary>The player's own.</summary>
    public LevelInfo? GetLevelInfo() => Level(UserInfo.Instance.invenLvl);

    public LevelInfo? GetLevelInfo(int lvl) => Level(lvl);
}

/// <summary>How close a hero and the player are.</summary>
public sealed class IntimacyLevelUpManager : LevelTable<IntimacyLevelUpManager>
{
    /// <summary>They can't be closer than this.</summary>
    public int MaxExp => Level(MaxLvl)?.MaxExp ?? 0;

    public LevelInfo? GetLevelInfoLvl(int lvl) => Level(lvl);

    public LevelInfo? GetLevelInfo(int exp) => LevelAt(exp);
}

/// <summary>The levels of heroes; each rebirth has its own, and more of them.</summary>
public sealed class AdvLevelUpManager : Singleton<AdvLevelUpManager>
{
    const int MostRebirths = 4;

    readonly Dictionary<(int Trans, int Lvl), LevelInfo> m_DicLvlInfo = [];

    /// <summary>The highest level by the number of rebirths.</summary>
    public int[] MaxLvl { get; } = new int[MostRebirths + 1];

    public bool Parse(string fileName)
    {
        m_DicLvlInfo.Fill(fileName, "LevelUpData/LevelInfo", info => (info.transCnt, info.Lvl), wrong: "NextlevelInfoId data is wrong");
        foreach ((int trans, int lvl) in m_DicLvlInfo.Keys)
            if (trans is >= 0 and <= MostRebirths)
                MaxLvl[trans] = Math.Max(MaxLvl[trans], lvl);
        return true;
    }

    public LevelInfo? GetLevelInfo(int trans, int lvl) => m_DicLvlInfo.GetValueOrDefault((trans, lvl));

    /// <summary>More experience can't be gained before the next rebirth.</summary>
    public int MaxExp(int trans) => GetLevelInfo(trans, MaxLvl[trans])?.MaxExp ?? 0;

    /// <summary>The level that a hero reaches with its experience.</summary>
    public LevelInfo? GetLevelInfoExp(int trans, int exp) =>
        m_DicLvlInfo.Values.Where(info => info.transCnt == trans && exp >= info.NeedExp).MaxBy(info => info.Lvl);
}

/// <summary>A step of a job's training.</summary>
public sealed class AdvTrainingInfo : ITableRow
{
    public int jobId { get; private set; }
    public int training { get; private set; }
    public int[] matType { get; private set; } = new int[3];
    public int[] matCnt { get; private set; } = new int[3];
    public int needGold { get; private set; }
    public int needLvl { get; private set; }

    public (ePAY_TYPE Goods, int Count)[] Price => Prices.Of(matType, matCnt, (ePAY_TYPE.eGOLD, needGold));

    public bool Parse(XmlNode node)
    {
        jobId = (int)node.Kind<eCHAR_JOB>("JOB_ID");
        training = node.Int("TRAINING");
        matType = node.Series("MAT_TYPE_#", 3);
        matCnt = node.Series("MAT_CNT_#", 3);
        needGold = node.Int("NEED_GOLD");
        needLvl = node.Int("NEED_LVL");
        return true;
    }
}

public sealed class AdvTrainingManager : Singleton<AdvTrainingManager>
{
    public List<AdvTrainingInfo> listAdvTrainingInfo { get; } = [];

    public bool Parse(string fileName) => listAdvTrainingInfo.Fill(fileName, "AdvTraining/AdvTrainingInfo");

    public AdvTrainingInfo? GetTrainingInfo(int jobId, int training) => listAdvTrainingInfo.Find(info => info.jobId == jobId && info.training == training);
}

/// <summary>What a player gets for reaching levels, in an event or with a package.</summary>
public class LPInfo : ITableRow
{
    const int MaxSteps = 10;

    public int productId { get; private set; }

    /// <summary>The player's level, the item and its number for each step; level 0 ends them.</summary>
    public int[] lvl { get; private set; } = new int[MaxSteps];
    public int[] rewardType { get; private set; } = new int[MaxSteps];
    public int[] rewardVal { get; private set; } = new int[MaxSteps];

    public virtual bool Parse(XmlNode node)
    {
        productId = node.Int("PRODUCT_ID");
        lvl = node.Series("LEVEL_#", MaxSteps);
        rewardType = node.Series("REWARD_TYPE_#", MaxSteps);
        rewardVal = node.Series("REWARD_VAL_#", MaxSteps);
        return true;
    }

    public int GetSize() => lvl.TakeWhile(level => level != 0).Count();

    public bool IsClearAble(int index) => UserInfo.Instance.Level >= lvl[index];
}

public sealed class LPManager : Singleton<LPManager>
{
    public const int ID_LEVEL_UP_EVENT_1 = 1500, ID_LEVEL_UP_EVENT_2 = 1501, ID_LEVEL_UP_PACKAGE_1 = 522, ID_LEVEL_UP_PACKAGE_2 = 523;

    readonly Dictionary<int, LPInfo> m_DicLvlInfo = [];

    public bool Parse(string fileName) =>
        m_DicLvlInfo.Fill(fileName, "LevelupPackage/LPInfo", info => info.productId, repeated: "LPInfo data already exist - ", wrong: "NextLPInfoId data is wrong");

    public LPInfo? GetLPInfo(int productId) => m_DicLvlInfo.GetValueOrDefault(productId);
}
