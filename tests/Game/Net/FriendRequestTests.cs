/*
 * Plays friend requests against the local server and looks at both sides of a friendship, which is
 * kept as two records, one in the book of each player. Meet adds a second player, Edmund, and lays
 * the records out from words such as "friend point, friend"; Side reads them back into the same
 * words, so before and after are written alike. In between, Do sends the packet and gives back
 * what was paid or the error. The other tests work on the list that a FRIEND request has filled
 * and see that points and rewards aren't paid twice.
 */
using Cairnwake.LocalServices;
using WebMassage;
using Player = Cairnwake.LocalServices.Player;

namespace Cairnwake.Tests;

/// <summary>Friends, from the request to the books of both players and back.</summary>
public sealed class FriendRequestTests : DeedTest
{
    /// <summary>
    /// The id of the player that Meet adds. It is 0 until then, so Meet has to run before anything
    /// that uses it.
    /// </summary>
    int edmund;

    static FriendUISet Friends => Hub.FriendUI;

    /// <summary>What the player and Edmund have with each other, the player's side first: nothing, a wish to answer, or a friend.</summary>
    [Theory]
    [InlineData("-, -", "ask", "", "-, wish")]
    [InlineData("-, wish", "ask", "ERR_ASKED")]
    [InlineData("wish, -", "ask", "ERR_ASKS_YOU")]
    [InlineData("friend, friend", "ask", "ERR_FRIENDS")]
    [InlineData("-, -", "ask nobody", "ERR_NOBODY")]
    [InlineData("-, -", "ask one too many", "ERR_MANY_FRIENDS")]
    [InlineData("wish, -", "agree", "", "friend, friend")]
    [InlineData("-, wish", "agree", "ERR_NOT_ASKED")]
    [InlineData("friend, friend", "agree", "ERR_NOT_ASKED")]
    [InlineData("wish, -", "agree to one too many", "ERR_MANY_FRIENDS")]
    [InlineData("wish, -", "decline", "", "-, -")]
    [InlineData("friend, friend", "decline", "ERR_NOT_ASKED")]
    [InlineData("friend, friend", "part", "", "-, -")]
    [InlineData("wish, -", "part", "ERR_NO_FRIENDS")]
    [InlineData("friend, friend", "send", "9 +10", "friend sent, friend point")]
    [InlineData("friend sent, friend", "send", "ERR_TOO_EARLY")]
    [InlineData("wish, -", "send", "ERR_NO_FRIENDS")]
    [InlineData("friend point, friend", "take", "9 +10", "friend, friend")]
    [InlineData("friend, friend point", "take", "ERR_TAKEN")]
    public void Two_players_have_the_same_to_tell(string before, string deed, string paid, string? after = null)
    {
        TQFriendInfo row = Meet(before);
        // The row is put into the client's list by hand, so it can be seen below that an answer of
        // "no friends" or "not asked" takes it out.
        UserInfo.Instance.listFriendInfo.Add(row);
        // Fills Edmund's book and not the player's, with ids from 1000 on, so it is the other side
        // that has no room.
        if (deed.EndsWith("too many"))
            Change(player => Enumerable.Range(0, FriendRules.MostFriends).ToList().ForEach(i => Host.Data.Add(new Friendship { playerId = edmund, friendUserId = 1000 + i })));
        // Taken before the deed, as only the difference counts: one more after a successful
        // "agree", none after anything else.
        int made = Stored.friendAddCount;
        Assert.Equal(paid, Do(deed.Split(' ')[0] switch
        {
            "ask" => new REQUEST_FRIEND(deed == "ask nobody" ? new TQFriendInfo { friendUserId = 12345 } : row),
            "agree" => new FRIEND_ACCEPT(row, false),
            "decline" => new FRIEND_ACCEPT_DELETE(row),
            "part" => new FRIEND_DELETE(row),
            "send" => new FRIEND_SEND_POINT(row, false),
            _ => new FRIEND_RECEIVE_POINT(row, false),
        }));
        if (paid is "ERR_NO_FRIENDS" or "ERR_NOT_ASKED")
            Assert.DoesNotContain(row, UserInfo.Instance.listFriendInfo);
        // Without an expected result both books must read as before, so a refusal may not have
        // changed one side only.
        Assert.Equal(after ?? before, Host.Data.Turn(() => $"{Side(UserInfo.Instance.id, edmund)}, {Side(edmund, UserInfo.Instance.id)}"));
        Assert.Equal(deed == "agree" && after is not null ? 1 : 0, Stored.friendAddCount - made);
        // The row that went into the packet must have been brought up to date as well: after
        // sending, the next time lies ahead, after taking it doesn't, and in neither case is a
        // point waiting.
        if (after is not null && deed is "send" or "take")
            Assert.Equal((deed == "send", true), (row.nextSendPointDate > TimeManager.Instance.GetServerTime(), row.isReceivePoint));
    }

