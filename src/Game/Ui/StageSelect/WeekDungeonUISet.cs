/*
 * Shows the weekday dungeons, their levels, and the ways to enter, clear at once or buy further
 * entries. Open takes the day's limits, prices and open dungeons from the Json of the visit, then
 * Load picks a dungeon and hands it to UIWDStageInfo. That part reads the limits and open days
 * back from the lobby, so the day has to be taken before a dungeon is loaded. News, a touched
 * dungeon and a changed level all go through the same Load, which keeps page, lock, level switch
 * and selection in step.
 */
using WebMassage;
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>The dungeons of the days of the week. All can be looked at, but only those of the day are open.</summary>
[Screen("ui_week_dungeon")]
[Menu(eWEEK_DUNGEON, "BATTLE_MODE_NAME_WD", Help = UIHelpDialog.eTYPE.eDUNGEON, HelpPage = 2, Music = "bgm_main", BackTo = eDUNGEON)]
public sealed class WeekDungeonUISet : AccountView, IMenu
{
    const string Entry = "in1";

    [FromLayout] public SkeletonObject skelBG;
    [FromLayout] public BtnWDSelectStage[] btnSelectStage;
    [FromLayout] public UIWDStageInfo uiStageInfo;
    [FromLayout] public LevelSwitch levels;

    /// <summary>The level below has to be won first.</summary>
    [FromLayout] public SceneObject layoutLock;

    public string currentWDDate = "";
    /// <summary>
    /// All are 0 until TakeDay or Sample fills them; UIWDStageInfo and BtnWDInit read them from
    /// here.
    /// </summary>
    public int currentWDWeek, LimitClearCnt, InitNeedCash, InitNeedAddCash, InitLimitCnt;

    /// <summary>The dungeons that are open today.</summary>
    public List<int> openWDWeeks { get; } = [];

    public int InitCnt => UserInfo.Instance.WDInitCnt;

    /// <summary>What it costs to go in again today. It rises each time.</summary>
    public int InitPrice => InitNeedCash + Math.Min(InitCnt, InitLimitCnt - 1) * InitNeedAddCash;

    protected override void Created() => skelBG.Init(ResourceManager.Load<FigureData>("Dungeon", "skel_week_dungeon"), false, true);

    protected override void Enabled()
    {
        base.Enabled();
        // Skipped when the idle clip is already set, so that it doesn't start over.
        if (skelBG.Object.Active && skelBG.CurrentAniName != GlobalVariable.STR_ANI_IDLE1)
            skelBG.SetAnimation(GlobalVariable.STR_ANI_IDLE1, true, true);
    }

    protected override void Hear(News news)
    {
        if (uiStageInfo.dungeonInfo is { } shown)
            Load(shown.week, shown.lvl);
    }

    /// <summary>Whoever is here already goes on looking at the same dungeon.</summary>
    public void Open(Visit visit)
    {
        // Comes before any Load, which counts the entries left with these numbers.
        if (visit.Json is { } json)
            TakeDay(json);
        // A visit from this menu to itself only refreshes the page: no entry clip, and no jump
        // back to the dungeon entered last.
        if (visit.From == visit.To && uiStageInfo.dungeonInfo is { } shown)
        {
            Load(shown.week, shown.lvl);
            return;
        }
        AnimationWD();
        LoadLast();
    }

    public void BeginDay() => new WebMassage.ENTER_WD_LOBBY().Renew();

    /// <summary>The hall comes to life.</summary>
    public void AnimationWD()
    {
        skelBG.Object.Active = true;
        // The entry clip plays once, and the idle clip queued behind it goes on.
        skelBG.SetAnimation(Entry, false, true);
        skelBG.AddAnimation(GlobalVariable.STR_ANI_IDLE1, true);
    }

    public bool IsKept(Visit visit) => uiStageInfo.dungeonInfo is not null && visit.From is eSTORE or ePUB or eBATTLE_SETTING or eVIEW_USER_INFO;

    public UIManager.Backdrop Behind(Visit visit) => UIManager.Backdrop.Hidden;

    void TakeDay(Json json)
    {
        currentWDDate = Text(json["WDDate"]);
        currentWDWeek = json["WDWeek"].Int;
        LimitClearCnt = json["WDLimitClearCnt"].Int;
        UserInfo.Instance.WDInitCnt = json["WDInitCnt"].Int;
        InitNeedCash = json["WDInitNeedCash"].Int;
        InitNeedAddCash = json["WDInitNeedAddCash"].Int;
        InitLimitCnt = json["WDInitLimitCnt"].Int;
        LoadList(Text(json["openWDWeeks"]));

        // Falls back to ToString where the value has no Text, so LoadList gets a string either
        // way.
        static string Text(Json json) => json.Text ?? json.ToString();
    }

    /// <summary>Where the player went in last, if it is open.</summary>
    void LoadLast()
    {
        int day = OptionManager.Instance.GetIntPrefs("enterWDWeek", 1, true);
        // With nothing open the saved day stays, and its dungeon is shown closed.
        if (!IsOpenWeek(day) && openWDWeeks.Count > 0)
            day = openWDWeeks[0];
        Load(day, LastLvl(day));
    }

