namespace WebMassage;

/// <summary>Asks for all letters.</summary>
public sealed class POST : PacketBase
{
    public override void Send() => Post("/post/list.php");

    public override void Recv(WebCall resp, Json json) => User.ParsePost(json);
}

/// <summary>Takes what a letter holds, alone or as one of all.</summary>
public sealed class RECV_POST(PostInfo postInfo, bool isAll) : PacketBase
{
    public override void Send() => Post("/post/receive.php", new Form { { "postId", postInfo.id } });

    public override void Recv(WebCall resp, Json json)
    {
        int level = User.Level;
        MergeItems(json);
        MergeItems(json, "gachaBox");
        MergeUserAndShow(json);
        TellLevelUp(level);
        User.DeletePostInfo(postInfo);
    }

    /// <summary>A letter whose time was over meanwhile goes; among all of them the player needs no word on it.</summary>
    public override void Error(Json json)
    {
        bool isGone = json["errorCode"].Text == "ERR_TAKEN";
        if (isGone)
            User.DeletePostInfo(postInfo);
        if (!isGone || !isAll)
            base.Error(json);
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
