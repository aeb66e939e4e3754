using System.Text.Json.Nodes;

namespace Cairnwake.LocalServices;

public sealed partial class Player
{
    [Indexed]
    public int arenaScore;

    /// <summary>The heroes who do less harm in attacks on this player, by their index.</summary>
    public int arenaWeakCharIndex1, arenaWeakCharIndex2;

    /// <summary>In this season: matches won and lost on either side, victories in a row, and attacks. Whoever has attacked is in it, also without points.</summary>
    [Unsent]
    public int arenaWin, arenaLose, arenaStreak;

    [Unsent, Indexed]
    public int arenaAttacks;

    /// <summary>How often the player has ever gone in.</summary>
    [Unsent]
    public int arenaEntered;

    /// <summary>Who was offered as an opponent, and until when.</summary>
    [Unsent]
    public List<int> duelists = [];

    [Unsent]
    public DateTime duelistDate;

    /// <summary>How the last season ended, until its reward is fetched.</summary>
    [Unsent]
    public SeasonRecord? season;

    /// <summary>The player is told how a season ended, and begins anew.</summary>
    internal void EndSeason(int rank)
    {
        if (arenaAttacks >= ArenaRules.MatchesForReward)
            season = new SeasonRecord { rank = rank, score = arenaScore };
        arenaScore = ArenaRules.NextSeason(arenaScore);
        arenaWin = arenaLose = arenaStreak = arenaAttacks = 0;
    }
}

public sealed class SeasonRecord
{
    public int rank, score;
}

/// <summary>
/// The end of a season, until all have been told of it. Where there are many players, that goes on between the answers, for
/// nobody should have to wait for it.
/// </summary>
sealed class SeasonEnd : Record
{
    const string Only = "season";
    const int AtOnce = 100;

    /// <summary>How many were told, and those who were not, by their places. Who is told out of turn leaves a 0.</summary>
    public int told;
    public List<int> left = [];

    protected internal override string? Key => Only;

    internal static void Begin(Database data) =>
        (data.Find<SeasonEnd>(Only) ?? data.Add(new SeasonEnd())).Begin([.. data.Numbers<Player>("id", "where data->>'arenaScore' > 0 or data->>'arenaAttacks' > 0 order by data->>'arenaScore' desc, id").Select(row => row[0])]);

    void Begin(List<int> places) => (told, left) = (0, places);

    /// <summary>Tells some more. False when all know it.</summary>
    internal static bool GoOn(Database data)
    {
        if (data.Find<SeasonEnd>(Only) is not { } end)
            return false;
        foreach (int id in end.left.Take(AtOnce))
        {
            end.told++;
            data.Find<Player>(id)?.EndSeason(end.told);
        }
        end.left.RemoveRange(0, Math.Min(AtOnce, end.left.Count));
        if (end.left.Count == 0)
            data.Delete(end);
        return end.left.Count > 0;
    }

    /// <summary>For one who looks.</summary>
    internal static void Tell(Database data, Player player)
    {
        if (data.Find<SeasonEnd>(Only) is not { } end || end.left.IndexOf(player.id) is var place && place < 0)
            return;
        player.EndSeason(end.told + place + 1);
        end.left[place] = 0;
    }
}

/// <summary>A match of the arena, as both sides remember it. The changes of the scores are the attacker's and the defender's.</summary>
public sealed class MatchRecord : Record
{
    [Indexed]
    public int attackUserId, matchUserId;

    public int matchType, result, revenge, addMyScore, addEnemyScore;
    public DateTime regDate;

    /// <summary>Who did how much, if somebody counted.</summary>
    public string statistics = "";

    /// <summary>The defender was away, and hears of it when he comes back.</summary>
    public bool isMissed;
}

public abstract partial class Scripts
{
    const int MostMatchesKept = 30;

