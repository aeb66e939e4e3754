using static Utils.eBATTLE_OBJECT_TYPE;

namespace Cairnwake.Game;

/// <summary>What a picture of the battle has to show: in a turn what there is to decide, and of a skill who uses it and whom it meets.</summary>
static class BattlePicture
{
    /// <summary>From the feet of a unit to the bar over its head, and as wide as its body.</summary>
    const float Aside = 52, Below = 18, Above = 186;

    /// <summary>What whoever acts has around him besides: the ring on which he stands, and his weapon.</summary>
    const float Ring = 28;

    /// <summary>The largest ones are seen in part.</summary>
    const float LargestAside = 140, LargestAbove = 330;

    /// <summary>What is left of the way from the middle of the map.</summary>
    const float Inwards = 0.6f;

    /// <summary>For this many steps skills reach foes to whom their hero doesn't walk.</summary>
    const int SkillReach = 4;

    /// <summary>So many steps farther away somebody is still of interest.</summary>
    const int Ahead = 2;

    /// <summary>Who acts, whom he can reach or should fear, what the battle is about, and who of his company stands by him. For the nearest of each the camera shows more than it usually does.</summary>
    public static BattleView OfTurn(BattleObject acting, DungeonCamera camera)
    {
        BattleObject[] foes = [.. TurnManager.Instance.GetEnemyList(acting, false, true).OrderBy(Distance)];
        BattleObject[] near = [.. foes.Where(foe => Distance(foe) <= Math.Max(ReachOf(acting), ReachOf(foe)) + Ahead)];
        // A boss is what his battle is about, wherever he stands.
        BattleObject[] bosses = [.. foes.Where(foe => foe.IsBoss())];
        BattleObject[] goals = [.. Goals().Where(goal => goal != acting).OrderBy(Distance)];
        BattleObject[] first = [acting, .. near.Take(1).Union(goals.Take(1)).Union(bosses)], ahead = [.. near.Union(bosses).Union(goals).Union(foes.Take(1))];
        int nearest = ahead.Select(Distance).DefaultIfEmpty().Min();
        // His company is seen, too, but for those who are farther away than the nearest of them.
        BattleObject[] matter = [.. first, .. Standing().Where(unit => acting.IsTeam(unit) && Distance(unit) <= nearest).Union(ahead).Except(first).OrderBy(Distance)];
        // The view leans towards the others: there the way leads. Beyond the map's edge there is nothing to see.
        Vector2 middle = ahead.Length == 0 ? acting.CameraFocus : (acting.CameraFocus + ahead.Aggregate(Vector2.Zero, (sum, one) => sum + one.CameraFocus) / ahead.Length) / 2;
        middle *= Inwards;
        return ViewFinder.Find(camera, middle, [WithRing(Body(acting)), .. matter.Skip(1).Select(Body)], first.Length, [.. Standing().Except(matter).Select(Body)], acting.IsControllable() ? acting : null, camera.SizesOfTurn);

        int Distance(BattleObject other) => BattleTile.CalDist(acting.CurrentTile, other.CurrentTile);
    }

    /// <summary>Not nearer than a size.</summary>
    public static BattleView OfSkill(BattleObject user, List<BattleTile> area, DungeonCamera camera, float nearest, BattleTile? landing = null)
    {
        Vector2 middle = SkillLooks.GetCenterVector2(area);
        BattleObject[] met = [.. area.Select(tile => tile.m_BattleObject.Alive()).OfType<BattleObject>().Distinct().Where(unit => unit != user).OrderBy(unit => Vector2.Distance(unit.CameraFocus, middle))];
        Area[] matter = [Body(user), .. met.Length > 0 ? met.Select(Body) : [Ground(area)], .. landing == null ? [] : (Area[])[Body(user, landing.GetMidPos())]];
        return ViewFinder.Find(camera, (middle + Feet(user)) / 2 + new Vector2(0, Above / 2), matter, matter.Length, [], null,
            [nearest, .. DungeonCamera.SizesOfSkill.Where(size => size > nearest)]);
    }

    /// <summary>As much as ever of the map, and everybody on it if that can be.</summary>
    public static BattleView OfAll(DungeonCamera camera)
    {
        Area[] all = [.. Standing().Select(Body)];
        return ViewFinder.Find(camera, Vector2.Zero, all, all.Length, [], null, [DungeonCamera.SKILL_MAX_ORTHO_SIZE]);
    }

    static IEnumerable<BattleObject> Standing() => TurnManager.Instance.TurnObjectList.Where(unit => unit != null && unit.IsAlive() && unit.CurrentTile != null);

    /// <summary>What a battle is about besides its foes: ways out, what is to be guarded, broken, gathered or searched, and whom a quest wants to see alive.</summary>
    static IEnumerable<BattleObject> Goals() => TurnManager.Instance.ObstacleList.Where(IsGoal)
        .Concat(TurnManager.Instance.TurnObjectList.Where(unit => unit.IsNPC() && PlayManager.Instance.CurrentUserQuestInfo?.QuestInfo?.m_nCharID == unit.CharacterID))
        .Where(goal => goal.IsAlive() && goal.CurrentTile != null);

    static bool IsGoal(BattleObstacle thing) => thing.ObjectType switch
    {
        eBATTLE_OBJECT_COLLECT_ITEM or eBATTLE_OBJECT_INVESTIGATE or eBATTLE_OBJECT_TREASURE or eBATTLE_WEEKDUNGEON_PORTAL => true,
        eBATTLE_WEEKDUNGEON_STATUE => thing.Status.CurrentHP > 0,
        _ => false,
    };

    /// <summary>How far somebody strikes or hits from where he stands. Who has seen nobody yet does neither.</summary>
    static int ReachOf(BattleObject unit) => unit is BattleCharacter { AIMachine.IsSearching: true } ? 0 : Math.Max(
        unit.MyTurn ? unit.IsMovable() ? PlayManager.Instance.RemainAP : 0 : unit.Status.AP,
        unit.m_MyBattleSkills.Exists(skill => skill.Info.Type == Skill.eTYPE.eACTIVE && skill.CheckCoolDown()) ? SkillReach : 0);

    static Area Body(BattleObject unit) => Body(unit, Feet(unit));

    static Area WithRing(Area body) => new(body.X - Ring, body.Y - Ring, body.Width + 2 * Ring, body.Height + Ring);

    static Area Body(BattleObject unit, Vector2 feet)
    {
        Vector2 size = unit.m_Skel == null ? default : unit.m_Skel.DefaultSize * new Vector2(Math.Abs(unit.DefaultScale.X), unit.DefaultScale.Y);
        float aside = Math.Clamp(size.X / 2, Aside, LargestAside), above = Math.Clamp(size.Y, Above, LargestAbove);
        return new Area(feet.X - aside, feet.Y - Below, 2 * aside, Below + above);
    }

    /// <summary>Whoever leaps high comes down again.</summary>
    static Vector2 Feet(BattleObject unit)
    {
        Vector3 place = unit.CurrentTile.Alive()?.GetEffectPos() is { } tile && unit.Position.Y - tile.Y > LargestAbove ? tile : unit.Position;
        return new Vector2(place.X, place.Y);
    }

    static Area Ground(List<BattleTile> tiles)
    {
        Vector3 half = new(BattleMap.TileSize / 2, 0);
        Vector3[] places = [.. tiles.Select(tile => tile.GetEffectPos())];
        return places.Length == 0 ? default : Area.Between(places.Aggregate(Vector3.Min) - half, places.Aggregate(Vector3.Max) + half);
    }
}
