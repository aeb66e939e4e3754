/*
 * Sends a veteran's team through the battles outside the journey, one mode after the other, and
 * takes pictures on the way. Walk opens each lobby and hands over to Win, which checks the lobby,
 * calls Fight for the battle and returns to the same lobby, so that the next choice can be made
 * there. The raid goes its own way through the guild and comes last, since it ends with a dialog
 * still open.
 */
using Cairnwake.Engine;
using Cairnwake.Game;
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Desktop;

/// <summary>Somebody for whom all is open fights beside the journey: into each lobby, on with a team, through the battle and its result, and back to the lobby.</summary>
public sealed class ModesRoad : FightingRoad
{
    public override bool IsForVeterans => true;
    public override bool IsLong => true;

    protected override async Task Walk()
    {
        // The clock has to be set before the town is entered. Sunday counts as 0, so a Wednesday
        // (3) moves on by 4 days, and a Sunday by 7 % 7 = 0.
        DateTime day = World.Clock.UtcNow.Date;
        World.Clock.Set(day.AddDays((7 - (int)day.DayOfWeek) % 7).AddHours(9)); // a Sunday, when all dungeons of the week are open
        await ComeToTown();
        await Touch("btnEvent");
        // The tab's number in the enum is one higher than its index in the array.
        await Touch(Hub.UIEvent.tabType[(int)TabEventType.eTYPE.eSCARECROW - 1]);
        await Frames(60);
        await Picture("the scarecrow's page");
        await HitScarecrow();
        await Enter("btnAdventure", eFLOOR);
        await Touch("btnFissure");
        await Win(eFISSURE_DUNGEON, "btnStart");
        await BackToTown();
        await Pass("btnHT");
        await Win(eHARDSHIP_TOWER, "btnHSReady");
        await BackToTown();
        await Pass("btnWD");
        await Until(() => Hub.MainMenuState == eWEEK_DUNGEON && IsQuiet, "the dungeons of the week");
        // Win ends in this lobby again, so the next dungeon's button can be touched without a new
        // way from the town.
        for (int i = 0; i < Hub.WeekDungeonUI.btnSelectStage.Length; i++)
        {
            await Touch(Hub.WeekDungeonUI.btnSelectStage[i]);
            await Win(eWEEK_DUNGEON, "btnWDReady");
        }
        await BackToTown();
        await Enter("btnDescentDungeon", eDESCENT_DUNGEON);
        await Touch(Hub.DescentDungeonUI.levels.Object.AllBelow<TouchBox>()[^1]); // the first level has been won
        await Win(eDESCENT_DUNGEON, "btnDDungeonReady");
        await BackToTown();
        await Raid();
        await Close();
    }

    /// <summary>Twice, for its heroes may go once a week.</summary>
    async Task Raid()
    {
        await ComeToRaid("the raid");
        await Touch("tabGuildRank");
        await Frames(60);
        await Picture("the raid, the guilds");
        await Touch("btnReady");
        await Fight("the raid");
        // Unlike in Win, the way leads home and not back to the lobby, so the second visit goes
        // through the guild again.
        await Touch("btnStageHome");
        await Home();
        await ComeToRaid("the raid, again");
        await Touch("btnReady");
        await Until(() => Hub.MainMenuState == eBATTLE_SETTING && IsQuiet, "the team");
        await Touch("btnStart");
        // The second start must bring a dialog instead of a battle; if none appears, the wait
        // fails and the road with it.
        await Until(() => DialogManager.Instance.dialObj.Alive()?.Object.ActiveInScene == true, "to hear that they were there");
        await Picture("the raid, the same heroes");
    }

    async Task ComeToRaid(string picture)
    {
        await Enter("btnGuild", eGUILD);
        await Touch("btnRaid");
        await Until(() => Hub.IsGuildRaidActive() && IsQuiet, "the raid");
        await Frames(90);
        await Picture(picture);
    }

    /// <summary>The way to the lobby has been taken already.</summary>
    async Task Win(UIManager.eMAINMENU_STATE lobby, string ready)
    {
        await Until(() => Hub.MainMenuState == lobby && IsQuiet, $"{lobby}");
        await Frames(90);
        await Picture($"{lobby}");
        await Touch(ready);
        await Fight($"{lobby}", hasTask: lobby == eWEEK_DUNGEON);
        await Touch("btnStage");
        // The menu's state alone is not enough: the battle's scene must be gone and the loading
        // over before the lobby can be touched.
        await Until(() => TQSceneManager.Instance.CurrentScene is SceneMainMenu && Hub.MainMenuState == lobby && IsQuiet && !Hub.IsLoadingActive(), "the lobby again", 60);
        await Frames(120);
        await Picture($"{lobby}, again");
    }

    /// <summary>From the choice of the team to the result.</summary>
    async Task Fight(string battle, bool hasTask = false)
    {
        // Every start of a battle here passes through this screen, so callers only touch the
        // button that leads to it.
        await Until(() => Hub.MainMenuState == eBATTLE_SETTING && IsQuiet, "the team");
        await Frames(60);
        await Picture($"{battle}, the team");
        await Touch("btnStart");
        // While the panel doesn't exist, the comparison with true gives false, and the wait goes
        // on instead of failing on null.
        await Until(() => Hub.UICamPanel.Alive()?.BattleStartUI.BattleRound.Object.ActiveInScene == true, "the opening", 60);
        await Frames(70);
        await Picture($"{battle}, the opening");
        if (hasTask)
        {
            // The label counts only when it is fully opaque, so that the picture doesn't catch it
            // half faded.
            await Until(() => Hub.BossNameDirectingUI.WeekDungeonLabel.Alpha == 1, "the task of the day", 60);
            await Picture($"{battle}, the task");
        }
        // Exactly 1, so the pictures show the opening turn; the battle must not play itself before
        // this point.
        await Until(() => TurnManager.Instance.AllTurnCount == 1 && CanTouch("Auto"), "the first turn", 60);
        await Frames(60);
        await Picture($"{battle}, the first turn");
        await Touch("Option");
        await Frames(60);
        await Picture($"{battle}, what is to be done");
        await Touch("btnContinue");
        // Only after the menu is closed by btnContinue does the battle get to play itself.
        await Touch("Auto");
        // Without arguments this is the inherited Fight, not a recursion; it tells whether the
        // battle was won.
        Expect(await Fight(), $"{battle} was lost");
        await Picture($"{battle}, the result");
    }
}
