/*
 * Plays whole automatic battles to measure how often a company wins with each hero in it. The test
 * groups the heroes by job and calls Wins once for each seed; it fails if a hero strays too far
 * from his job's average or never uses a skill that isn't passive. Wins resets the shared
 * PlayManager, fills its player list through Hero and sets up a Match, which places both sides and
 * tells when the fight is over. Match reads that player list, so it has to be filled before the
 * round is set up.
 */
using System.Globalization;
using Xunit.Abstractions;

namespace Cairnwake.Tests;

/// <summary>
/// What each hero is worth to a company: the same fight with the same three companions, beside him and beside the others of
/// his job. Everybody plays by himself, reborn as often as one can be, with all that he learns.
/// </summary>
public sealed class HeroWorthTests(ITestOutputHelper output) : SkillTest
{
    const int Level = 60, Rebirths = 4, SkillLevel = 3, FoesHealth = 11_700, FoesDamage = 1_300;

    /// <summary>Of each hero. More of them give exact figures, which the test tells.</summary>
    static readonly int Fights = int.Parse(Environment.GetEnvironmentVariable("FIGHTS") ?? "20", CultureInfo.InvariantCulture);

    /// <summary>Whom a hero of each job is tried out beside: one of each that he is not, with a healer wherever that leaves room.</summary>
    static readonly Dictionary<eCHAR_JOB, int[]> Companions = new()
    {
        [eCHAR_JOB.eFIGHTER] = [4, 5, 16], [eCHAR_JOB.eRANGER] = [4, 1, 16], [eCHAR_JOB.eGUARDIAN] = [1, 5, 16],
        [eCHAR_JOB.eMAGICIAN] = [4, 1, 16], [eCHAR_JOB.eSUPPORTER] = [4, 1, 5],
    };

    sealed class Match : BattleModeBase
    {
        /// <summary>
        /// HeroesWon is already true while the heroes merely live, so it is the result only once
        /// IsOver is true.
        /// </summary>
        public bool HeroesWon { get; private set; }
        public bool IsOver { get; private set; }

        public override void SettingRoundObjects()
        {
            foreach ((int place, StagePlayerInfo hero) in PlayManager.Instance.CurrentPlayerInfoList.Index())
                ObjectFactory.ActiveTestPlayer(hero.AdvInfo!, hero.Status!, 2 + place % 2, 3 + place);
            // Six foes stand at (6,2), (7,3), (6,4) and so on to (7,7), the four heroes from (2,3)
            // to (3,6), so no two units share a tile.
            for (int place = 0; place < 6; place++)
            {
                int[] values = new int[(int)eSTATUS.eCOUNT];
                (values[(int)eSTATUS.eHP], values[(int)eSTATUS.eDAMAGE], values[(int)eSTATUS.eAP], values[(int)eSTATUS.eSPEED]) = (FoesHealth, FoesDamage, 5, 90);
                (values[(int)eSTATUS.eACCURACY], values[(int)eSTATUS.eDODGE], values[(int)eSTATUS.eCRITICAL_DAMAGE]) = (100, 5, 150);
                CharacterStatInfo stats = new();
                stats.Parse(Level, values);
                BattleStatus status = new(stats);
                status.UpdateStatus(true);
                BattleCharacter foe = ObjectFactory.ActiveTestMonster(Skirmish.Row, status, 6 + place % 2, 2 + place, BattleObject.DEFAULT_MONSTER_GROUP)!;
                foe.Kit.ReleaseSkillList();
                foe.AIMachine.StopSearching();
            }
        }

        public override void EnterRound() => TurnManager.Instance.SettingPhase();

        public override bool CheckEndBattle()
        {
            // If both sides fall together, HasPlayer is false and the fight counts as lost.
            HeroesWon = TurnManager.Instance.HasPlayer();
            return IsOver = !HeroesWon || !TurnManager.Instance.HasEnemy();
        }
    }

