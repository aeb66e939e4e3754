using static Cairnwake.Game.StateBase.eSTATE;

namespace Cairnwake.Tests;

/// <summary>What the heroes can do who join later, on small boards. Damage is 100 for everybody, so that it reads as percent.</summary>
public sealed class LaterHeroTests : SkillTest
{
    // ---- Zaira

    /// <summary>No more than three foes count, and only what she has won beyond her own armour turns critical.</summary>
    [Theory]
    [InlineData("......../..A...../........", 0)]
    [InlineData("......../.aAb..../........", 10)]
    [InlineData("..c...../.aAb..../..d.....", 15)]
    public void Her_mane_bristles(string board, int armour)
    {
        Board(board + "/......../.......x");
        Learn('A', 21302, "TYPE=1 | VAL1=5 SKILL_TARGET=square1");
        Learn('A', 21304, "TYPE=1 | VAL1=50");
        this['A'].UpdateStatus();
        this['A'].UpdateStatus();
        Assert.Equal((armour, armour / 2f), (this['A'].Status.Armor, this['A'].Status.Critical));
    }

    [Fact]
    public void Her_armour_strikes_too_and_throws_the_first_one_back()
    {
        Board("Aa.b..../......../........", ('A', eSTATUS.eARMOR, 30));
        Use(Learn('A', 21306, "TYPE=2 SKILL_USAGE=2 SKILL_GROUP=2 TARGET=7 | VAL1=100 VAL2=1 RANGE_TARGET=cross1 SKILL_TARGET=s_dist0"), Tile(1, 0));
        Assert.Equal("130 0", Lost("ab"));
        Assert.Equal(Tile(2, 0), this['a'].CurrentTile);
    }

    [Fact]
    public void She_leaps_onto_a_free_tile_and_stuns_around_it()
    {
        Board("A......./....a.../........");
        BattleSkillBase leap = Learn('A', 21307, "TYPE=2 SKILL_USAGE=2 SKILL_GROUP=2 TARGET=0 | VAL1=150 VAL2=100 VAL3=2 RANGE_TARGET=dist5 SKILL_TARGET=s_dist1");
        Use(leap);
        Assert.Equal(("0", Tile(0, 0)), (Lost("a"), this['A'].CurrentTile));
        Use(leap, Tile(3, 1));
        Assert.Equal(("150", Tile(3, 1)), (Lost("a"), this['A'].CurrentTile));
        Assert.Equal(this['A'].CurrentTile!.TransToObjectPos(), this['A'].Pose.WorldPosition);
        Assert.True(this['a'].StatusEffectMachine.HasStatusEffect(eSTATUS_EFFECT.eSTUN));
    }

    [Fact]
    public void Each_next_one_around_her_is_struck_less_and_turns_on_her()
    {
        Board("..c...../.aAb..../........", ('c', eSTATUS.eHP, 10));
        Use(Learn('A', 21308, "TYPE=2 SKILL_USAGE=1 SKILL_GROUP=2 TARGET=7 | VAL1=120 VAL2=20 DURATION=1 SKILL_TARGET=square1"));
        Assert.Equal(2, "ab".Count(foe => this[foe].StatusEffectMachine.HasStatusEffect(eSTATUS_EFFECT.ePROVOKE)));
        Assert.NotEqual(Lost('a'), Lost('b'));
        Assert.All("ab", foe => Assert.Contains(Lost(foe), (int[])[80, 100, 120]));
    }

    // ---- Anatol

    /// <summary>As many tickets as foes; the second in a row at the same one is critical.</summary>
    [Theory]
    [InlineData("A..a", "100")]
    [InlineData("A.ab", "100 100 / 0 250 / 250 0")]
    public void Tickets_for_everybody(string line, string lost)
    {
        Board(line + "..../......../........");
        Use(Learn('A', 21401, "TYPE=2 SKILL_USAGE=1 SKILL_GROUP=2 TARGET=7 | VAL1=100 VAL2=-1 SKILL_TARGET=all"));
        Assert.Contains(Lost(line[2..].Trim('.')), lost.Split(" / "));
    }

