/*
 * Checks the help pages by the texts they show. The constructor parses the game's tables and
 * switches the help window on, and each test then loads a page by its type and the number of a
 * tab, counted from 1. Chances and arena tiers are read back out of the finished text, so a change
 * in the wording of those lines also touches the patterns here.
 */
using System.Text.RegularExpressions;

namespace Cairnwake.Tests;

public sealed class HelpTests : ScreenTest
{
    readonly UIHelp help;

    public HelpTests()
    {
        CustomAssetBundleManager.Instance.AllScriptParse();
        help = Hub.UIHelp;
        help.Object.Active = true;
    }

    /// <summary>All chances of a list together; of legendary gear there is a list for each of the five jobs.</summary>
    [Theory]
    [InlineData(2, 70 + 25 + 5 * 5, "1.25 x56, 0.2315 x108, 0.1724 x58, 0.1923 x78")]
    [InlineData(3, 100, null)]
    [InlineData(4, 70 + 25 + 5, "17.5 x4, 6.25 x4, 1.25 x4")]
    public void The_store_tells_what_its_draws_may_bring(int tab, float sum, string? chances)
    {
        help.Load(UIHelpDialog.eTYPE.eSTORE, tab);
        // Takes the number out of lines such as "[Name] - 1.25%". It stays text, because equal
        // chances are grouped below as they are written.
        string[] all = [.. Regex.Matches(help.labelDesc.Text, @"\[.+\] - (.+)%").Select(line => line.Groups[1].Value)];
        Assert.Equal(sum, all.Sum(float.Parse), 0.1f);
        // The groups stand in the order in which the page first names them. For tab 2 they make up
        // the sum: 56 x 1.25 = 70, 108 x 0.2315 = 25, and 58 x 0.1724 with 78 x 0.1923 give 10 +
        // 15, the five legendary lists of 5 each.
        if (chances is not null)
            Assert.Equal(chances, string.Join(", ", all.GroupBy(chance => chance).Select(same => $"{same.Key} x{same.Count()}")));
    }

    [Fact]
    public void The_arena_lists_its_tiers_from_the_top()
    {
        help.Load(UIHelpDialog.eTYPE.eDUNGEON, 4);
        string[] lines = help.LoadArenaRank().Split("\r\n");
        // One line for each tier, one more between groups of five, and three before the first: 25
        // tiers would give 25 + 4 + 3 = 32. So the highest tier stands in lines[3].
        Assert.Equal(ArenaManager.Instance.mListArenaRankInfo.Count + (ArenaManager.Instance.mListArenaRankInfo.Count - 1) / 5 + 3, lines.Length);
        Assert.Matches("^Diamond.*points or more$", lines[3]);
        Assert.Matches("^Bronze I?V?: 0 to ", lines[^1]);
    }

    /// <summary>How the way is drawn has a chooser instead.</summary>
    [Fact]
    public void No_page_lacks_a_text()
    {
        List<string> missing = [];
        // Gathers what the log says about absent texts while the pages load, so a failure names
        // them together.
        World.Log.Written += (_, line) => missing.AddRange(line.StartsWith("No text") ? [line] : []);
        for (UIHelpDialog.eTYPE page = UIHelpDialog.eTYPE.eAGIT; page <= UIHelpDialog.eTYPE.eGUILD; page++)
            if (page != UIHelpDialog.eTYPE.eMOVE_MODE)
                help.Load(page, 1);
        Assert.Empty(missing);
    }

    /// <summary>Pages have as many tabs as they have texts, and each page opens on the tab that its button names.</summary>
    [Fact]
    public void Tabs_without_a_text_stay_away()
    {
        help.Load(UIHelpDialog.eTYPE.eGUILD, 3);
        Assert.Equal([true, true, true, false, false], help.Tabs.Select(tab => tab.Object.Active));
        Assert.Equal([false, false, true], help.Tabs.Take(3).Select(tab => tab.select));
        Assert.Equal("Guild Hall > Raid", help.labelHelpTitle.Text);

        Finger($"wait 30; down {help.Tabs[1].Pose.X},{help.Tabs[1].Pose.Y + 20}; up; wait 2");
        Assert.Equal((2, "Guild Hall > Skills"), (help.SubIndex, help.labelHelpTitle.Text));
    }
}