    static StagePlayerInfo Hero(int number)
    {
        AdvInfo hero = new();
        hero.Parse(Json.Parse($"{{\"id\":{number},\"charId\":{HeroId.Of(number, Rebirths)},\"lvl\":{Level},\"trans\":{Rebirths}}}"));
        hero.listAdvSkillInfo.AddRange(CharacterInfoManager.Instance.GetCharSkillLearnInfo(number)!.Select(learned => new AdvSkillInfo { SkillId = learned.SkillId, SkillLvl = SkillLevel }));
        StagePlayerInfo player = new();
        player.Parse(hero);
        return player;
    }

    /// <summary>Fights once, and notes what the first of them has used.</summary>
    bool Wins(int seed, int[] company, HashSet<int> used)
    {
        // Seeded before anything is set up; each hero meets the same seeds, 0 to Fights - 1.
        World.Chance.Seed(seed);
        PlayManager battle = PlayManager.Instance;
        battle.Release();
        battle.ReleaseBattleMode();
        Match match = new SceneObject("match").Add<Match>();
        battle.CurrentBattleMode = match;
        battle.CurrentPlayerInfoList.Clear();
        battle.CurrentPlayerInfoList.AddRange(company.Select(Hero));
        Skirmish.BareMap(10, 10);
        match.SettingRound(true);
        // The hero on trial is first in the company. His unit is recognised by the status object
        // it shares with his player info, so it is looked up after SettingRound.
        BattleObject hero = TurnManager.Instance.TurnObjectList.First(unit => unit.Status == battle.CurrentPlayerInfoList[0].Status);
        battle.AutoMode = true;
        match.EnterRound();
        // Time is simulated in steps of a sixtieth of a second; an hour of it, about 216,000
        // frames, fails as endless.
        for (float time = 0; !match.IsOver; time += 1 / 60f)
        {
            Assert.True(time < 3600, $"With hero {company[0]} the fight {seed} goes on for ever");
            World.Frame(1 / 60f);
            // A running cooldown is the sign of use. It is looked for after each frame, because it
            // may have run out by the end, and the set grows over all the fights of one hero.
            used.UnionWith(hero.m_MyBattleSkills.Where(skill => skill.CooldownTime > 0).Select(skill => skill.ID));
        }
        return match.HeroesWon;
    }

    [Fact]
    public void Nobody_is_useless_and_nobody_wins_alone()
    {
        Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());
        List<string> wrong = [];
        foreach (IGrouping<eCHAR_JOB, CharInfo> job in CharacterInfoManager.Instance.m_DicCharacterInfo.Values.Where(row => row.advType == 1).GroupBy(row => (eCHAR_JOB)row.JobID))
        {
            Dictionary<int, int> won = [];
            foreach (int number in job.Select(row => row.HeroIndex))
            {
                int[] company = [number, .. Companions[job.Key]];
                HashSet<int> used = [];
                // Whole percent, rounded down: 13 wins of 20 give 65. Fights is the divisor and
                // must be at least 1.
                won[number] = 100 * Enumerable.Range(0, Fights).Count(seed => Wins(seed, company, used)) / Fights;
                int[] unused = [.. CharacterInfoManager.Instance.GetCharSkillLearnInfo(number)!.Select(learned => learned.GetSkillInfo()!)
                    .Where(skill => skill.Type != Skill.eTYPE.ePASSIVE && !used.Contains(skill.ID)).Select(skill => skill.ID)];
                output.WriteLine($"{job.Key} {number}: {won[number]} % won{(unused.Length == 0 ? "" : $", never used {string.Join(" ", unused)}")}");
                wrong.AddRange(unused.Select(skill => $"hero {number} never uses {skill}"));
            }
            // The chance part is three standard deviations of a win rate near 50 %, so it shrinks
            // with more fights: 20 give 33.5 and a limit of 53.5 points, 400 give 7.5 and 27.5.
            // The average includes the hero himself.
            double usual = won.Values.Average(), chance = 150 / Math.Sqrt(Fights);
            wrong.AddRange(won.Where(one => Math.Abs(one.Value - usual) > 20 + chance).Select(one => $"{job.Key} {one.Key} wins {one.Value} %, where others of the job win {usual:0} %"));
        }
        Assert.Empty(wrong);
    }
}
