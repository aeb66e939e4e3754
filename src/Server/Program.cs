/*
 * Runs the local server as a console program of its own. Main turns the words into options, starts
 * the host, touches the players' data once and only then prints how others can join. After that it
 * sleeps on an event, which a signal from the system sets, and renews the copy of the data after
 * each full day of waiting. Leaving the try block disposes of the host, whether it ended in order
 * or failed.
 */
using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using System.Reflection;
using System.Runtime.InteropServices;
using Cairnwake.Engine;
using Cairnwake.LocalServices;
using Microsoft.AspNetCore.Connections;
using Microsoft.Data.Sqlite;

namespace Cairnwake.Server;

/// <summary>The game's server without a game, for players on other machines. It runs until it is told to end.</summary>
static class Program
{
    const string Usage = """
        --port NUMBER      listens there
        --data FOLDER      keeps the players there

        In the internet it needs a certificate: set Kestrel__Endpoints__Https__Url, Kestrel__Endpoints__Https__Certificate__Path
        and ..__KeyPath in the environment. Or put a proxy before it that has one, and set ASPNETCORE_FORWARDEDHEADERS_ENABLED=true.
        Then only the proxy may reach this port, for others could claim with each request to come from elsewhere.
        """;

    /// <summary>
    /// Returns 0 after a signal to end, 1 if the port or the data can't be used, and 2 if the words
    /// make no sense.
    /// </summary>
    static int Main(string[] words)
    {
        if (Read(words) is not { } options)
        {
            Console.Error.WriteLine(Usage);
            return 2;
        }
        // Attached before the host starts, so that messages from the start are seen too. They go
        // to the error stream and leave the normal output to the invitation.
        options.Log.Written += (level, text) =>
        {
            if (level != LogLevel.Info) // which is for those who write the game
                Console.Error.WriteLine($"{level}: {text}");
        };
        // No type of that assembly is used here, so the runtime would not load it on this method's
        // account. It has to be there before the host starts.
        Assembly.Load("Cairnwake.Skills"); // tables name its classes
        using ManualResetEventSlim end = new();
        using PosixSignalRegistration stopped = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        using PosixSignalRegistration interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        // Names the step under way for the error message below, so it has to change whenever the
        // next step begins.
        string doing = $"listen on port {options.Port}";
        try
        {
            using LocalHost host = LocalHost.Start(options);
            doing = $"keep players in {options.DataFile}";
            host.Data.Turn(() => true); // or the first player would hear of it
            Console.WriteLine(Invitation(options.Port));
            // Wait gives true once the event is set, which ends the loop at once, and false when a
            // day has passed, which renews the copy.
            while (!end.Wait(TimeSpan.FromDays(1)))
                host.Data.RenewCopy();
            return 0;
        }
        catch (Exception e) when (e.GetBaseException() is SocketException or IOException or UnauthorizedAccessException or SqliteException)
        {
            options.Log.Error(e.GetBaseException().InnerException is AddressInUseException
                ? $"Port {options.Port} is taken. Does the server run already? --port NUMBER chooses another one."
                : $"The server cannot {doing}: {e.GetBaseException().Message}");
            return 1;
        }

        void End(PosixSignalContext signal)
        {
            // Without this the system's default would end the process right away. So Main wakes up
            // instead, disposes of the host and returns 0.
            signal.Cancel = true;
            end.Set();
        }
    }

    /// <summary>None if something in the words makes no sense.</summary>
    static LocalHostOptions? Read(ReadOnlySpan<string> words)
    {
        // What holds without any words. Both folders are taken from the current directory, so it
        // matters where the program is started.
        LocalHostOptions read = new() { IsOpen = true, Port = OtherServer.UsualPort, DataFile = DataFile("server"), ContentFolder = Path.GetFullPath("build/content"), Seed = Random.Shared.Next() };
        // Goes on by two words, which is never too far, as each case that gets here has matched at
        // least two. If an option is given twice, the last one counts.
        for (; !words.IsEmpty; words = words[2..])
            switch (words)
            {
                // Takes 1 to 65535. With 70000 or 0 the condition fails, the default case is
                // reached, and Main shows the usage.
                case ["--port", { } number, ..] when ushort.TryParse(number, out ushort port) && port > 0: read = read with { Port = port }; break;
                case ["--data", { } folder, ..]: read = read with { DataFile = DataFile(folder) }; break;
                default: return null;
            }
        return read;
    }

    static string DataFile(string folder) => Path.Combine(Path.GetFullPath(folder), "players.db");

    /// <summary>What the others have to type. Not every network knows its machines by their names.</summary>
    static string Invitation(int port)
    {
        // The usual port is left out, because the other side needs no number for it.
        string end = port == OtherServer.UsualPort ? "" : $":{port}";
        // Only IPv4 addresses of networks that are up, without loopback, which no other machine
        // could reach. If there are none, the invitation has just the host name.
        IEnumerable<string> addresses = from network in NetworkInterface.GetAllNetworkInterfaces()
                                        where network.OperationalStatus == OperationalStatus.Up && network.NetworkInterfaceType != NetworkInterfaceType.Loopback
                                        from own in network.GetIPProperties().UnicastAddresses
                                        where own.Address.AddressFamily == AddressFamily.InterNetwork
                                        select $"{own.Address}";
        return $"""
            The server is open. The others type

                ./play --server {Dns.GetHostName()}{end}

            {string.Concat(addresses.Select(address => $"or, where this name is not known, --server {address}{end}\n"))}
            Raids rest on trust: a changed game can claim all the harm there that its heroes might ever do.
            """;
    }
}
