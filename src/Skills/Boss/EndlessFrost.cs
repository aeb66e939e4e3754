/// <summary>
/// The Endless Frost strikes from afar, marks places, and jumps onto them in his next turn: whoever stands there is gone. He rages
/// from half of his health on, and in the fifth turn in any case.
/// </summary>
public abstract class AI_FrozenOfBazaq() : AI_BazaqBoss(
    "eff_filter_fissure_frozen", "eff_fissure_frozen_idle", "eff_fissure_frozen_eye", "eff_fissure_frozen_fury",
    new("eff_fissure_frozen_event", ("BattleCharacterSound/se_volcano_directing", 0)) { Shakes = [(0.3f, 10, 12)] })
{
    const int Strike = 45021, Burst = 45022, Jumps = 45023, WildJumps = 45024, Beams = 45025, Blizzard = 45026, Patience = 4;

    protected override bool IsTimeToRage => base.IsTimeToRage || TurnManager.Instance.AllTurnCount > Patience;

    protected override Step[] Plan => m_eCurrentPattern switch
    {
        ePATTERN.e1 => [() => Use(Strike)],
        ePATTERN.e2 => [() => Use(Blizzard), () => Use(Beams)],
        ePATTERN.e3 => [() => Use(Jumps), () => Use(Strike)],
        ePATTERN.e4 => [() => Use(Jumps), () => Use(Beams)],
        ePATTERN.eA => [() => Use(WildJumps), () => Use(Burst)],
        ePATTERN.eB => [() => Use(WildJumps), () => Use(Beams)],
        ePATTERN.eC => [() => Use(Burst)],
        ePATTERN.eD => [() => Use(Blizzard), () => Use(Burst)],
        _ => [],
    };

    protected override void Rage()
    {
        base.Rage();
        (Owner.GetBattleSkill(Jumps) as BattleSkill.Skill_45023)?.ReleaseFields();
    }
}

public class AI_250003 : AI_FrozenOfBazaq;

public class AI_251003 : AI_FrozenOfBazaq;

public class AI_252003 : AI_FrozenOfBazaq;

public class AI_253003 : AI_FrozenOfBazaq;

public class AI_254003 : AI_FrozenOfBazaq;

namespace BattleSkill
{
    public abstract class FrozenBazaqSkillBase : BattleSkillBase
    {
        protected FrozenBazaqSkillBase() => (m_CastingEffName, m_CastingSoundName) = ("eff_casting_frozen", "BattleCharacterSound/se_casting_volcano");

        protected static List<BattleTile> Map => BattleMapManager.Instance.GetBattleTileList();

        /// <summary>How far a tile is from the four that begin with a corner, in either direction.</summary>
        protected static (int X, int Y) Away(BattleTile tile, BattleTile corner)
        {
            return (Beyond(tile.m_Index.x - corner.m_Index.x), Beyond(tile.m_Index.y - corner.m_Index.y));

            static int Beyond(int from) => from < 0 ? -from : Math.Max(0, from - 1);
        }

        /// <summary>The ring at that distance around its owner.</summary>
        protected List<BattleTile> GetArea(int dist) => Map.FindAll(tile => Away(tile, Owner.CurrentTile!) is var (x, y) && Math.Max(x, y) == dist);

        /// <summary>What lies so far away from the sides of four tiles, but not from their corners.</summary>
        protected static List<BattleTile> Arms(BattleTile corner, int dist) => Map.FindAll(tile => Away(tile, corner) is var (x, y) && Math.Min(x, y) == 0 && Math.Max(x, y) == dist);
    }

