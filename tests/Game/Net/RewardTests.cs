/*
 * Plays reward claims through the game's own request packets against the local server, and
 * compares its answer, the stored player and what the client holds in UserInfo. A test typically
 * has a claim refused, uses Change to bring the stored player into the state that earns it,
 * claims, and then sees a second claim refused. Days and waiting times pass as single long frames,
 * because the server goes by the game's clock. Gate and PASS are a script and a packet for the
 * tests alone. Amounts and goals are those of the game's content, so changes there show up here.
 */
using Cairnwake.LocalServices;
using WebMassage;

namespace Cairnwake.Tests;

/// <summary>What players collect in town, from the request to the server's books and back.</summary>
public sealed class RewardTests : RequestTest
{
    /// <summary>
    /// Adds a script to the server that takes any goods in any number. With it a test can spend
    /// something without playing the battle or arena that would normally cost it.
    /// </summary>
    public sealed class Gate : Scripts
    {
        [Script("/test/pass.php")]
        void Pass() => Take((ePAY_TYPE)Int("goods"), Int("count"));
    }

    /// <summary>
    /// The client's half of Gate. Its answer goes through MergeUser as that of a real request
    /// would, so a count of 0 spends nothing and merely brings the client up to date.
    /// </summary>
    sealed class PASS(ePAY_TYPE goods, int count) : PacketBase
    {
        public override void Send() => Post("/test/pass.php", new Form { { "goods", goods }, { "count", count } });
        public override void Recv(WebCall resp, Json json) => MergeUser(json);
    }

    // What newcomers get by mail would be in the way.
    public RewardTests() => Change(player => Host.Data.All<Letter>().ForEach(Host.Data.Delete));

    [Fact]
    public void A_quest_is_rewarded_once_when_it_is_done()
    {
        // The quests are read from the login's answer, before any other request replaces it.
        Json login = Answer["userInfo"]["todayQuestInfo"];
        Assert.Equal(1, login.Count); // the others come when the board opens
        UserQuestInfo note = UserInfo.Instance.m_listQuestInfo[0];
        QuestInfo quest = note.QuestInfo!;
        Assert.Equal(OpeningStage.Quests, quest.m_nStageID); // whoever opens the board there finds it done
        // The quest is known but its goal is not reached, so the server must refuse by its own
        // record.
        Refused(new CLEAR_QUEST(note), Taken);

        // Progress is set in the store and not in the client, since the server decides by what it
        // has stored.
        Change(player => player.todayQuestInfo[0].progressVal = quest.m_nCompleteVal);
        Gives(new CLEAR_QUEST(note), (ePAY_TYPE.eGOLD, quest.m_RewardVal[0]), (ePAY_TYPE.eCASH_STONE, quest.m_RewardVal[1]));
        // The third reward is experience. It is no goods that Gives could compare, so it is looked
        // up in the answer.
        Assert.Equal(quest.m_RewardVal[2], Answer["updateUserInfo"]["addExp"].Int);
        Assert.Equal("""[{"questId":ID,"progressVal":GOAL,"complete":1,"initCnt":0}]""".Replace("ID", $"{quest.m_nID}").Replace("GOAL", $"{quest.m_nCompleteVal}"),
            Answer["updateUserInfo"]["updateQuestInfo"].ToString());
        // A finished quest can neither be rewarded again nor be exchanged for a fresh one.
        Refused(new CLEAR_QUEST(note), Taken);
        Refused(new REFRESH_QUEST(note), Taken);

    }

    /// <summary>However long there were enough of them before.</summary>
    [Theory]
    [InlineData(ePAY_TYPE.eSTAMINA, UserInfo.KEY_REGEN_MIN)]
    [InlineData(ePAY_TYPE.eARENA_KEY, UserInfo.ARENA_KEY_REGEN_MIN)]
    [InlineData(ePAY_TYPE.eHT_KEY, UserInfo.HT_KEY_REGEN_MIN)]
    public void What_was_spent_comes_back_one_by_one(ePAY_TYPE goods, int minutes)
    {
        UserInfo user = UserInfo.Instance;
        int Held() => goods switch { ePAY_TYPE.eSTAMINA => user.Stamina, ePAY_TYPE.eARENA_KEY => user.ArenaKey, _ => user.HTKey };
        // What the player holds at the start counts as the full store, and all later values are
        // differences from it.
        int most = Held();
        // A whole day with a full store comes first. If that time were credited, the 3 spent below
        // would be back at once.
        Frames(1, 24 * 60 * 60);
        List<int> held = [];
        // Only the first round spends. The zeros just ask again after each interval, which gives
        // -3, -2, -1, 0 and once more 0, as nothing grows beyond the full store.
        foreach (int spent in (int[])[3, 0, 0, 0, 0])
        {
            Send(new PASS(goods, spent));
            held.Add(Held() - most);
            // The tenth of a minute carries the clock safely past the interval. Over all rounds it
            // adds up to far less than another interval, so no extra piece comes back.
            Frames(1, (minutes + 0.1f) * 60);
        }
        Assert.Equal([-3, -2, -1, 0, 0], held);
    }

