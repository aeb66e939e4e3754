/*
 * Presents one dungeon of the week as a battle goal, with texts, price and team index read from
 * its record; the lost-star check also needs the running battle.
 */
namespace Cairnwake.Game;

/// <summary>A dungeon of the week. Each of them has a team of its own.</summary>
[GoalOf(BattleModeBase.eMODE.eWEEK_DUNGEON, Name = "BATTLE_MODE_NAME_WD", OpenedBy = OpeningStage.WeekDungeons, Lobby = typeof(WebMassage.ENTER_WD_LOBBY))]
public sealed record WeekGoal(WDInfo Dungeon) : BattleGoal
{
    public override string Name => Dungeon.GetTitle(true);

    public override string Title => TitleAt(Dungeon.lvl);

    public override IReadOnlyList<string> Stars => [.. Enumerable.Range(1, 3).Select(Dungeon.GetDesc)];

    /// <summary>Goblins can still be caught.</summary>
    public override bool IsLost(int star)
    {
        PlayManager battle = PlayManager.Instance;
        // Stars are numbered from 1 here as in the descriptions, so star 0 asks about number 1. A
        // hero without AdvInfo goes in as job 0.
        return Dungeon.IsStarWon(star + 1, Turn, battle.Fallen.GetDeadCount(), [.. battle.CurrentPlayerInfoList.Select(hero => hero.AdvInfo?.charInfo.JobID ?? 0)], int.MaxValue) == false;
    }

    public override (ePAY_TYPE Goods, int Count) Price => (ePAY_TYPE.eSTAMINA, Dungeon.NeedStamina);

    /// <summary>
    /// Depends on week alone, so levels with the same week share an index.
    /// </summary>
    public override int TeamIndex => Dungeon.week;

    public override string StartText => "CODE_530";

    public override PacketBase Enter(TeamInfo? team) => new WebMassage.ENTER_WEEK_DUNGEON(team, Dungeon);
}
