/*
 * Builds the title, text and two buttons of a dialog when it is created; Load then says what the
 * yes button does.
 */
namespace Cairnwake.Game;

/// <summary>The system's dialog.</summary>
public sealed class UIDialog : Component
{
    public enum eDIALOG_TYPE
    {
        eNOTICE,
        eCONFIRM,
        eBUY,
        eREWARD,
    }

    public Label labelTitle = null!, labelMemo = null!, label_yes = null!, label_no = null!;
    public UIDialogBtn btnYes = null!, btnNo = null!;

    public eDIALOG_TYPE dialogType { get; private set; }

    protected override void Created()
    {
        (labelTitle, labelMemo, label_yes, label_no) = (Part<Label>("labelTitle"), Part<Label>("labelMemo"), Part<Label>("label_yes"), Part<Label>("label_no"));
        (btnYes, btnNo) = (Part<UIDialogBtn>("btnYes"), Part<UIDialogBtn>("btnNo"));
        // The buttons close the dialog through this reference.
        btnYes.dialog = btnNo.dialog = this;
    }

    /// <summary>
    /// Only the yes button gets a type. The no button keeps its default, eNONE, which just closes
    /// the dialog.
    /// </summary>
    public void Load(eDIALOG_TYPE dialogType, UIDialogBtn.eBTN_TYPE btnType) => (this.dialogType, btnYes.btnType) = (dialogType, btnType);

    public void SetYesText(string text) => label_yes.Text = text;

    public void SetNoText(string text) => label_no.Text = text;

    T Part<T>(string name) where T : Component, new() => new SceneObject(name, Object).Add<T>();
}
