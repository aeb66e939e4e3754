using System.Net;

namespace Cairnwake.Game;

/// <summary>
/// Ties the player to an account of the account service and hands it to the game server: signs in as a guest or through a
/// provider, links providers to the account, and logs out. While one of these runs, the waiting overlay is up.
/// </summary>
public sealed class LoginManager : MonoSingleton<LoginManager>
{
    public enum eLOGIN_TYPE { eGUEST, eGOOGLE, eGAME_CENTER, eSOCIAL }

    /// <summary>The providers under the names that the account service gives them.</summary>
    public const string STR_PROVIDER_GOOGLE = "mail", STR_PROVIDER_PLAYGAMES = "games", STR_PROVIDER_APPLE = "device",
        STR_PROVIDER_APPLE_GAME_CENTER = "device_games", STR_PROVIDER_SOCIAL = "social";

    /// <summary>For linking an account.</summary>
    internal const int LinkAchievement = 558;

    /// <summary>The notice at the end of a flow.</summary>
    Routine? notice;

    /// <summary>Whether the flow signs in or links a provider to the account that is signed in.</summary>
    bool isJoin;

    /// <summary>Days until an account that the player gives up is gone.</summary>
    public int SignOutDays;

    /// <summary>The device signs players in with its own accounts; else its games service stands for them.</summary>
    public bool IsAppleLoginSupported;

    static IAccounts Accounts => Services.Current.Accounts;
    static IPlatformGames Games => Services.Current.Games;
    static ISocialClient Social => Services.Current.Social;

    public override void Init() => InitSocial();

    protected override void Enabled() => World.FocusChanged += OnFocus;
    protected override void Disabled() => World.FocusChanged -= OnFocus;

    public void InitSocial()
    {
        if (Social.IsReady)
            Social.Activate();
        else
            Social.Start(OnHideGame);
    }

    /// <summary>The battle rests while the network's own screens hide it.</summary>
    public void OnHideGame(bool isGameShown) => PlayManager.SetInBattleTimeScale(isGameShown ? PlayManager.DEFAULT_SPEED : 0);

    void OnFocus(bool isFocused)
    {
        if (isFocused)
            InitSocial();
    }

    // ----- who the player is

    public bool IsConnect() => Accounts.User is not null;

    /// <summary>The account's id, or nothing when nobody is signed in.</summary>
    public string GetUserId() => Accounts.User?.Id ?? "";

    /// <summary>Proves to the game server that the id is ours.</summary>
    public string GetToken() => Accounts.User?.Token ?? "";

    /// <summary>As much of the id as the player needs to name the account.</summary>
    public string GetAuthId() => GetUserId() is { Length: > 15 } id ? id[..15] : GetUserId();

    public bool IsGuestLogin() => Accounts.User is { IsAnonymous: true };

    /// <summary>The providers that vouch for the account.</summary>
    public IReadOnlyList<string> GetProviderIds() => Accounts.User is { IsAnonymous: false } user ? user.ProviderIds : [];

    public bool IsLink(eLOGIN_TYPE eLoginType) => GetProviderIds().Any(id => TypeOf(id) == eLoginType);

    eLOGIN_TYPE? TypeOf(string providerId) => providerId switch
    {
        STR_PROVIDER_GOOGLE or STR_PROVIDER_PLAYGAMES => eLOGIN_TYPE.eGOOGLE,
        STR_PROVIDER_APPLE when IsAppleLoginSupported => eLOGIN_TYPE.eGAME_CENTER,
        STR_PROVIDER_APPLE_GAME_CENTER when !IsAppleLoginSupported => eLOGIN_TYPE.eGAME_CENTER,
        STR_PROVIDER_SOCIAL => eLOGIN_TYPE.eSOCIAL,
        _ => null,
    };

    // ----- signing in and linking

    /// <summary>The title's touch: goes on with the account that is signed in, or asks for one.</summary>
    public void LoginKV()
    {
        if (IsConnect())
            new WebMassage.LOGIN(false).Send();
        else
            (TQSceneManager.Instance.CurrentScene as SceneTitle)?.ShowLoginPanel();
    }

    /// <summary>Where the game begins for whoever has signed in: with the story, in the first battle, or in the town.</summary>
    internal void BeginGame(bool isNewUser)
    {
        if (UserInfo.Instance.IsTutorialClear(UserInfo.eTUTORIAL_FLAG.eFIRST_TUTORIAL))
            TQSceneManager.Instance.MoveScene(GlobalVariable.STR_SCENE_MAINMENU);
        else if (isNewUser)
            UIManager.Instance.ShowSynopsis(UI_Synopsis.eTYPE.eSYNOPSIS);
        else
            PlayManager.Instance.StartTutorialBattle();
    }

    public void Login(eLOGIN_TYPE eJoinType, bool isJoin)
    {
        this.isJoin = isJoin;
        Begin(eJoinType switch
        {
            eLOGIN_TYPE.eGUEST => Guest_C(),
            eLOGIN_TYPE.eGOOGLE => PlayGames_C(),
            eLOGIN_TYPE.eSOCIAL => SocialLogin_C(),
            _ => Refuse_C(), // of the devices with their own accounts, none runs this program
        });
    }

