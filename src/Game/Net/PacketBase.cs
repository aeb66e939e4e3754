using System.Text;

namespace Cairnwake.Game;

/// <summary>
/// One request to the game server. For each script of the server there is a class, named after it, in WebMassage: its
/// constructor takes what the call needs, <see cref="Send"/> builds the form and posts it, and <see cref="Recv(WebCall, Json)"/>
/// handles the answer. One object is one deed: however often it has to be sent until an answer comes, the form stays as
/// it was built first and bears the same mark, by which the server knows it and repeats its answer.
/// <para>
/// A request knows no screen. It is given all that the form needs, and takes over all that the account needs. What is seen
/// of the answer says whoever asks: <c>new CLEAR_QUEST(quest).Then(this, answer => …).Send()</c>. All other screens hear of
/// it from <see cref="UserInfo.Changed"/>; those that are hidden read the account when they come back.
/// </para>
/// </summary>
public abstract partial class PacketBase
{
    static readonly UTF8Encoding Strict = new(false, throwOnInvalidBytes: true);

    readonly string packetSeedVal = UtilFunc.RandomString(10);
    (Component Who, Action<Json> Show, Action<Json>? Refused)? asker;

    /// <summary>It has been answered, and not refused.</summary>
    public bool IsDone { get; private set; }

    /// <summary>The answer was a refusal, or brought nothing, so the player stays where they were and may try again.</summary>
    public bool HasFailed { get; protected set; }

    /// <summary>How many answers of the server were no success.</summary>
    public int connectErrorCnt;

    /// <summary>Keeps the player from touching anything until the answer is there.</summary>
    public bool UseWaiting = true;

    /// <summary>How often no answer came in time since the player was last asked.</summary>
    internal int Silences;

    /// <summary>The script's path and the fields, once they were built.</summary>
    internal string Path { get; private set; } = "";

    internal Form? Fields { get; private set; }

    public virtual void Send() { }

    /// <summary>
    /// Whoever asks says what it shows of the answer, once the account has taken it over, and of a refusal, once the player
    /// has read that. A screen that was left or hidden meanwhile hears nothing: it would open something over what the player
    /// does now.
    /// </summary>
    public PacketBase Then(Component who, Action<Json> show, Action<Json>? refused = null)
    {
        asker = (who, show, refused);
        return this;
    }

    /// <summary>Somebody waits for the answer.</summary>
    protected bool IsAsked => asker is not null;

    /// <summary>The handler of an answer that is no error.</summary>
    public abstract void Recv(WebCall resp, Json json);

    /// <summary>Reads the answer and hands it on. One that cannot be read may be asked for again; the deed is done only once.</summary>
    public virtual void Recv(WebCall resp)
    {
        Json json;
        try
        {
            json = Read(resp.Text);
        }
        catch (Exception e)
        {
            TQLogManager.LogError($"{GetType().Name}: {e.Message}");
            PacketManager.Instance.ReConnect(this);
            return;
        }
        Take(json, resp);
    }

    /// <summary>The deed is done, by the server or where it needs none.</summary>
    protected void Take(Json json, WebCall? resp = null)
    {
        try
        {
            HasFailed = json.Has("errorCode");
            if (HasFailed)
            {
                Error(json);
            }
            else
            {
                IsDone = true;
                Recv(resp!, json);
            }
            if (asker is { } open && open.Who.Alive() is { IsShown: true })
                (HasFailed ? open.Refused : open.Show)?.Invoke(json);
        }
        catch (Exception e)
        {
            TQLogManager.LogError($"{GetType().Name}: {e}");
        }
        User.TellNews();
    }

    public void Post(string url, Form? dicData = null)
    {
        if (IsDone)
            throw new InvalidOperationException($"This {GetType().Name} has its answer; a new deed needs a new request");
        if (Fields is null)
        {
            (Path, Fields) = (url, dicData ?? []);
            Fields.Add("packetSeedVal", packetSeedVal);
        }
        PacketManager.Instance.Post(GetType().Name, this, Path, Fields);
    }

    /// <summary>Reports what was achieved since the last report, if anything. It counts as reported from here on.</summary>
    protected void AchievementUpdate(Form dicData)
    {
        if (Fields is not null)
            return; // sent before, and the form of then holds it
        List<UserAchieveInfo.AchieveValue> values = UserInfo.Instance.UpdatableAcieveValueList();
        if (values.Count == 0)
            return;
        dicData.Add("achievementInfo", Json.Write(values));
        foreach (UserAchieveInfo.AchieveValue value in values)
            value.addProgressVal = 0;
    }

    protected static void SetSessionId(Json json)
    {
        if (json.Has("sessionId"))
            PlayManager.SessionId = json["sessionId"].Text ?? "";
    }

