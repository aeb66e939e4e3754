/*
 * Tries single job skills on small boards and compares the health, buffs, ailments or tiles that
 * result with exact numbers. A test lays out a Board, with capitals for heroes and small letters
 * for foes, and gives a unit a skill by Learn with a row of values. It then sets the skill off,
 * mostly by Use or Blow, and reads the outcome, often with Lost and Changed. A unit starts with
 * 1000 health, which is what losses are counted from.
 */
using static Utils.eSTATUS_EFFECT;

namespace Cairnwake.Tests;

/// <summary>What the five jobs can do, on small boards. Damage is 100 for everybody, so that it reads as percent.</summary>
public sealed class JobSkillTests : SkillTest
{
    /// <summary>
    /// The part of a Learn row before the bar; each test adds its values after it. The three differ
    /// only in SKILL_GROUP.
    /// </summary>
    const string Strike = "TYPE=2 SKILL_GROUP=2 SKILL_USAGE=1", Curse = "TYPE=2 SKILL_GROUP=6 SKILL_USAGE=1", Bless = "TYPE=2 SKILL_GROUP=5 SKILL_USAGE=1";

    void Burn(char attacker, char victim) => new SkillDamageInfo(this[attacker], this[victim], BattleAttribute.eTYPE.eFIRE, 100).Apply();

    // ---- fighters

    /// <summary>What is struck next is weaker, but only who was hurt. One who dodges gets nothing at all.</summary>
    [Theory]
    [InlineData(11003, eBUFF.eARMOR)]
    [InlineData(11016, eBUFF.eACCURACY)]
    [InlineData(11017, eBUFF.eDODGE)]
    [InlineData(11028, eBUFF.eARMOR)]
    [InlineData(11044, eBUFF.eAP)]
    [InlineData(13007, eBUFF.eAP)]
    public void Only_who_is_hurt_is_weakened(int skill, eBUFF stat)
    {
        // The skill reaches both, but b's dodge of 1000 makes it miss him. The blow is 50 % of
        // 100, so a loses 50 health and 3 of the stat, b neither.
        Board("Aab.....", ('b', eSTATUS.eDODGE, 1000));
        Use(Learn('A', skill, $"{Strike} | VAL1=50 VAL2=3 DURATION=2 SKILL_TARGET=square2"));
        Assert.Equal("50 0", Lost("ab"));
        Assert.Equal((-3, 0), (Changed('a', stat), Changed('b', stat)));
    }

    /// <summary>A share of what is left, up to three times the owner's damage, and never nothing.</summary>
    [Theory]
    [InlineData(1000, 80, 240)]
    [InlineData(500, 80, 150)]
    [InlineData(1, 80, 1)]
    public void Big_game_loses_a_share_of_what_it_has(int health, int damage, int lost)
    {
        // With VAL1=30 and damage 80 the limit is 240: of 1000 the share would be 300 and is cut
        // to 240, of 500 it is 150, and of 1 it is 0.3, raised to 1.
        Board("Aa......", ('A', eSTATUS.eDAMAGE, damage));
        this['a'].Status.CurrentHP = health;
        Use(Learn('A', 11041, $"{Strike} | VAL1=30 SKILL_TARGET=square1"));
        Assert.Equal(health - lost, this['a'].Status.CurrentHP);
    }

    [Fact]
    public void Who_does_not_fall_yet_falls_as_the_next_turn_begins()
    {
        Board("Aa....../......../.......B");
        Learn('A', 11023, "TYPE=1 | COOLTIME=9");
        // The count is set by hand, because the fall depends on it: the phase announced in turn 5
        // changes nothing, the one in turn 6 kills.
        int turn = TurnManager.Instance.AllTurnCount = 5;
        for (int i = 0; i < 2; i++)
        {
            Blow('a', 'A', 2000);
            Assert.Equal((1, true), (this['A'].Status.CurrentHP, this['A'].IsAlive()));
        }
        PlayManager.Instance.UpdateSituation(eSITUATION.eSETTING_PHASE, null, null);
        Assert.True(this['A'].IsAlive());
        TurnManager.Instance.AllTurnCount = turn + 1;
        PlayManager.Instance.UpdateSituation(eSITUATION.eSETTING_PHASE, null, null);
        Assert.False(this['A'].IsAlive());
    }

