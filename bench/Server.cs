using Cairnwake.Engine;
using Cairnwake.LocalServices;

namespace Cairnwake.Bench;

/// <summary>The local game server, as somebody who has nearly everything waits for it.</summary>
static class Server
{
    [Figure("the server's answer to a veteran", "ms")]
    public static double Answer() => Run(ask => ask("/session_check.php", []));

    [Figure("the server's answer to a veteran who changes something", "ms")]
    public static double Change()
    {
        int times = 0;
        return Run(ask => ask("/user/update_user_setting.php", [("comment", $"{times++}")]));
    }

    static double Run(Action<Func<string, (string Name, string Value)[], string>> request)
    {
        using LocalHost host = LocalHost.Start(new LocalHostOptions { ContentFolder = Path.GetFullPath("build/content") });
        host.Game.MakesVeterans = true;
        using HttpClient client = new() { BaseAddress = new Uri(host.Address) };
        Json account = Json.Parse(Ask("/accounts/guest"));
        Ask("/server_join.php");
        if (Ask("/user/login.php", ("authId", account["userId"].Text!), ("authToken", account["token"].Text!)).Length < 10_000)
            throw new InvalidOperationException("The login was refused");
        return Measure.Time(() => request(Ask));

        string Ask(string script, params (string Name, string Value)[] fields)
        {
            using FormUrlEncodedContent form = new([.. fields.Select(field => KeyValuePair.Create(field.Name, field.Value)), KeyValuePair.Create("packetSeedVal", $"{Guid.NewGuid()}")]);
            using HttpResponseMessage answer = client.PostAsync(script, form).Result.EnsureSuccessStatusCode();
            return answer.Content.ReadAsStringAsync().Result;
        }
    }
}