    /// <summary>Ice grows out of the ground.</summary>
    [Effects("eff_fissure_frozen_active01_t1")]
    public class Skill_45021 : FrozenBazaqSkillBase
    {
        public override void UseSkillCameraMove(List<BattleTile> skillArea) => LookWide(skillArea);

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            List<BattleObject> foes = Foes(skillArea);
            Show("eff_fissure_frozen_active01_t1", "BattleCharacterSound/se_visionhit_01", skillArea);
            yield return Wait.Game(0.9f);
            Strike(foes, Value1);
        }
    }

    /// <summary>Ice bursts on four tiles, and then twice more, further out.</summary>
    [Effects("eff_fissure_frozen_active02_t1", "eff_fissure_frozen_active02_t2")]
    public class Skill_45022 : FrozenBazaqSkillBase
    {
        public override void UseSkillCameraMove(List<BattleTile> skillArea) => LookWide(skillArea);

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            List<BattleObject> foes = Foes(skillArea);
            Show("eff_fissure_frozen_active02_t1", "BattleCharacterSound/se_visionhit_01", skillArea);
            yield return Wait.Game(0.9f);
            Strike(foes, Value1);
            Show("eff_fissure_frozen_active02_t2", "BattleCharacterSound/se_visionhit_01", skillArea);
            yield return Wait.Game(0.1f);
            if (TouchedTile == null)
                yield break;
            for (int wave = 1; wave <= 2; wave++)
            {
                Strike(Foes(Arms(TouchedTile, wave)), Value1);
                yield return Wait.Game(0.1f);
            }
        }
    }

    /// <summary>
    /// Marks places, and jumps from one to the next when it is used again. Whoever is under its owner then is gone, and whoever
    /// stands around him is struck.
    /// </summary>
    [Effects("eff_fissure_frozen_active03_c1", "eff_fissure_frozen_active03_c2", "eff_fissure_frozen_active04_c1", "eff_fissure_frozen_active04_c2")]
    public class Skill_45023 : FrozenBazaqSkillBase
    {
        readonly List<(BattleTile Tile, ParticleEffect? Mark)> m_listTeleportTile = [];

        bool bSettingTeleport;

        /// <summary>The last jump is the worst, and the places are anywhere.</summary>
        protected virtual bool IsWild => false;

        /// <summary>Where he will land, and round it.</summary>
        public override List<BattleTile> Prepared => Map.FindAll(tile => m_listTeleportTile.Exists(place => Away(tile, place.Tile) is var (x, y) && Math.Max(x, y) <= Shock(place.Tile)));

        public override void UseSkillCameraMove(List<BattleTile> skillArea) { }

        public override bool StartLoopingAnimation() => bSettingTeleport ? Owner.SetAnimation(GlobalVariable.STR_ANI_BUFF_2_1, false) : base.StartLoopingAnimation();

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            yield return Wait.Game(0.8f);
            yield return Meanwhile(bSettingTeleport ? Jump_C() : Mark_C());
        }

        Steps Mark_C()
        {
            ReleaseFields();
            bSettingTeleport = true;
            List<BattleTile> places = SettingTeleportTile();
            LookAtAll(0.2f);
            foreach (BattleTile tile in places)
            {
                yield return Wait.Game(0.2f);
                m_listTeleportTile.Add((tile, ActivateLoopEffect(IsLast(tile) ? "eff_fissure_frozen_active04_t1" : "eff_fissure_frozen_active03_t1", "se_appear", Middle(tile))));
                yield return Wait.Game(0.5f);
            }

            bool IsLast(BattleTile tile) => IsWild && tile == places[^1];
        }

        /// <summary>One in each corner but its owner's; or anywhere, but none on another.</summary>
        List<BattleTile> SettingTeleportTile()
        {
            int far = BattleMapManager.Instance.BattleTileCount.x - 3, most = Round(Value2);
            List<BattleTile> free = Shuffled(Map.FindAll(tile => tile.m_Index is { x: >= 1, y: >= 1 } && tile.m_Index.x <= far && tile.m_Index.y <= far));
            if (!IsWild)
                return [.. free.Where(tile => IsCorner(tile.m_Index.x) && IsCorner(tile.m_Index.y)).GroupBy(Corner)
                    .Where(corner => !corner.Contains(Owner.CurrentTile!)).Select(corner => corner.First()).Take(most)];
            List<BattleTile> chosen = [];
            foreach (BattleTile tile in free)
                if (chosen.Count < most && !chosen.Exists(other => Math.Abs(other.m_Index.x - tile.m_Index.x) <= 1 && Math.Abs(other.m_Index.y - tile.m_Index.y) <= 1))
                    chosen.Add(tile);
            return chosen;

            bool IsCorner(int at) => at <= 2 || at >= far - 1;

            static (bool, bool) Corner(BattleTile tile) => (tile.m_Index.x > 4, tile.m_Index.y > 4);
        }

        Steps Jump_C()
        {
            foreach ((BattleTile tile, ParticleEffect? mark) in m_listTeleportTile.ToArray())
            {
                if (!Owner.IsAlive()) // he may die of an answer to the last one
                    break;
                bool ends = Shock(tile) > 1;
                Show(ends ? "eff_fissure_frozen_active04_c1" : "eff_fissure_frozen_active03_c1", Middle(Owner.CurrentTile!));
                Owner.SetAnimation("skill_warp1_1", false);
                yield return Wait.Game(0.5f);
                LookWide(Middle(tile));
                yield return Wait.Game(0.2f);
                if (!Owner.IsAlive())
                    break;
                List<BattleObject> below = Foes(Map.FindAll(other => Away(other, tile) == (0, 0)));
                Owner.SetBattleTile(tile, true);
                Owner.SetAnimation("skill_warp2_1", false);
                Show(ends ? "eff_fissure_frozen_active04_c2" : "eff_fissure_frozen_active03_c2", "se_iceblow_2", Middle(tile));
                yield return Wait.Game(0.1f);
                ObjectFactory.DeactiveParticleEffect(mark, true);
                BattleCamera.Shake(ends ? 10 : 5, 4);
                foreach (BattleObject crushed in below)
                    if (crushed.IsAlive())
                        crushed.ChangeState(StateBase.eSTATE.eDEAD);
                Strike(Foes([.. GetArea(1), .. ends ? GetArea(2) : []]), Value1);
                yield return Wait.Game(0.5f);
            }
            m_listTeleportTile.Clear();
            bSettingTeleport = false;
            if (Owner.IsAlive())
                Owner.SetAnimation(Owner.DefaultIdleAniName, true);
        }

        /// <summary>How far round a place the ground shakes.</summary>
        int Shock(BattleTile place) => IsWild && place == m_listTeleportTile[^1].Tile ? 2 : 1;

        /// <summary>Of the four tiles that begin with this one.</summary>
        static Vector3 Middle(BattleTile tile) => tile.GetEffectPos() + new Vector3(BattleMap.TileSize.X / 2, 0, 0);

        public void ReleaseFields()
        {
            foreach ((_, ParticleEffect? mark) in m_listTeleportTile)
                ObjectFactory.DeactiveParticleEffect(mark, true);
            m_listTeleportTile.Clear();
            bSettingTeleport = false;
        }

        public override void Release()
        {
            base.Release();
            ReleaseFields();
        }
    }

    public class Skill_45024 : Skill_45023
    {
        protected override bool IsWild => true;
    }

    /// <summary>Beams of ice run out of his sides to the edges of the map.</summary>
    [Effects("eff_fissure_frozen_active05_t1", Count = 16)]
    public class Skill_45025 : FrozenBazaqSkillBase
    {
        public override void UseSkillCameraMove(List<BattleTile> skillArea) => LookAtAll(0);

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            // He may die of an answer to one of them.
            for (int dist = 1; Owner.IsAlive() && Arms(Owner.CurrentTile!, dist) is { Count: > 0 } near; dist += 2)
            {
                foreach (BattleTile tile in near)
                    Show("eff_fissure_frozen_active05_t1", tile);
                PlayBattleES("se_beam_aqua_spine");
                Strike(Foes([.. near, .. Arms(Owner.CurrentTile!, dist + 1)]), Value1);
                yield return Wait.Game(0.15f);
            }
        }
    }

    /// <summary>Ice spines grow in three rings around him, and the next time in the others. They may frostbite.</summary>
    [Effects("eff_fissure_frozen_active06_t1", Count = 40)]
    public class Skill_45026 : FrozenBazaqSkillBase
    {
        bool bPatternA = true;

        public Skill_45026() => m_CastingEffName = "eff_fissure_frozen_active06_c1";

        public override void UseSkillCameraMove(List<BattleTile> skillArea) => LookAtAll(0);

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            Owner.m_Skel.SetSkin(bPatternA ? "blizzard_01" : "blizzard_02");
            List<BattleTile> rings = [.. (bPatternA ? new[] { 1, 4, 5 } : [2, 3, 6]).SelectMany(GetArea)];
            bPatternA = !bPatternA;
            foreach (BattleTile tile in rings)
                Show("eff_fissure_frozen_active06_t1", tile);
            PlayBattleES("se_icespine");
            foreach (BattleObject foe in Foes(rings))
                if (Strike(foe, Value1) && UtilFunc.InPercent(Value2))
                    Afflict(foe, eSTATUS_EFFECT.eFROSTBITE, 100, Duration, announced: true);
            yield break;
        }
    }
}
