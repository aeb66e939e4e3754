namespace Cairnwake.Game;

/// <summary>
/// What somebody says: the player on the right, all others on the left with their faces. A touch of a name or face shows what
/// can be done with the line.
/// </summary>
public sealed class UIChatBox : Component
{
    // Around the words, and from the bubble to what stands beside it.
    const int MarginX = 34, MarginY = 13, Beside = 7, BesideDate = 5;

    /// <summary>A name stands above the others' lines.</summary>
    const int NameHeight = 28;

    const int EmoticonY = 130, EmoticonWidth = 140;
    const float LeftX = -510, RightX = 510;

    [FromLayout] public Widget layoutLeft, layoutRight;
    [FromLayout] public UIUserBorderBox uiUserBorderBox;
    [FromLayout] public Picture bgLeft, bgRight;
    [FromLayout] public Label labelLeftName, labelLeftText, labelLeftRegDate, labelRightText, labelRightRegDate;
    [FromLayout] public SceneObject layoutBtn;
    [FromLayout] public BtnChat btnUserInfo, btnChatBlock, btnEmoticonSkel;

    public ChattingMsg? chatMsg { get; private set; }

    /// <summary>How much room it takes in the list.</summary>
    public int BGHeight { get; private set; }

    /// <summary>An emoticon moves when it comes; one that was there already waits to be touched.</summary>
    public void Load(ChattingMsg msg, float chatY, bool isNew)
    {
        chatMsg = msg;
        SetBtnActive(false);
        bool isOwn = msg.userId == UserInfo.Instance.id;
        (layoutRight.Object.Active, layoutLeft.Object.Active) = (isOwn, !isOwn);
        Pose.Position = new Vector3(isOwn ? RightX : LeftX, chatY, 0);
        (Picture ground, Label text, Label date) = isOwn ? (bgRight, labelRightText, labelRightRegDate) : (bgLeft, labelLeftText, labelLeftRegDate);
        date.Text = msg.regDate;
        text.Text = msg.isEmoticon ? "" : msg.GetMessage(false);
        ground.Object.Active = !msg.isEmoticon;
        (ground.Width, ground.Height) = (text.Width + MarginX, text.Height + MarginY);
        (int width, int height) = msg.isEmoticon ? (EmoticonWidth, EmoticonY) : (ground.Width, ground.Height);
        int side = isOwn ? -1 : 1;
        Vector3 corner = ground.Pose.Position;
        date.Pose.Position = new Vector3(corner.X + side * (width + Beside), corner.Y - height, 0);
        BGHeight = height + (isOwn ? 0 : NameHeight);
        btnEmoticonSkel.Object.Active = msg.isEmoticon;
        if (msg.isEmoticon)
        {
            btnEmoticonSkel.Pose.Position = new Vector3(corner.X + side * EmoticonWidth / 2, corner.Y - EmoticonY / 2, 0);
            btnEmoticonSkel.Play(msg.EmoticonNum, isNew);
        }
        if (isOwn)
            return;
        labelLeftName.Text = msg.IsNoti ? "" : msg.GetUserNameNormal();
        uiUserBorderBox.Object.Active = msg.userId != 0; // some notices are about nobody
        uiUserBorderBox.Load(msg.FaceId, msg.BorderId, false, 0);
        layoutBtn.Pose.Position = date.Pose.Position + new Vector3(date.Width + BesideDate, 0, 0);
    }

    /// <summary>Of one line at a time.</summary>
    public void ToggleButtons()
    {
        bool wasOpen = layoutBtn.Active;
        Object.GetAbove<ChatUISet>()!.SetChatBtnActive(false);
        SetBtnActive(!wasOpen);
    }

    void ClickFace()
    {
        SoundManager.PlayUi("se_button");
        ToggleButtons();
    }

    /// <summary>Shows or hides what can be done with the line. In a battle nobody's profile can be opened, and in the guild nobody is blocked.</summary>
    public void SetBtnActive(bool isActive)
    {
        layoutBtn.Active = isActive;
        if (!isActive || chatMsg is null)
            return;
        btnUserInfo.SetLock(!BtnChat.CanVisit);
        btnChatBlock.Object.Active = !chatMsg.isGuildChat;
        btnChatBlock.SetLock(ChattingManager.Instance.IsBlockUser(chatMsg.userId));
    }
}

/// <summary>A text of the chat with links in it: players, things, and the game's own page.</summary>
public sealed class LabelChatLog : Component
{
    protected override void Clicked()
    {
        if (Get<Label>()!.LinkAt(World.Touches.Point)?.Split(';') is not { } link)
            return;
        SoundManager.PlayUi("se_button");
        UIManager hub = UIManager.Instance;
        int id = link.Length > 1 && int.TryParse(link[1], out int number) ? number : 0;
        switch (link[0])
        {
            case "dicItemInfo": hub.LoadDicItemInfo(ItemManager.Instance.GetItemInfo(id), 0, false); break;
            case "userItemInfo": hub.LoadDicItemInfo(ChattingManager.Instance.dicItemInfo.GetValueOrDefault(id)?.itemInfo, 0, false); break;
            case "userInfo" when Object.GetAbove<UIChatBox>().Alive() is { } box: box.ToggleButtons(); break;
            case "userInfo": BtnChat.Visit(id); break;
            case "review": World.Device.OpenPage(UtilFunc.GetMarketURL()); break;
        }
    }
}
