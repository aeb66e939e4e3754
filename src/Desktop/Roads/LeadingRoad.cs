/*
 * Plays a hero's turn by hand: it finds who waits, picks a skill or a way, and makes the gestures
 * for it. A turn begins with ComesToHero; what Ready finds goes to Choose and then to Cast, a way
 * from WayThroughFoes or WayToFoe goes to Go, and Rest ends the turn. Nothing is stored here:
 * hero, points, buttons and map are read anew from the running game, so a skill, tile or way that
 * was found holds only until the battle changes.
 */
using Cairnwake.Engine;
using Cairnwake.Game;

namespace Cairnwake.Desktop;

/// <summary>A road on which the player leads heroes by hand: draws their ways, aims their skills and lets them rest.</summary>
public abstract class LeadingRoad : FightingRoad
{
    protected static TurnManager Turns => TurnManager.Instance;
    static UI_Battle_BehaviorBar Buttons => Hub.UICamPanel!.BattleAPBottomBar.BattleBehavior;
    static BattleMap Map => BattleMapManager.Instance.BattleMap!;

    /// <summary>The hero who waits for the player, if there is one.</summary>
    protected static BattleCharacter? Waiting =>
        Turns.CurrentTurnObject.Alive() is BattleCharacter { CurrentStateType: StateBase.eSTATE.eTURN } hero && hero.IsControllable() && Battle.Hud.IsBottomBarActive ? hero : null;

    /// <summary>
    /// The end of the battle also ends the wait, so that a battle already decided is told by the
    /// exception and not by two minutes of waiting.
    /// </summary>
    protected async Task<BattleCharacter> ComesToHero()
    {
        await Until(() => Battle.EndBattle || Waiting != null, "a hero who waits to be led", 120);
        return Waiting.Alive() ?? throw new InvalidOperationException("The battle was over before all of it could be tried");
    }

    /// <summary>
    /// Must be called on the hero's own turn, for it is over when the current turn belongs to
    /// somebody else.
    /// </summary>
    protected async Task Rest(BattleCharacter hero)
    {
        await Until(() => !UI_Behavior_Button.IsMeantForLast, "whose turn it is to be seen");
        await Touch(Buttons.GetCurrentButton("BattleRestButton")!);
        await Until(() => Turns.CurrentTurnObject != hero, "the end of his turn", 30);
    }

    /// <summary>
    /// The way holds the tiles after the hero's own, in order, and must not be empty. His tile is
    /// put in front only for the gesture, since the finger starts on him, while MovePath is
    /// compared without it.
    /// </summary>
    protected async Task Go(BattleCharacter hero, List<BattleTile> way)
    {
        await Draw([.. way.Prepend(hero.CurrentTile!).Select(Pixel)]);
        await Until(() => hero.MovePath.SequenceEqual(way), "the way that was drawn");
        await Frames(20);
        await Look("the way waits");
        // Drawing only proposes the way; this second touch, on its last tile, sends him off.
        await Draw(Pixel(way[^1]));
        await Until(() => hero.CurrentStateType == StateBase.eSTATE.eMOVE, "the walk");
        await Frames(40);
        await Look("on the way");
        await Until(() => hero == null || hero.CurrentStateType != StateBase.eSTATE.eMOVE, "the end of the way", 30);
    }

    /// <summary>A skill that he can use now, and a tile at which that makes sense.</summary>
    protected static (BattleSkillBase Skill, BattleTile At)? Ready(BattleCharacter hero)
    {
        // The first skill that fits wins, in the order of the hero's list. Aim comes last in the
        // condition, so tiles are searched only for skills that can be used; null means that none
        // has a target now.
        foreach (BattleSkillBase skill in hero.m_MyBattleSkills)
            if (skill.Info.Type == Skill.eTYPE.eACTIVE && !skill.Characteristic && skill.IsUsableActive(false) && Aim(skill).Alive() is { } at)
                return (skill, at);
        return null;
    }

    /// <summary>Chooses the skill, so that it only has to be told where.</summary>
    protected async Task<UI_Behavior_Button> Choose(BattleCharacter hero, BattleSkillBase skill, BattleTile at)
    {
        UI_Behavior_Button button = Buttons.GetCurrentButton($"{skill.ID}")!;
        await Touch(button);
        await Until(() => hero.CurrentStateType == StateBase.eSTATE.eSKILL, "the skill to be chosen");
        await Frames(30);
        await Look($"{skill.Info.Name} can be aimed there");
        // A skill with a target is touched twice at its tile, here to aim and in Cast to confirm.
        // Any other skill gets its one touch in Cast.
        if (skill.Info.Usage == Skill.eUSAGE.eTARGET)
            await Draw(Pixel(at));
        await Frames(20);
        return button;
    }

