using System.Text.RegularExpressions;

namespace Cairnwake.LocalServices;

/// <summary>A server on which others play, too, as the player has named it.</summary>
public sealed partial record OtherServer
{
    /// <summary>Where such servers listen unless they are told otherwise.</summary>
    public const int UsualPort = 7430;

    OtherServer(Uri address)
    {
        Address = address.GetLeftPart(UriPartial.Authority);
        Name = address.Port == UsualPort ? address.Host : address.Authority;
        Key = $"{address.IdnHost}-{address.Port}".Replace(':', '.');
    }

    /// <summary>Without a slash at the end, as the game appends paths to it.</summary>
    public string Address { get; }

    /// <summary>For the player.</summary>
    public string Name { get; }

    /// <summary>The same however the name was written, and fit for a file.</summary>
    public string Key { get; }

    /// <summary>"name", "name:port" or "https://name"; none if no server can have that name.</summary>
    public static OtherServer? Named(string typed)
    {
        string whole = typed.Contains("://") ? typed : $"http://{typed}";
        return Uri.TryCreate(whole, UriKind.Absolute, out Uri? uri) && uri.Scheme is "http" or "https" && uri.UserInfo == "" && uri.PathAndQuery == "/" && uri.Fragment == "" && uri.Port != 0
            ? new OtherServer(uri.Scheme == "https" || HasPort().IsMatch(whole) ? uri : new UriBuilder(uri) { Port = UsualPort }.Uri)
            : null;
    }

    [GeneratedRegex(":[0-9]+/?$")]
    private static partial Regex HasPort();
}