    Steps Guest_C() => isJoin ? Enter(Accounts.SignInAnonymously(), "Guest sign-in") : Refuse_C();

    Steps PlayGames_C()
    {
        Task signIn = Games.SignIn(canAskPlayer: true);
        yield return Run(End(signIn));
        if (signIn.IsCompletedSuccessfully)
            yield return Run(Enter(STR_PROVIDER_PLAYGAMES, Games.GetServerCode()));
        else
            ShowDialog(Internal("CODE_39"));
    }

    Steps SocialLogin_C()
    {
        InitSocial();
        yield return Wait.Frame;
        while (!Social.IsReady)
            yield return Wait.Frame;
        Task<string> signIn = Social.SignIn("public_profile", "email");
        yield return Run(Enter(STR_PROVIDER_SOCIAL, signIn));
        if (!signIn.IsCompletedSuccessfully)
            Social.SignOut();
    }

    Steps Refuse_C()
    {
        ShowDialog(Internal("CODE_39"));
        yield break;
    }

    /// <summary>Takes the provider's word to the account service.</summary>
    Steps Enter(string providerId, Task<string> word)
    {
        yield return Run(End(word));
        if (!word.IsCompletedSuccessfully)
        {
            TQLogManager.Log($"{providerId}: {word.Exception?.InnerException?.Message ?? "canceled"}");
            ShowDialog(Internal("CODE_39"));
        }
        else if (word.Result.Length == 0)
            ShowWaiting(false);
        else
        {
            Credential credential = new(providerId, word.Result);
            yield return Run(Enter(isJoin ? Accounts.SignIn(credential) : Accounts.Link(credential), $"{(isJoin ? "Sign-in" : "Link")} through {providerId}"));
        }
    }

    Steps Enter(Task task, string operation)
    {
        yield return Run(End(task));
        if (!LogTaskCompletion(task, operation))
            yield break;
        if (isJoin)
            new WebMassage.LOGIN(false).Send();
        else
            yield return Run(LinkAfter_C());
    }

    Steps LinkAfter_C()
    {
        yield return Wait.Frame;
        RefreshAccountPanel();
        yield return Wait.Game(0.5f);
        if (UserInfo.Instance.IsProgressableAchieve(LinkAchievement))
            new WebMassage.ADD_ACHIEVEMENT_VAL(LinkAchievement, 1).Send();
        else
            ShowWaiting(false);
        DialogManager.Notice(TextManager.Instance.GetClientText("CODE_1107"));
    }

    /// <summary>True when it is done; else the player is told why not.</summary>
    bool LogTaskCompletion(Task task, string operation)
    {
        TQLogManager.Log($"{operation} {(task.IsCompletedSuccessfully ? "completed" : task.IsCanceled ? "canceled." : $"encounted an error. {task.Exception?.InnerException?.Message}")}");
        if (task.IsCompletedSuccessfully)
            return true;
        bool isFull = task.Exception?.InnerException is HttpRequestException { StatusCode: HttpStatusCode.TooManyRequests };
        ShowDialog(task.IsCanceled ? Internal("CODE_39")
            : task.Exception?.InnerException is IOException ? PacketManager.Silence(isFirst: false)
            : TextManager.Instance.GetClientText(isFull ? "ACCOUNTS_FULL" : "CODE_646"));
        return false;
    }

    // ----- leaving

    public void UnlinkLogin(eLOGIN_TYPE type) => Begin(UnlinkLogin_C(type));

    Steps UnlinkLogin_C(eLOGIN_TYPE type)
    {
        yield return Wait.Frame;
        TextManager texts = TextManager.Instance;
        if (GetProviderIds().FirstOrDefault(id => TypeOf(id) == type) is not { } held)
        {
            ShowWaiting(false);
            DialogManager.Notice(texts.GetClientText("CODE_1267"));
            yield break;
        }
        Task task = Accounts.Unlink(held);
        yield return Run(End(task));
        if (task.IsCompletedSuccessfully && type == eLOGIN_TYPE.eGOOGLE && Games.IsSignedIn)
            Games.SignOut();
        ShowDialog(texts.GetClientText(task.IsCompletedSuccessfully ? "CODE_1271" : "CODE_1268"));
    }

    public void LogoutSocial()
    {
        if (Social.IsReady)
            Social.SignOut();
    }

    /// <summary>Signs out everywhere and goes back to the title.</summary>
    public void Logout() => Begin(Logout_C());

    Steps Logout_C()
    {
        yield return Wait.Frame;
        Accounts.SignOut();
        yield return Wait.Frame;
        if (Games.IsSignedIn)
        {
            Games.SignOut();
            OptionManager.Instance.Save("firstGameLogin", false, false);
        }
        yield return Wait.Frame;
        ShowWaiting(false);
        TQSceneManager.Instance.MoveScene(GlobalVariable.STR_SCENE_TITLE);
    }

