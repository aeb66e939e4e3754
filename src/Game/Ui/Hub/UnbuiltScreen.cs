namespace Cairnwake.Game;

/// <summary>
/// A screen that is still to be built. Nobody ever sees it: whoever opens it gets a notice, and the state of the town's
/// menu that shows it is refused. To build it, derive it from <see cref="Component"/> and draw the layout that its row
/// among the <see cref="UIManager"/>'s screens names.
/// </summary>
public abstract class UnbuiltScreen : Component
{
    protected override void Enabled()
    {
        Object.Active = false;
        Tell(GetType());
    }

    /// <summary>A battle isn't stopped for it.</summary>
    internal static void Tell(Type screen)
    {
        World.Current.Log.Info($"{screen.Name} is not built yet");
        if (TQSceneManager.Instance.CurrentScene is not SceneDungeon)
            DialogManager.Instance.CreateDialog(TextManager.Instance.GetClientInternalText("CODE_1"),
                TextManager.Instance.GetClientText("NOT_BUILT_YET"), UIDialog.eDIALOG_TYPE.eNOTICE, UIDialogBtn.eBTN_TYPE.eNONE, true);
    }
}
