/*
 * Is fought for a score within the event's turns, with as few as one hero. Having a score also
 * makes the base warn of its loss on giving up, though the battle is free.
 */
namespace Cairnwake.Game;

/// <summary>The scarecrow, which is there to be hit.</summary>
[GoalOf(BattleModeBase.eMODE.eSCARECROW, Name = "BATTLE_MODE_NAME_SCARECROW")]
public sealed record ScarecrowGoal : BattleGoal
{
    public override string Task => Texts.GetClientText("DUNGEON_GOAL_1", $"{ScarecrowEventManager.Instance.MaxTurn}");

    public override bool HasScore => true;

    protected override bool IsForFew => true;

    public override string StartText => "CODE_530";

    public override IReadOnlyList<BtnReward.eBTN_TYPE> AfterVictory => [BtnReward.eBTN_TYPE.eSTATISTICS, BtnReward.eBTN_TYPE.eHOME];

    public override PacketBase Enter(TeamInfo? team) => new WebMassage.ENTER_SCARECROW(team);
}
