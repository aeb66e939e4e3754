/*
 * Runs the story screen on simulated time and reads three signs of where it stands:
 * Hub.IsSynopsisActive while it is up, IsEndAni once it is over, and IsAllSee if it was seen to
 * its end. A story that is skipped sets IsEndAni but not IsAllSee, and that difference decides
 * what the server hears. StoryTest looks at the screen and at the scene after it, while
 * StoryAchievementTests comes in by the achievement's shortcut and reads the requests collected in
 * Forms.
 */
namespace Cairnwake.Tests;

public sealed class StoryTests : ScreenTest
{
    [Fact]
    public void A_title_alone_stays_five_seconds()
    {
        Hub.ShowSynopsis(UI_Synopsis.eTYPE.eONLY_TITLE);
        UI_Synopsis story = Hub.UISynopsis;
        story.SetTitle("Floor 2", "The Cellars");
        // The two waits enclose the five seconds: the title is still up at 4.9 and gone at 5.2.
        Seconds(4.9f);
        Assert.True(Hub.IsSynopsisActive() && !story.IsEndAni);
        Seconds(0.3f);
        Assert.True(!Hub.IsSynopsisActive() && story.IsEndAni && story.IsAllSee);
    }

    [Fact]
    public void A_story_waits_for_the_answer_whether_to_skip_it()
    {
        Hub.ShowSynopsis(UI_Synopsis.eTYPE.eONLY_TITLE);
        Seconds(4);
        UI_Synopsis.AskToSkip();
        // Four seconds and five make nine, well past the end of a title alone, so only the open
        // question keeps the story up.
        Seconds(5);
        Assert.True(Hub.IsSynopsisActive());
        DialogManager.Instance.dialObj!.btnNo.Action();
        Seconds(2);
        Assert.True(!Hub.IsSynopsisActive() && Hub.UISynopsis.IsAllSee);
        // Whatever the question did to the clock has to be undone, or the game would go on at
        // another speed.
        Assert.Equal(1, World.Clock.Speed);

        Hub.ShowSynopsis(UI_Synopsis.eTYPE.eONLY_TITLE);
        UI_Synopsis.AskToSkip();
        DialogManager.Instance.dialObj!.btnYes.Action();
        // No time passes after the yes, so the story has to end within the touch itself.
        Assert.True(!Hub.IsSynopsisActive() && Hub.UISynopsis.IsEndAni && !Hub.UISynopsis.IsAllSee);
    }

    [Fact]
    public void The_pictures_say_which_words_are_read()
    {
        Hub.ShowSynopsis(UI_Synopsis.eTYPE.eSCENARIO_1);
        Seconds(6.5f);
        Assert.StartsWith("Behind the next hill", Hub.UISynopsis.labelSynopsisText.Text);
        Seconds(36);
        Assert.True(Hub.UISynopsis.IsAllSee);
    }

    [Fact]
    public void A_story_that_begins_again_shows_its_title_alone()
    {
        Hub.ShowSynopsis(UI_Synopsis.eTYPE.eSCENARIO_1);
        Seconds(7);
        Assert.NotEmpty(Flying());
        Hub.ShowSynopsis(UI_Synopsis.eTYPE.eSCENARIO_1);
        // After two seconds only the title may be up. The first run had particles and words by
        // now, so anything found here would be left over from it.
        Seconds(2);
        Assert.Empty(Flying());
        Assert.Equal("", Hub.UISynopsis.labelSynopsisText.Text);

        static List<ParticleEffect> Flying() => Hub.UISynopsis.Object.AllBelow<ParticleEffect>();
    }

    /// <summary>The server is told who has seen the whole prologue. Either way the game begins after it.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_prologue_leads_into_the_game(bool isWatched)
    {
        Hub.ShowSynopsis(UI_Synopsis.eTYPE.eSYNOPSIS);
        if (!isWatched)
            Hub.CloseSynopsis();
        // Gives the prologue up to 45 seconds, 450 steps of 0.1, and stops at the step in which it
        // ends.
        for (int i = 0; i < 450 && !Hub.UISynopsis.IsEndAni; i++)
            Seconds(0.1f);
        Assert.Equal(isWatched, OptionManager.Instance.GetBoolPrefs("showSynopsis1", false, true));
        Frames(2);
        Assert.IsType<SceneDungeon>(TQSceneManager.Instance.CurrentScene);
    }
}

/// <summary>The way to this achievement is to see the story again in the town.</summary>
public sealed class StoryAchievementTests : RequestTest
{
    const string Seen = "/achievement/add_achieve_value.php achievementInfo=[{\"achieveId\":555,\"step\":1,\"addProgressVal\":1}]";

    [Fact]
    public void Who_sees_the_story_to_its_end_is_counted_once()
    {
        // The story on the title took its bundle along, which comes back with the patch list.
        World.Assets.OpenBundle("synopsis", TestContent.Bundles.Single(bundle => bundle.Name == "synopsis").File);
        AchieveStepInfo step = AchieveManager.Instance.GetAchieveInfo(555)!.StepInfo(1);
        Hub.AchievementShortcut(step);
        // Closed before its end, the story must not count, so no request may go out.
        Hub.CloseSynopsis();
        Seconds(1);
        Assert.DoesNotContain(Seen, Forms);
        Hub.AchievementShortcut(step);
        Seconds(44);
        Assert.Equal(Seen, Forms[^1]);
        Assert.True(UserInfo.Instance.GetAchieveInfo(555)!.IsCompletePossible());

        // The list is emptied so that it tells of the third viewing alone. IsAllSee shows that
        // this one was seen to its end too, so nothing is sent because the step is already
        // complete.
        Forms.Clear();
        Hub.AchievementShortcut(step);
        Seconds(44);
        Assert.True(Hub.UISynopsis.IsAllSee);
        Assert.Empty(Forms);
    }
}
