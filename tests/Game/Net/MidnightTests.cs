/*
 * Runs raw requests and open screens across midnight, and checks what the server still honours
 * from the day before and what it gives anew. One theory writes its cases as short scripts: the
 * state is prepared two minutes before midnight, the first script runs, the clock jumps past
 * midnight, and the second script runs and is checked for stamina. The other two move the clock
 * under an open screen, or let days go by between two logins. They share World.Clock and the
 * server's books, which Begin and Change write and Stored reads. The clock has to be set before a
 * login, because the login belongs to the day it falls on.
 */
using Player = Cairnwake.LocalServices.Player;

namespace Cairnwake.Tests;

/// <summary>
/// The player has chosen something before midnight, and does it after that: what was promised is given, and nothing twice.
/// </summary>
public sealed class MidnightTests() : RequestTest(isVeteran: true)
{
    /// <summary>Goods that are sold once a day.</summary>
    const int Chest = 811;

    /// <summary>
    /// What is asked for at the end of a day and so many minutes after it. A code behind a request is its refusal. The stamina
    /// is what all of the second day takes.
    /// </summary>
    [Theory]
    [InlineData("a dungeon of the day before", "2026-01-01", 1, "", "week_dungeon/enter_dungeon enterDungeonId=101 FOUR, week_dungeon/enter_lobby, week_dungeon/enter_dungeon enterDungeonId=101 FOUR ERR_CLOSED", 7)]
    [InlineData("a floor of last month", "2026-01-31", 1, "", "hardship_tower/enter_tower enterFloorId=26 FIVE, hardship_tower/clear_tower totalTurnCount=9 ERR_2", 0)]
    [InlineData("a floor's result", "2026-01-31", 1, "hardship_tower/enter_tower enterFloorId=26 FIVE",
        "hardship_tower/clear_tower totalTurnCount=9, hardship_tower/enter_lobby, hardship_tower/enter_tower enterFloorId=27 FIVE ERR_TOO_EARLY, hardship_tower/enter_tower enterFloorId=1 FIVE", 0)]
    [InlineData("a result after the lobby", "2026-01-31", 1, "hardship_tower/enter_tower enterFloorId=26 FIVE", "hardship_tower/enter_lobby, hardship_tower/clear_tower totalTurnCount=9 ERR_2", 0)]
    [InlineData("a descent that is paid for", "2026-01-04", 1, "descent_dungeon/enter_dungeon enterDungeonId=201 FOUR, game/game_over",
        "descent_dungeon/enter_dungeon enterDungeonId=201 FOUR, game/game_over, descent_dungeon/enter_lobby, descent_dungeon/enter_dungeon enterDungeonId=201 FOUR", 10)]
    [InlineData("last week's boss", "2026-01-04", 1, "", "guild/enter_raid enterGRId=BOSS FOUR, guild/enter_raid_lobby, guild/enter_raid enterGRId=BOSS FOUR ERR_CLOSED", 0)]
    [InlineData("the wheel", "2026-01-01", 0, "event/roulette, event/roulette ERR_TAKEN", "event/roulette, event/roulette ERR_TAKEN", 0)]
    [InlineData("a wheel that waits", "2026-01-01", 0, "", "event/roulette, event/roulette, event/roulette ERR_TAKEN", 0)]
    [InlineData("the scarecrow", "2026-01-01", 0, "event/enter_scarecrow FOUR, game/game_over, event/enter_scarecrow FOUR ERR_SCARECROW", "event/enter_scarecrow FOUR", 0)]
    [InlineData("a quest", "2026-01-01", 0, "", "quest/clear questId=QUEST, user/enter_lobby, quest/clear questId=QUEST ERR_TAKEN", 0)]
    [InlineData("time played", "2026-01-01", 16, "", "event/connect_reward index=1, user/enter_lobby, event/connect_reward index=1 ERR_TAKEN", 0)]
    [InlineData("a way in that closes", "2026-01-01", 9, "", "fissure_dungeon/enter_dungeon enterFDId=1 FIVE", 0)]
    [InlineData("one a day", "2026-01-01", 0, "shop/buy goodsId=811, shop/buy goodsId=811 ERR_SOLD_OUT", "shop/buy goodsId=811, shop/buy goodsId=811 ERR_SOLD_OUT", 0)]
    public void What_was_promised_is_given(string what, string day, int minutes, string before, string after, int stamina)
    {
        // The first moment of the day after. The dates pick what else turns over with it:
        // 2026-01-04 is a Sunday, so a new week begins, and 2026-01-31 leads into February, so a
        // new month does.
        DateTime midnight = DateTime.Parse(day).AddDays(1);
        World.Clock.Set(midnight.AddMinutes(-2));
        Begin(player =>
        {
            // With 1000 no case runs out of stamina, as the dearest one takes 10 on the second
            // day.
            player.DDInfo.Clear();
            player.stamina = 1000;
        });
        Change(player =>
        {
            // These go straight into the books after the login of Begin, so the scripts meet them
            // as they stand. At 16 minutes past midnight, playsSince lies 18 minutes back; at 9
            // minutes past, FDOpenDate lies 9 minutes back.
            player.FDOpenDate = midnight;
            player.playsSince = midnight.AddMinutes(-2);
            player.todayQuestInfo[0].progressVal = 99;
        });
        // Taken before midnight, because the list may hold other quests afterwards. The case
        // clears yesterday's quest on the second day, and is refused once the lobby has been
        // entered.
        int quest = Stored.todayQuestInfo[0].questId;
        Hub.MainMenuState = UIManager.eMAINMENU_STATE.eBATTLE_SETTING; // or the game would begin the day by itself
        Do(before);
        World.Clock.Set(midnight.AddMinutes(minutes));
        // Read after the first script, so only the second one counts. In the descent case the
        // entry before midnight is left out, and the 10 covers the two entries after it.
        int had = Stored.stamina;
        Do(after);
        // The case's name stands on both sides of the comparison, so that a failure tells which
        // case it was.
        Assert.Equal((what, stamina), (what, had - Stored.stamina));

        // Runs a script of requests parted by a comma and a space; an empty script does nothing.
        // Failures are let through by mayFail, since the comparison below judges them: a request
        // without a code has to be answered without one.
        void Do(string requests)
        {
            foreach (string[] words in requests.Split(", ", StringSplitOptions.RemoveEmptyEntries).Select(request => request.Split(' ')))
            {
                // Only the last word can be a refusal, and it is cut off before sending.
                // "event/roulette ERR_TAKEN" is sent as "/event/roulette.php" without fields, and
                // has to be answered with ERR_TAKEN.
                string? code = words[^1].StartsWith("ERR_") ? words[^1] : null;
                Ask($"/{words[0]}.php {string.Join(' ', words[1..(code is null ? ^0 : ^1)].Select(Filled))}", mayFail: true);
                Assert.Equal((what, words[0], code), (what, words[0], Answer["errorCode"].Text));
            }
        }

        // Puts real numbers in place of the words in a script. Teams are looked up by type when
        // the request is made. BOSS is the raid of the week that held the day before midnight, so
        // after a Sunday it names a boss whose week is over.
        string Filled(string field) => field switch
        {
            "FOUR" => $"enterTeamId={Team(TeamInfo.eTYPE.eMEMBER_4)}",
            "FIVE" => $"enterTeamId={Team(TeamInfo.eTYPE.eMEMBER_5)}",
            _ => field.Replace("QUEST", $"{quest}").Replace("BOSS", $"{GuildRaidManager.Instance.GetRaidInfo(GuildRaidManager.Instance.GetTypeOfWeek(midnight.AddDays(-1)), 1)!.ID}"),
        };
    }

