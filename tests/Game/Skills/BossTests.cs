using Cairnwake.Game;
using Utils;
using static Utils.eCHAR_BEHAVIOR;

namespace Cairnwake.Tests;

/// <summary>The bosses of the first floor: how they come in, what they decide, and what only they can do.</summary>
public sealed class BossTests : SkillTest
{
    public BossTests() => Assert.True(CustomAssetBundleManager.Instance.AllScriptParse());

    /// <summary>Puts a boss on the board, awake and about to act.</summary>
    static BattleCharacter Enter(int id, int x, int y)
    {
        BattleCharacter boss = Put(id, x, y);
        Act(boss);
        return boss;
    }

    static void Act(BattleCharacter boss)
    {
        TurnManager.Instance.CurrentTurnObject = boss;
        PlayManager.Instance.RemainAP = 5;
        boss.UsableSkillCount = 3;
        boss.AIMachine.SettingTurn();
    }

    BattleSkillBase Chosen(BattleCharacter boss, int id)
    {
        Assert.Equal((eUSE_SKILL, id), (boss.SettingBehavior(), boss.SelectedSkill!.ID));
        return boss.SelectedSkill;
    }

    [Fact]
    public void The_tusker_calls_two_boars_heals_the_weak_and_charges()
    {
        Board("A......../........./........./........./........./.........");
        BattleCharacter tusker = Enter(210001, 5, 3);
        Use(Chosen(tusker, 42011), tusker.CurrentTile);
        tusker.Status.CurrentHP = tusker.Status.MaxHP / 4;
        BattleSkillBase heal = Chosen(tusker, 15004);
        int before = tusker.Status.CurrentHP;
        Use(heal, tusker.CurrentTile);
        Assert.True(tusker.Status.CurrentHP > before);
        Assert.Equal(eMOVE, tusker.SettingBehavior());

        BattleSkillBase call = tusker.GetBattleSkill(42011)!;
        call.CooldownTime = 0;
        Assert.True(call.IsUsableActive(true));
        Use(call, tusker.CurrentTile);
        call.CooldownTime = 0;
        Assert.False(call.IsUsableActive(true));
        Assert.Equal(2, TurnManager.Instance.TurnObjectList.Count(unit => unit.CharacterID == 200005 && unit.Summon));
    }

    [Fact]
    public void Rocks_stun_the_near_and_crumble_in_the_earthquake_of_the_next_turn()
    {
        Board("........./........./........./....A..../........./........./.........");
        BattleCharacter golem = Enter(210002, 5, 3);
        BattleSkillBase first = golem.GetBattleSkill(12015)!;
        first.CooldownTime = 9;
        BattleSkillBase rocks = Chosen(golem, 42021);
        Use(rocks, golem.CurrentTile);
        Assert.True(this['A'].StatusEffectMachine.HasStatusEffect(eSTATUS_EFFECT.eSTUN));
        int lying = TurnManager.Instance.GetObstacleList().Count;
        Assert.True(lying > 3);
        rocks.CooldownTime = 0;
        Assert.False(rocks.IsUsableActive(true));
        Assert.Equal(eREST, golem.SettingBehavior());

        Act(golem);
        Use(Chosen(golem, 42023), golem.CurrentTile);
        Pass(1);
        Assert.True(Lost('A') > 0);
        Assert.Empty(TurnManager.Instance.GetObstacleList());
        Assert.True(rocks.IsUsableActive(true));
    }

    [Theory]
    [InlineData(30, 210002, 42022)]
    [InlineData(55, 210002, 42021)]
    [InlineData(55, 211002, 42022)]
    public void In_rage_more_rocks_fall(int health, int who, int skill)
    {
        Board("........./........./........./....A..../........./........./.........");
        BattleCharacter golem = Enter(who, 5, 3);
        golem.GetBattleSkill(12015)!.CooldownTime = 9;
        golem.Status.CurrentHP = golem.Status.MaxHP * health / 100;
        Chosen(golem, skill);
    }

    /// <summary>Whatever its clip does, the battle begins, at the speed that the player has chosen.</summary>
    [Theory]
    [InlineData("event1")]
    [InlineData("idle1")]
    public void An_entrance_comes_to_an_end(string clip)
    {
        Board("A......../........./.........");
        BattleCharacter golem = Enter(210002, 5, 1);
        OptionManager.Instance.IsBossDirection = true;
        Assert.True(golem.AIMachine.AI.HasBossDirecting());
        PlayManager.SetInBattleTimeScale(2);
        Engine.Routine entrance = golem.AIMachine.AI.BossDirecting();
        Pass(0.2f);
        Assert.Equal((1, golem.DefaultScale), (World.Clock.Speed, golem.Pose.Scale));
        golem.SetAnimation(clip, clip == "idle1");
        Pass(10);
        Assert.Equal((true, 2), (entrance.IsOver, World.Clock.Speed));

        OptionManager.Instance.IsBossDirection = false;
        Assert.False(golem.AIMachine.AI.HasBossDirecting());
        OptionManager.Instance.IsBossDirection = true;
        Assert.False(Enter(210001, 7, 1).AIMachine.AI.HasBossDirecting());
    }
}
