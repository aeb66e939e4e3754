/*
 * Asks the server for neither battle nor lobby, as both stay null, and leads from victory only
 * home.
 */
namespace Cairnwake.Game;

/// <summary>The first battle of every player.</summary>
[GoalOf(BattleModeBase.eMODE.eTUTORIAL)]
public sealed record FirstBattleGoal : BattleGoal
{
    public override string Name => Texts.GetClientText("BATTLE_NAME_TUTORIAL");

    public override IReadOnlyList<BtnReward.eBTN_TYPE> AfterVictory => [BtnReward.eBTN_TYPE.eHOME];
}
