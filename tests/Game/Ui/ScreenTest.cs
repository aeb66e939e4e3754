using Cairnwake.Engine;
using Cairnwake.Game;

namespace Cairnwake.Tests;

/// <summary>A test in which every screen can be opened, and touched. Pictures and sounds are left out.</summary>
public abstract class ScreenTest : TouchTest
{
    protected ScreenTest()
    {
        foreach ((string name, string file) in TestContent.Bundles)
            World.Assets.OpenBundle(name, file);
        ScreenManager.Instance.Load();
        TextManager.Instance.Parse("SourceCodeText");
    }

    protected static UIManager Hub => UIManager.Instance;
}
