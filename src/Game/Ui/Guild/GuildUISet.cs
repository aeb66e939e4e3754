using WebMassage;
using static Cairnwake.Game.GuildMemberInfo.eCLASS;
using static Cairnwake.Game.TabGuild.eTYPE;
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>
/// The hall of the guilds: those that there are, the form that founds one or changes it, the page of one with its members, and
/// whom its master decides about. What is shown comes from the server's answers.
/// </summary>
[Screen("ui_guild")]
[Menu(eGUILD, "CODE_677", Help = UIHelpDialog.eTYPE.eGUILD, Music = "bgm_main", BackTo = eLOBBY)]
public sealed class GuildUISet : AccountView, IMenu
{
    [FromLayout] TabGroup tabs;
    [FromLayout] public SceneObject layoutGuildList, layoutGuildCreate, layoutGuildInfo, layoutSearch, layoutCount;
    [FromLayout] Greeter skeletonObj;

    // The lists.
    [FromLayout] public TextField inputSearchName;
    [FromLayout] public RowList wrapperGuild, wrapperUser;
    [FromLayout] public Label labelEmptyList, labelUserCnt;

    // The form in which a guild is described.
    [FromLayout] public TextField inputGuildName, inputIntroduce, inputNotice;
    [FromLayout] public Label labelIntroLength, labelNotiLength;
    [FromLayout] public BtnGuildSignInOnOff btnSignInOnOff;
    [FromLayout] public UIGuildMark[] guildBG, guildMark;
    [FromLayout] public Picture iconSelectBG, iconSelectMark;
    [FromLayout] public BtnGuild btnOverLap, btnCreateOK, btnSettingOK, btnDisperse;

    // The page of a guild.
    [FromLayout] public UIGuildMark uiGuildMarkInfo;
    [FromLayout] public Label labelGuildName, labelMasterName, labelMemCnt, labelNoti, labelGuildLvl, labelGuildExp;
    [FromLayout] public Picture iconGuildName1, iconGuildName2;
    [FromLayout] public Bar sliderGuildExp;
    [FromLayout] public SceneObject layoutMember;
    [FromLayout] public BtnGuild btnJoin, btnHistory, btnSkill, btnShop, btnRaid, btnAttend, btnMasterChange;
    [FromLayout] public RowList wrapperMember;

    /// <summary>They lead the master to those who would like to join.</summary>
    [FromLayout] public Picture[] iconRequests;

    [FromLayout] public GuildCeremony layoutCreateGuild;

    /// <summary>The player's guild when the page was filled.</summary>
    int own;

    public TabGuild.eTYPE tabType { get; set; } = eNONE;

    /// <summary>The tab to which the way back leads, or none when it leads out.</summary>
    public TabGuild.eTYPE beforeBackType { get; set; } = eNONE;

    /// <summary>The one that is shown.</summary>
    public GuildInfo guildInfo => UserInfo.Instance.ShownGuild;

    /// <summary>The guild has changed, so its page asks for it again.</summary>
    public bool IsRefreshGuildInfo { get; set; }

    /// <summary>The emblem in the form.</summary>
    public int selectBG { get; set; } = 1;
    public int selectMark { get; set; } = 1;

    /// <summary>What the lists show, in the order of their rows.</summary>
    public List<GuildInfo> listGuild { get; } = [];
    public List<GuildMemberInfo> listMember { get; } = [];

    /// <summary>Members, or those who want to be.</summary>
    public List<object> listUser { get; } = [];

    static UserInfo User => UserInfo.Instance;
    static DateTime Now => TimeManager.Instance.GetServerTime();
    static string Text(string key) => TextManager.Instance.GetClientText(key);

    bool IsOwn => guildInfo.Id != 0 && guildInfo.Id == User.guildInfo.Id;

    static bool IsForMaster(TabGuild.eTYPE tab) => tab is eGUILD_SETTING or eGUILD_MEMBER_LIST or eGUILD_REQUEST_LIST;

