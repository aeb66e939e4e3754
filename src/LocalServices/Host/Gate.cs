using System.Net;
using System.Net.Sockets;
using System.Threading.RateLimiting;
using Microsoft.AspNetCore.Http;

namespace Cairnwake.LocalServices;

/// <summary>
/// Stands before a server that anybody can reach. All answers are given one after the other, so it lets each address ask only
/// a few things at once; what comes on top waits in line. And accounts cost nothing, so it gives each address only some.
/// </summary>
sealed class Gate : IDisposable
{
    /// <summary>Enough for a house full of players behind one address.</summary>
    const int AtOnce = 4, InLine = 500, Chatting = 250, Newcomers = 150, NewcomersAnHour = 30;

    readonly PartitionedRateLimiter<HttpContext> all = PartitionedRateLimiter.CreateChained(
        PartitionedRateLimiter.Create<HttpContext, string>(context => IsNewcomer(context)
            ? RateLimitPartition.GetTokenBucketLimiter(Whence(context), _ => new() { TokenLimit = Newcomers, TokensPerPeriod = NewcomersAnHour, ReplenishmentPeriod = TimeSpan.FromHours(1) })
            : RateLimitPartition.GetNoLimiter("")),
        PartitionedRateLimiter.Create<HttpContext, (string, bool)>(context =>
            RateLimitPartition.GetConcurrencyLimiter((Whence(context), context.WebSockets.IsWebSocketRequest), line =>
                line.Item2 ? new() { PermitLimit = Chatting } : new() { PermitLimit = AtOnce, QueueLimit = InLine })));

    /// <summary>Where the address has had its share already, that is the answer.</summary>
    public async Task Pass(HttpContext context, Func<Task> answer)
    {
        using RateLimitLease place = await all.AcquireAsync(context, cancellationToken: context.RequestAborted);
        if (place.IsAcquired)
            await answer();
        else
            context.Response.StatusCode = StatusCodes.Status429TooManyRequests;
    }

    public void Dispose() => all.Dispose();

    static bool IsNewcomer(HttpContext context) => context.Request.Path == "/accounts/guest";

    /// <summary>Of the longer addresses everybody has as many as he likes, but they begin alike.</summary>
    static string Whence(HttpContext context)
    {
        IPAddress address = context.Connection.RemoteIpAddress ?? IPAddress.None;
        return address.AddressFamily == AddressFamily.InterNetworkV6 && !address.IsIPv4MappedToIPv6 ? Convert.ToHexString(address.GetAddressBytes()[..8]) : $"{address.MapToIPv4()}";
    }
}
