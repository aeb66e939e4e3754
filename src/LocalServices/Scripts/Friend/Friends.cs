namespace Cairnwake.LocalServices;

public sealed partial class Player
{
    /// <summary>How many friends were made.</summary>
    public int friendAddCount;
}

/// <summary>A friendship as one of the two has it, or the wish for one; so friends have two of them.</summary>
public sealed class Friendship : Record
{
    public int playerId, friendUserId;

    /// <summary>The other one asks, and the player has not answered yet.</summary>
    public int isAsked;

    /// <summary>0 while a point of the friend's waits.</summary>
    public int isReceivePoint = 1;
    public DateTime nextSendPointDate, regDate;
}

sealed class FriendScripts : Scripts
{
    const int MostRecommended = 10;

    [Script("/friend/friend_list.php")]
    void ListFriends() => Tell("friendInfo", Friendships().Where(friend => friend.isAsked == 0).Select(Row));

    [Script("/friend/accept_list.php")]
    void ListAsking() => Tell("friendAcceptInfo", Friendships().Where(friend => friend.isAsked == 1).Select(Row));

    /// <summary>Those whose level is nearest.</summary>
    [Script("/friend/recommend_list.php")]
    void ListRecommended()
    {
        HashSet<int> known = [Player.id, .. Friendships().Select(friend => friend.friendUserId)];
        Tell("friendRecommendInfo", Everybody().Where(player => !known.Contains(player.id)).OrderBy(player => Math.Abs(player.lvl - Player.lvl)).Take(MostRecommended)
            .Select(player => Row(new Friendship { friendUserId = player.id })));
    }

    /// <summary>The tab reads nothing.</summary>
    [Script("/friend/my_recommend_list.php")]
    void ListRecommendedByMe() { }

    List<Friendship> Friendships() => Data.Where<Friendship>("data->>'playerId' = $0", Player.id);

    object? Row(Friendship friend) => Data.Find<Player>(friend.friendUserId) is not { } other ? null : WithGuild(other, new
    {
        friend.id, friend.friendUserId, friend.nextSendPointDate, friend.isReceivePoint, friend.regDate,
        friendName = other.name, friendLvl = other.lvl, other.faceId, other.borderId, other.lastLoginDate,
    });
}
