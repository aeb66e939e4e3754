/*
 * Plays battles on small one- or two-row boards, and on the three-against-four board, and checks
 * who acts when, where units end up and that fights come to an end. A test calls Skirmish.Begin,
 * changes units, tiles or prepared skills before time passes, and then lets Fight or World.Frame
 * move the battle on. What happened is read from Told, from the turn counters and from the tiles.
 * The managers are singletons and Begin releases the battle before it, so only the latest fight
 * may be driven.
 */
namespace Cairnwake.Tests;

/// <summary>Whole fights, from the first turn to the last blow, and what must not stop them.</summary>
public sealed class SkirmishTests : WorldTest
{
    const int Snare = 320003, Slit = 320001;

    public SkirmishTests()
    {
        // xUnit makes a new instance for each case, so bundles, tables and pools are set up again
        // before every fight. The bundles are opened first, before Prepare parses its tables.
        foreach ((string name, string file) in TestContent.Bundles)
            World.Assets.OpenBundle(name, file);
        Skirmish.Prepare();
    }

    /// <summary>
    /// Returns a fight that is already over: the assertion fails if no side has fallen after 1800
    /// seconds of battle time.
    /// </summary>
    Skirmish Fight(int seed, float frame = 1 / 60f)
    {
        // Seeding comes before Begin, so that whatever the set-up or the first turn draws belongs
        // to the repeatable sequence too.
        World.Chance.Seed(seed);
        Skirmish fight = Skirmish.Begin(Skirmish.ThreeAgainstFour);
        Assert.True(fight.Fight(frame), $"Seed {seed} stops in turn {TurnManager.Instance.AllTurnCount} after {string.Join(", ", fight.Told.TakeLast(10))}");
        return fight;
    }

    [Fact]
    public void Each_fight_ends_because_one_side_has_fallen()
    {
        List<Skirmish> fights = [];
        for (int seed = 0; seed < 500; seed++)
            fights.Add(Fight(seed));
        // These five checks keep the sample honest: without wins on both sides, misses, blocks and
        // walks that strike twice, 500 finished fights would prove little.
        Assert.Contains(fights, fight => fight.HeroesWon);
        Assert.Contains(fights, fight => !fight.HeroesWon);
        Assert.Contains(fights, fight => fight.Misses > 0);
        Assert.Contains(fights, fight => fight.Blocks > 0);
        Assert.Contains(fights, fight => fight.MostStruck > 1);
    }

    [Fact]
    public void A_seed_has_one_history()
    {
        // The log is compared line by line, with damage and remaining health in it, so nothing
        // left over from the first fight may influence the second. Seed 8 shows that the log
        // depends on the seed at all.
        string[] first = [.. Fight(7).Told];
        Assert.Equal(first, Fight(7).Told);
        Assert.NotEqual(first, Fight(8).Told);
    }

    /// <summary>Somebody falls while others go on, and each is over when its own time has passed.</summary>
    [Fact]
    public void A_seed_has_the_same_history_where_frames_take_long()
    {
        for (int seed = 0; seed < 40; seed++)
        {
            string[] quick = [.. Fight(seed).Told];
            // A frame of 0.25 s is fifteen of the usual ones, so several things come due within
            // one frame and must still happen in the same order.
            Assert.Equal(quick, Fight(seed, 0.25f).Told.Take(quick.Length)); // the rest of its last frame
        }
    }

    /// <summary>Only where nobody has to watch: he waits for his heroes' turns.</summary>
    [Theory]
    [InlineData("A........a", true)]
    [InlineData("A........a", false, true)] // what somebody has prepared for him is seen
    [InlineData("A......a", false)] // he comes near
    [InlineData("A..a", false)]
    public void A_foe_who_is_far_from_all_walks_faster(string board, bool hurries, bool burns = false)
    {
        Dictionary<BattleObject, float> pace = [];
        // Without points the hero stays on tile 0, so the distance is decided by the board alone:
        // 9 tiles in the first two cases, 7 and 3 in the others.
        Skirmish fight = Skirmish.Begin(board, true, false, new Skirmish.Soldier('A', (eSTATUS.eAP, 0)));
        ((BattleCharacter)fight['a']).AIMachine.StopSearching();
        // Tile 8 is right beside the foe on tile 9, and the flame belongs to the heroes' side.
        if (burns)
            BattleMapManager.Instance.GetBattleTile(8, 0)!.FieldEffect.SetFieldEffect(null, BattleFieldEffect.eFIELD_EFFECT.eFLAME1, 9, BattleObject.PLAYER_GROUP, 1, true, false);
        fight.Meanwhile = (now, who) =>
        {
            // The hero can't walk, so his speed is taken when his turn ends. TryAdd keeps the
            // first value of each unit, and later turns don't overwrite it.
            if (now is eSITUATION.eSTART_MOVE or eSITUATION.eEND_TURN)
                pace.TryAdd(who!, World.Clock.Speed);
        };
        fight.Fight(limit: 8);
        Assert.Equal((1, hurries ? 2 : 1), (pace[fight['A']], pace[fight['a']]));
    }

