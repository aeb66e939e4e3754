/*
 * Checks what happens from a unit's death until it has left the board, and what that holds up: the
 * end of the battle, the next turn, its tiles and its return to life. Board sets up a map from
 * text, with rows parted by slashes and a letter for each unit, which this[letter] then finds.
 * Boss adds a boss of one or more tiles, Kill strikes without a skill or a walk, and Pass lets the
 * battle run on. Health and tiles change at once, while the showing of a death takes frames, so
 * many tests check right after Kill and again after Pass.
 */
using System.Xml;

/// <summary>Found by the number of its row.</summary>
sealed class AI_999001 : BossAIBase;

namespace Cairnwake.Tests
{
    /// <summary>How units leave a battle, and how it ends.</summary>
    public sealed class DepartureTests : SkillTest
    {
        /// <summary>
        /// Has to be the number in the name of AI_999001, or the boss won't find its AI.
        /// </summary>
        const int BossRow = 999001;

        /// <summary>
        /// Stores the boss's row anew at each call, so the size can differ from test to test. Only
        /// the width decides whether the factory for units of several tiles is used. x and y are
        /// then the corner with the lowest numbers: 4,0 with a size of 2 by 2 covers 4,0 to 5,1.
        /// </summary>
        BattleCharacter Boss(int x, int y, int width = 1, int height = 1)
        {
            XmlDocument row = new();
            row.LoadXml($"<CharacterInfo ID='{BossRow}' TYPE='1' RES_NAME='goblin' MON_TYPE='4' SIZE='{width};{height}'><StatInfo HP='100' /></CharacterInfo>");
            CharInfo info = new();
            info.Parse(row.DocumentElement!);
            CharacterInfoManager.Instance.m_DicCharacterInfo[BossRow] = info;
            return width > 1
                ? ObjectFactory.ActiveTestGuildRaid(BossRow, 1, x, y, BattleObject.DEFAULT_MONSTER_GROUP)!
                : ObjectFactory.ActiveTestMonster(BossRow, 1, x, y, BattleObject.DEFAULT_MONSTER_GROUP, false)!;
        }

        /// <summary>
        /// The 10000 points are far more than anybody here has, and they are dealt within the call,
        /// before a frame has passed.
        /// </summary>
        static void Kill(BattleObject by, BattleObject whom) =>
            new DamageInfo(by, whom, DamageInfo.eTYPE.eSETTING_DAMAGE, BattleAttribute.eTYPE.eNONE, 10000).Apply();

        /// <summary>The battle waits until the death has been seen, whether the killer's turn goes on, a skill of his does, or he dies of it himself.</summary>
        [Theory]
        [InlineData(false, false)]
        [InlineData(true, false)]
        [InlineData(true, true)]
        public void A_boss_that_dies_last_is_seen_dying_before_the_battle_ends(bool bySkill, bool takesHimAlong)
        {
            // B keeps the heroes' side alive in the case where A falls too.
            Board("A......B/.......b");
            BattleCharacter boss = Boss(3, 0);
            // The other foe has to be dead and gone first, so that the boss is the last one and
            // his death decides the battle.
            Kill(this['A'], this['b']);
            Pass(4);
            PlayManager battle = PlayManager.Instance;
            if (bySkill)
            {
                this['A'].ChangeState(StateBase.eSTATE.eIDLE);
                TurnManager.Instance.UseSkillDirecting(this['A'], Slay());
                // Stops in the very frame in which the boss dies, or after five seconds at most,
                // so that the checks below find his death still being shown.
                for (int i = 0; i < 100 && boss.IsAlive(); i++)
                    World.Frame(0.05f);
            }
            else
            {
                Kill(this['A'], boss);
            }
            Assert.True(battle.HasReserveBossDeadInfo());
            // The end is asked for too early on purpose. It has to be put off, not forgotten: the
            // battle is still on one frame later and is over after Pass.
            BattleMapManager.Instance.EndBattleMap();
            World.Frame(0.05f);
            Assert.False(battle.EndBattle);
            Pass(15);
            Assert.False(battle.HasReserveBossDeadInfo());
            Assert.True(battle.EndBattle);

            Steps Slay()
            {
                // The skill must be under way before the boss falls, so the blow waits a little.
                yield return Wait.Game(0.2f);
                Kill(this['A'], boss);
                if (!takesHimAlong)
                    yield break;
                Kill(boss, this['A']);
                yield return Wait.Game(5); // he is gone before his skill is over
            }
        }

