using System.Diagnostics;
using Cairnwake.Game;

namespace Cairnwake.Desktop;

/// <summary>Only to the title. It says how long after the start of the program the title was seen, and how long until it could be touched.</summary>
public sealed class StartRoad : Road
{
    protected override async Task Walk()
    {
        await Until(() => World.Scene.All<UI_Title>().Any(), "the title", 30);
        await Frames(2); // the first of them draws it
        double seen = SinceStart();
        await ComeToTitle();
        World.Log.Info($"Title seen after {seen:0} ms, ready after {SinceStart():0} ms");
        await Close();
    }

    static double SinceStart() => (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds;
}
