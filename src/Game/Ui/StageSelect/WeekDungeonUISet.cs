namespace Cairnwake.Game;

/// <summary>The dungeons of the days of the week.</summary>
public sealed partial class WeekDungeonUISet : UnbuiltScreen
{
    public string currentWDDate = "";
    public int currentWDWeek, LimitClearCnt, InitCnt, InitNeedCash, InitNeedAddCash, InitLimitCnt;

    /// <summary>The days that are open, from 1 for Monday to 7.</summary>
    public List<int> openWDWeeks { get; } = [];

    public void LoadList(string ids) { }

    public void AnimationWD() { }

    public bool IsOpenWeek(int week) => openWDWeeks.Contains(week);

    public void Load(int week, int loadLvl) { }
}
