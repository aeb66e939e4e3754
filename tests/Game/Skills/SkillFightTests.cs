namespace Cairnwake.Tests;

/// <summary>Whole fights that play themselves, with all that heroes can do.</summary>
public sealed class SkillFightTests : SkillTest
{
    static readonly int[] Heroes = [1, 2, 3, 4, 5, 6, 7, 16];

    readonly HashSet<int> used = [];

    static IEnumerable<int> SkillsOf(int hero) =>
        CharacterInfoManager.Instance.GetCharSkillLearnInfo(hero)!.Select(learned => learned.SkillId).Append(CharacterInfoManager.Instance.GetCharacterInfo(100000 + hero)!.SkillIDs[0]);

    /// <summary>Three heroes after each other on the list, against three who can do what the next three can.</summary>
    string[] Play(int seed)
    {
        World.Chance.Seed(seed);
        Skirmish fight = Skirmish.Begin("......../..A..a../.....b../..B...../.....c../..C...../......../........", auto: true, players: false, [.. "ABCabc".Select(letter =>
            new Skirmish.Soldier(letter, (eSTATUS.eHP, 900), (eSTATUS.eDAMAGE, 100), (eSTATUS.eAP, 5), (eSTATUS.eACCURACY, 95), (eSTATUS.eDODGE, 5), (eSTATUS.eBLOCK, 10)))]);
        foreach ((int place, char letter) in "ABCabc".Index())
        {
            int hero = Heroes[(seed + place) % Heroes.Length];
            foreach (int id in SkillsOf(hero))
                PlayManager.Instance.AddBattleEffect(fight[letter], fight[letter].AddBattleSkill(SkillManager.Instance.GetSkillInfoById(id), 1 + seed % 5, 0, true));
        }
        Assert.True(fight.Fight(), $"Seed {seed} stops in turn {TurnManager.Instance.AllTurnCount} after {string.Join(", ", fight.Told.TakeLast(10))}");
        used.UnionWith("ABCabc".SelectMany(letter => fight[letter].m_MyBattleSkills).Where(skill => skill.CooldownTime > 0).Select(skill => skill.ID)); // charges
        List<HistoryInfo> uses = HistoryManager.Instance.GetHistoryList(HistoryInfo.eHISTORY.eUSE_SKILL);
        used.UnionWith(Heroes.SelectMany(SkillsOf).Where(id => uses.Exists(use => use.CheckSkill(id))));
        return [.. fight.Told];
    }

    [Fact]
    public void Each_fight_ends_and_each_skill_is_used()
    {
        CustomAssetBundleManager.Instance.AllScriptParse();
        List<string> told = [];
        for (int seed = 0; seed < 60; seed++)
            told.AddRange(Play(seed));
        Assert.Empty(Heroes.SelectMany(SkillsOf).Where(id => SkillManager.Instance.GetSkillInfoById(id)!.Type != Skill.eTYPE.ePASSIVE).Except(used));
        Assert.Contains(told, line => line.Contains("eCOUNTER_ATTACK"));
        Assert.Contains(told, line => line.Contains("eDOT_DAMAGE"));
    }

    /// <summary>Also of a fight with afflictions, neighbours who protect each other, counters and somebody who rises again.</summary>
    [Fact]
    public void A_seed_has_one_history()
    {
        CustomAssetBundleManager.Instance.AllScriptParse();
        int seed = 50;
        string[] first = Play(seed);
        while (!HasAll())
            first = Play(++seed);
        Assert.Equal(first, Play(seed));

        bool HasAll() => new[] { "eCOUNTER_ATTACK", "eDOT_DAMAGE", "eADD_SE_AFTER", "eADD_SHIELD_LINK_AFTER" }.All(what => first.Any(line => line.Contains(what)))
            && Fighters() > "ABCabc".Length;

        static int Fighters() => HistoryManager.Instance.GetHistoryList().Select(record => record.Owner).Where(owner => owner != null && owner.CharacterID == Skirmish.Row).Distinct().Count();
    }
}
