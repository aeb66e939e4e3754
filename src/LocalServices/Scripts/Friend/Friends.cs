/*
 * Keeps friendships, the wishes for them, the points that friends send each other and the rewards
 * for bringing someone to the game. A wish is a single Friendship owned by the player who was
 * asked; Befriend turns it into a friendship and adds the matching record for the other side. From
 * then on each side has its own dates, flags and steps, and Between finds either one by the order
 * of its arguments. Unfriend deletes both, after Remember has saved on the players what a new
 * friendship must take over.
 */
namespace Cairnwake.LocalServices;

public sealed partial class Player
{
    /// <summary>How many friends were made.</summary>
    public int friendAddCount;

    /// <summary>From when on those who were friends can get a point again. A new friendship doesn't hurry it.</summary>
    [Unsent]
    public Dictionary<int, DateTime> nextPoints = [];

    /// <summary>How many rewards were taken for having brought those who were friends to the game.</summary>
    [Unsent]
    public Dictionary<int, int> thankedFor = [];
}

/// <summary>A friendship as one of the two has it, or the wish for one; so friends have two of them.</summary>
public sealed class Friendship : Record
{
    [Indexed]
    public int playerId, friendUserId;

    /// <summary>The other one asks, and the player has not answered yet.</summary>
    public int isAsked;

    /// <summary>0 while a point of the friend's waits.</summary>
    public int isReceivePoint = 1;
    /// <summary>
    /// From nextSendPointDate on, the record's owner may send the friend a point again.
    /// </summary>
    public DateTime nextSendPointDate, regDate;

    /// <summary>How many rewards were taken for having brought the friend to the game.</summary>
    public int step;
}

public abstract partial class Scripts
{
    /// <summary>
    /// Holds unanswered wishes as well as friendships, so callers must look at isAsked to tell them
    /// apart.
    /// </summary>
    protected List<Friendship> Friendships(Player player) => Data.Where<Friendship>("data->>'playerId' = $0", player.id);

    /// <summary>What one player has with another.</summary>
    protected Friendship? Between(int playerId, int otherId) => Data.Where<Friendship>("data->>'playerId' = $0 and data->>'friendUserId' = $1", playerId, otherId).FirstOrDefault();

    /// <summary>Lights the button that leads to the friends.</summary>
    protected void LightFriends(Player player) => Signal(player, "OnReceiveFriendPoint");
}

sealed class FriendScripts : Scripts
{
    const int MostListed = 10;

    [Script("/friend/friend_list.php")]
    void ListFriends()
    {
        // Split once into friends (true) and those who wait for an answer (false). A lookup gives
        // an empty sequence for a missing key, so neither side needs a check.
        ILookup<bool, Friendship> friends = Friendships(Player).ToLookup(friend => friend.isAsked == 0);
        Tell("friendInfo", Rows(friends[true]));
        if (friends[false].Any())
            TellOfPlayer("isFriendRequest", 1);
    }

    [Script("/friend/accept_list.php")]
    void ListAsking() => Tell("friendAcceptInfo", Rows(Friendships(Player).Where(friend => friend.isAsked == 1)));

    /// <summary>Those whose level is nearest, without friends and whoever asks or was asked.</summary>
    [Script("/friend/recommend_list.php")]
    void ListRecommended()
    {
        MeetNeighbours();
        // The player's own records cover friends and those who ask; the records of others cover
        // those whom the player asked. The player's own id keeps the list from being empty, which
        // "not in" needs here.
        HashSet<int> known = [Player.id, .. Friendships(Player).Select(friend => friend.friendUserId),
            .. Data.Where<Friendship>("data->>'friendUserId' = $0", Player.id).Select(friend => friend.playerId)];
        string others = $"id not in ({string.Join(',', known)}) and data->>'lvl'";
        // Ten from each side are enough, since the nearest ten can't include more than ten from
        // one side. For a player of level 20, levels 19, 22 and 15 then come in the order 19, 22,
        // 15.
        List<Player> above = Data.Look<Player>($"{others} >= $0 order by data->>'lvl' limit $1", Player.lvl, MostListed);
        List<Player> below = Data.Look<Player>($"{others} < $0 order by data->>'lvl' desc limit $1", Player.lvl, MostListed);
        Tell("friendRecommendInfo", Rows(above.Concat(below).OrderBy(player => Math.Abs(player.lvl - Player.lvl)).ThenBy(player => player.id).Take(MostListed)
            .Select(player => new Friendship { friendUserId = player.id })));
    }

    /// <summary>The tab reads nothing.</summary>
    [Script("/friend/my_recommend_list.php")]
    void ListRecommendedByMe() { }

    [Script("/friend/find_user.php")]
    void Find()
    {
        MeetNeighbours();
        // Looks for the text anywhere in the name, in either case; instr takes % and _ as plain
        // characters. Anyone already known is shown with the existing record, others with a blank
        // one that isn't stored.
        Tell("friendRecommendInfo", Rows(Data.Look<Player>("id in (select id from Player where instr(lower(data->>'name'), lower($0)) > 0) order by id limit $1", Text("findUserName"), MostListed)
            .Select(player => Between(Player.id, player.id) ?? new Friendship { friendUserId = player.id })));
    }

