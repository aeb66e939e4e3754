/*
 * Fights battles against the server by request and checks what it books for the player and what it
 * refuses. A typical test changes the stored player, enters a stage, lets time pass with Seconds,
 * tells of a victory and compares the answer with Stored. The wait belongs to the sequence, for a
 * victory told one second after the entry is refused. Another test enters and wins with the game's
 * own messages, to see that the game ends with the same numbers as the server, and the last one
 * looks only at the rounds that are drawn up for the stages.
 */
using WebMassage;
using Player = Cairnwake.LocalServices.Player;

namespace Cairnwake.Tests;

/// <summary>What the server makes of the battles that a player tells of.</summary>
public sealed class StageRequestTests : RequestTest
{
    const string Enter = "/game/enter_stage.php", Win = "/game/clear_stage.php";

    /// <summary>
    /// xUnit makes a new instance for each test case, so each begins with this team: Index counts
    /// from zero and the heroes' ids from one, which puts hero 1 at place 3, hero 2 at place 1 and
    /// hero 3 at place 5.
    /// </summary>
    public StageRequestTests() => Change(player =>
    {
        player.teamInfo[0].memberInfo.Clear();
        foreach ((int number, int pos) in ((int[])[3, 1, 5]).Index())
            player.teamInfo[0].memberInfo.Add(new() { advInvenId = number + 1, pos = pos });
    });

    [Fact]
    public void A_victory_brings_what_the_stage_has()
    {
        // Has to be read before the entry, because the entry already takes the 4 stamina. The
        // later comparisons all count from here, over both victories.
        Player before = Stored;
        Json stage = Ask($"{Enter} enterTeamId=1 enterStageId=10101")["stageInfo"];
        Assert.Equal((before.stamina - 4, 0, 101011), (Stored.stamina, stage["stageChampCnt"].Int, stage["mapInfo"][0]["mapId"].Int));
        // Spawns with ids from 300000 on are left out, and the rest is sorted, so the order in
        // which the server lists the foes doesn't matter, but how many there are of each does.
        Assert.Equal("200031 200032 200032 200032", string.Join(' ', stage["mapInfo"][0]["charSpawnInfo"].Select(spawn => spawn["charId"].Int).Where(id => id < 300000).Order()));

        Seconds(30);
        // Hero 2 is told as fallen. That costs a star here, and further down the experience and
        // friendship of that hero.
        Json won = Ask($"{Win} deadAdvId=[2] totalTurnCount=9 completeAddObjVal=0");
        Player after = Stored;
        Assert.Equal((1, 0), (won["clearStageInfo"]["grade"].Int, won["clearStageInfo"]["beforeClearGrade"].Int));
        Assert.Equal((5, 28), (after.cash - before.cash, after.exp - before.exp));
        // Gold varies from victory to victory, here by a fifth around 400. So the exact sum is
        // only compared with what the answer says.
        Assert.InRange(after.gold - before.gold, 320, 480);
        Assert.Equal((after.gold - before.gold, 5), (won["rewardGold"].Int, won["FCRewardCash"].Int));
        Assert.Equal([20, 0, 20], after.advInfo.Select(hero => hero.exp));
        // The fallen hero may have no friendship record at all, or one with zeros; the fallbacks
        // to 0 let both pass as "0 0". The answer, however, must list just the two records that
        // changed.
        Assert.Equal(["1 4", "0 0", "1 4"], after.advInfo.Select(hero => after.pubInfo.Find(friend => friend.advCharIndex == hero.HeroIndex))
            .Select(friend => $"{friend?.currentIntimacy2Val ?? 0} {friend?.currentIntimacy3Val ?? 0}"));
        Assert.Equal(2, won["updateUserInfo"]["pubInfo"].Count);
        Assert.Equal([false, true, false], won["updateAdvInfo"].Select(hero => hero.Has("dead")));
        Assert.Equal(1, won["gachaBox"].Count);
        Assert.False(won.Has("rewardDarkPice"));

        // Without a record on the floor of stage 20101 the first victory told of no
        // rewardDarkPice. With it the next victory brings 2.
        Change(player => player.clearStageInfo.Add(new() { ["FLOOR_ID"] = WorldMapManager.Instance.GetStageInfo(20101)!.floorId, ["STAGE_1"] = 1 }));
        Seconds(1);
        Ask($"{Enter} enterTeamId=1 enterStageId=10101");
        Seconds(30);
        won = Ask($"{Win} totalTurnCount=9");
        Assert.Equal((2, 1, false), (won["clearStageInfo"]["grade"].Int, won["clearStageInfo"]["beforeClearGrade"].Int, won.Has("FCRewardCash"))); // a turn too many
        Assert.Equal((2, 2), (won["rewardDarkPice"].Int, Stored.darkPice)); // which the stage's page promises from here on
        // The crystals still stand at 5 more than at the start, so the second victory paid none,
        // while the stars rose from 1 to 2.
        Assert.Equal((5, 2), (Stored.cash - before.cash, Stored.Stars(WorldMapManager.Instance.GetStageInfo(10101)!)));
    }

