using static Cairnwake.Game.GuideAchieveInfo;

namespace WebMassage;

public sealed class ENTER_WEEK_DUNGEON(TeamInfo? enterTeamInfo, WDInfo WDInfo) : BattleEntry(new WeekGoal(WDInfo), enterTeamInfo, "WDInfo")
{
    public override void Send()
    {
        Form form = [];
        AddTeam(form);
        form.Add("enterDungeonId", WDInfo.id);
        Post("/week_dungeon/enter_dungeon.php", form);
    }

    protected override void Note()
    {
        Guide(eTYPE.eENTER_WD, WDInfo.lvl);
        Save("enterWDWeek", WDInfo.week);
        Save($"enterWDWeekLvl{WDInfo.week}", WDInfo.lvl);
    }
}
