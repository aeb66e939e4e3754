using static Cairnwake.Game.BtnAgitTab.eTYPE;
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>
/// The heroes' base, and the choice of the team before every battle. Its tabs switch between panels, which are made when
/// they are first asked for.
/// </summary>
[Screen("ui_agit")]
[Menu(eAGIT, "CODE_7", Help = UIHelpDialog.eTYPE.eAGIT)]
[Menu(eADV_INFO, "CODE_11", Help = UIHelpDialog.eTYPE.eAGIT, HelpPage = 2)]
[Menu(eBATTLE_SETTING, "CODE_458", Help = UIHelpDialog.eTYPE.eBATTLE_SETTING)]
[Menu(eARENA_DEFENSE_SETTING, "CODE_933", Help = UIHelpDialog.eTYPE.eDUNGEON, HelpPage = 4)]
public sealed partial class AgitUISet : AccountView, IMenu
{
    // Where the panels beside the list of heroes stand, and that list.
    static readonly Vector3 Left = new(-130, -38, 0), Right = new(410, -38, 0);

    [FromLayout] public Picture bg;
    [FromLayout] public TabGroup tabs;
    [FromLayout] public ScrollArea svTeamList;

    [FromLayout] public BtnAgitTab tabSupport;

    /// <summary>One for each team, and one to buy another.</summary>
    [FromLayout] public BtnAgitTab[] tabTeamInfo;

    [FromLayout] public BtnInGameStart btnStart;
    [FromLayout] public BtnAutoOnOff btnAutoOnOff;

    readonly PartsOnDemand panels = new();

    /// <summary>For its panels.</summary>
    internal static AgitUISet Home => UIManager.Instance.AgitUI;

    /// <summary>Whose page is open there.</summary>
    internal static AdvInfo? ShownHero => UIManager.Instance.IsAgitActive() ? Home.UIAdvInfo.advInfo : null;

    public BtnAgitTab.eTYPE tabType { get; private set; } = eADV_LIST;

    /// <summary>The battle for which a team is put together; none in the heroes' base.</summary>
    public BattleGoal? Goal { get; private set; }

    public BattleModeBase.eMODE type => Goal?.Mode ?? BattleModeBase.eMODE.eNONE;

    /// <summary>A battle waits for the team.</summary>
    public bool IsBattleReady { get; private set; }

    /// <summary>The hero to show next.</summary>
    public AdvInfo? loadAdvInfo { get; set; }

    // ---- the panels

    public UIAdvView UIAdvView => Panel<UIAdvView>("ui_adv_view", new Vector3(-319, 82, 0));
    public UIAdvInfo UIAdvInfo => Panel<UIAdvInfo>("ui_adv_info", Left);
    public UIAdvSkillInfo UIAdvSkillInfo => Panel<UIAdvSkillInfo>("ui_adv_skill_info", Left);
    public UIAdvTrainingInfo UIAdvTrainingInfo => Panel<UIAdvTrainingInfo>("ui_adv_training_info", Left);
    public UIAdvTransInfo UIAdvTransInfo => Panel<UIAdvTransInfo>("ui_adv_trans_info", Left);
    public UIAgitSupport UISupport => Panel<UIAgitSupport>("ui_agit_support", new Vector3(300, -38, 0));
    public UITeamInfo UITeamInfo => Panel<UITeamInfo>("ui_team_info", Left);
    public UIAgitAdvList UIAgitAdvList => Panel<UIAgitAdvList>("ui_agit_adv_list", new Vector3(85, -38, 0));
    public UIMasterInfo UIMasterInfo => Panel<UIMasterInfo>("ui_master_info", Vector3.Zero);
    public UIAdvList UIAdvList => Panel<UIAdvList>("ui_adv_list", Right);
    public UIDollList UIDollList => Panel<UIDollList>("ui_doll_list", Right);
    public UIAgitEquipInven UIAgitEquipInven => Panel<UIAgitEquipInven>("ui_agit_equip_inven", Left);
    public UIAgitSkillUpgrade UIAgitSkillUpgrade => Panel<UIAgitSkillUpgrade>("ui_agit_skill_upgrade", Left);
    public AnimationAdvTrans AnimationAdvTrans => Panel<AnimationAdvTrans>("ani_adv_trans", Left);

