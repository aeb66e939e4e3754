using static Cairnwake.Game.TabChatType.eTYPE;

namespace Cairnwake.Game;

/// <summary>
/// The game's line to the chat server. It is made when the player first comes to the town, and lasts until the title. When it
/// breaks, it comes back by itself; then the player is made known there again, and the logs begin anew.
/// </summary>
public sealed partial class ChattingManager : MonoSingleton<ChattingManager>
{
    /// <summary>With whom the player talks: those of the same language, or all.</summary>
    public enum eCHANNEL_TYPE { eREGION, eGLOBAL }

    const string ChannelOption = "chat_channel_type";

    /// <summary>What a player can say at once, and how long it takes until the next time.</summary>
    public const int MostLetters = 60;
    static readonly TimeSpan Pause = TimeSpan.FromSeconds(3);

    static readonly PerWorld<string> server = new(() => "");

    /// <summary>The game server tells it; empty where there is no chat.</summary>
    public static string ServerURL { get => server.Value; set => server.Value = value; }

    EventLine? Manager;

    /// <summary>The chat server knows the player, and hears what is said.</summary>
    public bool isChat { get; private set; }

    /// <summary>The player is in the game, and wants the chat as soon as there is one.</summary>
    public bool IsReconnect { get; set; }

    /// <summary>From when on the player can say something again.</summary>
    public DateTime NextSendDate { get; private set; }

    static UserInfo User => UserInfo.Instance;
    static OptionManager Options => OptionManager.Instance;

    /// <summary>Whether the player can choose whom to talk to. Where only one language is spoken there is nothing to choose.</summary>
    public static bool HasChannels => Options.eServerType == OptionManager.eSERVER.eGLOBAL;

    public static eCHANNEL_TYPE Channel => (eCHANNEL_TYPE)Options.GetIntPrefs(ChannelOption, (int)eCHANNEL_TYPE.eGLOBAL, true);

    public static string ChannelName => NameOf(HasChannels ? Channel : eCHANNEL_TYPE.eREGION);

    public static string NameOf(eCHANNEL_TYPE channel) => channel == eCHANNEL_TYPE.eGLOBAL
        ? TextManager.Instance.GetClientText("CODE_1414")
        : TextManager.Instance.GetClientInternalText($"LANGUAGE_{Options.m_CurrentLanguage}");

    // ---- the line

    /// <summary>Joins the chat, unless the player is there already.</summary>
    public void Load()
    {
        if (Manager is not null || ServerURL.Length == 0)
            return;
        isChat = false;
        TQLogManager.Log("chatting load");
        Manager = new EventLine(World, ServerURL);
        Manager.Opened += SetUserData;
        Manager.Lost += OnServerDisconnect;
        Manager.Heard += Hear;
        LoadBlockList();
        Manager.Open();
    }

    /// <summary>Leaves the chat.</summary>
    public void Release()
    {
        Manager?.Dispose();
        Manager = null;
        isChat = false;
    }

    /// <summary>Tells the server who has come. The session proves it.</summary>
    public void SetUserData()
    {
        IsGuildChatRefresh = true;
        InitChat();
        Emit("setUserData", ("userId", User.id), ("userName", User.name), ("guildId", User.guildInfo.Id), ("channelType", Channel),
            ("languageType", Options.LanguageIndex), ("serverType", Options.eServerType), ("sessionId", PlayManager.SessionId));
    }

    void OnServerDisconnect(string reason)
    {
        TQLogManager.Log($"OnServerDisconnect: {reason}");
        isChat = false;
        Chat.Alive()?.Lose();
    }

    void Emit(string name, params IEnumerable<(string Name, object Value)> told) =>
        Manager?.Tell(name, $"{{{string.Join(',', told.Select(member => $"\"{member.Name}\":{Json.Write(member.Value)}"))}}}");

    // ---- what the player says

    bool CanTalk => isChat && TimeManager.Instance.GetServerTime() > NextSendDate;

    /// <summary>Keeps a button locked for as long as the player can't say anything.</summary>
    internal Steps LockUntilNext(Component button)
    {
        for (button.SetLock(!CanTalk); !CanTalk;)
            yield return Wait.Game(0.3f);
        button.SetLock(false);
    }

    /// <summary>Says what stands in the chat's field, or shows an emoticon. Nothing is lost of a line that can't be sent now.</summary>
    public void SendChat(TabChatType.eTYPE tabType, int emoticonIndex)
    {
        if (Chat.Alive() is not { } chat || !CanTalk)
            return;
        string words = emoticonIndex != 0 ? $"{ChattingMsg.EmoticonMark}{emoticonIndex}" : TextManager.Instance.ChangeBadChat(chat.inputChat.Value);
        if (string.IsNullOrWhiteSpace(words))
            return;
        if (emoticonIndex != 0)
            chat.layoutEmoticon.Active = false;
        else
            chat.inputChat.Value = "";
        Emit(tabType == eGUILD ? "guildChat" : "chat", ("msg", words), ("borderId", User.BorderId), ("faceId", User.FaceId));
        NextSendDate = TimeManager.Instance.GetServerTime() + Pause;
        chat.btnChatSend.Load();
        chat.btnEmoticon.Load();
    }

    public void ChangeRoom(eCHANNEL_TYPE channel)
    {
        if (channel != Channel)
            Emit("changeRoom", ("channelType", channel), ("languageType", Options.LanguageIndex), ("serverType", Options.eServerType));
    }

    // ---- the guild's room

    /// <summary>The guild's log is not the server's any more.</summary>
    public bool IsGuildChatRefresh { get; private set; }

    /// <summary>Asks for the guild's log if that is necessary. False when the one that is here can be shown.</summary>
    public bool GuildChatRefresh()
    {
        if (!IsGuildChatRefresh || Manager is not { IsOpen: true })
            return false;
        TQLogManager.Log("GuildChatRefresh");
        Emit("guildChatRefresh", ("guildId", $"{User.guildInfo.Id}"));
        return true;
    }

    /// <summary>The player belongs to a guild now.</summary>
    public void GuildJoin() => TellOfMember(User.id, User.name, $"{User.guildInfo.Id}");

    /// <summary>The player has let somebody into the guild.</summary>
    public void GuildRequestOK(GuildRequestInfo info) => TellOfMember(info.RequestUserId, info.RequestUserName, info.GuildId);

    void TellOfMember(int id, string name, object guild)
    {
        if (User.guildInfo.Id == 0)
            return;
        IsGuildChatRefresh = true;
        Emit("guildJoin", ("userId", id), ("userName", name), ("guildId", guild));
    }

    /// <summary>The player has sent a member away; without one, the player goes.</summary>
    public void GuildLeave(GuildMemberInfo? memberInfo) => Emit("guildLeave", ("userId", memberInfo?.UserId ?? User.id), ("userName", memberInfo?.Name ?? User.name),
        ("guildId", User.guildInfo.Id), ("type", memberInfo is null ? ChattingMsg.eCHAT_TYPE.eGUILD_LEAVE : ChattingMsg.eCHAT_TYPE.eGUILD_DEPORT));
}
