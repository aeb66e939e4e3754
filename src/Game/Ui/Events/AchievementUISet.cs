/*
 * Shows the achievements of one tab, sorted by what the player can do with them, and lets the
 * player take rewards or jump to where a step is done. Open and the tabs go through LoadAchieve,
 * while news of changed achievements goes through LoadRefresh; both rebuild listComAchievement,
 * resize the rows and then update the marks. The rows read that shared list by index, so it must
 * be filled before AchievementInfoPanel is resized. Progress comes from UserInfo and the goals
 * from AchievementInfo; the receive buttons only send requests and show the rewards in the answer.
 */
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Game;

/// <summary>The achievements open on this tab.</summary>
public sealed record AchieveArgs(AchievementInfo.eTYPE Tab) : MenuArgs;

/// <summary>The achievements, a tab for each kind: how far the player is, what it brings, and the way to get there.</summary>
[Screen("ui_achievement", ScreenPlace.Town)]
[Menu(eACHIEVE, "CODE_2")]
public sealed class AchievementUISet : AccountView, IMenu
{
    const int Space = 5;

    [FromLayout] TabGroup tabs;
    [FromLayout] public AchievementTab[] tabAchieve;
    [FromLayout] public RowList AchievementInfoPanel;
    [FromLayout] public Label labelAchieveCount, labelAchieveCountTitle;
    [FromLayout] public Picture iconAchieveCountTitle;
    [FromLayout] public BtnAchieveReceiveAll btnAchieveReceiveAll;

    static UserInfo User => UserInfo.Instance;

    /// <summary>Those of the shown tab, in their order on the screen.</summary>
    public List<AchievementInfo> listComAchievement { get; } = [];

    public AchievementInfo.eTYPE tabType { get; private set; } = AchievementInfo.eTYPE.eTODAY;

    protected override void Created() => AchievementInfoPanel.Fill = OnItemRefresh;

    protected override void Started() => UtilFunc.CenterText(Space, iconAchieveCountTitle, labelAchieveCountTitle);

    void OnItemRefresh(SceneObject row, int index) => row.Get<AchievementBox>()!.Load(listComAchievement[index]);

    /// <summary>
    /// News is a set of flags, so one call can carry several kinds; only the achievement flag
    /// matters here.
    /// </summary>
    protected override void Hear(News news)
    {
        if (news.HasFlag(News.Achievements))
            LoadRefresh();
    }

    /// <summary>The tabs stay away until they come in.</summary>
    public void Init()
    {
        foreach (AchievementTab tab in tabAchieve)
            tab.Object.Active = false;
    }

    public void LoadAchieve(AchievementInfo.eTYPE tabType)
    {
        this.tabType = tabType;
        tabs.Choose<AchievementTab>(tab => tab.type == tabType);
        LoadList();
        // The second argument 0 is what sets a change of tab apart from LoadRefresh, which leaves
        // it out to keep the scroll position.
        AchievementInfoPanel.Resize(listComAchievement.Count, 0);
        LoadMarks();
    }

    /// <summary>The list stays where the player has scrolled it.</summary>
    public void LoadRefresh()
    {
        LoadList();
        AchievementInfoPanel.Resize(listComAchievement.Count);
        LoadMarks();
    }

    /// <summary>
    /// Runs after LoadList, because the count of finished achievements is taken from the list and
    /// not from all that the player has.
    /// </summary>
    void LoadMarks()
    {
        LoadTabNew();
        btnAchieveReceiveAll.Load(tabType);
        LoadCompleteAhievementCnt();
    }

    public void LoadTabNew()
    {
        foreach (AchievementTab tab in tabAchieve)
            tab.iconNew.Object.Active = User.IsAchieveCompletePossible(tab.type);
    }

    /// <summary>
    /// What can be taken stands first, then what is under way, the nearest to its goal before the others, then what is still
    /// to be begun, and what is over at the end. At home there is nothing to which an account could be linked.
    /// </summary>
    public void LoadList()
    {
        listComAchievement.Clear();
        // LINQ sorting is stable, so the second OrderBy keeps the orderIndex order inside each
        // group. Only entries under way get a percentage as second key; the others all get 0 and
        // stay in that order. With two under way at 40 and 70 percent, the one at 70 comes first,
        // whatever their orderIndex.
        listComAchievement.AddRange(AchieveManager.Instance.GetList(tabType)
            .Where(achievement => achievement.m_nID != LoginManager.LinkAchievement || !Services.Current.IsLocal)
            .OrderBy(achievement => achievement.orderIndex)
            .Select(achievement => (Info: achievement, Mine: User.GetAchieveInfo(achievement.m_nID)))
            .OrderBy(entry => GroupOf(entry.Mine))
            .ThenByDescending(entry => GroupOf(entry.Mine) == UnderWay ? entry.Mine!.GetPercent() : 0)
            .Select(entry => entry.Info));
    }

