/*
 * Gives a hero one skill at a time on a tiny board and compares the outcome with numbers that can
 * be worked out from the skill's text. Board places the letters, Learn adds a skill from a row and
 * its level values, and then Use, Hit, Blow or Walk sets it off. Lost, Changed and Buff read what
 * has become of health, values and lasting effects. Health is 1000 unless a test sets it, so ten
 * percent of it is 100. Since the texts stand in the tests, a change to the game's own rows
 * doesn't move these numbers.
 */
namespace Cairnwake.Tests;

/// <summary>What Quill, Winifred, Ulla, Dunstan and Jaro can do, on small boards. Damage is 100 for everybody, so that it reads as percent.</summary>
public sealed class RoadHeroTests : SkillTest
{
    /// <summary>
    /// Null when the skill has left nothing on him, which some tests check for; those that read on
    /// with ! need it to be there.
    /// </summary>
    SkillBuff? Buff(char who, int skill) => this[who].BuffMachine.Buffs.GetSkillBuff(skill);

    // ---- Quill

    /// <summary>What hurries him adds up while it lasts, and begins anew in its last turn.</summary>
    [Fact]
    public void Running_late()
    {
        Board("A.a...../........");
        Learn('A', 20804, "TYPE=1 | VAL1=100 VAL2=1 VAL3=2 DURATION=3");
        // Each blow adds VAL2, one point, up to VAL3, two points, so the third changes nothing.
        foreach (int points in (int[])[1, 2, 2])
        {
            Blow('A', 'a', 1);
            Assert.Equal(points, Changed('A', eBUFF.eAP));
        }
        Hit('A', 'a', 1);
        // In the last turn a blow doesn't add to the two points: they start again at one, with the
        // full three turns.
        Buff('A', 20804)!.Turn = 1;
        Blow('A', 'a', 1);
        Assert.Equal((1, 3), (Changed('A', eBUFF.eAP), Buff('A', 20804)!.Turn));
    }

    [Fact]
    public void A_straight_route_paralyses_only_who_still_stands()
    {
        // With 50 health b can't outlast the blow of 130 percent, while a, with 1000, can. So one
        // foe falls and one is left to be paralysed.
        Board("Aab...../........", ('b', eSTATUS.eHP, 50));
        Use(Learn('A', 20807, "TYPE=2 SKILL_USAGE=2 SKILL_GROUP=2 TARGET=7 | VAL1=130 VAL2=10 VAL3=100 VAL4=2 DURATION=1 RANGE_TARGET=x+1 SKILL_TARGET=s_x+3"), Tile(1, 0));
        // A ends on (4, 0), beyond both foes, and pays with 10 armor, which is VAL2.
        Assert.Equal((130, Tile(4, 0), -10f), (Lost('a'), this['A'].CurrentTile, Changed('A', eBUFF.eARMOR)));
        Assert.True(this['a'].StatusEffectMachine.HasStatusEffect(eSTATUS_EFFECT.ePARALYSIS));
        Assert.False(this['b'].IsAlive());
    }

    [Fact]
    public void He_knocks_twice_at_each_door()
    {
        Board("A.a.b..../.........");
        BattleSkillBase charge = Learn('A', 20808, "TYPE=3 SKILL_GROUP=2 | VAL1=90");
        // This skill works during the walk: it is chosen and switched on first, and no Use
        // follows. The way to tile 6 leads past a on 2 and b on 4, and two blows of 90 make 180
        // for each.
        charge.Owner.SelectedSkill = charge;
        charge.StrengthMode = true;
        Walk('A', 6);
        Assert.Equal("180 180", Lost("ab"));
    }

    // ---- Winifred

    /// <summary>Everybody who was taken up stands somewhere again, each on a tile of his own; who can't be moved, stays.</summary>
    [Fact]
    public void A_whirlwind_sets_everybody_down_again()
    {
        // All six tiles are taken. While A and x keep theirs, only the tiles of a, b, d and the
        // fallen c are left to land on, so two foes on one tile would show at once.
        Board("Aab/cdx", ('c', eSTATUS.eHP, 60));
        this['x'].ProhibitionChangeTile = true;
        Use(Learn('A', 20903, "TYPE=2 SKILL_USAGE=2 SKILL_GROUP=3 TARGET=7 | VAL1=100 RANGE_TARGET=dist3 SKILL_TARGET=s_dist3"), Tile(1, 0));
        Assert.Equal("100 100 100 100", Lost("abdx"));
        Assert.False(this['c'].IsAlive());
        Assert.Equal(Tile(2, 1), this['x'].CurrentTile);
        // Tile and figure are checked apart: the tile must know its foe, and the figure must
        // really stand there, not hang in the air or lie between tiles.
        Assert.All("abd", foe => Assert.Equal(this[foe], this[foe].CurrentTile!.m_BattleObject));
        Assert.All("abd", foe => Assert.Equal(this[foe].CurrentTile!.TransToObjectPos(), this[foe].Pose.WorldPosition));
    }

