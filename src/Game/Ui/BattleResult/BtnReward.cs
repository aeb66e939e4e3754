/*
 * Runs the buttons that lead on from the result of a battle. One component serves them all: its
 * type picks the caption and the branch of Excute that a tap runs. Clicked lets a tap through once
 * the result's animation has ended, while a direct call to Excute goes past that check. Restart
 * keeps the packet it sends, which holds back further requests until that one fails or Init clears
 * it. BtnRewardFD serves the fissure panel in the same way, and either closes it or sets a fissure
 * goal and moves to the main menu.
 */
namespace Cairnwake.Game;

/// <summary>A way on from the result of a battle.</summary>
public sealed class BtnReward : Component
{
    public enum eBTN_TYPE { eHOME, eRESTART, eNEXT, eSTAGE, eSHOP, eAUTO, eSTATISTICS }

    /// <summary>
    /// Indexed by the number of eBTN_TYPE, so both must keep the same order and length: eSTAGE is 3
    /// and finds "CODE_354", which shows when there is no goal with a text of its own.
    /// </summary>
    static readonly string[] Captions = ["CODE_355", "CODE_1084", "CODE_1396", "CODE_354", "NPC_3_NICK_NAME", "RESULT_REPEAT", "CODE_1065"];

    public eBTN_TYPE type;

    [FromLayout] public Label labelText;

    /// <summary>The battle that was asked for, so that it is asked for once.</summary>
    PacketBase? packet;

    static PlayManager Battle => PlayManager.Instance;
    static UIManager Hub => UIManager.Instance;

    static UI_Reward? Result => Hub.UICamPanel.Alive()?.m_Reward.Alive();

    /// <summary>
    /// Checked inside Excute for the shop and for auto play, so it holds for direct calls as well.
    /// Without a result it is false and those two do nothing.
    /// </summary>
    static bool IsWholeShown => Result != null && Result.RewardDetailInfo.m_bEndAnimation;

    public bool IsEnabled { set => Get<TouchBox>()!.On = value; }

    protected override void Created() => labelText.Text = TextManager.Instance.GetClientText(type == eBTN_TYPE.eSTAGE && Battle.Goal is { } goal ? goal.LeaveText : Captions[(int)type]);

    public void Init() => packet = null;

    protected override void Clicked()
    {
        if (Result.Alive()?.IsEndAnimation == true)
            Excute(type);
    }

    public void Excute(eBTN_TYPE eBtnType)
    {
        SoundManager.PlayUi("se_button");
        Battle.autoSetting.Init(); // from now on the player decides
        switch (eBtnType)
        {
            case eBTN_TYPE.eHOME or eBTN_TYPE.eSTAGE:
                // The mode decides where to go and learns from the flag which button it was: true
                // for eHOME, false for eSTAGE.
                if (Battle.CurrentBattleMode != null)
                    Battle.CurrentBattleMode.LeaveResult(eBtnType == eBTN_TYPE.eHOME);
                else
                    TQSceneManager.Instance.MoveScene(GlobalVariable.STR_SCENE_MAINMENU);
                break;
            case eBTN_TYPE.eRESTART:
                Restart();
                break;
            case eBTN_TYPE.eNEXT:
                // The next stage is looked up after the inventory has passed, and with no stage
                // chosen or none to follow nothing is loaded.
                if (Battle.selectStageInfo is { } stage && !UserInfo.Instance.IsInvenFull(true) && WorldMapManager.Instance.GetNextStageInfo(stage) is { } next)
                    Hub.LoadStageInfo(next);
                break;
            case eBTN_TYPE.eSHOP:
                if (IsWholeShown)
                    Result!.LoadStageShop(false);
                break;
            case eBTN_TYPE.eAUTO:
                if (!IsWholeShown)
                    break;
                if (WorldMapManager.Instance.IsClearStage(OpeningStage.AutoPlay))
                    Hub.LoadAutoInfo();
                else
                    DialogManager.Notice($"{WorldMapManager.Instance.GetStageInfo(OpeningStage.AutoPlay)?.GetTitle(true)} {TextManager.Instance.GetClientText("CODE_1376")}");
                break;
            case eBTN_TYPE.eSTATISTICS:
                Hub.OpenBattleStatistics();
                break;
        }
    }

    /// <summary>The same battle once more, with the same team. What is in the way is told by whoever finds it.</summary>
    void Restart()
    {
        if (UserInfo.Instance.IsInvenFull(true) || Battle.Goal is not { } goal)
            return;
        if (goal.Team is not { ListMemberInfo.Count: > 0 })
        {
            DialogManager.Notice(TextManager.Instance.GetClientText("ERR_10"));
            return;
        }
        // A packet that is still under way or has succeeded stops a second request. With null or a
        // failed one the pattern doesn't match, and the player may try again.
        if (!UtilFunc.IsPayCheck(goal.Price.Goods, goal.Price.Count, true) || packet is { HasFailed: false })
            return;
        Battle.IsRestart = true;
        // Enter may give null; then nothing is sent, and packet stays open for the next tap.
        packet = goal.Enter(null);
        packet?.Send();
    }
}

/// <summary>On the panel that tells of a fissure: goes there, or stays.</summary>
public sealed class BtnRewardFD : Component
{
    public enum eTYPE { eCLOSE, eSHORTCUT }

    public eTYPE type;

    [FromLayout] public Label labelText;
    [FromLayout] public UI_Reward reward;

    protected override void Created() => labelText.Text = TextManager.Instance.GetClientText(type == eTYPE.eCLOSE ? "CODE_1401" : "CODE_942");

    protected override void Clicked()
    {
        if (!reward.IsEndFDOpenAni)
            return;
        SoundManager.PlayUi("se_button");
        Action();
    }

    public void Action()
    {
        if (type == eTYPE.eCLOSE)
        {
            reward.panelFD.Object.Active = reward.IsFDOpen = false;
            return;
        }
        PlayManager.Instance.InitStageInfo();
        PlayManager.Instance.Goal = new FissureGoal(FissureDungeonManager.Instance.GetFDInfo(1)!); // the town opens there
        TQSceneManager.Instance.MoveScene(GlobalVariable.STR_SCENE_MAINMENU);
    }
}