    [Fact]
    public void Whoever_ends_a_turn_near_him_is_marked_for_his_hits_alone()
    {
        Board("AB.a...b/......../........");
        Learn('A', 21404, "TYPE=1 SKILL_GROUP=6 | VAL1=50 DURATION=2 SKILL_TARGET=dist3");
        foreach (char foe in "ab")
            PlayManager.Instance.UpdateSituation(eSITUATION.eEND_TURN, this[foe], null);
        foreach (char hero in "AB")
            foreach (char foe in "ab")
                new SkillDamageInfo(this[hero], this[foe], BattleAttribute.eTYPE.eSTAB, 100).Apply();
        Assert.Equal("250 200", Lost("ab"));
    }

    // ---- Pomeroy

    /// <summary>60 of 200 is worse than 40 of 50.</summary>
    [Fact]
    public void He_heals_whoever_needs_it_most()
    {
        Board("BAC...../......../.......a", ('B', eSTATUS.eHP, 200), ('C', eSTATUS.eHP, 50));
        (this['B'].Status.CurrentHP, this['C'].Status.CurrentHP) = (60, 40);
        Learn('A', 21503, "TYPE=1 SKILL_GROUP=7 | VAL1=5 SKILL_TARGET=s_square2");
        PlayManager.Instance.UpdateSituation(eSITUATION.eSTART_TURN, this['A'], null);
        Assert.Equal((65, 40), (this['B'].Status.CurrentHP, this['C'].Status.CurrentHP));
    }

    /// <summary>Only a fall that is heard by who falls brings him back; the next one is too early.</summary>
    [Fact]
    public void He_rises_again_in_spring()
    {
        Board("A.B...../......../.......a");
        BattleSkillBase spring = Learn('A', 21505, "TYPE=1 | COOLTIME=5 VAL1=30");
        this['A'].ChangeState(eDEAD);
        Assert.True(PlayManager.Instance.HasReserveResurrectionInfo(BattleObject.PLAYER_GROUP));
        Assert.Equal(5, spring.CooldownTime);
        Board("A.B...../......../.......a");
        Learn('A', 21505, "TYPE=1 | COOLTIME=5 VAL1=30").CooldownTime = 1;
        this['A'].ChangeState(eDEAD);
        Assert.False(PlayManager.Instance.HasReserveResurrectionInfo(BattleObject.PLAYER_GROUP));
    }

    /// <summary>A whirlwind has taken him off his tile, and how far depends on when he is struck.</summary>
    [Fact]
    public void He_rises_again_from_the_air()
    {
        Board("A......./......../b......a");
        BattleObject tree = this['a'];
        Learn('a', 21505, "TYPE=1 | COOLTIME=5 VAL1=30");
        tree.SetBattleTile(null, true);
        tree.Position = Tile(4, 1).TransToObjectPos();
        tree.ChangeState(eDEAD);
        Pass(3);
        PlayManager.Instance.Fallen.ApplyReserveResurrectionInfos(true);
        Assert.Equal(tree.Status, Tile(7, 2).m_BattleObject!.Status);
    }

    [Fact]
    public void Shaking_him_does_his_neighbours_good()
    {
        Board("BA.C..../......../.......a");
        (this['B'].Status.CurrentHP, this['C'].Status.CurrentHP) = (500, 500);
        Learn('A', 21506, "TYPE=1 SKILL_GROUP=7 | VAL1=40 SKILL_TARGET=square1");
        new SkillDamageInfo(this['a'], this['A'], BattleAttribute.eTYPE.eSTAB, 100).Apply();
        Assert.Equal((90, 536, 500), (Lost('A'), this['B'].Status.CurrentHP, this['C'].Status.CurrentHP)); // side by side their shields take a tenth
    }