    /// <summary>
    /// The numbers are the sort order on the screen, lowest first.
    /// </summary>
    const int Ready = 0, UnderWay = 1, Waiting = 2, Over = 3;

    /// <summary>
    /// The order of the tests matters: a finished achievement is Over before anything else is
    /// asked, and a reward that can be taken wins over mere progress. No record at all and a record
    /// with progress 0 both give Waiting.
    /// </summary>
    static int GroupOf(UserAchieveInfo? mine) =>
        mine is null ? Waiting
        : mine.IsComplete ? Over
        : mine.IsCompletePossible() ? Ready
        : mine.progressVal > 0 ? UnderWay : Waiting;

    public void LoadCompleteAhievementCnt()
    {
        // An achievement without a record yields null, which doesn't match the pattern and so
        // isn't counted.
        int over = listComAchievement.Count(achievement => User.GetAchieveInfo(achievement.m_nID) is { IsComplete: true });
        labelAchieveCount.Text = $"{over}[{ColorPalette.TEXT_BROWN_COLOR_16}] / {listComAchievement.Count}";
    }

    public void StartAni()
    {
        foreach (AchievementTab tab in tabAchieve)
            tab.Object.Active = true;
        tabs.StartAni();
    }

    public void Open(Visit visit)
    {
        // The tabs are hidden first and shown again by StartAni once the list is filled; without
        // that last call they would stay hidden.
        Init();
        LoadAchieve((visit.Args as AchieveArgs)?.Tab ?? AchievementInfo.eTYPE.eTODAY);
        StartAni();
    }

    /// <summary>The achievements lead to where they can be won.</summary>
    public bool IsKept(Visit visit) => visit.From is eAGIT or eFLOOR or eSTORE or ePUB or eQUEST or eFORGE or eFRIEND or eHARDSHIP_TOWER or eWEEK_DUNGEON
        or eARENA or eSPECIAL_STORE or eVIEW_USER_INFO or eDESCENT_DUNGEON or eFISSURE_DUNGEON or eRUNE_DUNGEON;

    [Sample]
    void Sample()
    {
        foreach ((int id, int progress, int complete) in ((int, int, int)[])[(205, 14, 0), (207, 1, 0), (209, 1, 1), (250, 3, 0), (218, 0, 0)])
        {
            UserAchieveInfo mine = new();
            mine.Parse(Json.Parse($$"""{"achieveId":{{id}},"step":1,"progressVal":{{progress}},"isComplete":{{complete}}}"""), true);
            // Written by id, so running the sample again replaces the records.
            User.dicAchievement[id] = mine;
        }
        LoadAchieve(AchievementInfo.eTYPE.eBATTLE);
    }
}

public sealed class AchievementTab : UITabBase
{
    public AchievementInfo.eTYPE type;

    /// <summary>Something can be taken there.</summary>
    [FromLayout] public Picture iconNew;

    public override void Init()
    {
        base.Init();
        // The D format writes the number of the enum member, so changing a member's value also
        // changes the text key that is looked up.
        labelText.Text = TextManager.Instance.GetClientText($"ACHIEVE_TYPE_{type:D}");
    }

    protected override void Open() => Object.GetAbove<AchievementUISet>()!.LoadAchieve(type);
}

/// <summary>An achievement in the list.</summary>
public sealed class AchievementBox : Component
{
    [FromLayout] public Picture iconAchieve;
    [FromLayout] public Label labelTitle, labelMemo, labelProgressBar;
    [FromLayout] public Bar progressBar;
    [FromLayout] public UIItemIcon[] rewardIcon;
    [FromLayout] public BtnAchieveReceive btnReceive;
    [FromLayout] public SceneObject layoutComplete;
    [FromLayout] Picture fill;

    public AchievementInfo? achievementInfo { get; private set; }