    /// <summary>One after the other, in the order of the list, and one notice at the end.</summary>
    [Fact]
    public void All_who_ask_are_accepted()
    {
        Meet("wish, -");
        Send(new FRIEND(TabFriend.eTYPE.eACCEPT, false));
        // The ids are copied before the request, because the list is empty afterwards. Two others
        // ask besides Edmund.
        int[] asking = [.. Friends.listFriendInfo.Select(row => row.id)];
        Assert.Equal(3, asking.Length);
        int sent = Forms.Count;
        // Only the first is given; with the flag the packet goes on to the next by itself. The
        // second that follows leaves time for the whole chain.
        new FRIEND_ACCEPT(Friends.listFriendInfo[0], true).Send();
        Seconds(1);
        Assert.Equal(asking.Select(id => $"/friend/accept_friend.php requestId={id}"), Forms[sent..]);
        Assert.Equal((0, TextManager.Instance.GetClientText("MSG_FRIENDS_MADE")), (Friends.listFriendInfo.Count, Dialog!.labelMemo.Text));
    }

    [Fact]
    public void Points_are_sent_and_taken_all_at_once()
    {
        Meet("friend point, friend");
        Send(new FRIEND(TabFriend.eTYPE.eLIST, false));
        // This is the window's own list and not a copy, so the later checks see what the requests
        // change in its rows.
        List<TQFriendInfo> friends = Friends.listFriendInfo;
        int waiting = friends.Count(friend => !friend.isReceivePoint);
        Assert.Equal((7, 4), (friends.Count, waiting));
        // Only the waiting points pay, so four of the seven friends bring 4 × 10 = 40. Sending
        // pays for all seven, 70, whether or not they had sent one.
        Assert.Equal($"9 +{waiting * FriendRules.TokensOfPoint}", Do(new FRIEND_RECEIVE_POINT(friends[0], true)));
        Assert.All(friends, friend => Assert.True(friend.isReceivePoint));
        Assert.Equal("9 +70", Do(new FRIEND_SEND_POINT(friends[0], true)));
        // Unlike accepting, this is one single form for all friends, with isAll set.
        Assert.Equal($"/friend/friend_send_point.php friendId={friends[0].id} isAll=1", Forms[^1]);
        Assert.Equal([edmund], friends.Where(friend => friend.isReceivePoint).Select(friend => friend.friendUserId)); // the neighbours answer at once
        Assert.Equal("ERR_TOO_EARLY", Do(new FRIEND_SEND_POINT(friends[0], true)));
        // One frame of 20 hours, after which points may be sent again. For all at once no friend
        // has to be given.
        Frames(1, 20 * 60 * 60);
        Assert.Equal("9 +70", Do(new FRIEND_SEND_POINT(null, true)));
    }

    /// <summary>Or points would come without end.</summary>
    [Fact]
    public void A_new_friendship_brings_no_point_sooner()
    {
        Send(new FRIEND(TabFriend.eTYPE.eLIST, false));
        TQFriendInfo friend = Friends.listFriendInfo[0];
        Do(new FRIEND_SEND_POINT(friend, false));
        Do(new FRIEND_DELETE(friend));
        // This friend comes from the list that was there from the start and says yes at once, so
        // the friendship is whole again without an accept.
        Do(new REQUEST_FRIEND(friend));
        Send(new FRIEND(TabFriend.eTYPE.eLIST, false));
        // Looked up by the player's id, since the friendship has been made anew. The time of the
        // last point must have outlived the old one, so the wait of 20 hours still holds.
        TQFriendInfo again = Friends.listFriendInfo.Single(row => row.friendUserId == friend.friendUserId);
        Assert.Equal("ERR_TOO_EARLY", Do(new FRIEND_SEND_POINT(again, false)));
        Frames(1, 20 * 60 * 60);
        Assert.Equal("9 +10", Do(new FRIEND_SEND_POINT(again, false)));
    }

    [Fact]
    public void Players_are_found_by_name_and_neighbours_say_yes()
    {
        Meet("friend, friend");
        Send(new FRIEND(TabFriend.eTYPE.eRECOMMEND, false));
        // A part of the name is enough, and capitals don't matter: "EDM" finds Edmund.
        Send(new FRIEND_FIND_USER("EDM"));
        Assert.Equal([("Edmund", true)], Friends.listFriendInfo.Select(row => (row.friendName, row.IsFriend)));
        Send(new FRIEND_FIND_USER("Yarrow"));
        TQFriendInfo yarrow = Assert.Single(Friends.listFriendInfo);
        Assert.False(yarrow.IsFriend);
        Do(new REQUEST_FRIEND(yarrow));
        Assert.Equal(TextManager.Instance.GetClientText("MSG_FRIEND_GLAD", "Yarrow"), Dialog!.labelMemo.Text);
        Assert.Equal("friend, friend", Host.Data.Turn(() => $"{Side(UserInfo.Instance.id, yarrow.friendUserId)}, {Side(yarrow.friendUserId, UserInfo.Instance.id)}"));

        int sent = Forms.Count;
        // Asking oneself must not reach the server, so no form may be added.
        new REQUEST_FRIEND(new TQFriendInfo { friendUserId = UserInfo.Instance.id }).Send();
        Seconds(0.3f);
        Assert.Equal(sent, Forms.Count);
    }