    [Fact]
    public void A_new_day_brings_new_quests_and_goals()
    {
        UserInfo user = UserInfo.Instance;
        // Achievement 101 can already be claimed after the login. It is claimed here so that the
        // new day has something to reset.
        Gives(new ACHIEVE_RECEIVE(101, AchievementInfo.eTYPE.eNONE), (ePAY_TYPE.eGOLD, 1000));
        Assert.True(user.GetAchieveInfo(101)!.IsComplete);
        Change(player => player.todayQuestInfo[0].complete = 1);
        Send(new ENTER_LOBBY());
        // On the same day the lobby must not send quests again, or the one just marked as complete
        // would be replaced.
        Assert.False(Answer["updateUserInfo"].Has("todayQuestInfo"));
        Frames(1, 24 * 60 * 60);
        Send(new ENTER_LOBBY());
        // Compared in order, because client and server address a quest by its place in the list.
        Assert.Equal(Stored.todayQuestInfo.Select(quest => quest.questId), user.m_listQuestInfo.Select(quest => quest.questId));
        Assert.DoesNotContain(user.m_listQuestInfo, quest => quest.IsComplete);
        Assert.Equal(TimeManager.Instance.GetServerTime().Date, user.LastLoginDate.Date); // or the town would ask each time
        // The goal claimed yesterday stands at 1 again, is unclaimed, and can be claimed anew.
        Assert.Equal((1, false, true), (user.GetAchieveInfo(101)!.progressVal, user.GetAchieveInfo(101)!.IsComplete, user.IsAchieveCompletePossible()));
    }

    /// <summary>Each day has a letter, also after the board is full. Some days are counted for those who make the game.</summary>
    [Fact]
    public void Every_day_is_stamped()
    {
        LocalMessaging messages = (LocalMessaging)Services.Current.Messaging;
        MessageManager.Instance.InitializeServices();
        Frames(3);
        // Whatever the start of the messaging has counted is dropped, so that the list below holds
        // only what the days add.
        messages.Counted.Clear();
        UserInfo user = UserInfo.Instance;
        Assert.Equal((1, 1), (user.attendId, user.attendVal));
        for (int day = 2; day <= 30; day++)
        {
            Frames(1, 24 * 60 * 60);
            // The mark is taken away by hand, so that it can only come from this day's letter.
            user.IsNewPost = false;
            Send(new ENTER_LOBBY());
            Assert.True(user.IsNewPost);
            Send(new ENTER_LOBBY()); // the same day
            // A board has 28 days: day 28 is (1, 28), day 29 opens the second board with (2, 1),
            // and day 30 is (2, 2). The second visit must not have moved it.
            Assert.Equal(day <= 28 ? (1, day) : (2, day - 28), (user.attendId, user.attendVal));
        }
        // The number follows the 13 characters of the prefix. Days 2 to 10 are counted, then 14,
        // 21 and 28, and then 1 and 2 of the second board. Day 1 of the first was before the list
        // was cleared.
        Assert.Equal([.. Enumerable.Range(2, 9), 14, 21, 28, 1, 2], messages.Counted.Where(name => name.StartsWith("Event_Attend_")).Select(name => int.Parse(name[13..])));
        Send(new POST());
        // Days 2 to 30 are 29 days with two letters each. Those of the first day were deleted by
        // the constructor.
        Assert.Equal(2 * 29, user.m_listPostInfo.Count(letter => letter.title.StartsWith("POST_ATTEND"))); // that of the event too
    }

