/*
 * Feeds the client's account with JSON as a login or an answer would bring it, and reads back what
 * the account makes of it. Login starts the account afresh, Update lays an answer over what is
 * there, and Account joins the named members into one text for comparison. The tests share User
 * and reach from it into TimeManager, WorldMapManager and TQNotificationManager, which a login or
 * an answer changes as well. Heroes, items and floors whose numbers the tables don't know are
 * dropped without an error, and several tests slip in 999 to show it.
 */
namespace Cairnwake.Tests;

/// <summary>The account, as a login brings it and as answers change it.</summary>
public sealed class AccountTests : PlayerTest
{
    /// <summary>
    /// A plain member sets, then add raises and sub lowers: 100 + 5 - 20 = 85. Cash doesn't stop at
    /// zero, as 30 - 50 = -20 shows. ArenaScore takes the 1500 without the 20 beside it, and
    /// HTHighFloor doesn't sink. Experience stays below the next level, so 1100 becomes 999 at
    /// level 1. IsNewPost goes by the member being there, even with the value false, while
    /// IsFirstDiaGachaAble is true for 1 and false for 2.
    /// </summary>
    [Theory]
    [InlineData("""{"gold":100,"addGold":5,"subGold":20}""", "gold", "85")]
    [InlineData("""{"subCash":50}""", "cash", "-20")]
    [InlineData("""{"arenaScore":1500,"addArenaScore":20}""", "ArenaScore", "1500")]
    [InlineData("""{"addMileage":30,"subMileage":10}""", "Mileage AddMileage", "20 30")]
    [InlineData("""{"subStamina":3,"addStamina":5,"addLvlupStamina":10}""", "Stamina", "32")]
    [InlineData("""{"exp":900,"addExp":200}""", "Level Exp", "1 999")]
    [InlineData("""{"lvl":2,"exp":900,"addExp":200}""", "Level Exp", "2 1100")]
    [InlineData("""{"HTHighFloor":12}""", "HTHighFloor", "15")]
    [InlineData("""{"HTHighFloor":18}""", "HTHighFloor", "18")]
    [InlineData("""{"invenLvl":2}""", "invenLvl InvenMaxCount", "2 5")]
    [InlineData("""{"isNewPost":false,"isFirstDiaGachaAble":2}""", "IsNewPost IsFriendRequest IsFirstDiaGachaAble", "True False False")]
    [InlineData("""{"isFirstDiaGachaAble":1}""", "IsFirstDiaGachaAble", "True")]
    [InlineData("""{"name":"\"A\\B\"","comment":"one\ntwo \"three\""}""", "name Comment", "\"A\\B\" one\ntwo \"three\"")]
    [InlineData("""{"id":9,"gold":"12.9","seed":null}""", "id gold seed", "7 12 0")]
    public void Answers_set_then_add_then_take_away(string json, string names, string values)
    {
        // Starting values for the rows: stamina ends at 20 + 5 + 10 - 3 = 32, and null turns the
        // seed of 5 into 0. The floor of 15 gets an answer of its own, so that the 12 which
        // follows can be seen to be ignored.
        Login("\"cash\":30,\"stamina\":20,\"seed\":5");
        Update("""{"HTHighFloor":15}""");
        Update(json);
        Assert.Equal(values, Account(names));
    }

    [Fact]
    public void Lists_replace_add_or_read_on()
    {
        // Where a number comes twice in one list the first entry is kept, so the count is 1 and
        // the year 2026.
        Login("""
            "buyInfo":[{"goodsId":4,"remainCnt":1},{"goodsId":4,"remainCnt":9}],"buffInfo":[{"buffId":1,"endDate":"2026-01-01"},{"buffId":1,"endDate":"2027-01-01"}],
            "addFace":[3,3,5]
            """);
        Assert.Equal((1, 2026), (User.dicShopBuyTime[4].remainCnt, User.DicBuffInfo[1].EndDate.Year));
        Update("""{"buyInfo":[{"goodsId":4,"remainCnt":0}],"updateHTInfo":[{"floorId":1},{"floorId":2}],"updateWDInfo":[{"WDId":11,"clearStarFlag":1}],"addFace":[5,7]}""");
        // updateHTInfo replaces the whole list, so floors 1 and 2 go and an empty list clears it.
        // updateWDInfo only adds or changes, and its empty list leaves 11 alone.
        Update("""{"updateHTInfo":[{"floorId":3,"clearStarCnt":2},{"floorId":3}],"updateWDInfo":[],"updateDDInfo":[{"DDId":5,"isEnter":1}]}""");
        Assert.Equal(0, User.dicShopBuyTime[4].remainCnt);
        Assert.Equal([3], User.DicUserHTInfo.Keys);
        Assert.Equal(2, User.DicUserHTInfo[3].ClearStarCnt);
        Assert.Equal([11], User.DicWDInfo.Keys);
        Assert.True(User.DicDDInfo[5].IsEnter);
        Assert.Equal([3, 5, 7], User.listFace);
        Update("""{"updateHTInfo":[]}""");
        Assert.Empty(User.DicUserHTInfo);
    }

