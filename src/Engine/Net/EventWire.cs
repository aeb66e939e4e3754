using System.Net.WebSockets;
using System.Text;
using System.Text.Json;
using System.Threading.Channels;

namespace Cairnwake.Engine;

/// <summary>
/// One end of a connection on which both sides tell each other events, each with a name and a text. It speaks the packets of
/// Socket.IO on a web socket, so that the other end may be any program that does the same. The server greets first, asks now
/// and then whether the other end is still there, and both give up on one that is silent.
/// </summary>
public sealed class EventWire(WebSocket socket, bool isServer = false)
{
    const int AskEvery = 25_000, AnswerWithin = 20_000;

    /// <summary>How many bytes one event may have. A longer one is passed over.</summary>
    const int Longest = 1 << 20, LongestForServer = 100_000;

    /// <summary>So many events wait for a slow reader, with so many letters together; what comes on top is lost to it.</summary>
    const int MostWaiting = 256, MostLetters = 300_000;

    const string Ask = "2", Answer = "3", Join = "40";

    readonly Channel<string> waiting = Channel.CreateBounded<string>(new BoundedChannelOptions(MostWaiting) { SingleReader = true });
    int letters;

    /// <summary>Any thread may tell; the other end hears it in the same order.</summary>
    public void Tell(string name, string text) => Send($"42[{Json.Write(name)},{Json.Write(text)}]");

    /// <summary>
    /// Tells what comes, on any thread, and the next event when the last one has been heard out. Ends when the other end hangs up;
    /// throws when the connection breaks.
    /// </summary>
    public async Task Listen(Action joined, Func<string, string, Task> heard, CancellationToken stop)
    {
        using CancellationTokenSource over = CancellationTokenSource.CreateLinkedTokenSource(stop);
        Task sending = SendAll(over.Token), asking = isServer ? AskOften(over.Token) : Task.CompletedTask;
        try
        {
            if (isServer)
                Send($$"""0{"sid":"{{Guid.NewGuid():n}}","upgrades":[],"pingInterval":{{AskEvery}},"pingTimeout":{{AnswerWithin}},"maxPayload":{{LongestForServer}}}""");
            while (await Next(over.Token).ConfigureAwait(false) is { } packet)
            {
                if (packet == Ask)
                    Send(Answer);
                else if (packet.StartsWith('0') && !isServer)
                    Send(Join);
                else if (packet.StartsWith(Join))
                {
                    if (isServer)
                        Send($$"""{{Join}}{"sid":"{{Guid.NewGuid():n}}"}""");
                    joined();
                }
                else if (packet.StartsWith("42") && Read(packet) is ({ } name, { } text))
                    await heard(name, text).ConfigureAwait(false);
                else if (packet.StartsWith("41"))
                    return;
            }
        }
        finally
        {
            over.Cancel();
            await Task.WhenAll(sending, asking).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        }
    }

    void Send(string packet)
    {
        int all = Interlocked.Add(ref letters, packet.Length);
        if (all > MostLetters && all > packet.Length || !waiting.Writer.TryWrite(packet))
            Interlocked.Add(ref letters, -packet.Length);
    }

    async Task SendAll(CancellationToken over)
    {
        await foreach (string packet in waiting.Reader.ReadAllAsync(over).ConfigureAwait(false))
        {
            await socket.SendAsync(Encoding.UTF8.GetBytes(packet), WebSocketMessageType.Text, true, over).ConfigureAwait(false);
            Interlocked.Add(ref letters, -packet.Length);
        }
    }

    async Task AskOften(CancellationToken over)
    {
        while (true)
        {
            await Task.Delay(AskEvery, over).ConfigureAwait(false);
            Send(Ask);
        }
    }

    /// <summary>The next packet, an empty one for what is too long, and none after the last.</summary>
    async Task<string?> Next(CancellationToken over)
    {
        using CancellationTokenSource late = CancellationTokenSource.CreateLinkedTokenSource(over);
        late.CancelAfter(AskEvery + AnswerWithin);
        byte[] part = new byte[4096];
        MemoryStream whole = new();
        while (true)
        {
            ValueWebSocketReceiveResult got = await socket.ReceiveAsync(part.AsMemory(), late.Token).ConfigureAwait(false);
            if (got.MessageType == WebSocketMessageType.Close)
                return null;
            if (whole.Length <= (isServer ? LongestForServer : Longest))
                whole.Write(part, 0, got.Count);
            if (got.EndOfMessage)
                return whole.Length > (isServer ? LongestForServer : Longest) ? "" : Encoding.UTF8.GetString(whole.GetBuffer(), 0, (int)whole.Length);
        }
    }

    /// <summary>The name and the text of an event, or none for anything else. Some programs send an object where a text of it belongs.</summary>
    static (string? Name, string? Text) Read(string packet)
    {
        try
        {
            Json told = Json.Parse(packet[2..]);
            return (told[0].Text, told[1].Text ?? told[1].ToString());
        }
        catch (JsonException)
        {
            return default;
        }
    }
}
