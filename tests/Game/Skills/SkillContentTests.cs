/*
 * Holds the game's skill rows, the compiled skill classes and the assets against each other, so
 * that a name or number in one has its counterpart in the others. The scripts are parsed before
 * each test, as the managers' lists are read from then on. Used gathers the skills that somebody
 * has, while Classes and WrittenCode look at the compiled side. Most checks gather their
 * complaints in a list and assert at the end that it is empty, so one run names all that is wrong.
 * WithoutRow must match exactly: an id whose row has been written fails the check until it is
 * taken out.
 */
using System.Reflection;

namespace Cairnwake.Tests;

/// <summary>What belongs together in the skills' classes, rows and content, a check for each kind of mistake.</summary>
public sealed class SkillContentTests : SkillTest
{
    /// <summary>Nobody has these yet: each leaves the list when its row is written.</summary>
    static readonly int[] WithoutRow = [22105];

    /// <summary>
    /// Loaded by name, because classes are looked up by text: Skill_ or AI_ with a number behind
    /// it.
    /// </summary>
    static readonly Assembly Skills = Assembly.Load("Cairnwake.Skills");

    public SkillContentTests() => Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());

    /// <summary>
    /// What follows Skill_ must be a number, or parsing throws; a base class with another kind of
    /// name has to be abstract to be passed over. The order is that of the assembly, so whoever
    /// compares the ids sorts them.
    /// </summary>
    static IEnumerable<(int Id, Type Type)> Classes() =>
        from type in Skills.GetTypes()
        where type.Namespace == "BattleSkill" && type.Name.StartsWith("Skill_") && !type.IsAbstract
        select (int.Parse(type.Name["Skill_".Length..]), type);

    /// <summary>Those of heroes, monsters, champions and whoever else has a row.</summary>
    internal static List<Skill> Used()
    {
        // Three sources overlap, hence Distinct; an id of zero or less means no skill. Heroes
        // without a list of skills to learn add nothing. The callers count on a row for each id
        // that is left.
        CharacterInfoManager characters = CharacterInfoManager.Instance;
        IEnumerable<int> ids =
        [
            .. characters.m_DicCharacterInfo.Values.SelectMany(who => who.SkillIDs),
            .. characters.m_DicCharacterInfo.Values.Where(who => who.advType > 0).SelectMany(who => characters.GetCharSkillLearnInfo(who.HeroIndex) ?? []).Select(learned => learned.SkillId),
            .. ChampionManager.Instance.m_ChampionSkillDic.Values.SelectMany(set => set.m_SkillDic).Select(skill => skill.Key),
        ];
        return [.. ids.Where(id => id > 0).Distinct().Select(id => SkillManager.Instance.GetSkillInfoById(id)!)];
    }

    [Fact]
    public void Whoever_has_a_skill_can_use_it()
    {
        Board("A....a");
        List<Skill> used = Used();
        // Without this an empty list would pass the check below.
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
                    // Both lists are checked, the area that can be aimed at and the one that is
                    // hit. One bad name gives one line, with the skill's number.
                    wrong.AddRange(info.TouchAreaNameList.Concat(info.SkillAreaNameList).Where(area => !IsShape(area)).Select(area => $"{skill.ID} names the area {area}"));
                    // Only active skills with a usage must reach something; passive ones may leave
                    // the area out.
                    if (skill.Type == Skill.eTYPE.eACTIVE && skill.Usage != Skill.eUSAGE.eNONE && info.SkillAreaNameList.Count == 0)
                        wrong.Add($"{skill.ID} reaches nothing");
                    if (skill.Usage == Skill.eUSAGE.eTARGET && info.TouchAreaNameList.Count == 0)
                        wrong.Add($"{skill.ID} can't be aimed");
                }
        Assert.Empty(wrong);

        // A shape is a known word with a number behind it, with or without s_ in front: s_dist3
        // becomes dist3, then dist, and its last character is a digit. Plain dist fails for want
        // of one. The fixed area is the only name that needs no number.
        static bool IsShape(string area)
        {
            string word = area.StartsWith("s_") ? area[2..] : area;
            return word == AreaManager.FIXED_AREA_NAME || AreaManager.AREA_NAME.Contains(word.TrimEnd([.. "0123456789"])) && char.IsDigit(word[^1]);
        }
    }

    /// <summary>What a player reads and sees of a skill.</summary>
    [Fact]
    public void Each_skill_that_somebody_has_can_be_shown()
    {
        List<string> wrong = [];
        foreach (Skill skill in Used())
        {
            if (skill.Name.Length == 0)
                wrong.Add($"{skill.ID} has no name");
            // The description comes wrapped in its colour, so eleven characters or fewer are the
            // bare wrapping without a word in it.
            if (SkillManager.Instance.GetSkillDesc(skill.ID, 1, "ffffff").Length <= "[ffffff][-]".Length)
                wrong.Add($"{skill.ID} has no description");
            if (World.Assets.Sprite(skill.resName) is null)
                wrong.Add($"{skill.ID} has no icon {skill.resName}");
            // An empty list and a single eNONE both count as no PASSIVE_TYPE; with anything else a
            // class of that number is a mistake.
            if (skill.Type == Skill.eTYPE.ePASSIVE && skill.PassiveTypeList is not ([] or [Skill.ePASSIVE_TYPE.eNONE]) && Skills.GetType($"BattleSkill.Skill_{skill.ID}") is not null)
                wrong.Add($"{skill.ID} has a class, which is never made as its row has a PASSIVE_TYPE");
        }
        Assert.Empty(wrong);
    }

    /// <summary>Their own turn is the first that counts; without another one nobody would ever see what it did.</summary>
    [Theory]
    [InlineData(11036)]
    [InlineData(20807)]
    [InlineData(21707)]
    public void What_they_do_to_themselves_outlasts_their_turn(int id)
    {
        Board("Aa......");
        BattleSkillBase skill = Learn('A', id);
        this['a'].BuffMachine.Buffs.Add(null, new Buff(BuffBase.eTYPE.eNORMAL, 1, eBUFF.eCRITICAL, 9, 5, 0)); // something to take away
        // A passive skill is set off by the start of the turn, an active one is used on the foe at
        // (1, 0).
        if (skill.Info.Type == Skill.eTYPE.ePASSIVE)
            PlayManager.Instance.UpdateSituation(eSITUATION.eSTART_TURN, this['A'], null);
        else
            Use(skill, Tile(1, 0));
        // One call ends the turn in which it was gained. An effect that lasts a single turn would
        // be gone now, so it needs two. Gains and burdens both count, as a skill may leave either.
        this['A'].BuffMachine.NextTurn();
        Assert.True(this['A'].BuffMachine.Buffs.GetSkillBuff(id) is not null || this['A'].BuffMachine.Debuffs.GetSkillBuff(id) is not null);
    }

    /// <summary>
    /// Rows that share a figure are looked up once, and those that aren't characters are left out.
    /// </summary>
    [Fact]
    public void Each_character_has_a_figure() => Assert.DoesNotContain(CharacterInfoManager.Instance.m_DicCharacterInfo.Values
        .Where(who => who.Type == eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_CHARACTER).Select(who => who.ResourceName).Distinct(),
        name => World.Assets.Find<FigureData>(name) is null);

    /// <summary>It is found by the number of his row. A stronger one of him would fight like anybody else without it.</summary>
    [Fact]
    public void A_boss_has_his_script_in_each_of_his_rows() => Assert.Empty(CharacterInfoManager.Instance.m_DicCharacterInfo.Values
        .Where(who => BattleRules.IsBoss(who.ID)).GroupBy(who => who.ResourceName)
        .Where(rows => rows.Select(who => Skills.GetType($"AI_{who.ID}") is null).Distinct().Count() > 1).Select(rows => rows.Key));

    /// <summary>A boss's script names skills by their numbers; without them in his row, those steps of his plan never happen.</summary>
    [Fact]
    public void Each_boss_has_the_skills_of_his_plan()
    {
        List<string> wrong = [];
        // Numbers between 10000 and 100000 are taken for skills: 47042 is one, a row's number such
        // as 600004 or a small count isn't. Any other number in that range inside a script would
        // be reported too.
        foreach (CharInfo who in CharacterInfoManager.Instance.m_DicCharacterInfo.Values)
            if (Skills.GetType($"AI_{who.ID}") is { } script)
                wrong.AddRange(WrittenCode.Numbers(script).Distinct().Where(number => number is > 10000 and < 100000).Except(who.SkillIDs).Select(skill => $"{who.ID} has no skill {skill}"));
        Assert.Empty(wrong);
    }

    /// <summary>Names are read out of the compiled classes, so that none is forgotten, whoever plays them and when. What is missing stands in the log.</summary>
    [Fact]
    public void Each_effect_and_sound_that_a_skill_names_is_there()
    {
        // Reading the raw value works only for constants, so a STR_EVENT field has to stay const.
        IEnumerable<string> cues = typeof(GlobalVariable).GetFields().Where(field => field.Name.StartsWith("STR_EVENT")).Select(field => (string)field.GetRawConstantValue()!);
        // Texts with a space are sentences and no names. Bones and cues are taken out, since they
        // are neither effects nor sounds.
        string[] names = [.. Skills.GetTypes().Where(type => !type.IsNested).SelectMany(WrittenCode.Texts).Where(text => !text.Contains(' ')).Distinct().Except(Bones()).Except(cues)];
        string[] effects = [.. names.Where(name => name.StartsWith("eff_"))], sounds = [.. names.Where(name => name.StartsWith("se_") || name.Contains("/se_"))];
        // Guards against a search that finds nothing, with which the loops below would have
        // nothing to try.
        Assert.True(effects.Length > 50 && sounds.Length > 20);
        foreach (string effect in effects)
            ObjectFactory.ActiveAutoParticleEffect("DungeonEffect", effect, false);
        foreach (string sound in sounds)
            SoundManager.Instance.PlayBattleSoundES(sound, false);
    }

    /// <summary>Without them a skill or a script waits for nothing, or shows something at the feet. A hero has them in one of his coats.</summary>
    [Fact]
    public void Each_clip_and_bone_is_in_the_figure_of_whoever_moves_it()
    {
        HashSet<string> bones = [.. Bones()];
        List<string> wrong = [];
        // A hero's rows are taken together by his HeroIndex, as they share skills and coats;
        // everybody else stands alone under his own number.
        foreach (IGrouping<int, CharInfo> rows in CharacterInfoManager.Instance.m_DicCharacterInfo.Values.GroupBy(who => who.advType > 0 ? who.HeroIndex : who.ID))
        {
            // Names without a figure are dropped here.
            FigureData[] figures = [.. rows.Select(who => who.ResourceName).Concat(CoatsOf(rows.First())).Distinct().Select(World.Assets.Find<FigureData>).OfType<FigureData>()];
            IEnumerable<int> skills = rows.First().advType > 0 ? rows.First().SkillIDs.Concat((CharacterInfoManager.Instance.GetCharSkillLearnInfo(rows.Key) ?? []).Select(learned => learned.SkillId)) : rows.First().SkillIDs;
            // Skills without a class and characters without a script give null, which OfType
            // drops.
            foreach (Type type in skills.Select(id => Skills.GetType($"BattleSkill.Skill_{id}")).Append(Skills.GetType($"AI_{rows.Key}")).OfType<Type>())
                foreach (string name in WrittenCode.Texts(type).Distinct())
                    if (figures.Length > 0 && (name.StartsWith("skill_") && !figures.Any(figure => figure.HasClip(name)) || bones.Contains(name) && !figures.Any(figure => figure.BoneNames.Contains(name))))
                        wrong.Add($"{rows.First().ResourceName} has no {name}, which {type.Name} names");
        }
        Assert.Empty(wrong);
    }

    /// <summary>
    /// Tries the coat numbers 1 to 9 and drops those that don't exist; for anybody but a hero the
    /// result is empty.
    /// </summary>
    static IEnumerable<string> CoatsOf(CharInfo who) =>
        Enumerable.Range(1, 9).Select(number => who.advType > 0 ? CharacterInfoManager.Instance.GetSkinInfoByIndex(who.ID, number)?.ResName : null).OfType<string>();

    /// <summary>
    /// These have to be constants too, as their raw value is read.
    /// </summary>
    static IEnumerable<string> Bones() => typeof(GlobalVariable).GetFields().Where(field => field.Name.StartsWith("STR_BONE")).Select(field => (string)field.GetRawConstantValue()!);
}
