namespace WebMassage;

/// <summary>Shows something of guilds in their hall, or opens the hall with it.</summary>
public abstract class GuildMenuRequest(string script) : MenuRequest(script, UIManager.eMAINMENU_STATE.eGUILD, hasNews: false);

/// <summary>To the player's guild, or to those that can be joined.</summary>
public sealed class GUILD_ENTER_LOBBY() : GuildMenuRequest("/guild/enter_lobby.php")
{
    const int Member = 1;

    protected override void Open(Json json)
    {
        if (json["lobbyType"].Int == Member)
            User.guildInfo.Replace(json["guildInfo"]);
        else
            User.guildInfo.Init();
        base.Open(json);
        TellResult(json);
    }
}

/// <summary>The guilds that there are, or those with such a name.</summary>
public sealed class GUILD_LIST(string searchFindGuildName) : GuildMenuRequest("/guild/list.php")
{
    protected override Form? Ask() => searchFindGuildName.Length == 0 ? null : new() { { "searchFindGuildName", searchFindGuildName } };

    public override void Recv(WebCall resp, Json json)
    {
        base.Recv(resp, json);
        TellResult(json);
    }
}

/// <summary>The page of a guild; 0 for the player's own.</summary>
public sealed class GUILD_INFO(int guildId) : GuildMenuRequest("/guild/info.php")
{
    protected override Form Ask() => new() { { "guildId", guildId } };

    public override void Recv(WebCall resp, Json json)
    {
        User.ShownGuild.Replace(json["guildInfo"]);
        base.Recv(resp, json);
    }
}

/// <summary>Something that is done in the hall of the guilds.</summary>
public abstract class GuildRequest(string script) : PacketBase
{
    public override void Send() => Post(script, Ask());

    protected virtual Form? Ask() => null;

    public override void Recv(WebCall resp, Json json) { }

    /// <summary>Takes over the account. A guild that is told with its members replaces what was known of it.</summary>
    protected static bool MergeMember(Json json)
    {
        if (json["updateUserInfo"]["guildInfo"].Has("memberInfo"))
            User.guildInfo.Init();
        return MergeUserAndShow(json);
    }

    /// <summary>Takes over what changed in the player's guild, which is the one shown.</summary>
    protected static void MergeGuild(Json json)
    {
        if (!json.Has("guildInfo"))
            return;
        User.guildInfo.Parse(json["guildInfo"]);
        User.ShownGuild.Parse(json["guildInfo"]);
        User.Note(News.Guild);
    }
}

/// <summary>Others have let the player into their guild, or changed it. Nobody has to wait for it.</summary>
public sealed class GUILD_NEWS : GuildRequest
{
    public GUILD_NEWS() : base("/guild/info.php") => UseWaiting = false;

    protected override Form Ask() => new() { { "guildId", 0 } };

    public override void Recv(WebCall resp, Json json)
    {
        User.guildInfo.Replace(json["guildInfo"]);
        if (User.ShownGuild.Id == User.guildInfo.Id)
            User.ShownGuild.Replace(json["guildInfo"]);
        User.Note(News.Guild);
    }

    /// <summary>The player may have left it meanwhile.</summary>
    public override void Error(Json json) { }
}

/// <summary>How a guild describes itself.</summary>
public sealed record GuildSign(string Introduction, string Notice, bool IsAtOnceJoin, int Colour, int Mark)
{
    internal Form Form => new() { { "introduce", Introduction }, { "noti", Notice }, { "isAtOnceJoin", IsAtOnceJoin }, { "bgColor", Colour }, { "mark", Mark } };
}

/// <summary>Asks whether no guild has the name yet.</summary>
public sealed class GUILD_NAME_OVERLAP(string name) : GuildRequest("/guild/guild_name_overlap.php")
{
    protected override Form Ask() => new() { { "guildName", name } };
}

public sealed class CREATE_GUILD(string name, GuildSign sign) : GuildRequest("/guild/create.php")
{
    protected override Form Ask() => new() { { "guildName", name }, sign.Form };

    public override void Recv(WebCall resp, Json json)
    {
        MergeMember(json);
        ChattingManager.Instance.GuildJoin();
    }
}

