namespace Cairnwake.Game;

/// <summary>So much of something that the player gets.</summary>
public sealed record RewardBox(int itemId, int cnt);