    /// <summary>Scrambles a text with a key, and a scrambled one back.</summary>
    public static string ExclusiveOR(string string_1, string string_2) =>
        string.Create(string_1.Length, (string_1, string_2), static (to, from) =>
        {
            for (int i = 0; i < to.Length; i++)
                to[i] = (char)(from.string_1[i] ^ from.string_2[i % from.string_2.Length]);
        });

    /// <summary>Tells the player why the server refused; the dialog's button decides how the game goes on.</summary>
    public virtual void Error(Json json)
    {
        TextManager texts = TextManager.Instance;
        string code = json["errorCode"].Text ?? "", said = json["text"].Text ?? "";
        UIDialog dialog;
        switch (code)
        {
            case "ERR_1":
                dialog = Notice(json["notice"].Text?.Replace("<br>", "\r\n") ?? texts.GetClientText(code), UIDialogBtn.eBTN_TYPE.eEXIT);
                dialog.SetYesText(texts.GetClientInternalText("CODE_3"));
                break;
            case "ERR_2" or "ERR_DAMAGED" or "ERR_ELSEWHERE":
                Notice(texts.GetClientInternalText(code), UIDialogBtn.eBTN_TYPE.eRESTART_GAME);
                break;
            case "ERR_LOST":
                Notice(string.Format(texts.GetClientInternalText(code), json["file"].Text), UIDialogBtn.eBTN_TYPE.eRESTART_GAME);
                break;
            case "ERR_DISK":
                PacketManager.Instance.ReConnect(this, texts.GetClientInternalText(code));
                break;
            case "ERR_ACCOUNT":
                Services.Current.Accounts.SignOut(); // or the next try would end here as well
                Notice(Services.Current.ServerName is { Length: > 0 } server ? texts.GetClientText("ERR_FORGOTTEN", server) : texts.GetClientText(code));
                break;
            case "ERR_3":
                dialog = Notice(texts.GetClientInternalText("CODE_13"), UIDialogBtn.eBTN_TYPE.eDOWNLOAD_CLIENT);
                dialog.btnYes.text = AddressIn(json, "clientDownloadURL") ?? "";
                dialog.SetYesText(texts.GetClientInternalText("CODE_3"));
                break;
            case "ERR_EXIT":
                Notice(json["errorMsg"].Text is { } key ? texts.GetClientInternalText(key) : said, UIDialogBtn.eBTN_TYPE.eEXIT);
                break;
            case "ERR_NONE":
                Notice(said);
                break;
            case "ERR_SIGNOUT":
                dialog = DialogManager.Instance.CreateDialog(texts.GetClientInternalText("CODE_58"), WithdrawalText(json["signoutDate"].Text ?? ""),
                    UIDialog.eDIALOG_TYPE.eCONFIRM, UIDialogBtn.eBTN_TYPE.eCANCEL_SIGNOUT, true);
                dialog.SetYesText(texts.GetClientInternalText("CODE_62"));
                dialog.btnNo.btnType = UIDialogBtn.eBTN_TYPE.eRESTART_GAME;
                dialog.SetNoText(texts.GetClientInternalText("CODE_16"));
                break;
            default:
                Notice(texts.GetClientText(code));
                break;
        }
    }

    [DialogChoice(UIDialogBtn.eBTN_TYPE.eRE_CONNECT)]
    static PacketBase? SendAgain(UIDialogBtn asked) => asked.packet;

    protected static UIDialog Notice(string text, UIDialogBtn.eBTN_TYPE button = UIDialogBtn.eBTN_TYPE.eNONE) => DialogManager.Notice(text, button);

    /// <summary>A whole web address, or none for any other text that an answer may bring.</summary>
    protected static string? AddressIn(Json json, string member) =>
        Uri.TryCreate(json[member].Text, UriKind.Absolute, out Uri? uri) && (uri.Scheme == Uri.UriSchemeHttp || uri.Scheme == Uri.UriSchemeHttps) ? json[member].Text : null;

    static Json Read(string body)
    {
        string text = Strict.GetString(Convert.FromBase64String(body));
        Json json = Json.Parse(ExclusiveOR(text, PlayManager.SessionId));
        return json.IsObject ? json : throw new FormatException("The answer is no object");
    }

    static string WithdrawalText(string signoutDate)
    {
        TextManager texts = TextManager.Instance;
        DateTime date = DateTime.Parse(signoutDate, System.Globalization.CultureInfo.InvariantCulture);
        TimeSpan rest = date - TimeManager.Instance.GetServerTime();
        return $"{texts.GetClientInternalText("CODE_59")}\r\n\r\n{texts.GetClientInternalText("CODE_60")}: {date:yyyy-MM-dd HH:mm:ss}\r\n"
            + $"{texts.GetClientInternalText("CODE_61")}: {(rest > TimeSpan.Zero ? UtilFunc.TimeText(rest, true) : "00:00:00")}";
    }
}
