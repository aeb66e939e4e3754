/*
 * Handles presses on the switches and menu entries of the options. A switch flips its value in
 * OptionManager, saves it and redraws itself; a menu entry opens a page or a dialog, or stores a
 * choice and has what depends on it redrawn. Both go by a public type field, and a type without a
 * case only makes the sound. The pictures do not follow the options by themselves, so code that
 * changes a value elsewhere has to call Check or SetCheck as well.
 */
namespace Cairnwake.Game;

/// <summary>A switch of the options. What it changes holds at once and is kept.</summary>
public sealed class BtnOptionOnOff : Component
{
    /// <summary>Numbered as in stored layouts; some have no switch any more.</summary>
    public enum eBTN_TYPE { eSIMPLE_TURN, eLOW_SPEC, ePUSH_NOTI, ePUSH_ADVERT, eBGM, eSOUND, eBOSS_DIRECTION, eSKILL_DIRECTION, eCHAT_NOTI }

    [FromLayout] public Picture bgOn, bgOff;

    public eBTN_TYPE btnType;

    /// <summary>
    /// Only draws. The two pictures are set as opposites, so exactly one of them is switched on
    /// after each call.
    /// </summary>
    public void Check(bool isOn)
    {
        bgOn.Object.Active = isOn;
        bgOff.Object.Active = !isOn;
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_tab");
        OptionManager options = OptionManager.Instance;
        switch (btnType)
        {
            case eBTN_TYPE.eSIMPLE_TURN:
                // The assignment inside the call runs first and its result is passed on: from
                // true, the option becomes false, false is saved and bgOff appears.
                Keep("simple_turn", options.IsSimpleTurn = !options.IsSimpleTurn, isUserSave: false);
                break;
            case eBTN_TYPE.eBOSS_DIRECTION:
                Keep("boss_direction", options.IsBossDirection = !options.IsBossDirection, isUserSave: false);
                break;
            case eBTN_TYPE.eCHAT_NOTI:
                Keep("chat_notification", options.IsChatNotifictaion = !options.IsChatNotifictaion, isUserSave: true);
                break;
            case eBTN_TYPE.ePUSH_NOTI:
                Keep("push_notification", options.IsPushNotifictaion = !options.IsPushNotifictaion, isUserSave: true);
                // Stands after Keep because this call and the next read the option, which by then
                // holds the flipped value.
                MessageManager.Instance.SetOnOff("notification", options.IsPushNotifictaion);
                TellOfNotices(options.IsPushNotifictaion);
                break;
        }
    }

    /// <summary>
    /// Expects the caller to have put isOn into OptionManager's property already; this part stores
    /// it under its key and redraws the switch.
    /// </summary>
    void Keep(string option, bool isOn, bool isUserSave)
    {
        OptionManager.Instance.Save(option, isOn, isUserSave);
        Check(isOn);
    }

    /// <summary>The player gets it in writing, with the day.</summary>
    static void TellOfNotices(bool isOn)
    {
        TextManager texts = TextManager.Instance;
        // Takes the day from the server's time, so a wrong clock on the device does not get into
        // the notice.
        DialogManager.Notice($"[{texts.GetClientInternalText("GAME_NAME")}] {UtilFunc.Time(TimeManager.Instance.GetServerTime())}\n{texts.GetClientInternalText(isOn ? "KOR_PUSH_POLICY_1" : "KOR_PUSH_POLICY_2")}");
    }
}

/// <summary>An entry of the options that leads somewhere, or is one of several to choose from.</summary>
public sealed class BtnOptionMenu : Component
{
    public enum eTYPE
    {
        eLOGIN_GOOGLE, eLOGIN_NAVER, eLOGIN_SOCIAL, eCAFE, eCONTACT_US, eTERMS_OF_USE, eLEAVE, eLOGOUT, eHELP,
        eBATTLE_MOVE_MODE_CLASSIC, eBATTLE_MOVE_MODE_SIMPLE, ePOST_STAMINA, eLOGIN_GAMECENTER, eCOUPON, eCREDIT, eSIGN_OUT, eQUIT,
    }

    const string StaminaStays = "post_stamina_except";

    /// <summary>
    /// Each of these may be missing from an entry's layout, so test for null before use, as the
    /// methods below do.
    /// </summary>
    [FromLayout(Optional = true)] public Picture? bg, bgCheck;
    [FromLayout(Optional = true)] public Label? labelText;

    public eTYPE type;

