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
