namespace Cairnwake.Desktop;

/// <summary>As a guest into the town, and about in it.</summary>
public sealed class TownRoad : Road
{
    protected override async Task Walk()
    {
        await ComeToTown();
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
