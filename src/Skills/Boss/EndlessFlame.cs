/// <summary>
/// The Endless Flame sits in the middle and burns all around. Nothing hurts him while one of his ember hearts is whole. When he
/// rages, suns rise and meteors fall.
/// </summary>
public abstract class AI_FlameOfBazaq() : AI_BazaqBoss(
    "eff_filter_fissure_volcano", "eff_fissure_volcano_idle", "eff_fissure_volcano_eye", "eff_fissure_volcano_firestorm_fury",
    new("eff_fissure_volcano_event", ("BattleCharacterSound/se_volcano_directing", 0)) { Shakes = [(0.3f, 10, 12)] })
{
    const int Wave = 45013, Blast = 45014, Firestorm = 45015, Hearts = 45016, Lava = 45017, Meteors = 45018, Sun = 45019;

    // The firestorm takes two uses, one to gather it and one to let it go. LetGo therefore asks
    // for the buff first: without it, Use(Firestorm) would gather a new storm instead. The plan is
    // built anew from m_eCurrentPattern at each reading, and a pattern not named here gives an
    // empty one.
    protected override Step[] Plan => m_eCurrentPattern switch
    {
        ePATTERN.e1 => [() => Use(Hearts), () => Use(Wave)],
        ePATTERN.e2 => [() => Use(Firestorm)],
        ePATTERN.e3 => [LetGo, () => Use(Wave)],
        ePATTERN.e4 => [() => Use(Wave)],
        ePATTERN.eA => [() => Use(Meteors) || Use(Sun), () => Use(Lava), () => Use(Blast)],
        ePATTERN.eB => [() => Use(Sun), () => Use(Firestorm)],
        ePATTERN.eC => [() => Use(Sun), LetGo, () => Use(Blast)],
        ePATTERN.eD => [() => Use(Blast)],
        _ => [],
    };

    /// <summary>The storm that he has gathered.</summary>
    bool LetGo() => Owner.BuffMachine.Buffs.GetSkillBuff(Firestorm) is not null && Use(Firestorm);
}

public class AI_250002 : AI_FlameOfBazaq;

public class AI_251002 : AI_FlameOfBazaq;

public class AI_252002 : AI_FlameOfBazaq;

public class AI_253002 : AI_FlameOfBazaq;

public class AI_254002 : AI_FlameOfBazaq;

namespace BattleSkill
{
    /// <summary>
    /// What the volcano skills share: a casting effect and sound, the map's tiles, and the blow
    /// that throws its victims aside. Value1 is the strength of that blow in each skill that uses
    /// StrikeAside, while the distance is handed in, as each keeps it in another value.
    /// </summary>
    public abstract class VolcanoBazaqSkillBase : BattleSkillBase
    {
        /// <summary>Where whoever stands there is thrown: round the middle, like the arms of a pinwheel.</summary>
        static readonly string[] Pinwheel =
        [
            "..........", ".<^^^^^^^.", ".<<^^^^^>.", ".<<<^^^>>.", ".<<<..>>>.", ".<<<..>>>.", ".<<vvv>>>.", ".<vvvvv>>.", ".vvvvvvv>.", "..........",
        ];

        /// <summary>
        /// A subclass constructor runs after this one, so Skill_45015 and Skill_45018 replace the
        /// effect and keep the sound.
        /// </summary>
        protected VolcanoBazaqSkillBase() => (m_CastingEffName, m_CastingSoundName) = ("eff_casting_volcano", "BattleCharacterSound/se_casting_volcano");

        protected static List<BattleTile> Map => BattleMapManager.Instance.GetBattleTileList();

        /// <summary>Strikes all on the area, one after the other, and throws those aside who live.</summary>
        protected Steps StrikeAside(List<BattleTile> area, int tiles)
        {
            // Gathered once before anybody is thrown, so whoever is pushed out of the area is
            // still struck, and whoever is pushed about within it is not struck twice.
            List<BattleObject> foes = Foes(area);
            foreach (BattleObject foe in foes)
            {
                Strike(foe, Value1);
                // The direction is read from the tile on which the foe stands after the blow. The
                // dead, and those without a tile, stay where they are, and a dot in the pinwheel
                // pushes nobody.
                if (foe.IsAlive() && foe.CurrentTile.Alive() is { } tile)
                    yield return PushDirection(tile.m_Index.x, tile.m_Index.y) switch
                    {
                        '^' => foe.PushedBySkillY(1, tiles, "eff_fissure_tempest_push", 0, false),
                        'v' => foe.PushedBySkillY(-1, tiles, "eff_fissure_tempest_push", 0, false),
                        '>' => foe.PushedBySkillX(1, tiles, "eff_fissure_tempest_push", 0, false),
                        '<' => foe.PushedBySkillX(-1, tiles, "eff_fissure_tempest_push", 0, false),
                        _ => null,
                    };
            }
            Look(foes);
        }

