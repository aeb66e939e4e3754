/*
 * Starts a battle in a fissure dungeon, named by enterFDId and sent with the whole team, and
 * reports its end through the shared BattleResult under its own script.
 */
using static Cairnwake.Game.GuideAchieveInfo;

namespace WebMassage;

public sealed class ENTER_FISSURE_DUNGEON(FDInfo FDInfo, TeamInfo? enterTeamInfo = null) : BattleEntry(new FissureGoal(FDInfo), enterTeamInfo, "FDInfo")
{
    public override void Send()
    {
        Form form = new() { { "enterFDId", FDInfo.id } };
        AddWholeTeam(form);
        Post("/fissure_dungeon/enter_dungeon.php", form);
    }

    protected override void Note() => Guide(eTYPE.eENTER_FD);
}

public sealed class CLEAR_FISSURE_DUNGEON() : BattleResult("/fissure_dungeon/clear_dungeon.php");
