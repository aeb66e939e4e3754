/*
 * Checks how ScreenManager turns the window and its safe area into the measures of the interface,
 * which is 720 high and at least 1280 wide. Load measures once; a later change of the window is
 * noticed within two frames.
 */
namespace Cairnwake.Tests;

public sealed class ScreenManagerTests : WorldTest
{
    /// <summary>The safe area is a strip of the window's whole height; the first number is where it begins, the second how wide it is.</summary>
    [Theory]
    [InlineData(1920, 1080, "0 1920", 0, 0, 0)]
    [InlineData(2400, 1080, "0 2400", 320, 0, 0)]
    [InlineData(2400, 1080, "40 2320", 320, 27, 27)]
    [InlineData(2400, 1080, "120 2280", 320, 80, 0)]
    [InlineData(2400, 1080, "0 2280", 320, 0, 80)]
    [InlineData(2048, 1536, "0 2048", 0, 0, 0, 0.125f)]
    public void The_interface_fits_the_window(int width, int height, string safe, int wider, int left, int right, float bar = 0)
    {
        int[] strip = [.. safe.Split(' ').Select(int.Parse)];
        World.Screen.Resize(width, height, new Area(strip[0], 0, strip[1], height));
        ScreenManager screen = ScreenManager.Instance;
        screen.Load();
        // A window of 2400 by 1080 is 1600 wide at a height of 720, so 320 is added.
        Assert.Equal((wider, 1280 + wider, 720, (1280 + wider) / 1280f), (screen.AddWidth, screen.UIWidth, screen.UIHeight, screen.ScaleInGameWidth));
        // Margins shrink by the same 2/3: 40 pixels become 27. The wider margin is taken off half
        // the added width, 160 - 80 = 80.
        Assert.Equal((left, right, wider / 2f - Math.Max(left, right)), (screen.SafetyLeftWidth, screen.SafetyRightWidth, screen.GetAddWidth()));
        // At 2048 by 1536 the picture is 1152 high, which leaves bars of 192, an eighth of the
        // height.
        Assert.Equal(new Area(0, bar, 1, 1 - 2 * bar), screen.ResolutionRect);
    }

    [Fact]
    public void A_window_that_is_resized_is_measured_again()
    {
        ScreenManager screen = ScreenManager.Instance;
        Camera camera = new SceneObject("camera").Add<Camera>();
        screen.Load();
        World.Screen.Resize(1024, 768);
        Frames(2);
        Assert.Equal((1024, 1280), (screen.ScreenWidth, screen.UIWidth));
        Assert.Equal(screen.ResolutionRect, camera.Viewport);
        Assert.NotEqual(1, camera.Viewport.Height);
    }
}
