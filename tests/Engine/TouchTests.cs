/*
 * Checks how touches, wheel and keys turn into presses, clicks, drags, focus and holds. Most tests
 * build objects under the stage, move a finger with Finger and compare what the objects told; Ear
 * notes its calls in Heard, and Hears checks them as one line and empties the list. Trap lets an
 * object change itself in the middle of its own press. Places count from the middle of the stage,
 * and a widget without a size reaches about 50 from its own middle.
 */
using System.Globalization;

namespace Cairnwake.Tests;

public sealed class TouchTests : TouchTest
{
    static readonly PerWorld<List<string>> Heard = new(() => []);

    sealed class Ear : Component
    {
        protected override void Pressed(bool down) => Heard.Value.Add($"{Object.Name} {(down ? "down" : "up")}");
        protected override void Clicked() => Heard.Value.Add($"{Object.Name} click");
        protected override void Dragged(Vector2 by) => Heard.Value.Add($"{Object.Name} drag {by.X},{by.Y}");
        protected override void DragEnded() => Heard.Value.Add($"{Object.Name} dropped");
    }

    /// <summary>Does something to its object when it is pressed.</summary>
    sealed class Trap : Component
    {
        public string Does { get; set; } = "";

        protected override void Pressed(bool down)
        {
            if (!down)
                return;
            if (Does == "off")
                Get<TouchBox>()!.On = false;
            else if (Does == "hide")
                Object.Active = false;
            else if (Does == "destroy")
                Object.Destroy();
            else if (Does == "spend")
                World.Touches.SpendClick(Object);
        }
    }

    SceneObject Make(string xml) => new Layout(xml).Make(Stage);

    void Hears(string expected)
    {
        Assert.Equal(expected, string.Join("; ", Heard.Value));
        Heard.Value.Clear();
    }

    /// <summary>
    /// A move of 5,3 still clicks, while 20 is a drag: the first one tells the whole way since the
    /// press, and no click follows. At 52 the finger has left the widget, so there is no click
    /// either. A second down ends the first press without a click.
    /// </summary>
    [Theory]
    [InlineData("down 0,0; up", "a down; a up; a click")]
    [InlineData("+down 0,0; up; wait 1", "a down; a up; a click")]
    [InlineData("down 0,0; move 5,3; up", "a down; a up; a click")]
    [InlineData("down 0,0; move 5,0; move 20,0; move 20,5; move 0,0; up", "a down; a drag 20,0; a drag 0,5; a drag -20,-5; a up; a dropped")]
    [InlineData("down 45,0; move 52,0; up", "a down; a up")]
    [InlineData("down 0,0; cancel", "a down; a up")]
    [InlineData("down 0,0; down 0,0; up", "a down; a up; a down; a up; a click")]
    [InlineData("down 200,0; move 0,0; up", "")]
    public void WhatAFingerSays(string finger, string heard)
    {
        Make("<Widget name='a' is='Ear' touch='true'/>");
        Finger(finger + "; wait 1");
        Hears(heard);
    }

    /// <summary>
    /// Whatever the press did, its up still comes but no click; a destroyed object hears nothing
    /// more.
    /// </summary>
    [Theory]
    [InlineData("off", "a down; a up")]
    [InlineData("hide", "a down; a up")]
    [InlineData("destroy", "a down")]
    [InlineData("spend", "a down; a up")]
    public void APressEndsCleanlyWhateverItDid(string does, string heard)
    {
        Make($"<Widget name='a' is='Ear Trap' does='{does}' touch='true'/>");
        Finger("down 0,0; up");
        Hears(heard);
    }

