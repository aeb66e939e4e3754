namespace Cairnwake.Game;

/// <summary>
/// The outside services that the game uses, each behind a small interface. Whoever starts the program puts them in; a
/// world without one has a service at which nobody is ever signed in.
/// </summary>
public sealed class Services
{
    static readonly PerWorld<Services> current = new(() => new Services());

    public static Services Current => current.Value;

    public IAccounts Accounts { get; set; } = new NoAccounts();

    /// <summary>Count by its name what players do: the one for those who make the game, the other for a social network.</summary>
    public Action<string> Analytics { get; set; } = _ => { };
    public Action<string> SocialAnalytics { get; set; } = _ => { };

    /// <summary>Asks the player for a review in the platform's own way, which may fail.</summary>
    public Func<Task> Review { get; set; } = () => Task.CompletedTask;
}

/// <summary>
/// Keeps accounts, anonymous ones and such that an outside provider vouches for. Its tasks end cancelled, failed or
/// completed, and <see cref="User"/> has changed by then.
/// </summary>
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

sealed class NoAccounts : IAccounts
{
    public AccountUser? User => null;
    public Task SignInAnonymously() => Refuse();
    public Task SignIn(Credential credential) => Refuse();
    public Task Link(Credential credential) => Refuse();
    public Task Unlink(string providerId) => Refuse();
    public void SignOut() { }

    static Task Refuse() => Task.FromException(new InvalidOperationException("There is no account service"));
}
