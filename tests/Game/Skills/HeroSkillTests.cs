/*
 * Tries the skills of heroes one at a time: a board is laid out from a string, a skill is taught
 * with Learn, something is done, and the loss of health or the change of a value is read. Capitals
 * are heroes, small letters foes, and a digit somebody who was called. Learn takes a skill by its
 * number alone, or with a definition whose values the expected numbers follow from. Lost answers
 * in the order of the letters it is given. Turns don't pass by themselves here, so tests that need
 * one report its start or end by hand.
 */
namespace Cairnwake.Tests;

/// <summary>What heroes can do, on small boards. Damage is 100 for everybody, so that it reads as percent.</summary>
public sealed class HeroSkillTests : SkillTest
{
    // ---- Rowan

    [Fact]
    public void Each_blow_of_a_lantern_charge_strikes_everybody_around()
    {
        Board("..b......../A.a..c...../..........");
        Charge(Learn('A', 20101));
        Walk('A', 6);
        // a and c stand in the row he walks along, while b stands beside a and loses 70 without
        // being run into.
        Assert.Equal("120 70 120", Lost("abc"));
        Assert.Equal(3, this['A'].m_MyBattleSkills[0].CooldownTime);
    }

    /// <summary>He strikes those beside his way, harder the farther they are, but nobody from the last tile.</summary>
    [Theory]
    [InlineData("A.a...", "4,0", "150")]
    [InlineData("Aab...", "4,0", "140 150")]
    [InlineData("A.abc.", "1,0", "0 0 0")] // he never gets to those behind the last free tile
    [InlineData("Aabcd.", "0,0", "0 0 0 0")] // nowhere to stand
    public void Breakthrough(string line, string end, string lost)
    {
        // He reaches column 4 at most and lands on the farthest free tile up to there. A foe in
        // column 1 loses 140 and one in column 2 loses 150. With columns 2 to 4 taken he stops at
        // 1, and with 1 to 4 taken he can't go, though column 5 is free.
        Board(line + "/......");
        BattleSkillBase skill = Learn('A', 20105);
        bool usable = skill.CheckArea(skill.GetSkillArea(Tile(1, 0), 0));
        Assert.Equal(end != "0,0", usable);
        // Used even when the area was refused, to show that he then stays where he is and hurts
        // nobody.
        Use(skill, Tile(1, 0));
        Assert.Equal(end, $"{this['A'].CurrentTile!.m_Index.x},{this['A'].CurrentTile!.m_Index.y}");
        Assert.Equal(lost, Lost(string.Concat(line.Where(char.IsLower).Distinct())));
    }

    /// <summary>A counter answers a landed blow, once, and no skill; two who both counter don't go on for ever.</summary>
    [Theory]
    [InlineData(0, false, "100 60")]
    [InlineData(100, false, "0 0")]
    [InlineData(0, true, "100 60")]
    public void Riposte(int dodge, bool both, string lost)
    {
        // The 100 of the test data only switches dodging on; the stat itself is set to 400, and
        // the fixed seed makes the roll repeatable. A dodged blow hasn't landed and so draws no
        // counter.
        Board("Aa..", ('a', eSTATUS.eDODGE, dodge == 0 ? 0 : 400));
        World.Chance.Seed(dodge == 0 ? 1 : 3);
        Learn('a', 20106);
        if (both)
            Learn('A', 20106);
        new MoveDamageInfo(this['A'], this['a'], 100, false, false).Apply();
        Assert.Equal(lost, Lost("aA"));
        // A skill that hits him must leave the attacker's loss as it was, at 60 or at 0.
        new SkillDamageInfo(this['A'], this['a'], BattleAttribute.eTYPE.eSTAB, 0).Apply();
        Assert.Equal(lost.Split(' ')[1], Lost("A"));
    }

