namespace Cairnwake.Game;

/// <summary>The people around the player, as the server last told of them.</summary>
public sealed partial class UserInfo
{
    /// <summary>Whom the friends' menu lists: friends, those who ask to be one, or those who are proposed.</summary>
    public List<TQFriendInfo> listFriendInfo { get; } = [];

    /// <summary>Who was asked since the login, and may still be thinking about it.</summary>
    public HashSet<int> AskedToBeFriends { get; } = [];

    /// <summary>The guild whose page is open, which may be another than the player's own.</summary>
    public GuildInfo ShownGuild { get; } = new();
}