    /// <summary>The list of heroes that belongs to the tab.</summary>
    internal HeroList ShownList => tabType == eADV_LIST ? UIAgitAdvList : UIAdvList;

    T Panel<T>(string template, Vector3 place) where T : Component => panels.Get<T>(template, Object, place);

    bool IsOpen<T>() where T : Component => panels.IsOpen<T>();

    void Show<T>(bool isShown) where T : Component => panels.Show<T>(isShown);

    public bool IsTeamInfoActive() => IsOpen<UITeamInfo>();
    public bool IsMasterInfoActive() => IsOpen<UIMasterInfo>();
    public bool IsAdvListActive() => IsOpen<UIAdvList>();
    public bool IsDollListActive() => IsOpen<UIDollList>();
    public bool IsAgitEquipInvenActive() => IsOpen<UIAgitEquipInven>();
    public bool IsAgitSkillUpgradeActive() => IsOpen<UIAgitSkillUpgrade>();
    public bool IsAniAdvTransActive() => IsOpen<AnimationAdvTrans>();

    // ---- opening

    /// <summary>Opens it on a tab, or for a battle with the team in it and the way in.</summary>
    public void Init(BattleGoal? goal, BtnAgitTab.eTYPE tabType = eTEAM_INFO)
    {
        loadAdvInfo = null;
        Goal = goal;
        btnAutoOnOff.Init();
        btnStart.Object.Active = btnAutoOnOff.Object.Active = false;
        IsBattleReady = goal is not null && !UserInfo.Instance.IsDefenseSettingMode;
        if (goal is not null)
        {
            UITeamInfo.selectTeamInfo = UserInfo.Instance.CurrentEditTeamInfo = UserInfo.Instance.IsDefenseSettingMode
                ? UserInfo.Instance.GetTeamList(TeamInfo.eTYPE.eARENA_DEFENSE).FirstOrDefault()
                : goal.Team;
            if (UITeamInfo.selectTeamInfo is { } team)
                UserInfo.Instance.Gather(team);
            // A defence isn't led into battle: it is kept when the player leaves.
            btnStart.Object.Active = IsBattleReady;
            bool isRepeatable = goal is StageGoal;
            btnAutoOnOff.Object.Active = isRepeatable && IsBattleReady;
            btnStart.Fit(isRepeatable ? 510 : 410, isRepeatable ? 225 : 421);
            btnStart.Load(goal);
            UITeamInfo.InitTab();
        }
        ChangeLayout(true, tabType);
        StartAni();
    }

    /// <summary>Switches to a tab, and there to one of the hero's skills. A team that was changed is kept, but for a short look at a hero.</summary>
    public void ChangeLayout(bool isInit, BtnAgitTab.eTYPE tabType, int skillInfoIndex = 1)
    {
        if (tabType != eCHAR_INFO && this.tabType == eTEAM_INFO && !isInit && IsSaveTeam())
            SaveTeam(0);
        BtnAgitTab.eTYPE before = this.tabType;
        this.tabType = tabType;
        foreach (Action<bool> panel in (ReadOnlySpan<Action<bool>>)[Show<UIAdvInfo>, Show<UIAdvSkillInfo>, Show<UIAdvTrainingInfo>, Show<UIAdvTransInfo>,
            Show<UITeamInfo>, Show<UIAgitAdvList>, Show<UIMasterInfo>, Show<UIAgitEquipInven>, Show<UIAgitSkillUpgrade>, Show<AnimationAdvTrans>, Show<UIAgitSupport>])
            panel(false);
        tabs.Choose<BtnAgitTab>(tab => tab.type == tabType && tabType != eTEAM_INFO);
        bg.Object.Active = IsOfHero(tabType);
        UIAdvList.Object.Active = tabType is not (eADV_LIST or eMASTER_INFO);
        UIAdvView.Object.Active = tabType is eCHAR_INFO or eTRAINING or eTRANS;
        if (tabType != eTEAM_INFO)
            Show<UIDollList>(false);
        switch (tabType)
        {
            case eTEAM_INFO:
                ShowTeam(isInit, before);
                break;
            case eCHAR_INFO:
                UIAdvList.LoadLayout(isInit, IsBattleReady);
                UIAdvInfo.Object.Active = true;
                if (loadAdvInfo is { } hero)
                    UIAdvInfo.Load(hero, true);
                break;
            case eTRAINING:
                UIAdvTrainingInfo.Object.Active = true;
                UIAdvTrainingInfo.Load(loadAdvInfo);
                break;
            case eTRANS:
                UIAdvTransInfo.Object.Active = true;
                if (loadAdvInfo is { } reborn)
                    UIAdvTransInfo.Load(reborn);
                break;
            case eSKILL_INFO:
                UIAdvSkillInfo.Object.Active = true;
                UIAdvSkillInfo.Load(loadAdvInfo, skillInfoIndex);
                break;
            case eMASTER_INFO:
                UIMasterInfo.Object.Active = true;
                UIMasterInfo.Open(1);
                break;
            case eSUPPORT:
                UISupport.Object.Active = true;
                UISupport.Load();
                break;
            case eADV_LIST:
                if (isInit)
                    UIAdvList.LoadLayout(true, false);
                UIAgitAdvList.Object.Active = true;
                UIAgitAdvList.LoadAdvList(isInit);
                break;
        }
    }

