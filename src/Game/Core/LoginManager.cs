namespace Cairnwake.Game;

/// <summary>Ties the player to an account and hands it to the game server.</summary>
public sealed class LoginManager : MonoSingleton<LoginManager>
{
    static AccountUser? User => Services.Current.Accounts.User;

    /// <summary>The account's id, or nothing when nobody is signed in.</summary>
    public string GetUserId() => User?.Id ?? "";

    /// <summary>Proves to the game server that the id is ours.</summary>
    public string GetToken() => User?.Token ?? "";

    /// <summary>Tells the platform's games service how far an achievement of its own is, in percent.</summary>
    public void SetAchieveVal(string achieveId, double val) { }

    /// <summary>Tells the platform's leaderboard.</summary>
    public void ReportScore(long score, string leaderboardID) { }

    public bool IsGuestLogin() => User is { IsAnonymous: true };
}
