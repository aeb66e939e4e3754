/*
 * Checks scrolling by finger, wheel, bar and code, and the lists that show many entries with few
 * rows. The tests build a layout below Stage, act on it through Finger, FeedWheel or direct calls,
 * and let frames pass where something glides or springs back. The place of an area is its Pose: Y
 * grows as the content goes up, X falls as it goes left, and the content's length less the
 * window's is the farthest rest. RowList places its rows by a fixed cell, SuperScrollTableWrapper
 * by the size its callback gives them.
 */
namespace Cairnwake.Tests;

public sealed class ScrollTests : TouchTest
{
    // A window of 200 by 200 units over ten rows of 50.
    ScrollArea Area(string more = "")
    {
        // Row i covers 100 - 50i down to 50 - 50i, so ten rows reach from 100 to -400 and the area
        // can scroll 300.
        string rows = string.Concat(Enumerable.Range(0, 10).Select(i => $"<Picture name='row{i}' at='0,{75 - 50 * i}' width='200' height='50' is='DragOn' touch='true'/>"));
        return new Layout($"<ScrollArea name='list' is='Panel' clip='-100,-100,200,200' {more}>{rows}</ScrollArea>").Make(Stage).Get<ScrollArea>()!;
    }

    [Fact]
    public void FollowsTheFingerGlidesAndComesToRest()
    {
        ScrollArea area = Area();
        int clicks = 0;
        area.Object.Find("row1")!.Get<TouchBox>()!.WhenClicked += () => clicks++;
        // The press lands on row1, which covers 50 down to 0, but turns into a drag, so no click
        // may be counted.
        Finger("down 0,20; move 0,40; move 0,60");
        // ClipOffset takes the move back, so that the window stays in place while the content goes
        // up.
        Assert.Equal((40, -40), (area.Pose.Y, area.Get<Panel>()!.ClipOffset.Y));
        Finger("move 0,80; up");
        float let = area.Pose.Y;
        Frames(10);
        Assert.True(area.Pose.Y > let + 50, "it glides on");
        Frames(300);
        Assert.Equal(300, area.Pose.Y);
        Assert.Equal(1, area.Amount.Y);
        Assert.Equal(0, clicks);
        Finger("down 0,0; up");
        Assert.Equal(default, area.Speed);
    }

    /// <summary>
    /// In the second row the first move starts at the end and counts in full, the next starts past
    /// it and counts half: -100 - 50 = -150. The single move of 400 starts inside and counts in
    /// full. Overshoot is the way back, here 300 - 400 = -100.
    /// </summary>
    [Theory]
    [InlineData("down 0,0; move 0,40; move 0,30", 30, 0, 30)]
    [InlineData("down 0,0; move 0,-100; move 0,-200", -150, 150, 0)] // past its end it follows half of the way
    [InlineData("down 0,0; move 0,400", 400, -100, 300)]
    [InlineData("down 0,0; move 50,0", 0, 0, 0)]
    public void SpringsBackFromPastItsEnd(string finger, float dragged, float overshoot, float rest)
    {
        ScrollArea area = Area();
        area.LetGo += () => Told.Add($"{area.Overshoot.Y}");
        // The wait lets the finger come to rest before it is lifted, so that no glide is mixed
        // into the result.
        Finger(finger + "; wait 20");
        Assert.Equal(dragged, area.Pose.Y);
        Finger("up");
        Tells($"{overshoot}");
        Frames(120);
        Assert.Equal(new Vector3(0, rest, 0), area.Pose.Position);
    }

    [Fact]
    public void TheWheelScrollsTheListUnderTheMouse()
    {
        ScrollArea area = Area();
        World.Touches.FeedWheel(-1, Stage.Get<Camera>()!.ToScreen(new Vector3(0, 0, 0)));
        Frames();
        // The area uses the wheel up, so 0 is left for others. The second point lies above the
        // window, and there the -1 remains.
        Assert.Equal(0, World.Touches.Wheel);
        Frames(120);
        Assert.InRange(area.Pose.Y, 90, 120);
        World.Touches.FeedWheel(-1, Stage.Get<Camera>()!.ToScreen(new Vector3(0, 200, 0)));
        Frames();
        Assert.Equal(-1, World.Touches.Wheel);
    }