    /// <summary>Goes on with another hero, on the same tab.</summary>
    public void ShowHero(AdvInfo hero)
    {
        if (tabType == eSUPPORT)
        {
            UISupport.AddChar(hero);
            return;
        }
        loadAdvInfo = hero;
        switch (tabType)
        {
            case eCHAR_INFO:
                UIAdvInfo.Load(hero, true);
                LoadOpenInven();
                break;
            case eTRAINING:
                UIAdvTrainingInfo.Load(hero);
                break;
            case eTRANS:
                Show<AnimationAdvTrans>(false);
                UIAdvTransInfo.Load(hero);
                break;
            case eSKILL_INFO:
                CloseSkillUpgrade();
                UIAdvSkillInfo.Load(hero, 1);
                break;
        }
        UIAdvList.SelectAdv(hero);
        LoadAdvUpdate();
    }

    /// <summary>The hero who is shown cheers while one line after another tells what it gained. They stay until the screen hides them.</summary>
    internal Steps Cheer(ResultSequence feast, IReadOnlyList<Widget> gains)
    {
        SkeletonObject hero = UIAdvView.SkeletonObj;
        if (ObjectFactory.ActiveAutoParticleEffect("UIEffect", "eff_training_complete", false).Alive() is { } effect)
        {
            effect.Pose.WorldPosition = new Vector3(UIAdvView.Pose.WorldPosition.X, -5, 1100);
            effect.SetSortOrder(5);
            effect.Play();
        }
        bool isCheering = hero.SetAnimation(GlobalVariable.STR_ANI_BUFF_2_1, false, false);
        SoundManager.PlayUi("se_intensify");
        yield return feast.ShowLines(gains);
        if (isCheering)
            yield return feast.Until(hero.IsCompleteAnimation);
        hero.SetAnimation(GlobalVariable.STR_ANI_IDLE1, true, false);
        yield return feast.Pause(0.15f);
    }

    void ShowTeam(bool isInit, BtnAgitTab.eTYPE before)
    {
        SelectTeamTab();
        UIAdvList.LoadLayout(isInit, IsBattleReady);
        UITeamInfo.Object.Active = true;
        if (UITeamInfo.selectTeamInfo is { } team)
            UITeamInfo.Load(team, true);
        if (isInit || before == eSUPPORT)
            UIAdvList.LoadAdvList(true);
        UIAdvList.InitSelect();
    }

    /// <summary>A page of the hero who is marked in the list.</summary>
    internal bool IsOfOneHero => IsOfHero(tabType);

    /// <summary>The tabs of one hero's pages; the others belong to all heroes.</summary>
    static bool IsOfHero(BtnAgitTab.eTYPE tab) => tab is eCHAR_INFO or eSKILL_INFO or eTRAINING or eTRANS;

