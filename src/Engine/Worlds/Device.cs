using System.Net.NetworkInformation;

namespace Cairnwake.Engine;

/// <summary>The text that was copied last. This one is the game's own; a desktop's is shared by all programs.</summary>
public class Clipboard
{
    public virtual string Text { get; set; } = "";
}

/// <summary>What the machine offers a game beside its window. A test has one that speaks English and opens nothing.</summary>
public sealed record Device
{
    /// <summary>The program's own version, by which servers know it.</summary>
    public string Version { get; init; } = "1.0";

    /// <summary>The languages that the player's system prefers, the best first, such as "ko" or "zh-TW".</summary>
    public IReadOnlyList<string> Languages { get; init; } = ["en"];

    /// <summary>Where the game keeps its files. It is there as soon as somebody has put one into it.</summary>
    public string DataFolder { get; init; } = Path.Combine(Path.GetTempPath(), $"cairnwake-{Guid.NewGuid():n}");

    /// <summary>Where the program is, with all that was installed with it.</summary>
    public string ProgramFolder { get; init; } = AppContext.BaseDirectory;

    /// <summary>Whether a network is there on which an address can be looked for. The machine always reaches itself.</summary>
    public Func<Uri, bool> Network { get; init; } = address => address.IsLoopback || NetworkInterface.GetIsNetworkAvailable();

    /// <summary>Shows a page in the player's browser, and tells whether that worked.</summary>
    public Func<Uri, bool> Browser { get; init; } = _ => true;

    public Clipboard Clipboard { get; init; } = new();

    /// <summary>Opens a web page outside of the game. Anything but a whole http or https address is refused.</summary>
    public bool OpenPage(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out Uri? page) && (page.Scheme == Uri.UriSchemeHttp || page.Scheme == Uri.UriSchemeHttps) && Browser(page);
}
