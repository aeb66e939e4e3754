namespace WebMassage;

/// <summary>
/// The first contact: sets the clock, the chat server's address and the session, and may send the game on to a test
/// server. Whatever an earlier session still had to say is forgotten.
/// </summary>
public sealed class SERVER_JOIN : PacketBase
{
    public bool IsEnter, IsTestServer;

    public override void Send()
    {
        IsEnter = false;
        PacketManager.Instance.Forget();
        Post("/server_join.php", new Form
        {
            { "clientVer", World.Current.Device.Version },
            { "clientOS", UtilFunc.GetPlatformName() },
            { "languageIndex", OptionManager.Instance.LanguageIndex },
            { "content", CustomAssetBundleManager.Instance.MarkOfTables },
        });
    }

    /// <summary>There is no session yet, so the answer is plain.</summary>
    public override void Recv(WebCall resp)
    {
        try
        {
            Json json = Json.Parse(resp.Text);
            TQLogManager.Log($"SERVER_JOIN: {(json.Has("sessionId") ? resp.Text.Replace(json["sessionId"].Text ?? " ", "...") : resp.Text)}");
            Recv(resp, json);
        }
        catch (Exception e)
        {
            TQLogManager.LogError($"SERVER_JOIN: {e.Message}");
            TextManager texts = TextManager.Instance;
            Notice(texts.GetClientInternalText("CODE_1"), UIDialogBtn.eBTN_TYPE.eEXIT).SetYesText(texts.GetClientInternalText("CODE_3"));
        }
    }

    public override void Recv(WebCall resp, Json json)
    {
        if (json.Has("errorCode"))
        {
            Error(json);
            return;
        }
        if (AddressIn(json, "testServerURL") is { } testServer)
        {
            PacketManager.HOST = testServer;
            IsTestServer = true;
        }
        else if (json["sessionId"].Text is not { Length: > 0 })
        {
            throw new FormatException("The answer names no session");
        }
        TimeManager.Instance.SetCurrentTime(json["serverTime"].Text ?? "");
        ChattingManager.Instance.Release(); // there it still has the session before
        ChattingManager.ServerURL = AddressIn(json, "chattingServerURL") ?? "";
        SetSessionId(json);
        IsEnter = true;
    }
}

/// <summary>Brings the player's whole state and decides where the game begins.</summary>
public sealed class LOGIN(bool isCancelSignout) : PacketBase
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eCANCEL_SIGNOUT)]
    static PacketBase? Chosen(UIDialogBtn asked) => new LOGIN(true);

    public override void Send()
    {
        LoginManager account = LoginManager.Instance;
        if (account.GetUserId().Length == 0)
            return;
        Form form = new() { { "authId", account.GetUserId() } };
        if (!account.IsGuestLogin())
            form.Add("guestLogin", true);
        if (isCancelSignout)
            form.Add("cancelSignout", true);
        form.Add("authToken", account.GetToken());
        Post("/user/login.php", form);
    }

    /// <summary>Whoever is refused at the title can try again there.</summary>
    public override void Recv(WebCall resp)
    {
        base.Recv(resp);
        (TQSceneManager.Instance.CurrentScene as SceneTitle)?.TakeTouchAgain();
    }

    public override void Recv(WebCall resp, Json json)
    {
        if (json.Has("userInfo"))
            Begin(json);
        foreach (Json entry in json["pubInfo"])
            if (PubManager.Instance.GetPubInfo(HeroId.Of(entry["charIndex"].Int)) is { } info)
                info.AveRate = entry["aveRate"].Text ?? "";
        ReportAttendance(json);
    }

    static void Begin(Json json)
    {
        UserInfo user = UserInfo.Instance;
        user.Parse(json["userInfo"]);
        OptionManager.Instance.LoadUserData();
        LoginManager.Instance.BeginGame(json.Has("newUser"));
        MessageManager.Instance.KnowPlayer();
    }

    internal static void ReportAttendance(Json json) => MessageManager.Instance.ReportCount("Event_Attend_", json["attendCnt"].Int);
}

/// <summary>The first visit of the town on a new day.</summary>
public sealed class ENTER_LOBBY : PacketBase
{
    public override void Send() => Post("/user/enter_lobby.php");

    public override void Recv(WebCall resp, Json json)
    {
        MergeUserAndShow(json);
        LOGIN.ReportAttendance(json);
    }
}

/// <summary>Asks whether the server still knows the player.</summary>
public sealed class SESSION_CHECK : PacketBase
{
    public override void Send() => Post("/session_check.php");

    public override void Recv(WebCall resp, Json json) => OptionManager.Instance.Delete("sessionCheckTime", false);
}

public sealed class LOGOUT : PacketBase
{
    [DialogChoice(UIDialogBtn.eBTN_TYPE.eLOGOUT)]
    static PacketBase? Chosen(UIDialogBtn asked) => new LOGOUT();

    public override void Send() => Post("/user/logout.php");

    /// <summary>Whatever the server says, the player leaves; the answer is plain.</summary>
    public override void Recv(WebCall resp)
    {
        try
        {
            Recv(resp, Json.Parse(resp.Text));
        }
        catch (Exception e)
        {
            TQLogManager.LogError($"LOGOUT: {e.Message}");
        }
    }

    public override void Recv(WebCall resp, Json json) => LoginManager.Instance.Logout();
}

/// <summary>Asks how long it takes until an account that is given up is gone.</summary>
public sealed class SIGNOUT_INIT : PacketBase
{
    public override void Send() => Post("/user/signout_init.php");

    public override void Recv(WebCall resp, Json json)
    {
        if (json.Has("signoutDays"))
            LoginManager.Instance.SignOutDays = json["signoutDays"].Int;
    }
}

/// <summary>Gives the account up.</summary>
public sealed class SIGNOUT : PacketBase
{
    public override void Send() => Post("/user/signout.php");

    public override void Recv(WebCall resp, Json json) => LoginManager.Instance.Logout();
}
