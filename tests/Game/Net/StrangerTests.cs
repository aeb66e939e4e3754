/*
 * Runs a server that is open to strangers, sends it HTTP requests, raw socket bytes and chat
 * events, and compares what comes back with a short text. An entry in the table of tries acts on
 * the server and sums up the outcome in a string, which the theory compares with the expected one.
 * Visitor plays one client with its own session, account and last answer, while the test class
 * holds the host, its folder, its log and its clock. xUnit makes a new instance for each case, so
 * the cases share none of these. Dispose stops the host before it deletes the folder.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using Cairnwake.Desktop;
using Cairnwake.LocalServices;

namespace Cairnwake.Tests;

/// <summary>A server that anybody reaches, and what somebody tries there who doesn't come to play.</summary>
[Collection(nameof(OtherServer))]
public sealed class StrangerTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("cairnwake-").FullName;
    /// <summary>
    /// Dispose demands that no surprises are left in here, so a test that provokes a message must
    /// announce it with Expect before the message is written.
    /// </summary>
    readonly Log log = new();
    /// <summary>
    /// The lines of the log, in a concurrent queue because the server may write from its own
    /// threads while a test counts them.
    /// </summary>
    readonly ConcurrentQueue<string> told = [];
    /// <summary>
    /// Some tests stop this host and start another on the same folder. They must dispose of the old
    /// one themselves, as Dispose ends just the one that stands here last.
    /// </summary>
    LocalHost host;

    readonly Stopwatch watch = Stopwatch.StartNew();

    /// <summary>How far the server's clock is ahead.</summary>
    TimeSpan later;

    /// <summary>How often the server has had time for somebody.</summary>
    volatile int turns;

    public StrangerTests()
    {
        // Attached before the host starts, so that the lines of the start are caught too.
        log.Written += (_, line) => told.Enqueue(line);
        host = Start(isOpen: true);
    }

    /// <summary>What each stranger does, and what he gets from it.</summary>
    static readonly Dictionary<string, (Func<StrangerTests, string> Try, string Gets)> Tries = new()
    {
        ["as many accounts as he likes"] = (test => string.Join(' ', Enumerable.Range(0, 200).Select(i => test.Comes().Ask(i % 2 == 0 ? "/accounts/guest" : "/Accounts/guest")).Distinct().Select(answer => answer[..3]).Distinct())
            + $", told {test.told.Count(line => line.Contains("is refused"))} time", "{\"u 429, told 1 time"),
        ["to fill the books with visits"] = (test => test.Comes() is var visitor ? string.Join(' ', Enumerable.Range(0, 700).Select(_ => visitor.Ask("/server_join.php")[..3]).Distinct()) : "", "{\"e 429"),
        ["the account of all who have an empty code"] = (test => test.Comes().Ask("/accounts/sign_in providerId=games code="), "403"),
        ["somebody to vouch for his account"] = (test => test.Comes("A") is var a ? a.Ask($"/accounts/link providerId=games code=1 {a.Account}") + a.Ask($"/accounts/unlink providerId=games {a.Account}") : "", "403403"),
        ["the account of whoever owns the machine"] = (test => $"{test.Comes().Ask("/accounts/guest house=") == test.Comes().Ask("/accounts/guest house=")}", "False"),
        ["somebody else's heroes"] = (test => test.Comes("A") is var a ? test.Comes().Play($"authId={a.Account.Split('=', ' ')[1]} authToken=guessed") : "", "ERR_ACCOUNT"),
        ["goods without end for receipts of his own"] = (test => test.Comes("A") is var a ? string.Join(' ', Enumerable.Range(0, 3).Select(i => a.Do($"/shop/buy.php goodsId=402 receipt={i}"))) : "", "done ERR_DELIVERED ERR_DELIVERED"),
        ["the place of somebody who still stands at the title"] = (test =>
        {
            // He joins but doesn't log in, and sixty others join after him. Play finds his session
            // set and doesn't join again, so "done" shows that the session from before the crowd
            // still counts.
            Visitor player = test.Comes();
            player.Join();
            for (int i = 0; i < 60; i++)
                test.Comes().Join();
            return player.Play(null);
        }, "done"),
        ["that somebody's answer is forgotten"] = (test =>
        {
            (Visitor player, Visitor stranger) = (test.Comes("A"), test.Comes("B"));
            // The same mark must bring the same answer even after 120 requests by somebody else.
            // Mark 2 is a new question and gets ERR_TAKEN, which shows that the first was carried
            // out and that its repetition was answered without being done again.
            string first = player.Do("/event/roulette.php packetSeedVal=1");
            for (int i = 0; i < 120; i++)
                stranger.Do("/session_check.php");
            return $"{first} {player.Do("/event/roulette.php packetSeedVal=1")} {player.Do("/event/roulette.php packetSeedVal=2")}";
        }, "done done ERR_TAKEN"),
        ["room for a form of 50 KB"] = (test => test.Comes().Ask($"/server_join.php clientVer={new string('x', 50_000)}"), "400"),
        ["to play from a page in another player's browser"] = (test => test.Comes(origin: "http://elsewhere").Ask("/server_join.php"), "403"),
        ["to know what is wrong with the server's files"] = (test =>
        {
            Visitor player = test.Comes("A");
            // Has to come before the new start, which finds the spoilt file and writes of it to
            // the log. The old host is stopped first, so that it no longer uses the file when it
            // is overwritten.
            test.log.Expect("is damaged");
            test.host.Dispose();
            File.WriteAllText(Path.Combine(test.folder, "players.db"), "nonsense");
            test.host = test.Start(isOpen: true);
            return test.Comes("B").Do("/session_check.php");
        }, "done"),
        ["victories without a fight"] = (test =>
        {
            Visitor player = test.Comes("A");
            player.Do("/arena/load_duelist.php");
            // Read at once, since the next Do replaces Answer.
            string opponent = player.Answer["matchUserData"][0]["userInfo"]["userId"].Text!;
            string entered = player.Do($$"""/arena/enter_match.php matchUserId={{opponent}} enterTeamInfo={"id":5,"memInfo":[{"advInvenId":1,"pos":1}]}""");
            // Moves the server's clock on without waiting, so that the victory is claimed some 8
            // seconds after the match began. Both requests are answered with "done", and the 0
            // from arenaResult is what shows that nothing was won.
            test.later += TimeSpan.FromSeconds(8);
            return $"{entered} {player.Do("/arena/win_match.php totalTurnCount=5")} {player.Answer["arenaResult"].Int}";
        }, "done done 0"),
        ["to say more than others by further lines"] = (test => $"{test.Comes("A").Say("One", "Two", "Three")}", "1"),
        ["that nobody hears anything, as he greets twice"] = (test =>
        {
            using WebSocket line = test.Comes("A").Call(greetings: 2);
            // The line that greeted twice stays open until this block ends, so B speaks while it
            // is still connected.
            return $"{test.Comes("B").Say("One")}";
        }, "1"),
        ["a guild that remembers each time he comes and goes"] = (test =>
        {
            Visitor player = test.Comes("A");
            player.Do("/guild/list.php");
            // Counts the guild's deeds after 30 rounds and again after 60. The two are equal only
            // if the number kept has a limit that 30 rounds already reach.
            return $"{ComeAndGo() == ComeAndGo()}";

            int ComeAndGo()
            {
                // Every round is checked, because refused requests would leave the count unchanged
                // and the test would pass for nothing.
                for (int i = 0; i < 30; i++)
                    Assert.Equal("done done", $"{player.Do("/guild/join.php guildId=1")} {player.Do("/guild/sign_out.php")}");
                return test.host.Data.Turn(() => test.host.Data.Where<GuildDeed>("data->>'guildId' = 1").Count);
            }
        }, "True"),
        ["to be heard all the time, on a hundred lines"] = (test =>
        {
            const int Lines = 100, Events = 200;
            (Visitor stranger, Visitor player) = (test.Comes("A"), test.Comes("B"));
            // Call returns after the server has answered setUserData, so all hundred lines are
            // known to it before the flood begins.
            WebSocket[] lines = [.. Enumerable.Range(0, Lines).Select(_ => stranger.Call())];
            // Send waits until a packet is written, not until it is answered. So up to 100 * 200 =
            // 20,000 events may still lie before the server when the player asks.
            foreach (WebSocket line in lines)
                for (int i = 0; i < Events; i++)
                    Visitor.Send(line, """42["guildChatRefresh",{}]""").Wait();
            string answer = "";
            // Counts how often the server read its clock between the question and the answer, and
            // takes the least of ten attempts. Fewer than 100 readings mean that he was served
            // before each of the hundred lines could have had a turn.
            int meanwhile = Enumerable.Range(0, 10).Min(_ => // on a busy machine it may take long until he has asked, or until he hears the answer
            {
                int before = test.turns;
                answer = player.Do("/session_check.php");
                return test.turns - before;
            });
            Array.ForEach(lines, line => line.Dispose());
            return $"{answer} {(meanwhile < Lines ? "before all lines were heard" : meanwhile)}";
        }, "done before all lines were heard"),
        ["the places of his whole house for what he never says"] = (test =>
        {
            Visitor player = test.Comes("A");
            // All from the same address as the player. Each announces a form of 100 bytes and
            // sends 14 of them, so the server is left waiting for the other 86.
            Socket[] held = [.. Enumerable.Range(0, 300).Select(_ => test.Begin("/session_check.php"))];
            string answer = player.Do("/session_check.php");
            // Bytes that wait on a held line would mean that the server has already answered it.
            // With 0 of them, the player got his answer while the unfinished requests were still
            // pending.
            int ended = held.Count(line => line.Available > 0);
            Array.ForEach(held, line => line.Dispose());
            return $"{answer}, {ended} before";
        }, "done, 0 before"),
        ["all lines that the server can hold"] = (test =>
        {
            Socket[] held = [.. Enumerable.Range(0, 2500).Select(_ => test.Begin("/session_check.php"))];
            // Waits on the last line, the one beyond what the server takes. Receive gives 0 when
            // the other side has closed it, and this overload also gives 0 for a reset line
            // instead of throwing.
            int heard = held[^1].Receive(new byte[1], SocketFlags.None, out _);
            Array.ForEach(held, line => line.Dispose());
            return heard == 0 ? "hung up" : "a place";
        }, "hung up"),
        ["to be told of each thing that he has sent ahead that it is too much"] = (test =>
        {
            // Sends 201 requests in one go, without reading in between. The last one alone asks
            // for the line to be closed, so that reading to the end comes to an end even if all
            // are answered.
            const string Wish = "POST /accounts/guest HTTP/1.1\r\nHost: server\r\nContent-Type: application/x-www-form-urlencoded\r\nContent-Length: 0\r\n", Last = "Connection: close\r\n";
            using Socket line = test.Send($"{string.Concat(Enumerable.Repeat($"{Wish}\r\n", 200))}{Wish}{Last}\r\n");
            string answers = new StreamReader(new NetworkStream(line)).ReadToEnd();
            // Splitting gives one piece more than there are refusals, hence the 1 taken off.
            return $"{answers.Split("HTTP/1.1 429").Length - 1} time";
        }, "1 time"),
        ["a line that holds a hundred requests"] = (test =>
        {
            using RSA key = RSA.Create(2048);
            using X509Certificate2 own = new CertificateRequest("CN=localhost", key, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1).CreateSelfSigned(DateTimeOffset.Now.AddDays(-1), DateTimeOffset.Now.AddDays(1));
            // One file takes both the certificate and its key, which is why both settings below
            // name the same path.
            string file = Path.Combine(test.folder, "own.pem"), address = $"https://127.0.0.1:{ServeTests.FreePort()}";
            File.WriteAllText(file, $"{own.ExportCertificatePem()}\n{key.ExportPkcs8PrivateKeyPem()}");
            // The host must start inside the function, as the variables are gone again once
            // WithDoor returns.
            return WithDoor(new() { ["Url"] = address, ["Certificate__Path"] = file, ["Certificate__KeyPath"] = file }, () =>
            {
                using LocalHost host = test.Start(isOpen: true);
                using HttpClient client = new(new SocketsHttpHandler { SslOptions = { RemoteCertificateValidationCallback = (_, _, _, _) => true } }) { DefaultRequestVersion = HttpVersion.Version20 };
                // The client asks for HTTP/2 but by default accepts a lower version, so this tells
                // what the server agreed to. Under 1.1 a line carries one answer after another,
                // where HTTP/2 would let many requests run side by side.
                return $"{client.GetAsync(address).Result.Version}";
            });
        }, "1.1"),
        ["the content"] = (test => test.Comes().Ask("/resources/Windows/1.0/xmldata") + test.Comes().Ask("/resources/Windows/1.0/patchinfo"), "404404"),
        ["to play with other tables"] = (test => test.Comes().Ask("/server_join.php clientVer=1.0 content=7"), """{"errorCode":"ERR_EXIT","errorMsg":"SERVER_VERSION"}"""),
        ["a door to a player's home"] = (test => WithDoor(new() { ["Url"] = "nonsense" }, () => // by which a start would fail that looked at it
        {
            using LocalHost home = test.Start(isOpen: false);
            return "closed";
        }), "closed"),
    };

    /// <summary>
    /// Hands over the names alone, and the theory looks the functions up again. That way each case
    /// appears under its own words.
    /// </summary>
    public static TheoryData<string> Wishes => [.. Tries.Keys];

    /// <summary>
    /// Many entries cut answers to three characters and drop the repetitions. For the accounts, 200
    /// requests in two spellings of the path come down to the start of a good answer, {"u, and the
    /// status 429. One further spelling or outcome would lengthen the text and fail the comparison.
    /// </summary>
    [Theory, MemberData(nameof(Wishes))]
    public void A_stranger_wants(string what)
    {
        (Func<StrangerTests, string> attempt, string gets) = Tries[what];
        Assert.Equal(gets, attempt(this));
    }

    /// <summary>A house full of players has one address.</summary>
    [Fact]
    public void A_hundred_come_at_once_and_all_get_in()
    {
        // LongRunning asks for a thread of its own for each of them. On the thread pool these
        // blocking calls would wait for one another and would not come at once.
        Task<string>[] come = [.. Enumerable.Range(0, 100).Select(_ => Task.Factory.StartNew(() => Comes().Play(null), TaskCreationOptions.LongRunning))];
        Assert.All(come, came => Assert.Equal("done", came.Result));
    }

    /// <summary>Nobody else has to know that the server's file was damaged.</summary>
    [Fact]
    public void Whoever_comes_back_from_an_older_copy_gets_a_letter()
    {
        Visitor[] players = [Comes("A"), Comes("B")];
        log.Expect("is damaged");
        host.Dispose();
        string file = Path.Combine(folder, "players.db");
        // Latin1 turns each byte into one character and back, so the rest of the binary file stays
        // as it was. The new text is as long as the old one, so nothing in the file moves. The
        // letter is expected for the second player alone.
        File.WriteAllText(file, File.ReadAllText(file, Encoding.Latin1).Replace("\"Traveller2", "\"Traveller~"), Encoding.Latin1);
        host = Start(isOpen: true);
        Assert.Equal([false, true], players.Select(player =>
        {
            Visitor back = Comes();
            // Account uses the names that the /accounts requests want, while the login wants
            // authId and authToken.
            Assert.Equal("done", back.Play(player.Account.Replace("userId", "authId").Replace("token", "authToken")));
            back.Do("/post/list.php");
            return back.Answer["postInfo"][0]["title"].Text == "POST_OLDER_TITLE"; // whatever was never opened
        }));
    }

    /// <summary>The game has asked again and gone on, and then the first question comes in after all.</summary>
    [Fact]
    public void What_comes_late_is_not_done_again()
    {
        const string Purchase = "/shop/buy.php goodsId=301 packetSeedVal=";
        host.Game.MakesVeterans = true;
        Visitor player = Comes("A");
        // The marks are 1, 1, 2, 1, 3. The second 1 follows directly and gets its answer again,
        // but once 2 has been done, a further 1 comes too late and is refused with ERR_2. Mark 3
        // is new and goes through.
        string[] results = [.. ((int[])[1, 1, 2, 1, 3]).Select(mark => player.Do($"{Purchase}{mark}"))];
        Assert.Equal(["done", "done", "done", "ERR_2", "done"], results);
    }

    /// <summary>
    /// A host that isn't open gets no data file. Either kind reads its time from Tick and writes to
    /// the shared log, so further hosts started by a test are covered by Dispose's check as well.
    /// </summary>
    LocalHost Start(bool isOpen) => LocalHost.Start(new LocalHostOptions { IsOpen = isOpen, ContentFolder = TestContent.Folder, Log = log, DataFile = isOpen ? Path.Combine(folder, "players.db") : null, Now = Tick });

    /// <summary>
    /// The server calls this whenever it wants the time, which makes the number of calls a measure
    /// of its work. The time starts at a fixed morning, runs on with the real clock and jumps ahead
    /// by what a test adds to later.
    /// </summary>
    DateTime Tick()
    {
        turns++;
        return Road.Morning + watch.Elapsed + later; // at midnight he would have a right to some things once more
    }

    /// <summary>What stands in the environment may open a further door.</summary>
    static string WithDoor(Dictionary<string, string> door, Func<string> attempt)
    {
        // .NET reads two underscores in a variable's name as a step down in the settings, so Url
        // ends up as Kestrel:Endpoints:Other:Url. The environment belongs to the whole process, so
        // without the finally a failed attempt would leave the door to the hosts of later tests.
        try
        {
            foreach ((string name, string value) in door)
                Environment.SetEnvironmentVariable($"Kestrel__Endpoints__Other__{name}", value);
            return attempt();
        }
        finally
        {
            // Setting a variable to null removes it.
            foreach (string name in door.Keys)
                Environment.SetEnvironmentVariable($"Kestrel__Endpoints__Other__{name}", null);
        }
    }

    /// <summary>A request whose form is never sent to its end.</summary>
    Socket Begin(string path) => Send($"POST {path} HTTP/1.1\r\nHost: server\r\nContent-Type: application/x-www-form-urlencoded\r\nContent-Length: 100\r\n\r\npacketSeedVal=");

    /// <summary>
    /// Writes straight to a socket, since HttpClient would not send half a form or many requests
    /// ahead of their answers. It doesn't wait for an answer, and the caller has to dispose of the
    /// socket.
    /// </summary>
    Socket Send(string words)
    {
        Uri place = new(host.Address);
        Socket line = new(SocketType.Stream, ProtocolType.Tcp);
        line.Connect(place.Host, place.Port);
        line.Send(Encoding.ASCII.GetBytes(words));
        return line;
    }

    /// <summary>
    /// Without a player it is somebody who has only the address, with no session yet. Any name
    /// makes him join and log in with a new account, and its wording makes no difference. He keeps
    /// the address of the host that runs now, so after a restart a new visitor is needed.
    /// </summary>
    Visitor Comes(string? player = null, string? origin = null)
    {
        Visitor visitor = new(host.Address, origin);
        if (player is not null)
            Assert.Equal("done", visitor.Play(null));
        return visitor;
    }

    /// <summary>
    /// The host goes first because it uses the file in the folder. The check of the log comes last,
    /// so that a failure there leaves nothing behind.
    /// </summary>
    public void Dispose()
    {
        host.Dispose();
        Directory.Delete(folder, recursive: true);
        Assert.Empty(log.Surprises);
    }

    /// <summary>Somebody who asks what he likes, in the way of "/path.php field=value field=value".</summary>
    sealed class Visitor(string address, string? origin)
    {
        readonly HttpClient client = new() { BaseAddress = new Uri(address) };
        /// <summary>
        /// Empty until Join has run, by which Play knows whether it still has to join.
        /// </summary>
        string session = "";

        /// <summary>As fields for another question.</summary>
        public string Account { get; private set; } = "";

        /// <summary>To what was done last.</summary>
        public Json Answer { get; private set; }

        /// <summary>The answer as it comes, or its status if it is no success.</summary>
        public string Ask(string request)
        {
            // The first word is the path and the others are fields. A value may be empty, as in
            // "code=", or contain further equals signs, since the split stops after two parts, but
            // a space would end it.
            string[] words = request.Split(' ');
            using HttpRequestMessage question = new(HttpMethod.Post, words[0]) { Content = new FormUrlEncodedContent(words.Skip(1).Select(field => KeyValuePair.Create(field.Split('=')[0], field.Split('=', 2)[1]))) };
            question.Headers.ExpectContinue = request.Length > 1_000_000; // the server may not want all of it
            if (origin is not null)
                question.Headers.Add("Origin", origin);
            using HttpResponseMessage answer = client.Send(question);
            // A refusal becomes its three digits, such as "429", and Do recognizes it by that
            // length.
            return answer.IsSuccessStatusCode ? new StreamReader(answer.Content.ReadAsStream()).ReadToEnd() : $"{answer.StatusCode:D}";
        }

        /// <summary>What the server has refused, or "done".</summary>
        public string Do(string request)
        {
            // A new mark makes each request a question of its own, even if its words are the same.
            // Tests about repeated questions bring their own mark, which is left alone.
            if (!request.Contains("packetSeedVal"))
                request += $" packetSeedVal={Guid.NewGuid():n}";
            string answer = Ask(request);
            // A bare status is no JSON, so it is returned before parsing, and Answer keeps what
            // the previous request brought.
            if (answer.Length == 3)
                return answer;
            Answer = Json.Parse(ServedTest.Uncover(answer, session));
            return Answer["errorCode"].Text ?? "done";
        }

        /// <summary>
        /// Goes through Ask and not through Do, because there is no session yet with which an
        /// answer could be uncovered. The field content carries the signature of the test's own
        /// tables.
        /// </summary>
        public void Join() => session = Json.Parse(Ask($"/server_join.php clientVer=1.0 content={SafeFile.Sign(Path.Combine(TestContent.Folder, "xmldata"))}"))["sessionId"].Text!;

        /// <summary>Comes in with this account, or with a new one.</summary>
        public string Play(string? account)
        {
            if (session.Length == 0)
                Join();
            // Account is filled on this way only. Whoever comes in with a given account leaves it
            // empty.
            if (account is null)
            {
                Json guest = Json.Parse(Ask("/accounts/guest"));
                Account = $"userId={guest["userId"].Text} token={guest["token"].Text}";
                account = $"authId={guest["userId"].Text} authToken={guest["token"].Text}";
            }
            return Do($"/user/login.php {account}");
        }

        /// <summary>Makes itself known on a line to the chat, on which anything can be told.</summary>
        public WebSocket Call(int greetings = 1)
        {
            ClientWebSocket line = new();
            line.ConnectAsync(new Uri($"{address.Replace("http", "ws")}/socket.io/"), default).Wait();
            // In Socket.IO, 40 connects and 42 carries an event. A second greeting is what one of
            // the tries is about.
            for (int i = 0; i < greetings; i++)
                Send(line, "40").Wait();
            Tell(line, "setUserData", $$"""{"sessionId":"{{session}}"}""").Wait();
            return line;
        }

        /// <summary>Tells an event, and waits until it has been answered.</summary>
        public static async Task Tell(WebSocket line, string name, string text = "{}")
        {
            await Send(line, $"42[{Json.Write(name)},{text}]");
            byte[] heard = new byte[100_000];
            // Leaves out the first letter of the name because the answer spells it large:
            // "etUserData" is found in OnSetUserData. Other packets that come in between are
            // passed over.
            for (string packet = ""; !packet.Contains(name[1..]);)
                packet = Encoding.UTF8.GetString(heard, 0, (await line.ReceiveAsync(heard, default)).Count);
        }

        /// <summary>
        /// Done when the packet is written, whether or not the server has dealt with it.
        /// </summary>
        public static Task Send(WebSocket line, string packet) => line.SendAsync(Encoding.UTF8.GetBytes(packet), WebSocketMessageType.Text, true, default);

        /// <summary>Says each on a line of its own, all at once, and counts what was heard.</summary>
        public int Say(params string[] words)
        {
            World world = new();
            string me = $$"""{"sessionId":"{{session}}","channelType":1,"languageType":0}""", heard = "";
            List<EventLine> done = [];
            foreach (string word in words)
            {
                EventLine line = new(world, address);
                // The order matters: he makes himself known, speaks, and then changes the room.
                // The answer to the last event serves as the sign that the word before it has been
                // dealt with.
                line.Opened += () =>
                {
                    line.Tell("setUserData", me);
                    line.Tell("chat", $$"""{"msg":"{{word}}"}""");
                    line.Tell("changeRoom", me);
                };
                line.Heard += (name, _) => done.AddRange(name == "OnChangeRoom" ? [line] : []);
                line.Open();
            }
            // Waits for all lines, so that no word is still on its way when the chat is asked what
            // it has.
            Until(() => done.Count == words.Length);
            // Listens only now, so that the answers to the first greetings aren't taken for this
            // one. Greeting again brings the text in which the words are looked for.
            done[0].Heard += (name, text) => heard = name == "OnSetUserData" ? text : heard;
            done[0].Tell("setUserData", me);
            Until(() => heard.Length > 0);
            done.ForEach(line => line.Dispose());
            return words.Count(heard.Contains);

            void Until(Func<bool> condition)
            {
                // Each round runs one frame and sleeps for at least about a millisecond, so a
                // silent chat fails the test after half a minute or more instead of hanging it.
                for (int waited = 0; !condition(); waited++)
                {
                    Assert.True(waited < 30_000, "The chat is silent");
                    world.Frame(0);
                    Thread.Sleep(1);
                }
            }
        }
    }
}