    [Theory]
    [InlineData(3, 130)]
    [InlineData(0, 100)]
    public void Saved_steps_go_into_the_storm(int saved, int lost)
    {
        Board("A.a...../........");
        Learn('A', 20904, "TYPE=1 | VAL1=10 DURATION=1");
        // Each saved step is worth VAL1, 10 percent: three make 130. They are spent by the storm,
        // which ends his movement only if there were some.
        PlayManager.Instance.RemainAP = saved;
        Use(Learn('A', 20901, "TYPE=2 SKILL_USAGE=2 SKILL_GROUP=3 TARGET=7 | VAL1=100 RANGE_TARGET=dist3 SKILL_TARGET=s_dist0"), Tile(2, 0));
        Assert.Equal((lost, 0, saved > 0), (Lost('a'), PlayManager.Instance.RemainAP, this['A'].EndMove));
    }

    [Fact]
    public void Every_third_hit_does_more_and_paralyses()
    {
        Board("A.ab..../........");
        Learn('A', 20905, "TYPE=1 | VAL1=3 VAL2=2 VAL3=50");
        Hit('A', 'a');
        Hit('A', 'b');
        // This blow isn't counted: b takes a plain 100. The next hit on a is the third and does
        // 150, which brings a to 250.
        Blow('A', 'b');
        Assert.Equal("100 200", Lost("ab"));
        Hit('A', 'a');
        Assert.Equal("250 200", Lost("ab"));
        Assert.True(this['a'].StatusEffectMachine.HasStatusEffect(eSTATUS_EFFECT.ePARALYSIS));
        // Counting has begun again, so this hit is a plain 100.
        Hit('A', 'a');
        Assert.Equal(350, Lost('a'));
    }

    /// <summary>It finds everybody who stands beside somebody whom it has hurt, and nobody twice.</summary>
    [Fact]
    public void Lightning_jumps_on()
    {
        Board("A.abc..d/........");
        // The strike does 100 to a, the first jump 60 to b, which is 100 less VAL2, and the second
        // 30 to c. Two empty tiles keep d out of reach.
        Use(Learn('A', 20907, "TYPE=2 SKILL_USAGE=2 SKILL_GROUP=3 TARGET=7 | VAL1=100 VAL2=40 RANGE_TARGET=dist3 SKILL_TARGET=s_dist0"), Tile(2, 0));
        Pass(1);
        Assert.Equal("100 60 30 0", Lost("abcd"));
    }

    // ---- Ulla

    /// <summary>What makes her blow heavier gives her more to drink too.</summary>
    [Fact]
    public void She_drinks_of_what_the_blow_has_really_taken()
    {
        Board("Aa");
        Learn('A', 21008, "TYPE=1 | VAL1=30 VAL2=60");
        BattleSkillBase thirst = Learn('A', 21002, "TYPE=2 SKILL_USAGE=1 SKILL_GROUP=2 TARGET=7 | VAL1=100 VAL2=50 SKILL_TARGET=dist1");
        // Health is lowered first, so that there is room for healing. At full health a takes 100
        // plus 60 percent, 160; half of that is 80, and 580 health is 420 lost.
        this['A'].Status.CurrentHP = 500;
        Use(thirst);
        Assert.Equal("420 160", Lost("Aa"));
    }

    /// <summary>With them she digs around herself, is hurt more, and nobody else can heal her; then she looks like herself again.</summary>
    [Fact]
    public void Wings_are_only_borrowed()
    {
        Board("A.a...../b......./........");
        BattleSkillBase wings = Learn('A', 21003, "TYPE=2 SKILL_USAGE=1 | VAL1=20 VAL2=50 VAL3=2 DURATION=2 SKILL_TARGET=s_dist0");
        BattleSkillBase spade = Learn('A', 21006, "TYPE=2 SKILL_USAGE=2 SKILL_GROUP=2 TARGET=7 | VAL1=100 RANGE_TARGET=cross1 SKILL_TARGET=s_dist0");
        string own = this['A'].m_Skel.Figure.Data!.Name;
        // Without wings only b on the chosen tile is hit; with them the same use also reaches a,
        // who stands two tiles from her.
        Use(spade, Tile(0, 1));
        Assert.Equal("0 100", Lost("ab"));
        Use(wings);
        Assert.Equal("eid_skill", this['A'].m_Skel.Figure.Data!.Name);
        Use(spade, Tile(0, 1));
        Assert.Equal("100 200", Lost("ab"));
        // With VAL2 at 50 a hit of 100 takes 150. The foe's healing then changes nothing, and her
        // own gives 100 back.
        Hit('a', 'A');
        Assert.Equal(150, Lost('A'));
        new RestoreInfo(this['a'], this['A'], 100).Apply();
        Assert.Equal(150, Lost('A'));
        new RestoreInfo(this['A'], this['A'], 100).Apply();
        Assert.Equal(50, Lost('A'));

        // The wings last two turns, so both have to go by before the figure is looked at.
        this['A'].BuffMachine.NextTurn();
        this['A'].BuffMachine.NextTurn();
        Pass(3);
        Assert.Equal(own, this['A'].m_Skel.Figure.Data!.Name);
    }

