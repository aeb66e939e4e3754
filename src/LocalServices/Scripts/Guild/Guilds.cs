/*
 * Holds the guild records and answers the requests by which players find, found, join, run and
 * leave guilds. Membership is stored on the player: guildId names the guild and guildClass the
 * place in it, and the member lists are found by looking for that id. The request methods check
 * who asks and refuse with a code, then hand the change to the shared helpers of Scripts, which
 * the neighbours' code calls as well. Admit brings somebody in and Part takes him out, and both
 * write a deed through Remember and announce it to the guild. AllAbout builds the full answer, so
 * it is called after the changes that it should show.
 */
using System.Text.Json.Nodes;
using static Cairnwake.Game.GuildHistoryInfo.MSG_TYPE;
using static Cairnwake.Game.GuildMemberInfo.eCLASS;

namespace Cairnwake.LocalServices;

public sealed partial class Player
{
    /// <summary>0 for none.</summary>
    [Unsent, Indexed]
    public int guildId;

    /// <summary>A <see cref="GuildMemberInfo.eCLASS"/>.</summary>
    [Unsent, Indexed]
    public int guildClass;

    /// <summary>
    /// The day of joining and the last day of attendance. GuildRules.IsDayOpen weighs both, and a
    /// default guildAttendDate means that the player hasn't attended since he joined.
    /// </summary>
    [Unsent]
    public DateTime guildRegDate, guildAttendDate;

    /// <summary>
    /// Overwrites a former membership without parting from it, so callers make sure first that the
    /// player has no guild. All four fields change together, or the attendance in an earlier guild
    /// would count in this one.
    /// </summary>
    internal void Join(Guild guild, GuildMemberInfo.eCLASS place, DateTime now)
    {
        (guildId, guildClass, guildRegDate, guildAttendDate) = (guild.id, (int)place, now, default);
        Did(Deed.JoinGuild);
    }
}

/// <summary>A guild. Its members are the players who name it.</summary>
public sealed partial class Guild : Record
{
    [Indexed]
    public string name = "";
    public string comment = "", noti = "";
    /// <summary>
    /// The mark and the colour start at 1 because Describe accepts nothing lower. isAtOnceJoin is 1
    /// when whoever asks is admitted at once, and 0 when he has to wait for the master.
    /// </summary>
    public int mark = 1, bgColor = 1, lvl = 1, exp, skillPoint, isAtOnceJoin;
    /// <summary>
    /// Skill number n has its level at index n - 1, so skill 1 is at index 0. Level 0 means that it
    /// isn't learned.
    /// </summary>
    public int[] skillLvl = new int[4];
    public DateTime regDate;

    /// <summary>With the levels come points for skills.</summary>
    internal bool Grow(int gained)
    {
        // The next line overwrites lvl, and both the points and the result need the old one.
        int before = lvl;
        (lvl, exp) = GuildRules.Grow(lvl, exp, gained);
        // GetMaxSkillPoint gives the total for a level, so only the difference is added and spent
        // points stay spent. If the totals were 3 before and 5 now, a guild with 1 point left
        // would have 3. Without a new level the difference is 0.
        skillPoint += GuildLevelUpManager.Instance.GetMaxSkillPoint(lvl) - GuildLevelUpManager.Instance.GetMaxSkillPoint(before);
        return lvl > before;
    }
}

/// <summary>Somebody asks to join a guild.</summary>
public sealed class GuildPlea : Record
{
    /// <summary>
    /// A player may wait at several guilds, but with one plea at each. Admit deletes them all once
    /// one guild has taken him.
    /// </summary>
    [Indexed]
    public int playerId, guildId;
    public DateTime regDate;

    /// <summary>The master knows of it, and needs no mark any more. Whom he doesn't want he leaves waiting.</summary>
    public bool isSeen;
}

