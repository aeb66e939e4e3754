/*
 * Checks the requests of the heroes' home: its level and teams, the lessons of leaders, and
 * errands. Begin sets the stored player up, Do sends a request and returns its price, gain or
 * error, and Frames lets the time pass that lessons and errands take. Refusals are tried between
 * the successes, so each step relies on the state that the one before has left.
 */
using Cairnwake.LocalServices;
using WebMassage;

namespace Cairnwake.Tests;

/// <summary>The heroes' home: more room, leaders who learn, and errands.</summary>
public sealed class HomeRequestTests : DeedTest
{
    static UserInfo User => UserInfo.Instance;

    [Fact]
    public void Teams_and_heroes_get_more_room_up_to_a_limit()
    {
        Begin(player => player.agitInfo.lvl = 3);
        Assert.Equal("2 -200", Do(new AGIT_LEVEL_UP()));
        Assert.Equal((4, 30), (User.AgitInfo.Level, User.AgitInfo.GetLevelInfo()!.slotCount));
        Assert.Equal("2 -150", Do(new AGIT_ADD_TEAM()));
        Assert.Equal((4, 2, ""), (User.GetTeamCount(), User.GetTeamList(TeamInfo.eTYPE.eMEMBER_5).Count, User.m_listTeamInfo[^1].name));
        Assert.Equal("2 -200", Do(new AGIT_ADD_TEAM()));
        // Two teams were added one after the other, and neither may have received an id that is
        // already in use.
        Assert.Equal(User.m_listTeamInfo.Count, User.m_listTeamInfo.Select(team => team.id).Distinct().Count());

        Begin(player =>
        {
            player.agitInfo.lvl = AgitLevelUpManager.Instance.MaxLvl;
            // Only teams of type 0 count towards the limit, so the others don't end the loop
            // early.
            while (player.teamInfo.Count(team => team.type == 0) < TeamLevelUpManager.Instance.MaxLvl)
                player.teamInfo.Add(new() { id = player.teamInfo.Count + 1 });
        });
        Assert.Equal(("ERR_HIGHEST", "ERR_HIGHEST"), (Do(new AGIT_LEVEL_UP()), Do(new AGIT_ADD_TEAM())));
    }

