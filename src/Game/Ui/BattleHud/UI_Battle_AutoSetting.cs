namespace Cairnwake.Game;

/// <summary>
/// A stage that repeats itself: counts the battles, and after each one enters the next, until the player stops it, the wished
/// number is reached, or something needs him. A dark screen can save power meanwhile.
/// </summary>
public sealed class UI_Battle_AutoSetting : Component
{
    const int SlowRate = 10, FullRate = 60;

    /// <summary>The result can be read, and the repeats can still be stopped.</summary>
    const float BeforeCheck = 1, BeforeNext = 3;

    [FromLayout] public Label labelAutoSetting, labelInfinity, labelPowerSave;
    [FromLayout] public Picture iconInfinity;
    [FromLayout] public SceneObject layoutInfinity, LayoutPowerSave;
    [FromLayout] internal SceneObject strip;
    [FromLayout] public UI_Battle_Button AutoOff;
    [FromLayout] public BtnPowerSave BtnPowerSaveOn, BtnPowerSaveOff;

    ParticleEffect? bgPE;

    /// <summary>For this battle, what comes after it has begun.</summary>
    public bool IsStart { get; private set; }

    static PlayManager Battle => PlayManager.Instance;
    static AutoSetting Repeats => PlayManager.Instance.autoSetting;

    protected override void Created()
    {
        ScreenManager screen = ScreenManager.Instance;
        labelPowerSave.Pose.Position += new Vector3(screen.GetAddWidth(), screen.GetAddHeight(), 0);
        BtnPowerSaveOff.Pose.Position += new Vector3(-screen.GetAddWidth(), screen.GetAddHeight(), 0);
        LayoutPowerSave.Active = false;
        Repeats.Ended += Hide;
        bgPE = ObjectFactory.ActiveLoopParticleEffect("UIEffect", "eff_auto_on", false);
        if (bgPE == null)
            return;
        bgPE.Object.SetParent(strip, false);
        bgPE.Object.SetLayerOfAll((int)eOBJECT_LAYER.eUI_CAM);
        bgPE.Position = new Vector3(0, -233, 0);
        bgPE.SetSortOrder(105);
    }

    /// <summary>A battle of the row is prepared.</summary>
    public void Load()
    {
        if (bgPE != null && !bgPE.IsPlaying)
            bgPE.Play();
        int now = Repeats.CurrentAgainCount;
        labelAutoSetting.Object.Active = !Repeats.Continue;
        layoutInfinity.Active = Repeats.Continue;
        labelAutoSetting.Text = $"{now} / {Repeats.MaxAgainCount}";
        labelInfinity.Text = $"{now} /";
        UtilFunc.CenterText(3, labelInfinity, iconInfinity);
        labelPowerSave.Text = $"{TextManager.Instance.GetClientText("CODE_573")}\r\n{now}/{(Repeats.Continue ? "∞" : $"{Repeats.MaxAgainCount}")}";
        IsStart = false;
        StandAside(false);
    }

    /// <summary>Below lie the spoils of a victory, or what can be done after a defeat.</summary>
    public void StandAside(bool aside)
    {
        const float Smaller = 0.8f;
        strip.Pose.Scale = aside ? new Vector3(Smaller, Smaller, 1) : Vector3.One;
        strip.Pose.Position = aside ? new Vector3(-385 - ScreenManager.Instance.GetAddWidth(), 500, 0) : default;
    }

    protected override void Destroyed() => Repeats.Ended -= Hide;

    /// <summary>Something needs the player, or he has had enough.</summary>
    public void InitStageAuto() => Repeats.Init();

    void Hide() => LayoutPowerSave.Active = Object.Active = false;

    /// <summary>The battle is over, and its result has been shown.</summary>
    public void StartAuto()
    {
        if (IsStart || !Object.Active || !Repeats.RepeatStage || TQSceneManager.Instance.CurrentScene is not SceneDungeon || Battle.Goal is not StageGoal)
            return;
        IsStart = true;
        Run(StartAuto_C());
    }

    Steps StartAuto_C()
    {
        yield return Wait.Game(BeforeCheck);
        if (Repeats.RepeatStage && !MayGoOn())
            InitStageAuto();
        if (!Repeats.RepeatStage)
            yield break;
        yield return Wait.Game(BeforeNext);
        if (Repeats.RepeatStage)
            Battle.Goal?.Enter(null)?.Send();
    }

    /// <summary>Tells the player why not.</summary>
    static bool MayGoOn()
    {
        BattleGoal goal = Battle.Goal!;
        if (goal.Team is not { ListMemberInfo.Count: > 0 })
            DialogManager.Notice(TextManager.Instance.GetClientText("ERR_10"));
        else if (!Repeats.Continue && Repeats.CurrentAgainCount >= Repeats.MaxAgainCount)
            DialogManager.Notice(TextManager.Instance.GetClientText("CODE_657"));
        else
            return UtilFunc.IsPayCheck(goal.Price.Goods, goal.Price.Count, true) && !UserInfo.Instance.IsInvenFull(true);
        return false;
    }

    /// <summary>Only while the stage repeats itself.</summary>
    public void SavePower(bool saves)
    {
        if (!Repeats.RepeatStage || LayoutPowerSave.Active == saves)
            return;
        LayoutPowerSave.Active = saves;
        World.Clock.TargetRate = saves ? SlowRate : FullRate;
    }

    [Sample]
    void Sample()
    {
        (Repeats.RepeatStage, Repeats.CurrentAgainCount, Repeats.MaxAgainCount) = (true, 3, 10);
        Load();
    }
}

/// <summary>Into the dark screen that saves power, or out of it.</summary>
public sealed class BtnPowerSave : Component
{
    public enum eTYPE { ePOWER_SAVE_ON, ePOWER_SAVE_OFF }

    [FromLayout] public Label labelText;

    public eTYPE m_eButtonType;

    protected override void Created() =>
        labelText.Text = $"{TextManager.Instance.GetClientText("CODE_1264")}\r\n{(m_eButtonType == eTYPE.ePOWER_SAVE_ON ? "ON" : "OFF")}";

    protected override void Clicked() => UIManager.Instance.UICamPanel!.BattleAutoSetting.SavePower(m_eButtonType == eTYPE.ePOWER_SAVE_ON);
}
