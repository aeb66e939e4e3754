/*
 * Starts the game's patching against a local host with a tiny set of content, and checks which
 * files it asks for, what it asks the player and what it records. The constructor fills a
 * temporary folder with a source for the host, whose requests are noted in order. Start plays one
 * launch of the program in a new World, but on the same data folder, so a second call finds what
 * the first one left on disk. Tests that launch more than once clear the noted requests in
 * between.
 */
using Cairnwake.LocalServices;
using Microsoft.AspNetCore.Http;

namespace Cairnwake.Tests;

/// <summary>The game's content comes over the wire, and only what is missing.</summary>
public sealed class PatchTests : IDisposable
{
    /// <summary>
    /// Bundles stand in the order in which the game is expected to ask for them. Questions are keys
    /// of texts, and Start reports a dialog by the first key that fits.
    /// </summary>
    static readonly string[] Bundles = ["loading", "xmldata"], Questions = ["CODE_4", "CODE_17", "CODE_18", "CODE_19"];

    readonly string home = Directory.CreateTempSubdirectory("cairnwake-").FullName;
    readonly LocalHost host;
    readonly List<string> asked = [];

    public PatchTests()
    {
        Directory.CreateDirectory(Source(""));
        // "internal" is copied too, but it is kept out of the list below: Start opens it from
        // disk, so it is not downloaded.
        foreach (string name in (string[])["internal", .. Bundles])
            File.Copy(Path.Combine(TestContent.Folder, name), Source(name));
        File.WriteAllLines(Source("patchinfo"), File.ReadLines(Path.Combine(TestContent.Folder, "patchinfo")).Where(line => Bundles.Contains(line.Split(';')[0])));
        host = LocalHost.Start(new LocalHostOptions { ContentFolder = Source("") });
        host.Around = (context, answer) =>
        {
            asked.Add(Path.GetFileName(context.Request.Path.Value!));
            return answer(context);
        };
    }

    /// <summary>
    /// The game's own list of what it has, read from disk again at each use.
    /// </summary>
    string[] Record => File.ReadAllLines(Path.Combine(home, "data", "patchInfo"));

    [Fact]
    public void Only_what_changed_is_downloaded()
    {
        string[] listed = File.ReadAllLines(Source("patchinfo"));
        Assert.Equal(["CODE_19"], Start());
        Assert.Equal(["patchinfo", .. Bundles], asked);
        Assert.Equal(listed, Record);

        // Nothing has changed since the first launch, so only the list is fetched and the player
        // is asked nothing.
        asked.Clear();
        Assert.Empty(Start());
        Assert.Equal(["patchinfo"], asked);

        asked.Clear();
        string[] changed = listed[0].Split(';');
        // Flipping the lowest bit gives a number that surely differs: 6 becomes 7, and 7 becomes
        // 6. The bundle itself stays as it was, so the list alone brings about the download.
        listed[0] = $"{changed[0]};{int.Parse(changed[1]) ^ 1};{changed[2]}";
        File.WriteAllLines(Source("patchinfo"), listed);
        Assert.Equal(["CODE_19"], Start());
        Assert.Equal(["patchinfo", Bundles[0]], asked);
        // The bundle that was fetched again now stands at the end of the record, behind the one
        // that was left alone.
        Assert.Equal([.. listed[1..], listed[0]], Record);
    }

    [Fact]
    public void A_broken_download_goes_on_where_it_was()
    {
        host.Around = (context, answer) =>
        {
            asked.Add(Path.GetFileName(context.Request.Path.Value!));
            // The count includes the request just noted. The list and "loading" are served as 1
            // and 2, "xmldata" is cut off as 3 and 4 and served as 5. The player is asked CODE_4
            // after each break, and "loading" is not fetched again.
            if (asked.Count is 3 or 4)
                context.Abort();
            return asked.Count is 3 or 4 ? Task.CompletedTask : answer(context);
        };
        Assert.Equal(["CODE_19", "CODE_4", "CODE_4"], Start());
        Assert.Equal(["patchinfo", "loading", "xmldata", "xmldata", "xmldata"], asked);
        Assert.Equal(2, Record.Length);
    }

