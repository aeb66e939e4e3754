/*
 * Checks what one player gets to see of another: the profile, the defence team with its equipment,
 * and the ranking. The player is a veteran among neighbours that the server makes. Most tests send
 * a packet and hand its answer to the game's own classes, PVPManager or the ranking rows, and then
 * compare that with UserInfo or the books. Answer holds only the latest reply, so it has to be
 * read before the next packet goes out.
 */
using Cairnwake.LocalServices;
using WebMassage;
using Player = Cairnwake.LocalServices.Player;

namespace Cairnwake.Tests;

/// <summary>What players see of each other.</summary>
public sealed class PlayersTests() : RequestTest(isVeteran: true)
{
    [Fact]
    public void A_profile_shows_the_team_as_its_owner_knows_it()
    {
        // The player looks at his own profile, so the same data can be compared from both sides:
        // as the owner has it, and as a visitor is told.
        UserInfo user = UserInfo.Instance;
        Send(new VIEW_USER_INFO(user.id, false));
        Assert.Equal($"/user/view_user_info.php viewUserId={user.id}", Forms[^1]);
        PVPManager.Instance.SettingUser(Answer);
        PVPUserInfo seen = PVPManager.Instance.CurrentUserInfo!;
        Assert.Equal((user.id, user.name, user.Level, user.ArenaScore, user.FaceId, user.BorderId, user.Comment),
            (seen.m_ID, seen.m_Name, seen.m_Level, seen.m_ArenaScore, seen.FaceId, seen.BorderId, seen.Comment));
        Assert.Equal((user.m_listAdvInfo.Count, user.IntimacyTotalLvl, user.LeaderLvl[3], true), (seen.TotalAdvCnt, seen.TotalIntimacy, seen.m_LeaderLevel[3], seen.IsTeamVisible));
        Assert.Equal((int)user.GetTotalDollHaveStat(eDOLL_STATUS.eBASE_DAMAGE_AND_HP), seen.TotalDollStat);

        TeamInfo team = user.GetTeamList(TeamInfo.eTYPE.eARENA_DEFENSE)[0];
        Assert.Equal(team.ListMemberInfo.Select(member => (member.Pos, member.AdvInfo!.charInfo.ID)), seen.ArenaCharacterList.Select(hero => (hero.Position, hero.AdvInfo.charInfo.ID)));
        // Compared place by place. An empty place gives null on both sides, so an item that only
        // one side knows is found as well.
        foreach ((TeamMemeberInfo own, PvPCharacterInfo other) in team.ListMemberInfo.Zip(seen.ArenaCharacterList))
            for (int place = 0; place < AdvInfo.MAX_ITEM_SLOT; place++)
                Assert.Equal(own.AdvInfo!.GetItemSlot(place)?.itemInfo.m_nID, other.AdvInfo.GetItemSlot(place)?.itemInfo.m_nID);

        Refused(new VIEW_USER_INFO(12345, false), "ERR_NOBODY");
    }

    /// <summary>The others fight against these, so they have to be what was chosen for them.</summary>
    [Fact]
    public void A_defence_wears_the_things_of_its_own()
    {
        // Filled inside Change, which has run to its end before they are read below.
        int hero = 0, sword = 0;
        Change(player =>
        {
            TeamRecord defence = player.teamInfo.Find(team => team.type == (int)TeamInfo.eTYPE.eARENA_DEFENSE)!;
            hero = defence.memberInfo[0].advInvenId;
            // A weapon that this hero does not wear now. If it turns up on him in the answer, it
            // can only come from the defence's own setting.
            sword = player.invenInfo.Find(item => item.useAdvInvenId != hero && ItemManager.Instance.GetItemInfo(item.itemId)!.m_eEquipType == ItemInfo.eEQUIP_TYPE.eWEAPON)!.id;
            (defence.isIVSettingItem, defence.settingItemInfo) = (1, [new() { advInvenId = hero, itemInvenId = [sword, 0, 0, 0, 0, 0] }]);
        });
        Send(new VIEW_USER_INFO(UserInfo.Instance.id, false));
        // Only members who wear something are listed. With hero 7 and sword 40 the one entry has
        // to be "7: 40": the zeros bring no items, the hero's usual things don't show, and the
        // other members wear nothing.
        Assert.Equal([$"{hero}: {sword}"], Answer["userInfo"]["teamInfo"]["memberInfo"].Where(member => member["advInfo"]["equipItemInfo"].Count > 0)
            .Select(member => $"{member["advInfo"]["id"].Int}: {string.Join(' ', member["advInfo"]["equipItemInfo"].Select(item => item["id"].Int))}"));
    }

