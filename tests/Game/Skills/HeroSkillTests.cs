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
        Board(line + "/......");
        BattleSkillBase skill = Learn('A', 20105);
        bool usable = skill.CheckArea(skill.GetSkillArea(Tile(1, 0), 0));
        Assert.Equal(end != "0,0", usable);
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
        Board("Aa..", ('a', eSTATUS.eDODGE, dodge == 0 ? 0 : 400));
        World.Chance.Seed(dodge == 0 ? 1 : 3);
        Learn('a', 20106);
        if (both)
            Learn('A', 20106);
        new MoveDamageInfo(this['A'], this['a'], 100, false, false).Apply();
        Assert.Equal(lost, Lost("aA"));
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
        Assert.Equal(100, Lost('a'));
        Walk('A', 2);
        new MoveDamageInfo(this['a'], this['A'], 100, false, false).Apply();
        Assert.Equal("100 300", Lost("aA"));
    }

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
        Assert.Equal((12, 12, 0), (Changed('B', eBUFF.eARMOR), Changed('C', eBUFF.eARMOR), Changed('A', eBUFF.eARMOR)));
        Assert.Equal(Tile(7, 4), this['1'].CurrentTile);
        Assert.All("ABC1", who => Assert.Equal(this[who], this[who].CurrentTile!.m_BattleObject));
    }

    [Fact]
    public void A_gate_slam_that_hurts_wards_off_the_next_blow()
    {
        Board("Aa......");
        Use(Learn('A', 20405), Tile(1, 0));
        Assert.Equal(130, Lost('a'));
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
        PlayManager.Instance.UpdateSituation(eSITUATION.eUSING_SKILL_AFTER, null, null);
        Assert.Equal(10, PlayManager.Instance.GetShieldLinkBuff(this['A'])!.GetBuff(eBUFF.eRESIST_FIRE)!.PlusFactor);
    }

    [Fact]
    public void A_challenge_reaches_only_so_many()
    {
        Board("b.c...../.A....../a.d.....");
        Use(Learn('A', 12008));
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
        Assert.Equal("130 130 0 0 0", Lost("abcAB"));
    }

    [Fact]
    public void A_phoenix_burns_foes_heals_friends_and_sets_some_tiles_on_fire()
    {
        Board("....../.A.B../..a...");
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
        Assert.Equal(lost, Lost("abc"));
    }

    [Fact]
    public void Kindling_follows_her_skills_only()
    {
        Board("A.a.....");
        Learn('A', 20506, "TYPE=1 | VAL1=100");
        new MoveDamageInfo(this['A'], this['a'], 100, false, false).Apply();
        Assert.False(this['a'].StatusEffectMachine.HasStatusEffect());
        new SkillDamageInfo(this['A'], this['a'], BattleAttribute.eTYPE.eFIRE, 100).Apply();
        Assert.True(this['a'].StatusEffectMachine.HasStatusEffect(eSTATUS_EFFECT.eBURN));
    }
}
