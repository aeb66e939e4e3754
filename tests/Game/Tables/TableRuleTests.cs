/*
 * Feeds small tables with missing, repeated and malformed values to the table managers and checks
 * what they answer. A test either parses a single element with Row or writes whole tables with
 * Tables and then calls the Parse methods of the managers it needs. The managers are shared
 * instances, so the tables must be in the bundle before they parse, and questions come after that.
 * Where a row is meant to be turned down, the test also looks for the remark or the log line it
 * leaves.
 */
namespace Cairnwake.Tests;

/// <summary>What managers make of rows that are odd, and how they answer.</summary>
public sealed class TableRuleTests : TableTest
{
    /// <summary>
    /// SIZE counts only as exactly two numbers, otherwise it is 1 by 1. SKILL_IDS tolerates a space
    /// and is cut to ten. STAT_FACTOR takes a plain decimal such as 1.05; a negative number, an
    /// exponent, a decimal comma and Infinity all become 0.
    /// </summary>
    [Theory]
    [InlineData("SIZE='2;2' SKILL_IDS='1;2;3' STAT_FACTOR='1.05'", 2, 3, 1.05f)]
    [InlineData("SIZE='2' SKILL_IDS='0' STAT_FACTOR='-1'", 1, 0, 0)]
    [InlineData("SIZE='2;x' SKILL_IDS='' STAT_FACTOR='1e1'", 1, 0, 0)]
    [InlineData("SIZE='2;2;2' SKILL_IDS='1;2;3;4;5;6;7;8;9;10;11;12' STAT_FACTOR='2,5'", 1, 10, 0)]
    [InlineData("SKILL_IDS='1; 2' STAT_FACTOR='Infinity'", 1, 2, 0)]
    public void Characters_are_read_leniently(string columns, int width, int skills, float factor)
    {
        CharInfo info = Row<CharInfo>($"<CharacterInfo {columns}/>");
        Assert.Equal(new Point2(width, width), info.Size);
        // The array has ten places whatever the row holds, and unused ones are 0, which is why the
        // next check leaves zeros out.
        Assert.Equal(10, info.SkillIDs.Length);
        Assert.Equal(Enumerable.Range(1, skills), info.SkillIDs.Where(id => id != 0));
        Assert.Equal(factor, info.StatFactor);
    }

    [Fact]
    public void Characters_grow_from_their_first_level()
    {
        Tables(
            ("CharacterData", """
                <CharacterData>
                  <CharacterInfo ID="7" STAT_FACTOR="1.1" SKILL_IDS="30" SKILL_LVLS="2"><StatInfo LVL="1" HP="100" DAMAGE="10" ARMOR="5" CRITICAL_RES="8" FIRE="-20"/><StatInfo LVL="10" HP="999"/></CharacterInfo>
                  <CharacterInfo ID="7"/>
                  <CharacterInfo ID="8"><StatInfo LVL="3" HP="1"/></CharacterInfo>
                </CharacterData>
                """),
            ("SkillData", """<SkillData><SkillInfo ID="30" VISIBLE="1" PASSIVE_TYPE="48;1"><LevelInfo LVL="2" VAL1="7.9" VAL2="5"/></SkillInfo></SkillData>"""));
        // Skills are parsed first, because the character's values draw on skill 30 at level 2.
        SkillManager.Instance.Parse("SkillData");
        // The second row for character 7 causes this line, so it is announced before the parse
        // that logs it.
        World.Log.Expect(" data already exsist");
        CharacterInfoManager.Instance.Parse("CharacterData");

        CharInfo info = CharacterInfoManager.Instance.GetCharacterInfo(7)!;
        // Level 10 has a row of its own, which goes before any growth from level 1.
        Assert.Equal(999, info.GetCharacterStatInfo(10)!.GetBaseValue(eSTATUS.eHP));
        CharacterStatInfo grown = info.GetCharacterStatInfo(3)!;
        // Level 3 is two steps of 1.1 from level 1: HP goes 100, 110, 121 and damage 10, 11, 12.
        // Armor staying at 5 fits a fraction cut off at each step (5.5 to 5, twice); a single step
        // of 1.21 would give 6.
        Assert.Equal((3, 121, 12, 5), (grown.m_Level, grown.GetBaseValue(eSTATUS.eHP), grown.GetBaseValue(eSTATUS.eDAMAGE), grown.GetBaseValue(eSTATUS.eARMOR)));
        // The -20 of the row does not grow with the factor, and -20 + 7 is -13.
        Assert.Equal(-13, grown.GetAttributeValue(BattleAttribute.eTYPE.eFIRE)); // 7 of the skill's 7.9
        Assert.Equal((12, 0), (grown.GetTotalValue(eSTATUS.eDAMAGE), grown.GetLayer2MultiplyValue(eSTATUS.eDAMAGE))); // the same at the start of a battle and later in it
        Assert.Equal((8, 0), (grown.GetBaseValue(eSTATUS.eCRITICAL_RES), grown.GetTotalValue(eSTATUS.eCRITICAL_RES))); // players know monsters without it
        // A grown level must be an object of its own, or this change would reach the first level,
        // from which others grow.
        grown.SetStat(eSTATUS.eHP, 1);
        Assert.Equal(100, info.GetCharacterStatInfo(1)!.GetBaseValue(eSTATUS.eHP));
        // Character 8 has a row for level 3 only, so there is no first level to grow from.
        Assert.Null(CharacterInfoManager.Instance.GetCharacterInfo(8)!.GetCharacterStatInfo(5));
    }

