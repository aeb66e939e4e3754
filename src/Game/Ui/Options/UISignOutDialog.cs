/*
 * Shows what signing out means and keeps the button locked until the player has typed the phrase
 * of CODE_56. Load prepares a showing: it fills in the number of days, empties the field and locks
 * the button. OnChangeSubmitInput then compares the text after a change, and BtnSignOut sends the
 * request when clicked.
 */
namespace Cairnwake.Game;

/// <summary>Tells what it means to give the account up, and does it once the player has written the words that it asks for.</summary>
[Screen("ui_signout_dialog", ScreenPlace.Front, IsWindow = true)]
public sealed class UISignOutDialog : Component
{
    [FromLayout] public Label labelTitle, labelText, labelCancel;
    [FromLayout] public Picture iconTitleLeft, iconTitleRight;
    [FromLayout] public TextField inputSignOut;
    [FromLayout] public BtnSignOut btnSignOut;

    static string Words => Text("CODE_56");

    static string Text(string key) => TextManager.Instance.GetClientInternalText(key);

    protected override void Created()
    {
        inputSignOut.Placeholder = Words;
        labelCancel.Text = TextManager.Instance.GetClientText("CODE_78");
    }

    protected override void Started()
    {
        labelTitle.Text = Text("CODE_52");
        UtilFunc.SetTitle(labelTitle, iconTitleLeft, iconTitleRight, 15, true);
    }

    public void Load()
    {
        string terms = $"{Text("CODE_53")}\n\n{Text("CODE_54")}\n\n{Text("CODE_55")}\n[[{ColorPalette.STAT_RED_COLOR_16}]{Words}[-]]";
        // The days go in after the texts are joined, so a {0} is filled in whichever of them it
        // stands: with 7 days, "{0} days" becomes "7 days".
        labelText.Text = terms.Replace("{0}", $"{LoginManager.Instance.SignOutDays}");
        inputSignOut.Value = "";
        btnSignOut.SetLock(true);
    }

    /// <summary>
    /// The match is exact, so another case or a space at the end keeps the lock, and a change after
    /// a match brings it back.
    /// </summary>
    void OnChangeSubmitInput() => btnSignOut.SetLock(inputSignOut.Value != Words);

    void Close() => UIManager.Close(this);

    [Sample]
    void Sample()
    {
        LoginManager.Instance.SignOutDays = 7;
        Load();
    }
}

/// <summary>Gives the account up.</summary>
public sealed class BtnSignOut : Component
{
    [FromLayout] public Label labelText;

    protected override void Created() => labelText.Text = TextManager.Instance.GetClientInternalText("CODE_3");

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        new WebMassage.SIGNOUT().Send();
    }
}