    [Fact]
    public void A_new_place_of_the_special_shop_comes_with_its_goods()
    {
        // Five goods come for three open places, and the last two are dropped. The goods for the
        // fourth place come with the answer that opens it. index counts from zero, so 1 marks item
        // 2 as bought.
        Update("""{"specialShopSlot":3,"specialShopInfo":[{"itemId":1},{"itemId":2},{"itemId":3},{"itemId":4},{"itemId":5}]}""");
        Update("""{"specialShopSlot":4,"addSpecialShopInfo":{"itemId":9}}""");
        Update("""{"updateSpecialShopInfo":{"index":1,"isBuy":1}}""");
        Update("""{"updateSpecialShopInfo":{"index":8,"isBuy":1}}"""); // there is no such place
        // The list keeps eight places, with null in those that hold nothing, shown here as 0.
        Assert.Equal([1, 2, 3, 9, 0, 0, 0, 0], User.specialShopInfo.Select(goods => goods?.itemId ?? 0));
        Assert.Equal([1], User.specialShopInfo.Index().Where(place => place.Item is { isBuy: true }).Select(place => place.Index));
    }

    [Fact]
    public void A_login_knows_nothing_of_the_one_before()
    {
        Login("""
            "gold":5,"friendToken":4,"isNewPost":0,"advInfo":[{"id":1,"charId":100001,"lvl":1},{"id":2,"charId":999,"lvl":1}],
            "invenInfo":[{"id":10,"itemId":11,"useAdvInvenId":1},{"id":11,"itemId":999}],"teamInfo":[{"id":3,"memberInfo":[{"advInvenId":1,"pos":1}],"isIVSettingItem":1}]
            """);
        AdvInfo before = User.GetAdvInfo(1)!;
        Assert.Equal(100 + 50 + 1, before.statInfo.GetTotalValue(eSTATUS.eDAMAGE)); // with the sword, and for being there
        Assert.Equal("5 4 True", Account("gold friendToken IsNewPost"));
        Assert.Equal((1, 1, 1), (User.m_listAdvInfo.Count, User.ListInventory.Count, User.m_listTeamInfo.Count));
        Assert.Same(User.GetItemSlot(10), before.GetItemSlot(0));

        // Thrown back to the title out of the team's screen, the heroes still wear what they wear as a rule.
        User.CurrentEditTeamInfo = User.GetTeamInfo(3);
        User.IsDefenseSettingMode = true;
        // A team with its own items is still being edited when this login comes. If that outlived
        // the login, item 10 would be looked for among the team's items and the hero would stand
        // there without it.
        Login("""
            "advInfo":[{"id":1,"charId":100001,"lvl":1}],"invenInfo":[{"id":10,"itemId":11,"useAdvInvenId":1}]
            """);
        // Heroes are made anew, so a reference kept from before a login no longer shows the
        // current hero.
        Assert.NotSame(before, User.GetAdvInfo(1));
        Assert.Same(User.GetItemSlot(10), User.GetAdvInfo(1)!.itemSlot[0]);
        Assert.Equal("0 0 False 1 False", Account("gold friendToken IsNewPost FaceId IsDefenseSettingMode"));
        Assert.Empty(User.m_listTeamInfo);

        // Without a login the number is 0 and the name empty, but face, floor, guide step and
        // level begin at 1.
        User.Init();
        Assert.Equal("0  1 1 1 1", Account("id name FaceId HTHighFloor guideAchieveStep Level"));
        Assert.Equal(12, User.DicPubInfo.Count); // everybody who can be hired
        Assert.Equal([1, 1, 1, 1, 1], User.LeaderLvl);
    }