    public void Load(AchievementInfo achievementInfo)
    {
        this.achievementInfo = achievementInfo;
        UserAchieveInfo? mine = UserInfo.Instance.GetAchieveInfo(achievementInfo.m_nID);
        // Without a record the achievement counts as being at step 1 with no progress.
        int step = mine?.step ?? 1, progress = mine?.progressVal ?? 0, goal = achievementInfo.GetCompleteVal(step);
        layoutComplete.Active = mine is { IsComplete: true };
        iconAchieve.Image = $"icon_achieve_type_{achievementInfo.m_nType:D}";
        labelTitle.Text = achievementInfo.GetName(achievementInfo.loop ? 1 : step);
        labelMemo.Text = achievementInfo.GetText(step);
        for (int i = 0; i < rewardIcon.Length; i++)
        {
            // Item 0 means no reward in this place, and its icon is hidden. The step must have at
            // least as many reward types as the row has icons.
            int item = achievementInfo.StepInfo(step).rewardType[i];
            rewardIcon[i].Object.Active = item != 0;
            rewardIcon[i].SetIcon(item, achievementInfo.GetRewardVal(i, step));
        }
        btnReceive.Load(achievementInfo, mine);
        labelProgressBar.Text = $"{UtilFunc.CommaNumberString(progress)} / {UtilFunc.CommaNumberString(goal)}";
        // Progress may go past the goal, so the bar is capped at 1: 15 of 20 gives 0.75 and a
        // green bar, 25 of 20 gives 1 and a yellow one.
        progressBar.Value = Math.Min(1, (float)progress / goal);
        fill.Image = progress < goal ? "Base_Slider_m_Green" : "Base_Slider_m_Yellow";
    }
}

/// <summary>Takes the reward of a step, or leads to where the step can be done.</summary>
public sealed class BtnAchieveReceive : Component
{
    [FromLayout] public Label labelText;
    AchievementInfo achievement = null!;

    /// <summary>It leads somewhere.</summary>
    public bool IsShortcut { get; private set; }

    public AchieveStepInfo? stepInfo { get; private set; }

    public void Load(AchievementInfo achievement, UserAchieveInfo? mine)
    {
        this.achievement = achievement;
        // Set before the switch, whose arms read the shortcut of this step.
        stepInfo = achievement.StepInfo(mine?.step ?? 1);
        (string text, IsShortcut, bool isOpen) = mine switch
        {
            { IsComplete: true } when stepInfo.eShortcutType is AchieveStepInfo.eSHORTCUT_TYPE.eSYNOPSIS_1 or AchieveStepInfo.eSHORTCUT_TYPE.eSYNOPSIS_2 => ("CODE_1115", true, true),
            { IsComplete: true } => ("CODE_536", false, false),
            not null when mine.IsCompletePossible() => ("CODE_480", false, true),
            _ when stepInfo.eShortcutType != AchieveStepInfo.eSHORTCUT_TYPE.eNONE => ("CODE_479", true, true),
            _ => ("CODE_480", false, false),
        };
        labelText.Text = TextManager.Instance.GetClientText(text);
        Get<Picture>()!.Image = IsShortcut ? "UI_Button_Orange" : "UI_Button_Yellow";
        this.SetLock(!isOpen);
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        if (IsShortcut && stepInfo is not null)
            UIManager.Instance.AchievementShortcut(stepInfo);
        else if (UserInfo.Instance.GetAchieveInfo(achievement.m_nID) is { } mine && mine.IsCompletePossible())
            new WebMassage.ACHIEVE_RECEIVE(achievement.m_nID, AchievementInfo.eTYPE.eNONE).Then(this, answer => UIManager.Instance.ShowRewards(answer, "CODE_547")).Send();
    }
}

/// <summary>Takes all that waits on the tab.</summary>
public sealed class BtnAchieveReceiveAll : Component
{
    public void Load(AchievementInfo.eTYPE eType) => this.SetLock(!UserInfo.Instance.IsAchieveCompletePossible(eType));

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        // The reverse of the single button: id 0 and the shown tab, so the request covers the tab
        // instead of one achievement.
        new WebMassage.ACHIEVE_RECEIVE(0, Object.GetAbove<AchievementUISet>()!.tabType).Then(this, answer => UIManager.Instance.ShowRewards(answer, "CODE_547")).Send();
    }
}
