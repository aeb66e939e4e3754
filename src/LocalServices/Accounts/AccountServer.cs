using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.Http;

namespace Cairnwake.LocalServices;

/// <summary>An account. Providers that vouch for it are kept as "provider:who"; without one it is anonymous.</summary>
sealed class Account : Record
{
    public string userId = "", token = "";
    public List<string> links = [];

    /// <summary>The guest of this machine, who finds the way back also without a key.</summary>
    public bool isOfHouse;

    protected internal override string? Key => userId;
}

/// <summary>
/// Keeps the accounts, and tells other servers whether a token belongs to one. Only at home it believes the game who vouches
/// for the player, and who the guest of the house is; anywhere else there are guests, each with a key.
/// </summary>
public sealed class AccountServer(Database data, bool isOpen = false)
{
    /// <summary>Only the game in this process knows it, and it is another one after each start.</summary>
    internal string HouseKey { get; } = RandomNumberGenerator.GetHexString(32);

    public bool IsValid(string userId, string token) =>
        data.Find<Account>(userId) is { } account && CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(account.token), Encoding.UTF8.GetBytes(token));

    /// <summary>Somebody vouches for it.</summary>
    public bool IsLinked(string userId) => data.Find<Account>(userId) is { links.Count: > 0 };

    /// <summary>The account is gone for good, and nobody can sign in to it any more.</summary>
    public void Delete(string userId)
    {
        if (data.Find<Account>(userId) is { } account)
            data.Delete(account);
    }

    internal async Task Answer(HttpContext context, string? deed)
    {
        if (await context.ReadForm() is not { } form)
            return;
        string link = $"{form["providerId"]}:{form["code"]}";
        Account? account = await data.TurnInLine(() => deed switch
        {
            "/again" => Own(),
            "/guest" when isOpen || form["house"] != HouseKey => data.Add(NewAccount()),
            "/guest" => OfHouse() ?? data.Add(NewAccount(isOfHouse: true)),
            _ when isOpen => null,
            "/sign_in" => Linked(link) ?? data.Add(NewAccount(links: link)),
            "/link" when Linked(link) is null && Own() is { } own => Change(own, links => links.Add(link)),
            "/unlink" when Own() is { } own => Change(own, links => links.RemoveAll(one => one.StartsWith($"{form["providerId"]}:", StringComparison.Ordinal))),
            _ => null,
        });
        if (account is null)
            context.Response.StatusCode = StatusCodes.Status403Forbidden;
        else
            await context.Response.WriteAsync(Wire.Send(new { account.userId, account.token, providerIds = account.links.Select(one => one.Split(':')[0]) })!.ToJsonString());

        Account? Own() => IsValid($"{form["userId"]}", $"{form["token"]}") ? data.Find<Account>($"{form["userId"]}") : null;
    }

    static Account NewAccount(bool isOfHouse = false, params List<string> links) =>
        new() { isOfHouse = isOfHouse, userId = RandomNumberGenerator.GetString("abcdefghijklmnopqrstuvwxyz0123456789", 28), token = RandomNumberGenerator.GetHexString(32), links = links };

    Account? OfHouse() => data.Where<Account>("data->>'isOfHouse' = 1").Find(account => account.links.Count == 0);

    static Account Change(Account account, Action<List<string>> change)
    {
        change(account.links);
        return account;
    }

    Account? Linked(string link) => data.All<Account>().Find(account => account.links.Contains(link));
}
