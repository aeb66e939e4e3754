namespace WebMassage;

/// <summary>Opens the mailbox.</summary>
public sealed class POST : PacketBase
{
    public override void Send() => Post("/post/list.php");

    public override void Recv(WebCall resp, Json json)
    {
        User.ParsePost(json);
        MailUISet mailbox = Screens.MailUI;
        mailbox.Object.Active = mailbox.dialog.Active = true; // where it hears of its letters
    }
}

/// <summary>
/// Takes what a letter holds; with isAll, then the next one, until none is left that may be taken. What came is shown
/// together at the end.
/// </summary>
public sealed class RECV_POST(PostInfo postInfo, bool isAll) : PacketBase
{
    public override void Send() => Post("/post/receive.php", new Form { { "postId", postInfo.id } });

    public override void Recv(WebCall resp, Json json)
    {
        int level = User.Level;
        MergeUserAndShow(json);
        MergeItems(json);
        MergeItems(json, "gachaBox");
        TellLevelUp(level);
        Screens.MailUI.AddRecvItem(json);
        GoOn();
    }

    /// <summary>A letter whose time was over meanwhile goes, and doesn't keep the player from the others.</summary>
    public override void Error(Json json)
    {
        bool isGone = json["errorCode"].Text == "ERR_TAKEN";
        if (isGone)
            GoOn();
        else
            Screens.MailUI.LoadReciveDialog();
        if (!isGone || !isAll)
            base.Error(json);
    }

    void GoOn()
    {
        User.DeletePostInfo(postInfo);
        if (isAll && NextToTake(isFirst: false) is { } next)
            new RECV_POST(next, true).Send();
        else
            Screens.MailUI.LoadReciveDialog();
    }

    /// <summary>
    /// Boxes are opened one by one, and what would be lost over a full store can be left for later. Nothing unknown is taken
    /// first, but it may come along.
    /// </summary>
    public static PostInfo? NextToTake(bool isFirst)
    {
        bool isSparing = OptionManager.Instance.GetIntPrefs("post_stamina_except", 1, true) == 1;
        return User.m_listPostInfo.Find(letter => letter.Gift is { itemId: var item }
            && (ItemManager.Instance.GetItemInfo(item) is { } info ? !info.IsBox() : !isFirst)
            && !(isSparing && (ePAY_TYPE)item is ePAY_TYPE.eSTAMINA or ePAY_TYPE.eHT_KEY or ePAY_TYPE.eARENA_KEY));
    }
}
