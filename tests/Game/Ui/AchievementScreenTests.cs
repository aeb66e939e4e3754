/*
 * Drives the achievement screen through the game's own menus and compares its rows, buttons and
 * rewards with a chosen state of progress. Open replaces the player's records, logs in again and
 * shows one tab, so it comes before Row, which scrolls to one achievement and hands over its box.
 * The second class starts with a veteran player and follows the shortcuts that lead out of the
 * screen.
 */
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Tests;

/// <summary>The list of achievements and what its buttons do.</summary>
public sealed class AchievementScreenTests : PressTest
{
    static AchievementUISet Screen => Hub.AchieveUI;

    /// <summary>Scrolls there first, for only the rows that are seen exist.</summary>
    static AchievementBox Row(int id)
    {
        // The panel scrolls by position in the list and not by id. An id that the open tab doesn't
        // list gives -1 here.
        Screen.AchievementInfoPanel.GoTo(Screen.listComAchievement.FindIndex(achievement => achievement.m_nID == id));
        // Single fails the test unless the scroll has brought out exactly one row with this id.
        return Screen.AchievementInfoPanel.Rows.Select(row => row.Get<AchievementBox>()!).Single(row => row.achievementInfo!.m_nID == id);
    }

    /// <summary>Opens a tab for a player with this progress, as "250 4/1" for 4 in the first step, or "209 over".</summary>
    void Open(AchievementInfo.eTYPE tab, params string[] progress)
    {
        // "250 4/1" falls into 250, 4 and 1: the id, the progress and the step. Without a third
        // word the step is 1, and "over" becomes a progress of 1 with isComplete set. The new list
        // replaces the old one, so a call without progress leaves no records.
        Change(player => player.achievementInfo = [.. progress.Select(told => told.Split(' ', '/')).Select(words => new LocalServices.AchieveRecord
        {
            achieveId = int.Parse(words[0]),
            step = words.Length > 2 ? int.Parse(words[2]) : 1,
            progressVal = words[1] == "over" ? 1 : int.Parse(words[1]),
            isComplete = words[1] == "over" ? 1 : 0,
        })]);
        ExpectNoWayOn();
        new WebMassage.LOGIN(false).Send();
        Seconds(0.3f);
        Hub.ChangeMainMenuUI(eACHIEVE, new AchieveArgs(tab));
        Seconds(1.5f);
    }

    /// <summary>What can be taken, what is near its goal, what is to be begun, and what is over.</summary>
    [Fact]
    public void The_nearest_stands_first()
    {
        Open(AchievementInfo.eTYPE.eBATTLE, "209 over", "251 1/1", "250 4/1", "214 1/1", "218 0/1");
        int[] order = [.. Screen.listComAchievement.Select(achievement => achievement.m_nID)];
        // 214 has reached its goal and can be taken. 250 with 4 stands before 251 with 1, and 205,
        // which has no record, comes next. 218 has a record but no progress, which doesn't lift it
        // above 205.
        Assert.Equal([214, 250, 251, 205], order[..4]);
        Assert.Equal(209, order[^1]);
        // Only 209 is over. 214 still waits to be taken and is not counted.
        Assert.Equal($"1[DECFA8] / {order.Length}", Screen.labelAchieveCount.Text);
        Assert.Equal([false, true, false, false, false], Screen.tabAchieve.Select(tab => tab.iconNew.Object.Active));
    }

    /// <summary>
    /// The goal of 205 grows with its step: 10, 25 and then 70 in the fourth. One short of it the
    /// button leads to the place, at the goal it takes the reward, and it is locked once all is
    /// over.
    /// </summary>
    [Theory]
    [InlineData("205 9/1", 205, "9 / 10", "Go", true, true)]
    [InlineData("205 24/2", 205, "24 / 25", "Go", true, true)]
    [InlineData("205 70/4", 205, "70 / 70", "Take", false, true)]
    [InlineData("209 over", 209, "1 / 1", "Achieved", false, false)]
    public void A_row_tells_how_far_it_is(string progress, int id, string told, string button, bool isShortcut, bool isOpen)
    {
        Open(AchievementInfo.eTYPE.eBATTLE, progress);
        AchievementBox row = Row(id);
        Assert.Equal((told, button, isShortcut, isOpen), (row.labelProgressBar.Text, row.btnReceive.labelText.Text, row.btnReceive.IsShortcut, !row.btnReceive.IsLock));
    }

