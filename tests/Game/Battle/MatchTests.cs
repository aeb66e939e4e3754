/*
 * Plays arena matches against a local server, then compares the server's answer, the stored player
 * and the client's own state. Find leads from the arena to the team screen and GoIn from there to
 * the first turn; after that a test lets the battle play itself, kills units, or gives up. Beat
 * does the whole way for a given goal. The managers belong to whichever game is current, so two
 * players are two MatchTests over one LocalHost, and Play makes one of them current before it
 * acts.
 */
using Cairnwake.LocalServices;
using WebMassage;
using static Cairnwake.Game.UIManager;
using Player = Cairnwake.LocalServices.Player;

namespace Cairnwake.Tests;

/// <summary>Matches against other players, from the arena to its result and the records of both sides.</summary>
public sealed class MatchTests : RequestTest
{
    public MatchTests() : base(isVeteran: true) { }

    /// <summary>
    /// Joins another player to a host that already runs, so both games work on the same stored
    /// data.
    /// </summary>
    MatchTests(LocalHost host) : base(isVeteran: true, host) { }

    /// <summary>
    /// Looked up at each use and not kept, because the instance depends on which player's game is
    /// current.
    /// </summary>
    static PlayManager Battle => PlayManager.Instance;
    static TurnManager Turns => TurnManager.Instance;
    static ArenaUISet Arena => Hub.ArenaUI;
    static UserInfo User => UserInfo.Instance;

    void EnterArena()
    {
        new Layout("<Camera is='TouchCamera'/>").Make().Keep(); // the stage is gone with the title
        Send(new ENTER_ARENA_LOBBY());
        Seconds(1);
    }

    /// <summary>
    /// Needs the team screen to be open. The refusal is checked before the wait, so a rejected
    /// entry fails with the server's answer and not in a wait for a turn that cannot come.
    /// </summary>
    void GoIn()
    {
        Press(Hub.AgitUI.btnStart);
        Assert.False(Answer.Has("errorCode"), Answer.ToString());
        StepUntil(() => Turns.AllTurnCount == 1);
    }

    /// <summary>
    /// Puts each hero's power and item ids into one text. An empty slot leaves an empty place
    /// between the commas, so an item that moved to another slot shows as a difference too.
    /// </summary>
    static string Worn() => string.Join(' ', User.m_listAdvInfo.Select(hero => $"{hero.statInfo.GetPower()} {string.Join(',', hero.itemSlot.Select(item => item?.id))}"));

    /// <summary>
    /// The number is a place among the offered opponents, counted from 0, and not a user id. Ends
    /// on the team screen with the list closed, which is where GoIn begins.
    /// </summary>
    void Find(int duelist)
    {
        EnterArena();
        Press(Arena.Object.Find("lists/btnArenaReady")!.Get<BtnArenaReady>()!, 1);
        Press(Hub.UIArenaReady.uiArenaMatchUserBox[duelist].Object.Find("btnArenaMatch")!.Get<Picture>()!, 2);
        Assert.Equal((eMAINMENU_STATE.eBATTLE_SETTING, false), (Hub.MainMenuState, Hub.UIArenaReady.Object.Active));
    }