    /// <summary>
    /// Panels are compared before widgets, so a depth of 5 loses to a panel of depth 1. Among
    /// equals, the nearer or later one wins. An object that is fully transparent, hidden, scaled to
    /// 0 on an axis or clipped away here lets the touch through; an alpha of 0.01 is enough to take
    /// it.
    /// </summary>
    [Theory]
    [InlineData("depth='1'", "", "one")]
    [InlineData("", "", "two")] // made later
    [InlineData("depth='1' alpha='0'", "", "two")]
    [InlineData("depth='1' alpha='0.01'", "", "one")]
    [InlineData("depth='1' hidden='true'", "", "two")]
    [InlineData("depth='1' scale='0'", "", "two")]
    [InlineData("depth='1' scale='1,0,1'", "", "two")]
    [InlineData("at='0,0,-1'", "", "one")]
    [InlineData("depth='1' at='100,0'", "", "two")]
    [InlineData("", "alpha='0'", "one")]
    [InlineData("depth='5'", "is='Panel Ear' Panel.depth='1'", "two")]
    [InlineData("", "is='Panel Ear' clip='10,10,10,10'", "one")]
    public void OnlyTheFrontMostIsTouched(string one, string two, string touched)
    {
        Make($"<Widget name='one' {(one.Contains("is=") ? "" : "is='Ear'")} touch='true' {one}/>");
        Make($"<Widget name='two' {(two.Contains("is=") ? "" : "is='Ear'")} touch='true' {two}/>");
        Finger("down 0,0");
        Hears($"{touched} down");
    }

    [Fact]
    public void TheFocusMovesBeforeThePress()
    {
        SceneObject a = Make("<Widget name='a' is='Ear' touch='true'/>");
        World.Touches.FocusMoved += (from, to) => Heard.Value.Add($"from {from.Alive()?.Name ?? "none"} to {to.Alive()?.Name ?? "none"}");
        Finger("down 0,0; up; down 300,0; up");
        // The press at 300 meets nothing, so it only takes the focus away.
        Hears("from none to a; a down; a up; a click; from a to none");
        Finger("down 0,0; up");
        Heard.Value.Clear();
        a.Destroy();
        Assert.True(World.Touches.Focus == null);
    }

    [Fact]
    public void AHoldRefusesTouchesAndTheBackKeyAndEndsWithItsRoutine()
    {
        Make("<Widget name='a' is='Ear' touch='true'/>");
        Finger("down 0,0");
        // The hold begins while the finger is down: the object still hears its up, but no click.
        Routine held = Stage.Get<Camera>()!.Run(Hold());
        Finger("up; down 0,0; up");
        Hears("a down; a up");
        World.Touches.Feed(Key.Back, true);
        Frames();
        World.Touches.Feed(Key.Back, false);
        Frames();
        Assert.False(World.Touches.WasReleased(Key.Back));
        // Stopping the routine leaves its using block, and that ends the hold long before the 100
        // s are over.
        held.Stop();
        Finger("down 0,0; up");
        Hears("a down; a up; a click");
        World.Touches.Feed(Key.Back, true);
        World.Touches.Feed(Key.Back, false);
        Frames();
        Assert.True(World.Touches.WasReleased(Key.Back));

        Steps Hold()
        {
            using (Stage.Get<TouchCamera>()!.Hold())
                yield return Wait.Game(100);
        }
    }

    [Fact]
    public void TwoFingersPinchLikeTheWheel()
    {
        World.Touches.FeedWheel(-2);
        Frames();
        Assert.Equal(-2, World.Touches.Wheel);
        Finger("+down -100,0");
        Finger("down 100,0", id: 1);
        // The plus puts both moves into one frame, so that the wheel tells the whole pinch at
        // once.
        Finger("+move -50,0");
        Finger("move 50,0", id: 1);
        // The distance goes from 200 to 100, and at a factor of 1.1 a turn that is ln 0.5 / ln 1.1
        // = -7.27.
        Assert.Equal(-7.27f, World.Touches.Wheel, 2); // a tenth smaller each turn, until half is left
        Frames();
        Assert.Equal(0, World.Touches.Wheel);
    }

    [Fact]
    public void AQuietFrameAllocatesNothing()
    {
        Make("<Widget name='a' is='Ear PressScale DragOn' touch='true'/>");
        Make("<ScrollArea name='list' is='Panel' clip='-50,-50,100,100'/>");
        // The wait lets the press and what it set in motion settle; the finger stays down while
        // the frames are measured.
        Finger("down 0,0; wait 60");
        AllocatesNothing(() => Frames(100));
    }

    /// <summary>A list in a window lies over the window, wherever that is raised to.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("depth='601'")]
    public void APanelLiesOverTheOneThatItIsIn(string depth)
    {
        SceneObject window = Make($"<Panel order='1' depth='600'><Picture touch='true'/><Panel {depth}><Picture name='a' is='Ear' touch='true' depth='1'/></Panel></Panel>");
        Finger("down 0,0; up");
        Hears("a down; a up; a click");
        // This is far above the inner panel's own depth, yet the inner one must stay in front.
        window.Get<Panel>()!.Depth = 21000;
        Finger("down 0,0; up");
        Hears("a down; a up; a click");
    }