    [Fact]
    public void A_counter_stance_ends_when_he_walks()
    {
        Board("A...a...");
        Use(Learn('A', 20107, "TYPE=2 SKILL_USAGE=1 | VAL1=50 DURATION=3 SKILL_TARGET=s_dist0"));
        new MoveDamageInfo(this['a'], this['A'], 100, false, false).Apply();
        new MoveDamageInfo(this['a'], this['A'], 100, false, false).Apply();
        // Each of the two blows of 100 is answered with 50, by VAL1, which makes 100.
        Assert.Equal(100, Lost('a'));
        Walk('A', 2);
        new MoveDamageInfo(this['a'], this['A'], 100, false, false).Apply();
        // The third blow still hurts him, 300 in all, but his foe stays at 100, as the stance is
        // gone.
        Assert.Equal("100 300", Lost("aA"));
    }

    /// <summary>
    /// Readies a skill that works through walking: it is selected and switched on here, and the
    /// Walk that follows sets it off.
    /// </summary>
    void Charge(BattleSkillBase skill)
    {
        skill.Owner.SelectedSkill = skill;
        skill.StrengthMode = true;
    }

    // ---- Bram

    [Fact]
    public void Close_ranks_gathers_heroes_but_nobody_who_was_called()
    {
        Board("C......./......../B..A..../......../.......1");
        Use(Learn('A', 20402));
        Assert.All("BC", hero => Assert.Equal(1, BattleTile.CalDist(this[hero].CurrentTile, this['A'].CurrentTile)));
        // The armor goes to those he gathers and not to himself.
        Assert.Equal((12, 12, 0), (Changed('B', eBUFF.eARMOR), Changed('C', eBUFF.eARMOR), Changed('A', eBUFF.eARMOR)));
        Assert.Equal(Tile(7, 4), this['1'].CurrentTile);
        // Tile and character point at each other, and moving somebody has to change both ends; a
        // stale one would show here.
        Assert.All("ABC1", who => Assert.Equal(this[who], this[who].CurrentTile!.m_BattleObject));
    }

    [Fact]
    public void A_gate_slam_that_hurts_wards_off_the_next_blow()
    {
        Board("Aa......");
        Use(Learn('A', 20405), Tile(1, 0));
        Assert.Equal(130, Lost('a'));
        // The ward takes one blow whole and is used up by it, so the same blow costs the full 100
        // the second time.
        new MoveDamageInfo(this['a'], this['A'], 100, false, false).Apply();
        Assert.Equal(0, Lost('A'));
        new MoveDamageInfo(this['a'], this['A'], 100, false, false).Apply();
        Assert.Equal(100, Lost('A'));
    }

    [Fact]
    public void A_keep_helps_friends_and_weakens_foes()
    {
        Board("AB.a....");
        Use(Learn('A', 20406));
        Assert.Equal((18, 18, 0), (Changed('A', eBUFF.eARMOR), Changed('B', eBUFF.eARMOR), Changed('a', eBUFF.eARMOR)));
        // The foe is three tiles from A, who didn't reach him, but two from B, whose keep takes 12
        // of his armor.
        Use(Learn('B', 20406));
        Assert.Equal(-12, Changed('a', eBUFF.eARMOR));
    }

    [Fact]
    public void He_resists_a_part_of_what_those_resist_who_are_linked_with_him()
    {
        Board("......../.AB...../........");
        Learn('A', 20410, "TYPE=1 | VAL1=50");
        foreach (char hero in "AB")
            this[hero].Status.StatInfo!.SetStat(eSTATUS.eFIRE_RES, 10);
        // The resistances were set after the skill was learned, so a situation is reported by hand
        // before the link is read. The expected 10 is half, by VAL1=50, of the 10 + 10 the two
        // have together.
        PlayManager.Instance.UpdateSituation(eSITUATION.eUSING_SKILL_AFTER, null, null);
        Assert.Equal(10, PlayManager.Instance.GetShieldLinkBuff(this['A'])!.GetBuff(eBUFF.eRESIST_FIRE)!.PlusFactor);
    }