    [Fact]
    public void A_match_is_chosen_fought_and_remembered()
    {
        Find(0);
        // Noted before the battle, as the match changes score and keys, and the opponents' heroes
        // could disturb what the player's own wear.
        string worn = Worn();
        (int score, int keys) = (User.ArenaScore, Stored.arenaKey);
        GoIn();
        Battle.AutoMode = true;
        StepUntil(() => Hub.UICamPanel!.m_Reward.IsEndAnimation);
        bool isWon = Answer["arenaResult"].Int == 1;
        // The score may rise only with a win, one key is spent either way, and client and server
        // must agree on the new score.
        Assert.Equal((isWon, keys - 1, Stored.arenaScore), (User.ArenaScore > score, Stored.arenaKey, User.ArenaScore));
        // Automatic play may win or lose, so both ends are allowed for: 10 tokens for a win, 3 for
        // a defeat that was fought out.
        Assert.Equal((User.ArenaScore - score, isWon ? 10 : 3), (Answer["updateUserInfo"]["addArenaScore"].Int, Answer["updateUserInfo"]["addArenaToken"].Int));
        Press(Hub.UICamPanel!.m_Reward.RewardArena.Object.Find("layoutBtn/btnStage")!.Get<BtnReward>()!);
        ComeBack(eMAINMENU_STATE.eARENA);
        Assert.Equal(worn, Worn()); // opponents bring their own heroes of the same numbers
        PVPMatchInfo match = Assert.Single(Arena.listMatchInfo);
        // Only the size of the change is compared, so the check holds after a win and after a
        // defeat.
        Assert.Equal((isWon, true, Math.Abs(User.ArenaScore - score)), (match.IsWon, match.IsMyAttack(), Math.Abs(match.AddMyScore)));
        LookAt(match);
        Assert.True(Hub.IsBattleStatisticsActive());
        // Keys from 200000 up are left out, so that just the five heroes are counted.
        Assert.Equal(5, BattleStatisticsManager.Instance.dicMy.Count(hero => hero.Key < 200000));
    }

    /// <summary>Health left on both sides, in percent, when the last turn is over.</summary>
    [Theory]
    [InlineData(48.5f, 48.4f, false)]
    [InlineData(40, 40, false)]
    [InlineData(41, 40, true)]
    [InlineData(1, 0, true)]
    public void Whoever_has_kept_more_wins_at_last(float own, float others, bool isWon)
    {
        Find(0);
        GoIn();
        BattleStatus[] team = [.. Battle.CurrentPlayerInfoList.Select(player => player.Status!)], opponents = [.. PVPManager.Instance.CurrentUserInfo!.ArenaCharacterList.Select(hero => hero.Status)];
        Leave(team, own);
        Leave(opponents, others);
        // Equal health is no win for the attacker. 48.5 against 48.4 counts as equal too, while 41
        // against 40 wins, so tenths of a percent do not decide.
        Assert.Equal(isWon, MatchMode.CheckHPConditionWin());

        // Hands out the side's remaining health hero by hero, each up to the maximum, until it is
        // used up. Two heroes of 1000 at 60 percent share 1200 and get 1000 and 200; at 40 percent
        // they get 800 and 0. So the percentage holds for the side as a whole and not for each
        // hero.
        static void Leave(BattleStatus[] side, float percent)
        {
            double left = side.Sum(hero => (double)hero.MaxHP) * percent / 100;
            foreach (BattleStatus hero in side)
                left -= hero.CurrentHP = (int)Math.Min(left, hero.MaxHP);
        }
    }

    /// <summary>
    /// If both sides have fallen, the attacker wins: the first case expects 1.
    /// </summary>
    [Theory]
    [InlineData(true, true, 1)]
    [InlineData(true, false, 0)]
    [InlineData(false, true, 1)]
    public void A_side_that_has_fallen_ends_it(bool own, bool others, int result)
    {
        Find(0);
        GoIn();
        // Loops over a copy, because a death may change the turn list on the way.
        foreach (BattleObject unit in Turns.TurnObjectList.ToArray())
            if (unit.IsPlayerside(true, true) ? own : others)
                unit.ChangeState(StateBase.eSTATE.eDEAD);
        // Turned on only after the deaths, so that automatic play starts with the sides as the
        // case wants them.
        Battle.AutoMode = true;
        StepUntil(() => Hub.UICamPanel!.m_Reward.IsEndAnimation);
        Assert.Equal(result, Answer["arenaResult"].Int);
    }

