namespace Cairnwake.Game;

/// <summary>The dungeons of the days of the week.</summary>
public sealed partial class WeekDungeonUISet : UnbuiltScreen;
