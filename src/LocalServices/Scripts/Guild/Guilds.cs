using System.Text.Json.Nodes;

namespace Cairnwake.LocalServices;

public sealed partial class Player
{
    /// <summary>0 for none.</summary>
    [Unsent]
    public int guildId;

    /// <summary>A <see cref="GuildMemberInfo.eCLASS"/>.</summary>
    [Unsent]
    public int guildClass;

    [Unsent]
    public DateTime guildRegDate, guildAttendDate;
}

/// <summary>A guild. Its members are the players who name it.</summary>
public sealed class Guild : Record
{
    public string name = "", comment = "", noti = "";
    public int mark = 1, bgColor = 1, lvl = 1, exp, skillPoint, isAtOnceJoin;
    public int[] skillLvl = new int[4];
    public DateTime regDate;
}

sealed class GuildScripts : Scripts
{
    const int Member = 1, MostListed = 20;

    /// <summary>Whoever has no guild sees those that there are.</summary>
    [Script("/guild/enter_lobby.php")]
    void Enter()
    {
        if (Data.Find<Guild>(Player.guildId) is { } own)
        {
            Tell("lobbyType", Member);
            Tell("guildInfo", AllAbout(own));
            return;
        }
        Everybody(); // the neighbours have founded the first ones
        Tell("lobbyType", 0);
        Tell("guildInfo", Data.All<Guild>().OrderByDescending(guild => guild.lvl).Take(MostListed).Select(AllAbout));
    }

    [Script("/guild/info.php")]
    void Look() => Tell("guildInfo", AllAbout(Data.Find<Guild>(Int("guildId") is not 0 and var asked ? asked : Player.guildId) ?? throw new Refusal("ERR_NO_GUILD")));
}

public abstract partial class Scripts
{
    const int MostGuildMembers = 30;

    /// <summary>Adds the player's guild, if there is one, to a row of a list of players.</summary>
    protected JsonNode WithGuild(Player player, object row)
    {
        JsonNode told = Wire.Send(row)!;
        if (Data.Find<Guild>(player.guildId) is { } guild)
            (told["guildId"], told["guildName"], told["guildLvl"], told["guildMark"], told["guildBgColor"]) = (guild.id, guild.name, guild.lvl, guild.mark, guild.bgColor);
        return told;
    }

    /// <summary>A guild with its members, as the game reads it.</summary>
    protected object AllAbout(Guild guild)
    {
        List<Player> members = Data.All<Player>().FindAll(player => player.guildId == guild.id);
        return new
        {
            guild.id, guild.name, guild.mark, guild.bgColor, guild.regDate, guild.comment, guild.noti, guild.lvl, guild.exp, guild.isAtOnceJoin, guild.skillLvl, guild.skillPoint,
            memberCnt = members.Count, maxMemCnt = MostGuildMembers,
            masterUserId = members.Find(member => member.guildClass == (int)GuildMemberInfo.eCLASS.eMASTER)?.id ?? 0,
            memberInfo = members.Select(member => new
            {
                userId = member.id, member.name, member.lvl, member.faceId, member.borderId, member.lastLoginDate,
                @class = member.guildClass, regDate = member.guildRegDate, attendDate = member.guildAttendDate,
            }),
        };
    }
}
