/*
 * Opens the journey's map through Hub and checks which floors, stages and arrows answer. Open asks
 * for a floor or a stage, Click touches a button where it stands, and Win makes progress that
 * unlocks more. A refused click raises a dialog, which CloseNotice has to close before the next
 * click. The waits matter, since the map moves on its own after it opens or changes floor.
 */
using static Cairnwake.Game.UIManager;

namespace Cairnwake.Tests;

/// <summary>The map of the journey, from the town.</summary>
public sealed class JourneyTests : TownTest
{
    static FloorSelectUISet Map => Hub.FloorSelectUI;

    /// <summary>
    /// With neither number given it passes null and names no place. Open(101) asks for a floor and
    /// leaves the stage 0, Open(stage: 10101) does the reverse.
    /// </summary>
    static void Open(int floor = 0, int stage = 0) => Hub.ChangeMainMenuUI(eMAINMENU_STATE.eFLOOR, floor + stage == 0 ? null : new FloorArgs(floor, stage));

    /// <summary>A newcomer sees the first stage open, once; whoever asks for the stage gets its page only when there is nothing to see before.</summary>
    [Fact]
    public void A_new_stage_opens_before_its_page_does()
    {
        Open(stage: 10101);
        // The stage was asked for by number, yet its page stays away while the unlocking plays.
        Assert.True(Map.btnStage[0].IsUnLockAni && !Hub.IsStageInfoActive());
        Seconds(4);
        Assert.False(Map.btnStage[0].IsUnLockAni);

        Hub.ChangeMainMenuUI(eMAINMENU_STATE.eLOBBY);
        Seconds(1);
        Open(stage: 10101);
        Assert.True(!Map.btnStage[0].IsUnLockAni && Hub.UIStageInfo.stageInfo!.Id == 10101);
    }

    /// <summary>Both kept the map closed for ever, as nothing loads it again.</summary>
    [Fact]
    public void Who_leaves_while_the_map_changes_finds_it_open()
    {
        Open();
        // Half a second only, to leave while the map is still changing.
        Seconds(0.5f);
        Visit();
        Click(Map.btnStage[0]);
        Assert.True(Hub.IsStageInfoActive());
        Hub.CloseStageInfo();
        // No wait follows, so Visit leaves in the middle of this change as well.
        Map.StartFloorAni(101);
        Visit();
        Click(Map.btnStage[0]);
        Assert.True(Hub.IsStageInfoActive());

        void Visit()
        {
            Hub.ChangeMainMenuUI(eMAINMENU_STATE.eSTORE);
            Seconds(1);
            // Returns by the way back and not through Open, so nothing asks for the map by floor
            // again.
            Hub.BackToMenu();
            Seconds(1);
        }
    }

    [Theory]
    [InlineData(101, false, true, false)]
    [InlineData(301, true, true, false)]
    [InlineData(701, true, false, false)]
    [InlineData(102, false, true, true)]
    [InlineData(99999, false, true, false)] // an old device may remember a floor that is gone
    public void Floors_lead_up_and_down(int floor, bool up, bool down, bool isLocked)
    {
        // The unknown floor 99999 ends with the same arrows as 101, the lowest one.
        Open(floor);
        Assert.Equal((up, down, isLocked), (Map.btnUp.Active, Map.btnDown.Active, Map.layoutLock.Active));
    }

    [Fact]
    public void Only_open_stages_answer()
    {
        // Two stages won open the third, so three of the first five buttons are on.
        Win(10101, 10102);
        Open(101);
        Seconds(1);
        Assert.Equal([true, true, true, false, false], Map.btnStage.Take(5).Select(button => button.Get<TouchBox>()!.On));
        Click(Map.btnStage[3]);
        Assert.False(Hub.IsStageInfoActive());
        CloseNotice();
        Click(Map.btnStage[2]);
        Assert.Equal(10103, Hub.UIStageInfo.stageInfo!.Id);
    }

    [Fact]
    public void The_arrows_show_a_closed_level_and_the_tabs_do_not()
    {
        Open(201);
        Seconds(1);
        Click(Map.tabFloorLvl[1]);
        // The tab refuses with a notice and stays on 201, while the arrow below goes on to 202 and
        // shows its lock.
        Assert.Equal(201, Map.floorInfo!.Id);
        CloseNotice();
        Click(Map.btnNextLvl);
        Assert.Equal((202, true), (Map.floorInfo.Id, Map.layoutLock.Active));
        Win(60110);
        // Leaving by the first tab and coming back chooses the level anew; the tab that refused
        // before now leads to 202 without a lock.
        Click(Map.tabFloorLvl[0]);
        Click(Map.tabFloorLvl[1]);
        Assert.Equal((202, false), (Map.floorInfo.Id, Map.layoutLock.Active));
    }

    /// <summary>Whatever is closed says what opens it.</summary>
    void CloseNotice()
    {
        // Throws if no dialog is open, so it also proves that the refused click gave a notice.
        Dialog!.btnYes.Action();
        Seconds(0.5f);
    }

    void Click(Component button)
    {
        Vector3 at = button.Pose.WorldPosition;
        Finger(FormattableString.Invariant($"down {at.X},{at.Y}; up"));
        Seconds(0.5f);
    }
}
