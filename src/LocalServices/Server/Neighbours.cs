namespace Cairnwake.LocalServices;

public sealed partial class Player
{
    internal const string FirstNeighbour = "neighbour 1";

    static readonly string[] Names =
    [
        "Alder", "Bryony", "Cob", "Dorrit", "Edda", "Finch", "Greta", "Hob", "Isolde", "Juniper", "Kestrel", "Linden",
        "Marl", "Nettle", "Orrin", "Pippa", "Quince", "Rook", "Sorrel", "Thorne", "Una", "Vetch", "Wren", "Yarrow",
    ];

    static readonly string[] Comments =
    [
        "Leave a light on the cairn.", "Slow, but I get there.", "Will trade stories for soup.", "Please knock before you attack.",
        "Four heroes and a doll, and the doll does most of it.", "I collect hats.", "Has anybody seen my other boot?",
    ];

    internal bool IsNeighbour => account.StartsWith("neighbour ", StringComparison.Ordinal);

    /// <summary>From 1 on, by which neighbours are told apart.</summary>
    internal int Number => IsNeighbour ? XmlRow.ToInt(account["neighbour ".Length..]) : 0;

    /// <summary>Players whom nobody plays, from beginners to masters.</summary>
    internal static IEnumerable<Player> Neighbours(DateTime now, Chance chance) =>
        Names.Select((name, number) => Neighbour($"neighbour {number + 1}", name, 4 + number * 3, FaceOf(number), now, chance));

    /// <summary>In a guild, where every third one is, each has another.</summary>
    static int FaceOf(int number)
    {
        const int Faces = 15;
        return 1 + (number + number / Faces) % Faces;
    }

    static Player Neighbour(string account, string name, int level, int face, DateTime now, Chance chance)
    {
        Player player = Newcomer(account, now);
        (player.name, player.lvl, player.faceId, player.borderId) = (name, level, face, BorderAt(level));
        player.comment = Comments[level % Comments.Length];
        player.leaderLvl1 = player.leaderLvl2 = player.leaderLvl3 = player.leaderLvl4 = player.leaderLvl5 = 1 + level / 5;
        player.arenaScore = 100 + level * 25 + chance.Int(0, 40);
        player.scarecrowVal = (int)(3000 * Math.Pow(1.053, level)); // about what companies do that play by themselves
        player.lastLoginDate = now.AddHours(-chance.Int(1, 60));

        int rebirths = Array.FindIndex(AdvLevelUpManager.Instance.MaxLvl, most => most >= level);
        player.SendHeroesAway();
        List<PubInfo> heroes = PubManager.Instance.GetPubInfoList(true);
        for (int i = 0; i < Math.Min(5, heroes.Count); i++)
        {
            int index = heroes[(level + i) % heroes.Count].HeroIndex;
            HeroRecord hero = player.AddHero(index, rebirths);
            hero.lvl = level;
            player.Guest(index).intimacyLvl = 1 + level / 8;
            int grade = 1 + (level + 3 * i) / 18; // one after the other finds something better, as on the journey
            player.Dress(hero, grade, grade > 4 ? ItemInfo.eEQUIP_TYPE.eRUNE_3 : ItemInfo.eEQUIP_TYPE.eACC, chance);
        }
        player.ArrangeTeams();
        player.Raid(NextMonday(now), chance);
        foreach (FloorInfo floor in WorldMapManager.Instance.GetFloorInfoList(lvl: 1).OrderBy(floor => floor.Id).Take(level / 10))
            player.Clear(floor, 10);
        foreach (int id in Achievements.Values.SelectMany(ids => ids))
            player.Achieve(id, level);
        return player;
    }

    /// <summary>All heroes go, and none of them may go again in this week.</summary>
    internal void Raid(DateTime end, Chance chance) =>
        raid = new() { endDate = end, score = lvl * 500 + chance.Int(0, 499), tries = 1, heroes = [.. advInfo.Select(hero => hero.HeroIndex)], highLvl = raid.highLvl };
}

/// <summary>Up to when the neighbours have lived.</summary>
sealed class Neighbourhood : Record
{
    internal const string Only = "neighbourhood";

    public DateTime until;

    protected internal override string? Key => Only;
}

public abstract partial class Scripts
{
    /// <summary>What happened before is forgotten, for one who was away for longer.</summary>
    const int MostDaysToLive = 7;

    /// <summary>Each neighbour attacks a player's defence on one of so many days.</summary>
    const int OneAttackIn = 12, NearScore = 500;

