namespace Cairnwake.Game;

/// <summary>Takes back the way that is drawn, while that waits for a touch on its end.</summary>
public sealed class UI_Battle_MoveModeButton : Component
{
    [FromLayout] public Label Label;

    protected override void Created() => Label.Text = TextManager.Instance.GetClientText("CODE_1085");

    protected override void Clicked()
    {
        PlayManager battle = PlayManager.Instance;
        if (TurnManager.Instance.CurrentTurnObject.Alive() is not { CurrentStateType: StateBase.eSTATE.eTURN } acting || battle.MoveMode != PlayManager.eMOVE_MODE.eBASIC)
            return;
        SoundManager.PlayUi("se_button");
        battle.UpdateTutorialSituation(eTUTORIAL_SITUATION.eMOVE_CHARACTER_TOUCH_END, null);
        acting.StateMachine.CurrentState!.Message(GlobalVariable.STR_MSG_CANCEL_MOVE, true);
    }
}
