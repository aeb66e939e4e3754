/*
 * Asks the account the questions that screens and battles put to it: which team fits a mode, what
 * is open, for sale, full or rewarded. A test builds the account with Login, Hire and Find or
 * changes it with Update, all inherited, and then reads the answers from User. The constructor
 * sets the game clock to noon, and the dates in the data are measured against that. Steps within a
 * test build on each other, so their order matters.
 */
namespace Cairnwake.Tests;

/// <summary>What screens and battles ask the account, and how teams are kept.</summary>
public sealed class RuleTests : PlayerTest
{
    const string Noon = "2026-03-01 12:00:00", Before = "2026-03-01 11:59:59", After = "2026-03-01 12:00:01";

    public RuleTests() => TimeManager.Instance.SetCurrentTime(Noon);

    [Fact]
    public void Teams_read_themselves_and_change()
    {
        // Login brings heroes and an item with the same ids, so all three variables are read again
        // after it.
        AdvInfo ada = Hire(1), bo = Hire(2);
        ItemSlot sword = Find(10, 11);
        Login("""
            "advInfo":[{"id":1,"charId":100001,"lvl":1},{"id":2,"charId":100002,"lvl":1}],"invenInfo":[{"id":10,"itemId":11}],
            "teamInfo":[{"id":"12","name":"The \"A\" team","type":2,"visible":2,"isIVSettingItem":1,"dollInvenId":5,
              "memberInfo":[{"advInvenId":1,"pos":2,"speed":40,"skillOrder":"3;1;2"},{"advInvenId":9,"pos":3}],
              "settingItemInfo":[{"advInvenId":1,"itemInvenId":[10,0]},{"advInvenId":1,"itemInvenId":[11]},{"itemInvenId":[10]}]}]
            """);
        (ada, bo, sword) = (User.GetAdvInfo(1)!, User.GetAdvInfo(2)!, User.GetItemSlot(10)!);
        TeamInfo team = User.GetTeamInfo(12)!;
        Assert.Equal(("The \"A\" team", TeamInfo.eTYPE.eMEMBER_5, false, true, 5), (team.name, team.type, team.IsVisible, team.IsIVSettingItem, team.DollInvenId));
        // Hero 2 stands nowhere in this team, so his speed is 0. Place 3 counts as taken although
        // the account has no hero 9.
        Assert.Equal(("3;1;2", 40, 0, true), (team.GetMember(2)!.SkillOrderString(), team.GetMemberSpeed(1), team.GetMemberSpeed(2), team.IsTileMember(3)));
        // Of three settings one is left: the first for hero 1 wins over the second, and the one
        // that names no hero is passed over.
        Assert.Equal((1, 10, ada), (team.DicSettingItemInfo.Count, team.DicSettingItemInfo[1].ItemInvenId[0], sword.GetUseAdvInfo(12)));

        TeamInfo copy = team.Clone();
        team.Update(Json.Parse("""{"id":9,"name":"B","memberInfo":[{"advInvenId":2,"pos":1}],"settingItemInfo":[{"advInvenId":2,"itemInvenId":[10]},{"advInvenId":1,"itemInvenId":[0]}]}"""));
        // The id 9 in the update does not replace 12. The copy keeps its old name, yet it counts
        // three members where the login named two, so it sees the one that the team has gained.
        Assert.Equal((12, "B", "The \"A\" team", 3, 0), (team.id, team.name, copy.name, copy.ListMemberInfo.Count, team.DicSettingItemInfo[1].ItemInvenId[0]));
        Assert.Same(ada, sword.GetUseAdvInfo(12)); // a wearer stays until the item is taken off

        User.m_DicAdvInfo.Remove(1);
        team.ClearDiffMember();
        Assert.Equal([3, 1], team.ListMemberInfo.Select(member => member.Pos)); // nobody knows who stood on 3
        Assert.Equal((false, true), (team.IsMember(ada), team.IsMember(bo)));
    }

    /// <summary>
    /// The defence flag turns the team for a stage into a defence team of five, but the arena keeps
    /// its own type.
    /// </summary>
    [Theory]
    [InlineData(BattleModeBase.eMODE.eSTAGE, false, TeamInfo.eTYPE.eMEMBER_4, 4)]
    [InlineData(BattleModeBase.eMODE.eSTAGE, true, TeamInfo.eTYPE.eARENA_DEFENSE, 5)]
    [InlineData(BattleModeBase.eMODE.eARENA, true, TeamInfo.eTYPE.eMEMBER_5, 5)]
    [InlineData(BattleModeBase.eMODE.eFISSURE_DUNGEON, false, TeamInfo.eTYPE.eMEMBER_5, 5)]
    public void Modes_have_their_teams(BattleModeBase.eMODE mode, bool isDefence, TeamInfo.eTYPE type, int count)
    {
        // Both lookups are given the mode alone and take this flag from the account, so it has to
        // be set first.
        User.IsDefenseSettingMode = isDefence;
        Assert.Equal((type, count), (TeamInfo.GetTeamType(mode), TeamInfo.GetMaxMemberCnt(mode)));
    }

