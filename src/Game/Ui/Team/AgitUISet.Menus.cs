using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>The base opens on this tab.</summary>
public sealed record HomeArgs(BtnAgitTab.eTYPE Tab) : MenuArgs;

/// <summary>Whose page opens, and on which of its tabs.</summary>
public sealed record HeroArgs(AdvInfo Hero, BtnAgitTab.eTYPE Tab = BtnAgitTab.eTYPE.eCHAR_INFO) : MenuArgs;

/// <summary>For what the team is chosen.</summary>
public sealed record TeamArgs(BattleGoal Goal) : MenuArgs;

/// <summary>The four menus of the heroes' base: all heroes, one of them, and the teams for a battle and for the arena's defence.</summary>
public sealed partial class AgitUISet
{
    // As the platform knows it.
    const string PowerBoard = "power";

    public bool IsKept(Visit visit) => visit.To switch
    {
        eAGIT => visit.From is eSTORE or eVIEW_USER_INFO,
        eADV_INFO => visit.From is eSTORE or eVIEW_USER_INFO or eFORGE,
        _ => visit.From is eSTORE or eFORGE,
    };

    public void Open(Visit visit)
    {
        switch (visit.To)
        {
            case eAGIT: Init(null, (visit.Args as HomeArgs)?.Tab ?? BtnAgitTab.eTYPE.eADV_LIST); break;
            case eADV_INFO: OpenHero(visit); break;
            case eBATTLE_SETTING: OpenBattle(visit); break;
            case eARENA_DEFENSE_SETTING: OpenDefense(visit); break;
        }
    }

    public void Refresh(Visit visit)
    {
        switch (visit.To)
        {
            case eAGIT: RefreshHeroes(); break;
            case eADV_INFO when visit.From != eVIEW_USER_INFO: RefreshHero(); break;
            case eBATTLE_SETTING: RefreshBattle(visit); break;
            case eARENA_DEFENSE_SETTING: RefreshDefense(visit); break;
        }
    }

    /// <summary>A team that was changed is kept, also from the page of a hero who was given other gear for it.</summary>
    public void Leave(UIManager.eMAINMENU_STATE state)
    {
        bool isTeam = state is eARENA_DEFENSE_SETTING or eBATTLE_SETTING && tabType == BtnAgitTab.eTYPE.eTEAM_INFO;
        if ((isTeam || state == eADV_INFO && UserInfo.Instance.CurrentEditTeamInfo is not null) && IsSaveTeam())
            SaveTeam(0);
    }

    /// <summary>What lies over a hero's page closes first. That is a page of the heroes' base, so nothing else has to change.</summary>
    public bool StepBack(UIManager.eMAINMENU_STATE state)
    {
        if (IsAgitSkillUpgradeActive() || IsAniAdvTransActive() || IsAgitEquipInvenActive())
        {
            CloseSkillUpgrade();
            CloseItemInven();
            Show<AnimationAdvTrans>(false);
            return true;
        }
        if (IsOpen<UIAgitSupport>() && UISupport.state == UIAgitSupport.eSTATE.eEDIT)
        {
            UISupport.Load();
            return true;
        }
        if (state == eAGIT)
            ReportPower();
        UIManager hub = UIManager.Instance;
        UIManager.eMAINMENU_STATE below = hub.WayBack(state);
        if (state != eADV_INFO || below is not (eAGIT or eBATTLE_SETTING or eARENA_DEFENSE_SETTING))
            return false;
        hub.MainMenuState = below;
        ChangeLayout(false, below == eAGIT ? BtnAgitTab.eTYPE.eADV_LIST : BtnAgitTab.eTYPE.eTEAM_INFO);
        hub.ShowTitle(below, true);
        StartAni();
        return true;
    }

