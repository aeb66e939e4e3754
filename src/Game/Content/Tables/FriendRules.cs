namespace Cairnwake.Game;

/// <summary>What holds among friends.</summary>
public static class FriendRules
{
    public const int MostFriends = 50;

    /// <summary>A point is worth so many tokens, to who sends it and to who gets it.</summary>
    public const int TokensOfPoint = 10;

    /// <summary>Whoever has brought somebody to the game gets so much each time that the other one has risen by ten levels.</summary>
    public const int CashOfReward = 50;
    const int LevelsToReward = 10, MostRewards = 5;

    public static int Rewards(int lvl) => Math.Min(MostRewards, lvl / LevelsToReward);

    /// <summary>Whoever comes at about the same time each day can send one each day.</summary>
    public static DateTime NextPoint(DateTime sent) => sent.AddHours(20);
}
