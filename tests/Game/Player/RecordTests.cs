/*
 * Checks the player's small records, which are filled from JSON answers and then asked for a
 * state, a count or a time. Many tests parse twice into the same record, since a later answer may
 * name only some members and the rest must follow that record's own rule: stay, be merged or be
 * cleared. The constructor sets the server time to Noon, against which the dates are judged. Where
 * a result also depends on tables, the test sets and parses a small one first.
 */
namespace Cairnwake.Tests;

/// <summary>The player's small records: what they take from answers, and what they say of the time.</summary>
public sealed class RecordTests : TableTest
{
    /// <summary>
    /// Before and After are one second away from Noon, so the tests can tell "at" from "after" a
    /// moment.
    /// </summary>
    const string Noon = "2026-03-01 12:00:00", Before = "2026-03-01 11:59:59", After = "2026-03-01 12:00:01";

    public RecordTests() => TimeManager.Instance.SetCurrentTime(Noon);

    [Fact]
    public void Answers_change_what_they_name()
    {
        UserWDInfo week = new();
        week.Parse(Json.Parse("""{"WDId":3,"clearCnt":2,"clearStarFlag":5}"""));
        // The stars are bits and are joined: 5 is stars 1 and 3, and 2 adds the second. The
        // members that this answer leaves out keep their values.
        week.Parse(Json.Parse("""{"clearStarFlag":2}"""));
        Assert.Equal((3, 2), (week.WDId, week.ClearCnt));
        Assert.Equal([true, true, true], week.ClearStar); // a star stays

        UserDDInfo descent = new();
        descent.Parse(Json.Parse("""{"DDId":"12","isEnter":2,"clearAdvCharIds":"3;17;0;22"}"""));
        // A shorter list overwrites only the places it has, so 4 replaces 3 and the other three
        // stay.
        descent.Parse(Json.Parse("""{"clearAdvCharIds":"4"}"""));
        Assert.Equal([4, 17, 0, 22], descent.ClearAdvCharIds);
        Assert.Equal((12, false), (descent.DDId, descent.IsEnter));

        UserLPInfo levels = new();
        levels.Parse(Json.Parse("""{"productId":1500,"clear_1":1,"clear_3":0,"clear_10":1}"""));
        // The step clear_n is kept at index n - 1, so clear_1 and clear_10 are found at 0 and 9,
        // and a 0 doesn't count as cleared.
        Assert.Equal([0, 9], levels.IsClear.Index().Where(step => step.Item).Select(step => step.Index));

        UserShopInfo goods = new();
        goods.Parse(Json.Parse("""{"goodsId":7,"remainCnt":3}"""));
        // Here a missing member does not keep the old value: without remainCnt the 3 becomes 0.
        goods.Parse(Json.Parse("""{"goodsId":7}"""));
        Assert.Equal(0, goods.remainCnt);

        StageShopInfo offer = new();
        // The id comes from the first argument, 2, and not from the 9 in the JSON. An isBuy of 1
        // reads as not bought, while the 2 below reads as bought.
        offer.Parse(2, Json.Parse("""{"id":9,"itemId":1,"cnt":5,"price":10,"payType":3,"isBuy":1}"""));
        Assert.Equal((2, 1, 5, 10, 3, false), (offer.id, offer.itemId, offer.cnt, offer.price, offer.paymentType, offer.isBuy));

        SpecialShopInfo place = new();
        place.Parse(Json.Parse("""{"itemId":1,"isBuy":2}"""));
        place.Parse(Json.Parse("""{"itemId":2}"""));
        Assert.Equal((2, true), (place.itemId, place.isBuy));

        // The second and third arguments are bits, with piece n at bit n - 1: 0b101 holds pieces 1
        // and 3, and 0b100 the reward of piece 3.
        UserCollectInfo found = new(4, 0b101, 0b100);
        Assert.Equal((true, false, true, false), (found.IsCollect(1), found.IsCollect(2), found.IsReward(3), found.IsReward(1)));
    }

