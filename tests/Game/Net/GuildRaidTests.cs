/*
 * Checks what the server answers about a guild's raid by sending requests and reading the JSON in
 * Answer. Frames moves the clock forward, so one test can look at guilds after seventeen days and
 * the other can cross from one raid week into the next. Scores are written straight into the
 * stored records through Change, and a later request must bring them back as ranks. The steps
 * within each test build on one another, so their order matters.
 */
using Cairnwake.LocalServices;
using WebMassage;
using static Cairnwake.Game.TabGuildRaidRank.eTYPE;

namespace Cairnwake.Tests;

/// <summary>What the raid's window gets to show.</summary>
public sealed class GuildRaidTests : RequestTest
{
    public GuildRaidTests() : base(isVeteran: true) { }

    /// <summary>A world in which only one plays goes on: whoever joins a guild is not its master after a week, and there is somebody to raid against.</summary>
    [Fact]
    public void The_neighbours_live_on()
    {
        Frames(1, 17 * 24 * 60 * 60);
        // Read after the jump, since the dates below are measured from the new present.
        DateTime now = TimeManager.Instance.GetServerTime();
        Send(Hub.GuildUISet.Raid(eGUILD, false));
        Assert.Equal(3, Answer["GRGRInfo"].Count);
        Send(new GUILD_INFO(0));
        GuildInfo guild = new();
        guild.Parse(Answer["guildInfo"]);
        // The player is left out because nobody signed in for them during the jump; only the
        // others have to show recent dates.
        List<GuildMemberInfo> others = guild.ListMember.FindAll(member => member.UserId != UserInfo.Instance.id);
        Assert.True(guild.GetMaserInfo()!.lastLoginDate > now.AddDays(-1.01));
        Assert.All(others, member => Assert.InRange(member.lastLoginDate, now.AddDays(-5), now));
        Assert.Contains(others, member => member.attendDate > now.AddDays(-1));
        Send(new GUILD_HISTORY());
        Assert.Contains(Answer["historyInfo"], deed => deed["regDate"].Date > now.AddDays(-1));
    }

    [Fact]
    public void Guilds_and_their_members_are_ranked_for_a_week()
    {
        Send(Hub.GuildUISet.Raid(eMEMBER, true));
        int boss = Answer["raidType"].Int;
        DateTime end = Answer["GRInitTime"].Date;
        // A request for members brings their ranks and leaves out those of the guilds; further
        // down it is the other way round.
        Assert.Equal((new DateTime(2026, 1, 5), 8, false), (end, Answer["GRMRInfo"].Count, Answer.Has("GRGRInfo")));
        Change(player =>
        {
            (player.raid.guildId, player.raid.score, player.raid.tries, player.raid.heroes) = (player.guildId, 1_000_000, 2, [4, 12]);
            // The guild keeps a sum of its own beside the player's score, so both are raised by
            // the same amount.
            Host.Data.Find<Guild>(player.guildId)!.raidScore += 1_000_000;
            player.raid.highLvl[boss] = 7;
        });
        Send(Hub.GuildUISet.Raid(eMEMBER, false));
        Json first = Answer["GRMRInfo"][0];
        Assert.Equal((1, UserInfo.Instance.name, 1_000_000, "4;12"), (first["rank"].Int, first["name"].Text, first["score"].Int, first["charIds"].Text));
        Assert.Equal((7, "4;12", 2), (Answer["enterHighLvl"].Int, Answer["enterCharIds"].Text, Answer["retryCnt"].Int));
        Assert.True(IsSorted(Answer["GRMRInfo"]));

        Send(Hub.GuildUISet.Raid(eGUILD, false));
        Assert.Equal((3, UserInfo.Instance.guildInfo.Name, false), (Answer["GRGRInfo"].Count, Answer["GRGRInfo"][0]["name"].Text, Answer.Has("GRMRInfo")));
        Assert.True(IsSorted(Answer["GRGRInfo"]));

        // They don't go along to another guild.
        int own = Stored.guildId;
        // Only guildId changes here. The score still carries the old guild in raid.guildId, so it
        // must not show among the new guild's members.
        Change(player => player.guildId = Host.Data.All<Guild>().Find(guild => guild.id != own)!.id);
        Send(Hub.GuildUISet.Raid(eGUILD, false));
        Assert.Equal(UserInfo.Instance.guildInfo.Name, Answer["GRGRInfo"][0]["name"].Text);
        Send(Hub.GuildUISet.Raid(eMEMBER, false));
        Assert.DoesNotContain(Answer["GRMRInfo"], member => member["name"].Text == UserInfo.Instance.name);
        // Back home before the week turns, so that the empty values below come from the new week
        // and not from the change of guild.
        Change(player => player.guildId = own);

        Frames(1, 4 * 24 * 60 * 60);
        Send(Hub.GuildUISet.Raid(eGUILD, false));
        // Bosses take turns from 1 to 6: after 2 comes 3, and after 6 comes 6 % 6 + 1 = 1.
        Assert.Equal((boss % 6 + 1, end.AddDays(7), 0, "", 0),
            (Answer["raidType"].Int, Answer["GRInitTime"].Date, Answer["enterHighLvl"].Int, Answer["enterCharIds"].Text, Answer["retryCnt"].Int));
        Assert.True(Answer["GRGRInfo"].Sum(guild => guild["score"].Int) < 1_000_000); // of the new week alone

        Change(player => player.guildId = 0);
        Refused(Hub.GuildUISet.Raid(eMEMBER, true), "ERR_NO_GUILD");

        // Ranks must run 1, 2, 3 without a gap, and no score may be higher than the one before it;
        // equal scores pass. An empty list passes too, so the rows are counted or read separately.
        static bool IsSorted(Json ranks) => ranks.Select(row => row["rank"].Int).SequenceEqual(Enumerable.Range(1, ranks.Count))
            && ranks.Zip(ranks.Skip(1)).All(pair => pair.First["score"].Int >= pair.Second["score"].Int);
    }
}