    /// <summary>It gives way, so its edge leaves the finger.</summary>
    [Theory]
    [InlineData("down 49,0; wait 10; up", "a down; a up; a click")]
    [InlineData("down 49,0; wait 10; +move 53,0; up", "a down; a up")]
    public void AButtonIsPressedAtItsEdgeToo(string finger, string heard)
    {
        // Would take the touch if the shrunken button let it through. A finger at 49 must still
        // count by the button's full size, while 53 lies outside that too.
        Make("<Picture name='behind' touch='true' width='400' height='400'/>");
        Make("<Picture name='a' is='Ear PressScale' touch='true' depth='1'/>");
        Finger(finger);
        Hears(heard);
    }

    [Theory]
    [InlineData("down 0,0; wait 31; up", 3)] // at 0.3, 0.4 and 0.5 s
    [InlineData("down 0,0; wait 10; up", 0)]
    public void AHoldRepeatsAndItsEndIsAClick(string finger, int repeated)
    {
        HoldToRepeat hold = Make("<Widget name='a' is='HoldToRepeat' first='0.3' touch='true'/>").Get<HoldToRepeat>()!;
        int steps = 0, clicks = 0;
        hold.Repeated += () => steps++;
        hold.Get<TouchBox>()!.WhenClicked += () => clicks++;
        Finger(finger + "; wait 60");
        // Repeating does not use up the click: either way the hold ends with one.
        Assert.Equal((repeated, 1), (steps, clicks));
    }

    [Fact]
    public void AHoldCanRepeatFasterAndFaster()
    {
        HoldToRepeat hold = Make("<Widget name='a' is='HoldToRepeat' first='0.3' next='0.3' quicker='0.02' touch='true'/>").Get<HoldToRepeat>()!;
        List<double> steps = [];
        hold.Repeated += () => steps.Add(Math.Round(World.Clock.Game, 2));
        // The plus keeps Finger from running a frame of its own, so time passes in steps of 1 ms
        // alone.
        Finger("+down 0,0");
        Frames(2700, 0.001f);
        // The gap is 0.3 twice, then 0.02 shorter each time, 0.28, 0.26 and so on, until it stays
        // at 0.08: 2.5, 2.58, 2.66.
        Assert.Equal([0.3, 0.6, 0.88, 1.14, 1.38, 1.6, 1.8, 1.98, 2.14, 2.28, 2.4, 2.5, 2.58, 2.66], steps);
    }

    /// <summary>
    /// The ring stands at 0.17 after a wait of 15 frames and at 0.44 after 20, about 0.055 more a
    /// frame, so it is full well within 40 and opens with the finger still down. Letting go earlier
    /// is a click; a move of 10 gives up both.
    /// </summary>
    [Theory]
    [InlineData("down 0,0; wait 20; up", "1 0.44 none; click")]
    [InlineData("down 0,0; wait 40; up", "1 0.94 none; opened")]
    [InlineData("down 0,0; wait 5; up", "click")]
    [InlineData("down 0,0; wait 15; move 0,10; wait 40; up", "1 0.17 none")]
    public void AHoldOpensWhenItsRingIsFull(string finger, string heard)
    {
        Make("<ScrollArea name='list' is='Panel' clip='-100,-100,200,200'><Bar name='a' is='Widget DragOn HoldToOpen' touch='true'/></ScrollArea>");
        HoldToOpen hold = Stage.Find("list/a")!.Get<HoldToOpen>()!;
        List<string> all = [];
        float last = -1;
        World.Touches.Holding += (held, part) =>
        {
            // No object is held once the ring goes away, so this notes the last part told before
            // that, such as 0.94 just before it is full.
            if (held == null)
                all.Add($"{(last > 0 ? 1 : 0)} {last.ToString("0.##", CultureInfo.InvariantCulture)} none");
            last = part;
        };
        hold.Opened += () => all.Add("opened");
        hold.Get<TouchBox>()!.WhenClicked += () => all.Add("click");
        Finger(finger);
        Assert.Equal(heard, string.Join("; ", all));
    }
}
