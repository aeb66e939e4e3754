using System.Globalization;
using WebMassage;
using Xunit.Abstractions;
using Player = Cairnwake.LocalServices.Player;

namespace Cairnwake.Tests;

/// <summary>What the server believes of a score, beside what companies of all levels do that play by themselves.</summary>
public sealed class HarmTests(ITestOutputHelper output) : RequestTest(isVeteran: true)
{
    /// <summary>A good hand does more than a company does by itself, but not so many times more.</summary>
    const double Room = 5;

    /// <summary>Of each company against each boss. More of them find rarer scores, and the test tells the highest.</summary>
    static readonly int Fights = int.Parse(Environment.GetEnvironmentVariable("FIGHTS") ?? "1", CultureInfo.InvariantCulture);

    [Fact]
    public void No_honest_score_is_refused()
    {
        Send(new ENTER_ARENA_LOBBY()); // the neighbours move in
        ResourceManager.Instance.CreateBattleObjectPool();
        GuildRaidManager raids = GuildRaidManager.Instance;
        double scarecrow = 0, raid = 0;
        foreach (int id in Host.Data.Turn(() => Host.Data.All<Player>().Where(player => player.id != UserInfo.Instance.id).Select(player => player.id).ToArray()))
        {
            Send(new VIEW_USER_INFO(id, true));
            PVPUserInfo neighbour = new();
            neighbour.Parse(Answer);
            TeamMemeberInfo[] party = [.. neighbour.ArenaCharacterList.Take(4).Select((hero, i) => new TeamMemeberInfo { AdvInfo = hero.AdvInfo, Pos = i + 1, Speed = 4 - i })];
            int power = party.Sum(hero => hero.AdvInfo!.statInfo.GetPower());
            for (int seed = 1; seed <= Fights; seed++)
            {
                World.Chance.Seed(seed);
                StageFight.FightScarecrow(party);
                scarecrow = Math.Max(scarecrow, Part(power));
                // The boss who bears what such a company can do.
                int boss = 1 + (id + seed) % 6, level = Enumerable.Range(1, GuildRaidManager.MaxLvl).First(level => level == GuildRaidManager.MaxLvl || raids.GetRaidInfo(boss, level)!.Health > 15 * power);
                StageFight.FightRaid(boss, level, party);
                raid = Math.Max(raid, Part(power));
            }
        }
        output.WriteLine($"Of what is believed, the scarecrow has had {scarecrow:0.0 %}, and a boss {raid:0.0 %} in {raids.GetRaidInfo(1, 1)!.TurnLimit} turns");
        Assert.InRange(Math.Max(scarecrow, raid), 0.02, 1 / Room);
    }

    static double Part(int power)
    {
        ScoreMode mode = (ScoreMode)PlayManager.Instance.CurrentBattleMode!;
        return (double)mode.TotalScore / BattleRules.MostHarm(power, mode.GetTurnLimit());
    }
}
