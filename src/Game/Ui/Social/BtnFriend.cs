/*
 * Turns a click into at most one friend request, chosen by the button's type and by where the
 * button stands. Inside a friend's row ForOne acts on that friend; elsewhere ForAll acts on the
 * list of the page. Both return null when there is nothing to do, and Clicked sends whatever else
 * comes back. Give adds the showing of rewards to requests about points.
 */
using WebMassage;

namespace Cairnwake.Game;

/// <summary>What can be done with a friend, or with all of them.</summary>
public sealed class BtnFriend : Component
{
    public enum eTYPE
    {
        ePOINT_ALL_SEND, eFRIEND_SEARCH, eALL_ACCEPT, eFRIEND_DELETE, ePOINT_SEND, eFRIEND_ACCEPT, eREQUEST_FRIEND, eACCEPT_DELETE, eVIEW_USER_INFO,
        eRECOMMEND_REWARD, ePOINT_ALL_RECEIVE,
    }

    public eTYPE type;

    [FromLayout] public Label labelText;

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        FriendUISet page = Object.GetAbove<FriendUISet>()!;
        // The row decides, not the type: the same type can mean something in one place and nothing
        // in the other.
        if ((Object.GetAbove<UIFriendBox>().Alive() is { } row ? ForOne(row.friendInfo) : ForAll(page)) is { } request)
            request.Send();
    }

    PacketBase? ForAll(FriendUISet page)
    {
        List<TQFriendInfo> friends = page.listFriendInfo;
        // A request for all still names one friend, the first to whom it applies, and says true
        // for all. If there is no such friend, nothing is sent.
        return type switch
        {
            eTYPE.ePOINT_ALL_SEND when friends.Find(friend => friend.IsPointOpen) is { } first => Give(new FRIEND_SEND_POINT(first, true)),
            eTYPE.ePOINT_ALL_RECEIVE when friends.Find(friend => !friend.isReceivePoint) is { } first => Give(new FRIEND_RECEIVE_POINT(first, true)),
            eTYPE.eALL_ACCEPT when friends.Count > 0 => new FRIEND_ACCEPT(friends[0], true),
            eTYPE.eFRIEND_SEARCH when page.tabType == TabFriend.eTYPE.eRECOMMEND => new FRIEND_FIND_USER(page.inputSearchName.Value).Then(page, _ => page.Load(page.tabType)),
            _ => null,
        };
    }

    PacketBase? ForOne(TQFriendInfo? friend)
    {
        switch (type)
        {
            // Stands first so that the cases below can read the friend.
            case var _ when friend is null: return null;
            // One button does both: a point that waits is received first, and only a friend
            // without one can be sent a point.
            case eTYPE.ePOINT_SEND when !friend.isReceivePoint: return Give(new FRIEND_RECEIVE_POINT(friend, false));
            case eTYPE.ePOINT_SEND when friend.IsPointOpen: return Give(new FRIEND_SEND_POINT(friend, false));
            case eTYPE.eFRIEND_ACCEPT: return new FRIEND_ACCEPT(friend, false);
            case eTYPE.eACCEPT_DELETE: return new FRIEND_ACCEPT_DELETE(friend);
            case eTYPE.eREQUEST_FRIEND: return new REQUEST_FRIEND(friend);
            case eTYPE.eRECOMMEND_REWARD when friend.recommendUserId != 0: return new RECOMMEND_REWARD(friend).Then(this, answer => UIManager.Instance.ShowRewards(answer, "CODE_695", "se_item_buy"));
            // The friend's own id goes first, and the recommending one stands in when it is 0: (0,
            // 104) shows user 104. With both 0 there is nobody to show.
            case eTYPE.eVIEW_USER_INFO when (friend.friendUserId, friend.recommendUserId) is not (0, 0):
                return new VIEW_USER_INFO(friend.friendUserId != 0 ? friend.friendUserId : friend.recommendUserId, false);
            case eTYPE.eFRIEND_DELETE:
                TextManager texts = TextManager.Instance;
                DialogManager.Ask(texts.GetClientText("CODE_538", Markup.Literal(friend.friendName)), UIDialogBtn.eBTN_TYPE.eFRIEND_DELETE,
                    () => new FRIEND_DELETE(friend), texts.GetClientText("CODE_539"));
                // The dialog was given a function that makes the request, so there is nothing for
                // Clicked to send.
                return null;
            default: return null;
        }
    }

    /// <summary>Friends give each other points, which are good for both.</summary>
    PacketBase Give(FriendPointRequest points) => points.Then(this, answer =>
    {
        // An answer without a result code brings no reward window.
        if (answer.Has("resultCode"))
            UIManager.Instance.ShowRewards(answer, "CODE_380");
    });
}
