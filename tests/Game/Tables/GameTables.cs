using Cairnwake.ContentBuilder;
using Cairnwake.Engine;
using Cairnwake.Game;

namespace Cairnwake.Tests;

/// <summary>The tables and texts that the game comes with, built once for all tests that ask for them.</summary>
public static class GameTables
{
    static readonly Lazy<string> folder = new(() =>
    {
        string target = Path.Combine(AppContext.BaseDirectory, "tables");
        BuildResult built = new Builder(Content.OfProject().Sources, target, [typeof(Tables), typeof(Texts)]).Build();
        Assert.Empty(built.Mistakes);
        return target;
    });

    public static string Folder => folder.Value;

    /// <summary>Reads them in the world of the moment.</summary>
    public static void Open()
    {
        string data = World.Current.Device.DataFolder, name = CustomAssetBundleManager.XML_BUNDLE_NAME;
        Directory.CreateDirectory(data);
        File.Copy(Path.Combine(Folder, name), Path.Combine(data, name));
        CustomAssetBundleManager content = CustomAssetBundleManager.Instance;
        content.Run(content.AddAssetBundle(name));
        Assert.True(content.AllScriptParse());
    }
}