    [Fact]
    public void She_lives_on_whom_she_fells()
    {
        Board("A.abcd../........", ('a', eSTATUS.eHP, 10), ('b', eSTATUS.eHP, 10), ('c', eSTATUS.eHP, 10), ('d', eSTATUS.eHP, 10));
        Learn('A', 21004, "TYPE=1 | VAL1=10 VAL2=5 DURATION=3");
        // Four kills give 100 each, VAL1 percent of full health, from 500 to 900. The dodge stops
        // at 15, three times VAL2, though four have fallen.
        this['A'].Status.CurrentHP = 500;
        foreach (char foe in "abcd")
            Hit('A', foe);
        Pass(6); // until it has flown over
        Assert.Equal((100, 15f), (Lost('A'), Changed('A', eBUFF.eDODGE)));
    }

    [Fact]
    public void She_never_borrows_the_last_of_it()
    {
        Board("AB....../C......a");
        // A and B each pay 200, a fifth of their health. C has a single point, keeps it, and still
        // gets the step that the skill gives.
        this['C'].Status.CurrentHP = 1;
        Use(Learn('A', 21005, "TYPE=2 SKILL_USAGE=1 TARGET=6 | VAL1=20 VAL2=1 VAL3=10 DURATION=2 SKILL_TARGET=s_square1"));
        Assert.Equal(("200 200 999", 1f), (Lost("ABC"), Changed('C', eBUFF.eAP)));
    }

    [Theory]
    [InlineData(700, 125)]
    [InlineData(690, 100)]
    public void The_healthy_fall_faster(int health, int hit)
    {
        Board("A.a...../........");
        Learn('A', 21008, "TYPE=1 | VAL1=30 VAL2=25");
        this['a'].Status.CurrentHP = health;
        Hit('A', 'a');
        Assert.Equal(health - hit, this['a'].Status.CurrentHP);
    }

    // ---- Dunstan

    [Fact]
    public void The_bell_keeps_half_of_each_hit_and_gives_it_all_back()
    {
        Board("Aa....../........");
        Learn('A', 21103, "TYPE=1 | VAL1=50 VAL2=10");
        // Half of 80 is kept each time: 40, then 80. The third would make 120 but stops at 100,
        // VAL2 percent of full health.
        foreach (int kept in (int[])[40, 80, 100, 100])
        {
            Hit('a', 'A', 80);
            Assert.Equal(kept, Buff('A', 21103)!.GetBuff(eBUFF.eSKILL_21103)!.PlusFactor);
        }
        BattleSkillBase peal = Learn('A', 21104, "TYPE=2 SKILL_USAGE=1 SKILL_GROUP=2 TARGET=7 | VAL1=10 SKILL_TARGET=square1");
        // The peal does 100 of its own and adds the 100 that was kept. That empties the store, so
        // the second does only 100.
        Use(peal);
        Assert.Equal(200, Lost('a'));
        Use(peal);
        Assert.Equal(300, Lost('a'));
    }

    /// <summary>A shield of 100 throws the first hit of 60 back whole, two thirds of the next, and is gone.</summary>
    [Fact]
    public void Whoever_walks_through_him_stands_under_the_bell()
    {
        Board("B.A...../.......a");
        Learn('A', 21111, "TYPE=1 | VAL1=10 DURATION=2");
        // The shield goes to B, who passes through, and A himself gets none.
        this['B'].AddChain(this['A']);
        Assert.Null(Buff('A', 21111));
        Hit('a', 'B', 60);
        Assert.Equal("0 60", Lost("Ba"));
        Hit('a', 'B', 60);
        Assert.Equal("20 100", Lost("Ba"));
        Assert.Null(Buff('B', 21111));
        // Nothing is left of the shield: all 60 get through to B, 20 and 60 make 80, and a loses
        // no more.
        Hit('a', 'B', 60);
        Assert.Equal("80 100", Lost("Ba"));
    }

