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

    [Fact]
    public void What_it_does_not_let_be_chosen_looks_so()
    {
        Unlearn(eSTORE_PICK);
        Hub.ChangeMainMenuUI(UIManager.eMAINMENU_STATE.eSTORE);
        Seconds(0.3f);
        BtnEquipPickupSelect[] jobs = [.. World.Scene.All<BtnEquipPickupSelect>()];
        Assert.All(jobs, job => Assert.True(job.IsLock && job.icon.Grey));
        Guide.Object.Active = false;
        Frames(2);
        Assert.Equal([false, true, true, true, true], jobs.Select(job => !job.IsLock && job.icon.Grey));
    }

    /// <summary>
    /// Nobody gets past the guide, so it has to go when no answer comes, wherever a lesson is by then. It tries again when the
    /// player is next in the town, but then leaves the rest of the game to them.
    /// </summary>
    [Theory]
    [InlineData(eFIRST_EMPL, 0, "/tutorial/")]
    [InlineData(eQUEST, 10107, "/tutorial/")]
    [InlineData(eSPECIAL_STORE, 20101, "/shop/special")]
    [InlineData(eENTER_WD, 10109, "/week_dungeon/")]
    [InlineData(eENTER_DD, 40102, "/descent_dungeon/")]
    [InlineData(eENTER_ARENA, 20110, "/arena/")]
    public void A_refusal_lets_the_player_go(UserInfo.eTUTORIAL_FLAG lesson, int stage, string refused)
    {
        Unlearn(lesson);
        if (stage > 0)
            Win(stage);
        foreach (bool isGiven in (bool[])[true, true, false])
        {
            if (isGiven)
                World.Log.Expect(refused);
            Hub.ChangeMainMenuUI(UIManager.eMAINMENU_STATE.eLOBBY);
            Assert.Equal(isGiven, Hub.IsMainTutorialActive());
            Follow();
            Assert.False(Hub.IsMainTutorialActive());
        }
    }

    /// <summary>Hears what is said, and touches wherever the guide points.</summary>
    void Follow()
    {
        for (int i = 0; i < 60 && Hub.IsMainTutorialActive(); i++)
        {
            Seconds(0.5f);
            Dialog.Alive()?.Object.Destroy();
            if (Hub.IsScenarioChatWindowActive())
                Hub.ScenarioChat.SkipScenario();
            Guide.IsEnableTouch = false;
        }
    }

    /// <summary>Under the guide nobody could close it.</summary>
    [Fact]
    public void A_lesson_waits_until_an_open_popup_is_closed()
    {
        Unlearn(eQUEST);
        Win(10107);
        Hub.ShowLevelUpPopup("", "", "");
        Hub.MainUI.Load();
        Seconds(3);
        Assert.False(Hub.IsScenarioChatWindowActive());
        Finger("down 0,-340; up");
        Seconds(2);
        Assert.True(Hub.IsScenarioChatWindowActive() && !Hub.IsDialogPanelActive());
    }

    /// <summary>What it points at stands elsewhere then, or even outside.</summary>
    [Theory]
    [InlineData(eQUEST, 10107, 1280, 1600)]
    [InlineData(eQUEST, 10107, 1600, 1280)]
    [InlineData(eENTER_DD, 40102, 1600, 1280)]
    [InlineData(eENTER_WD, 10109, 1600, 1280)]
    public void The_window_may_get_another_size(UserInfo.eTUTORIAL_FLAG lesson, int stage, int before, int after)
    {
        World.Screen.Resize(before, 720);
        Seconds(1);
        Unlearn(lesson);
        Win(stage);
        Hub.MainUI.Load();
        Seconds(1);
        Hub.ScenarioChat.SkipScenario();
        Seconds(5);
        Assert.True(Guide.IsEnableTouch);
        World.Screen.Resize(after, 720);
        Seconds(3);
        Component there = lesson == eQUEST ? Hub.MainUI.btnQuest : lesson == eENTER_DD ? Hub.MainBackUI.btnDescentDungeon : Hub.MainBackUI.btnDungeon;
        Vector3 place = Guide.Object.Find("clickBox")!.Pose.WorldPosition;
        Assert.InRange(place.X, -after / 2, after / 2);
        Assert.InRange(Vector3.Distance(place, there.Pose.WorldPosition with { Z = place.Z }), 0, 150);
    }
}
