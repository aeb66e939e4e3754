using static Cairnwake.Game.BattleModeBase.eMODE;

namespace Cairnwake.Game;

/// <summary>
/// The way from the team into the battle. It knows what was chosen before, and lets nobody go whom the mode doesn't allow.
/// </summary>
public sealed class BtnInGameStart : Component
{
    [FromLayout] public Label labelText;

    /// <summary>What is to be entered; only that of the chosen mode is there.</summary>
    public StageInfo? enterStageInfo { get; set; }
    public HardShipTowerInfo? enterTowerInfo { get; set; }
    public WDInfo? enterWDInfo { get; set; }
    public DescentDungeonInfo? enterDDInfo { get; set; }
    public FDInfo? enterFDInfo { get; set; }

    /// <summary>The opponent in the arena, or the match to be avenged; 0 for none.</summary>
    public int MatchUserId, RevengeMatchId;

    /// <summary>Under way: a second press does nothing.</summary>
    public PacketBase? packet { get; private set; }

    static AgitUISet Home => UIManager.Instance.AgitUI;

    public void Init() => (enterStageInfo, enterTowerInfo, enterWDInfo, enterDDInfo, enterFDInfo, packet) = (null, null, null, null, null, null);

    /// <summary>Takes over what the player chose on the screen before. The index tells the teams of one mode apart.</summary>
    public int Take(BattleModeBase.eMODE type)
    {
        UIManager hub = UIManager.Instance;
        switch (type)
        {
            case eSTAGE:
                enterStageInfo = hub.UIStageInfo.stageInfo;
                return 0;
            case eHARD_SHIP_TOWER:
                enterTowerInfo = hub.HardShipTowerUI.towerInfo;
                return 0;
            case eFISSURE_DUNGEON:
                enterFDInfo = hub.FissureDungeonUI.selectFDInfo;
                return 0;
            case eWEEK_DUNGEON:
                enterWDInfo = hub.WeekDungeonUI.uiStageInfo.dungeonInfo;
                return enterWDInfo?.week ?? 0;
            case eDESCENT_DUNGEON:
                enterDDInfo = hub.DescentDungeonUI.uiDescentDungeonInfo.dungeonInfo;
                return enterDDInfo is null ? 0 : (int)enterDDInfo.type;
            default:
                return 0;
        }
    }

    internal void Fit(float x, int width)
    {
        Pose.X = x;
        Get<Widget>()!.Width = width;
    }

    public void Load(BattleModeBase.eMODE type)
    {
        string key = type switch
        {
            eSTAGE => "CODE_528",
            eHARD_SHIP_TOWER or eWEEK_DUNGEON or eSCARECROW => "CODE_530",
            eARENA or eFRIENDSHIP_MATCH => "CODE_532",
            _ => "CODE_534",
        };
        labelText.Text = TextManager.Instance.GetClientText(key);
    }

    protected override void Clicked() => Click();

    public void Click()
    {
        if (packet is { HasFailed: false })
            return;
        SoundManager.PlayUi("se_startbutton");
        if (Home.type == eARENA && !UtilFunc.IsPayCheck(ePAY_TYPE.eARENA_KEY, 1, true))
            return;
        if (Refusal() is { } refusal)
        {
            DialogManager.Notice(refusal);
            return;
        }
        Home.UITeamInfo.SaveTeam();
        PlayManager.Instance.InitStageInfo();
        packet = Request(Home.UITeamInfo.selectTeamInfo);
        packet?.Send();
    }

    /// <summary>Why the team can't go; none if it can.</summary>
    string? Refusal()
    {
        TextManager texts = TextManager.Instance;
        UITeamInfo team = Home.UITeamInfo;
        if (Home.type == eDESCENT_DUNGEON && enterDDInfo is { } dungeon)
        {
            // Who has been there once goes again; for a new one all must be fresh.
            bool isWon = UserInfo.Instance.DicDDInfo.GetValueOrDefault(dungeon.id) is { ClearStarCnt: > 0 };
            if (isWon && !UserInfo.Instance.GetDDClearAdvCharIds(dungeon).All(team.IsMember))
                return texts.GetClientText("CODE_1252");
            if (!isWon && DescentDungeonManager.Instance.GetClearAdvCharIds(dungeon.lvl).Any(team.IsMember))
                return texts.GetClientText("CODE_1234");
        }
        int count = team.GetTeamMemberCount(), most = TeamInfo.GetMaxMemberCnt(Home.type);
        if (Home.type is eSTAGE or eHARD_SHIP_TOWER or eSCARECROW or eARENA or eFRIENDSHIP_MATCH)
            return count < 1 ? texts.GetClientText("ERR_10") : count > most ? texts.GetClientText("ERR_4", $"{most}") : null;
        return count != most ? texts.GetClientText("CODE_904", $"{most}") : null;
    }

    /// <summary>None for a mode whose screen has chosen nothing.</summary>
    PacketBase? Request(TeamInfo? team) => Home.type switch
    {
        eSTAGE when enterStageInfo is { } stage => new WebMassage.ENTER_STAGE(team, stage),
        eHARD_SHIP_TOWER when enterTowerInfo is { } floor => new WebMassage.ENTER_HARD_SHIP_TOWER(team, floor),
        eWEEK_DUNGEON when enterWDInfo is { } dungeon => new WebMassage.ENTER_WEEK_DUNGEON(team, dungeon),
        eDESCENT_DUNGEON when enterDDInfo is { } descent => new WebMassage.ENTER_DESCENT_DUNGEON(descent),
        eFISSURE_DUNGEON when enterFDInfo is { } fissure => new WebMassage.ENTER_FISSURE_DUNGEON(fissure),
        eSCARECROW => new WebMassage.ENTER_SCARECROW(team),
        _ => null,
    };
}

/// <summary>Lets a stage repeat itself. It has to be mastered for that.</summary>
public sealed class BtnAutoOnOff : Component
{
    const int FirstStage = 10105, Mastered = 3;

    [FromLayout] public SceneObject iconCheck;

    static AutoSetting Repeat => PlayManager.Instance.autoSetting;

    public void Init() => Show(false);

    void Show(bool isOn) => iconCheck.Active = Repeat.RepeatStage = isOn;

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        if (WorldMapManager.Instance.GetStageInfo(FirstStage) is { grade: < 1 } before)
            DialogManager.Notice($"{before.GetTitle(true)} {TextManager.Instance.GetClientText("CODE_1376")}");
        else
            SetAuto(!Repeat.RepeatStage);
    }

    public void SetAuto(bool bAuto)
    {
        UIManager hub = UIManager.Instance;
        bool isStage = hub.AgitUI.type == eSTAGE;
        if (!isStage || hub.UIStageInfo.stageInfo is not { grade: >= Mastered })
        {
            DialogManager.Notice(TextManager.Instance.GetClientText(isStage ? "CODE_575" : "CODE_574"));
            return;
        }
        if (bAuto == Repeat.RepeatStage)
            return;
        Show(bAuto);
        if (!bAuto)
            return;
        PlayManager.Instance.AutoMode = true;
        hub.LoadAutoInfo();
    }
}
