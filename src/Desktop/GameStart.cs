using Cairnwake.Engine;
using Cairnwake.Game;
using Cairnwake.LocalServices;

namespace Cairnwake.Desktop;

/// <summary>Starts the game: its services on this machine, what comes with the program, and then its first scene.</summary>
public static class GameStart
{
    // Where the content comes from, and where the pages about the game are, when not on this machine.
    const string ContentAddress = "content_address", PagesAddress = "pages_address";

    /// <summary>The services end with the world. Throws <see cref="StartFault"/> when the game cannot start here.</summary>
    public static void Begin(World world, string contentFolder, Log log, bool makesVeterans = false, Beginning beginning = Beginning.Story, OtherServer? server = null)
    {
        StartFault.UnlessWritable(world.Device.DataFolder);
        string builtInFile = Path.Combine(contentFolder, "internal");
        if (world.Assets.OpenBundle("internal", builtInFile) is not { } builtIn)
            throw new StartFault($"{builtInFile} is missing or damaged. It is a part of the game: please install the game again.");
        LocalHost host = LocalHost.Start(new LocalHostOptions
        {
            ContentFolder = contentFolder,
            DataFile = server is null ? Path.Combine(world.Device.DataFolder, "players.db") : null, // the heroes at home are left alone
            Elsewhere = server,
            Log = log,
            Seed = world.Seed,
            Now = () => world.Clock.UtcNow, // a road without a window is quicker than any watch
        });
        host.Game.MakesVeterans = makesVeterans;
        host.Game.Beginning = beginning;
        world.HasQuit += host.Dispose;
        host.Serve(world);
        Services.Current.IsLocal = world.Settings.Text(ContentAddress, "").Length == 0;
        CustomAssetBundleManager.URL = world.Settings.Text(ContentAddress, host.ContentAddress);
        WebPages.Address = world.Settings.Text(PagesAddress, host.PagesAddress);
        MainEngine.BeforeFirstScene();
        world.Scene.Open(nameof(SceneEntrance), builtIn.Load<Layout>(nameof(SceneEntrance)));
    }
}