    /// <summary>
    /// Each dungeon remembers its own level: week 3 is kept under "enterWDWeekLvl3".
    /// </summary>
    internal static int LastLvl(int week) => OptionManager.Instance.GetIntPrefs($"enterWDWeekLvl{week}", 1, true);

    public void LoadList(string ids)
    {
        // The list is refilled, not replaced, and has to be full before the buttons ask
        // IsOpenWeek.
        openWDWeeks.Clear();
        openWDWeeks.AddRange(XmlRow.Ints(ids));
        foreach (BtnWDSelectStage button in btnSelectStage)
            button.Load(IsOpenWeek(button.week));
    }

    public bool IsOpenWeek(int week) => openWDWeeks.Contains(week);

    /// <summary>A level that the tables have no more is the first one.</summary>
    public void Load(int week, int loadLvl)
    {
        WeekDungeonManager dungeons = WeekDungeonManager.Instance;
        // If even level 1 is missing, nothing changes and the dungeon shown before stays.
        if ((dungeons.GetDungeon(week, loadLvl) ?? dungeons.GetDungeon(week, 1)) is not { } dungeon)
            return;
        uiStageInfo.Load(dungeon);
        LoadLvl(dungeon);
        foreach (BtnWDSelectStage button in btnSelectStage)
            button.Select(button.week == week);
    }

    public void LoadLvl(WDInfo dungeonInfo)
    {
        // The lock depends on the level alone and not on the day; a closed day shows in the greyed
        // buttons instead. The switch is set to the level that was really found, which may differ
        // from the one asked for.
        layoutLock.Active = !UserInfo.Instance.IsWDEnterAble(dungeonInfo.id);
        levels.Load(dungeonInfo.lvl, WeekDungeonManager.WD_MAX_LVL);
    }

    /// <summary>A dungeon may lack a level; then the one that is shown stays.</summary>
    void ChangeLvl()
    {
        // Unlike Load, this doesn't fall back to level 1. If level 2 is shown and the dungeon has
        // no level 3, level 2 is loaded again, which also sets the switch back to 2.
        if (uiStageInfo.dungeonInfo is { } shown)
            Load(shown.week, WeekDungeonManager.Instance.GetDungeon(shown.week, levels.Lvl)?.lvl ?? shown.lvl);
    }

    [Sample]
    void Sample()
    {
        (LimitClearCnt, InitNeedCash, InitLimitCnt) = (3, 30, 3);
        // The limits are set above and the open days here, as Load needs both.
        LoadList("1;2");
        AnimationWD();
        Load(1, 1);
    }
}

/// <summary>One of the dungeons, with the days on which it is open.</summary>
public sealed class BtnWDSelectStage : Component
{
    [FromLayout] public Picture bgSelect, iconReward;
    [FromLayout] public Label labelName;
    [FromLayout] public Label[] labelWeek;

    public int week;

    /// <summary>Whose things are found there; all may hunt the goblins.</summary>
    static readonly string[] Signs = ["IconWarrior_01", "IconGuardian_01", "IconRanger_01", "IconWizard_01", "IconSupporter_01", "icon-bag"];

    public void Load(bool IsOpen)
    {
        TextManager texts = TextManager.Instance;
        labelName.Text = texts.GetClientText($"WD_TITLE_{week}");
        // Needs a week from 1 to 6, one for each sign; any other number throws.
        iconReward.Image = Signs[week - 1];
        // Two dungeons share their days: weeks 1 and 2 read text 1, weeks 3 and 4 text 2, weeks 5
        // and 6 text 3.
        int[] days = XmlRow.Ints(texts.GetClientText($"WD_WEEK_{(week + 1) / 2}"));
        // Labels beyond the number of days are emptied.
        for (int i = 0; i < labelWeek.Length; i++)
            labelWeek[i].Text = i < days.Length ? texts.GetClientText($"WD_WEEK_ICON_{days[i]}") : "";
        foreach (Picture picture in Object.AllBelow<Picture>(alsoHidden: true))
            picture.Grey = !IsOpen;
        // Has to follow the loop, which greys the selection frame along with the rest; a closed
        // dungeon can be selected too.
        bgSelect.Grey = false;
        labelName.Colour = IsOpen ? ColorPalette.UIBaseColor : ColorPalette.UITabTextOffColor;
    }

    public void Select(bool select) => bgSelect.Object.Active = select;

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_tab");
        Object.GetAbove<WeekDungeonUISet>()!.Load(week, WeekDungeonUISet.LastLvl(week));
    }
}

/// <summary>What waits in the chosen dungeon, and the ways in.</summary>
public sealed class UIWDStageInfo : Component
{
    [FromLayout] public DungeonPage page;
    [FromLayout] public BtnDungeonReady btnWDReady;

    /// <summary>Instead of it when the dungeon was won often enough today.</summary>
    [FromLayout] public BtnWDInit btnWDInit;

