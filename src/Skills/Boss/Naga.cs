/// <summary>
/// The Queen of Still Water floods the row and the column on which she stands, goes to where that covers most, freezes three
/// lines or more, and lets the ice burst once somebody stands on it.
/// </summary>
public abstract class AI_NagaBoss() : BossAIBase(new("eff_nagaboss_event", ("BossDirectingSound/se_nagaqueen", 0)))
{
    const int Flood = 44032, Freeze = 44033, Burst = 44034, ManyLines = 3;
    const int EMPTY_LINE_SCORE = 100, WATER_LINE_SCORE = 25, ENEMY_SCORE = 10, DIST_SCORE = 1;

    /// <summary>What she has gone to do in this turn: let the ice burst on which she stands, or freeze water first.</summary>
    bool m_bIceExplosionMode, m_bWaterIceExplosionMode;

    BattleSkill.Skill_44032? WaterLineSkill => Owner.GetBattleSkill(Flood) as BattleSkill.Skill_44032;
    BattleSkill.Skill_44033? IceLineSkill => Owner.GetBattleSkill(Freeze) as BattleSkill.Skill_44033;

    public override void SettingTurn()
    {
        base.SettingTurn();
        m_bIceExplosionMode = m_bWaterIceExplosionMode = false;
    }

    protected override Step[] Plan =>
    [
        () => IsEnemyOnIce() && GoForTheIce() || Walk(FindPathForUseWaterLine()),
        () => Use(m_bIceExplosionMode ? Burst : Flood),
        () => m_bIceExplosionMode ? Use(Flood) : (m_bWaterIceExplosionMode || WaterLineSkill?.Lines.Count >= ManyLines) && Use(Freeze),
        () => m_bWaterIceExplosionMode && IsIce(Owner.CurrentTile) && Use(Burst),
    ];

    bool GoForTheIce()
    {
        if (IsIce(Owner.CurrentTile))
            return Use(Burst);
        m_bIceExplosionMode = Walk(Ways().Where(way => IsIce(way.Tile)).OrderBy(way => way.Way.Count).FirstOrDefault().Way);
        m_bWaterIceExplosionMode = !m_bIceExplosionMode;
        return m_bIceExplosionMode;
    }

    bool IsEnemyOnIce() => Enemies(false).Exists(enemy => IsIce(enemy.CurrentTile));

    static bool IsIce(BattleTile? tile) => tile != null && tile.FieldEffect.FieldType == BattleFieldEffect.eFIELD_EFFECT.eBOSS_ICE;

    /// <summary>The best place may be the one where she stands: then there is no way to go.</summary>
    List<BattleTile>? FindPathForUseWaterLine() => Ways().Append((Owner.CurrentTile!, [])).MaxBy(way => GetLineScore(way.Tile, way.Way)).Way;

    IEnumerable<(BattleTile Tile, List<BattleTile> Way)> Ways() => Owner.IsMovable() && BattleMapManager.Instance.BattleMap.Alive() is { } map
        ? map.GetMovableTileDic(Owner, Owner.CurrentTile, AP, true, false, true).Select(way => (way.Key, way.Value))
        : [];

    int GetLineScore(BattleTile tile, List<BattleTile> movePath)
    {
        if (WaterLineSkill is not { } water || IceLineSkill is not { } ice)
            return 0;
        return Of(BattleSkill.Line.Row(tile)) + Of(BattleSkill.Line.Column(tile))
            + ENEMY_SCORE * water.GetEnemyList(water.GetSkillArea(tile, 0), false, false).Count + DIST_SCORE * movePath.Count;

        int Of(BattleSkill.Line line) => ice.Lines.Contains(line) ? 0 : water.Lines.Contains(line) ? WATER_LINE_SCORE : EMPTY_LINE_SCORE;
    }

    // ---- the drop of water that she carries

    public override void EnterRound()
    {
        if (!HasBossDirecting())
            OrbEffect().Alive()?.SetSortLayer(GlobalVariable.Layer0);
    }

    public override Steps BossDirecting_C()
    {
        ParticleEffect? orb = OrbEffect();
        yield return Owner.Run(base.BossDirecting_C());
        orb.Alive()?.SetSortLayer(GlobalVariable.Layer0);
    }

