using static Cairnwake.Game.BattleModeBase;
using static Cairnwake.Game.UIManager;

namespace Cairnwake.Tests;

/// <summary>Every kind of battle as players have it: from its lobby to the team, into battle, through its result, and back to the lobby.</summary>
public sealed class ModeTests() : RequestTest(isVeteran: true)
{
    static PlayManager Battle => PlayManager.Instance;

    /// <summary>Goes in with all who can, and lets them fight by themselves.</summary>
    void Fight(eMODE mode, int row)
    {
        new Layout("<Camera is='TouchCamera'/>").Make().Keep(); // the stage is gone with the title
        Send(WebMassage.MenuRequest.LobbyOf(mode)!);
        Seconds(1);
        BattleGoal goal = GoalOf(mode, row)!;
        Hub.ChooseTeam(goal);
        Seconds(2);
        Press(Hub.AgitUI.btnStart);
        Assert.False(Answer.Has("errorCode"), Answer.ToString());
        StepUntil(() => TurnManager.Instance.AllTurnCount == 1);
        Battle.AutoMode = true;
    }

    void ComeBack(eMAINMENU_STATE lobby)
    {
        StepUntil(() => TQSceneManager.Instance.CurrentScene is SceneMainMenu && !TQSceneManager.Instance.IsSceneLoading && Hub.PrevMenuObject != null);
        Assert.Equal(lobby, Hub.MainMenuState);
    }

    [Theory]
    [InlineData(eMODE.eFISSURE_DUNGEON, 3, eMAINMENU_STATE.eFISSURE_DUNGEON)]
    [InlineData(eMODE.eHARD_SHIP_TOWER, 2, eMAINMENU_STATE.eHARDSHIP_TOWER)]
    [InlineData(eMODE.eHARD_SHIP_TOWER, 10, eMAINMENU_STATE.eHARDSHIP_TOWER)]
    [InlineData(eMODE.eHARD_SHIP_TOWER, 20, eMAINMENU_STATE.eHARDSHIP_TOWER)]
    [InlineData(eMODE.eDESCENT_DUNGEON, 202, eMAINMENU_STATE.eDESCENT_DUNGEON)]
    public void A_strong_company_wins(eMODE mode, int row, eMAINMENU_STATE lobby)
    {
        Fight(mode, row);
        StepUntil(() => Hub.UICamPanel!.m_Reward.IsEndAnimation);
        Assert.InRange(Answer["clearStarCnt"].Int, 1, 3);
        Press(Hub.UICamPanel!.m_Reward.RewardDetailInfo.btnStage);
        ComeBack(lobby);
    }

    [Theory]
    [InlineData(eMODE.eFISSURE_DUNGEON, 13, eMAINMENU_STATE.eFISSURE_DUNGEON)]
    [InlineData(eMODE.eHARD_SHIP_TOWER, 26, eMAINMENU_STATE.eHARDSHIP_TOWER)]
    [InlineData(eMODE.eDESCENT_DUNGEON, 305, eMAINMENU_STATE.eDESCENT_DUNGEON)]
    public void Tired_beginners_lose(eMODE mode, int row, eMAINMENU_STATE lobby)
    {
        Begin(player =>
        {
            player.invenInfo.Clear();
            player.advInfo.ForEach(hero => (hero.lvl, hero.exp, hero.training) = (1, 0, 0));
        });
        Fight(mode, row);
        foreach (BattleObject hero in TurnManager.Instance.GetAllTurnObjectList().Where(unit => unit.IsPlayerside(true, true)))
            hero.Status.CurrentHP = 1;
        StepUntil(() => Hub.UICamPanel!.GameOver.Object.ActiveInScene);
        Seconds(2);
        Press(Hub.UICamPanel!.GameOver.ExitButton);
        ComeBack(lobby);
    }
}