    /// <summary>For whoever has all stars.</summary>
    [FromLayout] public Picture btnWDClearAtOnce;

    public WDInfo? dungeonInfo { get; private set; }

    WeekDungeonUISet Lobby => Object.GetAbove<WeekDungeonUISet>()!;

    public void Load(WDInfo dungeonInfo)
    {
        this.dungeonInfo = dungeonInfo;
        WeekGoal goal = new(dungeonInfo);
        UserInfo user = UserInfo.Instance;
        // Wins are counted by week, so all levels of a dungeon share the limit: 3 allowed and 1
        // won leaves 2, shown as (2/3).
        int left = Lobby.LimitClearCnt - user.GetWDClearCnt(dungeonInfo.week);
        // Stars, in contrast, are kept by dungeon id. A dungeon without a record shows none as
        // won.
        UserWDInfo? record = user.DicWDInfo.GetValueOrDefault(dungeonInfo.id);
        // Every second number of spawnInfo is left out, so only the first of each pair names a
        // foe, and all foes get the dungeon's startLvl. The rewards carry a count of 0.
        page.Load($"{dungeonInfo.GetTitle(false)} ({left}/{Lobby.LimitClearCnt})", goal.Stars,
            star => record?.ClearStar[star] == true,
            XmlRow.Ints(dungeonInfo.spawnInfo).Where((_, i) => i % 2 == 0).Select(foe => (foe, dungeonInfo.startLvl)),
            XmlRow.Ints(dungeonInfo.rewardInfo).Select(item => (item, 0)));

        // Only an open dungeon can be done. A closed one therefore keeps the ready button,
        // disabled, and never offers another entry for cash; an open one with no entries left
        // swaps it for btnWDInit.
        bool isOpen = Lobby.IsOpenWeek(dungeonInfo.week), isDone = isOpen && left <= 0, isAble = isOpen && !isDone && user.IsWDEnterAble(dungeonInfo.id);
        btnWDReady.Object.Active = !isDone;
        btnWDInit.Object.Active = isDone;
        btnWDReady.Load(goal, isAble);
        btnWDClearAtOnce.SetLock(!isAble);
        btnWDInit.Load(Lobby);
    }

    public void ClearAtOnce()
    {
        SoundManager.PlayUi("se_button");
        TextManager texts = TextManager.Instance;
        if (dungeonInfo is not { } dungeon)
            return;
        // The request is built in the callback of the pay dialog, so the touch itself spends
        // nothing.
        if (UserInfo.Instance.IsWDAtOnceClear(dungeon.id))
            DialogManager.AskToPay(texts.GetClientText("CODE_820"), ePAY_TYPE.eSTAMINA, dungeon.NeedStamina, UIDialogBtn.eBTN_TYPE.eWD_CLEAR_AT_ONCE,
                () => new CLEAR_WEEK_DUNGEON_AT_ONCE(dungeon).Then(this, answer => UIManager.Instance.ShowRewards(answer, "CODE_1208")), texts.GetClientText("CODE_821"));
        else
            DialogManager.Notice(texts.GetClientText("CODE_1146"));
    }
}

/// <summary>Lets the player in again today, so many times.</summary>
public sealed class BtnWDInit : Component
{
    [FromLayout] public Label labelText;
    [FromLayout] public Cost layoutPay;

    static TextManager Texts => TextManager.Instance;

    public void Load(WeekDungeonUISet lobby)
    {
        // With a first price of 30, a rise of 10 and a limit of 3, the price goes 30, 40, 50. It
        // stays at 50 when all three are used, because InitPrice caps the count at one below the
        // limit.
        layoutPay.Load(ePAY_TYPE.eCASH_STONE, lobby.InitPrice);
        labelText.Text = $"{Texts.GetClientText("WD_AGAIN")} ({lobby.InitLimitCnt - lobby.InitCnt}/{lobby.InitLimitCnt})";
        // Locked once the bought entries reach the limit, when the label shows 0 left.
        this.SetLock(lobby.InitCnt >= lobby.InitLimitCnt);
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        WeekDungeonUISet lobby = Object.GetAbove<WeekDungeonUISet>()!;
        // Asks again whether the wins have reached the limit, so no entry is sold while free ones
        // remain.
        if (lobby.uiStageInfo.dungeonInfo is { } dungeon && UserInfo.Instance.GetWDClearCnt(dungeon.week) >= lobby.LimitClearCnt)
            DialogManager.AskToPay(Texts.GetClientText("CODE_1341", dungeon.GetTitle(true)), ePAY_TYPE.eCASH_STONE, lobby.InitPrice,
                UIDialogBtn.eBTN_TYPE.eINIT_WEEK_DUNGEON,
                () => new INIT_WEEK_DUNGEON(dungeon).Then(lobby, _ => UIManager.Instance.ShowDone(Texts.GetClientText("CODE_1233", dungeon.GetTitle(true)))), Texts.GetClientText("WD_AGAIN"));
    }
}
