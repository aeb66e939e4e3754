using Cairnwake.Engine;
using Cairnwake.Game;
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Desktop;

/// <summary>
/// The whole first floor, by heroes who fight by themselves. One of them alone loses to the first boss, and while all of them
/// fight him the program ends. Whoever walks the road again goes on from there to the end of the floor.
/// </summary>
public sealed class FloorRoad : Road
{
    const int First = 10101, Boss = 10105, Repeated = 10106, Last = 10110, Tries = 4;

    static UIManager Hub => UIManager.Instance;
    static PlayManager Battle => PlayManager.Instance;
    static WorldMapManager Journey => WorldMapManager.Instance;

    protected override async Task Walk()
    {
        await ComeToTown();
        if (Journey.IsClearStage(First))
            await GoOn();
        else
            await Begin();
        await Close();
    }

    async Task Begin()
    {
        OptionManager.Instance.Save("AutoMode", true, true);
        for (int stage = First; stage < Boss; stage++)
            await Win(stage);
        EnterStage(Boss, heroes: 1);
        await Until(() => TQSceneManager.Instance.CurrentScene is SceneDungeon, "the battle", 30);
        if (await Fight())
            World.Log.Error("One hero alone has beaten the boss");
        await Frames(120);
        await Picture("lost");
        await Touch("HomeButton");
        await Home();
        EnterStage(Boss);
        await Until(() => TQSceneManager.Instance.CurrentScene is SceneDungeon, "the battle", 30);
        await Until(() => !Battle.EndBattle && TurnManager.Instance.AllTurnCount > 1, "the middle of the battle", 120);
        await Picture("left in the middle");
    }

    async Task GoOn()
    {
        if (!Journey.IsClearStage(Boss - 1) || Journey.IsClearStage(Boss))
            World.Log.Error("The game doesn't go on where it was left");
        for (int stage = Boss; stage <= Last; stage++)
            await Win(stage);
        if (!Journey.IsClearStage(Last))
            World.Log.Error("The end of the floor was not reached");
    }

    /// <summary>From the town over the map into the stage, again if need be, and home.</summary>
    async Task Win(int stage)
    {
        int gold = UserInfo.Instance.gold;
        await Enter(stage);
        for (int tries = 1; !await Fight(); tries++)
        {
            await Frames(120);
            await Picture($"{stage} is lost");
            if (tries == Tries)
                throw new InvalidOperationException($"{stage} was lost {Tries} times");
            await Touch("RestartButton");
            await Touch("btnBuyYes");
            await Until(() => !IsLost, "another try", 60);
        }
        await Picture($"{stage} is won");
        if (stage == Repeated)
            await Repeat();
        await Touch("btnStageHome");
        await Home();
        if (UserInfo.Instance.gold <= gold)
            World.Log.Error($"{stage} brought no gold");
    }

    async Task Enter(int stage)
    {
        await Touch("btnAdventure");
        await Until(() => Hub.MainMenuState == eFLOOR && IsQuiet, "the journey's map");
        UI_StageSelect_Button button = Hub.FloorSelectUI.btnStage[stage % 100 - 1];
        await Until(() => !button.IsUnLockAni, "the stage to open");
        await Touch(button);
        await Touch("btnStageReady");
        await Until(() => Hub.MainMenuState == eBATTLE_SETTING, "the team");
        await Frames(60);
        await Picture($"the team for {stage}");
        await Touch("btnStart");
        await Until(() => TQSceneManager.Instance.CurrentScene is SceneDungeon, "to leave the town", 30);
    }

    /// <summary>Once more, by itself.</summary>
    async Task Repeat()
    {
        await Touch("btnAuto");
        await Touch("toggleCountDungeon");
        while (Hub.UIAutoSetting.Add(-1))
            await Frames(1);
        await Frames(20);
        await Picture("how often");
        await Press(Key.Back);
        await Until(() => !IsWon, "the stage to begin again by itself", 60);
        await Frames(600);
        await Picture("once more");
        await Until(() => DialogManager.Instance.dialObj != null, "to hear that this was the last time", 900);
        await Frames(30);
        await Picture("repeated");
        await Touch("btnYes");
    }

    /// <summary>Watches a battle, and hears what is told on the way. True when it is won.</summary>
    async Task<bool> Fight()
    {
        await Until(() => !Battle.EndBattle, "the battle", 60);
        while (true)
        {
            await Until(() => Hub.IsScenarioChatWindowActive() || Hub.IsOpen<UIHelpDialog>() || IsWon || IsLost, "the end of the battle", 900);
            if (Hub.IsScenarioChatWindowActive())
                await HearStory(skips: false);
            else if (Hub.IsOpen<UIHelpDialog>())
                await ReadTip();
            else
                break;
        }
        while (Hub.IsOpen<UILevelupPopup>())
            await Press(Key.Back);
        return IsWon;
    }

    static bool IsWon => Hub.UICamPanel.Alive() is { } hud && hud.IsRewardActive() && hud.m_Reward.IsEndAnimation;
    static bool IsLost => Hub.UICamPanel.Alive()?.GameOver.Object.Active == true;

    async Task ReadTip()
    {
        await Frames(60);
        await Picture("a tip");
        await Touch(CanTouch("btnOk") ? "btnOk" : "btnRight");
        await Frames(30);
    }

    async Task Home()
    {
        await Until(() => Hub.IsScenarioChatWindowActive() || IsInTown(), "the way home", 60);
        if (!IsInTown())
            await HearStory(skips: false);
        await Until(IsInTown, "the town", 60);
        await BackToTown();

        static bool IsInTown() => Hub.IsMainUIActive() && !Hub.IsLoadingActive();
    }
}
