/*
 * Runs a battle in which gusts move between turns. SettingGust only notes where they belong, and
 * WeekDungeonDirecting_C brings them onto the field. From the second turn on StartTurn_C moves
 * them one after the other through Blow, where a gust either reaches its tile or is spent on the
 * first hero it meets.
 */
namespace Cairnwake.Game;

/// <summary>All monsters have to be defeated, while gusts roam the field and stun the heroes whom they meet.</summary>
public sealed class FridayDungeon(WDInfo info) : WeekDungeonBase(info)
{
    const int StunnedFor = 2;

    readonly List<(int Id, Point2 Tile)> ListSpawnTornadoPos = [];
    readonly Belongings<BattleObstacle> m_GustList = [];

    /// <summary>They aren't there before the day is told.</summary>
    internal void SettingGust(int id, Point2 tile) => ListSpawnTornadoPos.Add((id, tile));

    public override Steps WeekDungeonDirecting_C()
    {
        LookAtAll();
        foreach ((int id, Point2 tile) in ListSpawnTornadoPos)
            if (ObjectFactory.ActiveTestObstacle(id, tile.x, tile.y, false, -1).Alive() is { } gust)
            {
                // They count among the monsters' group.
                gust.Group = BattleObject.DEFAULT_MONSTER_GROUP;
                m_GustList.Add(gust);
            }
        SkillLooks.PlayBattleES("se_twister");
        yield return Run(Announce(Pause(2.5f), 0.5f));
    }

    public override Steps StartTurn_C(int turn)
    {
        if (turn < 2 || m_GustList.Count == 0)
            yield break;
        LookAtAll();
        yield return Wait.Game(0.5f);
        foreach (BattleObstacle gust in m_GustList.ToList())
            yield return Run(Blow(gust));
    }

    /// <summary>Somewhere near, and through the first hero on the way.</summary>
    static Steps Blow(BattleObstacle gust)
    {
        List<BattleTile> reach = AreaManager.Instance.GetBattleArea($"dist{gust.Status.AP}", gust.CurrentTile, 0);
        UtilFunc.Shuffle(reach);
        // MoveTo is called for its effect too: the search ends at the first tile of the shuffled
        // reach that it accepts, and the way there is then in MovePath. If none will do, the gust
        // stays.
        if (!reach.Exists(tile => tile.m_OtherObject == null && (tile.m_BattleObject == null || IsHero(tile.m_BattleObject)) && gust.MoveTo(tile, gust.Status.AP)))
            yield break;
        SkillLooks.PlayBattleES("se_move");
        // A copy, since the last tile is still needed after ClearMovePath.
        List<BattleTile> path = [.. gust.MovePath];
        gust.Walk.LeaveTile(gust.CurrentTile);
        float time = StateMove.MOVE_TIME;
        foreach (BattleTile tile in path)
        {
            time = StateMove.NextStepTime(time);
            yield return gust.Pose.MoveTo(tile.GetEffectPos(), time, Curve.Linear);
            if (!IsHero(tile.m_BattleObject))
                continue;
            gust.DamagedTrap(tile.m_BattleObject);
            // The harm may have killed him, so only a hero still alive is stunned.
            if (tile.m_BattleObject.Alive() is { } hero && hero.IsAlive())
                hero.AddStatusEffect(gust, eSTATUS_EFFECT.eSTUN, 100, StunnedFor, true, "", "");
            gust.ReturnObject();
            yield break;
        }
        gust.ClearMovePath();
        gust.SetBattleTile(path[^1], true);
    }

    static bool IsHero(BattleObject? unit) => unit != null && unit.IsPlayerside(true, true);

    /// <summary>
    /// Heroes are checked first: if both sides are gone, the battle is lost.
    /// </summary>
    public override bool CheckEndBattle() => !Turns.HasPlayer() ? Lose() : !Turns.HasEnemy() && Win();
}
