using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Cairnwake.Desktop;
using Cairnwake.LocalServices;

namespace Cairnwake.Tests;

/// <summary>Games that join a server for others, and come home again.</summary>
[Collection(nameof(OtherServer))]
public sealed class ServeTests : IDisposable
{
    readonly string home = Directory.CreateTempSubdirectory("cairnwake-").FullName;
    readonly List<IDisposable> open = [];

    /// <summary>However somebody comes and goes, each place knows him by one account, and no two by the same.</summary>
    [Fact]
    public void Heroes_at_home_and_on_two_servers_never_mix()
    {
        (int one, int two) = (FreePort(), FreePort());
        Serve(one, "one");
        Serve(two, "two");
        Dictionary<string, string> accounts = [];
        foreach (string visit in (string[])["home", $"127.0.0.1:{one}", $"127.0.0.1:{two} killed", $"http://127.0.0.1:{one}/ killed", "home killed", $"127.0.0.1:{two}", $"127.0.0.1:{one}", "home"])
        {
            VisitRoad road = new(isKilled: visit.EndsWith("killed"));
            string place = visit.Split(' ')[0];
            Play("ann", place == "home" ? null : place, road);
            string known = accounts.TryAdd(place = new string([.. place.Where(char.IsAsciiDigit)]), road.Account) ? road.Account : accounts[place];
            Assert.Equal((visit, known), (visit, road.Account));
        }
        Assert.Equal(3, accounts.Values.Distinct().Count());
    }

    /// <summary>The server is killed while they talk, and one of the games. They go on as if nothing had happened.</summary>
    [Fact]
    public async Task Two_talk_across_the_end_of_their_server()
    {
        string[] names = ["ann", "bob"], accounts = [.. names.Select(name => Play(name, null, new VisitRoad()).Account)];
        int port = FreePort(); // which a server at home might have taken meanwhile
        string place = $"127.0.0.1:{port}";
        using (LocalHost first = Serve(port, "server")) // they have seen the story before
            foreach (string name in names)
                Play(name, place, new VisitRoad());

        Process server = Run(port);
        TalkRoad[] roads = [new("Good evening", "Is somebody there?"), new("Is somebody there?", "Good evening")];
        Task<TalkRoad>[] games = [.. names.Zip(roads, (name, road) => Task.Factory.StartNew(() => Play(name, place, road), TaskCreationOptions.LongRunning))];
        Assert.True(SpinWait.SpinUntil(() => roads.All(road => road.HasHeard) || games.Any(game => game.IsCompleted), 120_000));
        server.Kill();
        server.WaitForExit();
        Run(port);
        foreach (TalkRoad road in roads)
            road.GoesOn = true;
        await Task.WhenAll(games);

        string there = Play("bob", place, new VisitRoad(isKilled: true)).Account;
        Assert.Equal(there, Play("bob", place, new VisitRoad()).Account);
        Assert.Equal(accounts, names.Select(name => Play(name, null, new VisitRoad()).Account));
    }

    /// <summary>The content comes from home, and what is said about the player's heroes names the place where they live.</summary>
    [Fact]
    public void The_game_at_home_leads_to_the_server()
    {
        using LocalHost host = LocalHost.Start(new LocalHostOptions { ContentFolder = TestContent.Folder, Elsewhere = OtherServer.Named("earth") });
        using HttpClient browser = new();
        Assert.StartsWith("koreaServerURL;http://earth:7430\nglobalServerURL;http://earth:7430\n", Read(host.ContentAddress + "Windows/1.0/patchinfo"));
        Assert.Contains("kept on earth.", Read(host.PagesAddress + "privacy"));
        Assert.Contains("서버에 저장", Read(host.PagesAddress + "privacy?lang=ko"));
        Assert.Contains("Terms of use", Read(host.PagesAddress + "terms"));

        string Read(string page)
        {
            using HttpResponseMessage answer = browser.Send(new HttpRequestMessage(HttpMethod.Get, page));
            return new StreamReader(answer.Content.ReadAsStream()).ReadToEnd();
        }
    }

