/*
 * Plays the part of a game that reports its battles, truly or not, and checks what the server
 * accepts and pays. Requests are written in a small language, "seconds verb number extras", which
 * Tell turns into a wait, a path and a form. Team chooses who goes, and Path knows where each kind
 * of dungeon is served. Order matters: a victory counts only after an entry of its own kind and
 * enough time, so the tests tell their requests one after another and then read Answer or Stored.
 */
using Player = Cairnwake.LocalServices.Player;

namespace Cairnwake.Tests;

/// <summary>What the server makes of the battles beside the journey. The player has teams of four and five, and has been in some.</summary>
public sealed class BattleRequestTests() : RequestTest(isVeteran: true)
{
    /// <summary>Requests with the seconds before them; only the last one lies.</summary>
    [Theory]
    [InlineData("no such fissure", "0 enter_fissure 99")]
    [InlineData("a fissure before its time", "0 enter_fissure 14", "ERR_TOO_EARLY")]
    [InlineData("a closed fissure", "7900 enter_fissure 1", "ERR_CLOSED")]
    [InlineData("a floor before its time", "0 enter_tower 27", "ERR_TOO_EARLY")]
    [InlineData("the second climb before the first", "0 enter_tower 31", "ERR_TOO_EARLY")]
    [InlineData("a dungeon of another day", "0 enter_week 301", "ERR_CLOSED")]
    [InlineData("a level before its time", "0 enter_week 105", "ERR_TOO_EARLY")]
    [InlineData("a fourth time", "0 enter_week 101, 9 clear_week 5, 0 enter_week 102, 9 clear_week 5, 0 enter_week 101, 9 clear_week 5, 0 enter_week 101", "ERR_DONE_TODAY")]
    [InlineData("four where five may go", "0 enter_fissure 1 team=4")]
    [InlineData("five where four may go", "0 enter_descent 201 team=5")]
    [InlineData("never entered", "9 clear_fissure 9")]
    [InlineData("another battle's end", "0 enter_fissure 1, 9 clear_tower 9")]
    [InlineData("told twice", "0 enter_tower 1, 9 clear_tower 9, 9 clear_tower 9")]
    [InlineData("too fast", "0 enter_fissure 1, 1 clear_fissure 9")]
    [InlineData("three rounds in two turns", "0 enter_descent 201, 30 clear_descent 2")]
    [InlineData("before the last turn is over", "0 enter_week 201, 9 clear_week 8")]
    [InlineData("goblins where there are none", "0 enter_week 101, 9 clear_week 5 deadGoblinCount=8")]
    [InlineData("after the last turn", "0 enter_fissure 1, 9 clear_fissure 21")]
    [InlineData("after the last turn of all rounds", "0 enter_descent 201, 30 clear_descent 41")]
    [InlineData("lost before", "0 enter_fissure 1, 9 lose, 9 clear_fissure 9")]
    [InlineData("tired heroes in another descent", "0 enter_descent 201, 30 clear_descent 40, 0 enter_descent 301")]
    [InlineData("others than those who were there", "0 enter_descent 201, 30 clear_descent 40, 0 enter_descent 201 team=others")]
    public void Nothing_else_is_believed(string what, string requests, string code = "ERR_2")
    {
        // The player has fought before. Without this, old descents or battles already counted for
        // today could cause a refusal that the case isn't about.
        Change(player =>
        {
            player.DDInfo.Clear();
            player.WDInfo.ForEach(record => record.clearCnt = 0);
        });
        // Everything before the last request has to succeed, or the expected refusal might come
        // from a preparation that went wrong.
        string[] all = requests.Split(", ");
        foreach (string request in all.SkipLast(1))
            Assert.False(Tell(request).Has("errorCode"), $"{what}: {request}: {Answer}");
        (int, int, int, int) before = Purse(Stored);
        // The name of the case stands on both sides only so that a failure shows which one it was.
        Assert.Equal((what, code), (what, Tell(all[^1])["errorCode"].Text));
        // A lie must not cost or bring anything either.
        Assert.Equal(before, Purse(Stored));

        static (int, int, int, int) Purse(Player player) => (player.gold, player.cash, player.stamina, player.HTKey);
    }