    /// <summary>One visit in eight, for whoever has won there before. Its feat brings a box more.</summary>
    [Fact]
    public void Something_else_waits_there_now_and_then()
    {
        int surprises = 0;
        // The first 40 visits come without a star on the stage and must bring no surprise. The
        // other 40 come with one, and at one in eight that makes five on average, which the range
        // of 1 to 12 surrounds.
        for (int visit = 0; visit < 80; visit++)
        {
            // Replaces the whole record on each visit. Otherwise a victory in the loop would leave
            // its own stars behind, and the stamina would run down over 80 entries.
            Change(player => (player.clearStageInfo, player.stamina) = ([new() { ["FLOOR_ID"] = 101, ["STAGE_1"] = 1, ["STAGE_2"] = visit < 40 ? 0 : 1 }], 100));
            if (!Ask($"{Enter} enterTeamId=1 enterStageId=10102").Has("randomBattleType"))
                continue;
            Assert.True(visit >= 40);
            surprises++;
            Seconds(30);
            // Counted after the entry and before the victory, so the difference is what the boxes
            // held. A thing may lie in several stacks, which is why Things adds them up by itemId.
            Dictionary<int, int> before = Things();
            int stars = Ask($"{Win} totalTurnCount=5 randomBattleComplete=1")["clearStageInfo"]["grade"].Int;
            // With 3 stars the differences must be 1, 1, 1, 1. Two boxes with the same thing would
            // show up as a single 2 and fail.
            Assert.Equal(Enumerable.Repeat(1, stars + 1), Things().Select(thing => thing.Value - before.GetValueOrDefault(thing.Key)).Where(more => more != 0)); // each box holds something else
        }
        Assert.InRange(surprises, 1, 12);
        // The last visit either had no surprise or was already told as won, and in both cases
        // another completed one is refused.
        Assert.Equal("ERR_2", Ask($"{Win} totalTurnCount=5 randomBattleComplete=1", mayFail: true)["errorCode"].Text);

        Dictionary<int, int> Things() => Stored.invenInfo.GroupBy(thing => thing.itemId).ToDictionary(kind => kind.Key, kind => kind.Sum(thing => thing.cnt));
    }

    /// <summary>The guide counts on it. After other victories he comes by chance.</summary>
    [Fact]
    public void The_merchant_is_there_when_he_is_to_be_met_first()
    {
        for (int i = 0; i < 5; i++)
        {
            // The record is set back each time, so each of the five rounds is a first victory on
            // 20101. If he came only by chance, he would hardly be there five times in a row.
            Change(player => (player.clearStageInfo, player.stamina) = ([new() { ["FLOOR_ID"] = 101, ["STAGE_10"] = 1 }], 10_000));
            Ask($"{Enter} enterTeamId=1 enterStageId=20101");
            Seconds(60);
            Assert.Equal(4, Ask($"{Win} totalTurnCount=9")["wanderShopInfo"].Count);
        }
    }

