using Cairnwake.ContentBuilder;
using Cairnwake.Engine;
using Cairnwake.Game;

namespace Cairnwake.Tests;

/// <summary>A test in which every screen can be opened, and touched. Pictures and sounds are left out.</summary>
public abstract class ScreenTest : TouchTest
{
    protected ScreenTest()
    {
        BuildResult built = new Builder(Content.OfProject().Sources, World.Device.DataFolder, [typeof(Layouts), typeof(StyleLists), typeof(Texts)]).Build();
        Assert.Empty(built.Mistakes);
        foreach (string name in built.Bundles.OrderByDescending(name => name == Builder.BuiltIn))
            World.Assets.OpenBundle(name, Path.Combine(World.Device.DataFolder, name));
        ScreenManager.Instance.Load();
        TextManager.Instance.Parse("SourceCodeText");
    }

    protected static UIManager Hub => UIManager.Instance;
}