    /// <summary>What is used up on a Sunday can be had again on Monday, without leaving the screen.</summary>
    [Theory]
    [InlineData("store")]
    [InlineData("board")]
    [InlineData("hall")]
    [InlineData("raid")]
    public void An_open_screen_learns_of_the_new_day(string what)
    {
        World.Clock.Set(new DateTime(2026, 1, 4, 23, 59, 0));
        Begin(_ => { }); // the Sunday
        // A second login on the same Sunday. The first has already begun the day, so what is used
        // up here is still used up when the game learns of it.
        Begin(player =>
        {
            (player.guildAttendDate, player.raid.tries) = (Host.Data.Now, GuildRaidManager.TriesOfWeek);
            player.raid.endDate = new DateTime(2026, 1, 5);
            player.buyInfo.Add(new() { goodsId = Chest });
            player.todayQuestInfo.ForEach(quest => quest.complete = 1);
        });
        // Hall and raid both start from the guild's information, and the raid then goes one screen
        // further.
        if (what == "store")
            Hub.ChangeMainMenuUI(UIManager.eMAINMENU_STATE.eSTORE, new StoreArgs(ShopManager.Instance.GetShopInfo(Chest)!.type));
        else if (what == "board")
            Hub.ChangeMainMenuUI(UIManager.eMAINMENU_STATE.eQUEST);
        else
            Send(new WebMassage.GUILD_INFO(0));
        if (what == "raid")
            Send(Hub.GuildUISet.Raid(TabGuildRaidRank.eTYPE.eMEMBER, true));
        Seconds(1);
        Assert.True(IsUsedUp());
        // From here on the test sends nothing and opens nothing, so a lock that goes away was
        // taken off by the game itself.
        World.Clock.Set(new DateTime(2026, 1, 5));
        Seconds(3);
        Assert.False(IsUsedUp());

        // Looks at the open screen anew on each call, not at the books. Single also fails if the
        // chest is missing from the store or shown twice.
        bool IsUsedUp() => what switch
        {
            "store" => Hub.StoreUI.Object.AllBelow<UIGoodsBox>().Single(box => box.shopInfo?.id == Chest).IsLock,
            "board" => Hub.QuestUI.uiQuestBox[0].userQuestInfo!.IsComplete,
            "hall" => Hub.GuildUISet.btnAttend.IsLock,
            _ => Hub.UIGuildRaid.btnReady.IsLock,
        };
    }

    /// <summary>The server doesn't remember all days for ever.</summary>
    [Theory]
    [InlineData(6, 3, 1)]
    [InlineData(8, 0, 1)]
    [InlineData(40, 0, 0)]
    public void Whoever_was_away_finds_what_begins_anew(int days, int stars, int floors)
    {
        // Six days later is Sunday the 11th, in the same week, and the stars stay. Eight days
        // later is Tuesday the 13th: the dungeon's stars are 0 but its record is still there, and
        // the tower keeps its floor. Forty days later is 14 February, and the tower's list is
        // empty.
        World.Clock.Set(new DateTime(2026, 1, 5, 12, 0, 0)); // a Monday
        Begin(_ => { });
        // Written after the first login, so only the login after the absence can take it away.
        Change(player => (player.DDInfo, player.HTInfo) = ([new() { DDId = 101, clearStarCnt = 3 }], [new() { floorId = 1, clearStarCnt = 3 }]));
        World.Clock.Set(World.Clock.UtcNow.AddDays(days));
        Begin(_ => { });
        Assert.Equal((stars, floors), (Stored.DDInfo[0].clearStarCnt, Stored.HTInfo.Count));
    }

    /// <summary>
    /// The id of the player's first team of that type. A player without one makes this throw.
    /// </summary>
    int Team(TeamInfo.eTYPE type) => Stored.teamInfo.Find(team => team.type == (int)type)!.id;
}
