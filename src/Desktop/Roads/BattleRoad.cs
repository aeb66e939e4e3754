using Cairnwake.Engine;
using Cairnwake.Game;

namespace Cairnwake.Desktop;

/// <summary>
/// A new player's three heroes go to the first stage. The player leads them by hand for more than a turn, until one has run
/// through a foe and one has cast where he was told to, also after he had thought better of it; then they fight by themselves,
/// and come home.
/// </summary>
public sealed class BattleRoad : Road
{
    static PlayManager Battle => PlayManager.Instance;
    static TurnManager Turns => TurnManager.Instance;
    static UI_Battle_BehaviorBar Buttons => UIManager.Instance.UICamPanel!.BattleAPBottomBar.BattleBehavior;
    static BattleMap Map => BattleMapManager.Instance.BattleMap!;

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
        await Until(() => UIManager.Instance.UICamPanel!.m_Reward.IsEndAnimation, "all of the result", 30);
        await Picture("result");
        await Touch("btnStageHome");
        await Until(() => UIManager.Instance.IsMainUIActive() && !UIManager.Instance.IsLoadingActive(), "the town again", 60);
        await Frames(60);
        await Picture("home");
        await Close();
    }

    // ---- by hand

    static BattleCharacter? Waiting =>
        Turns.CurrentTurnObject.Alive() is BattleCharacter { CurrentStateType: StateBase.eSTATE.eTURN } hero && hero.IsControllable() && Battle.Hud.IsBottomBarActive ? hero : null;

    async Task<BattleCharacter> ComesToHero()
    {
        await Until(() => Battle.EndBattle || Waiting != null, "a hero who waits to be led", 120);
        return Waiting.Alive() ?? throw new InvalidOperationException("The battle was over before all of it could be tried");
    }

    /// <summary>How far the nearest one gets, and then all about him.</summary>
    async Task LookAtFoe(BattleCharacter hero)
    {
        Vector2 foe = Pixel(WaysToFoes(hero).First()[^1]);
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
        if (WayThroughFoe(hero) is { } through)
        {
            BattleObject foe = through[^2].m_BattleObject!;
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
        if (hero.m_MyBattleSkills.Find(skill => skill.Info.Type == Skill.eTYPE.eACTIVE && !skill.Characteristic && skill.IsUsableActive(false)) is { } ready && Aim(ready).Alive() is { } at)
            await Cast(hero, ready, at);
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

    async Task Rest(BattleCharacter hero)
    {
        await Touch(Buttons.GetCurrentButton("BattleRestButton")!);
        await Until(() => Turns.CurrentTurnObject != hero, "the end of his turn", 30);
    }

    async Task Go(BattleCharacter hero, List<BattleTile> way)
    {
        await Draw([.. way.Prepend(hero.CurrentTile!).Select(Pixel)]);
        await Until(() => hero.MovePath.SequenceEqual(way), "the way that was drawn");
        await Frames(20);
        await Picture("the way waits");
        await Draw(Pixel(way[^1]));
        await Until(() => hero.CurrentStateType == StateBase.eSTATE.eMOVE, "the walk");
        await Frames(40);
        await Picture("on the way");
        await Until(() => hero == null || hero.CurrentStateType != StateBase.eSTATE.eMOVE, "the end of the way", 30);
    }

    /// <summary>Thinks better of it the first time, which costs nothing.</summary>
    async Task Cast(BattleCharacter hero, BattleSkillBase skill, BattleTile at)
    {
        int points = Battle.RemainAP;
        UI_Behavior_Button button = Buttons.GetCurrentButton($"{skill.ID}")!;
        for (int time = 0; time < 2; time++)
        {
            await Touch(button);
            await Until(() => hero.CurrentStateType == StateBase.eSTATE.eSKILL, "the skill to be chosen");
            await Frames(30);
            await Picture($"{skill.Info.Name} can be aimed there");
            if (skill.Info.Usage == Skill.eUSAGE.eTARGET)
                await Draw(Pixel(at));
            await Frames(20);
            if (time > 0)
                continue;
            await Picture("whom it would reach");
            await Touch(button);
            await Until(() => Waiting == hero && Battle.RemainAP == points && skill.CheckCoolDown(), "to have it back as it was");
        }
        await Draw(Pixel(at));
        await Until(() => !skill.CheckCoolDown() && Battle.RemainAP == points - skill.GetNeedAP(), "the skill to be used");
        await Frames(60);
        await Picture("it is cast");
        cast = true;
        await Until(() => hero == null || hero.CurrentStateType != StateBase.eSTATE.eSKILL, "the end of the skill", 30);
    }

    static Vector2 Pixel(BattleTile tile) => CameraManager.Instance.DungeonCamera!.View.ToScreen(tile.Pose.WorldPosition);

    static IEnumerable<List<BattleTile>> WaysToFoes(BattleObject hero) =>
        Turns.GetEnemyList(hero, false, true).Select(foe => Map.FindPath(hero.CurrentTile, foe.CurrentTile, null, true)).OfType<List<BattleTile>>().OrderBy(way => way.Count);

    static List<BattleTile>? WayThroughFoe(BattleObject hero)
    {
        foreach (List<BattleTile> way in WaysToFoes(hero))
            foreach (BattleTile beyond in BattleMapManager.Instance.Get4SideTileList(way[^1]))
                if (way.Count < Battle.RemainAP && beyond.IsEmptyTile() && !way.Contains(beyond))
                    return [.. way, beyond];
        return null;
    }

    static List<BattleTile>? WayToFoe(BattleObject hero)
    {
        List<BattleTile>? way = WaysToFoes(hero).FirstOrDefault();
        return way?[..(way.FindLastIndex(Math.Min(way.Count, Battle.RemainAP) - 1, tile => tile.IsEmptyTile()) + 1)];
    }

    /// <summary>A tile at which the skill makes sense.</summary>
    static BattleTile? Aim(BattleSkillBase skill)
    {
        BattleObject hero = skill.Owner;
        if (skill.Info.Usage != Skill.eUSAGE.eTARGET)
            return skill.GetSkillArea(hero.CurrentTile, 0) is { Count: > 0 } around && skill.Info.CheckAreaConditions(hero, around, true, true) ? around[0] : null;
        foreach ((int index, List<BattleTile> tiles) in skill.GetTouchAreaDic(hero.CurrentTile))
            foreach (BattleTile tile in tiles)
                if (skill.Info.CheckTargetConditions(hero, tile, skill.GetSkillArea(tile, index), true) && skill.CheckTarget(tile))
                    return tile;
        return null;
    }
}