    /// <summary>The neighbours are glad about everybody who asks them.</summary>
    [Script("/friend/request_friend.php")]
    void Ask()
    {
        Player other = Data.Find<Player>(Int("receiveUserId")) ?? throw new Refusal("ERR_NOBODY");
        if (other == Player)
            throw new Refusal("ERR_2");
        // A record of the player's own means that the other one asks or that they are friends
        // already, and isAsked tells which.
        if (Between(Player.id, other.id) is { } known)
            throw new Refusal(known.isAsked == 1 ? "ERR_ASKS_YOU" : "ERR_FRIENDS");
        // Friends have been ruled out above, so a record on the other side can only be the
        // player's own unanswered wish.
        if (Between(other.id, Player.id) is not null)
            throw new Refusal("ERR_ASKED");
        RefuseCrowd(Player, other);
        // The wish belongs to the one who is asked, so it turns up in that player's accept list.
        Friendship wish = Data.Add(new Friendship { playerId = other.id, friendUserId = Player.id, isAsked = 1, regDate = Now });
        if (other.IsNeighbour)
            Befriend(other, wish, Player);
        else
            Tell(other, ChattingMsg.eCHAT_TYPE.eADD_FRIEND);
        Tell("resultCode", other.IsNeighbour ? "MSG_FRIEND_GLAD" : "MSG_FRIEND_ASKED");
    }

    [Script("/friend/accept_friend.php")]
    void Agree()
    {
        Friendship wish = Own("requestId", isAsked: 1);
        Player other = Data.Find<Player>(wish.friendUserId) ?? throw new Refusal("ERR_NOBODY");
        RefuseCrowd(Player, other);
        Befriend(Player, wish, other);
        LightFriends(other);
        Tell(other, ChattingMsg.eCHAT_TYPE.eFRIEND_MADE);
        // Takes the wish off the game's list of requests. The record itself lives on, since
        // Befriend made it the player's half of the friendship.
        Tell("deleteFriendInfo", new { wish.id });
        Tell("resultCode", "MSG_FRIENDS_MADE");
    }

    [Script("/friend/accept_delete.php")]
    void Decline()
    {
        End(Own("requestId", isAsked: 1));
        Tell("resultCode", "MSG_FRIEND_DECLINED");
    }

    [Script("/friend/friend_delete.php")]
    void Unfriend()
    {
        Friendship friend = Own("friendId");
        // Must come before the records are deleted, and is done for both sides, as each has its
        // own date and steps.
        Remember(Player, friend);
        if (Between(friend.friendUserId, Player.id) is { } other)
        {
            if (Data.Find<Player>(other.playerId) is { } left)
                Remember(left, other);
            Data.Delete(other);
        }
        End(friend);
        Tell("resultCode", "MSG_FRIEND_PARTED");
    }

    /// <summary>The neighbours send one back at once.</summary>
    [Script("/friend/friend_send_point.php")]
    void SendPoints()
    {
        List<Friendship> friends = Chosen(friend => friend.nextSendPointDate <= Now, "ERR_TOO_EARLY");
        foreach (Friendship friend in friends)
        {
            // Set even if the friend's record or player can't be found, so the sender has to wait
            // either way.
            friend.nextSendPointDate = FriendRules.NextPoint(Now);
            // The flag goes on the friend's record, because the point waits for the friend and not
            // for the sender.
            if (Between(friend.friendUserId, Player.id) is { } other)
                other.isReceivePoint = 0;
            if (Data.Find<Player>(friend.friendUserId) is not { } receiver)
                continue;
            // The point sent back waits on the sender's own record, to be collected through
            // TakePoints.
            if (receiver.IsNeighbour)
                friend.isReceivePoint = 0;
            else
                LightFriends(receiver);
        }
        Player.Did(Deed.SendFriendPoint, friends.Count);
        TellPoints(friends);
    }

    [Script("/friend/friend_receive_point.php")]
    void TakePoints()
    {
        List<Friendship> friends = Chosen(friend => friend.isReceivePoint == 0, "ERR_TAKEN");
        friends.ForEach(friend => friend.isReceivePoint = 1);
        TellPoints(friends);
    }

    /// <summary>One friend or all, as far as the time has come for them.</summary>
    List<Friendship> Chosen(Predicate<Friendship> isTime, string refusal)
    {
        // With isAll, friends whose time hasn't come are passed over, and the refusal comes if
        // nobody is left. A single friend whose time hasn't come is refused by the same check.
        List<Friendship> friends = (Flag("isAll") ? Friendships(Player).FindAll(friend => friend.isAsked == 0) : [Own("friendId")]).FindAll(isTime);
        return friends.Count > 0 ? friends : throw new Refusal(refusal);
    }