    [Fact]
    public void A_list_that_is_cut_short_is_asked_for_again()
    {
        host.Around = (context, answer) =>
        {
            asked.Add(Path.GetFileName(context.Request.Path.Value!));
            // The first answer has one whole line and a second that ends after two of its three
            // fields. It must not pass for a shorter list, so the game asks CODE_4 and fetches the
            // list again before any bundle.
            return asked.Count == 1 ? context.Response.WriteAsync(File.ReadAllLines(Source("patchinfo"))[0] + "\nxmldata;7") : answer(context);
        };
        Assert.Equal(["CODE_4", "CODE_19"], Start());
        Assert.Equal(["patchinfo", "patchinfo", .. Bundles], asked);
    }

    [Fact]
    public void What_was_installed_with_the_program_is_not_downloaded()
    {
        string packs = Directory.CreateDirectory(Path.Combine(home, "program", "AssetBundles")).FullName;
        // The installed list names both bundles, but only "xmldata" lies beside it. So "loading"
        // is still downloaded, and it alone gets into the record.
        File.Copy(Source("patchinfo"), Path.Combine(packs, "patchInfo" + UtilFunc.GetPlatformName()));
        File.Copy(Source("xmldata"), Path.Combine(packs, "xmldata"));
        Assert.Equal(["CODE_19"], Start());
        Assert.Equal(["patchinfo", "loading"], asked);
        Assert.Single(Record);
    }

    /// <summary>Starts the game's patching as often as the program is started, says yes to all that it asks, and tells what that was.</summary>
    List<string> Start()
    {
        World world = new(new WorldOptions { Device = new Device { DataFolder = Path.Combine(home, "data"), ProgramFolder = Path.Combine(home, "program") } });
        using World.Scope _ = world.Enter();
        world.Assets.OpenBundle("internal", Source("internal"));
        ScreenManager.Instance.Load();
        TextManager texts = TextManager.Instance;
        texts.ParseInternal("ClientText");
        CustomAssetBundleManager bundles = CustomAssetBundleManager.Instance;
        CustomAssetBundleManager.URL = host.ContentAddress;
        bundles.Init();
        UI_Title title = ResourceManager.CreateInstance<UI_Title>("Internal", "TitlePanel")!;

        List<string> questions = [];
        Routine boot = bundles.Run(Boot());
        while (!boot.IsOver)
        {
            Assert.True(world.Clock.Real < 60, $"The start does not end; it asked {string.Join(", ", questions)}");
            // While work is under way the frame takes no game time, so waiting for the host does
            // not move the game's clock. Otherwise a frame is a tenth of a second.
            if (world.Busy > 0)
                Thread.Sleep(1);
            world.Frame(world.Busy > 0 ? 0 : 0.1f);
            UIDialog? dialog = DialogManager.Instance.dialObj;
            if (dialog == null)
                continue;
            // A text may have a value filled in at {0}, so only the pieces around it are looked
            // for. A dialog that fits no key is reported with its whole text, and then shows up in
            // the test's comparison.
            questions.Add(Array.Find(Questions, key => texts.GetClientInternalText(key).Split("{0}").All(dialog.labelMemo.Text.Contains)) ?? dialog.labelMemo.Text);
            world.Log.Expect("se_button is not exist"); // sounds are left out here
            dialog.btnYes.Action();
            // Taken away at once, or the next frame would count the same question again.
            dialog.Object.Destroy();
        }
        Assert.Empty(world.Log.Surprises);
        Assert.NotEmpty(CharacterInfoManager.Instance.m_DicCharacterInfo);
        return questions;

        // The list has to be read before the downloads, which are decided by it.
        Steps Boot()
        {
            yield return bundles.Run(bundles.ReadCDNPatchInfo());
            yield return bundles.CheckAndDownload(title);
        }
    }

    string Source(string name) => Path.Combine(home, "source", name);

    public void Dispose()
    {
        // The host serves files from this folder, so it is stopped before the folder is deleted.
        host.Dispose();
        Directory.Delete(home, recursive: true);
    }
}
