using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Text;
using Cairnwake.ContentBuilder;
using Cairnwake.Engine;
using Cairnwake.Game;
using Utils;

namespace Cairnwake.Tests;

/// <summary>The tables that the game comes with.</summary>
public sealed class ContentTableTests : TableTest
{
    public ContentTableTests()
    {
        BuildResult built = new Builder(Content.OfProject().Sources, World.Device.DataFolder, [typeof(Tables), typeof(Texts)]).Build();
        Assert.Empty(built.Mistakes);
    }

    /// <summary>The title reads all tables on every visit, and players come from countries that write 1,5.</summary>
    [Fact]
    public void AreReadAlikeTwiceAndInEveryCountry()
    {
        OpenTables();
        Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());
        string first = Everything();
        CultureInfo usual = CultureInfo.CurrentCulture;
        CultureInfo other = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        (other.NumberFormat.NumberDecimalSeparator, other.NumberFormat.NumberGroupSeparator) = (",", ".");
        try
        {
            CultureInfo.CurrentCulture = other;
            Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());
        }
        finally
        {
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

        foreach (CharInfo character in characters.m_DicCharacterInfo.Values)
        {
            Check(character.Name.Length > 0, $"a name for character {character.ID}");
            Check(character.GetCharacterStatInfo(1) is not null, $"the first level of character {character.ID}");
            foreach ((int id, int level) in character.SkillIDs.Zip(character.SkillLvls))
                Check(id == 0 || SkillManager.Instance.GetSkillInfoById(id)?.GetSkillLevelInfo(level) is not null, $"skill {id} of character {character.ID}");
            if (character.advType == 0)
                continue;
            int index = character.ID % 100;
            Check(TextManager.Instance.GetClientText($"ADV_DESC_{100000 + index}").Length > 0, $"the story of hero {index}");
            Check(PubManager.Instance.GetPubInfo(100000 + index) is not null, $"hero {index} in the tavern");
            Check(character.advType > 4 || characters.GetCharacterInfo(characters.GetTransInfo(character.ID)?.newCharId ?? 0) is not null, $"the rebirth of character {character.ID}");
            foreach (CharSkillLearnInfo learned in characters.GetCharSkillLearnInfo(index) ?? [])
                Check(learned.GetSkillInfo() is { Name.Length: > 0 } skill && SkillManager.Instance.GetSkillDesc(skill.ID, skill.SkillMaxLevel, "ffffff").Length > 17, $"skill {learned.SkillId} of hero {index}");
        }
        foreach (FloorInfo floor in map.GetFloorInfoList())
        {
            Check(floor.GetFloorName().Length > 0, $"the name of floor {floor.Id}");
            Check(floor.GetStageInfoList().Count == 10, $"ten stages on floor {floor.Id}");
            Check(floor.beforeFloorId == 0 || map.GetFloor(floor.beforeFloorId) is not null, $"the floor before {floor.Id}");
            Check(AchieveManager.Instance.GetStageAchieveInfo(floor.Id) is not null, $"the rewards of floor {floor.Id}");
            foreach (StageInfo stage in floor.GetStageInfoList())
            {
                Check(stage.floorId == floor.Id && stage.startPoint is not null && stage.endPoint?.step == stage.mapStep, $"the way through stage {stage.Id}");
                Check(stage.beforeStageId == 0 || map.GetStageInfo(stage.beforeStageId) is not null, $"the stage before {stage.Id}");
                Check(stage.NextStageId == 0 || map.GetNextStageInfo(stage)?.beforeStageId == stage.Id, $"the stage after {stage.Id}");
                CheckFoes(stage.spawnInfo, 2, 0, $"stage {stage.Id}");
                foreach (MapInfo round in stage.GetMapInfoList())
                    CheckPlaces(round.advSpawnDir, $"stage {stage.Id}");
            }
        }
        foreach (int stage in (int[])[10109, 20104, 20110, 30103, 40102])
            Check(map.GetStageInfo(stage) is not null, $"stage {stage}, which opens a dungeon");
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

        void CheckFoes(string list, int step, int grade, string where)
        {
            foreach ((int place, string id) in list.Split(';').Index())
                Check(place % step != 0 || characters.GetCharacterInfo(int.Parse(id) + grade) is not null, $"character {id} in {where}");
        }

        void CheckPlaces(int set, string where)
        {
            for (int member = 0; member < 8; member++)
                Check(PlayerSpawnManager.Instance.GetPlayerSpawnInfo(set, member) is { TileX: >= 0 and < 10, TileY: >= 0 and < 10 }, $"place {member} of set {set} for {where}");
        }
    }

    [Fact]
    public void AreReadWithoutTheDamagedOne()
    {
        Bundle whole = World.Assets.OpenBundle("whole", Path.Combine(World.Device.DataFolder, CustomAssetBundleManager.XML_BUNDLE_NAME))!;
        (string, string)[] texts = [.. whole.All<TextAsset>().Select(asset => (asset.Name, asset.Name == "Pub" ? "<Pub><PubInfo" : asset.Text))];
        whole.Close();
        Tables(texts);
        World.Log.Expect("The table Pub cannot be read");
        Assert.False(CustomAssetBundleManager.Instance.AllScriptParse());
        Assert.NotEqual(0, PubManager.Instance.GetMealCost(1));
    }

    /// <summary>All that the table managers hold, written out.</summary>
    static string Everything()
    {
        StringBuilder text = new();
        HashSet<object> seen = new(ReferenceEqualityComparer.Instance);
        foreach (Type type in typeof(LevelInfo).Assembly.GetTypes())
            if (type is { IsAbstract: false, IsGenericTypeDefinition: false } && type.GetMethods().Any(method => method.Name.StartsWith("Parse") && method.GetParameters() is [{ Name: "fileName" }]))
                if (type.GetProperty("Instance", BindingFlags.Public | BindingFlags.Static | BindingFlags.FlattenHierarchy)?.GetValue(null) is { } manager)
                    Write(manager);
        Assert.True(seen.Count > 5000);
        return text.ToString();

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
                for (Type? type = value.GetType(); type is not null; type = type.BaseType)
                    foreach (FieldInfo field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                        Write(field.GetValue(value));
            }
        }
    }
}