        /// <summary>Whoever walks on decides about then where to go, and that must not depend on how quickly a window draws.</summary>
        [Fact]
        public void Who_falls_makes_room_before_he_has_been_seen_to_fall()
        {
            Board("A..b...c");
            BattleObject falling = this['b'];
            Kill(this['A'], falling);
            // No frame has passed since the blow, so the unit is still visible, but its tile
            // already counts as empty for whoever plans a way.
            Assert.Equal((true, true), (falling.Object.Active, Tile(3, 0).IsEmptyTile()));
        }

        /// <summary>Such as by something that still flew when the turn went on.</summary>
        [Fact]
        public void Who_thinks_while_a_boss_dies_goes_on_after_that()
        {
            Board("A......b");
            Kill(this['A'], Boss(3, 0));
            // With a boss's death to be shown, the hero is put into waiting at once and gets his
            // turn back when it is over. The foe b keeps the battle from ending meanwhile.
            Assert.Equal(StateBase.eSTATE.eWAIT, this['A'].CurrentStateType);
            Pass(15);
            Assert.Equal((false, StateBase.eSTATE.eTURN), (PlayManager.Instance.HasReserveBossDeadInfo(), this['A'].CurrentStateType));
        }

        /// <summary>His fall has been seen, but it is still dark around him.</summary>
        [Fact]
        public void A_boss_who_dies_when_another_has_just_fallen_leaves_nothing_behind()
        {
            Board("A......b");
            BattleCharacter second = Boss(5, 0);
            Kill(this['A'], Boss(3, 0));
            Pass(1.5f);
            Kill(this['A'], second);
            Pass(15);
            // The hero has his turn again just when both deaths are done with, and by then the
            // spare skeletons have to be back in their pool.
            Assert.Equal((StateBase.eSTATE.eTURN, 0), (this['A'].CurrentStateType, ResourceManager.Instance.m_SpareSkelPool!.RestoreList.Count));
        }

        [Fact]
        public void A_boss_may_die_of_poison_in_his_own_turn()
        {
            Board("A......./.......b");
            BattleCharacter boss = Boss(3, 0);
            // With this foe gone the boss is the last one, so his death by poison also has to hold
            // up the end of the battle.
            Kill(this['A'], this['b']);
            Pass(4);
            boss.AddStatusEffect(this['A'], eSTATUS_EFFECT.ePOISON, 100, 5, false, "", "");
            // With one point of health left the poison is sure to kill him in his turn, whatever
            // its strength.
            boss.Status.CurrentHP = 1;
            boss.AIMachine.StopSearching();
            this['A'].EndTurn(false);
            // Waits frame by frame, at most ten seconds, and stops as soon as he is dead, because
            // a longer wait could miss the time in which his death is pending.
            for (int i = 0; i < 200 && boss.IsAlive(); i++)
                World.Frame(0.05f);
            Assert.True(PlayManager.Instance.HasReserveBossDeadInfo());
            Pass(15);
            Assert.False(PlayManager.Instance.HasReserveBossDeadInfo());
        }

        [Fact]
        public void An_orb_leaves_with_whoever_carries_it()
        {
            Board("A......b");
            ParticleEffect orb = PlayManager.OrbEffect(this['b'])!;
            Assert.True(orb.Object.Active);
            // The orb is an effect of its own, so it has to be put away together with its carrier
            // or it would stay on the board.
            this['b'].ReturnObject();
            Assert.False(orb.Object.Active);
        }

        [Fact]
        public void A_large_boss_covers_its_tiles_until_it_leaves()
        {
            Board("A......./......../........");
            BattleTile[] covered = [Tile(4, 0), Tile(5, 0), Tile(4, 1), Tile(5, 1)];
            BattleCharacter boss = Boss(4, 0, 2, 2);
            Assert.All(covered, tile => Assert.Same(boss, tile.m_BattleObject));
            Assert.True(Tile(6, 0).IsEmptyTile());
            // 5,1 isn't the tile the boss was placed on, but it is covered by him, so the factory
            // must refuse it with null.
            Assert.Null(ObjectFactory.ActiveTestMonster(BossRow, 1, 5, 1, BattleObject.DEFAULT_MONSTER_GROUP, false));
            boss.ReturnObject();
            Assert.All(covered, tile => Assert.True(tile.IsEmptyTile()));
        }