    [Fact]
    public void A_challenge_reaches_only_so_many()
    {
        Board("b.c...../.A....../a.d.....");
        Use(Learn('A', 12008));
        // Four foes stand around him at the same distance. Which three are provoked is left open,
        // but exactly those must lose the armor.
        string provoked = string.Concat("abcd".Where(foe => this[foe].StatusEffectMachine.HasStatusEffect(eSTATUS_EFFECT.ePROVOKE)));
        Assert.Equal(3, provoked.Length);
        Assert.All("abcd", foe => Assert.Equal(provoked.Contains(foe) ? -6 : 0, Changed(foe, eBUFF.eARMOR)));
    }

    // ---- Isaura

    [Fact]
    public void A_fireball_hurts_those_where_it_bursts()
    {
        Board("A...../..a.../..b.c./....../B....");
        Use(Learn('A', 20502), Tile(2, 2));
        // b stands where it bursts and a one tile away; c, two tiles off, is spared.
        Assert.Equal("130 130 0 0 0", Lost("abcAB"));
    }

    [Fact]
    public void A_phoenix_burns_foes_heals_friends_and_sets_some_tiles_on_fire()
    {
        Board("....../.A.B../..a...");
        // Hurt beforehand, because healing shows only where health is missing.
        this['B'].Status.CurrentHP = 500;
        Use(Learn('A', 20503));
        Assert.Equal("150 440", Lost("aB"));
        Assert.Equal(3, BattleMapManager.Instance.GetBattleTileList().Count(tile => tile.FieldEffect is { FieldType: BattleFieldEffect.eFIELD_EFFECT.eFLAME1, Value: 20 }));
    }

    /// <summary>Three rows or three columns through her, to where she is touched; from the edge two.</summary>
    [Theory]
    [InlineData(2, 1, 0, "210 210 0")]
    [InlineData(1, 2, 1, "210 0 210")]
    public void A_wall_of_fire_sweeps_the_whole_map(int x, int y, int place, string lost)
    {
        Board("......../.Aa....b/......../.c......");
        Use(Learn('A', 20509), Tile(x, y), place);
        // Touched at (2, 1), it burns rows 0 to 2, with a and b in row 1 and c outside in row 3.
        // Touched at (1, 2), it burns columns 0 to 2, which hold a and c but not b in column 7.
        Assert.Equal(lost, Lost("abc"));
    }

    [Fact]
    public void Kindling_follows_her_skills_only()
    {
        Board("A.a.....");
        Learn('A', 20506, "TYPE=1 | VAL1=100");
        // The plain blow comes first: after the skill the foe burns, and a miss could no longer be
        // told apart.
        new MoveDamageInfo(this['A'], this['a'], 100, false, false).Apply();
        Assert.False(this['a'].StatusEffectMachine.HasStatusEffect());
        new SkillDamageInfo(this['A'], this['a'], BattleAttribute.eTYPE.eFIRE, 100).Apply();
        Assert.True(this['a'].StatusEffectMachine.HasStatusEffect(eSTATUS_EFFECT.eBURN));
    }

    // ---- Osric

    [Fact]
    public void A_hearth_heals_and_cleanses_for_its_turns()
    {
        Board("A..B..../......../.......a", ('A', eSTATUS.eSPEED, 99));
        // Learned before the totem is set up, whose CureCount of 1 is checked below.
        Learn('A', 20304, "TYPE=1 | VAL1=10 VAL2=1 VAL3=2");
        BattleSkillBase skill = Learn('A', 20309);
        this['B'].Status.CurrentHP = 500;
        for (int i = 1; i <= 3; i++)
            this['B'].BuffMachine.Debuffs.Add(null, new Buff(BuffBase.eTYPE.eNORMAL, i, eBUFF.eCRITICAL, 9, -5, 0));
        Use(skill, Tile(2, 0));
        BattleObject totem = Tile(2, 0).m_BattleObject!;
        Assert.Equal((this['A'], false, 1), (totem.Summoner, totem.IsAddableBuff(), totem.GetBattleSkill<BattleSkill.TotemSkillBase>()!.CureCount));
        // Healing comes in whole points, so the fraction of the value is dropped before it is
        // multiplied by the turns.
        float healed = MathF.Floor(totem.m_MyBattleSkills[0].LevelInfo.Value1);
        for (int turn = 1; turn <= skill.LevelInfo.Duration; turn++)
        {
            // Checked before each turn begins, so the totem has to last through its whole duration
            // and be dead right after the last turn.
            Assert.Equal(StateBase.eSTATE.eIDLE, totem.CurrentStateType);
            PlayManager.Instance.UpdateSituation(eSITUATION.eSTART_TURN, totem, null);
            Assert.Equal(500 + turn * healed, this['B'].Status.CurrentHP);
            Assert.Equal(1, this['B'].BuffMachine.Debuffs.Count);
        }
        Assert.Equal(StateBase.eSTATE.eDEAD, totem.CurrentStateType);
    }