    [Fact]
    public void Another_quest_costs_more_each_time()
    {
        Change(player => player.clearStageInfo.Add(new() { ["FLOOR_ID"] = 101, ["STAGE_7"] = 3 })); // the board is open
        Frames(1, 24 * 60 * 60);
        Send(new ENTER_LOBBY());
        Assert.Equal(5, UserInfo.Instance.m_listQuestInfo.Select(quest => quest.questId).Distinct().Count());
        UserQuestInfo quest = UserInfo.Instance.m_listQuestInfo[2];
        // Both are noted beforehand, because the answer changes this same quest object, and its
        // price depends on how often it was exchanged.
        int before = quest.questId, price = quest.InitPrice();
        Gives(new REFRESH_QUEST(quest), (ePAY_TYPE.eCASH_STONE, -price));
        Assert.NotEqual(before, quest.questId);
        // The new quest takes the place of the old one, at index 2, and the count of 1 doubles the
        // price.
        Assert.Equal((quest.questId, 1, price * 2), (Stored.todayQuestInfo[2].questId, quest.InitCnt, quest.InitPrice()));
        Gives(new REFRESH_QUEST(quest), (ePAY_TYPE.eCASH_STONE, -price * 2));
    }

    [Fact]
    public void Feats_are_reported_and_rewarded_step_by_step()
    {
        // The server's own tally of what the player has done in battles, which the client's
        // reports below are held against.
        Change(player => player.feats = new() { [207] = 1, [251] = 20 }); // from battles
        // These values are only gathered in the client. They travel with the next report, ahead of
        // its own value.
        UserInfo.Instance.AddBattleAchieveValue(207, 1);
        UserInfo.Instance.AddBattleAchieveValue(370, 50); // the server counts heroes itself
        Send(new ADD_ACHIEVEMENT_VAL(251, 12));
        Assert.Equal("""achievementInfo=[{"achieveId":207,"step":1,"addProgressVal":1},{"achieveId":370,"step":1,"addProgressVal":50},{"achieveId":251,"step":1,"addProgressVal":12}]""", Forms[^1].Split(' ')[1]);
        // The 50 heroes were sent but leave no record, while 101 is there since the login.
        Assert.Equal([(101, 1), (207, 1), (251, 12)], Stored.achievementInfo.Select(record => (record.achieveId, record.progressVal)));
        // With id 0 the packet adds nothing of its own. The bare path shows that what was gathered
        // before is not sent twice.
        Send(new ADD_ACHIEVEMENT_VAL(0, 1));
        Assert.Equal("/achievement/add_achieve_value.php", Forms[^1]);

        Refused(new ACHIEVE_RECEIVE(370, AchievementInfo.eTYPE.eNONE), Taken);
        Gives(new ACHIEVE_RECEIVE(251, AchievementInfo.eTYPE.eNONE), (ePAY_TYPE.eCASH_STONE, 10));
        Assert.Equal("/achievement/receive.php isAll=0 tabType=0 achieveId=251", Forms[^1]);
        Refused(new ACHIEVE_RECEIVE(251, AchievementInfo.eTYPE.eNONE), Taken); // 30 for the next
        // Index 2 is the record of 251, as the order checked above is 101, 207, 251.
        Change(player => player.achievementInfo[2].progressVal = 30);
        // Id 0 asks for all of a tab. Two rewards, 20 and 30, come in one answer.
        Gives(new ACHIEVE_RECEIVE(0, AchievementInfo.eTYPE.eBATTLE), (ePAY_TYPE.eCASH_STONE, 20 + 30));
        Assert.Equal("/achievement/receive.php isAll=1 tabType=2 achieveId=0", Forms[^1]);
        // 101 can be claimed too, but belongs to another tab and stays open.
        Assert.Equal([0, 1, 1], Stored.achievementInfo.Select(record => record.isComplete));
    }

    [Fact]
    public void The_guide_goes_on_when_its_step_is_met()
    {
        // The first step wants the second stage of floor 101, which the stored player has not
        // cleared yet.
        Refused(new GUIDE_ACHIEVE_RECEIVE(), Taken);
        Change(player => player.clearStageInfo.Add(new() { ["FLOOR_ID"] = 101, ["STAGE_2"] = 3 }));
        Gives(new GUIDE_ACHIEVE_RECEIVE(), (ePAY_TYPE.eCASH_STONE, 10));
        Assert.Equal(2, Answer["updateUserInfo"]["guideAchieveStep"].Int);
    }