    /// <summary>
    /// A deleteDate that is missing or null becomes "0". Numbers may come as text, and regDate is
    /// kept as it is without being read as a date.
    /// </summary>
    [Theory]
    [InlineData("""{"id":"5","sendUserId":0,"attach":"1;500","regDate":"x"}""", "0")]
    [InlineData("""{"id":5,"sendUserId":"0","attach":"1;500","regDate":"x","deleteDate":null}""", "0")]
    [InlineData("""{"id":5,"sendUserId":0,"attach":"1;500","regDate":"x","deleteDate":"2026-04-01 00:00:00"}""", "2026-04-01 00:00:00")]
    public void Letters_may_be_kept_for_ever(string json, string until)
    {
        PostInfo letter = new();
        letter.Parse(Json.Parse(json));
        Assert.Equal((5, "1;500", "x", until), (letter.id, letter.attach, letter.regDate, letter.deleteDate));
        Assert.Throws<FormatException>(() => letter.Parse(Json.Parse("""{"id":"five","sendUserId":0}""")));
    }

    /// <summary>
    /// At Noon itself the rules differ: an errand is complete as soon as its date is reached, a
    /// leader only after it, and an offer is already closed at its end.
    /// </summary>
    [Theory]
    [InlineData(Before, UserSupportInfo.eSTATE.eCOMPLETE_ABLE, true, false)]
    [InlineData(Noon, UserSupportInfo.eSTATE.eCOMPLETE_ABLE, false, false)]
    [InlineData(After, UserSupportInfo.eSTATE.eING, false, true)]
    public void Time_completes_errands_and_leaders_and_ends_offers(string date, UserSupportInfo.eSTATE errand, bool isLeaderReady, bool isOfferOpen)
    {
        UserSupportInfo support = new();
        support.Parse(Json.Parse($$"""{"id":1,"completeDate":"{{date}}"}"""));
        // Without a hero the errand has no state, whatever its date says. The next answer adds one
        // and leaves the date alone.
        Assert.Equal((int)UserSupportInfo.eSTATE.eNONE, support.GetState());
        support.Parse(Json.Parse("""{"advInvenId1":4}"""));
        Assert.Equal((int)errand, support.GetState());

        UserLeaderUpgradeInfo leader = new();
        leader.Parse(Json.Parse($$"""{"jobId":2,"lvl":3,"completeDate":"{{date}}"}"""));
        Assert.Equal(isLeaderReady, leader.IsUpdateAble());
        // Here the date is required, so leaving it out throws instead of keeping an older one.
        Assert.Throws<FormatException>(() => leader.Parse(Json.Parse("""{"jobId":2,"lvl":3}""")));

        UserAdvPackageInfo package = new();
        package.Parse(Json.Parse($$"""{"advCharIndex":2,"isBuyAble":2,"endDate":"{{date}}"}"""));
        Assert.Equal(isOfferOpen, package.IsAdvPackageBuyAble());
    }

    /// <summary>
    /// The times fit five equal shares of the 120 - 20 = 100 minutes, one for each hero of level 30
    /// or more and one for each wanted character. Heroes 1 and 2 make three shares, 120 - 60 = 60
    /// minutes. With hero 4, whose id ends in 12, all five are met and 20 minutes remain.
    /// </summary>
    [Theory]
    [InlineData("1;2", "01:00:00")] // two of the level, one of them meant for it
    [InlineData("3", "02:00:00")]
    [InlineData("1;2;4", "00:20:00")]
    [InlineData("", "02:00:00")]
    public void The_right_heroes_are_back_sooner(string heroes, string time)
    {
        Tables(("Support", "<Support><SupportInfo ID='6' COMPLETE_MIN='120' OPTIMAL_MIN='20' OPTIMAL_LVL='30' OPTIMAL_CHAR_IDS='5;12'/></Support>"));
        SupportManager.Instance.Parse("Support");
        foreach ((int id, int charId, int level) in ((int, int, int)[])[(1, 100005, 30), (2, 100007, 31), (3, 100008, 29), (4, 110012, 30)])
            UserInfo.Instance.m_DicAdvInfo.Add(id, new AdvInfo { id = id, lvl = level, charInfo = Row<CharInfo>($"<CharacterInfo ID='{charId}'/>") });
        UserSupportInfo support = new() { SupportId = 6 };
        // Empty entries are removed because int.Parse would throw on the empty text of the last
        // row. Places without a hero stay 0.
        foreach ((int place, string hero) in heroes.Split(';', StringSplitOptions.RemoveEmptyEntries).Index())
            support.AdvInvenId[place] = int.Parse(hero);
        Assert.Equal(time, support.EditCompleteMinutes());
    }

