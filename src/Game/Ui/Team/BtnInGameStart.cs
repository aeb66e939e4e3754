/*
 * Starts the battle that the base's current goal describes, and switches the repeating of a stage
 * on or off. A press on start checks the price and the goal's own objections, then saves the team
 * and sends the packet that the goal makes. That packet is kept to block further presses until it
 * fails or Load clears it. The repeat switch works on PlayManager's shared autoSetting and asks
 * the same goal for its stage.
 */
namespace Cairnwake.Game;

/// <summary>The way from the team into the battle. It lets nobody go whom the battle doesn't allow.</summary>
public sealed class BtnInGameStart : Component
{
    [FromLayout] public Label labelText;

    /// <summary>Under way: a second press does nothing.</summary>
    public PacketBase? packet { get; private set; }

    AgitUISet Home => Object.GetAbove<AgitUISet>()!;

    internal void Fit(float x, int width)
    {
        Pose.X = x;
        Get<Widget>()!.Width = width;
    }

    public void Load(BattleGoal goal)
    {
        packet = null;
        labelText.Text = TextManager.Instance.GetClientText(goal.StartText);
    }

    protected override void Clicked() => Click();

    public void Click()
    {
        // Only a packet that exists and has not failed blocks the press. After a failure, or when
        // Enter gave no packet, the player can try again.
        if (packet is { HasFailed: false })
            return;
        SoundManager.PlayUi("se_startbutton");
        if (Home.Goal is not { } goal || !UtilFunc.IsPayCheck(goal.Price.Goods, goal.Price.Count, true))
            return;
        // Asked before SaveTeam, so a refused team is neither saved nor sent.
        if (goal.Refuse(Home.UITeamInfo) is { } refusal)
        {
            DialogManager.Notice(refusal);
            return;
        }
        Home.UITeamInfo.SaveTeam();
        PlayManager.Instance.InitStageInfo();
        packet = goal.Enter(Home.UITeamInfo.selectTeamInfo);
        packet?.Send();
    }
}

/// <summary>Lets a stage repeat itself. It has to be mastered for that.</summary>
public sealed class BtnAutoOnOff : Component
{
    const int Mastered = 3;

    [FromLayout] public SceneObject iconCheck;

    static AutoSetting Repeat => PlayManager.Instance.autoSetting;

    public void Init() => Show(false);

    /// <summary>
    /// One assignment sets both the shared setting and the check mark, so they agree. Init
    /// therefore also switches repeating off.
    /// </summary>
    void Show(bool isOn) => iconCheck.Active = Repeat.RepeatStage = isOn;

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        if (WorldMapManager.Instance.GetStageInfo(OpeningStage.AutoPlay) is { grade: < 1 } before)
            DialogManager.Notice($"{before.GetTitle(true)} {TextManager.Instance.GetClientText("CODE_1376")}");
        else
            SetAuto(!Repeat.RepeatStage);
    }

    public void SetAuto(bool bAuto)
    {
        StageGoal? goal = UIManager.Instance.AgitUI.Goal as StageGoal;
        // A goal that is no stage becomes null and fails here, as does a grade of 2. The test
        // comes before bAuto is looked at, so it holds for switching off too.
        if (goal is not { Stage.grade: >= Mastered })
        {
            DialogManager.Notice(TextManager.Instance.GetClientText(goal is null ? "CODE_574" : "CODE_575"));
            return;
        }
        if (bAuto == Repeat.RepeatStage)
            return;
        Show(bAuto);
        // Switching off ends here and leaves AutoMode as it was.
        if (!bAuto)
            return;
        PlayManager.Instance.AutoMode = true;
        UIManager.Instance.LoadAutoInfo();
    }
}