    /// <summary>To choose another opponent, or home.</summary>
    [Theory]
    [InlineData(UIDialogBtn.eBTN_TYPE.eSTAGE_GIVEUP, eMAINMENU_STATE.eARENA)]
    [InlineData(UIDialogBtn.eBTN_TYPE.eHOME, eMAINMENU_STATE.eLOBBY)]
    public void Who_gives_up_has_lost(UIDialogBtn.eBTN_TYPE way, eMAINMENU_STATE menu)
    {
        Find(0);
        GoIn();
        int tokens = Stored.arenaToken;
        // The kind of dialog decides where giving up leads: eSTAGE_GIVEUP to the arena, eHOME to
        // the lobby. Both must report the same defeat.
        DialogManager.Ask("", way).btnYes.Action();
        Seconds(0.5f);
        // The search takes in any request that begins with /arena/lose, so a wrong one is shown in
        // the failure and not merely missed.
        Assert.StartsWith("/arena/lose_match.php isSurrender=1", Forms.Last(form => form.StartsWith("/arena/lose")));
        // Giving up brings no tokens, unlike a defeat that was fought out.
        Assert.Equal((1, tokens), (Stored.arenaLose, Stored.arenaToken));
        ComeBack(menu);
        Assert.Equal(Stored.arenaScore, User.ArenaScore);
    }

    [Fact]
    public void A_lost_defence_is_avenged_once()
    {
        // Plants a match that this player lost as defender: result 1 is a win for the attacker,
        // and addEnemyScore is the defender's change. The row shows the -13 as 13, without its
        // sign.
        Change(player => Host.Data.Add(new MatchRecord { attackUserId = Host.Data.All<Player>().First(other => other.lvl == 4).id, matchUserId = player.id, result = 1, addMyScore = 20, addEnemyScore = -13, regDate = Host.Data.Now }));
        EnterArena();
        UIArenaMatchBox row = Arena.wrapperMatch.Rows[0].Get<UIArenaMatchBox>()!;
        Assert.Equal((false, "13"), (row.btnRevenge.IsLock, row.labelAddScore.Text));
        Press(row.btnRevenge, 2);
        GoIn();
        Battle.AutoMode = true;
        StepUntil(() => Hub.UICamPanel!.m_Reward.IsEndAnimation);
        // The 15 tokens are the 10 of an ordinary win and 5 for the revenge, which the answer also
        // names apart.
        Assert.Equal((1, 15, 5), (Answer["arenaResult"].Int, Answer["updateUserInfo"]["addArenaToken"].Int, Answer["updateUserInfo"]["addRevengeToken"].Int));
        Press(Hub.UICamPanel!.m_Reward.RewardArena.Object.Find("layoutBtn/btnStage")!.Get<BtnReward>()!);
        ComeBack(eMAINMENU_STATE.eARENA);
        Seconds(1);
        // The rows are looked up again, since the list has been loaded anew and now holds the
        // revenge as well. That one is the player's own attack and offers no revenge, so a single
        // active button is left.
        row = Arena.wrapperMatch.Rows.Select(one => one.Get<UIArenaMatchBox>()!).Single(one => one.btnRevenge.Object.Active);
        Assert.Equal((true, TextManager.Instance.GetClientText("CODE_901")), (row.btnRevenge.IsLock, row.btnRevenge.labelText.Text));
        // Asks the server directly, past the locked button: it must refuse a second revenge by
        // itself.
        Assert.Equal("ERR_TAKEN", Ask($"/arena/enter_match.php revengeMatchId={row.matchInfo!.MatchId} enterTeamId=5", mayFail: true)["errorCode"].Text);
        // The match just fought has statistics to show. The planted record was never fought, so
        // the server has nothing for it and refuses.
        Send(new VIEW_MATCH_STATISTICS(Arena.listMatchInfo[0]));
        Refused(new VIEW_MATCH_STATISTICS(row.matchInfo), "ERR_NOBODY_COUNTED");
    }

    /// <summary>
    /// Finds the row that holds this match; Single fails if it is missing or there twice. The short
    /// wait lets the answer arrive before the caller looks at the statistics.
    /// </summary>
    void LookAt(PVPMatchInfo match)
    {
        Arena.wrapperMatch.Rows.Select(row => row.Get<UIArenaMatchBox>()!).Single(row => row.matchInfo == match).ShowStatistics();
        Seconds(0.3f);
    }

