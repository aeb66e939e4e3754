namespace Cairnwake.Tests;

/// <summary>What only those who wait behind the fissures do.</summary>
public sealed class FissureBossTests : SkillTest
{
    public FissureBossTests() => Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());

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
        Blow();
        Assert.Equal(health, flame.Status.CurrentHP);
        foreach (BattleObstacle heart in TurnManager.Instance.ObstacleList.Where(thing => thing.CharacterID == 400039).ToArray())
        {
            new MoveDamageInfo(this['A'], heart, 1).Apply();
            Pass(2);
        }
        Blow();
        Assert.True(flame.Status.CurrentHP < health);

        void Blow() => new SkillDamageInfo(this['A'], flame, BattleAttribute.eTYPE.eNONE, 200).Apply();
    }
}
