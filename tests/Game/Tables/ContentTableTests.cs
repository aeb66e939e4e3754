/*
 * Builds the game's content from the project's sources, lets the table managers read it, and holds
 * the result against itself: numbers against the rows that they name, places against the board,
 * texts and pictures against what is shown. The constructor does the building before each test. A
 * test then opens the tables and, where it asks the managers, has them parse with AllScriptParse,
 * in this order. Many tests gather their findings in a list and assert on it at the end, so one
 * run names them together.
 */
using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Text;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Cairnwake.ContentBuilder;

namespace Cairnwake.Tests;

/// <summary>The tables that the game comes with.</summary>
public sealed partial class ContentTableTests : TableTest
{
    public ContentTableTests()
    {
        // The test framework makes a new object for each test, so the tables are built afresh each
        // time, and a mistake in the sources fails every test here at its start.
        BuildResult built = new Builder(Content.OfProject().Sources, World.Device.DataFolder, [typeof(Tables), typeof(Texts)]).Build();
        Assert.Empty(built.Mistakes);
    }

    /// <summary>The title reads all tables on every visit, and players come from countries that write 1,5.</summary>
    [Fact]
    public void AreReadAlikeTwiceAndInEveryCountry()
    {
        OpenTables();
        Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());
        // Kept as text because the second reading fills the same managers again. Rows that were
        // doubled, or left over from the first reading, would show as a difference.
        string first = Everything();
        CultureInfo usual = CultureInfo.CurrentCulture;
        // The invariant culture can't be changed, hence the clone. With a dot between groups and a
        // comma before decimals, a reader that follows the current culture takes 1.5 for 15.
        CultureInfo other = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        (other.NumberFormat.NumberDecimalSeparator, other.NumberFormat.NumberGroupSeparator) = (",", ".");
        try
        {
            CultureInfo.CurrentCulture = other;
            Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());
        }
        finally
        {
            // Set back even if the reading fails, since the culture belongs to the thread and
            // would follow it into other code.
            CultureInfo.CurrentCulture = usual;
        }
        Assert.Equal(first, Everything());
        Assert.Empty(Remarks); // no column is missing, no key stands twice
    }

    [Fact]
    public void NameOnlyWhatIsThere()
    {
        OpenTables();
        Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());
        CharacterInfoManager characters = CharacterInfoManager.Instance;
        WorldMapManager map = WorldMapManager.Instance;
        List<string> missing = [];

        // A skill of 0 is an empty place and needs no row. Rows with an advType of 0 are done
        // after that; the others are heroes and also need a story, a place in the tavern and texts
        // for what they learn.
        foreach (CharInfo character in characters.m_DicCharacterInfo.Values)
        {
            Check(character.Name.Length > 0, $"a name for character {character.ID}");
            Check(character.GetCharacterStatInfo(1) is not null, $"the first level of character {character.ID}");
            foreach ((int id, int level) in character.SkillIDs.Zip(character.SkillLvls))
                Check(id == 0 || SkillManager.Instance.GetSkillInfoById(id)?.GetSkillLevelInfo(level) is not null, $"skill {id} of character {character.ID}");
            if (character.advType == 0)
                continue;
            int index = character.HeroIndex;
            Check(TextManager.Instance.GetClientText($"ADV_DESC_{HeroId.Of(index)}").Length > 0, $"the story of hero {index}");
            Check(PubManager.Instance.GetPubInfo(HeroId.Of(index)) is not null, $"hero {index} in the tavern");
            // Up to an advType of 4 a hero must have a next form. Without a row for the rebirth
            // the search goes on with number 0, finds nobody, and the gap is reported here instead
            // of ending the test with an exception.
            Check(character.advType > 4 || characters.GetCharacterInfo(characters.GetTransInfo(character.ID)?.newCharId ?? 0) is not null, $"the rebirth of character {character.ID}");
            foreach (CharSkillLearnInfo learned in characters.GetCharSkillLearnInfo(index) ?? [])
                Check(learned.GetSkillInfo() is { Name.Length: > 0 } skill && SkillManager.Instance.GetSkillDesc(skill.ID, skill.SkillMaxLevel, "ffffff").Length > 17, $"skill {learned.SkillId} of hero {index}");
        }
        // A number of 0 for the floor or stage before, or for the next stage, means that there is
        // none. The others are followed.
        foreach (FloorInfo floor in map.GetFloorInfoList())
        {
            Check(floor.GetFloorName().Length > 0, $"the name of floor {floor.Id}");
            Check(floor.GetStageInfoList().Count == 10, $"ten stages on floor {floor.Id}");
            Check(floor.beforeFloorId == 0 || map.GetFloor(floor.beforeFloorId) is not null, $"the floor before {floor.Id}");
            Check(AchieveManager.Instance.GetStageAchieveInfo(floor.Id) is not null, $"the rewards of floor {floor.Id}");
            foreach (StageInfo stage in floor.GetStageInfoList())
            {
                // If the end point is missing, its step is null and equals no number, so this
                // fails as it does for a way of the wrong length.
                Check(stage.floorId == floor.Id && stage.startPoint is not null && stage.endPoint?.step == stage.mapStep, $"the way through stage {stage.Id}");
                Check(stage.beforeStageId == 0 || map.GetStageInfo(stage.beforeStageId) is not null, $"the stage before {stage.Id}");
                // The chain is checked both ways: the stage that follows must name this one as the
                // stage before it.
                Check(stage.NextStageId == 0 || map.GetNextStageInfo(stage)?.beforeStageId == stage.Id, $"the stage after {stage.Id}");
                CheckFoes(stage.spawnInfo, 2, 0, $"stage {stage.Id}");
                foreach (MapInfo round in stage.GetMapInfoList())
                    CheckPlaces(round.advSpawnDir, $"stage {stage.Id}");
            }
        }
        foreach (int stage in (int[])[10109, 20104, 20110, 30103, 40102])
            Check(map.GetStageInfo(stage) is not null, $"stage {stage}, which opens a dungeon");
        // The loops over dungeons run to a fixed number and report a gap as missing. Going through
        // the rows that exist would pass over one that isn't there.
        for (int id = 1; id <= 2 * HardShipTowerManager.LVL_MAX_FLOOR; id++)
            if (HardShipTowerManager.Instance.GetTower(id) is { } tower)
            {
                CheckFoes(tower.spawnInfo, 2, 0, tower.GetTitle());
                CheckPlaces(tower.advSpawnDir, tower.GetTitle());
            }
            else
                missing.Add($"tower floor {id}");
        for (int id = 1; id <= 40; id++)
            if (FissureDungeonManager.Instance.GetFDInfo(id) is { } fissure)
                CheckFoes(fissure.SpawnInfo, 1, (fissure.MonGrade - 1) * 1000, fissure.GetTitle(true));
            else
                missing.Add($"fissure {id}");
        for (int type = 1; type <= 6; type++)
            for (int level = 1; level <= 30; level++)
                Check(GuildRaidManager.Instance.GetRaidInfo(type, level) is { } raid && characters.GetCharacterInfo(raid.BossCharId) is not null, $"guild raid {type} at level {level}");
        for (int type = 1; type <= 3; type++)
            for (int level = 1; level <= DescentDungeonManager.DD_MAX_LVL; level++)
                if (DescentDungeonManager.Instance.GetDungeon(type, level) is { } descent)
                    CheckFoes(descent.spawnInfo, 2, 0, descent.GetTitle());
                else
                    missing.Add($"descent {type} at level {level}");
        for (int day = 1; day <= 6; day++)
            for (int level = 1; level <= WeekDungeonManager.WD_MAX_LVL; level++)
                if (WeekDungeonManager.Instance.GetDungeon(day, level) is { } dungeon)
                    CheckFoes(dungeon.spawnInfo, 2, 0, dungeon.GetTitle(true));
                else
                    missing.Add($"the dungeon of day {day} at level {level}");
        for (eSTATUS_EFFECT effect = 0; effect < eSTATUS_EFFECT.eCOUNT; effect++)
            StatusEffectManager.Instance.GetStatusEffectInfo(effect);
        Assert.Empty(missing);

        void Check(bool there, string what)
        {
            if (!there)
                missing.Add(what);
        }

        // The list is split at semicolons, and only places divisible by step hold a character.
        // With a step of 2 the list "7;1;8;3" is checked for 7 and 8. The report names the number
        // as it is written, without the grade.
        void CheckFoes(string list, int step, int grade, string where)
        {
            foreach ((int place, string id) in list.Split(';').Index())
                Check(place % step != 0 || characters.GetCharacterInfo(int.Parse(id) + grade) is not null, $"character {id} in {where}");
        }

        void CheckPlaces(int set, string where)
        {
            // Each set must hold eight places, all on the board of ten by ten; a missing one is
            // null and fails the pattern as well.
            for (int member = 0; member < 8; member++)
                Check(PlayerSpawnManager.Instance.GetPlayerSpawnInfo(set, member) is { TileX: >= 0 and < 10, TileY: >= 0 and < 10 }, $"place {member} of set {set} for {where}");
        }
    }

    /// <summary>Whoever finds his place taken stands somewhere else, and what lay there is missing.</summary>
    [Fact]
    public void LeaveRoomForTheHeroes()
    {
        OpenTables();
        Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());
        List<string> taken = [];
        // Maps and rounds are paired by their order, so each round is held against the spawn set
        // of its own map.
        foreach (StageInfo stage in WorldMapManager.Instance.GetFloorInfoList().SelectMany(floor => floor.GetStageInfoList()))
            foreach ((MapInfo map, RoundSetup round) in stage.GetMapInfoList().Zip(StageRules.SetUp(stage)))
                Look(round, map.advSpawnDir, $"map {map.Id}");
        // A dungeon without a row is passed over here, since NameOnlyWhatIsThere reports it.
        for (int id = 1; id <= 2 * HardShipTowerManager.LVL_MAX_FLOOR; id++)
            if (HardShipTowerManager.Instance.GetTower(id) is { } tower)
                Look(tower.SetUp(), tower.advSpawnDir, tower.GetTitle());
        for (int id = 1; id <= 40; id++)
            if (FissureDungeonManager.Instance.GetFDInfo(id) is { } fissure)
                Look(fissure.SetUp(), fissure.AdvSpawnDir, fissure.GetTitle(true));
        for (int day = 1; day <= 6; day++)
            if (WeekDungeonManager.Instance.GetDungeon(day, 1) is { } dungeon)
                Look(dungeon.SetUp()[0], dungeon.advSpawnDir, dungeon.GetTitle(true));
        Assert.Empty(taken);

        // Collects whatever a round sets on a tile where a hero is to stand. Sets above 10 are
        // looked at for five heroes, the others for four. A round keeps its tiles as text, so the
        // hero's place is written out before the two are compared.
        void Look(RoundSetup round, int set, string where)
        {
            int heroes = set > 10 ? 5 : 4;
            foreach (SpawnSetup one in round.charSpawnInfo)
                for (int member = 0; member < heroes; member++)
                    if (PlayerSpawnManager.Instance.GetPlayerSpawnInfo(set, member) is { } place && (one.x, one.y) == ($"{place.TileX}", $"{place.TileY}"))
                        taken.Add($"{where}: {one.charId} stands at {one.x}, {one.y}");
        }
    }

    /// <summary>Whoever is behind on the screen on which a team is chosen is also behind in battle.</summary>
    [Fact]
    public void LetTheFrontOfATeamStandInFront()
    {
        // The set left out of the check for stages below.
        const int Midst = 5;
        OpenTables();
        Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());
        IEnumerable<int> stages = WorldMapManager.Instance.GetFloorInfoList().SelectMany(floor => floor.GetStageInfoList()).SelectMany(stage => stage.GetMapInfoList()).Select(round => round.advSpawnDir);
        IEnumerable<int> arena = Enumerable.Range(1, 4).Select(map => ArenaManager.Instance.GetArenaSpawnInfo(map)!).SelectMany(map => (int[])[map.PlayerSpawnID, map.EnemySpawnID]);
        IEnumerable<int> tower = Enumerable.Range(1, HardShipTowerManager.MAX_FLOOR).Select(floor => HardShipTowerManager.Instance.GetTower(floor)!.advSpawnDir);
        IEnumerable<int> fissures = Enumerable.Range(1, 3).Select(fissure => FissureDungeonManager.Instance.GetFDInfo(fissure)!.AdvSpawnDir);
        // The number of places at the back depends on the size of the team: the first two of four,
        // or the first three of five. Sets of stages are checked once, however many maps share
        // them.
        Assert.All(stages.Distinct().Where(set => set != Midst), set => Check(set, members: 4, behind: 2));
        Assert.All([.. arena, .. tower, .. fissures], set => Check(set, members: 5, behind: 3));

        // Measures how far each place is from the nearest edge of the board: for tile 2,7 the
        // least of 2, 7, 7 and 2, so 2. Each place at the back must be nearer to an edge than each
        // one in front. With two behind, 1 1 3 2 passes, because 1 is less than 2; 1 2 2 3 fails,
        // because 2 is not less than 2.
        static void Check(int set, int members, int behind)
        {
            int[] fromEdge = [.. Enumerable.Range(0, members).Select(place => PlayerSpawnManager.Instance.GetPlayerSpawnInfo(set, place)!)
                .Select(place => new[] { place.TileX, place.TileY, 9 - place.TileX, 9 - place.TileY }.Min())];
            Assert.True(fromEdge[..behind].Max() < fromEdge[behind..].Min(), $"places {string.Join(' ', fromEdge)} of set {set}");
        }
    }

    /// <summary>An unknown kind would be taken for none without a word, and a skill then aims at nobody.</summary>
    [Fact]
    public void SayOnlyKindsThatThereAre()
    {
        OpenTables();
        Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());
        (string Name, string Text)[] files = [.. Directory.GetFiles(Path.Combine(Content.OfProject().Sources, "tables"), "*.xml", SearchOption.AllDirectories)
            .Select(file => (Path.GetFileName(file), File.ReadAllText(file)))];
        // The readers leave a remark where they meet an unknown kind. It quotes the row but not
        // its file, so the file is looked up for the report.
        Assert.Empty(Remarks.Where(remark => remark.Contains(" has no ")).Select(remark => $"{FileOf(remark)}: {remark}"));

        // Looks for the beginning of the quoted row in the sources. Several files may hold the
        // same beginning; then all of them are named.
        string FileOf(string remark) => string.Join(" or ", files.Where(file => file.Text.Contains(RowStart().Match(remark).Value)).Select(file => file.Name));
    }

    /// <summary>Those beyond the last place would be lost without a word.</summary>
    [Fact]
    public void GiveNobodyMoreSkillsThanHeKeeps() => Assert.Empty(
        from file in Directory.GetFiles(Path.Combine(Content.OfProject().Sources, "tables"), "*.xml", SearchOption.AllDirectories)
        from Match skills in SkillsOfRow().Matches(File.ReadAllText(file))
        where skills.Value.Split(';').Length > CharInfo.MAX_TABLE_SKILL
        select $"{Path.GetFileName(file)}: {skills.Value}");

    /// <summary>
    /// The whole attribute is matched, name and quotes included. They hold no semicolon, so
    /// splitting the match still gives the number of skills: SKILL_IDS="1;2;3" falls into three
    /// parts.
    /// </summary>
    [GeneratedRegex(@"SKILL_IDS=""[^""]*""")]
    private static partial Regex SkillsOfRow();

    /// <summary>
    /// The name of an element with its first attribute, which is enough to find a row again.
    /// </summary>
    [GeneratedRegex(@"<\w+ \w+=""[^""]*""")]
    private static partial Regex RowStart();

    /// <summary>
    /// Who pays for a level of a skill reads what it brings. What heroes are born with has grown by their last rebirth, and what
    /// foes do by the third level of the journey.
    /// </summary>
    [Fact]
    public void MakeSkillsBetterWithEachLevel()
    {
        OpenTables();
        Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());
        CharacterInfoManager characters = CharacterInfoManager.Instance;
        List<string> same = [];
        // Only rows with an advType of 1 are taken, so a hero is not compared again for each of
        // his later forms.
        foreach (CharInfo hero in characters.m_DicCharacterInfo.Values.Where(row => row.advType == 1))
        {
            // What a hero learns is bought level by level, so each level is compared with the one
            // before it. His first skill is compared only between levels 1 and 5.
            foreach (CharSkillLearnInfo learned in characters.GetCharSkillLearnInfo(hero.HeroIndex)!)
                for (int level = 2; level <= learned.GetSkillInfo()!.SkillMaxLevel; level++)
                    Compare(learned.SkillId, level - 1, level);
            Compare(hero.SkillIDs[0], 1, 5);
        }
        // Only ordinary foes of which at least one skill is above level 1 are looked at. Passive
        // skills and empty places are left out. A skill with a single level is compared with
        // itself here and so is reported.
        foreach (int skill in characters.m_DicCharacterInfo.Values.Where(row => row.MonsterType == eBATTLE_MONSTER_TYPE.eNORMAL && row.SkillLvls.Max() > 1).SelectMany(row => row.SkillIDs).Distinct())
            if (SkillManager.Instance.GetSkillInfoById(skill) is { Type: not Skill.eTYPE.ePASSIVE } info)
                Compare(skill, 1, info.SkillMaxLevel, withReach: true);
        Assert.Empty(same);

        // Two levels count as the same when all that can be read of them is the same. For foes the
        // names of the areas belong to it, so a wider reach is enough of a difference.
        void Compare(int skill, int lower, int higher, bool withReach = false)
        {
            if (Shown(skill, lower, withReach) == Shown(skill, higher, withReach))
                same.Add($"skill {skill} at levels {lower} and {higher}");
        }

        // The pattern with var always matches and only gives the row a name within the expression.
        // Text and cooldown always count, the areas only on request.
        static string Shown(int skill, int level, bool withReach) => SkillManager.Instance.GetSkillInfoById(skill)!.GetSkillLevelInfo(level)! is var row
            ? $"{SkillManager.Instance.GetSkillDesc(skill, level, "")} {row.CooldownTime} {(withReach ? string.Join(' ', [.. row.TouchAreaNameList, .. row.SkillAreaNameList]) : "")}" : "";
    }

    /// <summary>
    /// A text speaks of nothing that its row leaves out. What somebody does for himself alone is still there when others act: its
    /// first turn is the one in which he does it.
    /// </summary>
    [Fact]
    public void KeepWhatTheTextsOfSkillsPromise()
    {
        OpenTables();
        Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());
        List<string> broken = [];
        foreach (Skill skill in SkillContentTests.Used())
            for (int level = 1; level <= skill.SkillMaxLevel; level++)
            {
                string text = SkillManager.Instance.GetSkillDesc(skill.ID, level, "");
                // Finds a value of nothing between marks of colour, a plural left open, or a place
                // where no value was filled in.
                if (Nothing().IsMatch(text))
                    broken.Add($"skill {skill.ID}, level {level}, tells of nothing: {text}");
                // Such a skill is used in its owner's turn, and a duration of 1 is used up by that
                // very turn.
                if (skill is { Type: Skill.eTYPE.eACTIVE, AITarget: Skill.eACTIVE_AI_TARGET.eOWNER } && skill.GetSkillLevelInfo(level)!.Duration == 1)
                    broken.Add($"skill {skill.ID}, level {level}, ends with its owner's turn");
            }
        // The findings are given as the message, one on each line, so that the texts can be read
        // whole.
        Assert.True(broken.Count == 0, string.Join("\n", broken));
    }

    /// <summary>Whoever reads a name over somebody's head knows which skill it is.</summary>
    [Fact]
    public void GiveNoNameToTwoSkills()
    {
        OpenTables();
        Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());
        // Skills without a name are left out, since they would all count as one name borne by
        // many.
        Assert.DoesNotContain(SkillContentTests.Used().Select(skill => TextManager.Instance.GetClientText($"SKILL_{skill.ID}_NAME")).CountBy(name => name), name => name.Key.Length > 0 && name.Value > 1);
    }

    /// <summary>
    /// The bracket must stand right before the 0, so "]0%[" is found, while "]10%[" and "]0.5[" are
    /// not.
    /// </summary>
    [GeneratedRegex(@"\]0%?\[|\(s\)|\{")]
    private static partial Regex Nothing();

    /// <summary>A totem that heroes carve does what the row of the carving says.</summary>
    [Theory]
    [InlineData(20309)]
    [InlineData(20310)]
    public void CarveTheTotemOfWhichTheyTell(int carving)
    {
        OpenTables();
        Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());
        for (int level = 1; level <= 5; level++)
        {
            SkillLevelInfo told = SkillManager.Instance.GetSkillInfoById(carving)!.GetSkillLevelInfo(level)!;
            // Value1 of the carving is the number of the totem, which is a character with its
            // effect in its first skill. The values are shifted by one place therefore: the
            // carving's second and third must equal the first and second of that skill, level by
            // level.
            int totem = CharacterInfoManager.Instance.GetCharacterInfo((int)told.Value1)!.SkillIDs[0];
            SkillLevelInfo does = SkillManager.Instance.GetSkillInfoById(totem)!.GetSkillLevelInfo(level)!;
            Assert.Equal((does.Value1, does.Value2), (told.Value2, told.Value3));
        }
    }

    /// <summary>Columns that hold the number of a row elsewhere, or several with semicolons.</summary>
    [Theory]
    [InlineData("SkillData", "ChampionSkill/SKILL_ID1 AdvSkill/SKILL_ID")]
    [InlineData("ItemEffect", "Item/EFFECT_ID SetItem/SPECIAL_EFFECT_ID_2 SetItem/SPECIAL_EFFECT_ID_3")]
    [InlineData("CharacterData", "Quest/CHAR_ID ArenaSpawn/CHARACTER_ID RandomWall/CHARACTER_ID ScarecrowEvent/MON_ID")]
    [InlineData("Map", "Quest/FLOOR_ID Quest/STAGE_ID Quest/MAP_ID StageAchieve/FLOOR_ID RandomWall/FLOOR_ID Pub/VISIBLE_STAGE_ID")]
    [InlineData("Shop", "PackageProduct/GOODS_ID PurchaseData/GOODS_ID")]
    [InlineData("ArenaRank", "ArenaReward/ARENA_RANK_ID")]
    [InlineData("CharacterSpawn", """
        Map/ADV_SPAWN_DIR HardShipTower/ADV_SPAWN_DIR WeekDungeon/ADV_SPAWN_DIR DescentDungeon/ADV_SPAWN_DIR FissureDungeon/ADV_SPAWN_DIR
        GuildRaid/ADV_SPAWN_DIR ScarecrowEvent/PLAYER_SPAWN_ID ArenaSpawn/PLAYER
        """)]
    public void PointToRowsThatExist(string table, string columns)
    {
        OpenTables();
        // 0 and an empty value mean that no row is named, and count as present.
        HashSet<string> there = [.. Values(table, "ID"), "0", ""];
        // Splits at any white space, so the list may run over several lines.
        foreach (string column in columns.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))
        {
            string[] named = [.. Values(column.Split('/')[0], column.Split('/')[1])];
            // A table or column that holds nothing, perhaps because its name has changed, would
            // otherwise pass without anything having been compared.
            Assert.NotEmpty(named);
            Assert.Empty(named.SelectMany(value => value.Split(';')).Except(there).Select(value => $"{column} {value}"));
        }

        // Takes the attribute from elements at any depth, so rows needn't lie on the same level in
        // all tables.
        static IEnumerable<string> Values(string table, string column) =>
            XmlUtil.LoadXML(table)!.SelectNodes($"//@{column}")!.Cast<System.Xml.XmlNode>().Select(value => value.Value!);
    }

    /// <summary>Nobody can stand between two levels, or on one without experience of its own.</summary>
    [Theory]
    [InlineData("UserLevelUp")]
    [InlineData("AdvLevelUp")]
    [InlineData("IntimacyLevelUp")]
    [InlineData("ItemLevelUp")]
    public void LeadFromLevelToLevel(string table)
    {
        OpenTables();
        List<LevelInfo> levels = [];
        levels.Fill(table, "LevelUpData/LevelInfo");
        // Need and maximum may be equal; such a level holds just one point of experience.
        Assert.DoesNotContain(levels, level => level.MaxExp < level.NeedExp);
        // A level begins one point after the end of the one before: if that goes up to 99, the
        // next needs 100. A level 1 begins a new series within the same table and must start at 0.
        Assert.All(levels.Zip(levels.Skip(1)), pair => Assert.Equal(pair.Second.Lvl == 1 ? 0 : pair.First.MaxExp + 1, pair.Second.NeedExp));
    }

    [Fact]
    public void HaveAllTheirTexts()
    {
        OpenTables();
        Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());
        List<string> missing = [];
        foreach (AchievementInfo info in AchieveManager.Instance.m_DicAchieveInfo.Values)
            foreach (int step in info.dicStepInfo.Keys)
                Check($"achievement {info.ID}", info.GetName(step), info.GetText(step));
        foreach (QuestInfo info in QuestManager.Instance.m_DicQuestInfo.Values)
            Check($"quest {info.ID}", info.Name(), info.Desc(), info.BattleDesc());
        // A skill shared by several characters is looked at once, and the empty places with 0 are
        // skipped.
        foreach (int skill in CharacterInfoManager.Instance.m_DicCharacterInfo.Values.SelectMany(info => info.SkillIDs).Where(id => id != 0).Distinct())
            Check($"skill {skill}", SkillManager.Instance.GetSkillInfoById(skill)!.Name, SkillManager.Instance.GetSkillDesc(skill, 1, ""));
        foreach (ShopInfo info in ShopManager.Instance.GetShopInfoList(StoreTapButton.eTYPE.eALL))
            Check($"goods {info.id}", info.productName);
        for (eSTATUS_EFFECT kind = eSTATUS_EFFECT.eCONFUSE; kind < eSTATUS_EFFECT.eCOUNT; kind++)
        {
            StatusEffect affliction = new(kind, null, null!);
            Check($"{kind}", affliction.GetTitle(), affliction.GetDesc());
        }
        for (int step = 1; step <= GuideAchieveManager.MAX_STEP; step++)
            Check($"step {step} of the guide", GuideAchieveManager.Instance.GetCurrentStep(step)!.GetText());
        // A job without a leader is reported by its own name, because there are no texts to ask
        // for.
        for (eCHAR_JOB job = eCHAR_JOB.eFIGHTER; job <= eCHAR_JOB.eSUPPORTER; job++)
            if (LeaderManager.Instance.GetLeaderInfo(job, 1) is { } leader)
                Check($"{job}", leader.GetTacticsName(), leader.GetTacticsDesc(""), leader.GetLeaderSkillName(), leader.GetLeaderSkillDesc(""));
            else
                missing.Add($"{job}");
        Assert.Empty(missing);

        // A text that is not there leaves nothing but marks of colour, and one that stands elsewhere its name.
        void Check(string what, params string[] texts)
        {
            // First the marks of colour are taken out: "[ffffff][-]" leaves nothing and counts as
            // missing. Then the text itself is looked up as a name; if it is one, the name was
            // shown instead of the text behind it.
            if (texts.Any(text => Mark().Replace(text, "").Length == 0 || TextManager.Instance.FindClientText(text) is not null))
                missing.Add(what);
        }
    }

    /// <summary>
    /// Anything in square brackets, whatever it holds, so words in such brackets don't count as
    /// text.
    /// </summary>
    [GeneratedRegex(@"\[[^\]]*\]")]
    private static partial Regex Mark();

    [Fact]
    public void HoldGearThatCanBeSeenAndImproved()
    {
        OpenTables();
        // OpenTables provides the tables; the pictures lie in the other bundles, and without them
        // each sprite below would be missing.
        foreach ((string name, string file) in TestContent.Bundles)
            if (name != CustomAssetBundleManager.XML_BUNDLE_NAME)
                World.Assets.OpenBundle(name, file);
        Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());
        ItemManager items = ItemManager.Instance;
        ItemLevelUpManager levels = ItemLevelUpManager.Instance;
        List<string> missing = [];

        foreach (ItemInfo item in items.GetItemInfoList())
        {
            // The comparison with 0 binds more tightly than the equals sign: a box must have a
            // text on its picture, and anything else must have none. A brace left in the
            // description is a place that was never filled in.
            Check(item.Name.Length > 0 && item.Desc.Length > 0 && item.Desc2.Length > 0 && item.IsBox() == item.IconText.Length > 0 && !item.Desc.Contains('{'), "a text");
            Check(World.Assets.Sprite(item.ResName) is not null, $"the picture {item.ResName}");
            // An item that names a set must also be named by that set.
            Check(item.SetId == 0 || items.GetSetItemInfo(item.SetId) is { } set && set.itemId.Contains(item.ID), "its set");
            // The place in the book must hold this very item, so two items can't claim the same
            // one.
            Check(item.CollectId == 0 || items.m_DicCollectInfo[item.CollectId][item.CollectIndex] == item, "a place of its own in the book");
            // Beyond the checks above, runes, dolls and equipment each have their own tables of
            // levels. Anything else is done at this point.
            if (item.IsRune())
            {
                Check(RuneManager.Instance.GetStatInfoByItemId(item.ID).Count > 0, "a stat to raise");
                for (int lvl = 1; lvl <= ItemInfo.MAX_RUNE_UPGRADE_LVL; lvl++)
                    Check(RuneLevelUpManager.Instance.GetLevelInfo(item.Grade, lvl) is not null && RuneManager.Instance.GetDissolveInfo(item.Grade, lvl) is not null, $"level {lvl}");
            }
            else if (item.EquipType == ItemInfo.eEQUIP_TYPE.eDOLL)
                for (int lvl = 1; lvl <= Math.Max(1, item.MaxLvl(0)); lvl++)
                    Check(DollManager.Instance.GetLevelInfo(item.Grade, lvl) is not null && DollManager.Instance.GetStatInfo(item.ID, lvl) is not null, $"level {lvl}");
            else if (item.IsEquipmentItem())
            {
                // The highest level is the one reached when the item is fully transcended, so the
                // checks below ask for the far end of the tables.
                int transcended = ItemInfo.MAX_ITEM_TRANS_LVL[(int)item.Grade], last = item.MaxLvl(transcended);
                eSTATUS stat = item.m_eEnchantType == ItemInfo.eENCHANT_TYPE.eHP ? eSTATUS.eHP : eSTATUS.eDAMAGE;
                // Combining is asked for at twice the highest level: if an item goes up to 30,
                // there must be a row for 60.
                Check(levels.GetLevelInfo(item.Grade, last) is { upgradeExp: > 0 } && items.GetCombineInfo((int)item.Grade, 2 * last) is not null, $"level {last}");
                // At its highest the item must be worth more than its plain value, measured in
                // health or damage according to its kind.
                Check(ItemInfo.GetUpgradeValue(item, last, transcended, 0, item.GetStatValue(stat)) > item.GetStatValue(stat), "growth");
            }

            void Check(bool there, string what)
            {
                if (!there)
                    missing.Add($"item {item.ID}: {what}");
            }
        }
        Assert.Empty(missing);
    }

    /// <summary>Heroes in each of their coats, foes, things of dungeons, skills, afflictions, dolls and players.</summary>
    [Fact]
    public void ShowAFaceForEverybody()
    {
        OpenTables();
        foreach ((string name, string file) in TestContent.Bundles)
            if (name != CustomAssetBundleManager.XML_BUNDLE_NAME)
                World.Assets.OpenBundle(name, file);
        Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());
        CharacterInfoManager characters = CharacterInfoManager.Instance;
        List<CharInfo> all = [.. characters.m_DicCharacterInfo.Values], heroes = all.FindAll(row => row.advType > 0);
        // Numbers from 1 to 9 are tried for the coats of each hero. Those that he doesn't have
        // give null and are dropped.
        List<string> looks = [.. heroes.Select(row => row.ResourceName), .. heroes.SelectMany(row => Enumerable.Range(1, 9).Select(number => characters.GetSkinInfoByIndex(row.ID, number)?.ResName)).OfType<string>()];
        // Heroes need a figure that moves as well as a flat picture; for the others only the
        // picture is asked.
        Assert.All(looks, name => Assert.True(World.Assets.Find<FigureData>(name) is not null, $"the figure {name}"));
        IEnumerable<string> pictures =
        [
            .. looks, .. all.Select(row => row.ResourceName), .. heroes.Select(row => $"adv_face_{row.HeroIndex}"),
            .. all.SelectMany(row => row.SkillIDs.Concat(characters.GetCharSkillLearnInfo(row.HeroIndex)?.Select(learned => learned.SkillId) ?? []))
                .Select(SkillManager.Instance.GetSkillInfoById).OfType<Skill>().Select(skill => skill.resName),
            .. Enumerable.Range(1, (int)eSTATUS_EFFECT.eCOUNT - 1).Select(kind => new StatusEffect((eSTATUS_EFFECT)kind, null, null!).GetIconName()),
            .. DollManager.Instance.DicDollInfo.Keys.Select(doll => $"{doll}"),
            .. FaceAndBorderManager.Instance.GetFaceList().SelectMany(face => (string[])[UtilFunc.GetUserFaceResName(face.Id), UtilFunc.GetUserBGResName(face.Id)]),
            .. FaceAndBorderManager.Instance.GetBorderList().Select(border => UtilFunc.GetUserBorderResName(border.Id)).Prepend("user_border_0"),
        ];
        // Many names come up again and again; each is looked up and reported once.
        string[] missing = [.. pictures.Distinct().Where(picture => World.Assets.Sprite(picture) is null)];
        Assert.Empty(missing);
    }

    /// <summary>Whatever is won, paid, bought or made has a row among the items.</summary>
    [Fact]
    public void GiveAndTakeOnlyWhatThereIs()
    {
        // Two numbers that are accepted in the tables although they need no row of their own among
        // the items.
        const int Packed = 2100, AnyKeepsake = 502000;
        OpenTables();
        Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());
        Bundle tables = World.Assets.OpenBundle("tables", Path.Combine(World.Device.DataFolder, CustomAssetBundleManager.XML_BUNDLE_NAME))!;
        var unknown =
            from table in tables.All<TextAsset>()
            where table.Text.StartsWith('<')
            from row in XDocument.Parse(table.Text).Descendants()
            from column in row.Attributes()
            where ItemColumn().IsMatch(column.Name.LocalName)
            from item in column.Value.Split(';').Take(column.Name == "REWARD_INFO" ? 99 : 1)
            where item is not ("0" or "") && int.Parse(item) is not (Packed or AnyKeepsake) && ItemManager.Instance.GetItemInfo(int.Parse(item)) is null
            select $"{table.Name}: {column} in {row.FirstAttribute}";
        Assert.Empty(unknown);
    }

    /// <summary>Whoever lacks something goes there, or pays for draws. Money and tickets come from everywhere.</summary>
    [Fact]
    public void TellWhereThingsAreFound()
    {
        OpenTables();
        Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());
        // Pairs the name of each text with the items that its place really gives. For draws there
        // is no such column; they are gathered from what each box can hold for each job.
        Dictionary<string, HashSet<int>> places = new()
        {
            ["FOUND_JOURNEY"] = In("Map"),
            ["FOUND_DUNGEONS"] = In("WeekDungeon", "HardShipTower", "DescentDungeon", "FissureDungeon"),
            ["FOUND_ERRANDS"] = In("Support"),
            ["FOUND_DRAW"] = [.. from job in Enumerable.Range(1, Draws.Jobs)
                                 from box in (int[])[Draws.Gear, Draws.Keepsake, Draws.Doll]
                                 from part in Draws.Of(box, job)
                                 from thing in part.Things
                                 select thing.ID],
        };
        var wrong =
            from thing in ItemManager.Instance.GetItemInfoList()
            where thing.ID > (int)ePAY_TYPE.eRUNE_SEAL_REMOVE_TICKET || thing.m_eEquipType != ItemInfo.eEQUIP_TYPE.eNONE
            from place in places
            where thing.Desc2.Split(", ").Contains(TextManager.Instance.GetClientText(place.Key)) != place.Value.Contains(thing.ID)
            select $"{thing.ID}: {place.Key}";
        Assert.Empty(wrong);

        // Gathers the items of all the given tables. It uses the same choice of columns as
        // GiveAndTakeOnlyWhatThereIs.
        HashSet<int> In(params string[] tables) =>
        [
            .. from table in tables
               from column in XDocument.Parse(World.Assets.Find<TextAsset>(table)!.Text).Descendants().Attributes()
               where ItemColumn().IsMatch(column.Name.LocalName)
               from item in XmlRow.Ints(column.Value)
               select item,
        ];
    }

    /// <summary>
    /// The whole name must match: REWARD_3 and REWARD_TYPE_2 are taken, REWARD_COUNT is not. Two
    /// tests rely on this. A new column that holds items has to be added here, or both of them pass
    /// over it without a word.
    /// </summary>
    [GeneratedRegex(@"^(REWARD_INFO|REWARD_(TYPE_?)?\d*|(EMPL_|NEED_)?MAT_TYPE_?\d*|(SEASON|FC)_REWARD_TYPE|NEED_PIECE_ID|PRODUCT_TYPE(_\d)?|PAY(MENT)?_TYPE|SECOND_PAYMENT_TYPE|(ADD|MAKE|COMPOSE)_ITEM_ID|ITEM_ID_\d)$")]
    private static partial Regex ItemColumn();

    [Fact]
    public void AreReadWithoutTheDamagedOne()
    {
        // Takes the texts out of the finished bundle and breaks off Pub in the middle of an
        // element; the others stay as they are. The bundle is closed before the changed set is
        // opened.
        Bundle whole = World.Assets.OpenBundle("whole", Path.Combine(World.Device.DataFolder, CustomAssetBundleManager.XML_BUNDLE_NAME))!;
        (string, string)[] texts = [.. whole.All<TextAsset>().Select(asset => (asset.Name, asset.Name == "Pub" ? "<Pub><PubInfo" : asset.Text))];
        whole.Close();
        Tables(texts);
        // The message is announced before the reading that causes it.
        World.Log.Expect("The table Pub cannot be read");
        // The reading has to report the failure, yet the game can still ask for the price of a
        // meal afterwards.
        Assert.False(CustomAssetBundleManager.Instance.AllScriptParse());
        Assert.NotEqual(0, PubManager.Instance.GetMealCost(1));
    }

    /// <summary>All that the table managers hold, written out.</summary>
    static string Everything()
    {
        StringBuilder text = new();
        // Compares by identity, not by content: two equal rows are both written, while an object
        // met again is not. Without this, objects that point to each other would never come to an
        // end.
        HashSet<object> seen = new(ReferenceEqualityComparer.Instance);
        // Finds the managers by their shape, a public method whose name begins with Parse and
        // whose only parameter is fileName, so a new one is included without being listed here.
        // FlattenHierarchy is needed because Instance may be inherited.
        foreach (Type type in typeof(LevelInfo).Assembly.GetTypes())
            if (type is { IsAbstract: false, IsGenericTypeDefinition: false } && type.GetMethods().Any(method => method.Name.StartsWith("Parse") && method.GetParameters() is [{ Name: "fileName" }]))
                if (type.GetProperty("Instance", BindingFlags.Public | BindingFlags.Static | BindingFlags.FlattenHierarchy)?.GetValue(null) is { } manager)
                    Write(manager);
        // Guards the comparison itself: if the search found no managers, two empty texts would be
        // equal and the test would prove nothing.
        Assert.True(seen.Count > 5000);
        return text.ToString();

        // Writes plain values directly, lists item by item, and anything else field by field under
        // the name of its type. Numbers are written without regard to the current culture, so a
        // difference can only come from the reading. Values of struct types aren't remembered,
        // since each is boxed anew and would never be recognised.
        void Write(object? value)
        {
            if (value is null or string || value.GetType().IsPrimitive || value.GetType().IsEnum)
                text.Append(CultureInfo.InvariantCulture, $"{value} ");
            else if (!value.GetType().IsValueType && !seen.Add(value))
                return;
            else if (value is IEnumerable list)
                foreach (object? item in list)
                    Write(item);
            else
            {
                text.Append('\n').Append(value.GetType().Name).Append(' ');
                // Goes up through the base classes one at a time, because private fields are given
                // only by the class that declares them.
                for (Type? type = value.GetType(); type is not null; type = type.BaseType)
                    foreach (FieldInfo field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                        Write(field.GetValue(value));
            }
        }
    }
}