    /// <summary>One asks to be friends and the other agrees; one attacks, and the other finds the defeat with all that was done in it, and pays it back.</summary>
    [Fact]
    public void Two_players_meet()
    {
        // User means the current game, and making the second game makes that one current. So this
        // id must be read before, and the second one after.
        int first = User.id;
        using MatchTests other = new(Host);
        int second = User.id;
        Change(_ => Host.Data.All<Friendship>().ForEach(Host.Data.Delete)); // veterans know everybody
        other.Play(her =>
        {
            her.Send(new REQUEST_FRIEND(new TQFriendInfo { friendUserId = first }));
            Dialog!.Object.Destroy();
        });
        Play(him =>
        {
            // Loads the requests that wait for an answer; the next line picks hers out of that
            // list.
            him.Send(new FRIEND(TabFriend.eTYPE.eACCEPT, false));
            him.Send(new FRIEND_ACCEPT(User.listFriendInfo.Single(asking => asking.friendUserId == second), false));
            him.EnterArena();
            // The server accepts only opponents it has offered, so the offer must be asked for
            // before he can attack her.
            him.Ask("/arena/load_duelist.php");
            him.Beat(new ArenaGoal(second));
        });
        other.Play(her =>
        {
            her.Send(new FRIEND(TabFriend.eTYPE.eLIST, false));
            Assert.Contains(User.listFriendInfo, friend => friend.friendUserId == first);
            her.EnterArena();
            PVPMatchInfo lost = Assert.Single(Arena.listMatchInfo);
            // The same match seen from the other side: he is the attacker, and she has not won.
            Assert.Equal((first, false, false), (lost.AttackUserId, lost.IsMyAttack(), lost.IsWon));
            her.LookAt(lost);
            Assert.Equal((false, 5), (BattleStatisticsManager.Instance.IsAttack, BattleStatisticsManager.Instance.dicMy.Count));
            Hub.CloseDialog();
            her.Beat(new ArenaGoal(RevengeMatchId: lost.MatchId), () => Play(him => him.Seconds(10))); // the server goes by his clock
        });
        Play(him =>
        {
            him.Send(new LOAD_ARENA_RANK_INFO(TabArenaRank.eTYPE.eMATCH_RESULT, 0, 0, 0));
            // The newest comes first, so her revenge stands before his attack. Both results are 1,
            // as they are told from the attacker's side, and the last number marks his attack as
            // avenged.
            Assert.Equal([(second, 1, 0), (first, 1, 1)], him.Answer["matchInfo"].Select(match => (match["attackUserId"].Int, match["result"].Int, match["revenge"].Int)));
        });
    }

    /// <summary>She passes the one she beats, and comes to the score of somebody who was there before her.</summary>
    [Fact]
    public void Result_lobby_and_ranking_tell_the_same_place()
    {
        Send(new ENTER_ARENA_LOBBY()); // the neighbours are there before her
        using MatchTests other = new(Host);
        other.Play(her =>
        {
            int one = her.Ask("/arena/load_duelist.php")["matchUserData"][0]["userInfo"]["userId"].Int;
            her.Change(player =>
            {
                // The loop also reaches her own record, so her 1000 must be set after it. She
                // starts behind 1025 and 1021. The win takes her past the first and level with the
                // second, who had that score before her and stays ahead, which makes her second.
                foreach (Player neighbour in Host.Data.All<Player>())
                    neighbour.arenaScore = neighbour.id == one ? 1025 : 500;
                Host.Data.All<Player>().First(neighbour => neighbour.id != one).arenaScore = 1021;
                player.arenaScore = 1000;
            });
            her.Ask($"/arena/enter_match.php matchUserId={one} enterTeamId={User.GetTeamList(TeamInfo.eTYPE.eMEMBER_5)[0].id}");
            Play(him => him.Seconds(8)); // the server goes by his clock
            int result = her.Ask("/arena/win_match.php totalTurnCount=5")["updateUserInfo"]["currentArenaRank"].Int;
            int lobby = her.Ask("/arena/enter_lobby.php")["rankUserInfo"]["rank"].Int;
            int ranking = her.Ask("/arena/load_rank.php arenaRankType=1")["totalRankingInfo"].Single(row => row["id"].Int == User.id)["arenaRank"].Int;
            // Three separate requests work out the place, and the tie must be settled alike in
            // each.
            Assert.Equal((2, 2, 2), (result, lobby, ranking));
        });
    }

