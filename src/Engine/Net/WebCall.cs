using System.Text;

namespace Cairnwake.Engine;

public enum WebState
{
    /// <summary>Sent, and not answered in full.</summary>
    Open,

    /// <summary>Answered, whatever the answer's status is.</summary>
    Finished,

    /// <summary>The address is refused or unknown, or the connection broke; <see cref="WebCall.Error"/> says why.</summary>
    Failed,
    Aborted,
    NoConnectionInTime,
    NoAnswerInTime,
}

/// <summary>
/// One request to a web address. Everything about it changes at the beginning of a frame only, so a routine may look at
/// it whenever it likes; other code awaits <see cref="Over"/> or gives a callback.
/// </summary>
public sealed class WebCall
{
    readonly World world;
    readonly Action<WebCall>? done;
    readonly CancellationTokenSource stop = new();
    readonly TaskCompletionSource over = new();
    byte[] body = [];
    bool aborted, told;

    internal WebCall(World world, Action<WebCall>? done)
    {
        this.world = world;
        this.done = done;
    }

    public WebState State { get; private set; }

    public bool IsOver => State != WebState.Open;

    /// <summary>Ends when the call does, in whichever way.</summary>
    public Task Over => over.Task;

    /// <summary>Why the call failed, or none.</summary>
    public Exception? Error { get; private set; }

    /// <summary>The answer's status, or 0 without an answer.</summary>
    public int Status { get; private set; }

    /// <summary>Answered, and the answer is what was asked for.</summary>
    public bool IsSuccess => State == WebState.Finished && Status is >= 200 and < 300 or 304;

    /// <summary>Bytes of the answer that have come so far, and how many there will be, or 0 if the server doesn't say.</summary>
    public long Received { get; private set; }

    public long Length { get; private set; }

    /// <summary>Called when more has come, once a frame at most.</summary>
    public event Action<WebCall>? Progress;

    /// <summary>The answer as UTF-8 text; "" before and without one.</summary>
    public string Text => Encoding.UTF8.GetString(body);

    /// <summary>Writes the answer to a file, which is replaced in one step. Throws what goes wrong with the file.</summary>
    public void Save(string file) => SafeFile.Replace(file, body);

    public void Abort()
    {
        if (IsOver)
            return;
        aborted = true;
        stop.Cancel();
    }

    /// <summary>Lets go of the answer; one that is still to come is no longer waited for.</summary>
    public void Release()
    {
        Abort();
        body = [];
    }

    internal async Task Send(HttpClient client, HttpRequestMessage message, TimeSpan limit)
    {
        WebState state = WebState.Failed;
        Exception? error = null;
        int status = 0;
        byte[] whole = [];
        MemoryStream answer = new();
        try
        {
            stop.CancelAfter(limit);
            using HttpResponseMessage response = await client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, stop.Token).ConfigureAwait(false);
            long length = response.Content.Headers.ContentLength ?? 0;
            using Stream stream = await response.Content.ReadAsStreamAsync(stop.Token).ConfigureAwait(false);
            byte[] part = new byte[64 * 1024];
            for (int count; (count = await stream.ReadAsync(part, stop.Token).ConfigureAwait(false)) > 0;)
            {
                answer.Write(part, 0, count);
                Tell(answer.Length, length);
            }
            status = (int)response.StatusCode;
            whole = answer.ToArray();
            state = WebState.Finished;
        }
        catch (OperationCanceledException) when (stop.IsCancellationRequested)
        {
            state = aborted ? WebState.Aborted : WebState.NoAnswerInTime;
        }
        catch (OperationCanceledException)
        {
            state = WebState.NoConnectionInTime;
        }
        catch (Exception e)
        {
            error = e;
        }
        message.Dispose();
        world.Post(() => End(state, error, status, whole));
    }

    internal void Refuse(string why) => world.Post(() => End(WebState.Failed, new InvalidOperationException(why), 0, []));

    void Tell(long received, long length)
    {
        if (Interlocked.Exchange(ref told, true))
            return;
        world.Post(() =>
        {
            told = false;
            if (IsOver || aborted)
                return;
            (Received, Length) = (received, length);
            Progress?.Invoke(this);
        });
    }

    void End(WebState state, Exception? error, int status, byte[] answer)
    {
        (State, Error, Status, body) = (aborted ? WebState.Aborted : state, error, status, aborted ? [] : answer);
        Received = body.Length;
        stop.Dispose();
        try
        {
            done?.Invoke(this);
        }
        finally
        {
            over.SetResult();
            world.Web.Ended();
        }
    }
}
