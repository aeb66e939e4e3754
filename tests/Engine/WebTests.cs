/*
 * Runs web calls against small servers on the loopback address and checks how each call ends, what
 * it holds then and when its end is told. A nested Server reads a request from a raw socket and
 * lets a delegate write the answer, so a test can also send broken, short or endless ones. Calls
 * come in through the world's frames: Settle steps it by zero seconds until Busy is 0, and the
 * results are read after that.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Cairnwake.Tests;

public sealed class WebTests : WorldTest
{
    /// <summary>Takes one connection after the other, keeps what was asked and answers with the given bytes.</summary>
    sealed class Server : IDisposable
    {
        readonly TcpListener listener = new(IPAddress.Loopback, 0);
        readonly Func<Socket, Task> answer;

        public Server(Func<Socket, Task> answer)
        {
            this.answer = answer;
            listener.Start();
            // Port 0 lets the system pick a free port, which is known once the listener has
            // started; hence this order.
            Address = $"http://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}/";
            _ = Serve();
        }

        /// <summary>
        /// With missing above 0 the header promises that many bytes more than are sent, so the
        /// connection ends in the middle of the body.
        /// </summary>
        public Server(string status, string body, int missing = 0) : this(socket => Send(socket,
            $"HTTP/1.1 {status}\r\nContent-Length: {Encoding.UTF8.GetByteCount(body) + missing}\r\nConnection: close\r\n\r\n{body}"))
        { }

        public string Address { get; }
        public string Asked { get; private set; } = "";

        public static Task Send(Socket socket, string text) => socket.SendAsync(Encoding.UTF8.GetBytes(text));

        /// <summary>
        /// Runs beside the test and takes the next connection when the last answer is done, so an
        /// answer that hangs holds up those behind it. Asked is set before the answer goes out and
        /// can be read once the call is over.
        /// </summary>
        async Task Serve()
        {
            while (true)
            {
                using Socket socket = await listener.AcceptSocketAsync();
                Asked = await Read(socket);
                await answer(socket);
                socket.Shutdown(SocketShutdown.Send);
            }
        }

        static async Task<string> Read(Socket socket)
        {
            byte[] part = new byte[4096];
            string text = "";
            while (true)
            {
                text += Encoding.UTF8.GetString(part, 0, await socket.ReceiveAsync(part));
                // Without a blank line IndexOf gives -1 and body is 3, so body > 3 means the
                // header is complete. The header is ASCII, so this index is also its length in
                // bytes and can be taken from the byte count to get the length of the body. A
                // request without Content-Length ends with its header.
                int body = text.IndexOf("\r\n\r\n", StringComparison.Ordinal) + 4;
                string? length = text.Split("\r\n").FirstOrDefault(line => line.StartsWith("Content-Length: "));
                if (body > 3 && (length is null || Encoding.UTF8.GetByteCount(text) - body >= int.Parse(length[16..])))
                    return text;
            }
        }

        public void Dispose() => listener.Dispose();
    }

    [Theory]
    [InlineData("200 OK", true)]
    [InlineData("299 Fine", true)]
    [InlineData("304 Not Modified", true)]
    [InlineData("404 Not Found", false)]
    [InlineData("500 Broken", false)]
    public void AnAnswerIsASuccessByItsStatus(string status, bool success)
    {
        using Server server = new(status, status.StartsWith("304") ? "" : "가나");
        WebCall call = World.Web.Get(server.Address);
        Settle();
        // An error status still counts as Finished and keeps its text; IsSuccess alone tells it
        // apart. A 304 carries no body, hence the empty one.
        Assert.Equal((WebState.Finished, success), (call.State, call.IsSuccess));
        Assert.Equal(status.StartsWith("304") ? "" : "가나", call.Text);
    }

    [Fact]
    public void TimeStandsStillWhileACallIsOutAndItsEndIsToldInAFrame()
    {
        using Server server = new("200 OK", "x");
        async void Ask()
        {
            WebCall call = World.Web.Get(server.Address, done => Told.Add($"{done.Text} in {World.Current.Clock.Real:0.0}"));
            await call.Over;
            Told.Add($"awaited in {World.Current.Clock.Real:0.0}");
        }
        Steps Poll()
        {
            WebCall call = World.Web.Get(server.Address);
            while (!call.IsOver)
                yield return Wait.Frame;
            Told.Add($"polled in {World.Clock.Real:0.0}");
        }
        Ask();
        World.Routines.Run(Poll());
        Assert.Equal(2, World.Busy);
        // Frames settles first, stepping by zero until both answers are in, and then adds its
        // tenth of a second. All three ways to learn of the end therefore read 0.0. They are
        // sorted, as the order of arrival is open.
        Seconds(0.1f);
        Assert.Equal(0, World.Busy);
        Assert.Equal(["awaited in 0.0", "polled in 0.0", "x in 0.0"], Told.Order());
    }

    [Fact]
    public void BrokenAnswersAreNoAnswers()
    {
        using Server dropped = new(socket => Task.CompletedTask);
        using Server cutOff = new("200 OK", "half", missing: 100);
        // Its server is disposed before the call goes out, so nobody listens at this port any
        // more.
        string refused;
        using (Server gone = new("200 OK", ""))
            refused = gone.Address;
        WebCall[] calls = [World.Web.Get(dropped.Address), World.Web.Get(cutOff.Address), World.Web.Get(refused), World.Web.Get("file:///etc/hostname"), World.Web.Get("")];
        // Even an address that can't be used fails in a later frame and not inside Get, so a
        // caller sees every call begin in the same way.
        Assert.All(calls, call => Assert.False(call.IsOver));
        Settle();
        Assert.All(calls, call => Assert.Equal((WebState.Failed, "", false), (call.State, call.Text, call.IsSuccess)));
        Assert.All(calls, call => Assert.NotNull(call.Error));
    }

    [Fact]
    public void ACallEndsInTimeOrWhenItIsAborted()
    {
        TaskCompletionSource never = new();
        using Server slow = new(async socket =>
        {
            await Server.Send(socket, "HTTP/1.1 200 OK\r\nContent-Length: 10\r\n\r\nhalf");
            await never.Task;
        });
        WebCall aborted = World.Web.Get(slow.Address);
        List<string> progress = [];
        aborted.Progress += call => progress.Add($"{call.Received} of {call.Length}");
        while (progress.Count == 0 && !aborted.IsOver)
            World.Frame(0);
        Assert.Equal(["4 of 10"], progress);
        aborted.Abort();
        Settle();
        Assert.Equal(WebState.Aborted, aborted.State);

        World.Web.Limit = TimeSpan.FromSeconds(0.2);
        // The server still hangs in the first answer, so this connection is made but hears
        // nothing, and the limit for the whole call ends it.
        WebCall late = World.Web.Get(slow.Address);
        Settle();
        Assert.Equal(WebState.NoAnswerInTime, late.State);
        never.SetResult();

        // A listener whose queue is full lets nobody in.
        using Socket full = new(SocketType.Stream, ProtocolType.Tcp);
        full.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        full.Listen(0);
        using Socket first = new(SocketType.Stream, ProtocolType.Tcp), second = new(SocketType.Stream, ProtocolType.Tcp);
        first.Connect(full.LocalEndPoint!);
        _ = second.ConnectAsync(full.LocalEndPoint!);
        // Far above the limit for connecting, so that the other one can't end the call first and
        // give another state.
        World.Web.Limit = TimeSpan.FromSeconds(20);
        World.Web.ConnectLimit = TimeSpan.FromSeconds(0.2);
        WebCall outside = World.Web.Get($"http://{full.LocalEndPoint}/");
        Settle();
        Assert.Equal(WebState.NoConnectionInTime, outside.State);
    }

    /// <summary>
    /// One character more in the long value turns the form from URL-encoded to multipart. The long
    /// value stands last, so finding part before the x's proves that the order was kept.
    /// </summary>
    [Theory]
    [InlineData(256, "application/x-www-form-urlencoded", "b=%EA%B0%80+%26&a=")]
    [InlineData(257, "multipart/form-data", "name=\"b\"\r\n\r\n가 &\r\n")]
    public void FormsKeepTheirOrderAndLongOnesComeInParts(int length, string type, string part)
    {
        using Server server = new("200 OK", "");
        World.Web.Post(server.Address, new Dictionary<string, string> { ["b"] = "가 &", ["a"] = new('x', length) });
        Settle();
        Assert.StartsWith("POST / HTTP/1.1", server.Asked);
        Assert.Contains("Content-Type: " + type, server.Asked);
        Assert.Contains(part, server.Asked);
        Assert.True(server.Asked.IndexOf(part) < server.Asked.IndexOf("xxx"));
    }

    [Fact]
    public void SavesAnAnswer()
    {
        using Server server = new("200 OK", "new");
        string file = Path.GetTempFileName();
        // Longer than the answer, so that a file not cut to its new length would show: "newolder
        // one".
        File.WriteAllText(file, "an older one");
        WebCall call = World.Web.Get(server.Address);
        Settle();
        call.Save(file);
        Assert.Equal("new", File.ReadAllText(file));
        call.Release();
        Assert.Equal("", call.Text);
        File.Delete(file);
    }
}
