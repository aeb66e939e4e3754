/*
 * Checks when a won stage starts again by itself, and how the wanted number of repeats is read.
 * The constructor puts a hero into the team, logs in, enters the stage once and then clears Forms,
 * so that only later entries are counted. Each case then prepares one obstacle, starts the
 * automatic repeat, may press a button during the wait, and looks at the requests, the dialog and
 * the settings.
 */
using WebMassage;

namespace Cairnwake.Tests;

/// <summary>A stage that repeats itself, and what the player wants of that.</summary>
public sealed class RepeatTests : RequestTest
{
    const string Enter = "/game/enter_stage.php";

    public RepeatTests()
    {
        // Done before the login, which carries the team to the client; an empty team is one of the
        // obstacles tested.
        Change(player => player.teamInfo[0].memberInfo.Add(new() { advInvenId = 1, pos = 1 }));
        ExpectNoWayOn();
        Send(new LOGIN(false));
        Stage.Add<DungeonUICamera>();
        StageInfo stage = WorldMapManager.Instance.GetStageInfo(10101)!;
        Send(new ENTER_STAGE(null, stage));
        Seconds(3);
        Fight(BattleModeBase.eMODE.eSTAGE);
        BattleScreens.Create();
        Repeats.RepeatStage = true;
        Panel.Object.Active = true;
        Forms.Clear();
    }

    static UI_Battle_AutoSetting Panel => Hub.UICamPanel!.BattleAutoSetting;
    static Ui_Reward_DetailInfo Result => Hub.UICamPanel!.m_Reward.RewardDetailInfo;
    static AutoSetting Repeats => PlayManager.Instance.autoSetting;
    static bool IsTold => DialogManager.Instance.dialObj != null;

    /// <summary>
    /// Of 10 repeats, "limit" has used all 10. Names longer than 10 characters have used 9, so one
    /// is left, and the rest have used 3.
    /// </summary>
    [Theory]
    [InlineData("", 1, false)]
    [InlineData("limit", 0, true)]
    [InlineData("one before the limit", 1, false)]
    [InlineData("stop", 0, false)]
    [InlineData("again", 1, false)]
    [InlineData("the next stage", 0, false)]
    [InlineData("no stamina", 0, true)]
    [InlineData("no team", 0, true)]
    public void The_next_battle_begins_by_itself_unless_something_is_in_the_way(string why, int entries, bool isTold)
    {
        (Repeats.Continue, Repeats.MaxAgainCount, Repeats.CurrentAgainCount) = (false, 10, why == "limit" ? 10 : why.Length > 10 ? 9 : 3);
        if (why == "no stamina")
            UserInfo.Instance.Stamina = 0;
        if (why == "no team")
            UserInfo.Instance.GetSelectTeamInfo((int)BattleModeBase.eMODE.eSTAGE, 0)!.ClearMemberInfo();
        Panel.Load();
        Panel.SavePower(true);
        Assert.Equal(10, World.Clock.TargetRate);
        Panel.StartAuto();
        // The second call must not start a second wait, or the stage would be entered twice.
        Panel.StartAuto();
        // Two seconds fall within the wait, so a press can still step in; the 2.5 seconds
        // afterwards are enough for it to run out.
        Seconds(2);
        if (why == "stop")
            Panel.AutoOff.Action(UI_Battle_Button.eTYPE.eSTAGE_AUTO);
        else if (why == "again")
            Result.btnStageRestart.Excute(BtnReward.eBTN_TYPE.eRESTART);
        else if (why == "the next stage")
            Result.btnNextStage.Excute(BtnReward.eBTN_TYPE.eNEXT);
        Seconds(2.5f);
        Assert.Equal((entries, isTold), (Forms.Count(form => form.StartsWith(Enter)), IsTold));
        // "again" enters the stage as well, but by the player's own press, so it ends the
        // repeating and the saving of power like the cases without an entry.
        if (entries == 0 || why == "again")
            Assert.Equal((false, false, false, 60), (Repeats.RepeatStage, Panel.Object.Active, Panel.LayoutPowerSave.Active, World.Clock.TargetRate));
    }

    [Theory]
    [InlineData("25", 20)]
    [InlineData("0", 1)]
    [InlineData("", 1)]
    [InlineData("1a2", 12)]
    [InlineData("99999999999", 1)]
    public void Whatever_is_written_a_number_comes_of_it(string written, int count)
    {
        Hub.LoadAutoInfo();
        UIAutoSetting window = Hub.UIAutoSetting;
        window.inputCnt.Limit = 0;
        window.inputCnt.Value = written;
        window.OnChangeInput();
        // The number is kept from 1 to 20, and letters fall out, so 1a2 gives 12. Eleven digits
        // don't fit an int and give 1, not 20. The field is rewritten to show what was stored.
        Assert.Equal((count, $"{count}"), (OptionManager.Instance.GetIntPrefs("auto_dungeon_count", -1, true), window.inputCnt.Value));
    }
}
