namespace Cairnwake.Game;

/// <summary>The player's record of a week-day dungeon.</summary>
public sealed partial class UserWDInfo
{
    public int ClearCnt { get; set; }
}
