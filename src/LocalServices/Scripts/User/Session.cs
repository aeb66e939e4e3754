using System.Security.Cryptography;

namespace Cairnwake.LocalServices;

public sealed partial class Player
{
    /// <summary>When all is gone, if the player has given the account up, and when a day first began after that.</summary>
    [Unsent, Indexed]
    public DateTime signoutDate;
    [Unsent, Indexed]
    public DateTime signoutSeen;
}

/// <summary>How the game comes in, stays and leaves.</summary>
sealed class SessionScripts : Scripts
{
    const int DaysToLeave = 7;

    /// <summary>So long a game may stand at the title. After that its session is forgotten, some at a time.</summary>
    static readonly TimeSpan LongestIdle = TimeSpan.FromDays(1);
    const int ForgottenAtOnce = 20;

    /// <summary>The bit of a player who has fought it.</summary>
    const int FirstBattle = 1 << (int)UserInfo.eTUTORIAL_FLAG.eFIRST_TUTORIAL - 1;

    [Script("/server_join.php", IsFirst = true, IsPlain = true)]
    void Join()
    {
        if (Server.IsOpen && (Text("clientVer") != World.Current.Device.Version || Text("content") != Server.Content))
            throw new Refusal("ERR_EXIT", ("errorMsg", "SERVER_VERSION"));
        Session visit = Data.Add(new Session { idle = Now, key = RandomNumberGenerator.GetString("ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789", 32) });
        foreach (Session old in Data.Where<Session>("data->>'idle' < $0 limit $1", $"{Now - LongestIdle:yyyy-MM-dd HH:mm:ss}", ForgottenAtOnce))
        {
            if (Data.Find<Reply>(old.key) is { } reply)
                Data.Delete(reply);
            Data.Delete(old);
        }
        Tell("serverTime", Now);
        Tell("sessionId", visit.key);
    }

    [Script("/user/login.php")]
    void Login()
    {
        string account = Text("authId");
        LetGo();
        if (!Server.Accounts.IsValid(account, Text("authToken")))
            throw new Refusal("ERR_ACCOUNT");
        if (Data.Find<Player>(account) is { } known)
            Player = Stays(known) ? known : throw new Refusal("ERR_SIGNOUT", ("signoutDate", $"{known.signoutDate:yyyy-MM-dd HH:mm:ss}"));
        else
            Welcome(account);
        TakeOver();
        BeginDay(Now);
        Player.WinPortraits();
        Player.lastLoginDate = Now;
        LeaveBattle();
        if ((Player.tutorialFlag & FirstBattle) != 0)
            MeetNeighbours(); // who can be heard in the chat
        // The neighbours are met for it, and one of them may have fought the player.
        object? guild = Data.Find<Guild>(Player.guildId) is { } own ? AllAbout(own) : null;
        TellWholePlayer();
        if (Letters(Player).Count > 0)
            TellOfPlayer("isNewPost", 1);
        if (guild is not null)
            TellOfPlayer("guildInfo", guild);
        if (Friendships(Player).Exists(friend => friend.isAsked == 1))
            TellOfPlayer("isFriendRequest", 1);
        if (Player.isFissureUnseen && Now < Player.FDOpenDate)
            TellOfPlayer("isNewFissureDungeon", 1);
        TellRatings();
    }

    /// <summary>Somebody comes for the first time.</summary>
    void Welcome(string account)
    {
        Player = Data.Add(Server.MakesVeterans ? Player.Veteran(account, Now, Chance, Server.Beginning == Beginning.Hiring) : Player.Newcomer(account, Now));
        Player.name = Player.id == 1 ? "Traveller" : $"Traveller{Player.id}"; // most have this machine to themselves
        Player.tutorialFlag |= Server.Beginning switch
        {
            Beginning.Story => 0,
            Beginning.Lessons => FirstBattle,
            _ => -1,
        };
        if (Server.MakesVeterans)
        {
            Player.VeteransMail().ForEach(Mail);
            Introduce(Player);
        }
        Tell("newUser", 1);
    }

    /// <summary>Only the last one who signed in is served, for the others know too little from here on.</summary>
    void TakeOver()
    {
        foreach (Session other in Data.Where<Session>("data->>'playerId' = $0", Player.id))
        {
            (other.playerId, other.isReplaced, other.idle) = (0, other != Session, Now);
            if (other.isReplaced)
                Signal(ChatLine.Visit(other.key), "OnGameExit");
        }
        (Session!.playerId, Session.isReplaced, Session.idle) = (Player.id, false, default);
    }

    [Script("/session_check.php")]
    void Check() => _ = Player;

    [Script("/user/logout.php", IsPlain = true)]
    void Logout() => (Session!.playerId, Session.idle) = (0, Now);

    [Script("/user/signout_init.php")]
    void AskToLeave() => Tell("signoutDays", DaysToLeave);

    /// <summary>The player gives the account up, and has some days to think again.</summary>
    [Script("/user/signout.php")]
    void Leave() => (Player.signoutDate, Player.signoutSeen) = (Now.AddDays(DaysToLeave), default);

    /// <summary>False for one who is about to leave, and doesn't think again.</summary>
    bool Stays(Player player)
    {
        if (Flag("cancelSignout"))
            player.signoutDate = default;
        return player.signoutDate == default;
    }

    /// <summary>
    /// The days of some players are over, and all that they had goes with them; but not before a further day, for a clock
    /// that is ahead for a moment must not take anything away. Somebody else waits meanwhile, so only those are read for whom
    /// it is time, some at once.
    /// </summary>
    void LetGo()
    {
        foreach (Player player in Data.Where<Player>("data->>'signoutDate' <= $0 and coalesce(data->>'signoutSeen', '') <= $1 or data->>'signoutSeen' > $0 limit $2",
            $"{Now:yyyy-MM-dd HH:mm:ss}", $"{Now.AddDays(-1):yyyy-MM-dd HH:mm:ss}", ForgottenAtOnce))
        {
            if (player.signoutSeen == default || player.signoutSeen > Now)
            {
                player.signoutSeen = player.signoutDate > Now ? default : Now;
                continue;
            }
            foreach (Letter letter in Letters(player))
                Data.Delete(letter);
            Part(player, GuildHistoryInfo.MSG_TYPE.eLEAVE);
            Data.Where<GuildPlea>("data->>'playerId' = $0", player.id).ForEach(Data.Delete);
            Data.Where<Friendship>("data->>'playerId' = $0 or data->>'friendUserId' = $0", player.id).ForEach(Data.Delete);
            Server.Accounts.Delete(player.account);
            Data.Delete(player);
        }
    }

    /// <summary>The game comes to the town on another day.</summary>
    [Script("/user/enter_lobby.php", BeginsDay = true)]
    void EnterLobby() => _ = Player;
}