    [Fact]
    public void Teeth_together_nothing_kills()
    {
        Board("Aa......");
        // VAL1=30 is the price: damage falls from 100 to 70 and skills are barred, while the blow
        // of 5000 stops at 1 health.
        Use(Learn('A', 11036, $"{Bless} | VAL1=30 DURATION=1 SKILL_TARGET=s_dist0"));
        Blow('a', 'A', 5000);
        Assert.Equal((1, 70, true), (this['A'].Status.CurrentHP, this['A'].Status.Damage, this['A'].IsProhibitSkill()));
    }

    /// <summary>The second blow of a double charge is there first, and has no second one of its own.</summary>
    [Theory]
    [InlineData(11026, false, "160")]
    [InlineData(11043, false, "100")]
    [InlineData(11043, true, "150")]
    public void Charges_change_each_blow(int id, bool ill, string lost)
    {
        Board("Aa......");
        BattleSkillBase skill = Learn('A', id, "TYPE=3 | VAL1=60 VAL2=50");
        if (ill)
            this['a'].StatusEffectMachine.ForcedSettingStatusEffect(eSILENCE, 3, 0);
        // The charge is armed by hand instead of by a walk: it has to be among the disposable
        // buffs before the blow, or the blow wouldn't find it.
        SkillBuff charge = skill.CreateSkillBuff(false);
        skill.ApplyStrengthSkill(charge);
        this['A'].BuffMachine.DisposableBuffs.Add(this['A'], charge);
        Blow('A', 'a');
        Assert.Equal(lost, Lost("a"));
        string[] blows = [.. Fight.Told.Where(line => line.StartsWith("eDAMAGED_AFTER a"))];
        // 60 % first and then the full 100 make 160; exactly two lines show that the added blow
        // brings no third. 11043 deals 100, and 150 only to one who is ill.
        if (id == 11026)
            Assert.Equal(["eDAMAGED_AFTER a eDAMAGE_MOVE 60 leaves 940", "eDAMAGED_AFTER a eDAMAGE_MOVE 100 leaves 840"], blows);
    }

    // ---- guardians

    /// <summary>Of four blows, blades or fire.</summary>
    [Theory]
    [InlineData(12006, BattleAttribute.eTYPE.eHACK, 100)]
    [InlineData(12006, BattleAttribute.eTYPE.eFIRE, 400)]
    [InlineData(12007, BattleAttribute.eTYPE.eHACK, 400)]
    [InlineData(12007, BattleAttribute.eTYPE.eFIRE, 300)]
    public void Wards_know_what_they_are_for(int skill, BattleAttribute.eTYPE attribute, int lost)
    {
        // Four blows of 100 make 400. With 12006 only 100 of the blades' damage gets through but
        // all of the fire; with 12007 all of the blades' and 300 of the fire.
        Board("Aa......");
        Use(Learn('A', skill, $"{Bless} | VAL2=3 SKILL_TARGET=s_dist0"));
        for (int i = 0; i < 4; i++)
        {
            MoveDamageInfo blow = new(this['a'], this['A'], 100, false, false);
            blow.SetBattleAttr(attribute);
            blow.Apply();
        }
        Assert.Equal(lost, Lost('A'));
    }

    [Fact]
    public void A_guardian_takes_one_hit_over()
    {
        // The hit meant for B costs A 100 less 30 %, and B nothing. Lost counts from the start, so
        // after the second hit A still shows 70 and B the full 100.
        Board("A.B..a..");
        Use(Learn('A', 12009, $"{Bless} | VAL1=30 SKILL_TARGET=dist2"));
        Blow('a', 'B');
        Assert.Equal("70 0", Lost("AB"));
        Blow('a', 'B');
        Assert.Equal("70 100", Lost("AB"));
    }

    [Fact]
    public void What_would_miss_anyway_uses_up_no_protection()
    {
        Board("A.B.a...");
        Use(Learn('A', 12017, $"{Bless} | VAL1=1 DURATION=3 SKILL_TARGET=dist2"));
        // The miss is fixed before Apply. If it used up the one hit that VAL1=1 wards off, the
        // next blow would already cost B 100.
        DamageInfo missed = new MoveDamageInfo(this['a'], this['B'], 100, false, false) { m_bMiss = true };
        missed.Apply();
        Blow('a', 'B');
        Assert.Equal(0, Lost('B'));
        Blow('a', 'B');
        Assert.Equal(100, Lost('B'));
    }

