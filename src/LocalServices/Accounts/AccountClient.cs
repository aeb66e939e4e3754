using System.Net;
using System.Text.Json;

namespace Cairnwake.LocalServices;

/// <summary>
/// The account service as the game sees it. The user stays signed in from one start to the next, and a guest who signed
/// out comes back to the same account; so does this machine's guest when the settings are lost, for they hold the key.
/// A key that is refused is kept: whoever runs the server may bring back an older file, in which it is good again.
/// </summary>
public sealed class AccountClient : IAccounts
{
    const string UserKey = "account", GuestKey = "guestAccount", FormerKey = "formerGuestAccounts";
    const int MostFormer = 9;

    readonly World world;
    readonly string address, houseKey;

    public AccountClient(World world, string hostAddress, string houseKey)
    {
        (this.world, this.houseKey) = (world, world.Settings.IsLasting ? houseKey : "");
        address = hostAddress + "/accounts/";
        User = Read(world.Settings.Text(UserKey));
    }

    public AccountUser? User { get; private set; }

    public async Task SignInAnonymously()
    {
        world.Settings.Refresh();
        string key = world.Settings.Text(GuestKey);
        string[] known = [key, .. world.Settings.Text(FormerKey).Split('\n')];
        string? good = null;
        foreach (string one in known)
            if (good is null && await IsGood(one))
                good = one;
        if (good == key)
            return;
        if (good is null)
            await Ask("guest");
        string own = good ?? world.Settings.Text(UserKey);
        if (world.Settings.SetIfStill(GuestKey, key, own) != own)
            await SignInAnonymously(); // Another window's newcomer was first: both play with that account.
        else
            world.Settings.Set(FormerKey, string.Join('\n', known.Where(one => one.Length > 0 && one != own).Take(MostFormer)));
    }

    /// <summary>Signs in with the key of a guest, if that is still one.</summary>
    async Task<bool> IsGood(string key)
    {
        if (Read(key) is not { } guest)
            return false;
        try
        {
            await Ask("again", guest);
            return User!.IsAnonymous;
        }
        catch (UnauthorizedAccessException)
        {
            return false;
        }
    }

    public Task SignIn(Credential credential) => Ask("sign_in", null, credential);

    public Task Link(Credential credential) => Ask("link", User, credential);

    public Task Unlink(string providerId) => Ask("unlink", User, new Credential(providerId, ""));

    public void SignOut()
    {
        User = null;
        world.Settings.Delete(UserKey);
    }

    async Task Ask(string deed, AccountUser? user = null, Credential? credential = null)
    {
        WebCall call = world.Web.Post(address + deed, new Dictionary<string, string>
        {
            ["house"] = houseKey,
            ["userId"] = user?.Id ?? "",
            ["token"] = user?.Token ?? "",
            ["providerId"] = credential?.ProviderId ?? "",
            ["code"] = credential?.Code ?? "",
        }, limit: TimeSpan.FromSeconds(15));
        await call.Over;
        if (call.Status == 403)
            throw new UnauthorizedAccessException($"The account service refuses to {deed}");
        if (call.Status == 429)
            throw new HttpRequestException("The account service has had too many newcomers", null, HttpStatusCode.TooManyRequests);
        User = (call.IsSuccess ? Read(call.Text) : null) ?? throw new IOException($"The account service gave no answer: {call.Error?.Message ?? $"{call.Status}"}");
        world.Settings.Set(UserKey, call.Text);
    }

    /// <summary>None for a text that names no user.</summary>
    static AccountUser? Read(string text)
    {
        try
        {
            Json json = Json.Parse(text);
            string[] providers = [.. json["providerIds"].Select(id => id.Text ?? "")];
            return json["userId"].Text is { Length: > 0 } id ? new AccountUser(id, json["token"].Text ?? "", providers.Length == 0, providers) : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
