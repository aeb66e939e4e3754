namespace Cairnwake.Game;

/// <summary>A hero of the tavern is tried out. It costs nothing, and the server needn't know.</summary>
[GoalOf(BattleModeBase.eMODE.ePREVIEW, Name = "BATTLE_MODE_NAME_PREVIEW")]
public sealed record PreviewGoal(int HeroIndex) : BattleGoal
{
    public override string Task => Texts.GetClientText("PREVIEW_GOAL");

    public override void Return(UIManager town) => town.ChangeMainMenuUI(UIManager.eMAINMENU_STATE.ePUB, new PubArgs(HeroIndex));
}
