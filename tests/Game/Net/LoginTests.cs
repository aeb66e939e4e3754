/*
 * Signs players in, out, over to providers and away for good, with the client's LoginManager on
 * one side and the local server on the other. SignIn and Join bring a test to its starting point,
 * then a login call or a packet is sent, and frames have to pass before the outcome can be read
 * from the dialog, UserInfo or LoginManager. The account, game and social services come from
 * Services.Current, where tests change their mood or put Thief in place of the accounts. A further
 * World plays a second device or a fresh start of the program.
 */
using Cairnwake.LocalServices;
using Microsoft.Data.Sqlite;
using WebMassage;
using Player = Cairnwake.LocalServices.Player;

namespace Cairnwake.Tests;

/// <summary>Who may come in, and as whom.</summary>
public sealed class LoginTests : ServedTest
{
    /// <summary>
    /// Looked up at each use, because tests replace the service and enter other worlds; a kept
    /// reference would go on talking to the old one.
    /// </summary>
    static IAccounts Accounts => Services.Current.Accounts;
    static LocalGames Games => (LocalGames)Services.Current.Games;
    static LocalSocial Social => (LocalSocial)Services.Current.Social;
    static LoginManager Login => LoginManager.Instance;

    static string Client(string key) => TextManager.Instance.GetClientText(key);

    [Fact]
    public void A_guest_stays_the_same_after_a_restart_and_after_signing_out()
    {
        SignIn();
        (string account, int player) = (Login.GetUserId(), UserInfo.Instance.id);
        Assert.True(Login.IsGuestLogin());
        Assert.Equal(15, Login.GetAuthId().Length);

        Host.Serve(World); // as a start of the program does
        Assert.Equal(account, Login.GetUserId());
        Accounts.SignOut();
        Assert.False(Login.IsConnect());
        new LOGIN(false).Send(); // says nothing without an account
        Seconds(0.3f);

        // This start comes after the sign-out, so the account and player compared below must be
        // found again by signing in.
        Host.Serve(World);
        ExpectNoWayOn();
        SignIn();
        Assert.Equal((account, player), (Login.GetUserId(), UserInfo.Instance.id));
    }

    [Fact]
    public void Nobody_comes_in_as_somebody_else()
    {
        SignIn();
        AccountUser victim = Accounts.User!;
        // The account is the real one and only the token is wrong, so the refusal has to come from
        // the server comparing tokens.
        Services.Current.Accounts = new Thief(victim with { Token = "guessed" });
        Join();
        // Wipes the player that the first sign-in left behind, so that an id of 0 at the end shows
        // that the login filled nothing in.
        UserInfo.Instance.Init();
        new LOGIN(false).Send();
        Seconds(0.3f);
        Assert.Equal(Client("ERR_ACCOUNT"), Dialog!.labelMemo.Text);
        Assert.Equal(0, UserInfo.Instance.id);
    }

    [Fact]
    public void Only_the_last_one_who_signed_in_goes_on()
    {
        SignIn();
        // A second device with the same id and token. Its login is the later one, which makes the
        // first device the one to be turned away.
        World other = new();
        Ask("/server_join.php");
        Ask("/user/login.php");

        // The first device learns of it only through the answer to its own next request.
        new SESSION_CHECK().Send();
        Seconds(0.3f);
        Assert.Equal((Internal("ERR_ELSEWHERE"), UIDialogBtn.eBTN_TYPE.eRESTART_GAME), (Dialog!.labelMemo.Text, Dialog.btnType));

        void Ask(string script)
        {
            WebCall call = other.Web.Post(Host.Address + script, new Dictionary<string, string> { ["authId"] = Login.GetUserId(), ["authToken"] = Login.GetToken() });
            // This world is not driven by the test's own frames, so the call would never end
            // without these.
            while (!call.IsOver)
                other.Frame(0);
            Assert.True(call.IsSuccess);
        }
    }

