using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>The collection book: every piece of gear that there is, and which of them the player has ever had. Each is worth a reward once.</summary>
[Screen("ui_dictionary")]
[Menu(eDICTIONARY, "CODE_472")]
public sealed class DictionaryUISet : AccountView, IMenu
{
    public enum eTYPE { eWEAPON = 1, eARMOR, eACC, eSET }

    // Only so many things of a collection can raise a mark.
    const int MostMarked = 20;

    [FromLayout] public TabGroup tabs;
    [FromLayout] public Shelves shelves;
    [FromLayout] public Label labelCollectCnt;
    [FromLayout] public BtnDicCollectAll btnCollectAll;

    ILookup<int, ItemInfo>? kinds;

    public eTYPE type { get; private set; } = eTYPE.eWEAPON;

    /// <summary>Gear by its kind, but for what belongs to a set.</summary>
    ILookup<int, ItemInfo> Kinds => kinds ??= ItemManager.Instance.GetItemInfoList().Where(item => item.IsGear() && item.SetId == 0).ToLookup(item => item.concept);

    /// <summary>The prefix of the headings, by tab.</summary>
    internal static string HeadingOf(eTYPE type) => type switch
    {
        eTYPE.eWEAPON => "DIC_WEAPON_SORT_",
        eTYPE.eARMOR => "DIC_ARMOR_SORT_",
        _ => "DIC_ACC_SORT_",
    };

    /// <summary>Of the kinds that belong to a tab, which come in twenties.</summary>
    internal static int FirstKindOf(eTYPE type) => 20 * (int)type - 19;

    static eTYPE TabOf(ItemInfo thing) => thing.SetId != 0 ? eTYPE.eSET : (eTYPE)thing.m_eEquipType;

    public void Load(eTYPE type)
    {
        this.type = type;
        tabs.Choose<BtnDicType>(tab => tab.type == type);
        LoadInven(true);
    }

    public void LoadInven(bool isResetPosition)
    {
        btnCollectAll.Load(type);
        shelves.Clear();
        if (type == eTYPE.eSET)
            shelves.ShowSets(ItemManager.Instance.GetSetItemInfoList(false), _ => true);
        else
            shelves.ShowKinds(Kinds, FirstKindOf(type), HeadingOf(type));
        shelves.Refresh(isResetPosition);
        CountFound();
    }

    void CountFound() => labelCollectCnt.Text = $"{shelves.Things.Count(thing => thing.IsCollected)}[{ColorPalette.TEXT_BROWN_COLOR_16}] / {shelves.Things.Count()}";

    /// <summary>Something may have been found, or a reward taken.</summary>
    protected override void Hear(News news)
    {
        ReloadIcon();
        ReloadCollect();
    }

    void ReloadIcon()
    {
        foreach (BtnDicInvenIcon thing in shelves.Things)
            thing.LoadFind();
        CountFound();
        btnCollectAll.Load(type);
    }

    /// <summary>Marks the tabs where a reward waits.</summary>
    void ReloadCollect()
    {
        HashSet<eTYPE> marked = [];
        foreach ((int id, UserCollectInfo record) in UserInfo.Instance.DicCollectInfo)
            if (record.RewardFlag != record.CollectFlag && ItemManager.Instance.m_DicCollectInfo.TryGetValue(id, out OrderedDictionary<int, ItemInfo>? things))
                foreach ((int index, ItemInfo thing) in things)
                    if (index <= MostMarked && record.IsCollect(index) && !record.IsReward(index))
                        marked.Add(TabOf(thing));
        foreach (BtnDicType tab in tabs.Object.AllBelow<BtnDicType>(alsoHidden: true))
            tab.iconNew.Object.Active = marked.Contains(tab.type);
    }

    public void Open(Visit visit)
    {
        Load(eTYPE.eWEAPON);
        ReloadCollect();
        tabs.StartAni();
    }

    public bool IsKept(Visit visit) => visit.From is eSTORE or eVIEW_USER_INFO;

    [Sample]
    void Sample()
    {
        Load(eTYPE.eWEAPON);
        ReloadCollect();
    }
}

/// <summary>Weapons, armour, jewels or sets.</summary>
public sealed class BtnDicType : UITabBase
{
    public DictionaryUISet.eTYPE type;

    [FromLayout] public Picture iconNew;

    public override void Init()
    {
        base.Init();
        labelText.Text = TextManager.Instance.GetClientText(type switch
        {
            DictionaryUISet.eTYPE.eWEAPON => "CODE_58",
            DictionaryUISet.eTYPE.eARMOR => "CODE_59",
            DictionaryUISet.eTYPE.eACC => "CODE_60",
            _ => "CODE_66",
        });
    }

    protected override void Open() => Object.GetAbove<DictionaryUISet>()!.Load(type);
}

/// <summary>Takes all rewards of a tab of the collection book.</summary>
public sealed class BtnDicCollectAll : Component
{
    public void Load(DictionaryUISet.eTYPE eType) => this.SetLock(!UserInfo.Instance.IsCollectRewardAble(eType));

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        new WebMassage.COLLECT_REWARD(null, true, (int)Object.GetAbove<DictionaryUISet>()!.type)
            .Then(this, answer => UIManager.Instance.ShowRewards(answer, "CODE_1198")).Send();
    }
}
