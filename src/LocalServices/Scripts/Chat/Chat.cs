using System.Text.Json.Nodes;
using static Cairnwake.Game.ChattingMsg;

namespace Cairnwake.LocalServices;

/// <summary>What games tell on the line of the chat: each script has the name of an event, and its answer goes back as "On" and that name.</summary>
sealed class ChatScripts : Scripts
{
    /// <summary>By this event a game makes itself known.</summary>
    public const string First = "setUserData";

    new ChatVisitor Visitor => base.Visitor ?? throw new Refusal("ERR_2");

    /// <summary>Not <see cref="Scripts.Player"/>, for nothing that changes in the player could be told here.</summary>
    Player Speaker => Data.Find<Player>(Session?.playerId ?? 0) ?? throw new Refusal("ERR_2");

    /// <summary>A game has come, and proves with its session whose it is.</summary>
    [Script($"/chat/{First}.php")]
    void Enter()
    {
        Visitor.PlayerId = Speaker.id;
        GoTo(Int("channelType"), Int("languageType"));
        Tell("chat", LastLines(ChatLine.Everybody, Visitor.Channel));
        TellMissed(Speaker, Int("guildId"));
    }

    /// <summary>What was told while the game was not on the line: nothing reaches it in the first battle, or where the line is broken.</summary>
    void TellMissed(Player player, int knownGuild)
    {
        if (Friendships(player).Exists(friend => friend.isAsked == 1 || friend.isReceivePoint == 0))
            LightFriends(player);
        Guild? guild = Data.Find<Guild>(player.guildId);
        if (player.guildId != knownGuild)
        {
            if (knownGuild != 0)
                Signal(player, "OnGuildDeport");
            if (guild is not null)
                Tell(player, eCHAT_TYPE.eGUILD_JOIN, player, "OnGuildChat");
        }
        if (guild is not null && player.guildClass == (int)GuildMemberInfo.eCLASS.eMASTER && Pleas(guild).FindLast(plea => !plea.isSeen) is { } plea && Data.Find<Player>(plea.playerId) is { } waiting)
            Tell(player, eCHAT_TYPE.eGUILD_ASK, waiting);
        List<MatchRecord> missed = Data.Where<MatchRecord>("data->>'matchUserId' = $0 and data->>'isMissed' = 1 order by id desc", player.id);
        if (missed.MaxBy(match => match.result) is { } worst)
            TellDefender(worst);
        missed.ForEach(match => match.isMissed = false);
    }

    [Script("/chat/changeRoom.php")]
    void ChangeRoom()
    {
        _ = Speaker;
        GoTo(Int("channelType"), Int("languageType"));
        Tell("channelType", Int("channelType"));
    }

    /// <summary>Each room keeps its last lines, so a language that nobody speaks has none.</summary>
    void GoTo(int channel, int language)
    {
        bool isOfWorld = channel == (int)ChattingManager.eCHANNEL_TYPE.eGLOBAL && Int("serverType") == (int)OptionManager.eSERVER.eGLOBAL
            || !Enum.IsDefined((OptionManager.eLANGUAGE_INDEX)language);
        Visitor.Channel = isOfWorld ? ChatLine.World : ChatLine.Language(language);
        Tell("type", (int)eCHAT_TYPE.eCHANNEL);
    }

    /// <summary>Whoever plays in Korean has just one room, and is among all languages all the same.</summary>
    static readonly string[] AllLanguages = [ChatLine.World, ChatLine.Language((int)OptionManager.eLANGUAGE_INDEX.Korean)];

    [Script("/chat/chat.php")]
    void Talk() => Say(AllLanguages.Contains(Visitor.Channel) ? AllLanguages : [Visitor.Channel]);

    [Script("/chat/guildChat.php")]
    void TalkInGuild() => Say([ChatLine.Guild(Guild(Speaker.guildId).id)]);

    [Script("/chat/guildChatRefresh.php")]
    void ShowGuild() => Tell("chat", LastLines(ChatLine.Guild(Speaker.guildId)));

