using System.Text.Json;
using static Cairnwake.Game.ChattingMsg.eCHAT_TYPE;
using static Cairnwake.Game.TabChatType.eTYPE;

namespace Cairnwake.Game;

/// <summary>What the chat server tells, and where the player sees it: in the open chat, or passing over the screen.</summary>
public sealed partial class ChattingManager
{
    const int MostNotices = 30, MostLines = 50;

    /// <summary>Notices, what all players say, and what the guild does. The newest stands last.</summary>
    public List<ChattingMsg> listNotiLog { get; } = [];
    public List<ChattingMsg> listChatLog { get; } = [];
    public List<ChattingMsg> listGuildChatLog { get; } = [];

    /// <summary>Things of other players that were told of, by their numbers.</summary>
    public Dictionary<int, ItemSlot> dicItemInfo { get; } = [];

    /// <summary>The chat while it is open.</summary>
    static ChatUISet? Chat => UIManager.Instance.IsChatUISetActive() ? UIManager.Instance.ChatUI : null;

    /// <summary>What a server sends that means nothing is passed over.</summary>
    internal void Hear(string name, string text)
    {
        Json json;
        try
        {
            json = Json.Parse(text);
        }
        catch (JsonException e)
        {
            World.Log.Warning($"server error! {name}: {e.Message}");
            return;
        }
        if (json.IsObject)
            (name switch
            {
                "OnSetUserData" => OnSetUserData,
                "OnChangeRoom" => OnChangeRoom,
                "OnChat" => OnChat,
                "OnGameExit" => _ => OnGameExit(),
                "OnReceiveFriendPoint" => _ => User.IsFriendUpdateAble = true,
                "OnGuildChat" => OnGuildChat,
                "OnGuildChatRefresh" => OnGuildChatRefresh,
                "OnGuildDeport" => _ => OnGuildDeport(),
                "OnGuildSetting" => _ => OnGuildSetting(),
                _ => (Action<Json>?)null,
            })?.Invoke(json);
    }

    void OnSetUserData(Json json)
    {
        AddMsg(Read(json));
        foreach (Json line in json["chat"].Reverse())
            AddMsg(Read(line));
        isChat = true;
        Chat.Alive()?.Reload();
    }

    void OnChangeRoom(Json json)
    {
        Options.Save(ChannelOption, (int)(json["channelType"].Int == (int)eCHANNEL_TYPE.eGLOBAL ? eCHANNEL_TYPE.eGLOBAL : eCHANNEL_TYPE.eREGION), true);
        ChattingMsg msg = Read(json);
        msg.userId = User.id;
        AddMsg(msg);
        isChat = true;
        if (IsChangingScene || Chat.Alive() is not { } chat)
            return;
        chat.LoadChannel();
        chat.AddChat(msg);
    }

    void OnChat(Json json)
    {
        ChattingMsg msg = Read(json);
        if (msg.type == eGUILD_ASK)
        {
            User.guildInfo.RequestCnt++;
            User.Note(News.Guild);
            User.TellNews();
        }
        if (AddMsg(msg) && (msg.IsPersonal || !IsChangingScene))
            Run(Tell(msg));
    }

    /// <summary>What the player has missed comes while the town is still loading.</summary>
    Steps Tell(ChattingMsg msg)
    {
        while (IsChangingScene)
            yield return Wait.Frame;
        UIManager.Instance.SetAdminNoti(msg);
        Show(msg, eNORMAL);
    }

    void OnGuildChat(Json json)
    {
        ChattingMsg msg = Read(json, isGuildChat: true);
        AddGuildMsg(msg);
        if (!IsChangingScene)
            Show(msg, eGUILD);
        if (msg.type is eGUILD_JOIN or eGUILD_LEAVE or eGUILD_DEPORT or eGUILD_MASTER)
            Run(LearnOfGuild(msg));
    }

    /// <summary>
    /// Others may just have let the player in, or have changed the guild at which he looks. First his own answers come, which may
    /// tell the same.
    /// </summary>
    Steps LearnOfGuild(ChattingMsg msg)
    {
        yield return Wait.Game(1);
        GuildInfo guild = User.guildInfo;
        bool isKnown = msg.type == eGUILD_MASTER ? guild.GetMaserInfo()?.UserId == msg.userId : guild.GetMemberInfo(msg.userId) is not null == (msg.type == eGUILD_JOIN);
        bool isLetIn = guild.Id == 0 && msg.type == eGUILD_JOIN && msg.userId == User.id;
        if (isLetIn || guild.Id != 0 && !isKnown && UIManager.Instance.IsGuildActive())
            new WebMassage.GUILD_NEWS().Then(UIManager.Instance, _ => TellGuild(isLetIn)).Send();
        else
            guild.IsOutdated |= !isKnown;
    }