    /// <summary>The settings hold the key to a guest's account. Without them the guest of this machine is found all the same.</summary>
    [Fact]
    public void A_guest_finds_the_way_back_without_the_settings()
    {
        string settings = Path.Combine(folder, "settings.json"), first = Guest(settings);
        Assert.Equal(first, Guest(settings));
        File.Delete(settings);
        // The copy goes too, so that nothing of the settings remains to find the guest by.
        File.Delete(settings + ".copy");
        Assert.Equal(first, Guest(settings));
        // A world without a settings file gets a guest of its own and not the one of this machine.
        Assert.NotEqual(first, Guest(null));

        string Guest(string? settings)
        {
            // Each call is a new start of the program: only the settings file and what lies
            // outside the world carry over from the call before.
            World window = new(new WorldOptions { SettingsFile = settings });
            Host.Serve(window);
            using World.Scope _ = window.Enter();
            Task task = Accounts.SignInAnonymously();
            while (!task.IsCompleted)
                window.Frame(0);
            return Accounts.User!.Id;
        }
    }

    [Fact]
    public void What_cannot_be_stored_is_tried_again_when_there_is_room()
    {
        SignIn();
        // Without pooling the connection really closes at the end of the block and lets go of the
        // file.
        using (SqliteConnection other = new($"Data Source={DataFile};Pooling=False"))
        {
            // The transaction begun here takes the write lock at once and keeps it until the block
            // ends, so the server can't store anything meanwhile.
            other.Open();
            using SqliteTransaction held = other.BeginTransaction();
            new SESSION_CHECK().Send();
            Seconds(0.3f);
            Assert.Equal(Internal("ERR_DISK"), Dialog!.labelMemo.Text);
        }
        int answers = 0;
        // Hooked in after the failed request, so the count covers only what the button sends: one
        // repeated request.
        Host.Around = (context, answer) =>
        {
            answers++;
            return answer(context);
        };
        Dialog.btnYes.Action();
        Seconds(0.5f);
        Assert.Equal((1, true), (answers, Dialog == null));
    }

    [Theory]
    [InlineData(LoginManager.eLOGIN_TYPE.eGUEST, Mood.Works, null)]
    [InlineData(LoginManager.eLOGIN_TYPE.eGOOGLE, Mood.Works, null)]
    [InlineData(LoginManager.eLOGIN_TYPE.eSOCIAL, Mood.Works, null)]
    [InlineData(LoginManager.eLOGIN_TYPE.eGOOGLE, Mood.Cancels, "CODE_39")]
    [InlineData(LoginManager.eLOGIN_TYPE.eGOOGLE, Mood.Fails, "CODE_39")]
    [InlineData(LoginManager.eLOGIN_TYPE.eSOCIAL, Mood.Cancels, "CODE_39")]
    [InlineData(LoginManager.eLOGIN_TYPE.eGAME_CENTER, Mood.Works, "CODE_39")]
    public void Every_way_of_signing_in_ends_without_the_overlay(LoginManager.eLOGIN_TYPE type, Mood mood, string? notice)
    {
        Join();
        // The services get two frames to begin before the moods are set, so that a cancel or
        // failure meets the login and not the start.
        Login.InitSocial();
        Frames(2);
        (Games.Mood, Social.Mood) = (mood, mood);
        Login.Login(type, true);
        Assert.True(UIManager.Instance.IsWaitActive());
        Seconds(2);
        Assert.False(UIManager.Instance.IsWaitActive());
        // A player is there exactly when no notice is expected; a failed login must not leave half
        // of one.
        Assert.Equal(notice is null, UserInfo.Instance.id != 0);
        if (notice is not null)
            Assert.Equal(Internal(notice), Dialog!.labelMemo.Text);
        // A guest login succeeds without linking anything, so it is the one success for which
        // IsLink stays false.
        Assert.Equal(notice is null && type != LoginManager.eLOGIN_TYPE.eGUEST, Login.IsLink(type));
    }

