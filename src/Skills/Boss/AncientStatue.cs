/// <summary>
/// The Patient Stone never moves. Calm, it sends shock waves, howls after the second, and lets rocks fall everywhere but at
/// its feet as the fifth; from half of its health on the rocks come as every third.
/// </summary>
public abstract class AI_AncientStatue() : BossAIBase(new("eff_elderstatue_event", ("BossDirectingSound/se_elderstatue", 0))
{
    StandsThere = true,
})
{
    protected const int ShockWave = 43011, Howl = 43012, Rocks = 43013;

    /// <summary>How many it has cast since the rocks last fell.</summary>
    int m_TempCount1;

    protected bool m_bRage { get; set; }

    public override int[] ChangesAt => [50];

    public override void Init(int typeNum, BattleObject? owner, bool bSearchingMode)
    {
        base.Init(typeNum, owner, bSearchingMode);
        Owner.ProhibitionChangeTile = true;
    }

    /// <summary>Then there is one safe place, at its feet.</summary>
    public virtual bool AreRocksNext => m_bRage == (Changes > 0) && m_TempCount1 >= (m_bRage ? 2 : 4);

    ParticleEffect? pebbles;

    /// <summary>Before the rocks fall, pebbles dance round it.</summary>
    public override bool UpdateSituation(eSITUATION situation, BattleObject? target, SituationArgs? hash)
    {
        if (situation == eSITUATION.eEND_TURN && target == Owner && Owner.IsAlive() && AreRocksNext != (pebbles != null))
        {
            Owner.DetachEffect(BattleObject.ePARTICLE_ATTACHMENT_TYPE.eBOSS_EFFECT);
            pebbles = AreRocksNext ? SkillLooks.ActivateLoopEffect("eff_pebbles", Owner, ParticleEffect.eATTACHMENT_PART.eROOT, true, false) : null;
            Owner.AttachEffect(BattleObject.ePARTICLE_ATTACHMENT_TYPE.eBOSS_EFFECT, pebbles);
        }
        return base.UpdateSituation(situation, target, hash);
    }

    protected override Step[]? Plan => [NextCast];

    bool NextCast()
    {
        if (m_bRage != (Changes > 0))
        {
            (m_bRage, m_TempCount1) = (!m_bRage, 1);
            return Cast(ShockWave);
        }
        bool rocks = AreRocksNext;
        int before = m_TempCount1++;
        if (rocks)
        {
            m_TempCount1 = 0;
            return Last(Force(Rocks));
        }
        return Cast(!m_bRage && before == 2 ? Howl : ShockWave);
    }

    /// <summary>One a turn, also when nobody is in its reach.</summary>
    bool Cast(int skill) => Last(Use(skill) || UseSkillByForceToNearTarget(skill));

    /// <summary>Towards whoever is nearest, as near to him as it can be aimed.</summary>
    bool UseSkillByForceToNearTarget(int skillID)
    {
        if (Owner.GetBattleSkill(skillID) is not { } skill || NearestFirst(Enemies(false)).FirstOrDefault().Alive() is not { } nearest)
            return false;
        var aims = from area in skill.GetTouchAreaDic(Owner.CurrentTile) from tile in area.Value select (Tile: tile, Index: area.Key);
        return aims.Any() && aims.MinBy(aim => BattleTile.CalDist(aim.Tile, nearest.CurrentTile)) is var best && Force(skillID, best.Tile, best.Index);
    }
}

public class AI_230004 : AI_AncientStatue;

/// <summary>Grown older, it looks at how many have come near. Its rage never ends, and the rocks spare only whoever finds a safe place.</summary>
public class AI_231004 : AI_AncientStatue
{
    const int ManyWaves = 43041, RocksWithShelter = 43042, Shout = 41104;

    public override void SettingTurn()
    {
        base.SettingTurn();
        m_bRage |= Changes > 0;
    }

    /// <summary>They fall when nobody has come near.</summary>
    public override bool AreRocksNext => !m_bRage && Far == 0;

    protected override Step[]? Plan => [() => Last(m_bRage ? Rage() : Rest())];

    bool Rage() => Use(RocksWithShelter) || Far == 0 && Use(Howl) || Near > 0 && Use(ShockWave) || Far > 0 && Use(Shout);

    bool Rest() => Far switch
    {
        0 => Use(Rocks),
        1 => Use(Howl),
        _ => Use(ManyWaves) || Use(Shout),
    } || Use(ShockWave);

    int Near => CountOn("s_square1");

    int Far => CountOn("s_square2");

    int CountOn(string area) => TurnManager.Instance.GetEnemyList(AreaManager.Instance.GetBattleArea(area, Owner.CurrentTile, 0), Owner, true, true).Count;
}

