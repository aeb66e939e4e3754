using System.Xml;

namespace Cairnwake.Game;

/// <summary>An errand on which heroes are sent. It is done sooner by those who suit it.</summary>
public sealed class SupportInfo : ITableRow
{
    public int Id { get; private set; }
    public int Lvl { get; private set; }
    public int CompleteMin { get; private set; }

    /// <summary>The minutes saved by each hero of this level, and again by each of these, who are named by their index.</summary>
    public int OptimalMin { get; private set; }
    public int OptimalLvl { get; private set; }
    public int[] OptimalCharIds { get; private set; } = [];

    /// <summary>The items that it brings; 0 for none.</summary>
    public int[] RewardInfo { get; } = new int[3];

    public bool Parse(XmlNode node)
    {
        Id = node.Int("ID");
        Lvl = node.Int("LVL");
        OptimalLvl = node.Int("OPTIMAL_LVL");
        OptimalCharIds = node.Ints("OPTIMAL_CHAR_IDS");
        foreach ((int slot, int item) in node.Ints("REWARD_INFO").Take(RewardInfo.Length).Index())
            RewardInfo[slot] = item;
        CompleteMin = node.Int("COMPLETE_MIN");
        OptimalMin = node.Int("OPTIMAL_MIN");
        return true;
    }

    /// <summary>Longer errands bring more of everything, and wilder places more keepsakes.</summary>
    public IEnumerable<(int Item, int Count)> Rewards => RewardInfo.Where(item => item != 0).Select(item => (item, CountOf(item)));

    int CountOf(int item) =>
        (ePAY_TYPE)item == ePAY_TYPE.eGOLD ? CompleteMin * 20
        : ItemManager.Instance.GetItemInfo(item)?.IsKeepsake() == true ? Lvl
        : CompleteMin / 30;

    /// <summary>How long it takes with these heroes.</summary>
    public int MinutesWith(IEnumerable<(int Lvl, int CharId)> heroes)
    {
        int reasons = heroes.Sum(hero => (hero.Lvl >= OptimalLvl ? 1 : 0) + (OptimalCharIds.Contains(HeroId.IndexOf(hero.CharId)) ? 1 : 0));
        return Math.Max(0, CompleteMin - reasons * OptimalMin);
    }
}

public sealed class SupportManager : Singleton<SupportManager>
{
    readonly Dictionary<int, SupportInfo> m_SupportDic = [];

    public bool Parse(string fileName) => m_SupportDic.Fill(fileName, "Support/SupportInfo", info => info.Id);

    public SupportInfo? GetSupportInfo(int id) => m_SupportDic.GetValueOrDefault(id);
}
