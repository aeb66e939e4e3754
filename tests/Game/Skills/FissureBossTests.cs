/*
 * Tries three bosses, 250001 to 250003, on empty or thinly filled boards of ten by ten tiles.
 * Several of their skills work in two parts: a first use prepares something, and a later run or a
 * second use carries it out. The tests therefore use the skill, disturb the boss in between with
 * damage made by hand, and then look at health, position and what is still prepared.
 * Fight.Meanwhile serves to strike in the middle of a running skill.
 */
namespace Cairnwake.Tests;

/// <summary>What only those who wait behind the fissures do.</summary>
public sealed class FissureBossTests : SkillTest
{
    /// <summary>
    /// The skills need their scripts, so a failed parse stops a test before any board is laid.
    /// </summary>
    public FissureBossTests() => Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());

    /// <summary>
    /// Runs the waiting part of a skill to its end, frame by frame, as the turn manager's routine.
    /// The limit of 1000 frames turns a routine that hangs into a failed test that names the skill.
    /// </summary>
    void Later(BattleSkillBase skill)
    {
        Routine run = TurnManager.Instance.Run(skill.SettingTurnSkill_C());
        for (int frame = 0; !run.IsOver; frame++)
        {
            Assert.True(frame < 1000, $"Skill {skill.ID} doesn't end");
            World.Frame(0.05f);
        }
    }

    /// <summary>The nearer to the edge, the worse.</summary>
    [Fact]
    public void The_storm_crosses_the_map_and_throws_everybody_off_its_way()
    {
        Board("........../........../........../........../........../........../.....A..../.....B..../........../..........");
        BattleCharacter tempest = Enter(250001, 0, 0);
        Use(tempest.GetBattleSkill(45001)!, tempest.CurrentTile);
        Pass(4);
        Assert.Equal((8, 8), (tempest.CurrentTile!.m_Index.x, tempest.CurrentTile.m_Index.y));
        // B stands in row 7, two rows from the last one, and A in row 6, three rows from it; that
        // one row decides who survives.
        Assert.Equal((true, false), (this['A'].IsAlive(), this['B'].IsAlive()));
    }

    [Fact]
    public void What_he_takes_while_he_gathers_the_wind_comes_back()
    {
        Board("........../........../........../...A....../........../........../......B.../........../........../..........");
        BattleCharacter tempest = Enter(250001, 0, 0);
        BattleSkillBase charge = tempest.GetBattleSkill(45007)!;
        Use(charge, tempest.CurrentTile);
        foreach (int blow in new[] { 120, 80 })
            new DamageInfo(this['A'], tempest, DamageInfo.eTYPE.eSETTING_DAMAGE, BattleAttribute.eTYPE.eNONE, blow).Apply();
        // The blows of 120 and 80 are stored up, and after three runs their sum of 200 falls on A,
        // who dealt them, while B loses nothing. By then the skill must no longer be registered as
        // waiting.
        for (int turn = 0; turn < 3; turn++)
            Later(charge);
        Assert.Equal("200 0", Lost("AB"));
        Assert.False(TurnManager.Instance.HasSettingTurnSkill(tempest, charge));
    }

    /// <summary>They are broken by running into them, and by nothing else.</summary>
    [Fact]
    public void Nothing_hurts_him_as_long_as_a_heart_is_whole()
    {
        Board("A........./........../........../........../........../........../........../........../........../..........");
        BattleCharacter flame = Enter(250002, 4, 4);
        int health = flame.Status.CurrentHP;
        Use(flame.GetBattleSkill(45016)!, flame.CurrentTile);
        // His buffs are taken away first, so that what still keeps the blow off has to come from
        // the hearts.
        flame.BuffMachine.Buffs.RecoveryAll(true);
        Blow();
        Assert.Equal(health, flame.Status.CurrentHP);
        // Copied to an array, because a heart that breaks may leave the list while the loop goes
        // through it.
        foreach (BattleObstacle heart in TurnManager.Instance.ObstacleList.Where(thing => thing.CharacterID == 400039).ToArray())
        {
            new MoveDamageInfo(this['A'], heart, 1).Apply();
            Pass(2);
        }
        Blow();
        Assert.True(flame.Status.CurrentHP < health);

        void Blow() => new SkillDamageInfo(this['A'], flame, BattleAttribute.eTYPE.eNONE, 200).Apply();
    }

    /// <summary>However it ends.</summary>
    [Theory]
    [InlineData(3, "firestorm")]
    [InlineData(4, "default")]
    [InlineData(0, "default")]
    public void His_storm_is_seen_as_long_as_he_holds_it(int blows, string skin)
    {
        Board("A........./........../........../........../........../........../........../........../........../..........");
        BattleCharacter flame = Enter(250002, 4, 4);
        Use(flame.GetBattleSkill(45015)!, flame.CurrentTile);
        if (blows == 0)
            flame.BuffMachine.Buffs.RecoveryAll(true);
        // The storm outlasts three runs into him and breaks at the fourth. With no blows it has
        // ended already, through the loss of his buffs.
        for (int i = 0; i < blows; i++)
            new MoveDamageInfo(this['A'], flame, 1).Apply();
        Assert.Equal((skin, skin != "default"), (flame.m_Skel.GetSkinName(), flame.GetBattleSkill(45015)!.Prepared.Count > 0));
    }

    /// <summary>He stands on four tiles, and the fire comes out of all of them.</summary>
    [Fact]
    public void It_reaches_as_far_on_all_sides()
    {
        Board("........../........../........../........../........../........../........../........../........../..........");
        BattleCharacter flame = Enter(250002, 4, 4);
        List<BattleTile> fire = flame.GetBattleSkill(45016)!.GetSkillArea(flame.CurrentTile, 0);
        // He covers 4 and 5 in both directions, so 2 to 7 is two tiles out on each side. That
        // block has 6 x 6 = 36 tiles, of which the area holds 32.
        Assert.Equal((2, 7, 2, 7, 32), (fire.Min(tile => tile.m_Index.x), fire.Max(tile => tile.m_Index.x), fire.Min(tile => tile.m_Index.y), fire.Max(tile => tile.m_Index.y), fire.Count));
    }

    /// <summary>Somebody stands beside each place where he may land, and answers deadly.</summary>
    [Fact]
    public void The_frost_may_die_between_two_jumps()
    {
        Board("........../........../A...BC...D/........../........../........../........../E...FG...H/........../..........");
        BattleCharacter frost = Enter(250003, 4, 4);
        BattleSkillBase jumps = frost.GetBattleSkill(45023)!;
        Use(jumps, frost.CurrentTile);
        Assert.NotEmpty(jumps.Prepared);
        // Set only after the first use, which prepares the jumps, so that the answer falls into
        // the second, which makes them. The check for life keeps those hit later from striking a
        // dead boss.
        Fight.Meanwhile = (now, _) =>
        {
            if (now == eSITUATION.eDAMAGED_AFTER && frost.IsAlive())
                new DamageInfo(null, frost, DamageInfo.eTYPE.eSETTING_DAMAGE, BattleAttribute.eTYPE.eNONE, 100000).Apply();
        };
        Use(jumps, frost.CurrentTile);
        // Dying halfway must still empty the list of prepared jumps.
        Assert.Equal((false, 0), (frost.IsAlive(), jumps.Prepared.Count));
    }
}
