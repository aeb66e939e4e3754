/*
 * Lets the tower's bosses use their skills by number on boards of ten by ten tiles, with the rows
 * that the game's own tables give them. The constructor reads the tables before each test, since
 * Enter, Put and GetBattleSkill ask for characters and skills by number. Each test then places its
 * boss, uses a skill once or twice and looks at places, marks, losses or whether the skill may be
 * used again.
 */
namespace Cairnwake.Tests;

/// <summary>What only the tower's bosses do.</summary>
public sealed class TowerBossTests : SkillTest
{
    public TowerBossTests() => Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());

    /// <summary>
    /// Aims at the boss's own tile, and fails at once if he doesn't have the skill.
    /// </summary>
    void Use(BattleCharacter boss, int skill) => Use(boss.GetBattleSkill(skill)!, boss.CurrentTile);

    [Fact]
    public void Chains_pull_the_first_in_their_line()
    {
        // The boss stands at 5,5, with A three tiles away in his row and B four away in his
        // column. Each ends on the tile next to him, A at 4,5 and B at 5,6.
        Board("........../........../........../........../........../..A......./........../........../........../.....B....");
        Use(Enter(230006, 5, 5), 43033);
        Pass(4);
        Assert.Equal((4, 5), (this['A'].CurrentTile!.m_Index.x, this['A'].CurrentTile!.m_Index.y));
        Assert.Equal((5, 6), (this['B'].CurrentTile!.m_Index.x, this['B'].CurrentTile!.m_Index.y));
    }

    [Fact]
    public void The_road_of_fire_marks_friends_and_bursts_those_who_bear_the_mark()
    {
        Board("........../........../........../........../........../..A......./........../........../........../..........");
        BattleCharacter breaker = Enter(230005, 5, 5), boar = Put(200034, 3, 5);
        // The marks are asked of skill 43022, although it is 43023 that sets them.
        BattleSkill.Skill_43022 sacrifice = (BattleSkill.Skill_43022)breaker.GetBattleSkill(43022)!;
        Use(breaker, 43023);
        Assert.Equal((true, true), (boar.IsAlive(), sacrifice.IsMarked(boar)));
        int once = Lost('A');
        Use(breaker, 43023);
        // Two roads alone would cost A twice as much as one. The boar beside him dies of the
        // second, and its bursting has to add to that.
        Assert.Equal((false, true), (boar.IsAlive(), Lost('A') > 2 * once));
    }

    /// <summary>It belongs to whoever set it.</summary>
    [Fact]
    public void A_second_lamp_breaker_leaves_the_marks_of_the_first()
    {
        Board("........../........../........../........../........../........../........../........../........../..........");
        BattleCharacter first = Enter(230005, 5, 5), boar = Put(200034, 3, 5);
        Use(first, 43023);
        // The boar still lives after this second road, because the mark that it bears is not the
        // second breaker's.
        Use(Enter(230005, 7, 5), 43023);
        Assert.Equal((true, true), (boar.IsAlive(), first.GetBattleSkill<BattleSkill.Skill_43022>()!.IsMarked(boar)));
    }

    [Fact]
    public void He_opens_no_doorway_where_one_is_open()
    {
        Board("........../........../........../........../........../........../........../........../........../..........");
        BattleCharacter breaker = Enter(230005, 5, 5);
        // Two uses and a cooldown set back to 0 rule out the other reasons for a refusal, so that
        // only the open doorway is left.
        breaker.UsableSkillCount = 2;
        BattleSkillBase doorways = breaker.GetBattleSkill(43021)!;
        Assert.True(doorways.IsUsableActive(true));
        Use(breaker, 43021);
        doorways.CooldownTime = 0;
        Assert.False(doorways.IsUsableActive(true));
    }
}