    [Theory]
    [InlineData(310, 100)]
    [InlineData(300, 60)]
    public void Scars_help_those_who_are_nearly_done_for(int health, int lost)
    {
        Board("Aa......");
        Learn('A', 12012, "TYPE=1 | VAL1=30 VAL2=40");
        // The limit is 30 % of 1000 and includes 300 itself. Health before the blow counts: 310
        // pays the full 100 though it ends at 210, and 300 pays 40 % less.
        this['A'].Status.CurrentHP = health;
        Blow('a', 'A');
        Assert.Equal(health - lost, this['A'].Status.CurrentHP);
    }

    // ---- rangers

    [Fact]
    public void A_mark_makes_shots_surer()
    {
        Board("A..ab...");
        BattleSkillBase charge = Learn('A', 13001, "TYPE=3 | VAL1=100 VAL2=5 DURATION=3");
        MoveDamageInfo blow = new(this['A'], this['a'], 100, false, false);
        blow.Apply();
        charge.MoveAttackedInfo(blow);
        Assert.Equal(-5, Changed('a', eBUFF.eARMOR));
        // b is in reach as well and VAL3 is 100, yet only a, who bears the mark, is poisoned.
        Use(Learn('A', 13027, $"{Strike} | VAL1=50 VAL2=0 VAL3=100 SKILL_TARGET=dist5"));
        Assert.Equal((true, false), (this['a'].StatusEffectMachine.HasStatusEffect(ePOISON), this['b'].StatusEffectMachine.HasStatusEffect()));
    }

    /// <summary>Neighbours only, and only his own.</summary>
    [Theory]
    [InlineData("AB..", 10)]
    [InlineData("A.B.", 0)]
    [InlineData("Aa..", 0)]
    public void Good_company_makes_nimble(string line, int dodge)
    {
        Board(line + "/..../...b");
        Assert.Equal(dodge, Learn('A', 13003, "TYPE=1 | VAL1=10").GetCondtionBuffList().Sum(buff => buff.PlusFactor));
    }

    // ---- magicians

    [Theory]
    [InlineData(14015, "100 0")]
    [InlineData(14007, "100 100")]
    [InlineData(14005, "100 100")] // each in its turn, but all before the use is over
    public void Spells(int skill, string lost)
    {
        Board("Aab.....");
        Use(Learn('A', skill, $"TYPE=2 SKILL_GROUP=3 SKILL_USAGE=1 | VAL1=100 SKILL_TARGET=x+3"));
        Assert.Equal(lost, Lost("ab"));
    }

    /// <summary>Two turns, not that of its use, and as strong as it was then.</summary>
    [Fact]
    public void A_storm_breaks_when_the_next_turns_begin()
    {
        Board("A......a/......../........", ('A', eSTATUS.eSPEED, 99));
        Use(Learn('A', 14033, "TYPE=2 SKILL_GROUP=3 SKILL_USAGE=1 | VAL1=100 DURATION=2 SKILL_TARGET=all"));
        // Added after the use: a storm that read its owner's damage at each strike would now take
        // more than 100.
        this['A'].BuffMachine.Buffs.Add(null, new Buff(BuffBase.eTYPE.eNORMAL, 1, eBUFF.eDAMAGE, 9, 100, 0));
        // The loss is checked before each phase: nothing right after the use, 100 after one phase,
        // 200 after two, and no more after a third, since DURATION is 2.
        foreach (int lost in (int[])[0, 100, 200, 200])
        {
            Assert.Equal(lost, Lost('a'));
            TurnManager.Instance.SettingPhase();
            Pass(15);
        }
    }

    /// <summary>It makes no difference whose friend that is.</summary>
    [Theory]
    [InlineData('B')]
    [InlineData('b')]
    public void Somebody_is_fetched(char who)
    {
        Board($"A...{who}..a");
        Use(Learn('A', 14004, "TYPE=2 SKILL_GROUP=8 SKILL_USAGE=2 TARGET=4 | RANGE_TARGET=dist8 SKILL_TARGET=s_dist0"), Tile(4, 0));
        Assert.Equal((this[who], null), (Tile(1, 0).m_BattleObject, Tile(4, 0).m_BattleObject));
    }

    [Fact]
    public void Two_change_places()
    {
        Board("A...b..a");
        Use(Learn('A', 14019, "TYPE=2 SKILL_GROUP=8 SKILL_USAGE=2 TARGET=4 | RANGE_TARGET=dist8 SKILL_TARGET=s_dist0"), Tile(4, 0));
        Assert.Equal((this['b'], this['A']), (Tile(0, 0).m_BattleObject, Tile(4, 0).m_BattleObject));
    }