    /// <summary>Each round counts its own turns; what has happened is told by those of the whole battle.</summary>
    [Fact]
    public void The_history_goes_on_in_the_next_round()
    {
        // With 1 damage, no points and 7 tiles between them both survive, so the first round stops
        // at the limit and not by a death.
        Skirmish fight = Skirmish.Begin("A......a", true, false, Fast('A', 9), Fast('a', 7));
        fight.Fight(limit: 20);
        int turns = TurnManager.Instance.AllTurnCount;
        fight.SettingRound(false);
        fight.EnterRound();
        // Length runs on through both rounds, so a limit has to be given as the present length
        // plus the extra seconds.
        fight.Fight(limit: (float)fight.Length + 3);
        int now = TurnManager.Instance.CurrentTurnCount;
        // A count below that of the first round shows that it began anew. If the first round had 6
        // turns and the second has 2 so far, the whole battle must count 8.
        Assert.InRange(now, 1, turns - 1);
        Assert.Equal(turns + now, TurnManager.Instance.AllTurnCount);
        Assert.NotEmpty(HistoryManager.Instance.GetHistoryList(turns + 1)!);
        Assert.NotEmpty(HistoryManager.Instance.GetHistoryList(1)!);
    }

    /// <summary>
    /// A unit for tests of order: no points to walk with and 1 damage against the usual 300 health,
    /// so that speed decides and hardly anybody falls by blows.
    /// </summary>
    static Skirmish.Soldier Fast(char letter, int speed) => new(letter, (eSTATUS.eSPEED, speed), (eSTATUS.eDAMAGE, 1), (eSTATUS.eAP, 0));

    /// <summary>
    /// Takes the last character of each line about a beginning turn. That is the unit's letter
    /// because such a line, "eSTART_TURN A", has neither a tile nor damage behind it.
    /// </summary>
    static string Order(Skirmish fight) => string.Concat(fight.Told.Where(line => line.StartsWith("eSTART_TURN")).Select(line => line[^1]));

    [Theory]
    [InlineData(false, "AB1ab")]
    [InlineData(true, "aA1Bb")]
    public void Sides_act_in_turn_but_between_players_only_speed_counts(bool players, string order)
    {
        // Speeds are a 10, A 9, 1 8, B 7, b 6. By sides, the helper 1 waits for the slower B, and
        // a for all of them; between players the list is simply sorted by speed.
        Skirmish fight = Skirmish.Begin("b1B....aA", true, players, Fast('A', 9), Fast('B', 7), Fast('1', 8), Fast('a', 10), Fast('b', 6));
        foreach (char monster in "ab")
            ((BattleCharacter)fight[monster]).AIMachine.StopSearching();
        fight.Fight(limit: 40);
        Assert.StartsWith(order, Order(fight));
    }

    [Theory]
    [InlineData('A', "AabAab")]
    [InlineData('a', "AaAab")]
    public void Whoever_comes_acts_in_this_turn_if_his_side_has_not_begun(char acting, string order)
    {
        Skirmish fight = Skirmish.Begin("A......a", true, false, Fast('A', 9), Fast('a', 8), Fast('b', 7));
        ((BattleCharacter)fight['a']).AIMachine.StopSearching();
        // The limit lies less than one frame ahead, so each call passes a single frame and the
        // loop stops in the very frame in which the turn reaches the wanted unit.
        for (int i = 0; i < 1000 && TurnManager.Instance.CurrentTurnObject != fight[acting]; i++)
            fight.Fight(limit: (float)fight.Length + 0.01f);
        // While A acts, the monsters are still to come and b joins them at once: A, a, b. While a
        // acts, his side has begun, so b waits although he is slower than a: A, a, then A, a, b.
        fight.Place('b', 5, 0);
        ((BattleCharacter)fight['b']).AIMachine.StopSearching();
        fight.Fight(limit: 40);
        Assert.StartsWith(order, Order(fight));
    }