/// <summary>Something that the guild remembers.</summary>
public sealed class GuildDeed : Record
{
    [Indexed]
    public int guildId;
    public int type, msgType, val2;
    /// <summary>
    /// What it holds depends on msgType: a player's name for a joining, the new level for eLVLUP,
    /// the BossCharId for eRAID_CLEAR.
    /// </summary>
    public string val1 = "";
    public DateTime regDate;
}

/// <summary>How players find a guild, and leave it.</summary>
sealed class GuildScripts : Scripts
{
    const int Member = 1, MostListed = 20;

    /// <summary>Whoever has no guild sees those that there are.</summary>
    [Script("/guild/enter_lobby.php", BeginsDay = true)]
    void Enter()
    {
        MeetNeighbours(); // who may have let the player in
        if (Data.Find<Guild>(Player.guildId) is { } own)
        {
            Tell("lobbyType", Member);
            Tell("guildInfo", AllAbout(own));
            return;
        }
        Tell("lobbyType", 0);
        List();
    }

    /// <summary>The greatest come first.</summary>
    [Script("/guild/list.php")]
    void List()
    {
        MeetNeighbours(); // who have founded the first ones
        // The searched text may stand anywhere in the name, in upper or lower case. The level is
        // compared as a number, so 10 comes before 9.
        Tell("guildInfo", Data.Where<Guild>("instr(lower(data->>'name'), lower($0)) > 0 order by data->>'lvl' desc limit $1", Text("searchFindGuildName"), MostListed).Select(AllAbout));
    }

    /// <summary>
    /// A guildId of 0 asks for the player's own guild. Either way a guild that isn't found ends in
    /// ERR_NO_GUILD.
    /// </summary>
    [Script("/guild/info.php")]
    void Look() => Tell("guildInfo", AllAbout(Int("guildId") is not 0 and var asked ? Guild(asked) : OwnGuild));

    /// <summary>
    /// This only tells the verdict and reserves nothing, so Found judges the name again.
    /// </summary>
    [Script("/guild/guild_name_overlap.php")]
    void CheckName() => Tell("result", Judge<Guild>(Text("guildName")));

    [Script("/guild/create.php")]
    void Found()
    {
        RefuseMember();
        // Whatever Judge says other than FreeName is itself the code of the refusal.
        if (Judge<Guild>(Text("guildName")) is var result && result != FreeName)
            throw new Refusal(result);
        Take(ePAY_TYPE.eGOLD, GuildInfo.GUILD_CREATE_NEED_GOLD);
        Guild guild = Data.Add(new Guild { name = Text("guildName"), regDate = Now });
        Describe(guild);
        Remember(guild, eCREATE, guild.name);
        Admit(Player, guild, eMASTER);
        // Describe has to come first, because isAtOnceJoin decides whether these neighbours join
        // or leave a plea.
        TellOfNewGuild(guild);
        // Told last, so that the first neighbours are counted. If two came, memberCnt is 3 in a
        // guild that takes whoever comes; otherwise it is 1 and requestCnt is 2.
        TellOfPlayer("guildInfo", AllAbout(guild));
    }

    /// <summary>Some guilds take whoever comes; the others think about it.</summary>
    [Script("/guild/join.php")]
    void Join()
    {
        RefuseMember();
        Guild guild = Guild(Int("guildId"));
        // A full guild refuses those who would only leave a plea, too.
        RefuseFull(guild);
        if (guild.isAtOnceJoin == 1)
        {
            Admit(Player, guild, eBEGINNER);
            TellOfPlayer("guildInfo", AllAbout(guild));
            Tell("resultCode", "CODE_1278");
            return;
        }
        if (Pleas(guild).Exists(plea => plea.playerId == Player.id))
            throw new Refusal("ERR_ASKED");
        Data.Add(new GuildPlea { playerId = Player.id, guildId = guild.id, regDate = Now });
        // The plea stays even when no master is found to be told of it.
        if (MembersOf(guild).Find(member => member.guildClass == (int)eMASTER) is { } master)
            Tell(master, ChattingMsg.eCHAT_TYPE.eGUILD_ASK);
        Tell("resultCode", "MSG_GUILD_ASKED");
    }

