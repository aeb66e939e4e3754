using Cairnwake.Engine;
using Cairnwake.Game;
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Desktop;

/// <summary>
/// A new player's first hour, from the start of the program to the second boss. It is played with the mouse alone, and does only
/// what the game itself puts before the player; each click has to change something, and no click may open two windows.
/// </summary>
public sealed class HourRoad : FirstRoad
{
    const int Boss = 10105, SecondBoss = 10110;

    // As long as a player waits for an answer to a click.
    const int Patience = 60;

    HashSet<string> windows = [];

    static WorldMapManager Journey => WorldMapManager.Instance;

    protected override async Task Walk()
    {
        await WinFirst();
        double late = World.Clock.Real + 2 * 3600;
        while (!Journey.IsClearStage(SecondBoss))
        {
            if (World.Clock.Real > late)
                throw new TimeoutException("The second boss was not reached");
            if (!await Heed())
                await GoOn();
            await Frames(10);
        }
        await Until(() => IsWon, "all that the second boss brings", 60);
        await Picture("the second boss is won");
        await Close();
    }

    async Task GoOn()
    {
        bool fights = TQSceneManager.Instance.CurrentScene is SceneDungeon && !IsWon;
        await Frames(fights ? 1 : 60); // to see what comes
        if (!IsQuiet || Hub.IsLoadingActive() || Hub.IsChanging || Hub.IsMainTutorialActive())
            return;
        if (fights)
            await PlayOn();
        else if (CanTouch("btnStart"))
            await SetOut();
        else if (CanTouch("btnStageReady"))
            await See("btnStageReady", "a stage");
        else if (IsWon)
            await See(CanTouch("btnNextStage") ? "btnNextStage" : "btnStageHome", "a victory");
        else
            await Travel();
    }

    /// <summary>In the town: takes what waits there, then to the journey's next stage.</summary>
    async Task Travel()
    {
        if (Hub.MainMenuState == eFLOOR)
            await Touch(Array.Find(Hub.FloorSelectUI.btnStage, button => button.StageInfo?.IsNowStage() == true)!);
        else if (!CanTouch("btnAdventure"))
            await See(null, "something else");
        else if (Hub.MainUI.uiGuideAchieve.achieveInfo?.GetState() == GuideAchieveInfo.eSTATE.eCOMPLETE_ABLE)
            await See("btnGuideAchieve", "the guide's thanks");
        else
            await See("btnAdventure", "the town");
    }

    async Task SetOut()
    {
        await FillTeam();
        await See("btnStart", "the team");
    }

    /// <summary>Leads the heroes until they can fight by themselves.</summary>
    async Task PlayOn()
    {
        if (Hub.IsOpen<UIHelpDialog>())
            await ReadTip();
        else if (IsLost)
            await GrowStronger();
        else if (!Battle.AutoMode && Waiting != null && Journey.IsClearStage(Boss))
            await Touch("Auto");
        else if (!Battle.AutoMode && Waiting.Alive() is { } hero)
            await Lead(hero);
    }

    /// <summary>Whoever has lost shares out at home all that there is to wear and to hear, before the next try.</summary>
    async Task GrowStronger()
    {
        await Frames(120);
        await See("HomeButton", "a defeat");
        await Home();
        await Enter("btnAgit", eAGIT);
        List<AdvInfo> heroes = UserInfo.Instance.m_listAdvInfo;
        for (int i = 0; i < heroes.Count; i++)
        {
            await Touch(Hub.AgitUI.UIAgitAdvList.GetFace(heroes[i])!);
            await Frames(60);
            if (heroes[i].IsEquipAble())
                await Dress(heroes[i]);
            await TellTales(heroes.Count - i);
            if (heroes[i].IsTrainingAble())
                await Train();
            await Picture("stronger than before");
            await StepBack();
            await Until(() => Hub.MainMenuState == eAGIT && IsQuiet, "the heroes");
        }
        await BackToTown();
    }

    async Task Dress(AdvInfo hero)
    {
        await Touch(Hub.AgitUI.UIAdvInfo.equipSlot[0]);
        await Touch("btnEquipAuto");
        await Until(() => IsQuiet && !hero.IsEquipAble(), "the hero to wear the best");
        await Press(Key.Back);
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
        await Touch("btnAdvLvlUp");
        await SeeFeast();
    }

    async Task Train()
    {
        await Touch("tabTraining");
        await Touch("btnTraining");
        await Touch("btnYes");
        await SeeFeast();
    }

    async Task SeeFeast()
    {
        await Until(() => IsQuiet && Hub.IsOpen<UILevelupPopup>(), "what it brings");
        await Frames(60);
        await StepBack();
        await Until(() => !Hub.IsOpen<UILevelupPopup>(), "to go on");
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
    async Task See(string? button, string what)
    {
        await Picture(what);
        await (button is null ? StepBack() : Touch(button));
    }

    protected override async Task Tap(Vector2 at, string name, float hold)
    {
        HashSet<string> open = Windows();
        Expect(open.Except(windows).Count() < 2, $"There came together: {string.Join(", ", open.Except(windows))}");
        windows = open;
        HashSet<string> before = All();
        await base.Tap(at, name, hold);
        int frames = 0;
        while (!World.IsOver && frames++ < Patience && All().SetEquals(before))
            await Frames(1);
        Expect(frames <= Patience, $"A click on {name} changed nothing");
    }

    /// <summary>What lies over the town or the battle.</summary>
    HashSet<string> Windows() => [.. World.Scene.All<Component>().Where(part => part is not (IMenu or TopBarUISet or UI_ScenarioChatWindow or MainMenuTutorial) && part.IsShown && part.GetType().IsDefined(typeof(ScreenAttribute), false)).Select(part => part.GetType().Name)];

    HashSet<string> All() =>
    [
        .. World.Scene.All<TouchBox>().Select(box => $"{box.Object}"),
        .. World.Scene.All<Label>().Select(label => $"{label.Object} {label.Text}"),
        .. World.Scene.All<Picture>().Select(picture => $"{picture.Object} {picture.Image}"),
    ];
}