    void TellPoints(List<Friendship> friends)
    {
        // Sending pays tokens just as taking does, since SendPoints and TakePoints both end here.
        Give(ePAY_TYPE.eFRIEND_TOKEN, friends.Count * FriendRules.TokensOfPoint);
        var told = friends.Select(friend => new { friend.id, friend.nextSendPointDate, friend.isReceivePoint });
        // The game gets a list for all and a single object for one. First finds something because
        // Chosen refuses an empty result.
        Tell("friendInfo", Flag("isAll") ? told : told.First());
        Tell("resultCode", "CODE_380");
    }

    [Script("/friend/recommend_reward.php")]
    void RewardRecommendation()
    {
        if (Between(Player.id, Int("rewardUserId")) is not { isAsked: 0 } friend || Data.Find<Player>(friend.friendUserId) is not { } other || !HasBrought(other))
            throw new Refusal("ERR_NO_FRIENDS");
        // Rewards grow with the friend's level, and each request takes one. If the level allows 3
        // and step is 1, two more can be taken.
        if (friend.step >= FriendRules.Rewards(other.lvl))
            throw new Refusal("ERR_TAKEN");
        friend.step++;
        Give(ePAY_TYPE.eCASH_STONE, FriendRules.CashOfReward);
    }

    /// <summary>Friends show each other the game, so whoever came later was brought by the other one.</summary>
    bool HasBrought(Player other) => !other.IsNeighbour && other.id > Player.id;

    /// <summary>
    /// The id comes from the game, so the record must belong to this player and be in the expected
    /// state: 1 for a wish, 0 for a friendship.
    /// </summary>
    Friendship Own(string field, int isAsked = 0) =>
        Data.Find<Friendship>(Int(field)) is { } friend && friend.playerId == Player.id && friend.isAsked == isAsked ? friend
        : throw new Refusal(isAsked == 1 ? "ERR_NOT_ASKED" : "ERR_NO_FRIENDS");

    void End(Friendship friend)
    {
        Data.Delete(friend);
        Tell("deleteFriendInfo", new { friend.id });
    }

    /// <summary>Or a new friendship would pay again.</summary>
    void Remember(Player player, Friendship ended)
    {
        // With no step taken there is nothing to keep, and the dictionary gets no entry.
        if (ended.step > 0)
            player.thankedFor[ended.friendUserId] = ended.step;
        // Dates that have passed hold nobody back any more, so they are dropped here. The keys are
        // copied first, as the dictionary changes in the loop.
        foreach (int past in player.nextPoints.Where(point => point.Value <= Now).Select(point => point.Key).ToArray())
            player.nextPoints.Remove(past);
        if (ended.nextSendPointDate > Now)
            player.nextPoints[ended.friendUserId] = ended.nextSendPointDate;
    }

    /// <summary>
    /// Counts friendships alone; wishes that wait for an answer take up no place.
    /// </summary>
    void RefuseCrowd(params Player[] players)
    {
        if (players.Any(player => Friendships(player).Count(friend => friend.isAsked == 0) >= FriendRules.MostFriends))
            throw new Refusal("ERR_MANY_FRIENDS");
    }

    /// <summary>What was a wish is a friendship now, and the other one has it too.</summary>
    void Befriend(Player player, Friendship wish, Player other)
    {
        (wish.isAsked, wish.regDate) = (0, Now);
        Friendship back = Data.Add(new Friendship { playerId = other.id, friendUserId = player.id, regDate = Now });
        // Pairs each record with its owner, to bring back what Remember saved. Someone never
        // befriended before has no entry and gets the default date, which lets a point be sent at
        // once, and step 0. With 2 steps remembered, the next reward is the third.
        foreach ((Friendship friendship, Player friend) in ((Friendship, Player)[])[(wish, player), (back, other)])
            (friendship.nextSendPointDate, friendship.step) = (friend.nextPoints.GetValueOrDefault(friendship.friendUserId), friend.thankedFor.GetValueOrDefault(friendship.friendUserId));
        foreach (Player friend in (Player[])[player, other])
        {
            friend.friendAddCount++;
            friend.Did(Deed.MakeFriend);
        }
    }

    /// <summary>Without those who are not here any more.</summary>
    IEnumerable<object> Rows(IEnumerable<Friendship> friends) =>
        from friend in friends
        let other = Data.Look<Player>("id = $0", friend.friendUserId).FirstOrDefault()
        where other is not null
        select WithGuild(other, new
        {
            // Suggested players come with records that were never stored. The tests for an id
            // above 0 keep those from passing as friends or as brought to the game.
            friend.id, friend.friendUserId, friend.nextSendPointDate, friend.isReceivePoint, friend.regDate, isFriend = friend.id > 0 && friend.isAsked == 0,
            friend.step, recommendUserId = friend.id > 0 && HasBrought(other) ? other.id : 0,
            friendName = other.name, friendLvl = other.lvl, other.faceId, other.borderId, lastLoginDate = LastSeen(other), isHere = IsHere(other),
        });
}
