namespace Cairnwake.Game;

/// <summary>What holds in the arena beside its tables.</summary>
public static class ArenaRules
{
    /// <summary>How many opponents are offered, and for how long.</summary>
    public const int Duelists = 3;
    public static readonly TimeSpan DuelistsStay = TimeSpan.FromHours(1);

    /// <summary>Only who has gone in so often gets the reward of the season.</summary>
    public const int MatchesForReward = 10;

    /// <summary>The tokens of a match. A revenge brings some more.</summary>
    public const int TokensOfVictory = 10, TokensOfDefeat = 3, TokensOfRevenge = 5;

    /// <summary>Nobody has won in less time, at whatever speed.</summary>
    static readonly TimeSpan Shortest = TimeSpan.FromSeconds(5);

    /// <summary>Above that a new season takes back half of the score.</summary>
    const int Middle = 1000;

    public static bool CanBeWon(TimeSpan time, int turns) => (time < TimeSpan.Zero || time >= Shortest) && turns is >= 1 and <= MatchMode.TURN_LIMIT + 1;

    /// <summary>To win brings the more the stronger the other one is, and costs him the more.</summary>
    public static int Gain(int winner, int loser) => Math.Clamp(20 + (loser - winner) / 20, 5, 40);

    /// <summary>To lose costs less than it would have brought to win, and nobody falls below nothing.</summary>
    public static int Loss(int winner, int loser) => Math.Min(loser, Gain(winner, loser) * 2 / 3);

    /// <summary>From the third victory in a row on there is more of everything.</summary>
    public static int ForStreak(int streak) => Math.Clamp(streak - 2, 0, 5);

    public static int NextSeason(int score) => score <= Middle ? score : Middle + (score - Middle) / 2;
}
