/*
 * Shows one question or notice and holds what its buttons need when pressed. Created ties the
 * buttons to the dialog, then Load picks the visible ones and gives the agreeing button its type,
 * and the setters fill in texts and price. The press itself is handled in UIDialogBtn, which reads
 * ePayType and buyCost from here and destroys the dialog once its choice was carried out.
 */
namespace Cairnwake.Game;

/// <summary>The system's dialog: a title, a text, and one or two buttons or a price.</summary>
public sealed class UIDialog : Component
{
    public enum eDIALOG_TYPE
    {
        eNOTICE,
        eCONFIRM,
        eBUY,
        eREWARD,
    }

    [FromLayout] public DestroyGameObject BG;
    [FromLayout] public Label labelTitle, labelMemo, label_yes, label_no, labelBuyYesText, labelBuyNoText;
    [FromLayout] public Picture iconTitleLeft, iconTitleRight;
    [FromLayout] public SceneObject dialog;
    [FromLayout] public Cost layoutPay;
    [FromLayout] public UIDialogBtn btnNo, btnBuyNo, btnYes, btnBuyYes;

    public eDIALOG_TYPE dialogType { get; private set; }
    public UIDialogBtn.eBTN_TYPE btnType { get; private set; }

    /// <summary>What is paid when the player agrees.</summary>
    public ePAY_TYPE ePayType { get; private set; }

    /// <summary>
    /// Stays 0 unless SetBuyYes is called, so the check in UIDialogBtn.Action lets dialogs without
    /// a price through as long as the balance isn't negative.
    /// </summary>
    public int buyCost { get; private set; }

    protected override void Created()
    {
        label_yes.Text = Text("CODE_3");
        label_no.Text = labelBuyNoText.Text = Text("CODE_8");
        // Without this link a button could neither check the price nor close the dialog.
        foreach (UIDialogBtn button in (UIDialogBtn[])[btnNo, btnBuyNo, btnYes, btnBuyYes])
            button.dialog = this;
    }

    protected override void Destroyed() => DialogManager.Instance.Forget(this);

    public void Load(eDIALOG_TYPE dialogType, UIDialogBtn.eBTN_TYPE btnType)
    {
        (this.dialogType, this.btnType) = (dialogType, btnType);
        bool buys = dialogType == eDIALOG_TYPE.eBUY, asks = dialogType == eDIALOG_TYPE.eCONFIRM;
        btnNo.Object.Active = asks;
        btnYes.Object.Active = !buys;
        btnBuyNo.Object.Active = btnBuyYes.Object.Active = buys;
        (buys ? btnBuyYes : btnYes).btnType = btnType;
        if (buys)
            return;
        // Writes the default again, so SetYesText has to come after Load.
        label_yes.Text = Text("CODE_3");
        // A notice or reward has no refusing button beside it, so the remaining one moves to the
        // middle.
        if (!asks)
            btnYes.Pose.X = 0;
        if (dialogType == eDIALOG_TYPE.eREWARD)
            labelMemo.Pose.Position = new Vector3(0, -40, 0);
    }

    public void SetTitle(string title)
    {
        labelTitle.Text = title;
        UtilFunc.SetTitle(labelTitle, iconTitleLeft, iconTitleRight, 15, true);
    }

    public void SetMemo(string memo) => labelMemo.Text = memo;

    public void SetYesText(string text) => label_yes.Text = text;

    /// <summary>
    /// Reaches only the button of a confirm dialog; the refusing button of a buy dialog keeps the
    /// text from Created.
    /// </summary>
    public void SetNoText(string text) => label_no.Text = text;

    /// <summary>Writes a price on the buy button. It is checked when the player presses it.</summary>
    public void SetBuyYes(ePAY_TYPE type, int cost, string text)
    {
        (ePayType, buyCost) = (type, cost);
        labelBuyYesText.Text = text;
        layoutPay.Load(type, cost);
    }

    static string Text(string key) => TextManager.Instance.GetClientInternalText(key);

    [Sample]
    void Fill()
    {
        Load(eDIALOG_TYPE.eCONFIRM, UIDialogBtn.eBTN_TYPE.eEXIT);
        SetTitle("Notice");
        SetMemo("The lanterns are lit and the road is long.\nDo you really want to leave now?");
    }
}
