using Cairnwake.LocalServices;

namespace Cairnwake.Desktop;

/// <summary>What was asked for at the start of the program.</summary>
public sealed record Options
{
    /// <summary>A layout to open instead of the game.</summary>
    public string? Scene { get; init; }

    public string? DataFolder { get; init; }
    public bool FullScreen { get; init; }

    /// <summary>Where to play with others; none at home.</summary>
    public OtherServer? Server { get; init; }

    /// <summary>Whoever signs in for the first time has nearly everything.</summary>
    public bool Veteran { get; init; }

    /// <summary>A road to walk by itself, and the folder for its pictures.</summary>
    public string? Road { get; init; }
    public string Pictures { get; init; } = "build/pictures";

    public const string Usage = """
        --scene NAME       opens a layout instead of the game
        --server NAME      plays with others on that machine, where ./serve runs; heroes at home wait
        --data FOLDER      keeps settings, accounts and downloads there
        --full-screen      starts in full screen; F11 switches at any time
        --veteran          gives new players nearly everything that there is
        --road NAME        plays by itself along this road and ends
        --pictures FOLDER  where the road leaves its pictures
        """;

    /// <summary>None if something in the words makes no sense. Throws <see cref="StartFault"/> for a server that cannot be.</summary>
    public static Options? Read(ReadOnlySpan<string> words)
    {
        Options read = new();
        while (!words.IsEmpty)
        {
            (Options? next, int used) = words switch
            {
                ["--full-screen", ..] => (read with { FullScreen = true }, 1),
                ["--veteran", ..] => (read with { Veteran = true }, 1),
                ["--scene", { } name, ..] => (read with { Scene = name }, 2),
                ["--data", { } folder, ..] => (read with { DataFolder = folder }, 2),
                ["--server", { } name, ..] => (read with { Server = OtherServer.Named(name) ?? throw new StartFault($"No server can have the name \"{name}\". Type that of its machine, such as: --server earth") }, 2),
                ["--road", { } name, ..] => (read with { Road = name }, 2),
                ["--pictures", { } folder, ..] => (read with { Pictures = folder }, 2),
                _ => (null, 0),
            };
            if (next is null)
                return null;
            read = next;
            words = words[used..];
        }
        return read;
    }
}
