using static Cairnwake.Game.TabGuild.eTYPE;

namespace WebMassage;

/// <summary>
/// Shows something of guilds in their hall, or opens the hall with it. What is shown there may be another guild than the
/// player's own.
/// </summary>
public abstract class GuildMenuRequest(string script) : MenuRequest(script, UIManager.eMAINMENU_STATE.eGUILD, hasNews: false)
{
    protected static void Open(TabGuild.eTYPE tab, Json json) =>
        Screens.ChangeMainMenuUI(UIManager.eMAINMENU_STATE.eGUILD, new GuildArgs(tab, json));
}

/// <summary>To the player's guild, or to those that can be joined.</summary>
public sealed class GUILD_ENTER_LOBBY() : GuildMenuRequest("/guild/enter_lobby.php")
{
    const int Member = 1;

    protected override void Open(Json json)
    {
        if (json["lobbyType"].Int == Member)
        {
            User.guildInfo.Replace(json["guildInfo"]);
            Open(eGUILD_INFO, json);
        }
        else if (json.Has("lobbyType"))
        {
            User.guildInfo.Init();
            Open(eGUILD_LIST, json);
            if (!User.IsTutorialClear(UserInfo.eTUTORIAL_FLAG.eENTER_GUILD))
                Screens.MainMenuTutorial.StartStep22();
        }
        TellResult(json);
    }
}

/// <summary>The guilds that there are, or those with such a name.</summary>
public sealed class GUILD_LIST(string searchFindGuildName, bool IsTabAni) : GuildMenuRequest("/guild/list.php")
{
    protected override Form? Ask() => searchFindGuildName.Length == 0 ? null : new() { { "searchFindGuildName", searchFindGuildName } };

    protected override void Open(Json json)
    {
        GuildUISet guild = Screens.GuildUISet;
        if (!GuildRequest.IsInHall)
        {
            Open(eGUILD_LIST, json);
        }
        else
        {
            if (guild.tabType == eGUILD_LIST)
                guild.LoadList(json);
            else
                guild.Load(eGUILD_LIST, json, false);
            if (IsTabAni)
                guild.StartAni();
        }
        TellResult(json);
    }
}

/// <summary>The page of a guild; 0 for the player's own.</summary>
public sealed class GUILD_INFO(int guildId) : GuildMenuRequest("/guild/info.php")
{
    protected override Form Ask() => new() { { "guildId", guildId } };

    protected override void Open(Json json)
    {
        GuildUISet guild = Screens.GuildUISet;
        guild.IsRefreshGuildInfo = false;
        if (!GuildRequest.IsInHall)
        {
            Open(eGUILD_INFO, json);
            return;
        }
        if (User.guildInfo.Id != 0)
            guild.beforeBackType = guild.tabType = eNONE;
        guild.Load(eGUILD_INFO, json, false);
        guild.StartAni();
    }
}

/// <summary>Others have let the player into their guild, or changed it. It is seen at once where it is shown, and nobody has to wait for it.</summary>
public sealed class GUILD_NEWS : GuildRequest
{
    readonly bool isLetIn;

    public GUILD_NEWS(bool isLetIn) : base("/guild/info.php") => (this.isLetIn, UseWaiting) = (isLetIn, false);

    protected override Form Ask() => new() { { "guildId", 0 } };

    public override void Recv(WebCall resp, Json json)
    {
        User.guildInfo.Replace(json["guildInfo"]);
        if (User.ShownGuild.Id == User.guildInfo.Id)
            User.ShownGuild.Replace(json["guildInfo"]);
        if (isLetIn)
            Screens.SetAdminNoti(Text("GUILD_LET_IN", OwnName));
        User.Note(News.Guild);
        if (IsInHall)
            Hall.LoadMembers();
    }

    /// <summary>The player may have left it meanwhile.</summary>
    public override void Error(Json json) { }
}

