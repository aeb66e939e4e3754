namespace Cairnwake.Game;

/// <summary>
/// Carries requests to the game server, one after the other in the order in which they were sent, and hands each its
/// own answer. What gets lost on the way is sent again; when that does not help, the player is asked.
/// </summary>
public sealed class PacketManager : MonoSingleton<PacketManager>
{
    /// <summary>Seconds of game time before each post.</summary>
    public const float WAIT_PACKET_TIME = 0.1f;

    const int MostRefusals = 15, MostSilences = 3;

    static readonly PerWorld<string> host = new(() => ""), korea = new(() => ""), global = new(() => "");

    readonly Queue<PacketBase> waiting = new();
    WebCall? call;
    bool isAnswering;

    // While the player is asked whether to try again, the outstanding request rests, and all others behind it.
    bool isResting;
    UIDialog? question;

    PacketBase? m_LastSendPacket;

    /// <summary>The game server's address; a script's path is appended to it.</summary>
    public static string HOST { get => host.Value; set => host.Value = value; }

    public static string KoreaServerURL { get => korea.Value; set => korea.Value = value; }
    public static string GlobalServerURL { get => global.Value; set => global.Value = value; }

    /// <summary>How long the last answer took with its handling, in ticks.</summary>
    public long TakeTime { get => TimeManager.Instance.AnswerTicks; private set => TimeManager.Instance.AnswerTicks = value; }

    public DateTime PostTime { get; private set; }

    /// <summary>How long the server may take before it counts as silent.</summary>
    public TimeSpan AnswerLimit { get; set; } = TimeSpan.FromSeconds(15);

    /// <summary>Sends a request as soon as those before it are done. One that is under way already is not sent twice.</summary>
    public void Post(string name, PacketBase packet, string url, Form? dicData)
    {
        if (packet == m_LastSendPacket && isResting)
        {
            Try(packet);
            return;
        }
        if (packet == m_LastSendPacket && !isAnswering || waiting.Contains(packet))
            return;
        waiting.Enqueue(packet);
        if (m_LastSendPacket is null)
            Next();
        else if (isResting && question == null)
            Try(m_LastSendPacket); // another dialog took the place of the question
        else if (packet.UseWaiting && !isResting)
            ShowWaiting(true);
    }

    /// <summary>
    /// Asks the player whether to send the request again, and tells why it has to be. Elsewhere than in the title, the way
    /// out is the title.
    /// </summary>
    public void ReConnect(PacketBase packet, string? why = null)
    {
        TextManager texts = TextManager.Instance;
        m_LastSendPacket = packet;
        isResting = true;
        packet.Silences = 0;
        ShowWaiting(false);
        bool inTitle = TQSceneManager.Instance.CurrentScene?.SceneName == GlobalVariable.STR_SCENE_TITLE;
        question = DialogManager.Instance.CreateDialog(texts.GetClientInternalText("CODE_1"), why ?? Silence(inTitle),
            inTitle ? UIDialog.eDIALOG_TYPE.eNOTICE : UIDialog.eDIALOG_TYPE.eCONFIRM, UIDialogBtn.eBTN_TYPE.eRE_CONNECT, true);
        question.SetYesText(texts.GetClientInternalText("CODE_15"));
        question.btnYes.packet = packet;
        if (inTitle)
            return;
        question.btnNo.btnType = UIDialogBtn.eBTN_TYPE.eRESTART_GAME;
        question.SetNoText(texts.GetClientInternalText("CODE_16"));
    }

    /// <summary>Forgets every request, for the game starts anew and the server will tell all that it knows.</summary>
    public void Forget()
    {
        waiting.Clear();
        m_LastSendPacket = null;
        call?.Abort();
        call = null;
        isResting = false;
        ShowWaiting(false);
    }

    /// <summary>Who has named a server may have misspelt it.</summary>
    internal static string Silence(bool isFirst) => Services.Current.ServerName is { Length: > 0 } server
        ? UtilFunc.Fill(TextManager.Instance.GetClientInternalText(isFirst ? "SERVER_UNKNOWN" : "SERVER_SILENT"), server)
        : TextManager.Instance.GetClientInternalText("CODE_14");

    void Next()
    {
        if (waiting.TryDequeue(out PacketBase? packet))
            Try(packet);
    }

    void Try(PacketBase packet)
    {
        m_LastSendPacket = packet;
        if (isResting && question != null)
            question.Object.Destroy();
        isResting = false;
        if (!World.Web.HasNetwork(HOST))
        {
            ReConnect(packet);
            return;
        }
        if (packet.UseWaiting)
            ShowWaiting(true);
        Run(Post_C(packet));
    }

    Steps Post_C(PacketBase packet)
    {
        double due = World.Clock.Game + WAIT_PACKET_TIME;
        while (World.Clock.Speed > 0 && World.Clock.Game < due)
            yield return Wait.Frame;
        if (packet != m_LastSendPacket)
            yield break;
        call = World.Web.Post(HOST + packet.Path, packet.Fields!, done => OnFinished(packet, done), AnswerLimit);
        PostTime = World.Clock.UtcNow;
    }

    void OnFinished(PacketBase packet, WebCall resp) => Run(OnFinished_C(packet, resp));

    Steps OnFinished_C(PacketBase packet, WebCall resp)
    {
        while (TQSceneManager.Instance.IsSceneLoading)
            yield return Wait.Frame;
        if (resp != call)
            yield break; // the game has started anew meanwhile
        call = null;
        switch (resp.State)
        {
            case WebState.Finished when resp.IsSuccess:
                Hand(resp, packet);
                break;
            case WebState.Finished:
                TQLogManager.LogError($"IsNotSuccess {packet.Path}: {resp.Status}");
                if (++packet.connectErrorCnt < MostRefusals)
                {
                    yield return Run(TryAgain(packet, Math.Min(packet.connectErrorCnt, 5) * 0.2f));
                    break;
                }
                Forget();
                DialogManager.Notice(TextManager.Instance.GetClientInternalText("ERR_2"), UIDialogBtn.eBTN_TYPE.eRESTART_GAME);
                break;
            case WebState.Failed:
                TQLogManager.LogError("Request Finished with Error! " + (resp.Error is { } e ? $"{e.Message}\n{e.StackTrace}" : "No Exception"));
                ReConnect(packet);
                break;
            default:
                if (resp.State == WebState.Aborted)
                    TQLogManager.LogWarning("Request Aborted!");
                else
                    TQLogManager.LogError(resp.State == WebState.NoConnectionInTime ? "Connection Timed Out!" : "Processing the request Timed Out!");
                if (++packet.Silences < MostSilences)
                    yield return Run(TryAgain(packet, 1));
                else
                    ReConnect(packet);
                break;
        }
    }

    /// <summary>The form is sent as it was built first, so that nothing in it is lost.</summary>
    Steps TryAgain(PacketBase packet, float pause)
    {
        yield return Wait.Real(pause);
        if (packet == m_LastSendPacket && call is null)
            Try(packet);
    }

    void Hand(WebCall resp, PacketBase packet)
    {
        if (packet.UseWaiting)
            ShowWaiting(false);
        isAnswering = true;
        packet.Recv(resp);
        isAnswering = false;
        TakeTime = (World.Clock.UtcNow - PostTime).Ticks;
        resp.Release();
        if (isResting || m_LastSendPacket != packet)
            return; // the answer made no sense and the player is asked, or the game starts anew
        m_LastSendPacket = null;
        Next();
    }

    static void ShowWaiting(bool on) => UIManager.Instance.SetWaiting(on, BtnWaitCancel.eTYPE.eNONE, "");
}