    /// <summary>
    /// A reward falls due every 30 minutes, three at most, less those taken. The flag has a bit for
    /// each one taken, so 4 means one and not four: 900 minutes give 3 - 1 = 2.
    /// </summary>
    [Theory]
    [InlineData(65, 1, 1)]
    [InlineData(65, 0, 2)]
    [InlineData(29, 0, 0)]
    [InlineData(900, 4, 2)] // there are only three
    public void Time_played_is_rewarded_step_by_step(int minutes, int taken, int able)
    {
        Tables(("ConnectEvent", "<ConnectEvent><EventInfo ID='2' REWARD_NEXT_MIN='30' REWARD_CNT='3'/></ConnectEvent>"));
        EventManager.Instance.ParseConnectEvent("ConnectEvent");
        // PlayTime is in seconds.
        MessageManager.Instance.PlayTime = minutes * 60;
        UserConnectEventInfo connect = new();
        connect.Parse(Json.Parse($$"""{"eventId":2,"clearFlag":{{taken}}}"""));
        Assert.Equal(able, connect.UpdatePossibleCnt());
    }

    /// <summary>
    /// The second kind has its goals at 10, 15, 20 and 25, so 20 reaches three of them and 9 none.
    /// Rewards already taken are subtracted: 99 reaches all four, and with one taken 3 are left.
    /// The first row shows that IsUpdateAble stays false for rewards of the first kind alone.
    /// </summary>
    [Theory]
    [InlineData("""{"currentIntimacy1Val":99}""", false, 3, 0)]
    [InlineData("""{"currentIntimacy2Val":9}""", false, 0, 0)]
    [InlineData("""{"currentIntimacy2Val":20}""", true, 0, 3)]
    [InlineData("""{"currentIntimacy2Val":99,"intimacy2CompleteCnt":1}""", true, 0, 3)]
    [InlineData("""{"currentIntimacy2Val":99,"intimacy2CompleteCnt":4}""", false, 0, 0)]
    [InlineData("""{"advCharIndex":9,"currentIntimacy2Val":99}""", false, 0, 0)] // the tavern doesn't know it
    public void Heroes_reward_how_close_they_grew(string json, bool waits, int meals, int second)
    {
        Tables(("Pub", """
            <Pub><PubInfo ADV_CHAR_ID="100005" INTIMACY1_VAL="1" INTIMACY1_ADD_VAL="1" INTIMACY1_MAX_COMPLETE_CNT="3"
              INTIMACY2_VAL="10" INTIMACY2_ADD_VAL="5" INTIMACY2_MAX_COMPLETE_CNT="4"/></Pub>
            """));
        PubManager.Instance.Parse("Pub");
        UserPubInfo hero = new(5);
        hero.Parse(Json.Parse(json), true);
        Assert.Equal((waits, meals, second), (hero.IsUpdateAble, hero.GetCompleteAbleCnt(0), hero.GetCompleteAbleCnt(1)));
        Assert.Equal((meals > 0, second > 0), (hero.IsIntimacyClearAble(0), hero.IsIntimacyClearAble(1)));
    }

