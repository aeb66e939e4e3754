/*
 * Puts the lantern out, widens the window, lights the lantern again and then narrows the window,
 * with a picture of each state, before it closes.
 */
using Cairnwake.Engine;

namespace Cairnwake.Desktop;

/// <summary>The window itself: it opens, takes clicks, changes its size and closes.</summary>
public sealed class WindowRoad : Road
{
    protected override async Task Walk()
    {
        await Until(() => World.Scene.Find<StartPicture>() != null, "the start picture");
        StartPicture picture = World.Scene.Find<StartPicture>()!;
        await Picture("open");
        await Touch("Lantern");
        // The lantern starts lit, so the first touch puts it out.
        await Until(() => !picture.IsLit, "the lantern to go out");
        await Picture("dark");
        await Resize(1600, 720);
        await Touch("Lantern");
        await Until(() => picture.IsLit, "the lantern to light up again");
        await Picture("wide");
        await Resize(900, 700);
        await Picture("tall");
        await Close();
    }
}