    [Fact]
    public void CodeMovesItAtOnceAndABarShowsIt()
    {
        SceneObject screen = new Layout("""
            <Object name="screen">
                <ScrollArea name="list" is="Panel" clip="-100,-100,200,200" verticalBar="../bar"><Picture name="all" at="0,-100" width="200" height="400"/></ScrollArea>
                <Bar name="bar" is="Widget" at="120,0" width="10" height="200" runs="FromTop" touch="true"><Widget name="knob" width="10"/></Bar>
            </Object>
            """).Make(Stage);
        ScrollArea area = screen.Find("list")!.Get<ScrollArea>()!;
        Bar bar = screen.Find("bar")!.Get<Bar>()!;
        Widget knob = screen.Find("bar/knob")!.Get<Widget>()!;
        // The picture reaches from 100 to -300, twice the window, so the knob is half of the bar:
        // 200 * 200 / 400 = 100. At value 0 it touches the top, which puts its middle at 50.
        Assert.Equal((0, 100, 50), (bar.Value, knob.Height, knob.Pose.Y));
        area.Move(new Vector2(0, 100));
        Assert.Equal((0.5f, 0), (bar.Value, knob.Pose.Y));
        // The knob has 50 left to run and the finger goes 100, so the value stops at 1, where the
        // area is at 400 - 200 = 200.
        Finger("down 120,0; move 120,-100; up");
        Assert.Equal((1, 200), (bar.Value, area.Pose.Y));
        area.CanDrag = false;
        area.Reset();
        area.Drag(new Vector2(0, 50));
        Assert.Equal((0, 0), (bar.Value, area.Pose.Y));
    }

    [Fact]
    public void AListOfAnyLengthNeedsFewRows()
    {
        RowList list = new Layout("""
            <ScrollArea name="list" is="Panel RowList" clip="-100,-100,200,200" cell="100,50" columns="2">
                <Picture name="row" at="-50,75" width="100" height="50"/>
            </ScrollArea>
            """).Make(Stage).Get<RowList>()!;
        ScrollArea area = list.Get<ScrollArea>()!;
        int filled = 0;
        list.Fill = (row, index) =>
        {
            filled++;
            row.Name = $"{index}";
        };
        list.Resize(1001);
        string Shown() => $"{list.Rows[0].Name}-{list.Rows[^1].Name}";
        // Four lines of 50 fill the window and one more covers a part line: 5 lines of 2 make 10
        // rows.
        Assert.Equal("0-9", Shown());
        Assert.Equal(10, filled);
        area.Move(new Vector2(0, 60));
        Assert.Equal("2-11", Shown());
        Assert.Equal(12, filled);
        Assert.Equal(new Vector3(50, 75 - 250, 0), list.Rows[^1].Pose.Position);
        area.Amount = new Vector2(0, 1);
        Assert.Equal("994-1000", Shown());
        Assert.Equal(11, area.Object.ChildCount); // the model and its rows
        list.Resize(7);
        Assert.Equal("0-6", Shown());
        Assert.Equal(0, area.Pose.Y);
        list.Resize(100, 40);
        Assert.Equal("40-49", Shown());
        filled = 0;
        list.Refill();
        Assert.Equal(10, filled);
        list.Resize(-1);
        Assert.Empty(list.Rows);
    }

