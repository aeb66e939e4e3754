namespace Cairnwake.Game;

/// <summary>Shows the system's dialog: a question or a notice over everything else. There is one at most.</summary>
public sealed class DialogManager : Singleton<DialogManager>
{
    public UIDialog? dialObj { get; private set; }

    public UIDialog CreateDialog(string title, string txt, UIDialog.eDIALOG_TYPE dialogType, UIDialogBtn.eBTN_TYPE btnType, bool IsAnimation)
    {
        if (dialObj != null)
            dialObj.Object.Destroy();
        dialObj = new SceneObject("ui_dialog").Add<UIDialog>();
        dialObj.Load(dialogType, btnType);
        dialObj.labelTitle.Text = title;
        dialObj.labelMemo.Text = txt;
        return dialObj;
    }
}
