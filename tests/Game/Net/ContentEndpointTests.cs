using Cairnwake.Engine;

namespace Cairnwake.Tests;

public sealed class ContentEndpointTests : ServedTest
{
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
        Assert.Equal(["koreaServerURL;" + Host.Address, "globalServerURL;" + Host.Address], lines[..2]);
        Assert.Contains(lines, line => line.StartsWith("xmldata;"));
    }
}
