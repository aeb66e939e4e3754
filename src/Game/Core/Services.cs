namespace Cairnwake.Game;

/// <summary>
/// The outside services that the game uses, each behind a small interface. Whoever starts the program puts them in; in a
/// world without them nobody can sign in or buy, and what is reported to them goes nowhere. Their tasks end cancelled,
/// failed or completed, and everything that they call back happens inside of a frame.
/// </summary>
public sealed class Services
{
    static readonly PerWorld<Services> current = new(() => new Services());

    public static Services Current => current.Value;

    public IAccounts Accounts { get; set; } = NoService.Instance;
    public IPlatformGames Games { get; set; } = NoService.Instance;
    public ISocialClient Social { get; set; } = NoService.Instance;
    public IMessaging Messaging { get; set; } = NoService.Instance;
    public IReminders Reminders { get; set; } = NoService.Instance;
    public IStore Store { get; set; } = NoService.Instance;

    /// <summary>
    /// All of them run on this machine for this player alone, but perhaps for the game server. Then nobody is asked whether to
    /// download anything, or as whom to play.
    /// </summary>
    public bool IsLocal { get; set; }

    /// <summary>The server on which others play, too, as the player calls it; empty at home.</summary>
    public string ServerName { get; set; } = "";

    /// <summary>Where the heroes live, for texts that tell it.</summary>
    public string Home => ServerName.Length > 0 ? ServerName : TextManager.Instance.GetClientInternalText("THIS_MACHINE");

    /// <summary>Asks the player for a review in the platform's own way. None where there is nobody to read one.</summary>
    public Func<Task>? Review { get; set; }
}

/// <summary>Keeps accounts, anonymous ones and such that an outside provider vouches for.</summary>
public interface IAccounts
{
    /// <summary>Who is signed in on this device, also after a restart.</summary>
    AccountUser? User { get; }

    Task SignInAnonymously();
    Task SignIn(Credential credential);

    /// <summary>Lets the provider vouch for the user who is signed in.</summary>
    Task Link(Credential credential);

    Task Unlink(string providerId);
    void SignOut();
}

/// <summary>A user of the account service. The token proves to other servers that it is really this one.</summary>
public sealed record AccountUser(string Id, string Token, bool IsAnonymous, IReadOnlyList<string> ProviderIds);

/// <summary>What a provider gave to prove who somebody is.</summary>
public sealed record Credential(string ProviderId, string Code);

/// <summary>The platform's own service for players of all its games.</summary>
public interface IPlatformGames
{
    bool IsSignedIn { get; }

    Task SignIn(bool canAskPlayer);
    void SignOut();

    /// <summary>A code by which the account service believes who the player is.</summary>
    Task<string> GetServerCode();

    void ShowAchievements();
    void ShowLeaderboards();
    Task ReportScore(long score, string leaderboardId);
    void ReportAchievement(string achievementId, double percent);
}

/// <summary>The client of a social network.</summary>
public interface ISocialClient
{
    bool IsReady { get; }

    /// <summary>Begins its work; the game is told when the client hides it behind screens of its own, and shows it again.</summary>
    void Start(Action<bool> gameShown);

    /// <summary>The player is here.</summary>
    void Activate();

    /// <summary>Gives a code for the account service; nothing if the player went back without a choice.</summary>
    Task<string> SignIn(params string[] permissions);

    void SignOut();
    void Count(string eventName);
}

/// <summary>Push messages by topic, counts of what players do, and reports of crashes.</summary>
public interface IMessaging
{
    /// <summary>Whether it can be used here; one that cannot may be repaired by asking.</summary>
    Task<bool> Check();

    void Subscribe(string topic, bool isOn);
    void Count(string eventName);
    void KnowPlayer(string id);
}

/// <summary>Notices of the system while the game is not in front.</summary>
public interface IReminders
{
    /// <summary>Begins anew: what was scheduled before is dropped.</summary>
    void Start();

    void Schedule(int seconds, string title, string text);
}

/// <summary>
/// Sells goods for real money. A purchase stays open until it is confirmed; one that is still open from an earlier run is
/// told again after the start.
/// </summary>
public interface IStore
{
    bool IsReady { get; }

    /// <summary>False where everything is a gift.</summary>
    bool TakesMoney { get; }

    /// <summary>Begins its work with these products; the task ends when it is ready.</summary>
    Task Start(IEnumerable<string> productIds, IStoreListener listener);

    /// <summary>The price as the player reads it, or none for what is not for sale.</summary>
    string? PriceOf(string productId);

    void Buy(string productId);

    /// <summary>The goods have come for this receipt.</summary>
    void Confirm(string productId, string receipt);
}

/// <summary>Hears what became of purchases.</summary>
public interface IStoreListener
{
    void Bought(string productId, string receipt);
    void Failed(string productId, string reason);
}

/// <summary>Stands for every service that is not there.</summary>
sealed class NoService : IAccounts, IPlatformGames, ISocialClient, IMessaging, IReminders, IStore
{
    public static readonly NoService Instance = new();

    AccountUser? IAccounts.User => null;
    Task IAccounts.SignInAnonymously() => Refuse<bool>();
    Task IAccounts.SignIn(Credential credential) => Refuse<bool>();
    Task IAccounts.Link(Credential credential) => Refuse<bool>();
    Task IAccounts.Unlink(string providerId) => Refuse<bool>();
    void IAccounts.SignOut() { }

    bool IPlatformGames.IsSignedIn => false;
    Task IPlatformGames.SignIn(bool canAskPlayer) => Refuse<bool>();
    void IPlatformGames.SignOut() { }
    Task<string> IPlatformGames.GetServerCode() => Refuse<string>();
    void IPlatformGames.ShowAchievements() { }
    void IPlatformGames.ShowLeaderboards() { }
    Task IPlatformGames.ReportScore(long score, string leaderboardId) => Refuse<bool>();
    void IPlatformGames.ReportAchievement(string achievementId, double percent) { }

    bool ISocialClient.IsReady => false;
    void ISocialClient.Start(Action<bool> gameShown) { }
    void ISocialClient.Activate() { }
    Task<string> ISocialClient.SignIn(params string[] permissions) => Refuse<string>();
    void ISocialClient.SignOut() { }
    void ISocialClient.Count(string eventName) { }

    Task<bool> IMessaging.Check() => Task.FromResult(false);
    void IMessaging.Subscribe(string topic, bool isOn) { }
    void IMessaging.Count(string eventName) { }
    void IMessaging.KnowPlayer(string id) { }

    void IReminders.Start() { }
    void IReminders.Schedule(int seconds, string title, string text) { }

    bool IStore.IsReady => false;
    bool IStore.TakesMoney => true;
    Task IStore.Start(IEnumerable<string> productIds, IStoreListener listener) => Refuse<bool>();
    string? IStore.PriceOf(string productId) => null;
    void IStore.Buy(string productId) { }
    void IStore.Confirm(string productId, string receipt) { }

    static Task<T> Refuse<T>() => Task.FromException<T>(new InvalidOperationException("This service is not there"));
}