    /// <summary>The master is the last to go.</summary>
    [Script("/guild/sign_out.php")]
    void Leave()
    {
        Guild guild = OwnGuild;
        // A master who is alone may go, and then Part ends the guild.
        if (Player.guildClass == (int)eMASTER && MembersOf(guild).Count > 1)
            throw new Refusal("CODE_783");
        Part(Player, eLEAVE);
        Tell("resultCode", "MSG_GUILD_LEFT");
        // The player has no guild now, so he gets the list, as in the lobby. It comes after Part,
        // so that a guild that has just ended isn't in it.
        List();
    }

    void RefuseMember()
    {
        // Looks for the guild itself and not just for an id, so the id of a guild that is gone
        // keeps nobody from joining.
        if (Data.Find<Guild>(Player.guildId) is not null)
            throw new Refusal("ERR_IN_GUILD");
    }
}

/// <summary>What members do in their guild, and what only the master may.</summary>
sealed class GuildMemberScripts : Scripts
{
    /// <summary>The guild that the player leads.</summary>
    Guild LedGuild => OwnGuild is var guild && Player.guildClass == (int)eMASTER ? guild : throw new Refusal("ERR_NOT_MASTER");

    /// <summary>Another member, whom the master has chosen.</summary>
    Player Chosen(string field) => Data.Find<Player>(Int(field)) is { } member && member.guildId == LedGuild.id && member != Player ? member : throw new Refusal("ERR_NOT_MEMBER");

    [Script("/guild/history.php")]
    void ListDeeds() => Tell("historyInfo", Data.Where<GuildDeed>("data->>'guildId' = $0 order by id desc limit $1", OwnGuild.id, MostRemembered));

    [Script("/guild/attend.php")]
    void ComeBy()
    {
        Guild guild = OwnGuild;
        // The ComeBy that does the work doesn't check the day, so each caller has to; the
        // neighbours do it in LiveInGuild.
        if (!GuildRules.IsDayOpen(Now, Player.guildRegDate, Player.guildAttendDate))
            throw new Refusal("ERR_TAKEN");
        Give((int)ePAY_TYPE.eGUILD_TOKEN, GuildRules.TokensWith(guild.skillLvl[(int)GuildSkillInfo.eSKILL_TYPE.eATTEND_UP - 1]));
        ComeBy(guild, Player, Now);
        // Read after ComeBy, which may have changed the level, the experience and the points.
        Tell("guildInfo", new { guild.id, guild.lvl, guild.exp, guild.skillPoint });
        Tell("updateGuildMemberInfo", new { userId = Player.id, attendDate = Now });
    }

    /// <summary>Whoever has been here for some days can follow a master who does not come any more.</summary>
    [Script("/guild/change_master.php")]
    void FollowMaster()
    {
        Guild guild = OwnGuild;
        Player? master = MembersOf(guild).Find(member => member.guildClass == (int)eMASTER);
        // Without a master the default date stands for his last visit, the earliest that there is.
        // Only a plain member can follow, and his own time in the guild is weighed as well.
        if (Player.guildClass != (int)eBEGINNER || !GuildRules.IsMasterMissed(Now, master is null ? default : LastSeen(master), Player.guildRegDate))
            throw new Refusal("ERR_MASTER_STAYS");
        Lead(guild, master, Player);
    }

    /// <summary>
    /// LedGuild refuses whoever isn't master, and Chosen refuses strangers and the master himself,
    /// so the two players in Lead are different members of one guild.
    /// </summary>
    [Script("/guild/empower_master.php")]
    void NameMaster() => Lead(LedGuild, Player, Chosen("empowerUserId"));

    [Script("/guild/deport.php")]
    void SendAway()
    {
        Player member = Chosen("deportUserId");
        // The master stays behind, so the guild doesn't end here.
        Part(member, eDEPORT);
        Signal(member, "OnGuildDeport");
        Tell("resultCode", "MSG_GUILD_SENT_AWAY");
    }