    /// <summary>The server works out what it can, and believes the game only what nobody else can see.</summary>
    [Theory]
    [InlineData("all that can be known is met", 8, "5 totalMoveCount=30 clearStarCnt=0", 3)]
    [InlineData("too many steps", 8, "5 totalMoveCount=31 clearStarCnt=3", 2)]
    [InlineData("nobody can know whether they used a skill", 5, "5 clearStarCnt=1", 1)]
    [InlineData("so the game says it", 5, "5 clearStarCnt=3", 3)]
    [InlineData("but not more than there are", 5, "5 clearStarCnt=9", 3)]
    public void Stars_of_the_tower_are_counted_again(string what, int floor, string told, int stars)
    {
        // Floor 8 shows what the server can count: 30 steps give all three stars although the game
        // claims none, and 31 give two although it claims three. On floor 5 the claim decides, but
        // 9 is cut to 3.
        Tell($"0 enter_tower {floor}");
        Assert.Equal((what, stars), (what, Tell($"9 clear_tower {told}")["clearStarCnt"].Int));
    }

    [Fact]
    public void What_stands_on_a_box_is_true()
    {
        Tell("0 enter_tower 26");
        Assert.Equal("Shards", ItemManager.Instance.GetItemInfo(Tell("9 clear_tower 5")["gachaBox"][0]["boxItemId"].Int)?.IconText);
    }

    /// <summary>
    /// Fewer than 8 goblins, more than 12 or too many boxes pay nothing. The other figures fit 250
    /// for a goblin and 400 for a box: 12 * 250 + 2 * 400 = 3800. The stars claimed in
    /// clearStarFlag change nothing.
    /// </summary>
    [Theory]
    [InlineData("deadGoblinCount=7")]
    [InlineData("deadGoblinCount=13")]
    [InlineData("deadGoblinCount=8 getBoxCount=3")]
    [InlineData("deadGoblinCount=8", 2000, 1)]
    [InlineData("deadGoblinCount=8 getBoxCount=1 clearStarFlag=7", 2400, 1)]
    [InlineData("deadGoblinCount=12 getBoxCount=2", 3800, 2)]
    public void A_hunt_pays_for_what_was_caught(string caught, int gold = 0, int stars = 0)
    {
        Frames(1, 3 * 24 * 60 * 60); // a Sunday
        Tell("0 enter_week 601");
        // Read after the entry, so that the difference holds only what the victory has paid.
        int before = Stored.gold;
        Tell($"9 clear_week 11 {caught}");
        Assert.Equal((gold, stars), (Stored.gold - before, Answer["clearStarCnt"].Int));
    }

    /// <summary>The first victory of a month or week pays, and each new star of fissures and descents does.</summary>
    [Fact]
    public void Rewards_come_once()
    {
        // Makes the veteran a beginner on floor 10, in the first fissure and in the descents, so
        // that the next victories there are first ones.
        Change(player =>
        {
            player.HTInfo.RemoveAll(record => record.floorId == 10);
            player.FDInfo[0].clearStarCnt = 0;
            player.DDInfo.Clear();
        });
        Assert.Equal((1500, 30), Earn("tower 10", 5));
        Assert.Equal((0, 0), Earn("tower 10", 5));
        // Twenty turns earn one star and one of cash. Ten turns earn three stars, of which two are
        // new, so only 2 is paid; the third victory brings no new star.
        Assert.Equal((0, 1), Earn("fissure 1", 20));
        Assert.Equal((0, 2), Earn("fissure 1", 10));
        Assert.Equal((0, 0), Earn("fissure 1", 10));
        int stamina = Stored.stamina;
        Assert.Equal((0, 5), Earn("descent 201", 40));
        Assert.Equal((0, 0), Earn("descent 201", 22));
        // A slower victory comes first here, yet the stars stand at three after it, and the faster
        // one pays nothing more. Both descents together have cost 10 stamina.
        Assert.Equal((3, 10), (Stored.DDInfo[0].clearStarCnt, stamina - Stored.stamina));

        (int Gold, int Cash) Earn(string battle, int turns)
        {
            // The purse is read before the entry, and the thirty seconds before the victory are
            // long enough even for forty turns.
            Player before = Stored;
            Assert.False(Tell($"0 enter_{battle}").Has("errorCode"), Answer.ToString());
            Assert.False(Tell($"30 clear_{battle.Split(' ')[0]} {turns}").Has("errorCode"), Answer.ToString());
            (int, int) earned = (Stored.gold - before.gold, Stored.cash - before.cash);
            Assert.Equal(earned, (Answer["rewardGold"].Int, Answer["rewardCash"].Int)); // the result shows it
            return earned;
        }
    }

