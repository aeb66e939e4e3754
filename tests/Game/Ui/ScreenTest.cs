using Cairnwake.Engine;
using Cairnwake.Game;

namespace Cairnwake.Tests;

/// <summary>A test with all of the game's content, in which every screen can be opened, and touched.</summary>
public abstract class ScreenTest : TouchTest
{
    protected ScreenTest()
    {
        foreach ((string name, string file) in TestContent.Bundles)
            World.Assets.OpenBundle(name, file);
        ScreenManager.Instance.Load();
        TextManager.Instance.ParseInternal("ClientText");
        TextManager.Instance.Parse("SourceCodeText");
    }

    protected static UIManager Hub => UIManager.Instance;
}
