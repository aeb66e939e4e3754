/*
 * Advances the roster's obstacles in two coroutines that hold no state between runs: the counters
 * live on the obstacles and their skills, so each run moves them on by one. Spring_C first gathers
 * all that will fire, then shows and starts them together. Expire_C counts down and takes off the
 * map whatever has run out, waiting until the last death animation is over.
 */
namespace Cairnwake.Game;

/// <summary>What things on the map do when a turn begins, before anybody acts.</summary>
static class LyingThings
{
    /// <summary>Traps that are ready and have somebody before them, and portals that are ready.</summary>
    public static Steps Spring_C(Roster roster)
    {
        List<(BattleObstacle Trap, BattleSkillBase Skill, List<BattleTile> Area)> sprung = [];
        foreach (BattleObstacle trap in roster.Obstacles.ToArray())
        {
            trap.SettingPhase();
            if (trap.ObjectType is not (eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_WALL_TRAP or eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_SUMMONING_PORTAL) || trap.GetWallTrapSkill() is not { } skill)
                continue;
            // Counts down before the check and whether or not anybody is in reach, so a trap can
            // become ready while nobody stands there.
            skill.CooldownTime--;
            if (!skill.CheckCoolDown())
                continue;
            List<BattleTile> area = skill.GetSkillArea(trap.CurrentTile, 0);
            // A portal needs no enemy in its area; a trap does.
            if (trap.ObjectType == eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_SUMMONING_PORTAL || skill.CheckArea(area) && roster.GetEnemyList(area, trap, true, true).Count > 0)
                sprung.Add((trap, skill, area));
        }
        if (sprung.Count == 0)
            yield break;
        BattleCamera.GlideTo(Vector2.Zero, 0.2f);
        yield return Wait.Game(0.5f);
        BattleCamera.Zoom(DungeonCamera.SKILL_MAX_ORTHO_SIZE, 0.1f);
        foreach ((BattleObstacle trap, _, List<BattleTile> area) in sprung)
            BattleMapManager.Instance.OnEmphasizeTilesAnimation(trap.CurrentTile!, area, "tile_red", false);
        yield return Wait.Game(0.5f);
        // All start in the same frame and none is awaited; only the fixed pauses below give them
        // time to show.
        foreach ((_, BattleSkillBase skill, List<BattleTile> area) in sprung)
            skill.StartTrapSkill(area);
        yield return Wait.Game(1);
        BattleCamera.ZoomBack(0.1f);
        yield return Wait.Game(0.3f);
        BattleMapManager.Instance.OffEmphasizeTiles();
    }

    /// <summary>Walls and the like that stand for some turns only.</summary>
    public static Steps Expire_C(Roster roster)
    {
        List<BattleObstacle> falling = [];
        foreach (BattleObstacle obstacle in roster.Obstacles.ToArray())
        {
            // The count drops only where Turn is set: 2 becomes 1 and stands, 1 becomes 0 and
            // falls now.
            if (!obstacle.Turn || --obstacle.TurnCount > 0)
                continue;
            // Without a death animation to wait for, it goes at once.
            if (obstacle.SetAnimation(GlobalVariable.STR_ANI_DEAD1, false))
                falling.Add(obstacle);
            else
                obstacle.ReturnObject();
        }
        while (falling.Count > 0)
        {
            // Loops over a copy, since entries are removed on the way. One already gone or dead is
            // only dropped from the list, not returned again.
            foreach (BattleObstacle obstacle in falling.ToArray())
                if (obstacle == null || !obstacle.IsAlive() || obstacle.m_Skel.IsCompleteAnimation())
                {
                    falling.Remove(obstacle!);
                    if (obstacle != null && obstacle.IsAlive())
                        obstacle.ReturnObject();
                }
            if (falling.Count > 0)
                yield return Wait.Frame;
        }
    }
}