    protected override void Created()
    {
        wrapperGuild.Fill = (row, index) => row.Get<UIGuildBox>()!.Load(listGuild[index]);
        wrapperUser.Fill = (row, index) => row.Get<UIGuildUserBox>()!.Load(listUser[index]);
        wrapperMember.Fill = (row, index) => row.Get<UIGuildMemberBox>()!.Load(listMember[index], guildInfo);
        for (int i = 0; i < guildBG.Length; i++)
            guildBG[i].SetIcon(i + 1, 0);
        for (int i = 0; i < guildMark.Length; i++)
            guildMark[i].SetIcon(1, i + 1);
    }

    public void Init()
    {
        beforeBackType = tabType = eNONE;
        IsRefreshGuildInfo = false;
    }

    public void StartAni()
    {
        if (tabType == eGUILD_INFO)
            skeletonObj.Appear();
        else
            tabs.StartAni();
    }

    /// <summary>Shows a tab with what the server has told for it; without that, with what is known already.</summary>
    public void Load(TabGuild.eTYPE tabType, Json? json, bool StartAni)
    {
        Json told = (json ?? default)["guildInfo"];
        if (tabType == eGUILD_INFO && IsRefreshGuildInfo)
        {
            AskFor(0).Send();
            return;
        }
        (beforeBackType, this.tabType, own) = (this.tabType, tabType, User.guildInfo.Id);
        foreach (TabGuild tab in tabs.Object.AllBelow<TabGuild>(alsoHidden: true))
            tab.Object.Active = tabType != eGUILD_INFO && IsForMaster(tab.type) == IsForMaster(tabType) && (tab.type != eGUILD_CREATE || User.guildInfo.Id == 0);
        tabs.Choose<TabGuild>(tab => tab.type == tabType);
        layoutGuildCreate.Active = tabType is eGUILD_CREATE or eGUILD_SETTING;
        layoutGuildInfo.Active = tabType == eGUILD_INFO;
        layoutGuildList.Active = !layoutGuildCreate.Active && !layoutGuildInfo.Active;
        switch (tabType)
        {
            case eGUILD_CREATE: InitCreateGuild(); break;
            case eGUILD_SETTING when told.IsObject: LoadCreateGuild(told); break;
            case eGUILD_SETTING: ShowForm(isNew: false); break;
            case eGUILD_INFO:
                guildInfo.Replace(told);
                if (StartAni)
                    this.StartAni();
                LoadInfo();
                break;
            default: LoadList(json ?? default); break;
        }
    }

    // ---- lists

    public void LoadList(Json json)
    {
        layoutSearch.Active = tabType == eGUILD_LIST;
        layoutCount.Active = tabType != eGUILD_LIST;
        wrapperGuild.Object.Parent!.Active = tabType == eGUILD_LIST;
        wrapperUser.Object.Parent!.Active = tabType != eGUILD_LIST;
        if (tabType == eGUILD_MEMBER_LIST)
        {
            ListMembers(Read(json["GMInfo"]["guildInfo"]), isAnother: true);
            return;
        }
        if (tabType == eGUILD_REQUEST_LIST)
        {
            listUser.Clear();
            listUser.AddRange(json["GUMInfo"].Select(ReadPlea));
            ShowUsers(isAnother: true);
            MarkRequests(0);
            return;
        }
        if (json.Has("guildInfo"))
        {
            listGuild.Clear();
            listGuild.AddRange(json["guildInfo"].Select(Read));
            wrapperGuild.Resize(listGuild.Count, 0);
        }
        labelEmptyList.Object.Active = listGuild.Count == 0;

        static GuildInfo Read(Json told)
        {
            GuildInfo guild = new();
            guild.Parse(told);
            return guild;
        }

        static GuildRequestInfo ReadPlea(Json told)
        {
            GuildRequestInfo plea = new();
            plea.Parse(told);
            return plea;
        }
    }

    void ShowUsers(bool isAnother)
    {
        wrapperUser.Resize(listUser.Count, isAnother);
        labelEmptyList.Object.Active = listUser.Count == 0;
        labelUserCnt.Text = $"{guildInfo.MemCnt}[{ColorPalette.TEXT_BROWN_COLOR_16}] / {guildInfo.MaxMemCnt}";
    }

