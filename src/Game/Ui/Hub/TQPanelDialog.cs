namespace Cairnwake.Game;

/// <summary>The dark panel over the whole screen on which popups lie. There is one, and it draws them all.</summary>
public sealed class TQPanelDialog : Component
{
    [FromLayout] public ActiveOffGameObject BG;
    [FromLayout] public Panel Panel;

    /// <summary>Shows the panel for a popup, which a touch beside it closes again, or not; after the popup has opened, if it does so with a move.</summary>
    public void Init(SceneObject offGameObject, bool isTouchBGActiveOff, bool isDialogAni)
    {
        BG.isTouchAble = false;
        BG.offGameObject = isTouchBGActiveOff ? offGameObject : null;
        if (isTouchBGActiveOff)
            BG.IsDialogAni = isDialogAni;
        if (Object.Active)
            BG.Arm(); // the popup before is still there, so nothing is enabled
        Object.Active = true;
    }
}
