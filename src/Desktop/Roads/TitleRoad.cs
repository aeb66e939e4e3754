using Cairnwake.Engine;
using Cairnwake.Game;

namespace Cairnwake.Desktop;

/// <summary>
/// From the first start to the town: the content is downloaded, then the title waits for a touch, in windows of every
/// form. The player comes in as a guest.
/// </summary>
public sealed class TitleRoad : Road
{
    SceneTitle? Title => TQSceneManager.Instance.CurrentScene as SceneTitle;

    protected override async Task Walk()
    {
        await Until(() => DialogManager.Instance.dialObj != null || Title is { bTouchable: true }, "the question for the download", 30);
        if (DialogManager.Instance.dialObj != null)
        {
            await Picture("download");
            await Touch("btnYes");
        }
        await Until(() => Title is { bTouchable: true }, "the title to be ready", 60);
        await Frames(60);
        await Picture("ready");
        await Resize(1600, 720);
        await Picture("wide");
        await Resize(1024, 768);
        await Picture("tall");
        await Resize(1280, 720);
        await Touch("touch");
        await Frames(10);
        await Picture("who");
        await Touch("btnGuest");
        await Frames(30);
        await Picture("as a guest");
        await Touch("btnYes");
        await Until(() => !TQSceneManager.Instance.IsSceneLoading && TQSceneManager.Instance.CurrentScene is SceneMainMenu, "the town", 30);
        await Frames(60);
        await Picture("town");
        await Close();
    }
}
