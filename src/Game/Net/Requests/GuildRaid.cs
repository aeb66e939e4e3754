namespace WebMassage;

/// <summary>The guild's raid, with one of its rankings.</summary>
public sealed class GUILD_RAID(TabGuildRaidRank.eTYPE type) : PacketBase
{
    public override void Send() => Post("/guild/enter_raid_lobby.php", new Form { { "isMemberRank", type == TabGuildRaidRank.eTYPE.eMEMBER } });

    public override void Recv(WebCall resp, Json json) => MergeUser(json);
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

/// <summary>Tells how much harm was done to the boss, and how it ended. The lobby then begins with the level that has been reached.</summary>
public sealed class CLEAR_GR(int score, CLEAR_GR.eEND_TYPE endType) : ScoreResult("/guild/clear_raid.php", score, endType is eEND_TYPE.eREWARD or eEND_TYPE.eGAME_OVER, endType == eEND_TYPE.eEND_HOME)
{
    /// <summary>The boss has fallen; the heroes or the time; or the player leaves, for the guild or for the town.</summary>
    public enum eEND_TYPE { eREWARD, eGAME_OVER, eEND_STAGE, eEND_HOME }

    protected override void AddMore(Form form)
    {
        base.AddMore(form);
        form.Add("endType", (int)endType);
        form.Add("playHistory", HistoryManager.Instance.ToJson());
    }

    public override void Recv(WebCall resp, Json json)
    {
        if (PlayManager.Instance.selectGRInfo is { } raid && json.Has("updateGREnterLvl"))
            OptionManager.Instance.Save(GuildRaidManager.LvlOption(raid.Type), Math.Min(json["updateGREnterLvl"].Int, GuildRaidManager.MaxLvl), true);
        base.Recv(resp, json);
    }
}