    public ParticleEffect? OrbEffect()
    {
        ParticleEffect? orb = SkillLooks.ActivateLoopEffect("eff_nagaboss_orb", Owner, GlobalVariable.STR_BONE_WEAPON1, true, false);
        orb.Alive()?.SetSortLayer(GlobalVariable.Layer5);
        Owner.AttachEffect(BattleObject.ePARTICLE_ATTACHMENT_TYPE.eUNIQUE, orb);
        return orb;
    }
}

public class AI_240024 : AI_NagaBoss;

public class AI_241024 : AI_NagaBoss;

public class AI_242024 : AI_NagaBoss;

public class AI_243024 : AI_NagaBoss;

public class AI_244024 : AI_NagaBoss;

namespace BattleSkill
{
    /// <summary>A whole row or column of the map.</summary>
    public readonly record struct Line(bool IsRow, int Index)
    {
        public static Line Row(BattleTile tile) => new(true, tile.m_Index.y);
        public static Line Column(BattleTile tile) => new(false, tile.m_Index.x);

        /// <summary>The other one through a tile of this one.</summary>
        public Line Crossing(BattleTile at) => IsRow ? Column(at) : Row(at);

        public bool Covers(BattleTile tile) => (IsRow ? tile.m_Index.y : tile.m_Index.x) == Index;

        public List<BattleTile> Tiles => BattleMapManager.Instance.GetBattleTileList().FindAll(Covers);
    }

    /// <summary>Something that runs along lines from where its owner stands, and may go on along others that they cross.</summary>
    public abstract class BossNagaSkill : BattleSkillBase
    {
        readonly List<Routine> running = [];

        /// <summary>Those that are under water or ice by this skill.</summary>
        public HashSet<Line> Lines { get; } = [];

        protected HashSet<Line>? Water => GetBattleSkill<Skill_44032>()?.Lines;
        protected HashSet<Line>? Ice => GetBattleSkill<Skill_44033>()?.Lines;
        protected BattleTile Here => Owner.CurrentTile!;
        protected Line[] Cross => [Line.Row(Here), Line.Column(Here)];

        /// <summary>She may die of an answer to her own water, and then nothing spreads any more.</summary>
        protected bool Lives => Owner != null && Owner.IsAlive();

        public override void Init()
        {
            base.Init();
            Lines.Clear();
        }

        public override void UseSkillCameraMove(List<BattleTile> skillArea) => LookAtAll(0);

        /// <summary>Goes along a line, tile by tile; from its owner's place to both sides at once.</summary>
        protected void Spread(Line line, Action<BattleTile, Line> each)
        {
            if (!Lives)
                return;
            int here = line.Covers(Here) ? Here.m_Index.x + Here.m_Index.y : int.MaxValue;
            foreach (IGrouping<bool, BattleTile> side in line.Tiles.Where(tile => tile != Here).GroupBy(tile => tile.m_Index.x + tile.m_Index.y > here))
                running.Add(Meanwhile(Go([.. side])));

            Steps Go(List<BattleTile> side)
            {
                foreach (BattleTile tile in NearestFirst(side))
                {
                    if (!Lives)
                        yield break;
                    each(tile, line);
                    yield return Wait.Game(0.1f);
                }
            }
        }

        /// <summary>Waits for all that has spread, and for what came of it.</summary>
        protected Steps End()
        {
            for (int i = 0; i < running.Count; i++)
                yield return running[i];
            running.Clear();
        }

        /// <summary>All tiles of the lines that go through this one.</summary>
        protected static List<BattleTile> Through(BattleTile? tile, IEnumerable<Line>? lines) =>
            tile == null || lines is null ? [] : [.. lines.Where(line => line.Covers(tile)).SelectMany(line => line.Tiles).Distinct()];

        protected static void Cover(BattleTile tile, BattleFieldEffect.eFIELD_EFFECT what, BattleSkillBase by) =>
            tile.FieldEffect.SetFieldEffect(by.Owner, what, by.LevelInfo.Duration, by.Owner.Group, 0, false, by.LevelInfo.Duration == 0);
    }

