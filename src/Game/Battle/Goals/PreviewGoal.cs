namespace Cairnwake.Game;

/// <summary>A hero of the tavern is tried out. It costs nothing, and the server needn't know.</summary>
[GoalOf(BattleModeBase.eMODE.ePREVIEW)]
public sealed record PreviewGoal(int HeroIndex) : BattleGoal
{
    public override string Name => Texts.GetClientText("BATTLE_MODE_NAME_PREVIEW");

    public override string Task => Texts.GetClientText("PREVIEW_GOAL");

    public override void Return(UIManager town) => town.ChangeMainMenuUI(UIManager.eMAINMENU_STATE.ePUB, new PubArgs(HeroIndex));
}
