namespace Cairnwake.Game;

/// <summary>Shows the system's dialog: a question or a notice over everything else. There is one at most.</summary>
public sealed class DialogManager : Singleton<DialogManager>
{
    /// <summary>The open dialog, or none; one that its background closed is none too.</summary>
    public UIDialog? dialObj { get; private set; }

    internal void Forget(UIDialog gone)
    {
        if (dialObj == gone)
            dialObj = null;
    }

    static string UsualTitle => TextManager.Instance.GetClientInternalText("CODE_1");

    /// <summary>With one button, under the usual title.</summary>
    public static UIDialog Notice(string text, UIDialogBtn.eBTN_TYPE button = UIDialogBtn.eBTN_TYPE.eNONE) =>
        Instance.CreateDialog(UsualTitle, text, UIDialog.eDIALOG_TYPE.eNOTICE, button, true);

    /// <summary>A question under the usual title, whose answers may have words of their own.</summary>
    public static UIDialog Ask(string text, UIDialogBtn.eBTN_TYPE yes, string? yesText = null, string? noText = null)
    {
        UIDialog question = Instance.CreateDialog(UsualTitle, text, UIDialog.eDIALOG_TYPE.eCONFIRM, yes, true);
        if (yesText is not null)
            question.SetYesText(yesText);
        if (noText is not null)
            question.SetNoText(noText);
        return question;
    }

    /// <summary>A question whose yes sends a request. Its type tells which question it is.</summary>
    public static void Ask(string text, UIDialogBtn.eBTN_TYPE type, Func<PacketBase?> deed, string? yesText = null) => Ask(text, type, yesText).btnYes.Deed = deed;

    /// <summary>The same for a deed that costs something.</summary>
    public static void AskToPay(string text, ePAY_TYPE payment, int price, UIDialogBtn.eBTN_TYPE type, Func<PacketBase?> deed, string buyText) =>
        AskToPay(text, payment, price, type, buyText).Deed = deed;

    /// <summary>
    /// Asks whether something is worth its price, and gives the button that pays, for what it has to know. Whether the
    /// player has enough is seen when that is pressed.
    /// </summary>
    public static UIDialogBtn AskToPay(string text, ePAY_TYPE type, int price, UIDialogBtn.eBTN_TYPE buy, string buyText)
    {
        UIDialog question = Instance.CreateDialog(UsualTitle, text, UIDialog.eDIALOG_TYPE.eBUY, buy, true);
        question.SetBuyYes(type, price, buyText);
        return question.btnBuyYes;
    }

    public UIDialog CreateDialog(string title, string txt, UIDialog.eDIALOG_TYPE dialogType, bool IsAnimation) =>
        CreateDialog(title, txt, dialogType, UIDialogBtn.eBTN_TYPE.eNONE, IsAnimation);

    public UIDialog CreateDialog(string title, string txt, UIDialog.eDIALOG_TYPE dialogType, UIDialogBtn.eBTN_TYPE btnType, bool IsAnimation)
    {
        if (dialObj != null)
            dialObj.Object.Destroy();
        UIDialog dialog = dialObj = ResourceManager.CreateInstance<UIDialog>(ResourceManager.INTERNAL_BUNDLE_NAME, "ui_dialog").Alive()
            ?? throw new InvalidDataException("The built-in resources have no dialog");
        dialog.Pose.Position = new Vector3(0, 0, 1100);
        dialog.dialog.Active = true;
        dialog.Load(dialogType, btnType);
        dialog.SetTitle(title);
        dialog.SetMemo(txt);
        if (IsAnimation)
        {
            dialog.dialog.Add<UIScaleAnimation>();
            if (IsReturnAble(false))
                dialog.BG.CloseAni();
        }
        else if (IsReturnAble(false))
        {
            dialog.BG.destroy_gameobject = dialog.Object;
        }
        return dialog;
    }

    /// <summary>
    /// Whether the back key, or a touch beside it, may close the open dialog. With <paramref name="IsAction"/> it also
    /// does what the back key does instead, for dialogs that it may not close.
    /// </summary>
    public bool IsReturnAble(bool IsAction)
    {
        if (dialObj == null)
            return true;
        bool isNotice = dialObj.dialogType == UIDialog.eDIALOG_TYPE.eNOTICE;
        switch (dialObj.btnType)
        {
            case UIDialogBtn.eBTN_TYPE.eRE_DOWNLOAD or UIDialogBtn.eBTN_TYPE.eRE_CONNECT or UIDialogBtn.eBTN_TYPE.eCANCEL_SIGNOUT:
                return false;
            case UIDialogBtn.eBTN_TYPE.ePATCH_DOWNLOAD:
                return dialObj.dialogType != UIDialog.eDIALOG_TYPE.eCONFIRM;
            case UIDialogBtn.eBTN_TYPE.eDOWNLOAD_CLIENT or UIDialogBtn.eBTN_TYPE.eRESTART_GAME when isNotice:
                if (IsAction)
                    dialObj.btnYes.Action();
                return false;
            case UIDialogBtn.eBTN_TYPE.eEXIT when isNotice:
                if (TQSceneManager.Instance.CurrentScene is SceneDungeon)
                    PlayManager.Instance.autoSetting.Init(); // it would go on behind the dialog
                else if (IsAction)
                    TQSceneManager.Instance.Quit();
                return false;
            default:
                return true;
        }
    }

    /// <summary>The back key is for the open dialog, which closes if it may. False when there is none.</summary>
    public bool BackKey()
    {
        if (dialObj.Alive() is not { } open || !open.Object.Active)
            return false;
        if (IsReturnAble(true))
            open.Object.Destroy();
        return true;
    }
}
