using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>The dungeons of the days of the week.</summary>
[Screen("ui_week_dungeon")]
[Menu(eWEEK_DUNGEON, "BATTLE_MODE_NAME_WD", Help = UIHelpDialog.eTYPE.eDUNGEON, HelpPage = 2, Music = "bgm_main", BackTo = eDUNGEON)]
public sealed class WeekDungeonUISet : UnbuiltScreen, IMenu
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

    public void Open(Visit visit)
    {
        if (visit.Json is { } json)
        {
            currentWDDate = Text(json["WDDate"]);
            currentWDWeek = json["WDWeek"].Int;
            LimitClearCnt = json["WDLimitClearCnt"].Int;
            InitCnt = json["WDInitCnt"].Int;
            InitNeedCash = json["WDInitNeedCash"].Int;
            InitNeedAddCash = json["WDInitNeedAddCash"].Int;
            InitLimitCnt = json["WDInitLimitCnt"].Int;
            LoadList(Text(json["openWDWeeks"]));
        }
        AnimationWD();
        OptionManager options = OptionManager.Instance;
        int day = options.GetIntPrefs("enterWDWeek", 1, true);
        if (!IsOpenWeek(day) && openWDWeeks.Count > 0)
            day = openWDWeeks[0];
        Load(day, options.GetIntPrefs($"enterWDWeekLvl{day}", 1, true));

        static string Text(Json json) => json.Text ?? json.ToString();
    }

    public bool IsKept(Visit visit) => visit.From is eSTORE or ePUB or eBATTLE_SETTING or eVIEW_USER_INFO;

    public UIManager.Backdrop Behind(Visit visit) => UIManager.Backdrop.Hidden;
}

/// <summary>What waits in the chosen dungeon, and the ways in.</summary>
public sealed class UIWDStageInfo : Component
{
    public WDInfo? dungeonInfo { get; set; }

    public void Load(WDInfo dungeonInfo) => this.dungeonInfo = dungeonInfo;
}