    [Fact]
    public void A_leader_learns_for_a_while_or_at_once()
    {
        MessageManager.Instance.InitializeServices();
        // With four lessons counted so far, the first one finished below is the fifth, which is
        // the one that gets reported.
        Begin(player => (player.lvl, player.leaderLvl1, player.leaderLvl2, player.addLeaderUpgradeInfo, player.leaderUpgradeCnt) = (11, 3, 3, [], 4));
        Assert.Equal("1 -6500", Do(new MASTER_UPGRADE(1))); // half an hour
        Assert.Equal("ERR_AWAY", Do(new MASTER_UPGRADE(1)));
        // With false the player waits for the end of the lesson; with true, as further down, the
        // rest of the time is paid for.
        Assert.Equal("ERR_TOO_EARLY", Do(new LEADER_UPGRADE_COMPLETE(1, false)));
        Frames(1, 30 * 60);
        Assert.True(User.IsCompleteAbleLeader());
        Assert.Equal("", Do(new LEADER_UPGRADE_COMPLETE(1, false)));
        Assert.Equal((4, 4, 0), (User.GetLeaderLvl(1), Stored.leaderLvl1, User.DicLeaderUpgradeInfo.Count));
        // The lesson has been collected, so there is none left to finish, not even for a price.
        Assert.Equal("ERR_TAKEN", Do(new LEADER_UPGRADE_COMPLETE(1, true)));

        Do(new MASTER_UPGRADE(2));
        // Half an hour is 1800 seconds, and each twenty minutes begun cost 1, so the price is 2.
        Assert.Equal("2 -2", Do(new LEADER_UPGRADE_COMPLETE(2, true)));
        Assert.Equal(4, User.GetLeaderLvl(2));
        Do(new MASTER_UPGRADE(2));
        Do(new LEADER_UPGRADE_COMPLETE(2, true));
        Assert.Equal(["Leader_Upgrade_5"], ((LocalMessaging)Services.Current.Messaging).Counted.Where(name => name.StartsWith("Leader"))); // not the next two
        Assert.Equal("ERR_TOO_EARLY", Do(new MASTER_UPGRADE(2))); // the sixth level is for players of the 13th
        Assert.Equal("ERR_2", Do(new MASTER_UPGRADE(6)));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 1)]
    [InlineData(1200, 1)]
    [InlineData(1201, 2)]
    public void Impatience_has_its_price(int seconds, int price) => Assert.Equal(price, LeaderInfo.PriceAtOnce(TimeSpan.FromSeconds(seconds)));

    [Fact]
    public void Heroes_bring_something_from_an_errand()
    {
        // Calls all heroes home, so that those picked below are free.
        Begin(player => player.supportInfo.ForEach(errand => errand.advInvenId1 = errand.advInvenId2 = errand.advInvenId3 = 0));
        int[] heroes = [.. User.m_listAdvInfo.Select(hero => hero.id)];
        UserSupportInfo errand = Errand(102, heroes[0], heroes[1], heroes[2]);
        string duration = errand.EditCompleteMinutes();
        Assert.Equal("", Do(new ENTER_SUPPORT(errand)));
        Assert.Equal((102, (int)UserSupportInfo.eSTATE.eING), (User.m_listSupportInfo[0].SupportId, User.m_listSupportInfo[0].GetState()));
        // The end is set by the server's clock; a tenth of a minute is allowed for the time in
        // between.
        Assert.Equal(TimeSpan.Parse(duration).TotalMinutes, (Stored.supportInfo[0].completeDate - World.Clock.UtcNow).TotalMinutes, 0.1);

        Assert.Equal("ERR_AWAY", Do(new ENTER_SUPPORT(errand)));
        // Only heroes[2] is in the way here, being on the first errand. The next two requests use
        // heroes who are free, and fail over one named twice and over an empty place.
        Assert.Equal("ERR_AWAY", Do(new ENTER_SUPPORT(Errand(201, heroes[2], heroes[3], heroes[4]))));
        Assert.Equal("ERR_2", Do(new ENTER_SUPPORT(Errand(201, heroes[3], heroes[3], heroes[4]))));
        Assert.Equal("ERR_2", Do(new ENTER_SUPPORT(Errand(201, heroes[3], heroes[4], 0))));
        Assert.Equal("ERR_TOO_EARLY", Do(new CLEAR_SUPPORT(errand)));
        Assert.Equal("", Do(new CANCEL_SUPPORT(errand)));
        Assert.Equal("ERR_TAKEN", Do(new CANCEL_SUPPORT(errand)));
        Assert.Equal("ERR_TAKEN", Do(new CLEAR_SUPPORT(errand)));

        // The same heroes can leave again, which shows that cancelling has set them free.
        Do(new ENTER_SUPPORT(errand));
        Frames(1, 150 * 60);
        Assert.Equal("1 +3000, 502004 +2, 504002 +5", Do(new CLEAR_SUPPORT(errand)));
        Assert.Equal((int)UserSupportInfo.eSTATE.eNONE, User.m_listSupportInfo[0].GetState());

        // Errand 102 needs the floor of the same number to be cleared, so it is refused once that
        // floor is struck from the list.
        Begin(player => player.clearStageInfo.RemoveAll(floor => floor["FLOOR_ID"] == 102));
        Assert.Equal("ERR_TOO_EARLY", Do(new ENTER_SUPPORT(errand)));

        // The hundreds of the place give the errand's own id: 102 belongs to errand 1 and 201 to
        // errand 2.
        static UserSupportInfo Errand(int place, params int[] heroes) => new() { Id = place / 100, SupportId = place, AdvInvenId = heroes };
    }
}