    /// <summary>Each says something on one of so many days, and there are so many things to say, one of them about the own guild.</summary>
    const int OneTalkIn = 4, Sayings = 7, OfGuild = 5;

    static readonly (string Name, int Level, int Colour, int Mark, string Comment, string Notice)[] Guilds =
    [
        ("Lanterns", 12, 2, 3, "We walk at night, and we sing. Whoever can carry a lamp is welcome.", "Come by each day, if only for the soup. The raid begins anew on Monday."),
        ("Wayfarer", 7, 6, 1, "Always on the road, never in a hurry.", "If you find a cairn, put a stone on it."),
        ("Owls", 3, 8, 5, "We are few, and up late.", "Please don’t wake the others before noon."),
    ];

    /// <summary>
    /// For scripts that look at other players. Into a new world some neighbours move first, with their guilds, for it would be
    /// empty without them; from then on they do what players do, which is looked after once an hour.
    /// </summary>
    protected void MeetNeighbours()
    {
        Neighbourhood here = Data.Find<Neighbourhood>(Neighbourhood.Only) ?? Data.Add(new Neighbourhood());
        DateTime since = here.until, oldest = Now.AddDays(-MostDaysToLive);
        if (since > Now && since < Now.AddDays(MostDaysToLive) || since > Now.AddHours(-1) && since <= Now)
            return;
        here.until = Now;
        if (Data.Find<Player>(Player.FirstNeighbour) is null)
            MoveIn();
        if (since == default || since > Now)
            return;
        List<Player> neighbours = Data.Where<Player>("key glob 'neighbour *' order by id");
        DateTime from = since < oldest ? oldest : since;
        for (DateTime day = from.Date; day <= Now.Date; day = day.AddDays(1))
        {
            if (day.DayOfWeek == DayOfWeek.Monday && from < day)
            {
                neighbours.ForEach(Data.Save); // their places count
                SeasonEnd.Begin(Data);
                Server.HasChores = SeasonEnd.GoOn(Data);
            }
            foreach ((Player neighbour, DateTime at, Chance chance) in neighbours.Select(neighbour => Plan(neighbour, day)).OrderBy(plan => plan.At))
                if (at > from && at <= Now)
                    Live(neighbour, at, chance, neighbours);
        }
        neighbours.ForEach(Data.Save);
    }

    void MoveIn()
    {
        List<Guild> guilds = [.. Guilds.Select(guild => Data.Add(new Guild
        {
            name = guild.Name, lvl = guild.Level, bgColor = guild.Colour, mark = guild.Mark, comment = guild.Comment, noti = guild.Notice, isAtOnceJoin = 1, regDate = Now.AddDays(-guild.Level * 20),
            exp = GuildLevelUpManager.Instance.GetLevelInfoLvl(guild.Level)?.NeedExp ?? 0, skillPoint = GuildLevelUpManager.Instance.GetMaxSkillPoint(guild.Level),
        }))];
        foreach ((int number, Player neighbour) in Player.Neighbours(Now, new Chance(1)).Index())
        {
            if (!Free.Contains(number))
            {
                neighbour.guildId = guilds[number % guilds.Count].id;
                neighbour.guildClass = (int)(number < guilds.Count ? GuildMemberInfo.eCLASS.eMASTER : GuildMemberInfo.eCLASS.eBEGINNER);
                (neighbour.guildRegDate, neighbour.guildAttendDate) = (Now.AddDays(-number), Now.AddDays(-number % 3));
                RaidForGuild(neighbour);
            }
            Data.Add(neighbour);
        }
        foreach ((int minutes, Player speaker) in Data.Where<Player>("key glob 'neighbour *' and id % 5 = 0 order by id").Index())
            Talk(speaker, Now.AddMinutes(minutes * 7 - 60), new Chance(speaker.Number));
    }

    /// <summary>When a neighbour comes on a day, and what it does then, depends on nothing but who it is and on the day.</summary>
    static (Player Neighbour, DateTime At, Chance Chance) Plan(Player neighbour, DateTime day)
    {
        Chance chance = new(neighbour.Number * 100_003 + (int)(day.Ticks / TimeSpan.TicksPerDay));
        return (neighbour, day.AddMinutes(chance.Int(7 * 60, 23 * 60)), chance);
    }