    // ----- the platform's games service

    /// <summary>On the first start the platform may ask the player once to sign in there; whatever comes of it, the game goes on.</summary>
    public Steps FirstLaunch_C()
    {
        OptionManager.Instance.Save("firstGameLogin", true, false);
        if (!Games.IsSignedIn)
        {
            _ = Games.SignIn(canAskPlayer: true);
            yield return Wait.Game(1);
        }
        LogoutSocial();
        yield return Wait.Game(2);
    }

    /// <summary>The town's button: its panel, after a sign-in if need be.</summary>
    public void GPGSLogin() => Run(GPGSLogin_C());

    Steps GPGSLogin_C()
    {
        if (!Games.IsSignedIn)
        {
            OptionManager.Instance.Save("firstGameLogin", true, false);
            Task signIn = Games.SignIn(canAskPlayer: true);
            yield return Run(End(signIn));
            if (!signIn.IsCompletedSuccessfully)
                yield break;
        }
        UIManager.Instance.MainUI.ShowGPGS();
    }

    public void ShowAchievement()
    {
        if (Games.IsSignedIn)
            Games.ShowAchievements();
    }

    public void ShowLeaderboard()
    {
        if (Games.IsSignedIn)
            Games.ShowLeaderboards();
    }

    /// <summary>How far an achievement of the platform is, in percent.</summary>
    public void SetAchieveVal(string achieveId, double val)
    {
        if (Games.IsSignedIn)
            Games.ReportAchievement(achieveId, val);
    }

    public void ReportScore(long score, string leaderboardID)
    {
        if (Games.IsSignedIn)
            Run(ReportScore_C(score, leaderboardID));
    }

    Steps ReportScore_C(long score, string leaderboardID)
    {
        Task report = Games.ReportScore(score, leaderboardID);
        yield return Run(End(report));
        if (report.IsCompletedSuccessfully)
            OptionManager.Instance.Save("reportAdvTotalPower", (int)Math.Min(score, int.MaxValue), true);
        TQLogManager.Log($"{(report.IsCompletedSuccessfully ? "reportScore" : "no reportScore")}: {score}");
    }

    // ----- steps that the flows share

    /// <summary>A new flow takes the place of the one under way.</summary>
    void Begin(Steps steps)
    {
        StopAll();
        ShowWaiting(true);
        Run(steps);
    }

    static Steps End(Task task)
    {
        while (!task.IsCompleted)
            yield return Wait.Frame;
    }

    /// <summary>Ends a flow with a notice, a moment after its last step.</summary>
    public void ShowDialog(string text)
    {
        notice?.Stop();
        notice = Run(ShowDialog_C(text));
    }

    Steps ShowDialog_C(string text)
    {
        yield return Wait.Frame;
        RefreshAccountPanel();
        yield return Wait.Game(1);
        ShowWaiting(false);
        DialogManager.Notice(text);
    }

    static void RefreshAccountPanel()
    {
        if (UIManager.Instance.IsOptionActive())
            UIManager.Instance.OptionUISet.LoadLogin();
    }

    static void ShowWaiting(bool on) => UIManager.Instance.SetWaiting(on, BtnWaitCancel.eTYPE.eNONE, "");

    static string Internal(string key) => TextManager.Instance.GetClientInternalText(key);

    // ----- what dialogs offer

    [DialogChoice(UIDialogBtn.eBTN_TYPE.eGUEST_LOGIN)]
    static void LoginAsGuest(UIDialogBtn asked) => Instance.Login(eLOGIN_TYPE.eGUEST, true);

    [DialogChoice(UIDialogBtn.eBTN_TYPE.eGOOGLE_LOGIN)]
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eSOCIAL_LOGIN)]
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eGAMECENTER_LOGIN)]
    static void Link(UIDialogBtn asked)
    {
        if (!Instance.IsLink(Provider(asked)))
            Instance.Login(Provider(asked), false);
    }

    [DialogChoice(UIDialogBtn.eBTN_TYPE.eUNLINK_GOOGLE_LOGIN)]
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eUNLINK_SOCIAL_LOGIN)]
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eUNLINK_APPLE_LOGIN)]
    static void Unlink(UIDialogBtn asked)
    {
        if (Instance.IsLink(Provider(asked)))
            Instance.UnlinkLogin(Provider(asked));
    }

    static eLOGIN_TYPE Provider(UIDialogBtn asked) => asked.btnType switch
    {
        UIDialogBtn.eBTN_TYPE.eGOOGLE_LOGIN or UIDialogBtn.eBTN_TYPE.eUNLINK_GOOGLE_LOGIN => eLOGIN_TYPE.eGOOGLE,
        UIDialogBtn.eBTN_TYPE.eSOCIAL_LOGIN or UIDialogBtn.eBTN_TYPE.eUNLINK_SOCIAL_LOGIN => eLOGIN_TYPE.eSOCIAL,
        _ => eLOGIN_TYPE.eGAME_CENTER,
    };
}
