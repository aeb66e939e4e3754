using static Cairnwake.Game.BtnAgitTab.eTYPE;

namespace Cairnwake.Game;

/// <summary>The heroes beside a panel of their base, of one job or of all, in the order that the player chose.</summary>
public sealed class UIAdvList : Component
{
    // The short form leaves room for the way into battle.
    const float ShortBy = 80;

    const string OwnSort = "UIAdvList_sort_type", SupportSort = "UISupport_sort_type";

    [FromLayout] public Picture bg, bg2, btnSortUpDown;
    [FromLayout] public SceneObject layoutSort;
    [FromLayout] public ScrollArea advGroup;
    [FromLayout] public RowList gridList;
    [FromLayout] public Choice popupJobType;
    [FromLayout] public BtnAdvListSort[] btnSort;
    [FromLayout] public Label labelEmptyList;

    readonly List<AdvInfo> listed = [];
    readonly HashSet<AdvInfo> team = [], setAside = [];
    AdvInfo? chosen;

    /// <summary>The layout is the short one.</summary>
    public bool IsBattleReady { get; private set; }

    public BtnAdvListSort.eJOB_TYPE jobType { get; private set; }

    /// <summary>Those on the list, in its order.</summary>
    public IReadOnlyList<AdvInfo> Listed => listed;

    static AgitUISet Home => UIManager.Instance.AgitUI;

    bool IsSupport => Home.tabType == eSUPPORT;

    /// <summary>Errands have an order of their own.</summary>
    string strSortType => IsSupport ? SupportSort : OwnSort;

    /// <summary>Who is in the team is marked.</summary>
    bool IsMarking => IsBattleReady || UserInfo.Instance.IsDefenseSettingMode;

    protected override void Created()
    {
        gridList.Fill = Fill;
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

    public void LoadLayout(bool IsInit, bool IsBattleReady)
    {
        if (!IsInit && IsBattleReady == this.IsBattleReady)
            return;
        float grown = (this.IsBattleReady ? ShortBy : 0) - (IsBattleReady ? ShortBy : 0);
        this.IsBattleReady = IsBattleReady;
        bg.Height += (int)grown;
        bg2.Height += (int)grown;
        layoutSort.Pose.Y -= grown;
        Panel view = advGroup.Get<Panel>()!;
        Area clip = view.Clip!.Value;
        view.Clip = clip with { Y = clip.Y - grown, Height = clip.Height + grown };
        advGroup.Refresh();
        SetPopupType();
    }

    public void SetPopupType()
    {
        string[] keys = IsSupport ? ["CODE_469", "CODE_470", "CODE_1114", "CODE_1298"] : ["CODE_469", "CODE_470", "CODE_1114"];
        popupJobType.Entries = [.. keys.Select(key => TextManager.Instance.GetClientText(key))];
    }

    /// <summary>The player chose another order.</summary>
    public void SelectSortType()
    {
        OptionManager options = OptionManager.Instance;
        if (popupJobType.Index < 0 || popupJobType.Index == options.GetIntPrefs(strSortType, IsSupport ? 3 : 0, true))
            return;
        options.Save(strSortType, popupJobType.Index, true);
        LoadAdvList(true);
    }

    /// <summary>The team comes first, then all others in their order, and last who can't be used.</summary>
    public void LoadAdvList(bool resetPosition)
    {
        UserInfo user = UserInfo.Instance;
        team.Clear();
        setAside.Clear();
        listed.Clear();
        IEnumerable<AdvInfo> wanted = user.m_listAdvInfo.Where(hero => jobType == BtnAdvListSort.eJOB_TYPE.eALL || hero.charInfo.JobID == (int)jobType);
        foreach (AdvInfo hero in wanted)
            if (IsSupport ? user.IsAdvSupporting(hero.id) : !Home.IsAllowed(hero, false))
                setAside.Add(hero);
            else if (!IsSupport && IsMarking && Home.UITeamInfo.IsMember(hero))
                team.Add(hero);
            else
                listed.Add(hero);
        Sort();
        if (team.Count > 0)
            listed.InsertRange(0, Home.UITeamInfo.Members.Where(team.Contains));
        listed.AddRange(wanted.Where(setAside.Contains));
        labelEmptyList.Object.Active = listed.Count == 0;
        if (resetPosition)
            gridList.Resize(listed.Count, 0);
        else
            gridList.Resize(listed.Count);
    }

    void Sort()
    {
        OptionManager options = OptionManager.Instance;
        int order = options.GetIntPrefs(strSortType, IsSupport ? 3 : 0, true);
        bool isDown = options.GetIntPrefs($"{strSortType}2", IsSupport ? 1 : 0, true) == 1;
        btnSortUpDown.Image = isDown ? "Btn_Sort_Brown_Up" : "Btn_Sort_Brown_Down";
        popupJobType.Index = Math.Min(order, popupJobType.Entries.Length - 1);
        if (order == 0 && !isDown)
            return; // as they came to the player
        Func<AdvInfo, long> key = order switch
        {
            0 => hero => hero.id,
            1 => hero => (hero.trans * 1000L + hero.lvl) * 1000 + hero.training,
            2 => Power,
            _ => hero => Home.UISupport.BonusOf(hero),
        };
        List<AdvInfo> sorted = [.. isDown ? listed.OrderByDescending(key) : listed.OrderBy(key)];
        listed.Clear();
        listed.AddRange(sorted);

        static long Power(AdvInfo hero)
        {
            hero.statInfo.UpdateStat(hero, false);
            return hero.statInfo.GetPower();
        }
    }

    void Fill(SceneObject row, int index)
    {
        UIAdvFace face = row.Get<UIAdvFace>()!;
        AdvInfo hero = listed[index];
        face.Load(hero);
        face.bgEffect.Object.Active = hero == chosen;
        if (!IsMarking && !IsSupport)
            return;
        face.layoutAssign.Active = team.Contains(hero);
        face.layoutDoNotUse.Active = setAside.Contains(hero);
        face.labelDoNotUse.Text = TextManager.Instance.GetClientText(IsSupport ? "CODE_1363" : "CODE_1317");
        face.layoutCheck.Active = IsSupport && Home.UISupport.IsOnEditedErrand(hero);
    }

    /// <summary>Nobody is chosen.</summary>
    public void InitSelect()
    {
        chosen = null;
        gridList.Refill();
    }

    /// <summary>Marks a hero, and brings the card into view.</summary>
    public void SelectAdv(AdvInfo? advInfo)
    {
        if (advInfo is null)
            return;
        chosen = listed.Find(hero => hero.id == advInfo.id);
        gridList.Refill();
        if (chosen is not null)
            gridList.Uncover(listed.IndexOf(chosen));
    }

    public void SelectSupportAdv() => gridList.Refill();
}

/// <summary>Shows the heroes of one job, or all of them.</summary>
public sealed class BtnAdvListSort : Component
{
    public enum eJOB_TYPE { eALL, eFIGHTER, eRANGER, eGUARDIAN, eMAGICIAN, eSUPPORTER }

