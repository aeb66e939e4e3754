namespace WebMassage;

/// <summary>Shows the guild's raid with one of its rankings; <paramref name="IsInIt"/> opens it anew.</summary>
public sealed class GUILD_RAID(TabGuildRaidRank.eTYPE type, bool IsInIt) : PacketBase
{
    public override void Send() => Post("/guild/enter_raid_lobby.php", new Form { { "isMemberRank", type == TabGuildRaidRank.eTYPE.eMEMBER } });

    public override void Recv(WebCall resp, Json json)
    {
        MergeUser(json);
        Screens.LoadGuildRaid(json, IsInIt);
    }
}

public sealed class ENTER_GR(TeamInfo? enterTeamInfo, GuildRaidInfo guildRaidInfo) : BattleEntry(new GuildRaidGoal(guildRaidInfo), enterTeamInfo, "GRInfo")
{
    public override void Send()
    {
        Form form = new() { { "enterGRId", guildRaidInfo.ID } };
        if (HasTeam)
            AddTeam(form);
        Post("/guild/enter_raid.php", form);
    }
}
