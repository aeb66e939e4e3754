using Cairnwake.Engine;
using Cairnwake.Game;

namespace Cairnwake.Desktop;

/// <summary>
/// From the town over the journey's map into the first stages, and home with what they brought. It leaves the first battle's
/// history: that has to be the same in a window and without one.
/// </summary>
public sealed class JourneyRoad : Road
{
    static UIManager Hub => UIManager.Instance;
    static PlayManager Battle => PlayManager.Instance;

    protected override async Task Walk()
    {
        await ComeToTown();
        OptionManager.Instance.Save("AutoMode", true, true);
        await Picture("town");
        await Touch("btnAdventure");
        await Until(() => Hub.FloorSelectUI.Object.Active && IsQuiet, "the journey's map");
        await Frames(60);
        await Picture("the journey's map");
        await Until(() => !Hub.FloorSelectUI.btnStage[0].IsUnLockAni, "the first stage to open");
        await Frames(30);
        await Picture("the first stage is open");
        await Touch(Hub.FloorSelectUI.btnStage[0]);
        await Frames(40);
        await Picture("what waits in the stage");
        await Touch("btnStageReady");
        await Until(() => Hub.MainMenuState == UIManager.eMAINMENU_STATE.eBATTLE_SETTING, "the team");
        await Frames(90);
        await Picture("the team");
        int gold = UserInfo.Instance.gold;
        World.Chance.Seed(10101); // already now: where frames take long, the battle has begun before the road is through with the story
        await Touch("btnStart");
        await Until(() => TQSceneManager.Instance.CurrentScene is SceneDungeon, "to leave the town", 30);
        await HearStory(skips: false);
        await Fight("the first battle");

        await GoOnFromResult();
        await Picture("the team once more");
        await Touch(Hub.AgitUI.UIAdvList.Object.AllBelow<UIAdvFace>()[0]);
        await Until(() => Hub.MainMenuState == UIManager.eMAINMENU_STATE.eADV_INFO, "a hero's page");
        await Frames(60);
        await Picture("a hero");
        await GoBack();
        await GoBack();
        await Until(() => CanTouch("btnStageHome"), "the result again");
        await GoOnFromResult();
        await Touch("btnStart");
        await Until(() => !Battle.EndBattle, "the next battle", 30);
        await Fight("the second battle");
        Hub.UICamPanel!.m_Reward.LoadStageShop(false); // the merchant comes by only now and then
        await Frames(60);
        await Picture("the merchant");
        await GoBack();
        await Touch("btnStageHome");
        await Until(() => Hub.IsMainUIActive() && !Hub.IsLoadingActive(), "the town again", 60);
        await Frames(60);
        await Picture("home, and richer");
        if (UserInfo.Instance.gold <= gold)
            World.Log.Error("Two battles brought no gold");
        await Close();
    }

    async Task GoOnFromResult()
    {
        await Touch("btnNextStage");
        await Frames(60);
        await Picture("the next stage");
        await Touch("btnStageReady");
        await Until(() => Hub.MainMenuState == UIManager.eMAINMENU_STATE.eBATTLE_SETTING, "the team over the result");
        await Frames(90);
    }

    async Task GoBack()
    {
        await StepBack();
        await Frames(60);
    }

    /// <summary>Watches a battle that plays itself, until the player can say how it goes on.</summary>
    async Task Fight(string which)
    {
        await Until(() => TurnManager.Instance.TurnObjectList.Count > 0, "somebody on the map", 30);
        await Frames(300);
        await Picture(which);
        await Until(() => Battle.EndBattle, $"the end of {which}", 600);
        await Until(() => CanTouch("btnStageHome"), "its result", 60);
        Keep(which, Enumerable.Range(1, TurnManager.Instance.AllTurnCount).SelectMany(turn => (HistoryManager.Instance.GetHistoryList(turn) ?? [])
            .Select(record => $"turn {turn}, {Who(record.Owner)} to {Who(record.GetTarget())}: {record}"))); // now all have fallen who were about to
        await Frames(30);
        await Picture($"what {which} brought");
    }

    static string Who(BattleObject? unit) => unit == null ? "nobody" : $"{unit.ObjectCreateNum}";
}
