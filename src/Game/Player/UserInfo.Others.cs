namespace Cairnwake.Game;

/// <summary>The people around the player, as the server last told of them.</summary>
public sealed partial class UserInfo
{
    /// <summary>Whom the friends' menu lists: friends, those who ask to be one, or those who are proposed.</summary>
    public List<TQFriendInfo> listFriendInfo { get; } = [];

    /// <summary>An answer lists friends, those who ask to be one, or others.</summary>
    public void ReadFriends(Json answer)
    {
        listFriendInfo.Clear();
        foreach (string list in (string[])["friendInfo", "friendAcceptInfo", "friendRecommendInfo"])
            listFriendInfo.Append(answer[list]);
        Note(News.Friends);
    }

    /// <summary>Takes over what an answer tells of some of them.</summary>
    public void UpdateFriends(Json json)
    {
        foreach (Json entry in json)
            listFriendInfo.Find(friend => friend.id == entry["id"].Int)?.Parse(entry);
        Note(News.Friends);
    }

    /// <summary>Drops the one whose request or friendship an answer has ended.</summary>
    public void RemoveFriend(Json json) =>
        RemoveFriend(json.Has("deleteFriendInfo") ? listFriendInfo.Find(friend => friend.id == json["deleteFriendInfo"]["id"].Int) : null);

    public void RemoveFriend(TQFriendInfo? gone)
    {
        if (gone is not null)
        {
            listFriendInfo.Remove(gone);
            AskedToBeFriends.Remove(gone.friendUserId); // and can be asked again
        }
        Note(News.Friends);
    }

    /// <summary>The player has asked somebody, who is nobody to be proposed any more.</summary>
    public void AskedToBeFriend(TQFriendInfo other)
    {
        AskedToBeFriends.Add(other.friendUserId);
        listFriendInfo.RemoveAll(friend => friend.friendUserId == other.friendUserId);
        Note(News.Friends);
    }

    /// <summary>Who was asked, and may still be thinking about it.</summary>
    public HashSet<int> AskedToBeFriends { get; } = [];

    /// <summary>The server tells whether somebody is still thinking.</summary>
    public void Remember(int otherId, bool isAsked) => _ = isAsked ? AskedToBeFriends.Add(otherId) : AskedToBeFriends.Remove(otherId);

    /// <summary>The guild whose page is open, which may be another than the player's own.</summary>
    public GuildInfo ShownGuild { get; } = new();
}
