using Cairnwake.Engine;
using Cairnwake.Game;
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Desktop;

/// <summary>A road on which a new player goes on after the first battle, with the mouse alone, by what the game puts before him.</summary>
public abstract class NewcomerRoad : FirstRoad
{
    protected static WorldMapManager Journey => WorldMapManager.Instance;

    /// <summary>Plays on until a stage is won.</summary>
    protected async Task PlayTo(int stage, int hours)
    {
        double late = World.Clock.Real + hours * 3600;
        while (!Journey.IsClearStage(stage))
        {
            if (World.Clock.Real > late)
                throw new TimeoutException($"{stage} was not won in {hours} hours");
            if (!await Heed())
                await GoOn();
            await Frames(10);
        }
        await Until(() => IsWon, $"all that {stage} brings", 60);
        await Picture($"{stage} is won");
    }

    async Task GoOn()
    {
        bool fights = TQSceneManager.Instance.CurrentScene is SceneDungeon && !IsWon;
        await Frames(fights ? 1 : 60); // to see what comes
        if (!IsQuiet || Hub.IsLoadingActive() || Hub.IsChanging || Hub.IsMainTutorialActive())
            return;
        if (fights)
            await PlayOn();
        else if (Hub.MainMenuState == eBATTLE_SETTING && CanTouch("btnStart"))
            await SetOut();
        else if (CanTouch("btnStageReady"))
            await See("btnStageReady", "a stage");
        else if (IsWon && Hub.MainMenuState == eBATTLE_REWARD)
            await LeaveResult();
        else
            await Travel();
    }

    /// <summary>After a victory: to the next stage if there is one, else home.</summary>
    protected virtual Task LeaveResult() => See(CanTouch("btnNextStage") ? "btnNextStage" : "btnStageHome", "a victory");

    /// <summary>In the town: takes what waits there, then to the journey's next stage.</summary>
    protected virtual async Task Travel()
    {
        if (Hub.MainMenuState == eFLOOR)
            await Choose(NextStage);
        else if (!CanTouch("btnAdventure"))
            await See(null, "something else");
        else if (Hub.MainUI.uiGuideAchieve.achieveInfo?.GetState() == GuideAchieveInfo.eSTATE.eCOMPLETE_ABLE)
            await See("btnGuideAchieve", "the guide's thanks");
        else
            await See("btnAdventure", "the town");
    }

    /// <summary>Which one the player is going to fight.</summary>
    protected virtual StageInfo NextStage => Journey.GetFloorInfoList(1).SelectMany(floor => floor.GetStageInfoList()).First(stage => stage.IsNowStage());

    /// <summary>On the map, from whichever floor it shows.</summary>
    async Task Choose(StageInfo stage)
    {
        FloorSelectUISet map = Hub.FloorSelectUI;
        while (map.floorInfo!.Id != stage.floorId)
        {
            await Touch(map.floorInfo.FloorNumber < stage.GetFloorInfo()!.FloorNumber ? "btnDown" : "btnUp");
            await Until(() => !map.bgBlack.Object.Active, "another floor");
        }
        UI_StageSelect_Button button = Array.Find(map.btnStage, button => button.StageInfo == stage)!;
        await Until(() => !button.IsUnLockAni, "the stage to open");
        await Touch(button);
    }

    async Task SetOut()
    {
        await FillTeam();
        await See("btnStart", "the team");
    }

    /// <summary>Leads the heroes until they can fight by themselves.</summary>
    protected virtual async Task PlayOn()
    {
        if (Hub.IsOpen<UIHelpDialog>())
            await ReadTip();
        else if (IsLost)
            await GrowStronger();
        else if (!Battle.AutoMode && Waiting != null && Journey.IsClearStage(OpeningStage.AutoPlay))
            await Touch("Auto");
        else if (!Battle.AutoMode && Waiting.Alive() is { } hero)
            await Lead(hero);
    }

    /// <summary>After a defeat.</summary>
    protected virtual async Task GrowStronger()
    {
        await Frames(120);
        await See("HomeButton", "a defeat");
        await Home();
        await LookAfterHeroes();
    }

    /// <summary>Those who go into battle, the first of the player's heroes.</summary>
    protected static AdvInfo[] Team => [.. User.m_listAdvInfo.Take(4)];

    /// <summary>Shares out at home all that there is to wear, to hear and to learn.</summary>
    protected async Task LookAfterHeroes()
    {
        await Enter("btnAgit", eAGIT);
        for (int i = 0; i < Team.Length; i++)
        {
            AdvInfo hero = Team[i];
            await Touch(Hub.AgitUI.UIAgitAdvList.GetFace(hero)!);
            await Frames(60);
            if (hero.IsEquipAble())
                await Dress(hero);
            if (hero.IsTransAble())
                await LetBeReborn(hero);
            if (hero.lvl < hero.MaxLvl())
                await TellTales(Team.Length - i);
            while (hero.IsTrainingAble())
                await Train(hero);
            if (hero.IsSkillUpdateAble())
                await Teach(hero);
            await Picture("stronger than before");
            await StepBack();
            await Until(() => Hub.MainMenuState == eAGIT && IsQuiet, "the heroes");
        }
        await BackToTown();
    }

    /// <summary>One hero's share of all the tales.</summary>
    async Task TellTales(int listeners)
    {
        await Touch("btnLevelUp");
        await Frames(30);
        foreach (BtnAdvLevelUpDown tale in Hub.UIAdvLevelup.btnLvl)
            for (int share = (tale.currentCnt + listeners - 1) / listeners; share > 0; share--)
                await Touch(tale);
        if (!Array.Exists(Hub.UIAdvLevelup.btnLvl, tale => tale.UseCnt > 0))
        {
            await StepBack();
            return;
        }
        bool isEnough = Hub.UIAdvLevelup.nextLevel > Hub.UIAdvLevelup.beforeLvl;
        await Touch("btnAdvLvlUp");
        if (isEnough)
            await SeeFeast("a tale");
        else
            await Until(() => IsQuiet && !Hub.IsOpen<UIAdvLevelup>(), "the tale to end");
    }

    /// <summary>First with what he can do, then through a foe if one is near enough, or towards one.</summary>
    async Task Lead(BattleCharacter hero)
    {
        await Frames(20);
        if (Ready(hero) is { } ready)
        {
            await Choose(hero, ready.Skill, ready.At);
            await Cast(hero, ready.Skill, ready.At);
        }
        else if (hero.MovePath.Count == 0 && (WayThroughFoes(hero) ?? WayToFoe(hero)) is { Count: > 0 } way)
        {
            await Go(hero, way);
            await Frames(60);
            if (Waiting == hero)
                await Rest(hero);
        }
        else
        {
            await Rest(hero);
        }
    }

    /// <summary>Looks at it, and goes on by this button, or back.</summary>
    protected async Task See(string? button, string what)
    {
        await Picture(what);
        await (button is null ? StepBack() : Touch(button));
    }
}
