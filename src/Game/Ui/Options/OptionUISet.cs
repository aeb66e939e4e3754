/*
 * Fills and lays out the options window in two forms, one for the main menu and one for a battle.
 * Created and Started do what is needed once, such as noting the frame's height and rearranging
 * the links for the Korean server. Load then picks the form, switches the groups on or off and
 * copies the current options into sliders and switches; it needs Created to have run, since it
 * works from fullHeight. Slider changes go the other way, through Keep into OptionManager, while a
 * coroutine refreshes the clock.
 */
using System.Globalization;

namespace Cairnwake.Game;

/// <summary>
/// What the player can set, and the ways to the account and to pages about the game. A battle has settings of its own
/// here, and leaves out what would lead away from it.
/// </summary>
[Screen("ui_option", ScreenPlace.Front, IsWindow = true)]
public sealed class OptionUISet : Component
{
    public enum eTYPE { eMAIN_MENU, eINBATTLE }

    // Without a row of buttons along its lower edge the window is that much lower.
    const int RowHeight = 68;

    // Entries in a row stand so far apart.
    const int EntryWidth = 174;

    [FromLayout] public Widget dialog, frame;
    [FromLayout] public SceneObject layoutLogin, layoutCafe, layoutLanguage, layoutBattle;
    [FromLayout] SceneObject shelf;
    [FromLayout] public Label labelTitle, labelClientVersion, labelServerTime, labelAuthId, labelLanguageText, labelLocal, labelBGMVolume, labelEffectVolume;
    [FromLayout] public Picture iconTitleLeft, iconTitleRight;
    [FromLayout] public Bar sliderBGM, sliderEffectSound;
    [FromLayout] public BtnOptionOnOff btnBossDirection, btnSimpleTurn, btnPushNoti, btnChatNoti;
    [FromLayout] public BtnOptionMenu btnMoveClassic, btnMoveSimple, btnCoupon, btnTermsOfUse, btnCafe, btnContactUs, btnCreator, btnQuit;
    [FromLayout] public BtnLinkAcount btnGoogleLogin, btnSocialLogin;
    [FromLayout] public BtnHelp btnMoveMode;
    [FromLayout] public PopupLanguage popupLanguage;

    /// <summary>
    /// The frame's height as laid out, noted before Load changes it. Load reckons from this and not
    /// from the present height, so two battle openings in a row take off 68 once, not 136.
    /// </summary>
    int fullHeight;

    static OptionManager Options => OptionManager.Instance;

    /// <summary>
    /// Goes by the server, not by the language in use; a player on the Korean server who reads
    /// English still gets the Korean arrangement.
    /// </summary>
    static bool IsKorean => Options.eServerType == OptionManager.eSERVER.eKOR;

    protected override void Created()
    {
        labelLanguageText.Text = TextManager.Instance.GetClientInternalText("CODE_44");
        labelClientVersion.Text = "Client Version: " + World.Device.Version;
        fullHeight = frame.Height;
    }

    protected override void Started()
    {
        UtilFunc.SetTitle(labelTitle, iconTitleLeft, iconTitleRight, 15, true);
        SetSafetyArea();
    }

    protected override void Enabled() => Run(StartTime_C());

    void Close() => UIManager.Close(this);

    /// <summary>The server's time, also while the battle behind stands still.</summary>
    Steps StartTime_C()
    {
        while (true)
        {
            // The invariant culture keeps the colons and digits the same whatever the device's
            // region is.
            labelServerTime.Text = TimeManager.Instance.GetServerTime().ToString("MM-dd HH:mm:ss", CultureInfo.InvariantCulture);
            // Looks about three times a second; a wait of a whole second would drift and now and
            // then skip one on the display.
            yield return Wait.Real(0.3f);
        }
    }

    /// <summary>On the Korean server the links stand in the window, in place of the language; elsewhere at the screen's edge.</summary>
    void SetSafetyArea()
    {
        btnCafe.Object.Active = !IsKorean;
        if (!IsKorean)
            return;
        // Comes off before the move, as it ties the group to the screen's edge. With it gone a
        // second call would find nothing to remove and fail, so this method may run only once,
        // from Started.
        layoutCafe.Get<AtEdge>()!.Remove();
        layoutCafe.SetParent(dialog.Object, keepPlace: false);
        layoutCafe.Pose.Position = layoutLanguage.Pose.Position;
        BtnOptionMenu[] row = [btnCreator, btnTermsOfUse, btnContactUs, btnCoupon, btnQuit];
        // Centres the row on the group's middle, in the order of the array. Five entries give
        // factors from -2 to 2 and so X -348, -174, 0, 174 and 348; a sixth would shift the first
        // to -435.
        for (int i = 0; i < row.Length; i++)
            row[i].Pose.Position = new Vector3((i - (row.Length - 1) / 2f) * EntryWidth, 0, 0);
    }

