/*
 * Enters a descent dungeon with the given team, or else the goal's, and reports the victory with
 * only the shared battle figures.
 */
using static Cairnwake.Game.GuideAchieveInfo;

namespace WebMassage;

public sealed class ENTER_DESCENT_DUNGEON(DescentDungeonInfo dungeonInfo, TeamInfo? enterTeamInfo = null) : BattleEntry(new DescentGoal(dungeonInfo), enterTeamInfo, "DDInfo")
{
    public override void Send()
    {
        Form form = [];
        AddWholeTeam(form);
        form.Add("enterDungeonId", dungeonInfo.id);
        Post("/descent_dungeon/enter_dungeon.php", form);
    }

    /// <summary>
    /// Recv calls this before it looks for DDInfo, so the choice is saved even when entry fails.
    /// </summary>
    protected override void Note()
    {
        Guide(eTYPE.eENTER_DD);
        Save("enterDDId", dungeonInfo.id);
    }
}

public sealed class CLEAR_DESCENT_DUNGEON() : BattleResult("/descent_dungeon/clear_dungeon.php");
