/*
 * Opens the lobbies of the menu against the local server and compares the answers with what the
 * client then holds in UserInfo. Most tests go through Open, which sends a lobby packet and checks
 * that its answer switched the menu; Send serves for further questions, and Answer holds the
 * latest reply. Change edits the stored player behind the client's back, so the next opening has
 * something to show or to reset. Time passes in single long frames, which is how days, weeks and
 * months go by here.
 */
using WebMassage;
using static Cairnwake.Game.UIManager.eMAINMENU_STATE;

namespace Cairnwake.Tests;

/// <summary>What the menus of the dungeons know when they open, and when it all begins anew.</summary>
public sealed class LobbyTests : RequestTest
{
    public LobbyTests() : base(isVeteran: true) { }

    [Fact]
    public void The_weeks_dungeons_have_their_days()
    {
        UserInfo user = UserInfo.Instance;
        List<string> open = [];
        for (int day = 0; day < 5; day++)
        {
            Open(new ENTER_WD_LOBBY(), eWEEK_DUNGEON);
            open.Add(Answer["openWDWeeks"].Text!);
            Assert.Equal(18, user.DicWDInfo.Count);
            // Holds on later days only because the two clears stored below are forgotten
            // overnight.
            Assert.Equal(0, user.GetWDClearCnt(1)); // since midnight
            Assert.True(user.IsWDAtOnceClear(101) && !user.IsWDAtOnceClear(103));
            // Set after the checks, so that the next day's opening has a count to reset.
            Change(player => player.WDInfo[0].clearCnt = 2);
            // One frame that lasts 86,400 seconds, a whole day.
            Frames(1, 24 * 60 * 60);
        }
        Assert.Equal(["1;2", "3;4", "5;6", "1;2;3;4;5;6", "1;2"], open); // from a Thursday on
    }

    [Fact]
    public void Descent_begins_anew_on_Mondays_and_the_tower_each_month()
    {
        UserInfo user = UserInfo.Instance;
        // No real state equals this entry, so day 1 is recorded without a special case; the last
        // assert cuts it off again.
        List<(int Day, int Stars, int Floors)> changes = [(0, -1, -1)];
        for (int day = 1; day <= 33; day++)
        {
            Open(new ENTER_DD_LOBBY(), eDESCENT_DUNGEON);
            Open(new ENTER_HT_LOBBY(), eHARDSHIP_TOWER);
            // The highest floor is a lasting record: it stays 25 even on day 32, when the floors
            // themselves are gone.
            Assert.Equal((25, 1), (user.HTHighFloor, user.DicDDInfo.Count));
            // Only a day that differs from the last recorded one is added, which keeps 33 days
            // down to five entries.
            if ((user.DicDDInfo[101].ClearStarCnt, user.DicUserHTInfo.Count) is var (stars, floors) && (stars, floors) != (changes[^1].Stars, changes[^1].Floors))
                changes.Add((day, stars, floors));
            // The stars are 0 since day 5, so without this later Mondays would have nothing to
            // clear. It comes after the day's check and therefore shows on day 21.
            if (day == 20)
                Change(player => player.DDInfo[0].clearStarCnt = 1);
            Frames(1, 24 * 60 * 60);
        }
        // Day 1 is a Thursday, so days 5 and 26 are Mondays; days 12 and 19 are too, but the stars
        // were 0 already. Day 32 is the first of the next month.
        Assert.Equal([(1, 3, 25), (5, 0, 25), (21, 1, 25), (26, 0, 25), (32, 0, 0)], changes[1..]);
    }

    [Fact]
    public void Fissures_tell_their_stars()
    {
        Open(new ENTER_FD_LOBBY(), eFISSURE_DUNGEON);
        Assert.Equal(12, Answer["FDInfo"].Count(fissure => FissureDungeonManager.Instance.GetFDInfo(fissure["FDId"].Int) is not null && fissure["clearStarCnt"].Int == 3));
        Assert.True(UserInfo.Instance.IsOpenFD());
    }