    /// <summary>His garden heals at once and at each start of his turns, and nothing of it is left when it goes.</summary>
    [Fact]
    public void An_orchard_stands_for_some_turns()
    {
        Board("A.B...../......../.......a");
        this['B'].Status.CurrentHP = 500;
        Use(Learn('A', 71501, "TYPE=2 SKILL_USAGE=1 SKILL_GROUP=7 TARGET=6 | VAL1=20 VAL2=10 DURATION=1 SKILL_TARGET=s_dist4"));
        Assert.Equal(520, this['B'].Status.CurrentHP);
        PlayManager.Instance.UpdateSituation(eSITUATION.eEND_TURN, this['A'], null);
        Assert.Equal((10, GlobalVariable.STR_ANI_SPECIAL_LOOP1_2), (Changed('A', eBUFF.eBLOCK), this['A'].DefaultIdleAniName));
        PlayManager.Instance.UpdateSituation(eSITUATION.eSTART_TURN, this['A'], null);
        Assert.Equal((540, GlobalVariable.STR_ANI_IDLE1), (this['B'].Status.CurrentHP, this['A'].DefaultIdleAniName));
        this['A'].BuffMachine.Buffs.RecoveryAll(false);
        Assert.False(this['A'].DetachEffect(BattleObject.ePARTICLE_ATTACHMENT_TYPE.eSPECIAL1));
    }

    // ---- Honor

    /// <summary>Her smoke looks at its budget only after it has helped, and an ailment goes before what weakens.</summary>
    [Theory]
    [InlineData(0, true, 0, 1)]
    [InlineData(1, true, 0, 1)]
    [InlineData(2, true, 0, 0)]
    [InlineData(1, false, 0, 0)]
    public void Smoke_calms(int budget, bool ill, int stillIll, int stillWeak)
    {
        Board("A......./......../.......a");
        Learn('A', 21702, $"TYPE=1 | VAL1=10 VAL2={budget} SKILL_TARGET=s_square2");
        if (ill)
            this['A'].AddStatusEffect(this['a'], eSTATUS_EFFECT.ePOISON, 100);
        this['A'].BuffMachine.Debuffs.Add(null, new Buff(BuffBase.eTYPE.eNORMAL, 1, eBUFF.eCRITICAL, 9, -5, 0));
        PlayManager.Instance.UpdateSituation(eSITUATION.eSTART_TURN, this['A'], null);
        Assert.Equal((stillIll, stillWeak, 110), (this['A'].StatusEffectMachine.HasStatusEffect() ? 1 : 0, this['A'].BuffMachine.Debuffs.Count, MathF.Round(this['A'].Status.Damage)));
    }

    /// <summary>Friend and foe, as many as there is room and number for. A blow ends them, and their time does too.</summary>
    [Fact]
    public void Some_of_the_fallen_come_back_for_a_while()
    {
        Board("A......./.B....../a......b");
        BattleSkillBase bees = Learn('A', 21706, "TYPE=2 SKILL_USAGE=1 TARGET=0 | VAL1=50 VAL2=2 DURATION=1 SKILL_TARGET=dist3");
        Assert.False(bees.IsUsableActive(true));
        this['B'].ChangeState(eDEAD);
        this['a'].ChangeState(eDEAD);
        Pass(4);
        Assert.True(bees.IsUsableActive(true));
        Use(bees);
        BattleObject[] risen = [.. TurnManager.Instance.TurnObjectList.Where(unit => unit.Summoner == this['A'])];
        Assert.Equal(2, risen.Length);
        Assert.All(risen, one => Assert.Equal((50, BattleObject.PLAYER_GROUP, 1), (MathF.Round(one.Status.Damage), one.Group, one.Status.CurrentHP)));
        (TurnManager.Instance.CurrentTurnObject, TurnManager.Instance.PossibleEndTurn) = (risen[0], true);
        risen[0].EndTurn(true);
        Pass(2);
        Assert.False(risen[0].Object.Active);
    }

    [Theory]
    [InlineData(true, eSTATUS_EFFECT.ePOISON)]
    [InlineData(false, eSTATUS_EFFECT.eDARKNESS)]
    public void Her_bees_carry_along_what_they_find(bool ill, eSTATUS_EFFECT carried)
    {
        Board("A..ab.../...c..../........");
        if (ill)
            this['a'].AddStatusEffect(this['A'], eSTATUS_EFFECT.ePOISON, 100);
        Use(Learn('A', 21708, "TYPE=2 SKILL_USAGE=2 SKILL_GROUP=6 TARGET=3 | VAL1=100 VAL2=2 RANGE_TARGET=dist4 SKILL_TARGET=s_square1"), Tile(3, 0));
        Assert.Equal(2, "abc".Count(foe => (foe != 'a' || !ill) && this[foe].StatusEffectMachine.HasStatusEffect(carried)));
    }