    /// <summary>Brings in the tabs that belong to the one that is open, one after the other.</summary>
    public void StartAni()
    {
        LoadAgitUpdate();
        bool isTeam = tabType == eTEAM_INFO, isHero = IsOfHero(tabType);
        bool isOffered = true;
        foreach (BtnAgitTab tab in tabs.Object.AllBelow<BtnAgitTab>(alsoHidden: true))
            if (tab.type != eTEAM_INFO)
                tab.Object.Active = !isTeam && IsOfHero(tab.type) == isHero;
            else
            {
                // The first one without a team offers to buy it, where there is more than one to have.
                tab.Object.Active = isTeam && isOffered;
                isOffered &= tab.TeamInfo is not null && !UserInfo.Instance.IsDefenseSettingMode;
            }
        svTeamList.Object.Active = isTeam;
        tabs.StartAni();
    }

    // ---- badges

    /// <summary>On the tabs of the leaders and of the errands.</summary>
    public void LoadAgitUpdate() => Mark(tab => tab.type switch
    {
        eMASTER_INFO => UserInfo.Instance.IsCompleteAbleLeader(),
        eSUPPORT => UserInfo.Instance.IsCompleteAbleSupport(),
        _ => null,
    });

    /// <summary>On the tabs of the hero who is shown.</summary>
    public void LoadAdvUpdate()
    {
        if (tabType is eTEAM_INFO or eMASTER_INFO or eSUPPORT || loadAdvInfo is not { } hero)
            return;
        Mark(tab => tab.type switch
        {
            eCHAR_INFO => hero.IsEquipAble(),
            eSKILL_INFO => hero.IsSkillUpdateAble(),
            eTRAINING => hero.IsTrainingAble(),
            eTRANS => hero.IsTransAble(),
            _ => null,
        });
    }

    void Mark(Func<BtnAgitTab, bool?> isMarked)
    {
        foreach (BtnAgitTab tab in tabs.Object.AllBelow<BtnAgitTab>(alsoHidden: true))
            if (isMarked(tab) is { } isShown)
                tab.IconUpdate.Object.Active = isShown;
    }

    // ---- what has changed, where it is open

    protected override void Hear(News news)
    {
        if (news.HasFlag(News.Teams) && IsTeamInfoActive())
            AddTeamTab();
        if ((news & (News.Leaders | News.Errands)) != 0)
            LoadAgitUpdate();
        if ((news & (News.Bag | News.Heroes)) == 0)
            return;
        switch (tabType)
        {
            case eCHAR_INFO: UIAdvInfo.Follow(); break;
            case eTRAINING: UIAdvTrainingInfo.Follow(); break;
            case eTRANS: UIAdvTransInfo.Follow(); break;
            case eSKILL_INFO: UIAdvSkillInfo.Follow(); break;
        }
        RefreshOpenInven();
        if (IsAgitSkillUpgradeActive() && UIAgitSkillUpgrade.IsDone)
            CloseSkillUpgrade();
        if (ShownList.IsShown)
            ShownList.LoadAdvList(false);
        LoadAdvUpdate();
    }

    /// <summary>What the hero who is shown could wear in a place.</summary>
    public void LoadItemInven(ItemInfo.eEQUIP_TYPE type, int index)
    {
        UIAgitEquipInven.Object.Active = true;
        if (UIAdvInfo.advInfo is { } hero)
            UIAgitEquipInven.Load(hero, type, index);
    }

    public void LoadOpenInven()
    {
        if (IsAgitEquipInvenActive())
            LoadItemInven(UIAgitEquipInven.type, UIAgitEquipInven.index);
    }

    /// <summary>The same where it was scrolled to.</summary>
    public void RefreshOpenInven()
    {
        if (IsAgitEquipInvenActive())
            UIAgitEquipInven.Refresh();
    }

    public void CloseItemInven() => Show<UIAgitEquipInven>(false);

    /// <summary>In the place of the heroes.</summary>
    internal void OpenDollList()
    {
        UIDollList.Object.Active = true;
        UIDollList.LoadLayout(IsBattleReady);
        UIDollList.LoadDollList(true);
    }

    internal void CloseDollList() => Show<UIDollList>(false);

    public void CloseSkillUpgrade() => Show<UIAgitSkillUpgrade>(false);

    [Sample]
    void Sample() => Init(new StageGoal(WorldMapManager.Instance.GetStageInfo(10103)!));
}