    [Fact]
    public void A_login_tells_the_time_and_how_far_the_journey_went()
    {
        // STAGE_2 is missing and reads as 0. Below, the achieve step is put in front of the three
        // grades, which gives 2, 3, 0, 1.
        Login("""
            "lastLoginDate":"2026-03-01 12:00:00","clearStageInfo":[{"FLOOR_ID":999},{"FLOOR_ID":101,"STAGE_1":3,"STAGE_3":1,"ACHIEVE_STEP":2}]
            """);
        Assert.Equal(new DateTime(2026, 3, 1, 12, 0, 0), TimeManager.Instance.GetServerTime());
        FloorInfo floor = WorldMapManager.Instance.GetFloor(101)!;
        Assert.Equal([2, 3, 0, 1], floor.GetStageInfoList().Select(stage => stage.grade).Prepend(floor.achieveStep));
        Assert.Throws<FormatException>(() => User.Parse(Json.Parse("""{"id":7,"gold":5}"""))); // no date since when stamina grows
    }

    [Fact]
    public void What_is_won_now_is_told_once()
    {
        Login("""
            "todayQuestInfo":[{"questId":1,"progressVal":10},{"questId":1,"progressVal":3}],"achievementInfo":[{"achieveId":205,"step":1,"progressVal":4}],
            "pubInfo":[{"advCharIndex":4,"emplState":1}]
            """);
        // Takes one digit per answer. Quest progress of 9, 10 and 11 gives 0, 2 and 0, the
        // achievement at 5 and 6 gives 1 and 0, and the tavern entry gives 1, though the login had
        // brought the same state. Without the Clear the digits would add up.
        string told = "";
        foreach (string json in (string[])[
            """{"updateQuestInfo":[{"questId":1,"progressVal":9}]}""", """{"updateQuestInfo":[{"questId":1,"progressVal":10}]}""", """{"updateQuestInfo":[{"questId":1,"progressVal":11}]}""",
            """{"updateAchieveInfo":[{"achieveId":205,"progressVal":5}]}""", """{"updateAchieveInfo":[{"achieveId":205,"progressVal":6}]}""",
            """{"pubInfo":[{"advCharIndex":4,"emplState":1}]}"""])
        {
            Update(json);
            told += TQNotificationManager.Instance.listNoti.Count;
            TQNotificationManager.Instance.listNoti.Clear();
        }
        Assert.Equal("020101", told);
    }

    [Fact]
    public void The_tavern_counts_friendships_with_those_who_are_there()
    {
        // Friendship counts only for heroes the player has: index 3 gives its 4, index 4 adds its
        // 7 once hired, and the 9 of index 99 is left out.
        Login("""
            "advInfo":[{"id":1,"charId":110003,"lvl":1}],"pubInfo":[{"advCharIndex":3,"intimacyLvl":4},{"advCharIndex":4,"intimacyLvl":7},{"advCharIndex":99,"intimacyLvl":9}]
            """);
        Assert.Equal(4, User.IntimacyTotalLvl);
        Assert.Same(User.GetAdvInfoForCharIndex(3), User.DicPubInfo[3].advInfo);
        AdvInfo hired = Hire(2, 4);
        Assert.Same(hired, User.DicPubInfo[4].advInfo);
        // An empty list takes nobody out of the tavern; after it the sum is 4 + 7 = 11.
        Update("""{"pubInfo":[]}""");
        Assert.Equal(11, User.IntimacyTotalLvl);
    }

