/*
 * Times the local game server over HTTP, each request from sending the form to having read the
 * whole answer. Visit starts a host, signs in a guest as a veteran and hands over a function that
 * asks one script. Run gives a single request to Measure.Time, while Longest fills the database
 * through Throng, moves the host's clock on and keeps the slowest of many single answers. Each
 * figure has a host of its own, which ends with its visit.
 */
using System.Diagnostics;
using System.Text.Json;
using Cairnwake.Engine;
using Cairnwake.Game;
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
        // Each request carries another number, so the comment differs from the one sent before and
        // there is something to change.
        int times = 0;
        return Run(ask => ask("/user/update_user_setting.php", [("comment", $"{times++}")]));
    }

    /// <summary>One waits for whatever all others want to know, on the last day of a season and on the first of the next.</summary>
    [Figure("the slowest of the server's answers among 10,000 players", "ms")]
    public static double Longest()
    {
        string folder = Directory.CreateTempSubdirectory("cairnwake-").FullName;
        // The host reads this variable through Now, so the loop moves the server's clock by moving
        // it. Twelve steps of 1.1 hours lead from Sunday 22:00 over 23:06 and Monday 0:12 to
        // 10:06.
        DateTime now = new(2026, 1, 4, 22, 0, 0); // a Sunday
        try
        {
            double longest = 0;
            Visit(new LocalHostOptions { ContentFolder = Path.GetFullPath("build/content"), DataFile = Path.Combine(folder, "players.db"), Now = () => now }, (host, ask) =>
            {
                Throng(host.Data, 10_000);
                for (int hour = 0; hour < 12; hour++, now = now.AddHours(1.1))
                    foreach (string request in Looks)
                    {
                        string[] words = request.Split(' ');
                        long start = Stopwatch.GetTimestamp();
                        ask(words[0], [.. words.Skip(1).Select(field => (field.Split('=')[0], field.Split('=')[1]))]);
                        // No mean and no second try: 19 requests at 12 hours make 228 answers, and
                        // the slowest alone decides.
                        longest = Math.Max(longest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
                    }
            });
            return longest;
        }
        finally
        {
            // Visit has disposed of the host by now, even after an exception.
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>
    /// A script, then its fields, split at spaces and equals signs, so no value may hold either.
    /// The login has none here because Ask adds them.
    /// </summary>
    static readonly string[] Looks =
    [
        "/server_join.php", "/user/login.php", "/user/enter_lobby.php", "/arena/enter_lobby.php", "/arena/load_duelist.php", "/arena/load_rank.php arenaRankType=1", "/arena/load_rank.php arenaRankType=1 upOrDoown=1 endIndex=9000",
        "/user/user_ranking.php rankingType1=1 rankingType2=1", "/guild/enter_lobby.php", "/guild/list.php", "/guild/list.php searchFindGuildName=39", "/guild/enter_raid_lobby.php", "/guild/enter_raid_lobby.php isMemberRank=1",
        "/friend/find_user.php findUserName=nobody", "/friend/recommend_list.php", "/friend/friend_list.php", "/user/user_name_overlap.php userName=Ada", "/guild/guild_name_overlap.php guildName=Ada", "/session_check.php",
    ];

    /// <summary>Fills the server with players like the neighbours, who are from beginners to masters, in guilds of 25.</summary>
    static void Throng(Database data, int count)
    {
        // Players are copied by way of JSON, which would leave out public fields without
        // IncludeFields.
        JsonSerializerOptions fields = new() { IncludeFields = true, IgnoreReadOnlyProperties = true };
        string[] models = data.Turn(() => data.All<Player>().Select(player => JsonSerializer.Serialize(player, fields)).ToArray());
        // One turn of the database for each thousand, so the count is rounded up: 1,500 would add
        // 2,000 players.
        for (int from = 0; from < count; from += 1000)
            data.Turn(() =>
            {
                int guild = 0;
                for (int i = from; i < from + 1000; i++)
                {
                    // Batches start at a multiple of 25, so guild is set before its first use.
                    // 10,000 players make 400 guilds.
                    if (i % 25 == 0)
                        guild = data.Add(new Guild { name = $"guild {i}", isAtOnceJoin = i % 2 }).id;
                    Player player = JsonSerializer.Deserialize<Player>(models[i % models.Length], fields)!;
                    (player.id, player.account, player.name, player.guildId, player.guildClass) = (0, $"{i}", $"player {i}", guild, (int)(i % 25 == 0 ? GuildMemberInfo.eCLASS.eMASTER : GuildMemberInfo.eCLASS.eBEGINNER));
                    // Adds 0 to 399 points, as copies of one model would otherwise all have the
                    // same score.
                    player.arenaScore += i % 400;
                    data.Add(player);
                }
                return true;
            });
    }

    /// <summary>
    /// Starting the host and signing in stay outside the measured time.
    /// </summary>
    static double Run(Action<Func<string, (string Name, string Value)[], string>> request)
    {
        double time = 0;
        Visit(new LocalHostOptions { ContentFolder = Path.GetFullPath("build/content") }, (_, ask) => time = Measure.Time(() => request(ask)));
        return time;
    }

    static void Visit(LocalHostOptions options, Action<LocalHost, Func<string, (string Name, string Value)[], string>> visit)
    {
        using LocalHost host = LocalHost.Start(options);
        host.Game.MakesVeterans = true;
        using HttpClient client = new() { BaseAddress = new Uri(host.Address) };
        // Ask captures this variable, so C# wants it assigned before the first call; only the
        // login looks into it.
        Json account = default;
        account = Json.Parse(Ask("/accounts/guest")); // which reads it already
        Ask("/server_join.php");
        // A short answer counts as a refusal, lest the figures time error replies.
        if (Ask("/user/login.php").Length < 10_000)
            throw new InvalidOperationException("The login was refused");
        visit(host, Ask);

        // Blocks until the answer is read, and throws on a status other than success.
        string Ask(string script, params (string Name, string Value)[] fields)
        {
            if (script == "/user/login.php")
                fields = [("authId", account["userId"].Text!), ("authToken", account["token"].Text!)];
            using FormUrlEncodedContent form = new([.. fields.Select(field => KeyValuePair.Create(field.Name, field.Value)), KeyValuePair.Create("packetSeedVal", $"{Guid.NewGuid()}")]);
            using HttpResponseMessage answer = client.PostAsync(script, form).Result.EnsureSuccessStatusCode();
            return answer.Content.ReadAsStringAsync().Result;
        }
    }
}
