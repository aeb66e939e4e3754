using Cairnwake.Game;

namespace Cairnwake.Tests;

/// <summary>What only those who wait behind the fissures do.</summary>
public sealed class FissureBossTests : SkillTest
{
    public FissureBossTests() => Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());

    BattleCharacter Enter(int id, int x, int y)
    {
        BattleCharacter boss = Put(id, x, y);
        TurnManager.Instance.CurrentTurnObject = boss;
        return boss;
    }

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
}
