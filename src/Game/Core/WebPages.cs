namespace Cairnwake.Game;

/// <summary>
/// Web pages about the game, for the player's browser. They all lie below one address, which whoever starts the
/// program sets; without it there are none.
/// </summary>
public static class WebPages
{
    static readonly PerWorld<string> address = new(() => "");

    /// <summary>With a slash at its end.</summary>
    public static string Address { get => address.Value; set => address.Value = value; }

    public static string Page(string name, params ReadOnlySpan<(string Name, string Value)> query)
    {
        string page = Address + name;
        char before = '?';
        foreach ((string key, string value) in query)
        {
            page += $"{before}{key}={UtilFunc.MyEscapeURL(value)}";
            before = '&';
        }
        return page;
    }
}
