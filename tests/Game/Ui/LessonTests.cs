using static Cairnwake.Game.UserInfo.eTUTORIAL_FLAG;

namespace Cairnwake.Tests;

/// <summary>What the guide of the town does with touches, and when it lets a player go.</summary>
public sealed class LessonTests : TownTest
{
    public LessonTests() => ScenarioManager.Instance.Parse("Scenario");

    static MainMenuTutorial Guide => Hub.MainMenuTutorial;

    /// <summary>A finger that is still down from before doesn't count, nor does one beside the place.</summary>
    [Theory]
    [InlineData(0.2f, "down 200,100; up", true)]
    [InlineData(0.4f, "down 200,100; up", false)]
    [InlineData(0.4f, "down 320,100; up", true)]
    public void It_waits_for_a_touch_on_its_place(float seconds, string touch, bool waits)
    {
        Guide.Init();
        Guide.Object.Active = true;
        Routine pointing = Guide.Run(Guide.EnableTouch_C(new Vector3(200, 100, 1100), 100, 100));
        Seconds(seconds);
        Finger(touch);
        Frames(2);
        Seconds(0.3f);
        Assert.Equal(waits, !pointing.IsOver);
    }

    [Fact]
    public void Who_hides_it_ends_the_lesson()
    {
        Unlearn(eQUEST);
        Win(10107);
        Hub.MainUI.Load();
        Seconds(1);
        Assert.True(Hub.IsScenarioChatWindowActive());
        Guide.Object.Active = false;
        Hub.CloseChatWindow();
        Seconds(3);
        Assert.False(Hub.IsMainTutorialActive() || Hub.IsScenarioChatWindowActive() || UserInfo.Instance.IsTutorialClear(eQUEST));
    }

    /// <summary>The answer of a lobby that doesn't come must not leave the player behind a dark that takes all touches.</summary>
    [Fact]
    public void A_refused_lobby_lets_the_player_go()
    {
        Unlearn(eENTER_DD);
        Win(40102);
        World.Log.Expect("/descent_dungeon/");
        Guide.StartStep21();
        for (int i = 0; i < 60 && Hub.IsMainTutorialActive(); i++)
        {
            Seconds(0.5f);
            if (Hub.IsScenarioChatWindowActive())
                Hub.ScenarioChat.SkipScenario();
            Guide.IsEnableTouch = false;
        }
        Assert.False(Hub.IsMainTutorialActive() || Hub.IsDDActive());
    }
}