    [Fact]
    public void There_are_friends_and_those_who_might_become_some()
    {
        Open(new FRIEND(TabFriend.eTYPE.eLIST, true), eFRIEND);
        // Must be read before the next Send, which replaces Answer.
        List<TQFriendInfo> friends = Rows("friendInfo");
        Send(new FRIEND(TabFriend.eTYPE.eACCEPT, false));
        List<TQFriendInfo> asking = Rows("friendAcceptInfo");
        Send(new FRIEND(TabFriend.eTYPE.eRECOMMEND, false));
        List<TQFriendInfo> recommended = Rows("friendRecommendInfo");
        Assert.Equal((6, 2, 10), (friends.Count, asking.Count, recommended.Count));
        List<TQFriendInfo> all = [.. friends, .. asking, .. recommended];
        // The player's own id is added as a nineteenth, so the sum fails if anybody stands in two
        // lists or if the player is offered as a friend.
        Assert.Equal(18, all.Select(row => row.friendUserId).Append(UserInfo.Instance.id).Distinct().Count() - 1);
        Assert.All(all, row => Assert.True(row is { friendName.Length: > 1, friendLvl: > 0 }));

        Send(new VIEW_USER_INFO(friends[0].friendUserId, true));
        Assert.True(Answer.Has("isFriend"));
        Send(new VIEW_USER_INFO(asking[0].friendUserId, true));
        Assert.False(Answer.Has("isFriend"));

        List<TQFriendInfo> Rows(string member) => [.. Answer[member].Select(row =>
        {
            TQFriendInfo friend = new();
            friend.Parse(row);
            return friend;
        })];
    }

    [Fact]
    public void The_special_store_has_new_goods_now_and_then()
    {
        UserInfo user = UserInfo.Instance;
        Open(new SPECIAL_SHOP_LOAD(true), eSPECIAL_STORE);
        (int, int)[] first = Goods();
        Assert.Equal(4, first.Length);
        Assert.All(user.specialShopInfo[..4], place => Assert.True(place is { price: > 0, cnt: > 0 } && ItemManager.Instance.GetItemInfo(place.itemId) is not null));
        Send(new SPECIAL_SHOP_LOAD(false));
        // Asking again within the six hours must not bring new goods.
        Assert.Equal(first, Goods());
        Frames(1, 6 * 60 * 60);
        // Looked at before the next load, since that load clears the sign.
        Assert.True(user.IsSpecialShopUpdate());
        Send(new SPECIAL_SHOP_LOAD(false));
        Assert.NotEqual(first, Goods());
        Assert.False(user.IsSpecialShopUpdate());

        (int, int)[] Goods() => [.. user.specialShopInfo.OfType<SpecialShopInfo>().Select(place => (place.itemId, place.cnt))];
    }

    [Fact]
    public void A_guild_knows_its_members_and_the_others_can_be_seen()
    {
        GuildInfo own = UserInfo.Instance.guildInfo;
        Assert.Equal((9, 9), (own.MemCnt, own.ListMember.Count));
        Assert.True(own.GetMaserInfo() is not null && own.GetMemberInfo(UserInfo.Instance.id) is not null && own.IsJoinOk());
        Open(new GUILD_ENTER_LOBBY(), eGUILD);
        Assert.Equal((1, own.Id, 9), (Answer["lobbyType"].Int, Answer["guildInfo"]["id"].Int, own.ListMember.Count));

        // Without a guild the same request answers with a list of guilds instead of one, hence the
        // different reading of guildInfo below.
        Change(player => player.guildId = 0);
        Open(new GUILD_ENTER_LOBBY(), eGUILD);
        Assert.Equal([12, 7, 3], Answer["guildInfo"].Select(guild => guild["lvl"].Int));
        Assert.Equal(0, UserInfo.Instance.guildInfo.Id);
        Send(new GUILD_INFO(Answer["guildInfo"][2]["id"].Int));
        Assert.Equal(6, Answer["guildInfo"]["memberInfo"].Count);
        Refused(new GUILD_INFO(0), "ERR_NO_GUILD");
    }

    [Fact]
    public void The_arena_tells_where_one_stands()
    {
        Open(new ENTER_ARENA_LOBBY(), eARENA);
        Json place = Answer["rankUserInfo"];
        Assert.Equal((UserInfo.Instance.ArenaScore, 25), (place["score"].Int, place["maxRank"].Int));
        // Only strictly higher scores count, so players with equal scores share a rank. With two
        // players ahead the rank is 3.
        Assert.Equal(1 + Host.Data.Turn(() => Host.Data.All<LocalServices.Player>().Count(player => player.arenaScore > UserInfo.Instance.ArenaScore)), place["rank"].Int);
        Assert.Equal(new DateTime(2026, 1, 5), Answer["arenaInitTime"].Date);
    }

    void Open(PacketBase lobby, UIManager.eMAINMENU_STATE menu)
    {
        // Starts from another menu, so that the assert proves a switch even when the wanted menu
        // was open before, as with the guild opened twice.
        Hub.MainMenuState = eDUNGEON;
        Send(lobby);
        Assert.Equal(menu, Hub.MainMenuState);
    }
}
