using static Cairnwake.Game.ChattingManager;
using static Cairnwake.Game.TabChatType.eTYPE;

namespace Cairnwake.Game;

/// <summary>The chat, over the town and over a battle, which waits meanwhile: notices above, and below them what is said to all or in the guild.</summary>
[Screen("ui_chat", ScreenPlace.Front, IsWindow = true)]
public sealed class ChatUISet : Component
{
    const int Space = 15;

    /// <summary>So many lines are kept, and so many stay to be scrolled to.</summary>
    const int MostBoxes = 50;

    [FromLayout] TabGroup tabs;
    [FromLayout] public TabChatType tabNormal, tabGuild;
    [FromLayout] public Choice popupRoom;
    [FromLayout] public BtnChat btnEmoticon, btnBlockList;
    [FromLayout] public BtnChatSend btnChatSend;
    [FromLayout] public TextField inputChat;
    [FromLayout] public ScrollArea scrollChat, scrollNoti;
    [FromLayout] public Label labelNotiLog, labelState;
    [FromLayout] public SceneObject layoutEmoticon;
    [FromLayout] public UIChatBlockList UIChatBlockList;
    CGameObjectPool<UIChatBox> m_ChatBoxPool = null!;
    float moveY;

    public TabChatType.eTYPE tabType { get; private set; }

    /// <summary>The lines that are shown, the newest last.</summary>
    public List<UIChatBox> listChatBox { get; } = [];

    static ChattingManager Server => ChattingManager.Instance;

    protected override void Created()
    {
        m_ChatBoxPool = new(10, MakeBox, box => box.Object.Active = false, box => box.Object.Active = true);
        inputChat.Limit = MostLetters;
        popupRoom.Font = UtilFunc.GetFont("font_main")!;
        popupRoom.Entries = [NameOf(eCHANNEL_TYPE.eGLOBAL), NameOf(eCHANNEL_TYPE.eREGION)];
        layoutEmoticon.Active = UIChatBlockList.Object.Active = false;
    }

    UIChatBox MakeBox() => World.Assets.Find<Layout>("ui_chat_box")!.Make(scrollChat.Object).Get<UIChatBox>()!;

    protected override void Enabled() => Pause(true);

    protected override void Disabled() => Pause(false);

    static void Pause(bool isPaused)
    {
        if (TQSceneManager.Instance.CurrentScene is SceneDungeon)
            PlayManager.Instance.OnPause = isPaused;
    }

    void Close() => UIManager.Close(this);

    // ---- what is shown

    /// <summary>Shows what all say, or the guild's room. The game remembers which for the next time.</summary>
    public void Load(TabChatType.eTYPE type, bool IsInit)
    {
        tabType = type;
        OptionManager.Instance.Save("chatType", (int)type, true);
        UIChatBlockList.Object.Active = layoutEmoticon.Active = false;
        tabs.Choose<TabChatType>(tab => tab.type == type);
        btnBlockList.Object.Active = type == eNORMAL;
        popupRoom.Object.Active = type == eNORMAL && HasChannels;
        LoadChannel();
        if (type == eNORMAL)
            LoadChat();
        else if (!Server.GuildChatRefresh())
            LoadGuildChat();
        LoadNoti();
        if (IsInit)
            tabs.StartAni();
    }

    /// <summary>The connection is new, and so is all that was said.</summary>
    public void Reload() => Load(tabType, false);

    /// <summary>The connection is lost. What was said can still be read.</summary>
    public void Lose()
    {
        LoadNoti();
        LoadState();
    }

    /// <summary>The last notice is that the chat is out of reach, for as long as it is. With whom all talk doesn't hold in the guild's room.</summary>
    public void LoadNoti()
    {
        ChattingMsg[] away = Server.isChat ? [] : [new() { type = ChattingMsg.eCHAT_TYPE.eNOTI, msg = TextManager.Instance.GetClientText("CHAT_AWAY") }];
        IEnumerable<ChattingMsg> told = Server.listNotiLog.Where(msg => tabType == eNORMAL || msg.type != ChattingMsg.eCHAT_TYPE.eCHANNEL);
        labelNotiLog.Text = string.Join("\r\n", told.Concat(away).Select(msg => msg.GetMessage(false)));
        GoToEnd(scrollNoti);
    }

    public void LoadChannel()
    {
        if (HasChannels && tabType == eNORMAL)
            popupRoom.Value = NameOf(Channel);
    }

    void ChangeRoom()
    {
        if (HasChannels)
            Server.ChangeRoom(popupRoom.Index == 0 ? eCHANNEL_TYPE.eGLOBAL : eCHANNEL_TYPE.eREGION);
    }

    public void LoadChat() => LoadLines(Server.listChatLog);

    public void LoadGuildChat() => LoadLines(Server.listGuildChatLog);

    void LoadLines(List<ChattingMsg> log)
    {
        m_ChatBoxPool.RestorePool();
        listChatBox.Clear();
        moveY = 0;
        foreach (ChattingMsg msg in log)
            AddBox(msg, isNew: false);
        GoToEnd(scrollChat);
        LoadState();
    }

