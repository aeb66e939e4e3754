using System.Collections.Concurrent;
using System.Net.WebSockets;
using System.Text.Json;
using System.Threading.RateLimiting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Primitives;

namespace Cairnwake.LocalServices;

/// <summary>
/// Something that a game hears as an event of the chat. It is stored in the request in which it happens, and told as soon as
/// that is done. The last lines of a room are kept, for those who come later; what concerns one player or one visit is not.
/// </summary>
sealed class ChatLine : Record
{
    public const string Everybody = "everybody", World = "world";

    [Indexed]
    public string room = "";
    public string name = "", text = "{}";

    /// <summary>Only told, and then forgotten.</summary>
    public bool isSignal;

    public static string Language(int index) => $"language {index}";
    public static string Guild(int id) => $"guild {id}";
    public static string Player(int id) => $"player {id}";
    public static string Visit(string session) => $"visit {session}";
}

/// <summary>A game that is connected.</summary>
sealed class ChatVisitor(EventWire wire)
{
    public EventWire Wire => wire;

    /// <summary>Its session with the game server proves who it is; none before it has said so.</summary>
    public string Session = "";
    public volatile int PlayerId;

    /// <summary>The room in which the player talks: that of all, or that of a language.</summary>
    public string Channel = "";
}

/// <summary>
/// Hears what players say in their games, and tells everybody what concerns them. Who says it, and who belongs to a guild, is
/// looked up in the game server's books.
/// </summary>
sealed class ChatServer(GameServer game, Log log) : IDisposable
{
    /// <summary>The game lets its player wait for longer.</summary>
    static readonly TimeSpan Breath = TimeSpan.FromSeconds(1);

    /// <summary>A changed game may greet as often as it likes, and is here once.</summary>
    readonly ConcurrentDictionary<ChatVisitor, bool> visitors = [];

    /// <summary>However many lines an address has, one of them is heard at a time, or they would keep the others waiting. At home there are no others.</summary>
    readonly PartitionedRateLimiter<HttpContext>? places = !game.IsOpen ? null : PartitionedRateLimiter.Create<HttpContext, string>(line =>
        RateLimitPartition.GetConcurrencyLimiter(Gate.Whence(line), _ => new() { PermitLimit = 1, QueueLimit = int.MaxValue }));

    /// <summary>When each player said something last, on whichever line.</summary>
    readonly Dictionary<int, DateTime> spoken = [];

    /// <summary>The first line that nobody has been told of, or 0.</summary>
    volatile int next;

    public async Task Answer(HttpContext context)
    {
        if (!context.WebSockets.IsWebSocketRequest)
        {
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
            return;
        }
        using WebSocket socket = await context.WebSockets.AcceptWebSocketAsync();
        ChatVisitor visitor = new(new EventWire(socket, isServer: true));
        try
        {
            await visitor.Wire.Listen(() => visitors.TryAdd(visitor, true), HearInTurn, context.RequestAborted);
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException or IOException)
        {
            // Games end, and so do machines.
        }
        finally
        {
            visitors.TryRemove(visitor, out _);
        }

        async Task HearInTurn(string name, string text)
        {
            using RateLimitLease? place = places is null ? null : await places.AcquireAsync(context, cancellationToken: context.RequestAborted);
            await Hear(visitor, name, text);
        }
    }

    /// <summary>Each game is on the line for as long as its player is in it, and a game that breaks off hangs up.</summary>
    public bool IsHere(Player player) => visitors.Any(visitor => visitor.Key.PlayerId == player.id);

    /// <summary>False for somebody who has not yet taken breath.</summary>
    public bool LetSpeak(int playerId)
    {
        TimeSpan since = game.Data.Now - spoken.GetValueOrDefault(playerId);
        if (since >= TimeSpan.Zero && since < Breath)
            return false;
        spoken[playerId] = game.Data.Now;
        return true;
    }

    /// <summary>Keeps a line until the request is done that has brought it.</summary>
    public void Add(ChatLine line)
    {
        game.Data.Add(line);
        if (next == 0)
            next = line.id;
    }

    /// <summary>Tells what has been stored since the last time.</summary>
    public async Task Deliver()
    {
        if (next != 0)
            await game.Data.TurnInLine(TellNews);
    }

    /// <summary>Within one turn, or two could tell theirs in another order.</summary>
    int TellNews()
    {
        if (next == 0)
            return 0;
        List<ChatLine> lines = game.Data.Look<ChatLine>("id >= $0 order by id", next);
        next = 0;
        foreach (ChatVisitor visitor in visitors.Keys.Where(visitor => visitor.PlayerId != 0))
        {
            string[] rooms = RoomsOf(visitor);
            foreach (ChatLine line in lines.Where(line => rooms.Contains(line.room)))
                visitor.Wire.Tell(line.name, line.text);
        }
        lines.FindAll(line => line.isSignal).ForEach(game.Data.Delete);
        return lines.Count;
    }

    string[] RoomsOf(ChatVisitor visitor)
    {
        int guild = game.Data.Numbers<Player>("data->>'guildId'", "where id = $0", visitor.PlayerId) is [[var id], ..] ? id : 0;
        return [ChatLine.Everybody, visitor.Channel, ChatLine.Guild(guild), ChatLine.Player(visitor.PlayerId), ChatLine.Visit(visitor.Session)];
    }

    async Task Hear(ChatVisitor visitor, string name, string text)
    {
        try
        {
            Json told = Json.Parse(text);
            string[] members = ["sessionId", "channelType", "languageType", "serverType", "guildId", "msg"];
            FormCollection form = new(members.ToDictionary(member => member, member => new StringValues(told[member].Text ?? "")));
            if (name == ChatScripts.First)
                visitor.Session = form["sessionId"]!;
            if (await game.Answer(name, form, visitor) is { Count: > 0 } answer)
                visitor.Wire.Tell($"On{char.ToUpperInvariant(name[0])}{name[1..]}", answer.ToJsonString());
            await Deliver();
        }
        catch (Exception e) when (e is Refusal or JsonException || Database.IsDisk(e))
        {
            log.Info($"chat, {name}: {e.Message}");
        }
        catch (Exception e)
        {
            log.Error($"chat, {name}: {e}");
        }
    }

    public void Dispose() => places?.Dispose();
}
