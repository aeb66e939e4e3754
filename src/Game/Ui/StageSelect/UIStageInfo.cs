/*
 * Fills the dialog for one stage and leads on from it to the choice of the team. Load stores the
 * stage and sets the goals, foes, rewards, story switch and stamina cost. BtnStageReady later
 * reads that stage through UIManager and checks the cost that Load gave it, so Load has to run
 * before a click. BtnScenarioOnOff keeps its choice in the options, not in the stage.
 */
namespace Cairnwake.Game;

/// <summary>What waits in a stage and what it gives, and the way in. It opens over the journey's map and over a battle's result.</summary>
[Screen("ui_stage_info", ScreenPlace.Dialog)]
public sealed class UIStageInfo : Component
{
    const int Gold = 1, DarkToken = 12;

    /// <summary>So many are told.</summary>
    const int MostFoes = 10, MostRewards = 13;

    [FromLayout] public Label labelStageName, labelStage1, labelStage2, labelStage3, labelAdvice;
    [FromLayout] public Picture iconTitleLeft, iconTitleRight;
    [FromLayout] public SceneObject iconFirstClear, layoutAdvice;
    [FromLayout] public FoesAndRewards spoils;
    [FromLayout] public BtnStageReady btnStageReady;
    [FromLayout] public BtnScenarioOnOff btnScenarioOnOff;

    /// <summary>The stage that the team will enter.</summary>
    public StageInfo? stageInfo { get; private set; }

    public void Load(StageInfo stageInfo)
    {
        this.stageInfo = stageInfo;
        TextManager texts = TextManager.Instance;
        labelStageName.Text = stageInfo.GetTitle(false);
        UtilFunc.SetTitle(labelStageName, iconTitleLeft, iconTitleRight, 10, true);
        labelStage1.Text = texts.GetClientText("STAGE_GOAL_1");
        labelStage2.Text = texts.GetClientText("STAGE_GOAL_2", $"{stageInfo.advAlive}");
        labelStage3.Text = texts.GetClientText("STAGE_GOAL_3", $"{stageInfo.turnLimit}");
        layoutAdvice.Active = stageInfo.Advice is not null;
        labelAdvice.Text = stageInfo.Advice ?? "";
        // The numbers come in pairs, and a last one without a partner is dropped: five numbers
        // give two foes.
        spoils.LoadFoes(XmlRow.Ints(stageInfo.spawnInfo).Chunk(2).Where(foe => foe.Length == 2).Select(foe => (foe[0], foe[1])).Take(MostFoes));
        ShowRewards(stageInfo);
        // True only for a stage of grade 0 on a floor of level 1. The switch is hidden then and
        // the ready button moves to 0; without floor info the comparison is false and the switch
        // stays.
        bool isStoryShown = stageInfo is { grade: 0 } && stageInfo.GetFloorInfo()?.lvl == 1; // whether wanted or not
        btnStageReady.Pose.X = isStoryShown ? 0 : 110;
        btnScenarioOnOff.Object.Active = !isStoryShown;
        btnScenarioOnOff.Load();
        btnStageReady.layoutPay.Load(ePAY_TYPE.eSTAMINA, stageInfo.NeedStamina);
    }

    void ShowRewards(StageInfo stage)
    {
        List<(int Item, int Count)> rewards = [];
        bool isFirst = stage.grade <= 0;
        if (isFirst)
            rewards.Add((stage.FCRewardType, stage.FCRewardVal));
        // The order matters, as Take cuts from the end: the first-clear reward, gold and the token
        // come before the rest. With all three there, 10 of the 13 places are left for rewardInfo.
        rewards.Add((Gold, stage.rewardGoldMin));
        if (WorldMapManager.Instance.IsClearStage(OpeningStage.SpecialStore))
            rewards.Add((DarkToken, 0));
        rewards.AddRange(XmlRow.Ints(stage.rewardInfo).Select(item => (item, 0)));
        spoils.LoadRewards(rewards.Take(MostRewards));
        iconFirstClear.Active = isFirst;
    }

    void Close() => UIManager.Close(this);

    [Sample]
    void Sample() => Load(WorldMapManager.Instance.GetStageInfo(10105)!);
}

/// <summary>On to the choice of the team, if the player has the stamina.</summary>
public sealed class BtnStageReady : Component
{
    [FromLayout] public Cost layoutPay;

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        UIManager hub = UIManager.Instance;
        if (!layoutPay.Check())
            return;
        // In a dungeon scene the way on goes through the reward view of the battle that is still
        // there; elsewhere it starts from the stage that this dialog shows.
        if (TQSceneManager.Instance.CurrentScene is SceneDungeon)
            hub.UICamPanel.Alive()?.m_Reward.LoadBattleSetting(false);
        else if (hub.UIStageInfo.stageInfo is { } stage)
            hub.ChooseTeam(new StageGoal(stage));
    }
}

/// <summary>Whether the stories of stages that were won before are told again.</summary>
public sealed class BtnScenarioOnOff : Component
{
    const string Option = "visible_scenario";

    [FromLayout] public SceneObject iconSelect;

    public bool IsSelect { get; private set; }

    public void Load() => Show(OptionManager.Instance.GetBoolPrefs(Option, true, true));

    /// <summary>
    /// Sets the mark and IsSelect together, so what is seen and what Clicked saves can't differ.
    /// </summary>
    void Show(bool isOn) => iconSelect.Active = IsSelect = isOn;

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        Show(!IsSelect);
        OptionManager.Instance.Save(Option, IsSelect, true);
    }
}
