using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>The guild.</summary>
[Screen("ui_guild")]
[Menu(eGUILD, "CODE_677", Help = UIHelpDialog.eTYPE.eGUILD, Music = "bgm_main", BackTo = eLOBBY)]
public sealed class GuildUISet : UnbuiltScreen, IMenu
{
    public TabGuild.eTYPE tabType { get; set; } = TabGuild.eTYPE.eNONE;

    /// <summary>The tab to which the way back leads, or none when it leads out.</summary>
    public TabGuild.eTYPE beforeBackType { get; set; } = TabGuild.eTYPE.eNONE;

    /// <summary>The one that is shown.</summary>
    public GuildInfo guildInfo => UserInfo.Instance.ShownGuild;

    /// <summary>The guild has changed, so its page asks for it again.</summary>
    public bool IsRefreshGuildInfo { get; set; }

    // The form in which a guild is described.
    public TextField inputGuildName { get; } = new();
    public TextField inputIntroduce { get; } = new();
    public TextField inputNotice { get; } = new();
    public BtnGuildSignInOnOff btnSignInOnOff { get; } = new();
    public int selectBG { get; set; } = 1;
    public int selectMark { get; set; } = 1;

    public BtnGuild btnOverLap { get; } = new();
    public BtnGuild btnJoin { get; } = new();

    public void Init() { }

    public void Load(TabGuild.eTYPE tabType, Json? json, bool StartAni)
    {
        this.tabType = tabType;
        if (tabType != TabGuild.eTYPE.eGUILD_INFO || json is not { } told || !told.Has("guildInfo"))
            return;
        guildInfo.Init();
        guildInfo.Parse(told["guildInfo"]);
    }

    public void StartAni() { }

    public void LoadList(Json json) { }

    /// <summary>The guild's name, level and so on.</summary>
    public void LoadBaseInfo() { }

    public void LoadAttend(GuildMemberInfo memInfo) { }

    public void DeleteGuildUserBox(UIGuildUserBox row) { }

    /// <summary>A guild was founded or joined.</summary>
    public void AnimationCreateGuild(string text) { }

    public void Open(Visit visit)
    {
        if (visit.Json is not { } json || !visit.Has("SubState"))
            return;
        Init();
        Load(visit.Get("SubState", TabGuild.eTYPE.eGUILD_LIST), json, false);
        StartAni();
        UIManager.Instance.ShowSeasonRewardPopup(json);
    }

    public bool IsKept(Visit visit) => visit.From is eSTORE or eBATTLE_SETTING or eVIEW_USER_INFO;

    /// <summary>To the page of the guild from which this one was opened.</summary>
    public bool StepBack(UIManager.eMAINMENU_STATE state)
    {
        if (beforeBackType is TabGuild.eTYPE.eNONE or TabGuild.eTYPE.eGUILD_CREATE || tabType == TabGuild.eTYPE.eGUILD_CREATE)
            return false;
        bool toInfo = beforeBackType == TabGuild.eTYPE.eGUILD_INFO
            || tabType is TabGuild.eTYPE.eGUILD_SETTING or TabGuild.eTYPE.eGUILD_MEMBER_LIST or TabGuild.eTYPE.eGUILD_REQUEST_LIST;
        Load(toInfo ? TabGuild.eTYPE.eGUILD_INFO : beforeBackType, null, toInfo);
        beforeBackType = TabGuild.eTYPE.eNONE;
        return true;
    }
}
