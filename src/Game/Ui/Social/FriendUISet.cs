namespace Cairnwake.Game;

/// <summary>The player's friends.</summary>
public sealed partial class FriendUISet : UnbuiltScreen;
