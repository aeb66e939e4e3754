/*
 * Checks widgets from the outside: pictures by the colours seen at chosen points, the others by
 * feeding touches and keys and reading their state. Most touch tests build their widgets from a
 * layout under Stage, play a line of finger steps and then compare. Screen stands for a game
 * screen that listens to a choice and counts in Heard how often it was told.
 */
namespace Cairnwake.Tests;

public sealed class PictureTests : Painted
{
    // What is seen on the left, on the right, at the top and at the bottom of a picture whose left half is red.
    [Theory]
    [InlineData(Fill.Whole, 0.25f, "red blue red red")]
    [InlineData(Fill.FromLeft, 0.25f, "red - - -")]
    [InlineData(Fill.FromRight, 0.25f, "- blue - -")]
    [InlineData(Fill.FromTop, 0.25f, "- - red -")]
    [InlineData(Fill.FromBottom, 0.25f, "- - - red")]
    [InlineData(Fill.Ring, 0.25f, "- blue - -")]
    [InlineData(Fill.Ring, 0.9f, "red blue - red")]
    [InlineData(Fill.Ring, 1, "red blue red red")]
    public void FillsUp(Fill fill, float amount, string seen)
    {
        Picture picture = NewPicture(NewPanel().Object, "half");
        picture.Fill = fill;
        picture.Amount = amount;
        Assert.Equal(seen, FourSides());
        picture.Pose.Angles = new Vector3(0, 0, 180);
        Draw();
        string[] turned = seen.Split(' ');
        // Half a turn carries the left point (-12, 2) to (12, -2) and the upper one (-4, 12) to
        // (4, -12). What was empty must be empty there too, so the fill turns with the picture.
        Assert.Equal((turned[0] == "-", turned[2] == "-"), (Seen(12, -2) == "000000", Seen(4, -12) == "000000"));
    }

    [Fact]
    public void Flips()
    {
        Picture picture = NewPicture(NewPanel().Object, "half");
        picture.FlipX = true;
        Assert.Equal("blue red blue blue", FourSides());
    }

    /// <summary>
    /// The points lie beside the middle lines to fall clearly on one side. A ring fills clockwise
    /// from the top, and (-4, 12) lies about 342 degrees along it, or 0.95 of the round: still
    /// empty at 0.9, while the left point at 0.78 is filled.
    /// </summary>
    string FourSides()
    {
        Draw();
        return string.Join(" ", new[] { Seen(-12, 2), Seen(12, 2), Seen(-4, 12), Seen(-4, -12) }
            .Select(colour => colour switch { "ff0000" => "red", "0000ff" => "blue", "000000" => "-", _ => colour }));
    }
}

public sealed class WidgetTests : TouchTest
{
    sealed class Screen : Component
    {
        [FromLayout] Choice? choice;

        public int Heard { get; private set; }

        void Chosen()
        {
            Heard++;
            // Must not lead back into Chosen, or the two would call each other without end. Tests
            // that expect one more in Heard rely on it.
            choice!.Choose(choice.Index); // as screens do that store the value and set it again
        }
    }

    Choice NewChoice(string place)
    {
        Choice choice = new Layout($"""
            <Screen name="screen">
                <Widget name="choice" is="Choice" at="{place}" width="100" height="40" padding="0" touch="true" changed="Chosen">
                    <Label name="value"/>
                    <Picture name="list"><Widget name="entry" height="30" touch="true"><Label/></Widget></Picture>
                </Widget>
            </Screen>
            """).Make(Stage).GetBelow<Choice>()!;
        choice.Entries = ["first", "second", "third"];
        return choice;
    }

    int Heard => Stage.GetBelow<Screen>()!.Heard;

    [Theory]
    [InlineData("0,0", -65)]
    [InlineData("0,-300", -235)] // no room below
    public void AChoiceOpensWhereThereIsRoomAndClosesWithAnEntry(string place, int second)
    {
        // The choice is 40 high and an entry 30. Opened below 0,0, the list starts at -20 and its
        // second entry has its middle at -20 - 45 = -65. Opened above 0,-300, the three entries
        // fill -190 to -280, which puts the second at -235.
        Choice choice = NewChoice(place);
        Finger($"down {place}; up");
        Assert.True(choice.IsOpen);
        Finger($"down 0,{second}; up");
        Assert.Equal(("second", 1, false, 1), (choice.Value, choice.Index, choice.IsOpen, Heard));
        Finger($"down {place}; up; down 0,{second}; up");
        Assert.Equal((false, 1), (choice.IsOpen, Heard)); // the same again is no choice
        Finger($"down {place}; up; down 300,0");
        Assert.False(choice.IsOpen);
    }