    /// <summary>A belt of traps that is broader than anybody walks in a turn, laid by the hero; one of the two may not be able to walk at all.</summary>
    [Theory]
    [InlineData(5, 5)]
    [InlineData(0, 5)]
    [InlineData(5, 0)]
    public void Traps_keep_nobody_apart_for_ever(int ownPoints, int foesPoints)
    {
        Skirmish fight = Skirmish.Begin("..A...........a..", true, true, new Skirmish.Soldier('A', (eSTATUS.eAP, ownPoints)), new Skirmish.Soldier('a', (eSTATUS.eAP, foesPoints)));
        ((BattleCharacter)fight['a']).AIMachine.StopSearching();
        // Nine traps on tiles 4 to 12 against 5 points at most, with one free tile left on either
        // side. As the board has one row, there is no way round.
        for (int x = 4; x < 13; x++)
            ObjectFactory.ActiveTestObstacle(Snare, x, 0, false, -1)!.Group = BattleObject.PLAYER_GROUP;
        Assert.True(fight.Fight(), $"They stand still in turn {TurnManager.Instance.AllTurnCount} after {string.Join(", ", fight.Told.TakeLast(10))}");
    }

    /// <summary>Slits in the ground stay for ever, and nobody can stand on them. Beside them there is room.</summary>
    [Fact]
    public void Whose_shortest_way_is_all_slits_walks_beside_them()
    {
        Skirmish fight = Skirmish.Begin("A........a/..........", true, true, new Skirmish.Soldier('a', (eSTATUS.eAP, 0)));
        // Tiles 1 to 7 of the upper row are closed and the foe can't come, so the hero has to go
        // through the lower row.
        for (int x = 1; x < 8; x++)
            ObjectFactory.ActiveTestObstacle(Slit, x, 0, false, -1);
        Assert.True(fight.Fight(), $"They stand still in turn {TurnManager.Instance.AllTurnCount}");
    }

    /// <summary>A skill may have cost him so much that he gets through only in his next turn. Then he doesn't tread on what his own side has laid.</summary>
    [Fact]
    public void A_trap_on_the_way_stays_for_the_foes()
    {
        Skirmish fight = Skirmish.Begin("..A.a..", true, true, new Skirmish.Soldier('a', (eSTATUS.eAP, 0)));
        // The board has one row, so this tile lies on the only way from A on 2 to the foe on 4.
        BattleObstacle trap = ObjectFactory.ActiveTestObstacle(Snare, 3, 0, false, -1)!;
        trap.Group = BattleObject.PLAYER_GROUP;
        fight.Meanwhile = (what, who) =>
        {
            // Only the first turn is cut to 2 points; in the next one he has his own again and can
            // get through.
            if (what == eSITUATION.eSTART_TURN && who == fight['A'] && TurnManager.Instance.AllTurnCount == 1)
                PlayManager.Instance.RemainAP = 2;
        };
        Assert.True(fight.Fight());
        // The link is checked from both ends: the trap still has its tile, and the tile still
        // holds the trap.
        Assert.True(trap.IsAlive() && trap.CurrentTile!.m_BattleObject == trap);
    }

    /// <summary>
    /// Kills its owner when the skills prepared for a turn are run. The method is an iterator, so
    /// the death comes when its steps are first advanced and not when it is called.
    /// </summary>
    sealed class Doom : BattleSkillBase
    {
        public override Steps SettingTurnSkill_C()
        {
            Owner.ChangeState(StateBase.eSTATE.eDEAD);
            yield break;
        }
    }

    [Fact]
    public void A_side_that_kills_itself_as_it_begins_is_followed_by_the_next()
    {
        Skirmish fight = Skirmish.Begin("A..1..a", true, false, Fast('A', 9), Fast('1', 8), Fast('a', 7));
        ((BattleCharacter)fight['a']).AIMachine.StopSearching();
        Doom doom = new();
        // The skill needs its owner before it is queued, since its steps kill whoever Owner is.
        doom.SettingSkill(fight['1'], new Skill(), 1, 0);
        TurnManager.Instance.AddSettingTurnSkill(fight['1'], 1, doom);
        fight.Fight(limit: 30);
        // The helper is alone on his side and falls before his first turn starts, so no 1 appears
        // and the monsters follow A directly.
        Assert.StartsWith("AaAa", Order(fight));
    }

