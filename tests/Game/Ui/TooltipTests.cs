/*
 * Opens the explanations and turns their pages by touch, then compares the outcome with a short
 * text made by Seen. A set is left behind once it is read to its end or opened over, so the next
 * opening shows the following set.
 */
namespace Cairnwake.Tests;

/// <summary>Explanations on a few pages, a set of them at a time.</summary>
public sealed class TooltipTests : ScreenTest
{
    static UI_Tutorial_ToolTips Tips => Hub.Screen<UI_Tutorial_ToolTips>();

    /// <summary>The page that is seen, and the signs below it, the current one in brackets.</summary>
    static string Seen()
    {
        // Set and page are counted from 1, so "2.1" is the first page of the second set. Two pages
        // active at once would both be listed and fail the comparison.
        IEnumerable<string> pages = Tips.ToolTipSet.Index().SelectMany(set => set.Item.m_ToolTips.Index().Where(page => page.Item.ActiveInScene).Select(page => $"{set.Index + 1}.{page.Index + 1}"));
        // Signs are found by their height of -255. The current one is 20 wide and white, the
        // others 16 wide and half as bright; anything else becomes "?" and fails. With nothing
        // shown, Trim leaves ":".
        IEnumerable<string> signs = Tips.Object.AllBelow<Picture>().Where(sign => sign.Pose.Y == -255 && sign.IsShown).OrderBy(sign => sign.Pose.X)
            .Select(sign => (sign.Width, sign.Colour) == (20, Colour.White) ? $"[{sign.Pose.X}]" : (sign.Width, sign.Colour.R) == (16, 0.5f) ? $"{sign.Pose.X}" : "?");
        return $"{string.Join(' ', pages)}: {string.Join(' ', signs)}".Trim();
    }

    [Theory]
    [InlineData("open", "1.1: [-25] 0 25")]
    [InlineData("open back", "1.1: [-25] 0 25")]
    [InlineData("open next next", "1.3: -25 0 [25]")]
    [InlineData("open next next back", "1.2: -25 [0] 25")]
    [InlineData("open next next next", ":")]
    [InlineData("open next open", "2.1: [-25] 0 25")]
    [InlineData("open next next next open next", "2.2: -25 [0] 25")]
    [InlineData("open next next next open next next next open", ":")]
    public void Its_pages_are_turned(string steps, string seen)
    {
        foreach (string step in steps.Split(' '))
        {
            if (step == "open")
            {
                Tips.Object.Active = true;
                Tips.OpenToolTips();
                continue;
            }
            Vector3 at = (step == "next" ? Tips.RightButton : Tips.LeftButton).Pose.WorldPosition;
            Finger(FormattableString.Invariant($"down {at.X},{at.Y}; up"));
        }
        Assert.Equal(seen, Seen());
        Assert.Equal(seen != ":", Tips.IsOpend());
        // A third "next" closes the set and switches the object off. Opening when both sets are
        // used up shows nothing, but the object stays active from the step before.
        Assert.Equal(!steps.EndsWith("next next next"), Tips.Object.Active);
    }
}
