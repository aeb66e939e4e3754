/*
 * Lets teams of heroes fight by themselves, seed after seed, and checks that the fights end, that
 * no active skill is left unused and that a seed repeats itself exactly. Play runs one fight, adds
 * its skills to the set of used ones and returns the lines it told. The test runner makes a new
 * instance for each test, so that set starts empty.
 */
namespace Cairnwake.Tests;

/// <summary>Whole fights that play themselves, with all that heroes can do.</summary>
public sealed class SkillFightTests : SkillFight
{
    readonly HashSet<int> used = [];

    string[] Play(int seed)
    {
        Skirmish fight = Begin(seed);
        Finish(fight, $"Seed {seed}");
        used.UnionWith(Everybody.SelectMany(letter => fight[letter].m_MyBattleSkills).Where(skill => skill.CooldownTime > 0).Select(skill => skill.ID)); // charges
        // Read right after the fight, since the manager is shared by all of them.
        List<HistoryInfo> uses = HistoryManager.Instance.GetHistoryList(HistoryInfo.eHISTORY.eUSE_SKILL);
        used.UnionWith(Heroes.SelectMany(SkillsOf).Where(id => uses.Exists(use => use.CheckSkill(id))));
        return [.. fight.Told];
    }

    [Fact]
    public void Each_fight_ends_and_each_skill_is_used()
    {
        List<string> told = [];
        // The line-up moves on by one hero a seed, so sixty seeds take all 24 through at least
        // twice.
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
        int seed = 50;
        string[] first = Play(seed);
        // HasAll looks at the lines of the latest fight, so first and seed always belong together
        // when the loop ends.
        while (!HasAll())
            first = Play(++seed);
        Assert.Equal(first, Play(seed));

        bool HasAll() => new[] { "eCOUNTER_ATTACK", "eDOT_DAMAGE", "eADD_SE_AFTER", "eADD_SHIELD_LINK_AFTER" }.All(what => first.Any(line => line.Contains(what)))
            && Fighters() > Everybody.Length;

        // More owners than the six who began means that somebody came back as a new one.
        static int Fighters() => HistoryManager.Instance.GetHistoryList().Select(record => record.Owner).Where(owner => owner != null && owner.CharacterID == Skirmish.Row).Distinct().Count();
    }
}
