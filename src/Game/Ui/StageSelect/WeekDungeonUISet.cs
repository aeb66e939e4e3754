namespace Cairnwake.Game;

/// <summary>The dungeons of the days of the week.</summary>
public sealed partial class WeekDungeonUISet : UnbuiltScreen
{
    public string currentWDDate = "";
    public int currentWDWeek, LimitClearCnt, InitCnt, InitNeedCash, InitNeedAddCash, InitLimitCnt;

    /// <summary>The dungeons that are open today.</summary>
    public List<int> openWDWeeks { get; } = [];

    public UIWDStageInfo uiStageInfo { get; } = new();

    public void LoadList(string ids) { }

    public void AnimationWD() { }

    public bool IsOpenWeek(int week) => openWDWeeks.Contains(week);

    public void Load(int week, int loadLvl) { }

    public void LoadLvl(WDInfo dungeonInfo) { }
}

/// <summary>What waits in the chosen dungeon, and the ways in.</summary>
public sealed partial class UIWDStageInfo : Component
{
    public WDInfo? dungeonInfo { get; set; }

    public void Load(WDInfo dungeonInfo) => this.dungeonInfo = dungeonInfo;
}