    [Fact]
    public void Kinds_are_read_by_word_and_by_number()
    {
        Tables(("SkillData", """<SkillData><SkillInfo ID="30" VISIBLE="1" ACTIVE_AI="ENEMIES" ACTIVE_AI_TARGET="HP_LESS_THAN_90" TARGET="OWNER_IN_AREA;6" ANIMATION="77"/></SkillData>"""));
        SkillManager.Instance.Parse("SkillData");
        Skill skill = SkillManager.Instance.GetSkillInfoById(30)!;
        // The column ACTIVE_AI_TARGET fills the condition, while the word in ACTIVE_AI is looked
        // up in eACTIVE_AI_TARGET, as the remark below shows.
        Assert.Equal(Skill.eACTIVE_AI_CONDITION.eHP_LESS_THAN_90, skill.AICondition);
        Assert.Equal([Skill.eTARGET.eOWNER_IN_AREA, Skill.eTARGET.ePLAYER_IN_AREA], skill.TargetList);
        // An unknown word or number leaves a remark and the rest of the row is still read. Only
        // the part before the first comma is compared.
        Assert.Equal(["eACTIVE_AI_TARGET has no ENEMIES", "eANIMATION has no 77"], Remarks.Where(line => line.Contains(" has no ")).Select(line => line.Split(',')[0]));
    }

    [Fact]
    public void Levels_keep_the_first_row_and_follow_experience()
    {
        Tables(("Levels", """
            <LevelUpData>
              <LevelInfo LVL="1" NEED_EXP="10" MAX_EXP="99"/><LevelInfo LVL="2" NEED_EXP="100" MAX_EXP="199" PROB="1500"/>
              <LevelInfo LVL="2" NEED_EXP="5"/><LevelInfo LVL="3" NEED_EXP="200" TRANS_CNT="2"/>
            </LevelUpData>
            """));
        UserLevelUpManager levels = UserLevelUpManager.Instance;
        levels.Parse("Levels");
        Assert.Contains("levelInfo data already exist - 2", Remarks);
        // Experience 0 is below the 10 that level 1 needs and still gives level 1; 5000 gives the
        // highest level.
        Assert.Equal([1, 1, 2, 3], ((int[])[0, 99, 100, 5000]).Select(exp => levels.GetLevelInfo(exp)!.Lvl));
        Assert.Equal(3, levels.MaxLvl);
        LevelInfo second = levels.GetLevelInfoLvl(2)!;
        // 150 lies halfway between 100 and 199, and 900 is past the end and is held at 1. PROB
        // counts thousandths of a percent, so 1500 is 1.5.
        Assert.Equal((0.5f, 1, "1.5"), (second.GetExpPercent(150, 1), second.GetExpPercent(900, 1), second.GetProb()));
        // From 10 percent up a whole number has no decimals, but 5000 and 0 keep one.
        Assert.Equal(["100", "75", "50", "12.5", "5.0", "0.0"], ((int[])[100000, 75000, 50000, 12500, 5000, 0]).Select(chance => Row<LevelInfo>($"<L PROB='{chance}'/>").GetProb()));

        AdvLevelUpManager.Instance.Parse("Levels");
        // The highest level is kept for each TRANS_CNT. Level 3 is the only row with 2, and rows
        // without the column count as 0.
        Assert.Equal([2, 0, 3, 0, 0], AdvLevelUpManager.Instance.MaxLvl);
        Assert.Null(AdvLevelUpManager.Instance.GetLevelInfoExp(0, 4)); // no hero falls back to the first level
        // Level 3 would fit 5000 but belongs to TRANS_CNT 2, so the answer stays at the highest
        // level of 0.
        Assert.Equal(2, AdvLevelUpManager.Instance.GetLevelInfoExp(0, 5000)!.Lvl);
    }

