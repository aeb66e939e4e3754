/*
 * Drives the help dialog by simulated time, touches and direct calls, then reads its labels,
 * buttons and current panel. Tips are opened through Hub.ShowHelp and turned with the arrow
 * buttons or NextPage and BeforePage. A turn counts only once the page has come to rest, so the
 * tests let time pass between turns, or leave it out on purpose.
 */
using static Cairnwake.Game.UIHelpDialog;

namespace Cairnwake.Tests;

/// <summary>Tips on a few pages.</summary>
public sealed class TipTests : ScreenTest
{
    static UIHelpDialog Tips => Hub.UIHelpDialog;

    /// <summary>
    /// IsShown alone would accept a part that is still fading in, so its alpha must be above 0.99
    /// too.
    /// </summary>
    static bool IsSeen(Widget part) => part.IsShown && part.ShownColour.A > 0.99f;

    void Touch(Component part)
    {
        Finger(FormattableString.Invariant($"down {part.Pose.WorldPosition.X},{part.Pose.WorldPosition.Y}; up"));
    }

    /// <summary>
    /// Values below eQUEST_1 are left out; a new one above it is tested without a change here.
    /// </summary>
    public static TheoryData<eTYPE> All => [.. Enum.GetValues<eTYPE>().Where(type => type >= eTYPE.eQUEST_1)];

    /// <summary>Read to the end and closed. Each page has pictures and texts.</summary>
    [Theory]
    [MemberData(nameof(All))]
    public void Every_tip_can_be_read(eTYPE type)
    {
        Hub.ShowHelp((int)type, true);
        for (int page = 1; page <= Tips.MaxPage; page++)
        {
            Seconds(2);
            Assert.Equal($"{page}/{Tips.MaxPage}", Tips.labelPage.Text);
            // Of three pages the first expects (false, true, false), the second (true, true,
            // false) and the last (true, false, true). A single page has only the OK button.
            Assert.Equal((page > 1, page < Tips.MaxPage, page == Tips.MaxPage), (Tips.btnLeft.IsShown, Tips.btnRight.IsShown, IsSeen(Tips.btnOk)));
            Label[] texts = [.. Tips.panel!.labelText.Where(IsSeen)];
            Assert.NotEmpty(texts);
            Assert.All(texts, text => Assert.True(text.LetterCount > 0));
            Assert.All(Tips.panel.Object.AllBelow<Picture>(), picture => Assert.NotNull(picture.Sprite));
            if (page < Tips.MaxPage)
                Touch(Tips.btnRight);
        }
        BaseHelpPanel panel = Tips.panel!;
        Touch(Tips.btnOk);
        Assert.False(Tips.IsShown);
        // The local still holds the reference, so this asks the type's own == whether the panel is
        // destroyed.
        Assert.True(panel == null);
    }

    /// <summary>Whoever touches too soon doesn't miss a page.</summary>
    [Fact]
    public void A_page_comes_to_rest_before_it_can_be_turned()
    {
        Hub.ShowHelp((int)eTYPE.eTUTORIAL_TIP_1, true);
        Tips.NextPage();
        // Neither the call at the start nor the one after 0.3 seconds turns the page.
        Seconds(0.3f);
        Tips.NextPage();
        Assert.Equal("1/3", Tips.labelPage.Text);
        Seconds(1);
        Tips.NextPage();
        // Comes while page 2 is still moving and is ignored, otherwise 3/3 would follow.
        Tips.NextPage();
        Assert.Equal("2/3", Tips.labelPage.Text);
        Seconds(1);
        Tips.BeforePage();
        Assert.Equal("1/3", Tips.labelPage.Text);
        Assert.True(!Tips.btnLeft.Object.Active && Tips.btnRight.Object.Active);
    }

    [Fact]
    public void What_a_page_is_about_stands_out()
    {
        Hub.ShowHelp((int)eTYPE.eTUTORIAL_TIP_1, true);
        Seconds(1);
        Tips.NextPage();
        Seconds(1);
        UIHelpProp[] props = [.. Tips.panel!.Object.AllBelow<UIHelpProp>()];
        // On page 2 the second prop alone is lit, at full size and in full colour.
        Assert.Equal([0, 1, 0], props.Select(prop => prop.onWidget.Alpha));
        Assert.Equal([0.9f, 1, 0.9f], props.Select(prop => prop.sizeWidget.Pose.Scale.X));
        Assert.Equal([0.5f, 1, 0.5f], props.Select(prop => prop.labelName.Colour.R));
    }

    [Fact]
    public void Newer_tips_take_the_place_of_those_that_are_there_and_unknown_ones_do_not_come()
    {
        Hub.ShowHelp((int)eTYPE.eTUTORIAL_TIP_1, true);
        Seconds(1);
        BaseHelpPanel first = Tips.panel!;
        Hub.ShowHelp((int)eTYPE.eQUEST_1, false);
        Assert.True(first == null);
        Assert.Equal(("1/1", false), (Tips.labelPage.Text, Tips.IsEndAnimation));
        Seconds(2);
        Tips.NextPage(); // there is none, nor a way to one
        Tips.BeforePage();
        Assert.Equal(("1/1", false, false), (Tips.labelPage.Text, Tips.btnLeft.IsShown, Tips.btnRight.IsShown));
        // No tips exist for 1400, and the dialog that was open goes away as well.
        Hub.ShowHelp(1400, true);
        Assert.False(Tips.Object.Active);
    }
}
