using Cairnwake.Engine;
using Cairnwake.Game;

namespace Cairnwake.Desktop;

/// <summary>As a guest into the town, and about in it.</summary>
public sealed class TownRoad : Road
{
    static UIManager Hub => UIManager.Instance;

    protected override async Task Walk()
    {
        await ComeToTitle();
        await ComeInAsGuest();
        await Until(() => Hub.IsMainUIActive() && !Hub.IsLoadingActive(), "the town", 60);
        await Frames(90);
        await Picture("town");
        await Resize(1600, 720);
        await Frames(10);
        await Picture("wide");
        await Resize(1024, 768);
        await Frames(10);
        await Picture("tall");
        await Resize(1280, 720);
        await Close();
    }
}