    [Fact]
    public void Events_give_what_time_and_way_have_earned()
    {
        Refused(new CONNECT_EVENT_REWARD(1), Taken);
        Frames(1, 15 * 60);
        Gives(new CONNECT_EVENT_REWARD(1), (ePAY_TYPE.eGOLD, 2000));
        Assert.Equal(1, Answer["updateUserInfo"]["connectEventInfo"]["clearFlag"].Int);
        Refused(new CONNECT_EVENT_REWARD(1), Taken);
        // The quarter of an hour is enough for the first reward only.
        Refused(new CONNECT_EVENT_REWARD(2), Taken);

        Refused(new MARATHON_EVENT_REWARD(2), Taken);
        Change(player => player.marathonVal = 300);
        // Reward 2 can be had although 1 was not claimed before.
        Gives(new MARATHON_EVENT_REWARD(2), (ePAY_TYPE.eCASH_STONE, 10));
        Assert.Equal(2, Answer["updateUserInfo"]["marathonFlag"].Int);
        Refused(new MARATHON_EVENT_REWARD(2), Taken);

        Send(new ROULETTE());
        Assert.InRange(Answer["rouletteId"].Int, 1, 9);
        Refused(new ROULETTE(), Taken);
        Frames(1, 24 * 60 * 60);
        Send(new ENTER_LOBBY());
        Send(new ROULETTE());

        // This request only asks whether the code can be used and does not use it up, or the claim
        // that follows would be refused.
        Send(new COUPON_EVENT_OVERLAP("lantern"));
        Assert.Equal("MSG_COUPON_EVENT_OVERLAP_OK", Answer["resultCode"].Text);
        Gives(new COUPON_EVENT("lantern"), (ePAY_TYPE.eGOLD, 5000), (ePAY_TYPE.eCASH_STONE, 50));
        // Capitals make no difference: the code counts as used and not as unknown.
        Refused(new COUPON_EVENT("Lantern"), "MSG_COUPON_EVENT_USED");
        Refused(new COUPON_EVENT("torch"), "MSG_COUPON_EVENT_UNKNOWN");
    }

    [Fact]
    public void Rewards_for_levels_come_by_mail()
    {
        LPInfo levels = LPManager.Instance.GetLPInfo(LPManager.ID_LEVEL_UP_EVENT_1)!;
        Refused(new LEVELUP_EVENT_REWARD(1, levels), Taken);
        Change(player => player.lvl = 10);
        // Sent without Gives, because the answer brings no goods. They lie in a letter, which is
        // opened below.
        Send(new LEVELUP_EVENT_REWARD(2, levels));
        Assert.Equal("""[{"productId":1500,"clear_2":1}]""", Answer["updateUserInfo"]["LPInfo"].ToString());
        Assert.True(UserInfo.Instance.IsNewPost);
        Refused(new LEVELUP_EVENT_REWARD(2, levels), Taken);
        Refused(new LEVELUP_EVENT_REWARD(1, LPManager.Instance.GetLPInfo(LPManager.ID_LEVEL_UP_PACKAGE_1)!), Taken); // not bought

        Send(new POST());
        PostInfo letter = Assert.Single(UserInfo.Instance.m_listPostInfo);
        // An attachment is the number of the goods and their count, here 22 cash stones.
        Assert.Equal("2;22", letter.attach);
        Gives(new RECV_POST(letter, false), (ePAY_TYPE.eCASH_STONE, 22));
        // It was the only letter, so the mark for new mail goes out with it.
        Assert.False(UserInfo.Instance.IsNewPost);
        Refused(new RECV_POST(letter, false), Taken);
    }

