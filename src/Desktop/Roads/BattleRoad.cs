using Cairnwake.Engine;
using Cairnwake.Game;

namespace Cairnwake.Desktop;

/// <summary>
/// A new player's three heroes go to the first stage. The player leads them by hand for more than a turn, until one has run
/// through a foe and one has cast where he was told to, also after he had thought better of it; then they fight by themselves,
/// and come home.
/// </summary>
public sealed class BattleRoad : LeadingRoad
{
    /// <summary>Into the second turn, when all of them are in the thick of it.</summary>
    const int Led = 5;

    bool struck, cast;

    protected override async Task Walk()
    {
        await ComeToTown();
        OptionManager.Instance.Save("AutoMode", false, true);
        EnterStage(10101);
        await Until(() => TQSceneManager.Instance.CurrentScene is SceneDungeon, "to leave the town");
        await Picture("loading");
        await HearStory(skips: true);
        await Until(() => Turns.TurnObjectList.Count > 0, "somebody on the map", 30);
        for (int i = 0; i < 4; i++)
        {
            await Picture("opening");
            await Frames(40);
        }
        await LookAtFoe(await ComesToHero());
        for (int led = 0; led < Led || !struck || !cast; led++)
            await LeadHero();
        await Rest(await ComesToHero());
        await GoOnByThemselves();
        for (int turn = Turns.AllTurnCount; turn < 30 && !Battle.EndBattle; turn++)
        {
            await Until(() => Battle.EndBattle || Turns.AllTurnCount >= turn && Turns.CurrentTurnObject != null, $"turn {turn}", 120);
            await Picture($"turn {turn}");
            await Until(() => Battle.EndBattle || Turns.AllTurnCount > turn, $"the end of turn {turn}", 120);
        }
        await Picture("won");
        await Until(() => Hub.UICamPanel!.m_Reward.IsEndAnimation, "all of the result", 30);
        await Picture("result");
        await Touch("btnStageHome");
        await Until(() => Hub.IsMainUIActive() && !Hub.IsLoadingActive(), "the town again", 60);
        await Frames(60);
        await Picture("home");
        await Close();
    }

    protected override Task Look(string at) => Picture(at);

    /// <summary>How far the nearest one gets, and then all about him.</summary>
    async Task LookAtFoe(BattleCharacter hero)
    {
        Vector2 foe = Pixel(WholeWayToFoe(hero)![^1]);
        await Draw(foe);
        await Frames(30);
        await Picture("a foe");
        await Draw(foe);
        await Until(() => Battle.DetailMode, "all about him");
        await Frames(60);
        await Picture("all about him");
        await Touch(World.Scene.All<UI_Battle_Detail_ReturnToGameButton>()[0]);
        await Until(() => Waiting == hero, "the way back");
    }

    /// <summary>Through a foe if one is near enough, or towards one; then with what skill he has. When nothing is left to do, he rests by himself.</summary>
    async Task LeadHero()
    {
        BattleCharacter hero = await ComesToHero();
        await Frames(60);
        string reach = $"{hero.CharacterInfo!.Name} can go so far";
        foreach ((int width, int height) in new[] { (1600, 720), (1024, 768) })
        {
            await Resize(width, height);
            await Frames(20);
            await Picture($"{reach}, {width} x {height}");
        }
        await Resize(1280, 720);
        await Frames(20);
        await Picture(reach);
        if (WayThroughFoes(hero) is { } through)
        {
            BattleObject foe = FoesOn(through).First();
            int health = foe.Status.CurrentHP;
            await Go(hero, through);
            struck |= foe == null || foe.Status.CurrentHP < health;
        }
        else if (WayToFoe(hero) is { Count: > 0 } near)
        {
            await Go(hero, near);
        }
        if (await ComesToHero() != hero)
            return;
        if (Ready(hero) is { } ready)
            await CastOnSecondThoughts(hero, ready.Skill, ready.At);
        await Frames(60);
        if (Waiting == hero)
            await Rest(hero);
    }

    /// <summary>There is a button for that, but not for somebody so new.</summary>
    async Task GoOnByThemselves()
    {
        BattleCharacter hero = await ComesToHero();
        Battle.AutoMode = true;
        hero.ChangeState(StateBase.eSTATE.eIDLE);
        hero.ChangeState(StateBase.eSTATE.eTURN);
    }

    /// <summary>Thinks better of it the first time, which costs nothing.</summary>
    async Task CastOnSecondThoughts(BattleCharacter hero, BattleSkillBase skill, BattleTile at)
    {
        int points = Battle.RemainAP;
        UI_Behavior_Button button = await Choose(hero, skill, at);
        await Picture("whom it would reach");
        await Touch(button);
        await Until(() => Waiting == hero && Battle.RemainAP == points && skill.CheckCoolDown(), "to have it back as it was");
        await Choose(hero, skill, at);
        await Cast(hero, skill, at);
        cast = true;
    }
}