    /// <summary>The first one to act has to wait until that was seen, and what his side has prepared must not be forgotten meanwhile.</summary>
    [Fact]
    public void What_was_prepared_comes_though_somebody_falls_as_the_turn_begins()
    {
        Skirmish fight = Skirmish.Begin("A..B..C..a", true, false, Fast('A', 9), Fast('B', 8), Fast('C', 7), Fast('a', 6));
        ((BattleCharacter)fight['a']).AIMachine.StopSearching();
        Doom doom = new();
        doom.SettingSkill(fight['A'], new Skill(), 1, 0);
        fight.Meanwhile = (what, who) =>
        {
            // Queued during the foe's turn 1, so that it comes due as turn 2 begins, just when B
            // falls as well.
            if (what == eSITUATION.eSTART_TURN && who == fight['a'] && TurnManager.Instance.AllTurnCount == 1)
                TurnManager.Instance.AddSettingTurnSkill(fight['A'], 1, doom);
            else if (what == eSITUATION.eSETTING_PHASE && TurnManager.Instance.AllTurnCount == 2)
                fight['B'].ChangeState(StateBase.eSTATE.eDEAD);
        };
        fight.Fight(limit: 30);
        // Turn 1 is A, B, C, a. In turn 2 B falls in the setting phase and A by the prepared
        // skill, which leaves C and a. An A here would mean that the skill was lost.
        Assert.StartsWith("ABCaCa", Order(fight));
    }

    [Fact]
    public void Who_falls_by_his_own_skill_as_his_turn_begins_is_followed_once()
    {
        Skirmish fight = Skirmish.Begin("A..B..a", true, true, Fast('A', 9), Fast('B', 8), Fast('a', 7));
        Doom doom = new();
        doom.SettingSkill(fight['A'], new Skill(), 1, 0);
        TurnManager.Instance.AddSettingTurnSkill(fight['A'], 1, doom);
        fight.Fight(limit: 30);
        // Between players turns go from unit to unit, so A's death at his own start must hand over
        // to B exactly once: neither skipping him nor letting him act twice.
        Assert.StartsWith("BaBa", Order(fight));
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(0.2f, true)]
    [InlineData(20, true)]
    [InlineData(0, false)]
    [InlineData(0.2f, false)]
    public void Who_dies_or_leaves_after_his_own_turn_is_followed_once(float lingers, bool dies)
    {
        Skirmish fight = Skirmish.Begin("A.B.C..a", true, false, Fast('A', 9), Fast('B', 8), Fast('C', 7), Fast('a', 1));
        ((BattleCharacter)fight['a']).AIMachine.StopSearching();
        BattleObject first = fight['A'];
        // Runs at the end of A's turn: he is gone at once, but the steps go on for the given
        // seconds, so the battle has to cope with an end of turn whose owner no longer exists on
        // the board.
        first.EndTurnIter = Last();
        fight.Fight(limit: 30);
        Assert.StartsWith("ABCaBCa", Order(fight));

        Steps Last()
        {
            if (dies)
                first.ChangeState(StateBase.eSTATE.eDEAD);
            else
                first.ReturnObject();
            yield return Wait.Game(lingers);
        }
    }

    /// <summary>Blows fall and the dead go, though nothing of it can be seen.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("clip idle1 1 loop blend 0")]
    public void Figures_that_lack_clips_fight_to_the_end(string clips)
    {
        Skirmish fight = Skirmish.Begin(Skirmish.ThreeAgainstFour);
        // The units exist only after Begin, and their figures are exchanged before any time
        // passes. What is left is one bone with no clip, or with nothing but idle1.
        foreach (BattleObject unit in TurnManager.Instance.TurnObjectList)
            unit.m_Skel.Init(new FigureData($"bone root - 0 0\n{clips}"), false, false);
        Assert.True(fight.Fight(), $"It stops after {string.Join(", ", fight.Told.TakeLast(10))}");
    }