    /// <summary>The master has let somebody in, or sent somebody away.</summary>
    public void DeleteGuildUser(object user)
    {
        IsRefreshGuildInfo = true;
        if (!listUser.Remove(user))
            return;
        guildInfo.MemCnt += user is GuildRequestInfo ? 1 : -1;
        ShowUsers(isAnother: false);
    }

    // ---- the page of a guild

    void LoadInfo()
    {
        LoadBaseInfo();
        bool isMember = User.guildInfo.Id != 0;
        layoutMember.Active = IsOwn;
        btnJoin.Object.Active = !isMember;
        btnJoin.SetLock(!guildInfo.IsJoinOk());
        btnJoin.labelText.Text = Text(guildInfo.IsAtOnceJoin ? "CODE_749" : "CODE_750");

        GuildMemberInfo? me = guildInfo.GetMemberInfo(User.id);
        listMember.Clear();
        listMember.AddRange(guildInfo.ListMember.OrderByDescending(member => member == me).ThenBy(member => member.Class).ThenByDescending(member => member.lastLoginDate));
        wrapperMember.Resize(listMember.Count, 0);

        bool isMaster = me?.Class == (int)eMASTER;
        btnMasterChange.Object.Active = isMaster || me?.Class == (int)eBEGINNER && GuildRules.IsMasterMissed(Now, guildInfo.GetMaserInfo()?.lastLoginDate ?? default, me.RegDate);
        btnMasterChange.labelText.Text = Text(isMaster ? "CODE_1009" : "CODE_1016");
        MarkRequests(guildInfo.RequestCnt);
        if (me is not null)
            LoadAttend(me);
        else
            btnAttend.SetLock(true);
    }

    /// <summary>The marks are for those who came since the master last looked.</summary>
    void MarkRequests(int count)
    {
        guildInfo.RequestCnt = count;
        if (IsOwn)
            User.guildInfo.RequestCnt = count;
        foreach (Picture mark in iconRequests)
            mark.Object.Active = count > 0;
    }

    /// <summary>The guild's name, level and so on.</summary>
    void LoadBaseInfo()
    {
        labelGuildName.Text = Markup.Literal(guildInfo.Name);
        UtilFunc.SetTitle(labelGuildName, iconGuildName1, iconGuildName2, 15, false);
        uiGuildMarkInfo.SetIcon(guildInfo.BgColor, guildInfo.Mark);
        labelMasterName.Text = Markup.Literal(guildInfo.GetMaserInfo()?.Name ?? "");
        labelMemCnt.Text = $"{guildInfo.MemCnt}/{guildInfo.MaxMemCnt}";
        labelNoti.Text = Markup.Literal(guildInfo.Noti.Length > 0 ? guildInfo.Noti : guildInfo.Comment);
        GuildLevelUpManager levels = GuildLevelUpManager.Instance;
        labelGuildLvl.Text = $"{UtilFunc.LevelText(guildInfo.Lvl)}/{levels.MaxLvl}";
        float part = guildInfo.Lvl < levels.MaxLvl && levels.GetLevelInfoLvl(guildInfo.Lvl) is { } row ? (float)guildInfo.Exp / row.MaxExp : 1;
        sliderGuildExp.Value = part;
        labelGuildExp.Text = $"{(int)(part * 100)}%";
    }

    /// <summary>Nobody can come by on the day of joining, or twice on another.</summary>
    public void LoadAttend(GuildMemberInfo memInfo)
    {
        btnAttend.labelText.Text = Text(memInfo.RegDate.Date == Now.Date ? "CODE_754" : "CODE_755");
        btnAttend.SetLock(!GuildRules.IsDayOpen(Now, memInfo.RegDate, memInfo.attendDate));
    }

    // ---- the form

    void ShowForm(bool isNew)
    {
        btnOverLap.Object.Active = btnCreateOK.Object.Active = isNew;
        btnSettingOK.Object.Active = btnDisperse.Object.Active = !isNew;
        inputGuildName.TakesTouches = isNew; // a guild keeps its name
    }

    void InitCreateGuild()
    {
        ShowForm(isNew: true);
        Describe("", "", "", false, 1, 1);
        btnOverLap.IsOverlapName = true;
        btnOverLap.SetLock(true);
    }