    [Fact]
    public void Nothing_happens_to_his_friend_for_two_hits()
    {
        Board("A..B..../...a...b");
        BattleSkillBase shield = Learn('A', 21108, "TYPE=2 SKILL_USAGE=2 SKILL_GROUP=4 TARGET=2 | VAL1=2 DURATION=3 RANGE_TARGET=dist4 SKILL_TARGET=s_dist1");
        // Tile (5, 0) is empty and five steps away, while the range is four, so nothing comes of
        // it. On B's tile it provokes a, who is next to B, but not b.
        Use(shield, Tile(5, 0));
        Assert.False(this['a'].StatusEffectMachine.HasStatusEffect());
        Use(shield, Tile(3, 0));
        Assert.Equal((true, false), (this['a'].StatusEffectMachine.HasStatusEffect(eSTATUS_EFFECT.ePROVOKE), this['b'].StatusEffectMachine.HasStatusEffect()));
        foreach (int lost in (int[])[0, 0, 100])
        {
            Hit('b', 'B');
            Assert.Equal(lost, Lost('B'));
        }
    }

    /// <summary>Between two who are both blessed it flies to and fro, and lands in the end.</summary>
    [Theory]
    [InlineData(false, 0, -10)]
    [InlineData(true, -10, 0)]
    public void What_weakens_his_friends_goes_back(bool both, int friend, int foe)
    {
        Board("AB.....a/........", players: true);
        const string Blessing = "TYPE=2 SKILL_USAGE=2 SKILL_GROUP=5 TARGET=6 | VAL1=100 DURATION=3 RANGE_TARGET=s_dist3 SKILL_TARGET=s_dist1";
        Use(Learn('A', 21109, Blessing), Tile(1, 0));
        if (both)
            Use(Learn('a', 21109, Blessing), Tile(7, 0));
        // Added straight to B's debuffs with a as the giver, since the giver is the one it goes
        // back to. If a is blessed too, it returns to B and stays there.
        Buffs weak = new(BuffBase.eTYPE.eNORMAL, 1, 2);
        weak.AddBuff(eBUFF.eARMOR, -10, 0);
        this['B'].BuffMachine.Debuffs.Add(this['a'], weak);
        Assert.Equal((friend, foe), ((int)Changed('B', eBUFF.eARMOR), (int)Changed('a', eBUFF.eARMOR)));
    }

    // ---- Jaro

    [Theory]
    [InlineData(990, 100)]
    [InlineData(980, 102)]
    [InlineData(400, 160)]
    public void He_is_strongest_when_nearly_down(int health, int hit)
    {
        Board("A.a...../........");
        Learn('A', 21204, "TYPE=1 | VAL1=1 VAL2=50");
        this['A'].Status.CurrentHP = health;
        this['A'].UpdateStatus();
        Hit('A', 'a');
        Assert.Equal(hit, Lost('a'));
    }

    [Fact]
    public void He_pays_with_health_that_he_has()
    {
        Board("Aa....../........");
        BattleSkillBase blow = Learn('A', 21203, "TYPE=2 SKILL_USAGE=1 SKILL_GROUP=2 TARGET=7 | VAL1=100 VAL2=20 VAL3=2 SKILL_TARGET=square1");
        // The price is VAL2 percent of full health, 200, and the foe is pushed two tiles, from 1
        // to 3.
        Use(blow);
        Assert.Equal(("200 100", Tile(3, 0)), (Lost("Aa"), this['a'].CurrentTile));
        this['A'].Status.CurrentHP = 200;
        (blow.CooldownTime, this['A'].UsableSkillCount) = (0, 1);
        // Cooldown and uses were reset just before, so only health decides. Exactly the price
        // isn't enough: with 200 he would be left with none, with 201 he keeps one.
        Assert.False(blow.IsUsableActive(true));
        this['A'].Status.CurrentHP = 201;
        Assert.True(blow.IsUsableActive(true));
    }

    [Fact]
    public void He_stands_until_spring()
    {
        Board("A.a...../........");
        Learn('A', 21207, "TYPE=1 | VAL1=20 VAL2=2 DURATION=2 COOLTIME=9");
        // Each hit is twice his full health, yet he is left with 1 three times. The fourth, a
        // plain one, fells him.
        foreach (int _ in Enumerable.Range(0, 3))
        {
            Hit('a', 'A', 2000);
            Assert.Equal((true, 1), (this['A'].IsAlive(), this['A'].Status.CurrentHP));
        }
        Hit('a', 'A');
        Assert.False(this['A'].IsAlive());
    }
}
