/*
 * Draws one login provider's entry and, on a press, asks whether to link the account to that
 * provider. Load takes the link state from LoginManager and derives the pictures, text and colour
 * from it, so it has to run again once that state has changed. Clicked links nothing itself: it
 * opens a question, and the button kind handed to DialogManager.Ask decides what follows.
 */
namespace Cairnwake.Game;

/// <summary>Shows whether a provider vouches for the account, and asks to link it if none does.</summary>
public sealed class BtnLinkAcount : Component
{
    [FromLayout] public Picture bg, iconCompany, iconCheck;
    [FromLayout] public Label labelText;

    public LoginManager.eLOGIN_TYPE eLoginType;

    /// <summary>The pictures of a linked account.</summary>
    public string BGSpriteName = "", IconSpriteName = "";

    static LoginManager Account => LoginManager.Instance;

    public void Load()
    {
        // Overwrites the icon name for this one provider, and has to come before the name is read
        // for the picture.
        if (eLoginType == LoginManager.eLOGIN_TYPE.eGAME_CENTER)
            IconSpriteName = Account.IsAppleLoginSupported ? "Icon_Account_Apple" : "Icon_Account_Gamecenter";
        bool isLinked = Account.IsLink(eLoginType);
        iconCheck.Object.Active = isLinked;
        labelText.Text = TextManager.Instance.GetClientText(isLinked ? "CODE_1105" : "CODE_1106");
        labelText.Colour = isLinked ? ColorPalette.OPTION_LOGIN_ON_COLOR : ColorPalette.OPTION_LOGIN_OFF_COLOR;
        bg.Image = isLinked ? BGSpriteName : "Base_Account_Dimd";
        // The unlinked picture is the same name with _d added, so Icon_Account_Apple needs an
        // Icon_Account_Apple_d beside it.
        iconCompany.Image = isLinked ? IconSpriteName : IconSpriteName + "_d";
        // Reads the label's width only after its text is set; X 100 and width 40 put the mark at
        // 57.
        iconCheck.Pose.X = labelText.Pose.X - labelText.Width - 3;
    }

    protected override void Clicked()
    {
        if (!Account.IsConnect() || Account.IsLink(eLoginType))
            return;
        (string question, UIDialogBtn.eBTN_TYPE button) = eLoginType switch
        {
            LoginManager.eLOGIN_TYPE.eGOOGLE => ("CODE_661", UIDialogBtn.eBTN_TYPE.eGOOGLE_LOGIN),
            LoginManager.eLOGIN_TYPE.eSOCIAL => ("CODE_662", UIDialogBtn.eBTN_TYPE.eSOCIAL_LOGIN),
            LoginManager.eLOGIN_TYPE.eGAME_CENTER => (Account.IsAppleLoginSupported ? "CODE_743" : "CODE_1417", UIDialogBtn.eBTN_TYPE.eGAMECENTER_LOGIN),
            _ => ("", UIDialogBtn.eBTN_TYPE.eNONE),
        };
        // A provider without a case above ends here, with neither sound nor dialog.
        if (question.Length == 0)
            return;
        SoundManager.PlayUi("se_button");
        DialogManager.Ask(TextManager.Instance.GetClientText(question), button);
    }
}