    /// <summary>Both players' scores change. What the attacker won by a row of victories is told.</summary>
    static MatchRecord Fought(Player attacker, Player defender, bool isWon, DateTime at)
    {
        (Player winner, Player loser) = isWon ? (attacker, defender) : (defender, attacker);
        attacker.arenaAttacks++;
        attacker.arenaStreak = isWon ? attacker.arenaStreak + 1 : 0;
        int gain = ArenaRules.Gain(winner.arenaScore, loser.arenaScore), loss = ArenaRules.Loss(winner.arenaScore, loser.arenaScore);
        if (isWon)
            gain += ArenaRules.ForStreak(attacker.arenaStreak);
        else
            gain /= 2; // the defence was at home
        winner.arenaScore += gain;
        loser.arenaScore -= loss;
        winner.arenaWin++;
        loser.arenaLose++;
        return new MatchRecord
        {
            attackUserId = attacker.id, matchUserId = defender.id, result = isWon ? 1 : 0, regDate = at,
            addMyScore = isWon ? gain : -loss, addEnemyScore = isWon ? -loss : gain,
        };
    }

    /// <summary>The matches of a player on either side, the newest first.</summary>
    protected List<MatchRecord> Matches(Player player) => [.. Data.Where<MatchRecord>("data->>'attackUserId' = $0", player.id)
        .Concat(Data.Where<MatchRecord>("data->>'matchUserId' = $0", player.id)).OrderByDescending(match => match.id)];

    /// <summary>The defender hears of it. False if he is away.</summary>
    private protected bool TellDefender(MatchRecord match)
    {
        if (Data.Find<Player>(match.matchUserId) is not { } defender || Data.Find<Player>(match.attackUserId) is not { } attacker || !Server.Chat.IsHere(defender))
            return false;
        Tell(defender, match.result == 1 ? ChattingMsg.eCHAT_TYPE.eDEFENCE_LOST : ChattingMsg.eCHAT_TYPE.eDEFENCE_HELD, attacker);
        return true;
    }

    /// <summary>Only so many are remembered.</summary>
    void Keep(MatchRecord match, Player player)
    {
        Data.Add(match).isMissed = !TellDefender(match);
        Matches(player).Skip(MostMatchesKept).ToList().ForEach(Data.Delete);
    }

    /// <summary>The match that the player is in ends. Both sides hear of it, and somebody who had it coming is avenged.</summary>
    protected MatchRecord EndMatch(BattleRecord battle, bool isWon, string statistics)
    {
        Player opponent = Data.Find<Player>(battle.opponent) ?? new Player();
        MatchRecord match = Fought(Player, opponent, isWon, Now);
        Data.Save(opponent); // who may have changed places with the player
        (match.statistics, match.matchType) = (statistics, (int)(battle.row == 0 ? PVPMatchInfo.eMATCH_TYPE.eMATCHING : PVPMatchInfo.eMATCH_TYPE.eREVENGE));
        if (Data.Find<MatchRecord>(battle.row) is { } avenged)
            avenged.revenge = (int)(isWon ? PVPMatchInfo.eREVENGE_RESULT_TYPE.eWIN : PVPMatchInfo.eREVENGE_RESULT_TYPE.eLOSE);
        Keep(match, Player);
        return match;
    }

    protected int ArenaRank => ArenaRankOf(Player);

    /// <summary>The place of a player, from 1. Of equals, whoever was here first stands first, as in the ranking and at the end of the season.</summary>
    protected int ArenaRankOf(Player player) =>
        1 + Data.Count<Player>("id <> $1 and (data->>'arenaScore' > $0 or $0 > 0 and data->>'arenaScore' = $0 and id < $1)", player.arenaScore, player.id);

    /// <summary>Tells whom the player will fight, and by which rules.</summary>
    protected void TellOpponent(Player other)
    {
        Tell("userInfo", other.SeenByOthers(Data.Find<Guild>(other.guildId)));
        Tell("updatePVPInfo", new { thisWeekMapId = ArenaManager.Instance.MapOfWeek(Now), PVPHPCorrect = 1, PVPAttributeCorrect = 1, PVPWeakDamagePer = 30, seed = Chance.Int(1, int.MaxValue) });
    }
}

sealed class ArenaScripts() : BattleScripts(BattleModeBase.eMODE.eARENA)
{
    /// <summary>Everybody hears who comes to one of the first places.</summary>
    const int FamousPlaces = 10;

    const int RanksOnPage = 10, MostStatistics = 4000;