    /// <summary>A neighbour comes by, most days: it sees to the guild, raids once a week, and fights in the arena.</summary>
    void Live(Player neighbour, DateTime at, Chance chance, List<Player> neighbours)
    {
        if (chance.Int(1, 6) == 6 && neighbour.guildClass != (int)GuildMemberInfo.eCLASS.eMASTER)
            return;
        neighbour.lastLoginDate = at;
        LiveInGuild(neighbour, at, chance);
        DateTime end = Player.NextMonday(at);
        if (neighbour.raid.endDate != end && (chance.Int(1, 2) == 1 || end <= at.Date.AddDays(3)))
        {
            neighbour.Raid(end, chance);
            RaidForGuild(neighbour);
        }
        for (int match = chance.Int(1, 3); match > 0; match--)
            if (neighbours[Math.Clamp(neighbours.IndexOf(neighbour) + chance.Int(-3, 3), 0, neighbours.Count - 1)] is var other && other != neighbour)
                Fought(neighbour, other, IsStronger(neighbour.lvl, other.lvl, chance), at);
        if (chance.Int(1, OneAttackIn) == 1)
            Attack(neighbour, at, chance);
        if (chance.Int(1, OneTalkIn) == 1)
            Talk(neighbour, at, chance);
    }

    void RaidForGuild(Player neighbour)
    {
        int score = neighbour.raid.score;
        neighbour.raid.GoFor(neighbour.guildId);
        CountForGuild(neighbour.raid, score - neighbour.raid.score);
    }

    /// <summary>Says something in every room of the chat, in its language, or what can be understood in all of them.</summary>
    void Talk(Player neighbour, DateTime at, Chance chance)
    {
        int line = chance.Int(1, Sayings + 2), emoticon = chance.Int(1, ChattingMsg.Emoticons);
        Guild? guild = Data.Find<Guild>(neighbour.guildId);
        if (line == OfGuild && guild is null)
            line = 1;
        Say(ChatLine.World, neighbour, Words(OptionManager.eLANGUAGE_INDEX.English), at);
        if (guild is not null)
            Say(ChatLine.Guild(guild.id), neighbour, Words(OptionManager.eLANGUAGE_INDEX.English), at);
        foreach (OptionManager.eLANGUAGE_INDEX language in Enum.GetValues<OptionManager.eLANGUAGE_INDEX>())
            if (language != OptionManager.eLANGUAGE_INDEX.ChineseSimplified) // whose readers are in the other Chinese room
                Say(ChatLine.Language((int)language), neighbour, Words(language), at);

        string Words(OptionManager.eLANGUAGE_INDEX language) => line > Sayings
            ? $"{ChattingMsg.EmoticonMark}{emoticon}"
            : UtilFunc.Fill(TextManager.Instance.GetClientText($"NEIGHBOUR_SAYS_{line}", (int)language), guild?.name ?? "");
    }

    /// <summary>Now and then it is a player whose score is near, and who may then find a match to be avenged.</summary>
    void Attack(Player neighbour, DateTime at, Chance chance)
    {
        List<int[]> others = Data.Numbers<Player>("id", "where data->>'arenaScore' between $0 and $1 and not key glob 'neighbour *' order by id", Math.Max(1, neighbour.arenaScore - NearScore), neighbour.arenaScore + NearScore);
        if (others.Count > 0 && Data.Find<Player>(others[chance.Int(0, others.Count - 1)][0]) is { HasDefence: true } defender)
            Keep(Fought(neighbour, defender, IsStronger(neighbour.PowerOfDefence, defender.PowerOfDefence, chance), at), defender);
    }

    /// <summary>Twice the power wins nine of ten matches.</summary>
    static bool IsStronger(double own, double other, Chance chance) => chance.Int(1, 1000) <= 1000 * Math.Pow(own, 3) / (Math.Pow(own, 3) + Math.Pow(other, 3));

    /// <summary>Finds the player friends and a guild among the neighbours.</summary>
    protected void Introduce(Player player)
    {
        MeetNeighbours();
        foreach ((int number, Player other) in Data.Where<Player>("id <> $0 order by id limit 8", player.id).Index())
        {
            Friendship friend = Data.Add(new Friendship { playerId = player.id, friendUserId = other.id, isAsked = number / 6, isReceivePoint = number % 2, regDate = Now.AddDays(-number) });
            if (friend.isAsked == 0)
                Data.Add(new Friendship { playerId = other.id, friendUserId = player.id, regDate = friend.regDate });
        }
        (player.guildId, player.guildClass, player.guildRegDate) = (Data.All<Guild>()[0].id, (int)GuildMemberInfo.eCLASS.eSUB_MASTER, Now.AddDays(-30));
    }
}