    public eJOB_TYPE jobType;

    [FromLayout] public Picture icon;

    public bool select { get; private set; }

    public void Select(bool select)
    {
        this.select = select;
        Get<Picture>()!.Image = select ? "tab-on" : "tab-off";
        icon.Colour = select ? Colour.White : ColorPalette.UITabOffColor;
        Object.GetOrAdd<TouchBox>().On = !select;
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_tab");
        AgitUISet home = UIManager.Instance.AgitUI;
        if (home.tabType == eADV_LIST)
        {
            home.UIAgitAdvList.ChooseJob(jobType);
            return;
        }
        home.UIAdvList.ChooseJob(jobType);
        home.UIAdvList.LoadAdvList(true);
        home.UIAdvList.SelectAdv(home.loadAdvInfo);
    }
}

/// <summary>Turns the order of the heroes round.</summary>
public sealed class BtnAgitAdvSortUD : Component
{
    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        AgitUISet home = UIManager.Instance.AgitUI;
        bool isSupport = home.tabType == eSUPPORT;
        string key = isSupport ? "UISupport_sort_type2" : "UIAdvList_sort_type2";
        OptionManager.Instance.Save(key, OptionManager.Instance.GetIntPrefs(key, isSupport ? 1 : 0, true) == 0 ? 1 : 0, true);
        if (home.tabType == eADV_LIST)
            home.UIAgitAdvList.LoadAdvList(true);
        else
            home.UIAdvList.LoadAdvList(true);
    }
}

/// <summary>A card of the list. A touch puts the hero where a place waits in the team, or else opens the hero's page.</summary>
public sealed class BtnAgitCharInfo : Component
{
    protected override void Clicked()
    {
        if (Get<UIAdvFace>()!.advInfo is not { } hero)
            return;
        SoundManager.PlayUi("se_button");
        UIManager hub = UIManager.Instance;
        AgitUISet home = hub.AgitUI;
        if (home.tabType == eTEAM_INFO && home.UITeamInfo.GetCheckIndex() >= 0)
            home.UITeamInfo.VisibleCheck(hero);
        else
            hub.ChangeMainMenuUI(UIManager.eMAINMENU_STATE.eADV_INFO, UtilFunc.CreateHash("advInfo", hero));
    }
}
