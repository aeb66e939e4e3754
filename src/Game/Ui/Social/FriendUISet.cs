namespace Cairnwake.Game;

/// <summary>The player's friends.</summary>
public sealed partial class FriendUISet : UnbuiltScreen
{
    public void Init() { }

    public void Load(TabFriend.eTYPE tabType, Json json) { }

    public void StartAni() { }
}
