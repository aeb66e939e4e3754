using System.Net.WebSockets;

namespace Cairnwake.Engine;

/// <summary>
/// A line to a server that tells events. It stays: when it breaks, or can't be made, it is tried again after some seconds, as
/// often as it takes. All that it tells comes at the beginning of a frame, and nothing after <see cref="Dispose"/>.
/// </summary>
public sealed class EventLine : IDisposable
{
    static readonly TimeSpan FirstPause = TimeSpan.FromSeconds(1), LongestPause = TimeSpan.FromSeconds(5), ConnectLimit = TimeSpan.FromSeconds(20);

    readonly CancellationTokenSource stop = new();
    readonly World world;
    readonly Uri address;
    readonly Chance chance;
    EventWire? wire;

    /// <summary>The address is that of a web server, which tells events at a place of its own.</summary>
    public EventLine(World world, string address)
    {
        UriBuilder place = new(address) { Path = "/socket.io/", Query = "EIO=4&transport=websocket" };
        place.Scheme = place.Scheme == Uri.UriSchemeHttps ? Uri.UriSchemeWss : Uri.UriSchemeWs;
        (this.world, this.address, chance) = (world, place.Uri, new Chance(world.Seed));
    }

    /// <summary>It is there, for the first time or again. Nothing that was told before counts for the server any more.</summary>
    public event Action? Opened;

    /// <summary>It is gone, or could not be made; with the reason.</summary>
    public event Action<string>? Lost;

    /// <summary>An event, with its name and its text.</summary>
    public event Action<string, string>? Heard;

    public bool IsOpen => wire is not null;

    public void Open() => Task.Run(Stay);

    /// <summary>Nobody hears it while there is no connection.</summary>
    public void Tell(string name, string text) => wire?.Tell(name, text);

    public void Dispose()
    {
        stop.Cancel();
        wire = null;
    }

    async Task Stay()
    {
        TimeSpan pause = FirstPause;
        while (!stop.IsCancellationRequested)
        {
            string reason = "The server has hung up";
            try
            {
                using ClientWebSocket socket = new();
                socket.Options.Proxy = new Web.OutwardProxy();
                using (CancellationTokenSource late = CancellationTokenSource.CreateLinkedTokenSource(stop.Token))
                {
                    late.CancelAfter(ConnectLimit);
                    await socket.ConnectAsync(address, late.Token).ConfigureAwait(false);
                }
                EventWire made = new(socket);
                await made.Listen(Joined, Hear, stop.Token).ConfigureAwait(false);

                void Joined()
                {
                    pause = FirstPause;
                    Post(() =>
                    {
                        wire = made;
                        Opened?.Invoke();
                    });
                }
            }
            catch (Exception e)
            {
                reason = e.Message;
            }
            Post(() =>
            {
                wire = null;
                Lost?.Invoke(reason);
            });
            // Not all who have lost a server come back at the same moment.
            await Task.Delay(pause * chance.Float(0.5f, 1.5f), stop.Token).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
            pause = pause * 2 < LongestPause ? pause * 2 : LongestPause;
        }
    }

    Task Hear(string name, string text)
    {
        Post(() => Heard?.Invoke(name, text));
        return Task.CompletedTask;
    }

    void Post(Action step) => world.Post(() =>
    {
        if (!stop.IsCancellationRequested)
            step();
    });
}