    [Fact]
    public void A_linked_account_is_found_again_and_can_be_unlinked()
    {
        SignIn();
        string account = Login.GetUserId();
        // With false the provider is added to the account that is signed in, so the id stays and
        // only the guest status ends. With true, as further down, the provider decides which
        // account comes in.
        Login.Login(LoginManager.eLOGIN_TYPE.eGOOGLE, false);
        Seconds(2);
        Assert.Equal(Client("CODE_1107"), Dialog!.labelMemo.Text);
        Assert.Equal((account, false, true), (Login.GetUserId(), Login.IsGuestLogin(), Login.IsLink(LoginManager.eLOGIN_TYPE.eGOOGLE)));

        // Somebody else cannot take it over.
        Accounts.SignOut();
        // The first account is no longer a guest's, so signing in as a guest gives a new one.
        Accounts.SignInAnonymously();
        Settle();
        Assert.NotEqual(account, Login.GetUserId());
        // The provider belongs to the first account already, so linking it to this guest is
        // refused with a notice.
        Login.Login(LoginManager.eLOGIN_TYPE.eGOOGLE, false);
        Seconds(2);
        Assert.Equal(Client("CODE_646"), Dialog!.labelMemo.Text);

        Accounts.SignOut();
        ExpectNoWayOn();
        Login.Login(LoginManager.eLOGIN_TYPE.eGOOGLE, true);
        Seconds(2);
        Assert.Equal(account, Login.GetUserId());

        Login.UnlinkLogin(LoginManager.eLOGIN_TYPE.eGOOGLE);
        Seconds(2);
        Assert.Equal(Client("CODE_1271"), Dialog!.labelMemo.Text);
        Assert.Empty(Login.GetProviderIds());
        // The second time there is nothing left to unlink, which gives another notice but must
        // take the overlay away as well.
        Login.UnlinkLogin(LoginManager.eLOGIN_TYPE.eGOOGLE);
        Seconds(2);
        Assert.Equal(Client("CODE_1267"), Dialog!.labelMemo.Text);
        Assert.False(UIManager.Instance.IsWaitActive());
    }

    /// <summary>
    /// Two providers can stand for one login type, and Apple counts as eGAME_CENTER only where the
    /// device supports its login. An unknown provider links nothing.
    /// </summary>
    [Theory]
    [InlineData(LoginManager.STR_PROVIDER_GOOGLE, false, LoginManager.eLOGIN_TYPE.eGOOGLE)]
    [InlineData(LoginManager.STR_PROVIDER_PLAYGAMES, false, LoginManager.eLOGIN_TYPE.eGOOGLE)]
    [InlineData(LoginManager.STR_PROVIDER_SOCIAL, false, LoginManager.eLOGIN_TYPE.eSOCIAL)]
    [InlineData(LoginManager.STR_PROVIDER_APPLE, true, LoginManager.eLOGIN_TYPE.eGAME_CENTER)]
    [InlineData(LoginManager.STR_PROVIDER_APPLE, false, null)]
    [InlineData(LoginManager.STR_PROVIDER_APPLE_GAME_CENTER, false, LoginManager.eLOGIN_TYPE.eGAME_CENTER)]
    [InlineData("somebody else", false, null)]
    public void An_account_is_linked_to_who_vouches_for_it(string provider, bool deviceSignsIn, LoginManager.eLOGIN_TYPE? linked)
    {
        Login.IsAppleLoginSupported = deviceSignsIn;
        Frames(2); // until the services have begun, or the test never ends
        foreach (bool isAnonymous in (bool[])[false, true])
        {
            // Thief serves here as an account with fixed contents. For an anonymous user the
            // listed provider must not count.
            Services.Current.Accounts = new Thief(new AccountUser("id", "", isAnonymous, [provider]));
            // Goes through all login types, so a link too many fails the test just as a missing
            // one does.
            Assert.Equal(linked is null || isAnonymous ? [] : [linked.Value], Enum.GetValues<LoginManager.eLOGIN_TYPE>().Where(Login.IsLink));
        }
    }

    /// <summary>The provider's answer comes when the player is leaving already.</summary>
    [Fact]
    public void A_flow_that_another_one_replaces_does_nothing_more()
    {
        SignIn();
        Login.Login(LoginManager.eLOGIN_TYPE.eGOOGLE, false);
        // Stops in the middle of the flow: the provider has answered, but linking has not been
        // reported yet.
        while (!Games.IsSignedIn)
            Frames();
        Frames(2);
        Login.UnlinkLogin(LoginManager.eLOGIN_TYPE.eSOCIAL);
        Seconds(2);
        // This is the notice for unlinking what was not linked. Had the first flow gone on, its
        // own notice could stand here instead.
        Assert.Equal(Client("CODE_1267"), Dialog!.labelMemo.Text);
    }

