namespace Cairnwake.Game;

/// <summary>What waits in a stage and what it gives, and the way in. It opens over the journey's map and over a battle's result.</summary>
[Screen("ui_stage_info", ScreenPlace.Dialog)]
public sealed class UIStageInfo : Component
{
    const int MostFoes = 10, MostRewards = 13, Gold = 1, DarkToken = 12, TokensSince = 20101;
    const float Apart = 105, FirstFoe = -185, FirstReward = -217;

    [FromLayout] public Label labelStageName, labelStage1, labelStage2, labelStage3;
    [FromLayout] public Picture iconTitleLeft, iconTitleRight;
    [FromLayout] public SceneObject iconFirstClear;
    [FromLayout] public ScrollArea panelSpawn, panelReward;
    [FromLayout] public BtnStageReady btnStageReady;
    [FromLayout] public BtnScenarioOnOff btnScenarioOnOff;

    readonly UICharFace[] uiSpawnFace = new UICharFace[MostFoes];
    readonly UIItemIcon[] uiItemIcon = new UIItemIcon[MostRewards];

    /// <summary>The stage that the team will enter.</summary>
    public StageInfo? stageInfo { get; private set; }

    protected override void Created()
    {
        for (int i = 0; i < MostFoes; i++)
        {
            UICharFace face = uiSpawnFace[i] = UIManager.Make<UICharFace>("MainMenu", "ui_char_face");
            face.Object.SetParent(panelSpawn.Object, false);
            face.Pose.Position = new Vector3(FirstFoe + Apart * i, 0, 0);
            face.Object.Add<HoldForPage>();
        }
        for (int i = 0; i < MostRewards; i++)
        {
            UIItemIcon icon = uiItemIcon[i] = UIManager.Make<UIItemIcon>("MainMenu", "UIItemIcon");
            icon.Object.SetParent(panelReward.Object, false);
            icon.Pose.Position = new Vector3(FirstReward + Apart * i, 0, 0);
            icon.SetDepth(50);
            icon.Object.Add<HoldForPage>();
        }
    }

    public void Load(StageInfo stageInfo)
    {
        this.stageInfo = stageInfo;
        TextManager texts = TextManager.Instance;
        labelStageName.Text = stageInfo.GetTitle(false);
        UtilFunc.SetTitle(labelStageName, iconTitleLeft, iconTitleRight, 10, true);
        labelStage1.Text = texts.GetClientText("STAGE_GOAL_1");
        labelStage2.Text = texts.GetClientText("STAGE_GOAL_2", $"{stageInfo.advAlive}");
        labelStage3.Text = texts.GetClientText("STAGE_GOAL_3", $"{stageInfo.turnLimit}");
        ShowFoes(XmlRow.Ints(stageInfo.spawnInfo));
        ShowRewards(stageInfo);
        bool isStoryShown = stageInfo is { grade: 0 } && stageInfo.GetFloorInfo()?.lvl == 1; // whether wanted or not
        btnStageReady.Pose.X = isStoryShown ? 0 : 110;
        btnScenarioOnOff.Object.Active = !isStoryShown;
        btnScenarioOnOff.Load();
        btnStageReady.layoutPay.Load(ePAY_TYPE.eSTAMINA, stageInfo.NeedStamina);
    }

    /// <summary>Each is told by a number and a level.</summary>
    void ShowFoes(int[] foes)
    {
        for (int i = 0; i < MostFoes; i++)
        {
            CharInfo? foe = 2 * i + 1 < foes.Length ? CharacterInfoManager.Instance.GetCharacterInfo(foes[2 * i]) : null;
            uiSpawnFace[i].Object.Active = foe is not null;
            if (foe is not null)
                uiSpawnFace[i].Load(foe, foes[2 * i + 1]);
        }
        panelSpawn.Reset();
    }

    void ShowRewards(StageInfo stage)
    {
        List<(int Item, int Count)> rewards = [];
        bool isFirst = stage.grade <= 0;
        if (isFirst)
            rewards.Add((stage.FCRewardType, stage.FCRewardVal));
        rewards.Add((Gold, stage.rewardGoldMin));
        if (WorldMapManager.Instance.IsClearStage(TokensSince))
            rewards.Add((DarkToken, 0));
        rewards.AddRange(XmlRow.Ints(stage.rewardInfo).Select(item => (item, 0)));
        for (int i = 0; i < MostRewards; i++)
        {
            uiItemIcon[i].Object.Active = i < rewards.Count;
            if (i < rewards.Count)
                uiItemIcon[i].SetIcon(rewards[i].Item, rewards[i].Count);
        }
        iconFirstClear.Active = isFirst;
        panelReward.Reset();
    }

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
        if (TQSceneManager.Instance.CurrentScene is SceneDungeon)
            hub.UICamPanel.Alive()?.m_Reward.LoadBattleSetting(false);
        else
            hub.ChangeMainMenuUI(UIManager.eMAINMENU_STATE.eBATTLE_SETTING, UtilFunc.CreateHash("SubState", BattleModeBase.eMODE.eSTAGE));
    }
}

/// <summary>Whether the stories of stages that were won before are told again.</summary>
public sealed class BtnScenarioOnOff : Component
{
    const string Option = "visible_scenario";

    [FromLayout] public SceneObject iconSelect;

    public bool IsSelect { get; private set; }

    public void Load() => Show(OptionManager.Instance.GetBoolPrefs(Option, true, true));

    void Show(bool isOn) => iconSelect.Active = IsSelect = isOn;

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        Show(!IsSelect);
        OptionManager.Instance.Save(Option, IsSelect, true);
    }
}
