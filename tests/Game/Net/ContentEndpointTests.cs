/*
 * Fetches addresses of the running host through the game's web client and checks the status,
 * length or text that comes back, for bundles, for the list of them and for the pages shown in a
 * browser. Each call is started first and read only after Settle, since its result is not there
 * before.
 */
namespace Cairnwake.Tests;

public sealed class ContentEndpointTests : ServedTest
{
    /// <summary>
    /// Platform and version may vary, but both have to be there, and the last part has to name a
    /// bundle; an encoded slash does not lead out of the folder.
    /// </summary>
    [Theory]
    [InlineData("Windows/1.0/xmldata", true)]
    [InlineData("OSX/7.3-test/xmldata", true)]
    [InlineData("Windows/1.0/nothing", false)]
    [InlineData("Windows/1.0/.built", false)]
    [InlineData("Windows/1.0/..%2F..%2Fplay", false)]
    [InlineData("Windows/xmldata", false)]
    [InlineData("", false)]
    public void Serves_bundles_and_nothing_else(string path, bool isThere)
    {
        WebCall call = World.Web.Get(Host.ContentAddress + path);
        Settle();
        Assert.Equal(isThere ? 200 : 404, call.Status);
        if (isThere)
            Assert.Equal(new FileInfo(Path.Combine(TestContent.Folder, "xmldata")).Length, call.Received);
    }

    [Fact]
    public void Lists_them_with_the_game_servers()
    {
        WebCall call = World.Web.Get(Host.ContentAddress + "Windows/1.0/patchinfo");
        Settle();
        string[] lines = call.Text.Split('\n');
        // The two server lines come first and both name this host; where the bundles follow is
        // left open.
        Assert.Equal(["koreaServerURL;" + Host.Address, "globalServerURL;" + Host.Address], lines[..2]);
        Assert.Contains(lines, line => line.StartsWith("xmldata;"));
    }

    /// <summary>Those that the game opens in the player's browser.</summary>
    [Fact]
    public void Serves_pages_about_the_game()
    {
        WebPages.Address = Host.PagesAddress;
        Assert.Contains("Terms of use", Read(UtilFunc.GetPolicyURL("terms")));
        OptionManager.Instance.eServerType = OptionManager.eSERVER.eKOR;
        Assert.Contains("이용 약관", Read(UtilFunc.GetPolicyURL("terms")));
        Assert.All(["privacy", "support", "community", "store"], name => Assert.Contains("<h1>", Read(WebPages.Page(name))));
        // A page that does not exist yields empty text, which is why the pages above are checked
        // for a heading.
        Assert.Equal("", Read(WebPages.Page("secrets")));
    }

    string Read(string page)
    {
        WebCall call = World.Web.Get(page);
        Settle();
        return call.Text;
    }
}