    /// <summary>Water protects its owner, and so does ice.</summary>
    public class Skill_44031 : BattleSkillBase
    {
        public override List<Buff> GetCondtionBuffList() =>
            Owner.CurrentTile != null && Owner.CurrentTile.FieldEffect.FieldType is BattleFieldEffect.eFIELD_EFFECT.eBOSS_WATER or BattleFieldEffect.eFIELD_EFFECT.eBOSS_ICE or BattleFieldEffect.eFIELD_EFFECT.eSEAT_WATER
                ? [CreateCondtionBuff(eBUFF.eARMOR, Value1, 0)]
                : [];
    }

    /// <summary>Floods the row and the column. Ice stays what it is.</summary>
    [Effects("eff_waterball")]
    public class Skill_44032 : BossNagaSkill
    {
        public override List<BattleTile> GetSkillArea(BattleTile? stdTile, int index) =>
            stdTile == null || Ice is not { } ice ? [] : [.. new[] { Line.Row(stdTile), Line.Column(stdTile) }.Where(line => !ice.Contains(line)).SelectMany(line => line.Tiles).Distinct()];

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            Lines.UnionWith(Cross);
            Show("eff_waterball", Owner);
            yield return Wait.Game(1.5f);
            Cover(Here, BattleFieldEffect.eFIELD_EFFECT.eBOSS_WATER, this);
            foreach (Line line in Cross)
                Spread(line, (tile, _) =>
                {
                    if (tile.FieldEffect.FieldType == BattleFieldEffect.eFIELD_EFFECT.eBOSS_ICE)
                        return;
                    if (FoeOn(tile).Alive() is { } foe)
                        Strike(foe, Value1);
                    if (Lives)
                        Cover(tile, BattleFieldEffect.eFIELD_EFFECT.eBOSS_WATER, this);
                });
            yield return Meanwhile(End());
        }
    }

    /// <summary>Freezes the flooded lines on which its owner stands, and all that they cross. Whoever stands there may be frostbitten.</summary>
    public class Skill_44033 : BossNagaSkill
    {
        public override List<BattleTile> GetSkillArea(BattleTile? stdTile, int index) =>
            Through(stdTile, Water);

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            PlayBattleES("se_field_ice_02");
            if (Water is not { } water)
                yield break;
            Cover(Here, BattleFieldEffect.eFIELD_EFFECT.eBOSS_ICE, this);
            foreach (Line line in Cross)
                Turn(line);
            yield return Meanwhile(End());

            void Turn(Line line)
            {
                if (!water.Remove(line))
                    return;
                Lines.Add(line); // it may have been ice already, and flooded once more
                Spread(line, Freeze);
            }

            void Freeze(BattleTile tile, Line along)
            {
                if (FoeOn(tile).Alive() is { } foe && Strike(foe, Value1))
                    Afflict(foe, eSTATUS_EFFECT.eFROSTBITE, Round(Value2), announced: true);
                if (!Lives)
                    return;
                Cover(tile, BattleFieldEffect.eFIELD_EFFECT.eBOSS_ICE, this);
                Turn(along.Crossing(tile));
            }
        }
    }

    /// <summary>The ice bursts along the lines on which its owner stands, and along all that they cross.</summary>
    [Effects("eff_field_ice_break", Count = 12)]
    public class Skill_44034 : BossNagaSkill
    {
        public override List<BattleTile> GetSkillArea(BattleTile? stdTile, int index) =>
            Through(stdTile, Ice);

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            PlayBattleES("se_field_ice_02");
            if (Ice is not { } ice || Water is not { } water)
                yield break;
            foreach (Line line in Cross)
                if (Lives && ice.Remove(line))
                {
                    IceExlosion(Here, line);
                    Spread(line, IceExlosion);
                }
            yield return Meanwhile(End());

            void IceExlosion(BattleTile targetTile, Line along)
            {
                Show("eff_field_ice_break", "se_field_ice_break", targetTile);
                targetTile.FieldEffect.Release(true);
                Line crossing = along.Crossing(targetTile);
                if (water.Contains(crossing))
                    Cover(targetTile, BattleFieldEffect.eFIELD_EFFECT.eBOSS_WATER, GetBattleSkill<Skill_44032>()!);
                if (ice.Remove(crossing))
                {
                    // The crossing tile bursts with either line.
                    Cover(targetTile, BattleFieldEffect.eFIELD_EFFECT.eBOSS_ICE, GetBattleSkill<Skill_44033>()!);
                    Spread(crossing, IceExlosion);
                }
                Strike(Foes([targetTile]), Value1);
            }
        }
    }
}