    /// <summary>The first victory on the way to them opens the fissures for two hours, and later ones do so now and then. They are new until the player looks.</summary>
    [Fact]
    public void Victories_open_the_fissures()
    {
        Change(player => (player.clearStageInfo, player.stamina) = ([new() { ["FLOOR_ID"] = 301, ["STAGE_1"] = 1, ["STAGE_2"] = 1 }], 10_000));
        // Select runs the battles one after the other, and their order matters: 30102 was won
        // before and opens nothing, the first victory on 30103 opens the fissures, and the second
        // finds them open already.
        Assert.Equal([false, true, false], ((int[])[30102, 30103, 30103]).Select(Opens));
        // The pair is whether they are open and whether they are new. Going to the lobby takes
        // away only the second.
        Assert.Equal((true, true), SignInAgain());
        Send(new ENTER_FD_LOBBY());
        Assert.Equal((true, false), SignInAgain());

        Seconds(2 * 60 * 60);
        Assert.False(UserInfo.Instance.IsOpenFD());
        // By now both stages have been won, so only chance can open them again. First throws if a
        // hundred victories don't, and the 10,000 stamina has to last for all of them.
        int victories = Enumerable.Range(1, 100).First(_ => Opens(30102));
        Assert.InRange(victories, 2, 99);

        bool Opens(int stage)
        {
            Ask($"{Enter} enterTeamId=1 enterStageId={stage}");
            Seconds(60);
            return Ask($"{Win} totalTurnCount=9").Has("isNewFissureDungeon");
        }

        (bool, bool) SignInAgain()
        {
            // A new sign-in fills UserInfo from the server, so the flags show what was stored
            // there and not what the game remembered by itself.
            ExpectNoWayOn();
            Send(new LOGIN(false));
            return (UserInfo.Instance.IsOpenFD(), UserInfo.Instance.IsNewFissureDungeon);
        }
    }

    /// <summary>The game enters with a team that it has just put together, wins with one of them fallen, and knows what the server knows.</summary>
    [Fact]
    public void The_game_enters_a_stage_and_brings_its_rewards_home()
    {
        // A victory on the fifth stage is needed for the sixth to be open.
        Change(player => player.clearStageInfo = [new() { ["FLOOR_ID"] = 101, ["STAGE_5"] = 1 }]);
        ExpectNoWayOn();
        Send(new LOGIN(false));
        UserInfo user = UserInfo.Instance;
        StageInfo stage = WorldMapManager.Instance.GetStageInfo(10106)!;
        // The server has nobody in team 2, as the refused entries below show. The members are
        // added in the game alone, so the entry itself has to bring them along.
        TeamInfo team = user.GetTeamInfo(2)!;
        foreach ((int number, AdvInfo hero) in user.m_listAdvInfo.Index())
            team.AddMember(new TeamMemeberInfo { AdvInfo = hero, Pos = number + 1 });
        Send(new ENTER_STAGE(team, stage));
        Assert.Equal("/game/enter_stage.php", Forms[^1].Split(' ')[0]);
        Assert.EndsWith(" enterTeamId=2 enterStageId=10106", Forms[^1]);
        PlayManager battle = PlayManager.Instance;
        Assert.Equal((stage, 3, 2), (battle.selectStageInfo, battle.battleTeamInfo!.ListMemberInfo.Count, user.GetSelectTeamInfo(1, 0)!.id));
        Assert.Equal(Stored.stamina, user.Stamina);
        // Counts the spawns for which the battle knows champion data, over all maps of the stage:
        // there must be exactly one.
        Assert.Equal(1, stage.GetMapInfoList().Sum(map => map.jsonData["charSpawnInfo"].Count(battle.HasChampionData)));
        while (TQSceneManager.Instance.IsSceneLoading)
            Frames(1, 0.1f);
        Assert.IsType<SceneDungeon>(TQSceneManager.Instance.CurrentScene);

        Seconds(60);
        // Puts in place what a fought battle would have left, since CLEAR_STAGE takes its figures
        // from there: the hero at place 2 has no health left and so appears in deadAdvId, and the
        // turns and moves come from the two counters.
        foreach (TeamMemeberInfo member in battle.battleTeamInfo.ListMemberInfo)
            battle.CurrentPlayerInfoList.Add(new StagePlayerInfo { AdvInfo = member.AdvInfo, Status = new BattleStatus { CurrentHP = member.Pos == 2 ? 0 : 100 } });
        (TurnManager.Instance.AllTurnCount, battle.TotalMoveCount) = (7, 30);
        Send(new CLEAR_STAGE());
        Assert.Equal($"/game/clear_stage.php deadAdvId=[{battle.CurrentPlayerInfoList[1].AdvInfo!.id}] totalTurnCount=7 totalMoveCount=30 randomBattleComplete=0 completeAddObjVal=0 autoPlayCnt=0 isAutoPlay=0", Forms[^1]);
        Player after = Stored;
        Assert.Equal((after.gold, after.cash, after.exp, after.marathonVal), (user.gold, user.cash, user.Exp, user.marathonVal));
        Assert.Equal(after.advInfo.Select(hero => (hero.id, hero.lvl, hero.exp)), user.m_listAdvInfo.Select(hero => (hero.id, hero.lvl, hero.exp)));
        // Sorted on both sides, because only the things and their counts have to agree, not the
        // order in which they are kept.
        Assert.Equal(after.invenInfo.Select(thing => (thing.id, thing.cnt)).Order(), user.ListInventory.Select(thing => (thing.id, thing.cnt)).Order());
    }