    /// <summary>A friend who came later has been brought by the player, who is thanked each time that he has risen.</summary>
    [Fact]
    public void Whoever_brings_friends_is_rewarded()
    {
        Meet("friend, friend");
        // Level 21 opens two rewards and level 30 one more.
        Rise(21);
        Send(new FRIEND(TabFriend.eTYPE.eLIST, false));
        TQFriendInfo row = Friends.listFriendInfo.Single(friend => friend.IsRewardOpen);
        // The values are worked out from left to right: two rewards are paid, the third is
        // refused, and only then is it read whether one is still open.
        Assert.Equal((edmund, "2 +50", "2 +50", "ERR_TAKEN", false), (row.friendUserId, Thank(row), Thank(row), Thank(row), row.IsRewardOpen));
        Rise(30);
        Assert.Equal("2 +50", Thank(row));
        // A friend whom the player hasn't brought pays nothing.
        Assert.Equal("ERR_NO_FRIENDS", Thank(new TQFriendInfo { recommendUserId = Friends.listFriendInfo.First(friend => friend != row).friendUserId }));

        Do(new FRIEND_DELETE(row)); // and a new friendship pays nothing twice
        // Lays a wish of Edmund's into the player's book, as he can't ask by himself. Accepting it
        // makes a new friendship, and what has been paid must still be known.
        Change(player => Host.Data.Add(Sided("wish", player.id, edmund)));
        Send(new FRIEND(TabFriend.eTYPE.eACCEPT, false));
        Do(new FRIEND_ACCEPT(Friends.listFriendInfo.Single(asking => asking.friendUserId == edmund), false));
        Send(new FRIEND(TabFriend.eTYPE.eLIST, false));
        Assert.Equal("ERR_TAKEN", Thank(Friends.listFriendInfo.Single(friend => friend.friendUserId == edmund)));

        string Thank(TQFriendInfo friend) => Do(new RECOMMEND_REWARD(friend));
        // Changes Edmund on the server only; the player's rows don't learn of it before the next
        // answer.
        void Rise(int lvl) => Change(_ => Host.Data.Find<Player>(edmund)!.lvl = lvl);
    }

    /// <summary>The row that the game would show of Edmund.</summary>
    TQFriendInfo Meet(string told)
    {
        TQFriendInfo row = new() { friendName = "Edmund" };
        Change(player =>
        {
            // The new id goes into the field as well as the row, and the loop below already needs
            // it.
            edmund = row.friendUserId = Host.Data.Add(new Player { account = "edmund", name = "Edmund", lastLoginDate = Host.Data.Now }).id;
            // Pairs each word with the owner of the record and the other player: the first is in
            // the player's book about Edmund, the second in Edmund's about the player. A "-" makes
            // no record.
            foreach ((string side, int of, int with) in told.Split(", ").Zip([player.id, edmund], [edmund, player.id]))
                if (side != "-" && Host.Data.Add(Sided(side, of, with)) is { id: var id } && row.id == 0)
                    row.id = id; // the player's own, if there is one
        });
        return row;
    }

    /// <summary>
    /// The words are read by their end. A wish lies in the book of whoever is asked, and
    /// isReceivePoint is 0 while a point is waiting and 1 when there is none. "Sent" sets the next
    /// time an hour ahead.
    /// </summary>
    Friendship Sided(string side, int of, int with) => new()
    {
        playerId = of, friendUserId = with, isAsked = side == "wish" ? 1 : 0, isReceivePoint = side.EndsWith("point") ? 0 : 1,
        nextSendPointDate = side.EndsWith("sent") ? Host.Data.Now.AddHours(1) : default,
    };

    /// <summary>
    /// The opposite of Sided. The pattern wants exactly one record, so "-" is told when there is
    /// none, but also if there were two.
    /// </summary>
    string Side(int of, int with) =>
        Host.Data.Where<Friendship>("data->>'playerId' = $0 and data->>'friendUserId' = $1", of, with) is not [var friend] ? "-"
        : friend.isAsked == 1 ? "wish"
        : "friend" + (friend.nextSendPointDate > Host.Data.Now ? " sent" : "") + (friend.isReceivePoint == 0 ? " point" : "");
}
