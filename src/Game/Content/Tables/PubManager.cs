using System.Xml;

namespace Cairnwake.Game;

/// <summary>A hero in the tavern: what it costs to hire, and how it grows fond of the player, in four ways.</summary>
public sealed class PubInfo : ITableRow
{
    /// <summary>The hero before any rebirth.</summary>
    public int advCharId { get; private set; }
    public int HeroIndex => HeroId.IndexOf(advCharId);

    /// <summary>A currency or the hero's pieces; none costs nothing.</summary>
    public ePAY_TYPE EMPLMatType { get; private set; }
    public int EMPLMatVal { get; private set; }
    public int VisibleStageId { get; private set; }
    public int MealRewardVal { get; private set; }

    /// <summary>For each way its first goal, how much further off each next one is, how many there are, and the reward.</summary>
    public int[] IntimacyVal { get; private set; } = new int[4];
    public int[] IntimacyAddVal { get; private set; } = new int[4];
    public int[] IntimacyMaxCompleteCnt { get; private set; } = new int[4];
    public int[] IntimacyRewardVal { get; private set; } = new int[4];

    /// <summary>Stays away until the player can hire it.</summary>
    public bool isVisibleAchieve { get; private set; }
    public bool isEMPL { get; private set; }

    /// <summary>How players like it on average, as the server last told.</summary>
    public string AveRate { get; set; } = "";

    public bool Parse(XmlNode node)
    {
        advCharId = node.Int("ADV_CHAR_ID");
        EMPLMatType = (ePAY_TYPE)node.Int("EMPL_MAT_TYPE");
        EMPLMatVal = node.Int("EMPL_MAT_VAL");
        VisibleStageId = node.Int("VISIBLE_STAGE_ID");
        MealRewardVal = node.Int("MEAL_REWARD_VAL");
        IntimacyVal = node.Series("INTIMACY#_VAL", 4);
        IntimacyAddVal = node.Series("INTIMACY#_ADD_VAL", 4);
        IntimacyMaxCompleteCnt = node.Series("INTIMACY#_MAX_COMPLETE_CNT", 4);
        IntimacyRewardVal = node.Series("INTIMACY#_REWARD_VAL", 4);
        isVisibleAchieve = node.Flag("IS_VISIBLE_ACHIEVE");
        isEMPL = node.Flag("IS_EMPL");
        return true;
    }

    /// <summary>How many more goals of a way were reached than rewarded.</summary>
    public int GetCompleteAbleCnt(int index, int val, int completeCnt)
    {
        int able = 0;
        while (completeCnt + able < IntimacyMaxCompleteCnt[index] && val >= IntimacyVal[index] + (completeCnt + able) * IntimacyAddVal[index])
            able++;
        return able;
    }

    /// <summary>The goal of a way after so many that were reached; the last one stays.</summary>
    public int GetCurrentCompleteVal(int index, int completeCnt) => IntimacyMaxCompleteCnt[index] == 0
        ? IntimacyVal[index]
        : IntimacyVal[index] + Math.Min(completeCnt, IntimacyMaxCompleteCnt[index] - 1) * IntimacyAddVal[index];
}

/// <summary>What a meal with a hero costs who is this close.</summary>
public sealed class MealCost : ITableRow
{
    public int Lvl { get; private set; }
    public int Price { get; private set; }

    public bool Parse(XmlNode node)
    {
        Lvl = node.Int("LVL");
        Price = node.Int("COST");
        return true;
    }
}

/// <summary>The tavern, where heroes are hired and invited to meals.</summary>
public sealed class PubManager : Singleton<PubManager>
{
    public const int INTIMACY_MAX_LVL = 15;

    /// <summary>After a meal a hero is not hungry for so long.</summary>
    public static readonly TimeSpan BetweenMeals = TimeSpan.FromHours(8);

    readonly OrderedDictionary<int, PubInfo> m_DicPubInfo = [];
    readonly Dictionary<int, MealCost> m_DicMealCostInfo = [];

    public bool Parse(string fileName) => m_DicPubInfo.Fill(fileName, "Pub/PubInfo", info => info.advCharId);

    public bool ParseMealCost(string fileName) => m_DicMealCostInfo.Fill(fileName, "EntertainMealCost/CostInfo", cost => cost.Lvl);

    public PubInfo? GetPubInfo(int id) => m_DicPubInfo.GetValueOrDefault(id);

    /// <summary>The heroes to be hired; unless all are asked for, without those that still stay away.</summary>
    public List<PubInfo> GetPubInfoList(bool isAll) => [.. m_DicPubInfo.Values.Where(info => info.isEMPL && (isAll || !info.isVisibleAchieve || IsKnown(info)))];

    public int GetEMPLAbleAdvCount() => m_DicPubInfo.Values.Count(info => info.isEMPL);

    public int GetMealCost(int lvl) => m_DicMealCostInfo.GetValueOrDefault(lvl)?.Price ?? 0;

    static bool IsKnown(PubInfo info) =>
        UserInfo.Instance.AdvEMPLStatus(info.HeroIndex) is (int)UserPubInfo.eEMPL_STATE.eEMPL_ABLE or (int)UserPubInfo.eEMPL_STATE.eEMPL;
}
