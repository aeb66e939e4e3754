/*
 * Plays the stages from First to Last in order, with fights whose outcome hangs on the seed, and
 * gathers the figures of each stage that is too hard or too easy. Experience from earlier stages
 * sets the level of the heroes in the next, so the order matters. Nothing is asserted about a
 * stage inside the loop; the list is checked at the end, so that one run shows all stages that
 * fail.
 */
using Xunit.Abstractions;

namespace Cairnwake.Tests;

/// <summary>How hard the first floor is for a newcomer who lets his four heroes play, with what its stages have taught them.</summary>
public sealed class FirstFloorTests(ITestOutputHelper output) : SkillTest
{
    const int First = 10101, Last = 10110;

    /// <summary>Of each stage. More of them give exact figures, which the test tells.</summary>
    static readonly int Fights = int.Parse(Environment.GetEnvironmentVariable("FIGHTS") ?? "20");

    [Fact]
    public void The_first_floor_climbs_gently()
    {
        Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());
        int experience = 0;
        List<string> wrong = [];
        for (int stage = First; stage <= Last; stage++)
        {
            int level = AdvLevelUpManager.Instance.GetLevelInfoExp(0, experience)!.Lvl;
            List<(bool Won, int Turns, int Health)> fights = [];
            for (int seed = 0; seed < Fights; seed++)
            {
                World.Chance.Seed(seed);
                StageFight fight = StageFight.Fight(stage, StageFight.Newcomers(level));
                fights.Add((fight.HeroesWon, fight.Turns, fight.Health));
            }
            int won = 100 * fights.Count(fight => fight.Won) / Fights;
            double left = fights.Average(fight => fight.Health);
            string figures = $"{stage}: at level {level} {won} % won, in {fights.Average(fight => fight.Turns):0.0} turns, with {left:0} % of their health left";
            output.WriteLine(figures);
            StageInfo row = WorldMapManager.Instance.GetStageInfo(stage)!;
            bool hasBoss = StageRules.Foes(row).Any(foe => BattleRules.IsBoss(foe.Id));
            // The share is cut to a whole number: 17 of 20 fights give 85 and fail a common stage,
            // 18 give 90 and pass. A boss stage passes from 10 of 20, but fails too if more than
            // 65 % health is left on average.
            if (won < (hasBoss ? 50 : 90) || hasBoss && left > 65)
                wrong.Add(figures);
            if (row.advAlive > StageFight.Newcomers(1).Length || fights.Min(fight => fight.Turns) > row.turnLimit)
                wrong.Add($"{figures}; not all stars are within reach");
            // Added once for a stage, however many fights were tried.
            experience += row.rewardAdvExp;
        }
        Assert.Empty(wrong);
    }
}