    /// <summary>Requests with the seconds before them; only the last one lies.</summary>
    [Theory]
    [InlineData("a stage that isn't open yet", "0 enter enterTeamId=1 enterStageId=10104", "ERR_TOO_EARLY")]
    [InlineData("no such stage", "0 enter enterTeamId=1 enterStageId=7")]
    [InlineData("nobody in the team", "0 enter enterTeamId=2 enterStageId=10101")]
    [InlineData("a team for other battles", "0 enter enterTeamId=5 enterStageId=10101")]
    [InlineData("a broken team", "0 enter enterTeamInfo={\"id\" enterStageId=10101")]
    [InlineData("never entered", "9 clear totalTurnCount=3")]
    [InlineData("too fast", "0 enter enterTeamId=1 enterStageId=10101, 1 clear totalTurnCount=3")]
    [InlineData("in no turn", "0 enter enterTeamId=1 enterStageId=10103, 9 clear totalTurnCount=1")]
    [InlineData("won by the dead", "0 enter enterTeamId=1 enterStageId=10101, 9 clear totalTurnCount=3 deadAdvId=[1,2,3]")]
    [InlineData("more gold than lies there", "0 enter enterTeamId=1 enterStageId=10103, 9 clear totalTurnCount=3 completeAddObjVal=521")]
    [InlineData("less than nothing", "0 enter enterTeamId=1 enterStageId=10103, 9 clear totalTurnCount=3 completeAddObjVal=-1")]
    [InlineData("told twice", "0 enter enterTeamId=1 enterStageId=10103, 9 clear totalTurnCount=3 completeAddObjVal=520, 9 clear totalTurnCount=3 completeAddObjVal=520")]
    [InlineData("lost before", "0 enter enterTeamId=1 enterStageId=10101, 9 game_over, 9 clear totalTurnCount=3")]
    [InlineData("given up before", "0 enter enterTeamId=1 enterStageId=10101, 9 giveup, 9 clear totalTurnCount=3")]
    public void Nothing_else_is_believed(string what, string requests, string code = "ERR_2")
    {
        // Victories on the first two stages open 10103, but not 10104, which is the case of a
        // stage that isn't open yet.
        Change(player => player.clearStageInfo = [new() { ["FLOOR_ID"] = 101, ["STAGE_1"] = 1, ["STAGE_2"] = 1 }]);
        // Requests are parted by a comma with a space, so a list such as [1,2,3] must be written
        // without spaces to stay whole.
        string[] all = requests.Split(", ");
        // The requests before the last must be accepted, or the last could be refused for another
        // reason than the one the case is about.
        foreach (string request in all.SkipLast(1))
            Assert.False(Tell(request).Has("errorCode"), $"{what}: {request}");
        (int, int, int) before = (Stored.gold, Stored.stamina, Stored.exp);
        // The case's text stands on both sides so that a failure names it. The figures compared
        // afterwards were taken after the accepted requests, so when 520 gold is told twice, the
        // first telling has already been counted.
        Assert.Equal((what, code), (what, Tell(all[^1])["errorCode"].Text));
        Assert.Equal(before, (Stored.gold, Stored.stamina, Stored.exp));

        Json Tell(string request)
        {
            // At most three parts, so the fields keep their spaces: "9 clear totalTurnCount=3"
            // waits 9 seconds and asks clear_stage.php. "9 game_over" has no third part, and that
            // path gets no "_stage".
            string[] words = request.Split(' ', 3);
            Seconds(int.Parse(words[0]));
            return Ask($"/game/{words[1]}{(words[1] == "game_over" ? "" : "_stage")}.php {words.ElementAtOrDefault(2)}", mayFail: true);
        }
    }

