/*
 * Gives tests of the player's account a small, known world and short ways to fill it. The
 * constructor first hands over the tables as text and then lets each manager parse its own by
 * name. A test then logs in, which parses a whole account into the shared UserInfo, and adds to it
 * with Hire, Find and Update, which feed JSON through the same UserInfo methods that take answers.
 * Account reads fields or properties back by name, so a test can compare several in one string.
 */
namespace Cairnwake.Tests;

/// <summary>
/// A test of the player's account with small tables: heroes 1 to 12 with 1000 health and 100 damage, a set of three pieces
/// (11, 21, 31), better pieces (12, 22), runes (41, 51), a doll (71), and goods (500001).
/// </summary>
public abstract class PlayerTest : TableTest
{
    /// <summary>A passive skill, at each level worth as much.</summary>
    protected const int MoreHealth = 1, MoreDamage = 2, LessDamage = 3;

    /// <summary>
    /// xUnit makes a new instance of the class for each test, so the tables are set and parsed anew
    /// every time.
    /// </summary>
    protected PlayerTest()
    {
        // Tables refer to each other by id, so a changed id has to be followed through all of
        // them: 500001 is a row of Items and also the material in Pub, AdvTrans, AdvTraining and
        // SkillLevelUp. JOB_ID runs from 1 to 5 and starts again, so character 100007 gets (100007
        // - 1) % 5 + 1 = 2. In the level tables each NEED_EXP is one above the MAX_EXP of the
        // level before, so no amount falls between two levels.
        Tables(
            ("CharacterData", "<CharacterData>" + string.Concat(Enumerable.Range(1, 12).SelectMany(index => (int[])[HeroId.Of(index), HeroId.Of(index, 1)]).Select(id => $"""
                <CharacterInfo ID="{id}" JOB_ID="{(id - 1) % 5 + 1}" ADV_TYPE="1" STAT_FACTOR="1.1" RES_NAME="hero{id}">
                  <StatInfo LVL="1" HP="1000" DAMAGE="100" ACCURACY="10" STAB="4"/>
                </CharacterInfo>
                """)) + "</CharacterData>"),
            ("SkillData", "<SkillData>" + string.Concat((((int, int)[])[(MoreHealth, 11), (MoreDamage, 1), (LessDamage, 118)]).Select(skill => $"""
                <SkillInfo ID="{skill.Item1}" VISIBLE="1" TYPE="1" MAX_LVL="100" PASSIVE_TYPE="{skill.Item2}">
                  {string.Concat(Enumerable.Range(1, 100).Select(level => $"<LevelInfo LVL='{level}' VAL1='{level}.9'/>"))}
                </SkillInfo>
                """)) + "</SkillData>"),
            ("Items", """
                <Items>
                  <ItemInfo ID="11" VISIBLE="1" EQUIP_TYPE="1" EQUIP_JOB_ID="31" ENCHANT_TYPE="1" GRADE="3" SET_ID="1" OPTION1_TYPE="3" OPTION1_VAL="50" COLLECT_ID="101" COLLECT_INDEX="3"/>
                  <ItemInfo ID="12" VISIBLE="1" EQUIP_TYPE="1" EQUIP_JOB_ID="1" ENCHANT_TYPE="1" GRADE="3" OPTION1_TYPE="3" OPTION1_VAL="60"/>
                  <ItemInfo ID="13" VISIBLE="1" EQUIP_TYPE="1" EQUIP_JOB_ID="31" GRADE="5" CONCEPT="99" OPTION1_TYPE="3" OPTION1_VAL="90"/>
                  <ItemInfo ID="21" VISIBLE="1" EQUIP_TYPE="2" EQUIP_JOB_ID="31" ENCHANT_TYPE="2" GRADE="3" SET_ID="1" EFFECT_ID="1" OPTION1_TYPE="1" OPTION1_VAL="120"/>
                  <ItemInfo ID="22" VISIBLE="1" EQUIP_TYPE="2" EQUIP_JOB_ID="31" ENCHANT_TYPE="2" GRADE="3" OPTION1_TYPE="1" OPTION1_VAL="120"/>
                  <ItemInfo ID="31" VISIBLE="1" EQUIP_TYPE="3" EQUIP_JOB_ID="31" GRADE="2" SET_ID="1" OPTION1_TYPE="11" OPTION1_VAL="10"/>
                  <ItemInfo ID="41" VISIBLE="1" EQUIP_TYPE="4" GRADE="2"/>
                  <ItemInfo ID="42" VISIBLE="1" EQUIP_TYPE="4" GRADE="5"/>
                  <ItemInfo ID="71" VISIBLE="1" EQUIP_TYPE="7" GRADE="1"/>
                  <ItemInfo ID="500001" VISIBLE="1" GRADE="6"/>
                </Items>
                """),
            ("ItemEffect", """
                <ItemEffect>
                  <EffectInfo ID="1" EFFECT_TYPE="70" EFFECT_VAL="5"/>
                  <EffectInfo ID="2" EFFECT_TYPE="86"/>
                  <EffectInfo ID="3" EFFECT_TYPE="37" ATTR_VALUE="8" EFFECT_VAL="7"/>
                </ItemEffect>
                """),
            ("SetItem", """<SetItem><SetItemInfo ID="1" VISIBLE="1" ITEM_ID_1="11" ITEM_ID_2="21" ITEM_ID_3="31" SPECIAL_EFFECT_ID_2="2" SPECIAL_EFFECT_ID_3="3" SET_EFF_RESID="glow"/></SetItem>"""),
            ("ItemLevelUp", """<LevelUpData><LevelInfo GRADE="3" LVL="1" MAX_EXP="99"/><LevelInfo GRADE="3" LVL="2" NEED_EXP="100" MAX_EXP="299"/></LevelUpData>"""),
            ("ItemTrans", """
                <LevelUpData>
                  <LevelInfo GRADE="2" TRANS_CNT="0" MAX_LVL="2" UPGRADE_FACTOR="10"/>
                  <LevelInfo GRADE="3" TRANS_CNT="0" MAX_LVL="2" UPGRADE_FACTOR="10"/>
                  <LevelInfo GRADE="3" TRANS_CNT="1" MAX_LVL="2" UPGRADE_FACTOR="10" TRANS_FACTOR="0.1"/>
                </LevelUpData>
                """),
            ("RuneStat", """<RuneStat><RuneStatInfo ID="1" MAKE_ITEM_ID="41" STAT_TYPE="8" STAT_MIN_VAL="0" STAT_MAX_VAL="10.0"/></RuneStat>"""),
            ("Doll", """<Doll><DollInfo ID="71" GRADE="1" MAX_LVL="9"/></Doll>"""),
            ("DollStat", """<DollStat><StatInfo DOLL_ID="71" LVL="2" HAVE_OPTION_TYPE="1" HAVE_OPTION_VAL="0.5" USE_OPTION_TYPE1="4" USE_OPTION_VAL1="2.5" USE_OPTION_TYPE2="2" USE_OPTION_VAL2="10"/></DollStat>"""),
            ("Pub", "<Pub>" + string.Concat(Enumerable.Range(1, 12).Select(index => $"<PubInfo ADV_CHAR_ID='{HeroId.Of(index)}' IS_EMPL='1' EMPL_MAT_TYPE='500001' EMPL_MAT_VAL='{index}'/>")) + "</Pub>"),
            ("AdvSkin", """<AdvSkin><SkinInfo ID="1205" CHAR_INDEX="5" RES_NAME="skin5" OPTION_TYPE="1" OPTION_VAL="5" VISIBLE="1"/></AdvSkin>"""),
            ("Leader", """<Leader><LeaderInfo JOB_ID="2" LVL="1" TACTICS_VALUE_1="3.5"/><LeaderInfo JOB_ID="2" LVL="2" TACTICS_VALUE_1="4"/></Leader>"""),
            ("UserLevelUp", """<LevelUpData><LevelInfo LVL="1" MAX_EXP="999" MAX_STAMINA="40"/><LevelInfo LVL="2" NEED_EXP="1000" MAX_EXP="2999"/><LevelInfo LVL="3" NEED_EXP="3000" MAX_EXP="9999"/></LevelUpData>"""),
            ("AdvLevelUp", """<LevelUpData><LevelInfo LVL="1" MAX_EXP="99"/><LevelInfo LVL="2" NEED_EXP="100" MAX_EXP="299"/><LevelInfo LVL="2" TRANS_CNT="1" NEED_EXP="100" MAX_EXP="999"/></LevelUpData>"""),
            ("Quest", """<Quest><QuestInfo ID="1" TYPE="1" COMPLETE_VAL="10"/></Quest>"""),
            ("Achievement", """<Achievement><AchievementInfo ID="205" TYPE="2" END_STEP="1" IS_VISIBLE="1"><StepInfo STEP="1" COMPLETE_VAL="5"/></AchievementInfo></Achievement>"""),
            ("Map", """<WorldMap><FloorInfo ID="101"><StageInfo ID="10101"/><StageInfo ID="10102"/><StageInfo ID="10103"/></FloorInfo></WorldMap>"""),
            ("WeekDungeon", """
                <WeekDungeon><DungeonInfo ID="1" WEEK="1" LVL="1"/><DungeonInfo ID="2" WEEK="1" LVL="2"/><DungeonInfo ID="3" WEEK="1" LVL="3"/></WeekDungeon>
                """),
            ("DescentDungeon", """
                <DescentDungeon><DungeonInfo ID="1" DUNGEON_TYPE="1" LVL="1"/><DungeonInfo ID="2" DUNGEON_TYPE="2" LVL="1"/><DungeonInfo ID="3" DUNGEON_TYPE="1" LVL="2"/></DescentDungeon>
                """),
            ("ScarecrowReward", """<Reward><RewardInfo ID="1" MIN_SCORE="1" MAX_SCORE="99"/><RewardInfo ID="2" MIN_SCORE="100" MAX_SCORE="199"/></Reward>"""),
            ("LevelupPackage", """<LevelupPackage><LPInfo PRODUCT_ID="1500" LEVEL_1="2" LEVEL_2="3"/><LPInfo PRODUCT_ID="1501" LEVEL_1="2"/></LevelupPackage>"""),
            ("AdvTrans", """<Trans><TransInfo CHAR_ID="100001" NEED_GOLD="50" NEED_SEED="5" NEED_PIECE_ID="500001" NEED_PIECE_CNT="2"/></Trans>"""),
            ("AdvTraining", """<AdvTraining><AdvTrainingInfo JOB_ID="1" TRAINING="1" MAT_TYPE_1="500001" MAT_CNT_1="3" NEED_GOLD="50" NEED_LVL="1"/></AdvTraining>"""),
            ("AdvSkill", """<AdvSkill><SkillInfo CHAR_INDEX="1" SKILL_ID="1"/><SkillInfo CHAR_INDEX="1" SKILL_ID="2" TRANS_CNT="1"/></AdvSkill>"""),
            ("SkillLevelUp", """<LevelUpData><LevelInfo JOB_ID="1" LVL="1" NEED_GOLD="100" NEED_SEED="5" NEED_MAT_TYPE1="500001" NEED_MAT_VAL1="1"/></LevelUpData>"""),
            ("SourceCodeText", """
                Key,,English,,,
                ITEM_11_NAME,,Axe,,,
                ARENA_BATTLE_TYPE_0_0,,attacked and lost,,,
                ARENA_BATTLE_TYPE_0_1,,attacked and won,,,
                ARENA_BATTLE_TYPE_1_0,,defended and lost,,,
                ARENA_BATTLE_TYPE_1_1,,defended and won,,,
                """),
            ("InvenLevelUp", """<LevelUpData><LevelInfo LVL="1" SLOT_COUNT="3"/><LevelInfo LVL="2" SLOT_COUNT="5"/></LevelUpData>"""));
        // The key is in the first column and the English text in the third. Of the items only 11
        // has a name. In the arena keys the first digit tells attacked (0) from defended (1) and
        // the second lost (0) from won (1), so 1_0 is "defended and lost".
        TextManager.Instance.Parse("SourceCodeText");
        CharacterInfoManager.Instance.Parse("CharacterData");
        // Only character 100001 has a row, with a price of 50 gold, 5 seeds and two of 500001.
        CharacterInfoManager.Instance.ParseTransInfo("AdvTrans");
        // Both rows belong to hero 1: skill 1 has no TRANS_CNT, while skill 2 asks for 1.
        CharacterInfoManager.Instance.ParseSkillLearnInfo("AdvSkill");
        AdvTrainingManager.Instance.Parse("AdvTraining");
        // Training and skill levels have a price only for JOB_ID 1, so a test of either needs a
        // hero of that job, such as hero 1 or 6.
        SkillLevelUpManager.Instance.Parse("SkillLevelUp");
        CharacterInfoManager.Instance.ParseSkinInfo("AdvSkin");
        // Each skill has 100 levels, and VAL1 is the level with .9 behind it, such as 3.9 at level
        // 3. The fraction makes it visible whether a value is cut, rounded or kept.
        SkillManager.Instance.Parse("SkillData");
        ItemManager.Instance.ParseItemEffect("ItemEffect");
        ItemManager.Instance.ParseSetItem("SetItem");
        // Rows of Items point at the two tables read just before: item 21 names effect 1, and 11,
        // 21 and 31 name set 1. That set lists the same three pieces and brings effect 2 for two
        // of them and effect 3 for three.
        ItemManager.Instance.ParseItem("Items");
        // Only GRADE 3 has experience rows: level 1 goes up to 99 and level 2 from 100 to 299.
        ItemLevelUpManager.Instance.Parse("ItemLevelUp");
        // GRADE 3 has a row for TRANS_CNT 0 and one for 1, and only the latter has a TRANS_FACTOR.
        // Both end at level 2, the last level that ItemLevelUp knows.
        ItemLevelUpManager.Instance.ParseTrans("ItemTrans");
        // The items of EQUIP_TYPE 4 are 41 and 42, but only 41 has a stat row, with values from 0
        // to 10.
        RuneManager.Instance.ParseRuneStat("RuneStat");
        DollManager.Instance.Parse("Doll");
        // Doll 71 may reach level 9 but has stats for level 2 alone, so a test that reads them
        // needs a doll of that level.
        DollManager.Instance.ParseStatInfo("DollStat");
        // Each hero costs as many of 500001 as its index, such as 3 for hero 3, so a price taken
        // from the wrong row shows up.
        PubManager.Instance.Parse("Pub");
        // Only JOB_ID 2 has leader rows, worth 3.5 at level 1 and 4 at level 2.
        LeaderManager.Instance.Parse("Leader");
        // There are three levels, from 0, 1000 and 3000 experience, and only the first names a
        // MAX_STAMINA.
        UserLevelUpManager.Instance.Parse("UserLevelUp");
        // Level 2 stands here twice: without TRANS_CNT it ends at 299, with 1 it ends at 999. An
        // experience of 500 therefore fits only the second.
        AdvLevelUpManager.Instance.Parse("AdvLevelUp");
        // Level 1 has 3 slots and level 2 has 5.
        InvenLevelUpManager.Instance.Parse("InvenLevelUp");
        QuestManager.Instance.Parse("Quest");
        AchieveManager.Instance.Parse("Achievement");
        WorldMapManager.Instance.Parse("Map");
        WeekDungeonManager.Instance.Parse("WeekDungeon");
        // Rows 1 and 3 are levels 1 and 2 of the same DUNGEON_TYPE, with another type between
        // them, so the next level is not simply the next id.
        DescentDungeonManager.Instance.Parse("DescentDungeon");
        // The ranges meet without a gap: 99 belongs to reward 1 and 100 to reward 2, while 0 and
        // 200 fit no row.
        ScarecrowEventManager.Instance.ParseReward("ScarecrowReward");
        // Product 1500 has steps at levels 2 and 3, and 1501 only one at level 2.
        LPManager.Instance.Parse("LevelupPackage");
    }

