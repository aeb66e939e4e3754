namespace Cairnwake.LocalServices;

public sealed partial class Player
{
    [Unsent]
    public RaidRecord raid = new();
}

/// <summary>What a player has done in the raids of a week.</summary>
public sealed class RaidRecord
{
    public DateTime endDate;
    public int score, tries;

    /// <summary>The heroes who were there, by their index. Nobody goes twice in a week.</summary>
    public List<int> heroes = [];

    /// <summary>The highest level that was won against each boss. It outlasts the week.</summary>
    public Dictionary<int, int> highLvl = [];
}

/// <summary>Guilds fight another boss each week.</summary>
sealed class RaidScripts : Scripts
{
    [Script("/guild/enter_raid_lobby.php")]
    void Enter()
    {
        Guild own = OwnGuild;
        int boss = GuildRaidManager.Instance.GetTypeOfWeek(Now);
        RaidRecord raid = Player.raid;
        DateTime end = Player.NextMonday(Now);
        if (raid.endDate != end)
            (raid.endDate, raid.score, raid.tries, raid.heroes) = (end, 0, 0, []);
        Tell("raidType", boss);
        Tell("GRInitTime", end);
        Tell("enterHighLvl", raid.highLvl.GetValueOrDefault(boss));
        Tell("enterCharIds", string.Join(';', raid.heroes));
        Tell("retryCnt", raid.tries);

        if (Flag("isMemberRank"))
        {
            TellRanks("GRMRInfo", MembersOf(own).Where(player => player.raid.endDate == end), player => player.raid.score, (rank, player, score) =>
                new { rank, player.faceId, player.borderId, player.lvl, player.name, score, charIds = string.Join(';', player.raid.heroes) });
            return;
        }
        MeetNeighbours();
        Dictionary<int, int> scores = Data.Numbers<Player>("data->>'guildId', sum(data->>'$.raid.score')", "where data->>'guildId' > 0 and data->>'$.raid.endDate' = $0 group by 1", $"{end:yyyy-MM-dd HH:mm:ss}")
            .ToDictionary(row => row[0], row => row[1]);
        TellRanks("GRGRInfo", Data.All<Guild>(), guild => scores.GetValueOrDefault(guild.id), (rank, guild, score) =>
            new { rank, bgColorType = guild.bgColor, markType = guild.mark, guild.lvl, guild.name, score });
    }

    /// <summary>Those with a score, the best first. The game says that there is nobody when the list isn't there.</summary>
    void TellRanks<T>(string member, IEnumerable<T> all, Func<T, int> scoreOf, Func<int, T, int, object> row)
    {
        object[] rows = [.. all.Select(one => (One: one, Score: scoreOf(one))).Where(ranked => ranked.Score > 0).OrderByDescending(ranked => ranked.Score)
            .Select((ranked, index) => row(index + 1, ranked.One, ranked.Score))];
        if (rows.Length > 0)
            Tell(member, rows);
    }
}