/// <summary>Something that is done in the hall of the guilds, and seen there.</summary>
public abstract class GuildRequest(string script) : PacketBase
{
    protected static GuildUISet Hall => Screens.GuildUISet;
    internal static bool IsInHall => Screens.MainMenuState == UIManager.eMAINMENU_STATE.eGUILD;
    protected static string OwnName => Markup.Literal(User.guildInfo.Name);

    public override void Send() => Post(script, Ask());

    protected virtual Form? Ask() => null;

    /// <summary>What the form of a guild says, new or changed.</summary>
    protected static void Describe(Form form)
    {
        form.Add("introduce", Hall.inputIntroduce.Value);
        form.Add("noti", Hall.inputNotice.Value);
        form.Add("isAtOnceJoin", Hall.btnSignInOnOff.IsSignInAtOnce);
        form.Add("bgColor", Hall.selectBG);
        form.Add("mark", Hall.selectMark);
    }

    /// <summary>Takes over the account. A guild that is told with its members replaces what was known of it.</summary>
    protected static bool MergeMember(Json json)
    {
        if (json["updateUserInfo"]["guildInfo"].Has("memberInfo"))
            User.guildInfo.Init();
        return MergeUserAndShow(json);
    }

    /// <summary>Takes over what changed in the player's guild, which is the one shown.</summary>
    protected static bool MergeGuild(Json json)
    {
        if (!json.Has("guildInfo"))
            return false;
        User.guildInfo.Parse(json["guildInfo"]);
        User.Note(News.Guild);
        return User.ShownGuild.Parse(json["guildInfo"]);
    }

    protected static void Reload(TabGuild.eTYPE tab, Json json, bool isAnimated)
    {
        Hall.beforeBackType = Hall.tabType = eNONE;
        Hall.Load(tab, json, isAnimated);
    }

    /// <summary>Somebody of the list is not in it any more, and the guild has another number of members.</summary>
    protected static void Remove(object user)
    {
        Hall.DeleteGuildUser(user);
        Hall.IsRefreshGuildInfo = true;
    }
}

/// <summary>Asks whether no guild has the name yet.</summary>
public sealed class GUILD_NAME_OVERLAP(string name) : GuildRequest("/guild/guild_name_overlap.php")
{
    protected override Form Ask() => new() { { "guildName", name } };

    public override void Recv(WebCall resp, Json json)
    {
        if (!Screens.IsGuildActive() || json["result"].Text is not { } result)
            return;
        bool isFree = result == "MSG_USER_NAME_OVERLAP_OK";
        Hall.btnOverLap.SetLock(isFree);
        Hall.btnOverLap.IsOverlapName = !isFree;
        Notice(Text(result));
    }
}

public sealed class CREATE_GUILD() : GuildRequest("/guild/create.php")
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eCREATE_GUILD)]
    static PacketBase? Chosen(UIDialogBtn asked) => new CREATE_GUILD();

    protected override Form Ask()
    {
        Form form = new() { { "guildName", Hall.inputGuildName.Value } };
        Describe(form);
        return form;
    }

    public override void Recv(WebCall resp, Json json)
    {
        MergeMember(json);
        Hall.Load(eGUILD_INFO, json["updateUserInfo"], false);
        Hall.AnimationCreateGuild(Text("CODE_1277", OwnName));
        Hall.StartAni();
        ChattingManager.Instance.GuildJoin();
    }
}