    /// <summary>The season ends with the week. Its reward waits for the next visit.</summary>
    [Script("/arena/enter_lobby.php", BeginsDay = true)]
    void EnterLobby()
    {
        MeetNeighbours();
        SeasonEnd.Tell(Data, Player);
        if (Player.season is { } season)
        {
            Player.season = null;
            if (ArenaManager.Instance.GetReward(season.rank, season.score) is { } reward)
            {
                Give(reward.rewardType1, reward.rewardVal1);
                Give(reward.rewardType2, reward.rewardVal2);
                Tell("seasonRewardInfo", new { type = 1, val = ArenaManager.Instance.GetRankInfoForScore(season.score)?.id ?? 1 });
            }
        }
        Tell("rankUserInfo", new
        {
            score = Player.arenaScore, win = Player.arenaWin, lose = Player.arenaLose, playCnt = Player.arenaAttacks, streak = Player.arenaStreak,
            rank = ArenaRank, maxRank = 1 + Data.Count<Player>("data->>'arenaScore' > 0 and id <> $0", Player.id), Player.arenaWeakCharIndex1, Player.arenaWeakCharIndex2,
        });
        Tell("arenaInitTime", Player.NextMonday(Now));
        TellMatches();
    }

    void TellMatches() => Tell("matchInfo", from match in Matches(Player)
                                            let other = Data.Find<Player>(match.attackUserId == Player.id ? match.matchUserId : match.attackUserId)
                                            where other is not null
                                            select new
                                            {
                                                match.id, match.attackUserId, match.matchUserId, match.matchType, match.result, match.revenge, match.addMyScore, match.addEnemyScore, match.regDate, hasStatistics = match.statistics.Length > 0,
                                                matchUserName = other.name, matchUserLvl = other.lvl, other.faceId, other.borderId, other.arenaScore,
                                            });

    [Script("/arena/load_rank.php")]
    void ShowRanks()
    {
        if (Int("arenaRankType") != (int)TabArenaRank.eTYPE.eTOTAL)
        {
            TellMatches();
            return;
        }
        int first = Int("upOrDoown") == 1 ? Math.Max(0, Int("endIndex")) : 0, ranked = Data.Count<Player>("data->>'arenaScore' > 0");
        List<Player> page = Int("upOrDoown") == -1 ? [] : Ranked("data->>'arenaScore'", first, RanksOnPage);
        Tell("totalRankingInfo", page.Select((player, index) => new { player.id, player.name, player.lvl, player.faceId, player.borderId, player.arenaScore, arenaRank = first + index + 1 }));
        Tell("totalRankingStartIndex", 0);
        Tell("totalRankingEndIndex", Math.Min(first + RanksOnPage, ranked));
        Tell("totalRankingTotalIndex", ranked);
    }

    [Script("/arena/view_match_statistics.php")]
    void ShowStatistics()
    {
        MatchRecord? match = Data.Find<MatchRecord>(Int("arenaMatchId"));
        if (match is null || match.attackUserId != Player.id && match.matchUserId != Player.id)
            throw new Refusal("ERR_2");
        Tell("statisticsData", match.statistics.Length > 0 ? match.statistics : throw new Refusal("ERR_NOBODY_COUNTED"));
    }

    // ---- matches

    /// <summary>Some of those whose scores are nearest. They stay until one of them was fought.</summary>
    [Script("/arena/load_duelist.php")]
    void ShowDuelists()
    {
        MeetNeighbours();
        if (Player.duelists.Count == 0 || Now >= Player.duelistDate || Player.duelistDate > Now + ArenaRules.DuelistsStay)
        {
            const string Others = "id <> $0 and data->>'arenaScore'";
            List<Player> near = [.. Data.Look<Player>($"{Others} > $1 order by data->>'arenaScore' limit $2", Player.id, Player.arenaScore, ArenaRules.Duelists)
                .Concat(Data.Look<Player>($"{Others} between 1 and $1 order by data->>'arenaScore' desc limit $2", Player.id, Player.arenaScore, ArenaRules.Duelists)).Where(other => other.HasDefence)];
            while (near.Count > ArenaRules.Duelists)
                near.RemoveAt(Chance.Int(0, near.Count - 1));
            (Player.duelists, Player.duelistDate) = ([.. near.Select(other => other.id)], Now + ArenaRules.DuelistsStay);
        }
        Tell("matchUserData", Player.duelists.Select(Data.Find<Player>).OfType<Player>().Select(other => new { userInfo = other.SeenByOthers(Data.Find<Guild>(other.guildId)) }));
        Tell("initDuelistDate", Player.duelistDate);
    }

