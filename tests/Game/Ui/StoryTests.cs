using Cairnwake.Game;

namespace Cairnwake.Tests;

public sealed class StoryTests : ScreenTest
{
    [Fact]
    public void A_title_alone_stays_five_seconds()
    {
        Hub.ShowSynopsis(UI_Synopsis.eTYPE.eONLY_TITLE);
        UI_Synopsis story = Hub.UISynopsis;
        story.SetTitle("Floor 2", "The Cellars");
        Seconds(4.9f);
        Assert.True(Hub.IsSynopsisActive() && !story.IsEndAni);
        Seconds(0.3f);
        Assert.True(!Hub.IsSynopsisActive() && story.IsEndAni && story.IsAllSee);
    }

    /// <summary>The question whether to skip may still be open when the story ends by itself.</summary>
    [Fact]
    public void A_story_ends_once_and_takes_its_question_along()
    {
        Hub.ShowSynopsis(UI_Synopsis.eTYPE.eONLY_TITLE);
        UI_Synopsis.AskToSkip();
        UIDialog question = DialogManager.Instance.dialObj!;
        Seconds(5.2f);
        Assert.True(question == null);
        Hub.CloseSynopsis();
        Assert.True(Hub.UISynopsis.IsAllSee);

        Hub.ShowSynopsis(UI_Synopsis.eTYPE.eONLY_TITLE);
        UI_Synopsis.AskToSkip();
        DialogManager.Instance.dialObj!.btnYes.Action();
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

    /// <summary>The server rewards who has seen the whole prologue. Either way the game begins after it.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_prologue_leads_into_the_game(bool isWatched)
    {
        Hub.ShowSynopsis(UI_Synopsis.eTYPE.eSYNOPSIS);
        if (!isWatched)
            Hub.CloseSynopsis();
        for (int i = 0; i < 450 && !Hub.UISynopsis.IsEndAni; i++)
            Seconds(0.1f);
        Assert.Equal(isWatched, OptionManager.Instance.GetBoolPrefs("showSynopsis1", false, true));
        Frames(2);
        Assert.IsType<SceneMainMenu>(TQSceneManager.Instance.CurrentScene);
    }
}
