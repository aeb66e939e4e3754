/*
 * Builds single pieces of the interface from short layout texts and checks how they behave under
 * passing frames and a scripted finger. Most tests make a layout on the Stage, take the component
 * out of it, and compare its state after a given wait. The waits are part of what is tested: a few
 * frames more or less would find a tab, a counter or a result sequence in another state.
 */
namespace Cairnwake.Tests;

/// <summary>The pieces that screens are put together from.</summary>
public sealed class PieceTests : ScreenTest
{
    /// <summary>
    /// Opening must report to the group, since it is the group that marks one tab as chosen and the
    /// others as not.
    /// </summary>
    sealed class AnyTab : UITabBase
    {
        protected override void Open() => Object.GetAbove<TabGroup>()!.Choose<AnyTab>(tab => tab == this);
    }

    /// <summary>Or a lifted button would hide its own text.</summary>
    [Fact]
    public void A_piece_is_lifted_as_a_whole()
    {
        // The depth given to the piece reaches all its widgets, while the label's own depth of 9
        // keeps the text above the rest at 7.
        SceneObject made = new Layout("<Panel><price_button depth='7' labelText.depth='9' touch='false'/></Panel>").Make(Stage).Child(0);
        Assert.Equal([7, 9, 7, 7], made.AllBelow<Widget>().Select(widget => widget.Depth));
        Assert.False(made.Get<TouchBox>()!.On);
    }

    [Fact]
    public void Tabs_come_in_one_after_another_and_one_is_chosen()
    {
        // At this height 1600 is 320 wider than 1280, which gives 160 on each side.
        World.Screen.Resize(1600, 720);
        Frames(1);
        SceneObject screen = new Layout("""
            <Panel><TabGroup>
                <side_tab is='AnyTab' name='a' at='0,200'/><side_tab is='AnyTab' name='b' at='0,100'/><side_tab is='AnyTab' name='c' hidden='true'/>
            </TabGroup></Panel>
            """).Make(Stage);
        TabGroup group = screen.AllBelow<TabGroup>()[0];
        AnyTab[] tabs = [.. group.Object.AllBelow<AnyTab>(alsoHidden: true)];
        group.Choose<AnyTab>(tab => tab == tabs[0]);
        group.StartAni();
        // Long enough for the first tab to begin to appear, too short for the second.
        Frames(14);
        Assert.True(tabs[0].Get<Widget>()!.Alpha > 0 && tabs[1].Get<Widget>()!.Alpha == 0);

        // Whoever closes the screen now and opens it again finds them all.
        (screen.Active, screen.Active) = (false, true);
        Frames(1);
        float edge = -ScreenManager.Instance.GetAddWidth();
        // The chosen tab stands 20 farther in than the other, and both are fully visible after a
        // single frame.
        Assert.Equal([(edge - 565, 1), (edge - 585, 1)], tabs.Take(2).Select(tab => (tab.Pose.X, tab.Get<Widget>()!.Alpha)));
        Assert.False(tabs[2].Object.Active);

        Finger($"down {edge - 560 + 160},100; up; wait 2"); // the window is 160 wider on this side
        Assert.Equal([false, true, false], tabs.Select(tab => tab.select));
    }

    /// <summary>Holding counts up to the end, where lifting the finger adds nothing.</summary>
    [Fact]
    public void A_counter_counts_while_it_is_held()
    {
        Counter counter = new Layout("<counter/>").Make(Stage).Get<Counter>()!;
        int told = 0;
        counter.Changed += () => told++;
        // Between 1 and 6, starting at 2, so one tap makes 3.
        counter.Load(1, 6, 2);
        Finger("down 51,0; up; wait 1");
        Assert.Equal((3, 1), (counter.Count, told));
        // Three steps while held lead from 3 to 6, and each is told: 1 + 3 = 4.
        Finger("down 51,0; wait 45; up; wait 1"); // at 0.5, 0.6 and 0.7 s
        Assert.Equal((6, 4), (counter.Count, told));
        // At the upper end nothing changes, so nothing is told.
        Finger("down 51,0; wait 60; up; wait 1");
        Assert.Equal((6, 4), (counter.Count, told));
        // The other button takes five steps from 6 down to 1, which brings the count of calls from
        // 4 to 9.
        Finger("down -131,0; wait 120; up; wait 1");
        Assert.Equal((1, 9), (counter.Count, told));
    }

    [Fact]
    public void A_touch_passes_over_the_rest_of_a_result()
    {
        SceneObject screen = new Layout("<Panel><Label name='a' text='a' at='0,50' depth='1'/><Label name='b' text='b' at='0,20' depth='1'/><result_sequence/></Panel>").Make(Stage);
        ResultSequence sequence = screen.AllBelow<ResultSequence>()[0];
        Label[] lines = [.. screen.AllBelow<Label>()];
        int ends = 0;
        // The counter of ends rises only when a run gets past both steps, so a run that is
        // replaced leaves no trace.
        Steps Forge()
        {
            yield return sequence.Pause(1);
            yield return sequence.ShowLines(lines);
            ends++;
        }

        sequence.Play(Forge());
        Seconds(1.1f);
        Assert.Equal((true, false), (lines[0].Object.Active, lines[1].Object.Active));
        sequence.Play(Forge()); // the same once more, while it is still going on
        // After 20 frames the second run is still in its pause of one second. The touch must bring
        // both lines to their final places and let the run end once.
        Finger("wait 20; down 0,0; up; wait 5");
        Assert.Equal((1, false), (ends, sequence.IsPlaying));
        Assert.Equal([(50f, 1f, true), (20f, 1f, true)], lines.Select(line => (line.Pose.Y, line.Alpha, line.Object.Active)));
        // Left on, the box would go on catching touches meant for what lies beneath.
        Assert.False(sequence.Get<TouchBox>()!.On);
    }

    [Fact]
    public void A_material_is_red_while_it_is_short_and_opens_its_page()
    {
        CustomAssetBundleManager.Instance.AllScriptParse();
        MaterialRow row = new Layout("<material_row/>").Make(Stage).Get<MaterialRow>()!;
        UserInfo.Instance.gold = 10;
        row.Load((int)ePAY_TYPE.eGOLD, 1200);
        Assert.Equal(("10/1,200", ColorPalette.UICountRed), (row.labelCnt.Text, row.labelCnt.Colour));
        UserInfo.Instance.gold = 1200;
        // No second Load: the row notices the new amount by itself within a frame, and having
        // exactly 1,200 is enough.
        Frames(1);
        Assert.Equal(("1,200/1,200", ColorPalette.UICountGreen, true), (row.labelCnt.Text, row.labelCnt.Colour, row.IsEnough));
        Finger("down 0,14; up; wait 40");
        Assert.True(Hub.IsDicItemActive());
    }
}
