namespace BattleSkill;

/// <summary>
/// Dark circles rise at the edge of the map, at the ends of some rows and columns. When the next turn of its owner's side
/// begins they roll across, past his friends, and burst on whatever else is in their way.
/// </summary>
[Effects("eff_blackcircle_explosive", Count = 10)]
public abstract class BlackCircleSkill : BattleSkillBase
{
    const float SecondsPerUnit = 0.0025f, Lift = 25;

    /// <summary>The ways that they can go, one tile each: along a row, or down a column, or the other way round.</summary>
    static readonly Point2[] Ways = [new(1, 0), new(0, -1), new(-1, 0), new(0, 1)];

    /// <summary>By their way, where they began. One that has burst has no effect any more.</summary>
    readonly SortedDictionary<int, List<Pair<ParticleEffect?, Point2>>> m_EffectDictionary = [];

    bool bHasDamagedObj;

    static BattleMapManager Map => BattleMapManager.Instance;

    /// <summary>Whether those of its last use have hurt anybody.</summary>
    public bool HasDamagedObject() => bHasDamagedObj;

    /// <summary>Says for which columns and which rows there are circles. On whose account doesn't matter.</summary>
    protected abstract void SettingDictionary(SortedDictionary<int, BattleObject?> xDic, SortedDictionary<int, BattleObject?> yDic);

    public override void Preload()
    {
        base.Preload();
        Pool("eff_blackcircle_attack", 10, comesBack: false);
    }

    public override void UseSkillCameraMove(List<BattleTile> skillArea)
    {
        BattleCamera.JumpTo(Vector2.Zero, true);
        BattleCamera.Zoom(DungeonCamera.SKILL_MAX_ORTHO_SIZE);
    }

    // ---- they rise

    /// <summary>Those of an earlier use that still wait are gone then.</summary>
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        Release();
        TurnManager.Instance.RemoveSettingTurnSkill(Owner, this);
        bHasDamagedObj = false;
        SortedDictionary<int, BattleObject?> columns = [], rows = [];
        SettingDictionary(columns, rows);
        Rise(0, [.. rows.Keys.Select(y => new Point2(0, y))]);
        Rise(1, [.. columns.Keys.Select(x => new Point2(x, Map.BattleTileCount.y - 1))]);
        ActLater(1);
        yield break;
    }

    void Rise(int way, Point2[] from)
    {
        Vector3 beside = new(BattleMap.TileSize.X / 2 * (way == 0 ? -1 : 1), BattleMap.TileSize.Y / 2 + Lift, 0);
        m_EffectDictionary[way] = [.. from.Select(Circle)];

        Pair<ParticleEffect?, Point2> Circle(Point2 start)
        {
            ParticleEffect? circle = ActivateLoopEffect("eff_blackcircle_attack", "se_blackcircle_move", Map.GetBattleTile(start.x, start.y)!.GetEffectPos() + beside);
            if (circle != null)
                Shine(circle);
            return new(circle, start);
        }
    }

    // ---- they roll

    public override Steps SettingTurnSkill_C()
    {
        UseSkillCameraMove([]);
        yield return Wait.Game(1);
        float longest = 0;
        bool allTheWay = false;
        foreach ((int way, List<Pair<ParticleEffect?, Point2>> circles) in m_EffectDictionary)
            foreach (Pair<ParticleEffect?, Point2> circle in circles)
            {
                BattleTile? hit = ApplyBlackCircle(way, circle.Value);
                allTheWay |= hit == null;
                if (hit != null && circle.Key != null)
                    longest = Math.Max(longest, GetTimeByDist(circle.Key.Position, hit.GetEffectPos()));
                Meanwhile(StartTurnSub_C(way, circle, hit));
            }
        PlayBattleES("se_blackcircle_attack");
        float across = GetTimeByDist(Map.GetBattleTile(Map.BattleTileCount.x - 1, 0)!.GetEffectPos(), Map.GetBattleTile(0, 0)!.GetEffectPos());
        yield return Wait.Game((allTheWay ? across : longest) + 1);
        Forget();
        yield return Wait.Game(1);
        LookAtOwner();
        BattleCamera.Zoom(DungeonCamera.DEFAULT_ORTHO_SIZE);
    }

    /// <summary>The first tile on its way with something that doesn't belong to the owner's side; none if it leaves the map.</summary>
    BattleTile? ApplyBlackCircle(int dir, Point2 startTileIdx)
    {
        BattleTile? tile = Map.GetBattleTile(startTileIdx.x, startTileIdx.y);
        while (tile != null && (tile.m_BattleObject.Alive() is not { } there || Owner.IsTeam(there)))
            tile = Next(tile, dir);
        return tile;
    }

    static BattleTile? Next(BattleTile tile, int dir) => tile.Away(Ways[dir].x, Ways[dir].y);

    static float GetTimeByDist(Vector3 pos1, Vector3 pos2) => UtilFunc.CalDist(pos1 with { Z = 0 }, pos2 with { Z = 0 }) * SecondsPerUnit;

    Steps StartTurnSub_C(int dir, Pair<ParticleEffect?, Point2> effPair, BattleTile? collisionTile)
    {
        if (effPair.Key.Alive() is not { } circle)
            yield break;
        Vector3 to = collisionTile == null ? Beyond(dir, effPair.Value) : collisionTile.GetEffectPos();
        float seconds = GetTimeByDist(to, circle.Position);
        Glide(circle, to, seconds);
        yield return Wait.Game(seconds);
        Show("eff_blackcircle_explosive", "se_blackcircle_boom", to);
        ObjectFactory.DeactiveParticleEffect(circle, true);
        effPair.Key = null;
        if (collisionTile == null || collisionTile.m_BattleObject.Alive() is not { } struck)
            yield break;
        bool somebody = struck.ObjectType == eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_CHARACTER;
        if (!somebody || Owner.IsAttackable(struck, true))
            bHasDamagedObj |= Strike(struck, Value1) && somebody;
    }

    /// <summary>Half a tile behind the last one of its line.</summary>
    static Vector3 Beyond(int dir, Point2 from)
    {
        BattleTile last = Map.GetBattleTile(from.x, from.y)!;
        while (Next(last, dir).Alive() is { } next)
            last = next;
        Vector2 half = BattleMap.TileSize / 2;
        return last.GetEffectPos() + new Vector3(dir is 0 or 3 ? half.X : -half.X, dir is 0 or 1 ? -half.Y : half.Y, 0);
    }

    // ---- they go

    /// <summary>Those that haven't rolled yet burst where they are.</summary>
    public override void Release()
    {
        foreach (Pair<ParticleEffect?, Point2> circle in m_EffectDictionary.Values.SelectMany(circles => circles))
            if (circle.Key.Alive() is { } waiting)
                Show("eff_blackcircle_explosive", waiting.Position);
        Forget();
    }

    protected override bool Dies()
    {
        Release();
        return false;
    }

    void Forget()
    {
        foreach (Pair<ParticleEffect?, Point2> circle in m_EffectDictionary.Values.SelectMany(circles => circles))
            ObjectFactory.DeactiveParticleEffect(circle.Key, true);
        m_EffectDictionary.Clear();
    }
}