    /// <summary>
    /// A request gets lost on its way, or its answer does. The player tries again, also with a server that has started
    /// anew, or ends the program and comes back, and then the battle is over.
    /// </summary>
    [Theory]
    [InlineData("entry", "again", 4, true)]
    [InlineData("entry's answer", "again", 4, true)]
    [InlineData("entry's answer", "new server", 4, true)]
    [InlineData("result", "again", 4, true)]
    [InlineData("result's answer", "again", 4, true)]
    [InlineData("result", "new server", 4, true)]
    [InlineData("result's answer", "new server", 4, true)]
    [InlineData("entry", "new game", 0, false)]
    [InlineData("entry's answer", "new game", 4, false)]
    [InlineData("result", "new game", 4, false)]
    [InlineData("result's answer", "new game", 4, true)]
    public void A_battle_costs_once_and_brings_once(string lost, string then, int stamina, bool isWon)
    {
        Player before = Stored;
        foreach ((string name, string request) in new[] { ("entry", $"{Enter} enterTeamId=1 enterStageId=10101"), ("result", $"{Win} totalTurnCount=3") })
        {
            Seconds(30);
            // True for "entry" as well as for "entry's answer"; which of the two it is gets
            // decided in the handler below.
            bool isLost = lost.StartsWith(name);
            if (isLost)
            {
                World.Log.Expect("Request Finished with Error");
                Once(async (context, answer) =>
                {
                    // When the answer is what gets lost, the server first does its work and then
                    // the connection breaks, so it has booked something that the game doesn't know
                    // of. When the request is lost, it breaks before that.
                    if (lost != name)
                        await BodyOf(context, answer);
                    context.Abort();
                });
            }
            Post(request);
            if (!isLost)
                continue;
            if (then == "new server")
                Restart();
            Host.Around = Listen;
            // Whoever comes back with a new game sends nothing again. After a lost entry the
            // battle was never paid for, and after a lost result it has cost its 4 stamina and
            // brings nothing.
            if (then == "new game")
            {
                Join();
                ExpectNoWayOn();
                Send(new LOGIN(false));
                break;
            }
            // The dialog offers to try again, and its button sends the same request once more. The
            // server must not count it twice.
            Dialog!.btnYes.Action();
            Seconds(0.5f);
        }
        Player after = Stored;
        Assert.Equal((stamina, isWon ? 5 : 0, isWon ? 28 : 0), (before.stamina - after.stamina, after.cash - before.cash, after.exp - before.exp));
        Seconds(30);
        // However it went, no battle may be left open that a further victory could be told of.
        Assert.Equal("ERR_2", Ask($"{Win} totalTurnCount=3", mayFail: true)["errorCode"].Text);
    }

    /// <summary>Each stage of the first floor can be played as it is drawn, and the later floors follow it.</summary>
    [Fact]
    public void Rounds_fit_their_stages()
    {
        foreach (StageInfo stage in WorldMapManager.Instance.GetFloorInfoList().SelectMany(floor => floor.GetStageInfoList()))
        {
            RoundSetup[] rounds = StageRules.SetUp(stage);
            Assert.Equal(stage.GetMapInfoList().Select(map => map.Id), rounds.Select(round => round.mapId));
            Assert.True(rounds.Count(round => round.addObjVal > 0) <= 1, $"{stage.Id}: only what was found in the last such round is told");
            foreach ((MapInfo map, RoundSetup round) in stage.GetMapInfoList().Zip(rounds))
            {
                // The eight places where heroes can stand count as taken too. With five foes that
                // makes 13 places, and all 13 must differ, or two figures would share a tile.
                List<(string, string)> taken = [.. Enumerable.Range(0, 8).Select(pos => PlayerSpawnManager.Instance.GetPlayerSpawnInfo(map.advSpawnDir, pos)!).Select(place => ($"{place.TileX}", $"{place.TileY}"))];
                taken.AddRange(round.charSpawnInfo.Select(spawn => (spawn.x, spawn.y)));
                Assert.Equal(taken.Count, taken.Distinct().Count());
            }
            int[] foes = [.. rounds.SelectMany(round => round.charSpawnInfo).Select(spawn => spawn.charId).Where(id => id < 300000).Distinct()];
            int[] bosses = [.. foes.Where(BattleRules.IsBoss)];
            // Every fifth stage has a boss among its foes, and the others have none.
            Assert.Equal(stage.GetStageNumber() % 5 == 0, bosses.Length > 0);
            Assert.Equal(StageRules.Foes(stage).Select(foe => foe.Id).Where(BattleRules.IsBoss).Order(), bosses.Order()); // twins come both
            // On the first floor all kinds of foes must agree with the list; on later floors only
            // the bosses are compared.
            if (stage.floorId == 101)
                Assert.Equal(StageRules.Foes(stage).Select(foe => foe.Id).Order(), foes.Order()); // the map tells players who waits
        }
    }
}
