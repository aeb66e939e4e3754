namespace Cairnwake.Game;

/// <summary>The first battle of every player.</summary>
public sealed record FirstBattleGoal() : BattleGoal(BattleModeBase.eMODE.eTUTORIAL)
{
    public override string Name => Texts.GetClientText("BATTLE_NAME_TUTORIAL");

    public override IReadOnlyList<BtnReward.eBTN_TYPE> AfterVictory => [BtnReward.eBTN_TYPE.eHOME];
}
