using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;

namespace Cairnwake.Tests;

/// <summary>What belongs together in the skills' classes, rows and content, a check for each kind of mistake.</summary>
public sealed class SkillContentTests : SkillTest
{
    /// <summary>Nobody has these yet: each leaves the list when its row is written.</summary>
    static readonly int[] WithoutRow = [20305, 20306, 20307, 20308, 50114, .. Enumerable.Range(50116, 8), 51001, 51002];

    static readonly Assembly Skills = Assembly.Load("Cairnwake.Skills");

    public SkillContentTests() => Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());

    static IEnumerable<(int Id, Type Type)> Classes() =>
        from type in Skills.GetTypes()
        where type.Namespace == "BattleSkill" && type.Name.StartsWith("Skill_") && !type.IsAbstract
        select (int.Parse(type.Name["Skill_".Length..]), type);

    /// <summary>Those of heroes, monsters, champions and whoever else has a row.</summary>
    static List<Skill> Used()
    {
        CharacterInfoManager characters = CharacterInfoManager.Instance;
        IEnumerable<int> ids =
        [
            .. characters.m_DicCharacterInfo.Values.SelectMany(who => who.SkillIDs),
            .. characters.m_DicCharacterInfo.Values.Where(who => who.advType > 0).SelectMany(who => characters.GetCharSkillLearnInfo(who.ID % 100) ?? []).Select(learned => learned.SkillId),
            .. ChampionManager.Instance.m_ChampionSkillDic.Values.SelectMany(set => set.m_SkillDic).Select(skill => skill.Key),
        ];
        return [.. ids.Where(id => id > 0).Distinct().Select(id => SkillManager.Instance.GetSkillInfoById(id)!)];
    }

    [Fact]
    public void Whoever_has_a_skill_can_use_it()
    {
        Board("A....a");
        List<Skill> used = Used();
        Assert.True(used.Count > 30);
        Assert.Empty(used.Where(skill => this['A'].AddBattleSkill(skill, 1, 0, false) is null).Select(skill => skill.ID));
    }

    /// <summary>A class that others only build upon needs none.</summary>
    [Fact]
    public void Each_class_has_a_row() => Assert.Equal(WithoutRow, Classes()
        .Where(skill => SkillManager.Instance.GetSkillInfoById(skill.Id) is null && !Skills.GetTypes().Any(other => other.BaseType == skill.Type))
        .Select(skill => skill.Id).Order());

    [Fact]
    public void Each_skill_has_all_its_levels_and_areas_that_are_shapes()
    {
        List<string> wrong = [];
        foreach (Skill skill in Used())
            for (int level = 1; level <= skill.SkillMaxLevel; level++)
                if (skill.GetSkillLevelInfo(level) is not { } info)
                    wrong.Add($"{skill.ID} has no level {level}");
                else
                {
                    wrong.AddRange(info.TouchAreaNameList.Concat(info.SkillAreaNameList).Where(area => !IsShape(area)).Select(area => $"{skill.ID} names the area {area}"));
                    if (skill.Type == Skill.eTYPE.eACTIVE && skill.Usage != Skill.eUSAGE.eNONE && info.SkillAreaNameList.Count == 0)
                        wrong.Add($"{skill.ID} reaches nothing");
                    if (skill.Usage == Skill.eUSAGE.eTARGET && info.TouchAreaNameList.Count == 0)
                        wrong.Add($"{skill.ID} can't be aimed");
                }
        Assert.Empty(wrong);

        static bool IsShape(string area)
        {
            string word = area.StartsWith("s_") ? area[2..] : area;
            return word == AreaManager.FIXED_AREA_NAME || AreaManager.AREA_NAME.Contains(word.TrimEnd([.. "0123456789"])) && char.IsDigit(word[^1]);
        }
    }

    /// <summary>Names are read out of the compiled classes, so that none is forgotten, whoever plays them and when. What is missing stands in the log.</summary>
    [Fact]
    public void Each_effect_sound_and_clip_that_a_skill_names_is_there()
    {
        IEnumerable<string> bones = typeof(GlobalVariable).GetFields().Where(field => field.Name.StartsWith("STR_BONE")).Select(field => (string)field.GetRawConstantValue()!);
        string[] names = [.. Texts().Where(text => !text.Contains(' ')).Distinct().Except(bones)];
        string[] effects = [.. names.Where(name => name.StartsWith("eff_"))], sounds = [.. names.Where(name => name.StartsWith("se_") || name.Contains("/se_"))];
        Assert.True(effects.Length > 50 && sounds.Length > 20);
        foreach (string effect in effects)
            ObjectFactory.ActiveAutoParticleEffect("DungeonEffect", effect, false);
        foreach (string sound in sounds)
            SoundManager.Instance.PlayBattleSoundES(sound, false);

        FigureData[] figures = [.. CharacterInfoManager.Instance.m_DicCharacterInfo.Values.Select(who => who.ResourceName).Distinct().Select(World.Assets.Find<FigureData>).OfType<FigureData>()];
        Assert.DoesNotContain(names.Where(name => name.StartsWith("skill_")), clip => !figures.Any(figure => figure.HasClip(clip)));
    }

    static List<string> Texts()
    {
        using PEReader file = new(File.OpenRead(Skills.Location));
        MetadataReader reader = file.GetMetadataReader();
        List<string> texts = [];
        for (UserStringHandle text = MetadataTokens.UserStringHandle(1); !text.IsNil; text = reader.GetNextHandle(text))
            texts.Add(reader.GetUserString(text));
        return texts;
    }
}
