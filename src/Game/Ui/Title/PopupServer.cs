/*
 * Switches the game server in two steps. A touch on a BtnServerSelect closes the list and, for
 * another server than the present one, asks first; the wanted server waits on the dialog's yes
 * button, from which the static Choose takes it. Until then the option stays unchanged.
 */
namespace Cairnwake.Game;

/// <summary>Chooses the game server's region on the title screen.</summary>
public sealed class PopupServer : PopupChoice<BtnServerSelect>
{
    [FromLayout] internal BtnServerSelect[] btnServer;

    /// <summary>
    /// The server's number is the index here, so btnServer must be in the order of eSERVER; a
    /// number beyond the array gives null.
    /// </summary>
    protected override BtnServerSelect? Current => btnServer.ElementAtOrDefault((int)OptionManager.Instance.eServerType);
    protected override string Caption => TextManager.Instance.GetClientInternalText($"SERVER_{(int)OptionManager.Instance.eServerType}");
}

public sealed class BtnServerSelect : Component
{
    [FromLayout] internal Label labelText;

    public OptionManager.eSERVER eType;

    protected override void Created() => labelText.Text = TextManager.Instance.GetClientInternalText($"SERVER_{(int)eType}");

    protected override void Clicked()
    {
        Object.GetAbove<PopupServer>()!.ClosePopup();
        SoundManager.PlayUi("se_button");
        if (eType == OptionManager.Instance.eServerType)
            return;
        TextManager texts = TextManager.Instance;
        DialogManager.Ask(texts.GetClientInternalText("CODE_46"), UIDialogBtn.eBTN_TYPE.eCHANGE_SERVER, texts.GetClientInternalText("CODE_16")).btnYes.eServerType = eType;
    }

    /// <summary>Takes effect as the game starts anew, in the language of the region.</summary>
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eCHANGE_SERVER)]
    static void Choose(UIDialogBtn asked)
    {
        // Set and saved before StartIn, which comes last. Only eKOR leads to Korean, every other
        // server to English.
        OptionManager.Instance.eServerType = asked.eServerType;
        OptionManager.Instance.Save("server_type", (int)asked.eServerType, false);
        BtnLanguageSelect.StartIn(asked.eServerType == OptionManager.eSERVER.eKOR ? "Korean" : "English");
    }
}