    /// <summary>Lets this one play, while the other game stands still.</summary>
    void Play(Action<MatchTests> play)
    {
        using World.Scope _ = World.Enter();
        (var before, Host.Around) = (Host.Around, Listen);
        // This game's world is current now, and Host.Around, which both games share, points to its
        // Listen. Calls may be nested, as when his game runs on during her battle, so each one
        // puts back what it found.
        play(this);
        Host.Around = before;
    }

    /// <summary>Wins against a team that falls at once.</summary>
    void Beat(ArenaGoal goal, Action? meanwhile = null)
    {
        Hub.ChooseTeam(goal);
        Seconds(2);
        GoIn();
        // The server refuses a win that comes right after the entry, so time has to pass first. If
        // the host's clock is the other player's, these seconds do not count for it, and the
        // caller lets that game run in meanwhile.
        Seconds(10);
        meanwhile?.Invoke();
        foreach (BattleObject foe in Turns.TurnObjectList.Where(unit => !unit.IsPlayerside(true, true)).ToArray())
            foe.ChangeState(StateBase.eSTATE.eDEAD);
        Battle.AutoMode = true;
        StepUntil(() => Hub.UICamPanel!.m_Reward.IsEndAnimation);
        Assert.Equal(1, Answer["arenaResult"].Int);
        Press(Hub.UICamPanel!.m_Reward.RewardArena.Object.Find("layoutBtn/btnStage")!.Get<BtnReward>()!);
        ComeBack(eMAINMENU_STATE.eARENA);
    }

    /// <summary>What a game would ask that somebody has changed. "me" is the player, "one" an opponent who was offered, "match" somebody else's.</summary>
    [Theory]
    [InlineData("ERR_2", "/arena/enter_match.php matchUserId=me")]
    [InlineData("ERR_2", "/arena/enter_match.php matchUserId=9")]
    [InlineData("ERR_TAKEN", "/arena/enter_match.php revengeMatchId=match")]
    [InlineData("ERR_2", "/arena/view_match_statistics.php arenaMatchId=match")]
    [InlineData("ERR_2", "/arena/win_match.php totalTurnCount=5")]
    [InlineData("ERR_2", "/arena/lose_match.php isSurrender=0")]
    [InlineData("ERR_2", "enter", "/arena/win_match.php totalTurnCount=5")]
    [InlineData("ERR_2", "enter", "wait", "/arena/win_match.php totalTurnCount=50")]
    [InlineData("ERR_2", "enter", "wait", "/arena/win_match.php totalTurnCount=5", "/arena/win_match.php totalTurnCount=5")]
    [InlineData("ERR_2", "enter", "enter")]
    [InlineData("ERR_NO_FRIENDS", "/user/friendship_match.php matchUserId=me")]
    [InlineData("ERR_NO_FRIENDS", "/user/friendship_match.php matchUserId=20")]
    public void A_lie_about_a_match_is_refused(string refusal, params string[] requests)
    {
        // The match is between players 5 and 6, so this player may neither avenge it nor see its
        // statistics.
        int match = Host.Data.Turn(() => Host.Data.Add(new MatchRecord { attackUserId = 5, matchUserId = 6, result = 1 }).id);
        // Has the server offer opponents, so that "enter" in the cases is a request it accepts.
        Send(new LOAD_DUELIST());
        int one = Answer["matchUserData"][0]["userInfo"]["userId"].Int, team = User.GetTeamList(TeamInfo.eTYPE.eMEMBER_5)[0].id;
        // Sends the requests in order, and only the last answer is checked. With "enter", "wait"
        // and the same win twice, the first win ends the match and the second finds none. Fifty
        // turns are too many for eight seconds, where five are accepted. The team is added to each
        // request, whether it needs one or not.
        foreach (string request in requests)
            if (request == "wait")
                Seconds(8);
            else
                Ask((request == "enter" ? $"/arena/enter_match.php matchUserId={one}" : request).Replace("=me", $"={User.id}").Replace("=match", $"={match}") + $" enterTeamId={team}", mayFail: true);
        Assert.Equal(refusal, Answer["errorCode"].Text);
    }