    /// <summary>The best sum of all heroes' power goes to the leaderboard.</summary>
    static void ReportPower()
    {
        int power = UserInfo.Instance.GetAdvTotalPower();
        if (power > OptionManager.Instance.GetIntPrefs("reportAdvTotalPower", 0, true))
            LoginManager.Instance.ReportScore(power, PowerBoard);
    }

    void RefreshHeroes()
    {
        if (IsMasterInfoActive())
            UIMasterInfo.StartTimer();
        else if (ShownList.IsShown)
            ShownList.LoadAdvList(false);
        UIAdvView.ActiveSetEffect();
    }

    void OpenHero(Visit visit)
    {
        if (visit.From is eBATTLE_SETTING or eARENA_DEFENSE_SETTING)
            EditTeam(visit.From);
        HeroArgs? args = visit.Args as HeroArgs;
        loadAdvInfo = args?.Hero ?? loadAdvInfo;
        ChangeLayout(false, args?.Tab ?? BtnAgitTab.eTYPE.eCHAR_INFO);
        StartAni();
        UIAdvList.LoadAdvList(false);
        UIAdvList.SelectAdv(loadAdvInfo);
        LoadAdvUpdate();
    }

    void RefreshHero()
    {
        UIManager.eMAINMENU_STATE before = UIManager.Instance.WayBack(eADV_INFO);
        if (UIAdvInfo.advInfo is { } hero)
        {
            if (before is eBATTLE_SETTING or eARENA_DEFENSE_SETTING)
                EditTeam(before);
            if (tabType == BtnAgitTab.eTYPE.eCHAR_INFO)
            {
                UIAdvInfo.Load(hero, true);
                LoadOpenInven();
            }
            else if (tabType == BtnAgitTab.eTYPE.eTRANS && UIAdvTransInfo.advInfo is { } reborn)
            {
                UIAdvTransInfo.Load(reborn);
            }
        }
        LoadAdvUpdate();
        if (IsAdvListActive())
            UIAdvList.LoadAdvList(false);
    }

    void OpenBattle(Visit visit)
    {
        if (visit.Args is TeamArgs args)
            Init(args.Goal);
        UIManager.Instance.CloseStageInfo();
    }

    void RefreshBattle(Visit visit)
    {
        RefreshWorn(visit);
        if (IsAdvListActive())
            UIAdvList.LoadAdvList(false);
        if (tabType == BtnAgitTab.eTYPE.eTEAM_INFO)
        {
            EditTeam(eBATTLE_SETTING);
            UITeamInfo.InitCheck(false);
            UITeamInfo.ActiveSetEffects();
        }
        UIManager.Instance.CloseStageInfo();
    }

    void OpenDefense(Visit visit)
    {
        UserInfo.Instance.IsDefenseSettingMode = true;
        Init(new ArenaGoal());
        GuideAchieveManager.Instance.UpdateGuideState(GuideAchieveInfo.eTYPE.eARENA_DEFENSE_TEAM, 1, GuideAchieveInfo.eSTATE.eCOMPLETE_ABLE);
        TQNotificationManager.Instance.Show();
    }

    void RefreshDefense(Visit visit)
    {
        UserInfo.Instance.IsDefenseSettingMode = true;
        RefreshWorn(visit);
        if (tabType == BtnAgitTab.eTYPE.eTEAM_INFO)
            EditTeam(eARENA_DEFENSE_SETTING);
    }

    /// <summary>The forge may have changed what the hero wears.</summary>
    void RefreshWorn(Visit visit)
    {
        if (visit.From == eFORGE && UIAdvInfo.advInfo is { } hero)
            UIAdvInfo.Load(hero, true);
    }

    /// <summary>Goes on with the team that was put together there.</summary>
    void EditTeam(UIManager.eMAINMENU_STATE at)
    {
        UserInfo.Instance.IsDefenseSettingMode = at == eARENA_DEFENSE_SETTING;
        UserInfo.Instance.CurrentEditTeamInfo = UITeamInfo.selectTeamInfo;
    }
}