        /// <summary>
        /// The pinwheel is written from the top row down while y grows upwards, so the row is
        /// counted from the end. Tile (1, 8) reads row 10 - 1 - 8 = 1, character 1, which is
        /// '&lt;', and is pushed towards smaller x. A tile beyond the drawing matches no arrow and
        /// pushes nobody.
        /// </summary>
        static char PushDirection(int x, int y) => Pinwheel.ElementAtOrDefault(Pinwheel.Length - 1 - y)?.ElementAtOrDefault(x) ?? '.';
    }

    /// <summary>Cold means nothing to its owner.</summary>
    public class Skill_45011 : BattleSkillBase
    {
        public override bool Update(eSITUATION situation, BattleObject? target, SituationArgs? hash)
        {
            // This comes before the debuff is added, so changing its type to eNONE here takes the
            // cold out of it in advance and nothing has to be removed later. Debuffs of other
            // types, and cold on anybody else, pass untouched.
            if (situation == eSITUATION.eADD_DEBUFF_BEFORE && target == Owner && hash?.Debuff is { Type: BuffBase.eTYPE.eCOLD } cold)
            {
                cold.SetType(BuffBase.eTYPE.eNONE);
                Owner.Say("DMG_FONT_IMMUNITY");
                ShowOn("eff_immune", Owner, ParticleEffect.eATTACHMENT_PART.eROOT);
                PlayBattleES("se_firegun");
            }
            return false;
        }
    }

    /// <summary>Whom its owner's skills hurt, they may burn.</summary>
    public class Skill_45012 : VolcanoBazaqSkillBase
    {
        protected override bool Hits(BattleObject foe, DamageInfo hit)
        {
            // Damage that comes from no skill kindles nothing, nor does a hit on the owner himself
            // or one that has just killed.
            if (hit.IsSkillDamage() && foe != Owner && foe.IsAlive())
                Afflict(foe, eSTATUS_EFFECT.eBURN, Round(Value1), Duration, announced: true);
            return false;
        }
    }

