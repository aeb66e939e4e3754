using System.Net;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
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

    public Log Log { get; init; } = new();

    /// <summary>Of the game server's world.</summary>
    public int Seed { get; init; } = 1;

    /// <summary>The servers' clock.</summary>
    public Func<DateTime> Now { get; init; } = () => DateTime.UtcNow;
}

/// <summary>
/// Everything that the game talks to, in this process and reachable from this machine only: the game server, the
/// accounts, the chat, the content to download and some pages to read. Each of them begins its work with its first request.
/// </summary>
public sealed class LocalHost : IDisposable
{
    readonly WebApplication web;

    LocalHost(LocalHostOptions options)
    {
        WebApplicationBuilder builder = WebApplication.CreateSlimBuilder();
        builder.Logging.ClearProviders();
        builder.WebHost.ConfigureKestrel(server => server.Listen(IPAddress.Loopback, options.Port));
        web = builder.Build();

        Data = new Database(options.DataFile, options.Now, options.Log);
        Accounts = new AccountServer(Data);
        Game = new GameServer(Data, Accounts, options);
        ContentEndpoint content = new(options.ContentFolder, () => Address);
        web.UseWebSockets();
        web.Run(context => (context.WebSockets.IsWebSocketRequest ? AroundChat : Around) is { } around ? around(context, Answer) : Answer(context));

        async Task Answer(HttpContext context)
        {
            try
            {
                PathString path = context.Request.Path;
                if (!IsForUs(context.Request))
                    context.Response.StatusCode = StatusCodes.Status403Forbidden;
                else if (path.StartsWithSegments("/resources", out PathString asked))
                    await content.Answer(context, asked);
                else if (path.StartsWithSegments("/accounts", out PathString deed))
                    await Accounts.Answer(context, deed);
                else if (path.StartsWithSegments("/socket.io"))
                    await Game.Chat.Answer(context);
                else if (path.StartsWithSegments("/pages", out PathString page))
                    await Pages.Answer(context, page);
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
        host.Address = host.Game.ChatAddress = host.web.Urls.First();
        return host;
    }

    /// <summary>Pages in the player's browser reach this machine's ports as well, under names and from places of their own.</summary>
    bool IsForUs(HttpRequest request) => request.Headers.Origin.Count == 0 && Address.EndsWith($"//{request.Host}", StringComparison.Ordinal);

    /// <summary>Lets the game in this world find all services here.</summary>
    public void Serve(World world)
    {
        using World.Scope _ = world.Enter();
        Services services = Services.Current;
        services.Accounts = new AccountClient(world, Address, Accounts.HouseKey);
        services.Games = new LocalGames(world);
        services.Social = new LocalSocial(world);
        services.Messaging = new LocalMessaging(world);
        services.Reminders = new LocalReminders();
        services.Store = new LocalStore(world, Data);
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
    }
}
