/*
 * Enters the scarecrow battle with the team that AddTeam writes into the form, and later reports
 * the score reached there.
 */
namespace WebMassage;

public sealed class ENTER_SCARECROW(TeamInfo? enterTeamInfo) : BattleEntry(new ScarecrowGoal(), enterTeamInfo, "scarecrowInfo")
{
    public override void Send()
    {
        Form form = [];
        AddTeam(form);
        Post("/event/enter_scarecrow.php", form);
    }
}

public sealed class CLEAR_SCARECROW(int score, bool IsReward) : ScoreResult("/event/clear_scarecrow.php", score, IsReward);