    /// <summary>Fire bursts out of the ground around him and throws everybody aside.</summary>
    [Effects("eff_fissure_volcano_skill_01", Count = 12)]
    public class Skill_45013 : VolcanoBazaqSkillBase
    {
        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            // The fire shows on the whole area at once, before the first foe is struck. Value2 is
            // how many tiles StrikeAside throws them.
            foreach (BattleTile tile in skillArea)
                Show("eff_fissure_volcano_skill_01", "BattleCharacterSound/se_45013", tile);
            BattleCamera.Shake(7, 3);
            yield return Meanwhile(StrikeAside(skillArea, Round(Value2)));
            yield return Wait.Game(0.3f);
        }
    }

    /// <summary>Fire runs away from one of his sides, wider and wider.</summary>
    [Effects("eff_fissure_volcano_skill_01", Count = 28)]
    public class Skill_45014 : VolcanoBazaqSkillBase
    {
        /// <summary>The tiles that touch his sides.</summary>
        public override SortedDictionary<int, List<BattleTile>> GetTouchAreaDic(BattleTile? stdTile) => new() { [0] = Map.FindAll(tile => Away(tile) is (0, 1 or -1) or (1 or -1, 0)) };

        public override List<BattleTile> GetSkillArea(BattleTile? stdTile, int index)
        {
            (int x, int y) = stdTile == null ? (0, 1) : Away(stdTile);
            // A cone towards the side of the chosen tile, or towards greater y if none is given.
            // With Away at (1, 0) it takes tiles with dx above 0 and dy no greater than dx either
            // way. Since dy is 0 for both of his own rows, the strip at distance 1 is 4 tiles
            // wide, the next 6, then 8, as far as the map reaches.
            return Map.FindAll(tile => Away(tile) is var (dx, dy) && (y != 0 ? dy * y > 0 && Math.Abs(dx) <= Math.Abs(dy) : dx * x > 0 && Math.Abs(dy) <= Math.Abs(dx)));
        }

        /// <summary>How far a tile is from the four on which he stands.</summary>
        (int X, int Y) Away(BattleTile tile)
        {
            // His CurrentTile is the one with the least x and y of his four, so offsets 0 and 1
            // both count as 0 and greater ones lose a step. If he stands on (4, 4), tile (6, 3) is
            // at (1, -1). He must stand on a tile when this is called.
            Point2 here = Owner.CurrentTile!.m_Index;
            return (Beyond(tile.m_Index.x - here.x), Beyond(tile.m_Index.y - here.y));

            static int Beyond(int from) => from < 0 ? from : Math.Max(0, from - 1);
        }

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            // Looked for first: he may die of an answer to his own blow, and then stands nowhere.
            IGrouping<int, BattleTile>[] rows = [.. skillArea.GroupBy(tile => Away(tile) is var (x, y) ? Math.Max(Math.Abs(x), Math.Abs(y)) : 0).OrderBy(row => row.Key)];
            Strike(Foes(skillArea), Value1);
            // Everybody has been struck already, and these rows only show the fire running
            // outwards, 0.1 seconds apart. Within the cone the greater of the two distances is the
            // one along its direction, so it numbers the rows from him away.
            foreach (IGrouping<int, BattleTile> row in rows)
            {
                foreach (BattleTile tile in row)
                    Show("eff_fissure_volcano_skill_01", "BattleCharacterSound/se_45013", tile);
                BattleCamera.Shake(7, 5);
                yield return Wait.Game(0.1f);
            }
            yield return Wait.Game(0.2f);
        }
    }

    /// <summary>He gathers a storm of fire, and lets it go when he uses this again. Enough blows from near end it before.</summary>
    [Effects("eff_fissure_volcano_firestorm_cast", "eff_fissure_volcano_firestorm")]
    public class Skill_45015 : VolcanoBazaqSkillBase
    {
        /// <summary>
        /// Blows that the gathered storm still bears. It is set from Value2 at each gathering, and
        /// the blow that brings it to zero ends the storm: with 3, the third one.
        /// </summary>
        int m_RemainHitCount;

        public Skill_45015() => m_CastingEffName = "eff_fissure_volcano_firestorm_cast";

        /// <summary>
        /// The buff is the only sign that a storm is gathered, so whatever removes it makes the
        /// next use gather again.
        /// </summary>
        bool IsGathered => Owner.BuffMachine.Buffs.GetSkillBuff(this) is not null;

        public override List<BattleTile> Prepared => IsGathered ? Map : [];

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            if (!IsGathered)
            {
                m_RemainHitCount = Round(Value2);
                SkillBuff storm = CreateSkillBuff(true);
                // Both events are set before Bless puts the buff on him. Calm undoes the skin that
                // is put on here, so a new way to end the storm should go through the buff too.
                storm.SettingUpdateEvent(Weaken);
                storm.SettingEndEvent(_ => Calm());
                Owner.m_Skel.SetSkin("firestorm");
                Bless(Owner, storm);
                yield return Wait.Game(0.3f);
                yield break;
            }
            Show("eff_fissure_volcano_firestorm", "BattleCharacterSound/se_45015_attack", Vector3.Zero);
            yield return Wait.Game(0.5f);
            BattleCamera.Shake(7, 8);
            yield return Wait.Game(1.2f);
            // The storm asks for no area: it strikes the foes wherever they stand, which is why
            // Prepared gives the whole map while it is gathered.
            Strike(GetEnemyList(false, false), Value1);
            Owner.BuffMachine.Buffs.Remove(this);
            yield return Wait.Game(0.3f);
        }

        bool Weaken(eSITUATION situation, BattleObject? owner, BattleObject? target, SituationArgs? hash)
        {
            // The count goes down in the last test but one, so a hit on somebody else, one without
            // a striker or one that is no move damage costs the storm nothing.
            if (situation == eSITUATION.eDAMAGED_AFTER && hash?.DamageInfo is { } hit && hit.Target == Owner && hit.Owner != null && hit.IsMoveDamage() && --m_RemainHitCount <= 0)
                Owner.BuffMachine.Buffs.Remove(this);
            return false;
        }

        /// <summary>However the storm ends.</summary>
        void Calm()
        {
            PlayBattleES("BattleCharacterSound/se_45015_block");
            foreach (string ring in new[] { "magicring_1", "magicring_2" })
                EndLater(ActivateLoopEffect("eff_fissure_volcano_firestorm_cansel", Owner, ring, true, false), 1.5f);
            Owner.m_Skel.SetSkin("default");
        }

        /// <summary>
        /// The base method takes its effect by ref, which the result of a call cannot be. The
        /// parameter here gives it a variable to work on.
        /// </summary>
        static void EndLater(ParticleEffect? effect, float seconds) => BattleSkillBase.EndLater(ref effect, seconds);
    }

    /// <summary>Ember hearts lie about the map. As long as one of them is whole, nothing hurts him; only who runs into one breaks it.</summary>
    [Effects("eff_fissure_volcano_charge_hit", "eff_fissure_volcano_discharge")]
    [Effects("eff_fissure_volcano_charge_core_break", Count = 4)]
    public abstract class EmberHeartSkill : VolcanoBazaqSkillBase
    {
        /// <summary>
        /// The hearts that this skill itself has placed. Skill_45016 and Skill_45017 each have a
        /// list and a shield of their own, so the hearts of one do not hold up the shield of the
        /// other.
        /// </summary>
        readonly Belongings<BattleObstacle> m_SphereList = new();
        ParticleEffect? m_LoopEffect;

        /// <summary>
        /// A heart counts as broken once its StatueToggle is set, even while it is still in the
        /// list. An empty list is not whole.
        /// </summary>
        bool IsWhole => m_SphereList.Any(heart => !heart.StatueToggle);

        public override void UseSkillCameraMove(List<BattleTile> skillArea) => LookAtAll(0.2f);

        /// <summary>
        /// While one of its hearts is whole the skill cannot be used again, so a standing shield is
        /// not renewed.
        /// </summary>
        public override bool IsUsableActive(bool bSkipAP) => base.IsUsableActive(bSkipAP) && !IsWhole;

        /// <summary>Without a free tile there is no heart, and no shield that nobody could break.</summary>
        protected void PlaceHearts(int count, int id)
        {
            ReleaseSphereList();
            PlayBattleES("BattleCharacterSound/se_45016_casting");
            // Hearts keep off lava and occupied tiles. If fewer tiles than count are left, fewer
            // hearts appear. Lava must therefore lie before this is called, as Skill_45017 sees
            // to.
            foreach (BattleTile tile in Shuffled(GetEmptyTileList(Map, true).FindAll(tile => tile.FieldEffect.FieldType != BattleFieldEffect.eFIELD_EFFECT.eBAZAQ_VOLCANO)).Take(count))
                if (ObjectFactory.ActiveTestObstacle(id, tile, false, -1).Alive() is { } heart)
                {
                    heart.Pose.Scale = heart.DefaultScale;
                    heart.AttachEffect(BattleObject.ePARTICLE_ATTACHMENT_TYPE.eAURA_EFFECT,
                        ActivateLoopEffect("eff_fissure_volcano_charge_core", heart, ParticleEffect.eATTACHMENT_PART.eROOT, true, false));
                    m_SphereList.Add(heart);
                }
            if (!IsWhole)
                return;
            // The shield has no end of its own in turns: Update takes it off when the last heart
            // breaks. Its glow is ended by the same buff, so the two go together.
            Guard(Owner, 0, Protect, endless: true).SettingEndEvent(_ => End(ref m_LoopEffect));
            m_LoopEffect = ActivateLoopEffect("eff_fissure_volcano_charge", Owner, ParticleEffect.eATTACHMENT_PART.eROOT, false, false);
        }

        static bool Protect(BattleObject bearer, DamageInfo hit)
        {
            // The hit is changed in place to eNONE and so loses its damage. One without an owner,
            // or one that does no damage, is left as it is.
            if (hit.Owner != null && hit.IsDamage())
            {
                hit.SetType(DamageInfo.eTYPE.eNONE);
                Show("eff_fissure_volcano_charge_hit", "BattleCharacterSound/se_45016_protect_damage", bearer);
            }
            return false;
        }

        public override bool Update(eSITUATION situation, BattleObject? target, SituationArgs? hash)
        {
            // Which obstacle was damaged is not asked. The whole list is looked through again
            // instead, so with four hearts the first three to break leave the shield standing and
            // the fourth removes it. Without a shield there is nothing to do.
            if (situation != eSITUATION.eDAMAGED_OBSTACLE_AFTER || Owner.BuffMachine.Buffs.GetSkillBuff(this) is null)
                return false;
            PlayBattleES("BattleCharacterSound/se_45016_obstacle_damage");
            if (!IsWhole)
            {
                Owner.BuffMachine.Buffs.Remove(this);
                Show("eff_fissure_volcano_discharge", Owner);
            }
            return false;
        }

        void ReleaseSphereList()
        {
            // The loop walks over a copy, so hearts may leave the list while they are being
            // returned.
            foreach (BattleObstacle heart in m_SphereList.ToArray())
            {
                Show("eff_fissure_volcano_charge_core_break", heart);
                heart.ReturnObject();
            }
            m_SphereList.Clear();
        }

        public override void Release()
        {
            base.Release();
            ReleaseSphereList();
            End(ref m_LoopEffect);
        }
    }

    /// <summary>A blast throws everybody aside, and hearts lie about.</summary>
    public class Skill_45016 : EmberHeartSkill
    {
        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            // The shield stands before the blows fall, so an answer to one of them already meets
            // it. Value2 is the number of hearts, Value3 the obstacle to place, and Value4 how far
            // the foes are thrown.
            PlaceHearts(Round(Value2), Round(Value3));
            yield return Meanwhile(StrikeAside(skillArea, Round(Value4)));
            yield return Wait.Game(0.3f);
        }
    }

    /// <summary>The same, and lava covers the ground in one of six figures until it runs out or another one takes its place.</summary>
    public class Skill_45017 : EmberHeartSkill
    {
        /// <summary>
        /// Ten rows each, from the top down and parted by slashes, with lava wherever there is a
        /// '#'. In the second figure tile (1, 1) reads row 10 - 1 - 1 = 8, character 1, and is
        /// covered, while (0, 0) stays free. A new figure must keep this form, as tiles beyond its
        /// rows or columns get no lava.
        /// </summary>
        static readonly string[] Figures =
        [
            "##########/#....#...#/#....#...#/#....#...#/####.....#/#.....####/#...#....#/#...#....#/#...#....#/##########",
            "........../.##.##.##./.#......#./........../.#.#..#.#./.#.#..#.#./........../.#......#./.##.##.##./..........",
            "........../.##....##./.##....##./...#..#.../........../........../...#..#.../.##....##./.##....##./..........",
            "####...#../#......#../#.##...###/#.#..##.../......#.../...#....../...##..#.#/###...##.#/..#......#/..#...####",
            "##......../#......##./#.##....#./#.#..##.#./#.#...#.#./#.#...#.#./#.#..##.#./#.##....#./#......##./##........",
            "........../.###..###./........../.#.####.#./.#......#./.#......#./.#.####.#./........../.###..###./..........",
        ];

        /// <summary>
        /// The tiles of the last figure, kept so that the next use can clear them.
        /// </summary>
        readonly List<BattleTile> lava = [];

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            // Other than in Skill_45016 the blow comes first, so the foes have been thrown before
            // lava and hearts are laid out.
            yield return Meanwhile(StrikeAside(skillArea, Round(Value5)));
            if (!Owner.IsAlive()) // he may die of an answer to his own blow
                yield break;
            // Only tiles that still bear lava are cleared. Where it has run out, or something else
            // covers the ground by now, nothing is released.
            foreach (BattleTile tile in lava)
                if (tile.FieldEffect.FieldType == BattleFieldEffect.eFIELD_EFFECT.eBAZAQ_VOLCANO)
                    tile.FieldEffect.Release(true);
            string[] figure = Shuffled([.. Figures])[0].Split('/');
            lava.Clear();
            lava.AddRange(Map.FindAll(tile => figure.ElementAtOrDefault(figure.Length - 1 - tile.m_Index.y)?.ElementAtOrDefault(tile.m_Index.x) == '#'));
            foreach (BattleTile tile in lava)
                Cover(tile, BattleFieldEffect.eFIELD_EFFECT.eBAZAQ_VOLCANO, Value4);
            // After the lava, because PlaceHearts passes over the tiles that it covers.
            PlaceHearts(Round(Value2), Round(Value3));
            yield return Wait.Game(0.3f);
        }
    }

    /// <summary>As each turn of his side begins, meteors fall here and there.</summary>
    [Effects("eff_fissure_volcano_meteor_cast")]
    [Effects("eff_fissure_volcano_meteor", Count = 10)]
    public class Skill_45018 : VolcanoBazaqSkillBase
    {
        public Skill_45018() => m_CastingEffName = "eff_fissure_volcano_meteor_cast";

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            // The former entry goes before ActLater makes a new one, so using the skill again
            // while meteors still fall starts the time afresh and does not let two showers run
            // side by side.
            TurnManager.Instance.RemoveSettingTurnSkill(Owner, this);
            ActLater(Duration);
            yield return Wait.Game(0.3f);
        }

        public override Steps SettingTurnSkill_C()
        {
            LookAtAll(0.2f);
            yield return Wait.Game(0.5f);
            // Tiles are drawn, not foes, and none twice in one shower. A meteor on an empty tile
            // is only seen. His own tiles are left out of the draw, so none is wasted on him.
            foreach (BattleTile tile in Shuffled(Map.FindAll(tile => tile.m_BattleObject != Owner)).Take(Round(Value2)))
            {
                Show("eff_fissure_volcano_meteor", tile);
                if (FoeOn(tile).Alive() is { } foe)
                    Strike(foe, Value1);
            }
            PlayBattleES("BattleCharacterSound/se_45018_attack");
            yield return Wait.Game(2);
        }
    }

    /// <summary>A sun rises on a free tile and burns for some turns whoever is near it.</summary>
    [Effects("eff_fissure_volcano_sun_attack", "eff_fissure_volcano_sun_disappear")]
    public class Skill_45019 : VolcanoBazaqSkillBase
    {
        ParticleEffect? m_LoopEffect;
        /// <summary>
        /// Where the sun stands, or null if there is none. Hot is then empty, and the turn's action
        /// ends at once.
        /// </summary>
        BattleTile? tileSun;

        /// <summary>
        /// The name of the area is made from Value2: 3 asks for s_square3 round the sun.
        /// </summary>
        List<BattleTile> Hot => tileSun == null ? [] : AreaManager.Instance.GetBattleArea($"s_square{Round(Value2)}", tileSun, 0);

        public override List<BattleTile> Prepared => Hot;

        /// <summary>One tile in from the edge of the map.</summary>
        static bool IsSunTile(BattleTile tile) =>
            BattleMapManager.Instance.BattleTileCount is var size && Math.Min(Math.Min(tile.m_Index.x, tile.m_Index.y), Math.Min(size.x - 1 - tile.m_Index.x, size.y - 1 - tile.m_Index.y)) == 1;

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            // Shown before Set, which forgets the old tile.
            if (tileSun != null)
                Show("eff_fissure_volcano_sun_disappear", tileSun);
            Set();
            // IsSunTile takes tiles whose distance to the nearest edge is exactly 1: on a map of
            // ten by ten, (1, 5) fits, (0, 5) and (2, 5) do not. If none of them is free, tileSun
            // stays null and no sun rises, though the old one is already gone.
            tileSun = Shuffled(GetEmptyTileList(Map.FindAll(IsSunTile), true)).FirstOrDefault();
            if (tileSun != null)
            {
                Look(Hot);
                yield return Wait.Game(0.5f);
                ActLater(Duration);
                m_LoopEffect = ActivateLoopEffect("eff_fissure_volcano_sun", "BattleCharacterSound/se_45019_appear", tileSun.GetEffectPos());
            }
            yield return Wait.Game(0.5f);
        }

        public override Steps SettingTurnSkill_C()
        {
            if (tileSun == null)
                yield break;
            Look(Hot);
            yield return Wait.Game(0.5f);
            Show("eff_fissure_volcano_sun_attack", "BattleCharacterSound/se_45019_attack", tileSun);
            yield return Wait.Game(1);
            // The area is asked for its foes only now, so it strikes those who stand near the sun
            // at this moment, not those who were there when it rose.
            Strike(GetEnemyList(Hot, false, false), Value1);
            yield return Wait.Game(1);
            // If the TurnManager no longer holds this skill, that was the sun's last turn, and it
            // is cleared away. Otherwise it stays for the next one.
            if (!TurnManager.Instance.HasSettingTurnSkill(Owner, this))
                Set();
        }

        /// <summary>
        /// Tile, light and turn entry are given up together, so no burning goes on without a sun. A
        /// new sun, the last turn and Release all come through here, also when no sun stands, and
        /// the Owner may be missing by then.
        /// </summary>
        void Set()
        {
            tileSun = null;
            End(ref m_LoopEffect);
            if (Owner != null)
                TurnManager.Instance.RemoveSettingTurnSkill(Owner, this);
        }

        public override void Release()
        {
            base.Release();
            Set();
        }
    }
}
