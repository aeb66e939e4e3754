/*
 * Plays single skills on tiny boards written as text, where a letter stands for a fighter and its
 * place in the line for his tile, and then compares time, lost health, buffs or tiles with fixed
 * numbers. Two skills made only for these tests carry much of it: Probe tells when it acts, and
 * Words opens helpers of BattleSkillBase to the tests. Give binds such a skill to a fighter before
 * Begin, Use or a direct call sets it going. The battle moves on only while frames are played, so
 * what takes time is asserted after Pass or after a loop over World.Frame.
 */
namespace Cairnwake.Tests;

/// <summary>What all skills have in common: how a use goes in time, what it costs, how they react, and what the words do.</summary>
public sealed class SkillUseTests : SkillTest
{
    const string Active = "TYPE=2 SKILL_USAGE=1 ANIMATION=2";

    /// <summary>Tells when it acts, and does so for a second.</summary>
    sealed class Probe : BattleSkillBase
    {
        /// <summary>
        /// Runs when the body of the skill begins, after whatever the use does beforehand; a test
        /// notes the time or sets up a hindrance here.
        /// </summary>
        public Action? Acts { get; init; }
        public bool Waits { get; init; } = true;

        /// <summary>
        /// The base call stands first, so the animation is started even where Waits is false; only
        /// the answer changes then, and the use goes on without waiting for the clip.
        /// </summary>
        public override bool StartLoopingAnimation() => base.StartLoopingAnimation() && Waits;

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            Acts?.Invoke();
            yield return Wait.Game(1);
        }
    }

    /// <summary>
    /// Binds the skill with a row of its own, puts it among the fighter's skills and registers it
    /// with the battle. It returns the type that it was given, so a test can call what only Probe
    /// or Words has.
    /// </summary>
    T Give<T>(T skill, char who, string row) where T : BattleSkillBase
    {
        skill.SettingSkill(this[who], Row(1, row), 1, 0);
        this[who].m_MyBattleSkills.Add(skill);
        PlayManager.Instance.AddBattleEffect(this[who], skill);
        return skill;
    }

    [Theory]
    [InlineData("see01", true, 0.6f)]
    [InlineData("step", true, 1)] // the clip's end
    [InlineData("see01", false, 0.2f)]
    public void A_skill_acts_when_the_clip_strikes_and_is_over_one_and_a_half_seconds_after_that(string cue, bool waits, float acts)
    {
        // The expected moments add up from the two clips. After 0.2 seconds of lead the first clip
        // takes 0.3, and the cue lies 0.1 into the second: 0.6. The cue "step" is no strike, so
        // the whole 0.5 of the second clip counts: 1.0. Without waiting only the 0.2 remain.
        Board("A....a");
        this['A'].m_Skel.Init(new FigureData($"""
            bone root - 0 0
            slot body root quiver
            clip idle1 1 loop blend 0
            clip skill_attack2_1 0.3 blend 0
            clip skill_attack3_1 0.5 blend 0
                0.1 !{cue}
            """), false, false);
        float time = 0, acted = 0, over = 0;
        Begin(Give(new Probe { Acts = () => acted = time, Waits = waits }, 'A', $"{Active} | SKILL_TARGET=s_dist0"));
        int usable = this['A'].UsableSkillCount;
        // An over of 0 means that the use still runs; its end shows in the falling
        // UsableSkillCount. The limit of 9 seconds turns a use that hangs into a failed assertion
        // instead of an endless loop.
        for (; over == 0 && time < 9; time += 0.01f)
        {
            World.Frame(0.01f);
            if (this['A'].UsableSkillCount < usable)
                over = time;
        }
        Assert.Equal(acts, acted, 0.05f);
        // Of the 2.5 seconds one is Probe's own wait, and 1.5 follow after it.
        Assert.Equal(acted + 2.5f, over, 0.05f);
        // IndexOf gives -1 for what was never told, and -1 would also be smaller than after; hence
        // the check that before is at least 0.
        int before = Fight.Told.IndexOf("eUSING_SKILL_BEFORE A"), after = Fight.Told.IndexOf("eUSING_SKILL_AFTER A");
        Assert.True(before >= 0 && before < after);
    }

    /// <summary>Fenna's arrow flies a second after she has drawn her bow. By then she has left the map, and somebody new stands there for her.</summary>
    [Fact]
    public void Who_falls_while_he_casts_strikes_nobody()
    {
        Board("A..a....b");
        // Kept in a variable because the callback must hit the very object that casts, not whoever
        // stands on the map for A later.
        BattleObject fallen = this['A'];
        BattleSkillBase arrow = Learn('A', 20607);
        Fight.Meanwhile = (now, _) =>
        {
            if (now != Utils.eSITUATION.eUSING_SKILL_BEFORE)
                return;
            // The return is reserved before the deadly damage, so it is already on the list when
            // he dies.
            PlayManager.Instance.Fallen.AddReserveResurrectionInfo(fallen, 50);
            new DamageInfo(null, fallen, DamageInfo.eTYPE.eSETTING_DAMAGE, BattleAttribute.eTYPE.eNONE, 5000).Apply();
        };
        Use(arrow, Tile(3, 0));
        Assert.Equal(0, Lost('a'));
    }

    [Fact]
    public void A_use_waits_until_nobody_slides_any_more()
    {
        Board("A....a");
        float over = 0;
        // The wait object is added from within the skill, while the use is under way. A Probe that
        // doesn't wait for its clip is over after about 2.7 seconds, so after 9 only the wait
        // object can still hold the turn.
        Begin(Give(new Probe { Acts = () => TurnManager.Instance.AddWaitObject(this['a']), Waits = false }, 'A', $"{Active} | SKILL_TARGET=s_dist0"));
        Pass(9);
        Assert.True(TurnManager.Instance.IsPlayingSkillDirecting());
        TurnManager.Instance.RemoveWaitObject(this['a']);
        for (; TurnManager.Instance.IsPlayingSkillDirecting() && over < 1; over += 0.05f)
            World.Frame(0.05f);
        Assert.True(over < 0.3f);
    }

    [Theory]
    [InlineData(2, -3, 0)]
    [InlineData(2, 1, 3)]
    public void A_use_costs_points_of_action(int cost, int change, int paid)
    {
        // The buff's change is added to the cost, and the sum doesn't fall below nothing: 2 - 3
        // costs 0 and gives no point back, 2 + 1 costs 3. The points are read after the buff is in
        // place and just before the use, so the difference is the price alone.
        Board("A....a");
        BattleSkillBase skill = Give(new Probe(), 'A', $"{Active} | SKILL_TARGET=s_dist0");
        skill.LevelInfo.Soul = cost;
        Buff cheaper = new(BuffBase.eTYPE.eNORMAL, 1, eBUFF.eSKILL_AP_CONSUMPTION, 9, change, 0);
        this['A'].BuffMachine.Buffs.Add(this['A'], cheaper);
        int left = PlayManager.Instance.RemainAP;
        Use(skill);
        Assert.Equal(left - paid, PlayManager.Instance.RemainAP);
    }

    [Theory]
    [InlineData(0, 3)]
    [InlineData(110, 2)]
    public void A_cooldown_may_be_cut_short(float chance, int turns)
    {
        // COOLTIME=3 gives three turns, or two where the chance of 110 cuts one off. The loop then
        // lets exactly that many phases pass, counting the expected number down, before the skill
        // must be usable again.
        Board("A....a");
        BattleSkillBase skill = Give(new Probe(), 'A', $"{Active} | COOLTIME=3 SKILL_TARGET=s_dist0");
        this['A'].Status.SkillCooldownDecreaseChance = chance;
        skill.SettingCooldownTime();
        Assert.Equal((turns, false), (skill.CooldownTime, skill.IsUsableActive(true)));
        for (; turns > 0; turns--)
            this['A'].UpdatePhase();
        Assert.True(skill.IsUsableActive(true));
    }

    // ---- answers that only need numbers

    /// <summary>a strikes A twice with 200: what A and a have lost then. Cooldowns keep the second one from being answered.</summary>
    [Theory]
    [InlineData("PASSIVE_TYPE=68 | VAL1=100", "2 400")] // each is sent back, and takes a point
    [InlineData("PASSIVE_TYPE=68 | VAL1=100 COOLTIME=2", "201 200")]
    [InlineData("PASSIVE_TYPE=69 | VAL1=100", "400 0")] // that is for magic
    [InlineData("PASSIVE_TYPE=71 | VAL1=100", "400 200")]
    [InlineData("PASSIVE_TYPE=53 | VAL1=100 COOLTIME=1", "200 0")]
    [InlineData("PASSIVE_TYPE=57 | VAL1=30", "280 0")]
    [InlineData("PASSIVE_TYPE=102 | VAL1=50", "0 0")] // it heals, and nothing is missing
    [InlineData("PASSIVE_TYPE=68;57 | VAL1=100 VAL2=50 COOLTIME=1", "201 200")]
    public void Passive_skills_answer_once(string row, string lost)
    {
        // Each blow is worth 200. With 68 and no cooldown both go back, and A loses a single point
        // for each: 2 and 400. With a cooldown only the first goes back, and the second lands in
        // full: 1 + 200 = 201. Type 57 takes 30 percent off each: 2 * 140 = 280. In the last row
        // the second type does not soften the second blow either, since the cooldown holds for the
        // whole skill.
        Board("A....a", ('a', eSTATUS.eDAMAGE, 200));
        Learn('A', 1, "TYPE=1 " + row);
        for (int i = 0; i < 2; i++)
            new MoveDamageInfo(this['a'], this['A'], 100, false, false).Apply();
        Assert.Equal(lost, Lost("Aa"));
    }

    /// <summary>Both answer everything, and still it ends.</summary>
    [Theory]
    [InlineData(68, "1 100")]
    [InlineData(71, "100 100")]
    [InlineData(73, "200 0")]
    public void Two_who_answer_each_other_do_not_go_on_for_ever(int type, string lost)
    {
        // An answer isn't answered again. With 68 the 100 go back once and stay with a; with 71
        // each side takes one blow of 100; with 73 A takes 100 twice and a nothing.
        Board("A....a");
        Learn('A', 1, $"TYPE=1 PASSIVE_TYPE={type} | VAL1=100");
        Learn('a', 1, $"TYPE=1 PASSIVE_TYPE={type} | VAL1=100");
        new MoveDamageInfo(this['a'], this['A'], 100, false, false).Apply();
        Assert.Equal(lost, Lost("Aa"));
    }

    [Fact]
    public void Who_is_silenced_answers_nothing()
    {
        // Without the silence type 71 would cost a 100 as well, as the test above shows. The blow
        // itself still lands.
        Board("A....a");
        Learn('A', 1, "TYPE=1 PASSIVE_TYPE=71 | VAL1=100");
        this['A'].StatusEffectMachine.ForcedSettingStatusEffect(eSTATUS_EFFECT.eSILENCE, 2, 0);
        new MoveDamageInfo(this['a'], this['A'], 100, false, false).Apply();
        Assert.Equal("100 0", Lost("Aa"));
    }

    // ---- words

    sealed class Words : BattleSkillBase
    {
        /// <summary>
        /// The inner Block is the one of the base class, since its second argument is a hit and not
        /// a number. It is reached only for move damage, so other kinds pass the guard without
        /// being asked about.
        /// </summary>
        public void Block(BattleObject who, int times) => Guard(who, times, (bearer, hit) => hit.IsMoveDamage() && Block(bearer, hit));

        public void Undo(BattleObject who, int times) => Undo(who, times, _ => true, endless: true);

        /// <summary>
        /// Each call adds a layer of 5 points of armour and 10 percent of damage, up to the given
        /// number of layers.
        /// </summary>
        public void Harden(BattleObject who, int most) => RaiseFurther(who, most, 0, Points(eBUFF.eARMOR, 5), Percent(eBUFF.eDAMAGE, 10));

        public bool Hits(BattleObject who) => Strike(who, 100);

        public void Shoot(BattleTile at, Action arrives) => Meanwhile(Fly(at, arrives));

        /// <summary>
        /// Arrives is called only when the throw has been waited out, which includes the half
        /// second of rest.
        /// </summary>
        Steps Fly(BattleTile at, Action arrives)
        {
            yield return Throw("eff_fireball", Owner, at, rests: 0.5f);
            arrives();
        }
    }

    [Theory]
    [InlineData(0, 300)]
    [InlineData(1, 300)]
    [InlineData(3, 100)]
    public void A_guard_wards_off_so_many_blows(int times, int lost)
    {
        // Four blows of 100 would cost 400. A guard for three leaves 100. One given as 0 times
        // still wards off a single blow, just like 1, so both leave 300.
        Board("A....a");
        Words skill = Give(new Words(), 'A', $"{Active} | DURATION=2");
        skill.Block(this['A'], times);
        for (int i = 0; i < 4; i++)
            new MoveDamageInfo(this['a'], this['A'], 100, false, false).Apply();
        Assert.Equal(lost, Lost('A'));
    }

    [Fact]
    public void Nothing_follows_a_hit_that_is_undone()
    {
        Board("A....a");
        Words skill = Give(new Words(), 'A', $"{Active} | DURATION=2");
        // Undo is good for one hit: the first Strike answers false and costs nothing, the second
        // answers true and takes the 100.
        skill.Undo(this['a'], 1);
        Assert.False(skill.Hits(this['a']));
        Assert.True(skill.Hits(this['a']));
        Assert.Equal(100, Lost('a'));
    }

    [Fact]
    public void What_adds_up_has_a_limit_and_begins_anew()
    {
        Board("A....a");
        Words skill = Give(new Words(), 'A', $"{Active} | DURATION=2");
        // With three layers at most the armour goes 5, 10, 15, 15, 15. A turn passes after each
        // call while DURATION is 2, so the layers last through five rounds only because each call
        // starts their time anew, even at the limit. Damage ends at 100 plus three times 10
        // percent.
        for (int i = 1; i <= 5; i++)
        {
            skill.Harden(this['A'], 3);
            Assert.Equal(5 * Math.Min(i, 3), Changed('A', eBUFF.eARMOR));
            this['A'].BuffMachine.NextTurn();
        }
        Assert.Equal(130, this['A'].Status.Damage);
    }

    /// <summary>A thousand units take a second.</summary>
    [Fact]
    public void What_is_thrown_arrives_after_its_way()
    {
        Board("A....a");
        Words skill = Give(new Words(), 'A', Active);
        float time = 0, there = 0;
        skill.Shoot(Tile(5, 0), () => there = time);
        for (; there == 0 && time < 9; time += 0.01f)
            World.Frame(0.01f);
        // The way is measured from A's tile to the aim, and the half second is the rest that Fly
        // asks for.
        Assert.Equal(0.5f + 0.001f * (Tile(5, 0).GetPos() - Tile(0, 0).GetPos()).Length(), there, 0.05f);
    }

    // ---- rushes

    /// <summary>A wall ends the way, and so does the last tile where nobody can stand.</summary>
    [Theory]
    [InlineData("A.....", 5, "1 2 3 4 5")]
    [InlineData("A...#.", 5, "1 2 3")]
    [InlineData("A..a#.", 5, "1 2")]
    [InlineData("A.a.a.", 4, "1 2 3")]
    [InlineData("A#....", 5, "")]
    public void A_rush_goes_as_far_as_there_is_room(string line, int reach, string way)
    {
        // Fighters on the way don't stop the rush, but its last tile must be free. In "A.a.a."
        // tile 2 stays although somebody stands there, while 4 is dropped. In "A..a#." the wall
        // cuts the way after 3, and 3 is taken, so 1 and 2 remain.
        Board(line + "/......");
        // IndexOf gives -1 for a line without a wall, which the pattern turns down; otherwise the
        // place in the line is the wall's x.
        if (line.IndexOf('#') is > 0 and var wall)
            BattleSkillBase.SummonObstacleEx(310001, wall, 0, false, -1);
        BattleSkill.ChargeSkillBase rush = Give(new BattleSkill.ChargeSkillBase(), 'A', $"{Active} | SKILL_TARGET=x+{reach}");
        Assert.Equal(way, string.Join(' ', rush.GetMovableSkillAreaDic([.. Enumerable.Range(1, reach).Select(x => Tile(x, 0))]).Keys.Select(tile => tile.m_Index.x)));
    }

    // ---- summons

    [Fact]
    public void The_likeness_of_a_hero_is_as_weak_as_glass()
    {
        Board("AB...a", ('A', eSTATUS.eSPEED, 7), ('B', eSTATUS.eDAMAGE, 300));
        // The likeness takes its damage from B, half of 300, but belongs to A as its summoner. On
        // tile 5, where a stands, no likeness can appear, and the call gives null.
        BattleCharacter likeness = BattleSkillBase.SummonCharacter(this['A'], this['B'].Status, 50, 3, 0, true, "")!;
        Assert.Equal((150, 1, -3), (likeness.Status.Damage, likeness.Status.MaxHP, likeness.Status.GetSpeedByTurnOrder(1)));
        Assert.Equal((this['A'], true, BattleObject.PLAYER_GROUP), (likeness.Summoner, likeness.Summon, likeness.Group));
        Assert.Null(BattleSkillBase.SummonCharacter(this['A'], this['B'].Status, 50, 5, 0, true, ""));
        new MoveDamageInfo(this['a'], likeness, 100, false, false).Apply();
        Assert.Equal(StateBase.eSTATE.eDEAD, likeness.CurrentStateType);
    }

    [Fact]
    public void Who_is_carried_away_is_elsewhere_half_a_second_later()
    {
        // The move takes effect between 0.4 and 0.6 seconds. The old tile must let go of him as
        // well, or two tiles would hold one fighter. With ProhibitionChangeTile set he stays where
        // he is, however long one waits.
        Board("A....a");
        BattleSkillBase.Transportation1(this['a'], Tile(3, 0), false);
        Pass(0.4f);
        Assert.Equal(Tile(5, 0), this['a'].CurrentTile);
        Pass(0.2f);
        Assert.Equal((Tile(3, 0), null), (this['a'].CurrentTile, Tile(5, 0).m_BattleObject));
        this['a'].ProhibitionChangeTile = true;
        BattleSkillBase.Transportation1(this['a'], Tile(5, 0), false);
        Pass(1);
        Assert.Equal(Tile(3, 0), this['a'].CurrentTile);
    }

    [Fact]
    public void Who_is_carried_away_walks_no_farther()
    {
        Board("A...b.../........");
        // This strikes in the midst of the walk, on the second tile, before A has reached b on the
        // fourth.
        Fight.Meanwhile = (now, _) =>
        {
            if (now == Utils.eSITUATION.eMOVING && this['A'].CurrentTile == Tile(2, 0))
                BattleSkillBase.Transportation1(this['A'], Tile(1, 1), false);
        };
        Walk('A', 5);
        Assert.Equal((0, StateBase.eSTATE.eTURN), (Lost('b'), this['A'].CurrentStateType));
        // Exactly one tile may hold A: neither his start nor a tile that he passed may keep him.
        Assert.Equal(Tile(1, 1), Assert.Single(BattleMapManager.Instance.GetBattleTileList(), tile => tile.m_BattleObject == this['A']));
    }
}