    static void TellGuild(bool isLetIn)
    {
        UIManager hub = UIManager.Instance;
        if (isLetIn)
            hub.SetAdminNoti(TextManager.Instance.GetClientText("GUILD_LET_IN", Markup.Literal(User.guildInfo.Name)));
        if (hub.IsGuildActive())
            hub.GuildUISet.LoadMembers();
    }

    void OnGuildChatRefresh(Json json)
    {
        listGuildChatLog.Clear();
        foreach (Json line in json["chat"].Reverse())
            AddGuildMsg(Read(line, isGuildChat: true));
        IsGuildChatRefresh = false;
        if (Chat.Alive() is { tabType: eGUILD } chat)
            chat.LoadGuildChat();
    }

    /// <summary>The master has written another notice, or chosen another mark. Whoever looks at the guild sees it.</summary>
    static void OnGuildSetting()
    {
        if (UIManager.Instance.IsGuildActive())
            new WebMassage.GUILD_NEWS().Send();
        else
            User.guildInfo.IsOutdated = true;
    }

    /// <summary>The player was sent away from the guild.</summary>
    void OnGuildDeport()
    {
        UIManager.Instance.SetAdminNoti(TextManager.Instance.GetClientText("GUILD_SENT_AWAY", Markup.Literal(User.guildInfo.Name)));
        listGuildChatLog.Clear();
        User.guildInfo.Init();
        IsGuildChatRefresh = true; // for the next guild
        if (Chat.Alive() is { tabType: eGUILD } chat)
            chat.Load(eNORMAL, false);
        User.Note(News.Guild);
        User.TellNews();
    }

    /// <summary>The player goes on somewhere else.</summary>
    void OnGameExit()
    {
        isChat = false;
        DialogManager.Notice(TextManager.Instance.GetClientText("CODE_362"), UIDialogBtn.eBTN_TYPE.eEXIT);
    }

    static ChattingMsg Read(Json json, bool isGuildChat = false)
    {
        ChattingMsg msg = new() { isGuildChat = isGuildChat };
        msg.Load(json);
        return msg;
    }

    static bool IsChangingScene => TQSceneManager.Instance.IsSceneLoading || UIManager.Instance.IsLoadingActive();

    /// <summary>While the chat is closed, what others say passes over the screen, if the player wants that.</summary>
    void Show(ChattingMsg msg, TabChatType.eTYPE tab)
    {
        if (Chat.Alive() is { } chat)
        {
            if (msg.IsNoti || chat.tabType == tab)
                chat.AddChat(msg);
            return;
        }
        if (!Options.IsChatNotifictaion || msg.userId == User.id && msg.type != eGUILD_MASTER || msg.type == eNOTI || msg.IsPersonal)
            return;
        UIManager hub = UIManager.Instance;
        if (TQSceneManager.Instance.CurrentScene is not SceneDungeon)
            hub.TopbarUI.StartAlarm(msg.GetMessage(true));
        else if (!PlayManager.Instance.IsFirstBattle && hub.UICamPanel != null && hub.UICamPanel.BattleTurnBar.Object.ActiveInScene)
            hub.UICamPanel.BattleTurnBar.StartAlarm(msg.GetMessage(true));
    }

    // ---- the logs

    public void InitChat()
    {
        listNotiLog.Clear();
        listChatLog.Clear();
        listGuildChatLog.Clear();
        AddMsg(new ChattingMsg { type = ChattingMsg.eCHAT_TYPE.eNOTI, msg = TextManager.Instance.GetClientInternalText("CHAT_NOTI") });
    }

    /// <summary>False for a line of somebody whom the player doesn't want to hear.</summary>
    public bool AddMsg(ChattingMsg msg)
    {
        if (msg.IsNoti)
            Add(listNotiLog, msg, MostNotices);
        else if (IsBlockUser(msg.userId))
            return false;
        else
            Add(listChatLog, msg, MostLines);
        return true;
    }

    /// <summary>In a guild everybody is heard.</summary>
    public void AddGuildMsg(ChattingMsg msg) => Add(listGuildChatLog, msg, MostLines);

    static void Add(List<ChattingMsg> log, ChattingMsg msg, int most)
    {
        log.Add(msg);
        if (log.Count > most)
            log.RemoveRange(0, log.Count - most);
    }
}