    /// <summary>Of what the game tells, only the words are taken.</summary>
    void Say(string[] rooms)
    {
        Player speaker = Speaker;
        // The game shows a line as it stands in JSON, where these would get a backslash.
        string words = Words("msg").ReplaceLineEndings(" ").Replace('"', '”').Replace('\\', '∖');
        if (words.Length == 0 || !Server.Chat.LetSpeak(speaker.id))
            return;
        foreach (string room in rooms)
            Say(room, speaker, words, Now);
    }

    /// <summary>The newest first.</summary>
    IEnumerable<JsonNode?> LastLines(params string[] rooms) => rooms
        .SelectMany(room => Data.Look<ChatLine>("lower(data->>'room') = $0 and data->>'isSignal' is null order by id desc limit $1", room, KeptLines))
        .OrderByDescending(line => line.id).Take(KeptLines).Select(line => JsonNode.Parse(line.text));
}

public abstract partial class Scripts
{
    private protected const int KeptLines = 50;

    /// <summary>A player says something in a room of the chat.</summary>
    private protected void Say(string room, Player speaker, string words, DateTime at) => AddLine(room, new
    {
        type = (int)eCHAT_TYPE.eBASIC, msg = words, userId = speaker.id, userName = speaker.name, userRank = speaker.arenaScore > 0 ? $"{ArenaRankOf(speaker)}" : null, speaker.borderId, speaker.faceId, regDate = Clock(at),
    });

    /// <summary>The chat tells everybody what a player has done.</summary>
    protected void Announce(eCHAT_TYPE what, Player who, object? more = null, DateTime? at = null) => Announce(ChatLine.Everybody, what, who, more, at);

    /// <summary>The chat tells a guild what has happened in it.</summary>
    protected void Announce(Guild guild, eCHAT_TYPE what, Player? who, DateTime? at = null) => Announce(ChatLine.Guild(guild.id), what, who, null, at);

    /// <summary>The chat tells one player what this one does.</summary>
    protected void Tell(Player other, eCHAT_TYPE what) => Tell(other, what, Player);

    private protected void Tell(Player other, eCHAT_TYPE what, Player who, string name = "OnChat") =>
        Server.Chat.Add(new ChatLine { room = ChatLine.Player(other.id), name = name, isSignal = true, text = About(what, who, null, null).ToJsonString() });

    /// <summary>When a player was here last, which is now for one who still plays.</summary>
    protected DateTime LastSeen(Player other) => IsHere(other) == 1 ? Now : other.lastLoginDate;

    /// <summary>1 for one who plays, such as the one who asks. A flag that is false would not be told, and the game keep the one before.</summary>
    protected int IsHere(Player other) => other.id == Session?.playerId || Server.Chat.IsHere(other) ? 1 : 0;

    /// <summary>The chat tells the game of one player something that it should know at once.</summary>
    protected void Signal(Player player, string name) => Signal(ChatLine.Player(player.id), name);

    protected void Signal(string room, string name) => Server.Chat.Add(new ChatLine { room = room, name = name, isSignal = true });

    void Announce(string room, eCHAT_TYPE what, Player? who, object? more, DateTime? at) => AddLine(room, About(what, who, more, at));

    JsonObject About(eCHAT_TYPE what, Player? who, object? more, DateTime? at)
    {
        JsonObject line = (JsonObject?)Wire.Send(more) ?? [];
        (line["type"], line["regDate"]) = ((int)what, Clock(at ?? Now));
        if (who is not null)
            (line["userId"], line["userName"], line["borderId"], line["faceId"]) = (who.id, who.name, who.borderId, who.faceId);
        return line;
    }

    void AddLine(string room, object line)
    {
        Server.Chat.Add(new ChatLine { room = room, name = room.StartsWith("guild") ? "OnGuildChat" : "OnChat", text = Wire.Send(line)!.ToJsonString() });
        Data.Look<ChatLine>("lower(data->>'room') = $0 order by id desc limit -1 offset $1", room, KeptLines).ForEach(Data.Delete);
    }

    static string Clock(DateTime at) => $"{at.ToLocalTime():MM-dd HH:mm}";
}