    /// <summary>The player looks at other windows for a while.</summary>
    [Theory]
    [InlineData(19, false, 0)]
    [InlineData(20, false, 1)]
    [InlineData(20, true, 0)] // something else is being asked already
    public void After_a_long_absence_the_server_is_asked_for_the_player(int minutes, bool isWaiting, int asked)
    {
        SignIn();
        int questions = 0;
        Host.Around = (context, answer) =>
        {
            questions += context.Request.Path == "/session_check.php" ? 1 : 0;
            return answer(context);
        };
        World.SetFocus(false);
        int played = MessageManager.Instance.PlayTime;
        // The whole absence is one frame, 1,200 seconds for 20 minutes.
        Frames(1, minutes * 60);
        // Has to be set before the focus returns, since that is when the question is decided.
        Hub.SetWaiting(isWaiting, BtnWaitCancel.eTYPE.eNONE, "");
        World.SetFocus(true);
        Seconds(2);
        Assert.Equal(asked, questions);
        Assert.Equal("", OptionManager.Instance.GetStringPrefs("sessionCheckTime", "", false));
        // The time away must not count as played, only about a second after the return, with a
        // tolerance of one. While something is being waited for even that is not expected.
        Assert.Equal(isWaiting ? 0 : 1, MessageManager.Instance.PlayTime - played, 1f);
    }

    [Fact]
    public void The_platform_remembers_the_highest_score_of_who_is_signed_in_there()
    {
        SignIn();
        // Signed out comes first: nothing may be noted as reported then, or the same score might
        // not be sent after signing in.
        foreach (bool isSignedIn in (bool[])[false, true])
        {
            if (isSignedIn)
                Games.SignIn(false);
            Frames(2);
            // Larger than an int can hold, so the stored preference ends at int.MaxValue,
            // 2,147,483,647.
            Login.ReportScore(5_000_000_000, "power");
            Frames(3);
            Assert.Equal(isSignedIn, Games.Scores.ContainsKey("power"));
            Assert.Equal(isSignedIn ? int.MaxValue : 0, OptionManager.Instance.GetIntPrefs("reportAdvTotalPower", 0, true));
        }
    }

    [Fact]
    public void Who_gives_the_account_up_can_think_again_for_some_days()
    {
        SignIn();
        int first = UserInfo.Instance.id;
        Leave();
        Assert.Equal((Internal("CODE_58"), true), (Dialog!.labelTitle.Text, Dialog.labelMemo.Text.Contains("2026-01-08")));
        ExpectNoWayOn();
        // Yes takes the farewell back: the same player id returns, not a new player.
        Dialog.btnYes.Action();
        Seconds(0.3f);
        Assert.Equal(first, UserInfo.Instance.id);

        Leave();
        // After eight days the term is over, yet the old player is still stored beside the new
        // one, which makes two. Only when a later day confirms the date is the old one removed,
        // and one is left.
        foreach ((int days, int left) in new[] { (8, 2), (1, 1) }) // the first might be a clock that is wrong for a moment
        {
            World.Frame((float)TimeSpan.FromDays(days).TotalSeconds);
            Accounts.SignOut();
            // Only the first round forgets the stored guest; the second signs in with the guest
            // that the first one made.
            if (left == 2)
                World.Settings.Delete("guestAccount");
            else
                ExpectNoWayOn();
            SignIn(); // whoever comes next, the other one is gone
            // The neighbours are players of the server's own and are left out by the start of
            // their account name.
            Assert.Equal((true, left), (UserInfo.Instance.id > first, Host.Data.Turn(() => Host.Data.All<Player>().Count(player => player.id <= UserInfo.Instance.id && !player.account.StartsWith("neighbour")))));
        }

        // Logging in again after the farewell must not bring the player in; it opens the dialog
        // that offers the way back.
        void Leave()
        {
            new LEAVE().Send();
            Seconds(0.3f);
            UserInfo.Instance.Init();
            new LOGIN(false).Send();
            Seconds(0.3f);
            Assert.Equal(0, UserInfo.Instance.id);
        }
    }

    /// <summary>As the game asks for it, but without going to the title.</summary>
    sealed class LEAVE : PacketBase
    {
        public override void Send() => Post("/user/signout.php");
        /// <summary>
        /// Does nothing with the answer, so the test itself has to wipe the player and log in
        /// again.
        /// </summary>
        public override void Recv(WebCall resp, Json json) { }
    }

    /// <summary>
    /// Hands out the given user whatever is called: signing in, linking and unlinking finish at
    /// once without effect, and even SignOut leaves the user in place.
    /// </summary>
    internal sealed class Thief(AccountUser user) : IAccounts
    {
        public AccountUser? User => user;
        public Task SignInAnonymously() => Task.CompletedTask;
        public Task SignIn(Credential credential) => Task.CompletedTask;
        public Task Link(Credential credential) => Task.CompletedTask;
        public Task Unlink(string providerId) => Task.CompletedTask;
        public void SignOut() { }
    }
}
