using System.Text.Json;

namespace Cairnwake.LocalServices;

/// <summary>
/// The account service as the game sees it. The user stays signed in from one start to the next, and a guest who signed
/// out comes back to the same account; so does this machine's guest when the settings are lost, for they hold the key.
/// </summary>
public sealed class AccountClient : IAccounts
{
    const string UserKey = "account", GuestKey = "guestAccount";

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
        if (Read(key) is { } guest)
            try
            {
                await Ask("again", guest);
                if (User!.IsAnonymous)
                    return;
            }
            catch (UnauthorizedAccessException)
            {
                // It was deleted meanwhile.
            }
        await Ask("guest");
        string own = world.Settings.Text(UserKey);
        if (world.Settings.SetIfStill(GuestKey, key, own) != own)
            await SignInAnonymously(); // Another window's newcomer was first: both play with that account.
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
