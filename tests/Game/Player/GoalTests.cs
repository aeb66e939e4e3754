/*
 * Checks how quests and achievements weigh what happens in battles against what the server
 * answers. The constructor puts small Quest and Achievement tables in place and parses them, and
 * the tests then build records from JSON, mostly with the helpers at the end. Both kinds of record
 * keep progress from battles apart from the progress that the server told, until an answer brings
 * a new value. The tests reach them directly, through UserInfo, or through the quest that
 * PlayManager holds for the running battle.
 */
using Cairnwake.LocalServices;

namespace Cairnwake.Tests;

/// <summary>Quests and achievements, as answers tell them and as battles bring them further.</summary>
public sealed class GoalTests : TableTest
{
    sealed class Fighter : FakeUnit
    {
        /// <summary>
        /// Ids from 1000 up are monsters here, so 1007 counts for a hunt while 4 does not.
        /// </summary>
        public override bool IsMonster() => CharacterID >= 1000;
    }

    public GoalTests()
    {
        // Quests 3 and 4 share stage 10101 but differ in FLOOR_ID. Achievement 205 stands in two
        // rows whose steps have to be merged, 370 gives only its first step and the growth of the
        // following ones, and 9 has no IS_VISIBLE.
        Tables(
            ("Quest", """
                <Quest>
                  <QuestInfo ID="1" TYPE="1" FLOOR_ID="101" STAGE_ID="10101" COMPLETE_VAL="10" INIT_PRICE="100"/>
                  <QuestInfo ID="2" TYPE="2" FLOOR_ID="101" STAGE_ID="10102" COMPLETE_VAL="2" CHAR_ID="7"/>
                  <QuestInfo ID="3" TYPE="3" FLOOR_ID="101" STAGE_ID="10101" COMPLETE_VAL="10"/>
                  <QuestInfo ID="4" TYPE="4" FLOOR_ID="102" STAGE_ID="10101" COMPLETE_VAL="3"/>
                  <QuestInfo ID="6" TYPE="6" COMPLETE_VAL="10"/>
                  <QuestInfo ID="7" TYPE="7" COMPLETE_VAL="5"/>
                </Quest>
                """),
            ("Achievement", """
                <Achievement>
                  <AchievementInfo ID="205" TYPE="2" END_STEP="2" IS_VISIBLE="1"><StepInfo STEP="1" COMPLETE_VAL="5"/><StepInfo STEP="2" COMPLETE_VAL="20"/></AchievementInfo>
                  <AchievementInfo ID="370" TYPE="3" END_STEP="9" IS_LOOP="1" IS_VISIBLE="1"><StepInfo STEP="1" COMPLETE_VAL="10" COMPLETE_ADD_VAL="5" REWARD_VAL_1="100" REWARD_ADD_VAL_1="20"/></AchievementInfo>
                  <AchievementInfo ID="556" TYPE="5" END_STEP="1" IS_VISIBLE="1"><StepInfo STEP="1" COMPLETE_VAL="100"/></AchievementInfo>
                  <AchievementInfo ID="205" TYPE="2" END_STEP="3" IS_VISIBLE="1"><StepInfo STEP="3" COMPLETE_VAL="40"/></AchievementInfo>
                  <AchievementInfo ID="9" TYPE="1" END_STEP="1"><StepInfo STEP="1" COMPLETE_VAL="1"/></AchievementInfo>
                </Achievement>
                """));
        QuestManager.Instance.Parse("Quest");
        AchieveManager.Instance.Parse("Achievement");
    }

    static UserInfo User => UserInfo.Instance;

    /// <summary>
    /// Hunting from 9 stops at the goal of 10, and searching 5 from 8 gives 10 instead of 13.
    /// Collecting is added whole, so 9 and 3 make 12, but the second 3 is dropped because the goal
    /// is already passed. For quest 2 the fall of 8 is ignored since its CHAR_ID is 7, and a turn
    /// limit jumps from 0 to 5 in one call.
    /// </summary>
    [Theory]
    [InlineData(1, 9, "hunt hunt", 10)]
    [InlineData(2, 0, "kill7 kill8 kill7 kill7", 2)]
    [InlineData(3, 9, "collect3 collect3", 12)] // what is picked up at once counts at once
    [InlineData(6, 8, "search5", 10)]
    [InlineData(7, 0, "limit", 5)]
    [InlineData(4, 0, "hunt rescue limit escort", 1)] // the others are other kinds
    [InlineData(99, 0, "hunt escort rescue limit kill0", 0)] // the tables don't know it
    public void Battles_bring_quests_as_far_as_their_goal(int id, int before, string deeds, int after)
    {
        UserQuestInfo quest = Quest(id, before);
        foreach (string deed in deeds.Split(' '))
        {
            // Only the last character is read, so a number may have just one digit. Words without
            // one get a meaningless value, but their methods take no argument.
            int value = deed[^1] - '0';
            // Any word that isn't listed lands in the last arm, so a misspelt deed would count as
            // an investigation.
            Action act = deed.TrimEnd("0123456789".ToCharArray()) switch
            {
                "hunt" => quest.ProceedHuntQuest,
                "escort" => quest.ProceedEscortQuest,
                "rescue" => quest.ProceedRescueQuest,
                "limit" => quest.ProceedTurnLimitQuest,
                "kill" => () => quest.ProceedWantedQuest(value),
                "collect" => () => quest.ProceedCollectQuest(value),
                _ => () => quest.ProceedInvestigateQuest(value),
            };
            act();
        }
        Assert.Equal(after, quest.tempProgressVal);
        // Battles move only tempProgressVal, and Init below goes back to this value.
        Assert.Equal(before, quest.progressVal);
        Assert.Equal(after > before, quest.IsUpdatable());
        // Quest 99 has no table row and so no goal, which has to read as not complete.
        Assert.Equal(quest.QuestInfo is not null && after >= quest.QuestInfo.m_nCompleteVal, quest.IsCompletePossible());
        quest.Init();
        Assert.Equal(before, quest.tempProgressVal);
    }