    [Fact]
    public void Without_a_key_nobody_gets_further()
    {
        Begin(player => player.arenaKey = 0);
        EnterArena();
        Press(Arena.Object.Find("lists/btnArenaReady")!.Get<BtnArenaReady>()!, 1);
        Press(Hub.UIArenaReady.uiArenaMatchUserBox[0].Object.Find("btnArenaMatch")!.Get<Picture>()!, 1);
        // The opposite of what Find expects: the menu has not changed and the list of opponents is
        // still open.
        Assert.Equal((eMAINMENU_STATE.eARENA, true), (Hub.MainMenuState, Hub.UIArenaReady.Object.Active));
    }

    [Fact]
    public void The_defence_is_chosen_there()
    {
        EnterArena();
        Press(Arena.btnDefenseSetting, 2);
        // Just one tab may be visible, so no other team can be changed from here.
        BtnAgitTab tab = Assert.Single(Hub.AgitUI.tabTeamInfo, tab => tab.Object.Active);
        Assert.Equal((TeamInfo.eTYPE.eARENA_DEFENSE, true), (tab.TeamInfo!.type, tab.select));
    }

    /// <summary>Wins, defeats and the quota; plays until there is a reward; the score within its tier.</summary>
    [Theory]
    [InlineData(0, 5, "0%", 9, 1250, 0.5f, "1,250/1,299", true)]
    [InlineData(5, 0, "100%", 10, 1200, 0, "1,200/1,299", false)]
    [InlineData(2, 1, "66.67%", 10, 2500, 1, "Diamond 1 2,500~", false)]
    public void The_lobby_tells_where_one_stands(int win, int lose, string quota, int plays, int score, float bar, string tier, bool isLocked)
    {
        // Rank 12 of 25 gives 48%, a losing streak of -2 shows as 0, and a time that is no date
        // leaves 00:00:00. The reward is locked at 9 plays and open at 10. In a tier from 1,200 to
        // 1,299 a score of 1,250 fills half the bar; the highest tier has no upper end, so its bar
        // is full.
        Arena.Load(Json.Parse($$"""{"rankUserInfo":{"score":{{score}},"win":{{win}},"lose":{{lose}},"playCnt":{{plays}},"streak":-2,"rank":12,"maxRank":25},"arenaInitTime":"yesterday"}"""));
        Assert.Equal((quota, tier, isLocked, "0", "(48%)", "00:00:00"),
            (Arena.labelRatio.Text, Arena.labelTierNameAndNum.Text, Arena.layoutRewardLock.Active, Arena.labelWinStreak.Text, Arena.labelRank2.Text, Arena.labelRemainTime.Text));
        Assert.Equal(bar, Arena.sliderExp.Value, 0.01f);
        Assert.True(Arena.labelEmptyList.Object.Active);
    }

    [Fact]
    public void Who_leaves_a_match_has_lost_it()
    {
        Find(0);
        GoIn();
        // Starts the game again in the middle of the battle, with no result sent. The open match
        // must then be booked as a defeat and cleared away.
        Begin(_ => { });
        Assert.Equal((1, 0), (Stored.arenaLose, Stored.arenaWin));
        Assert.Null(Stored.battle);
    }
}
