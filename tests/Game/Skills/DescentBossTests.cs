/*
 * Plays the water and ice skills of character 240024 on boards of ten by ten tiles, written row by
 * row, so that a letter's place in its row is x and the row is y. In the first test the lines of
 * one skill pass to the next, so flood, freeze and burst have to come in that order. The second
 * keeps the order but kills her partway through. Both move her between uses, because a skill is
 * used from the tile she stands on.
 */
namespace Cairnwake.Tests;

/// <summary>What only the bosses of the descents do.</summary>
public sealed class DescentBossTests : SkillTest
{
    public DescentBossTests() => Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());

    /// <summary>Water in two columns and a row freezes from where they cross, and bursts.</summary>
    [Fact]
    public void Water_freezes_and_bursts_along_all_lines_that_cross()
    {
        Board("........../........../........../........../...AB...../........../........../........../........../..........");
        BattleCharacter queen = Put(240024, 5, 5);
        TurnManager.Instance.CurrentTurnObject = queen;
        BattleSkill.BossNagaSkill flood = Skill(44032), freeze = Skill(44033), burst = Skill(44034);
        foreach ((int x, int y) in new[] { (2, 4), (7, 4) })
            Do(flood, x, y);
        // Each flood lays a column and a row, but both were made in row 4, which counts once: 2 +
        // 2 - 1 = 3.
        Assert.Equal((3, 0), (flood.Lines.Count, freeze.Lines.Count));
        Do(freeze, 5, 4);
        Assert.Equal((0, 3), (flood.Lines.Count, freeze.Lines.Count));
        Assert.All(freeze.Lines.SelectMany(line => line.Tiles), tile => Assert.Equal(BattleFieldEffect.eFIELD_EFFECT.eBOSS_ICE, tile.FieldEffect.FieldType));

        // A frozen column that is flooded once more bites again.
        this['A'].SetBattleTile(Tile(2, 1), true);
        int before = Lost('A');
        Do(flood, 2, 7);
        Assert.Equal(before, Lost('A'));
        Do(freeze, 2, 7);
        Assert.True(Lost('A') > before);
        // The flood at (2, 7) brings row 7 as a new line, while column 2 was frozen already, so 3
        // becomes 4 and not 5.
        Assert.Equal((0, 4), (flood.Lines.Count, freeze.Lines.Count));

        Do(burst, 5, 4);
        Assert.Empty(freeze.Lines);
        Assert.All(BattleMapManager.Instance.GetBattleTileList(), tile => Assert.Equal(BattleFieldEffect.eFIELD_EFFECT.eNONE, tile.FieldEffect.FieldType));

        BattleSkill.BossNagaSkill Skill(int id) => (BattleSkill.BossNagaSkill)queen.GetBattleSkill(id)!;

        void Do(BattleSkillBase skill, int x, int y)
        {
            queen.SetBattleTile(Tile(x, y), true);
            Use(skill, queen.CurrentTile);
        }
    }

    /// <summary>Whoever is hit may answer deadly. Nothing spreads any more then.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void The_queen_may_die_of_her_own_flood(int last)
    {
        Board("........../........../..E......./........../...AB...../........../..D....C../........../........../..........");
        BattleCharacter queen = Enter(240024, 2, 4);
        bool answered = false;
        // Steps 0 to last are played: with last = 1 she dies during the second flood, before
        // anything is frozen.
        foreach ((int step, int id) in new[] { 44032, 44032, 44033, 44034 }.Take(last + 1).Index())
        {
            if (step == 1)
                queen.SetBattleTile(Tile(7, 4), true);
            if (step == last)
                Fight.Meanwhile = (now, _) =>
                {
                    if (now != Utils.eSITUATION.eDAMAGED_AFTER || answered)
                        return;
                    // Set before the damage is applied, since that damage may report a situation
                    // of its own and come back in here.
                    answered = true;
                    new DamageInfo(null, queen, DamageInfo.eTYPE.eSETTING_DAMAGE, BattleAttribute.eTYPE.eNONE, 100000).Apply();
                };
            Use(queen.GetBattleSkill(id)!, queen.CurrentTile);
        }
        Pass(3);
        Assert.Equal((true, false), (answered, queen.IsAlive()));
    }
}
