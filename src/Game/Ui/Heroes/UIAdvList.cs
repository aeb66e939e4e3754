using static Cairnwake.Game.AgitUISet;
using static Cairnwake.Game.BtnAgitTab.eTYPE;

namespace Cairnwake.Game;

/// <summary>The heroes beside a panel of their base, of one job or of all, in the order that the player chose.</summary>
public sealed class UIAdvList : HeroList
{
    readonly HashSet<AdvInfo> team = [], setAside = [];

    public bool IsBattleReady => Get<ShorterList>()!.IsShort;

    bool IsSupport => Home.tabType == eSUPPORT;

    /// <summary>Errands have an order of their own.</summary>
    protected override string strSortType => IsSupport ? "UISupport_sort_type" : base.strSortType;

    protected override (int Order, int Direction) FirstSort => IsSupport ? (3, 1) : base.FirstSort;

    /// <summary>Who is in the team is marked.</summary>
    bool IsMarking => IsBattleReady || UserInfo.Instance.IsDefenseSettingMode;

    public void LoadLayout(bool IsInit, bool IsBattleReady)
    {
        if (!IsInit && IsBattleReady == this.IsBattleReady)
            return;
        Get<ShorterList>()!.Load(IsBattleReady);
        SetPopupType();
    }

    public void SetPopupType()
    {
        string[] keys = IsSupport ? ["CODE_469", "CODE_470", "CODE_1114", "CODE_1298"] : ["CODE_469", "CODE_470", "CODE_1114"];
        popupJobType.Entries = [.. keys.Select(key => TextManager.Instance.GetClientText(key))];
    }

    /// <summary>The team comes first, then all others in their order, and last who can't be used.</summary>
    public override void LoadAdvList(bool resetPosition)
    {
        UserInfo user = UserInfo.Instance;
        team.Clear();
        setAside.Clear();
        listed.Clear();
        foreach (AdvInfo hero in Wanted)
            if (IsSupport ? user.IsAdvSupporting(hero.id) : !Home.IsAllowed(hero, false))
                setAside.Add(hero);
            else if (!IsSupport && IsMarking && Home.UITeamInfo.IsMember(hero))
                team.Add(hero);
            else
                listed.Add(hero);
        Sort();
        if (team.Count > 0)
            listed.InsertRange(0, Home.UITeamInfo.Members.Where(team.Contains));
        listed.AddRange(Wanted.Where(setAside.Contains));
        ShowListed(resetPosition);
    }

    protected override Func<AdvInfo, long> KeyOf(int order) => order > 2 && IsSupport ? hero => Home.UISupport.BonusOf(hero) : base.KeyOf(order);

    protected override void Fill(UIAdvFace face, AdvInfo hero)
    {
        base.Fill(face, hero);
        if (!IsMarking && !IsSupport)
            return;
        face.layoutAssign.Active = team.Contains(hero);
        face.layoutDoNotUse.Active = setAside.Contains(hero);
        face.labelDoNotUse.Text = TextManager.Instance.GetClientText(IsSupport ? "CODE_1363" : "CODE_1317");
        face.layoutCheck.Active = IsSupport && Home.UISupport.IsOnEditedErrand(hero);
    }

    /// <summary>Marks a hero, and brings the card into view.</summary>
    public override void SelectAdv(AdvInfo? advInfo)
    {
        base.SelectAdv(advInfo);
        if (advInfo is not null && listed.Exists(hero => hero.id == advInfo.id))
            gridList.Uncover(listed.FindIndex(hero => hero.id == advInfo.id));
    }

    public void SelectSupportAdv() => gridList.Refill();
}

/// <summary>Shows the heroes of one job, or all of them.</summary>
public sealed class BtnAdvListSort : IconTab
{
    public enum eJOB_TYPE { eALL, eFIGHTER, eRANGER, eGUARDIAN, eMAGICIAN, eSUPPORTER }

    public eJOB_TYPE jobType;

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_tab");
        AgitUISet home = Object.GetAbove<AgitUISet>()!;
        home.ShownList.ChooseJob(jobType);
        home.ShownList.LoadAdvList(true);
        if (home.IsOfOneHero)
            home.UIAdvList.SelectAdv(home.loadAdvInfo);
    }
}

/// <summary>Turns the order of the heroes round.</summary>
public sealed class BtnAgitAdvSortUD : Component
{
    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        Object.GetAbove<AgitUISet>()!.ShownList.Reverse();
    }
}

/// <summary>A card of the list. A touch puts the hero where a place waits in the team, or else shows the hero's page.</summary>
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
        else if (home.tabType is eTEAM_INFO or eADV_LIST)
            hub.ChangeMainMenuUI(UIManager.eMAINMENU_STATE.eADV_INFO, new HeroArgs(hero));
        else
            home.ShowHero(hero);
    }
}