    [Fact]
    public void Quests_follow_the_server()
    {
        UserQuestInfo quest = Quest(1, 4);
        quest.ProceedHuntQuest();
        // An answer without progressVal leaves the 5 from the battle alone. INIT_PRICE is 100, and
        // an initCnt of 2 makes it 100 * (2 + 1) = 300.
        quest.Update(Json.Parse("""{"initCnt":2}"""));
        Assert.Equal((5, 300), (quest.tempProgressVal, quest.InitPrice()));
        quest.Update(Json.Parse("""{"progressVal":10}"""));
        Assert.True(quest.IsCompletePossible());
        // By the same sum an initCnt of 8 would cost 900, so the 600 shows that the price stops
        // growing.
        quest.Update(Json.Parse("""{"complete":1,"initCnt":8}"""));
        Assert.Equal((false, false, 600), (quest.IsCompletePossible(), quest.IsProgressPossible(), quest.InitPrice()));
        // A new questId has to bring its own table row along, or the record would still be judged
        // as a hunt.
        quest.Update(Json.Parse("""{"questId":3,"progressVal":0,"complete":0,"initCnt":0}"""));
        Assert.Equal((QuestInfo.eQUEST_TYPE.eCOLLECT, true), (quest.QuestInfo!.m_Type, quest.IsProgressPossible2()));
    }

    [Fact]
    public void A_stage_has_its_last_quest()
    {
        // Quests 1 and 3 both fit the stage and the later one wins, while 4 names the same stage
        // on another floor. Quest 99 is in the list but isn't found, as the table has no row for
        // it.
        User.m_listQuestInfo.AddRange([Quest(99), Quest(1), Quest(3), Quest(4)]);
        Assert.Equal(3, User.GetMyQuest(Row<StageInfo>("<StageInfo ID='10101' FLOOR_ID='101'/>"))?.questId);
        Assert.Null(User.GetMyQuest(Row<StageInfo>("<StageInfo ID='10103' FLOOR_ID='101'/>")));
        Assert.Null(User.GetQuestInfo(99));
    }

    [Fact]
    public void The_fallen_count_for_the_quest_of_the_battle()
    {
        PlayManager battle = PlayManager.Instance;
        // Fall reports the monster once before the quest below is set, so that report adds nothing
        // to it.
        Fighter monster = Fall(1007), friend = new SceneObject("friend").Add<Fighter>();
        friend.CharacterID = 4;
        battle.CurrentUserQuestInfo = Quest(1);
        User.CheckDeadObject(null);
        User.CheckDeadObject(monster);
        User.CheckDeadObject(friend);
        Assert.Equal(1, battle.CurrentUserQuestInfo.tempProgressVal);

        battle.CurrentUserQuestInfo = Quest(2);
        // A wanted character counts by its id even when it is no monster.
        Fall(7);
        Assert.Equal(1, battle.CurrentUserQuestInfo.tempProgressVal);

        battle.CurrentUserQuestInfo = Quest(4);
        // The fallen one is taken off by id and Status together. The first entry shares only the
        // id and the last only the Status, so both stay, even when the same fall is reported
        // again.
        battle.CurrentNPCInfoList.AddRange([new() { CharacterID = 4 }, new() { CharacterID = 4, Status = friend.Status }, new() { CharacterID = 5, Status = friend.Status }]);
        User.CheckDeadObject(friend);
        User.CheckDeadObject(friend);
        Assert.Equal([4, 5], battle.CurrentNPCInfoList.Select(left => left.CharacterID));

        static Fighter Fall(int id)
        {
            Fighter fallen = new SceneObject("fallen").Add<Fighter>();
            fallen.CharacterID = id;
            User.CheckDeadObject(fallen);
            return fallen;
        }
    }