    [Fact]
    public void A_ranking_comes_page_by_page()
    {
        Send(new LOAD_USER_RANK_INFO(UIRankingDialog.eTYPE.eBASIC, 1, 0, 0, 0));
        Assert.Equal("/user/user_ranking.php rankingType1=1 rankingType2=1 startIndex=0 endIndex=0 upOrDoown=0", Forms[^1]);
        List<UserRankInfo> first = Ranks();
        Assert.Equal((20, 20, 25), (first.Count, Answer["rankingEndIndex"].Int, Answer["rankingTotalIndex"].Int)); // with the neighbours
        Assert.Equal(Enumerable.Range(1, 20), first.Select(row => row.rank));
        Assert.Equal(first.Select(row => row.score).OrderDescending(), first.Select(row => row.score));
        // The veteran leads, so the first row's score is his. There is no earlier rank yet, which
        // is told as 0.
        Assert.Equal((1, first[0].score, 0), (Answer["myUserRank"].Int, Answer["myUserScore"].Int, Answer["myBeforeUserRank"].Int));

        // Hands on 20, the end index of the first page, and gets the remaining 5 of 25 rows.
        Send(new LOAD_USER_RANK_INFO(UIRankingDialog.eTYPE.eBASIC, 1, 0, 20, 1));
        Assert.Equal([21, 22, 23, 24, 25], Ranks().Select(row => row.rank));

        // Change is used here only for its turn at the books: the player it passes serves to find
        // somebody else, who gets a score out of reach.
        Change(player => Host.Data.All<Player>().Find(other => other.account != player.account)!.arenaScore = 100000);
        // One frame that lasts a whole day. After it the player is second, and his old first place
        // is told as the rank before.
        Frames(1, 24 * 60 * 60);
        Send(new LOAD_USER_RANK_INFO(UIRankingDialog.eTYPE.eBASIC, 1, 0, 0, 0));
        Assert.Equal((2, 1), (Answer["myUserRank"].Int, Answer["myBeforeUserRank"].Int));
    }

    [Fact]
    public void Neighbours_are_fit_to_fight()
    {
        Send(new LOAD_USER_RANK_INFO(UIRankingDialog.eTYPE.eBASIC, 1, 0, 0, 0));
        // Noted before other profiles are loaded, because the game must not mix their heroes and
        // items into the player's own.
        string own = Worn();
        // The rows are read once, before the loop's first packet replaces the answer they come
        // from.
        foreach (UserRankInfo row in Ranks())
        {
            Send(new VIEW_USER_INFO(row.userId, true));
            PVPManager.Instance.SettingUser(Answer);
            List<PvPCharacterInfo> team = PVPManager.Instance.CurrentUserInfo!.ArenaCharacterList;
            Assert.Equal(5, team.Count);
            Assert.All(team, hero => Assert.InRange(hero.AdvInfo.lvl, 1, hero.AdvInfo.MaxLvl()));
            Assert.All(team, hero => Assert.NotNull(hero.AdvInfo.GetItemSlot(0)));
        }
        Assert.Equal(own, Worn()); // their heroes have the same numbers

        static string Worn() => string.Join(' ', UserInfo.Instance.m_listAdvInfo.Select(hero => $"{hero.statInfo.GetPower()} {string.Join(',', hero.itemSlot.Select(item => item?.id))}"));
    }

    /// <summary>
    /// Reads the rows out of the latest answer, so it belongs right after the request for a
    /// ranking. Append fills the list in place from the Json, unlike LINQ's method of that name.
    /// </summary>
    List<UserRankInfo> Ranks()
    {
        List<UserRankInfo> rows = [];
        rows.Append(Answer["rankingInfo"]);
        return rows;
    }

    /// <summary>What the dialog asks for at the end of its list.</summary>
}
