namespace Cairnwake.LocalServices;

public sealed partial class Player
{
    [Unsent]
    public RaidRecord raid = new();

    /// <summary>Only what was won against the bosses outlasts the week.</summary>
    internal RaidRecord RaidOfWeek()
    {
        if (Today >= raid.endDate)
            raid = new() { endDate = NextMonday(Today), highLvl = raid.highLvl };
        return raid;
    }
}

/// <summary>What a player has done in the raids of a week.</summary>
public sealed class RaidRecord
{
    public DateTime endDate;
    public int tries;

    /// <summary>The points, and for which guild they were won.</summary>
    public int score, guildId;

    /// <summary>The heroes who were there, by their index. Nobody goes twice in a week.</summary>
    public List<int> heroes = [];

    /// <summary>The highest level that was won against each boss. It outlasts the week.</summary>
    public Dictionary<int, int> highLvl = [];

    /// <summary>The last try was given back.</summary>
    public bool isGivenBack;

    /// <summary>A game may die while the raid loads. So a try without an end is given back with its heroes, but not twice in a row, or nobody would tell of a defeat.</summary>
    internal void GiveBack(int[] raiders)
    {
        isGivenBack = !isGivenBack && raiders.All(heroes.Contains); // a new week may have begun
        if (!isGivenBack)
            return;
        tries--;
        heroes.RemoveAll(raiders.Contains);
    }

    /// <summary>Goes for this guild. What was won for another stays with that.</summary>
    internal void GoFor(int guild)
    {
        if (guildId != guild)
            (guildId, score) = (guild, 0);
    }
}

public sealed partial class Guild
{
    /// <summary>What the members of a week have won until its end, also those who are not here any more.</summary>
    public int raidScore;
    public DateTime raidEnd;
}

public abstract partial class Scripts
{
    /// <summary>What somebody wins in the raid belongs to the guild for which he went, also when he is sent away meanwhile.</summary>
    protected void CountForGuild(RaidRecord raid, int score)
    {
        raid.score += score;
        if (Data.Find<Guild>(raid.guildId) is not { } guild)
            return;
        if (guild.raidEnd != raid.endDate && raid.endDate > Now)
            (guild.raidEnd, guild.raidScore) = (raid.endDate, 0);
        if (guild.raidEnd == raid.endDate) // the week may have ended during the battle
            guild.raidScore += score;
    }
}

/// <summary>Guilds fight another boss each week. All harm that their members do to it counts.</summary>
sealed class RaidScripts() : BattleScripts(BattleModeBase.eMODE.eGUILD_RAID)
{
    int BossOfWeek => GuildRaidManager.Instance.GetTypeOfWeek(Player.Today);

    [Script("/guild/enter_raid.php")]
    void Enter()
    {
        _ = OwnGuild;
        GuildRaidInfo boss = Boss(Int("enterGRId"));
        RaidRecord raid = Player.RaidOfWeek();
        if (boss.Type != BossOfWeek)
            throw new Refusal("ERR_CLOSED");
        if (raid.tries >= GuildRaidManager.TriesOfWeek)
            throw new Refusal("ERR_RAIDED");
        if (boss.Lvl > raid.highLvl.GetValueOrDefault(boss.Type) + 1)
            throw new Refusal("ERR_TOO_EARLY");
        RoundSetup round = boss.SetUp();
        TeamRecord team = Begin(boss.ID, [round]);
        Player.battle!.power = Player.PowerOf(team);
        int[] heroes = [.. Player.battle.heroes.Select(id => Hero(id).HeroIndex)];
        if (heroes.Intersect(raid.heroes).Any())
            throw new Refusal("CODE_1310");
        raid.GoFor(Player.guildId);
        raid.tries++;
        raid.heroes.AddRange(heroes);
        Tell("GRInfo", round);
    }

    /// <summary>Whoever leaves it or loses has still done some harm, which brings as much of the reward.</summary>
    [Script("/guild/clear_raid.php", Things = "gachaBox")]
    void End()
    {
        GuildRaidInfo boss = Boss(Player.battle?.row ?? 0);
        (BattleRecord battle, int score) = Scored(boss.Health, boss.TurnLimit);
        bool isWon = (WebMassage.CLEAR_GR.eEND_TYPE)Int("endType") == WebMassage.CLEAR_GR.eEND_TYPE.eREWARD;
        if (isWon && score < boss.Health)
            throw new Refusal("ERR_2");
        RaidRecord raid = Player.raid;
        raid.isGivenBack = false;
        CountForGuild(raid, score);
        if (isWon && boss.Lvl > raid.highLvl.GetValueOrDefault(boss.Type))
        {
            raid.highLvl[boss.Type] = boss.Lvl;
            Tell("updateGREnterLvl", boss.Lvl + 1);
        }
        if (isWon)
            Teach(battle, BattleRules.Experience(boss.MonLvl));
        if (isWon && Data.Find<Guild>(Player.guildId) is { } guild)
            Remember(guild, GuildHistoryInfo.MSG_TYPE.eRAID_CLEAR, $"{boss.BossCharId}", points: score);
        Give(boss.RewardType, boss.RewardFor(score));
    }

    static GuildRaidInfo Boss(int id) => GuildRaidManager.Instance.GetRaidInfo(id) ?? throw new Refusal("ERR_2");

    [Script("/guild/enter_raid_lobby.php", BeginsDay = true)]
    void EnterLobby()
    {
        Guild own = OwnGuild;
        int boss = BossOfWeek;
        RaidRecord raid = Player.RaidOfWeek();
        Tell("raidType", boss);
        Tell("GRInitTime", raid.endDate);
        Tell("enterHighLvl", raid.highLvl.GetValueOrDefault(boss));
        Tell("enterCharIds", string.Join(';', raid.heroes));
        Tell("retryCnt", raid.tries);

        if (Flag("isMemberRank"))
        {
            TellRanks("GRMRInfo", LookAtMembers(own).Where(player => player.raid.endDate > Now && player.raid.guildId == own.id), player => player.raid.score, (rank, player, score) =>
                new { rank, player.faceId, player.borderId, player.lvl, player.name, score, charIds = string.Join(';', player.raid.heroes) });
            return;
        }
        MeetNeighbours();
        TellRanks("GRGRInfo", Data.All<Guild>().Where(guild => guild.raidEnd > Now), guild => guild.raidScore, (rank, guild, score) =>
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