    [Fact]
    public void The_last_team_is_remembered_for_each_account()
    {
        Login("""
            "teamInfo":[{"id":1,"type":2},{"id":2},{"id":3},{"id":4,"type":1}]
            """);
        Assert.Equal((2, 1, 2), (Selected(1), Selected(2), User.GetTeamCount()));
        User.SetSelectTeamInfo(1, 0, User.GetTeamInfo(3)!);
        User.SetSelectTeamInfo(1, 0, User.GetTeamInfo(4)!); // the defence is never one to attack with
        Assert.Equal(3, Selected(1));
        // This login has neither the chosen team 3 nor a team of type 2, so the first question
        // falls back to team 2 and the second finds nothing.
        Login("""
            "teamInfo":[{"id":2}]
            """);
        Assert.Equal((2, null), (Selected(1), Selected(2)));

        int? Selected(int mode) => User.GetSelectTeamInfo(mode, 0)?.id;
    }

    [Fact]
    public void Worn_items_and_dolls_take_no_room()
    {
        Login();
        Hire(1);
        Find(1, 11, ",\"useAdvInvenId\":1");
        Find(2, 71);
        for (int id = 3; id <= 5; id++)
            Find(id, 500001);
        // The worn item and the doll are left out, which leaves the ids 3 to 5. Three of three is
        // not full yet; only a fourth goes over the limit.
        Assert.Equal((3, 3, false), (User.GetInvenSize(), User.InvenMaxCount, User.IsInvenFull(false)));
        Find(6, 12);
        Assert.True(User.IsInvenFull(false));
    }

    /// <summary>
    /// Dungeon 2 is open without any record, while 3 needs a star in 2: a flag of 4 is enough, 0 is
    /// not, and 7 in dungeon 1 does not help.
    /// </summary>
    [Theory]
    [InlineData(2, "", true)]
    [InlineData(3, "", false)]
    [InlineData(3, "1:7", false)]
    [InlineData(3, "2:0", false)]
    [InlineData(3, "2:4", true)]
    [InlineData(9, "2:7", false)]
    public void Week_dungeons_open_level_by_level(int dungeon, string stars, bool isOpen)
    {
        // An empty text splits into a single part, which the pattern of two does not match, so no
        // record is sent.
        if (stars.Split(':') is [var id, var flag])
            Update($$"""{"updateWDInfo":[{"WDId":{{id}},"clearStarFlag":{{flag}},"clearCnt":2}]}""");
        Assert.Equal(isOpen, User.IsWDEnterAble(dungeon));
        // Dungeon 1 is asked, and the count is 2 even when the record is for 2, so the two share
        // it. Clearing at once depends on the stars of dungeon 1 itself.
        Assert.Equal((stars.Length > 0 ? 2 : 0, stars == "1:7"), (User.GetWDClearCnt(1), User.IsWDAtOnceClear(1)));
    }

    /// <summary>Dungeons 1 and 2 are of one level; 1 was won with the heroes 1 and 2.</summary>
    [Theory]
    [InlineData(1, 1, true)]
    [InlineData(1, 3, false)]
    [InlineData(2, 1, false)]
    [InlineData(2, 3, true)]
    [InlineData(3, 1, true)]
    [InlineData(0, 1, true)]
    [InlineData(0, 4, false)] // it was in this raid already
    public void A_descent_takes_its_own_heroes(int dungeon, int hero, bool isUsable)
    {
        // The winners may enter dungeon 1 again and hero 3 may not; in dungeon 2 it is the other
        // way round. Dungeon 3 does not mind who won the first.
        Update("""{"updateDDInfo":[{"DDId":1,"clearStarCnt":1,"clearAdvCharIds":"1;2;0;0"}]}""");
        Assert.Equal(isUsable, User.IsUseAbleDungeonAdv(Hire(hero), DescentDungeonManager.Instance.GetDungeon(dungeon), [4], false));
    }

