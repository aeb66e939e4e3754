namespace WebMassage;

/// <summary>The opponents to choose from.</summary>
public sealed class LOAD_DUELIST : PacketBase
{
    public override void Send() => Post("/arena/load_duelist.php", []);

    public override void Recv(WebCall resp, Json json) { }
}

/// <summary>Asks for the player's matches, or for a page of the ranking: the first (0), or the one after the places that are there (1).</summary>
public sealed class LOAD_ARENA_RANK_INFO(TabArenaRank.eTYPE type, int startRank, int endRank, int upOrDoown) : PacketBase
{
    public override void Send()
    {
        Form form = [];
        if (type == TabArenaRank.eTYPE.eTOTAL)
        {
            form.Add("startIndex", startRank);
            form.Add("endIndex", endRank);
            form.Add("upOrDoown", upOrDoown);
        }
        form.Add("arenaRankType", type);
        Post("/arena/load_rank.php", form);
    }

    public override void Recv(WebCall resp, Json json) { }
}

/// <summary>Who did how much in a match of the past.</summary>
public sealed class VIEW_MATCH_STATISTICS(PVPMatchInfo matchInfo) : PacketBase
{
    public override void Send() => Post("/arena/view_match_statistics.php", new Form { { "arenaMatchId", matchInfo.MatchId } });

    public override void Recv(WebCall resp, Json json) { }

    /// <summary>It comes as a text, in which quotes may have been escaped.</summary>
    public static Json Read(Json answer) => answer["statisticsData"].Text is { } told ? Json.Parse(told.Replace("\\", "")) : default;
}

/// <summary>The opponent comes with the answer, and has to be read by the rules of matches.</summary>
public abstract class MatchEntry(BattleGoal goal, TeamInfo? team) : BattleEntry(goal, team, "userInfo")
{
    protected override void SetUp(Json json) => PVPManager.Instance.Meet(json);
}

public sealed class ARENA_MATCH(TeamInfo? enterTeamInfo, ArenaGoal goal) : MatchEntry(goal, enterTeamInfo)
{
    public override void Send()
    {
        Form form = new() { { "matchUserId", goal.MatchUserId }, { "revengeMatchId", goal.RevengeMatchId } };
        AddTeam(form);
        Post("/arena/enter_match.php", form);
    }

    protected override void Note() => Guide(GuideAchieveInfo.eTYPE.eENTER_ARENA);

    protected override void SetUp(Json json)
    {
        MessageManager.Instance.ReportCount("Arena_Play_", json["enterArenaCnt"].Int);
        base.SetUp(json);
    }
}

public sealed class FRIENDSHIP_MATCH(TeamInfo? enterTeamInfo, FriendshipGoal goal) : MatchEntry(goal, enterTeamInfo)
{
    public override void Send()
    {
        Form form = [];
        AddWholeTeam(form);
        form.Add("matchUserId", goal.MatchUserId);
        Post("/user/friendship_match.php", form);
    }
}

/// <summary>A match of the arena is over. Who did how much is kept with it.</summary>
public abstract class MatchResult(string script) : PacketBase
{
    protected void Post(Form form)
    {
        form.Add("statisticsData", BattleStatisticsManager.Instance.GetJson());
        Post(script, form);
    }

    public override void Recv(WebCall resp, Json json)
    {
        BattleCamera.HoldStill();
        PlayManager.Instance.Hud.OpenResult(new BattleReward(json));
    }
}

public sealed class WIN_ARENA_MATCH() : MatchResult("/arena/win_match.php")
{
    public override void Send() => Post(new Form { { "totalTurnCount", TurnManager.Instance.AllTurnCount }, { "totalMoveCount", PlayManager.Instance.TotalMoveCount } });
}

/// <summary>Lost after a fight, whose result follows, or given up: then the player is in the town, to choose there again or at home.</summary>
public sealed class LOSE_ARENA_MATCH(bool IsReward, bool IsHome) : MatchResult("/arena/lose_match.php")
{
    public override void Send() => Post(new Form { { "isSurrender", !IsReward } });

    public override void Recv(WebCall resp, Json json)
    {
        if (IsReward)
        {
            base.Recv(resp, json);
            return;
        }
        MergeUser(json);
        PlayManager.Instance.EndGame(IsHome);
    }
}