    void LoadCreateGuild(Json told)
    {
        ShowForm(isNew: false);
        Describe(told["name"].Text, Lines(told["comment"]), Lines(told["noti"]), told["isAtOnceJoin"].Int == 1, told["bgColor"].Int, told["mark"].Int);

        static string Lines(Json text) => UtilFunc.StripSlashes(text.Text ?? "").Replace("\\n", "\n");
    }

    void Describe(string? name, string comment, string notice, bool isAtOnce, int colour, int mark)
    {
        (inputGuildName.Value, inputIntroduce.Value, inputNotice.Value) = (name ?? "", comment, notice);
        OnChangeInputNoti();
        OnChangeInputIntro();
        btnSignInOnOff.Check(isAtOnce);
        SetBG(colour);
        SetMark(mark);
    }

    /// <summary>The marks are shown on the chosen colour.</summary>
    public void SetBG(int bgColor)
    {
        selectBG = Math.Clamp(bgColor, 1, guildBG.Length);
        iconSelectBG.Pose.Position = guildBG[selectBG - 1].Pose.Position;
        foreach (UIGuildMark mark in guildMark)
            mark.SetBG(selectBG);
    }

    public void SetMark(int markType)
    {
        selectMark = Math.Clamp(markType, 1, guildMark.Length);
        iconSelectMark.Pose.Position = guildMark[selectMark - 1].Pose.Position;
    }

    /// <summary>Another name has to be checked anew.</summary>
    void OnChangeInputGuildName()
    {
        btnOverLap.IsOverlapName = true;
        btnOverLap.SetLock(inputGuildName.Value.Length == 0);
    }

    void OnChangeInputNoti() => labelNotiLength.Text = $"{inputNotice.Value.Length}/{inputNotice.Limit}";

    void OnChangeInputIntro() => labelIntroLength.Text = $"{inputIntroduce.Value.Length}/{inputIntroduce.Limit}";

    void Find() => Search().Send();

    /// <summary>Asks for guilds whose names have in them what is written, which goes.</summary>
    internal PacketBase Search()
    {
        string wanted = inputSearchName.Value;
        inputSearchName.Value = "";
        return List(wanted);
    }

    // ---- what is asked for here

    /// <summary>The guilds that there are, or those with such a name.</summary>
    public PacketBase List(string name = "", bool IsTabAni = false) => new GUILD_LIST(name).Then(this, answer =>
    {
        if (tabType == eGUILD_LIST)
            LoadList(answer);
        else
            Load(eGUILD_LIST, answer, false);
        if (IsTabAni)
            StartAni();
    });

    /// <summary>The page of a guild; 0 for the player's own. From a member's own guild no way leads back to the others.</summary>
    public PacketBase AskFor(int guildId) => new GUILD_INFO(guildId).Then(this, answer =>
    {
        IsRefreshGuildInfo = false;
        if (User.guildInfo.Id != 0)
            beforeBackType = tabType = eNONE;
        Load(eGUILD_INFO, answer, false);
        StartAni();
    });

    /// <summary>A tab that only the master sees.</summary>
    public PacketBase AskFor(TabGuild.eTYPE tab) => (tab switch
    {
        eGUILD_MEMBER_LIST => (PacketBase)new GUILD_MEMBER_LIST(),
        eGUILD_REQUEST_LIST => new GUILD_REQUEST_LIST(),
        _ => new GUILD_SETTING(),
    }).Then(this, answer =>
    {
        Load(tab, answer, false);
        if (tab == eGUILD_SETTING)
            StartAni();
    });

    GuildSign Sign => new(inputIntroduce.Value, inputNotice.Value, btnSignInOnOff.IsSignInAtOnce, selectBG, selectMark);

    public PacketBase CheckName() => new GUILD_NAME_OVERLAP(inputGuildName.Value).Then(this, answer =>
    {
        string result = answer["result"].Text ?? "";
        btnOverLap.IsOverlapName = result != "MSG_USER_NAME_OVERLAP_OK";
        btnOverLap.SetLock(!btnOverLap.IsOverlapName);
        DialogManager.Notice(Text(result));
    });

    public PacketBase Found() => new CREATE_GUILD(inputGuildName.Value, Sign).Then(this, answer =>
    {
        Load(eGUILD_INFO, answer["updateUserInfo"], false);
        Celebrate("CODE_1277");
        StartAni();
    });

