/*
 * Checks how much an event wire holds back for a reader that is slow to take it. Events are told
 * before anybody listens, so they pile up; Listen then sends what was kept to a fake socket that
 * counts the sends and closes at its first receive, which lets Listen end.
 */
using System.Net.WebSockets;

namespace Cairnwake.Tests;

public class EventWireTests
{
    /// <summary>Counts what it is sent, and hangs up.</summary>
    sealed class Reader : WebSocket
    {
        /// <summary>
        /// Counts calls of SendAsync and ignores endOfMessage, so it equals the number of events
        /// only while each goes out in one call.
        /// </summary>
        public int Events { get; private set; }

        public override Task SendAsync(ArraySegment<byte> buffer, WebSocketMessageType messageType, bool endOfMessage, CancellationToken cancellationToken)
        {
            Events++;
            return Task.CompletedTask;
        }

        public override Task<WebSocketReceiveResult> ReceiveAsync(ArraySegment<byte> buffer, CancellationToken cancellationToken) =>
            Task.FromResult(new WebSocketReceiveResult(0, WebSocketMessageType.Close, true));

        public override WebSocketCloseStatus? CloseStatus => null;
        public override string? CloseStatusDescription => null;
        public override WebSocketState State => WebSocketState.Open;
        public override string? SubProtocol => null;
        public override void Abort() { }
        public override Task CloseAsync(WebSocketCloseStatus closeStatus, string? statusDescription, CancellationToken cancellationToken) => Task.CompletedTask;
        public override Task CloseOutputAsync(WebSocketCloseStatus closeStatus, string? statusDescription, CancellationToken cancellationToken) => Task.CompletedTask;
        public override void Dispose() { }
    }

    /// <summary>Somebody may ask for much and never read it, on many lines.</summary>
    [Theory]
    [InlineData(1000, 1, 256)]
    [InlineData(1000, 10_000, 29)]
    [InlineData(2, 400_000, 1)]
    public async Task LittleIsKeptForASlowReader(int events, int letters, int kept)
    {
        // Both number and size are limited: of 1000 short events 256 are kept, of 1000 with 10,000
        // letters only 29. A single event of 400,000 letters is still kept, although it is larger
        // than those 29 together.
        Reader reader = new();
        EventWire wire = new(reader);
        for (int i = 0; i < events; i++)
            wire.Tell("x", new string('x', letters));
        await wire.Listen(() => { }, (_, _) => Task.CompletedTask, default);
        Assert.Equal(kept, reader.Events);
    }
}
