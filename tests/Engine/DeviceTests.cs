/*
 * Checks that Device.OpenPage passes only absolute http and https addresses to the browser,
 * whatever the case of the scheme.
 */
namespace Cairnwake.Tests;

public sealed class DeviceTests
{
    [Theory]
    [InlineData("https://example.org/a?b=c", true)]
    [InlineData("HTTP://example.org", true)]
    [InlineData("//example.org/a", false)]
    [InlineData("example.org", false)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("javascript:alert(1)", false)]
    [InlineData("--help", false)]
    [InlineData("", false)]
    public void Only_whole_web_addresses_leave_the_game(string address, bool leaves)
    {
        List<Uri> opened = [];
        Device device = new() { Browser = page => { opened.Add(page); return true; } };
        Assert.Equal(leaves, device.OpenPage(address));
        // The result alone wouldn't show a page that was opened although OpenPage returned false.
        Assert.Equal(leaves ? 1 : 0, opened.Count);
    }
}