    [Fact]
    public void Guilds_merge_what_comes()
    {
        GuildInfo guild = new();
        // Both a real line break and the two characters \ and n become a line break in Comment.
        // The skill points are summed, 3 + 2 = 5.
        guild.Parse(Json.Parse("""
            {"id":4,"name":"The \"Lamps\"","comment":"Say \"hi\"\\nor\nbye","skillPoint":3,"addSkillPoint":2,"skillLvl":[1,2,3,4],"memberCnt":2,"maxMemCnt":3,
             "memberInfo":[{"userId":1,"name":"Ada","class":1},{"userId":2,"name":"Bo","class":9,"lvl":5}]}
            """));
        Assert.Equal(("The \"Lamps\"", "Say \"hi\"\nor\nbye", 5, true), (guild.Name, guild.Comment, guild.SkillPoint, guild.IsJoinOk()));
        // The added point goes on top of the 5 already held. A shorter skillLvl clears the levels
        // it leaves out, and updateMemberInfo changes only known members: Bo keeps his name, and
        // user 8 is not added.
        guild.Parse(Json.Parse("""{"id":4,"addSkillPoint":1,"skillLvl":[7,0],"memberCnt":3,"updateMemberInfo":[{"userId":2,"lvl":6},{"userId":8,"lvl":1}]}"""));
        Assert.Equal((6, false, 2, "Bo", 6), (guild.SkillPoint, guild.IsJoinOk(), guild.ListMember.Count, guild.GetMemberInfo(2)!.Name, guild.GetMemberInfo(2)!.lvl));
        Assert.Equal([7, 0, 0, 0], guild.SkillLvl);
        Assert.Equal("Ada", guild.GetMaserInfo()?.Name);
        // Init empties the members and sets Mark to 1, but the skill points stay at 6.
        guild.Init();
        Assert.Equal((0, 0, 1, 6), (guild.Id, guild.ListMember.Count, guild.Mark, guild.SkillPoint));
    }

    [Fact]
    public void Guilds_have_the_skills_that_they_learned()
    {
        Tables(("GuildSkill", "<GuildSkill><SkillInfo ID='3'><LevelInfo LVL='2' SKILL_VALUE='6'/></SkillInfo></GuildSkill>"));
        GuildSkillManager.Instance.Parse("GuildSkill");
        GuildInfo guild = new();
        Assert.Equal(0, guild.GetSkillValue(GuildSkillInfo.eSKILL_TYPE.eATK_UP));
        // The place in skillLvl is the skill's number less one, so skill 3 is at level 2 and is
        // worth 6. Skill 4 is learned too but has no table row, so it counts as had with a value
        // of 0. The types 0 and 5 lie outside the list and give nothing.
        guild.Parse(Json.Parse("""{"skillLvl":[0,0,2,1]}"""));
        Assert.Equal([0, 0, 0, 6, 0, 0], Enumerable.Range(0, 6).Select(type => guild.GetSkillValue((GuildSkillInfo.eSKILL_TYPE)type)));
        Assert.Equal([false, false, false, true, true, false], Enumerable.Range(0, 6).Select(type => guild.HasGuildSkill((GuildSkillInfo.eSKILL_TYPE)type)));
    }

    [Fact]
    public void People_keep_what_an_answer_leaves_out()
    {
        // The flag is set beforehand and is missing in the answer, so it has to survive.
        TQFriendInfo friend = new() { isReceivePoint = true };
        friend.Parse(Json.Parse("""{"id":3,"friendUserId":9,"friendName":"A\\B \"C\"","isFriend":2,"nextSendPointDate":"2026-03-01 12:00:00"}"""));
        Assert.Equal((3, 9, "A\\B \"C\"", false, true), (friend.id, friend.friendUserId, friend.GetUserName(), friend.IsFriend, friend.isReceivePoint));
        Assert.Equal(TimeManager.Instance.GetServerTime(), friend.nextSendPointDate);

        GuildRequestInfo request = new();
        // Three members look like a level, and the 12 shows that requestUserdLvl is the one taken.
        request.Parse(Json.Parse("""{"requestUserId":3,"guildId":4,"lvl":8,"requestUserLvl":8,"requestUserdLvl":12}"""));
        Assert.Equal((3, 4, 12), (request.RequestUserId, request.GuildId, request.lvl));

        UserRankInfo place = new() { beforeRank = 4 };
        // The beforeRank in the answer is ignored: the 4 set beforehand stays, although 9 is sent.
        place.Parse(Json.Parse("""{"id":3,"name":"Ada","rank":2,"beforeRank":9,"guildName":"Lamps"}"""));
        Assert.Equal((3, "Ada", 2, 4, "Lamps"), (place.userId, place.userName, place.rank, place.beforeRank, place.GuildName));
    }
}