    [Fact]
    public void A_new_totem_takes_the_place_of_an_old_one_of_its_kind()
    {
        Board("A......./......../.......a");
        Use(Learn('A', 20309), Tile(2, 0));
        Use(Learn('A', 20310), Tile(0, 2));
        // Both are fetched before the third totem is placed, since their tiles may no longer lead
        // to them afterwards.
        BattleObject hearth = Tile(2, 0).m_BattleObject!, watcher = Tile(0, 2).m_BattleObject!;
        Use(Learn('A', 20309), Tile(1, 1));
        Assert.Equal((StateBase.eSTATE.eDEAD, StateBase.eSTATE.eIDLE), (hearth.CurrentStateType, watcher.CurrentStateType));
        Assert.Equal(hearth.CharacterID, Tile(1, 1).m_BattleObject!.CharacterID);
    }

    /// <summary>It gives to his side only, and never tires.</summary>
    [Fact]
    public void A_totem_may_only_stand_there()
    {
        Board("A.Ba..../......../........");
        Use(Learn('A', 20305), Tile(2, 1));
        BattleObject totem = Tile(2, 1).m_BattleObject!;
        for (int turn = 0; turn < 9; turn++)
            PlayManager.Instance.UpdateSituation(eSITUATION.eSTART_TURN, totem, null);
        foreach (char who in "ABa")
            this[who].UpdateStatus();
        // B stands next to the totem and gets its value once, however many turns have begun. A is
        // on the same side but three steps away, and a is a foe.
        Assert.Equal((0, totem.m_MyBattleSkills[0].LevelInfo.Value1, 0), (this['A'].Status.Armor, this['B'].Status.Armor, this['a'].Status.Armor));
    }

    [Fact]
    public void A_borrowed_hour_is_shared_out()
    {
        Board("AB....../......../.......a");
        // These four exist only to have something to wait for. VAL2=3 shortens three of them by
        // one turn, in the order they were learned, and the fourth keeps its 2.
        BattleSkillBase[] waiting = [.. Enumerable.Range(1, 4).Select(id => Learn('B', id, "TYPE=1 PASSIVE_TYPE=1"))];
        foreach (BattleSkillBase skill in waiting)
            skill.CooldownTime = 2;
        Use(Learn('A', 20303, "TYPE=2 SKILL_USAGE=1 TARGET=6 | VAL2=3 SKILL_TARGET=square2"));
        Assert.Equal([1, 1, 1, 2], waiting.Select(skill => skill.CooldownTime));
    }

    // ---- Linnet

    [Fact]
    public void A_measured_step_takes_points_of_action_up_to_a_limit()
    {
        Board("A.a...../......../.......b");
        BattleSkillBase skill = Learn('A', 20201, "TYPE=3 | VAL1=100 VAL2=1 VAL3=2 DURATION=3");
        SkillBuff charge = skill.CreateSkillBuff(false);
        skill.ApplyStrengthSkill(charge);
        this['A'].BuffMachine.DisposableBuffs.Add(this['A'], charge);
        // Each blow takes one point, by VAL2, up to the two of VAL3, so the third blow changes
        // nothing more.
        foreach (int taken in (int[])[1, 2, 2])
        {
            new MoveDamageInfo(this['A'], this['a'], 100, false, false).Apply();
            Assert.Equal(-taken, Changed('a', eBUFF.eAP));
        }
    }