    /// <summary>
    /// Two decimals are told at most, and 5.125 becomes 5.12, not 5.13. At grade 5 the answer is
    /// 100 although the row says 12.5.
    /// </summary>
    [Theory]
    [InlineData(3, 12500, "12.5")]
    [InlineData(3, 5125, "5.12")]
    [InlineData(1, 100000, "100")]
    [InlineData(5, 12500, "100")]
    public void The_chance_of_a_better_grade_is_told_in_percent(int grade, int chance, string told) =>
        Assert.Equal(told, Row<ItemCombineInfo>($"<L GRADE='{grade}' NEXT_GRADE_PROB='{chance}'/>").GetProb());

    [Fact]
    public void Skills_tell_what_they_do()
    {
        // The description is found by RES_NAME and the name by ID. The quotes keep the comma
        // inside one cell, and the English column is the one read.
        Tables(
            ("SourceCodeText", "KEY,KO,EN,JA,,ZH\nSKILL_fire_DESC,,\"{1}% and {1}, for {d}\",,,\nSKILL_5_NAME,,Spark,,,"),
            ("SkillData", """
                <SkillData>
                  <SkillInfo ID="5" VISIBLE="1" RES_NAME="fire" SKILL_GROUP="3" PASSIVE_TYPE="104;48;105" TARGET="7"><LevelInfo LVL="1" DURATION="2" VAL1="12.5" VAL2="3" VAL3="-1" RANGE_TARGET="Dist2;X+1" SKILL_TARGET="0"/></SkillInfo>
                  <SkillInfo ID="5" VISIBLE="1"/><SkillInfo ID="6" VISIBLE="2"/><SkillInfo ID="8" VISIBLE="1" SKILL_GROUP="8"/>
                </SkillData>
                """));
        TextManager.Instance.Parse("SourceCodeText");
        World.Log.Expect("5 data already exsist - Skill.xml");
        SkillManager skills = SkillManager.Instance;
        skills.Parse("SkillData");

        Skill skill = skills.GetSkillInfoById(5)!;
        SkillLevelInfo level = skill.GetSkillLevelInfo(1)!;
        Assert.Equal("Spark", skill.Name);
        string green = $"[{ColorPalette.COUNT_GREEN_COLOR_16}]";
        // Each number gets the green color, together with a percent sign that follows it directly.
        // The given color is closed before the number and opened again after it, which leaves an
        // empty pair at either end. {1} is VAL1 and {d} is DURATION.
        Assert.Equal($"[aaaaaa][-]{green}12.5%[-][aaaaaa] and [-]{green}12.5[-][aaaaaa], for [-]{green}2[-][aaaaaa][-]", skills.GetSkillDesc(5, 1, "aaaaaa"));
        // A value belongs to the kind at the same place in PASSIVE_TYPE: VAL1 to 104, VAL2 to 48.
        // A kind that the skill does not list answers 0.
        Assert.Equal((12.5f, 3f, 0f, 0f), (level.GetValue(Skill.ePASSIVE_TYPE.eNEAREST_RESIST_AD), level.GetValue(Skill.ePASSIVE_TYPE.eRESIST_FIRE), level.GetValue(Skill.ePASSIVE_TYPE.eNEAREST_RESIST_MD), level.GetValue(Skill.ePASSIVE_TYPE.eREVIVAL)));
        Assert.Equal(["dist2", "x+1"], level.TouchAreaNameList);
        // A SKILL_TARGET of 0 means no area, not an area named "0".
        Assert.Empty(level.SkillAreaNameList);
        Assert.Equal("eff_auras_magicdefense", skill.GetAuraEffectName());
        Assert.Equal("eff_casting_ice", skill.GetCastingEffectNamePair(null, BattleAttribute.eTYPE.eWATER).Key);
        // Skill 6 has VISIBLE 2 and is left out, while skill 8 without any passive kind gets a
        // list with eNONE, not an empty one.
        Assert.Null(skills.GetSkillInfoById(6));
        Assert.Equal([Skill.ePASSIVE_TYPE.eNONE], skills.GetSkillInfoById(8)!.PassiveTypeList);
    }

