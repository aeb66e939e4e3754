/*
 * Tries single skills on boards drawn as strings, where each letter or digit is a unit that
 * this[...] finds again and slashes part the rows. Learn gives a unit a skill by number, often
 * with values as text; Use casts it, and Pass lets time go by until its effects have landed. Lost
 * then tells the health lost, as a number for one letter or as a string with one number for each
 * letter in the order asked. Tiles are counted from zero, column first.
 */
using static Utils.eSTATUS_EFFECT;

namespace Cairnwake.Tests;

/// <summary>What monsters can do that heroes can't, on small boards. Damage is 100 for everybody, so that it reads as percent.</summary>
public sealed class MonsterSkillTests : SkillTest
{
    void Fell(BattleObject one)
    {
        // With one point left, the blow of 100 kills in spite of the little armour that a pack
        // gathers. The blow comes from A, so a board that uses this needs one.
        one.Status.CurrentHP = 1;
        new MoveDamageInfo(this['A'], one, 100, false, false).Apply();
        Pass(3);
        Assert.False(one.IsAlive());
    }

    /// <summary>However many of them howl, and whoever of them can't.</summary>
    [Theory]
    [InlineData('-')]
    [InlineData('b')]
    [InlineData('c')]
    public void A_pack_mourns_each_of_its_dead_once(char silenced)
    {
        Board("A......./..a.b.../..c.d...");
        foreach (char one in "abcd")
            Learn(one, 30091, "TYPE=1 | VAL1=20 VAL2=2 VAL3=3 DURATION=9");
        // The armour is read from d, who is never the silenced one. A silenced b is still mourned
        // when it falls.
        if (silenced != '-')
            this[silenced].StatusEffectMachine.ForcedSettingStatusEffect(eSILENCE, 9, 0);
        BattleObject called = BattleSkillBase.SummonMonster(200033, 1, 6, 0, this['a'].Group)!;
        // The armour of d goes 2, 2, 4: a counts, the called one adds nothing although it is in
        // the same group, and b counts. Several howl for a, yet d gets 2 and not 2 from each.
        foreach ((BattleObject fallen, int armor) in new[] { (this['a'], 2), (called, 2), (this['b'], 4) })
        {
            Fell(fallen);
            Assert.Equal(armor, Changed('d', eBUFF.eARMOR));
        }
    }

    /// <summary>Honor's bread is for those beside her. She follows her friends, and has it for whom she comes to as well.</summary>
    [Theory]
    [InlineData("1A...../......", "eUSE_SKILL")]
    [InlineData("1....A/......", "eMOVE eUSE_SKILL")]
    public void A_guest_follows_and_heals(string board, string does)
    {
        Board(board + "/.....a");
        BattleCharacter guest = (BattleCharacter)this['1'];
        Learn('1', 60005);
        guest.AIMachine.Init((int)AIBase.eAI_TYPE.eNPC, guest);
        this['A'].Status.CurrentHP = 500;
        (TurnManager.Instance.CurrentTurnObject, guest.UsableSkillCount) = (guest, 1);
        guest.AIMachine.SettingTurn();
        foreach (string next in does.Split(' '))
        {
            Assert.Equal(next, $"{guest.AIMachine.NextBehavior()}");
            // The script only chooses the path; nobody walks it here. The guest is put on its last
            // tile by hand, so that the next decision is made from there.
            if (guest.MovePath.Count > 0)
                guest.SetBattleTile(guest.MovePath[^1], true);
        }
        Use(guest.GetBattleSkill(60005)!);
        // 500 and 60 healed, whether she stood beside him or had to come first.
        Assert.Equal(560, this['A'].Status.CurrentHP);
    }

    /// <summary>An old hen makes no difference between hens and heroes.</summary>
    [Theory]
    [InlineData(41058, "80 80 0")]
    [InlineData(30092, "80 0 0")]
    public void Hens_go_off(int skill, string lost)
    {
        Board("AabB....");
        Learn('a', skill, "TYPE=1 | VAL1=80 SKILL_TARGET=square1");
        Fell(this['a']);
        // The hen stands on column 1, so A and b are one tile away and B is two, out of reach of
        // square1. The first skill hits both neighbours for 80, the second spares b.
        Assert.Equal(lost, Lost("AbB"));
    }

    [Fact]
    public void No_shot_of_the_chandelier_stays_in_the_air()
    {
        Board("aA.B..../......../........");
        int before = Shining();
        Use(Learn('a', 41107), this['A'].CurrentTile);
        Pass(5);
        // The shots must also have hurt somebody, or an unchanged count would prove nothing.
        Assert.Equal((true, before), (Lost('A') + Lost('B') > 0, Shining()));

        int Shining() => World.Scene.All<ParticleEffect>().Count(effect => effect.Object.ActiveInScene);
    }

    [Fact]
    public void A_chest_bites_whenever_its_lid_falls()
    {
        Board("A......a/......../........");
        Use(Put(400005, 1, 0).GetBattleSkill(41059)!);
        // One line is told for each hit on A, so the bite is three hits and not one large one.
        Assert.Equal(3, Fight.Told.Count(line => line.StartsWith("eDAMAGED_AFTER A")));
    }

