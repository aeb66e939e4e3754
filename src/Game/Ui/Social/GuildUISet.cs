namespace Cairnwake.Game;

/// <summary>The guild.</summary>
public sealed partial class GuildUISet : UnbuiltScreen
{
    public TabGuild.eTYPE tabType { get; set; } = TabGuild.eTYPE.eNONE;

    /// <summary>The tab to which the way back leads, or none when it leads out.</summary>
    public TabGuild.eTYPE beforeBackType { get; set; } = TabGuild.eTYPE.eNONE;

    /// <summary>The one that is shown.</summary>
    public GuildInfo guildInfo { get; } = new();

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
}
