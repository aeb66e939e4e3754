namespace Cairnwake.Game;

/// <summary>
/// A short list that opens on a touch, with a mark on the current entry. It closes when an entry is chosen or anything
/// else is touched.
/// </summary>
public abstract class PopupChoice<TEntry> : Component where TEntry : Component
{
    [FromLayout] internal Label labelText;
    [FromLayout] internal SceneObject layoutPopup;
    [FromLayout] internal Picture bgSelect;

    SceneObject? mSelection;
    Routine? watch;

    /// <summary>The entry that is chosen now, or none.</summary>
    protected abstract TEntry? Current { get; }

    protected abstract string Caption { get; }

    protected override void Created() => layoutPopup.Active = false;

    public void Load() => labelText.Text = Caption;

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        layoutPopup.Active = true;
        TEntry? current = Current;
        if (current != null)
            bgSelect.Pose.Position = current.Pose.Position;
        mSelection = World.Touches.Focus;
        watch?.Stop();
        watch = Run(CloseOnOther());
    }

    Steps CloseOnOther()
    {
        using IDisposable open = UIManager.Instance.HoldList(ClosePopup);
        yield return Wait.Game(0.1f);
        while (true)
        {
            SceneObject? focus = World.Touches.Focus;
            if (focus != null && mSelection != null && focus != mSelection && focus.Get<TEntry>() == null)
                break;
            yield return Wait.Frame;
        }
        ClosePopup();
    }

    public void ClosePopup()
    {
        watch?.Stop();
        layoutPopup.Active = false;
        mSelection = null;
    }
}

/// <summary>Chooses the game server's region on the title screen.</summary>
public sealed class PopupServer : PopupChoice<BtnServerSelect>
{
    [FromLayout] internal BtnServerSelect[] btnServer;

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
}

/// <summary>Chooses the language on the options screen.</summary>
public sealed class PopupLanguage : PopupChoice<BtnLanguageSelect>
{
    [FromLayout] internal BtnLanguageSelect[] btnLang;

    protected override BtnLanguageSelect? Current => btnLang.FirstOrDefault(entry => entry.language == OptionManager.Instance.m_CurrentLanguage);
    protected override string Caption => TextManager.Instance.GetClientInternalText("LANGUAGE_" + OptionManager.Instance.m_CurrentLanguage);
}

public sealed class BtnLanguageSelect : Component
{
    [FromLayout] internal Label labelText;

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
}
