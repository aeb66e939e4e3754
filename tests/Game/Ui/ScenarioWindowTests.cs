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
        Seconds(0.07f);
        window.TouchScenario(ScenarioClick.eTYPE.eSKIP);
        Seconds(0.12f);
        Assert.True(Hub.IsScenarioChatWindowActive());
        Assert.Equal("", window.ContentLabel.Text);
    }
}