    /// <summary>Whether something can be said, and where nobody has said anything, that it is quiet.</summary>
    void LoadState()
    {
        labelState.Text = Server.isChat && listChatBox.Count == 0 ? TextManager.Instance.GetClientText("CHAT_QUIET") : "";
        btnChatSend.Load();
        btnEmoticon.Load();
    }

    /// <summary>Something new. Whoever has scrolled up to read goes on reading, unless the line is the player's own.</summary>
    public void AddChat(ChattingMsg msg)
    {
        ScrollArea scroll = msg.IsNoti ? scrollNoti : scrollChat;
        bool isAtEnd = IsAtEnd(scroll) || msg.userId == UserInfo.Instance.id && !msg.IsNoti;
        if (msg.IsNoti)
            labelNotiLog.Text += (labelNotiLog.Text.Length > 0 ? "\r\n" : "") + msg.GetMessage(false);
        else
            AddBox(msg, isNew: true);
        if (isAtEnd)
            GoToEnd(scroll);
        else
            scroll.Refresh();
        LoadState();
    }

    static void GoToEnd(ScrollArea scroll)
    {
        scroll.Refresh();
        scroll.Amount = Vector2.One;
    }

    static bool IsAtEnd(ScrollArea scroll) => Widget.AreaOf(scroll.Object, scroll.Pose) is not { } content || scroll.View.Y <= content.Y + Space;

    void AddBox(ChattingMsg msg, bool isNew)
    {
        UIChatBox box = m_ChatBoxPool.pop()!;
        box.Load(msg, moveY, isNew);
        moveY -= box.BGHeight + Space;
        listChatBox.Add(box);
        if (listChatBox.Count <= MostBoxes)
            return;
        m_ChatBoxPool.push(listChatBox[0]);
        listChatBox.RemoveAt(0);
    }

    /// <summary>Shows or hides what can be done with a line, on all of them.</summary>
    public void SetChatBtnActive(bool isActive) => listChatBox.ForEach(box => box.SetBtnActive(isActive));

    /// <summary>Fills the list of those whom the player has blocked anew, if it is shown.</summary>
    public void LoadBlockList()
    {
        if (UIChatBlockList.Object.Active)
            UIChatBlockList.Load();
    }

    // ---- what the player says

    /// <summary>The enter key does what the button does.</summary>
    void InputChat() => Server.SendChat(tabType, 0);

    public void SelectEmoticon(int index) => Server.SendChat(tabType, index);

    /// <summary>Any touch beside the list closes it.</summary>
    public void OpenEmoticonList()
    {
        layoutEmoticon.Active = true;
        Run(CloseEmoticonList(new Aside(layoutEmoticon)));
    }

    Steps CloseEmoticonList(Aside aside)
    {
        using IDisposable open = UIManager.Instance.HoldList(() => layoutEmoticon.Active = false);
        while (layoutEmoticon.Active && !aside.IsTouched)
            yield return Wait.Frame;
        layoutEmoticon.Active = false;
    }

    [Sample]
    void Sample()
    {
        UserInfo user = UserInfo.Instance;
        (int Who, string Name, int Rank, string Words)[] said =
        [
            (user.id, user.name, 17, "Take mine! It has burned since the first night on the road."), (12, "Tobias", 240, "[ff0000]I would, but my lamp is out."),
            (13, "Isolde", 2, "{emoticon}5"), (11, "Maren", 1, "Who comes along to the fissure? I still need a ranger."),
        ];
        string lines = string.Join(',', said.Select(line =>
            $$"""{"msg":"{{line.Words}}","userId":{{line.Who}},"userName":"{{line.Name}}","userRank":"{{line.Rank}}","faceId":{{line.Who % 5 + 1}},"borderId":2,"regDate":"12-24 18:05"}"""));
        Server.InitChat();
        Server.Hear("OnSetUserData", $$"""{"type":2,"chat":[{{lines}},{"type":32,"dungeonId":101,"userId":11,"userName":"Maren"}]}""");
        Load(eNORMAL, true);
    }
}

/// <summary>A tab of the chat.</summary>
public sealed class TabChatType : UITabBase
{
    public enum eTYPE { eNORMAL, eGUILD }

    public eTYPE type;

    protected override void Open()
    {
        ChatUISet chat = Object.GetAbove<ChatUISet>()!;
        if (type == eGUILD && UserInfo.Instance.guildInfo.Id == 0)
            UIManager.Instance.SetAdminNoti(TextManager.Instance.GetClientText("CODE_1360"));
        else if (chat.tabType != type)
            chat.Load(type, false);
    }
}

/// <summary>Sends what is written.</summary>
public sealed class BtnChatSend : Component
{
    Routine? handleNextSend;

    protected override void Enabled() => Load();

    /// <summary>Locked until the player can say something again.</summary>
    public void Load()
    {
        handleNextSend?.Stop();
        handleNextSend = Run(ChattingManager.Instance.LockUntilNext(this));
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        ChattingManager.Instance.SendChat(Object.GetAbove<ChatUISet>()!.tabType, 0);
    }
}