        [Fact]
        public void A_large_boss_finds_its_place_and_those_below_give_way()
        {
            Board("A......./......../.......B", ('A', eSTATUS.eSPEED, 20));
            BattleCharacter boss = Boss(3, 0, 2, 2);
            // From 7,2 the boss would reach over the edge of the 8 by 3 board, so he is moved back
            // to cover 6,1 to 7,2. B stands on 7,2 and has to make room.
            boss.SetBattleTile(Tile(7, 2), true);
            Assert.Equal([Tile(6, 1), Tile(6, 2), Tile(7, 1), Tile(7, 2)], ((BattleFissureCharacter)boss).TileList);
            // Both tiles are two steps from where B stood, the nearest that the boss leaves free.
            Assert.Contains(this['B'].CurrentTile, (BattleTile[])[Tile(5, 2), Tile(7, 0)]);
            // Unit and tile refer to each other, and both sides must have been changed when B was
            // pushed away.
            Assert.Same(this['B'], this['B'].CurrentTile!.m_BattleObject);

        }

        /// <summary>It strikes whom it runs into, and takes all its tiles along.</summary>
        [Fact]
        public void A_large_boss_walks()
        {
            Board("......../..A...../......../.......B");
            BattleCharacter boss = Boss(5, 1, 2, 2);
            boss.SetDirection(eOBJECT_DIR.eDIR_LEFT, true);
            TurnManager.Instance.CurrentTurnObject = boss;
            (boss.Status.Damage, boss.Status.Accuracy, PlayManager.Instance.RemainAP) = (100, 200, 5);
            // The path names just the leading corner. The hero stands on 2,1 in the middle of it
            // and must not make AddPath refuse a step.
            foreach (BattleTile step in (BattleTile[])[Tile(4, 1), Tile(3, 1), Tile(2, 1), Tile(1, 1)])
                Assert.True(boss.AddPath(step));
            boss.ChangeState(StateBase.eSTATE.eMOVE);
            Pass(5);
            Assert.True(Lost('A') > 0);
            BattleTile[] covered = [Tile(1, 1), Tile(1, 2), Tile(2, 1), Tile(2, 2)];
            // Searches the whole board, so a tile behind him that still pointed to the boss would
            // be found as well.
            Assert.Equal(covered, BattleMapManager.Instance.GetBattleTileList().FindAll(tile => tile.m_BattleObject == boss).OrderBy(tile => tile.m_Index.x).ThenBy(tile => tile.m_Index.y));
            Assert.DoesNotContain(this['A'].CurrentTile, covered);
            // He is drawn in the middle of his tiles, not on the one that the path led to.
            Assert.Equal(covered.Average(tile => tile.TransToObjectPos().X), boss.Position.X, 0.1f);
        }

        /// <summary>What a unit was, and was about to do, ends with its battle.</summary>
        [Fact]
        public void Who_takes_part_again_begins_anew()
        {
            Board("A.b");
            BattleObject unit = this['b'];
            unit.EndTurnIter = Ghost();
            unit.m_Skel.MeshEnable = false; // as in a coffin
            PlayManager.Instance.InitEntranceBattle(true);
            // The same object is set up again as if it came new into a battle. That has to clear
            // the pending end of turn and make the mesh visible, or the unit would carry its last
            // battle into this one.
            unit.SettingObject(eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_CHARACTER, 200004, new BattleStatus(), Tile(2, 0), BattleObject.DEFAULT_MONSTER_GROUP, false, false, null);
            Assert.Equal((null, true, true), (unit.EndTurnIter, unit.IsEndTurnIter, unit.m_Skel.MeshEnable));

            static Steps Ghost()
            {
                yield break;
            }
        }

