/*
 * Takes title, stars and foes from the fissure's data. Price and team size stay those of the base,
 * so it is free and needs a full team.
 */
namespace Cairnwake.Game;

/// <summary>A boss behind the fissure.</summary>
[GoalOf(BattleModeBase.eMODE.eFISSURE_DUNGEON, Name = "BATTLE_MODE_NAME_FISSURE", IsForFive = true, OpenedBy = OpeningStage.Fissures, Lobby = typeof(WebMassage.ENTER_FD_LOBBY))]
public sealed record FissureGoal(FDInfo Fissure) : BattleGoal
{
    public override string Name => Fissure.GetTitle(true);

    public override string Title => TitleAt(Fissure.Lvl);

    public override IReadOnlyList<string> Stars =>
        [Texts.GetClientText("FD_GOAL_1", $"{Fissure.TurnLimit}"), Texts.GetClientText("FD_GOAL_2", $"{Fissure.StarCnt2}"), Texts.GetClientText("FD_GOAL_3", $"{Fissure.StarCnt3}")];

    /// <summary>
    /// Stars are counted from 0: if this turn still gives 2, star 2 is lost, but 0 and 1 aren't.
    /// </summary>
    public override bool IsLost(int star) => Fissure.Stars(Turn) <= star;

    public override int FoeFor(int monster) => Fissure.FoeFor(monster);

    public override PacketBase Enter(TeamInfo? team) => new WebMassage.ENTER_FISSURE_DUNGEON(Fissure, team);
}