    // ---- Suri

    const int Fox = 400108;

    /// <summary>Each skill of hers brings one, up to a number; while one lives she is stronger, and one can be spent.</summary>
    [Fact]
    public void Foxes_come_help_and_burst()
    {
        Board("A......./......../......../......../.....a..");
        Learn('A', 21801, $"TYPE=1 | VAL1=10 VAL2={Fox}");
        Learn('A', 21808, "TYPE=1 | VAL2=100 VAL3=21806 VAL4=1");
        BattleSkillBase fold = Learn('A', 21804, $"TYPE=2 SKILL_USAGE=1 TARGET=0 | VAL1={Fox} VAL2=100 VAL3=50 VAL4=2 SKILL_TARGET=dist3");
        BattleSkillBase burst = Learn('A', 21807, $"TYPE=2 SKILL_USAGE=2 SKILL_GROUP=3 TARGET=7 | VAL1={Fox} VAL2=200 RANGE_TARGET=all SKILL_TARGET=s_square1");
        Assert.False(burst.IsUsableActive(true));
        foreach (int foxes in (int[])[1, 2, 2])
        {
            Use(fold);
            Assert.Equal(foxes, Foxes().Count);
        }
        this['A'].UpdateStatus();
        Assert.Equal((110, 10), (MathF.Round(this['A'].Status.Damage), this['A'].Status.Armor));
        Assert.All(Foxes(), fox => Assert.Equal((100, true), (MathF.Round(fox.Status.Damage), fox.GetBattleSkill(21806) is not null)));

        BattleObject spent = Foxes()[0];
        spent.SetBattleTile(Tile(4, 4), true);
        Assert.Contains(Tile(4, 4), burst.GetTouchAreaDic(null)[0]);
        Use(burst, Tile(4, 4));
        Assert.Equal(eDEAD, spent.CurrentStateType);
        Assert.Equal(220, Lost('a'));

        static List<BattleObject> Foxes() => TurnManager.Instance.TurnObjectList.FindAll(unit => unit.CharacterID == Fox && unit.IsAlive());
    }

    // ---- Vesper

    /// <summary>A third stack opens them wide, and a fifth is the last one. They fold when it is over.</summary>
    [Fact]
    public void Critical_hits_open_his_wings()
    {
        Board("A.a...../......../........");
        Learn('A', 22201, "TYPE=1 | DURATION=1 VAL1=10 VAL2=5");
        foreach ((bool critical, int damage) in new[] { (false, 100), (true, 110), (true, 120), (false, 120), (true, 130), (true, 140), (true, 150), (true, 150) })
        {
            SkillDamageInfo hit = new(this['A'], this['a'], BattleAttribute.eTYPE.eSTAB, 10);
            hit.SetFixedCritical(critical);
            hit.Apply();
            this['A'].UpdateStatus();
            Assert.Equal(damage, MathF.Round(this['A'].Status.Damage));
        }
        this['A'].UpdatePhase();
        this['A'].UpdateStatus();
        Assert.Equal(100, MathF.Round(this['A'].Status.Damage));
    }

    /// <summary>It may come back, but only from one who stands beside the last one.</summary>
    [Theory]
    [InlineData("A..a.b..", "100 0")]
    [InlineData("A..ab...", "200 200")]
    public void His_light_jumps_from_one_to_the_next(string line, string lost)
    {
        Board(line + "/......../........");
        Use(Learn('A', 22202, "TYPE=2 SKILL_USAGE=2 SKILL_GROUP=3 TARGET=7 | VAL1=100 VAL2=4 RANGE_TARGET=dist4 SKILL_TARGET=s_dist0"), Tile(3, 0));
        Assert.Equal(lost, Lost("ab"));
    }

    /// <summary>Along his row, through whoever is beside the way, until it has struck so often. Aimed off his lines it goes nowhere.</summary>
    [Theory]
    [InlineData(1, 0, "200 200 0")]
    [InlineData(1, 1, "0 0 0")]
    public void His_light_flies_straight_on(int x, int y, string lost)
    {
        Board("A..a..../...b..../.......c");
        Use(Learn('A', 22204, "TYPE=2 SKILL_USAGE=2 SKILL_GROUP=3 TARGET=7 | VAL1=100 VAL2=2 RANGE_TARGET=square1 SKILL_TARGET=all"), Tile(x, y));
        Assert.Equal(lost, Lost("abc"));
    }