    [Theory]
    [InlineData(0, 0, true)]
    [InlineData(1, 0, false)]
    [InlineData(2, 1, true)]
    [InlineData(3, 0, false)]
    [InlineData(4, 0, true)]
    [InlineData(5, 0, true)] // days that were to come are over
    [InlineData(5, 3, false)]
    public void Goods_are_sold_as_often_as_their_kind_says(int kind, int remaining, bool isForSale)
    {
        ShopInfo goods = Row<ShopInfo>($"<ShopInfo ID='4' TYPE='1' BUY_DATE_TYPE='{kind}'/>"), package = Row<ShopInfo>("<ShopInfo ID='4' TYPE='11' BUY_DATE_TYPE='3'/>");
        // Asked before a purchase is recorded, when each kind is for sale and kind 4 is free as
        // well. The record below ends both the first buy and the free one.
        Assert.Equal((true, true, kind == 4), (User.IsFirstBuy(4), User.IsShopBuyAble(goods), User.IsShopFreeBuyAble(goods)));
        Update($$"""{"buyInfo":[{"goodsId":4,"remainCnt":{{remaining}} }]}""");
        Assert.Equal((false, isForSale, false), (User.IsFirstBuy(4), User.IsShopBuyAble(goods), User.IsShopFreeBuyAble(goods)));
        Assert.False(User.IsShopBuyAble(package)); // only in its own dialog
    }

    [Theory]
    [InlineData(Before, true, false)]
    [InlineData(Noon, false, false)]
    [InlineData(After, false, true)]
    public void Time_opens_and_closes(string date, bool isOver, bool isOpen)
    {
        // One date feeds four fields. At noon exactly nothing is over and nothing is open, as the
        // comparisons are strict on both sides.
        Update($$"""{"rouletteDate":"{{date}}","specialShopInitDate":"{{date}}","scarecrowDate":"{{date}}","FDOpenDate":"{{date}}"}""");
        Assert.Equal((isOver, isOver, isOver, isOpen), (User.IsRouletteAble(), User.IsSpecialShopUpdate(), User.IsScarecrowAble(), User.IsOpenFD()));
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(50, true)]
    [InlineData(150, false)] // the highest reward
    [InlineData(999, false)]
    public void The_scarecrow_stands_until_the_highest_reward(int score, bool isAble)
    {
        // The date has passed, so the score alone decides.
        Update($$"""{"scarecrowVal":{{score}},"scarecrowDate":"{{Before}}"}""");
        Assert.Equal(isAble, User.IsScarecrowAble());
    }

    [Theory]
    [InlineData(1, "", false, false)]
    [InlineData(2, "", true, false)]
    [InlineData(2, ",\"clear_1\":1", false, false)]
    [InlineData(3, ",\"clear_1\":1", true, false)]
    [InlineData(3, ",\"clear_1\":1,\"clear_2\":1", false, true)]
    public void Levels_are_rewarded_step_by_step(int level, string taken, bool waits, bool isDone)
    {
        // Both products get the same marks. One reward is due at level 2 and a second at level 3;
        // all is done once both are taken.
        Update($$"""{"lvl":{{level}},"LPInfo":[{"productId":1500{{taken}} },{"productId":1501{{taken}} }]}""");
        Assert.Equal((waits, isDone), (User.IsLevelUpEventClearPossible(), User.IsLevelUpEventAllClear()));
    }

    [Theory]
    [InlineData(3, 0, 2, UserPubInfo.eEMPL_STATE.eNONE)]
    [InlineData(3, 0, 3, UserPubInfo.eEMPL_STATE.eEMPL_ABLE)] // the pieces are there
    [InlineData(3, 2, 3, UserPubInfo.eEMPL_STATE.eEMPL)]
    [InlineData(99, 0, 99, UserPubInfo.eEMPL_STATE.eNONE)]
    public void Pieces_hire_heroes(int hero, int state, int pieces, UserPubInfo.eEMPL_STATE expected)
    {
        Login();
        Find(1, 500001, $",\"cnt\":{pieces}");
        // Two pieces are too few for hero 3 and three are enough, but a state of 2 counts before
        // the pieces do.
        Update($$"""{"pubInfo":[{"advCharIndex":{{hero}},"emplState":{{state}} }]}""");
        Assert.Equal((int)expected, User.AdvEMPLStatus(hero));
    }

    [Fact]
    public void Flags_begin_with_one()
    {
        Update("""{"tutorialFlag":2049,"helpFlag":16384,"easterEggFlag":32}""");
        // 2049 is 2048 + 1, so two flags are set. The whole enum is asked, which would show a flag
        // that is read one bit off.
        Assert.Equal([UserInfo.eTUTORIAL_FLAG.eFIRST_TUTORIAL, UserInfo.eTUTORIAL_FLAG.eEND_TUTORIAL], Enum.GetValues<UserInfo.eTUTORIAL_FLAG>().Where(User.IsTutorialClear));
        Assert.Equal((true, false, true), (User.IsHelpClear(UIHelpDialog.eTYPE.eGUILD), User.IsHelpClear(UIHelpDialog.eTYPE.eAGIT), User.IsEasterEggClear(UserInfo.eEASTER_EGG_FLAG.eMARATHONER)));
    }
}