    /// <summary>The game tells of feats in a lost battle with the next one that is won. Who only looks in has done none.</summary>
    [Theory]
    [InlineData("0 enter_fissure 1, 1 lose, 0 enter_fissure 1, 0 enter_fissure 1", 0)]
    [InlineData("0 enter_fissure 1, 5 lose, 0 enter_fissure 1", 1)]
    public void Feats_take_their_time(string requests, int battles)
    {
        // A battle lost after one second is no battle, and one lost after five is. The entry that
        // follows has not been fought yet.
        foreach (string request in requests.Split(", "))
            Tell(request);
        // The game claims nine. The server grants as many as there were battles that lasted, and
        // no record at all counts as none.
        Ask("/achievement/add_achieve_value.php achievementInfo=[{\"achieveId\":226,\"addProgressVal\":9}]");
        Assert.Equal(battles, Stored.achievementInfo.Find(record => record.achieveId == 226)?.progressVal ?? 0);
    }

    [Fact]
    public void Some_gear_is_only_found_in_fissures()
    {
        // Fights on until such a piece turns up. The count rises after the victory that brought
        // it, so it is the number of fights.
        int before = Found(), wins = 0;
        for (; wins < 150 && Found() == before; wins++)
        {
            Tell("0 enter_fissure 1");
            Tell("30 clear_fissure 10");
        }
        // 150 would mean that nothing was ever found, and 1 that the very first victory gave it.
        // The drop is left to chance, so only a range can be asked for.
        Assert.InRange(wins, 2, 149);

        // Counts gear in the bag that is marked as not to be had everywhere.
        int Found() => Stored.invenInfo.Count(item => ItemManager.Instance.GetItemInfo(item.itemId) is { } info && info.IsGear() && !info.IsFoundAnywhere());
    }

    /// <summary>"9 clear_tower 5 more=1" tells after nine seconds of a victory in the fifth turn.</summary>
    Json Tell(string request)
    {
        // The wait goes first, as the server judges a victory by the time since the entry. The
        // last part of the verb names the dungeon: "clear_tower" gives "tower".
        string[] words = request.Split(' ');
        Seconds(int.Parse(words[0]));
        string dungeon = words[1].Split('_')[^1], more = string.Join(' ', words.Skip(3));
        // The extras of a victory are sent as they stand. Those of an entry only choose the team
        // and are not sent. Refusals are let through, since the callers look at the error code
        // themselves.
        return Ask(words[1] == "lose" ? "/game/game_over.php" : words[1].StartsWith("clear")
            ? $"{Path("clear")} totalTurnCount={words[2]} {more}"
            : $"{Path("enter")} enterTeamId={Team(dungeon, more)} {dungeon switch { "fissure" => "enterFDId", "tower" => "enterFloorId", _ => "enterDungeonId" }}={words[2]}", mayFail: true);

        // The tower has names of its own: "/hardship_tower/enter_tower.php" beside
        // "/week_dungeon/enter_dungeon.php".
        string Path(string verb) => dungeon == "tower" ? $"/hardship_tower/{verb}_tower.php" : $"/{dungeon}_dungeon/{verb}_dungeon.php";
    }

    /// <summary>
    /// Descents and the dungeons of the week take four and the others five, unless the extras say
    /// otherwise, which is how a wrong team is sent in. "team=others" takes the second team of the
    /// same size, so the player must have two of them.
    /// </summary>
    int Team(string dungeon, string more)
    {
        bool isForFour = more == "team=4" || dungeon is "descent" or "week" && more != "team=5";
        int type = (int)(isForFour ? TeamInfo.eTYPE.eMEMBER_4 : TeamInfo.eTYPE.eMEMBER_5);
        return Stored.teamInfo.FindAll(team => team.type == type)[more == "team=others" ? 1 : 0].id;
    }
}