    [Theory]
    [InlineData(100, true)]
    [InlineData(1000, false)]
    public void An_encore_follows_a_kill(int health, bool again)
    {
        Board("A.a...../......../.......b", ('a', eSTATUS.eHP, health));
        Learn('A', 20204, "TYPE=1 | VAL1=100 VAL2=4");
        Walk('A', 4);
        // A blow of 100 kills a foe with 100 health: the points left are then the 4 of VAL2 and
        // she may move again. A foe with 1000 survives, and her move is over.
        Assert.Equal((again ? 4 : 5, !again), (PlayManager.Instance.RemainAP, this['A'].EndMove));
    }

    [Fact]
    public void A_crescent_hits_all_on_its_line()
    {
        Board("A.a.b..c/......../........");
        Use(Learn('A', 20206, "TYPE=2 SKILL_USAGE=2 SKILL_GROUP=2 TARGET=7 | VAL1=100 RANGE_TARGET=x+1 SKILL_TARGET=s_x+3"), Tile(1, 0));
        // The tile aimed at is column 1, and the line goes three farther, to column 4: a in 2 and
        // b in 4 are hit, c in 7 is not.
        Assert.Equal("100 100 0", Lost("abc"));
    }

    [Fact]
    public void As_her_turn_ends_she_strikes_those_again_whom_she_ran_into()
    {
        Board("A.a.b.../......../.......c", ('b', eSTATUS.eHP, 90));
        Learn('A', 20207, "TYPE=1 | VAL1=50");
        PlayManager.Instance.UpdateSituation(eSITUATION.eSTART_TURN, this['A'], null);
        Walk('A', 5);
        this['A'].EndTurn(false);
        Pass(3);
        // a takes 100 from the run and 50 more, by VAL1, as the turn ends. c was never run into.
        // b, with 90 health, can't outlive the first blow.
        Assert.Equal((150, 0), (Lost('a'), Lost('c')));
    }

    // ---- Fenna

    [Fact]
    public void A_snipe_hits_whoever_stands_there_when_her_next_turn_begins()
    {
        Board("A....a../......../b.......");
        BattleSkillBase skill = Learn('A', 20606);
        Use(skill, Tile(4, 1));
        BattleObject decoy = Tile(4, 1).m_BattleObject!;
        Assert.Equal(this['A'], decoy.Summoner);
        Assert.Equal("0 0", Lost("ab"));
        // b steps next to the decoy and a walks away between the aiming and the shot, so the hit
        // has to go by where they stand when it is fired.
        this['b'].SetBattleTile(Tile(3, 1), true);
        this['a'].SetBattleTile(Tile(7, 2), true);
        Assert.True(skill.IsUsableSettingTurnSkill());
        TurnManager.Instance.Run(skill.SettingTurnSkill_C());
        Pass(3);
        Assert.Equal($"0 {skill.LevelInfo.Value1}", Lost("ab"));
        Assert.Equal(StateBase.eSTATE.eDEAD, decoy.CurrentStateType);
    }

    [Fact]
    public void Far_sight_lengthens_the_wind_arrow()
    {
        Board("A......a/......../........");
        BattleSkillBase arrow = Learn('A', 20607, "TYPE=2 SKILL_USAGE=2 TARGET=7 | VAL1=100 RANGE_TARGET=x+1 SKILL_TARGET=s_x+4");
        // The arrow ends in column 1 + 4 = 5 and falls short of the foe in column 7; the two tiles
        // learned below carry it just there.
        Use(arrow, Tile(1, 0));
        Assert.Equal(0, Lost('a'));
        Learn('A', 20602, "TYPE=1 | VAL1=2");
        // What was learned counts for the range only once the status has been worked out anew.
        this['A'].UpdateStatus();
        Use(arrow, Tile(1, 0));
        Assert.Equal(100, Lost('a'));
    }

    // ---- Morwen

