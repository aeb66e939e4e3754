using Cairnwake.Engine;
using Cairnwake.Game;
using SkiaSharp;

namespace Cairnwake.Desktop;

/// <summary>What a player does to a device and sees of it. Pixels count from the lower left corner.</summary>
public interface IHands
{
    void Touch(TouchPhase phase, Vector2 at);
    void Type(string text);
    void Press(Key key, bool down);
    void Resize(int width, int height);
    void Close();
    SKImage See();
}

/// <summary>
/// Plays without a window, in a test. While a request or a download is out, the clock and the player stand still, so that
/// no wait runs out because of a slow machine.
/// </summary>
public sealed class FreeHands(World world) : IHands
{
    static readonly TimeSpan Patience = TimeSpan.FromMinutes(3);

    /// <summary>Walks the road to its end, and tells whether all went well.</summary>
    public bool Walk(Road road, string? pictures = null)
    {
        road.Begin(world, this, pictures);
        using (world.Enter())
            PacketManager.Instance.AnswerLimit = Patience;
        long outside = Environment.TickCount64;
        while (!world.IsOver)
        {
            bool stands = world.Busy > 0;
            if (!stands)
                outside = Environment.TickCount64;
            else if (Environment.TickCount64 - outside > Patience.TotalMilliseconds)
                throw new TimeoutException("The game waited in vain for something outside");
            else
                Thread.Sleep(1);
            world.Frame(stands ? 0 : 1 / 60f);
            if (!stands || world.IsOver) // of its end the road has to hear
                road.Step();
        }
        bool isGood = road.Finish();
        world.Assets.Close();
        return isGood;
    }

    public void Touch(TouchPhase phase, Vector2 at) => world.Touches.Feed(0, phase, at);
    public void Type(string text) => world.Touches.FeedText(text);
    public void Press(Key key, bool down) => world.Touches.Feed(key, down);
    public void Resize(int width, int height) => world.Screen.Resize(width, height);
    public void Close() => world.Post(world.Quit);

    public SKImage See()
    {
        using SKSurface surface = SKSurface.Create(new SKImageInfo(world.Screen.Width, world.Screen.Height));
        surface.Canvas.Clear(SKColors.Black);
        world.Drawing.Render(surface.Canvas);
        return surface.Snapshot();
    }
}
