/*
 * Lets the player pick a language and starts the game again in it. A press on an entry closes the
 * list and, if OptionManager allows the change, opens a question whose yes button carries the
 * language. Choose picks it up from that button, and StartIn stores it and moves to the title
 * scene.
 */
namespace Cairnwake.Game;

/// <summary>Chooses the language on the options screen.</summary>
public sealed class PopupLanguage : PopupChoice<BtnLanguageSelect>
{
    [FromLayout] internal BtnLanguageSelect[] btnLang;

    /// <summary>
    /// Null when no entry is spelled exactly like the current language.
    /// </summary>
    protected override BtnLanguageSelect? Current => btnLang.FirstOrDefault(entry => entry.language == OptionManager.Instance.m_CurrentLanguage);
    protected override string Caption => TextManager.Instance.GetClientInternalText("LANGUAGE_" + OptionManager.Instance.m_CurrentLanguage);
}

public sealed class BtnLanguageSelect : Component
{
    [FromLayout] internal Label labelText;

    /// <summary>
    /// Also the end of the text key, so it must match both the LANGUAGE_ texts and
    /// m_CurrentLanguage.
    /// </summary>
    public string language = "";

    protected override void Created() => labelText.Text = TextManager.Instance.GetClientInternalText("LANGUAGE_" + language);

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        Object.GetAbove<PopupLanguage>()!.ClosePopup();
        if (!OptionManager.Instance.IsChangeLanguageAble(language))
            return;
        TextManager texts = TextManager.Instance;
        DialogManager.Ask(texts.GetClientInternalText("CODE_45"), UIDialogBtn.eBTN_TYPE.eCHANGE_LANGUAGE, texts.GetClientInternalText("CODE_16")).btnYes.languageName = language;
    }

    [DialogChoice(UIDialogBtn.eBTN_TYPE.eCHANGE_LANGUAGE)]
    static bool Choose(UIDialogBtn asked)
    {
        // Checked again, because the answer comes later than the press.
        if (!OptionManager.Instance.IsChangeLanguageAble(asked.languageName))
            return false;
        StartIn(asked.languageName);
        return true;
    }

    /// <summary>Starts the game anew in a language.</summary>
    internal static void StartIn(string language)
    {
        // Set and saved before the move, so that the title scene already finds the new language.
        OptionManager.Instance.m_CurrentLanguage = language;
        OptionManager.Instance.Save("language", language, false);
        TQSceneManager.Instance.MoveScene(GlobalVariable.STR_SCENE_TITLE);
    }
}