    protected override void Created()
    {
        TextManager texts = TextManager.Instance;
        // A kind that stays null here either gets its text further down or keeps the one from its
        // layout.
        string? key = type switch
        {
            eTYPE.eCAFE => "CODE_946",
            eTYPE.eCONTACT_US => "CODE_947",
            eTYPE.eTERMS_OF_USE => "CODE_948",
            eTYPE.eBATTLE_MOVE_MODE_CLASSIC => "CODE_700",
            eTYPE.eBATTLE_MOVE_MODE_SIMPLE => "CODE_701",
            eTYPE.eCOUPON => "CODE_944",
            eTYPE.eCREDIT => "CODE_1230",
            eTYPE.eSIGN_OUT => "CODE_1265",
            _ => null,
        };
        if (labelText == null)
            return;
        // Logout and quit are looked up with GetClientInternalText, unlike the keys above, so they
        // cannot simply join that table. Logout also has a different text on a local service.
        if (key is not null)
            labelText.Text = texts.GetClientText(key);
        else if (type is eTYPE.eLOGOUT or eTYPE.eQUIT)
            labelText.Text = texts.GetClientInternalText(type == eTYPE.eQUIT ? "CODE_40" : Services.Current.IsLocal ? "CODE_16" : "CODE_49");
    }

    /// <summary>
    /// Marks one entry as chosen or not; it does not touch its neighbours, so the caller has to
    /// uncheck those. Background and tick are handled apart, which lets an entry have just one of
    /// them.
    /// </summary>
    public void SetCheck(bool IsCheck)
    {
        if (bg != null)
        {
            bg.Grey = !IsCheck;
            bg.Colour = IsCheck ? Colour.White : new Colour(0.7f, 0.7f, 0.7f, 1);
        }
        if (bgCheck != null)
            bgCheck.Object.Active = IsCheck;
    }

    protected override void Clicked()
    {
        SoundManager.PlayUi("se_button");
        UIManager hub = UIManager.Instance;
        switch (type)
        {
            case eTYPE.eCAFE: OptionManager.Instance.OpenCommunity(0); break;
            // Only the exact name Korean leads to the ko page; any other language gets the English
            // one.
            case eTYPE.eCONTACT_US: World.Device.OpenPage(WebPages.Page("support", ("lang", OptionManager.Instance.m_CurrentLanguage == "Korean" ? "ko" : "en"))); break;
            case eTYPE.eTERMS_OF_USE: World.Device.OpenPage(UtilFunc.GetPolicyURL("terms")); break;
            // Has to stay above the plain eLOGOUT case, which would otherwise take the local
            // service too.
            case eTYPE.eLOGOUT when Services.Current.IsLocal: // there is no other account
                DialogManager.Ask(TextManager.Instance.GetClientInternalText("TITLE_RETURN"), UIDialogBtn.eBTN_TYPE.eRESTART_GAME);
                break;
            case eTYPE.eLOGOUT: AskToLogOut(); break;
            case eTYPE.eQUIT: UIManager.AskToLeave(); break;
            case eTYPE.eBATTLE_MOVE_MODE_CLASSIC: ChooseMoveMode(PlayManager.eMOVE_MODE.eBASIC); break;
            case eTYPE.eBATTLE_MOVE_MODE_SIMPLE: ChooseMoveMode(PlayManager.eMOVE_MODE.eSIMPLE); break;
            case eTYPE.ePOST_STAMINA:
                // Turns the stored flag round: a reading of 1 gives false, any other number true.
                // The 1 passed in is the fallback, so with nothing stored the first press switches
                // it off.
                bool stays = OptionManager.Instance.GetIntPrefs(StaminaStays, 1, true) != 1;
                OptionManager.Instance.Save(StaminaStays, stays, true);
                SetCheck(stays);
                // The mail screen's button is loaded again so that it goes by the flag just saved.
                hub.MailUI.btnAllRecv.Load();
                break;
            case eTYPE.eCOUPON: hub.ShowCoupon(); break;
            case eTYPE.eCREDIT: hub.UICredit.Open(hub.OptionUISet); break;
            // The sign-out screen is opened by the callback given to Then, not by the press
            // itself.
            case eTYPE.eSIGN_OUT: new WebMassage.SIGNOUT_INIT().Then(this, _ => UIManager.Instance.ShowSignOut()).Send(); break;
        }
    }

    /// <summary>
    /// Guests are asked with a text of their own, CODE_51. The logout hangs on the button kind, not
    /// on this method.
    /// </summary>
    internal static void AskToLogOut() =>
        DialogManager.Ask(TextManager.Instance.GetClientInternalText(LoginManager.Instance.IsGuestLogin() ? "CODE_51" : "CODE_50"), UIDialogBtn.eBTN_TYPE.eLOGOUT);

    /// <summary>
    /// MoveMode has to be set before the last call, because LoadBattleMode reads it to redraw both
    /// entries; that is how choosing one unchecks the other.
    /// </summary>
    internal static void ChooseMoveMode(PlayManager.eMOVE_MODE mode)
    {
        PlayManager.Instance.MoveMode = mode;
        OptionManager.Instance.Save("battle_move_mode", (int)mode, true);
        UIManager.Instance.OptionUISet.LoadBattleMode();
    }
}
