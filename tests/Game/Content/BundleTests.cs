/*
 * Writes small bundle files to the data folder, opens them through the manager and checks what can
 * be read and what is let go of. A bundle's one asset, "map", holds the name it was written under,
 * so Map also tells which bundle answered. Open has to come before Map, since a closed bundle
 * gives null.
 */
using System.Text;

namespace Cairnwake.Tests;

/// <summary>How bundles are opened, read and let go of.</summary>
public sealed class BundleTests : WorldTest
{
    sealed class Shore : SceneBase
    {
        public override List<string> GetLoadBundleNames() => ["sea"];
    }

    static CustomAssetBundleManager Bundles => CustomAssetBundleManager.Instance;

    string Write(string name)
    {
        string file = Path.Combine(Directory.CreateDirectory(World.Device.DataFolder).FullName, name);
        BundleFile.Write(file, [("text", "map", Encoding.UTF8.GetBytes(name))]);
        return file;
    }

    void Open(string name)
    {
        Write(name);
        Bundles.Run(Bundles.AddAssetBundle(name));
    }

    static string? Map(string bundle) => Bundles.GetData<TextAsset>(bundle, "map")?.Text;

    [Fact]
    public void An_asset_is_there_as_soon_as_its_bundle_is_open()
    {
        Assert.Null(Map("Sea"));
        Open("sea");
        // Bundle names are found whatever their case. An unknown asset and a known one asked for
        // as another type both give null.
        Assert.Equal(("sea", "sea"), (Map("Sea"), Map("sea")));
        Assert.Null(Bundles.GetData<TextAsset>("sea", "chart"));
        Assert.Null(Bundles.GetData<Layout>("sea", "map"));
    }

    [Fact]
    public void Loading_is_over_before_all_is_loaded()
    {
        Assert.Equal((0f, true), (Bundles.GetProgress(), Bundles.IsLoadedAssetBundleData()));
        Open("sea");
        Open("wood");
        Map("sea");
        Map("wood");
        Bundles.LoadAssetBundleData("Sea");
        Bundles.LoadAssetBundleData("nowhere");
        // Progress stands at one half and loading still counts as over, so neither can be worked
        // out from the other.
        Assert.Equal((0.5f, true), (Bundles.GetProgress(), Bundles.IsLoadedAssetBundleData()));
    }

    [Fact]
    public void What_came_with_the_program_is_no_bundle_to_let_go_of()
    {
        World.Assets.OpenBundle("internal", Write("internal"));
        // Under "internal" nothing is found, while "Internal" reaches the opened file, even after
        // Release.
        Assert.Null(ResourceManager.Load<TextAsset>("internal", "map"));
        Bundles.Release();
        Assert.NotNull(ResourceManager.Load<TextAsset>("Internal", "map"));
    }

    [Fact]
    public void A_new_scene_keeps_its_own_bundles_and_that_of_the_loading_screen()
    {
        string[] all = ["sea", "wood", "loading", "unused"];
        Array.ForEach(all, Open);
        // "unused" is opened but never read. It outlives the change of scene, while "wood", which
        // was read, is let go of.
        Array.ForEach(all[..3], name => Map(name));
        TQSceneManager.Instance.AddScene(new Shore());
        TQSceneManager.Instance.MoveScene("Shore");
        Frames(10);
        Assert.Equal(["sea", "loading", "unused"], all.Where(name => Bundles.GetAssetBundle(name) is not null));
        // A bundle that was let go of can be opened and read again.
        Open("wood");
        Assert.Equal("wood", Map("wood"));
    }
}
