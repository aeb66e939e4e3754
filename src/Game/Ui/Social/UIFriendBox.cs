namespace Cairnwake.Game;

/// <summary>Somebody in a list of friends.</summary>
public sealed class UIFriendBox : Component
{
    public TQFriendInfo friendInfo { get; set; } = new();

    public void Load(TabFriend.eTYPE eType, TQFriendInfo friendInfo) => this.friendInfo = friendInfo;
}
