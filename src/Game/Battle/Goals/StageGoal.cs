/*
 * Describes a stage by its own data and its floor's, and judges the stars by the running battle.
 * What is offered after a victory depends also on the reward panel, the story and the world map,
 * so it is worked out at each call.
 */
using static Cairnwake.Game.BtnReward.eBTN_TYPE;

namespace Cairnwake.Game;

/// <summary>A stage of the journey.</summary>
[GoalOf(BattleModeBase.eMODE.eSTAGE, Name = "BATTLE_MODE_NAME_STAGE")]
public sealed record StageGoal(StageInfo Stage) : BattleGoal
{
    public override string Name => Stage.GetTitle(true);

    public override string Title => Texts.GetClientText("CODE_621", $"{Stage.GetFloorNumber()}", Stage.GetFloorName(), $"{Stage.GetStageNumber()}");

    public override IReadOnlyList<string> Stars =>
        [Texts.GetClientText("STAGE_GOAL_1"), Texts.GetClientText("STAGE_GOAL_2", $"{Stage.advAlive}"), Texts.GetClientText("STAGE_GOAL_3", $"{Stage.turnLimit}")];

    /// <summary>
    /// Star 0 is never given up here. If 3 must live, star 1 is lost once 2 are left; star 2 goes
    /// only when the turn is past the limit.
    /// </summary>
    public override bool IsLost(int star) =>
        star == 1 && PlayManager.Instance.CurrentPlayerInfoList.Count(hero => !hero.IsDead()) < Stage.advAlive || star == 2 && Turn > Stage.turnLimit;

    /// <summary>
    /// Without a floor it is 0, which means no champions.
    /// </summary>
    public override int GradeOfChampions => Stage.GetFloorInfo()?.lvl ?? 0;

    public override (ePAY_TYPE Goods, int Count) Price => (ePAY_TYPE.eSTAMINA, Stage.NeedStamina);

    protected override bool IsForFew => true;

    public override string StartText => "CODE_528";

    public override PacketBase Enter(TeamInfo? team) => new WebMassage.ENTER_STAGE(team, Stage);

    /// <summary>The story goes on in the town, and the guide leads there when the second floor has been reached.</summary>
    public override IReadOnlyList<BtnReward.eBTN_TYPE> AfterVictory
    {
        get
        {
            // The first match wins, so this comes before the story. A missing panel gives null,
            // not true, and the next check follows.
            if (Stage.Id == OpeningStage.SpecialStore && UIManager.Instance.UICamPanel.Alive()?.m_Reward.RewardClear.IsFirstClear == true)
                return [eSTATISTICS, eHOME];
            if (PlayManager.Instance.CurrentBattleMode.Alive()?.HasEndStory == true)
                return base.AfterVictory;
            // After the last stage there is no way on, so that button is left out.
            BtnReward.eBTN_TYPE[] next = WorldMapManager.Instance.GetNextStageInfo(Stage) is null ? [] : [eNEXT];
            return [.. next, eSTAGE, eRESTART, eAUTO, eSTATISTICS, eHOME];
        }
    }

    public override IReadOnlyList<UI_Battle_GameOver_Button.eTYPE> AfterDefeat => [.. base.AfterDefeat, UI_Battle_GameOver_Button.eTYPE.eRESTART];

    public override string LeaveText => "BATTLE_TO_MAP";

    public override void Return(UIManager town) => town.ChangeMainMenuUI(UIManager.eMAINMENU_STATE.eFLOOR);
}