    [Fact]
    public void Leaders_errands_and_offers_change_one_by_one()
    {
        Login("""
            "addLeaderUpgradeInfo":[{"jobId":2,"lvl":3,"completeDate":"2026-01-01"}],"supportInfo":[{"id":1},{"id":2}],
            "advPackageInfo":[{"advCharIndex":5,"isBuyAble":1},{"advCharIndex":6,"isBuyAble":1}]
            """);
        UserAdvPackageInfo offer = User.ListAdvPackageInfo.Find(info => info.AdvCharIndex == 5)!;
        Update("""
            {"addLeaderUpgradeInfo":[{"jobId":2,"lvl":4,"completeDate":"2026-01-01"}],"updateSupportInfo":[{"id":2,"advInvenId1":9},{"id":3,"advInvenId1":8}],
             "advPackageInfo":[{"advCharIndex":5,"isBuyAble":0}]}
            """);
        // A second upgrade for job 2 doesn't replace the first, so the level stays 3. An offer
        // that can't be bought any more stays in the list of two but isn't counted. Errand 3
        // wasn't in the login and isn't added, so hero 8 is on none.
        Assert.Equal((3, 2, 1), (User.DicLeaderUpgradeInfo[2].Lvl, User.ListAdvPackageInfo.Count, User.GetAdvPackageCount()));
        Assert.False(offer.IsBuyAble); // its dialog may be open
        Assert.Equal((true, false), (User.IsAdvSupporting(9), User.IsAdvSupporting(8)));
        Update("""{"deleteLeaderUpgradeInfo":{"jobId":2}}""");
        Assert.Empty(User.DicLeaderUpgradeInfo);
    }

    [Fact]
    public void The_collection_book_notes_what_is_found()
    {
        Login("""
            "collectInfo":[{"collectId":125,"collectFlag":3},{"collectId":105,"collectFlag":1},{"collectId":141,"collectFlag":1},{"collectId":1025,"collectFlag":1},{"collectId":1000,"collectFlag":1}]
            """);
        Find(1, 11);
        Find(1, 11); // the held one stays
        Find(2, 500001);
        Assert.Equal(4, User.GetCollectInfo(101)!.CollectFlag);
        Assert.True(User.IsCollectRewardAble(User.GetItemSlot(1)!.itemInfo));
        Assert.Equal([true, true, true, true], Enum.GetValues<DictionaryUISet.eTYPE>().Select(User.IsCollectRewardAble));
        // An entry that brings collectFlag has its rewardFlag passed over, so 101 keeps 0; 105
        // brings rewardFlag alone and takes it.
        Update("""{"updateCollectInfo":[{"collectId":101,"collectFlag":12,"rewardFlag":12},{"collectId":105,"rewardFlag":1},{"collectId":4,"rewardFlag":1}]}""");
        Assert.Equal((12, 0, 1), (User.GetCollectInfo(101)!.CollectFlag, User.GetCollectInfo(101)!.RewardFlag, User.GetCollectInfo(105)!.RewardFlag));
        Update("""{"allClearCollectType":2}""");
        Update("""{"allClearCollectType":4}""");
        // Types 2 and 4 have been cleared, which leaves the second and the fourth kind with
        // nothing to fetch.
        Assert.Equal([true, false, true, false], Enum.GetValues<DictionaryUISet.eTYPE>().Select(User.IsCollectRewardAble));
        Assert.Equal(0, User.GetCollectInfo(1000)!.RewardFlag);
    }

    [Fact]
    public void Letters_leave_one_by_one()
    {
        User.ParsePost(Json.Parse("""{"postInfo":[{"id":1,"sendUserId":0},{"id":2,"sendUserId":0}]}"""));
        User.DeletePostInfo(1);
        // A number that isn't there changes nothing. IsNewPost holds as long as a letter is left
        // and ends with the last one.
        User.DeletePostInfo(7);
        Assert.True(User.IsNewPost);
        User.DeletePostInfo(User.m_listPostInfo[0]);
        Assert.False(User.IsNewPost);
    }

    /// <summary>
    /// 999 at level 1 is cut to 99% and not rounded up, so a level doesn't look finished before it
    /// is.
    /// </summary>
    [Theory]
    [InlineData(1, 0, "0%")]
    [InlineData(1, 999, "99%")]
    [InlineData(2, 2000, "50%")]
    [InlineData(3, 3000, "100%(Max)")]
    public void Experience_shows_how_far_the_level_is(int level, int exp, string text)
    {
        (User.Level, User.Exp) = (level, exp);
        Assert.Equal(text, User.GetStrExpPer());
    }
}