namespace BattleSkill
{
    /// <summary>A wave runs outwards, ring by ring. Aimed along its own row or column it goes to that side only.</summary>
    [Effects("eff_shockwave", Count = 12)]
    public class Skill_43011 : BattleSkillBase
    {
        public override List<BattleTile> GetSkillArea(BattleTile? stdTile, int index)
        {
            List<BattleTile> area = base.GetSkillArea(stdTile, index);
            if (stdTile == null || Owner.CurrentTile == null)
                return area;
            Point2 here = Owner.CurrentTile.m_Index;
            int dx = stdTile.m_Index.x - here.x, dy = stdTile.m_Index.y - here.y;
            return dx != 0 && dy != 0 ? area : area.FindAll(tile => (tile.m_Index.x - here.x) * dx >= 0 && (tile.m_Index.y - here.y) * dy >= 0);
        }

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            foreach (List<BattleTile> ring in Rings(skillArea.FindAll(tile => tile != Owner.CurrentTile)))
            {
                foreach (BattleTile tile in ring)
                {
                    if (FoeOn(tile).Alive() is { } foe)
                        Strike(foe, Value1);
                    Show("eff_shockwave", "se_earthquake", tile);
                }
                BattleCamera.Shake(5, 0.1f);
                yield return Wait.Game(0.2f);
            }
        }
    }

    /// <summary>Whoever hears it forgets what made him strong, and falls asleep.</summary>
    [Effects("eff_boss_howl")]
    public class Skill_43012 : BattleSkillBase
    {
        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            BattleCamera.Shake(5, 0.4f);
            yield return During(Show("eff_boss_howl", "se_boss_howl", Owner), 0.8f);
            foreach (BattleObject foe in Foes(skillArea))
            {
                foe.BuffMachine.Buffs.RecoveryAll(true);
                Afflict(foe, eSTATUS_EFFECT.eSLEEP, 100, announced: true);
            }
        }
    }

    /// <summary>A rock falls on each foe on the whole map who doesn't stand near the place that it is aimed at.</summary>
    [Effects("eff_rockdrop", Count = 5)]
    public class Skill_43013 : BattleSkillBase
    {
        public override List<BattleTile> Prepared => Owner.GetAI<AI_AncientStatue>() is { AreRocksNext: true } ? GetSkillArea(Owner.CurrentTile, 0) : [];

        public override List<BattleTile> GetSkillArea(BattleTile? stdTile, int index) =>
            [.. BattleMapManager.Instance.GetBattleTileList().Except(base.GetSkillArea(stdTile, index, 0))];

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            BattleCamera.Shake(5, 1);
            foreach (BattleObject foe in Foes(skillArea))
            {
                yield return Wait.Game(0.2f);
                StrikeLater(foe, Value1, 1.5f, "eff_rockdrop", "se_rockdrop");
            }
            yield return Wait.Game(1);
        }
    }

    /// <summary>
    /// A wave for each foe near it and one more, each on somebody by chance. Twice the same one is a critical hit; the more waves,
    /// the easier they are to dodge.
    /// </summary>
    [Effects("eff_shockwave", Count = 3)]
    public class Skill_43041 : BattleSkillBase
    {
        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            List<BattleObject> foes = Foes(skillArea);
            float lost = Value2 * (foes.Count + 1);
            BattleObject? last = null;
            for (int waves = foes.Count + 1; waves > 0 && foes.Count > 0; waves--)
            {
                BattleObject foe = Shuffled([.. foes])[0];
                Show("eff_shockwave", "se_earthquake", foe);
                Strike(foe, Value1, hit =>
                {
                    hit.AddOwnerBuff(eBUFF.eACCURACY, -lost, 0);
                    if (foe == last)
                        hit.SetFixedCritical(true);
                });
                if (!foe.IsAlive())
                    foes.Remove(foe);
                last = foe;
                yield return Wait.Game(0.2f);
            }
        }
    }

    /// <summary>
    /// Marks a few safe places, one for each foe and five at the most. As the next turn of its side begins, rocks fall on
    /// whoever stands anywhere else.
    /// </summary>
    [Effects("eff_rockdrop_wide")]
    [Effects("eff_avoid_point_shield", Count = MAX_TILE_COUNT)]
    public class Skill_43042 : BattleSkillBase
    {
        const int MAX_TILE_COUNT = 5;

        readonly List<(BattleTile Tile, ParticleEffect? Mark)> m_TileEmphasizeList = [];

        public override void UseSkillCameraMove(List<BattleTile> skillArea) => LookAtAll(0);

        /// <summary>Not while its safe places are still there.</summary>
        public override bool IsUsableActive(bool bSkipAP) => base.IsUsableActive(bSkipAP) && m_TileEmphasizeList.Count == 0;

        List<BattleTile> Unsafe => [.. BattleMapManager.Instance.GetBattleTileList().Except(m_TileEmphasizeList.Select(safe => safe.Tile))];

        public override List<BattleTile> Prepared => m_TileEmphasizeList.Count > 0 ? Unsafe : [];

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            int count = Math.Min(GetEnemyList(false, false).Count, MAX_TILE_COUNT);
            foreach (BattleTile tile in Shuffled(GetEmptyTileList(BattleMapManager.Instance.GetBattleTileList(), false)).Take(count))
                m_TileEmphasizeList.Add((tile, ActivateLoopEffect("eff_avoid_point", tile.GetEffectPos())));
            ActLater(1);
            yield return Wait.Game(1);
        }

        public override Steps SettingTurnSkill_C()
        {
            LookAtAll(0.2f);
            yield return Wait.Game(1);
            Show("eff_rockdrop_wide", "se_rockdrop", Vector3.Zero);
            yield return Wait.Game(1);
            foreach ((BattleTile tile, _) in m_TileEmphasizeList)
                Show("eff_avoid_point_shield", tile);
            yield return Wait.Game(1.5f);
            Strike(Foes(Unsafe), Value1);
            yield return Wait.Game(0.2f);
            BattleCamera.GlideTo(Owner, 0.2f);
            BattleCamera.Zoom(DungeonCamera.DEFAULT_ORTHO_SIZE, 0.2f);
            ClearPlaces();
            yield return Wait.Game(1);
        }

        public override void Release()
        {
            base.Release();
            ClearPlaces();
        }

        void ClearPlaces()
        {
            foreach ((_, ParticleEffect? mark) in m_TileEmphasizeList)
                ObjectFactory.DeactiveParticleEffect(mark, true);
            m_TileEmphasizeList.Clear();
        }
    }
}