    [Fact]
    public void The_journey_opens_with_each_victory()
    {
        Tables(("Map", """
            <WorldMap>
              <FloorInfo ID="601" LVL="1" END_STAGE_ID="60102">
                <StageInfo ID="60101" FLOOR_ID="601" NEXT_STAGE_ID="60102" START_MAP_ID="1" END_MAP_ID="9"><MapInfo ID="1" STEP="1"/><MapInfo ID="2" STEP="2"/></StageInfo>
                <StageInfo ID="60102" FLOOR_ID="601" BEFORE_STAGE_ID="60101"/><StageInfo ID="60102" FLOOR_ID="7"/>
              </FloorInfo>
              <FloorInfo ID="602" LVL="2" BEFORE_FLOOR_ID="601"/><FloorInfo ID="602"/>
            </WorldMap>
            """), ("StageAchieve", """<StageAchieve><StageAchieveInfo ID="1" FLOOR_ID="601"/></StageAchieve>"""));
        WorldMapManager map = WorldMapManager.Instance;
        map.Parse("Map");
        AchieveManager.Instance.ParseStageAchieve("StageAchieve");
        Assert.Contains(Remarks, line => line.EndsWith("602"));
        StageInfo first = map.GetStageInfo(60101)!, last = map.GetNextStageInfo(first)!;
        // END_MAP_ID 9 names a map that the stage does not have, so the end point is null and the
        // stage is still kept.
        Assert.Equal((2, 1, null), (first.mapStep, first.startPoint?.Id, first.endPoint));
        // No floor 101 is in this table, so the start does not come from its rows; the end is the
        // last floor read.
        Assert.Equal((101, 602), (map.startFloorId, map.endFloorId));

        // No stage has a grade yet. The first one names no stage before it and is therefore the
        // current one; the last waits for 60101.
        Assert.True(first.IsNowStage() && !last.IsOpenStage() && map.IsOpenLvl(1) && !map.IsOpenLvl(2));
        first.grade = 3;
        Assert.True(!first.IsNowStage() && last.IsNowStage() && !map.GetFloor(602)!.IsOpenFloor());
        // 60102 is the END_STAGE_ID of floor 601, and floor 602 names 601 as the floor before it,
        // so this grade opens 602 and with it level 2. Level 3 has no floor and stays closed.
        last.grade = 26;
        Assert.True(map.GetFloor(602)!.IsOpenFloor() && map.IsOpenLvl(2) && !map.IsOpenLvl(3));

        StageAchieveInfo rewards = AchieveManager.Instance.GetStageAchieveInfo(601)!;
        Assert.Equal([true, true, false], ((int[])[1, 2, 3]).Select(rewards.IsPossibleComplete));
        // The reward asks the floor on the map for its progress, so a step already taken there
        // can't be completed again.
        map.GetFloor(601)!.achieveStep = 1;
        Assert.False(rewards.IsPossibleComplete(1));
        // InitMap clears the grades and the reward steps but keeps the floors themselves.
        map.InitMap();
        Assert.Equal((0, 0), (map.GetFloor(601)!.GetTotalStarCnt(), map.GetFloor(601)!.achieveStep));
    }

