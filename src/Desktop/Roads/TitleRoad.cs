using Cairnwake.Engine;
using Cairnwake.Game;

namespace Cairnwake.Desktop;

/// <summary>
/// From the first start to the title: the content is downloaded, then the game waits for a touch, in windows of every
/// form. The player comes in as a guest.
/// </summary>
public sealed class TitleRoad : Road
{
    protected override async Task Walk()
    {
        await ComeToTitle();
        await Frames(60);
        await Picture("ready");
        await Resize(1600, 720);
        await Picture("wide");
        await Resize(1024, 768);
        await Picture("tall");
        await Resize(1280, 720);

        await Touch("popupServer");
        await Until(() => World.Scene.All<BtnServerSelect>().Count > 0, "the servers to choose from");
        await Press(Key.Back);
        await Until(() => World.Scene.All<BtnServerSelect>().Count == 0, "the list to close");
        await SignIn();
        await Close();
    }
}
