namespace WebMassage;

/// <summary>A list of friends, which opens the menu or belongs to one of its tabs.</summary>
public sealed class FRIEND(TabFriend.eTYPE type, bool IsInit) : MenuRequest(Script(type), UIManager.eMAINMENU_STATE.eFRIEND, hasNews: false)
{
    public override void Recv(WebCall resp, Json json)
    {
        User.ReadFriends(json);
        base.Recv(resp, json);
    }

    protected override void Open(Json json)
    {
        if (IsInit)
            base.Open(json);
    }

    static string Script(TabFriend.eTYPE type) => type switch
    {
        TabFriend.eTYPE.eRECOMMEND => "/friend/recommend_list.php",
        TabFriend.eTYPE.eACCEPT => "/friend/accept_list.php",
        TabFriend.eTYPE.eMY_RECOMMEND => "/friend/my_recommend_list.php",
        _ => "/friend/friend_list.php",
    };
}

/// <summary>Looks for players by their name.</summary>
public sealed class FRIEND_FIND_USER(string findUserName) : PacketBase
{
    public override void Send() => Post("/friend/find_user.php", new Form { { "findUserName", findUserName } });

    public override void Recv(WebCall resp, Json json)
    {
        if (json.Has("friendRecommendInfo"))
            User.ReadFriends(json);
    }
}

/// <summary>Asks somebody to be a friend, from a list or from the other's profile.</summary>
public sealed class REQUEST_FRIEND(TQFriendInfo friendInfo) : PacketBase
{
    public override void Send()
    {
        if (friendInfo.friendUserId != User.id)
            Post("/friend/request_friend.php", new Form { { "receiveUserId", friendInfo.friendUserId } });
    }

    public override void Recv(WebCall resp, Json json)
    {
        MergeUser(json);
        Guide(GuideAchieveInfo.eTYPE.eFRIEND_REQUEST);
        User.AskedToBeFriend(friendInfo);
        TellResult(json, Markup.Literal(friendInfo.friendName));
        ShowNotices();
    }
}

/// <summary>Something between the player and somebody of the list. If that one has ended it meanwhile, he goes from the list.</summary>
public abstract class FriendRequest : PacketBase
{
    protected abstract TQFriendInfo? Other { get; }

    public override void Error(Json json)
    {
        base.Error(json);
        if (json["errorCode"].Text is "ERR_NO_FRIENDS" or "ERR_NOT_ASKED")
            User.RemoveFriend(Other);
    }
}

/// <summary>Says yes to somebody who asks; with isAll, then to the next one, until nobody asks any more.</summary>
public sealed class FRIEND_ACCEPT(TQFriendInfo friendInfo, bool isAll) : FriendRequest
{
    protected override TQFriendInfo? Other => friendInfo;

    public override void Send() => Post("/friend/accept_friend.php", new Form { { "requestId", friendInfo.id } });

    public override void Recv(WebCall resp, Json json)
    {
        MergeUser(json);
        User.RemoveFriend(json);
        if (!isAll)
            return;
        // One who is still there would be asked for again and again.
        if (User.listFriendInfo.FirstOrDefault() is { } next && next != friendInfo)
            new FRIEND_ACCEPT(next, true).Send();
        else
            TellResult(json);
    }
}

/// <summary>Somebody goes from the list, which the player is told.</summary>
public abstract class FriendEndRequest(string script, string field, TQFriendInfo friendInfo) : FriendRequest
{
    protected override TQFriendInfo? Other => friendInfo;

    public override void Send() => Post(script, new Form { { field, friendInfo.id } });

    public override void Recv(WebCall resp, Json json)
    {
        User.RemoveFriend(json);
        TellResult(json, Markup.Literal(friendInfo.friendName));
    }
}

/// <summary>Says no to somebody who asks.</summary>
public sealed class FRIEND_ACCEPT_DELETE(TQFriendInfo friendInfo) : FriendEndRequest("/friend/accept_delete.php", "requestId", friendInfo);

public sealed class FRIEND_DELETE(TQFriendInfo friendInfo) : FriendEndRequest("/friend/friend_delete.php", "friendId", friendInfo);

/// <summary>Friends give each other points, one of them or all at once.</summary>
public abstract class FriendPointRequest(string script, TQFriendInfo? friendInfo, bool isAll) : FriendRequest
{
    protected override TQFriendInfo? Other => friendInfo;

    public override void Send()
    {
        Form form = [];
        if (friendInfo is not null)
            form.Add("friendId", friendInfo.id);
        form.Add("isAll", isAll);
        Post(script, form);
    }

    public override void Recv(WebCall resp, Json json)
    {
        MergeUser(json);
        if (json.Has("resultCode") && json.Has("friendInfo"))
        {
            if (isAll)
                User.UpdateFriends(json["friendInfo"]);
            else
                friendInfo?.Parse(json["friendInfo"]);
            User.Note(News.Friends);
        }
        ShowNotices();
    }
}

public sealed class FRIEND_SEND_POINT(TQFriendInfo? friendInfo, bool isAll) : FriendPointRequest("/friend/friend_send_point.php", friendInfo, isAll)
{
    public override void Recv(WebCall resp, Json json)
    {
        Guide(GuideAchieveInfo.eTYPE.eFP_SEND);
        base.Recv(resp, json);
    }
}

public sealed class FRIEND_RECEIVE_POINT(TQFriendInfo? friendInfo, bool isAll) : FriendPointRequest("/friend/friend_receive_point.php", friendInfo, isAll);
