using System.Net;
using System.Net.Sockets;
using System.Threading.RateLimiting;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Http;

namespace Cairnwake.LocalServices;

/// <summary>
/// Stands before a server that anybody can reach. All answers are given one after the other, so it lets each address ask only
/// a few things at once; what comes on top waits in line. And what it keeps costs nothing, so it gives each address only some.
/// </summary>
sealed class Gate(Log log) : IDisposable
{
    /// <summary>Enough for a house full of players behind one address.</summary>
    const int AtOnce = 4, InLine = 500, Chatting = 250;

    /// <summary>Lines that an address may hold open, whether it asks anything or not. There may be a proxy with many players behind it.</summary>
    const int Open = 2000;

    /// <summary>Accounts and visits stay in the books. So many of them can come at first, and so many more each hour.</summary>
    static readonly Dictionary<string, (int First, int AnHour)> Kept = new() { ["/accounts/guest"] = (150, 30), ["/server_join.php"] = (600, 300) };

    /// <summary>An address that goes on asking is told of in the log once, until it has kept quiet for so long.</summary>
    static readonly TimeSpan Quiet = TimeSpan.FromHours(1);

    /// <summary>When those were refused last who lately were.</summary>
    readonly Dictionary<string, DateTime> refused = [];

    readonly PartitionedRateLimiter<HttpContext> all = PartitionedRateLimiter.CreateChained(
        PartitionedRateLimiter.Create<HttpContext, (string, string)>(ShareOf),
        PartitionedRateLimiter.Create<HttpContext, (string, bool)>(context =>
            RateLimitPartition.GetConcurrencyLimiter((Whence(context), context.WebSockets.IsWebSocketRequest), line =>
                line.Item2 ? new() { PermitLimit = Chatting } : new() { PermitLimit = AtOnce, QueueLimit = InLine })));

    readonly PartitionedRateLimiter<ConnectionContext> lines = PartitionedRateLimiter.Create<ConnectionContext, string>(line =>
        RateLimitPartition.GetConcurrencyLimiter(Whence((line.RemoteEndPoint as IPEndPoint)?.Address), _ => new() { PermitLimit = Open }));

    /// <summary>Hangs up on an address that holds too many lines.</summary>
    public ConnectionDelegate Count(ConnectionDelegate next) => async line =>
    {
        using RateLimitLease place = lines.AttemptAcquire(line);
        if (place.IsAcquired)
            await next(line);
    };

    /// <summary>Where the address has had its share already, that is the answer.</summary>
    public async Task Pass(HttpContext context, Func<Task> answer)
    {
        using RateLimitLease place = await all.AcquireAsync(context, cancellationToken: context.RequestAborted);
        if (place.IsAcquired)
        {
            await answer();
            return;
        }
        context.Response.StatusCode = StatusCodes.Status429TooManyRequests;
        context.Connection.RequestClose(); // or all that was sent behind it would have to be refused as well
        if (BeginsToBeRefused(Whence(context)))
            log.Warning($"{context.Connection.RemoteIpAddress} asks for more than its share, and is refused");
    }

    bool BeginsToBeRefused(string whence)
    {
        DateTime now = DateTime.UtcNow;
        lock (refused)
        {
            bool begins = !refused.TryGetValue(whence, out DateTime last) || now - last > Quiet;
            if (begins)
                foreach (string other in refused.Where(other => now - other.Value > Quiet).Select(other => other.Key).ToArray())
                    refused.Remove(other);
            refused[whence] = now;
            return begins;
        }
    }

    public void Dispose()
    {
        all.Dispose();
        lines.Dispose();
    }

    static RateLimitPartition<(string, string)> ShareOf(HttpContext context)
    {
        string path = context.Request.Path.Value!.ToLowerInvariant(); // however it was written
        return Kept.TryGetValue(path, out (int First, int AnHour) most)
            ? RateLimitPartition.GetTokenBucketLimiter((Whence(context), path), _ => new() { TokenLimit = most.First, TokensPerPeriod = most.AnHour, ReplenishmentPeriod = TimeSpan.FromHours(1) })
            : RateLimitPartition.GetNoLimiter(("", ""));
    }

    /// <summary>Of the longer addresses everybody has as many as he likes, but they begin alike.</summary>
    internal static string Whence(HttpContext context) => Whence(context.Connection.RemoteIpAddress);

    static string Whence(IPAddress? from)
    {
        IPAddress address = from ?? IPAddress.None;
        return address.AddressFamily == AddressFamily.InterNetworkV6 && !address.IsIPv4MappedToIPv6 ? Convert.ToHexString(address.GetAddressBytes()[..8]) : $"{address.MapToIPv4()}";
    }
}
