/*
 * Posts the entry into a week dungeon and what is reported after its battle. Entering sends the
 * team with the dungeon's id, and Note keeps week and level; clearing adds its own values to the
 * form that it is given.
 */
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

public sealed class CLEAR_WEEK_DUNGEON() : BattleResult("/week_dungeon/clear_dungeon.php")
{
    protected override void AddMore(Form form)
    {
        WeekDungeonBase? day = (PlayManager.Instance.CurrentBattleMode as WeekDungeonMode).Alive()?.GetWeekDungeonBase();
        form.Add("isAtOnceClear", false);
        // Packs the stars into one number, each shifted by its position: 1, 0, 1 gives 1 + 0 + 4 =
        // 5. Without a dungeon it is 0.
        form.Add("clearStarFlag", day?.ClearStar().Index().Sum(star => star.Item << star.Index) ?? 0);
        if (day is not SaturdayDungeon hunt)
            return;
        form.Add("deadGoblinCount", hunt.DeadCount);
        form.Add("getBoxCount", hunt.BoxCount);
    }
}