    [Fact]
    public void AListThatScrollsSidewaysGrowsToTheRight()
    {
        RowList list = new Layout("""
            <ScrollArea name="list" is="Panel RowList" scrolls="horizontal" clip="-100,-50,200,100" cell="50,50" columns="2">
                <Picture name="row" at="-75,25" width="50" height="50"/>
            </ScrollArea>
            """).Make(Stage).Get<RowList>()!;
        list.Fill = (row, index) => row.Name = $"{index}";
        list.Resize(101);
        string Shown() => $"{list.Rows[0].Name}-{list.Rows[^1].Name}";
        Assert.Equal("0-9", Shown());
        // Here columns counts the entries one below the other: the index runs down before it goes
        // right.
        Assert.Equal([new(-75, 25, 0), new(-75, -25, 0), new(-25, 25, 0)], list.Rows.Take(3).Select(row => row.Pose.Position));
        list.Get<ScrollArea>()!.Move(new Vector2(-60, 0));
        Assert.Equal("2-11", Shown());
        list.GoTo(50);
        Assert.Equal("50-59", Shown());
        list.GoTo(1000);
        // 101 entries take 51 columns, 2550 wide, so the farthest start is 2350, which is column
        // 47 and entry 94.
        Assert.Equal("94-100", Shown());
    }

    /// <summary>
    /// Whatever way leads there, the window shows what it would if all entries were laid end to end. The picture in a row
    /// follows its size, and the grid moves the area while rows are filled.
    /// </summary>
    [Theory]
    [InlineData(1000, 0)]
    [InlineData(1000, 0, 60, 60, 60, 60, -40, -40)]
    [InlineData(1000, 0, 9000, -20, 30)]
    [InlineData(1000, 0, 1_000_000, -60)]
    [InlineData(1000, 0, 1_000_000, -1_000_000, 90)]
    [InlineData(1000, 1)]
    [InlineData(1000, 1, -150, -1_000_000)]
    [InlineData(6, 0, 1_000_000)]
    [InlineData(2, 1, 60)]
    [InlineData(0, 1, 60)]
    [InlineData(-3, 0)]
    public void RowsAsLongAsWhatTheyShowFillTheWindow(int count, int progress, params int[] moves)
    {
        const int Gap = 4, Window = 200, MostRows = 10;
        int[] lengths = [.. Enumerable.Range(0, Math.Max(0, count)).Select(i => 30 + i * 37 % 50)];
        // A gap lies between entries but not after the last, hence the one taken off. Six entries
        // give 335 + 24 - 4 - 200 = 155; two or none would give less than 0, which means no
        // scrolling.
        int most = Math.Max(0, lengths.Sum(length => length + Gap) - Gap - Window);
        foreach (Scroll way in new[] { Scroll.Vertical, Scroll.Horizontal })
        {
            bool isSideways = way == Scroll.Horizontal;
            SuperScrollTableWrapper list = new Layout($"""
                <ScrollArea is="Panel SuperScrollTableWrapper" scrolls="{way}" clip="-100,-100,200,200" padding="{Gap}">
                    <Widget name="row" touch="true" hidden="true"><Picture is="Within" inset="0,0,0,0"/><Grid/></Widget>
                </ScrollArea>
                """).Make(Stage).Get<SuperScrollTableWrapper>()!;
            ScrollArea area = list.ScrollView;
            list.SetRefreshCallback((row, index) =>
            {
                // The name carries the index, which Seen reads back.
                row.Name = $"{index}";
                Widget size = row.Get<Widget>()!;
                (size.Width, size.Height) = isSideways ? (lengths[index], Window) : (Window, lengths[index]);
            });
            list.SetClickCallback((_, index) => Told.Add($"{index}"));
            list.SpawnNewList(area.Object.Find("row"), count, progress);
            int at = progress * most;
            Assert.Equal(Expected(at), Seen());
            foreach (int move in moves)
            {
                area.Move(isSideways ? new Vector2(-move, 0) : new Vector2(0, move));
                // Gives an area moved past its end the time to spring back, as the Clamp below
                // expects.
                Frames(120);
                at = Math.Clamp(at + move, 0, most);
                Assert.Equal(Expected(at), Seen());
            }
            Assert.InRange(area.Object.ChildCount, 1, 1 + MostRows);
            Finger("down 0,0; up");
            // The click falls on the middle of the window, 100 from its edge. If a gap lies there
            // or the list is empty, no row is told.
            Tells([.. Expected(at).Where(row => row.Start < Window / 2 && row.Start + lengths[row.Index] > Window / 2).Select(row => $"{row.Index}")]);
            // One entry is shorter than the window, so even progress 1 leaves it at the start.
            list.Resize(Math.Min(1, count), 1);
            Assert.Equal(Expected(0).Take(1), Seen());
            list.Resize(count, progress);
            Assert.Equal(Expected(progress * most), Seen());
            area.Object.Destroy();

            // Start is measured from the window's top at 100 or its left at -100. Rows kept out of
            // sight are dropped, and the rest sorted, so that the order of the children does not
            // matter.
            List<(int Index, float Start)> Seen() => [.. area.Object.Children.ToArray().Where(row => row.Active).Select(row =>
            {
                Area covered = row.Get<Widget>()!.Area;
                Vector3 corner = row.Pose.PointToWorld(new Vector3(covered.X, covered.Top, 0));
                return (int.Parse(row.Name), isSideways ? corner.X + Window / 2 : Window / 2 - corner.Y);
            }).Where(row => IsSeen(row.Item1, row.Item2)).Order()];
        }

        // An entry starts where those before it end, gaps included: entry 2 at 34 + 71 = 105, or
        // at 45 after a move of 60.
        List<(int Index, float Start)> Expected(int at) =>
            [.. lengths.Select((_, i) => (i, (float)lengths.Take(i).Sum(length => length + Gap) - at)).Where(row => IsSeen(row.i, row.Item2))];

        bool IsSeen(int index, float start) => start < Window && start + lengths[index] > 0;
    }