/// <summary>Joins a guild, or asks its master; that is for the guild to say, which may have changed its mind by now.</summary>
public sealed class GUILD_JOIN(GuildInfo? guildInfo) : GuildRequest("/guild/join.php")
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eGUILD_JOIN)]
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eGUILD_JOIN_REQUEST)]
    static PacketBase? Chosen(UIDialogBtn asked) => asked.guildInfo is { } guild ? new GUILD_JOIN(guild) : null;

    public override void Send()
    {
        if (guildInfo is not null)
            base.Send();
    }

    protected override Form Ask() => new() { { "guildId", guildInfo!.Id } };

    public override void Recv(WebCall resp, Json json)
    {
        bool isMember = json["updateUserInfo"].Has("guildInfo");
        MergeMember(json);
        if (IsInHall)
            Hall.Load(eGUILD_INFO, json["updateUserInfo"], true);
        if (!json.Has("resultCode"))
            return;
        if (isMember)
        {
            Hall.AnimationCreateGuild(Text("CODE_1278", OwnName));
            ChattingManager.Instance.GuildJoin();
        }
        else
        {
            TellResult(json);
            Hall.btnJoin.SetLock(true);
        }
        (Hall.beforeBackType, Hall.tabType) = (isMember ? eNONE : eGUILD_LIST, eNONE);
    }
}

/// <summary>Opens a tab that only the master of a guild sees.</summary>
public abstract class GuildTabRequest(string script, TabGuild.eTYPE tab, bool isAnimated = false) : GuildRequest(script)
{
    public override void Recv(WebCall resp, Json json)
    {
        if (!IsInHall)
            return;
        Hall.Load(tab, json, false);
        if (isAnimated)
            Hall.StartAni();
    }
}

public sealed class GUILD_MEMBER_LIST() : GuildTabRequest("/guild/member_list.php", eGUILD_MEMBER_LIST);

public sealed class GUILD_REQUEST_LIST() : GuildTabRequest("/guild/request_list.php", eGUILD_REQUEST_LIST);

public sealed class GUILD_SETTING() : GuildTabRequest("/guild/setting.php", eGUILD_SETTING, isAnimated: true);

public sealed class GUILD_EDIT_SETTING() : GuildRequest("/guild/edit_setting.php")
{
    protected override Form Ask()
    {
        Form form = [];
        Describe(form);
        return form;
    }

    public override void Recv(WebCall resp, Json json)
    {
        User.guildInfo.Replace(json["guildInfo"]);
        if (!IsInHall)
            return;
        Reload(eGUILD_INFO, json, false);
        Hall.StartAni();
    }
}

public sealed class GUILD_HISTORY() : GuildRequest("/guild/history.php")
{
    public override void Recv(WebCall resp, Json json) => Screens.LoadGuildHistory(json);
}

/// <summary>Comes by for the day, which is good for the player and for the guild.</summary>
public sealed class GUILD_ATTEND(GuildMemberInfo memInfo) : GuildRequest("/guild/attend.php")
{
    public override void Recv(WebCall resp, Json json)
    {
        MergeMember(json);
        MergeItems(json);
        MergeGuild(json);
        if (!json.Has("updateGuildMemberInfo"))
            return;
        memInfo.Parse(json["updateGuildMemberInfo"]);
        Hall.LoadAttend(memInfo);
        PlaySound("se_item_buy");
        ShowRewards(json, "CODE_756");
    }
}

/// <summary>The master lets in somebody who has asked.</summary>
public sealed class GUILD_REQUEST_OK(GuildRequestInfo requestInfo) : GuildRequest("/guild/request.php")
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eGUILD_REQUEST_OK)]
    static PacketBase? Chosen(UIDialogBtn asked) => asked.uiGuildUserBox.Alive()?.requestInfo is { } plea ? new GUILD_REQUEST_OK(plea) : null;

    protected override Form Ask() => new() { { "requestUserId", requestInfo.RequestUserId } };

    public override void Recv(WebCall resp, Json json)
    {
        ChattingManager.Instance.GuildRequestOK(requestInfo);
        Remove(requestInfo);
        TellResult(json, Markup.Literal(requestInfo.RequestUserName));
    }
}

