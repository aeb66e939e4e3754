/// <summary>Winter's Widow never walks. Later she goes from corner to corner, and calls others.</summary>
public class AI_600004() : GuildBossAIBase(AI_SnowLady.Awakes)
{
    const int Meteor = 47041, Icicle = 47042, OtherCorner = 47043, WaterBeam = 47044;

    protected override Step[] Phase1 => [() => Use(Icicle) || Use(Meteor)];

    protected override Step[] Phase2 => [() => Use(OtherCorner) || Use(Icicle) || Use(Meteor)];

    protected override Step[] Phase3 => [() => Use(OtherCorner) || Use(WaterBeam) || Use(Meteor)];
}

namespace BattleSkill
{
    public class Skill_47041 : Skill_42082;

    public class Skill_47042 : Skill_14006;

    /// <summary>Goes to the next corner of the map, round and round, and calls monsters to her side there.</summary>
    public class Skill_47043 : BattleSkillBase
    {
        static readonly (int X, int Y)[] TILE_IDX_ORDER = [(1, 8), (1, 1), (8, 1), (8, 8)];

        readonly Queue<BattleTile> m_TargetTileQ = new();

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            if (m_TargetTileQ.Count == 0)
                foreach ((int x, int y) in TILE_IDX_ORDER)
                    if (BattleMapManager.Instance.GetBattleTile(x, y).Alive() is { } tile)
                        m_TargetTileQ.Enqueue(tile);
            if (m_TargetTileQ.TryDequeue(out BattleTile? corner)
                && GetEmptyTileList(BattleMapManager.Instance.GetBattleTileList(), false).OrderBy(tile => BattleTile.CalDist(tile, corner)).ToList() is [var free, ..])
                yield return Meanwhile(Carry(Owner, free, true, "violet")); // she stands firm against everybody else
            Call(Owner, Round(Value1), Round(Value2), Owner.Status.Level - Round(Value3));
        }
    }

    public class Skill_47044 : Skill_22106;

    public class Skill_47045 : Skill_22102;
}