    /// <summary>Up to 60 % of health.</summary>
    [Theory]
    [InlineData(610, false)]
    [InlineData(600, true)]
    public void A_shepherd_calls_the_wounded(int health, bool comes)
    {
        Board("a......b/......../......c./A.......");
        BattleSkillBase skill = Learn('a', 41088, "TYPE=2 SKILL_GROUP=7 SKILL_USAGE=1 TARGET=2 | VAL1=30 SKILL_TARGET=all");
        (this['b'].Status.CurrentHP, this['a'].UsableSkillCount) = (health, 1);
        // Out of 1000, 600 is just within the limit and 610 is not.
        Assert.Equal(comes, skill.IsUsableActive(true));
        if (!comes)
            return;
        Use(skill);
        Pass(3);
        // b lands on column 1, next to the shepherd, with 600 + 30 health. The unhurt c stays on
        // column 6.
        Assert.Equal((1, 630, 6), (this['b'].CurrentTile!.m_Index.x, this['b'].Status.CurrentHP, this['c'].CurrentTile!.m_Index.x));
    }

    /// <summary>Where its owner stands by then.</summary>
    [Fact]
    public void Gathered_water_breaks_a_turn_later()
    {
        Board("Aa.....b/......../........");
        BattleSkillBase skill = Learn('A', 41098, "TYPE=2 SKILL_GROUP=3 SKILL_USAGE=1 | VAL1=90 SKILL_TARGET=square1");
        Use(skill);
        this['A'].SetBattleTile(Tile(6, 0), true);
        // The cast itself hurts nobody; it only leaves something waiting for a later turn.
        Assert.Equal((true, "0 0"), (TurnManager.Instance.HasSettingTurnSkill(this['A'], skill), Lost("ab")));
        // Run by hand in place of the next turn. A is on column 6 by now, so b on 7 loses 90, and
        // a beside the old tile nothing.
        TurnManager.Instance.Run(skill.SettingTurnSkill_C());
        Pass(4);
        Assert.Equal("0 90", Lost("ab"));
    }

    /// <summary>It eats from its friends, and what ailed them is gone.</summary>
    [Fact]
    public void The_homesick_feed_on_their_own()
    {
        Board("abA.....");
        this['a'].Status.CurrentHP = 500;
        this['b'].StatusEffectMachine.ForcedSettingStatusEffect(ePOISON, 3, 10);
        Use(Learn('a', 30095, "TYPE=2 SKILL_GROUP=7 SKILL_USAGE=1 TARGET=2 | VAL1=40 VAL2=50 SKILL_TARGET=square1"));
        Pass(3);
        // b loses 40, and half of that, 20, goes to a: 500 becomes 520, which is 480 short of
        // 1000. No turn passes, so the poison has no part in the 40.
        Assert.Equal(("480 40 0", false), (Lost("abA"), this['b'].StatusEffectMachine.HasStatusEffect()));
    }

    [Theory]
    [InlineData(41068)]
    [InlineData(41023)]
    public void Threads_keep_wounds_open(int skill)
    {
        Board("a.A.....");
        this['A'].Status.CurrentHP = 500;
        Use(Learn('a', skill, "TYPE=2 SKILL_GROUP=6 SKILL_USAGE=1 | DURATION=2 SKILL_TARGET=square2"));
        new RestoreInfo(this['A'], this['A'], 100).Apply();
        Pass(3);
        // Still 500: the 100 restored had no effect, and the cast took nothing either.
        Assert.Equal(500, this['A'].Status.CurrentHP);
    }

    /// <summary>Twice at most, and nothing else does.</summary>
    [Fact]
    public void Fire_makes_slag_glow()
    {
        Board("Aa......");
        Learn('a', 30094, "TYPE=1 | VAL1=10 VAL2=2 DURATION=3");
        // Water leaves the damage at 100, two fires add 10 each, and the third adds nothing, as
        // VAL2 allows two.
        foreach ((BattleAttribute.eTYPE attribute, int damage) in new[] { (BattleAttribute.eTYPE.eWATER, 100), (BattleAttribute.eTYPE.eFIRE, 110), (BattleAttribute.eTYPE.eFIRE, 120), (BattleAttribute.eTYPE.eFIRE, 120) })
        {
            new SkillDamageInfo(this['A'], this['a'], attribute, 10).Apply();
            Assert.Equal(damage, this['a'].Status.Damage, 0.01f);
        }
    }

    [Theory]
    [InlineData("a..bc..A", 100)]
    [InlineData("a.bcde.A", 150)]
    public void Jackals_run_themselves_into_a_fury(string line, int damage)
    {
        Board($"{line}/......../........");
        Learn('a', 30021, "TYPE=1 | VAL1=50");
        Walk('a', line.IndexOf('A'));
        // Two others on the row are too few, and the blow stays at 100; with four it gains the 50
        // percent of VAL1.
        Assert.Equal(damage, Lost('A'));
    }
}
