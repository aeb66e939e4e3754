/*
 * Enters a floor of the tower and reports how it ended, both through the shared battle bases; the
 * floor's id goes to the server and to the guide alike.
 */
using static Cairnwake.Game.GuideAchieveInfo;

namespace WebMassage;

public sealed class ENTER_HARD_SHIP_TOWER(TeamInfo? enterTeamInfo, HardShipTowerInfo hardShipTowerInfo) : BattleEntry(new TowerGoal(hardShipTowerInfo), enterTeamInfo, "towerInfo")
{
    public override void Send()
    {
        Form form = [];
        AddTeam(form);
        form.Add("enterFloorId", hardShipTowerInfo.id);
        Post("/hardship_tower/enter_tower.php", form);
    }

    protected override void Note() => Guide(eTYPE.eENTER_HT, hardShipTowerInfo.id);
}

public sealed class CLEAR_HARD_SHIP_TOWER(int stars) : BattleResult("/hardship_tower/clear_tower.php")
{
    /// <summary>
    /// The stars join the form of the shared result.
    /// </summary>
    protected override void AddMore(Form form) => form.Add("clearStarCnt", stars);
}