        [Fact]
        public void Whoever_is_in_a_coffin_comes_back_undead_when_it_breaks()
        {
            Board("A.B...../.......b");
            BattleObject hero = this['B'];
            CharacterStatInfo stats = new();
            // The 2 lets the coffin stand until the second blow, although each blow is worth 100.
            stats.Parse(1, [0, 2, .. new int[(int)eSTATUS.eCOUNT - 2]]);
            BattleCoffin coffin = ObjectFactory.ActiveTestCoffin(200004, new BattleStatus(stats), BattleObject.DEFAULT_MONSTER_GROUP, hero)!;
            coffin.Imprison(hero);
            Pass(5);
            Assert.Same(coffin, Tile(2, 0).m_BattleObject);
            // Whoever is shut in must not get a turn, so he leaves the list until the coffin
            // breaks.
            Assert.DoesNotContain(hero, TurnManager.Instance.TurnObjectList);
            for (int blow = 0; blow < 2; blow++)
            {
                Assert.True(coffin.IsAlive());
                new SkillDamageInfo(this['A'], coffin, BattleAttribute.eTYPE.eFIRE, 100).Apply();
            }
            Assert.False(Tile(2, 0).IsEmptyTile()); // nobody takes his place meanwhile
            Pass(5);
            // He comes back on the tile of the coffin, undead, and takes turns again.
            Assert.Same(hero, Tile(2, 0).m_BattleObject);
            Assert.True(hero.StatusEffectMachine.HasStatusEffect(eSTATUS_EFFECT.eUNDEAD));
            Assert.Contains(hero, TurnManager.Instance.TurnObjectList);
        }

        /// <summary>They aren't among those who take turns.</summary>
        [Fact]
        public void Who_wins_while_two_sit_in_jars_is_remembered_for_it()
        {
            const int NeverAlone = 226;
            AchieveManager.Instance.Parse("Achievement");
            Board("A.B.C.../......../.......b");
            BattleCharacter keeper = Put(210004, 6, 1);
            for (int jar = 0; jar < 2; jar++)
            {
                Use(keeper.GetBattleSkill(42041)!, keeper.CurrentTile);
                Pass(5);
            }
            Kill(this['b'], keeper);
            // Reports the won round directly, so the battle needn't be played to its end. The two
            // in the jars have to be taken into account here although the turn list doesn't hold
            // them.
            PlayManager.Instance.Feats.RoundWon(null, isLast: true);
            Assert.True(UserInfo.Instance.GetAchieveInfo(NeverAlone)?.IsUpdatable());
        }

        /// <summary>Poison, skills and the history name the dead.</summary>
        [Fact]
        public void Nobody_takes_the_place_of_the_dead_before_the_next_battle()
        {
            Board("A..a...b");
            BattleObject dead = this['a'];
            int number = dead.ObjectCreateNum;
            Kill(this['A'], dead);
            Pass(5);
            // The dead unit has left the board, and its old tile 3,0 takes the first newcomer. Its
            // object must still not be handed out again, or whatever refers to the dead would
            // suddenly mean somebody else.
            for (int i = 0; i < 4; i++)
                Assert.NotSame(dead, ObjectFactory.ActiveTestMonster(200004, 1, 3 + i, 0, BattleObject.DEFAULT_MONSTER_GROUP, true));
            Assert.Equal(number, dead.ObjectCreateNum);
        }

        [Fact]
        public void Who_rises_looks_for_a_place_when_the_time_has_come()
        {
            Board("A..a...b");
            Fallen fallen = PlayManager.Instance.Fallen;
            BattleObject dead = this['a'], other = this['b'];
            dead.Status.SettingForcedValue(eSTATUS.eSPEED, 7); // his place in the order
            fallen.AddReserveResurrectionInfo(dead, 50);
            // This one never dies. His entry must vanish with the others when they are applied,
            // without a second unit coming from it.
            fallen.AddReserveResurrectionInfo(other, 50);
            Kill(this['A'], dead);
            Pass(5);
            // The old tile is taken before the dead one rises, so he has to come up on a free tile
            // beside it, 2,0 or 4,0.
            other.SetBattleTile(Tile(3, 0), true);
            fallen.ApplyReserveResurrectionInfos(true);
            // The one who rises is found by his Status, since he may be another object than the
            // one that died. Health is 50% of 1000, and the forced speed of 7 shows that the stats
            // were kept.
            BattleObject risen = Assert.Single(TurnManager.Instance.TurnObjectList, unit => unit.Status == dead.Status && unit.IsAlive());
            Assert.Contains(risen.CurrentTile, (BattleTile[])[Tile(2, 0), Tile(4, 0)]);
            Assert.Equal((500, 7, false), (risen.Status.CurrentHP, risen.Status.Speed, fallen.HasReserveResurrectionInfo()));
        }

