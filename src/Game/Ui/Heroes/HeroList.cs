namespace Cairnwake.Game;

/// <summary>The player's heroes as cards, of one job or of all. Both lists of the heroes' base keep to the order that was chosen in either.</summary>
public abstract class HeroList : Component
{
    [FromLayout] public RowList gridList;
    [FromLayout] public Picture btnSortUpDown;
    [FromLayout] public Choice popupJobType;
    [FromLayout] public BtnAdvListSort[] btnSort;
    [FromLayout] public AgitExpansion btnExpansion;
    [FromLayout] public Label labelEmptyList;

    protected readonly List<AdvInfo> listed = [];
    AdvInfo? chosen;

    public BtnAdvListSort.eJOB_TYPE jobType { get; private set; }

    /// <summary>Those on the list, in its order.</summary>
    public IReadOnlyList<AdvInfo> Listed => listed;

    /// <summary>The card of a hero, where it is seen.</summary>
    public UIAdvFace? GetFace(AdvInfo advInfo) =>
        gridList.Rows.Select(row => row.Get<UIAdvFace>()!).FirstOrDefault(face => face.advInfo?.id == advInfo.id);

    /// <summary>The name under which the chosen order is kept; that of its direction ends in 2.</summary>
    protected virtual string strSortType => "UIAdvList_sort_type";

    /// <summary>How they stand before the player chooses.</summary>
    protected virtual (int Order, int Direction) FirstSort => (0, 0);

    protected IEnumerable<AdvInfo> Wanted =>
        UserInfo.Instance.m_listAdvInfo.Where(hero => jobType == BtnAdvListSort.eJOB_TYPE.eALL || hero.charInfo.JobID == (int)jobType);

    int Order => OptionManager.Instance.GetIntPrefs(strSortType, FirstSort.Order, true);

    int Direction => OptionManager.Instance.GetIntPrefs($"{strSortType}2", FirstSort.Direction, true);

    protected override void Created()
    {
        gridList.Fill = (row, index) => Fill(row.Get<UIAdvFace>()!, listed[index]);
        labelEmptyList.Text = TextManager.Instance.GetClientText("CODE_1400");
        Init();
    }

    public void Init() => ChooseJob(BtnAdvListSort.eJOB_TYPE.eALL);

    public void ChooseJob(BtnAdvListSort.eJOB_TYPE job)
    {
        jobType = job;
        foreach (BtnAdvListSort button in btnSort)
            button.Select(button.jobType == job);
    }

    public abstract void LoadAdvList(bool resetPosition);

    /// <summary>The player chose another order.</summary>
    public void SelectSortType()
    {
        if (popupJobType.Index < 0 || popupJobType.Index == Order)
            return;
        OptionManager.Instance.Save(strSortType, popupJobType.Index, true);
        LoadAdvList(true);
    }

    /// <summary>Turns the order round.</summary>
    public void Reverse()
    {
        OptionManager.Instance.Save($"{strSortType}2", Direction == 0 ? 1 : 0, true);
        LoadAdvList(true);
    }

    protected void Sort()
    {
        int order = Order;
        bool isDown = Direction == 1;
        btnSortUpDown.Image = isDown ? "Btn_Sort_Brown_Up" : "Btn_Sort_Brown_Down";
        popupJobType.Index = Math.Min(order, popupJobType.Entries.Length - 1);
        if (order == 0 && !isDown)
            return; // as they came to the player
        Func<AdvInfo, long> key = KeyOf(order);
        List<AdvInfo> sorted = [.. isDown ? listed.OrderByDescending(key) : listed.OrderBy(key)];
        listed.Clear();
        listed.AddRange(sorted);
    }

    protected virtual Func<AdvInfo, long> KeyOf(int order) => order switch
    {
        0 => hero => hero.id,
        1 => hero => (hero.trans * 1000L + hero.lvl) * 1000 + hero.training,
        _ => Power,
    };

    static long Power(AdvInfo hero)
    {
        hero.statInfo.UpdateStat(hero, false);
        return hero.statInfo.GetPower();
    }

    protected void ShowListed(bool resetPosition)
    {
        btnExpansion.LoadInvenCount();
        labelEmptyList.Object.Active = listed.Count == 0;
        gridList.Resize(listed.Count, resetPosition);
    }

    protected virtual void Fill(UIAdvFace face, AdvInfo hero)
    {
        face.Load(hero);
        face.bgEffect.Object.Active = hero.id == chosen?.id;
    }

    /// <summary>Nobody is chosen.</summary>
    public void InitSelect()
    {
        chosen = null;
        gridList.Refill();
    }

    /// <summary>Marks a hero.</summary>
    public virtual void SelectAdv(AdvInfo? advInfo)
    {
        if (advInfo is null)
            return;
        chosen = advInfo;
        gridList.Refill();
    }
}

/// <summary>How many heroes the player has, of how many who can be hired.</summary>
public sealed class AgitExpansion : AccountView
{
    [FromLayout] public Label labelNumber;

    protected override void Hear(News news) => LoadInvenCount();

    public void LoadInvenCount() =>
        labelNumber.Text = $"{UserInfo.Instance.m_listAdvInfo.Count}[{ColorPalette.TEXT_BROWN_COLOR_16}]/{PubManager.Instance.GetEMPLAbleAdvCount()}";
}