    [Script("/guild/member_list.php")]
    void ListMembers() => Tell("GMInfo", new { guildInfo = AllAbout(LedGuild) });

    [Script("/guild/request_list.php")]
    void ListPleas()
    {
        List<GuildPlea> pleas = Pleas(LedGuild);
        // Clears the master's mark, for AllAbout counts only unseen pleas in requestCnt. The pleas
        // themselves stay until somebody admits the player or the guild ends.
        pleas.ForEach(plea => plea.isSeen = true);
        Tell("GUMInfo",
            from plea in pleas
            let player = Data.Find<Player>(plea.playerId)
            where player is not null
            select new
            {
                requestUserId = player.id, requestUserName = player.name, requestUserFaceId = player.faceId, requestUserBorderId = player.borderId,
                plea.guildId, lastLoginDate = LastSeen(player), isHere = IsHere(player), plea.regDate, requestUserdLvl = player.lvl,
            });
    }

    [Script("/guild/request.php")]
    void LetIn()
    {
        Guild guild = LedGuild;
        // The master can let in only those who asked here, and only while they have no guild,
        // since another may have taken them meanwhile.
        if (!Pleas(guild).Exists(plea => plea.playerId == Int("requestUserId")) || Data.Find<Player>(Int("requestUserId")) is not { guildId: 0 } player)
            throw new Refusal("ERR_NOT_ASKED");
        RefuseFull(guild);
        Admit(player, guild, eBEGINNER);
        Tell("resultCode", "MSG_GUILD_LET_IN");
    }

    [Script("/guild/setting.php")]
    void ShowForm() => Tell("guildInfo", AllAbout(LedGuild));

    [Script("/guild/edit_setting.php")]
    void ChangeForm()
    {
        Guild guild = LedGuild;
        // Describe overwrites the notice, so the old text is kept to remember a deed only when it
        // has really changed.
        string before = guild.noti;
        Describe(guild);
        if (guild.noti != before)
            Remember(guild, eNOTI_CHANGE, Player.name);
        foreach (Player member in LookAtMembers(guild).Where(member => member.id != Player.id))
            Signal(member, "OnGuildSetting");
        Tell("guildInfo", AllAbout(guild));
    }

    [Script("/guild/skill_learn.php")]
    void Learn()
    {
        Guild guild = LedGuild;
        int skill = Int("learnSkillId");
        // Refuses an unknown skill before its number is used as an index. The row also gives
        // MaxLvl for the refusal below.
        GuildSkillInfo row = GuildSkillManager.Instance.GetSkillInfo((GuildSkillInfo.eSKILL_TYPE)skill) ?? throw new Refusal("ERR_2");
        // Learn says false both when there is no next level and when the points are too few; the
        // level tells which of them it was.
        if (!Learn(guild, skill))
            throw new Refusal(guild.skillLvl[skill - 1] >= row.MaxLvl ? "ERR_HIGHEST" : "ERR_NO_SKILL_POINT");
        TellSkills(guild);
    }

    [Script("/guild/skill_init.php")]
    void Forget()
    {
        Guild guild = LedGuild;
        // With nothing learned there is nothing to give back, so this refuses before the payment
        // is taken.
        if (guild.skillLvl.All(level => level == 0))
            throw new Refusal("ERR_TAKEN");
        Take(ePAY_TYPE.eCASH_STONE, GuildInfo.SKILL_INIT_NEED_CASH);
        Array.Clear(guild.skillLvl);
        // The full total for the level replaces what was left, so the costs of the forgotten
        // skills needn't be added up.
        guild.skillPoint = GuildLevelUpManager.Instance.GetMaxSkillPoint(guild.lvl);
        TellSkills(guild);
    }

    void TellSkills(Guild guild) => Tell("guildInfo", new { guild.id, guild.skillLvl, guild.skillPoint });