    public PacketBase KeepSettings() => new GUILD_EDIT_SETTING(Sign).Then(this, answer =>
    {
        Reload(eGUILD_INFO, answer, false);
        StartAni();
    });

    public PacketBase Join(GuildInfo guild) => new GUILD_JOIN(guild).Then(this, answer =>
    {
        bool isMember = answer["updateUserInfo"].Has("guildInfo");
        Load(eGUILD_INFO, answer["updateUserInfo"], true);
        (beforeBackType, tabType) = (isMember ? eNONE : eGUILD_LIST, eNONE);
        if (isMember)
            Celebrate("CODE_1278");
        else
            btnJoin.SetLock(true);
    });

    public PacketBase Attend(GuildMemberInfo me) => new GUILD_ATTEND(me).Then(this, answer =>
    {
        LoadAttend(me);
        UIManager.Instance.ShowRewards(answer, "CODE_756", "se_item_buy");
    });

    public PacketBase Leave() => new GUILD_SIGNOUT().Then(this, answer =>
    {
        UIManager.Instance.Hide<UIGuildHistory>();
        Reload(eGUILD_LIST, answer, false);
        StartAni();
    });

    /// <summary>The master decides about somebody in the list, who is not in it any more then. Who asks may have found another guild meanwhile.</summary>
    public PacketBase LetIn(GuildRequestInfo plea) => new GUILD_REQUEST_OK(plea).Then(this, _ => DeleteGuildUser(plea), refused =>
    {
        if (refused["errorCode"].Text == "ERR_NOT_ASKED" && listUser.Remove(plea))
            ShowUsers(isAnother: false);
    });

    public PacketBase SendAway(GuildMemberInfo member) => new GUILD_DEPORT_OK(member).Then(this, _ => DeleteGuildUser(member));

    /// <summary>Another leads the guild from now on.</summary>
    public PacketBase NameMaster(PacketBase request) => request.Then(this, answer => Reload(eGUILD_INFO, answer["updateUserInfo"], true));

    /// <summary>The guild's raid with one of its rankings, opened anew or changed to it.</summary>
    public PacketBase Raid(TabGuildRaidRank.eTYPE ranking, bool IsInIt) => new GUILD_RAID(ranking).Then(this, answer => UIManager.Instance.LoadGuildRaid(answer, IsInIt));

    /// <summary>No way leads back from here.</summary>
    void Reload(TabGuild.eTYPE tab, Json json, bool isAnimated)
    {
        beforeBackType = tabType = eNONE;
        Load(tab, json, isAnimated);
    }

    void Celebrate(string key) => AnimationCreateGuild(TextManager.Instance.GetClientText(key, Markup.Literal(User.guildInfo.Name)));

    // ---- what happens to the guild

    /// <summary>A guild was founded or joined.</summary>
    public void AnimationCreateGuild(string text) => layoutCreateGuild.Play(text, guildInfo);

    protected override void Hear(News news)
    {
        if (!news.HasFlag(News.Guild))
            return;
        if (IsOwn)
            MarkRequests(User.guildInfo.RequestCnt);
        if (own == 0 && User.guildInfo.Id != 0)
            AskFor(0).Send(); // somebody has let the player in
        else if (tabType is eGUILD_LIST or eGUILD_CREATE)
            return;
        else if (own != 0 && User.guildInfo.Id == 0)
            LeaveHall();
        else if (tabType == eGUILD_REQUEST_LIST && User.guildInfo.RequestCnt > 0)
            AskFor(tabType).Send(); // one more, before the master's eyes
        else if (tabType == eGUILD_INFO)
            LoadBaseInfo();
    }

    /// <summary>Others have come, gone, or lead the guild now.</summary>
    public void LoadMembers()
    {
        if (tabType == eGUILD_INFO && IsOwn)
            LoadInfo();
        else if (tabType == eGUILD_MEMBER_LIST)
            ListMembers(User.guildInfo, isAnother: false);
    }