    [Fact]
    public void Steps_become_faster_and_are_paid_for_once()
    {
        Skirmish fight = Skirmish.Begin("A........a", false, false, new Skirmish.Soldier('A', (eSTATUS.eAP, 7)));
        // Heroes wait to be told, so after 4 seconds the battle stands in A's turn.
        fight.Fight(limit: 4);
        BattleObject walker = fight['A'];
        for (int x = 1; x <= 5; x++)
            Assert.True(walker.AddPath(BattleMapManager.Instance.GetBattleTile(x, 0)));
        walker.ChangeState(StateBase.eSTATE.eMOVE);
        List<float> steps = [];
        for (float since = 0; steps.Count < 5; since += 0.001f)
        {
            // Frames of a millisecond make the time between two eMOVING lines measurable to about
            // that much.
            World.Frame(0.001f);
            if (fight.Told.Count(line => line.StartsWith("eMOVING")) == steps.Count)
                continue;
            steps.Add(since);
            since = 0;
        }
        // The first step is left out because it includes the start of the walk. Each later one is
        // 7 ms shorter, and the tolerance of 4 ms is too small for steps of equal length to pass.
        Assert.Equal([0.106f, 0.099f, 0.092f, 0.085f], steps.Skip(1), (wanted, was) => Math.Abs(wanted - was) < 0.004f);
        fight.Fight(limit: (float)fight.Length + 3);
        // Five tiles cost five of the 7 points, which leaves 2; paying twice would leave none.
        Assert.Equal((2, StateBase.eSTATE.eTURN, walker), (PlayManager.Instance.RemainAP, walker.CurrentStateType, BattleMapManager.Instance.GetBattleTile(5, 0)!.m_BattleObject));
    }

    [Fact]
    public void Who_falls_on_his_way_keeps_no_tile_and_the_next_one_acts()
    {
        Skirmish fight = Skirmish.Begin("A...B...a", false, false, new Skirmish.Soldier('A', (eSTATUS.eSPEED, 20)));
        fight.Fight(limit: 4);
        BattleObject walker = fight['A'];
        BattleTile fire = BattleMapManager.Instance.GetBattleTile(2, 0)!;
        fire.FieldEffect.SetFieldEffect(null, BattleFieldEffect.eFIELD_EFFECT.eFLAME1, 1, BattleObject.DEFAULT_MONSTER_GROUP, 999, true, true);
        Assert.True(walker.MoveTo(fire, 5));
        walker.ChangeState(StateBase.eSTATE.eMOVE);
        // At most 5 seconds in steps of 0.05, ended early by his death so that the tile is checked
        // right then.
        for (int i = 0; i < 100 && walker.IsAlive(); i++)
            World.Frame(0.05f);
        Assert.Equal((true, GlobalVariable.STR_ANI_DEAD1), (fire.IsEmptyTile(), walker.m_Skel.CurrentAniName));
        fight.Fight(limit: (float)fight.Length + 8);
        Assert.Equal(fight['B'], TurnManager.Instance.CurrentTurnObject);
        // Exactly one turn each: the heroes wait for orders, so the battle stops at B and the foe
        // has not begun.
        Assert.Equal("AB", Order(fight));
    }

    [Fact]
    public void A_block_throws_the_walker_back_and_the_points_are_spent()
    {
        World.Chance.Seed(1);
        Skirmish fight = Skirmish.Begin(
            "A..a...", false, false, new Skirmish.Soldier('A', (eSTATUS.eAP, 7), (eSTATUS.eACCURACY, 100)), new Skirmish.Soldier('a', (eSTATUS.eBLOCK, 100), (eSTATUS.eDODGE, 0)));
        fight.Fight(limit: 4);
        BattleObject walker = fight['A'];
        for (int x = 1; x <= 5; x++)
            walker.AddPath(BattleMapManager.Instance.GetBattleTile(x, 0));
        walker.ChangeState(StateBase.eSTATE.eMOVE);
        fight.Fight(limit: (float)fight.Length + 4);
        // The foe on tile 3 blocks, so A ends on tile 2 before him, yet all five tiles of the
        // planned path are paid for: 7 - 5 = 2.
        Assert.Equal(1, fight.Blocks);
        Assert.Equal((2, StateBase.eSTATE.eTURN, BattleMapManager.Instance.GetBattleTile(2, 0)), (PlayManager.Instance.RemainAP, walker.CurrentStateType, walker.CurrentTile));
    }
}
