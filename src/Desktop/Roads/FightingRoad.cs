using Cairnwake.Engine;
using Cairnwake.Game;
using WebMassage;
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Desktop;

/// <summary>A road that leads through stages of the journey, where the heroes fight by themselves.</summary>
public abstract partial class FightingRoad : Road
{
    const int Tries = 4;

    /// <summary>Whom the guide of the town leads new players to.</summary>
    const int FirstHired = 16;

    protected static UIManager Hub => UIManager.Instance;
    protected static PlayManager Battle => PlayManager.Instance;

    /// <summary>From the town over the map into the stage, and home.</summary>
    protected async Task Win(int stage)
    {
        if (UserInfo.Instance.m_listAdvInfo.Count < 4)
            await Hire(FirstHired);
        await Dress();
        await Touch("btnAdventure");
        await Until(() => Hub.MainMenuState == eFLOOR && IsQuiet, "the journey's map");
        UI_StageSelect_Button button = Hub.FloorSelectUI.btnStage[stage % 100 - 1];
        await Until(() => !button.IsUnLockAni, "the stage to open");
        await Touch(button);
        await WinChosen(stage);
    }

    /// <summary>Everybody wears the best of what was found, as the guide of the town has it.</summary>
    async Task Dress()
    {
        foreach (AdvInfo hero in UserInfo.Instance.m_listAdvInfo.ToArray())
            if (string.Join(';', hero.RecommendItems().OfType<ItemSlot>().Select(item => item.id)) is { Length: > 0 } better)
            {
                new ADV_ITEM_EQUIP(hero, better).Send();
                await Until(() => !hero.IsEquipAble(), "somebody to be dressed");
            }
    }

    /// <summary>The map tells of the stage already. It is fought again if need be.</summary>
    protected async Task WinChosen(int stage)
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
        await AfterVictory(stage);
        if (Hub.IsMainTutorialActive())
        {
            await FollowGuide(() => TQSceneManager.Instance.CurrentScene is SceneMainMenu && !Hub.IsLoadingActive(), "the town");
            await BackToTown();
        }
        else
        {
            await Touch("btnStageHome");
            await Home();
        }
        if (UserInfo.Instance.gold <= gold)
            World.Log.Error($"{stage} brought no gold");
    }

    /// <summary>Whoever has no place in the team yet gets one, as long as there are some.</summary>
    protected async Task FillTeam()
    {
        UITeamInfo team = Hub.AgitUI.UITeamInfo;
        foreach (AdvInfo hero in UserInfo.Instance.m_listAdvInfo.Where(hero => !team.IsMember(hero)).Take(TeamInfo.GetMaxMemberCnt(Hub.AgitUI.type) - team.GetTeamMemberCount()).ToList())
        {
            await Touch(team.imgFoothold[team.FreePlaceFor(hero)]);
            await Touch(Hub.AgitUI.UIAdvList.GetFace(hero)!);
        }
    }

    async Task Enter(int stage)
    {
        OptionManager.Instance.Save("AutoMode", true, true);
        await Touch("btnStageReady");
        await Until(() => Hub.MainMenuState == eBATTLE_SETTING, "the team");
        await Frames(60);
        await FillTeam();
        await Picture($"the team for {stage}");
        await Touch("btnStart");
        await Until(() => TQSceneManager.Instance.CurrentScene is SceneDungeon, "to leave the town", 30);
    }

    /// <summary>What the player does before going home.</summary>
    protected virtual Task AfterVictory(int stage) => Task.CompletedTask;

    /// <summary>Watches a battle, and hears what is told on the way. True when it is won.</summary>
    protected async Task<bool> Fight()
    {
        await Until(() => !Battle.EndBattle || Hub.IsScenarioChatWindowActive(), "the battle, or its story", 60);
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
            await StepBack();
        return IsWon;
    }

    /// <summary>Through one of the doors behind the town.</summary>
    protected async Task Pass(string door)
    {
        await Enter("btnDungeon", eDUNGEON);
        await Until(() => Hub.DungeonUI.IsAniEnd, "the guide");
        await Picture("the doors");
        await Touch(door);
    }

    /// <summary>From its page among the events, through its battle, and home.</summary>
    protected async Task HitScarecrow()
    {
        await Touch(((UIScarecrowEvent)Hub.UIEvent.GetUIEvent(TabEventType.eTYPE.eSCARECROW)).btnStart);
        await Until(() => Hub.MainMenuState == eBATTLE_SETTING && IsQuiet, "the team for the scarecrow");
        await Frames(60);
        await FillTeam();
        await Touch("btnStart");
        await Until(() => TurnManager.Instance.AllTurnCount == 1 && CanTouch("Auto"), "the scarecrow", 60);
        await Frames(90);
        await Picture("the scarecrow");
        await Touch("Auto");
        Battle.AutoMode = true; // newcomers can't choose that yet, but it takes them long by hand
        await Until(() => TurnManager.Instance.AllTurnCount == 3, "some blows", 120);
        await Picture("the scarecrow, struck");
        await Fight();
        await Picture("the scarecrow, the result");
        await Touch("btnStageHome");
        await Home();
    }

    protected static bool IsWon => Hub.UICamPanel.Alive() is { } hud && hud.IsRewardActive() && hud.m_Reward.IsEndAnimation;
    protected static bool IsLost => Hub.UICamPanel.Alive()?.GameOver.Object.Active == true;

    protected async Task ReadTip()
    {
        await Frames(60);
        await Picture("a tip");
        await Touch(CanTouch("btnOk") ? "btnOk" : "btnRight");
        await Frames(30);
    }

    protected async Task Home()
    {
        await Until(() => Hub.IsScenarioChatWindowActive() || IsInTown(), "the way home", 60);
        if (!IsInTown())
            await HearStory(skips: false);
        await Until(IsInTown, "the town", 60);
        await BackToTown();

        static bool IsInTown() => Hub.IsMainUIActive() && !Hub.IsLoadingActive();
    }
}