    /// <summary>
    /// Sets each group for both forms, so the same window can be loaded for the town and later for
    /// a battle without leftovers.
    /// </summary>
    public void Load(eTYPE type)
    {
        bool isTown = type == eTYPE.eMAIN_MENU;
        layoutLogin.Active = layoutCafe.Active = isTown;
        // On the Korean server the language stays hidden even in town, because SetSafetyArea has
        // put the links in its place.
        shelf.Active = layoutLanguage.Active = isTown && !IsKorean;
        layoutBattle.Active = !isTown;
        frame.Height = isTown ? fullHeight : fullHeight - RowHeight;
        if (layoutLanguage.Active)
        {
            popupLanguage.Load();
            // The list starts closed even if it was open when the window was last left.
            popupLanguage.ClosePopup();
        }
        if (isTown)
            LoadLogin();
        else
            LoadBattleMode();
        (sliderBGM.Value, sliderEffectSound.Value) = (Options.BGMVolume, Options.EffectSoundVolume);
        // Read from the sliders, so these have to be filled first.
        labelBGMVolume.Text = Percent(sliderBGM);
        labelEffectVolume.Text = Percent(sliderEffectSound);
        btnChatNoti.Check(Options.IsChatNotifictaion);
        btnPushNoti.Check(Options.IsPushNotifictaion);
    }

    /// <summary>Shows which providers the account is linked to, if there can be any.</summary>
    public void LoadLogin()
    {
        // The local text and the provider buttons exclude each other, as both hang on IsLocal.
        labelLocal.Object.Active = Services.Current.IsLocal;
        labelLocal.Text = TextManager.Instance.GetClientText("OPTION_LOCAL", Services.Current.Home);
        btnGoogleLogin.Object.Active = btnSocialLogin.Object.Active = !Services.Current.IsLocal;
        btnGoogleLogin.Load();
        btnSocialLogin.Load();
        labelAuthId.Text = LoginManager.Instance.GetAuthId();
    }

    public void LoadBattleMode()
    {
        // A stored number that is no defined mode leaves both entries as they were.
        if (Enum.IsDefined(PlayManager.Instance.MoveMode))
        {
            btnMoveClassic.SetCheck(PlayManager.Instance.MoveMode == PlayManager.eMOVE_MODE.eBASIC);
            btnMoveSimple.SetCheck(PlayManager.Instance.MoveMode == PlayManager.eMOVE_MODE.eSIMPLE);
        }
        btnBossDirection.Check(Options.IsBossDirection);
        btnSimpleTurn.Check(Options.IsSimpleTurn);
        btnMoveMode.LoadAnimator();
    }

    /// <summary>
    /// Uses what Keep returns, the rounded value, so that option, label and music agree.
    /// </summary>
    void OnValueChangeBGM()
    {
        Options.BGMVolume = Keep(sliderBGM, labelBGMVolume, "bgm_volume");
        SoundManager.Instance.BGM.SetVolume(Options.BGMVolume, false);
    }

    void OnValueChangeEffectSound() => Options.EffectSoundVolume = Keep(sliderEffectSound, labelEffectVolume, "effect_volume");

    /// <summary>
    /// Rounds to two decimals and writes the result back, so that slider, label, stored option and
    /// return value are one number: 0.4567 becomes 0.46 and shows as 46%.
    /// </summary>
    static float Keep(Bar slider, Label label, string option)
    {
        slider.Value = MathF.Round(slider.Value, 2);
        label.Text = Percent(slider);
        Options.Save(option, slider.Value, false);
        return slider.Value;
    }

    /// <summary>
    /// Rounds after multiplying too, since a float product such as 0.29 times 100 need not come out
    /// whole.
    /// </summary>
    static string Percent(Bar slider) => $"{MathF.Round(slider.Value * 100)}%";

    [Sample]
    void Sample()
    {
        (Options.m_CurrentLanguage, Options.BGMVolume, Options.EffectSoundVolume, Options.IsPushNotifictaion) = ($"{Options.GetSystemLanguageIndex()}", 0.7f, 1, true);
        Load(eTYPE.eMAIN_MENU);
        labelAuthId.Text = "4f1d7c20a9b3e65";
    }
}
