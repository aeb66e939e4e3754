using static Cairnwake.Game.GuildMemberInfo.eCLASS;

namespace Cairnwake.LocalServices;

/// <summary>What neighbours do in guilds, and for them: those that they have brought along, and those that players found.</summary>
public abstract partial class Scripts
{
    /// <summary>So many come as soon as they hear of a new guild, and the others in the days after.</summary>
    const int FirstToCome = 2;

    /// <summary>The neighbours who have no guild at first, by their place among all.</summary>
    static readonly int[] Free = [7, 11, 19, 23];

    void LiveInGuild(Player neighbour, DateTime at, Chance chance)
    {
        if (Data.Find<Guild>(neighbour.guildId) is not { } guild)
        {
            LookForGuild(neighbour, at, chance);
            return;
        }
        if (GuildRules.IsDayOpen(at, neighbour.guildRegDate, neighbour.guildAttendDate))
            ComeBy(guild, neighbour, at);
        FollowLostMaster(neighbour, guild, at);
        if (neighbour.guildClass == (int)eMASTER)
            Lead(guild, at, chance);
    }

    /// <summary>The master may have given the account up. Players can follow as well, so neighbours do it only among themselves.</summary>
    void FollowLostMaster(Player neighbour, Guild guild, DateTime at)
    {
        if (LookAtMembers(guild).Exists(member => member.guildClass == (int)eMASTER || !member.IsNeighbour))
            return;
        neighbour.guildClass = (int)eMASTER;
        Remember(guild, GuildHistoryInfo.MSG_TYPE.eMASTER_CHANGE, neighbour.name, at);
    }

    /// <summary>Neighbours without a guild like those best that a player leads.</summary>
    void LookForGuild(Player neighbour, DateTime at, Chance chance)
    {
        List<int[]> led = Data.Numbers<Player>("data->>'guildId'", "where data->>'guildClass' = $0 and data->>'guildId' > 0 and not key glob 'neighbour *' order by id", (int)eMASTER);
        if (led.Count > 0 && Data.Find<Guild>(led[chance.Int(0, led.Count - 1)][0]) is { } guild && HasRoom(guild))
            AskToJoin(neighbour, guild, at);
    }

    void AskToJoin(Player neighbour, Guild guild, DateTime at)
    {
        if (guild.isAtOnceJoin == 1)
            Admit(neighbour, guild, eBEGINNER, at);
        else if (!Pleas(guild).Exists(plea => plea.playerId == neighbour.id))
            Data.Add(new GuildPlea { playerId = neighbour.id, guildId = guild.id, regDate = at });
    }

    /// <summary>The first neighbours hear of a new guild at once.</summary>
    protected void TellOfNewGuild(Guild guild)
    {
        MeetNeighbours();
        foreach (Player neighbour in Data.Where<Player>("key glob 'neighbour *' and data->>'guildId' is null order by id limit $0", FirstToCome))
            AskToJoin(neighbour, guild, Now);
    }

    /// <summary>A neighbour who leads a guild lets in whoever asks, and has it learn something when it can.</summary>
    void Lead(Guild guild, DateTime at, Chance chance)
    {
        foreach (GuildPlea plea in Pleas(guild))
            if (HasRoom(guild) && Data.Find<Player>(plea.playerId) is { guildId: 0 } player)
                Admit(player, guild, eBEGINNER, at);
        Learn(guild, chance.Int(1, guild.skillLvl.Length));
    }

    bool HasRoom(Guild guild) => LookAtMembers(guild).Count < GuildRules.MostMembers;

    /// <summary>The next level of a skill, if there is one and the points are enough.</summary>
    protected static bool Learn(Guild guild, int skill)
    {
        if (GuildSkillManager.Instance.GetSkillInfo((GuildSkillInfo.eSKILL_TYPE)skill)?.GetLvlInfo(guild.skillLvl[skill - 1] + 1) is not { } next || guild.skillPoint < next.NeedSkillPoint)
            return false;
        guild.skillPoint -= next.NeedSkillPoint;
        guild.skillLvl[skill - 1] = next.Lvl;
        return true;
    }
}
