/*
 * Checks effects that are written as text: how long they last, which texts are refused, where
 * their pieces appear and move, and how named states switch parts on and off. The constructor
 * writes a bundle with one white shape to a temporary file and opens it in the World, so the shape
 * is there before a test runs. Tests then make an effect from its text, step the clock with
 * Frames, call Draw and look at single points with Seen. Dispose removes the file again.
 */
using System.Text;
using SkiaSharp;

namespace Cairnwake.Tests;

public sealed class EffectTests : Painted
{
    readonly string file = Path.GetTempFileName();

    /// <summary>The shape "dot" is a white square of 4 by 4 round its middle.</summary>
    public EffectTests()
    {
        using SKSurface drawn = SKSurface.Create(new SKImageInfo(8, 8, SKColorType.Rgba8888, SKAlphaType.Premul));
        drawn.Canvas.Clear(SKColors.White);
        using SKImage image = drawn.Snapshot();
        // The atlas entry is named fx-dot, while the effect texts ask for it as shape=dot.
        BundleFile.Write(file,
        [
            ("atlas", "effects", Encoding.UTF8.GetBytes("fx-dot\t2\t2\t4\t4\t1\t2\t2\t0\t0\t0\t0\n")),
            ("image", "effects", image.Encode(SKEncodedImageFormat.Png, 100).ToArray()),
        ]);
        Assert.NotNull(World.Assets.OpenBundle("effects", file));
    }

    /// <summary>
    /// Starts and returns the first part only, which hangs below the object that Make built; tests
    /// reach that object through the part's Parent.
    /// </summary>
    static Effect Play(string text, SceneObject? parent = null)
    {
        Effect effect = new EffectData(text).Make(parent).AllBelow<Effect>()[0];
        effect.Play();
        return effect;
    }

    /// <summary>Skills wait for these numbers.</summary>
    [Theory]
    [InlineData("time=0.5", 0.5f, false)]
    [InlineData("time=0.5 delay=0.2 over=0.1", 0.8f, false)]
    [InlineData("time=0.5 delay=0.2 after=0.3", 1, false)]
    [InlineData("time=0.5 over=0.2 time=0.3 all*2 pace*2", 0.25f, false)]
    [InlineData("time=0.5 \n time=0.2 delay=0.6", 0.8f, false)]
    [InlineData("time=0.5 loop", 0.5f, true)]
    [InlineData("time=0.5 every=2 loop", 2, true)]
    [InlineData("time=0.5 loop once", 0.5f, false)]
    public void TheLengthOfAnEffect(string text, float seconds, bool loops)
    {
        // Delay, over, after and time add up: 0.5 + 0.2 + 0.1 = 0.8. A later time replaces an
        // earlier one and pace divides, so (0.3 + 0.2) / 2 = 0.25. Of several lines the longest
        // counts, and every=2 sets the length of a round.
        EffectData data = new(text);
        Assert.Equal(seconds, data.Duration, 4);
        Assert.Equal(loops, data.Loops);
        // Nobody draws it, and the game runs at double speed.
        SceneObject made = data.Make();
        List<Effect> parts = made.AllBelow<Effect>();
        Assert.DoesNotContain(parts, part => part.IsPlaying);
        parts.ForEach(part => part.Play());
        World.Clock.Speed = 2;
        // At double speed this step ends 0.02 game seconds before the end, and the next one goes
        // 0.04 further, just past it.
        Frames(1, seconds / 2 - 0.01f);
        Assert.Contains(parts, part => part.IsPlaying);
        Frames(1, 0.02f);
        Assert.Equal(loops, parts.Exists(part => part.IsPlaying));
    }

    /// <summary>
    /// The text is checked in the constructor, so a mistake shows there and not when the effect is
    /// made or played. A time of 0 is refused as well.
    /// </summary>
    [Theory]
    [InlineData("tme=0.5")]
    [InlineData("time=soon")]
    [InlineData("time=0")]
    [InlineData("at=5")]
    [InlineData("size=1,2")]
    [InlineData("colour=red")]
    [InlineData("grow*x")]
    [InlineData("spinning")]
    public void WordsWithoutMeaning(string text) => Assert.Throws<InvalidDataException>(() => new EffectData(text));

