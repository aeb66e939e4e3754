using Cairnwake.ContentBuilder;
using Cairnwake.Engine;
using Cairnwake.Game;

namespace Cairnwake.Tests;

/// <summary>A test with all of the game's content, in which every screen can be opened, and touched.</summary>
public abstract class ScreenTest : TouchTest
{
    static readonly Lazy<string[]> Bundles = new(() =>
    {
        Content content = Content.OfProject();
        Assert.Empty(content.Builder.Build().Mistakes);
        return [.. content.Bundles];
    });

    protected ScreenTest()
    {
        foreach (string file in Bundles.Value.OrderByDescending(file => Path.GetFileName(file) == Builder.BuiltIn))
            World.Assets.OpenBundle(Path.GetFileName(file), file);
        ScreenManager.Instance.Load();
        TextManager.Instance.Parse("SourceCodeText");
    }

    protected static UIManager Hub => UIManager.Instance;
}