    void Lead(Guild guild, Player? before, Player master)
    {
        // There is no former master when FollowMaster found none.
        if (before is not null)
            before.guildClass = (int)eBEGINNER;
        master.guildClass = (int)eMASTER;
        // What the old master has seen is new to the next one, so the pleas count in requestCnt
        // again.
        Pleas(guild).ForEach(plea => plea.isSeen = false);
        Remember(guild, eMASTER_CHANGE, master.name);
        Announce(guild, ChattingMsg.eCHAT_TYPE.eGUILD_MASTER, master);
        TellOfPlayer("guildInfo", AllAbout(guild));
    }
}

public abstract partial class Scripts
{
    const int LongestWords = 100;

    /// <summary>
    /// Remember keeps as many deeds as ListDeeds shows, so a higher number brings back none that
    /// are already deleted.
    /// </summary>
    private protected const int MostRemembered = 50;

    protected Guild OwnGuild => Guild(Player.guildId);

    protected Guild Guild(int id) => Data.Find<Guild>(id) ?? throw new Refusal("ERR_NO_GUILD");

    protected List<Player> MembersOf(Guild guild)
    {
        MeetNeighbours();
        // The condition stands here twice, once for the objects and once for the query, and both
        // have to say the same.
        return Data.Current<Player>(player => player.guildId == guild.id, "data->>'guildId' = $0", guild.id);
    }

    /// <summary>The same for one who only looks, for guilds are long and many.</summary>
    protected List<Player> LookAtMembers(Guild guild)
    {
        MeetNeighbours();
        return Data.LookAtCurrent<Player>(player => player.guildId == guild.id, "data->>'guildId' = $0", guild.id);
    }

    protected List<GuildPlea> Pleas(Guild guild) => Data.Where<GuildPlea>("data->>'guildId' = $0", guild.id);

    protected void RefuseFull(Guild guild)
    {
        // Admit doesn't look at the room, so this has to be asked before it.
        if (!HasRoom(guild))
            throw new Refusal("CODE_776");
    }

    /// <summary>Whoever has found a guild asks no other any more.</summary>
    protected void Admit(Player player, Guild guild, GuildMemberInfo.eCLASS place, DateTime? at = null)
    {
        // Without a time it is now. The neighbours pass the time at which they act, and the deed
        // and the announcement get the same.
        player.Join(guild, place, at ?? Now);
        Data.Where<GuildPlea>("data->>'playerId' = $0", player.id).ForEach(Data.Delete);
        Remember(guild, eJOIN, player.name, at);
        Announce(guild, ChattingMsg.eCHAT_TYPE.eGUILD_JOIN, player, at);
    }

    /// <summary>Without its last member a guild ends, and its story with it.</summary>
    protected void Part(Player player, GuildHistoryInfo.MSG_TYPE how)
    {
        if (Data.Find<Guild>(player.guildId) is not { } guild)
            return;
        // This must come before the count, or the one who leaves would still be found and the
        // guild would never end. guildClass keeps its old value until Join sets it anew.
        player.guildId = 0;
        if (LookAtMembers(guild).Count > 0)
        {
            Remember(guild, how, player.name);
            Announce(guild, how == eDEPORT ? ChattingMsg.eCHAT_TYPE.eGUILD_DEPORT : ChattingMsg.eCHAT_TYPE.eGUILD_LEAVE, player);
            return;
        }
        Pleas(guild).ForEach(Data.Delete);
        Data.Where<GuildDeed>("data->>'guildId' = $0", guild.id).ForEach(Data.Delete);
        Data.Delete(guild);
    }

    /// <summary>A member sees to the guild, which is good for it.</summary>
    protected void ComeBy(Guild guild, Player member, DateTime now)
    {
        member.guildAttendDate = now;
        Remember(guild, eATTEND, member.name, now);
        // The experience is added in any case; only a new level goes on to be remembered and
        // announced. Several levels at once make one deed, with the level reached.
        if (!guild.Grow(GuildRules.ExpOfDay))
            return;
        Remember(guild, eLVLUP, $"{guild.lvl}", now);
        Announce(guild, ChattingMsg.eCHAT_TYPE.eGUILD_LEVEL_UP, null, now);
    }