    /// <summary>Figures have orders of their own above that of their screen.</summary>
    [Fact]
    public void AnOpenListLiesOverAllOfItsScreen()
    {
        Choice choice = NewChoice("0,0");
        // Made later, with an order of its own and large enough to cover the list, it would catch
        // the touch if the open list did not lie above it.
        new Layout("<Panel order='11'><Picture width='400' height='400' touch='true'/></Panel>").Make(Stage);
        choice.Open();
        Finger("down 0,-65; up");
        Assert.Equal("second", choice.Value);
    }

    [Fact]
    public void TheBackKeyClosesAnOpenListFirst()
    {
        Choice choice = NewChoice("0,0");
        choice.Open();
        // The first press closes the list and is used up by that, so nobody else sees the release;
        // the second finds nothing open and gets through.
        foreach (bool isHeard in new[] { false, true })
        {
            World.Touches.Feed(Key.Back, true);
            World.Touches.Feed(Key.Back, false);
            Frames();
            Assert.Equal((false, isHeard), (choice.IsOpen, World.Touches.WasReleased(Key.Back)));
        }
    }

    [Fact]
    public void CodeChoosesWithAndWithoutTellingIt()
    {
        Choice choice = NewChoice("0,0");
        choice.Value = "third";
        Assert.Equal((2, 0), (choice.Index, Heard));
        // Setting Value told nobody, but Choose does, though the index is 2 already. New entries
        // keep the value and look up its index again, without telling.
        choice.Choose("third");
        Assert.Equal((2, 1), (choice.Index, Heard));
        choice.Entries = ["third", "fourth"];
        Assert.Equal((0, 1), (choice.Index, Heard));
        choice.Value = "unknown";
        Assert.Equal((-1, ""), (choice.Index, choice.Value));
    }

    [Theory]
    [InlineData("down 2,0; move 52,0", 0.75f)] // the knob keeps its distance from the finger
    [InlineData("down -50,0", 0.25f)]
    [InlineData("down 50,0; move 900,0", 1)]
    public void ABarIsSetByItsKnobOrNextToIt(string finger, float value)
    {
        Bar bar = new Layout("<Bar name='bar' is='Widget' width='200' height='20' touch='true'><Widget name='knob' width='20' height='20'/></Bar>").Make(Stage).Get<Bar>()!;
        // Not a number must end as 0; a plain clamp would hand it through.
        bar.Value = float.NaN;
        Assert.Equal(0, bar.Value);
        bar.Value = 0.5f;
        // The range is the full width of 200: -50 gives 50 / 200 = 0.25. Taken 2 beside its
        // middle, the knob moves by 50 and gives 0.75, where jumping to the finger would give
        // 0.76.
        Finger(finger);
        Assert.Equal(value, bar.Value, 0.001f);
    }

    [Fact]
    public void APressedButtonGivesWayAndComesBack()
    {
        SceneObject button = new Layout("<Widget name='button' is='PressScale' scale='2' touch='true'/>").Make(Stage);
        Finger("down 0,0; wait 10");
        Assert.Equal(1.9f, button.Pose.Scale.X, 0.001f);
        Finger("up; down 0,0; up; wait 10"); // pressed again on its way back
        Assert.Equal(2, button.Pose.Scale.X);
        Finger("down 0,0; wait 3");
        // Switching it off in the middle of a press brings the full scale back at once, without a
        // frame.
        button.Active = false;
        Assert.Equal(2, button.Pose.Scale.X);
        button.Active = true;
        button.Pose.Scale = new Vector3(0.7f);
        // Pressed while it opens, the button must still end at 1: neither the old 2 nor a scale
        // caught on the way may become its resting size.
        button.Pose.ScaleTo(1, 0.3f); // opens
        Finger("up; down 0,0; up; wait 30");
        Assert.Equal(1, button.Pose.Scale.X);
    }

    [Fact]
    public void APartKeepsItsPlaceInAFrameOfAnySize()
    {
        SceneObject frame = new Layout("""
            <Widget name="frame" width="300" height="200">
                <Widget name="cross" is="Within" from="topright" at="-20,-10"/>
                <Widget name="text" is="Within" inset="10,20,30,40"/>
            </Widget>
            """).Make(Stage);
        Assert.Equal(new Vector3(130, 90, 0), frame.Child(0).Pose.Position);
        frame.Get<Widget>()!.Width = 400;
        Frames();
        Assert.Equal(new Vector3(180, 90, 0), frame.Child(0).Pose.Position);
        Widget text = frame.Child(1).Get<Widget>()!;
        // The insets run left, top, right, bottom: 400 - 10 - 30 = 360 wide and 200 - 20 - 40 =
        // 140 high. The middle shifts by half the difference of opposite sides, (10 - 30) / 2 =
        // -10 and (40 - 20) / 2 = 10.
        Assert.Equal((360, 140, new Vector3(-10, 10, 0)), (text.Width, text.Height, text.Pose.Position));
    }
}