    [Fact]
    public void Arena_maps_are_put_together_from_their_rows()
    {
        Tables(("ArenaSpawn", """
            <Spawn><SpawnInfos>
              <SpawnInfo TYPE="3" MAP_ID="9999999" PLAYER="7" CHARACTER_ID="1" LVL="1" DIR="0" X="1" Y="1"/>
              <SpawnInfo TYPE="3" MAP_ID="9999999" PLAYER="0;5" CHARACTER_ID="1" LVL="1" DIR="0" X="1" Y=""/>
              <SpawnInfo TYPE="4" MAP_ID="1" PLAYER="1"/><SpawnInfo TYPE="x" MAP_ID="1"/>
            </SpawnInfos></Spawn>
            """), ("ArenaRank", """<ArenaRank><RankInfo ID="1" TIER="3" MAX_SCORE="99"/><RankInfo ID="2" MIN_SCORE="100" MAX_SCORE="199"/><RankInfo ID="1" MIN_SCORE="200" MAX_SCORE="300"/></ArenaRank>"""));
        ArenaManager arena = ArenaManager.Instance;
        arena.ParseArenaSpawn("ArenaSpawn");
        // Neither of the last two rows makes a set, yet exactly one remark of this wording is
        // expected.
        Assert.Single(Remarks, "Arena SpawnInfo data is wrong");
        ArenaSpawnInfoSet set = arena.GetArenaSpawnInfo(3)!;
        // The two rows share TYPE and MAP_ID and make one set: the first place in PLAYER is the
        // player's, the second the enemy's. The empty Y does not spoil the second row.
        Assert.Equal((7, 5), (set.PlayerSpawnID, set.EnemySpawnID));
        Assert.Null(arena.GetArenaSpawnInfo(4));

        arena.ParseRankInfo("ArenaRank");
        // A missing MIN_SCORE counts as 0, and both ends of a range belong to it. 200 finds
        // nothing, because the row that covers it repeats ID 1 and is dropped.
        Assert.Equal([null, 1, 1, 2, null], ((int[])[-1, 0, 99, 100, 200]).Select(score => arena.GetRankInfoForScore(score)?.id));
        Assert.Equal(["RankGold_01", "RankBronze_01"], arena.mListArenaRankInfo.Select(rank => rank.GetTierIcon()));
    }