    [Theory]
    [InlineData("earth", "http://earth:7430", "earth")]
    [InlineData("EARTH:80", "http://earth", "earth")]
    [InlineData("http://earth/", "http://earth:7430", "earth")]
    [InlineData("https://earth.example", "https://earth.example", "earth.example")]
    [InlineData("[::1]:99", "http://[::1]:99", "[::1]:99")]
    [InlineData("the earth", null, null)]
    [InlineData("earth/moon", null, null)]
    [InlineData("me@earth", null, null)]
    [InlineData("file:///etc", null, null)]
    [InlineData("earth:99999", null, null)]
    [InlineData("", null, null)]
    public void A_server_is_named_by_its_machine(string typed, string? address, string? name) =>
        Assert.Equal((address, name), OtherServer.Named(typed) is { } server ? (server.Address, server.Name) : default);

    public void Dispose()
    {
        open.ForEach(one => one.Dispose());
        Directory.Delete(home, recursive: true);
    }

    /// <summary>One start of the program on a player's own machine, at home or with the name of a server.</summary>
    T Play<T>(string player, string? server, T road) where T : Road
    {
        OtherServer? there = server is null ? null : OtherServer.Named(server)!;
        string data = Path.Combine(home, player);
        World world = new(new WorldOptions { SettingsFile = Desktop.Program.SettingsFile(data, there), Device = new Device { DataFolder = data } });
        using (world.Enter())
            GameStart.Begin(world, TestContent.Folder, world.Log, beginning: LocalServices.Beginning.Town, server: there);
        open.Add(new Ending(world.Quit));
        try
        {
            Assert.True(new FreeHands(world).Walk(road), string.Join('\n', world.Log.Surprises));
        }
        catch (Killed)
        {
            // Nothing in that game knows of it.
        }
        return road;
    }

    LocalHost Serve(int port, string folder)
    {
        LocalHost host = LocalHost.Start(new LocalHostOptions { IsOpen = true, Port = port, ContentFolder = TestContent.Folder, DataFile = Path.Combine(home, folder, "players.db") });
        host.Game.Beginning = LocalServices.Beginning.Town;
        open.Add(host);
        return host;
    }

    /// <summary>The program that ./serve starts.</summary>
    Process Run(int port)
    {
        Process server = Process.Start(new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Cairnwake.Server.dll"), "--port", $"{port}", "--data", Path.Combine(home, "server")])
        {
            WorkingDirectory = Path.GetFullPath(Path.Combine(TestContent.Folder, "../..")), RedirectStandardOutput = true,
        })!;
        open.Add(new Ending(server.Kill));
        Assert.Equal("The server is open. The others type", server.StandardOutput.ReadLine());
        return server;
    }

    sealed class Ending(Action end) : IDisposable
    {
        public void Dispose() => end();
    }

    sealed class Killed : Exception;

    static int lastPort = Random.Shared.Next(10_000, 20_000);

    /// <summary>
    /// For a server that opens it later, or anew after a restart. It lies below those that the system gives to whoever asks for
    /// any, or another test might have it by then.
    /// </summary>
    internal static int FreePort()
    {
        while (true)
            try
            {
                using TcpListener listener = new(IPAddress.Any, Interlocked.Increment(ref lastPort));
                listener.Start();
                return ((IPEndPoint)listener.LocalEndpoint).Port;
            }
            catch (SocketException)
            {
                // Somebody has it.
            }
    }

    sealed class VisitRoad(bool isKilled = false) : Road
    {
        public string Account { get; private set; } = "";

        protected override async Task Walk()
        {
            await ComeToTown();
            Account = Services.Current.Accounts.User!.Id;
            if (isKilled)
                await Until(() => throw new Killed(), "the end");
            await Close();
        }
    }

    /// <summary>Says something, hears the answer, and does so again when the server has come back.</summary>
    sealed class TalkRoad(string says, string hears) : Road
    {
        public volatile bool HasHeard, GoesOn;

        static ChattingManager Chat => ChattingManager.Instance;

        protected override async Task Walk()
        {
            await ComeToTown();
            // At midnight the game would ask for the new day, and nobody may be there to answer.
            TimeManager.Instance.SetCurrentTime($"{UserInfo.Instance.LastLoginDate.Date:s}");
            await Touch("btnChat");
            await Talk("!");
            HasHeard = true;
            await UntilHeard(() => GoesOn, "the server's end");
            await Talk("?");
            await Close();
        }

        async Task Talk(string end)
        {
            await UntilHeard(() => Chat.isChat, "the chat");
            UIManager.Instance.ChatUI.inputChat.Value = says + end;
            await Touch("btnChatSend");
            await UntilHeard(() => Chat.listChatLog.Exists(line => line.msg == hears + end), $"to hear {hears}{end}");
        }
    }
}
