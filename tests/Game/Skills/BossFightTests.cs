/*
 * Lets bosses fight whole battles by themselves over a row of seeds and compares the skills they
 * used with those they ought to use. Each boss test parses the scripts, turns its place into pairs
 * of foe and level, and hands these to Watch with a function that plays one fight there. Watch
 * asks Plan what is due from the bosses among the foes, strikes off what each fight reports and
 * fails on the rest. The climb of the tower goes without Watch and asks only for one victory on
 * each floor.
 */
using System.Reflection;
using Xunit.Abstractions;

namespace Cairnwake.Tests;

/// <summary>Each boss of the journey in whole fights that play themselves: all of them end, and he gets to use whatever his script names.</summary>
public sealed class BossFightTests(ITestOutputHelper output) : SkillTest
{
    /// <summary>
    /// Seeds run from 0 to 39, and a skill has to show up in only one of these fights.
    /// </summary>
    const int Fights = 40;

    /// <summary>By so many levels heroes who wear nothing have to be above a boss to live until he shows all.</summary>
    const int WithoutGear = 20, WithoutGearLater = 24, WithoutGearAtTheEnd = 50;

    [Theory]
    [InlineData(10105)]
    [InlineData(10110)]
    [InlineData(20105)]
    [InlineData(20110)]
    [InlineData(30105)]
    [InlineData(30110)]
    [InlineData(40105)]
    [InlineData(40110)]
    [InlineData(50105)]
    [InlineData(50110)]
    [InlineData(60105)]
    [InlineData(60110)]
    [InlineData(70105)]
    [InlineData(70110)]
    public void A_boss_does_all_that_he_can(int stage)
    {
        Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());
        // Stages of the 60000s and 70000s bring heroes 24 levels above the boss, earlier ones 20.
        Watch($"{stage}", StageRules.Foes(WorldMapManager.Instance.GetStageInfo(stage)!), party => StageFight.Fight(stage, party), stage < 60000 ? WithoutGear : WithoutGearLater);
    }

    [Theory]
    [InlineData(10)]
    [InlineData(20)]
    [InlineData(30)]
    [InlineData(40, 43013)] // only while nobody has come near, and these heroes run up at once
    [InlineData(50)]
    [InlineData(60)]
    public void A_boss_of_the_tower_does_all_that_he_can(int floor, int but = 0)
    {
        Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());
        // The spawn text is a flat run of numbers read two by two, so "a b c d" means foe a at
        // level b and foe c at level d. Floors 10 and 20 bring heroes 20 levels above the boss,
        // those from 30 on 50.
        Watch($"floor {floor}", [.. XmlRow.Ints(HardShipTowerManager.Instance.GetTower(floor)!.spawnInfo).Chunk(2).Select(foe => (foe[0], foe[1]))],
            party => StageFight.FightFloor(floor, party), floor < 30 ? WithoutGear : WithoutGearAtTheEnd, but);
    }

    [Fact]
    public void A_strong_company_climbs_the_whole_tower()
    {
        Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());
        // The predicate is true for a floor that can't be won, so a failure points to that floor.
        Assert.DoesNotContain(Enumerable.Range(1, HardShipTowerManager.MAX_FLOOR), floor =>
        {
            int level = XmlRow.Ints(HardShipTowerManager.Instance.GetTower(floor)!.spawnInfo).Chunk(2).Max(foe => foe[1]);
            return !Enumerable.Range(1, 5).Any(seed =>
            {
                // Up to five seeds are tried and the first victory ends the search. The heroes
                // stand 100 levels above the strongest foe of the floor.
                World.Chance.Seed(seed);
                return StageFight.FightFloor(floor, StageFight.Newcomers(level + 2 * WithoutGearAtTheEnd)).HeroesWon;
            });
        });
    }

    [Theory]
    [InlineData(101)]
    [InlineData(201)]
    [InlineData(301)]
    public void A_boss_below_does_all_that_he_can(int descent)
    {
        Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());
        Watch($"descent {descent}", [.. XmlRow.Ints(DescentDungeonManager.Instance.GetDungeon(descent)!.spawnInfo).Chunk(2).Select(foe => (foe[0], foe[1]))],
            party => StageFight.FightDescent(descent, party));
    }

    /// <summary>One of each kind and temper. The youngest never rage.</summary>
    [Theory]
    [InlineData(1, 45002, 45007)]
    [InlineData(10)]
    [InlineData(19)]
    [InlineData(2)]
    [InlineData(11)]
    [InlineData(3)]
    [InlineData(12)]
    public void A_boss_behind_a_fissure_does_all_that_he_can(int fissure, params int[] but)
    {
        Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());
        FDInfo chosen = FissureDungeonManager.Instance.GetFDInfo(fissure)!;
        // FoeFor turns the listed character into the one who is met, and all of them share the
        // fissure's level.
        Watch($"fissure {fissure}", [.. chosen.SetUp().charSpawnInfo.Select(foe => (chosen.FoeFor(foe.charId), chosen.MonLvl))], party => StageFight.FightFissure(fissure, party), fissure < 19 ? WithoutGear : WithoutGearAtTheEnd, but);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(6)]
    public void A_boss_of_the_raid_does_all_that_he_can(int boss)
    {
        Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());
        GuildRaidInfo chosen = GuildRaidManager.Instance.GetRaidInfo(boss, 1)!;
        Watch($"raid {boss}", [(chosen.BossCharId, chosen.MonLvl)], party => StageFight.FightRaid(boss, 1, party));
    }

    /// <summary>
    /// At least one of the foes has to be a boss, for the heroes' level is reckoned from the first
    /// one.
    /// </summary>
    void Watch(string where, (int Id, int Level)[] foes, Func<TeamMemeberInfo[], StageFight> fights, int above = WithoutGear, params int[] but)
    {
        (int Id, int Level)[] bosses = [.. foes.Where(foe => BattleRules.IsBoss(foe.Id))];
        // Plan takes the numbers between 10000 and 100000 out of the boss's script, or his active
        // skills where he has none. Several bosses share one set.
        HashSet<int> due = [.. bosses.SelectMany(boss => Plan(boss.Id))];
        HashSet<int> unexplained = [];
        int won = 0, turns = 0;
        // The loop goes on when nothing is due any more, since the averages and the missing
        // descriptions are gathered from all the fights.
        for (int seed = 0; seed < Fights; seed++)
        {
            World.Chance.Seed(seed);
            StageFight fight = fights(StageFight.Newcomers(bosses[0].Level + above));
            due.ExceptWith(fight.BossSkills);
            unexplained.UnionWith(fight.Unexplained);
            (won, turns) = (won + (fight.HeroesWon ? 1 : 0), turns + fight.Turns);
        }
        // Written before the checks, so that a failing test shows it too. The share is cut to
        // whole percent: 27 victories of 40 give 67.
        output.WriteLine($"{where}: {(float)turns / Fights:0.0} turns, {100 * won / Fights} % won");
        // Excused skills are taken out only here, so it does no harm if one is used after all.
        Assert.Empty(due.Except(but));
        Assert.Empty(unexplained.Select(skill => $"SKILL_DESC_{skill} is missing"));
    }

    /// <summary>What his script names; without one, all that he can choose to do.</summary>
    static IEnumerable<int> Plan(int boss) => Assembly.Load("Cairnwake.Skills").GetType($"AI_{boss}") is { } script
        ? WrittenCode.Numbers(script).Where(number => number is > 10000 and < 100000)
        : CharacterInfoManager.Instance.GetCharacterInfo(boss)!.SkillIDs.Where(skill => skill > 0 && SkillManager.Instance.GetSkillInfoById(skill)!.Type != Skill.eTYPE.ePASSIVE);
}