    [Fact]
    public void Small_tables_answer_as_they_should()
    {
        PubInfo pub = Row<PubInfo>("<PubInfo INTIMACY1_VAL='100' INTIMACY1_ADD_VAL='50' INTIMACY1_MAX_COMPLETE_CNT='3' INTIMACY2_VAL='100' INTIMACY2_ADD_VAL='50' IS_EMPL='2'/>");
        // Each completion adds 50, and with a maximum of 3 the value stops growing at count 2: 100
        // + 2 * 50 is 200.
        Assert.Equal([100, 150, 200, 200], Enumerable.Range(0, 4).Select(count => pub.GetCurrentCompleteVal(0, count)));
        // The second kind has no maximum, so nothing is added even at count 9. Only the flag's 2
        // is tested here, and it reads as false.
        Assert.Equal((100, false), (pub.GetCurrentCompleteVal(1, 9), pub.isEMPL));
        Assert.Equal([5, 6, 0], Row<SupportInfo>("<S REWARD_INFO='5;6'/>").RewardInfo);
        // Counting stops at the first gap: LEVEL_2 is missing, so LEVEL_3 is not counted.
        Assert.Equal(1, Row<LPInfo>("<L LEVEL_1='10' LEVEL_3='30'/>").GetSize());
        // Ten IDs share a difficulty and the tenth still belongs to the lower one, so 10 gives 1
        // and 11 gives 2. The ID stands beside the answer to show which case failed.
        Assert.Equal([(1, 10), (2, 11), (2, 20), (3, 21), (1, 0)], ((int[])[10, 11, 20, 21, 0]).Select(id => (Row<HardShipTowerInfo>($"<T ID='{id}'/>").GetDifficulty(), id)));
        Assert.Equal((30, 1), (Row<HardShipTowerInfo>("<T ID='30'/>").Floor(), Row<HardShipTowerInfo>("<T ID='31'/>").Floor()));

        Tables(
            ("Spawn", """<CharacterSpawn><CharacterSpawnInfo ID="1"><SpawnInfo POS="0" X="4"/></CharacterSpawnInfo><CharacterSpawnInfo ID="1"><SpawnInfo POS="1"/></CharacterSpawnInfo></CharacterSpawn>"""),
            ("FD", """<FissureDungeon><FDInfo ID="1"/><FDInfo ID="2"/></FissureDungeon>"""),
            ("Walls", """<RandomWallData><RandomWallInfo WALL_TYPE="1" FLOOR_ID="101;102"/><RandomWallInfo WALL_TYPE="1" FLOOR_ID="103"/></RandomWallData>"""),
            ("SourceCodeText", "KEY,KO,EN,JA,,ZH\nWD_DESC_3_1,,{0},,,\nWD_DESC_3_2,,{0},,,\nWD_DESC_1_2,,{0},,,\nOFF,,{1},,,\n"),
            ("BadChat", "bad\r\n\n**\nBadge"));
        PlayerSpawnManager.Instance.Parse("Spawn");
        // The dictionary handed out must be a copy, or clearing it would empty the manager's own
        // and fail the next check.
        PlayerSpawnManager.Instance.GetPlayerSpawnInfoDic(1)!.Clear();
        // Position 1 stands only in the repeated row for ID 1, which is dropped.
        Assert.Equal((4, null), (PlayerSpawnManager.Instance.GetPlayerSpawnInfo(1, 0)?.TileX, PlayerSpawnManager.Instance.GetPlayerSpawnInfo(1, 1)));

        FissureDungeonManager.Instance.Parse("FD");
        FDInfo fissure = FissureDungeonManager.Instance.GetFDInfo(1)!;
        // The second dungeon opens when the first has three stars. Stars are set and the question
        // asked in the same step, so the order of the cases matters.
        Assert.Equal([false, true], ((int[])[2, 3]).Select(stars => { fissure.ClearStarCnt = stars; return FissureDungeonManager.Instance.GetFDInfo(2)!.IsOpenDungen(); }));

        RandomWallManager.Instance.Parse("Walls");
        // Floor 103 stands only in the second row for wall type 1, so it gets nothing.
        Assert.Empty(RandomWallManager.Instance.CreateRandomObjectList(103, 1));

        TextManager texts = TextManager.Instance;
        texts.Parse("SourceCodeText");
        texts.ParseBadChat("BadChat");
        // For week 3 the numbers told are 3 and 5, not CLEAR_VAL; week 1 below does tell
        // CLEAR_VAL.
        Assert.Equal(["3", "5"], ((int[])[1, 2]).Select(Row<WDInfo>("<W WEEK='3' CLEAR_VAL='7'/>").GetDesc));
        Assert.Equal("7", Row<WDInfo>("<W WEEK='1' CLEAR_VAL='7'/>").GetDesc(2));
        // The text asks for a second argument and gets one only. It comes back as it is, where
        // string.Format would throw.
        Assert.Equal("{1}", texts.GetClientText("OFF", "one"));
        // Case is ignored, and words are also found inside others. "bad" is taken before "Badge",
        // so "badge" keeps its last two letters. The blank line in the list matches nothing.
        Assert.Equal("a ***, ***ge *", texts.ChangeBadChat("a BAD, badge *"));
    }

    /// <summary>All players of a server wait for a text that somebody sends, and once it was copied anew for each word.</summary>
    [Fact]
    public void Many_bad_words_take_no_longer_than_one()
    {
        Tables(("BadChat", "damn"));
        TextManager texts = TextManager.Instance;
        texts.ParseBadChat("BadChat");
        // Both texts have 8000 characters, 2000 bad words against one, so that only the number of
        // words differs.
        string many = string.Concat(Enumerable.Repeat("damn", 2000)), one = many[..4].PadRight(many.Length, '-');
        // Memory is compared, not time, so the speed of the machine plays no part. A copy for each
        // word would show as a difference.
        Assert.Equal(Allocated(() => texts.ChangeBadChat(one)), Allocated(() => texts.ChangeBadChat(many)));
    }
}
