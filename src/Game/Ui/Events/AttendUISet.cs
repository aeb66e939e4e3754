namespace Cairnwake.Game;

/// <summary>The board with a reward for each day of coming back.</summary>
public sealed partial class AttendUISet : UnbuiltScreen;