    /// <summary>
    /// The point of reporting differs: 205 is reported at 3, below its goal of 5, while 556 with a
    /// goal of 100 is silent at 99.
    /// </summary>
    [Theory]
    [InlineData(205, 3, "Dungeon_Clear_1")]
    [InlineData(370, 12, "Hero_1")]
    [InlineData(556, 99, null)]
    [InlineData(556, 120, "Achievement_6")]
    public void The_first_milestone_is_reported(int id, int progress, string? reported)
    {
        LocalMessaging messages = new(World);
        Services.Current.Messaging = messages;
        MessageManager.Instance.InitializeServices();
        Frames(3);
        // What the start itself counted is dropped, so the list holds only what Parse reports.
        messages.Counted.Clear();
        Json json = Json.Parse($$"""{"achieveId":{{id}},"progressVal":{{progress}},"step":1}""");
        Assert.True(new UserAchieveInfo().Parse(json, true));
        Assert.Empty(messages.Counted);
        UserAchieveInfo achieve = new();
        Assert.True(achieve.Parse(json, false));
        Assert.Equal(reported is null ? [] : [reported], messages.Counted);
        Assert.False(new UserAchieveInfo().Parse(Json.Parse("""{"achieveId":9,"progressVal":1}"""), false)); // hidden ones don't exist
    }

    /// <summary>
    /// Step 3 of 370 is worked out: its steps need 10, 15 and 20, together 45, so 44 is too little.
    /// For 205 the goal of step 3 is its own 40, with nothing added from the steps before.
    /// </summary>
    [Theory]
    [InlineData(205, 1, 5, 0, true)]
    [InlineData(205, 2, 19, 0, false)]
    [InlineData(205, 2, 20, 1, false)]
    [InlineData(205, 3, 40, 0, true)] // from the second row of the table
    [InlineData(205, 4, 99, 0, false)] // all steps are done
    [InlineData(370, 3, 44, 0, false)]
    [InlineData(370, 3, 45, 0, true)]
    public void A_step_is_complete_at_its_goal(int id, int step, int progress, int isComplete, bool able)
    {
        UserAchieveInfo achieve = Achieve(id, step, progress, isComplete);
        Assert.Equal(able, achieve.IsCompletePossible());
        Assert.Equal(able, User.IsAchieveCompletePossible());
        Assert.Equal(able, User.IsAchieveCompletePossible(achieve.achieveInfo.m_nType));
        Assert.False(User.IsAchieveCompletePossible(AchievementInfo.eTYPE.eTODAY));
        Assert.Equal(!able && isComplete == 0, User.IsProgressableAchieve(id));
    }

    [Fact]
    public void Progress_of_battles_waits_for_a_request()
    {
        Achieve(205, 1, 2);
        Achieve(556, 1, 100, 1);
        User.AddBattleAchieveValue(205, 2);
        User.AddBattleAchieveValue(205, 1);
        User.AddBattleAchieveValue(556, 1); // done
        User.AddBattleAchieveValue(370, 4); // the server has told nothing of it
        User.AddBattleAchieveValue(9, 1); // there is no such thing
        // The two reports for 205 add up to 3 and stay apart from the 2 of the server. For 370 an
        // entry starts at step 1, while the completed 556 and the hidden 9 leave nothing to send.
        Assert.Equal("""[{"achieveId":205,"step":1,"addProgressVal":3},{"achieveId":370,"step":1,"addProgressVal":4}]""", Json.Write(User.UpdatableAcieveValueList()));
        Assert.Equal(2, User.GetAchieveInfo(205)!.progressVal);
        Assert.Null(User.GetAchieveInfo(9));

        // A progressVal from the server settles what was waiting for 205, so it isn't sent again.
        User.GetAchieveInfo(205)!.Update(Json.Parse("""{"progressVal":5}"""));
        Assert.Equal(370, Assert.Single(User.UpdatableAcieveValueList()).achieveId);
    }

    [Fact]
    public void What_the_server_knows_outlasts_the_next_battle()
    {
        User.AddBattleAchieveValue(370, 4);
        User.AddBattleAchieveValue(205, 4);
        // This answer makes the difference: 370 is now known to the server, while 205 exists only
        // through the battle and is gone at the end.
        User.GetAchieveInfo(370)!.Update(Json.Parse("""{"progressVal":10}"""));
        User.InitBattleAchieveValues();
        User.RemoveBattleAchieve(370);
        User.RemoveBattleAchieve(205);
        Assert.Equal([370], User.dicAchievement.Keys);
        Assert.True(User.GetAchieveInfo(370)!.IsCompletePossible());
    }

    static UserQuestInfo Quest(int id, int progress = 0)
    {
        UserQuestInfo quest = new();
        quest.Parse(Json.Parse($$"""{"questId":{{id}},"progressVal":{{progress}}}"""));
        return quest;
    }

    /// <summary>
    /// Also registers the achievement with the user, where Add throws on a second one of the same
    /// id.
    /// </summary>
    static UserAchieveInfo Achieve(int id, int step, int progress, int isComplete = 0)
    {
        UserAchieveInfo achieve = new();
        Assert.True(achieve.Parse(Json.Parse($$"""{"achieveId":{{id}},"progressVal":{{progress}},"step":{{step}},"isComplete":{{isComplete}}}"""), true));
        User.dicAchievement.Add(id, achieve);
        return achieve;
    }
}
