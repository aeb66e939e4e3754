namespace Cairnwake.Game;

/// <summary>All items, with their effects and sets.</summary>
public sealed class ItemManager : Singleton<ItemManager>
{
    const int FirstTale = 504001;

    readonly OrderedDictionary<int, ItemInfo> m_DicItemInfo = [];
    readonly Dictionary<int, ItemEffectInfo> m_DicItemEffectInfo = [];
    readonly OrderedDictionary<int, SetItemInfo> m_DicSetItemInfo = [];
    readonly Dictionary<(int Grade, int SumLvl), ItemCombineInfo> m_DicItemCombineInfo = [];

    /// <summary>The items of the collection book by group and place.</summary>
    public OrderedDictionary<int, OrderedDictionary<int, ItemInfo>> m_DicCollectInfo { get; } = [];

    public bool ParseItemCombine(string fileName) =>
        m_DicItemCombineInfo.Fill(fileName, "ItemCombine/CombineInfo", info => (info.grade, info.sumLvl), wrong: "Item data is wrong");

    public bool ParseItemEffect(string fileName) => m_DicItemEffectInfo.Fill(fileName, "ItemEffect/EffectInfo", info => info.ID);

    public bool ParseSetItem(string fileName) => m_DicSetItemInfo.Fill(fileName, "SetItem/SetItemInfo", info => info.id);

    public bool ParseItem(string fileName)
    {
        m_DicItemInfo.Clear();
        m_DicCollectInfo.Clear();
        return XmlUtil.ReadRows(fileName, "Items/ItemInfo", node =>
        {
            if (!node.Flag("VISIBLE"))
                return;
            ItemInfo item = new();
            item.Parse(node);
            if (!m_DicItemInfo.TryAdd(item.m_nID, item))
                return;
            if (!m_DicCollectInfo.TryGetValue(item.CollectId, out OrderedDictionary<int, ItemInfo>? group))
                m_DicCollectInfo.Add(item.CollectId, group = []);
            group.TryAdd(item.CollectIndex, item);
        });
    }

    public ItemInfo? GetItemInfo(int id) => m_DicItemInfo.GetValueOrDefault(id);

    /// <summary>The four tales from which heroes gain experience, the shortest first.</summary>
    public ItemInfo[] GetTales() => [.. Enumerable.Range(FirstTale, 4).Select(GetItemInfo).OfType<ItemInfo>()];

    public ItemEffectInfo? GetItemEffectInfo(int id) => m_DicItemEffectInfo.GetValueOrDefault(id);

    public SetItemInfo? GetSetItemInfo(int setID) => m_DicSetItemInfo.GetValueOrDefault(setID);

    public ItemCombineInfo? GetCombineInfo(int grade, int sumLvl) => m_DicItemCombineInfo.GetValueOrDefault((grade, sumLvl));

    /// <summary>What can come out when gear is combined to one of this grade, each as likely as the others.</summary>
    public List<ItemInfo> GetCombineResults(ItemInfo.eGRADE_TYPE grade) =>
        [.. m_DicItemInfo.Values.Where(item => item.m_nGrade == grade && item.IsGear() && item.IsFoundAnywhere())];

    public List<ItemInfo> GetItemInfoList() => [.. m_DicItemInfo.Values];

    /// <summary>All sets, or only those that are not bound to some dungeons.</summary>
    public List<SetItemInfo> GetSetItemInfoList(bool bOnlyContents) => [.. m_DicSetItemInfo.Values.Where(set => !bOnlyContents || !set.IsOnlyContents)];
}

/// <summary>The levels of equipment by grade, and the steps of its transcendence, which allow more of them.</summary>
public sealed class ItemLevelUpManager : Singleton<ItemLevelUpManager>
{
    readonly Dictionary<(int Grade, int Lvl), LevelInfo> m_DicLvlInfo = [];
    readonly Dictionary<(int Grade, int TransCnt), LevelInfo> m_DicTransInfo = [];

    public bool Parse(string fileName) =>
        m_DicLvlInfo.Fill(fileName, "LevelUpData/LevelInfo", info => (info.Grade, info.Lvl), wrong: "NextlevelInfoId data is wrong");

    public bool ParseTrans(string fileName)
    {
        m_DicTransInfo.Fill(fileName, "LevelUpData/LevelInfo", info => (info.Grade, info.transCnt), wrong: "NextlevelInfoId data is wrong");
        int[] most = ItemInfo.MAX_ITEM_TRANS_LVL;
        foreach ((int grade, int count) in m_DicTransInfo.Keys)
            if ((uint)grade < (uint)most.Length)
                most[grade] = Math.Max(most[grade], count);
        return true;
    }

    /// <summary>The level that so much experience brings an item to.</summary>
    public LevelInfo? GetLevelInfo(ItemSlot itemSlot, int exp) => GetLevelInfo(itemSlot.itemInfo.m_nGrade, exp, itemSlot.ItemMaxLvl());

    public LevelInfo? GetLevelInfo(ItemInfo.eGRADE_TYPE grade, int exp, int maxLvl) =>
        m_DicLvlInfo.Values.Where(info => info.Grade == (int)grade && exp >= info.NeedExp && info.Lvl <= maxLvl).MaxBy(info => info.Lvl);

    /// <summary>The experience with which the last level begins that a grade allows after so many transcendences.</summary>
    public int GetMaxExp(ItemInfo.eGRADE_TYPE grade, int transCnt) => GetLevelInfo(grade, GetTransInfo(grade, transCnt)?.maxLvl ?? 0)?.NeedExp ?? 0;

    /// <summary>The experience that gear gives when it is used up for other gear, and the gold that this costs. Stones are worth three.</summary>
    public (int Exp, int Gold) GetMaterialValue(ItemInfo material, int lvl)
    {
        int times = material.concept == 99 ? 3 : 1;
        return GetLevelInfo(material.m_nGrade, lvl) is { } level ? (level.upgradeExp * times, level.needGold * times) : default;
    }

    public LevelInfo? GetLevelInfo(ItemInfo.eGRADE_TYPE grade, int lvl) => m_DicLvlInfo.GetValueOrDefault(((int)grade, lvl));

    public bool IsMaxExp(ItemInfo.eGRADE_TYPE grade, int lvl, int currentExp) => GetLevelInfo(grade, lvl) is { } info && currentExp >= info.MaxExp;

    public LevelInfo? GetTransInfo(ItemInfo.eGRADE_TYPE grade, int transCnt) => m_DicTransInfo.GetValueOrDefault(((int)grade, transCnt));
}