/// <summary>Joins a guild, or asks its master; that is for the guild to say, which may have changed its mind by now.</summary>
public sealed class GUILD_JOIN(GuildInfo guildInfo) : GuildRequest("/guild/join.php")
{
    protected override Form Ask() => new() { { "guildId", guildInfo.Id } };

    public override void Recv(WebCall resp, Json json)
    {
        MergeMember(json);
        if (json["updateUserInfo"].Has("guildInfo"))
            ChattingManager.Instance.GuildJoin();
        else
            TellResult(json);
    }
}

public sealed class GUILD_MEMBER_LIST() : GuildRequest("/guild/member_list.php");

/// <summary>Those who would like to join.</summary>
public sealed class GUILD_REQUEST_LIST() : GuildRequest("/guild/request_list.php");

/// <summary>How the guild describes itself now.</summary>
public sealed class GUILD_SETTING() : GuildRequest("/guild/setting.php");

public sealed class GUILD_EDIT_SETTING(GuildSign sign) : GuildRequest("/guild/edit_setting.php")
{
    protected override Form Ask() => sign.Form;

    public override void Recv(WebCall resp, Json json) => User.guildInfo.Replace(json["guildInfo"]);
}

public sealed class GUILD_HISTORY() : GuildRequest("/guild/history.php");

/// <summary>Comes by for the day, which is good for the player and for the guild.</summary>
public sealed class GUILD_ATTEND(GuildMemberInfo memInfo) : GuildRequest("/guild/attend.php")
{
    public override void Recv(WebCall resp, Json json)
    {
        MergeItems(json);
        MergeMember(json);
        MergeGuild(json);
        memInfo.Parse(json["updateGuildMemberInfo"]);
    }
}

/// <summary>The master lets in somebody who has asked.</summary>
public sealed class GUILD_REQUEST_OK(GuildRequestInfo requestInfo) : GuildRequest("/guild/request.php")
{
    protected override Form Ask() => new() { { "requestUserId", requestInfo.RequestUserId } };

    public override void Recv(WebCall resp, Json json)
    {
        ChattingManager.Instance.GuildRequestOK(requestInfo);
        TellResult(json, Markup.Literal(requestInfo.RequestUserName));
    }
}

/// <summary>The master sends a member away.</summary>
public sealed class GUILD_DEPORT_OK(GuildMemberInfo memberInfo) : GuildRequest("/guild/deport.php")
{
    protected override Form Ask() => new() { { "deportUserId", memberInfo.UserId } };

    public override void Recv(WebCall resp, Json json)
    {
        ChattingManager.Instance.GuildLeave(memberInfo);
        MergeUser(json);
        TellResult(json, Markup.Literal(memberInfo.Name));
    }
}

/// <summary>The guild has another master now.</summary>
public abstract class GuildMasterRequest(string script) : GuildRequest(script)
{
    public override void Recv(WebCall resp, Json json)
    {
        MergeMember(json);
        Notice(Text("CODE_832"));
    }
}

/// <summary>The master names another.</summary>
public sealed class GUILD_EMPOWER_MASTER(int userId) : GuildMasterRequest("/guild/empower_master.php")
{
    protected override Form Ask() => new() { { "empowerUserId", userId } };
}

/// <summary>The player takes the place of a master who has not been seen for long.</summary>
public sealed class GUILD_CHANGE_MASTER() : GuildMasterRequest("/guild/change_master.php");

public sealed class GUILD_SIGNOUT() : GuildRequest("/guild/sign_out.php")
{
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
        TellResult(json);
    }
}

/// <summary>Takes back all that the guild has learned, so that it can learn something else.</summary>
public sealed class GUILD_SKILL_INIT() : GuildRequest("/guild/skill_init.php")
{
    public override void Recv(WebCall resp, Json json)
    {
        MergeMember(json);
        MergeGuild(json);
    }
}

public sealed class GUILD_SKILL_LEARN(int skillId) : GuildRequest("/guild/skill_learn.php")
{
    protected override Form Ask() => new() { { "learnSkillId", skillId } };

    public override void Recv(WebCall resp, Json json) => MergeGuild(json);
}