        /// <summary>Whether the hit itself kills or what is added to it: who counts the dead counts one.</summary>
        [Theory]
        [InlineData(120)]
        [InlineData(90)]
        public void A_death_is_told_of_once(int health)
        {
            Board("A..a...b", ('a', eSTATUS.eHP, health));
            int killed = 0, dead = 0;
            Fight.Meanwhile = (what, who) =>
            {
                // Counts the tellings of damage after which the target has no health left; the
                // next line counts each change of state, so a second death would show in either
                // number.
                killed += what == eSITUATION.eDAMAGED_AFTER && who!.Status.CurrentHP < 1 ? 1 : 0;
                dead += what == eSITUATION.eCHANGE_STATE_AFTER ? 1 : 0;
            };
            SkillDamageInfo hit = new(this['A'], this['a'], BattleAttribute.eTYPE.eFIRE, 100);
            // With 90 health the hit of 100 already kills, and the added 50 must not kill again.
            // With 120 the hit leaves 20, and only the added damage kills.
            hit.AddAddedDamageInfo(BattleAttribute.eTYPE.eNONE, 50);
            hit.Apply();
            Assert.Equal((false, 1, 1), (this['a'].IsAlive(), killed, dead));
        }

        /// <summary>The walk ends, and with it maybe the turn, long before the fallen one is known as dead.</summary>
        [Theory]
        [InlineData(false)]
        [InlineData(true)]
        public void Who_is_to_rise_does_so_though_his_killer_is_busy(bool endsTurn)
        {
            Board("A.a.....b", ('a', eSTATUS.eHP, 50));
            BattleObject fallen = this['a'];
            Fight.Meanwhile = (what, who) =>
            {
                // The rising is reserved just when the fallen one changes his state with no health
                // left, as a listening skill might do it.
                if (what == eSITUATION.eCHANGE_STATE_AFTER && who == fallen && fallen.Status.CurrentHP < 1)
                    PlayManager.Instance.Fallen.AddReserveResurrectionInfo(fallen, 100);
                if (what == eSITUATION.eEND_MOVE && endsTurn)
                    this['A'].EndTurn(false);
            };
            // The walk leads from 0,0 past the foe on 2,0, who has 50 health and falls on the way.
            Walk('A', 4);
            Pass(4);
            Assert.Single(TurnManager.Instance.TurnObjectList, unit => unit != fallen && unit.Status == fallen.Status && unit.IsAlive());
        }

        /// <summary>Each bomb hurts whoever stands beside it, and he has one too.</summary>
        [Fact]
        public void Water_bombs_set_each_other_off_once()
        {
            AreaManager.Instance.Parse("Area");
            Board("A......./...ab...");
            this['A'].AddBattleSkill(Row(22103, "TYPE=2 | VAL1=1000"), 1, 0, true);
            foreach (char who in "ab")
                this[who].AddStatusEffect(this['A'], eSTATUS_EFFECT.eWATER_BOMB, 100, 5, false, "", "");
            BattleObject first = this['a'], second = this['b'];
            // Only the first one is killed by hand. His bomb kills the second within the same
            // call, and the second one's bomb goes off beside the first, who is dead already and
            // must not set off another round.
            Kill(this['A'], first);
            Assert.Equal((false, false), (first.IsAlive(), second.IsAlive()));
            Pass(5);
            Assert.True(Tile(3, 1).IsEmptyTile() && Tile(4, 1).IsEmptyTile());
        }

        /// <summary>
        /// Says that the battle is over from the third question on and counts how often it was
        /// asked.
        /// </summary>
        sealed class Counted : BattleModeBase
        {
            public int Asked { get; private set; }

            public override bool CheckEndBattle() => ++Asked > 2;
        }

        [Fact]
        public void An_end_is_found_once()
        {
            PlayManager battle = PlayManager.Instance;
            Counted mode = new SceneObject("mode").Add<Counted>();
            battle.CurrentBattleMode = mode;
            // Once the answer was true, PlayManager keeps it: the last two calls don't reach the
            // mode, so it was asked three times and not five.
            Assert.Equal([false, false, true, true, true], Enumerable.Range(0, 5).Select(_ => battle.CheckEndBattle()));
            Assert.Equal(3, mode.Asked);
        }
    }
}
