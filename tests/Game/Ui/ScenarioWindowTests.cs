/*
 * Plays the end scene of scenario 10110 and checks what touches and a skip do to the line being
 * written. The constructor opens the window, runs its StartAnimation_C as a routine and lets a
 * second pass, so that a test begins while the first line is still incomplete. Touches go straight
 * to TouchScenario, and the tests then look at ContentLabel, at the routine's end and at whether
 * the window is still active.
 */
namespace Cairnwake.Tests;

/// <summary>How a scene of the story is read.</summary>
public sealed class ScenarioWindowTests : ScreenTest
{
    readonly UI_ScenarioChatWindow window;
    readonly Routine played;

    public ScenarioWindowTests()
    {
        ScenarioManager.Instance.Parse("Scenario");
        Hub.OpenScenarioWindow(ScenarioManager.Instance.GetScenarioInfo(10110, (int)ScenarioInfo.eTYPE.eEND)!);
        window = Hub.ScenarioChat;
        played = World.Routines.Run(window.StartAnimation_C("", false), Hub.Object);
        Seconds(1);
    }

    [Fact]
    public void A_touch_first_shows_the_whole_line_and_then_the_next_one()
    {
        string typed = window.ContentLabel.Text;
        Assert.StartsWith("The", typed);
        window.TouchScenario();
        Assert.EndsWith("still warm.", window.ContentLabel.Text);
        Assert.NotEqual(typed, window.ContentLabel.Text);
        window.TouchScenario();
        Seconds(9);
        Assert.EndsWith("quickly!", window.ContentLabel.Text);
        Assert.True(Hub.IsScenarioChatWindowActive());
        window.TouchScenario();
        Seconds(0.5f);
        Assert.True(played.IsOver && !Hub.IsScenarioChatWindowActive());
    }

    /// <summary>Also in a battle, where long frames go by in several.</summary>
    [Theory]
    [InlineData(1 / 60f)]
    [InlineData(0.02f)]
    [InlineData(0.05f)]
    public void A_line_is_written_as_quickly_in_a_slow_window(float frame)
    {
        World.Clock.LongestStep = 1 / 60f;
        int before = window.ContentLabel.Text.Length;
        // The 0.2 seconds go by in 12, 10 or 4 frames and must bring 12 characters in each case.
        // Stopping at 0.001 keeps a rounding rest of the subtraction from adding one more frame.
        for (float left = 0.2f; left > 0.001f; left -= frame)
            World.Pass(frame);
        Assert.Equal(before + 12, window.ContentLabel.Text.Length);
    }

    [Fact]
    public void A_scene_can_be_skipped_in_the_middle_of_a_line()
    {
        window.TouchScenario(ScenarioClick.eTYPE.eSKIP);
        Seconds(0.3f);
        Assert.True(played.IsOver && !Hub.IsScenarioChatWindowActive());
    }

    [Fact]
    public void Nobody_begins_a_line_after_the_skip()
    {
        window.TouchScenario();
        window.TouchScenario();
        Frames(4, 0.0167f);
        window.TouchScenario(ScenarioClick.eTYPE.eSKIP);
        Frames(7, 0.0167f);
        // Some 0.12 seconds after the skip the window is still there, so the empty label shows
        // that the next line was not begun.
        Assert.True(Hub.IsScenarioChatWindowActive());
        Assert.Equal("", window.ContentLabel.Text);
    }
}