    /// <summary>Somebody who was offered, or who has beaten the player's defence and was not paid back yet.</summary>
    [Script("/arena/enter_match.php")]
    void EnterMatch()
    {
        LeaveBattle(); // it may have been the same revenge
        int avenged = Int("revengeMatchId"), opponent = Int("matchUserId");
        if (avenged != 0)
            opponent = Data.Find<MatchRecord>(avenged) is { result: 1, revenge: 0, matchType: 0 } lost && lost.matchUserId == Player.id ? lost.attackUserId : throw new Refusal("ERR_TAKEN");
        else if (!Player.duelists.Contains(opponent))
            throw new Refusal("ERR_2");
        Player other = Data.Find<Player>(opponent) ?? throw new Refusal("ERR_NOBODY");
        int team = Begin(avenged, []).id;
        Take(ePAY_TYPE.eARENA_KEY, 1);
        Player.battle!.opponent = other.id;
        Player.duelists.Clear();
        Player.Did(Deed.FightInArena);
        TellOpponent(other);
        Tell("enterArenaCnt", ++Player.arenaEntered);
        if (Server.HasReferee)
            Player.battle.evidence = new JsonObject { ["account"] = Changes.Whole(Player), ["team"] = team, ["entry"] = Answer.DeepClone() }.ToJsonString();
    }

    [Script("/arena/win_match.php")]
    void Win()
    {
        BattleRecord match = TheMatch;
        match.turns = Int("totalTurnCount");
        if (!ArenaRules.CanBeWon(Now - match.start, match.turns))
            throw new Refusal("ERR_2");
        if (match.evidence.Length > 0)
            throw new Refusal("ERR_2") { Errand = () => Server.Referee.Judge(Data, Player.id) };
        CountSteps(match);
        End(isWon: !match.isLost, match);
    }

    /// <summary>Who gives up gets nothing for having been there.</summary>
    [Script("/arena/lose_match.php")]
    void Lose() => End(isWon: false, TheMatch);

    BattleRecord TheMatch => Player.battle is { mode: BattleModeBase.eMODE.eARENA } match ? match : throw new Refusal("ERR_2");

    void End(bool isWon, BattleRecord battle)
    {
        int before = ArenaRank;
        Player.battle = null;
        MatchRecord match = EndMatch(battle, isWon, Counted());
        if (ArenaRank is var now && now < before && now <= FamousPlaces)
            Announce(ChattingMsg.eCHAT_TYPE.eARENA_RANK, Player, new { beforeArenaRank = before, currentArenaRank = now });
        if (Flag("isSurrender"))
            return;
        int streak = isWon ? ArenaRules.ForStreak(Player.arenaStreak) : 0, revenge = isWon && battle.row != 0 ? ArenaRules.TokensOfRevenge : 0;
        Give(ePAY_TYPE.eARENA_TOKEN, (isWon ? ArenaRules.TokensOfVictory : ArenaRules.TokensOfDefeat) + streak + revenge);
        Tell("arenaResult", isWon ? 1 : 0);
        foreach ((string member, int value) in ((string, int)[])
            [("arenaScore", Player.arenaScore), ("addArenaScore", match.addMyScore), ("currentArenaRank", ArenaRank), ("beforeArenaRank", before),
             ("addStreakScore", streak), ("addStreakToken", streak), ("addRevengeToken", revenge)])
            TellOfPlayer(member, value);
    }

    /// <summary>Nothing but numbers is kept of what the game tells, for others will read it.</summary>
    string Counted()
    {
        if (Text("statisticsData").Length is 0 or > MostStatistics)
            return "";
        BattleStatisticsManager counted = new();
        counted.SetJson(Told("statisticsData"));
        return counted.GetJson();
    }
}

/// <summary>Friends fight for the fun of it, and nobody asks how it ended.</summary>
sealed class FriendshipMatchScripts() : BattleScripts(BattleModeBase.eMODE.eFRIENDSHIP_MATCH)
{
    [Script("/user/friendship_match.php")]
    void Enter()
    {
        if (Between(Player.id, Int("matchUserId")) is not { isAsked: 0 } friend || Data.Find<Player>(friend.friendUserId) is not { } other)
            throw new Refusal("ERR_NO_FRIENDS");
        if (!other.HasDefence)
            throw new Refusal("ERR_NOBODY");
        Begin(0, []);
        Player.battle = null;
        TellOpponent(other);
    }
}
