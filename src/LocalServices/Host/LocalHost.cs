using System.Net;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Logging;

namespace Cairnwake.LocalServices;

/// <summary>What the local services are started with. All of it has a default that suits a test.</summary>
public sealed record LocalHostOptions
{
    /// <summary>The file that holds all accounts and players; none keeps them in memory.</summary>
    public string? DataFile { get; init; }

    /// <summary>Where the built content lies.</summary>
    public string ContentFolder { get; init; } = "";

    /// <summary>A free one if 0.</summary>
    public int Port { get; init; }

    /// <summary>
    /// Other machines reach it too. Nobody there is believed anything that a player at home may well say of himself, and each
    /// has the content already.
    /// </summary>
    public bool IsOpen { get; init; }

    /// <summary>Where the player goes to play with others, if he does. All else still comes from here.</summary>
    public OtherServer? Elsewhere { get; init; }

    public Log Log { get; init; } = new();

    /// <summary>Of the game server's world.</summary>
    public int Seed { get; init; } = 1;

    /// <summary>The servers' clock.</summary>
    public Func<DateTime> Now { get; init; } = () => DateTime.UtcNow;
}

/// <summary>
/// Everything that the game talks to: the game server, the accounts, the chat, the content to download and some pages to read.
/// Each of them begins its work with its first request. At home it is a part of the game's own process, and only this machine
/// reaches it; one that is open to others has no more than they need to play together.
/// </summary>
public sealed class LocalHost : IDisposable
{
    /// <summary>
    /// In bytes, and in bytes a second. A game's longest request tells a whole raid, turn by turn, and has about half of that.
    /// Each line can have as much kept for it.
    /// </summary>
    const int LongestRequest = 40_000, SlowestRequest = 10_000;

    /// <summary>Slow requests would fill the memory together. But on a slow line a game waits for so long before it asks again.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(15);

    readonly WebApplication web;
    readonly OtherServer? elsewhere;
    readonly bool isOpen;

    /// <summary>None at home, where it would only take time from the start.</summary>
    readonly Gate? gate;

    LocalHost(LocalHostOptions options)
    {
        (isOpen, elsewhere, gate) = (options.IsOpen, options.Elsewhere, options.IsOpen ? new Gate(options.Log) : null);
        // What stands in the environment may open further doors, which is up to those who run a server for others.
        WebApplicationBuilder builder = isOpen ? WebApplication.CreateSlimBuilder() : WebApplication.CreateEmptyBuilder(new());
        builder.Logging.ClearProviders();
        if (isOpen)
            builder.WebHost.UseKestrelHttpsConfiguration();
        else
            builder.WebHost.UseKestrelCore();
        builder.WebHost.UseSockets(line => line.MaxReadBufferSize = LongestRequest); // of what is sent ahead, the rest has to wait with its sender
        builder.WebHost.ConfigureKestrel(server =>
        {
            server.Limits.MaxRequestBodySize = LongestRequest;
            server.Limits.MinRequestBodyDataRate = new MinDataRate(SlowestRequest, Patience);
            if (gate is null)
            {
                server.Listen(IPAddress.Loopback, options.Port);
                return;
            }
            server.ConfigureEndpointDefaults(door => // also of those in the environment
            {
                door.Protocols = HttpProtocols.Http1; // in a newer one each line holds a hundred requests
                door.Use(gate.Count);
            });
            server.ListenAnyIP(options.Port);
        });
        web = builder.Build();

        Data = new Database(options.DataFile, options.Now, options.Log);
        Accounts = new AccountServer(Data, isOpen);
        Game = new GameServer(Data, Accounts, options);
        ContentEndpoint content = new(options.ContentFolder, () => GameAddress);
        web.UseWebSockets();
        web.Run(context => (context.WebSockets.IsWebSocketRequest ? AroundChat : Around) is { } around ? around(context, Answer) : Answer(context));

        async Task Answer(HttpContext context)
        {
            if (gate is null)
                await Serve(context);
            else if (context.WebSockets.IsWebSocketRequest || await context.ReadForm() is not null) // whose words come slowly takes no place from others meanwhile
                await gate.Pass(context, () => Serve(context));
        }

        async Task Serve(HttpContext context)
        {
            try
            {
                PathString path = context.Request.Path;
                if (!IsForUs(context.Request))
                    context.Response.StatusCode = StatusCodes.Status403Forbidden;
                else if (!isOpen && path.StartsWithSegments("/resources", out PathString asked))
                    await content.Answer(context, asked);
                else if (path.StartsWithSegments("/accounts", out PathString deed))
                    await Accounts.Answer(context, deed);
                else if (path.StartsWithSegments("/socket.io"))
                    await Game.Chat.Answer(context);
                else if (!isOpen && path.StartsWithSegments("/pages", out PathString page))
                    await Pages.Answer(context, page, elsewhere?.Name);
                else if (path.Value!.EndsWith(".php"))
                    await Game.Answer(context);
                else
                    context.Response.StatusCode = StatusCodes.Status404NotFound;
            }
            catch (Exception e) when (!context.RequestAborted.IsCancellationRequested)
            {
                options.Log.Error($"{context.Request.Path}: {e}");
                context.Response.StatusCode = StatusCodes.Status500InternalServerError;
            }
        }
    }

    /// <summary>Without a slash at the end, as the game appends paths to it.</summary>
    public string Address { get; private set; } = "";

    string GameAddress => elsewhere?.Address ?? Address;

    public string ContentAddress => Address + "/resources/";

    public string PagesAddress => Address + "/pages/";

    public Database Data { get; }
    public AccountServer Accounts { get; }
    public GameServer Game { get; }

    /// <summary>
    /// Stands around every request if it is set: it gets the request and what would answer it. So a test can lose,
    /// delay or spoil what it likes.
    /// </summary>
    public Func<HttpContext, RequestDelegate, Task>? Around { get; set; }

    /// <summary>The same for the line of the chat, which comes when it likes.</summary>
    public Func<HttpContext, RequestDelegate, Task>? AroundChat { get; set; }

    public static LocalHost Start(LocalHostOptions options)
    {
        LocalHost host = new(options);
        Task.Run(() => host.web.StartAsync()).Wait();
        host.Address = $"http://{IPAddress.Loopback}:{new Uri(host.web.Urls.First()).Port}";
        return host;
    }

    /// <summary>Pages in a player's browser reach the same ports as the game, under names and from places of their own.</summary>
    bool IsForUs(HttpRequest request) => request.Headers.Origin.Count == 0 && (isOpen || Address.EndsWith($"//{request.Host}", StringComparison.Ordinal));

    /// <summary>Lets the game in this world find all services here, or where else the player goes.</summary>
    public void Serve(World world)
    {
        using World.Scope _ = world.Enter();
        Services services = Services.Current;
        services.ServerName = elsewhere?.Name ?? "";
        services.Accounts = new AccountClient(world, GameAddress, elsewhere is null ? Accounts.HouseKey : "");
        services.Games = new LocalGames(world);
        services.Social = new LocalSocial(world);
        services.Messaging = new LocalMessaging(world);
        services.Reminders = new LocalReminders();
        services.Store = new LocalStore(world, elsewhere is null ? Data : null);
    }

    public void Dispose()
    {
        // Beside the caller, who may stand in a world whose frames would have to go on meanwhile.
        Task.Run(async () =>
        {
            await web.StopAsync(new CancellationToken(canceled: true));
            await web.DisposeAsync();
        }).Wait();
        Game.Dispose();
        Data.Dispose();
        gate?.Dispose();
    }
}