    protected static UserInfo User => UserInfo.Instance;

    /// <summary>Logs in with these members of an account.</summary>
    protected static void Login(string members = "") => User.Parse(Json.Parse("""
        {"id":7,"name":"Ada","lvl":1,"leaderLvl1":1,"leaderLvl2":1,"leaderLvl3":1,"leaderLvl4":1,"leaderLvl5":1,"invenLvl":1,
         "staminaTime":"2026-03-01 12:00:00","staminaPushDate":"2026-03-01 12:00:00","FDOpenDate":"2026-03-01 12:00:00",
        """ + members + "}"));

    /// <summary>
    /// Takes a whole JSON object with its braces, unlike Login, which wraps bare members itself.
    /// </summary>
    protected static void Update(string json) => User.UpdateInfo(Json.Parse(json));

    /// <summary>
    /// The id is the player's own number for the hero, and the index chooses the character. Without
    /// an index the id serves as both, so it has to be from 1 to 12: Hire(3) is hero 3 under id 3,
    /// and Hire(20, 3) is the same hero under id 20. Further members in more have to begin with a
    /// comma.
    /// </summary>
    protected static AdvInfo Hire(int id, int index = 0, string more = "") =>
        User.AddAdv(Json.Parse($$"""{"id":{{id}},"charId":{{HeroId.Of(index == 0 ? id : index)}},"lvl":1{{more}} }"""));

    /// <summary>
    /// The thing arrives as an inserted item of an inventory answer and is then read back by its
    /// id, so a test holds the slot that the account itself holds. The itemId should be a row of
    /// Items, and more begins with a comma, as in Hire.
    /// </summary>
    protected static ItemSlot Find(int id, int itemId, string more = "")
    {
        // The spaces between the last braces are needed, because four closing braces in a row
        // would not compile in a string that begins with two dollar signs.
        User.UpdateInven(Json.Parse($$"""[{"insertItemInfo":{"id":{{id}},"itemId":{{itemId}}{{more}} } }]"""));
        return User.GetItemSlot(id)!;
    }

    /// <summary>What the player has, by the names of the account's members.</summary>
    protected static string Account(string names) => string.Join(" ", names.Split(' ').Select(name =>
        typeof(UserInfo).GetField(name)?.GetValue(User) ?? typeof(UserInfo).GetProperty(name)!.GetValue(User)));
}