    /// <summary>The skill is chosen already.</summary>
    protected async Task Cast(BattleCharacter hero, BattleSkillBase skill, BattleTile at)
    {
        // Read before the touch, because the wait below compares with it: with 5 points and a
        // skill that needs 2, it goes on until 3 are left.
        int points = Battle.RemainAP;
        await Draw(Pixel(at));
        await Until(() => !skill.CheckCoolDown() && Battle.RemainAP == points - skill.GetNeedAP(), "the skill to be used");
        await Frames(60);
        await Look("it is cast");
        await Until(() => hero == null || hero.CurrentStateType != StateBase.eSTATE.eSKILL, "the end of the skill", 30);
    }

    /// <summary>
    /// Holds for the camera's present view only, so it is worked out anew for each gesture.
    /// </summary>
    protected static Vector2 Pixel(BattleTile tile) => CameraManager.Instance.DungeonCamera!.View.ToScreen(tile.Pose.WorldPosition);

    /// <summary>The shortest way that strikes as many foes as he can reach.</summary>
    protected static List<BattleTile>? WayThroughFoes(BattleObject hero) =>
        Ways(hero, []).Where(way => IsFree(way[^1])).OrderByDescending(way => FoesOn(way).Count()).ThenBy(way => way.Count).FirstOrDefault(way => FoesOn(way).Any());

    /// <summary>
    /// Tiles on which nobody stands give null, which OfType drops.
    /// </summary>
    protected static IEnumerable<BattleObject> FoesOn(List<BattleTile> way) => way.Select(tile => tile.m_BattleObject.Alive()).OfType<BattleObject>().Where(unit => unit.IsMonster());

    /// <summary>
    /// Goes depth first through all ways that the points allow, each yielded before its longer
    /// ones. A step that costs too much is cut off together with everything beyond it, and no tile
    /// comes twice in a way, which keeps the recursion finite. Each way is a new list, so those
    /// already yielded don't change.
    /// </summary>
    static IEnumerable<List<BattleTile>> Ways(BattleObject hero, List<BattleTile> begun)
    {
        foreach (BattleTile next in BattleMapManager.Instance.Get4SideTileList(begun.LastOrDefault(hero.CurrentTile!)))
        {
            List<BattleTile> way = [.. begun, next];
            if (next == hero.CurrentTile || begun.Contains(next) || !next.IsPassable() || hero.Walk.CostOf(hero.CurrentTile, way) > Battle.RemainAP)
                continue;
            yield return way;
            foreach (List<BattleTile> longer in Ways(hero, way))
                yield return longer;
        }
    }

    /// <summary>To the nearest one, his tile included.</summary>
    protected static List<BattleTile>? WholeWayToFoe(BattleObject hero) =>
        Turns.GetEnemyList(hero, false, true).Select(foe => Map.FindPath(hero.CurrentTile, foe.CurrentTile, null, true)).OfType<List<BattleTile>>().MinBy(way => way.Count);

    /// <summary>
    /// Takes one tile for each point left, then cuts from the end until a free tile is last. With 4
    /// points and a foe 6 tiles away, the first 4 remain, or 3 if the fourth is not free. It is
    /// null without a path and empty if none of those tiles is free; callers have to check both.
    /// </summary>
    protected static List<BattleTile>? WayToFoe(BattleObject hero) =>
        WholeWayToFoe(hero)?.Take(Battle.RemainAP).Reverse().SkipWhile(tile => !IsFree(tile)).Reverse().ToList();

    /// <summary>Somebody can go there, and a finger as well: below lie buttons, of which some come with the way.</summary>
    static bool IsFree(BattleTile tile)
    {
        // A share of the screen's height: 170 pixels of 1000. Within this method the name hides
        // the property Buttons.
        const float Buttons = 0.17f;
        (int width, int height) = (World.Current.Screen.Width, World.Current.Screen.Height);
        return tile.IsEmptyTile() && new Area(0, Buttons * height, width, (1 - Buttons) * height).Holds(Pixel(tile)) && !Battle.Hud.ContainsBattleButton(Pixel(tile));
    }

    /// <summary>
    /// Gives the tile to touch, or null if the skill would not work from where the hero stands.
    /// Without a target, any tile of the area around him will do, so the one nearest the screen's
    /// middle is taken.
    /// </summary>
    static BattleTile? Aim(BattleSkillBase skill)
    {
        BattleObject hero = skill.Owner;
        if (skill.Info.Usage != Skill.eUSAGE.eTARGET)
            return skill.GetSkillArea(hero.CurrentTile, 0) is { Count: > 0 } around && skill.Info.CheckAreaConditions(hero, around, true, true) ? around.MinBy(FromMiddle) : null;
        // Each tile is tested with the area that the skill would cover from there, for which the
        // index of its touch area is needed.
        foreach ((int index, List<BattleTile> tiles) in skill.GetTouchAreaDic(hero.CurrentTile))
            foreach (BattleTile tile in tiles.OrderBy(FromMiddle))
                if (skill.Info.CheckTargetConditions(hero, tile, skill.GetSkillArea(tile, index), true) && skill.CheckTarget(tile))
                    return tile;
        return null;

        // What lies at the edge may be hidden by a button.
        static float FromMiddle(BattleTile tile) => Vector2.Distance(Pixel(tile), new Vector2(World.Current.Screen.Width, World.Current.Screen.Height) / 2);
    }
}