    [Fact]
    public void Her_curses_keep_wounds_open_once_she_has_learned_it()
    {
        Board("A.a...../......../.......b");
        BattleSkillBase dream = Learn('A', 20702, "TYPE=2 SKILL_USAGE=1 TARGET=7 | VAL1=20 DURATION=2 SKILL_TARGET=square2");
        Use(dream);
        Assert.Equal((80, false), (MathF.Round(this['a'].Status.Damage), this['a'].IsProhibitRestore(null)));
        Learn('A', 20703, "TYPE=1 | VAL1=100 DURATION=2");
        Use(dream);
        // The second curse doesn't add to the first: his damage stays at 80 and doesn't fall to
        // 60.
        Assert.Equal((80, true), (MathF.Round(this['a'].Status.Damage), this['a'].IsProhibitRestore(null)));
    }

    [Fact]
    public void What_she_draws_out_of_somebody_is_hers_a_little_later()
    {
        Board("A.a...../......../.......b");
        Begin(Learn('A', 20706, "TYPE=2 SKILL_USAGE=2 TARGET=7 | VAL1=20 DURATION=2 SKILL_TARGET=s_dist0"), Tile(2, 0));
        // Goes on frame by frame just until his damage drops, to catch the moment when he has lost
        // it and she hasn't got it yet. The limit ends the loop if nothing happens, and the check
        // after it fails then.
        for (int frame = 0; this['a'].Status.Damage == 100 && frame < 100; frame++)
            World.Frame(0.05f);
        Assert.Equal((80, 100), (MathF.Round(this['a'].Status.Damage), this['A'].Status.Damage));
        Pass(3);
        Assert.Equal((120, 20, -20), (MathF.Round(this['A'].Status.Damage), Changed('A', eBUFF.eARMOR), Changed('a', eBUFF.eARMOR)));
    }

    // ---- Elowen

    [Fact]
    public void Her_ward_stops_so_many_afflictions_and_heals_each_time()
    {
        Board("AB....../......../.......a");
        this['B'].Status.CurrentHP = 500;
        Use(Learn('A', 21602, "TYPE=2 SKILL_USAGE=1 TARGET=6 | VAL1=2 VAL2=50 DURATION=3 SKILL_TARGET=s_square2"));
        // VAL1=2 stops two afflictions, and each heals 50, by VAL2: 500, 550, 600. The third gets
        // through and heals nothing.
        foreach ((int health, bool ill) in (ReadOnlySpan<(int, bool)>)[(550, false), (600, false), (600, true)])
        {
            this['B'].AddStatusEffect(this['a'], eSTATUS_EFFECT.ePOISON, 100);
            Assert.Equal((health, ill), (this['B'].Status.CurrentHP, this['B'].StatusEffectMachine.HasStatusEffect()));
        }
    }

    [Fact]
    public void What_lasts_heals_each_turn_by_what_it_was_made_with()
    {
        Board("AB....../......../.......a");
        this['B'].Status.CurrentHP = 500;
        Learn('A', 21604, "TYPE=1 | VAL1=20 DURATION=3");
        BattleSkillBase heal = Learn('A', 21607, "TYPE=2 SKILL_USAGE=1 TARGET=6 | VAL1=100 VAL2=1 SKILL_TARGET=s_square2");
        Use(heal);
        // Her damage goes from 100 to 200, so the second use heals 200 at once. The lasting part
        // still gives 20 a turn, a fifth of the 100 she had at first, and so 800 becomes 820 and
        // not 840.
        Raise(this['A']);
        Use(heal); // it only lasts longer now
        Assert.Equal(500 + 100 + 200, this['B'].Status.CurrentHP);
        PlayManager.Instance.UpdateSituation(eSITUATION.eSTART_TURN, this['B'], null);
        Assert.Equal(820, this['B'].Status.CurrentHP);

        static void Raise(BattleObject who) => who.BuffMachine.Buffs.Add(null, new Buff(BuffBase.eTYPE.eNORMAL, 1, eBUFF.eDAMAGE, 9, 100, 0));
    }
}
