namespace Cairnwake.Tests;

/// <summary>Each kind of monster, and each champion, uses all that it can choose, and no fight with it goes on for ever.</summary>
public sealed class MonsterFightTests : SkillFight
{
    /// <summary>What has not been used after so many fights, nobody will ever see.</summary>
    const int Fights = 40;

    /// <summary>Those who are met on the floors, and what becomes of them on the next two levels.</summary>
    public static TheoryData<int> Kinds => [.. Enumerable.Range(11, 20).Concat([1, 2, 3, 4, 5, 10, 51]).Select(kind => 200000 + kind), 400005, 400007];

    [Theory]
    [MemberData(nameof(Kinds))]
    public void A_kind_uses_all_that_it_can(int kind)
    {
        foreach (int id in kind < 300000 ? new[] { kind, kind + 1000, kind + 2000 } : [kind])
        {
            int[] skills = [.. CharacterInfoManager.Instance.GetCharacterInfo(id)!.SkillIDs.Where(skill => skill > 0)];
            Assert.NotEmpty(skills);
            Assert.Empty(NeverUsed(skills, $"{id}", (x, y) => BattleSkillBase.SummonMonster(id, 9, x, y, BattleObject.DEFAULT_MONSTER_GROUP)));
        }
    }

    /// <summary>Charges leave nothing in the history but blows.</summary>
    sealed class Witness(BattleObject[] those) : BattleEffectInterface
    {
        public HashSet<int> Seen { get; } = [];

        public int GetPriority() => 0;

        public bool UpdateSituation(eSITUATION situation, BattleObject? target, SituationArgs? hash)
        {
            if (situation == eSITUATION.eSTART_MOVE && target != null && those.Contains(target))
                Seen.UnionWith(target.m_MyBattleSkills.Where(skill => skill.StrengthMode || skill.CooldownTime > 0).Select(skill => skill.ID));
            return false;
        }
    }

    /// <summary>Three champions at a time, each with another skill of their job. Skills that are neighbours do much the same, and would take each other's chances.</summary>
    [Theory]
    [InlineData(eCHAR_JOB.eFIGHTER, 200004)]
    [InlineData(eCHAR_JOB.eRANGER, 200001)]
    [InlineData(eCHAR_JOB.eGUARDIAN, 200010)]
    [InlineData(eCHAR_JOB.eMAGICIAN, 200003)]
    [InlineData(eCHAR_JOB.eSUPPORTER, 200017)]
    public void Champions_use_what_makes_them_champions(eCHAR_JOB job, int kind)
    {
        (int Id, int Level)[] skills = [.. ChampionManager.Instance.m_ChampionSkillDic.Values
            .Where(set => set.Job == job).SelectMany(set => set.m_SkillDic).Select(skill => (skill.Key, skill.Value)).DistinctBy(skill => skill.Key)];
        Assert.True(skills.Length > 10);
        List<int> never = [];
        int groups = (skills.Length + 2) / 3;
        foreach ((int Id, int Level)[] three in Enumerable.Range(0, groups).Select(first => skills.Where((_, i) => i % groups == first).ToArray()))
        {
            int next = 0;
            never.AddRange(NeverUsed([.. three.Select(skill => skill.Id)], $"{job}", (x, y) =>
            {
                BattleCharacter champion = BattleSkillBase.SummonMonster(kind, 1, x, y, BattleObject.DEFAULT_MONSTER_GROUP)!;
                (int id, int level) = three[next++ % three.Length];
                PlayManager.Instance.AddBattleEffect(champion, champion.AddBattleSkill(SkillManager.Instance.GetSkillInfoById(id), level, 0, true));
                return champion;
            }));
        }
        Assert.Empty(never);
    }

    /// <summary>Those of the skills that are chosen, but not in any of the fights.</summary>
    List<int> NeverUsed(int[] skills, string who, Func<int, int, BattleObject?> place)
    {
        List<int> left = [.. skills.Where(id => SkillManager.Instance.GetSkillInfoById(id)!.Type != Skill.eTYPE.ePASSIVE)];
        for (int seed = 0; seed < Fights && (left.Count > 0 || seed < 1); seed++)
        {
            World.Chance.Seed(seed);
            Skirmish fight = Skirmish.Begin("......../..A...../......../..B...../.....a../..C...../......../..D...../........", auto: true, players: false, [.. "ABCDa".Select(letter =>
                new Skirmish.Soldier(letter, (eSTATUS.eHP, 2000), (eSTATUS.eDAMAGE, 60), (eSTATUS.eAP, 5), (eSTATUS.eSPEED, 80), (eSTATUS.eACCURACY, 95), (eSTATUS.eDODGE, 5)))]);
            BattleObject[] those = [.. new[] { place(5, 1), place(6, 3), place(6, 6) }.OfType<BattleObject>()];
            // Somebody has to be ill for those who cure.
            foreach ((char hero, int id) in "ABCDABC".Zip([11007, 11008, 15040, 14007, 15041, 15043, 15007]))
                PlayManager.Instance.AddBattleEffect(fight[hero], fight[hero].AddBattleSkill(SkillManager.Instance.GetSkillInfoById(id), 3, 0, true));
            Witness charges = new(those);
            PlayManager.Instance.AddBattleEffect(fight['A'], charges);
            Finish(fight, $"{who} with seed {seed}");
            List<HistoryInfo> uses = HistoryManager.Instance.GetHistoryList(HistoryInfo.eHISTORY.eUSE_SKILL);
            left.RemoveAll(id => uses.Exists(use => use.CheckSkill(id)) || charges.Seen.Contains(id));
        }
        return left;
    }
}