/// <summary>The master sends a member away.</summary>
public sealed class GUILD_DEPORT_OK(GuildMemberInfo memberInfo) : GuildRequest("/guild/deport.php")
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eGUILD_DEPORT_OK)]
    static PacketBase? Chosen(UIDialogBtn asked) => asked.uiGuildUserBox.Alive()?.memberInfo is { } member ? new GUILD_DEPORT_OK(member) : null;

    protected override Form Ask() => new() { { "deportUserId", memberInfo.UserId } };

    public override void Recv(WebCall resp, Json json)
    {
        ChattingManager.Instance.GuildLeave(memberInfo);
        MergeUser(json);
        Remove(memberInfo);
        TellResult(json, Markup.Literal(memberInfo.Name));
    }
}

/// <summary>The guild has another master now.</summary>
public abstract class GuildMasterRequest(string script) : GuildRequest(script)
{
    public override void Recv(WebCall resp, Json json)
    {
        MergeMember(json);
        if (IsInHall)
            Reload(eGUILD_INFO, json["updateUserInfo"], true);
        Notice(Text("CODE_832"));
    }
}

/// <summary>The master names another.</summary>
public sealed class GUILD_EMPOWER_MASTER(int userId) : GuildMasterRequest("/guild/empower_master.php")
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eGUILD_MASTER_EMPOWER)]
    static PacketBase? Chosen(UIDialogBtn asked) => asked.userId == 0 ? null : new GUILD_EMPOWER_MASTER(asked.userId);

    protected override Form Ask() => new() { { "empowerUserId", userId } };
}

/// <summary>The player takes the place of a master who has not been seen for long.</summary>
public sealed class GUILD_CHANGE_MASTER() : GuildMasterRequest("/guild/change_master.php")
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eGUILD_MASTER_CHANGE)]
    static PacketBase? Chosen(UIDialogBtn asked) => new GUILD_CHANGE_MASTER();
}

public sealed class GUILD_SIGNOUT() : GuildRequest("/guild/sign_out.php")
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eGUILD_SIGNOUT)]
    static PacketBase? Chosen(UIDialogBtn asked) => new GUILD_SIGNOUT();

    public override void Send()
    {
        if (User.guildInfo.Id != 0)
            base.Send();
    }

    public override void Recv(WebCall resp, Json json)
    {
        ChattingManager.Instance.GuildLeave(null); // while it is known which one
        User.guildInfo.Init();
        ChattingManager.Instance.listGuildChatLog.Clear();
        Screens.Hide<UIGuildHistory>();
        Reload(eGUILD_LIST, json, false);
        Hall.StartAni();
        TellResult(json);
    }
}

/// <summary>Takes back all that the guild has learned, so that it can learn something else.</summary>
public sealed class GUILD_SKILL_INIT() : GuildRequest("/guild/skill_init.php")
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eGUILD_SKILL_INIT)]
    static PacketBase? Chosen(UIDialogBtn asked) => asked.guildInfo is null ? null : new GUILD_SKILL_INIT();

    public override void Recv(WebCall resp, Json json)
    {
        MergeMember(json);
        MergeGuild(json);
    }
}

public sealed class GUILD_SKILL_LEARN(int skillId) : GuildRequest("/guild/skill_learn.php")
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eGUILD_SKILL_LEARN)]
    static PacketBase? Chosen(UIDialogBtn asked) => asked.skillId == 0 ? null : new GUILD_SKILL_LEARN(asked.skillId);

    protected override Form Ask() => new() { { "learnSkillId", skillId } };

    public override void Recv(WebCall resp, Json json)
    {
        if (!MergeGuild(json))
            return;
        int level = User.ShownGuild.SkillLvl.ElementAtOrDefault(skillId - 1);
        if (GuildSkillManager.Instance.GetSkillInfo((GuildSkillInfo.eSKILL_TYPE)skillId)?.GetLvlInfo(level) is { } learned)
            Screens.ShowLevelUpPopup(Text("CODE_554"), Text("CODE_807", Text($"GUILD_SKILL_NAME_{skillId}"), $"{level}"), Text($"GUILD_SKILL_DESC_{skillId}", $"{learned.Val}"));
    }
}