    [Fact]
    public void AListWithoutRowsOrWithoutContentIsNoFault()
    {
        SuperScrollTableWrapper list = new Layout("""<ScrollArea is="Panel SuperScrollTableWrapper" clip="-100,-100,200,200"><Picture name="row" hidden="true"/></ScrollArea>""")
            .Make(Stage).Get<SuperScrollTableWrapper>()!;
        SceneObject row = list.Object.Find("row")!;
        list.SpawnNewList(null, 5, 1);
        Assert.Equal((5, 1), (list.DataSize, list.Object.ChildCount));
        list.SpawnNewList(row, 5, 1);
        Assert.Equal(5, list.Object.Children.ToArray().Count(made => made.Active));

        // What tells that nothing is there has to be seen, wherever the list was before.
        SceneObject note = new Layout("<Picture at='0,50'/>").Make(list.Object);
        note.Active = false;
        list.Resize(1000, 0);
        list.ScrollView.Move(new Vector2(0, 3000));
        Frames(60);
        list.Resize(0, 0);
        note.Active = true;
        Frames(120);
        // The list was far down before. The note, placed at 50 in the area, stands at 50 in the
        // world only if Resize(0, 0) brought the area back to 0.
        Assert.Equal(50, note.Pose.WorldPosition.Y);
        note.Destroy();

        // With 0 no row may be made, so only the model is left as a child. The note had to go
        // first to keep that count right.
        list.maxItemCount = 0;
        list.SpawnNewList(row, 5, 1);
        Assert.Equal((5, 1), (list.DataSize, list.Object.ChildCount));
    }

    [Fact]
    public void AGridClosesTheGapOfAHiddenChild()
    {
        SceneObject grid = new Layout("<Grid name='grid' cell='10,20' perLine='2'><Object name='a'/><Object name='b'/><Object name='c'/><Object name='d'/></Grid>").Make(Stage);
        string Places() => string.Join(" ", grid.Children.ToArray().Where(child => child.Active).Select(child => $"{child.Name}{child.Pose.X},{child.Pose.Y}"));
        Assert.Equal("a0,0 b10,0 c0,-20 d10,-20", Places());
        grid.Child(1).Active = false;
        Frames();
        Assert.Equal("a0,0 c10,0 d0,-20", Places());
        grid.Child(0).Destroy();
        // Closes the gap at once, without the frame that was let pass above.
        grid.Get<Grid>()!.LayOut();
        Assert.Equal("c0,0 d10,0", Places());
    }
}