    /// <summary>All but the master, who looks at them.</summary>
    void ListMembers(GuildInfo guild, bool isAnother)
    {
        listUser.Clear();
        listUser.AddRange(guild.ListMember.Where(member => member.UserId != User.id).OrderBy(member => member.Class));
        ShowUsers(isAnother);
    }

    /// <summary>Whoever is sent away while he looks at his guild is in the hall with all others.</summary>
    void LeaveHall()
    {
        UIManager hub = UIManager.Instance;
        while (hub.IsGuildHistoryActive() || hub.IsGuildSkillActive() || hub.IsGuildRaidActive() || hub.IsGuildShopActive())
            if (!hub.CloseTopmost())
                break;
        Init();
        List(IsTabAni: true).Send();
    }

    // ---- the menu

    public void Open(Visit visit)
    {
        if (visit.Json is not { } json)
            return;
        UIManager hub = UIManager.Instance;
        bool isGuild = json["guildInfo"].IsObject;
        Init();
        Load(isGuild ? eGUILD_INFO : eGUILD_LIST, json, false);
        StartAni();
        hub.ShowSeasonRewardPopup(json);
        if (!isGuild && !User.IsTutorialClear(UserInfo.eTUTORIAL_FLAG.eENTER_GUILD))
            hub.MainMenuTutorial.StartStep22();
    }

    /// <summary>Members can come by again, and on a Monday there is another boss.</summary>
    public void BeginDay()
    {
        UIManager hub = UIManager.Instance;
        if (tabType == eGUILD_INFO && guildInfo.GetMemberInfo(User.id) is { } me)
            LoadAttend(me);
        if (hub.IsGuildRaidActive())
            Raid(hub.UIGuildRaid.tabType, false).Send();
    }

    public bool IsKept(Visit visit) => visit.From is eSTORE or eBATTLE_SETTING or eVIEW_USER_INFO;

    /// <summary>Others may have come, gone, or followed the master while the player was at his team.</summary>
    public void Refresh(Visit visit)
    {
        if (IsOwn && User.guildInfo.IsOutdated)
            new GUILD_NEWS().Then(this, _ => LoadMembers()).Send();
    }

    /// <summary>To the page of the guild from which this one was opened.</summary>
    public bool StepBack(UIManager.eMAINMENU_STATE state)
    {
        if (beforeBackType is eNONE or eGUILD_CREATE || tabType == eGUILD_CREATE)
            return false;
        bool toInfo = beforeBackType == eGUILD_INFO || IsForMaster(tabType);
        Load(toInfo ? eGUILD_INFO : beforeBackType, null, toInfo);
        if (!toInfo)
            StartAni();
        beforeBackType = eNONE;
        return true;
    }

    [Sample]
    void Sample()
    {
        string now = $"{Now.AddHours(-3):yyyy-MM-dd HH:mm:ss}", before = $"{Now.AddDays(-30):yyyy-MM-dd HH:mm:ss}";
        (int Id, string Name, int Class)[] members = [(User.id, User.name, 1), (2, "Maren", 2), (3, "Tobias", 9), (4, "Isolde", 9), (5, "Wendel the Unhurried", 9), (6, "Yarrow", 9)];
        string told = string.Join(',', members.Select((member, i) =>
            $$"""{"userId":{{member.Id}},"name":"{{member.Name}}","lvl":{{45 - i * 7}},"faceId":{{i + 1}},"borderId":{{i % 4 + 1}},"class":{{member.Class}},"isHere":{{(i == 0 ? 1 : 0)}},"lastLoginDate":"{{now}}","regDate":"{{before}}","attendDate":"{{before}}"}"""));
        Json json = Json.Parse($$"""
            {"guildInfo":{"id":1,"name":"Lanterns","mark":3,"bgColor":6,"lvl":12,"exp":37600,"memberCnt":6,"maxMemCnt":30,"masterUserId":{{User.id}},"skillPoint":3,"skillLvl":[3,1,0,2],
             "comment":"We walk at night and sing.","noti":"The raid begins anew on Monday.\nBring lamp oil, and somebody who can cook.","memberInfo":[{{told}}]} }
            """);
        User.guildInfo.Init();
        User.guildInfo.Parse(json["guildInfo"]);
        Load(eGUILD_INFO, json, true);
    }
}
