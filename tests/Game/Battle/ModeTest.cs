using static Cairnwake.Game.BattleModeBase;

namespace Cairnwake.Tests;

/// <summary>Somebody who has come everywhere goes into battle, from its lobby on.</summary>
public abstract class ModeTest() : RequestTest(isVeteran: true)
{
    /// <summary>In seconds. Then all dungeons of the week are open.</summary>
    const int UntilSunday = 3 * 24 * 60 * 60;

    protected static PlayManager Battle => PlayManager.Instance;
    protected static TurnManager Turns => TurnManager.Instance;

    protected static BattleObject[] Heroes => [.. Turns.TurnObjectList.Where(unit => unit.IsPlayerside(true, true))];
    protected static BattleObject[] Foes => [.. Turns.TurnObjectList.Where(unit => unit.IsMonster())];

    /// <summary>Goes in with all who can.</summary>
    protected void Enter(eMODE mode, int row)
    {
        new Layout("<Camera is='TouchCamera'/>").Make().Keep(); // the stage is gone with the title
        if (mode == eMODE.eWEEK_DUNGEON)
            Frames(1, UntilSunday);
        if (BattleGoal.In(mode)?.AskLobby() is { } lobby)
            Send(lobby);
        Seconds(1);
        BattleGoal goal = GoalOf(mode, row)!;
        Hub.ChooseTeam(goal);
        Seconds(2);
        Press(Hub.AgitUI.btnStart);
        Assert.False(Answer.Has("errorCode"), Answer.ToString());
        StepUntil(() => Turns.AllTurnCount == 1);
    }

    /// <summary>Has all heroes still, but they are beginners.</summary>
    protected void BeginAnew() => Begin(player =>
    {
        player.invenInfo.Clear();
        player.advInfo.ForEach(hero => (hero.lvl, hero.exp, hero.training) = (1, 0, 0));
    });
}