    [Fact]
    public void Magic_hits_add_up_to_strength_and_blows_do_not()
    {
        Board("Aa......");
        Learn('A', 14026, "TYPE=1 | VAL1=10 DURATION=3");
        // Each hit adds VAL1=10 up to three times, which makes 130; the fourth adds nothing. The
        // tolerance is for float sums.
        foreach (int damage in (int[])[110, 120, 130, 130])
        {
            Burn('a', 'A');
            Assert.Equal(damage, this['A'].Status.Damage, 0.01f);
        }
        Blow('a', 'A');
        Assert.Equal(130, this['A'].Status.Damage, 0.01f);
    }

    // ---- supporters

    /// <summary>One who is cured of what ails the body keeps what ails the mind, and the other way round.</summary>
    [Theory]
    [InlineData(15035, "C")]
    [InlineData(15036, "B")]
    [InlineData(15003, "")]
    public void Cures_know_what_they_are_for(int skill, string stillIll)
    {
        Board("ABC....a");
        // B is ill in body and C in mind, so the letters left over tell which kind a cure passes
        // by.
        this['B'].StatusEffectMachine.ForcedSettingStatusEffect(ePOISON, 3, 10);
        this['C'].StatusEffectMachine.ForcedSettingStatusEffect(eCONFUSE, 3, 0);
        Use(Learn('A', skill, "TYPE=2 SKILL_GROUP=7 SKILL_USAGE=1 | SKILL_TARGET=s_dist2"));
        Assert.Equal(stillIll, string.Concat("BC".Where(who => this[who].StatusEffectMachine.HasStatusEffect())));
    }

    [Fact]
    public void A_swamp_shields_those_of_its_own_side()
    {
        // The foe's blow at B loses 20 %, while B's own blow at a keeps its 100.
        Board("A.B.a...");
        Use(Learn('A', 15024, $"{Bless} | VAL1=20 DURATION=3 SKILL_TARGET=s_dist3"));
        Blow('a', 'B');
        Blow('B', 'a');
        Assert.Equal("80 100", Lost("Ba"));
    }

    [Theory]
    [InlineData(15007, eBUFF.eARMOR, -7)]
    [InlineData(15058, eBUFF.eRESIST_WIND, -7)]
    [InlineData(15025, eBUFF.eAP, -7)]
    public void Curses_need_no_blow(int skill, eBUFF stat, int change)
    {
        // a would dodge a blow, and is cursed all the same; b stands four tiles off, beyond dist2.
        Board("A.a.b...", ('a', eSTATUS.eDODGE, 1000));
        Use(Learn('A', skill, $"{Curse} | VAL1=7 DURATION=2 SKILL_TARGET=dist2"));
        Assert.Equal((0, change, 0), (Lost('a'), Changed('a', stat), Changed('b', stat)));
    }

    /// <summary>A healing run goes through friends and foes alike, but does something for friends only.</summary>
    [Fact]
    public void Rounds_heal_and_strike_nobody()
    {
        Board("A.B.a.../......../........");
        BattleSkillBase skill = Learn('A', 15002, "TYPE=3 | VAL1=80");
        this['B'].Status.CurrentHP = 500;
        // The skill has to be selected and StrengthMode on before Walk, or the walk carries no
        // healing. 80 % of 100 brings B from 500 to 580, 420 short of 1000.
        skill.Owner.SelectedSkill = skill;
        skill.StrengthMode = true;
        Walk('A', 6);
        Assert.Equal("0 420", Lost("aB"));
    }

    // ---- water

    /// <summary>It heals its own side, and nobody in the way stops it.</summary>
    [Fact]
    public void Water_runs_to_where_it_is_sent()
    {
        Board("A.b..../......./.......");
        Use(Learn('A', 41100, "TYPE=2 SKILL_GROUP=7 SKILL_USAGE=2 | VAL1=30 DURATION=2 RANGE_TARGET=dist5 SKILL_TARGET=s_dist0"), Tile(4, 0));
        // The water starts beside A, not under him, and goes on past b at 2 as far as the tile
        // aimed at; each tile carries VAL1 as its Value.
        Assert.Equal([1, 2, 3, 4], BattleMapManager.Instance.GetBattleTileList()
            .Where(tile => tile.FieldEffect is { FieldType: BattleFieldEffect.eFIELD_EFFECT.eWATER, Value: 30 }).Select(tile => tile.m_Index.x));
    }
}