    /// <summary>A story that was seen can be seen again.</summary>
    [Fact]
    public void A_story_stays_open()
    {
        Open(AchievementInfo.eTYPE.eTUTORIAL, "555 over");
        Assert.Equal(("See again", true, false), (Row(555).btnReceive.labelText.Text, Row(555).btnReceive.IsShortcut, Row(555).btnReceive.IsLock));
    }

    /// <summary>It once stood there for ever, and led to options in which no account can be linked.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_who_can_link_an_account_is_told_to(bool isLocal)
    {
        Services.Current.IsLocal = isLocal;
        Open(AchievementInfo.eTYPE.eTUTORIAL);
        // The list is searched and not the rows, so nothing has to be scrolled into sight.
        Assert.Equal(!isLocal, Screen.listComAchievement.Exists(achievement => achievement.GetText(1).Contains("Link your account")));
    }

    [Fact]
    public void Rewards_are_taken_one_by_one_or_all()
    {
        Open(AchievementInfo.eTYPE.eBATTLE, "214 1/1", "215 1/1", "216 1/1");
        SceneObject mark = Hub.MainUI.iconAchieveComplete;
        Press(Row(214).btnReceive);
        Assert.Equal("2;20", Rewards);
        Hub.CloseDialog();
        Press(Screen.btnAchieveReceiveAll);
        // Each of the three brings 20. The first was taken alone, so the rest make 40 and not 60,
        // and nothing is left for the button to take.
        Assert.Equal(("2;40", true), (Rewards, Screen.btnAchieveReceiveAll.IsLock));
        Hub.CloseDialog();
        Hub.ChangeMainMenuUI(eLOBBY);
        Seconds(0.5f);
        Assert.False(mark.Active);
    }

    [Fact]
    public void A_row_leads_to_its_place_and_the_way_back_to_the_same_row()
    {
        Open(AchievementInfo.eTYPE.eBATTLE);
        Press(Row(205).btnReceive, 2);
        Assert.Equal(eFLOOR, Hub.MainMenuState);
        Hub.BackToMenu();
        Seconds(1);
        Assert.Equal((eACHIEVE, AchievementInfo.eTYPE.eBATTLE), (Hub.MainMenuState, Screen.tabType));
    }
}

/// <summary>Where that can be done for which there is an achievement.</summary>
public sealed class AchievementWayTests() : PressTest(isVeteran: true)
{
    /// <summary>
    /// Left out by its id and before the kinds are made distinct, so another achievement with the
    /// same shortcut would still be tried.
    /// </summary>
    const int ComeToTown = 101;

    /// <summary>One of them once did nothing, and others had none.</summary>
    [Fact]
    public void Each_way_leads_somewhere()
    {
        // DistinctBy keeps the first achievement of each kind of shortcut, so each way is walked
        // once.
        foreach (AchievementInfo achievement in AchieveManager.Instance.m_DicAchieveInfo.Values.Where(achievement => achievement.m_nID != ComeToTown)
            .DistinctBy(achievement => achievement.StepInfo(1).eShortcutType))
        {
            // Without this return the menu left over from the round before would pass the check
            // below.
            Hub.ChangeMainMenuUI(eACHIEVE);
            Seconds(0.3f);
            Hub.AchievementShortcut(achievement.StepInfo(1));
            Seconds(0.5f);
            Assert.True(Hub.MainMenuState != eACHIEVE || Hub.IsSynopsisActive() || Hub.IsOptionActive(), $"{achievement.m_nID} {achievement.StepInfo(1).eShortcutType}");
            // A synopsis that stays open would let the next round pass too.
            if (Hub.IsSynopsisActive())
                Hub.CloseSynopsis();
        }
    }

    [Theory]
    [InlineData(404, ForgeUISet.eTYPE.eRUNE_MAKE)]
    [InlineData(405, ForgeUISet.eTYPE.eRUNE_UPGRADE)]
    public void The_forge_is_ready_for_it(int id, ForgeUISet.eTYPE work)
    {
        Hub.AchievementShortcut(AchieveManager.Instance.GetAchieveInfo(id)!.StepInfo(1));
        Seconds(0.5f);
        Assert.Equal(work, Hub.ForgeUI.forgeType);
    }
}