    // ---- Kezia

    [Fact]
    public void Her_charge_wears_them_out()
    {
        Board("A.a.b.../......../........");
        BattleSkillBase charge = Learn('A', 22302, "TYPE=3 SKILL_GROUP=6 | VAL1=100 VAL2=1 VAL3=2 DURATION=2");
        SkillBuff walk = charge.CreateSkillBuff(false);
        charge.ApplyStrengthSkill(walk);
        this['A'].BuffMachine.Buffs.Add(this['A'], walk);
        foreach (char foe in "aaab")
            new MoveDamageInfo(this['A'], this[foe], 100, false, false).Apply();
        Assert.Equal((-2, -1), (Changed('a', eBUFF.eAP), Changed('b', eBUFF.eAP)));
    }

    // ---- Gideon

    /// <summary>Past his friends, into the first foe or wall on each line that had a foe when they rose, once his side's turn begins.</summary>
    [Fact]
    public void Circles_roll_down_the_lines()
    {
        Board("A......./.B..a.b./......../c.......");
        BattleSkill.BlackCircleSkill circles = (BattleSkill.BlackCircleSkill)Learn('A', 22403, "TYPE=2 SKILL_USAGE=1 SKILL_GROUP=3 TARGET=7 | VAL1=100 SKILL_TARGET=all");
        Use(circles);
        Assert.Equal(("0 0 0", false), (Lost("abc"), circles.HasDamagedObject()));
        Use(circles); // the first ones are gone
        TurnManager.Instance.Run(circles.SettingTurnSkill_C());
        Pass(8);
        Assert.Equal(("200 100 200", "0 0", true), (Lost("abc"), Lost("AB"), circles.HasDamagedObject()));
    }

    // ---- people who are escorted

    /// <summary>Alone he gets into trouble; with somebody beside him he doesn't.</summary>
    [Theory]
    [InlineData("1.A.....", true)]
    [InlineData("1A......", false)]
    public void Left_alone_he_loses_his_way(string line, bool lost)
    {
        Board(line + "/......../.......a", ('1', eSTATUS.eSPEED, 99));
        Learn('1', 60002, "TYPE=2 | VAL1=100 DURATION=2");
        this['1'].StartTurn();
        Pass(4);
        Assert.Equal(lost, this['1'].StatusEffectMachine.HasStatusEffect(eSTATUS_EFFECT.eCONFUSE));
    }

    // ---- great moments

    /// <summary>They take the whole screen, and leave it as it was.</summary>
    [Theory]
    [InlineData(70101, "TARGET=7 SKILL_GROUP=2")]
    [InlineData(70701, "TARGET=7 SKILL_GROUP=6")]
    [InlineData(70901, "TARGET=7 SKILL_GROUP=3")]
    [InlineData(71101, "TARGET=7 SKILL_GROUP=6")]
    public void A_great_moment_gives_the_screen_back(int id, string row)
    {
        Board("A..B..../....a.../...b....");
        foreach (char who in "ABab")
            this[who].Pose.Scale = this[who].DefaultScale;
        BattleSkillBase moment = Learn('A', id, $"TYPE=2 SKILL_USAGE=1 {row} | VAL1=20 VAL2=50 DURATION=2 SKILL_TARGET=all");
        Begin(moment);
        Pass(1.5f);
        Assert.Equal(SortingLayer.Effect, this['A'].m_Skel.Figure.Layer);
        for (int frame = 0; TurnManager.Instance.IsPlayingSkillDirecting(); frame++)
        {
            Assert.True(frame < 1000, "It doesn't end");
            World.Frame(0.05f);
        }
        Assert.All("ABab", who => Assert.Equal((SortingLayer.Default, this[who].DefaultScale, Vector3.Zero), (this[who].m_Skel.Figure.Layer, this[who].Pose.Scale, this[who].Pose.Angles with { Y = 0 }))); // who is struck turns round
        Assert.All("ABab", who => Assert.Equal(this[who], this[who].CurrentTile!.m_BattleObject));
    }
}