    /// <summary>
    /// With the option on, three of the six letters stay closed. With it off, the mailbox is
    /// emptied.
    /// </summary>
    [Theory]
    [InlineData(1, "5;10 10;1 13;1")] // what would be lost over a full store waits
    [InlineData(0, "")]
    public void All_letters_are_taken_one_after_another(int sparing, string left)
    {
        OptionManager.Instance.Save("post_stamina_except", sparing, true);
        Change(player =>
        {
            foreach (string attached in (string[])["5;10", "1;100", "10;1", "500008;2", "13;1", "500008;3"])
                Host.Data.Add(new Letter { playerId = player.id, attach = attached });
        });
        new Layout("<Camera is='TouchCamera'/>").Make(); // the stage is gone with the title
        Hub.OpenMailbox();
        Seconds(0.5f);
        int gold = Stored.gold;
        Press(Hub.MailUI.btnAllRecv, 2);
        Assert.Equal(left, string.Join(' ', UserInfo.Instance.m_listPostInfo.Select(letter => letter.attach)));
        // The two letters with 2 and 3 tokens end in a single stack of 5, whichever way the option
        // is set.
        Assert.Equal((gold + 100, 5), (Stored.gold, Assert.Single(Stored.invenInfo, item => item.itemId == (int)ePAY_TYPE.eGUILD_TOKEN).cnt));
        Assert.Equal(left.Length > 0, UserInfo.Instance.IsNewPost);
    }

    [Fact]
    public void Gear_lies_piece_by_piece_and_is_found_for_the_collection()
    {
        // Any piece of gear from the collection will do. This is the first of the last group.
        ItemInfo sword = ItemManager.Instance.m_DicCollectInfo.Last().Value.Values.First();
        Change(player => Host.Data.Add(new Letter { playerId = player.id, attach = $"{sword.m_nID};2" }));
        Send(new POST());
        Send(new RECV_POST(UserInfo.Instance.m_listPostInfo[0], false));
        // Two pieces from one letter take two slots with a count of 1, unlike tokens, which are
        // stacked.
        Assert.Equal([1, 1], UserInfo.Instance.ListInventory.Where(slot => slot.itemInfo == sword).Select(slot => slot.cnt));

        Gives(new COLLECT_REWARD(sword, false, 0), (ePAY_TYPE.eCASH_STONE, 2));
        Assert.Equal($"/user/collect_reward.php isAll=0 collectId={sword.CollectId} index={sword.CollectIndex}", Forms[^1]);
        Assert.True(UserInfo.Instance.GetCollectInfo(sword.CollectId)!.IsReward(sword.CollectIndex));
    }

    [Fact]
    public void What_was_collected_is_rewarded()
    {
        // Each bit is a piece of the collection. In 101 two are found and one is paid, in 102 two
        // are found and none is paid, so 3 pieces are due at 2 stones each. 121 belongs to another
        // tab.
        Change(player => player.collectInfo = [new() { collectId = 101, collectFlag = 0b101, rewardFlag = 1 }, new() { collectId = 121, collectFlag = 1 }, new() { collectId = 102, collectFlag = 3 }]);
        Gives(new COLLECT_REWARD(null, true, (int)DictionaryUISet.eTYPE.eWEAPON), (ePAY_TYPE.eCASH_STONE, 3 * 2));
        Assert.Equal("/user/collect_reward.php isAll=1 tabType=1", Forms[^1]);
        Assert.Equal(1, Answer["updateUserInfo"]["allClearCollectType"].Int);
        // The paid flags catch up with the found ones in this tab, and 121 stays at 0.
        Assert.Equal([0b101, 0, 3], Stored.collectInfo.Select(record => record.rewardFlag));
        Refused(new COLLECT_REWARD(null, true, 1), Taken);
    }

    /// <summary>
    /// Not every level is counted for the makers: 5 and 6 are passed in silence, 15 is reported.
    /// The popup comes in both cases.
    /// </summary>
    [Theory]
    [InlineData(4, 6, null)]
    [InlineData(14, 15, "Lv15")]
    public void New_levels_are_told(int before, int after, string? reported)
    {
        LocalMessaging messages = new(World);
        Services.Current.Messaging = messages;
        MessageManager.Instance.InitializeServices();
        Frames(3);
        messages.Counted.Clear();
        UserInfo.Instance.Level = after;
        new Levelled(before).Send();
        Assert.Equal(reported is null ? [] : [reported], messages.Counted);
        Assert.True(UIManager.Instance.IsOpenLevelUpPopup);
    }

    /// <summary>
    /// Posts nothing. It is a packet only to call TellLevelUp, which compares the level before with
    /// the one the client has now.
    /// </summary>
    sealed class Levelled(int before) : PacketBase
    {
        public override void Send() => TellLevelUp(before);
        public override void Recv(WebCall resp, Json json) { }
    }
}
