using Cairnwake.LocalServices;
using WebMassage;
using Player = Cairnwake.LocalServices.Player;

namespace Cairnwake.Tests;

/// <summary>A world in which only one plays goes on by itself.</summary>
public sealed class NeighbourTests() : RequestTest(isVeteran: true)
{
    static readonly TimeSpan Day = TimeSpan.FromDays(1);

    void Pass(TimeSpan time) => Frames(1, (float)time.TotalSeconds);

    /// <summary>Everybody's score and last visit, and the matches that anybody remembers.</summary>
    string Lives() => Host.Data.Turn(() => string.Join('\n', Host.Data.All<Player>().Select(player => $"{player.name} {player.arenaScore} {player.raid.score} {player.lastLoginDate}").Skip(1)
        .Concat(Host.Data.All<MatchRecord>().Select(match => $"{match.attackUserId} {match.matchUserId} {match.result} {match.regDate}"))));

    /// <summary>However often the player looks, it is the same for the same date.</summary>
    [Fact]
    public void A_week_goes_by_in_the_same_way_seen_or_not()
    {
        string there;
        using (NeighbourTests unseen = new())
        {
            unseen.Send(new ENTER_ARENA_LOBBY());
            unseen.Pass(6 * Day);
            unseen.Send(new ENTER_ARENA_LOBBY());
            there = unseen.Lives();
        }

        for (int i = 0; i < 12; i++)
        {
            Send(new ENTER_ARENA_LOBBY());
            Pass(Day / 2);
        }
        Send(new ENTER_ARENA_LOBBY());
        Assert.Equal(there, Lives());
    }

    /// <summary>Everybody begins without points, and who loses stays there.</summary>
    [Fact]
    public void A_season_without_a_victory_is_paid_as_well()
    {
        Send(new ENTER_ARENA_LOBBY());
        Change(player => (player.arenaScore, player.arenaLose, player.arenaAttacks) = (0, ArenaRules.MatchesForReward, ArenaRules.MatchesForReward));
        Pass(7 * Day);
        Send(new ENTER_ARENA_LOBBY());
        Assert.Equal((true, 0, 0), (Answer.Has("seasonRewardInfo"), Answer["rankUserInfo"]["playCnt"].Int, Answer["rankUserInfo"]["lose"].Int));
    }

    /// <summary>Two weeks: some have attacked the player's defence, others stand elsewhere, and each season is paid once.</summary>
    [Fact]
    public void The_arena_has_its_seasons()
    {
        Send(new ENTER_ARENA_LOBBY());
        int score = Stored.arenaScore;
        Change(player => player.arenaAttacks = ArenaRules.MatchesForReward);
        List<int> attacked = [], paid = [];
        for (int day = 1; day <= 14; day++)
        {
            Pass(Day);
            int cash = Stored.cash;
            Send(new ENTER_ARENA_LOBBY());
            attacked.Add(Answer["matchInfo"].Count);
            if (!Answer.Has("seasonRewardInfo"))
                continue;
            paid.Add(day);
            Assert.Equal((1, 1000), (Answer["seasonRewardInfo"]["type"].Int, Stored.cash - cash)); // nobody comes near a veteran
        }
        Assert.Equal([4], paid); // on Monday; then the player did not attack any more
        Assert.InRange(attacked[^1], 1, 30);
        Assert.True(Stored.arenaScore < score && Stored.arenaScore > 1000);
        List<Player> neighbours = Host.Data.Turn(() => Host.Data.All<Player>().FindAll(player => player.account.StartsWith("neighbour")));
        Assert.True(neighbours.Average(player => player.arenaScore) is > 700 and < 1500, $"{neighbours.Average(player => player.arenaScore)}");
        Assert.True(neighbours.Skip(12).Average(player => player.arenaScore) > neighbours.Take(12).Average(player => player.arenaScore) + 200);
    }
}