    [Fact]
    public void PiecesAppearFlyAndVanish()
    {
        Effect effect = Play("shape=dot colour=00ff00 time=1 delay=0.5 at=10,0 move=20,0 after=0.5");
        effect.Pose.Object.Parent!.Pose.X = -20;
        Draw();
        Assert.Equal("000000", Seen(-10, 0));
        // Delay and after together hold the piece back for 1 second. It starts at -20 + 10 = -10
        // and covers 20 in its 1 second, so half a second later it is at 0.
        Frames(1, 1.01f);
        Draw();
        Assert.Equal("00ff00", Seen(-10, 0));
        Frames(1, 0.5f);
        effect.Tint = new Colour(1, 0.5f, 1);
        Draw();
        Assert.Equal(("000000", "008000"), (Seen(-10, 0), Seen(0, 0)));
        effect.Pause();
        Frames(1, 5);
        Draw();
        Assert.Equal("008000", Seen(0, 0));
        effect.Play();
        Frames(1, 0.51f);
        Draw();
        Assert.Equal("000000", Seen(10, 0));
    }

    [Fact]
    public void SomePiecesStayWhereTheyAppeared()
    {
        SceneObject walker = new("walker");
        Play("shape=dot count=2 time=1 over=1 stays \n shape=dot time=1 at=0,20", walker);
        Draw();
        walker.Pose.X = 30;
        // Two pieces over 1 second means that the second appears while the walker is at 30; the
        // first stays at 0.
        Frames(1, 0.6f);
        Draw();
        Assert.Equal(("ffffff", "ffffff"), (Seen(0, 0), Seen(30, 0)));
        walker.Pose.X = 50;
        Draw();
        Assert.Equal(("ffffff", "ffffff", "000000"), (Seen(0, 0), Seen(30, 0), Seen(50, 0)));
    }

    [Fact]
    public void TheSameSeedLooksTheSame()
    {
        Effect effect = Play("shape=dot count=30 area=120,60 time=1");
        string Whole() => string.Join("", Enumerable.Range(0, 128 * 72).Select(i => Seen(i % 128 - 64, i / 128 - 35)[0]));
        Draw();
        string first = Whole();
        effect.Stop();
        effect.Play();
        Draw();
        Assert.NotEqual(first, Whole());
        // Playing again moved the seed on by one, so one back must give the first picture.
        effect.Seed--;
        Draw();
        Assert.Equal(first, Whole());
    }

    /// <summary>Setting a value leads to the state of that name; what belongs to another one is not shown.</summary>
    [Fact]
    public void StatesByNameAndByValue()
    {
        SceneObject made = new EffectData("time=1 \n in=Turn=2 time=0.4 loop \n in=Turn=1 time=0.6 loop").Make();
        EffectStates states = made.Get<EffectStates>()!;
        List<Effect> parts = made.AllBelow<Effect>();
        string Playing() => string.Join(' ', parts.Select(part => part.IsPlaying ? "on" : "off"));
        // All parts are started first, so states.Play has to stop the part of the other state
        // itself.
        parts.ForEach(part => part.Play());
        states.Play();
        Assert.Equal(("Turn=2", 1f, "on on off"), (states.State, states.Length, Playing()));
        Frames(1, 0.5f);
        Assert.False(states.IsOver);
        Frames(1, 0.5f);
        Assert.True(states.IsOver);
        states.Set("Turn", 1);
        Assert.Equal(("Turn=1", false, "off off on"), (states.State, states.IsOver, Playing()));
        // Values without a state of that name leave the current state as it is.
        states.Set("Turn", 7);
        states.Set("Turn", true);
        Assert.Equal("Turn=1", states.State);
    }

    [Fact]
    public void ASweepOverTheMapAllocatesNothing()
    {
        for (int i = 0; i < 60; i++)
            Play("shape=dot count=8 out=30 time=1 along loop \n shape=dot time=1 loop").Object.Parent!.Pose.X = i;
        using SKSurface surface = SKSurface.Create(new SKImageInfo(128, 72));
        SKCanvas canvas = surface.Canvas;
        void Run()
        {
            for (int i = 0; i < 20; i++)
            {
                World.Frame(1 / 60f);
                World.Drawing.Render(canvas);
            }
        }
        // A first run lets buffers that are made once be made before allocations are counted.
        Run();
        AllocatesNothing(Run);
    }

    public override void Dispose()
    {
        // The World goes first, since it has opened the bundle that is then deleted.
        base.Dispose();
        File.Delete(file);
    }
}
