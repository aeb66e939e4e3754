using System.Net;

namespace Cairnwake.Engine;

/// <summary>
/// Requests to web addresses over http and https. They are sent and answered beside the frames; what comes of them is
/// told at the beginning of a frame. Answers are not kept for later; cookies are, until the program ends.
/// </summary>
public sealed class Web
{
    /// <summary>The player's own proxy, which cannot lead back to this machine.</summary>
    internal sealed class OutwardProxy : IWebProxy
    {
        public ICredentials? Credentials { get; set; }
        public Uri? GetProxy(Uri address) => HttpClient.DefaultProxy.GetProxy(address);
        public bool IsBypassed(Uri address) => address.IsLoopback || HttpClient.DefaultProxy.IsBypassed(address);
    }

    readonly World world;
    readonly CookieContainer cookies = new();
    HttpClient? client;
    TimeSpan connectLimit = TimeSpan.FromSeconds(20);

    internal Web(World world) => this.world = world;

    /// <summary>How long a call may take to reach the server.</summary>
    public TimeSpan ConnectLimit
    {
        get => connectLimit;
        set
        {
            connectLimit = value;
            client = null;
        }
    }

    /// <summary>How long a call may take in all, if it does not say so itself.</summary>
    public TimeSpan Limit { get; set; } = TimeSpan.FromMinutes(10);

    /// <summary>Calls whose end was not told yet.</summary>
    public int Open { get; private set; }

    /// <summary>False when there is no network at all, so that a call would be in vain.</summary>
    public bool HasNetwork(string address) => !Uri.TryCreate(address, UriKind.Absolute, out Uri? uri) || world.Device.Network(uri);

    public WebCall Get(string address, Action<WebCall>? done = null) => Send(HttpMethod.Get, address, null, done, Limit);

    /// <summary>Sends the fields in their order as a form: in the address's encoding, or in parts when one is longer than 256 characters.</summary>
    public WebCall Post(string address, IEnumerable<KeyValuePair<string, string>> fields, Action<WebCall>? done = null, TimeSpan? limit = null)
    {
        KeyValuePair<string, string>[] all = [.. fields];
        if (!all.Any(field => field.Value.Length > 256))
            return Send(HttpMethod.Post, address, new FormUrlEncodedContent(all), done, limit ?? Limit);
        MultipartFormDataContent parts = [];
        foreach ((string name, string value) in all)
            parts.Add(new StringContent(value), $"\"{name}\"");
        return Send(HttpMethod.Post, address, parts, done, limit ?? Limit);
    }

    internal void Ended() => Open--;

    WebCall Send(HttpMethod method, string address, HttpContent? content, Action<WebCall>? done, TimeSpan limit)
    {
        WebCall call = new(world, done);
        Open++;
        if (!Uri.TryCreate(address, UriKind.Absolute, out Uri? uri) || uri.Scheme != Uri.UriSchemeHttp && uri.Scheme != Uri.UriSchemeHttps)
        {
            call.Refuse($"{address} is no web address");
            return call;
        }
        HttpClient through = client ??= new HttpClient(new SocketsHttpHandler { ConnectTimeout = ConnectLimit, CookieContainer = cookies, Proxy = new OutwardProxy() })
        {
            Timeout = Timeout.InfiniteTimeSpan,
        };
        Task.Run(() => call.Send(through, new HttpRequestMessage(method, uri) { Content = content }, limit));
        return call;
    }
}