    /// <summary>What came before the last that a guild shows is forgotten.</summary>
    protected void Remember(Guild guild, GuildHistoryInfo.MSG_TYPE what, string whom, DateTime? now = null, int points = 0)
    {
        bool isOfMembers = what is eJOIN or eLEAVE or eDEPORT or eMASTER_CHANGE;
        GuildHistoryInfo.TYPE type = isOfMembers ? GuildHistoryInfo.TYPE.eMEMBER_MANAGE : GuildHistoryInfo.TYPE.eNOTI;
        Data.Add(new GuildDeed { guildId = guild.id, type = (int)type, msgType = (int)what, val1 = whom, val2 = points, regDate = now ?? Now });
        // Runs after the new deed is added, so that one counts. With 51 deeds the offset skips the
        // newest 50 and the oldest is deleted. The limit of -1 means no limit.
        Data.Look<GuildDeed>("data->>'guildId' = $0 order by id desc limit -1 offset $1", guild.id, MostRemembered).ForEach(Data.Delete);
    }

    /// <summary>What the founder or the master writes about a guild.</summary>
    protected void Describe(Guild guild)
    {
        (int colour, int mark) = (Int("bgColor"), Int("mark"));
        if (colour is < 1 or > GuildRules.Colours || mark is < 1 or > GuildRules.Marks)
            throw new Refusal("ERR_2");
        (guild.bgColor, guild.mark, guild.isAtOnceJoin) = (colour, mark, Flag("isAtOnceJoin") ? 1 : 0);
        (guild.comment, guild.noti) = (Words("introduce"), Words("noti"));
    }

    /// <summary>What a player writes for others to read.</summary>
    protected string Words(string field) => Shortened(TextManager.Instance.ChangeBadChat(Text(field).Trim()), LongestWords);

    /// <summary>
    /// A cut between the two halves of a surrogate pair would leave a broken character, so the text
    /// then ends one earlier. With most at 100 and a pair at indexes 99 and 100, 99 chars remain.
    /// </summary>
    protected static string Shortened(string text, int most) =>
        text.Length <= most ? text : text[..(char.IsLowSurrogate(text[most]) ? most - 1 : most)];

    /// <summary>Adds the player's guild, if there is one, to a row of a list of players.</summary>
    protected JsonNode WithGuild(Player player, object row)
    {
        // The row is turned into JSON first, because fields can be added to a node but not to the
        // object. Without a guild these fields are left out.
        JsonNode told = Wire.Send(row)!;
        if (Data.Find<Guild>(player.guildId) is { } guild)
            (told["guildId"], told["guildName"], told["guildLvl"], told["guildMark"], told["guildBgColor"]) = (guild.id, guild.name, guild.lvl, guild.mark, guild.bgColor);
        return told;
    }

    /// <summary>A guild with its members, as the game reads it.</summary>
    protected object AllAbout(Guild guild)
    {
        List<Player> members = LookAtMembers(guild);
        // requestCnt is 0 for all but the master of this very guild, and masterUserId is 0 when no
        // member leads it.
        return new
        {
            guild.id, guild.name, guild.mark, guild.bgColor, guild.regDate, guild.comment, guild.noti, guild.lvl, guild.exp, guild.isAtOnceJoin, guild.skillLvl, guild.skillPoint,
            memberCnt = members.Count, maxMemCnt = GuildRules.MostMembers,
            requestCnt = guild.id == Player.guildId && Player.guildClass == (int)eMASTER ? Pleas(guild).Count(plea => !plea.isSeen) : 0,
            masterUserId = members.Find(member => member.guildClass == (int)eMASTER)?.id ?? 0,
            memberInfo = members.Select(member => new
            {
                userId = member.id, member.name, member.lvl, member.faceId, member.borderId, lastLoginDate = LastSeen(member), isHere = IsHere(member),
                @class = member.guildClass, regDate = member.guildRegDate, attendDate = member.guildAttendDate,
            }),
        };
    }
}
